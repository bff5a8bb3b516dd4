/*
 * Checks loosely typed data field by field and builds the model from it. A question without its
 * id, text or right answer is dropped, while wrong numbers become 0 and unusable lists become
 * empty, so one bad entry doesn't cost the rest. Pictures are taken over unchecked.
 */
import type { TriviaImage, TriviaQuestion } from 'games/trivia_game/lib/triviaAPI';
import { Answer } from 'games/trivia_game/model/Answer';
import { AssetSet } from 'games/trivia_game/model/AssetSet';
import { Image } from 'games/trivia_game/model/Image';
import { Question } from 'games/trivia_game/model/Question';
import { QuestionSet } from 'games/trivia_game/model/QuestionSet';
import { Stats } from 'games/trivia_game/model/Stats';
import { StatsDailyScore } from 'games/trivia_game/model/StatsDailyScore';

const isText = (value: unknown): value is string => typeof value === 'string' && value !== '';
/**
 * NaN and infinity would spoil every sum they enter, so they count as 0 too.
 */
const numberOr0 = (value: unknown): number => (typeof value === 'number' && Number.isFinite(value) ? value : 0);
const isRecord = (value: unknown): value is Record<string, unknown> => typeof value === 'object' && value !== null;

/** Turns the host's answers into the game's model, leaving out what is malformed. */
export class Parser {
  /** Nothing when there is no question to ask. */
  questionSetFromData(rawQuestions: readonly Partial<TriviaQuestion>[] | null | undefined): QuestionSet | undefined {
    if (!Array.isArray(rawQuestions)) return undefined;
    // `flatMap` takes the empty list in place of a dropped question and adds nothing.
    const questions = rawQuestions.flatMap((raw) => this.questionFromData(raw) ?? []);
    return questions.length > 0 ? new QuestionSet(questions) : undefined;
  }

  /** Brings the list itself into a random order, every order equally likely. */
  shuffle<Item>(list: Item[]): Item[] {
    for (let end = list.length; end > 0; ) {
      // Picks among the items not yet placed, the one at the end included. Of three items, one of
      // three goes to index 2, then one of two to index 1.
      const pick = Math.floor(Math.random() * end);
      end -= 1;
      [list[end], list[pick]] = [list[pick], list[end]];
    }
    return list;
  }

  assetSetFromData(
    images: readonly TriviaImage[],
    backgroundColor?: string,
    remainingStrokeColor?: string,
    strokeColor?: string,
    logoHeight?: string,
    graphicsHeight?: string,
  ): AssetSet {
    // A colour or height that is undefined gets the default of `AssetSet`.
    return new AssetSet(
      images.map(({ identifier, data }) => new Image(identifier, data)),
      backgroundColor,
      remainingStrokeColor,
      strokeColor,
      logoHeight,
      graphicsHeight,
    );
  }

  statsFromData(rawStats: unknown): Stats {
    if (!isRecord(rawStats)) return new Stats(0, new Map());
    const days = isRecord(rawStats.daily) ? Object.entries(rawStats.daily) : [];
    // The high score is taken as stored, not worked out from the days.
    return new Stats(numberOr0(rawStats.highscore), new Map(days.map(([date, day]) => [date, this.dayFromData(day)])));
  }

  private questionFromData(raw: Partial<TriviaQuestion> | null): Question | undefined {
    const { identifier, question, funFact, correctAnswer, otherAnswers, points } = raw ?? {};
    if (!isText(identifier) || !isText(question) || !isText(correctAnswer)) return undefined;
    const wrongTexts = Array.isArray(otherAnswers) ? otherAnswers.filter(isText) : [];
    const answers = wrongTexts.map((text, index) => new Answer(String(index), text, false));
    // Ids are given before the shuffle: after three wrong texts the right answer is "3", wherever
    // it is shown.
    answers.push(new Answer(String(answers.length), correctAnswer, true));
    return new Question(identifier, question, funFact, numberOr0(points), this.shuffle(answers));
  }

  private dayFromData(day: unknown): StatsDailyScore {
    // A malformed day stays in the map, with no points and no questions.
    const { score, correctlyAnswered } = isRecord(day) ? day : {};
    return new StatsDailyScore(numberOr0(score), Array.isArray(correctlyAnswered) ? correctlyAnswered.filter(isText) : []);
  }
}
