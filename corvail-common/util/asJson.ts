/** For log lines: a value as JSON, errors included, or as plain text where it refers to itself. */
export function asJson(value: unknown): string {
  try {
    return JSON.stringify(value, tellError) ?? String(value);
  } catch {
    return String(value);
  }
}

/** By themselves, errors come out empty. */
function tellError(_key: string, value: unknown): unknown {
  return value instanceof Error ? { ...value, name: value.name, message: value.message } : value;
}
