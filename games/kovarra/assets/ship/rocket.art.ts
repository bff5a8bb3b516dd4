import { flame, golden, hull, SCALE, withParts } from 'games/kovarra/art/rocket';
import { atlas, picture, type Artwork, type AtlasRecipe } from 'tools/art/recipe';

const growing = (frames: number, svg: (count: number) => string[]): AtlasRecipe =>
  atlas(
    [...Array(frames).keys()].map((index) => ({ name: String(index), svg: svg(index + 1) })),
    { scale: SCALE },
  );

export default {
  'ship-base-emx.png': () => picture(hull),
  'thruster-passive.png': () => picture(flame),
  // Rivals in the race may have a fiftieth part: they look as with 49.
  'ship-upgrades.png+json': () => growing(50, withParts),
  'bonus-upgrades.png+json': () => growing(20, golden),
} satisfies Artwork;
