/*
 * Checks how `Parser` turns raw host data into questions, pictures and statistics, and how those
 * statistics count. Each case feeds literal data through one shared parser and compares what can
 * be read back. The clock is faked and stands still one minute before midnight, so that a case can
 * cross into the next day by moving it.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Question } from 'games/trivia_game/model/Question';
import { Parser } from 'games/trivia_game/Parser';

const parser = new Parser();
const question = (id: string, points = 100) => new Question(id, `${id}?`, null, points, []);

beforeEach(() => {
  vi.useFakeTimers();
  // The month counts from zero and the time is local, so the second 5 is June and the day's key
  // below is 2017-06-05.
  vi.setSystemTime(new Date(2017, 5, 5, 23, 59));
});
afterEach(() => vi.useRealTimers());

describe('questions from the host', () => {
  it('number their answers as sent and show them in any order', () => {
    const raw = [{ identifier: 'q', question: 'Q?', correctAnswer: 'D', otherAnswers: ['A', 'B', 'C'], points: 50 }];
    const orders = new Set<string>();
    // If all 24 orders are equally likely, the chance that 500 draws miss one is roughly one in 70
    // million.
    for (let time = 0; time < 500; time++) {
      const answers = parser.questionSetFromData(raw)?.questions[0].answers ?? [];
      // Sorting by id undoes the shuffle: the ids follow the order sent, wrong answers first and
      // the right one last.
      const named = [...answers].sort((a, b) => a.answerId.localeCompare(b.answerId)).map(({ text, isCorrect }) => [text, isCorrect]);
      expect(named).toEqual([['A', false], ['B', false], ['C', false], ['D', true]]);
      orders.add(answers.map(({ text }) => text).join(''));
    }
    expect(orders.size).toBe(24);
  });

  it.each([
    ['no list', null, undefined],
    ['an empty list', [], undefined],
    ['no question that can be asked', [{ identifier: 'a', question: '', correctAnswer: 'A' }, { question: 'Q?', correctAnswer: 'A' }], undefined],
    ['missing points and wrong answers', [{ identifier: 'a', question: 'Q?', correctAnswer: 'A' }], [['a', 0, 1]]],
  ])('%s', (_, raw, expected) => {
    const set = parser.questionSetFromData(raw);
    expect(set?.questions.map(({ questionId, points, answers }) => [questionId, points, answers.length])).toEqual(expected);
  });
});

describe('pictures', () => {
  it('are found by name, the first of each, and nothing stands for a missing one', () => {
    const look = parser.assetSetFromData([{ identifier: 'bg', data: 'AAA' }, { identifier: 'bg', data: 'BBB' }], '#111', '#222', '#333', '35px', '9px');
    expect(look).toMatchObject({
      backgroundData: 'data:image/png;base64,AAA', logoData: '', backgroundColor: '#111', remainingStrokeColor: '#222', strokeColor: '#333',
    });
  });
});

describe('daily statistics', () => {
  it('count a question once a day, on the day of its answer', () => {
    // The record has no high score, and the 250 of its stored day isn't taken for one: the 200
    // earned today becomes it below.
    const stats = parser.statsFromData({ daily: { '2017-06-04': { score: 250, correctlyAnswered: ['a'] } } });
    expect([stats.update(question('a')), stats.update(question('a')), stats.update(question('b'))]).toEqual([true, false, true]);
    expect([stats.todayScore, stats.highscore]).toEqual([200, 200]);
    vi.setSystemTime(new Date(2017, 5, 6, 0, 1));
    expect(stats.todayScore).toBe(0);
    expect(stats.update(question('a', 50))).toBe(true);
    // Compared as text, since `toEqual` would overlook the order of the days.
    expect(JSON.stringify(stats.json)).toBe(JSON.stringify({
      highscore: 200,
      daily: {
        '2017-06-04': { score: 250, correctlyAnswered: ['a'] },
        '2017-06-05': { score: 200, correctlyAnswered: ['a', 'b'] },
        '2017-06-06': { score: 50, correctlyAnswered: ['a'] },
      },
    }));
  });

  it.each([undefined, 'text', { daily: [] }, { highscore: null, daily: null }])('read %j as empty', (raw) => {
    expect(parser.statsFromData(raw).json).toEqual({ highscore: 0, daily: {} });
  });

  it('keep the days of a record with a malformed one', () => {
    // The 3 is dropped for not being text, and the null day becomes one without points.
    const stats = parser.statsFromData({ highscore: 7, daily: { a: { score: 7, correctlyAnswered: ['x', 3] }, b: null } });
    expect(stats.json).toEqual({ highscore: 7, daily: { a: { score: 7, correctlyAnswered: ['x'] }, b: { score: 0, correctlyAnswered: [] } } });
  });
});
