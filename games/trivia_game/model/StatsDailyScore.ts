/** What the party earned on one day. */
export class StatsDailyScore {
  constructor(
    public score: number,
    readonly correctlyAnsweredQuestionsIds: string[],
  ) {}

  get json(): { score: number; correctlyAnswered: string[] } {
    return { score: this.score, correctlyAnswered: [...this.correctlyAnsweredQuestionsIds] };
  }
}
