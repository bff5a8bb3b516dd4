import { createHash } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { basename, dirname, join, relative, sep } from 'node:path';
import { projectRoot } from '../roots';
import { compile, filesBelow } from './compile';
import type { Artwork, Recipe } from './recipe';

const require = createRequire(import.meta.url);

/** A named file that is made, alone or with others of the same recipe. */
export interface Entry {
  /** Path without ending, below the game's `assets/`. */
  name: string;
  extensions: string[];
  recipe: () => Recipe | Promise<Recipe>;
}

export interface Catalogue {
  codeFolder: string;
  /** Of the code that turns recipes into files. */
  version: string;
  /** By path below `assets/`, endings included. */
  entries: Map<string, Entry>;
  /** What went wrong in modules whose files are missing for that. */
  faults: string[];
}

/** True for what art is made from: it stands among a game's assets, but isn't one. */
export const isArtSource = (file: string): boolean => /\.art\.ts$|\.(png|jpg)\.svg$|\.frames[\\/]|\.test\.ts$/.test(file);

/** The host has pictures of its own, beside those of the games. */
const ownerFolder = (bundle: string): string => join(projectRoot, bundle === 'host' ? 'host' : join('games', bundle));
export const assetsFolder = (bundle: string): string => join(ownerFolder(bundle), 'assets');
/** What the drawing modules of a game share. */
const sharedFolder = (bundle: string): string => join(ownerFolder(bundle), 'art');

/** True for whatever can change a picture: sources, what they share, and the pipeline. */
export const isPartOfArt = (file: string): boolean =>
  isArtSource(file) || /^(games[\\/][^\\/]+|host|tools)[\\/]art[\\/]/.test(relative(projectRoot, file));

/**
 * What the sources of a game can be made into:
 * - `cover.jpg.svg` is drawn as `cover.jpg`;
 * - `tick.png.frames/` holds drawings of one size that become the sheet `tick.png`, by file name;
 * - `numbers.png+json.frames/` becomes an atlas;
 * - `common.art.ts` exports an `Artwork` that names the files of its folder.
 */
export async function readCatalogue(bundle: string): Promise<Catalogue> {
  const folder = assetsFolder(bundle);
  const files = (await filesBelow(folder)).filter(isArtSource);
  const modules = files.filter((file) => file.endsWith('.art.ts'));
  if (files.length === 0) return { codeFolder: '', version: '', entries: new Map(), faults: [] };
  const entries = new Map<string, Entry>();
  const faults: string[] = [];
  const { compiled, codeFolder } = await compileWhatCan(modules, await filesBelow(sharedFolder(bundle)), faults);
  const add = (path: string, recipe: Entry['recipe']): void => {
    const below = relative(folder, path).split(sep).join('/');
    const dot = below.indexOf('.', below.lastIndexOf('/') + 1);
    const name = below.slice(0, dot);
    const extensions = below.slice(dot + 1).split('+');
    for (const extension of extensions) entries.set(`${name}.${extension}`, { name, extensions, recipe });
  };

  for (const file of files.filter((each) => each.endsWith('.svg') && !each.includes('.frames'))) {
    add(file.slice(0, -'.svg'.length), async () => ({ kind: 'picture', svg: await readFile(file, 'utf8') }));
  }
  for (const frames of new Set(files.filter((file) => file.includes('.frames')).map(dirname))) {
    const drawings = files.filter((file) => dirname(file) === frames);
    add(frames.slice(0, -'.frames'.length), async () => {
      const svgs = await Promise.all(drawings.map((file) => readFile(file, 'utf8')));
      if (!frames.includes('+json')) return { kind: 'sheet', frames: svgs };
      return { kind: 'atlas', frames: svgs.map((svg, index) => ({ name: basename(drawings[index], '.svg'), svg })) };
    });
  }
  for (const [index, file] of compiled.entries()) {
    try {
      const { default: artwork } = require(join(codeFolder, `${index}.cjs`)) as { default: Artwork };
      for (const [name, recipe] of Object.entries(artwork)) add(join(dirname(file), name), recipe);
    } catch (error) {
      faults.push(`${relative(projectRoot, file)}: ${String(error)}`);
    }
  }
  return { codeFolder, version: await rendererVersion(), entries, faults };
}

/** Modules are compiled together, so one with a slip of the pen has to be found first. It is named and left out. */
async function compileWhatCan(
  modules: readonly string[],
  shared: readonly string[],
  faults: string[],
): Promise<{ compiled: readonly string[]; codeFolder: string }> {
  const codeFolder = await compile(modules, shared).catch(() => null);
  if (codeFolder) return { compiled: modules, codeFolder };
  const compiled: string[] = [];
  for (const file of modules) {
    try {
      await compile([file], shared);
      compiled.push(file);
    } catch (error) {
      faults.push(`${relative(projectRoot, file)}: ${String(error)}`);
    }
  }
  return { compiled, codeFolder: await compile(compiled, shared) };
}

/** Changes whenever the code that turns recipes into files does, so that the cache never gives an old look. */
async function rendererVersion(): Promise<string> {
  const hash = createHash('sha256');
  for (const file of await filesBelow(join(projectRoot, 'tools', 'art', 'render'))) {
    if (!file.endsWith('.test.ts')) hash.update(await readFile(file));
  }
  return hash.digest('hex');
}
