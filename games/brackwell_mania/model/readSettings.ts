/** Takes over what the data say of a game's settings. What is missing, 0 or empty keeps its default, but false counts. */
export function readSettings<T extends object>(settings: T, data: object): void {
  for (const [name, usual] of Object.entries(settings)) {
    const given: unknown = Reflect.get(data, name);
    if (typeof given === typeof usual && (given || given === false)) Reflect.set(settings, name, given);
  }
}
