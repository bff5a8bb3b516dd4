/*
 * Puts two questions and a warning to the party, using one text, one photo and one pair of buttons
 * for both questions. Which question is being asked is held only in the handler on YES: show()
 * puts the first one there, transitionToNextQuery() swaps it for the second. YES to all three
 * completes the step; NO at any point dismisses it, and each answer is reported before the step
 * ends.
 */
import { bringIn, takeAway } from 'corvail-common/component/dialog/panel';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { LanternBasePage } from 'games/zaffrins_flight/pages/lantern-overlay/groups/LanternBasePage';
import { reportLanternAction, reportLanternState } from 'games/zaffrins_flight/pages/lantern-overlay/lanternReports';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';
import { MediumButton } from 'games/zaffrins_flight/view/MediumButton';

/**
 * For each half of the change: out and in take 1000 ms together.
 */
const CHANGE_MS = 500;

/** Makes sure that the party stands at the lantern: asks from afar, then close by, and warns that the finale ends the game. */
export class LanternLocationConfirmPage extends LanternBasePage {
  /**
   * Set by the constructor, since it depends on the screen; setDescription() and createPhoto()
   * need it.
   */
  private static DESCRIPTION_HEIGHT: number;

  /** All but the header; it moves as one when the question changes. */
  private readonly content: Group;
  private readonly descriptionText: Text;
  private readonly bgDetail: Sprite;
  private readonly yesButton: MediumButton;
  private readonly noButton: MediumButton;
  /**
   * Missing until the first show(), hence the `?.` where its picture is changed.
   */
  private lanternPhoto?: Sprite;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    LanternLocationConfirmPage.DESCRIPTION_HEIGHT = height * 0.16;
    this.content = this.add(new Group(game, null));

    this.descriptionText = this.content.add(bookText(game, '', { size: 30, outlined: true }));
    this.descriptionText.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_SOFT);
    this.descriptionText.anchor.set(0.5, 0);
    this.descriptionText.x = width / 2;
    this.descriptionText.y = this.header.bottom;

    this.bgDetail = this.content.add(new Sprite(game, width / 2, height * 0.99, 'outro_background'));
    this.bgDetail.anchor.set(0.5, 1);
    // Before the buttons, which are placed by this picture's scaled top and height.
    scaleToSingleBound(this.bgDetail, width * 0.8);
    this.yesButton = this.addButton('button.yes', 0.32);
    this.noButton = this.addButton('button.no', 0.68);

    this.setDescription('lantern.location_confirm_description_1');
    this.yesButton.events.onPress.add(this.onDistantYesClicked, this);
    this.noButton.events.onPress.add(this.onNoClicked, this);
  }

  override async show(): Promise<void> {
    // Made once and kept; later openings only change its picture, which also picks up a newly
    // chosen entrance.
    this.lanternPhoto ??= this.createPhoto();
    // Before the fade-in, or the party would see the question on which it left last time.
    this.setDistantQuery();
    await super.show();
    reportLanternState('declare', 'InstallationLanternAreYouHere1');
  }

  setDistantQuery(): void {
    const { onPress } = this.yesButton.events;
    // A NO to the second question leaves this handler in place. Without the removal, one YES to
    // the first question would also open the warning.
    onPress.remove(this.onCloseYesClicked, this);
    onPress.add(this.onDistantYesClicked, this);
    // Needed after a visit that got as far as the warning, where both buttons lost their handlers.
    this.noButton.events.onPress.add(this.onNoClicked, this);
    this.lanternPhoto?.setPicture(photoKey('distant'));
    this.setDescription('lantern.location_confirm_description_1');
  }

  setCloseQuery(): void {
    // The first question's handler is already gone: transitionToNextQuery() takes it off before
    // the move.
    this.yesButton.events.onPress.add(this.onCloseYesClicked, this);
    this.lanternPhoto?.setPicture(photoKey('close'));
    this.setDescription('lantern.location_confirm_description_2');
  }

  /** The first question leaves to the left, the second one comes from the right. */
  async transitionToNextQuery(): Promise<void> {
    const { game, content } = this;
    // At once, not after the move: a second press would report another answer and start a second
    // change.
    this.yesButton.events.onPress.remove(this.onDistantYesClicked, this);
    // The resting place, to which the content returns after its trip across the screen.
    const { x } = content;
    await takeAway(content, game.tweens.to(content, { right: 0 }, { duration: CHANGE_MS, easing: Easing.Sine.Out }));
    // Text and photo change while the content is off the left edge, where nobody sees it.
    this.setCloseQuery();
    content.left = game.width;
    await bringIn(content, game.tweens.to(content, { x }, { duration: CHANGE_MS, easing: Easing.Sine.In }));
    reportLanternState('declare', 'InstallationLanternAreYouHere2');
  }

  onDistantYesClicked(): void {
    reportAnswer('Yes');
    void this.transitionToNextQuery();
  }

  async onCloseYesClicked(): Promise<void> {
    // Keeps the buttons beneath the dialog from answering too. The next show() puts the handlers
    // back.
    this.removeHandlers();
    reportAnswer('Yes');
    reportLanternState('declare', 'InstallationLanternAreYouHere3');
    // The page itself still takes input here, because the dialog is its child; complete() or
    // dismiss() shuts it afterwards. A NO here is reported as Declare_Yes, Declare_Yes, Declare_No
    // over the whole visit.
    if (await this.confirmFinale()) {
      reportAnswer('Yes');
      this.complete();
    } else {
      reportAnswer('No');
      this.dismiss();
    }
  }

  onNoClicked(): void {
    reportAnswer('No');
    this.dismiss();
  }

  override destroy(): void {
    for (const button of [this.yesButton, this.noButton]) button.events.onPress.removeAll();
    super.destroy();
  }

  private removeHandlers(): void {
    this.yesButton.events.onPress.removeAll(this);
    this.noButton.events.onPress.removeAll(this);
  }

  private async confirmFinale(): Promise<boolean> {
    const phrases = LocalizationManager.Instance;
    // Added to the page, not to the content, and made anew for each asking.
    const dialog = this.add(new ConfirmDialog(
      this.game,
      phrases.text('outro.confirm_dialog.title'),
      phrases.text('lantern.location_confirm_warning'),
      phrases.text('button.yes'),
      phrases.text('button.no'),
    ));
    const isConfirmed = await dialog.ask();
    // The answer is passed on only when the dialog has gone, so the step does not start to fade
    // with it still open.
    await dialog.hide();
    dialog.destroy();
    return isConfirmed;
  }

  private setDescription(key: string): void {
    const { descriptionText, game } = this;
    descriptionText.text = LocalizationManager.Instance.text(key);
    // Back to the full size first, so that a long text's fitting does not carry over to the next
    // one.
    descriptionText.fontSize = Game.FONT_SIZE_MEDIUM;
    TextUtil.fitLines(descriptionText, game.width * 0.96, LanternLocationConfirmPage.DESCRIPTION_HEIGHT);
  }

  /** `place`: how far down the picture behind the buttons it stands. */
  private addButton(key: string, place: number): MediumButton {
    const button = this.content.add(new MediumButton(this.game, 0, LocalizationManager.Instance.text(key)));
    button.x = this.bgDetail.centerX;
    // With the picture's top at 600 and a height of 300, YES (0.32) stands at 696 and NO (0.68) at
    // 804.
    button.y = this.bgDetail.top + this.bgDetail.height * place;
    return button;
  }

  /** Only once the party has chosen its entrance. */
  private createPhoto(): Sprite {
    const { game } = this;
    // Uses the height reserved for the text, not the text's own, so the photo's place does not
    // depend on the wording. If the text starts at 100 on a screen 1000 high, the photo's space
    // starts at 260; with the buttons' picture at 700 it is centred on 480 and at most 440 high.
    const top = this.descriptionText.top + LanternLocationConfirmPage.DESCRIPTION_HEIGHT;
    const bottom = this.bgDetail.top;
    const photo = this.content.add(new Sprite(game, game.width / 2, (top + bottom) / 2, photoKey('distant')));
    photo.anchor.set(0.5);
    scaleToBounds(photo, game.width * 0.96, bottom - top);
    return photo;
  }
}

function photoKey(distance: 'distant' | 'close'): string {
  // Read at each call: the second question at entrance 2 gives 'emx-lantern-close-2'.
  return `emx-lantern-${distance}-${GameController.Instance.state.selectedQueueType}`;
}

function reportAnswer(answer: 'Yes' | 'No'): void {
  reportLanternAction(`Declare_${answer}`, 'Location', answer);
}
