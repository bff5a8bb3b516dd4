const SECOND_MS = 1000;

/** Counts the seconds of play from now on, on the wall clock. They reach the host with the next save. */
export function countPlayTime(record: { sessionPlayTime: number }): void {
  setInterval(() => (record.sessionPlayTime += 1), SECOND_MS);
}
