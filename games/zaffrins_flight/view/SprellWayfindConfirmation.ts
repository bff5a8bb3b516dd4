/*
 * Lays out a question with a photo and two answers, and reports the chosen answer to analytics.
 * The layout closes in from both ends: title and description go down from the top, the buttons and
 * the caption are stacked up from the bottom, and the photo gets the room that is left. The owner
 * is expected to call `beginShow`, then `endShow`, and `beginHide` when the panel goes. Between
 * the first two the answers are transparent and take no input.
 */
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { bookText, type BookTextOptions } from 'games/zaffrins_flight/pages/bookText';
import { MediumButton } from 'games/zaffrins_flight/view/MediumButton';

const ANSWER_DELAY_MS = 1000;
const SLIDE_MS = 500;
/** Photos a second. */
const PHOTO_PACE = 0.3;

/** Asks, with a photo, whether the party has reached the room in which the trinket hunt begins. */
export class SprellWayfindConfirmation extends Group {
  readonly yesButton: MediumButton;
  readonly noButton: MediumButton;

  /** `contentReference`: the panel is laid out inside its box. */
  constructor(game: EngineGame, contentReference: DisplayObject) {
    super(game, null);
    const { width } = game;
    // Only the size and the horizontal middle of the box are read. Heights below count from the
    // top of this group, not from the box's own position.
    const { width: boxWidth, height: boxHeight, centerX } = contentReference;
    const wrapped = { size: 30, wrap: width * 0.95 };

    const title = this.addPhrase('title', { size: 45, color: Game.TEXT_COLOR_GREEN });
    title.top = 0;
    const description = this.addPhrase(`text-${GameController.Instance.parkPrefix}`, wrapped);
    const caption = this.addPhrase('caption', wrapped);
    for (const text of [description, caption]) {
      // Each text may take a tenth of the box's height, which keeps room for the photo however
      // long a translation is.
      TextUtil.scaleDownTextToHeight(text, boxHeight * 0.1);
      // Off the page's printed border.
      TextUtil.scaleDownSingleLineTextToWidth(text, width * 0.9);
      TextUtil.evenOutLines(text, wrapped.wrap);
    }
    description.top = title.bottom + boxHeight * 0.005;

    this.noButton = this.add(new MediumButton(game, 1, phrase('no')));
    this.yesButton = this.add(new MediumButton(game, 0, phrase('yes')));
    for (const button of [this.noButton, this.yesButton]) {
      scaleToBounds(button, boxWidth * 0.7, boxHeight * 0.1);
      button.centerX = centerX;
    }
    // Stacked upwards, each from the one below, so this order matters. In a box 1000 high with
    // buttons 100 high, No ends at 980, Yes at 875 and the caption at 755.
    this.noButton.bottom = boxHeight * 0.98;
    this.yesButton.bottom = this.noButton.top - boxHeight * 0.005;
    caption.bottom = this.yesButton.top - boxHeight * 0.02;

    const photo = this.add(new Sprite(game, 0, 0, 'sp-start'));
    photo.anchor.set(0.5);
    // The photo has to come after the texts and buttons, because it fills what they leave. With
    // the description ending at 200 and the caption starting at 660, it may be 440 high; centred
    // at 430, it keeps 10 free above and below.
    scaleToBounds(photo, width * 0.95, caption.top - description.bottom - boxHeight * 0.02);
    photo.x = width / 2;
    photo.y = (description.bottom + caption.top) / 2;
    if (ZaffrinConfig.Instance.park === Park.TVQ) {
      // At this pace a photo stands for about 3.3 seconds, and a round of the three takes 10.
      photo.animations.add('slide', [0, 1, 2], PHOTO_PACE, true);
      photo.play('slide');
    }

    // `addOnce` drops a handler after its first call, so repeated taps on one button report its
    // answer once.
    this.yesButton.events.onReleaseOver.addOnce(this.onYesClicked, this);
    this.noButton.events.onReleaseOver.addOnce(this.onNoClicked, this);
  }

  /** Puts the answers out of reach until `endShow`. They stay transparent, so that the panel keeps its size. */
  beginShow(): void {
    for (const button of [this.yesButton, this.noButton]) {
      button.alpha = 0;
      button.inputEnabled = false;
    }
  }

  /** Brings the answers in, once there was time to read the question. */
  async endShow(): Promise<void> {
    const { game, yesButton, noButton } = this;
    await PromiseUtil.time(game, ANSWER_DELAY_MS);
    // A tween made with `from` ends at the values the object has now, so the buttons must be
    // opaque before it starts, or they would fade in to nothing.
    yesButton.alpha = noButton.alpha = 1;
    const options = { duration: SLIDE_MS, easing: Easing.Sine.In };
    game.tweens.from(yesButton, { right: game.width, alpha: 0 }, options);
    // Yes comes from the right edge and No from the left. Both tweens take equally long, so
    // waiting for this one covers the other.
    await PromiseUtil.tween(game, game.tweens.from(noButton, { left: 0, alpha: 0 }, options));
    // Input returns last, so that no answer can be tapped while it is still moving.
    yesButton.inputEnabled = noButton.inputEnabled = true;
  }

  /** Nobody hears the answers any more. */
  beginHide(): void {
    // This also removes listeners that other code has put on these public buttons, not just the
    // two from the constructor.
    for (const button of [this.yesButton, this.noButton]) button.events.onReleaseOver.removeAll();
  }

  /**
   * Only reports the answer. Closing the panel or moving on is left to whoever else listens to the
   * button.
   */
  onYesClicked(): void {
    reportAnswer('Yes');
  }

  onNoClicked(): void {
    reportAnswer('No');
  }

  /**
   * Covers a panel that is destroyed without having been hidden first.
   */
  override destroy(): void {
    this.beginHide();
    super.destroy();
  }

  /**
   * Anchored at the middle of its top edge, so a text that is scaled down afterwards stays centred
   * on the screen. The outline and shadow come after the spread and so override the options given.
   */
  private addPhrase(key: string, options: BookTextOptions): Text {
    const text = this.add(bookText(this.game, phrase(key), { ...options, outlined: true, shadowed: true }));
    text.anchor.set(0.5, 0);
    text.x = this.game.width / 2;
    return text;
  }
}

function phrase(key: string): string {
  return LocalizationManager.Instance.text(`sprells_trinkets.confirm_page.${key}`);
}

/**
 * For 'Yes' the action is `Declare_Yes` and the label is `Yes`.
 */
function reportAnswer(answer: 'Yes' | 'No'): void {
  FKAnalyticsManager.Instance.trackAction(`Declare_${answer}`, 'Location', answer, 'ItemRoom', { [FKAnalyticsManager.GAME_NAME]: 'Trinkets' });
}
