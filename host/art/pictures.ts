import { picture, type Artwork } from 'tools/art/recipe';
import { circle, group, linear, path, rect } from 'tools/art/svg';
import { figure, page } from './figure';
import type { LandArt } from './land';

const RIBBON_WIDTH = 512;
const RIBBON_HEIGHT = 114;

/** The seven pictures of a land, by the names that the quiz gives them. */
export function landPictures(name: string, land: LandArt): Artwork {
  return {
    [`${name}/bg.png`]: () => picture(page(400, 800, 1.8, land.scenery(false))),
    [`${name}/question_bg.png`]: () => picture(page(400, 800, 1.8, land.scenery(true))),
    [`${name}/bg_graphics.png`]: () => picture(page(440, 440, 2.4, land.graphics())),
    [`${name}/logo.png`]: () => picture(page(220, 64, 3, emblem(land))),
    [`${name}/ribbon.png`]: () => picture(page(RIBBON_WIDTH, RIBBON_HEIGHT, 2.4, ribbon(land))),
    [`${name}/stars.png`]: () => picture(page(249, 67, 3, stars())),
    [`${name}/dyk.png`]: () => picture(page(50, 45, 4, figure(land.sage, 25, 22.5, 44))),
  };
}

/** The land's sign in a ring of metal, with a star and a line on either side. */
function emblem({ emblem: sign, ring }: LandArt): string {
  const side = (direction: number) => {
    const x = 110 + direction * 44;
    return (
      figure('star', x, 32, 13) +
      path(`M${x + direction * 12} 32 h${direction * 40}`, { stroke: 'url(#metal)', 'stroke-width': 2.5, 'stroke-linecap': 'round' })
    );
  };
  return (
    linear('metal', ring, [0, 0, 1, 1]) +
    // A line has no height to stretch a gradient over, so the sides take the plain middle tone.
    (side(-1) + side(1)).replaceAll('url(#metal)', ring[1][1]) +
    circle(110, 32, 31, { fill: 'url(#metal)' }) +
    circle(110, 32, 26, { fill: '#fffaf0' }) +
    figure(sign, 110, 32, 40)
  );
}

/** A band that runs off both edges, so that any width of it looks whole. */
function ribbon({ ribbon: { band, trim, ornament } }: LandArt): string {
  const line = (y: number) => rect(0, y, RIBBON_WIDTH, 2.5, { fill: trim });
  const ornaments = Array.from({ length: 17 }, (_, index) => index * 32).flatMap((x) =>
    [19, 95].map((y) => group({ transform: `translate(${x} ${y})`, fill: trim, opacity: 0.75 }, ornament)),
  );
  return (
    linear('band', band) +
    linear('shade', [[0, '#000', 0.35], [1, '#000', 0]]) +
    rect(0, 104, RIBBON_WIDTH, 10, { fill: 'url(#shade)' }) +
    rect(0, 4, RIBBON_WIDTH, 101, { fill: 'url(#band)' }) +
    line(9) + line(97.5 + 5) + ornaments.join('') +
    rect(0, 4, RIBBON_WIDTH, 1.5, { fill: '#fff', opacity: 0.35 })
  );
}

/** Stars in an arc around a heading, which stands free in the middle. */
function stars(): string {
  const side = (direction: number) =>
    figure('star', 124.5 + direction * 78, 22, 26, { angle: direction * 12 }) +
    figure('star', 124.5 + direction * 103, 40, 18, { angle: direction * 20 }) +
    figure('star', 124.5 + direction * 116, 57, 11, { angle: direction * 28 });
  return side(-1) + side(1);
}
