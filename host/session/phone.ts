import { batch, signal, type Signal } from '@preact/signals';
import { Store } from '../Store';
import { achievementName } from './achievementName';

/** What the host itself shows on the phone, over or around the game. */
export const phone = {
  /** The bundle of the open game; null shows the list. */
  game: signal<string | null>(null),
  /** The screen that the game opens with in place of its own first one, as the address names it. */
  state: signal(''),
  /** What decides all chance in the game; empty for another visit each time. */
  seed: signal(''),
  /** Counts the loads of the game's page. */
  visit: signal(0),
  question: signal<Question | null>(null),
  notice: signal<string | null>(null),
  shaking: signal(false),
  /** The effect that the installation in the queue plays just now. */
  effect: signal<string | null>(null),
};

/** A screen of the host's that a game waits for. */
export interface Question {
  readonly about: 'party' | 'camera';
  /** Null takes the question back: nobody answered it. */
  readonly answer: (yes: boolean | null) => void;
}

export interface Grant {
  readonly game: string;
  readonly achievement: string;
  readonly players: readonly string[];
  readonly time: number;
}

const NOTICE_MS = 3500;
const SHAKE_MS = 350;
const EFFECT_MS = 6000;

const grantStore = new Store('host/');
export const grants = signal<readonly Grant[]>(grantStore.read('grants') ?? []);

/** Opens a game, and in it the screen that `state` names: its key, or a JSON list of its key and what it is started with. */
export function openGame(bundle: string, state = '', seed = ''): void {
  phone.seed.value = seed;
  const address = `#${bundle}${state && `/${encodeURIComponent(state)}`}`;
  if (location.hash === address) phone.visit.value += 1;
  else location.hash = address;
}

/** Shows what the page's address names, such as `#kovarra` or `#kovarra/Hub`. */
export function followAddress(): void {
  const [, game, state = ''] = /^#?([^/]*)\/?(.*)$/.exec(location.hash) ?? [];
  batch(() => {
    phone.game.value = decodeURIComponent(game) || null;
    phone.state.value = decodeURIComponent(state);
    phone.visit.value += 1;
  });
}

export function closeGame(): void {
  location.hash = '';
}

/** Loads the game's page anew, as if it had been closed and opened. */
export function restartGame(): void {
  history.replaceState(null, '', `#${phone.game.value}`);
  followAddress();
}

export function ask(about: Question['about']): Promise<boolean | null> {
  phone.question.value?.answer(null);
  return new Promise((resolve) => {
    phone.question.value = {
      about,
      answer: (yes) => {
        phone.question.value = null;
        resolve(yes);
      },
    };
  });
}

/** A game grants again whenever its rule is met again; what the players have already changes nothing. */
export async function grantAchievement(achievement: string, players: string[], notify: boolean): Promise<void> {
  const game = phone.game.value ?? '';
  const isSame = (grant: Grant) => grant.game === game && grant.achievement === achievement;
  const earlier = grants.value.filter(isSame);
  const holders = new Set(earlier.flatMap((grant) => grant.players));
  if (earlier.length > 0 && players.every((player) => holders.has(player))) return;
  const grant = { game, achievement, players: [...holders, ...players.filter((player) => !holders.has(player))], time: Date.now() };
  grants.value = [...grants.value.filter((each) => !isSame(each)), grant];
  grantStore.write('grants', grants.value);
  if (notify) showFor(phone.notice, achievementName(achievement), null, NOTICE_MS);
}

export function forgetGrants(game: string): void {
  grants.value = grants.value.filter((grant) => grant.game !== game);
  grantStore.write('grants', grants.value);
}

export function shakePhone(): void {
  navigator.vibrate?.(SHAKE_MS);
  showFor(phone.shaking, true, false, SHAKE_MS);
}

export const playEffect = (name: string): void => showFor(phone.effect, name, null, EFFECT_MS);

const timers = new Map<object, number>();

/** Shows a value for a while, or until a newer one takes its place. */
function showFor<T>(place: Signal<T>, value: T, rest: T, ms: number): void {
  clearTimeout(timers.get(place));
  place.value = value;
  timers.set(place, window.setTimeout(() => (place.value = rest), ms));
}
