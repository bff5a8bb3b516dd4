/*
 * Draws the harbour as SVG text, one layer for the backdrop of the screens and one for the home
 * card. The pieces are joined in painting order, from the sky or the beams of light at the back to
 * the water and animals in front. Larger pieces have helpers of their own, and some of these lean
 * on each other: the lighthouse uses a gradient that `graphics` defines, and the water covers the
 * edge where the book is cut off.
 */
import { circle, ellipse, group, linear, path, radial, rect, tag } from 'tools/art/svg';
import { figure } from './figure';
import type { LandArt } from './land';
import { starrySky } from './stars';

/** A harbour of storybooks at dusk. */
export const oddmere: LandArt = {
  // The calm sky has two close tones without the sunset band, and a weaker glow. The rows of waves
  // go from far to near, each painted over the lower part of the one before.
  scenery: (calm) =>
    linear('sky', calm ? [[0, '#0a3d50'], [1, '#126277']] : [[0, '#0a3a4e'], [0.45, '#12607a'], [0.72, '#3f9aa0'], [0.8, '#f3c07a']]) +
    radial('glow', [[0, '#ffdf9a', calm ? 0.12 : 0.75], [1, '#ffdf9a', 0]]) +
    rect(0, 0, 400, 800, { fill: 'url(#sky)' }) +
    starrySky(46, 330, 7) +
    ellipse(200, 560, 300, 210, { fill: 'url(#glow)' }) +
    waves(572, '#1b7488', 34, 0) + waves(645, '#125d72', 42, 18) + waves(700, '#0c475a', 50, 5) + waves(752, '#093848', 60, 30),

  // Both beams start at 154, 205, which is the lamp of a lighthouse placed at 154, 190; move them
  // together. A gradient may be defined after the shape that uses it, as `beamLeft` is, since ids
  // are looked up in the whole drawing.
  graphics: () =>
    radial('light', [[0, '#fff3c4', 0.95], [1, '#fff3c4', 0]], [0.5, 0.5, 0.5]) +
    path('M154 205 L10 160 L10 250 Z', { fill: 'url(#beamLeft)' }) +
    linear('beamLeft', [[0, '#fff3c4', 0], [1, '#fff3c4', 0.8]], [0, 0, 1, 0]) +
    linear('beamRight', [[0, '#fff3c4', 0.8], [1, '#fff3c4', 0]], [0, 0, 1, 0]) +
    path('M154 205 L420 158 L420 256 Z', { fill: 'url(#beamRight)' }) +
    figure('castle', 222, 268, 92) +
    lighthouse(154, 190) +
    figure('sailboat', 292, 262, 112) +
    book() +
    linear('water', [[0, '#1f7b8f'], [0.55, '#1b7488'], [1, '#1b7488', 0]]) +
    path(`M44 408 ${swell('q16 -13 32 0 q16 13 32 0', 5)} q16 -13 32 0 Q390 440 220 440 Q50 440 44 408 Z`, { fill: 'url(#water)' }) +
    figure('spouting-whale', 346, 386, 78, { mirrored: true }) +
    figure('octopus', 86, 392, 66) +
    figure('sparkles', 108, 290, 34) + figure('sparkles', 366, 214, 30),

  emblem: 'anchor',
  sage: 'owl',
  ribbon: {
    band: [[0, '#c24a34'], [1, '#9c3322']],
    trim: '#ffd27a',
    ornament: path('M-9 0 q4.5 -5 9 0 q4.5 5 9 0', { fill: 'none', stroke: '#ffd27a', 'stroke-width': 1.6, 'stroke-linecap': 'round' }),
  },
  ring: [[0, '#ffe9a8'], [0.5, '#e8b34a'], [1, '#b57a1f']],
};

/**
 * Works because the waves are relative commands, each starting where the last one ended. Five
 * waves of 64 and the half wave of 32 after them take the water from x = 44 to 396.
 */
const swell = (wave: string, count: number): string => Array.from({ length: count }, () => wave).join(' ');

/** An open book that stands in the water, with a few lines on each page. */
function book(): string {
  const lines = [0, 1, 2, 3, 4].flatMap((row) =>
    [142, 236].map((x) => {
      // Makes room for the star at the head of the left page. The line starts at 160 instead of
      // 142 and is 44 long instead of 62, so it still ends at 204.
      const indent = row === 0 && x === 142 ? 18 : 0;
      return rect(x + indent, 298 + row * 16, (row === 4 ? 40 : 62) - indent, 4, { rx: 2, fill: '#b9a6c8', opacity: 0.75 });
    }),
  );
  // The book reaches from 234 to 470, and the clip cuts it at 415. The water, whose surface is
  // near 408, is painted later and hides the cut.
  return (
    tag('clipPath', { id: 'aboveWater' }, rect(0, 0, 440, 415)) +
    group({ 'clip-path': 'url(#aboveWater)' }, figure('open-book', 220, 352, 236)) +
    lines.join('') +
    figure('star', 149, 299, 15)
  );
}

/** A row of waves that fills everything below it. */
function waves(y: number, fill: string, length: number, shift: number): string {
  // Two crests more than the width needs make up for the start left of the page. With length 34
  // and no shift, 14 crests run from -17 to 459. A curve rises half as high as its control point,
  // here about 5.
  const crests = Array.from({ length: Math.ceil(400 / length) + 2 }, () => `q${length / 2} ${-length / 3.2} ${length} 0`).join(' ');
  // The closing corner at -60 is as far left as the widest row starts, so the slanted left side
  // stays off the page.
  return path(`M${-shift - length / 2} ${y} ${crests} V800 H-60 Z`, { fill });
}

/** A tower with its lamp at x, y + 15; it stands 120 tall. */
function lighthouse(x: number, y: number): string {
  const stripe = (top: number, height: number) => {
    // Half the tower's width at a given height, so that the stripes follow its slanting sides:
    // 14.45 at 46 and 15.95 at 66.
    const half = (at: number) => 11 + at * 0.075;
    return path(
      `M${-half(top)} ${top} H${half(top)} L${half(top + height)} ${top + height} H${-half(top + height)} Z`,
      { fill: 'url(#red)' },
    );
  };
  // Inside the group, coordinates count from the top of the tower. The halo is filled with
  // `light`, so the drawing that calls this must define that gradient.
  return (
    linear('white', [[0, '#ffffff'], [0.55, '#f1ece4'], [1, '#c9bdb2']], [0, 0, 1, 0]) +
    linear('red', [[0, '#ff7a5c'], [0.5, '#e2452f'], [1, '#a82a22']], [0, 0, 1, 0]) +
    linear('lamp', [[0, '#fff7c9'], [1, '#ffc73a']]) +
    group(
      { transform: `translate(${x} ${y})` },
      circle(0, 15, 34, { fill: 'url(#light)' }),
      path('M-13 30 H13 L20 122 H-20 Z', { fill: 'url(#white)' }),
      stripe(46, 20), stripe(86, 20),
      rect(-9, 4, 18, 24, { rx: 2, fill: 'url(#lamp)' }),
      rect(-16, 26, 32, 6, { rx: 3, fill: '#5a3a34' }),
      path('M-13 6 Q0 -18 13 6 Z', { fill: 'url(#red)' }),
      circle(0, -9, 2.6, { fill: '#ffd27a' }),
    )
  );
}
