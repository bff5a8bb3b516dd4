import type { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';

const PULSE_MS = 2000;
const SMALL = 0.1;
const BIG = 0.5;

/** Two rings that spread from an alien that nobody pulls. */
export class AlienGlow extends Group {
  isShowing = false;
  private readonly rings: readonly Sprite[];
  /** How often it was shown or hidden: tells a wait whether it still counts. */
  private changes = 0;

  constructor(private readonly screen: BaseState) {
    super(screen.game);
    this.rings = [0, 1].map(() => {
      const ring = this.add(new Sprite(this.game, 0, 0, 'alien-glow'));
      ring.anchor.set(0.5);
      ring.visible = false;
      return ring;
    });
  }

  /** The second ring follows half a pulse after the first. */
  async show(): Promise<void> {
    this.isShowing = true;
    const change = ++this.changes;
    for (const ring of this.rings) {
      this.pulse(ring);
      await PromiseUtil.time(this.game, PULSE_MS / 2, this.screen.shutdownSignal);
      if (change !== this.changes) return;
    }
  }

  hide(): void {
    this.isShowing = false;
    this.changes++;
    for (const ring of this.rings) {
      this.game.tweens.stopAllOf(ring);
      ring.visible = false;
    }
  }

  private pulse(ring: Sprite): void {
    const { tweens, width } = this.game;
    ring.scale.set((SMALL * width) / ring.naturalWidth);
    ring.alpha = 1;
    ring.visible = true;
    tweens.to(ring, { width: BIG * width, height: BIG * width }, { duration: PULSE_MS, easing: Easing.Cubic.Out, repeat: Infinity });
    tweens.to(ring, { alpha: 0 }, { duration: PULSE_MS, repeat: Infinity });
  }
}
