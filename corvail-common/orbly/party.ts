import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';

/**
 * Who plays: the host's players, those without a name under the placeholder's of their place; two placeholders where
 * the host gave no players.
 */
export function partyOrPlaceholders(named?: readonly PartyPlayer[]): PartyPlayer[] {
  if (!named?.length) return [0, 1].map((place) => ({ name: placeholderName(place), type: '', identifier: '' }));
  return named.map((player, place) => ({ ...player, name: isName(player.name) ? player.name : placeholderName(place) }));
}

const placeholderName = (place: number): string => `Player ${place + 1}`;

/** The type is the host's promise, and not every host keeps it. */
const isName = (name: unknown): boolean => typeof name === 'string' && name.trim() !== '';

export function hasPrimaryPlayer(players: readonly PartyPlayer[]): boolean {
  return players.some((player) => player.type === 'TYPE_PRIMARY');
}

/** Whether the phone is in other hands than before. In which order the names stand doesn't matter. */
export function isOtherParty(earlier: readonly string[], now: readonly string[]): boolean {
  return earlier.length !== now.length || earlier.some((name) => !now.includes(name));
}
