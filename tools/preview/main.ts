/**
 * Lists the screens of all engine games, and what each offers as a showing besides, as links that open them in the host:
 * `npm start`, then `/tools/preview/`. What a game's screens are started with that need it stands in its
 * `preview/starts.ts`; its `preview/showings.ts` gives its names by `showingNames`, and its screen "Showing" shows them.
 */
const screens = import.meta.glob<{ states: object }>('/games/*/states.ts');
const starts = import.meta.glob<{ starts: Readonly<Record<string, readonly unknown[][]>> }>('/games/*/preview/starts.ts');
const showings = import.meta.glob<{ showingNames(): string[] }>('/games/*/preview/showings.ts');

for (const [path, load] of Object.entries(screens)) {
  const bundle = path.split('/')[2];
  const given = (await starts[`/games/${bundle}/preview/starts.ts`]?.())?.starts ?? {};
  const keys = Object.keys((await load()).states).filter((key) => key !== 'Load');
  list(bundle, keys.flatMap((key) => given[key]?.map((args) => [key, ...args]) ?? [[key]]));
  const own = await showings[`/games/${bundle}/preview/showings.ts`]?.();
  if (own) list(`${bundle}: showings`, own.showingNames().map((name) => ['Showing', name]));

  function list(title: string, wishes: readonly (readonly unknown[])[]): void {
    const heading = document.createElement('h2');
    heading.textContent = title;
    const links = document.createElement('ul');
    for (const wish of wishes) {
      const link = document.createElement('a');
      link.textContent = wish.join(' ');
      link.href = `/#${bundle}/${encodeURIComponent(JSON.stringify(wish))}`;
      links.append(link);
    }
    document.body.append(heading, links);
  }
}

export {};
