import { expect, it, vi } from 'vitest';
import { AnalyticsManager } from 'corvail-common/orbly/AnalyticsManager';
import { GameController } from 'games/kovarra/logic/GameController';
import type { NarrativeBriefingState } from 'games/kovarra/state/NarrativeBriefingState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/** Goes with every report of the space game. */
const ALWAYS = ['game.allplays', 'game.progress', 'item.completed'];

/** Each report in a line, as it comes: its names, then its own fields. */
function listen(): string[] {
  const heard: string[] = [];
  const write = (value: unknown): string => {
    if (typeof value !== 'object' || value === null) return String(value ?? '').replace('content/game/inqueue/', '') || '-';
    return Object.entries(value).flatMap(([name, content]) => (ALWAYS.includes(name) ? [] : [`${name}=${content}`])).join(' ');
  };
  for (const kind of ['trackState', 'trackAction', 'startTiming'] as const) {
    vi.spyOn(AnalyticsManager.prototype, kind).mockImplementation((...said: unknown[]) => void heard.push(said.map(write).join(' ').trim()));
  }
  return heard;
}

async function find({ game }: Launch, name: string): Promise<void> {
  for (let time = 0; !onScreen(game, name) && time < 15_000; time += 100) await game.run(100);
  await game.run(1500);
}

async function tapWhenThere(party: Launch, ...names: string[]): Promise<void> {
  for (const name of names) {
    await find(party, name);
    await tapOn(party.game, name);
  }
}

it('tells the host of each thing that a family does in the hub, and before and after a minigame', async () => {
  const heard = listen();
  const mission = { id: 1, progress: 2, pendingProgress: 1, isActive: true, hasBeenCompleted: false };
  const saved = { _ftueCompleted: true, _ftueCodeTutorial: true, _shipPendingBaseParts: 1, _missionProgressData: [mission], _progressThroughGameOrder: 4 };
  const party = launchKovarra({ saved, pictures: true });
  const { game, raise } = party;
  await reach(game, 'Hub');
  await tapWhenThere(party, 'buttons.continue', 'buttons.home', 'hub.upgrade');
  await find(party, 'hub.play');
  await tapWhenThere(party, 'hub.missions', 'buttons.home', 'quit-button', 'buttons.back');
  await game.run(600);
  raise(OrblyAPI.gameEvents.GAME_EJECT);
  await tapWhenThere(party, 'buttons.yes', 'buttons.no', 'hub.play');
  const briefing = await reach<NarrativeBriefingState>(game, 'NarrativeBriefing');
  briefing.narrativeText.isSkipping = true;
  await tapWhenThere(party, 'buttons.start');
  await reach(game, 'game_pipes');
  GameController.Instance.postMinigameScore('game_pipes', 60);
  game.state.start('NarrativeDebriefing');
  await reach(game, 'NarrativeDebriefing');
  await tapWhenThere(party, 'buttons.continue');
  await reach(game, 'Hub');
  GameController.Instance.raceController.scheduleOnDeviceRaceFromLast(-1);
  await tapWhenThere(party, 'buttons.continue', 'buttons.home', 'hub.upgrade', 'buttons.ok', 'hub.race');
  await reach(game, 'PreRace');
  // The minigame's own have their own test.
  expect(heard.filter((report) => !/NavigatorScore|PassAndPlay|Instructions/.test(report))).toEqual([
    'hub/missions Missions game.score=0',
    'hub/missions/complete MissionComplete game.score=1',
    'Installation_Unlocked Installation Unlocked SpaceRace installation.name=SpaceRace',
    'Continue MissionComplete Continue - game.score=1',
    'Back Missions Back - game.score=1',
    'hub/shipupgrade ShipUpgrade',
    'Upgrade Hub Upgrade -',
    'hub/shipupgrade/animation ShipUpgradeAnimation cutscene=UpgradeShip',
    'hub Hub game.name.mini=Navigator',
    'hub/missions Missions game.score=1',
    'Missions Hub Missions - game.name.mini=Navigator',
    'Back Missions Back - game.score=1',
    'Exit Hub Exit - game.name.mini=Navigator',
    'Exit_Cancel Hub ExitCancel -',
    'declare OutroAreYouHere',
    'Declare_Yes Location Yes Outro',
    'declare OutroAreYouHere2',
    'Declare_No Location No Outro',
    'StartGame Hub Play Navigator game.name.mini=Navigator',
    'minigame/title NavigatorTitle game.name.mini=Navigator game.plays=1',
    'PlayMiniGame Title Play Navigator game.name.mini=Navigator game.plays=1',
    'Zentaro:Mini:Navigator game.name.mini=Navigator game.plays=1',
    'minigame/result NavigatorResult game.name.mini=Navigator game.plays=1 game.score=60',
    'ContinueGame Result Continue Navigator game.name.mini=Navigator game.plays=1 game.score=60',
    'hub/missions Missions game.score=1',
    'hub/missions/complete MissionComplete game.score=2',
    'Continue MissionComplete Continue - game.score=2',
    'Back Missions Back - game.score=2',
    'hub/shipupgrade ShipUpgrade',
    'Upgrade Hub Upgrade -',
    'hub/shipupgrade/animation ShipUpgradeAnimation cutscene=UpgradeShip',
    'redeem/reminder RedeemReminder',
    'hub Hub game.name.mini=SpaceRace',
    'Installation_Trigger Installation Trigger SpaceRace installation.name=SpaceRace',
    'Installation_Trigger Installation Trigger SpaceRace installation.name=SpaceRace game.plays=1',
    'Installation_GameInterruption Installation GameInterruption SpaceRace installation.name=SpaceRace game.plays=1',
    'minigame/racestarting SpaceRaceStarting installation.name=SpaceRace game.plays=1',
  ]);
});
