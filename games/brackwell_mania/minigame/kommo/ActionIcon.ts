/*
 * Shows the result of a drop as an animated badge over its zone. The pieces of both results are
 * built once and stay in the group; each display makes just the ones it needs visible, then runs a
 * chain of timed steps that grows the badge, reveals the mark and shrinks it away. A counter tells
 * a running chain that a newer display has taken over, and the position noted before a shake lets
 * either of them put the badge back in place.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing, type EasingFunction } from 'engine/Easing';
import type { Game } from 'engine/Game';

const SIZE = 0.1;
const SHOWN = 0.7;
const PULSED = 0.8;
const SHAKE = { px: 5, ms: 10 };

interface Result {
  wheel: Sprite;
  frame: Sprite;
  mark: Sprite;
  sound: string;
}

/** Pops up over a zone: a tick for a crate that was caught, a shaking cross for one that wasn't. */
export class ActionIcon extends Group {
  shake = false;
  private readonly success: Result;
  private readonly failure: Result;
  /** The latest display; an earlier one that is still under way stops there. */
  private display = 0;
  private rest?: { x: number; y: number };

  constructor(game: Game) {
    super(game);
    this.success = this.addResult('correct', 'tick-correct');
    this.failure = this.addResult('incorrect', 'tick-incorrect');
    this.visible = false;
  }

  /** Until it has gone again, or another result has taken its place. */
  async displayResultIcon(isCorrect: boolean, durationMs = 1000): Promise<void> {
    const { game } = this;
    const display = ++this.display;
    // All steps are shares of the whole duration: 1250 ms gives 100, 250 and 50 here. The steps
    // below then take 100 + 250 + 50 + 650 + 100 = 1150 ms.
    const [popMs, restMs, pulseMs] = [0.08 * durationMs, 0.2 * durationMs, 0.04 * durationMs];
    const { wheel, frame, mark, sound } = isCorrect ? this.success : this.failure;
    game.tweens.stopAllOf(this);
    game.tweens.stopAllOf(this.success.mark);
    // Must come before a new shake notes its position, or a spot in the middle of a shake would
    // become the place to return to.
    this.standStill();
    this.visible = true;
    for (const part of this.children) part.visible = part === wheel || part === frame;
    this.fit(this);
    this.fit(this.success.mark);
    game.sound.play(sound);
    const steps = [
      () => this.scaleTo(this, SHOWN, popMs, Easing.Sine.InOut),
      () => {
        game.tweens.to(wheel, { angle: wheel.angle + 90 }, { duration: durationMs });
        if (!isCorrect) {
          this.shake = true;
          void this.shakeIcon();
        }
        return PromiseUtil.time(game, restMs);
      },
      () => {
        this.shake = false;
        mark.y = 0.3 * this.height;
        mark.visible = true;
        void this.scaleTo(mark, SHOWN, popMs);
        return this.scaleTo(this, PULSED, pulseMs);
      },
      () => {
        void this.scaleTo(this, SHOWN, popMs, Easing.Back.In);
        return PromiseUtil.time(game, durationMs - 1.5 * (restMs + popMs + pulseMs));
      },
      () => this.scaleTo(this, 0, popMs, Easing.Back.In),
    ];
    for (const step of steps) {
      await step();
      // A newer display owns the visibility by now, so the older chain leaves without hiding the
      // group.
      if (display !== this.display) return;
    }
    this.visible = false;
  }

  async shakeIcon(): Promise<void> {
    const { x, y } = (this.rest = { x: this.x, y: this.y });
    const { random, tweens } = this.game;
    // Measured from the resting place and not from the last hop, so the hops can't add up and
    // carry the badge away.
    const near = (middle: number): number => middle + random.integer(-SHAKE.px, SHAKE.px);
    while (this.shake) {
      await PromiseUtil.tween2(tweens.to(this, { x: near(x), y: near(y) }, { duration: SHAKE.ms, easing: Easing.Sine.InOut }));
    }
    this.standStill();
  }

  /** Where it stood before it shook. */
  private standStill(): void {
    this.shake = false;
    if (this.rest) Object.assign(this, this.rest);
    this.rest = undefined;
  }

  private addResult(kind: string, sound: string): Result {
    // Added in this order, so the mark is drawn over the frame and the frame over the wheel.
    const [wheel, frame, mark] = ['-icon-wheel', '-icon-background', '-icon'].map((part) => {
      const sprite = this.add(new Sprite(this.game, 0, 0, kind + part));
      sprite.anchor.set(0.5);
      return sprite;
    });
    scaleToBounds(wheel, 0.8 * frame.width, 0.8 * frame.height);
    this.fit(mark);
    return { wheel, frame, mark, sound };
  }

  private fit(object: Group | Sprite): void {
    scaleToBounds(object, SIZE * this.game.width, SIZE * this.game.height);
  }

  private scaleTo(object: Group | Sprite, scale: number, duration: number, easing: EasingFunction = Easing.Linear): Promise<void> {
    return PromiseUtil.tween2(this.game.tweens.to(object, { scale }, { duration, easing }));
  }
}
