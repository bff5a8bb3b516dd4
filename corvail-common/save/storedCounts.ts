export type Counts = Record<string, number>;

/** A stored map of counts as a new one, without the entries that hold no number. */
export function storedCounts(stored: unknown): Counts {
  // Its keys come from outside, so there must be no prototype for them to reach.
  const counts: Counts = Object.create(null);
  if (typeof stored !== 'object' || stored === null) return counts;
  for (const [key, count] of Object.entries(stored)) if (typeof count === 'number') counts[key] = count;
  return counts;
}
