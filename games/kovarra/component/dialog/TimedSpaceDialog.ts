/*
 * Runs a time limit beside the button. Each update takes the elapsed time off, while a separate
 * timer redraws the digits once a second. At zero the dialog dispatches the same signal as a
 * press, so a listener handles both alike and can tell them apart by `isClosing`. An open keypad
 * halts the count but not the redrawing.
 */
import { TimeUtil } from 'corvail-common/util/TimeUtil';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CodeButton } from 'games/kovarra/component/code-redeem/CodeButton';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const REDRAW_MS = 1000;
/** From the plate's corner, in shares of its width. */
const CODE_BUTTON = { left: 0.028, top: 0.032 };

/**
 * A text and a button that presses itself when its time is up. The keypad can be opened from it, and stops the time.
 * The screen loads what `RedeemCodeDialog.preload` queues.
 */
export class TimedSpaceDialog extends BasicSpaceButtonDialog {
  timeRemaining: number;
  /** The time is up. */
  isClosing = false;
  isCodeScreenVisible = false;
  readonly countdownText: Text;
  readonly countdownRefreshRef: ReturnType<typeof setInterval>;
  readonly codeButton: CodeButton;

  constructor(
    game: EngineGame, descriptionText: string, buttonText: string, timeMS: number, shutdownSignal: ShutdownSignal, skippable = true,
  ) {
    super(game, descriptionText, buttonText, shutdownSignal);
    this.timeRemaining = timeMS;
    const { button, backplate } = this;
    this.countdownText = this.content.add(new Text(game, button.centerX, this.dialogText?.bottom, '0:00', {
      ...Game.DEFAULT_FONT_STYLE, fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_MEDIUM,
    }));
    this.countdownText.anchor.set(0.5, 0);
    this.countdownText.fixedSize = true;
    // The base had put the button right below the text, where the countdown stands now.
    button.top = this.countdownText.bottom;
    this.countdownRefreshRef = setInterval(() => this.refreshCountdownText(), REDRAW_MS);
    // Replaces the 0:00 at once instead of after the first second.
    this.refreshCountdownText();
    if (!skippable) button.destroy();

    this.codeButton = this.slidingGroup.add(new CodeButton(game, shutdownSignal));
    // With a plate 1000 wide, a button 150 high and a screen 2000 high, `room` is 182 and the
    // padding 0.091; a button 100 high gives 0.066, so 0.075 holds.
    const room = backplate.width * CODE_BUTTON.top + this.codeButton.height;
    // Long names begin further left than the button ends.
    this.resizeBackground(true, Math.max(0.075, room / game.height));
    this.codeButton.left = backplate.left + backplate.width * CODE_BUTTON.left;
    this.codeButton.top = backplate.top + backplate.width * CODE_BUTTON.top;
    this.codeButton.toggleCodeScreen.add(this.onCodeScreenToggled, this);
  }

  onCodeScreenToggled(isCodeScreenVisible: boolean): void {
    this.isCodeScreenVisible = isCodeScreenVisible;
  }

  refreshCountdownText(): void {
    this.countdownText.text = TimeUtil.toDigitalTime(Math.max(0, this.timeRemaining));
  }

  override update(): void {
    super.update();
    if (this.isCodeScreenVisible) return;
    this.timeRemaining -= this.game.time.elapsed;
    if (this.timeRemaining > 0 || this.isClosing) return;
    // From here on the keypad's toggling no longer changes `isCodeScreenVisible`.
    this.codeButton.toggleCodeScreen.remove(this.onCodeScreenToggled, this);
    this.dismissDialog();
  }

  dismissDialog(): void {
    // Set before the dispatch, and keeps later updates from dispatching again.
    this.isClosing = true;
    this.onButtonClickedSignal.dispatch();
  }

  override destroy(): void {
    // Runs outside the game's clock, so it would otherwise go on redrawing a destroyed text.
    clearInterval(this.countdownRefreshRef);
    super.destroy();
  }
}
