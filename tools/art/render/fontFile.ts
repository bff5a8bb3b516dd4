/*
 * Unpacks compressed web fonts from installed packages and keeps them as TrueType files in a
 * folder. The families and weights are read from the attributes of an SVG text, and each pair
 * becomes one file. The map of promises lets drawings that run at the same time in one process
 * share a single write per file.
 */
import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname, join } from 'node:path';
import { threadId } from 'node:worker_threads';
import { decompress } from 'wawoff2';

const require = createRequire(import.meta.url);

/** The TrueType data of a face of an `@fontsource` package. */
export async function readFace(family: string, weight: number, style: 'normal' | 'italic'): Promise<Buffer> {
  const name = family.toLowerCase().replaceAll(' ', '-');
  const file = require.resolve(`@fontsource/${name}/files/${name}-latin-${weight}-${style}.woff2`);
  return Buffer.from(await decompress(await readFile(file)));
}

const written = new Map<string, Promise<string>>();

async function write(file: string, family: string, weight: number): Promise<string> {
  if (existsSync(file)) return file;
  await mkdir(dirname(file), { recursive: true });
  // A file that exists counts as finished, so it must appear whole: the rename sees to that.
  // Process and thread in the draft's name keep parallel workers out of each other's drafts.
  const draft = `${file}.${process.pid}-${threadId}`;
  await writeFile(draft, await readFace(family, weight, 'normal'));
  await rename(draft, file);
  return file;
}

/** The faces that a drawing's texts name, as files, since the renderer reads nothing else. */
export async function facesOf(svg: string, folder: string): Promise<string[]> {
  const families = new Set([...svg.matchAll(/font-family="([^"]+)"/g)].map((match) => match[1]));
  const weights = new Set([...svg.matchAll(/font-weight="(\d+)"/g)].map((match) => Number(match[1])));
  if (weights.size === 0) weights.add(400);
  const files: Promise<string>[] = [];
  for (const family of families) {
    // Pairs are not matched up: two families and two weights give four files, even if the drawing
    // uses just two of them.
    for (const weight of weights) {
      const file = join(folder, `${family}-${weight}.ttf`);
      const ready = written.get(file) ?? write(file, family, weight);
      written.set(file, ready);
      files.push(ready);
    }
  }
  return Promise.all(files);
}
