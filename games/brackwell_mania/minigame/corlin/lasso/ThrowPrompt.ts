/*
 * Draws the hint for the next gesture: a hand with an arrow for flicks, or a pulsing tap picture.
 * All three sprites exist from the start at alpha 0, and show() and hide() merely fade them. Each
 * fade first stops whatever else runs on its sprite, so the two can be called in quick succession.
 * show() doesn't clear the other pictures, so the caller has to hide one gesture before showing
 * another kind.
 */
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

const FADE_MS = 250;
/**
 * Repeats without end, so the pulse runs until a fade on the same sprite stops it.
 */
const PULSE = { duration: 450, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };

/** Shows how the phone is flicked, and which way, or that it is tapped. */
export class ThrowPrompt extends Group {
  private readonly hand: Sprite;
  private readonly arrow: Sprite;
  private readonly tap: Sprite;

  constructor(game: Game) {
    super(game);
    const { width, height } = game;
    this.hand = this.add(new Sprite(game, 0, 0, 'lasso-prompt'));
    this.hand.width = width;
    this.hand.scale.y = this.hand.scale.x;
    this.hand.bottom = height;
    // Ten steps a round: seven on picture 1 and three on 0. The pull has them the other way round.
    this.hand.animations.add('throw', [1, 1, 1, 1, 1, 1, 1, 0, 0, 0], 12, true);
    this.hand.animations.add('pull', [0, 0, 0, 0, 0, 0, 0, 1, 1, 1], 12, true);
    this.arrow = this.add(new Sprite(game, width / 2, height * 0.35, 'tutorial-arrow'));
    this.arrow.anchor.set(0.5);
    this.arrow.width = width * 0.75;
    this.arrow.scale.y = this.arrow.scale.x;
    this.tap = this.add(new Sprite(game, width / 2, height * 0.45, 'lasso-tap'));
    this.tap.anchor.set(0.49, 0.4);
    this.hand.alpha = this.arrow.alpha = this.tap.alpha = 0;
  }

  show(gesture: 'throw' | 'pull' | 'tap'): void {
    if (gesture === 'tap') {
      // Goes before the pulse, because fading stops all tweens of the sprite and would end a pulse
      // already begun.
      this.fadeIn(this.tap);
      // An earlier pulse may have been stopped halfway, say at 0.93, and the new one would swing
      // from there.
      this.tap.scale.set(1);
      this.game.tweens.to(this.tap, { scale: 0.88 }, PULSE);
      return;
    }
    this.hand.play(gesture);
    this.arrow.frame = gesture === 'throw' ? 1 : 0;
    this.fadeIn(this.hand, this.arrow);
  }

  /**
   * Passing undefined gives the default too, so hidePrompt can hand on its own optional time.
   */
  hide(duration = FADE_MS): void {
    this.hand.animations.stop();
    // Also what has only just begun to appear.
    for (const part of [this.hand, this.arrow, this.tap]) this.fade(part, 0, duration);
  }

  private fadeIn(...parts: Sprite[]): void {
    for (const part of parts) {
      part.alpha = 0;
      this.fade(part, 1, FADE_MS);
    }
  }

  private fade(part: Sprite, alpha: number, duration: number): void {
    const { tweens } = this.game;
    tweens.stopAllOf(part);
    tweens.to(part, { alpha }, { duration });
  }
}
