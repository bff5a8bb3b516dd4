/*
 * Checks the quiz's commands as a game would use them, and the wording of the question bank
 * itself. The commands run over a Map in place of the real store, so rounds and stored answers act
 * on each other just as in the host. The bank is checked over all lands at once.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import { questionBank, triviaCommands } from './index';

const LANDS = Object.keys(questionBank) as (keyof typeof questionBank)[];

interface Round {
  questions: { identifier: string; correctAnswer: string; otherAnswers: string[] }[];
}

let records: Map<string, unknown>;
let send: (command: string, params: object) => Promise<unknown>;
// Every test starts with nothing answered, so no round depends on the tests before it.
beforeEach(() => {
  records = new Map();
  const commands = triviaCommands({
    read: <T>(name: string) => (records.get(name) as T | undefined) ?? null,
    write: (name, record) => records.set(name, record),
  });
  send = (command, params) => commands[command](params as never);
});

const fetchIds = async (locationId: string) =>
  ((await send('TRIVIA_FETCH_QUESTIONS', { locationId })) as Round).questions.map(({ identifier }) => identifier);

describe('the rounds', () => {
  it('ask every question once before any comes again, and then the oldest ones first', async () => {
    const asked: string[] = [];
    const play = async () => {
      const ids = await fetchIds('oddmere');
      // Answers are stored in the order they were asked, because that order decides which
      // questions come back first.
      for (const questionId of ids) await send('TRIVIA_STORE_QUESTION', { questionId, isCorrect: false });
      asked.push(...ids);
      return ids;
    };
    while (asked.length < questionBank.oddmere.length) await play();
    expect(new Set(asked).size).toBe(questionBank.oddmere.length);
    // This holds only while the bank's size is a multiple of five. With 12 questions, the third
    // round would fill up with three old ones, and the next round would begin at the fourth
    // question.
    expect(await play()).toEqual(asked.slice(0, 5));
  });

  it('have questions wherever the party is', async () => {
    expect(await fetchIds('')).toHaveLength(5);
    expect(await fetchIds('nowhere')).toHaveLength(5);
  });
});

describe('the question bank', () => {
  // Ids must differ across lands too, since the list of answered questions doesn't say which land
  // an id belongs to.
  const all = LANDS.flatMap((land) => questionBank[land]);

  it('has no question twice', () => {
    for (const key of ['id', 'question', 'funFact'] as const) expect(new Set(all.map((question) => question[key])).size).toBe(all.length);
  });

  it('gives four different answers that fit on a button', () => {
    const bad = all.filter(({ answer, others }) => {
      const answers = [answer, ...others];
      return new Set(answers).size < 4 || answers.some((text) => text.length > 36);
    });
    expect(bad).toEqual([]);
  });
});
