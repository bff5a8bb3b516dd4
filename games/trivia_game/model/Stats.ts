import type { Question } from 'games/trivia_game/model/Question';
import { StatsDailyScore } from 'games/trivia_game/model/StatsDailyScore';

/** The record that the host keeps, days named by their date. */
export interface TriviaStatsRecord {
  highscore: number;
  daily: Record<string, StatsDailyScore['json']>;
}

/** The points of every day, and the best day. A question earns its points once a day. */
export class Stats {
  /** This launch's right answers, kept for `addTo`. */
  private readonly earned: { date: string; question: Question }[] = [];

  constructor(
    public highscore: number,
    readonly dailyScores: Map<string, StatsDailyScore>,
  ) {}

  get todayScore(): number {
    return this.dailyScoreForDate(this.dateString()).score;
  }

  get json(): TriviaStatsRecord {
    const days = [...this.dailyScores].map(([date, day]) => [date, day.json] as const);
    return { highscore: this.highscore, daily: Object.fromEntries(days) };
  }

  /** Books a right answer; false when the question has earned its points today already. */
  update(question: Question): boolean {
    return this.book(question, this.dateString());
  }

  /** Books this launch's right answers into statistics that were read later. */
  addTo(stored: Stats): void {
    for (const { question, date } of this.earned) stored.book(question, date);
  }

  /** Today's date by the device's own calendar. */
  dateString(): string {
    const now = new Date();
    const twoDigits = (value: number) => String(value).padStart(2, '0');
    return `${now.getFullYear()}-${twoDigits(now.getMonth() + 1)}-${twoDigits(now.getDate())}`;
  }

  dailyScoreForDate(dateString: string): StatsDailyScore {
    const day = this.dailyScores.get(dateString) ?? new StatsDailyScore(0, []);
    this.dailyScores.set(dateString, day);
    return day;
  }

  private book(question: Question, date: string): boolean {
    const day = this.dailyScoreForDate(date);
    if (day.correctlyAnsweredQuestionsIds.includes(question.questionId)) return false;
    day.score += question.points;
    day.correctlyAnsweredQuestionsIds.push(question.questionId);
    this.highscore = Math.max(this.highscore, day.score);
    this.earned.push({ date, question });
    return true;
  }
}
