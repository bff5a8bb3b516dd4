import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Tween } from 'engine/Tween';

/** Moves an object evenly between where it is and the given values, for ever. The tween's speed may change. */
export function sway(object: DisplayObject, values: object, duration: number, delay = 0): Tween {
  return object.game.tweens.to(object, values, { duration, delay, yoyo: true, repeat: Infinity });
}

/** The up and down of what only trembles at times. */
export class Tremor {
  private isOn = false;
  private movement?: Tween;

  constructor(private readonly object: DisplayObject, private readonly offset: number) {}

  /** False when it trembles already. */
  start(): boolean {
    if (this.isOn) return false;
    this.isOn = true;
    this.update(1);
    return true;
  }

  stop(): void {
    this.update(0);
    this.isOn = false;
  }

  /** Changes nothing while it stands still. */
  update(speed: number): void {
    if (!this.isOn) return;
    this.movement ??= sway(this.object, { y: this.object.y + this.offset }, 300);
    this.movement.speed = speed;
  }
}
