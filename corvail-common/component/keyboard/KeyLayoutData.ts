/** Reserved for what a layout may carry besides its keys. */
export type KeyLayoutData = Record<string, never>;
