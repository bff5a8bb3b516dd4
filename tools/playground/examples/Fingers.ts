import { COLORS, HEADING } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Every finger has its number. At launch the game follows four; a state may allow more or fewer. */
export class Fingers extends Example {
  override show(): void {
    const colors = [COLORS.coral, COLORS.sun, COLORS.mint, COLORS.sky];
    const marks = colors.map((color, index) => {
      const mark = this.add.graphics().beginFill(color, 0.8).circle(0, 0, 130);
      mark.add(this.make.text(0, -190, index + 1, HEADING)).anchor.set(0.5);
      mark.visible = false;
      return mark;
    });

    this.input.onMove.add((pointer) => {
      const mark = marks[pointer.id - 1];
      mark.visible = true;
      mark.x = pointer.x;
      mark.y = pointer.y;
    });
    this.input.onRelease.add((pointer) => (marks[pointer.id - 1].visible = false));
    this.note('Put up to four fingers on the screen.');
  }
}
