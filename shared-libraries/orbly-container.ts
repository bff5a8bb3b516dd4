import { View, VisualFormat } from '@lume/autolayout';

/** A layout of boxes that a text describes by their constraints. */
export class OrblyContainer {
  superview: View | null = null;

  /** Lines of visual format in its extended syntax. One that can't be read throws, and leaves the layout as it was. */
  setupAutolayout(width: number, height: number, constraints: string | readonly string[]): void {
    this.superview = new View({ width, height, constraints: VisualFormat.parse(constraints, { extended: true }) });
  }
}
