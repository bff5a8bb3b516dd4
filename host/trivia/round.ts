import type { BankQuestion } from './questions/BankQuestion';

const ROUND_LENGTH = 5;

/**
 * The questions of a round: any that weren't answered yet, then those that were answered longest ago.
 * `answered` names the answered questions, the latest one last.
 */
export function chooseRound(bank: readonly BankQuestion[], answered: readonly string[], random = Math.random): BankQuestion[] {
  const ages = new Map(answered.map((id, age) => [id, age]));
  // Below 0, a new question comes before every answered one, in a random order.
  const rank = new Map(bank.map(({ id }) => [id, ages.get(id) ?? -random()]));
  return [...bank].sort((a, b) => (rank.get(a.id) ?? 0) - (rank.get(b.id) ?? 0)).slice(0, ROUND_LENGTH);
}
