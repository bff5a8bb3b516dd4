/*
 * Draws the fairground as SVG text, in two layers: a backdrop for the screens and a picture for
 * the home card. Each layer is a string of shapes, painted in the order in which they are joined,
 * so what comes later covers what came before. Gradients are defined by id and picked up through
 * `url(#...)` within the same drawing.
 */
import { circle, ellipse, linear, path, radial, rect } from 'tools/art/svg';
import { figure } from './figure';
import type { LandArt } from './land';

const RAYS = 20;
const FLAGS = ['#ffd23f', '#2f9fe0', '#ffffff', '#3fb56b'];

/** A fairground of toys under strings of flags. */
export const brackwellFair: LandArt = {
  // Calm only weakens the light: the glow drops from 0.6 to 0.16 and the rays from 0.22 to 0.1.
  // Shapes and places stay the same.
  scenery: (calm) =>
    linear('ground', [[0, '#7c1730'], [1, '#b52a46']]) +
    radial('glow', [[0, '#ffb84d', calm ? 0.16 : 0.6], [1, '#ffb84d', 0]]) +
    rect(0, 0, 400, 800, { fill: 'url(#ground)' }) +
    rays(calm ? 0.1 : 0.22) +
    ellipse(200, 420, 290, 290, { fill: 'url(#glow)' }) +
    ellipse(90, 850, 330, 160, { fill: '#63122a' }) + ellipse(340, 860, 300, 150, { fill: '#541024' }),

  // The flags come first so that the toys stand in front of them. The dark ellipse 14 below the
  // lawn shows as its shadow.
  graphics: () =>
    flags(146) +
    linear('lawn', [[0, '#4fae5c'], [1, '#24704a']]) +
    ellipse(220, 416, 196, 24, { fill: '#3d0a1a', opacity: 0.35 }) +
    ellipse(220, 402, 196, 30, { fill: 'url(#lawn)' }) +
    figure('ferris-wheel', 146, 290, 190) +
    figure('circus-tent', 292, 312, 172) +
    figure('balloon', 370, 226, 54, { angle: 8 }) + figure('balloon', 66, 240, 42, { angle: -10 }) +
    figure('carousel-horse', 104, 370, 104) +
    figure('teddy-bear', 216, 378, 98) +
    figure('yo-yo', 330, 396, 52) + figure('nesting-dolls', 280, 394, 54),

  emblem: 'circus-tent',
  sage: 'crystal-ball',
  ribbon: {
    band: [[0, '#2a6fd6'], [1, '#1b4ea6']],
    trim: '#ffd23f',
    ornament: circle(0, 0, 3.2),
  },
  ring: [[0, '#fff0b3'], [0.5, '#ffc93a'], [1, '#d98a15']],
};

/** Broad rays from the middle, as on an old poster. */
function rays(opacity: number): string {
  // The corners farthest from the middle at 200, 420 are about 465 away, so a radius of 900 takes
  // the rays well off the page.
  const point = (turn: number) => `${200 + 900 * Math.cos(turn)} ${420 + 900 * Math.sin(turn)}`;
  const wedges = Array.from({ length: RAYS }, (_, index) => {
    const from = (index / RAYS) * 2 * Math.PI;
    // A wedge is 9 degrees wide and a new one starts every 18, so rays and gaps are equally broad.
    return `M200 420 L${point(from)} L${point(from + Math.PI / RAYS)} Z`;
  });
  return path(wedges.join(' '), { fill: '#ff8a5c', opacity });
}

/** A string of small flags that hangs from the ribbon. */
function flags(y: number): string {
  // A parabola, lowest in the middle. For y = 146 it gives 146 at x = 0 and 440, and 180 at x =
  // 220; the ends therefore lie under the ribbon, which reaches down to 155.
  const sag = (x: number) => y + 34 * (1 - ((x - 220) / 220) ** 2);
  const points = Array.from({ length: 13 }, (_, index) => 4 + index * 36);
  const line = path(`M${points.map((x) => `${x} ${sag(x)}`).join(' L')}`, { fill: 'none', stroke: '#fff3d6', 'stroke-width': 1.5 });
  // The base of a flag follows the string, 9 to either side of its point, and the tip hangs 20
  // below. With points 36 apart, a gap as wide as a flag stays between neighbours.
  const triangles = points.map((x, index) => path(`M${x - 9} ${sag(x - 9)} L${x + 9} ${sag(x + 9)} L${x} ${sag(x) + 20} Z`, { fill: FLAGS[index % FLAGS.length] }));
  return line + triangles.join('');
}
