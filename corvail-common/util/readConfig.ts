/** The keys of a game's config file, which may also be given as a text. One that can't be read has none. */
export function readConfig(data: unknown): Readonly<Record<string, unknown>> {
  let given = data;
  if (typeof given === 'string') {
    try {
      given = JSON.parse(given);
    } catch {
      console.log('Unable to parse config.');
    }
  }
  return typeof given === 'object' && given !== null ? { ...given } : {};
}
