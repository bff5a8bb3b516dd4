import type { Game } from 'engine/Game';
import type { State } from 'engine/State';

type StateClass = new () => State;

interface Request {
  readonly key: string;
  readonly args: unknown[];
}

/** `leaving`: the old state is gone, and promise code of it that is still under way runs out. `loading`: the new one waits for its files. */
type Phase = 'empty' | 'leaving' | 'loading' | 'running';

const RETRY_AFTER_MS = 1000;

/** The game's screens, one of which is the current one. */
export class States {
  private readonly classes = new Map<string, StateClass>();
  private readonly fetches = new Map<string, () => Promise<StateClass>>();
  private readonly fetching = new Set<string>();
  private readonly states = new Map<string, State>();
  private phase: Phase = 'empty';
  private request: Request | null = null;
  private next: Request | null = null;
  private running: State | null = null;
  private filesAreThere = false;

  constructor(private readonly game: Game) {}

  get current(): State | null {
    return this.running;
  }

  get currentKey(): string | null {
    return this.running?.key ?? null;
  }

  /** From the end of the old state until the new one has built its screen, the last picture stays. */
  get isChanging(): boolean {
    return this.phase === 'leaving' || this.phase === 'loading';
  }

  /** A state's code is on its way. */
  get isFetching(): boolean {
    return [...this.fetching].some((key) => !this.classes.has(key));
  }

  add(key: string, state: StateClass): void {
    this.classes.set(key, state);
  }

  /** The class is fetched at the first start; the state before goes on until it is there. */
  addLazy(key: string, load: () => Promise<StateClass>): void {
    this.fetches.set(key, load);
  }

  /** Takes effect at the start of the next step, where the last call wins. */
  start(key: string, ...args: unknown[]): void {
    if (!this.classes.has(key) && !this.fetches.has(key)) throw new Error(`There is no state "${key}".`);
    this.request = { key, args };
    // The first screen's code comes while the renderer is still being made.
    this.isFetched(key);
  }

  /** The part of a step that comes first: moves a change of state on. */
  change(): void {
    if (this.phase === 'leaving') {
      this.clear();
      this.request = null;
      this.begin();
    }
    if (this.phase === 'loading') {
      if (this.filesAreThere) this.create();
    } else if (this.request && this.isFetched(this.request.key)) {
      this.next = this.request;
      this.request = null;
      if (this.running) this.leave(this.running);
      else this.begin();
    }
  }

  update(): void {
    if (this.phase === 'running') this.running?.update();
  }

  private leave(old: State): void {
    this.phase = 'leaving';
    this.attempt(old, 'shutdown', () => old.shutdown());
    this.attempt(old, 'afterShutdown', () => old.afterShutdown());
    this.clear();
  }

  /** Drops what belongs to the old state, without a call to anyone who waits for it. */
  private clear(): void {
    const { tweens, time, physics, sound, input, world, camera, add } = this.game;
    for (const part of [tweens, time, physics, sound, input, world, camera]) part.endState();
    add.placeExisting = null;
  }

  private begin(): void {
    if (!this.next) return;
    const { key, args } = this.next;
    const state = this.stateOf(key);
    this.next = null;
    this.running = state;
    this.phase = 'loading';
    this.filesAreThere = false;
    this.attempt(state, 'init', () => state.init(...args));
    this.attempt(state, 'preload', () => state.preload());
    this.game.load.clearOut();
    this.game.load.start(() => (this.filesAreThere = true));
    if (this.filesAreThere) this.create();
  }

  private create(): void {
    const state = this.running;
    this.phase = 'running';
    if (state) this.attempt(state, 'create', () => state.create());
  }

  /** A state that fails in one of its parts is told on the console, and the game goes on. */
  private attempt(state: State, part: string, run: () => void | Promise<void>): void {
    // A wait that was cancelled rejects with no value, which is no failure.
    const report = (error: unknown): void => {
      if (error !== undefined) console.error(`The state "${state.key}" failed in ${part}.`, error);
    };
    try {
      run()?.catch(report);
    } catch (error) {
      report(error);
    }
  }

  private stateOf(key: string): State {
    const known = this.states.get(key);
    if (known) return known;
    const StateClass = this.classes.get(key);
    if (!StateClass) throw new Error(`There is no state "${key}".`);
    const state = new StateClass();
    state.game = this.game;
    state.key = key;
    this.states.set(key, state);
    return state;
  }

  private isFetched(key: string): boolean {
    if (this.classes.has(key)) return true;
    const fetch = this.fetches.get(key);
    if (fetch && !this.fetching.has(key)) {
      this.fetching.add(key);
      fetch().then(
        (state) => this.classes.set(key, state),
        (error: unknown) => {
          console.error(`The state "${key}" could not be fetched.`, error);
          setTimeout(() => this.fetching.delete(key), RETRY_AFTER_MS);
        },
      );
    }
    return false;
  }
}
