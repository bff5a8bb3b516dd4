import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { BaseState } from 'corvail-common/state/BaseState';
import { playThrough } from 'corvail-common/state/sequence';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, tabletFit } from 'corvail-common/util/ScaleUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { MessageBar } from 'games/brackwell_mania/component/MessageBar';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';

const MOVE_MS = 350;
const OK_AFTER_MS = 1500;
const READY_AFTER_MS = 2000;
/** In pixels. */
const MESSAGE_SIZE = 90;
/** The curtain's, as a share of the screen's width. */
const FOOTER = 0.19;

/**
 * One end of a phone that lies between two players: a bar that this player reads, and a button to confirm it, which takes
 * presses only while it is waited for. The screen adds both where they belong.
 */
export class PlayerEnd {
  readonly bar: MessageBar;
  readonly button: TextArrowButton;

  /** The middles of the bar, while it shows, and of the button, in shares of the screen's height. */
  constructor(private readonly screen: BaseState, readonly isTop: boolean, private readonly barY: number, buttonY: number) {
    const { game } = screen;
    const { width, height } = game;
    this.bar = new MessageBar(game, '', 25);
    this.button = new TextArrowButton(game, LocalizationManager.Instance.text('common.ready'));
    if (isTop) this.bar.angle = this.button.angle = 180;
    this.bar.centerX = width / 2;
    Object.assign(this.bar, this.away);
    // Squarer screens leave little room beside the bar, and less between the lower one and the footer.
    const isLow = tabletFit(game) < 1;
    scaleToBounds(this.button, width * 0.5, height * (isLow ? 0.075 : 0.1));
    this.button.x = width / 2;
    this.button.y = isLow && !isTop ? (this.shownY + this.bar.height / 2 + height - width * FOOTER) / 2 : height * buttonY;
    this.button.startPulse();
    this.button.alpha = 0;
    this.button.visible = false;
    this.button.ignoresInput = true;
  }

  /** To whom this end of the phone goes, until that player has it. */
  async pass(text: string): Promise<void> {
    this.write(text, MESSAGE_SIZE);
    this.button.text = LocalizationManager.Instance.text('common.ok');
    await this.slide({ centerY: this.shownY });
    await this.confirm(OK_AFTER_MS);
  }

  async withdraw(): Promise<void> {
    await Promise.all([this.slide(this.away), this.fadeButton()]);
  }

  /** What to do, until the player is ready; from then on for whom this end waits. */
  async explain(text: string, fontSize: number, waitingText: string): Promise<void> {
    this.write(text, fontSize);
    this.button.text = LocalizationManager.Instance.text('common.ready').toUpperCase();
    await Promise.all([this.slide({ centerY: this.shownY }), this.confirm(READY_AFTER_MS)]);
    this.write(waitingText, MESSAGE_SIZE);
    playThrough(this.fadeButton());
  }

  /** Clears the way for the game. */
  async dismiss(): Promise<void> {
    await this.slide(this.away, this.isTop ? Easing.Linear : Easing.Sine.InOut);
  }

  /** The end of a turn, without a button. */
  async announce(text: string): Promise<void> {
    this.bar.text = text.toUpperCase();
    await this.slide({ centerY: this.screen.game.height * (this.isTop ? 0.25 : 0.75) });
  }

  private get shownY(): number {
    return this.screen.game.height * this.barY;
  }

  private get away(): { bottom: number } | { top: number } {
    return this.isTop ? { bottom: 0 } : { top: this.screen.game.height };
  }

  private write(text: string, fontSize: number): void {
    this.bar.text = text.toUpperCase();
    this.bar.fontSize = fontSize;
  }

  private async slide(to: object, easing: EasingFunction = Easing.Sine.InOut): Promise<void> {
    const { tweens, shutdownSignal } = this.screen;
    await PromiseUtil.tween2(tweens.to(this.bar, to, { duration: MOVE_MS, easing }), shutdownSignal);
  }

  private async confirm(afterMs: number): Promise<void> {
    const { game, shutdownSignal } = this.screen;
    const { button } = this;
    await PromiseUtil.time(game, afterMs, shutdownSignal);
    button.visible = true;
    await PromiseUtil.tween2(game.tweens.to(button, { alpha: 1 }, { duration: MOVE_MS }), shutdownSignal);
    button.ignoresInput = false;
    await PromiseUtil.signal(button.events.onChildPress, shutdownSignal);
    button.ignoresInput = true;
    game.sound.play('snd_ui_click');
  }

  private async fadeButton(): Promise<void> {
    const { tweens, shutdownSignal } = this.screen;
    await PromiseUtil.tween2(tweens.to(this.button, { alpha: 0 }, { duration: MOVE_MS }), shutdownSignal);
    this.button.visible = false;
  }
}
