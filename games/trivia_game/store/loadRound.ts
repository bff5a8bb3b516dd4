import { QuestionSet } from 'games/trivia_game/model/QuestionSet';
import { Parser } from 'games/trivia_game/Parser';
import type { StoreProps } from 'games/trivia_game/store/StoreProvider';
import { answerInTime } from 'games/trivia_game/util/host';

/** Replaces the round by a new one: an empty one when the host gives no questions. */
export async function loadRound({ gameStore, quizStore }: StoreProps): Promise<void> {
  let questionSet: QuestionSet | undefined;
  try {
    const { questions } = await answerInTime(TriviaAPI.fetchRoundQuestions(gameStore.locationId));
    questionSet = new Parser().questionSetFromData(questions);
  } catch (error) {
    console.log(error);
  }
  quizStore.updateQuiz(questionSet ?? new QuestionSet([]));
}
