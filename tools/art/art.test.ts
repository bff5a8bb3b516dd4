/*
 * Checks the art pipeline at two depths. The first group writes a small game into a folder of its
 * own, runs `buildArt` on it and looks at the files that come out; its tests share that folder and
 * change its sources, so they depend on their order. The second group hands single recipes to
 * `make`, or a score to `perform`, and examines the bytes or samples directly.
 */
import { mkdir, readFile, rm, writeFile } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import sharp from 'sharp';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { projectRoot } from '../roots';
import { buildArt } from './build';
import { LEVELS, felt } from './render/band/loudness';
import { perform } from './render/band/perform';
import { RATE } from './render/band/waves';
import { make } from './render/make';
import { parseHex } from './render/colour';
import { atlas, picture, sound } from './recipe';
import { PAINTS, printed } from 'games/zaffrins_flight/art/paint';
import { score, tune } from './score';
import { drawing, rect } from './svg';

const fill = (colour: string, width = 8, height = 8): string => drawing(width, height, rect(0, 0, width, height, { fill: colour }));

/** The colour in the middle of a square of eight pixels. */
async function colourAt(file: Buffer | string, left = 0, top = 0): Promise<string> {
  // The offset of 4 lands inside the square, away from its edges: with `left` at 8, the pixel read
  // is at 12. Without alpha three bytes remain, which give the six digits of a colour.
  const pixel = await sharp(file).extract({ left: left + 4, top: top + 4, width: 1, height: 1 }).removeAlpha().raw().toBuffer();
  return `#${pixel.toString('hex')}`;
}

describe('building the art of a game', () => {
  // Joined to `games`, the leading `..` leads to `.cache` in the project's root, so no test game
  // stands among the real ones. The process id keeps runs at the same time apart.
  const bundle = `../.cache/art-test-${process.pid}`;
  const game = join(projectRoot, 'games', bundle);
  const output = join(game, 'dist');
  const result = (name: string): string => join(output, 'assets', name);
  const shared = (colour: string): string => `export const drawn = ${JSON.stringify(fill(colour))};`;
  // Paths are below `assets/`, so the last one climbs out to the `art/` folder beside it, whose
  // files count as shared by the game's modules.
  const files: Record<string, string> = {
    'page.png.svg': fill('#ff0000'),
    'button.png.frames/up.svg': fill('#00ff00'),
    'button.png.frames/zoomed.svg': fill('#0000ff'),
    'numbers.png+json.frames/1.svg': fill('#000011'),
    'numbers.png+json.frames/2.svg': fill('#000022', 40, 8),
    'numbers.png+json.frames/10.svg': drawing(60, 50, rect(20, 10, 8, 30, { fill: '#0000aa' })),
    'numbers.png+json.frames/11.svg': drawing(8, 8),
    'covered.png.svg': fill('#ff0000'),
    'covered.png': 'a real file',
    'module.art.ts': `import { picture } from 'tools/art/recipe';
      import { drawn } from '../art/drawn';
      export default { 'drawn.png': () => picture(drawn) };`,
    '../art/drawn.ts': shared('#123456'),
  };

  beforeAll(async () => {
    for (const [name, content] of Object.entries(files)) {
      const file = join(game, 'assets', name);
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, content);
    }
    await buildArt(bundle, output);
  }, 60_000);
  afterAll(() => rm(game, { recursive: true, force: true }));

  it('draws files, sheets and modules under the names that the game asks for', async () => {
    expect(await colourAt(result('page.png'))).toBe('#ff0000');
    expect(await colourAt(result('drawn.png'))).toBe('#123456');
    // Frames stand side by side in the order of their file names: `up` begins at 0 and `zoomed` at
    // 8.
    expect([await colourAt(result('button.png')), await colourAt(result('button.png'), 8)]).toEqual(['#00ff00', '#0000ff']);
  });

  // In drawing 10 the rectangle is 8 by 30 at 20, 10. With one pixel more on each side it becomes
  // 10 by 32 at 19, 9.
  it('lists the frames of an atlas in their own order, without their transparent borders, wherever they are packed', async () => {
    const { frames } = JSON.parse(await readFile(result('numbers.json'), 'utf8')) as { frames: { filename: string; frame: Record<string, number>; spriteSourceSize: object; sourceSize: object }[] };
    // Sorted as plain text, 10 and 11 would come before 2.
    expect(frames.map(({ filename }) => filename)).toEqual(['1', '2', '10', '11']);
    // The last frame is empty and has no colour to compare.
    const colours = await Promise.all(frames.slice(0, 3).map(({ frame }) => colourAt(result('numbers.png'), frame.x, frame.y)));
    expect(colours).toEqual(['#000011', '#000022', '#0000aa']);
    // A line of one pixel stays around what is drawn.
    expect(frames[2]).toMatchObject({ frame: { w: 10, h: 32 }, spriteSourceSize: { x: 19, y: 9, w: 10, h: 32 }, sourceSize: { w: 60, h: 50 } });
    // A drawing with nothing in it still gets one pixel, and keeps its full size as the source
    // size.
    expect(frames[3]).toMatchObject({ frame: { w: 1, h: 1 }, sourceSize: { w: 8, h: 8 } });
  });

  it('lets a real file win over its source', async () => {
    // The text is no picture at all, so it can only arrive like this if the file is copied and
    // never drawn.
    expect(await readFile(result('covered.png'), 'utf8')).toBe('a real file');
  });

  it('follows a source that has changed, and what sources share', async () => {
    await writeFile(join(game, 'assets', 'page.png.svg'), fill('#00ffff'));
    // Only the shared file changes, not the module that imports it. Both colours are equally long,
    // so the size stays the same and the time of change alone gives `compile` a new fingerprint.
    await writeFile(join(game, 'art', 'drawn.ts'), shared('#654321'));
    await buildArt(bundle, output);
    expect(await colourAt(result('page.png'))).toBe('#00ffff');
    expect(await colourAt(result('drawn.png'))).toBe('#654321');
  }, 60_000);

  it('names each picture that fails, even one that ends its process, and makes the others', async () => {
    const outside = rect(500, 500, 8, 8);
    // Both the clip and what it clips lie outside the 8 by 8 picture.
    await writeFile(join(game, 'assets', 'deadly.png.svg'), drawing(8, 8, `<clipPath id="c">${outside}</clipPath><g clip-path="url(#c)">${outside}</g>`));
    await writeFile(join(game, 'assets', 'torn.png.svg'), '<svg');
    // This slip makes compiling all modules together fail, so each is then tried alone and this
    // one is left out.
    await writeFile(join(game, 'assets', 'slip.art.ts'), 'export default { "slip.png": () => ( };');
    await writeFile(join(game, 'assets', 'page.png.svg'), fill('#ff00ff'));
    // Faults keep the order of the catalogue, one below the other. As `.` doesn't match a line
    // break, the torn picture has to be named on the line right after the deadly one.
    await expect(buildArt(bundle, output)).rejects.toThrow(/deadly\.png: .*ended the process.*\n.*torn\.png: /);
    // The new colour arrives although the build fails, because all files are settled before the
    // error is thrown.
    expect(await colourAt(result('page.png'))).toBe('#ff00ff');
  }, 60_000);
});

describe('rendering', () => {
  const order = { name: 'test', fontFolder: join(projectRoot, '.cache', 'art', 'fonts') };

  it('prints a paint as that paint, up to the edges and in half transparent places', async () => {
    const svg = drawing(40, 40, rect(0, 0, 40, 20, { fill: PAINTS.gold[3] }), rect(0, 20, 40, 20, { fill: PAINTS.red[4], opacity: 0.5 }));
    const [file] = await make({ ...order, recipe: printed(svg), extensions: ['png'] });
    const pixels = await sharp(file).ensureAlpha().raw().toBuffer();
    // Four bytes a pixel, row by row: the corner at 39, 39 starts at byte 6396 of 6400.
    const at = (x: number, y: number): number[] => [...pixels.subarray((y * 40 + x) * 4, (y * 40 + x) * 4 + 4)];
    // The colour itself must stay undimmed where the paint is half transparent; only alpha falls
    // to about 128. Each channel may be off by 6.
    const close = (found: number[], paint: string, alpha: number): boolean =>
      [...parseHex(paint), alpha].every((value, channel) => Math.abs(value - found[channel]) <= 6);
    for (const x of [0, 20, 39]) {
      expect(close(at(x, 0), PAINTS.gold[3], 255)).toBe(true);
      expect(close(at(x, 39), PAINTS.red[4], 128)).toBe(true);
    }
  });

  it('writes a sound in each encoding, and the same one each time', async () => {
    const recipe = sound([{ wave: 'noise', length: 0.2, pitch: [400, 900] }]);
    const once = await make({ ...order, recipe, extensions: ['ogg', 'm4a', 'mp4'] });
    // Ogg files begin with their mark, while MP4 files have four bytes of length before `ftyp`, so
    // eight bytes show either.
    expect(once.map((file) => file.toString('latin1', 0, 8))).toEqual([expect.stringContaining('OggS'), expect.stringContaining('ftyp'), expect.stringContaining('ftyp')]);
    // `m4a` was second in the first order. Made alone it must give the same bytes, noise included.
    expect((await make({ ...order, recipe, extensions: ['m4a'] }))[0].equals(once[1])).toBe(true);
  });

  it('plays a score as loud as its kind asks for, and a loop without a seam', async () => {
    for (const level of ['reward', 'click', 'move'] as const) {
      const samples = perform(score(level, tune('kalimba', 0.1, 'D5 A5'), { plate: [0.2, 0.5] }));
      // With 0 digits, the loudness may be off by less than 0.5.
      expect(felt(samples, level)).toBeCloseTo(LEVELS[level], 0);
    }
    const loop = perform(score('loop', [{ play: 'air', at: 0, pitch: 900 }, ...tune('string', 0.2, 'D4 A4')], { loop: 0.5 }));
    expect(loop).toHaveLength(RATE / 2);
    // For the first sample `at(-1)` gives the last one, so `steps[0]` is the jump where the loop
    // starts over. It has to be smaller than the largest step elsewhere.
    const steps = loop.map((value, index) => Math.abs(value - (loop.at(index - 1) ?? 0)));
    expect(steps[0]).toBeLessThan(Math.max(...steps.subarray(1)));
  });

  it('packs what frames of an atlas share only once', async () => {
    const [below, above] = [fill('#aa0000', 20, 20), drawing(20, 20, rect(0, 0, 10, 10, { fill: '#0000aa' }))];
    const recipe = atlas([{ name: 'a', svg: [below] }, { name: 'b', svg: [below, above] }, { name: 'c', svg: above }], { scale: 0.5 });
    const [png, data] = await make({ ...order, recipe, extensions: ['png', 'json'] });
    const { frames, parts, meta } = JSON.parse(data.toString()) as { frames: object[]; parts: { sourceSize: object }[]; meta: object };
    // Frames given as a list refer to parts by index, while one given as a single drawing carries
    // its part's data itself. `c` equals the upper layer of `b`, so two parts serve all three
    // frames.
    expect(frames).toEqual([{ filename: 'a', layers: [0] }, { filename: 'b', layers: [0, 1] }, { filename: 'c', ...parts[1] }]);
    expect(parts.map(({ sourceSize }) => sourceSize)).toEqual([{ w: 10, h: 10 }, { w: 10, h: 10 }]);
    expect(meta).toMatchObject({ scale: '0.5' });
    // Two untrimmed parts of 10 pixels side by side would already take 20.
    expect((await sharp(png).metadata()).width).toBeLessThan(20);
  });

  it('refuses frames that differ in size', async () => {
    const frames = [fill('#fff'), fill('#fff', 9)];
    await expect(make({ ...order, recipe: { kind: 'sheet', frames }, extensions: ['png'] })).rejects.toThrow('differ in size');
    await expect(make({ ...order, recipe: picture('<svg'), extensions: ['png'] })).rejects.toThrow();
  });
});
