import type { Sprite } from 'engine/display/Sprite';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const STEP = 10;

interface Side {
  ship: Sprite;
  left: Sprite;
  right: Sprite;
}

/** Two players face each other across the phone. Each holds buttons to steer, up to four fingers at once. */
export class Steering extends Example {
  private sides!: Side[];

  override show(): void {
    this.sides = [this.side(0), this.side(180)];
    this.note('Hold the buttons, or slide from one to the other.');
  }

  override update(): void {
    for (const { ship, left, right } of this.sides) {
      const way = Number(this.input.isHeld(right)) - Number(this.input.isHeld(left));
      ship.x = Math.min(400, Math.max(-400, ship.x + way * STEP));
      ship.angle = way * 15;
      for (const button of [left, right]) button.alpha = this.input.isHeld(button) ? 1 : 0.5;
    }
  }

  /** Built upright around the middle of the screen, and turned as a whole. */
  private side(angle: number): Side {
    const group = this.add.group();
    group.x = this.centerX;
    group.y = this.centerY;
    group.angle = angle;
    const picture = (x: number, y: number, key: string): Sprite => {
      const made = group.add(this.make.image(x, y, key));
      made.anchor.set(0.5);
      return made;
    };
    const [ship, left, right] = [picture(0, 200, 'ship'), picture(-320, 460, 'ball'), picture(320, 460, 'ball')];
    for (const button of [left, right]) {
      button.scale.set(2);
      button.tint = angle ? COLORS.coral : COLORS.mint;
      button.inputEnabled = true;
    }
    return { ship, left, right };
  }
}
