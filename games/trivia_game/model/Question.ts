/*
 * A question with its answers, and the sum of points over several questions.
 */
import type { Answer } from 'games/trivia_game/model/Answer';

export class Question {
  /** `answers` stand in the order in which they are shown. */
  constructor(
    readonly questionId: string,
    readonly questionText: string,
    readonly funFact: string | null | undefined,
    readonly points: number,
    readonly answers: readonly Answer[],
  ) {}

  static calculateScore(questions: readonly Question[]): number {
    // No questions give 0.
    return questions.reduce((score, question) => score + question.points, 0);
  }

  hasFunFact(): boolean {
    // An empty text counts as none, like null and undefined.
    return !!this.funFact;
  }
}
