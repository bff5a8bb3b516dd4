/*
 * Plays the finale in a launched game with a fake host and checks the screen, the live camera and
 * what was stored. open() brings the game to the fire button or to whatever the camera does
 * instead, and answer() plays the host's reply to the effect. The game's clock moves only by the
 * given milliseconds, and many of these follow the durations in the state: three darts take about
 * 2100 ms, the reading time after them 2000.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { launchToys, onScreen, reach, tapOn, type Launch } from 'games/brackwell_mania/testing';
import { tap } from 'engine/testingInput';
import type { Game } from 'games/brackwell_mania/Game';
import { GameController } from 'games/brackwell_mania/logic/GameController';
import { PosterInstallationState } from 'games/brackwell_mania/minigame/poster/PosterInstallationState';

type Outcome = 'SUCCESS' | 'FAILURE' | 'RUNNING';

let launched: Launch;
let game: Game;
let finale: PosterInstallationState;
let pageClasses: Set<string>;

beforeEach(() => {
  // The count is static and would otherwise pass from one test to the next.
  PosterInstallationState.inUseAttemptCount = 0;
  pageClasses = new Set();
});

/**
 * What a test gives as host goes over the defaults, so the camera is allowed unless the test says
 * otherwise.
 */
async function open(host: Partial<HostBridge> = {}): Promise<void> {
  launched = launchToys({
    state: 'PosterInstallation',
    pictures: true,
    host: { cameraAccessStatus: async () => ({ status: CameraAccessStatus.AUTHORIZED }), ...host } as Partial<HostBridge>,
  });
  // Only now: with a page, the game would look for its size there.
  const classList = { add: (name: string) => pageClasses.add(name), remove: (name: string) => pageClasses.delete(name), contains: (name: string) => pageClasses.has(name) };
  vi.stubGlobal('document', { body: { classList } });
  ({ game } = launched);
  finale = await reach<PosterInstallationState>(game, 'PosterInstallation');
  // Time for the overlay to go, the camera to open and the footer to slide in.
  await game.run(1500);
}

/**
 * A busy effect has an event of its own; the other two outcomes differ only in the end of the
 * name.
 */
function answer(outcome: Outcome): void {
  const { events } = OrblyAPI.KBeacon;
  const event = outcome === 'RUNNING' ? events.SHOW_CONTROL_SHOW_RUNNING : events[`SHOW_CONTROL_EFFECT_TRIGGER_${outcome}`];
  launched.raise(event, { experienceName: GameController.Instance.showEffectController.defaultShowEffectName ?? '' });
}

/** The phone's picture shows through where nothing is drawn. */
const isLive = (): boolean => pageClasses.has('transparent');
const sees = (name: string | RegExp): boolean => !!onScreen(game, name);
const results = (): unknown[] => launched.host.analyticsActionObjectLog.mock.calls.filter(([action]) => action === 'Installation_Result');
const saves = (): number => launched.host.gameStateSave.mock.calls.length;

it.each<Outcome>(['SUCCESS', 'FAILURE'])('ends with the villain caught after %s, and is stored only from then on', async (outcome) => {
  await open();
  const before = saves();
  expect([isLive(), sees('outline')]).toEqual([true, true]);
  await tapOn(game, 'poster_inst.btn_fire', 300);
  answer(outcome);
  // The darts fly on.
  await game.run(1500);
  // About 1800 ms after the press the third dart is still in the air. The answer is there, but
  // nothing is reported before both are done.
  expect([isLive(), results()]).toEqual([false, []]);
  expect(saves()).toBe(before);
  await game.run(1000);
  expect(results()).toHaveLength(1);
  expect(sees(/YOU FOUND THE LOOT/)).toBe(true);
  // The exit flag is stored as soon as the loot falls, while the poster waits for the tap.
  expect(launched.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _exitTriggered: true, _completedPosterIds: [] });
  // Too early: the reading time still runs and the tap must not end the scene.
  tap(game, { x: 500, y: 900 });
  await game.run(1200);
  expect([game.state.currentKey, sees('prompt-arrow')]).toEqual(['PosterInstallation', false]);
  // The arrow is due about 4100 ms after the press. The check before came at some 4000, this one
  // at 4900.
  await game.run(900);
  expect(sees('prompt-arrow')).toBe(true);
  tap(game, { x: 500, y: 900 });
  await reach(game, 'Cutscene');
  expect(launched.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _exitTriggered: true, _completedPosterIds: ['volcano'] });
});

it('while the effect is in use, the party goes back and plays on, three times', async () => {
  await open();
  // The attempts find the count at 0, 1 and 2 and lead back to the gallery. The fourth finds 3 and
  // gets the ending, hence the break.
  for (let attempt = 0; attempt < 4; attempt++) {
    await tapOn(game, 'poster_inst.btn_fire');
    answer('RUNNING');
    await game.run(2800);
    if (attempt === 3) break;
    expect(sees(/already popped/)).toBe(true);
    await game.run(3000);
    expect(sees(/Wait a moment/)).toBe(true);
    await tapOn(game, 'poster_inst.try_again');
    await reach(game, 'Poster');
    const before = saves();
    // Exactly one more save proves that the finale has given saving back to the gallery.
    GameController.Instance.state.addCompletedPoster('zorbo');
    expect(saves()).toBe(before + 1);
    game.state.start('PosterInstallation');
    await reach(game, 'PosterInstallation');
    await game.run(1500);
    expect(isLive()).toBe(true);
  }
  expect(sees(/YOU FOUND THE LOOT/)).toBe(true);
});

// With both reads failing, the game never begins to save. Leaving the finale must restore that and
// not switch saving on.
it('saves nothing after it when nothing was saved before it', async () => {
  await open({ gameInit: async () => Promise.reject(new Error('no')), gameStateRead: async () => Promise.reject(new Error('no')) });
  await tapOn(game, 'poster_inst.btn_fire');
  answer('RUNNING');
  await game.run(6000);
  await tapOn(game, 'poster_inst.try_again');
  await reach(game, 'Poster');
  GameController.Instance.state.addCompletedPoster('zorbo');
  expect(saves()).toBe(0);
});

// The silent host never settles its promise, so the wait for the photo has to end by itself; the
// longer time leaves room for that.
it.each([
  ['refused', async () => Promise.reject(new Error('no photo')), 3000],
  ['silent', () => new Promise<never>(() => {}), 8000],
] as const)('the cannon turns at once, and darts fly over the poster\'s picture when the photo is %s', async (_, captureImage, longestMs) => {
  await open({ captureImage });
  await tapOn(game, 'poster_inst.btn_fire', 300);
  // On a screen of 1080 x 1920 the first target needs nearly -10 degrees, and the turn takes 250
  // of the 300 ms.
  expect(onScreen(game, 'inst-cannon')!.angle).toBeLessThan(-5);
  answer('SUCCESS');
  await game.run(longestMs);
  expect([isLive(), sees('poster-bg'), sees(/YOU FOUND THE LOOT/)]).toEqual([false, true, true]);
});

it('aims at a picture of the poster without a camera, after telling how to allow it', async () => {
  await open({
    cameraAccessStatus: async () => ({ status: CameraAccessStatus.DENIED }),
    startCamera: async () => Promise.reject(new Error('no')),
  });
  // The button stays away until the notice has been tapped, because the state still waits for the
  // camera's result.
  expect([sees(/phone's settings/), sees('poster_inst.btn_fire')]).toEqual([true, false]);
  tap(game, { x: 500, y: 900 });
  await game.run(1500);
  // The outline belongs to the live view only.
  expect([isLive(), sees('poster-bg'), sees('outline')]).toEqual([false, true, false]);
  await tapOn(game, 'poster_inst.btn_fire');
  answer('SUCCESS');
  await game.run(2500);
  expect(sees(/YOU FOUND THE LOOT/)).toBe(true);
});

// The camera never starts here, so the header must not wait for it, while the footer has to.
it('says what to look for while the camera starts', async () => {
  await open({ startCamera: () => new Promise<never>(() => {}) });
  expect([sees(/FIND THE POSTER/), sees('poster_inst.btn_fire')]).toEqual([true, false]);
});

it('takes the camera along wherever it ends', async () => {
  await open();
  expect(isLive()).toBe(true);
  // Leaves before any shot, when no photo step has closed the camera. Only the state's shutdown
  // can do it.
  finale.startState('Hub');
  await reach(game, 'Hub');
  expect([isLive(), launched.host.endCamera.mock.calls.length > 0]).toEqual([false, true]);
});
