import { existsSync } from 'node:fs';
import { mkdir, readFile, rename, writeFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { join } from 'node:path';
import { threadId } from 'node:worker_threads';
import { decompress } from 'wawoff2';

const require = createRequire(import.meta.url);

/** The TrueType data of a face of an `@fontsource` package. */
export async function readFace(family: string, weight: number, style: 'normal' | 'italic'): Promise<Buffer> {
  const name = family.toLowerCase().replaceAll(' ', '-');
  const file = require.resolve(`@fontsource/${name}/files/${name}-latin-${weight}-${style}.woff2`);
  return Buffer.from(await decompress(await readFile(file)));
}

/** The faces that a drawing's texts name, as files, since the renderer reads nothing else. */
export async function facesOf(svg: string, folder: string): Promise<string[]> {
  const families = new Set([...svg.matchAll(/font-family="([^"]+)"/g)].map((match) => match[1]));
  const weights = new Set([...svg.matchAll(/font-weight="(\d+)"/g)].map((match) => Number(match[1])));
  if (weights.size === 0) weights.add(400);
  const files: string[] = [];
  for (const family of families) {
    for (const weight of weights) {
      const file = join(folder, `${family}-${weight}.ttf`);
      if (!existsSync(file)) {
        await mkdir(folder, { recursive: true });
        const draft = `${file}.${process.pid}-${threadId}`;
        await writeFile(draft, await readFace(family, weight, 'normal'));
        await rename(draft, file);
      }
      files.push(file);
    }
  }
  return files;
}
