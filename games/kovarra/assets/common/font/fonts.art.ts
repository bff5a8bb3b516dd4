import { font, type Artwork } from 'tools/art/recipe';

export default { 'orbitron-bold.otf': () => font('Orbitron', 700) } satisfies Artwork;
