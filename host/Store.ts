/** What the host remembers in the browser: JSON records by name, written at the call. */
export class Store {
  constructor(
    private readonly prefix: string,
    private readonly storage: Storage = localStorage,
  ) {}

  read<T>(name: string): T | null {
    const text = this.storage.getItem(this.prefix + name);
    if (text === null) return null;
    try {
      return JSON.parse(text) as T;
    } catch {
      return null;
    }
  }

  write(name: string, record: unknown): void {
    this.storage.setItem(this.prefix + name, JSON.stringify(record));
  }

  remove(name: string): void {
    this.storage.removeItem(this.prefix + name);
  }

  /** The names that begin with the given text, without it. */
  names(beginning = ''): string[] {
    const start = this.prefix + beginning;
    return Array.from({ length: this.storage.length }, (_, index) => this.storage.key(index) ?? '')
      .filter((key) => key.startsWith(start))
      .map((key) => key.slice(start.length));
  }
}

/** What the host keeps for one game. */
export const gameStore = (bundle: string): Store => new Store(`game/${bundle}/`);
