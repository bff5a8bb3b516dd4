import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { placeholderPlayers } from 'corvail-common/orbly/placeholderPlayers';

/** Who plays: the players that the host named, or two placeholders where it named none. */
export function partyOrPlaceholders(named?: readonly PartyPlayer[]): PartyPlayer[] {
  return named?.length ? [...named] : placeholderPlayers();
}

export function hasPrimaryPlayer(players: readonly PartyPlayer[]): boolean {
  return players.some((player) => player.type === 'TYPE_PRIMARY');
}

/** Whether the phone is in other hands than before. In which order the names stand doesn't matter. */
export function isOtherParty(earlier: readonly string[], now: readonly string[]): boolean {
  return earlier.length !== now.length || earlier.some((name) => !now.includes(name));
}
