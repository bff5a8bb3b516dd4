/*
 * Plays whole visits from the hub to the goodbye and compares what the host is told along the way.
 * goOn() launches a saved game and returns helpers that press, skip and collect reports; the tests
 * chain them in the order a party would. Since heard() gives what came since its last call, an
 * expected list covers the steps just before it. The last two tests feed one ride's save into the
 * next through rideAgain().
 */
import { expect, it, vi } from 'vitest';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { move, press as putDown, release, tap } from 'engine/testingInput';
import config from 'games/brackwell_mania/assets/json/config.json' with { type: 'json' };
import { GameController } from 'games/brackwell_mania/logic/GameController';
import type { PosterGameState } from 'games/brackwell_mania/minigame/poster/PosterGameState';
import type { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { launchToys, onScreen, reach, reportsOf, tapOn, type Launch } from 'games/brackwell_mania/testing';

const MINUTE = 60_000;

interface Visit extends Launch {
  controller: GameController;
  find(name: string | RegExp): Promise<void>;
  /** Presses one after the other, each as soon as it counts. */
  press(...names: (string | RegExp)[]): Promise<void>;
  /** Goes into the game to which the hub leads. */
  play(): Promise<void>;
  /** Hears the first line of that many scenes. */
  skip(scenes?: number): Promise<void>;
  /** What the host was told since the last call, with the fields that only some reports have. Progress stands where it has changed. */
  heard(): string[];
}

/** A party goes on with its visit. Its games are over at once, with ten points or so. */
async function goOn(settings: object, { saved, ...options }: LaunchOptions): Promise<Visit> {
  // Nobody waits for letters.
  vi.spyOn(PromiseUtil, 'realTime').mockResolvedValue();
  // Settings are spread after the imported config and skipGames, and saved fields after the
  // defaults, so a test can override either.
  const launched = launchToys({
    state: 'Hub', pictures: true, files: { 'config.json': JSON.stringify({ ...config, skipGames: true, ...settings }) },
    saved: { _sessionStarted: true, _ftueCompleted: true, _playerNames: ['Ada', 'Bo'], ...saved }, ...options,
  });
  const { game } = launched;
  // Each attempt advances the game by 50 ms and throws while the name isn't on screen, which makes
  // waitFor try again. The 20 seconds are real time, not game time.
  const find = (name: string | RegExp): Promise<void> => vi.waitFor(async () => {
    await game.run(50);
    expect(onScreen(game, name), `${name} in ${game.state.currentKey}`).toBeDefined();
  }, { timeout: 20_000, interval: 0 });
  const press = async (...names: (string | RegExp)[]): Promise<void> => {
    for (const name of names) {
      await find(name);
      // Two seconds of game time between sight and tap let the button become ready, as some ignore
      // early presses.
      await game.run(2000);
      await tapOn(game, name, 300);
    }
  };
  // No game is named here: the hub decides which title comes up, and the reports show which it
  // was.
  const play = async (): Promise<void> => {
    await game.run(1500);
    tap(game, { x: 540, y: 900 });
    await reach(game, 'MinigameTitle');
    await press('common.play');
  };
  const skip = async (scenes = 1): Promise<void> => {
    for (let scene = 0; scene < scenes; scene++) {
      const screen = await reach<CutSceneState>(game, 'Cutscene');
      // The scene is skipped once skipPrompt is set, not before. Waiting for its shutdown keeps
      // the next round from meeting the same scene again.
      while (!screen.skipPrompt) await game.run(50);
      screen.skip();
      while (!screen.isShutdown) await game.run(50);
    }
  };
  // The last plays and progress printed. It lives outside heard(), so a list may begin with a
  // report that shows no progress because nothing has changed.
  let progress = '';
  const heard = (): string[] => reportsOf(launched).map(({ name, fields }) => {
    // The two progress fields are taken out, and the others are shortened to the last part of
    // their key: game.name.mini becomes mini=, game.score.total becomes total=. Reports without
    // game.allplays neither print progress nor change what is remembered.
    const { 'game.allplays': plays, 'game.progress': nodes, ...own } = fields;
    const now = `all=${plays} progress=${nodes}`;
    const isNews = plays !== undefined && now !== progress;
    if (isNews) progress = now;
    return [name, ...Object.entries(own).map(([key, value]) => `${key.split('.').pop()}=${value}`), ...(isNews ? [now] : [])].join(' ');
  });
  // Each visit starts by answering yes to resuming; the tests take over in the hub.
  await press('resume.yes');
  await reach(game, 'Hub');
  return { ...launched, controller: GameController.Instance, find, press, play, skip, heard };
}

/**
 * level goes into both fields, so the two start out equal. Progress adds the levels up: five games
 * at 2 and two at 1 give the 12 of 12_17.
 */
const played = (gameName: string, totalScore = 0, level = 2): object => ({ gameName, level, visualLevel: level, numPlays: 1, totalScore });

it('the host hears of every step at the first resort, from game to game and past the posters to the goodbye', async () => {
  const { controller, game, heard, host, play, press, raise, skip } = await goOn({}, {
    saved: {
      _allPlays: 7, _forcedProgressionStep: 7, _forcedProgressionRound: 1, _lastPosterShown: 5,
      _minigameSaveData: [
        played('Game-corlin-lasso', 20), played('Game-porcell'), played('Game-tavvi', 101), played('Game-hurlwings'), played('Game-kommo'),
        played('Game-drawing', 0, 1), played('Game-dress-up', 0, 1),
      ],
    },
  });
  // Sets the last reminder five minutes and a millisecond back, so the next one is due without
  // running the game that long.
  const letFiveMinutesPass = (): void => void (controller.timeOfLastInstallationReminder -= 5 * MINUTE + 1);
  letFiveMinutesPass();
  // The OK closes the stage banner; the no turns the poster room down, and a reminder of the
  // footer follows.
  await press('common.ok', 'common.no', 'poster_reminder.btn_continue');
  expect(host.analyticsStateLog).toHaveBeenCalledWith('content/game/inqueue/hub', {
    'attraction.name': 'Brackwell', 'game.id': 'brackwellMania', 'game.name': 'Mirthbox', 'land.name': 'VRA', 'line.type': 'N/A', 'link.category': 'InQueue',
    'park.name': 'EMX', 'party.size': 2, 'party.visits': 0, 'primary.player': 1, 'game.allplays': 7, 'game.progress': '12_17',
  });
  expect(heard()).toEqual([
    'resume all=7 progress=12_17',
    'Continue',
    'hub',
    'declare mini=Poster plays=0 total=0',
    'Declare_No mini=Poster plays=0 total=0',
  ]);

  // The cowboy's three parts fill his quota: the villain stays away, and the playset is complete.
  await play();
  // One skip for each of his three parts, as each has its own scene.
  await skip(3);
  await press('prompt-arrow', 'common.home', 'prompt-arrow');
  // The saved 20 and the score of 70 make 90, the quota for two players. The next list then shows
  // progress 13 instead of 12.
  expect(heard()).toEqual([
    'StartGame mini=Corlin plays=0 total=20',
    'minigame/title mini=Corlin plays=0 total=20',
    'PlayMiniGame mini=Corlin plays=0 total=20',
    'minigame/cutscene/1_3 mini=Corlin plays=1 total=20 cutscene=CorlinLasso micro=Lasso all=8 progress=12_17',
    'minigame/microgame mini=Corlin plays=1 total=20 micro=Lasso',
    'minigame/microgame/score mini=Corlin plays=1 total=20 micro=Lasso score=50',
    'end of Mirthbox:Micro:CorlinLasso',
    'minigame/cutscene/1_2 mini=Corlin plays=1 total=0 cutscene=CorlinBalance micro=Balance',
    'minigame/microgame mini=Corlin plays=1 total=0 micro=Balance',
    'minigame/microgame/score mini=Corlin plays=1 total=0 micro=Balance score=5',
    'end of Mirthbox:Micro:CorlinBalance',
    'minigame/cutscene/1_2 mini=Corlin plays=1 total=0 cutscene=CorlinToss micro=Toss',
    'minigame/microgame mini=Corlin plays=1 total=0 micro=Toss',
    'minigame/microgame/score mini=Corlin plays=1 total=0 micro=Toss score=20',
    'end of Mirthbox:Micro:CorlinToss',
    'end of Mirthbox:Mini:Corlin',
    'minigame/result mini=Corlin plays=1 total=90 score=70',
    'ContinueGame mini=Corlin plays=1 total=90 score=70',
    'hub',
  ]);

  // A play, a replay and the way home: the third skip passes the theft scene that HOME leads to.
  // ContinueGame is reported after that scene, still with the total of 20.
  await play();
  await skip();
  await press('common.replay');
  await skip();
  await press('common.home');
  await skip();
  await press('common.home');
  expect(heard()).toEqual([
    'StartGame mini=Porcell plays=0 total=0 all=8 progress=13_17',
    'minigame/title mini=Porcell plays=0 total=0',
    'PlayMiniGame mini=Porcell plays=0 total=0',
    'minigame/cutscene/1_2 mini=Porcell plays=1 total=0 cutscene=Porcell all=9 progress=13_17',
    'minigame mini=Porcell plays=1 total=0',
    'end of Mirthbox:Mini:Porcell',
    'minigame/result mini=Porcell plays=1 total=10 score=10',
    'PlayAgain mini=Porcell plays=1 total=10 score=10',
    'minigame/cutscene/1_2 mini=Porcell plays=2 total=10 cutscene=Porcell all=10 progress=13_17',
    'minigame mini=Porcell plays=2 total=10',
    'end of Mirthbox:Mini:Porcell',
    'minigame/result mini=Porcell plays=2 total=20 score=10',
    'minigame/cutscene/1_2 mini=Porcell plays=2 total=20 cutscene=GrubbetRobsPorcell score=10',
    'ContinueGame mini=Porcell plays=2 total=20 score=10',
  ]);

  // Above the quota there are no thefts either.
  await play();
  await skip();
  // Made due during the game, so that the hub asks for the poster room on the return.
  letFiveMinutesPass();
  await press('common.finish', 'common.home', 'prompt-arrow', 'common.yes');
  await skip();
  // askForPosterRoom() stores the answer in this field, so the yes is what sets it.
  expect(controller.state.hasEnteredPosterRoom).toBe(true);
  expect(heard()).toEqual([
    'hub',
    'StartGame mini=Tavvi plays=0 total=101',
    'minigame/title mini=Tavvi plays=0 total=101',
    'PlayMiniGame mini=Tavvi plays=0 total=101',
    'minigame/cutscene/1_2 mini=Tavvi plays=1 total=101 cutscene=Tavvi all=11 progress=13_17',
    'minigame mini=Tavvi plays=1 total=101',
    'minigame/score mini=Tavvi plays=1 total=101 score=20',
    'end of Mirthbox:Mini:Tavvi',
    'minigame/result mini=Tavvi plays=1 total=121 score=20',
    'ContinueGame mini=Tavvi plays=1 total=121 score=20',
    'hub',
    'declare mini=Poster plays=0 total=0 all=11 progress=14_17',
    'Declare_Yes mini=Poster plays=0 total=0',
    'minigame/cutscene/1_2 mini=Poster plays=0 total=0 cutscene=PosterIntro',
  ]);

  const gallery = await reach<PosterGameState>(game, 'Poster');
  await press('common.play');
  await game.run(1500);
  const { draggableItems, solvedItems } = gallery.currentPoster!;
  // Every piece is dragged from where it lies to the solved piece with its id, and the 600 ms let
  // one settle before the next is picked up.
  for (const { id, worldPosition: from } of draggableItems) {
    const to = solvedItems[id].worldPosition;
    putDown(game, from.x, from.y);
    move(game, to.x, to.y);
    release(game, to.x, to.y);
    await game.run(600);
  }
  await game.run(4000);
  // Bracket access also reaches a private member, which a dot wouldn't compile for.
  tap(game, gallery['rightArrow']);
  await press('poster.finale', 'common.no', 'poster.finale', 'common.yes', 'camera_permission_dialog.title', 'poster_inst.btn_fire');
  // The test raises the success event itself, under the controller's default effect name, and the
  // story goes on.
  raise(OrblyAPI.KBeacon.events.SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS, { experienceName: controller.showEffectController.defaultShowEffectName ?? '' });
  await press('prompt-arrow');
  await skip();
  // The solved poster counts as a play, which takes the plays from 11 to 12 without moving the
  // progress of 14.
  expect(heard()).toEqual([
    'Mirthbox:Mini:Poster mini=Poster plays=0 total=0',
    'minigame/title/6_7 mini=Poster plays=0 total=0 micro=Travel',
    'PlayMicroGame mini=Poster plays=0 total=0 micro=Travel',
    'Mirthbox:Micro:PosterTravel mini=Poster plays=0 total=0 micro=Travel',
    'minigame/microgame mini=Poster plays=0 total=0 micro=Travel',
    'end of Mirthbox:Micro:PosterTravel',
    'minigame/title/7_7 mini=Poster plays=0 total=1 micro=Volcano all=12 progress=14_17',
    'declare mini=Poster plays=0 total=1 name=Poster',
    'Declare_No mini=Poster plays=0 total=1 name=Poster',
    'declare mini=Poster plays=0 total=1 name=Poster',
    'Declare_Yes mini=Poster plays=0 total=1 name=Poster',
    'Mirthbox:Installation:PosterTrigger mini=Poster plays=0 total=1 name=Poster',
    'Mirthbox:Installation:Poster mini=Poster plays=0 total=1 name=Poster',
    'PlayMicroGame mini=Poster plays=0 total=1',
    'installation/watch mini=Poster plays=0 total=1 name=Poster',
    'installation/trigger mini=Poster plays=0 total=1 name=Poster',
    'Installation_Trigger mini=Poster plays=0 total=1 name=Poster',
    'Installation_Result mini=Poster plays=0 total=1 name=Poster trigger=1',
    'installation/animation mini=Poster plays=0 total=1 name=Poster',
    'end of Mirthbox:Installation:Poster',
    'Installation_End mini=Poster plays=0 total=1 name=Poster',
    'end of Mirthbox:Installation:PosterTrigger',
    'Installation_End mini=Poster plays=0 total=1 name=Poster',
    'installation/cutscene/1_4 mini=Poster plays=0 total=1 cutscene=GrubbetCaught name=Poster',
  ]);

  // One arrow for each of Corlin's two lines in leaveQueue().
  await press('prompt-arrow', 'prompt-arrow');
  await skip();
  await press('close-game-btn');
  // leaveQueue() ends the visit between those lines, so the outro already reports 0 plays and a
  // progress of 0.
  expect(heard()).toEqual([
    'hub',
    'Exit',
    'outro/cutscene/1_3 cutscene=Outro all=0 progress=0_17',
    'outro/loadinstructions/1_1',
    'end of Mirthbox',
    'Exit',
  ]);
  // The list holds calls in order, not distinct names, which is why SnoutedOut stands there twice.
  expect(host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id).replace('brackwellManiaEMX-brackwell', ''))).toEqual([
    'YeeHaw', 'SnoutedOut', 'SnoutedOut', 'Extravaganza',
  ]);
});

it('at the second resort the last box opens, and the party says when it has reached the end of the queue', async () => {
  const { controller, find, heard, host, play, press, raise, skip } = await goOn({ useTVQExitBeacon: true }, {
    resort: 'tollinWorld',
    party: ['Ada'],
    saved: {
      _playerNames: ['Ada'], _allPlays: 6, _forcedProgressionStep: 6,
      _minigameSaveData: [
        played('Game-corlin-lasso', 45), played('Game-porcell', 15), played('Game-tavvi', 50), played('Game-hurlwings', 6), played('Game-kommo', 15),
        played('Game-drawing', 3, 1),
      ],
    },
  });
  await press('common.ok');
  expect(host.analyticsStateLog.mock.lastCall?.[1]).toMatchObject({ 'land.name': 'YL', 'park.name': 'TVQ', 'party.size': 1 });
  await play();
  await skip();
  // Half an hour and a millisecond back, so that the question about the end of the queue is due
  // once the party is home.
  controller.timeOfLastExitReminder -= 30 * MINUTE + 1;
  await press('common.home', 'common.ok', 'outro_confirm_dialog.no');
  await find('objectives.finished');
  // A first no ends confirmExit() without its second question, so there is a single declare before
  // Exit_Cancel.
  expect(heard()).toEqual([
    'resume all=6 progress=11_17',
    'Continue',
    'hub',
    'PlayMiniGame mini=Grumbo plays=0 total=0 all=6 progress=12_17',
    'minigame/title mini=Grumbo plays=0 total=0',
    'PlayMiniGame mini=Grumbo plays=0 total=0',
    'minigame/cutscene/1_2 mini=Grumbo plays=1 total=0 cutscene=Grumbo all=7 progress=12_17',
    'Mirthbox:Mini:Grumbo mini=Grumbo plays=1 total=0',
    'end of Mirthbox:Mini:Grumbo',
    'minigame/result mini=Grumbo plays=1 total=6 score=6',
    'ContinueGame mini=Grumbo plays=1 total=6 score=6',
    'hub',
    'Exit',
    'declare',
    'Declare_No',
    'Exit_Cancel',
  ]);

  // The eject event brings the same question up again, and two yeses give two declares.
  raise(OrblyAPI.gameEvents.GAME_EJECT);
  await press('outro_confirm_dialog.yes', 'installation_confirm_dialog.yes', 'prompt-arrow', 'prompt-arrow');
  await skip();
  await press('close-game-btn');
  // Without an installation leaveQueue() picks the outro with Grubbet, here 1_7 instead of the 1_3
  // of the other visits.
  expect(heard()).toEqual([
    'Exit',
    'declare',
    'Declare_Yes',
    'declare',
    'Declare_Yes',
    'Exit_Confirm',
    'outro/cutscene/1_7 cutscene=Outro all=0 progress=0_17',
    'outro/loadinstructions/1_1',
    'end of Mirthbox',
    'Exit',
  ]);
  expect(host.grantAchievementToPlayers.mock.calls).toEqual(['Unboxed', 'Extravaganza'].map((name) => [`brackwellManiaTVQ-brackwell${name}`, ['Ada'], true]));
  // The visit was ended in the state, not just left: no session is open and no plays remain.
  expect([host.closeGame.mock.calls.length, controller.state.sessionStarted, controller.state.totalNumPlays]).toEqual([1, false, 0]);
});

it('where the second resort\'s jail is open, the party says goodbye after it', async () => {
  const { heard, press, skip } = await goOn({ useTVQInstallation: true }, {
    resort: 'tollinWorld', saved: { _forcedProgressionStep: 1, _minigameSaveData: [played('Game-corlin-lasso')] },
  });
  // The jail asks twice before its scene; after that scene the hub goes on to the goodbye without
  // another question.
  await press('common.ok', 'jail-icon', 'common.yes', 'installation_confirm_dialog.yes');
  await skip();
  await press('prompt-arrow', 'prompt-arrow');
  await skip();
  await press('close-game-btn');
  expect(heard()).toEqual([
    'resume all=0 progress=2_17',
    'Continue',
    'hub',
    'installation/cutscene/1_4 mini=Poster plays=0 total=0 cutscene=GrubbetCaught name=Poster',
    'hub',
    'Exit',
    'outro/cutscene/1_3 cutscene=Outro all=0 progress=0_17',
    'outro/loadinstructions/1_1',
    'end of Mirthbox',
    'Exit',
  ]);
});

/** Goes on with a game each time, half an hour, a day and a year after it was pocketed, and gives what is stored then. */
async function rideAgain(saved: object, ride: (saved: object) => Promise<Visit>): Promise<void> {
  // Taken before the spy replaces it; a mock that called Date.now() would call itself without end.
  const { now } = Date;
  let later = 0;
  vi.spyOn(Date, 'now').mockImplementation(() => now() + later);
  // The gaps add up: later stands at 0, 30, 1470 and 527,070 minutes in turn, and from the second
  // ride on each starts from the save of the one before.
  for (const minutes of [0, 30, 24 * 60, 365 * 24 * 60]) {
    later += minutes * MINUTE;
    const { host } = await ride(saved);
    // The round trip through JSON copies the save, so the finished ride can't change what the next
    // one starts from.
    saved = JSON.parse(JSON.stringify(host.gameStateSave.mock.lastCall?.[1])) as object;
    expect(saved).toMatchObject({ _exitTriggered: true });
  }
}

it('who boards at the goodbye catches the villain again on each ride', async () => {
  const saved = { _lastPosterShown: 6, _forcedProgressionStep: 1, _minigameSaveData: [played('Game-corlin-lasso')] };
  await rideAgain(saved, async (stored) => {
    const visit = await goOn({}, { saved: stored });
    const { controller, find, press, raise, skip } = visit;
    await press('common.ok', 'poster-icon', 'common.yes');
    await skip();
    await press('poster.finale', 'common.yes', 'camera_permission_dialog.title', 'poster_inst.btn_fire');
    raise(OrblyAPI.KBeacon.events.SHOW_CONTROL_EFFECT_TRIGGER_SUCCESS, { experienceName: controller.showEffectController.defaultShowEffectName ?? '' });
    await press('prompt-arrow');
    await skip();
    // The visit stops at the thanks, with no tap to go on, so the save still holds an unfinished
    // goodbye.
    await find(/^Thanks for helping/);
    return visit;
  });
});

it('who boards after the end of the queue plays on the next ride, unasked until it ends', async () => {
  const saved = { _forcedProgressionStep: 1, _minigameSaveData: [played('Game-corlin-lasso')] };
  await rideAgain(saved, async (stored) => {
    const visit = await goOn({ useTVQExitBeacon: true }, { saved: stored, resort: 'tollinWorld' });
    const { find, press, raise } = visit;
    await press('common.ok');
    await find('prompt-arrow');
    // The question is found but not answered, so the party has neither left nor stayed when the
    // ride ends.
    raise(OrblyAPI.gameEvents.GAME_EJECT);
    await find('outro_confirm_dialog.title');
    return visit;
  });
});
