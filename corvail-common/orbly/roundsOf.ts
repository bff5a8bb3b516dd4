/**
 * One group of players a round, in the order of their seats: each round the first one goes to the end of the row. In fixed
 * pairs, whoever stays on for the next round keeps the same side of the phone.
 */
export function roundsOf<Player>(players: readonly Player[], groupSize: number, rounds: number, fixedPairs: boolean): Player[][] {
  const row = [...players];
  return Array.from({ length: rounds }, (_, round) => {
    const group = row.slice(0, groupSize);
    row.push(...row.splice(0, 1));
    return fixedPairs && groupSize === 2 && round % 2 === 0 ? group.reverse() : group;
  });
}
