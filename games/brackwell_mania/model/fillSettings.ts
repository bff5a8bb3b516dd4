/** Takes what a data file gives for a game's settings. What it leaves out, or gives as 0 or nothing, keeps its default. */
export function fillSettings<T extends object>(settings: T, data: object): void {
  for (const [key, value] of Object.entries(data)) {
    if (value && key in settings) Object.assign(settings, { [key]: value });
  }
}
