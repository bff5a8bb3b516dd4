/** The entrances of the first resort's queue, as the party chose them. */
export class Queue {
  /** The front entrance. */
  static readonly PRIMARY = '1';
  /** The left side entrance, up the exit ramp. */
  static readonly SECONDARY = '2';
}
