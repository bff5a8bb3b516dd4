import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';

/** Nobody wonders before that. */
const PATIENCE_MS = 3000;
const BREATH = { duration: 600, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity };

/** Three dots that breathe in turn on an empty screen: a slow host is being waited for, and nothing is stuck. */
export class WaitingDots extends Group {
  constructor(game: Game) {
    super(game, null);
    const { width, height, tweens } = game;
    for (const place of [-1, 0, 1]) {
      const dot = this.add(new Graphics(game, width * (0.5 + 0.06 * place), height / 2));
      dot.beginFill(0xffffff);
      dot.circle(0, 0, width * 0.012);
      dot.endFill();
      dot.alpha = 0;
      tweens.to(dot, { alpha: 0.8 }, { ...BREATH, delay: PATIENCE_MS + 200 * (place + 1) });
    }
  }
}
