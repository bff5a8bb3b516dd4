import { expect, it } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { openBook, tapOn, turnPage } from 'games/zaffrins_flight/testing';

it('tells the host of a visit, from the cover to the way out', async () => {
  const told: [string, unknown][] = [];
  const listen = (kind: string) => async (key: string, fields?: unknown) => void told.push([`${kind} ${key}`, fields]);
  const { game, host } = await openBook({
    resort: Park.TVQ,
    host: {
      analyticsStateLog: listen('state'), analyticsActionObjectLog: listen('action'),
      analyticsTimedActionStart: listen('start'), analyticsTimedActionEnd: listen('end'),
    },
  });
  GameController.Instance.sprellsTrinketsSequenceController.lastDisplayTime = Date.now();
  // The welcome, and the four activities of the introduction.
  for (let page = 0; page < 5; page++) {
    await game.run(600);
    await turnPage(game);
  }
  await game.run(600);
  await tapOn(game, 'button-corner-red', 600);
  await tapOn(game, 'QUIT', 100);

  // Chance decides which activity comes after the introduction.
  expect(told.slice(0, -4).map(([report]) => report)).toEqual([
    'end OffToOddmere', 'start OffToOddmere', 'state content/game/inqueue/cutscene', 'state content/game/inqueue/cutscene/animation',
    'end OffToOddmere:Mini:ItemsSession', 'start OffToOddmere:Mini:Set',
    'state content/game/inqueue/minigame', 'start OffToOddmere:Mini:HappyThoughts', 'end OffToOddmere:Mini:HappyThoughts',
    'state content/game/inqueue/minigame', 'start OffToOddmere:Mini:HappyThoughts',
    'end OffToOddmere:Mini:Set', 'start OffToOddmere:Mini:Set', 'end OffToOddmere:Mini:HappyThoughts', 'state content/game/inqueue/minigame',
  ]);
  expect(told.slice(-3).map(([report]) => report)).toEqual(['action Exit', 'action Exit_Confirm', 'end OffToOddmere']);
  expect(told.at(-2)![1]).toMatchObject({ 'land.name': 'QH', 'park.name': 'TVQ', 'line.type': 'N/A', 'game.allplays': 4, 'item.completed': 0 });
  await GameController.Instance.achievementManager.onMergeReached();
  expect(host.grantAchievementToPlayers.mock.lastCall?.[0]).toBe('zaffrinsFlightTVQ-zaffrinReadyToFly');
});
