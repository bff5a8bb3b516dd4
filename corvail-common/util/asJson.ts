/** For log lines: a value as JSON, or as plain text where it refers to itself. */
export function asJson(value: unknown): string {
  try {
    return JSON.stringify(value) ?? String(value);
  } catch {
    return String(value);
  }
}
