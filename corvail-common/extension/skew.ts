import type { DisplayObject } from 'engine/display/DisplayObject';

/**
 * What every display object has to be slanted by, with all that it holds: angles in radians. A positive x moves what
 * lies further down to the left, a positive y moves what lies further right down.
 */
export type Skewed = Pick<DisplayObject, 'skew'>;
