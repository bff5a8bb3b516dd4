/**
 * Lists the screens of all engine games, and what each offers as a showing besides, as links that open them in the host:
 * `npm start`, then `/tools/preview/`. A game's `preview/showings.ts` gives its names by `showingNames`, and its screen
 * "Showing" shows them.
 */
const screens = import.meta.glob<{ states: object }>('/games/*/states.ts');
const showings = import.meta.glob<{ showingNames(): string[] }>('/games/*/preview/showings.ts');

for (const [path, load] of Object.entries(screens)) {
  const bundle = path.split('/')[2];
  list(bundle, Object.keys((await load()).states).filter((key) => key !== 'Load'));
  const own = await showings[`/games/${bundle}/preview/showings.ts`]?.();
  if (own) list(`${bundle}: showings`, own.showingNames(), (name) => JSON.stringify(['Showing', name]));

  function list(title: string, names: readonly string[], stateOf = (name: string): string => name): void {
    const heading = document.createElement('h2');
    heading.textContent = title;
    const links = document.createElement('ul');
    for (const name of names) {
      const link = document.createElement('a');
      link.textContent = name;
      link.href = `/#${bundle}/${encodeURIComponent(stateOf(name))}`;
      links.append(link);
    }
    document.body.append(heading, links);
  }
}

export {};
