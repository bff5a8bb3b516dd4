import type { CommandChannel } from 'corvail-common/orbly/OrblyAPI';

/** The trivia game's own commands to the host app. They are globals, ready before the game's script runs. */

const requestType = {
  TRIVIA_FETCH_QUESTIONS: 'TRIVIA_FETCH_QUESTIONS',
  TRIVIA_STORE_QUESTION: 'TRIVIA_STORE_QUESTION',
  TRIVIA_FETCH_ASSETS: 'TRIVIA_FETCH_ASSETS',
  TRIVIA_STORE_ROUND_COMPLETED: 'TRIVIA_STORE_ROUND_COMPLETED',
} as const;

/** A question as the host sends it. */
class TriviaQuestion {
  constructor(
    readonly identifier: string,
    readonly question: string,
    readonly funFact: string | null | undefined,
    readonly correctAnswer: string,
    readonly otherAnswers: string[],
    readonly points: number,
  ) {}
}

/** One of the location's pictures: a PNG as base64 text without prefix. */
class TriviaImage {
  constructor(
    readonly identifier: string,
    readonly data: string,
  ) {}
}

export interface TriviaQuestionsResult {
  questions: TriviaQuestion[];
}

export interface TriviaAssetsResult {
  images: TriviaImage[];
  backgroundColor: string;
  strokeColor: string;
  remainingStrokeColor: string;
  /** Whole pixels with their unit, such as "70px", as is `graphicsHeight`. */
  logoHeight: string;
  graphicsHeight: string;
}

function send<Result>(type: keyof typeof requestType, params: object): Promise<Result> {
  return new Promise((resolve: (answer: Result) => void, reject) => {
    const channel: CommandChannel = _OrblyAPI;
    channel._checkCommand(requestType[type], params, channel._createPromise(resolve, reject));
  });
}

const api = {
  fetchRoundQuestions: (locationId: string) => send<TriviaQuestionsResult>('TRIVIA_FETCH_QUESTIONS', { locationId }),
  storeAnsweredQuestion: (questionId: string, isCorrect: boolean) =>
    send<unknown>('TRIVIA_STORE_QUESTION', { questionId, isCorrect }),
  storeRoundCompleted: (locationId: string) => send<unknown>('TRIVIA_STORE_ROUND_COMPLETED', { locationId }),
  fetchAssets: (locationId: string) => send<TriviaAssetsResult>('TRIVIA_FETCH_ASSETS', { locationId }),
};

export type { TriviaImage, TriviaQuestion };

declare global {
  var TriviaAPI: typeof api;
  var _TriviaAPI: { readonly requestType: typeof requestType };
}

Object.assign(globalThis, { TriviaAPI: api, _TriviaAPI: { requestType }, TriviaQuestion, TriviaImage });
