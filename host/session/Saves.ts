import type { GameStateRecord } from 'corvail-common/orbly/OrblyAPI';
import type { Store } from '../Store';

/** What one game has saved. A save is written at the call, so the last one made is the one that stays. */
export class Saves {
  constructor(private readonly store: Store) {}

  get state(): GameStateRecord {
    return this.store.read<GameStateRecord>('state') ?? { created: '', status: '', updated: '' };
  }

  saveState(status: string, state: unknown): void {
    const updated = new Date().toISOString();
    this.store.write('state', { created: this.state.created || updated, state, status, updated });
  }

  get stats(): unknown {
    return this.store.read('stats') ?? undefined;
  }

  saveStats(stats: unknown): void {
    this.store.write('stats', stats);
  }
}
