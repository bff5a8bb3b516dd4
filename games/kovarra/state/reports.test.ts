/*
 * Plays one family's way through the game, from the title to the countdown of a race, and compares
 * all that is reported to the host with one ordered list. The reports are caught at the prototype
 * of the analytics manager, so this has to be set up before the first launch and then covers the
 * second one too. Both launches write to the same list, the second starting from the last save of
 * the first with a few fields changed. Small helpers wait for a button by its name and tap it.
 */
import { expect, it, vi } from 'vitest';
import { AnalyticsManager, type ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { tap } from 'engine/testingInput';
import codes from 'games/kovarra/assets/code-redeem/codes.json';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import type { NarrativeBriefingState } from 'games/kovarra/state/NarrativeBriefingState';
import type { RedeemCodeState } from 'games/kovarra/state/RedeemCodeState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

/** Goes with every report of the space game. */
const ALWAYS = ['line.type', 'game.allplays', 'game.progress', 'item.completed'];

/** Each report in a line, as it comes: its names, then its own fields. What goes with every report has a line when it changes. */
function listen(): string[] {
  // The caller gets this very array before anything is in it, and it fills while the game runs.
  const heard: string[] = [];
  let always = '';
  const write = (value: unknown): string => {
    // Paths lose the part they share, so content/game/inqueue/hub becomes hub. The bare path has
    // no slash at its end and stays whole. Null, undefined and empty text become a hyphen, so that
    // a missing argument can be seen in the line.
    if (typeof value !== 'object' || value === null) return String(value ?? '').replace('content/game/inqueue/', '') || '-';
    // Fields of ALWAYS are left out here, as they have a line of their own.
    return Object.entries(value).flatMap(([name, content]) => (ALWAYS.includes(name) ? [] : [`${name}=${content}`])).join(' ');
  };
  for (const kind of ['trackState', 'trackAction', 'startTiming'] as const) {
    // Replaces the methods instead of just watching them, so the manager's own code doesn't run.
    vi.spyOn(AnalyticsManager.prototype, kind).mockImplementation((...said: unknown[]) => {
      // The base data is read at the moment of the report, and the report's own fields go over it.
      // A last argument that is text or missing adds no field that ALWAYS asks for.
      const report = { ...KVAnalyticsManager.Instance.baseData, ...(said.at(-1) as ReportData) };
      const now = ALWAYS.map((name) => `${name}=${report[name]}`).join(' ');
      // The line comes before the report that brought the change. As the text starts empty, the
      // first report writes it in any case.
      if (now !== always) heard.push(now);
      always = now;
      heard.push(said.map(write).join(' ').trim());
    });
  }
  return heard;
}

async function find({ game }: Launch, name: string): Promise<void> {
  // Looks every 100 ms of game time, for 15 s at most. It doesn't fail by itself when the name
  // hasn't come by then; that is left to the step that follows.
  for (let time = 0; !onScreen(game, name) && time < 15_000; time += 100) await game.run(100);
  await game.run(1500);
}

async function tapWhenThere(party: Launch, ...names: string[]): Promise<void> {
  // One after the other, since a button may appear only through the tap before it, often on
  // another screen.
  for (const name of names) {
    await find(party, name);
    await tapOn(party.game, name, 900);
  }
}

it('tells the host of each thing that a family does, from its choice of the queue to its race', async () => {
  // Else the hub would offer a race at each full quarter of an hour.
  vi.useFakeTimers({ toFake: ['setInterval'] });
  // Has to precede the launch, because the title screen reports as soon as it opens.
  const heard = listen();
  const resort = 'tollinWorld';
  const first = launchKovarra({ resort, pictures: true });
  await reach(first.game, 'Intro');
  // Three taps on next and one on start go through the four pages of the intro, which give the
  // reports 1_4 to 4_4.
  await tapWhenThere(first, 'buttons.play', 'intro.queue-1', 'intro.queue_yes', 'buttons.continue', 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start');
  await reach(first.game, 'Hub');
  await tapWhenThere(first, 'next-circle', 'next-circle', 'next-circle', 'next-circle');
  await find(first, 'hub.play');

  // A progress of 2 with one more pending gives the missions page something to complete at its
  // first visit.
  const mission = { id: 1, progress: 2, pendingProgress: 1, isActive: true, hasBeenCompleted: false };
  // These fields spare the test several rounds of play: a pending part brings up the upgrade, and
  // the place in the order of games makes Navigator the next one, where a new party has
  // Maintenance.
  const prepared = { _ftueCodeTutorial: true, _shipPendingBaseParts: 1, _missionProgressData: [mission], _progressThroughGameOrder: 4 };
  // The prepared fields come last in the spread and so replace what the first launch has saved.
  const party = launchKovarra({ resort, saved: { ...first.host.gameStateSave.mock.lastCall?.[1] as object, ...prepared }, pictures: true });
  const { game, raise } = party;
  await tapWhenThere(party, 'buttons.continue');
  await reach(game, 'Hub');
  await tapWhenThere(party, 'buttons.continue', 'buttons.home', 'hub.upgrade');
  await find(party, 'hub.play');
  await tapWhenThere(party, 'hub.missions', 'buttons.home', 'quit-button', 'buttons.back');
  await game.run(600);
  // The host asks to end the game, which leads to two questions. Yes to the first and no to the
  // second bring the party back to the hub, where play goes on.
  raise(OrblyAPI.gameEvents.GAME_EJECT);
  await tapWhenThere(party, 'buttons.yes', 'buttons.no', 'hub.play', 'buttons.continue');
  const briefing = await reach<NarrativeBriefingState>(game, 'NarrativeBriefing');
  briefing.narrativeText.isSkipping = true;
  await tapWhenThere(party, 'buttons.start');
  await reach(game, 'game_pipes');
  await game.run(1500);
  // Posts a time of 60 s in place of playing to the end, so the debriefing also has to be started
  // by hand. The order matters, as its reports carry this score.
  GameController.Instance.postMinigameScore('game_pipes', 60);
  game.state.start('NarrativeDebriefing');
  await reach(game, 'NarrativeDebriefing');
  await tapWhenThere(party, 'buttons.continue');
  await reach(game, 'Hub');
  // With a race scheduled the hub offers it in place of the next minigame, and its reports name
  // SpaceRace from then on.
  GameController.Instance.raceController.scheduleOnDeviceRaceFromLast(-1);
  await tapWhenThere(party, 'buttons.continue', 'buttons.home', 'hub.upgrade', 'buttons.ok');
  await find(party, 'hub.race');
  // Needs no wait of its own, as the hub has just been found ready.
  await tapOn(game, 'hub.code');
  const { codeRedeemDialog } = await reach<RedeemCodeState>(game, 'Redeem Code');
  await game.run(900);
  const [code] = codes.codes;
  // The symbols of the code serve as indexes of the buttons, which are tapped in the order of the
  // code.
  for (const symbol of code) tap(game, codeRedeemDialog!.inputArea.symbolButtons.children[symbol]);
  await tapWhenThere(party, 'buttons.next', 'buttons.home', 'hub.upgrade', 'hub.race');
  await reach(game, 'PreRace');
  // The whole list is compared, so a report that is added, dropped or moved fails the test and
  // needs its line here at the right place. Lines that begin with line.type mark a change in what
  // goes with all reports: the line turns from N/A to A once the queue is chosen, and
  // item.completed goes from 0 to 1 with the redeemed code.
  expect(heard).toEqual([
    'line.type=N/A game.allplays=0 game.progress=0_70 item.completed=0',
    'content/game/inqueue TitleScreen',
    'Play TitleScreen Play -',
    'declare QueueSelect',
    'Declare_LineA QueueSelect QueueA -',
    'Declare_Yes QueueSelect Yes QueueA',
    'line.type=A game.allplays=0 game.progress=0_70 item.completed=0',
    'cutscene/1_4 IntroCutscene1_4 cutscene=Intro',
    'cutscene/2_4 IntroCutscene2_4 cutscene=Intro',
    'cutscene/3_4 IntroCutscene3_4 cutscene=Intro',
    'cutscene/4_4 IntroCutscene4_4 cutscene=Intro',
    'hub Hub game.name.mini=Maintenance',
    'line.type=A game.allplays=0 game.progress=1_70 item.completed=0',
    'resume Resume',
    'ContinueGame Resume ContinueGame SameGroup',
    'Zentaro',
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
    'minigame/passandplay NavigatorPassAndPlay game.name.mini=Navigator game.plays=1',
    'minigame/instructions NavigatorInstructions game.name.mini=Navigator game.plays=1',
    'line.type=A game.allplays=1 game.progress=1_70 item.completed=0',
    'minigame/score NavigatorScore game.name.mini=Navigator game.plays=1 game.score=60',
    'line.type=A game.allplays=1 game.progress=3_70 item.completed=0',
    'minigame/result NavigatorResult game.name.mini=Navigator game.plays=1 game.score=60',
    'ContinueGame Result Continue Navigator game.name.mini=Navigator game.plays=1 game.score=60',
    'hub/missions Missions game.score=1',
    'hub/missions/complete MissionComplete game.score=2',
    'line.type=A game.allplays=1 game.progress=4_70 item.completed=0',
    'Continue MissionComplete Continue - game.score=2',
    'Back Missions Back - game.score=2',
    'hub/shipupgrade ShipUpgrade',
    'Upgrade Hub Upgrade -',
    'hub/shipupgrade/animation ShipUpgradeAnimation cutscene=UpgradeShip',
    'redeem/reminder RedeemReminder',
    'hub Hub game.name.mini=SpaceRace',
    'Redeem Hub Redeem - game.name.mini=SpaceRace',
    'redeem Redeem',
    `CodeValid Redeem CodeValid - item.id=${code}`,
    'line.type=A game.allplays=1 game.progress=5_70 item.completed=1',
    `redeem/success RedeemSuccess item.id=${code}`,
    'hub/missions Missions game.score=2',
    'Back Missions Back - game.score=2',
    'hub/shipupgrade ShipUpgrade',
    'Upgrade Hub Upgrade -',
    'hub/shipupgrade/animation ShipUpgradeAnimation cutscene=UpgradeShip',
    'hub Hub game.name.mini=SpaceRace',
    'Installation_Trigger Installation Trigger SpaceRace installation.name=SpaceRace',
    'Installation_Trigger Installation Trigger SpaceRace installation.name=SpaceRace game.plays=1',
    'Installation_GameInterruption Installation GameInterruption SpaceRace installation.name=SpaceRace game.plays=1',
    'minigame/racestarting SpaceRaceStarting installation.name=SpaceRace game.plays=1',
  ]);
});
