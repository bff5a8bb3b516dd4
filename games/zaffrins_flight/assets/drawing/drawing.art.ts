/*
 * Draws the stamp as a black disc that touches all four sides.
 */
import { picture, type Artwork } from 'tools/art/recipe';
import { circle, drawing } from 'tools/art/svg';

export default {
  'drawing-stamp.png': () => picture(drawing(24, 24, circle(12, 12, 12, { fill: '#000' }))),
} satisfies Artwork;
