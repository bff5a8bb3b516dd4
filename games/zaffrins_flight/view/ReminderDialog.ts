/*
 * Builds a panel with a heading, a description and a confirm button, and slides it in and out of
 * the screen. The constructor works outwards: the background is scaled first, its size gives the
 * places of the button and the header, and the description takes the gap between those two. It
 * ends transparent and hidden, so nothing is seen until `show`. Both `show` and `hide` hand the
 * motion from `slide` to the shared panel helpers and wait for them.
 */
import { bringIn, takeAway } from 'corvail-common/component/dialog/panel';
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { HeaderText } from 'games/zaffrins_flight/pages/component/HeaderText';
import { ribbonLabel } from 'games/zaffrins_flight/view/ribbonLabel';

const SLIDE = { duration: 500, easing: Easing.Sine.Out };
const FADE_MS = 350;

/** Tells a party that hasn't reached the hunt's room yet how to come back to the hunt. */
export class ReminderDialog extends Group {
  static readonly ANIMATION_DURATION = SLIDE.duration;

  readonly confirmButton: Button;

  constructor(game: Game) {
    super(game, null);
    const background = this.add(new Sprite(game, 0, 0, 'dialog-large'));
    scaleToBounds(background, game.width * 0.9, game.height * 0.5);
    const { width, height } = background;

    const button = (this.confirmButton = this.add(new Button(game, 0, 0, 'dialog-button-positive')));
    scaleToBounds(button, width * 0.525, height * 0.35);
    // Mirrors the picture. The label is a sibling and not a child of the button, so its text isn't
    // mirrored with it.
    button.scale.x *= -1;
    button.right = width * (1 - 0.018);
    // With a background 400 high and a button 100 high, the top is 320 - 60 = 260 and the button
    // ends at 360, 40 above the lower edge.
    button.top = height * 0.8 - button.height * 0.6;
    const label = this.add(ribbonLabel(game, phrase('confirm')));
    TextUtil.scaleDownSingleLineTextToWidth(label, button.width * 0.7);
    label.x = button.centerX + button.width * 0.05;
    label.y = button.top + button.height * 0.425;

    const header = this.add(new HeaderText(game, phrase('title'), 'header-graphic-gold'));
    header.x = width * 0.1;
    header.y = height * 0.1;

    // Any park other than EMX gets the TVQ text.
    const resort = ZaffrinConfig.Instance.park === Park.EMX ? 'emx' : 'tvq';
    const description = this.add(bookText(game, phrase(`description-${resort}`), { size: 30, wrap: width * 0.8, outlined: true }));
    TextUtil.scaleDownTextToHeight(description, button.top - header.bottom);
    description.centerX = width / 2;
    description.centerY = (header.bottom + button.top) / 2;

    this.centerX = game.width / 2;
    this.alpha = 0;
    this.visible = false;
  }

  /** Raises the dialog from below the screen until its top edge is at `targetY`, and its button counts. */
  async show(targetY: number): Promise<void> {
    this.visible = true;
    // The slide starts from the current position, so the dialog has to be put below the screen
    // first.
    this.top = this.game.height;
    await bringIn(this, this.slide(targetY, 1));
  }

  async hide(): Promise<void> {
    await takeAway(this, this.slide(this.game.height, 0));
    // Only after the motion has ended, or the dialog would vanish before it slid away.
    this.visible = false;
  }

  /**
   * Starts two tweens but returns only the one that moves. The fade takes 350 ms of the 500, so it
   * is over by the time the returned tween ends.
   */
  private slide(top: number, alpha: number): Tween {
    const { tweens } = this.game;
    tweens.to(this, { alpha }, { duration: FADE_MS });
    return tweens.to(this, { top }, SLIDE);
  }
}

function phrase(key: string): string {
  return LocalizationManager.Instance.text(`sprells_trinkets.reminder.${key}`);
}
