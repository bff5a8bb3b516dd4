import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Objects are placed by their edges, which are right as soon as anything changed. */
export class Objects extends Example {
  override show(): void {
    const frame = this.add.graphics();
    frame.lineStyle(4, COLORS.line).rect(this.left, this.top, this.right - this.left, this.bottom - this.top);

    // Corners and middles, whatever the size.
    const ship = this.add.image(0, 0, 'ship');
    ship.left = this.left;
    ship.top = this.top;
    const small = this.add.image(0, 0, 'ship');
    small.scale.set(0.5);
    small.right = this.right;
    small.bottom = this.bottom;

    // A mirrored picture measures like any other.
    const mirrored = this.add.image(0, 0, 'ship');
    mirrored.scale.set(-0.7, 0.7);
    mirrored.right = this.right;
    mirrored.top = this.top;

    // A group is as large as what it holds, after its own turn. Its parts keep their places in it.
    const group = this.add.group();
    const row = ['star', 'ball', 'star'].map((key, index) => group.add(this.make.image(index * 140, 0, key)));
    row[1].tint = COLORS.coral;
    group.angle = 90;
    group.left = this.left;
    group.bottom = this.bottom;

    // Pictures carry other objects, and keep their tint and size to themselves.
    const carrier = this.add.image(this.centerX, this.centerY, 'ball');
    carrier.anchor.set(0.5);
    carrier.tint = COLORS.mint;
    carrier.width = carrier.height = 360;
    const passenger = carrier.add(this.make.image(0, 0, 'star'));
    passenger.anchor.set(0.5);

    const label = this.add.text(0, 0, 'top is the circle’s bottom', LABEL);
    label.centerX = carrier.centerX;
    label.top = carrier.bottom + 20;

    this.note('Press the circle: it grows, and the text follows its edge.');
    carrier.inputEnabled = true;
    carrier.events.onPress.add(() => {
      carrier.width = carrier.height = carrier.width > 500 ? 360 : carrier.width + 80;
      label.top = carrier.bottom + 20;
    });
  }
}
