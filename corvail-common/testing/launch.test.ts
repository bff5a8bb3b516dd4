/*
 * Tries out games that run without a page. They are launched before a fake host, and reach runs
 * their clock until the wanted screen has begun, so that a test can read what it was started with.
 * Other tests speak to the host through the global OrblyAPI that launch puts in place, or load
 * pictures that consist of sizes and frames alone.
 */
import { expect, it } from 'vitest';
import { launch, reach } from 'corvail-common/testing/launch';
import { Game, type GameOptions } from 'engine/Game';
import { State } from 'engine/State';

class Load extends State {
  override async create(): Promise<void> {
    await OrblyAPI.gameInit();
    // A usual launch goes on to this screen; with the state option, the test's own choice comes
    // after loading instead.
    this.state.start('Hub', 'from the loading screen');
  }
}

class Screen extends State {
  args: unknown[] = [];

  override init(...args: unknown[]): void {
    this.args = args;
  }
}

class ThreeScreens extends Game {
  constructor(options: GameOptions) {
    super(options);
    this.state.add('Load', Load);
    this.state.start('Load');
    for (const key of ['Hub', 'Race']) this.state.add(key, class extends Screen {});
  }
}

it('opens the screen that a test asks for, with its arguments, and leaves all later starts to the game', async () => {
  const { game } = launch(ThreeScreens, 'none', { state: ['Race', 3, { final: true }] });
  expect((await reach<Screen>(game, 'Race')).args).toEqual([3, { final: true }]);
  game.state.start('Hub', 'later');
  expect((await reach<Screen>(game, 'Hub')).args).toEqual(['later']);

  const usual = launch(ThreeScreens, 'none');
  expect((await reach<Screen>(usual.game, 'Hub')).args).toEqual(['from the loading screen']);
  // Hub is at rest, so each round takes 100 ms off the 500, and reach gives up after five rounds,
  // naming the screen that is on.
  await expect(reach(usual.game, 'Race', 500)).rejects.toThrow('Hub is on');
});

it('stands in for the host: party, save, events and answers of the test\'s own', async () => {
  const { host, raise } = launch(ThreeScreens, 'none', {
    party: ['Cleo', 'Dan'], saved: { visits: 2 }, host: { cameraAccessStatus: () => Promise.reject(new Error('no camera')) },
  });
  expect((await OrblyAPI.gameInit()).gameStateRead?.state).toEqual({ visits: 2 });
  expect((await OrblyAPI.openPlayerManagement()).players?.map(({ name }) => name)).toEqual(['Cleo', 'Dan']);
  await expect(OrblyAPI.cameraAccessStatus()).rejects.toThrow('no camera');
  const record = { visits: 3 };
  await OrblyAPI.gameStateSave('', record);
  // The fake host has kept a JSON copy of the record, so this change doesn't reach the recorded
  // call, which still shows 3.
  record.visits = 4;
  expect(host.gameStateSave).toHaveBeenCalledWith('', { visits: 3 });

  const heard: unknown[] = [];
  const hear = (payload: unknown): void => void heard.push(payload);
  await OrblyAPI.subscribeToEvent(OrblyAPI.gameEvents.GAME_EJECT, hear);
  raise(OrblyAPI.gameEvents.GAME_EJECT, 'end');
  // Handlers are kept in a set, so only the very same function removes one; the second event then
  // finds nobody.
  await OrblyAPI.unsubscribeToEvent(OrblyAPI.gameEvents.GAME_EJECT, hear);
  raise(OrblyAPI.gameEvents.GAME_EJECT, 'again');
  expect(heard).toEqual(['end']);
});

it('gives pictures their sizes and frames, where a test asks for them', async () => {
  class Hub extends State {
    override preload(): void {
      this.load.image('door', 'assets/common/door-cover.jpg');
      this.load.sheet('planet', 'assets/map/planet-base.png', 400, 400);
      this.load.atlas('rocket', 'assets/ship/ship-upgrades.png', 'assets/ship/ship-upgrades.json');
    }
  }
  class OneScreen extends Game {
    constructor(options: GameOptions) {
      super(options);
      this.state.add('Hub', Hub);
      this.state.start('Hub');
    }
  }
  const { game } = launch(OneScreen, 'kovarra', { pictures: true });
  await reach(game, 'Hub');
  const door = game.make.sprite(0, 0, 'door');
  // The picture's answer is JSON with the drawing's width and height, which the replaced
  // createImageBitmap reads in place of pixels.
  expect([door.width, door.height]).toEqual([540, 2337]);
  expect([game.cache.frameCount('planet'), game.cache.frameCount('rocket')]).toEqual([2, 50]);
});
