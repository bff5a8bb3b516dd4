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
    // By exactly one tile, over and over, and faster and faster.
    const scroll = this.tweens.to(small.tilePosition, { y: small.tileHeight / 2 }, { repeat: Infinity });
    this.tweens.to(scroll, { speed: 5 }, { duration: 6000, yoyo: true, repeat: Infinity });
    this.tweens.to(small, { width: 400 }, { duration: 2000, yoyo: true, repeat: Infinity });

    const y = this.bottom - 80;
    this.button(this.centerX - 240, y, 'Stop', () => sky.stopScroll());
    this.button(this.centerX + 240, y, 'Go', () => sky.autoScroll(-120, 60));
    this.note('The lower box changes its size and its speed, but not its tiles.');
  }
}
