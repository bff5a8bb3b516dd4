/** What a browser opens to one server at a time; further requests would wait inside it, unseen. */
const MOST_AT_ONCE = 6;
/** Files that nobody waits for leave connections free for the next screen's. */
const MOST_BEHIND = 3;
const PATIENCE_S = 15;

interface Waiting {
  isAwaited(): boolean;
  begin(): void;
  giveUp(error: Error): void;
}

/** No file has brought anything for as long as anybody waits for one. */
export class SilentNetwork extends Error {}

/** Fetches files, a few at a time, and gives up those that fall silent: loading always comes to an end. */
export class FileRequests {
  private running = 0;
  private newsCount = 0;
  private waiting: Waiting[] = [];

  /** `isAwaited`: whether it goes before files that nobody waits for. The answer may change until its turn comes. */
  async fetch(url: string, isAwaited = () => true): Promise<Blob> {
    const turn = new Promise<void>((begin, giveUp) => this.waiting.push({ isAwaited, begin, giveUp }));
    this.goOn();
    await turn;
    try {
      return await this.read(url);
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

  private async read(url: string): Promise<Blob> {
    const abort = new AbortController();
    let lastNews = this.newsCount;
    let quietSeconds = 0;
    // Counted second by second, so that a page that slept gets its full time after waking up.
    const watch = setInterval(() => {
      if (++quietSeconds < PATIENCE_S) return;
      const isAlone = this.newsCount !== lastNews;
      abort.abort(isAlone ? new Error(`no answer for ${PATIENCE_S} s`) : new SilentNetwork());
      if (!isAlone) this.giveUpWaiting();
    }, 1000);
    try {
      const response = await fetch(url, { signal: abort.signal });
      if (!response.ok) throw new Error(`${response.status} ${response.statusText}`);
      if (!response.body) return await response.blob();
      const chunks: BlobPart[] = [];
      const reader = response.body.getReader();
      for (let part = await reader.read(); !part.done; part = await reader.read()) {
        chunks.push(part.value);
        quietSeconds = 0;
        lastNews = ++this.newsCount;
      }
      return new Blob(chunks, { type: response.headers.get('content-type') ?? '' });
    } finally {
      clearInterval(watch);
    }
  }

  /** The rest of the list would only hang as long again. */
  private giveUpWaiting(): void {
    for (const request of this.waiting.splice(0)) request.giveUp(new SilentNetwork());
  }
}
