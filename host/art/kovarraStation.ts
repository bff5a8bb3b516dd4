/*
 * Draws the space port as SVG text, one layer for the backdrop of the screens and one for the home
 * card. Shapes are painted in the order in which they are joined, so the far things come first and
 * the near ones last. Emoji figures supply the objects, while sky, light and ground are plain
 * shapes filled from gradients defined in the same string.
 */
import { circle, ellipse, group, linear, path, radial, rect } from 'tools/art/svg';
import { figure } from './figure';
import type { LandArt } from './land';
import { starrySky } from './stars';

/** A port among the planets. */
export const kovarraStation: LandArt = {
  // The stars are painted before the ground, which hides those that fall behind it. The pale
  // ellipse tops out at 650 and the ground at 660, which leaves a glowing rim of 10. Calm changes
  // only the two clouds.
  scenery: (calm) =>
    linear('space', [[0, '#12133a'], [0.55, '#23256b'], [1, '#3a2f86']]) +
    radial('cloud', [[0, '#8b5cf0', calm ? 0.18 : 0.5], [1, '#8b5cf0', 0]]) +
    radial('haze', [[0, '#2fc4ee', calm ? 0.14 : 0.4], [1, '#2fc4ee', 0]]) +
    linear('ground', [[0, '#5b54b8'], [0.25, '#37318a'], [1, '#201c5a']]) +
    rect(0, 0, 400, 800, { fill: 'url(#space)' }) +
    ellipse(90, 330, 260, 170, { fill: 'url(#cloud)' }) +
    ellipse(330, 520, 260, 190, { fill: 'url(#haze)' }) +
    starrySky(90, 800, 21) +
    ellipse(200, 980, 430, 330, { fill: '#4fdcff', opacity: 0.18 }) +
    ellipse(200, 985, 425, 325, { fill: 'url(#ground)' }) +
    crater(90, 725, 30) + crater(280, 705, 20) + crater(345, 760, 34) + crater(190, 765, 22),

  // The burst lies behind the rocket. Dashes of 2 with round ends and gaps of 9 make the flight
  // path a dotted line.
  graphics: () =>
    radial('burst', [[0, '#b9f3ff', 0.55], [1, '#b9f3ff', 0]]) +
    linear('trail', [[0, '#ffe08a', 0.9], [1, '#ff8a4c', 0]]) +
    circle(215, 290, 150, { fill: 'url(#burst)' }) +
    path('M70 330 Q215 240 378 250', { fill: 'none', stroke: '#9fe9ff', 'stroke-width': 2, 'stroke-dasharray': '2 9', 'stroke-linecap': 'round', opacity: 0.8 }) +
    figure('ringed-planet', 112, 222, 108, { angle: -8 }) +
    figure('satellite', 342, 204, 72, { angle: 10 }) +
    figure('rocket', 222, 288, 178) +
    figure('astronaut', 330, 340, 98) +
    figure('robot', 110, 372, 82) +
    figure('flying-saucer', 226, 402, 62) +
    figure('glowing-star', 62, 300, 26) + figure('glowing-star', 284, 178, 22) + figure('sparkles', 378, 278, 26),

  emblem: 'ringed-planet',
  sage: 'robot',
  ribbon: {
    band: [[0, '#7a3fd0'], [1, '#5526a3']],
    trim: '#7be8ff',
    ornament: circle(0, 0, 2.4) + circle(-16, 0, 1.3),
  },
  ring: [[0, '#e6fbff'], [0.5, '#7bd3ee'], [1, '#3a7fb8']],
};

/**
 * Flattened to 0.3 of its width, as seen from the side: size 34 is 68 wide and 20.4 high. The
 * lighter ellipse sits 2.5 lower, so a dark rim stays visible at the top. As a `const` it exists
 * only once the module has run this far, which is early enough because `scenery` calls it later.
 */
const crater = (x: number, y: number, size: number): string =>
  group({}, ellipse(x, y, size, size * 0.3, { fill: '#191548', opacity: 0.55 }), ellipse(x, y + 2.5, size, size * 0.3, { fill: '#6a63c9', opacity: 0.3 }));
