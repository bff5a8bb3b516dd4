import { existsSync, readdirSync, readFileSync } from 'node:fs';
import { basename, join } from 'node:path';
import { assetsFolder, readCatalogue, type Catalogue } from 'tools/art/catalogue';

interface Size {
  w: number;
  h: number;
}

interface Drawing {
  name: string;
  svg: string;
}

/** A picture without pixels, and where its frames are: all in one row. */
interface Row {
  size: Size;
  frames: { filename: string; frame: Size & { x: number; y: number } }[];
}

/** By game and path; they don't change while tests run. */
const rows = new Map<string, Promise<Row | undefined>>();
const catalogues = new Map<string, Promise<Catalogue>>();

/**
 * Answers for a game's pictures and sounds where nothing is drawn or heard: a picture has its real size and frames, so
 * that a screen is laid out, and pressed, as on a phone; a sound is there, and over at once.
 */
export async function artFile(bundle: string, path: string): Promise<Response> {
  const isSound = /\.(m4a|mp4|ogg)$/.test(path) && (await catalogueOf(bundle)).entries.has(path);
  if (isSound) return new Response('');
  const row = /\.(png|jpg|json)$/.test(path) ? await rowOf(bundle, path) : undefined;
  if (!row) return new Response('', { status: 404 });
  return new Response(JSON.stringify(path.endsWith('.json') ? { frames: row.frames } : row.size));
}

/** Stands in for the browser's function of that name. */
export async function createImageBitmap(file: Blob): Promise<{ width: number; height: number }> {
  const { w, h } = JSON.parse(await file.text()) as Size;
  return { width: w, height: h };
}

function catalogueOf(bundle: string): Promise<Catalogue> {
  const catalogue = catalogues.get(bundle) ?? readCatalogue(bundle);
  catalogues.set(bundle, catalogue);
  return catalogue;
}

function rowOf(bundle: string, path: string): Promise<Row | undefined> {
  const place = `${bundle}/${path}`;
  const row = rows.get(place) ?? readDrawings(bundle, path).then((drawings) => drawings && inOneRow(drawings));
  rows.set(place, row);
  return row;
}

async function readDrawings(bundle: string, path: string): Promise<Drawing[] | undefined> {
  const file = join(assetsFolder(bundle), path);
  if (existsSync(`${file}.svg`)) return [{ name: '0', svg: readFileSync(`${file}.svg`, 'utf8') }];
  const folders = [`${file}.frames`, `${file.replace(/\.\w+$/, '')}.png+json.frames`];
  const folder = folders.find(existsSync);
  if (folder) {
    const names = readdirSync(folder).sort((one, other) => one.localeCompare(other, 'en', { numeric: true }));
    return names.map((name) => ({ name: basename(name, '.svg'), svg: readFileSync(join(folder, name), 'utf8') }));
  }
  return drawingsOfRecipe(bundle, path);
}

async function drawingsOfRecipe(bundle: string, path: string): Promise<Drawing[] | undefined> {
  const made = await (await catalogueOf(bundle)).entries.get(path)?.recipe();
  if (made?.kind === 'picture') return [{ name: '0', svg: made.svg }];
  if (made?.kind === 'sheet') return made.frames.map((svg, index) => ({ name: String(index), svg }));
  if (made?.kind === 'atlas') return made.frames.map(({ name, svg }) => ({ name, svg: Array.isArray(svg) ? svg[0] : svg }));
  return undefined;
}

function inOneRow(drawings: readonly Drawing[]): Row {
  let x = 0;
  let h = 0;
  const frames = drawings.map(({ name, svg }) => {
    const size = sizeOf(svg);
    const frame = { filename: name, frame: { ...size, x, y: 0 } };
    x += size.w;
    h = Math.max(h, size.h);
    return frame;
  });
  return { size: { w: x, h }, frames };
}

function sizeOf(svg: string): Size {
  const [head] = /<svg[^>]*>/.exec(svg) ?? [''];
  const length = (name: string): number => Number(new RegExp(`\\s${name}="([\\d.]+)`).exec(head)?.[1] ?? 0);
  return { w: length('width'), h: length('height') };
}
