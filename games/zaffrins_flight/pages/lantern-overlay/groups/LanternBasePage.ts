/*
 * Gives the overlay's steps a common header, a fade in and out, and two ways to end. A subclass
 * calls complete() or dismiss(), and the overlay, listening to the signals, decides what comes
 * next; neither call hides the step.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import type { Game } from 'engine/Game';
import { HeaderText } from 'games/zaffrins_flight/pages/component/HeaderText';

const FADE_MS = 350;

/** A step on the way to the lantern's light. It takes input only from the end of its fade-in until it is over. */
export class LanternBasePage extends Group {
  /** The step is done. */
  readonly completeSignal = new EngineSignal<[]>();
  /** The step hands the party back. */
  readonly dismissSignal = new EngineSignal<[]>();
  protected readonly header: HeaderText;

  constructor(game: Game) {
    super(game, null);
    this.header = this.add(new HeaderText(game, LocalizationManager.Instance.text('lantern.header')));
    this.header.centerX = game.width / 2;
    this.header.top = game.height * 0.005;
    // Shut from the start, so that a button cannot be pressed before show() has finished.
    this.ignoresInput = true;
  }

  async show(): Promise<void> {
    this.visible = true;
    // Fades from whatever alpha it finds; the overlay sets 0 before each opening.
    await this.fade(this, 1);
    this.ignoresInput = false;
  }

  async hide(): Promise<void> {
    this.ignoresInput = true;
    await this.fade(this, 0);
    this.visible = false;
  }

  override destroy(): void {
    this.completeSignal.dispose();
    this.dismissSignal.dispose();
    super.destroy();
  }

  protected complete(): void {
    // Shut before the signal goes out, so a second tap cannot end the step twice.
    this.ignoresInput = true;
    this.completeSignal.dispatch();
  }

  protected dismiss(): void {
    this.ignoresInput = true;
    this.dismissSignal.dispatch();
  }

  protected async fade(object: DisplayObject, alpha: number, duration = FADE_MS): Promise<void> {
    await PromiseUtil.tween(this.game, this.game.tweens.to(object, { alpha }, { duration }));
  }
}
