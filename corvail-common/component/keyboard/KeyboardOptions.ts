import type { TextStyle } from 'engine/display/Text';
import { type KeyLayout, KeyLayouts } from 'corvail-common/component/keyboard/KeyLayouts';

type Styles = 'keysStyle' | 'labelStyle' | 'outputStyle';

/** What is missing takes its default; so do empty texts and numbers that are 0, but for the padding. */
export interface KeyboardParams extends Partial<Omit<KeyboardOptions, Styles>> {
  keyStyle?: TextStyle;
  labelStyle?: TextStyle;
  outputStyle?: TextStyle;
}

/** How a keyboard looks and what it types. The pictures of keys have two frames: at rest, and held down. */
export class KeyboardOptions {
  readonly bgTexture: string;
  readonly cancelTexture: string;
  /** The most letters that can be typed. */
  readonly charLimit: number;
  readonly deleteTexture: string;
  readonly keys: KeyLayout;
  readonly keysTexture: string;
  /** The title above the keyboard. */
  readonly labelText: string;
  /** Whether a box shows what has been typed. */
  readonly output: boolean;
  readonly outputBgTexture: string;
  readonly submitTexture: string;
  /** The share of the width that lies between the keys. */
  readonly xPaddingProportion: number;
  readonly keysStyle: TextStyle;
  readonly labelStyle: TextStyle;
  readonly outputStyle: TextStyle;

  constructor(params: KeyboardParams = {}) {
    this.bgTexture = params.bgTexture || 'kb-bg';
    this.cancelTexture = params.cancelTexture || 'kb-cancel';
    this.charLimit = params.charLimit || 13;
    this.deleteTexture = params.deleteTexture || 'kb-delete';
    this.keys = params.keys ?? KeyLayouts.LETTERS;
    this.keysTexture = params.keysTexture || 'kb-regular';
    this.labelText = params.labelText || '';
    this.output = params.output ?? true;
    this.outputBgTexture = params.outputBgTexture || 'kb-output';
    this.submitTexture = params.submitTexture || 'kb-submit';
    this.xPaddingProportion = params.xPaddingProportion ?? 0.15;
    this.keysStyle = params.keyStyle ?? defaultStyle();
    this.labelStyle = params.labelStyle ?? defaultStyle();
    this.outputStyle = params.outputStyle ?? defaultStyle();
  }
}

function defaultStyle(): TextStyle {
  return { fill: '#FFF', fontSize: 44 };
}
