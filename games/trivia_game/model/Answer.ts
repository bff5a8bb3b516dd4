export class Answer {
  /** `answerId` is unique within its question only. */
  constructor(
    readonly answerId: string,
    readonly text: string,
    readonly isCorrect: boolean,
  ) {}
}
