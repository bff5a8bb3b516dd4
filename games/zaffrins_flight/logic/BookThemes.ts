/** Tells pages the theme of a set. The book's controller fills it in, so that pages needn't know the book. */
export const BookThemes = {
  getThemeForSetId: (_setID: number): string => '',
};
