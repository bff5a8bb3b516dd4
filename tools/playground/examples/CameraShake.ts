/*
 * Lays out a world three screens wide and moves or shakes the camera over it. The title, the
 * buttons and the note are fixed to the camera, so they stay within reach wherever it looks.
 */
import { LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** The camera shows a part of the world, and shakes. What is fixed to it stays in its place. */
export class CameraShake extends Example {
  override show(): void {
    this.add.tileSprite(-1080, this.top, 3 * 1080, 600, 'tile');
    // Seven ships from -1080 to 2160, so there are some to see on either side of the start.
    for (let i = -2; i <= 4; i++) this.add.image(i * 540, this.top + 200, 'ship');

    const fixed = this.add.text(this.centerX, this.top + 40, 'fixed to the camera', LABEL);
    fixed.anchor.set(0.5, 0);
    fixed.fixedToCamera = true;

    const y = this.bottom - 80;
    const buttons = [
      this.button(this.centerX - 240, y - 170, 'Look left', () => this.look(-540)),
      this.button(this.centerX + 240, y - 170, 'Look right', () => this.look(540)),
      this.button(this.centerX - 240, y, 'Tremble', () => this.camera.shake(0.005, 600)),
      this.button(this.centerX + 240, y, 'Quake', () => this.camera.shake(0.03, 400, 'x')),
    ];
    for (const button of buttons) button.fixedToCamera = true;
    this.note('The ships are part of the world, the buttons are not.').fixedToCamera = true;
  }

  private look(x: number): void {
    // The target is counted from where the camera is at the press: from 0 it goes to 540, but from
    // 270, halfway through a move, to 810.
    this.tweens.to(this.camera, { x: this.camera.x + x }, { duration: 500 });
  }
}
