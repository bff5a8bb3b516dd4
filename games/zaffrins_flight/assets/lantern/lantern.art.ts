import { picture, type Artwork } from 'tools/art/recipe';
import { inked } from 'games/zaffrins_flight/art/frames';
import { lantern } from 'games/zaffrins_flight/art/lantern';
import { FLAT, LIGHT, PAINTS, printed, printedSheet } from 'games/zaffrins_flight/art/paint';
import { circle, drawing, ellipse, linear, path, placed, radial, randomSource, type Stop } from 'tools/art/svg';

// The light is the one thing in the book that isn't printed: it shines, without edges, before the night.

/**
 * The night sky that opens behind the lantern, from one side of the screen to the other. It is shown half as large
 * again, so that only the middle two thirds of its width are seen.
 */
const NIGHT_WIDTH = 1080;
const NIGHT_HEIGHT = 700;
const SEEN = 0.67;
/** Glow and rays are stretched over twice the lantern's width. */
const GLOW_WIDTH = 560;
const GLOW_HEIGHT = 760;
const RAYS_SIDE = 720;

/** The sheet is shown about twice as large as its frames are: with lines half as wide they come out like all others. */
const enlarged = (content: string): string => content.replace(/stroke-width="([\d.]+)"/g, (_, width: string) => `stroke-width="${(Number(width) * 0.58).toFixed(2)}"`);

const shine = (id: string, width: number, height: number, stops: readonly Stop[]): string =>
  drawing(width, height, radial(id, stops), ellipse(width / 2, height / 2, width / 2, height / 2, { fill: `url(#${id})` }));

/** A band from side to side whose edges are a cloud's: puffs that bulge outwards, or inwards into what lies inside. */
function puffs(half: number, count: number, seed: number, inwards = false): string {
  const next = randomSource(seed);
  const edge = (side: 1 | -1): string => {
    const points = [...Array(count + 1).keys()].map((index) => {
      const part = (index + (next() - 0.5) * 0.5) / count;
      return [side * (part * 1.2 - 0.6) * NIGHT_WIDTH + NIGHT_WIDTH / 2, NIGHT_HEIGHT / 2 - side * (half + 12 * Math.cos((part - 0.5) * 9))] as const;
    });
    return points
      .map(([x, y], index) => {
        const [fromX, fromY] = points[Math.max(0, index - 1)];
        const radius = (Math.hypot(x - fromX, y - fromY) * 0.54).toFixed(1);
        return index === 0 ? `L${x.toFixed(1)} ${y.toFixed(1)}` : `A${radius} ${radius} 0 0 ${inwards ? 0 : 1} ${x.toFixed(1)} ${y.toFixed(1)}`;
      })
      .join('');
  };
  return `M${-NIGHT_WIDTH} ${NIGHT_HEIGHT / 2}${edge(1)}L${2 * NIGHT_WIDTH} ${NIGHT_HEIGHT / 2}${edge(-1)}Z`;
}

/**
 * The page opens like a cloud, and behind it is night: no straight edge on any phone. What lights the sky are glow
 * and rays before it.
 */
const night = (): string =>
  drawing(
    NIGHT_WIDTH,
    NIGHT_HEIGHT,
    LIGHT,
    path(puffs(286, 12, 4), { fill: PAINTS.ivory[5], ...inked }),
    path(puffs(282, 14, 9, true), { fill: PAINTS.ivory[3], ...inked }),
    path(puffs(272, 17, 3, true), { fill: PAINTS.night[1], ...inked }),
  );

const glow = (): string =>
  shine('glow', GLOW_WIDTH, GLOW_HEIGHT, [
    [0, '#fffbe6', 1], [0.3, '#fff0b4', 1], [0.46, '#ffd45e', 0.85], [0.6, '#ffac34', 0.46], [0.76, '#ff8f26', 0.14], [0.92, '#ff8420', 0],
  ]);

/** Long and short beams in turn, each a bright core in a wider veil. */
function rays(): string {
  const middle = RAYS_SIDE / 2;
  const beam = (length: number, width: number): string => path(`M0 0 L${length} ${-width} Q${length * 1.04} 0 ${length} ${width}Z`, { fill: 'url(#beam)' });
  const beams = [...Array(16).keys()].map((index) => {
    const [length, width] = index % 2 === 0 ? [344, 34] : [286, 20];
    return placed(middle, middle, beam(length, width) + beam(length * 0.97, width * 0.66) + beam(length * 0.92, width * 0.34), { angle: index * 22.5 });
  });
  return drawing(RAYS_SIDE, RAYS_SIDE, linear('beam', [[0, '#fff6cf', 0.5], [0.55, '#ffe9a0', 0.42], [1, '#ffd768', 0]], [0, 0, 1, 0]), ...beams);
}

/** Stars that fill the night around the lantern. */
function sparkles(): string {
  const next = randomSource(21);
  const stars = [...Array(72).keys()].map((index) => {
    const turn = index * 2.4;
    const reach = 0.42 + 0.42 * Math.sqrt(next());
    const x = (NIGHT_WIDTH / 2) * (1 + SEEN * 1.1 * reach * Math.cos(turn));
    const y = (NIGHT_HEIGHT / 2) * (1 + 0.8 * reach * Math.sin(turn));
    const size = 5 + next() * 9;
    return index % 4 === 0 ? twinkle(x, y, size * 1.9, '#ffd768') : twinkle(x, y, size, '#fffbe6');
  });
  return drawing(NIGHT_WIDTH, NIGHT_HEIGHT, radial('halo', [[0, '#fff0b8', 0.7], [1, '#ffd768', 0]]), ...stars);
}

const twinkle = (x: number, y: number, size: number, fill: string): string =>
  circle(x, y, size * 2, { fill: 'url(#halo)' }) +
  placed(x, y, path('M0 -10 Q1.6 -1.6 10 0 Q1.6 1.6 0 10 Q-1.6 1.6 -10 0 Q-1.6 -1.6 0 -10Z', { fill }), { scale: size / 10 });

export default {
  'spritesheet.png': () => printedSheet((['outline', 'filled', 'lit'] as const).map((state) => drawing(300, 629, LIGHT, enlarged(lantern(state)))), { print: { ...FLAT, hatching: 4 } }),
  'background.png': () => printed(night()),
  'glow_scale.png': () => picture(glow()),
  'glow_rotate.png': () => picture(rays()),
  'sparkles.png': () => picture(sparkles()),
} satisfies Artwork;
