import { readCatalogue, type Entry } from 'tools/art/catalogue';

interface Size {
  w: number;
  h: number;
}

/** A picture without pixels, and where its frames are: all in one row. */
interface Row {
  size: Size;
  frames: { filename: string; frame: Size & { x: number; y: number } }[];
}

/**
 * Answers for a game's picture files where nothing is drawn: the picture has its real size and frames, so that a screen
 * is laid out, and pressed, as on a phone.
 */
export async function pictureFile(bundle: string, path: string): Promise<Response> {
  const entry = (await readCatalogue(bundle)).entries.get(path);
  const row = entry && await rowOf(entry);
  if (!row) return new Response('', { status: 404 });
  return new Response(JSON.stringify(path.endsWith('.json') ? { frames: row.frames } : row.size));
}

/** Stands in for the browser's function of that name. */
export async function createImageBitmap(file: Blob): Promise<{ width: number; height: number }> {
  const { w, h } = JSON.parse(await file.text()) as Size;
  return { width: w, height: h };
}

const rows = new WeakMap<Entry, Promise<Row | undefined>>();

function rowOf(entry: Entry): Promise<Row | undefined> {
  const known = rows.get(entry) ?? layOut(entry);
  rows.set(entry, known);
  return known;
}

async function layOut({ recipe }: Entry): Promise<Row | undefined> {
  const made = await recipe();
  if (made.kind !== 'picture' && made.kind !== 'sheet' && made.kind !== 'atlas') return undefined;
  const drawings = made.kind === 'picture' ? [made.svg] : made.frames;
  let x = 0;
  let h = 0;
  const frames = drawings.map((drawing, index) => {
    const { name, svg } = typeof drawing === 'string' ? { name: String(index), svg: drawing } : drawing;
    const size = sizeOf(Array.isArray(svg) ? svg[0] : svg);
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
