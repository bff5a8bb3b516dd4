/*
 * Arranges the letter and number keys in rows; spreading '789' gives three keys of one character
 * each, while a special key goes in as one whole code.
 */
import type { KeyCode } from 'corvail-common/component/keyboard/KeyCode';
import { SpecialChar } from 'corvail-common/component/keyboard/SpecialChars';

/** Rows from top to bottom, keys from left to right. */
export type KeyLayout = readonly (readonly KeyCode[])[];

const { DELETE, CANCEL, SUBMIT } = SpecialChar;

export const KeyLayouts = {
  LETTERS: [
    [...'QWERTYUIOP', DELETE],
    [...'ASDFGHJKL', CANCEL],
    [...'ZXCVBNM', SUBMIT],
  ],
  NUMBERS: [
    [...'789'],
    [...'456'],
    [...'123'],
    [DELETE, '0', SUBMIT],
  ],
} satisfies Record<string, KeyLayout>;
