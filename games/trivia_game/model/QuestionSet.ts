import type { Question } from 'games/trivia_game/model/Question';

/** The questions of the round that are still to be answered; the first one is the current one. */
export class QuestionSet {
  constructor(readonly questions: readonly Question[]) {}
}
