import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';

/** Who plays when the host names nobody. */
export function placeholderPlayers(): PartyPlayer[] {
  return ['Player 1', 'Player 2'].map((name) => ({ name, type: '', identifier: '' }));
}
