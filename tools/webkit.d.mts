/**
 * Gives TypeScript the type of the WebKit check written in plain JavaScript.
 */
export function hasWebKit(): boolean;
