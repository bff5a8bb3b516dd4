/** How an object follows the finger that drags it. `true` stands for the defaults. */
export interface DragOptions {
  /** The object's middle jumps to the finger; otherwise it keeps the distance at which it was grabbed. */
  centered?: boolean;
  /** `none`: the object stays where it is and only tells where the finger goes. */
  along?: 'both' | 'horizontal' | 'none';
}
