import type { DisplayObject } from 'engine/display/DisplayObject';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** A press belongs to one object: the topmost one under the finger that takes input. */
export class Buttons extends Example {
  override show(): void {
    let clicks = 0;
    const button = this.button(this.centerX, this.top + 100, 'Click me', () => (note.text = `Clicks: ${++clicks}`));
    this.button(this.centerX, this.top + 270, 'Switch it off', () => {
      button.inputEnabled = !button.inputEnabled;
      button.alpha = button.inputEnabled ? 1 : 0.4;
    });

    // Every press on one of its children comes to the group as well.
    const group = this.add.group();
    for (const [index, color] of [COLORS.coral, COLORS.sun, COLORS.mint, COLORS.sky].entries()) {
      const ball = group.add(this.make.image(index * 150, 0, 'ball'));
      ball.scale.set(2);
      ball.tint = color;
      ball.inputEnabled = true;
    }
    group.centerX = this.centerX;
    group.centerY = this.centerY + 40;
    group.events.onChildPress.add((ball) => hop(ball, -30));
    group.events.onChildRelease.add((ball) => hop(ball, 0));
    const hop = (ball: DisplayObject, y: number): void => {
      this.tweens.to(ball, { y }, { duration: 100 });
    };

    // Only its opaque pixels take presses.
    const star = this.add.image(this.centerX, this.bottom - 120, 'star');
    star.anchor.set(0.5);
    star.scale.set(2);
    star.inputEnabled = true;
    star.pixelPerfect = true;
    star.events.onPress.add(() => (note.text = 'You hit the star.'));
    star.events.onReleaseOver.add(() => (note.text = 'Released on the star.'));

    const note = this.note('Slide off a button before you let go: nothing is clicked.');
  }
}
