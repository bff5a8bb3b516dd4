import { signal } from '@preact/signals';
import type { Answer } from 'games/trivia_game/model/Answer';
import { Question } from 'games/trivia_game/model/Question';
import { QuestionSet } from 'games/trivia_game/model/QuestionSet';
import type { Stats } from 'games/trivia_game/model/Stats';
import { Parser } from 'games/trivia_game/Parser';
import { answerInTime, tellHost } from 'games/trivia_game/util/host';

/** The running round, and the daily statistics that its right answers add to. */
export class QuizStore {
  answeredQuestions = 0;
  /** Rounds loaded since the launch or since the party last went home. */
  numberOfConsecutivePlays = 0;
  correctlyAnsweredQuestions: Question[] = [];
  totalQuestions: number;

  private readonly shownSet;

  /** `hasStoredStats` is false when the host's statistics couldn't be read, so that they aren't part of `stats`. */
  constructor(
    questionSet: QuestionSet,
    public stats: Stats,
    private hasStoredStats = true,
  ) {
    this.shownSet = signal(questionSet);
    this.totalQuestions = questionSet.questions.length;
  }

  get questionSet(): QuestionSet {
    return this.shownSet.value;
  }

  get correctAnswers(): number {
    return this.correctlyAnsweredQuestions.length;
  }

  get score(): number {
    return Question.calculateScore(this.correctlyAnsweredQuestions);
  }

  get isFirstQuestion(): boolean {
    return this.questionSet.questions.length === this.totalQuestions;
  }

  get noMoreQuestionsLeft(): boolean {
    return this.questionSet.questions.length === 0;
  }

  get currentQuestion(): Question | undefined {
    return this.questionSet.questions[0];
  }

  /** Books the answer to the current question and goes on to the next one. */
  answerSelected(answer: Answer): void {
    const [question, ...rest] = this.questionSet.questions;
    if (!question) return;
    if (answer.isCorrect) {
      this.correctlyAnsweredQuestions.push(question);
      if (this.stats.update(question)) tellHost(() => this.saveStats(), 'Stats Saved', 'Stats failed to save');
    }
    this.answeredQuestions += 1;
    this.shownSet.value = new QuestionSet(rest);
  }

  /** A new round replaces the current one. */
  updateQuiz(questionSet: QuestionSet): void {
    this.numberOfConsecutivePlays += 1;
    this.correctlyAnsweredQuestions = [];
    this.answeredQuestions = 0;
    this.shownSet.value = questionSet;
    this.totalQuestions = questionSet.questions.length;
  }

  private async saveStats(): Promise<void> {
    // Saved without the stored days, the record would wipe them out.
    if (!this.hasStoredStats) await this.readStoredStats();
    await OrblyAPI.gameStatsSave(this.stats.json);
  }

  private async readStoredStats(): Promise<void> {
    const { stats } = await answerInTime(OrblyAPI.gameStatsRead());
    if (this.hasStoredStats) return;
    const stored = new Parser().statsFromData(stats);
    this.stats.addTo(stored);
    this.stats = stored;
    this.hasStoredStats = true;
  }
}
