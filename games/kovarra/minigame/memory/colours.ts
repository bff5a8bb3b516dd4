/**
 * Text colours as hex strings; tintOf turns '#ed2323' into the number 0xed2323.
 */
export const GREEN = '#59ea81';
export const RED = '#ed2323';
export const YELLOW = '#ffed2e';

export const tintOf = (colour: string): number => Number.parseInt(colour.slice(1), 16);
