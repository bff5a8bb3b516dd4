/** The length of a race for which the scripts are made. */
export const RACE_S = 60;
/** The scripts start this much before the race's clock. */
const LATE_S = 0.35;
/** So long before its end the places are settled: who gains one by the gates slides there, whatever the scripts say. */
const SETTLING_S = 7;
export const SETTLED_S = RACE_S + LATE_S - SETTLING_S;
export const END_S = RACE_S + LATE_S;

/** For each race its ships from first to eighth place. Two races with even numbers, or with odd ones, share times and lanes. */
export const PLACINGS: readonly (readonly number[])[] = [
  '02137564', '10526473', '26015347', '35604271', '42573160', '54732016', '62301745', '75410632',
].map((ships) => [...ships].map(Number));
