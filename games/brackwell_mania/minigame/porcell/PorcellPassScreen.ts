/*
 * Builds and animates the prompts shown while a phone held sideways changes hands. Everything is
 * turned by -90 degrees, so a line of text runs along the screen's height, from the bottom edge
 * up, and a picture's top points to the left edge. buildPassScreen has to come first: it fills the
 * fields that the other steps use and leaves its objects transparent or beyond the edges. Opening,
 * counting in and closing then work on those same objects and end where they began, so a subclass
 * can run them again for another turn.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Tween } from 'engine/Tween';
import { LandscapeMessageBar } from 'games/brackwell_mania/component/MessageBar';
import { TextArrowButton } from 'games/brackwell_mania/component/TextArrowButton';
import { Game } from 'games/brackwell_mania/Game';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';

const SCREEN_MS = 500;
/**
 * For the sliding bars; the fades share the duration but pass no easing.
 */
const SCREEN = { duration: SCREEN_MS, easing: Easing.Sine.InOut };
const SECOND_MS = 1000;

/** Passes on a phone that is held sideways: to whom, how to hold it, and a countdown. Knows nothing of the game. */
export abstract class PorcellPassScreen extends GameBaseState {
  holdOnForeheadImage!: Sprite;
  playerWatchingImage!: Sprite;
  arrow!: Sprite;
  instructionCountdownText!: Text;
  topMessageBar!: LandscapeMessageBar;
  bottomMessageBar!: LandscapeMessageBar;
  readyButton!: TextArrowButton;

  protected buildPassScreen(): void {
    const { add, game } = this;
    const { width, height } = game;
    this.holdOnForeheadImage = this.addTurned('hold-on-forehead', width * 0.9, height * 0.85, 0.5, 1);
    // Once turned, a picture's height lies across the screen's width, and this makes it cover 70%
    // of that. With a width of 1000 and the bottom anchored at x = 900, the picture reaches from
    // 200 to 900. The other two pictures take the same factor, which keeps their sizes in
    // proportion.
    const scale = (width * 0.7) / this.holdOnForeheadImage.naturalHeight;
    const watcher = (this.playerWatchingImage = this.addTurned('player-watching', width * 0.9, height * 0.15, 0.5, 1));
    this.arrow = this.addTurned('arrow', 0, 0, 1, 1);
    for (const picture of [this.holdOnForeheadImage, watcher, this.arrow]) {
      picture.scale.set(scale);
      picture.alpha = 0;
    }
    // Set after the loop because it measures the watcher at its final scale. The arrow's lower
    // right corner lands 65% of the way up the watcher, and 39% of its width to the reader's left
    // of its middle.
    this.arrow.x = width * 0.9 - watcher.height * 0.65;
    this.arrow.y = height * 0.15 + watcher.width * 0.39;
    this.instructionCountdownText = this.addText(width * 0.48, { align: 'center', wrapWidth: height * 0.35 });
    this.topMessageBar = this.addBar();
    // Both bars wait just outside the screen, this one past the left edge and the other past the
    // right, so that opening merely has to slide them in.
    this.topMessageBar.right = 0;
    this.bottomMessageBar = this.addBar();
    this.bottomMessageBar.left = width;
    this.readyButton = add.existing(new TextArrowButton(game, LocalizationManager.Instance.text('common.ready').toUpperCase()));
    this.readyButton.x = width * 0.66;
    this.readyButton.y = height / 2;
    this.readyButton.angle = -90;
    this.readyButton.alpha = 0;
    this.readyButton.visible = false;
    this.readyButton.startPulse();
  }

  protected async openPassScreen(): Promise<void> {
    await this.allOf([
      ...[this.holdOnForeheadImage, this.playerWatchingImage, this.arrow].map((picture) => this.fade(picture, 1, SCREEN_MS)),
      this.tweens.to(this.topMessageBar, { left: 0 }, SCREEN),
      this.tweens.to(this.bottomMessageBar, { right: this.game.width }, SCREEN),
    ]);
  }

  /**
   * Resolves at the press, not at the end of the fade, so the caller goes on while the button is
   * still vanishing. The shutdown signal is handed over so that the wait is tied to the life of
   * this state.
   */
  protected async waitUntilReady(): Promise<void> {
    const { readyButton } = this;
    readyButton.visible = true;
    readyButton.ignoresInput = false;
    this.fade(readyButton, 1, SCREEN_MS);
    await PromiseUtil.signal(readyButton.events.onChildPress, this.shutdownSignal);
    this.sound.play('snd_ui_click');
    // Input goes off before the fade starts, since the button stays visible for another 500 ms and
    // could be pressed again. The next call turns it back on.
    readyButton.ignoresInput = true;
    this.fade(readyButton, 0, SCREEN_MS).onComplete.addOnce(() => (readyButton.visible = false));
  }

  /** Up to GO, which still stands there then. */
  protected async countIn(): Promise<void> {
    const { game, instructionCountdownText: countdown, shutdownSignal, tweens } = this;
    // The same text object serves each time, so the smaller size for the opening word must be set
    // again after the last count ended at 300.
    countdown.fontSize = 200;
    countdown.text = LocalizationManager.Instance.text('porcell.countdown_ready');
    this.fade(countdown, 1, SCREEN_MS);
    this.fade(this.arrow, 0, SCREEN_MS);
    // Each step waits before it shows: the opening word stands for the first second, 3, 2 and 1
    // follow after 1, 2 and 3 seconds, and GO appears after 4, when the method returns at once.
    for (const step of ['3', '2', '1', LocalizationManager.Instance.text('porcell.countdown_go')]) {
      await PromiseUtil.time(game, SECOND_MS, shutdownSignal);
      countdown.fontSize = 300;
      countdown.text = step;
      tweens.to(countdown, { scale: 1.5 }, { duration: 250, easing: Easing.Cubic.InOut, yoyo: true });
    }
  }

  protected async closePassScreen(): Promise<void> {
    const { holdOnForeheadImage, instructionCountdownText, playerWatchingImage, tweens } = this;
    // The arrow is missing here because countIn has already faded it out.
    await this.allOf([
      ...[instructionCountdownText, holdOnForeheadImage, playerWatchingImage].map((object) => this.fade(object, 0, SCREEN_MS)),
      tweens.to(this.topMessageBar, { right: 0 }, SCREEN),
      tweens.to(this.bottomMessageBar, { left: this.game.width }, SCREEN),
    ]);
  }

  protected setBarText(bar: LandscapeMessageBar, text: string): void {
    bar.text = text;
    // The bar's lines run along the screen's height, hence the height as the measure for wrapping.
    bar.setTextWidth(this.game.height * 0.95);
  }

  protected addTurned(key: string, x: number, y: number, anchorX: number, anchorY: number): Sprite {
    const sprite = this.add.existing(new Sprite(this.game, x, y, key));
    sprite.anchor.set(anchorX, anchorY);
    sprite.angle = -90;
    return sprite;
  }

  /** Hidden yet, in the middle of the picture's width. */
  protected addText(x: number, style: TextStyle): Text {
    // The caller's style is spread last, so it can override any of these defaults.
    const text = this.add.existing(new Text(this.game, x, this.game.height / 2, '', {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: 200,
      fill: Game.TEXT_COLOR_WHITE,
      stroke: Game.TEXT_COLOR_BLUE,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
      ...style,
    }));
    text.anchor.set(0.5);
    text.angle = -90;
    text.alpha = 0;
    return text;
  }

  protected addBar(points?: number): LandscapeMessageBar {
    const bar = this.add.existing(new LandscapeMessageBar(this.game, '', points));
    bar.centerY = this.game.height / 2;
    return bar;
  }

  protected fade(object: DisplayObject, alpha: number, duration: number): Tween {
    return this.tweens.to(object, { alpha }, { duration });
  }

  /**
   * The tweens are created before they get here and run side by side, so the wait lasts as long as
   * the longest of them, not their sum.
   */
  protected async allOf(tweens: readonly Tween[]): Promise<void> {
    await Promise.all(tweens.map((tween) => PromiseUtil.tween2(tween)));
  }
}
