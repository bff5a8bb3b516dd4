/*
 * Flies the asteroids game from the outside, by raised motion events and taps, and looks at the
 * ship, the state of the screen and what the host was told. open seats a party and starts the
 * screen, takeOff brings the flight to the point where the ship obeys, and meet puts an object
 * right on the ship. The tests move game time by hand, so many waits are sums of the phases that
 * come before the moment in question. A tilted flight needs a steady flow of motion events, which
 * hold supplies.
 */
import { afterEach, describe, expect, it, vi } from 'vitest';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import type { Text } from 'engine/display/Text';
import { overlap } from 'engine/geometry';
import { tap } from 'engine/testingInput';
import { Game } from 'games/kovarra/Game';
import { Asteroid } from 'games/kovarra/minigame/asteroids/Asteroid';
import { type AsteroidsGameState, GameState } from 'games/kovarra/minigame/asteroids/AsteroidsGameState';
import { FuelCell } from 'games/kovarra/minigame/asteroids/FuelCell';
import { launchKovarra, onScreen, reach, seatParty, tapOn, type Party } from 'games/kovarra/testing';

/**
 * A quarter turn in radians, the roll of a phone held as the flight wants it.
 */
const UPRIGHT = Math.PI / 2;

interface Flight extends Party {
  screen: AsteroidsGameState;
  /** Lets time pass, with the phone held like that. */
  hold(ms: number, pitch?: number, roll?: number): Promise<void>;
}

// The flag is static, so a tilted case would pass it on to the next one.
afterEach(() => (MotionUtil.isGyroAvailable = false));

interface Plan {
  names?: string[];
  isTilted?: boolean;
  plays?: number;
}

async function open({ names = ['Ada', 'Bo'], isTilted = false, plays = 1 }: Plan = {}): Promise<Flight> {
  // A flight that a race cut short during its lesson counts, too.
  const scores = plays ? [{ gameName: 'game_asteroids', highScore: 0, currentScore: 0, wasHighScoreInLastPlay: false }] : [];
  // With plays at 0 there is no score record either, and the flight opens with its lesson.
  const party = await seatParty({ _minigamePlays: { game_asteroids: plays }, _minigameScores: scores }, names);
  MotionUtil.isGyroAvailable = isTilted;
  party.game.state.start('game_asteroids');
  const screen = await reach<AsteroidsGameState>(party.game, 'game_asteroids');
  const hold = async (ms: number, pitch = 0.01, roll = UPRIGHT): Promise<void> => {
    // Sends one motion event before each step of 100 ms: hold(500) sends five, and 250 would be
    // rounded up to 300.
    for (let spent = 0; spent < ms; spent += 100) {
      party.raise(OrblyAPI.gameEvents.DEVICE_ON_MOTION_CHANGED, { attitude: { roll, pitch }, userAcceleration: { x: 0, y: 0, z: 0 } });
      await party.game.run(100);
    }
  };
  return { ...party, screen, hold };
}

async function getReady({ game }: Flight): Promise<void> {
  await game.run(1200);
  await tapOn(game, 'buttons.ready', 400);
  await tapOn(game, 'buttons.ready', 400);
}

/** Until the ship is steered. */
async function takeOff(flight: Flight): Promise<void> {
  // The waits add up to the whole way to steering, with the phone held upright throughout. By
  // touch, the two ready buttons take the place of the first ones.
  if (MotionUtil.isGyroAvailable) await flight.hold(3100 + 4000 + 700 + 2100);
  else {
    await getReady(flight);
    await flight.game.run(600 + 2100);
  }
  expect(flight.screen.gameState).toBe(GameState.AWAITING_INPUT);
}

const sees = (game: Party['game'], name: string | RegExp): boolean => Boolean(onScreen(game, name));

/** The last words of what the host was told. */
const reports = ({ host }: Party): unknown[] => host.analyticsStateLog.mock.calls.map(([path]) => String(path).split('/').at(-1));
/**
 * What the host hears in one turn, in this order; the score follows once, after the last turn.
 */
const TURN = ['passandplay', 'instructions', 'minigame'];

const laneOf = ({ screen: { field } }: Flight): number => field.lanes.findIndex((lane) => lane === field.ship.getCurrentLane());

/**
 * Skips the flight through the lane: the object is put into the middle lane and straight onto the
 * ship, so the ship should be there, too. Visibility is set by hand because an asteroid starts
 * hidden.
 */
async function meet({ game, screen }: Flight, item: Asteroid | FuelCell, thenMs: number): Promise<void> {
  const { lanes, ship } = screen.field;
  lanes[1].addItem(item);
  item.visible = true;
  item.x = ship.x;
  item.y = ship.y;
  await game.run(thenMs);
}

/**
 * The default wait covers the flash of the shield text, which lasts 1600 ms.
 */
const meetAsteroid = (flight: Flight, thenMs = 1600): Promise<void> => meet(flight, new Asteroid(flight.game, flight.screen.shutdownSignal), thenMs);
const meetFuelCell = (flight: Flight, thenMs = 600): Promise<void> =>
  meet(flight, new FuelCell(flight.game, flight.screen.field.fuelCellPool, flight.screen.shutdownSignal), thenMs);

/** Nothing comes by itself any more. */
const clearTheWay = ({ screen }: Flight): void => screen.itemSpawner?.stopSpawning();

describe('steering', () => {
  // The bounds belong to the middle lane: 0.4 stays in lane 1, 0.41 goes to 2. The pitch sets a
  // lane outright, so level again means lane 1.
  it.each([[-0.41, 0], [-0.4, 1], [0.4, 1], [0.41, 2]])('a pitch of %d leads to lane %d', async (pitch, lane) => {
    const flight = await open({ isTilted: true });
    await takeOff(flight);
    await flight.hold(500, pitch);
    expect(laneOf(flight)).toBe(lane);
    await flight.hold(500, 0);
    expect(laneOf(flight)).toBe(1);
  });

  it('presses at the two ends move the ship by one lane, and those between them do nothing', async () => {
    const flight = await open();
    await takeOff(flight);
    const lanes = [];
    // The bounds 0.3 and 0.6 themselves do nothing. 0.29 goes from lane 1 to 0, 0.1 finds no lane
    // beyond it, and 0.61 leads back to 1.
    for (const y of [0.3, 0.6, 0.29, 0.1, 0.3, 0.61, 0.6]) {
      tap(flight.game, { x: 540, y: flight.game.height * y });
      await flight.game.run(300);
      lanes.push(laneOf(flight));
    }
    expect(lanes).toEqual([1, 1, 0, 0, 0, 1, 1]);
    for (const finger of [1, 2]) {
      tap(flight.game, { x: 540 + finger, y: 1800 });
      await flight.game.run(50);
    }
    await flight.game.run(300);
    expect(laneOf(flight)).toBe(2);
  });
});

describe('a turn', () => {
  it('waits for a code that one player enters while the other is getting ready', async () => {
    const flight = await open();
    const { game, screen } = flight;
    await game.run(1200);
    expect([sees(game, 'Ada'), sees(game, 'Bo')]).toEqual([true, true]);
    await tapOn(game, 'buttons.ready', 400);
    await tapOn(game, 'buttons.ready', 100);
    // Tapped right after the second ready. Four seconds later there is still no ship, as the
    // countdown waits for the code screen to close.
    await tapOn(game, 'Code', 4000);
    expect([sees(game, 'code_redeem.title'), screen.field.ship.visible]).toEqual([true, false]);
    await tapOn(game, 'code_redeem.back', 600 + 2100);
    expect(screen.gameState).toBe(GameState.AWAITING_INPUT);
  });

  it('ends with the second hit, and the next pilots go on with a new shield and the same score', async () => {
    const flight = await open();
    const { controller, game, granted, screen } = flight;
    controller.startGame('game_asteroids');
    await takeOff(flight);
    clearTheWay(flight);
    const { ship } = screen.field;
    await meetFuelCell(flight);
    expect(ship.score).toBe(1);
    await meetAsteroid(flight, 100);
    // A hit so soon after the shield went doesn't count: the ship lives on.
    await meetAsteroid(flight, 100);
    expect([ship.isShieldActive, ship.isDead(), sees(game, 'asteroids.shield_down')]).toEqual([false, false, true]);
    await game.run(1700);
    // Left in another lane to show that the end of a turn clears them all.
    screen.field.lanes[0].addItem(new Asteroid(game, screen.shutdownSignal));
    await meetAsteroid(flight, 100);
    expect([screen.currentRound, screen.gameState, ship.isShieldActive, ship.visible]).toEqual([1, GameState.PLAYER_PASS, true, false]);
    expect(screen.field.lanes.flatMap(({ laneObjects }) => laneObjects)).toEqual([]);
    // The new shield wears the colour of the next pair's first player, who is the pilot.
    expect(ship['shield']?.tint).toBe(Game.PLAYER_TINTS[screen.playersSession[1][0]]);

    await takeOff(flight);
    expect(sees(game, 'x1')).toBe(true);
    // As slow as the first pilot's at first.
    expect(screen.itemSpawner!.getElapsed()).toBeLessThan(500);
    clearTheWay(flight);
    // One cell from the first turn and 39 more make 40, an average of 20 for two turns, which is
    // just what the achievement asks.
    for (let cells = 1; cells < 40; cells++) ship.increaseScore();
    // This hit takes the shield; the wait of 1700 ms lets the next one count.
    await meetAsteroid(flight, 1700);
    await meetAsteroid(flight, 1500);
    expect(controller.state.getMinigameScore('game_asteroids').currentScore).toBe(40);
    expect(granted()).toEqual(['kovarraPilot']);
    expect(reports(flight)).toEqual([...TURN, ...TURN, 'score']);
    expect(sees(game, /You collected 40 fuel cells/)).toBe(true);
    // A lost ship isn't steered any more.
    tap(game, { x: 20, y: 20 });
    await game.run(300);
    expect(laneOf(flight)).toBe(1);
    await tapOn(game, 'asteroids.button_great');
    await reach(game, 'NarrativeDebriefing');
    expect(controller.isInGame).toBe(false);
  });

  it('is posted once when a race ends it, and waits of the host live on', async () => {
    const flight = await open();
    const { controller, game, granted, screen } = flight;
    await takeOff(flight);
    const post = vi.spyOn(controller, 'postMinigameScore');
    const isAnswered = vi.fn();
    // A timer that must outlive this screen, checked once the race screen is open.
    game.time.onceLasting(3000, isAnswered);
    await meetFuelCell(flight);
    // 38 more cells make 39; shared between two turns that would be 19.5, just short of the 20
    // needed.
    for (let cells = 1; cells < 39; cells++) screen.field.ship.increaseScore();
    controller.raceController.transitionToRaceSignal.dispatch();
    // Checked with no game time in between, so the signal itself must have posted the score.
    expect([screen.gameState, post.mock.calls, granted()]).toEqual([GameState.OUTRO, [['game_asteroids', 39]], []]);
    await reach(game, 'PreRace');
    await game.run(3000);
    expect([post.mock.calls.length, isAnswered.mock.calls.length]).toEqual([1, 1]);
  });
});

describe('the party', () => {
  it.each([1440, 1920, 2337])('warns beside the score, on a screen %i high', async (height) => {
    const { game } = launchKovarra({ height, state: 'game_asteroids', pictures: true });
    const { field } = await reach<AsteroidsGameState>(game, 'game_asteroids');
    // Twelve cells give a score of two digits, which takes more room than x1.
    for (let cell = 0; cell < 12; cell++) field.ship.increaseScore();
    const score = [field['scoreIcon'], field['scoreText']].map((part) => part.worldBounds);
    for (const lane of field.lanes) expect(score.some((box) => overlap(box, lane['warningIcon'].worldBounds))).toBe(false);
  });

  it('may be a single player, who flies one turn from both ends', async () => {
    const flight = await open({ names: ['Solo'] });
    expect(flight.screen.playersSession).toEqual([[0, 0]]);
    await takeOff(flight);
  });

  it.each([false, true])('of six has a colour for everybody, and room for every name (tilted: %s)', async (isTilted) => {
    const names = ['A', 'Maximiliana Wolfeschlegelsteinhausen-Bergerdorff', 'C', 'D', 'E', 'F'];
    const flight = await open({ names, isTilted });
    const { game, screen } = flight;
    expect(screen.playersSession).toHaveLength(6);
    // Five tints serve six players: the sixth starts over with the first.
    const colours = [0xf4ef0d, 0x27c7f9, 0xf11217, 0x76da00, 0xcb5dfe, 0xf4ef0d];
    screen.playersSession.forEach(([pilot], round) => {
      screen.currentRound = round;
      expect(screen['shipColour']).toBe(colours[pilot]);
    });
    screen.currentRound = screen.playersSession.findIndex(([first]) => first === 1);
    // The long name goes to whichever part shows it in this mode. The panel writes it in capitals
    // along the height of the screen, the dialog across the width, hence the two limits below.
    if (isTilted) screen['headsUpPanel']!['place'](names[1]);
    else screen['topDialog']!.playerName = names[1];
    const text = onScreen(game, isTilted ? /^MAXIMILIANA/ : /^Maximiliana/) as Text;
    expect(text.width).toBeLessThanOrEqual(isTilted ? game.height : game.width);
  });
});

describe('the phone at the forehead', () => {
  it('has to be raised, and no code screen open, before the countdown', async () => {
    const flight = await open({ isTilted: true });
    const { game, hold, screen } = flight;
    // Half a radian off upright, so the phone doesn't count as raised.
    await hold(3500, 0, UPRIGHT + 0.5);
    // Now the phone is upright, and only the open code screen holds the countdown back.
    screen.steering.onCodeScreenToggled(true);
    await hold(1000);
    expect(sees(game, 'GET\nREADY')).toBe(false);
    screen.steering.onCodeScreenToggled(false);
    await hold(500);
    expect(sees(game, 'GET\nREADY')).toBe(true);
    expect(reports(flight)).toEqual(['passandplay', 'instructions']);
  });

  it('may stop telling its motion: the party goes on from the two ends', async () => {
    const flight = await open({ isTilted: true });
    const { game, screen } = flight;
    // Runs without motion events, unlike hold. After more than ten seconds of that the game asks
    // for the ready buttons and obeys taps.
    await game.run(10_200);
    await game.run(700);
    await getReady(flight);
    await game.run(600 + 2100);
    expect(screen.gameState).toBe(GameState.AWAITING_INPUT);
    tap(game, { x: 540, y: 100 });
    await game.run(300);
    expect(laneOf(flight)).toBe(0);
  });
});

describe('the first flight', () => {
  it.each([[0.1, 0.9], [0.9, 0.1]])('waits for a dodge and for the fuel cell at the other edge (%d, %d)', async (dodge, collect) => {
    const flight = await open({ plays: 0 });
    const { game, screen } = flight;
    const press = async (y: number): Promise<void> => {
      tap(game, { x: 540, y: game.height * y });
      await game.run(1000);
    };
    await getReady(flight);
    await game.run(600 + 2100);
    // Too early: a press before the prompt leaves the ship in lane 1.
    await press(dodge);
    expect(laneOf(flight)).toBe(1);
    await game.run(5500);
    await press(0.5);
    await press(dodge);
    await game.run(5000);
    // The wrong edge this time: the prompt to collect stays until the other one is pressed.
    await press(dodge);
    expect(sees(game, 'asteroids.tutorial_collect')).toBe(true);
    await press(collect);
    await game.run(1000);
    expect([screen.field.ship.score, screen.gameState, laneOf(flight)]).toEqual([1, GameState.AWAITING_INPUT, collect < 0.5 ? 0 : 2]);
  });

  it('goes on by touch when the motion stops at its prompt', async () => {
    const flight = await open({ isTilted: true, plays: 0 });
    const { game, hold, screen } = flight;
    // The first four waits are those of takeOff; the others lead up to the dodge prompt.
    await hold(3100 + 4000 + 700 + 2100 + 600 + 3000 + 1400 + 900);
    expect(sees(game, 'asteroids.tutorial_dodge')).toBe(true);
    await game.run(10_200);
    await vi.waitUntil(() => sees(game, 'fingerprint'));
    expect(sees(game, 'asteroids-tutorial-phone-icon')).toBe(false);
    tap(game, { x: 540, y: 100 });
    await game.run(5000);
    tap(game, { x: 540, y: game.height - 100 });
    await game.run(2500);
    expect([screen.gameState, screen.field.ship.score, screen.field.ship.x]).toEqual([GameState.AWAITING_INPUT, 1, screen.field.shipX]);
  });

  it('writes its word before the ship, not on it', async () => {
    const { game } = launchKovarra({ state: 'game_asteroids', pictures: true, party: ['Ada', 'Bo'] });
    const { field } = await reach<AsteroidsGameState>(game, 'game_asteroids');
    await game.run(1200);
    for (let player = 0; player < 2; player++) await tapOn(game, 'buttons.ready', 400);
    await game.run(600 + 2100 + 3000 + 1400 + 900);
    expect(onScreen(game, 'asteroids.tutorial_dodge')!.worldBounds.right).toBeLessThan(field.ship.getShip().worldBounds.left);
  });
});
