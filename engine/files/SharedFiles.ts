/** Things read from files. Who asks for the same file gets the same thing, as long as anybody still uses it. */
export class SharedFiles<T extends object> {
  private readonly underWay = new Map<string, Promise<T>>();
  private readonly known = new Map<string, WeakRef<T>>();

  get(url: string, read: () => Promise<T>): Promise<T> {
    const kept = this.known.get(url)?.deref();
    if (kept) return Promise.resolve(kept);
    const reading = this.underWay.get(url) ?? this.read(url, read);
    this.underWay.set(url, reading);
    return reading;
  }

  /** Forgets and gives what isn't needed any more. */
  release(isNeeded: (thing: T, url: string) => boolean): T[] {
    return [...this.known].flatMap(([url, reference]) => {
      const thing = reference.deref();
      if (thing && isNeeded(thing, url)) return [];
      this.known.delete(url);
      return thing ?? [];
    });
  }

  private async read(url: string, read: () => Promise<T>): Promise<T> {
    try {
      const thing = await read();
      this.known.set(url, new WeakRef(thing));
      return thing;
    } finally {
      this.underWay.delete(url);
    }
  }
}
