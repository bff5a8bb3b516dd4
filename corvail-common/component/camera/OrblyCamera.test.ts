/*
 * Tests the camera component against a mocked host: opening it, taking a photo, and giving up when
 * an answer is late, refused or never comes. `TestCamera` records which permission dialogs were
 * asked for and lets the tests read the photo. The host's calls and constants and the document's
 * class list are stubbed anew before each test. A promise that is left pending plays the slow
 * host, while `game.run` moves game time on until the component stops waiting.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';
import { useHostGame } from 'corvail-common/orbly/callHost';
import { OrblyCameraUtil } from 'corvail-common/orbly/OrblyCameraUtil';
import { OrblyCamera } from './OrblyCamera';

class TestCamera extends OrblyCamera {
  readonly asked: string[] = [];

  get photo() {
    return this._capturedImage;
  }

  override async onShowCameraPermissionsWarning(): Promise<void> {
    this.asked.push('warning');
  }

  override async onShowCameraEnablePermissionsDialog(isIos: boolean): Promise<void> {
    this.asked.push(`enable ${isIos}`);
  }
}

const host = { cameraAccessStatus: vi.fn(), startCamera: vi.fn(), captureImage: vi.fn(), endCamera: vi.fn() };
/**
 * Plays the class list of the document's body, so that a test can see whether `transparent` is
 * set.
 */
const classes = new Set<string>();
let game: Game;
let camera: TestCamera;

beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  game = testGame();
  vi.stubGlobal('OrblyAPI', host);
  vi.stubGlobal('CameraType', { BACK_CAMERA: 'back' });
  vi.stubGlobal('CameraAccessStatus', { NOT_DETERMINED: 'open', AUTHORIZED: 'yes', DENIED: 'no', RESTRICTED: 'never' });
  vi.stubGlobal('document', { body: { classList: { add: (name: string) => classes.add(name), remove: (name: string) => classes.delete(name), contains: (name: string) => classes.has(name) } } });
  classes.clear();
  // Resetting also drops the answers set by the test before; by default a call then succeeds with
  // an empty object.
  for (const call of Object.values(host)) call.mockReset().mockResolvedValue({});
  // The flag is static and outlives a camera, so without this the first test to set it would
  // change the later ones.
  OrblyCamera.cameraPermissionsChecked = false;
  camera = game.world.add(new TestCamera(game));
});
afterEach(() => game.destroy());

it.each([['open', ['warning']], ['no', ['enable false']], ['yes', []], ['never', []]])(
  'asks about the status "%s" once a run', async (status, asked) => {
    host.cameraAccessStatus.mockResolvedValue({ status });
    const opened = camera.openCamera();
    await game.run(110);
    expect(await opened).toBe(true);
    void new TestCamera(game).openCamera();
    await game.run(110);
    expect(camera.asked).toEqual(asked);
    expect(host.cameraAccessStatus).toHaveBeenCalledTimes(2);
    expect([...classes]).toEqual(['transparent']);
  });

it('answers a refused start at once', async () => {
  host.startCamera.mockRejectedValue('refused');
  // No game time is run here, so the answer must not depend on a wait in the game.
  expect(await camera.openCamera()).toBe(false);
  expect(classes.size).toBe(0);
});

it('shows the photo over the whole width, also after the feed has ended', async () => {
  host.captureImage.mockResolvedValue({ imageData: 'data:photo' });
  vi.spyOn(OrblyCameraUtil, 'loadCaptureImage').mockImplementation(async (_game, _data, name) => addPicture(game, name, 400, 200));
  const captured = camera.capture();
  await game.run(110);
  await captured;
  camera.closeCamera(false);
  // The picture of 400 by 200 keeps its ratio: 1080 high and twice as wide. Turned by 90 degrees,
  // its height is what lies across the screen.
  expect([camera.photo.visible, camera.photo.height, camera.photo.width, camera.photo.angle]).toEqual([true, 1080, 2160, 90]);
  camera.closeCamera();
  expect(camera.photo.visible).toBe(false);
  // The host's globals are gone from here on, so `destroy` has to manage without them and still
  // remove the texture.
  vi.unstubAllGlobals();
  camera.destroy();
  expect(game.cache.hasImage(OrblyCamera.CAPTURE_TEXTURE)).toBe(false);
});

it('goes on without a photo that is late or refused', async () => {
  // Never settles, so `capture` can come back only by its own time limit, which must lie within
  // the 5200 ms run below.
  host.captureImage.mockReturnValue(new Promise(() => {}));
  const captured = camera.capture();
  await game.run(5200);
  await captured;
  expect(camera.photo.visible).toBe(false);
  host.captureImage.mockRejectedValue('refused');
  await expect(camera.capture()).resolves.toBeUndefined();
});

it('shows no photo rather than one that could not be read', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  host.captureImage.mockResolvedValue({ imageData: 'data:image/png;base64,' });
  const captured = camera.capture();
  // This polls in real time until the failure is logged; game time moves on after that.
  await vi.waitFor(() => expect(console.error).toHaveBeenCalled());
  await game.run(110);
  await captured;
  expect(camera.photo.visible).toBe(false);
});

it('ends a feed that starts when the game has given it up', async () => {
  // The promise below puts its `resolve` here as soon as it is created, so the test decides when
  // the feed starts.
  let start = (): void => {};
  host.startCamera.mockReturnValue(new Promise<void>((resolve) => (start = resolve)));
  useHostGame(game);
  const opened = camera.openCamera();
  await game.run(10_100);
  expect(await opened).toBe(false);
  // There is no feed to end yet. The call is due when the late start comes in, although
  // `openCamera` has answered false long before.
  expect(host.endCamera).not.toHaveBeenCalled();
  start();
  await vi.waitFor(() => expect(host.endCamera).toHaveBeenCalled());
});

it('gives a person a minute to allow the camera', async () => {
  useHostGame(game);
  host.cameraAccessStatus.mockResolvedValue({ status: 'open' });
  let allow = (): void => {};
  host.startCamera.mockReturnValue(new Promise<void>((resolve) => (allow = resolve)));
  const opened = camera.openCamera();
  // Far beyond the 10 seconds after which the test above has given up; the difference is the
  // status `open`, with which a person is still to be asked.
  await game.run(59_000);
  allow();
  await game.run(200);
  expect(await opened).toBe(true);
});

it('does without a camera when the host is silent, or when its dialog is left', async () => {
  useHostGame(game);
  const never = new Promise(() => {});
  host.cameraAccessStatus.mockReturnValue(never);
  host.startCamera.mockReturnValue(never);
  const silent = camera.openCamera();
  // Long enough for both silent calls, the status and the start, to be given up one after the
  // other. Without a status no dialog is shown.
  await game.run(14_200);
  expect([await silent, camera.asked]).toEqual([false, []]);

  OrblyCamera.cameraPermissionsChecked = false;
  host.cameraAccessStatus.mockResolvedValue({ status: 'open' });
  // Stands for a dialog that is left. `startCamera` is still silent and no game time is run, so
  // the false must come from this rejection, which may not escape from `openCamera`.
  camera.onShowCameraPermissionsWarning = () => Promise.reject();
  expect(await camera.openCamera()).toBe(false);
});

it('ends a feed that started after the screen was left', async () => {
  let start = (): void => {};
  host.startCamera.mockReturnValue(new Promise<void>((resolve) => (start = resolve)));
  const opened = camera.openCamera();
  await game.run(50);
  // The start is still pending when the camera is destroyed. Once it succeeds, the feed must be
  // ended and the class taken off the body, though the component is gone.
  camera.destroy();
  start();
  expect(await opened).toBe(false);
  expect(host.endCamera).toHaveBeenCalled();
  expect(classes.size).toBe(0);
});
