import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { SHORT_HOST_TIMEOUT_MS, callHost } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';

/** Grants a game's achievements to every player of the party. Each game adds the events that earn them. */
export class AchievementManager {
  playerIds: string[] = [];
  achievementPrefix = '';

  /** `achievementPrefix`: the game's id and the resort's code in upper case. */
  initialise(players: readonly PartyPlayer[], achievementPrefix: string): void {
    this.playerIds = players.map((player) => player.identifier);
    this.achievementPrefix = achievementPrefix;
    console.log(`[AchievementManager] initialise(${this.playerIds.join(',')}, ${achievementPrefix})`);
  }

  /** Never rejects: a refused grant is logged, and the game goes on. */
  async grantAchievement(achievementId: string): Promise<void> {
    const fullId = `${this.achievementPrefix}-${achievementId}`;
    try {
      await callHost(() => OrblyAPI.grantAchievementToPlayers(fullId, this.playerIds, true), SHORT_HOST_TIMEOUT_MS);
      console.log(`achievement ${fullId} grant success`);
    } catch (reason) {
      console.log(`achievement ${fullId} grant fail`);
      console.error(asJson(reason));
    }
  }
}
