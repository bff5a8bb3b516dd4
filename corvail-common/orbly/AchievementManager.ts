import type { PartyPlayer } from 'corvail-common/orbly/OrblyAPI';
import { SHORT_HOST_TIMEOUT_MS, callHost, startHostCall } from 'corvail-common/orbly/callHost';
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

  /** Never rejects. The game goes on after two seconds at most; a later answer is logged when it comes. */
  async grantAchievement(achievementId: string): Promise<void> {
    const fullId = `${this.achievementPrefix}-${achievementId}`;
    const answer = startHostCall(() => OrblyAPI.grantAchievementToPlayers(fullId, this.playerIds, true)).then(
      () => console.log(`achievement ${fullId} grant success`),
      (reason: unknown) => {
        console.log(`achievement ${fullId} grant fail`);
        console.error(asJson(reason));
      },
    );
    await callHost(() => answer, SHORT_HOST_TIMEOUT_MS).catch(() => {});
  }
}
