/** What screens are started with that show nothing by themselves. */
export const starts = { PreRace: [[3]] };
