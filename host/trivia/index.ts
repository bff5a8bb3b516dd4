/*
 * Answers the quiz's four commands from the question bank and two records in the store it is
 * given. Storing an answered question shapes later rounds, as the next fetch reads that list to
 * put new and long-unseen questions first. The list is shared by all lands, while finished rounds
 * are counted for each land apart.
 */
import { landOf } from '../lands';
import { pictureData } from '../pictureData';
import { looks, PICTURES } from './looks';
import type { BankQuestion } from './questions/BankQuestion';
import { brackwellFairQuestions } from './questions/brackwellFair';
import { kovarraStationQuestions } from './questions/kovarraStation';
import { oddmereQuestions } from './questions/oddmere';
import { chooseRound } from './round';

/** Keeps JSON records by name. */
interface Records {
  read<T>(name: string): T | null;
  write(name: string, record: unknown): void;
}

type LandId = ReturnType<typeof landOf>['id'];

interface Place {
  locationId: string;
}

const POINTS = 100;
const ANSWERED = 'trivia/answered';
const ROUNDS = 'trivia/rounds';

/**
 * The Record type makes a land without a bank a compile error.
 */
export const questionBank: Readonly<Record<LandId, readonly BankQuestion[]>> = {
  oddmere: oddmereQuestions,
  'kovarra-station': kovarraStationQuestions,
  'brackwell-fair': brackwellFairQuestions,
};

/** The quiz's commands by name. A location that isn't known gets the questions and the look of the first land. */
export function triviaCommands(store: Records): Record<string, (params: never) => Promise<unknown>> {
  /** Every question that was answered, the latest one last. */
  const answered = () => store.read<string[]>(ANSWERED) ?? [];

  return {
    TRIVIA_FETCH_QUESTIONS: async ({ locationId }: Place) => ({
      questions: chooseRound(questionBank[landOf(locationId).id], answered()).map((chosen) => ({
        identifier: chosen.id,
        question: chosen.question,
        funFact: chosen.funFact,
        correctAnswer: chosen.answer,
        otherAnswers: chosen.others,
        points: POINTS,
      })),
    }),

    TRIVIA_STORE_QUESTION: async ({ questionId }: { questionId: string; isCorrect: boolean }) => {
      // The place in the list is the question's age, so a repeated one moves to the end instead of
      // standing twice: a, b, c becomes b, c, a when a is answered again. Right and wrong answers
      // count alike.
      store.write(ANSWERED, [...answered().filter((id) => id !== questionId), questionId]);
      return { success: true };
    },

    TRIVIA_FETCH_ASSETS: async ({ locationId }: Place) => {
      const { id } = landOf(locationId);
      // The pictures load side by side but keep the order of PICTURES. A single one that fails
      // rejects the whole command.
      const images = PICTURES.map(async (identifier) => ({ identifier, data: await pictureData(`trivia/${id}/${identifier}`) }));
      return { images: await Promise.all(images), ...looks[id] };
    },

    TRIVIA_STORE_ROUND_COMPLETED: async ({ locationId }: Place) => {
      const rounds = store.read<Record<string, number>>(ROUNDS) ?? {};
      const { id } = landOf(locationId);
      // The spread keeps the other lands' counts, and a land's first round counts from 0.
      store.write(ROUNDS, { ...rounds, [id]: (rounds[id] ?? 0) + 1 });
      return { success: true };
    },
  };
}
