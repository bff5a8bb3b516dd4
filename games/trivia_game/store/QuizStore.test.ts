/*
 * Plays rounds through `QuizStore` against a mocked host and checks the score of the round, the
 * daily statistics and when they are saved. The host is a stubbed global with two functions, reset
 * before each case, so that calls counted in one case don't reach the next. The store doesn't wait
 * for its saves, hence the waiting here for a log line or a call count.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Answer } from 'games/trivia_game/model/Answer';
import { Question } from 'games/trivia_game/model/Question';
import { QuestionSet } from 'games/trivia_game/model/QuestionSet';
import { Parser } from 'games/trivia_game/Parser';
import { QuizStore } from 'games/trivia_game/store/QuizStore';

const RIGHT = new Answer('0', 'yes', true);
const WRONG = new Answer('1', 'no', false);
const round = (...points: number[]) => new QuestionSet(points.map((each, index) => new Question(`q${index}`, '?', '', each, [RIGHT, WRONG])));

const gameStatsSave = vi.fn();
const gameStatsRead = vi.fn();
beforeEach(() => {
  gameStatsSave.mockReset().mockResolvedValue({});
  gameStatsRead.mockReset();
  vi.stubGlobal('OrblyAPI', { gameStatsSave, gameStatsRead });
  vi.spyOn(console, 'log').mockImplementation(() => {});
});

describe('QuizStore', () => {
  it('books each answer to the current question and saves what is new for the day', () => {
    const quiz = new QuizStore(round(100, 100, 50), new Parser().statsFromData(null));
    expect(quiz.isFirstQuestion).toBe(true);
    for (const answer of [RIGHT, WRONG, RIGHT]) quiz.answerSelected(answer);
    expect(quiz).toMatchObject({ correctAnswers: 2, score: 150, answeredQuestions: 3, noMoreQuestionsLeft: true, currentQuestion: undefined });
    expect(gameStatsSave).toHaveBeenCalledTimes(2);

    quiz.updateQuiz(round(100, 100));
    expect(quiz).toMatchObject({ correctAnswers: 0, answeredQuestions: 0, totalQuestions: 2, numberOfConsecutivePlays: 1, isFirstQuestion: true });
    // The ids start at q0 again, and q0 was already answered right today: the new round scores it,
    // but the day stays at 150 and nothing is saved.
    quiz.answerSelected(RIGHT);
    expect(quiz).toMatchObject({ score: 100, isFirstQuestion: false });
    expect(quiz.stats.todayScore).toBe(150);
    expect(gameStatsSave).toHaveBeenCalledTimes(2);
  });

  it('never saves over stored days that it has not read', async () => {
    const quiz = new QuizStore(round(100, 100, 100), new Parser().statsFromData(null), false);
    gameStatsRead.mockRejectedValueOnce(new Error('not now'));
    quiz.answerSelected(RIGHT);
    await vi.waitFor(() => expect(console.log).toHaveBeenCalledWith('Stats failed to save', expect.anything()));
    expect(gameStatsSave).not.toHaveBeenCalled();

    gameStatsRead.mockResolvedValue({ stats: { highscore: 800, daily: { past: { score: 800, correctlyAnswered: ['q1'] } } } });
    // Both answers start a read before either has ended; the one that comes second must not add
    // the day again.
    quiz.answerSelected(RIGHT);
    quiz.answerSelected(RIGHT);
    await vi.waitFor(() => expect(gameStatsSave).toHaveBeenCalledTimes(2));
    expect(gameStatsSave.mock.lastCall?.[0]).toMatchObject({ highscore: 800, daily: { past: { score: 800 } } });
    // q0 counts although its own save failed, and q1 although a past day holds it: 3 times 100.
    expect(quiz.stats.todayScore).toBe(300);
  });
});
