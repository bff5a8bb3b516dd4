import { font, type Artwork } from 'tools/art/recipe';

export default {
  'PaytoneOne.ttf': () => font('Paytone One', 400),
  'Sancreek-Regular.ttf': () => font('Sancreek', 400),
  'Lobster-Regular.ttf': () => font('Lobster', 400),
  'Arcade.ttf': () => font('Press Start 2P', 400),
} satisfies Artwork;
