/*
 * Plays the relay through its screens, with time moved on by `game.run` and taps aimed at what is
 * shown. `openRepair` starts a repair at its get-ready dialog and `beginPlay` takes it on to the
 * moment the clock starts; the tests then check limits, texts, reports and counts. Three groups
 * look at the order of players and repairs, at one turn, and at a race that breaks in, and a last
 * test at the timed dialog alone.
 */
import { describe, expect, it, vi } from 'vitest';
import { TimedSpaceDialog } from 'games/kovarra/component/dialog/TimedSpaceDialog';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RelayGameLogic } from 'games/kovarra/minigame/relay/RelayGameLogic';
import type { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { launchKovarra, onScreen, reach, seatParty, tapOn, type Launch } from 'games/kovarra/testing';

interface Turn extends Launch {
  screen: RelayGameState;
  relay: RelayGameLogic;
}

/** A repair whose get-ready dialog has just begun to come in. */
async function openRepair(options: { repair?: string; plays?: number; party?: string[] } = {}): Promise<Turn> {
  const { repair = 'switches', plays = 0, party = ['Ada', 'Ben'] } = options;
  // Drops the singleton, so that counts, clock and players of an earlier test do not reach this
  // one.
  Reflect.set(RelayGameLogic, 'instance', undefined);
  const key = `game_relay_${repair}`;
  const launched = launchKovarra({ state: key, pictures: true, party, saved: { _minigamePlays: { game_relay: plays } } });
  const screen = await reach<RelayGameState>(launched.game, key);
  return { ...launched, screen, relay: RelayGameLogic.Instance };
}

async function beginPlay({ game, screen }: Turn): Promise<void> {
  await game.run(1100);
  await tapOn(game, 'relay.button_ready');
  // Small steps, so that no more than about 50 ms of play have passed on return.
  while (screen.isPassAndPlay) await game.run(50);
}

const announceRace = (): void => GameController.Instance.raceController.transitionToRaceSignal.dispatch();

describe('the relay', () => {
  it.each([[1, 60], [2, 60], [3, 75], [4, 75], [5, 90], [6, 60]])('gives a party of %i %i seconds', async (size, seconds) => {
    const { controller } = await seatParty({}, Array.from({ length: size }, (_, index) => `P${index}`));
    const relay = RelayGameLogic.Instance;
    relay.init();
    expect(relay.globalTimeRemaining).toBe(seconds * 1000);
    // `players` holds indices into the party in some order, so sorted they must give 0, 1, 2 and
    // so on, with nobody missing or there twice.
    expect([...relay.players].sort()).toEqual(controller.players.map((_, index) => index));
  });

  it('gives nobody a repair again before he has had all four, also in the next relay', async () => {
    await seatParty({}, ['Ada', 'Ben']);
    const relay = RelayGameLogic.Instance;
    const had = new Map<string, string[]>();
    // Two relays of 3 and 5 turns make 8, enough for both players to have four. The `init` between
    // them must not forget what each has had.
    for (const turns of [3, 5]) {
      relay.init();
      for (let turn = 0; turn < turns; turn++) {
        had.set(relay.currentPlayer, [...(had.get(relay.currentPlayer) ?? []), relay.getNextState()]);
        relay.gameFailed();
      }
    }
    // The first four must differ; somebody with just three turns must have three different ones.
    for (const repairs of had.values()) expect(new Set(repairs.slice(0, 4)).size).toBe(Math.min(4, repairs.length));
    relay.globalTimeRemaining = 0;
    expect([relay.getNextState(), relay.nextPlayer]).toEqual(['game_relay_outro', '']);
  });
});

describe('a turn', () => {
  it.each([[0, 20_000], [1, 16_000], [2, 12_000], [7, 12_000]])('after %i relays takes %i ms at most', async (plays, limit) => {
    const turn = await openRepair({ plays });
    const { game, screen, relay } = turn;
    await game.run(1000);
    // A second of the get-ready dialog has cost neither clock anything.
    expect([screen.timeRemaining, relay.globalTimeRemaining]).toEqual([limit, 60_000]);
    await beginPlay(turn);
    // Half the time is a share of 0.5, between the bounds 0.33 and 0.66, hence yellow.
    await game.run(limit / 2);
    screen.refreshCountdownText();
    expect(screen.countdownText.fill).toBe(Game.FONT_COLOUR_YELLOW);
    await game.run(limit / 2 + 100);
    expect([screen.isGamePlaying, relay.numGamesPlayed, relay.numTasksComplete]).toEqual([false, 1, 0]);
    // A precision of -2 allows a difference below 50 ms, which leaves room for the length of a
    // frame.
    expect(60_000 - relay.globalTimeRemaining).toBeCloseTo(limit, -2);
    await game.run(600);
    expect(onScreen(game, /^Not fast enough (Ada|Ben)!\nPass the device to (Ada|Ben)\.$/)).toBeDefined();
    await game.run(500);
    // After a loss the first tap on the button does not leave the screen, and the second does.
    for (const isRead of [false, true]) {
      await tapOn(game, 'relay.button_done', 400);
      expect(screen.isLeaving).toBe(isRead);
    }
  });

  it('begins by itself when nobody is ready', async () => {
    const { game, screen } = await openRepair();
    // The dialog gives up waiting so that play begins between 5.4 and 5.6 seconds after it was
    // opened, its coming and going included.
    await game.run(5400);
    expect(screen.isPassAndPlay).toBe(true);
    await game.run(200);
    expect(screen.isPassAndPlay).toBe(false);
  });

  it('opens no keypad once the get-ready dialog closes', async () => {
    const { game, screen } = await openRepair();
    await game.run(1100);
    await tapOn(game, 'relay.button_ready', 100);
    // The button for the keypad is tapped while the dialog is already closing.
    await tapOn(game, 'Code', 900);
    expect([screen.isPassAndPlay, onScreen(game, 'code-backdrop')]).toEqual([false, undefined]);
  });

  it('reports the repair, and names who has played and who is next', async () => {
    // Spied on before the repair opens, as `create` already reports the get-ready moment.
    const track = vi.spyOn(KVAnalyticsManager.prototype, 'trackState');
    const endTiming = vi.spyOn(KVAnalyticsManager.prototype, 'endTiming');
    const turn = await openRepair();
    const { game, screen, relay: { currentPlayer, nextPlayer } } = turn;
    await beginPlay(turn);
    screen.timeRemaining = 5000;
    screen.onGameOver(true);
    const play = { 'game.name.mini': 'Maintenance', 'game.name.micro': 'Switches', 'game.plays': 1 };
    expect(track.mock.calls).toEqual([
      ['content/game/inqueue/minigame/microgame/passandplay', 'MaintenanceSwitchesPassAndPlay', play],
      ['content/game/inqueue/minigame/microgame', 'MaintenanceSwitchesGame', play],
    ]);
    expect(endTiming.mock.calls).toEqual([
      ['Zentaro:Micro:MaintenanceSwitches', 'MaintenanceSwitches', 'Game', '', { ...play, 'game.score': 0.25 }],
    ]);
    await game.run(600);
    expect(onScreen(game, `Well done ${currentPlayer}!\nPass the device to ${nextPlayer}.`)).toBeDefined();
  });

  it('of a party of one ends without another player', async () => {
    const turn = await openRepair({ party: ['Ada'] });
    await beginPlay(turn);
    turn.screen.onGameOver(true);
    await turn.game.run(600);
    expect(onScreen(turn.game, 'Well done Ada!')).toBeDefined();
  });

  it('goes on to the next player, and at the end of the time to the result', async () => {
    const turn = await openRepair();
    const { game, screen, relay } = turn;
    const controller = GameController.Instance;
    controller.startGame('game_relay');
    const post = vi.spyOn(controller, 'postMinigameScore');
    await beginPlay(turn);
    screen.onGameOver(true);
    screen.onGameOver(false);
    expect([relay.numGamesPlayed, relay.numTasksComplete, post.mock.calls]).toEqual([1, 1, []]);
    // The result dialog runs out by itself. The second condition ends the wait also when the same
    // repair, and so the same state object, starts again for the next player.
    while (game.state.current === screen && screen.isScorePosted) await game.run(100);
    const next = await reach<RelayGameState>(game, game.state.currentKey!);
    // Makes this turn the last, so the total of both turns is posted now.
    relay.globalTimeRemaining = 0;
    next.onGameOver(true);
    expect(post.mock.calls).toEqual([['game_relay', 2]]);
    await game.run(600);
    expect(onScreen(game, /^Well done (Ada|Ben)!$/)).toBeDefined();
    await reach(game, 'game_relay_outro');
    await game.run(600);
    expect(onScreen(game, /You completed 2\/2 repairs/)).toBeDefined();
    await game.run(600);
    await tapOn(game, 'relay.button_ok');
    await reach(game, 'NarrativeDebriefing');
    // A race interrupts nothing any more.
    expect(controller.isInGame).toBe(false);
  });
});

describe('a race', () => {
  it.each([
    ['the get-ready dialog', 0, async () => {}],
    ['play', 0, beginPlay],
    ['a result dialog', 1, async (turn: Turn) => {
      await beginPlay(turn);
      turn.screen.onGameOver(true);
    }],
    ['the last result dialog', 1, async (turn: Turn) => {
      await beginPlay(turn);
      // The total is then already posted when the race comes, and must not be posted again.
      turn.relay.globalTimeRemaining = 0;
      turn.screen.onGameOver(true);
    }],
  ])('during %s takes the repairs along', async (_, played, begin) => {
    const turn = await openRepair({ repair: 'locks' });
    const { game, relay } = turn;
    relay.numTasksComplete = 5;
    const controller = GameController.Instance;
    const post = vi.spyOn(controller, 'postMinigameScore');
    const test = vi.spyOn(controller.achievementManager, 'onRelayEndGame');
    await begin(turn);
    announceRace();
    // With one more done, 6 are posted and the achievements get 6 / 2 = 3, a share for each of two
    // players.
    expect([post.mock.calls, test.mock.calls]).toEqual([[['game_relay', 5 + played]], [[(5 + played) / 2]]]);
    expect(controller.state.getMinigamePlays('game_relay_locks')).toBe(1);
    await reach(game, 'PreRace');
    // A repair that is broken off is not counted as played in the relay, yet its own play count
    // above has gone up.
    expect([relay.numGamesPlayed, post.mock.calls.length]).toEqual([played, 1]);
    // Only a relay that comes to its end sees the outro, which lets go of the pictures.
    expect(game.cache.hasImage('lock-bar')).toBe(false);
  });
});

it('stops a timed dialog while the keypad is open', async () => {
  const { game, table } = await seatParty();
  const dialog = table.add.existing(new TimedSpaceDialog(game, 'Ready?', 'YES', 5000, table.shutdownSignal));
  const answered = vi.fn();
  dialog.onButtonClickedSignal.add(answered);
  await game.run(2000);
  dialog.codeButton.toggleCodeScreen.dispatch(true);
  await game.run(9000);
  dialog.refreshCountdownText();
  // Two of the five seconds passed before the keypad opened, and the nine after that do not count,
  // so three are left.
  expect([dialog.countdownText.text, answered.mock.calls.length]).toEqual(['0:03', 0]);
  dialog.codeButton.toggleCodeScreen.dispatch(false);
  await game.run(3100);
  expect(answered).toHaveBeenCalledTimes(1);
  dialog.destroy();
});
