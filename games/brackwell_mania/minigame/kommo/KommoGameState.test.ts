/*
 * Plays the supply drop through a launched game, with taps and simulated time, and checks scores,
 * texts, sounds and positions. A shared opener starts the state and adds helpers that press a
 * walkie-talkie or tap through the pass screens until a condition holds. Several tests write the
 * remaining time or the score directly to reach the end of a turn quickly. Saved data with an
 * earlier play skips the tutorial.
 */
import { expect, it, vi } from 'vitest';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import { tap } from 'engine/testingInput';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { type Direction, DIRECTIONS, OPPOSITE, type Place } from 'games/brackwell_mania/minigame/kommo/DropZoneLocation';
import type { KommoGameState } from 'games/brackwell_mania/minigame/kommo/KommoGameState';
import { StateNames } from 'games/brackwell_mania/StateNames';
import { launchToys, onScreen, reach, type Launch } from 'games/brackwell_mania/testing';

const KEY = StateNames.GAME_KOMMO;
/**
 * One earlier play is enough for init to take the tutorial as done.
 */
const PLAYED = { _minigameSaveData: [{ gameName: KEY, numPlays: 1 }] };

interface Play extends Launch {
  drop: KommoGameState;
  /** Taps the walkie-talkie that says so, and lets time pass. */
  send(direction: Direction, thenMs: number): Promise<void>;
  /** Both players confirm what they read, until it is so. */
  until(isSo: () => boolean): Promise<void>;
}

async function open(options: LaunchOptions = {}): Promise<Play> {
  const launched = launchToys({ state: KEY, pictures: true, ...options });
  const { game } = launched;
  const drop = await reach<KommoGameState>(game, KEY);
  const send = async (direction: Direction, thenMs: number): Promise<void> => {
    // Looked up by what it says now, not by its corner, so this still works after the buttons have
    // been dealt anew.
    const radio = drop.walkieTalkieButtons.find(({ directionButton }) => directionButton.direction === direction);
    if (radio) tap(game, radio.directionButton);
    await game.run(thenMs);
  };
  const until = async (isSo: () => boolean): Promise<void> => {
    // Gives up after about 20 seconds of game time, so a condition that never comes fails with an
    // error instead of hanging.
    for (let ms = 0; !isSo(); ms += 100) {
      if (ms > 20_000) throw new Error('It never came to that');
      // The heights of the top and the bottom player's buttons, the same shares as topButtonPos
      // and bottomButtonPos.
      for (const y of [0.075, 0.825]) tap(game, { x: game.width / 2, y: y * game.height });
      await game.run(100);
    }
  };
  return { ...launched, drop, send, until };
}

it('teaches the way to three crates, each until it is caught', async () => {
  const { game, drop, send, until } = await open();
  await until(() => !!onScreen(game, 'kommo.press'));
  // The second crate is on its way while the first one's cross still goes.
  await game.run(5600);
  const zone = drop.dropZones.get('UP');
  expect([drop.totalScore, !!onScreen(game, 'kommo.press'), zone?.active, !!zone && Reflect.get(zone, 'crate').visible]).toEqual([0, true, true, true]);
  // The tutorial waits for UP and the turn hasn't started, so this press moves nobody.
  await send('LEFT', 1000);
  expect(drop.currentKommoLocation).toBe('MIDDLE');
  await send('UP', 1500);
  expect([drop.currentKommoLocation, drop.totalScore]).toEqual(['UP', 1]);
  // From UP, DOWN leads back to the middle and LEFT to the second crate; the first RIGHT leads
  // back again and the second one to the third crate.
  for (const direction of ['DOWN', 'LEFT', 'RIGHT', 'RIGHT'] as const) await send(direction, 1500);
  expect([drop.currentKommoLocation, drop.totalScore, drop.gameStarted, drop.hasPlayedTutorial]).toEqual(['RIGHT', 3, true, true]);
  expect(onScreen(game, 'kommo.press')).toBeUndefined();
});

it('tells whoever is ready for whom the phone waits', async () => {
  const { game, drop } = await open({ saved: PLAYED });
  // The first name of a pair plays at the bottom end, the second at the top.
  const [[bottom, top]] = drop.players.map((pair) => pair.map(({ name }) => name.toUpperCase()));
  const texts = (): string[] => ['topEnd', 'bottomEnd'].map((end) => Reflect.get(drop, end).bar.instructionText.text);
  const [topButton, bottomButton] = [0.075, 0.825].map((y) => ({ x: game.width / 2, y: y * game.height }));
  await game.run(2800);
  expect(texts()).toEqual([`PASS TO ${top}`, `PASS TO ${bottom}`]);
  expect(onScreen(game, 'face-to-face')).toBeDefined();
  tap(game, topButton);
  tap(game, bottomButton);
  await game.run(3300);
  expect([!!onScreen(game, 'face-to-face'), !!onScreen(game, 'tutorial-kommo')]).toEqual([false, true]);
  tap(game, topButton);
  await game.run(100);
  // The ends confirm 100 ms apart, and a single frame later both must show that they wait.
  tap(game, bottomButton);
  await game.run(16);
  expect(texts()).toEqual([`WAITING FOR ${bottom}`, `WAITING FOR ${top}`]);
  // The footer asks nothing over a turn that begins.
  tap(game, { x: game.width / 2, y: 0.95 * game.height });
  await game.run(1000);
  expect(onScreen(game, 'minigame_exit_confirm_dialog.yes')).toBeUndefined();
});

it('a party that leaves just after READY causes no page error', async () => {
  const errors = vi.fn();
  process.on('unhandledRejection', errors);
  const { game, drop, until } = await open({ saved: PLAYED });
  // Private members are reached by their names in brackets, which TypeScript lets through.
  await until(() => drop['topEnd'].bar.instructionText.text.startsWith('WAITING'));
  // Starting the same state again shuts the running one down while its sequence is still waiting
  // for something.
  game.state.start(KEY);
  await game.run(100);
  process.off('unhandledRejection', errors);
  expect(errors).not.toHaveBeenCalled();
});

it('catches what comes down where the soldier stands, and only that', async () => {
  const { game, drop, send, until } = await open({ saved: PLAYED });
  const sounds = vi.spyOn(game.sound, 'play');
  await game.run(400);
  await send('UP', 100);
  expect(sounds, 'behind the curtain').not.toHaveBeenCalled();
  await until(() => drop.gameStarted);
  // A turn starts its first drop in the same go as it sets gameStarted, so a zone is busy by now.
  const [zone] = [...drop.dropZones.values()].filter(({ active }) => active);
  const others = (['UP', 'DOWN', 'LEFT', 'RIGHT'] as const).filter((direction) => direction !== zone.location);
  // The first press sends him; until he has come, no other counts.
  await send(zone.location, 100);
  await send(others[0], 50);
  // No location and a set destination mean that he is walking; the second press has changed
  // neither.
  expect([drop.currentKommoLocation, drop.currentTargetDestination]).toEqual([undefined, zone.location]);
  await game.run(1000);
  // His arrival cuts the countdown short, so the crate is down long before its time. One finished
  // drop has also shortened the wait to 4500.
  expect([drop.turnScore, drop.currentTimeBetweenDropsMs, drop.currentKommoLocation]).toEqual([1, 4500, zone.location]);
  // A score of two digits fits between the walkie-talkies.
  drop.setTurnScore(10);
  const radios = drop.walkieTalkieButtons.map(({ walkieTalkieImage }) => walkieTalkieImage.worldBounds);
  // The top score is turned round and grows to the left, towards the first walkie-talkie; the
  // bottom one grows to the right, towards the third.
  const { left } = drop['scoreTextTop'].worldBounds;
  expect([left > radios[0].right, drop['scoreTextBottom'].worldBounds.right < radios[2].left]).toEqual([true, true]);
  drop.setTurnScore(1);
  // He stays, and no crate comes to him.
  await game.run(15_000);
  expect([drop.turnScore, drop.totalScore]).toEqual([1, 1]);
  // Missed crates shorten the wait as well, though the score stays at 1.
  expect(drop.currentTimeBetweenDropsMs).toBeLessThan(4500);
});

it('sends him to a zone and back to the middle only, and no crate to where he is or goes', async () => {
  const { game, drop, send, until } = await open({ saved: { ...PLAYED, _forcedProgressionRound: 1 } });
  await until(() => drop.gameStarted);
  // Sixty turns of 54 steps at 16 ms make 51,840 ms, so the clock can't run out on the way.
  drop.timeRemainingMs = 90_000;
  const zones = [...drop.dropZones.values()];
  let busy = zones.filter(({ active }) => active);
  for (let turn = 0; turn < 60; turn++) {
    const from = drop.currentKommoLocation as Place;
    // A fixed sequence, so that a failure can be repeated. Each four turns press all four
    // directions, and the next four start one further on: indexes 0, 3, 2, 1, then 1, 0, 3, 2.
    const direction = DIRECTIONS[(turn * 7 + (turn >> 2)) % 4];
    await send(direction, 0);
    for (let step = 0; step < 54; step++) {
      await game.run(16);
      const now = zones.filter(({ active }) => active);
      // Just the zones that became busy in this step count, since he may well walk to one that was
      // busy before.
      const places = now.filter((zone) => !busy.includes(zone)).map(({ location }) => location);
      expect(places).not.toContain(drop.currentKommoLocation ?? drop.currentTargetDestination);
      expect(now.length).toBeLessThanOrEqual(2);
      busy = now;
    }
    // From LEFT, RIGHT leads to the middle, while UP, DOWN and LEFT leave him where he is.
    const way = from === 'MIDDLE' ? direction : OPPOSITE[from] === direction ? 'MIDDLE' : from;
    // The first two entries always match; they are there to show the move when the third one
    // fails.
    expect([from, direction, drop.currentKommoLocation]).toEqual([from, direction, way]);
  }
});

it('counts a crate that falls onto him as the time runs out', async () => {
  const { game, drop, send, until } = await open({ saved: PLAYED });
  await until(() => drop.gameStarted);
  const [zone] = [...drop.dropZones.values()].filter(({ active }) => active);
  await send(zone.location, 0);
  while (!zone.isFalling) await game.run(17);
  // Set during the fall of 200 ms, so the turn is over before the crate lands.
  drop.timeRemainingMs = 10;
  await game.run(700);
  expect([drop.turnScore, !!onScreen(game, "TIME'S UP!\n1 CRATE SECURED")]).toEqual([1, true]);
});

it('late crates are heard, too, behind the curtain', async () => {
  const { game, drop, until } = await open({ party: ['Ada', 'Bo', 'Cleo'], saved: PLAYED });
  await until(() => drop.gameStarted);
  drop.timeRemainingMs = 10;
  await game.run(100);
  const sounds = vi.spyOn(game.sound, 'play');
  await game.run(8000);
  // The result sounds at the landing, after 200 ms, and the thud 250 ms after the fall began,
  // hence this order. He stood in the middle, so no walk home is heard.
  expect([[...drop.dropZones.values()].some(({ active }) => active), sounds.mock.calls]).toEqual([false, [['tick-incorrect'], ['crate-fall-correct']]]);
});

it('ends a walk with the turn, and the last turn without a way out before its score is posted', async () => {
  const { game, host, drop, send, until } = await open({ saved: PLAYED });
  await until(() => drop.gameStarted);
  expect(drop.players).toHaveLength(1);
  // Written directly, as this turn catches nothing: whatever is posted at the end must be this
  // total.
  drop.totalScore = 16;
  drop.timeRemainingMs = 250;
  await send('DOWN', 300);
  expect([drop.gameStarted, drop.currentTargetDestination]).toEqual([false, 'MIDDLE']);
  const heights = [];
  for (let step = 0; step < 60; step++) {
    await game.run(17);
    heights.push(Math.round(Reflect.get(drop, 'kommo').y));
  }
  // Downwards is a larger y, so the way home from below must never increase. The sorted copy has
  // the largest first, and any step back down would break the match.
  expect(heights).toEqual([...heights].sort((a, b) => b - a));
  expect([drop.currentKommoLocation, heights.at(-1)]).toEqual(['MIDDLE', 0.45 * game.height]);
  await game.run(500);
  expect([!!onScreen(game, /^TIME'S UP!\n0 CRATES/), !!onScreen(game, 'poster-icon')]).toEqual([true, false]);
  await reach(game, StateNames.RESULTS);
  expect(GameController.Instance.currentGameScore).toBe(16);
  expect(host.grantAchievementToPlayers.mock.calls.map(([id]) => String(id))).toEqual([expect.stringContaining('brackwellInCharge')]);
  expect(host.analyticsStateLog.mock.calls.map(([path]) => String(path).replace('content/game/inqueue/minigame', ''))).toEqual(['', '/passandplay', '/instructions']);
  expect(host.analyticsTimedActionStart.mock.calls.at(-1)?.[0]).toBe('Mirthbox:Mini:Kommo');
});

it('everybody plays twice, each pair with a turn of its own; later the buttons change hands', async () => {
  const { drop, game, send, until } = await open({ party: ['Ada', 'Bo', 'Cleo'], saved: { ...PLAYED, _forcedProgressionRound: 2 } });
  const names = drop.players.map((pair) => pair.map(({ name }) => name));
  expect(names.flat().sort()).toEqual(['Ada', 'Ada', 'Bo', 'Bo', 'Cleo', 'Cleo']);
  // Whoever stays on for the next round keeps the same end.
  expect([names[0][0] === names[1][0], names[1][1] === names[2][1]]).toEqual([true, true]);
  await until(() => drop.gameStarted);
  const isVertical = drop.walkieTalkieButtons.map(({ directionButton: { direction } }) => direction === 'UP' || direction === 'DOWN');
  // Each player holds one button of either kind, and the four together cover all directions.
  expect([isVertical[0] !== isVertical[1], isVertical[2] !== isVertical[3], new Set(drop.directions).size]).toEqual([true, true, 4]);
  // Each arrow points where it sends him, whichever corner it is in.
  const ways = drop.walkieTalkieButtons.map(({ directionButton }) => {
    const arrow = Reflect.get(directionButton, 'arrow');
    // Two points on the arrow's own axis, the second one 10 above the first. Turned into screen
    // positions they include each mirroring and rotation, so the longer side of the difference
    // tells where the arrow really points.
    const [foot, tip] = [0, -10].map((y) => arrow.toWorld({ x: 0, y }));
    return Math.abs(tip.x - foot.x) > Math.abs(tip.y - foot.y) ? (tip.x > foot.x ? 'RIGHT' : 'LEFT') : (tip.y > foot.y ? 'DOWN' : 'UP');
  });
  expect(ways).toEqual(drop.directions);

  // The next turn has to clear this score, which the check further down relies on.
  drop.setTurnScore(4);
  drop.timeRemainingMs = 10;
  await game.run(6000);
  expect(names[1].map((name) => !!onScreen(game, `PASS TO ${name.toUpperCase()}`))).toEqual([true, true]);
  await until(() => drop.gameStarted);
  expect([drop.turnScore, Math.round(drop.timeRemainingMs / 1000)]).toEqual([0, 30]);
  await send('UP', 1000);
  expect(drop.currentKommoLocation).toBe('UP');
});

it('who is alone plays both ends', async () => {
  // A single name fills both places of the one pair, so the helper's taps at the two ends confirm
  // for the same person.
  const { game, drop, until } = await open({ party: ['Ada'], saved: PLAYED });
  await until(() => drop.gameStarted);
  drop.totalScore = 3;
  drop.timeRemainingMs = 10;
  await reach(game, StateNames.RESULTS);
  expect(GameController.Instance.currentGameScore).toBe(3);
});
