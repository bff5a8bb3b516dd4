/** What hangs in the queue: symbols by their number on the sheet of keys, in their order. */
export type RedeemCode = readonly number[];

export const CODE_LENGTH = 4;
