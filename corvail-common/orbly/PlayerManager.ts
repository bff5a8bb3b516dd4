import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { partyOrPlaceholders } from 'corvail-common/orbly/party';
import { openPartyCard } from 'corvail-common/orbly/partyCard';
import { roundsOf } from 'corvail-common/orbly/roundsOf';
import { asJson } from 'corvail-common/util/asJson';
import { shuffleNonRepeatingArray } from 'corvail-common/util/CollectionUtil';

/** Knows the party and arranges it into rounds. */
export class PlayerManager {
  /** Absent until the party was asked for or set. */
  players?: PartyPlayer[];
  private previousSessionPlayerNames?: string[];

  /** Lets the host show its party screen. Never rejects: without an answer, two placeholders play. */
  async openPlayerManagement(): Promise<PartyPlayer[]> {
    this.players = await askForParty();
    return this.players;
  }

  /**
   * One group of players a round, in the order of their seats; as many rounds as players unless given. With
   * `fixedPairs`, who plays in two rounds running keeps the seat. `isShuffle` reorders the party itself.
   */
  getPlayerSession(groupSize = 1, rounds?: number | null, fixedPairs = false, isShuffle = false): PartyPlayer[][] {
    const players = this.players ?? [];
    if (isShuffle) shuffleNonRepeatingArray(players);
    return roundsOf(players, Math.min(groupSize, players.length), rounds ?? players.length, fixedPairs);
  }

  /** Kept as a copy. */
  get prevPlayerNames(): string[] | null | undefined {
    return this.previousSessionPlayerNames;
  }

  set prevPlayerNames(names: readonly string[] | null | undefined) {
    if (names) this.previousSessionPlayerNames = [...names];
  }
}

async function askForParty(): Promise<PartyPlayer[]> {
  try {
    return partyOrPlaceholders((await openPartyCard())?.players);
  } catch (error) {
    console.log(`openPlayerManagement Error ${asJson(error)}`);
    return partyOrPlaceholders();
  }
}
