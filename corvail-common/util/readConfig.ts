import { Park } from 'corvail-common/enum/Park';

/** The keys of a game's config file, which may also be given as a text. One that can't be read has none. */
function readConfig(data: unknown): Readonly<Record<string, unknown>> {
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

/** Takes over what a config file says. A key that it lacks has the value in `usual`, a fresh config of the same game. */
export function parseConfig<Config extends { park: string }>(config: Config, usual: Config, data: unknown): void {
  const given = readConfig(data);
  for (const [key, fallback] of Object.entries(usual)) {
    Object.assign(config, { [key]: given[key] === undefined ? fallback : given[key] });
  }
  config.park ||= Park.EMX;
}
