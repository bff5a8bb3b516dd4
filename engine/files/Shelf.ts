/** Things of one kind under their keys, each with the note of where it came from. */
export class Shelf<T> {
  private readonly entries = new Map<string, { value: T; origin: string }>();

  get(key: string): T | null {
    return this.entries.get(key)?.value ?? null;
  }

  has(key: string): boolean {
    return this.entries.has(key);
  }

  /** `origin` names the file and how it is read; what was made at run time has none. */
  set(key: string, value: T, origin = ''): void {
    this.entries.set(key, { value, origin });
  }

  holds(key: string, origin: string): boolean {
    return origin !== '' && this.entries.get(key)?.origin === origin;
  }

  remove(key: string): T | null {
    const value = this.get(key);
    this.entries.delete(key);
    return value;
  }

  values(): T[] {
    return [...this.entries.values()].map((entry) => entry.value);
  }
}
