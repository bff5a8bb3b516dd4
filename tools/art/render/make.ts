/*
 * Turns one recipe into the contents of its files, choosing the path by the recipe's kind.
 * Drawings are rendered to pixels, laid out and joined where there are several, then encoded;
 * sounds become samples first and are then encoded. Pictures, sheets and fonts give a single
 * buffer, while atlases and sounds give one per ending, so callers can match them by position.
 */
import { perform } from './band/perform';
import { readFace } from './fontFile';
import { draw, encode, type Pixels } from './picture';
import { cutOff, describe, join, layOutPacked, layOutRows } from './sheet';
import { encodeSound, synthesise } from './sound';
import type { Recipe } from '../recipe';

export interface Order {
  recipe: Recipe;
  /** File name without folder and ending; an atlas names its picture in its data file. */
  name: string;
  extensions: string[];
  fontFolder: string;
}

/** Makes the files of a recipe, in the order of the endings asked for. */
export async function make({ recipe, name, extensions, fontFolder }: Order): Promise<Buffer[]> {
  const style = 'print' in recipe ? recipe.print : undefined;
  const drawAll = (svgs: string[], scale?: number): Promise<Pixels[]> => Promise.all(svgs.map((svg) => draw(svg, fontFolder, style, scale)));
  switch (recipe.kind) {
    case 'picture':
      return [await encode(await draw(recipe.svg, fontFolder, recipe.print), extensions[0], recipe)];
    case 'sheet': {
      const frames = await drawAll(recipe.frames);
      return [await encode(join(frames, layOutRows(frames)), extensions[0], recipe)];
    }
    case 'atlas': {
      // A drawing used by several frames is drawn and packed once. Frames then refer to it by its
      // index here: frames A and [A, B] get the parts [0] and [0, 1].
      const svgs = [...new Set(recipe.frames.flatMap(({ svg }) => svg))];
      const drawings = await drawAll(svgs, recipe.scale);
      const cuttings = drawings.map(cutOff);
      const layout = layOutPacked(cuttings);
      const frames = recipe.frames.map(({ name: filename, svg }) => ({ filename, parts: [svg].flat().map((each) => svgs.indexOf(each)), layered: Array.isArray(svg) }));
      const data = describe(`${name}.png`, frames, drawings, cuttings, layout, recipe.scale);
      const png = await encode(join(cuttings, layout), 'png', recipe);
      return extensions.map((extension) => (extension === 'json' ? Buffer.from(data) : png));
    }
    case 'sound':
    case 'score': {
      // The samples are computed once and shared, so all endings hold the same sound.
      const samples = recipe.kind === 'score' ? perform(recipe) : synthesise(recipe);
      return Promise.all(extensions.map((extension) => encodeSound(samples, extension)));
    }
    case 'font':
      return [await readFace(recipe.family, recipe.weight, recipe.style ?? 'normal')];
  }
}
