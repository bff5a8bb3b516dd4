import type { Stop } from 'tools/art/svg';

/** What one land's pictures are drawn from. All coordinates are pixels of the page. */
export interface LandArt {
  /** What lies behind the screens, 400 by 800: bright for the home card, calm behind a question. */
  scenery: (calm: boolean) => string;
  /** The home card's picture, 440 by 440; the ribbon covers it from 35 to 155. */
  graphics: () => string;
  emblem: string;
  /** Heads the fun fact. */
  sage: string;
  ribbon: { band: Stop[]; trim: string; ornament: string };
  /** Metal of the emblem's ring. */
  ring: Stop[];
}
