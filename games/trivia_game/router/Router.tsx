import type { ComponentType } from 'preact';
import { useContext } from 'preact/hooks';
import { place } from 'games/trivia_game/router/navigation';
import { Stores, type StoreProps } from 'games/trivia_game/store/StoreProvider';

export interface Route {
  /** A path whose parts beginning with a colon match any text. */
  path: string;
  screen: ComponentType<StoreProps>;
}

const matches = (pattern: string, path: string): boolean => {
  const expected = pattern.split('/');
  const parts = path.split('/');
  return parts.length === expected.length && expected.every((part, i) => part === parts[i] || (part[0] === ':' && parts[i] !== ''));
};

/** Shows the screen of the current path, built anew for each visit. */
export function Router({ routes }: { routes: readonly Route[] }) {
  const { path, visit } = place.value;
  const stores = useContext(Stores);
  const Screen = routes.find((route) => matches(route.path, path))?.screen;
  return Screen && stores ? <Screen key={visit} {...stores} /> : null;
}
