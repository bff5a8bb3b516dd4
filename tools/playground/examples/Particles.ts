import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Many small pictures that fly and fade by themselves: a steady flow, and a burst at each press. */
export class Particles extends Example {
  override show(): void {
    const snow = this.add.emitter(this.centerX, this.top, 'coin', {
      frames: null, width: 960, speedY: [200, 400], speedX: [-60, 60], spin: [-90, 90], scale: [0.3, 0.6], life: 6000, most: 60,
    });
    snow.start(120);

    const burst = this.add.emitter(0, 0, 'spark', {
      most: 200, speedX: [-600, 600], speedY: [-900, 100], gravity: 1200, scale: [0.5, 2], life: 900, alphaAtEnd: 0,
    });
    burst.tint = COLORS.sun;
    this.input.onPress.add(({ x, y }) => {
      burst.emitX = x;
      burst.emitY = y;
      for (let i = 0; i < 40; i++) burst.emit();
    });
    this.note('Press anywhere.');
  }
}
