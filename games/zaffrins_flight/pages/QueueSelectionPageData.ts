/*
 * Lets the party pick one of two entrances and stores the choice once it is confirmed. A row of
 * the entrance table, its photo and its check box share one index, which is how a tap finds its
 * entrance. Page turning waits in readyToTurn, first for a tap on a photo and then for the
 * confirmed signal. That signal is sent by onContinueClicked after a YES in the dialog; after a NO
 * the page stays as it was and the party can choose again.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { EngineSignal } from 'engine/EngineSignal';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { Queue } from 'games/zaffrins_flight/enum/Queue';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PromptPage } from 'games/zaffrins_flight/pages/PromptPage';
import { CheckBox } from 'games/zaffrins_flight/pages/component/CheckBox';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';
import { MediumButton, RibbonWidth } from 'games/zaffrins_flight/view/MediumButton';

interface Entrance {
  queue: string;
  picture: string;
  /** The middle of the photo, as a part of the page's height. */
  centerY: number;
  /**
   * The last part of a phrase key; the dialog's prefix is put before it when the question is
   * asked.
   */
  question: string;
  report: string;
  reportAction: string;
}

const ENTRANCES: readonly Entrance[] = [
  { queue: Queue.PRIMARY, picture: 'queue-1', centerY: 0.38, question: 'queueAText', report: 'QueueA', reportAction: 'Declare_LineA' },
  { queue: Queue.SECONDARY, picture: 'queue-2', centerY: 0.7, question: 'queueBText', report: 'QueueB', reportAction: 'Declare_LineB' },
];
const CATEGORY = 'QueueSelect';
const FADE_MS = 350;

export class QueueSelectionPageData extends PageData {
  build(game: Game): QueueSelectionPage[] {
    return [new QueueSelectionPage(game)];
  }
}

/** Asks at which of the queue's two entrances the party begins. */
export class QueueSelectionPage extends PromptPage {
  private readonly photos: readonly Sprite[];
  private readonly checkBoxes: readonly CheckBox[];
  private readonly continueButton: MediumButton;
  private readonly confirmDialog: ConfirmDialog;
  /**
   * Carries no value: the chosen entrance is already with the controller when it is sent.
   */
  private readonly confirmed = new EngineSignal<[]>();
  private selection?: Entrance;

  constructor(game: Game) {
    super(game);
    const { width, height } = game;
    const phrase = (key: string): string => LocalizationManager.Instance.text(key);
    this.add(this.createPromptText(phrase('queue_select.text'))).y = height * 0.06;

    this.photos = ENTRANCES.map(({ picture, centerY }) => {
      const photo = this.add(new Sprite(game, width / 2, height * centerY, picture));
      photo.anchor.set(0.5);
      scaleToBounds(photo, width * 0.95, height * 0.325);
      photo.inputEnabled = true;
      return photo;
    });
    // Needs the photos at their final scale, since box size and place are shares of the scaled
    // photo: at most 15% of its width and height, 5% in from its left edge and 20% down.
    this.checkBoxes = this.photos.map((photo) => {
      const box = this.add(new CheckBox(game));
      scaleToBounds(box, photo.width * 0.15, photo.height * 0.15);
      box.x = photo.left + photo.width * 0.05;
      box.y = photo.top + photo.height * 0.2;
      return box;
    });

    this.continueButton = this.add(new MediumButton(game, 0, phrase('button.continue'), RibbonWidth.LARGE));
    this.continueButton.x = width / 2;
    this.continueButton.bottom = height * 0.96;
    scaleToBounds(this.continueButton, width * 0.9, height * 0.1);
    this.continueButton.visible = false;
    this.continueButton.alpha = 0;

    // Added last, so it lies above photos and button. The text for the first entrance only fills
    // the dialog until onContinueClicked sets the one that fits.
    this.confirmDialog = this.add(new ConfirmDialog(
      game, phrase('queue_select.confirm_dialog.title'), phrase('queue_select.confirm_dialog.queueAText'),
      phrase('queue_select.confirm_dialog.yes'), phrase('queue_select.confirm_dialog.no'),
    ));
  }

  override async readyToTurn(): Promise<void> {
    const { game, continueButton } = this;
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/declare', CATEGORY);
    // Added before the wait below, so a selection exists by the time the continue button appears.
    this.photos.forEach((photo, index) => photo.events.onPress.add(() => this.select(index)));
    await Promise.race(this.photos.map((photo) => PromiseUtil.signal(photo.events.onPress)));

    // Starts listening before the button can be pressed, so the signal cannot be sent unheard.
    const answer = PromiseUtil.signal(this.confirmed);
    continueButton.visible = true;
    continueButton.events.onPress.add(() => void this.onContinueClicked());
    game.tweens.to(continueButton, { alpha: 1 }, { duration: FADE_MS });
    await answer;
  }

  async onContinueClicked(): Promise<void> {
    // Holds on to the entrance as it is now. Question, report and stored queue then agree, even if
    // the selection changes while the dialog is open.
    const { confirmDialog, selection } = this;
    if (!selection) return;
    confirmDialog.setDescription(LocalizationManager.Instance.text(`queue_select.confirm_dialog.${selection.question}`));
    const isConfirmed = await confirmDialog.ask();
    void confirmDialog.hide();
    const answer = isConfirmed ? 'Yes' : 'No';
    FKAnalyticsManager.Instance.trackAction(`Declare_${answer}`, CATEGORY, answer, selection.report);
    if (!isConfirmed) return;
    for (const photo of this.photos) photo.inputEnabled = false;
    // Stored before the signal goes out, because the page may turn as soon as it is heard. The
    // dialog's hiding is not awaited and does not hold this up.
    GameController.Instance.setSelectedQueueType(selection.queue);
    this.confirmed.dispatch();
  }

  private select(index: number): void {
    const entrance = ENTRANCES[index];
    this.selection = entrance;
    this.game.sound.play('fk-sfx-ui-click');
    // Exactly one box ends up ticked: index 1 gives false for the first and true for the second.
    this.checkBoxes.forEach((box, at) => (box.selected = at === index));
    FKAnalyticsManager.Instance.trackAction(entrance.reportAction, CATEGORY, entrance.report, '');
  }
}
