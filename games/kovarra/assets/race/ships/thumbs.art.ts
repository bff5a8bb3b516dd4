import { flame, hull, withParts } from 'games/kovarra/art/rocket';
import raceConfig from 'games/kovarra/assets/json/race-config.json';
import { withOwnIds } from 'tools/art/emoji';
import { picture, type Artwork } from 'tools/art/recipe';
import { drawing, ellipse, group, path, radial, tag } from 'tools/art/svg';

/** The hull between its bands, without porthole and door. */
const PAINTED = 'M-155,-275Q0,-242 155,-275C166,-200 172,-80 170,0C170,70 166,130 155,176Q0,208 -155,176C-166,130 -170,70 -170,0C-172,-80 -166,-200 -155,-275Z'
  + 'M-90,-108a90,90 0 1 0 180,0a90,90 0 1 0 -180,0ZM-50,182V70Q-50,20 0,20Q50,20 50,70V182Z';
/** Shares of white in the body's colour: it keeps the parts' trim, and the hull's shades. */
const WHITE = { parts: 0.36, hull: 0.1 };

const content = (svg: string, prefix: string): string => withOwnIds(svg.replace(/^<svg[^>]*>|<\/svg>\s*$/g, ''), prefix);
const lighten = (colour: readonly number[], white: number): number[] => colour.map((part) => part + (1 - part) * white);
const css = (colour: readonly number[]): string => `rgb(${colour.map((part) => Math.round(part * 255)).join()})`;

/** Multiplies whatever it is put on by a colour. */
const dye = (id: string, [red, green, blue]: readonly number[]): string =>
  tag('filter', { id, 'color-interpolation-filters': 'sRGB', x: -0.02, y: -0.02, width: 1.04, height: 1.04 },
    tag('feColorMatrix', { type: 'matrix', values: `${red} 0 0 0 0 0 ${green} 0 0 0 0 0 ${blue} 0 0 0 0 0 1 0` }));

/** A racer with all its parts, in its colours, before the glow of its trail. */
function racer(body: readonly number[], trail: readonly number[]): string {
  const half = group({ id: 'half' }, ...withParts(49).map((part, index) => group({ transform: 'translate(-520 -510)' }, content(part, `p${index}`))));
  return drawing(972, 1080,
    dye('body', lighten(body, WHITE.parts)), dye('trail', trail),
    radial('glow', [[0, css(trail), 0.4], [0.45, css(trail), 0.16], [1, css(trail), 0]]),
    group({ transform: 'translate(486 470)' },
      ellipse(0, 40, 500, 500, { fill: 'url(#glow)' }),
      group({ transform: 'scale(0.9)', style: 'isolation:isolate' },
        group({ transform: 'translate(-520 -510)' }, content(hull, 'hull')),
        path(PAINTED, { fill: css(lighten(body, WHITE.hull)), 'fill-rule': 'evenodd', style: 'mix-blend-mode:multiply' }),
        group({ filter: 'url(#trail)' }, group({ transform: 'translate(-208 408)' }, content(flame, 'flame'))),
        group({ filter: 'url(#body)' }, half, tag('use', { href: '#half', transform: 'scale(-1 1)' })),
      )));
}

const colours = raceConfig.colors.map((colour) => [0, 2, 4].map((at) => Number.parseInt(colour.slice(at, at + 2), 16) / 255));

export default Object.fromEntries(
  raceConfig.ships.map(({ bodyColor, trailColor }, ship) => [`thumb_${ship}.png`, () => picture(racer(colours[bodyColor], colours[trailColor]))]),
) satisfies Artwork;
