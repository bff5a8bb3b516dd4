/*
 * Holds the shared colours as numbers and builds the text styles on one another, so that a change
 * to HEADING reaches LABEL and NOTE except where they set their own value.
 */
import type { TextStyle } from 'engine/display/Text';

export const COLORS = {
  night: 0x1c2340,
  panel: 0x2e3a66,
  line: 0x5a6cad,
  cream: 0xfff4dc,
  sun: 0xffc53d,
  coral: 0xff6f61,
  mint: 0x4fd1a5,
  sky: 0x58b7ff,
  plum: 0x9b6bff,
} as const;

export const HEADING: TextStyle = { fontFamily: 'sans-serif', fontWeight: 'bold', fontSize: 60, fill: COLORS.cream };
export const LABEL: TextStyle = { ...HEADING, fontSize: 40 };
export const NOTE: TextStyle = { ...LABEL, fontWeight: 'normal', align: 'center', wrapWidth: 960 };
