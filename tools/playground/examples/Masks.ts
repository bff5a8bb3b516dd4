/*
 * Shows two masks at work: a fixed opening with a list sliding behind it, and a round spot that
 * follows the pointer over a tiled picture. In the first the masked object moves, in the second
 * the mask does.
 */
import { COLORS, LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** A shape shows only a part of an object, and lets only that part take presses. */
export class Masks extends Example {
  override show(): void {
    const list = this.add.group();
    for (let row = 0; row < 20; row++) {
      const line = list.add(this.make.graphics(0, row * 130));
      line.beginFill(row % 2 ? COLORS.panel : COLORS.line).rect(0, 0, 800, 130);
      line.add(this.make.text(400, 65, `Row ${row + 1}`, LABEL)).anchor.set(0.5);
    }
    // Placed after the rows are in, because the group's width comes from them.
    list.centerX = this.centerX;
    list.top = this.top + 40;

    // Both parts fill the space exactly: 40 above the opening, 40 between, and the picture ends at
    // `bottom`, as twice this height plus 160 is the whole.
    const height = (this.bottom - this.top) / 2 - 80;
    const opening = this.add.graphics(list.left, this.top + 40).beginFill(0xffffff).roundRect(0, 0, 800, height, 60);
    list.mask = opening;
    // Ends with the last row at the opening's lower edge, then runs back.
    this.tweens.to(list, { bottom: opening.top + height }, { duration: 6000, yoyo: true, repeat: Infinity });

    const picture = this.add.tileSprite(this.left, this.top + height + 80, 960, height + 80, 'tile');
    const spot = this.add.graphics(this.centerX, picture.centerY).beginFill(0xffffff).circle(0, 0, 200);
    picture.mask = spot;
    this.input.onMove.add(({ x, y }) => {
      spot.x = x;
      // The centre stops at the picture's upper edge, so at least the lower half of the spot
      // remains on it.
      spot.y = Math.max(y, picture.top);
    });
    this.note('Move a finger over the lower part: it carries the light.');
  }
}
