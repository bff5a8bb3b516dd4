/** What a browser opens to one server at a time; further requests would wait inside it, unseen. */
const MOST_AT_ONCE = 6;
/** Files that nobody waits for leave connections free for the next screen's. */
const MOST_BEHIND = 3;
/** Holes in a phone's network are mostly short. */
const RETRY_AFTER_MS = 1000;
const PATIENCE_S = 15;

interface Waiting {
  readonly url: string;
  isAwaited(): boolean;
  begin(): void;
  giveUp(error: Error): void;
}

/** The server has answered that it doesn't give the file. */
class Refusal extends Error {}

/** Fetches files, a few at a time, through holes in the network. What stays silent is given up: loading always comes to an end. */
export class FileRequests {
  private running = 0;
  private newsCount = 0;
  private waiting: Waiting[] = [];
  /** They get a single try from then on. */
  private readonly givenUp = new Set<string>();

  /**
   * `isAwaited`: whether it goes before files that nobody waits for. The answer may change until its turn comes.
   * `isTriedAgain`: whether it is asked for until it comes.
   */
  async fetch(url: string, isAwaited: () => boolean, isTriedAgain: boolean): Promise<Blob> {
    const turn = new Promise<void>((begin, giveUp) => this.waiting.push({ url, isAwaited, begin, giveUp }));
    this.goOn();
    await turn;
    try {
      return await this.read(url, isTriedAgain);
    } finally {
      this.running--;
      this.goOn();
    }
  }

  /** Begins what may begin. Also to be called when somebody has come to wait for a file. */
  goOn(): void {
    for (let next = this.takeNext(); next; next = this.takeNext()) {
      this.running++;
      next.begin();
    }
  }

  private takeNext(): Waiting | undefined {
    if (this.running >= MOST_AT_ONCE) return undefined;
    const awaited = this.waiting.findIndex((request) => request.isAwaited());
    if (awaited < 0 && this.running >= MOST_BEHIND) return undefined;
    return this.waiting.splice(Math.max(0, awaited), 1)[0];
  }

  private async read(url: string, isTriedAgain: boolean): Promise<Blob> {
    const abort = new AbortController();
    let mostBytes = 0;
    let lastNews = this.newsCount;
    let quietSeconds = 0;
    // What an earlier try had brought already is no news.
    const hear = (bytes: number): void => {
      if (bytes <= mostBytes) return;
      mostBytes = bytes;
      quietSeconds = 0;
      lastNews = ++this.newsCount;
    };
    // Counted second by second, so that a page that slept gets its full time after waking up.
    const watch = setInterval(() => {
      if (++quietSeconds < PATIENCE_S) return;
      this.givenUp.add(url);
      abort.abort(silence());
      if (this.newsCount === lastNews) this.giveUpWaiting();
    }, 1000);
    try {
      while (true) {
        try {
          return await this.ask(url, abort.signal, hear);
        } catch (error) {
          if (error instanceof Refusal || !isTriedAgain || this.givenUp.has(url)) throw error;
        }
        await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER_MS));
      }
    } finally {
      clearInterval(watch);
    }
  }

  /** Tells after each part of the file how many bytes have come. */
  private async ask(url: string, signal: AbortSignal, hear: (bytes: number) => void): Promise<Blob> {
    const response = await fetch(url, { signal });
    const { status, statusText } = response;
    // An app's own scheme may answer without a status, which then is 0.
    if (status >= 400) throw new (status < 500 ? Refusal : Error)(`${status} ${statusText}`);
    if (!response.body) return response.blob();
    const chunks: BlobPart[] = [];
    let bytes = 0;
    const reader = response.body.getReader();
    for (let part = await reader.read(); !part.done; part = await reader.read()) {
      chunks.push(part.value);
      hear((bytes += part.value.length));
    }
    return new Blob(chunks, { type: response.headers.get('content-type') ?? '' });
  }

  /** The rest of the list would only hang as long again. */
  private giveUpWaiting(): void {
    for (const { url, giveUp } of this.waiting.splice(0)) {
      this.givenUp.add(url);
      giveUp(silence());
    }
  }
}

const silence = (): Error => new Error(`no answer for ${PATIENCE_S} s`);
