interface Sleeper {
  until: number;
  wake: () => void;
}

/** Time that passes at once: sleepers wake in order, one after the other. */
export class QuickClock {
  now = 0;
  private sleepers: Sleeper[] = [];

  sleep(ms: number): Promise<void> {
    return new Promise((wake) => this.sleepers.push({ until: this.now + ms, wake }));
  }

  async runUntil(isDone: () => boolean, limit: number): Promise<void> {
    while (!isDone() && this.sleepers.length) {
      const next = this.sleepers.reduce((first, other) => (other.until < first.until ? other : first));
      if (next.until > limit) {
        this.now = limit;
        return;
      }
      this.sleepers.splice(this.sleepers.indexOf(next), 1);
      this.now = next.until;
      next.wake();
      await settle();
    }
  }
}

/** Lets the code go on that a sleeper waited in. */
export const settle = (): Promise<void> => new Promise((resume) => void setImmediate(resume));
