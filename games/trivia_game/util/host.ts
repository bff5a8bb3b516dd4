const HOST_PATIENCE_MS = 10_000;

export class NoAnswerError extends Error {
  constructor() {
    super('The host app gave no answer');
  }
}

/** The host's answer, or a `NoAnswerError` when it takes too long. */
export function answerInTime<Answer>(answer: Promise<Answer>): Promise<Answer> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(() => reject(new NoAnswerError()), HOST_PATIENCE_MS);
    answer.then(resolve, reject).finally(() => clearTimeout(timer));
  });
}

/** Tells the host something at once, without waiting: the outcome is only logged. */
export function tellHost(send: () => Promise<unknown>, success: string, failure: string): void {
  const sent = async () => send();
  sent().then(
    () => console.log(success),
    (error: unknown) => console.log(failure, error),
  );
}
