/** A question of the host's bank. */
export interface BankQuestion {
  /** The question's key, one of its kind over all lands. It stays when the wording changes. */
  readonly id: string;
  readonly question: string;
  readonly answer: string;
  readonly others: readonly [string, string, string];
  readonly funFact: string;
}
