/*
 * Supplies three font files by name, both Fontin names filled from Alegreya.
 */
import { font, type Artwork } from 'tools/art/recipe';

export default {
  'Eczar-Bold.ttf': () => font('Eczar', 700),
  'Fontin-Bold.otf': () => font('Alegreya', 700),
  'Fontin-Italic.otf': () => font('Alegreya', 400, 'italic'),
} satisfies Artwork;
