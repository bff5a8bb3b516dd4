import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** One small picture fills any box, and moves in it by itself. */
export class Tiling extends Example {
  override show(): void {
    const height = (this.bottom - this.top - 260) / 2;
    const sky = this.add.tileSprite(this.left, this.top, 960, height, 'tile');
    sky.autoScroll(-120, 60);

    const small = this.add.tileSprite(this.left, this.top + height + 40, 960, height, 'tile');
    small.tileScale.set(0.5);
    small.tint = COLORS.sun;
    this.tweens.to(small, { width: 400 }, { duration: 2000, yoyo: true, repeat: Infinity });

    const y = this.bottom - 80;
    this.button(this.centerX - 240, y, 'Stop', () => sky.stopScroll());
    this.button(this.centerX + 240, y, 'Go', () => sky.autoScroll(-120, 60));
    this.note('The lower box changes its size, and its tiles don’t.');
  }
}
