import { DOMAdapter } from 'pixi.js';

const ASCENT = 0.95;
const DESCENT = 0.25;

/** As much of a canvas as measuring needs: each letter is half the font size wide, each line 1.2 times the size high. */
const ruler: object = {
  font: '',
  measureText(this: { font: string }, text: string) {
    const size = Number(/([\d.]+)px/.exec(this.font)?.[1] ?? 0);
    const width = (text.length * size) / 2;
    return {
      width,
      actualBoundingBoxLeft: 0,
      actualBoundingBoxRight: width,
      actualBoundingBoxAscent: ASCENT * size,
      actualBoundingBoxDescent: DESCENT * size,
    };
  },
};

/** Lets texts be measured, by a plain rule, where there is no browser. */
export function measureTextsPlainly(): void {
  const canvas: object = { getContext: () => ruler };
  DOMAdapter.set({
    ...DOMAdapter.get(),
    createCanvas: () => canvas as HTMLCanvasElement,
    getCanvasRenderingContext2D: () => ({ prototype: ruler as CanvasRenderingContext2D }),
  });
}
