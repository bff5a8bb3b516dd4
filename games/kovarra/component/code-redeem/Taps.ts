import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';

const GROW_MS = 500;
const FADE = { duration: 250, delay: 250 };

/** Shows where a finger taps. The caller places each pulse. */
export class Taps extends Group {
  constructor(game: EngineGame) {
    super(game);
  }

  /** The scale is a share of the screen's width. */
  getTap(maxScale = 0.002): Sprite {
    const { tweens, width } = this.game;
    const pulse = this.firstDead(Sprite) ?? this.add(new Sprite(this.game, 0, 0, 'switches-fx'));
    pulse.revive();
    pulse.anchor.set(0.5);
    const scale = width * maxScale;
    pulse.scale.set(scale * 0.1);
    tweens.to(pulse, { scale }, { duration: GROW_MS });
    pulse.alpha = 1;
    tweens.to(pulse, { alpha: 0 }, FADE).onComplete.addOnce(() => pulse.kill());
    return pulse;
  }
}
