// @vitest-environment happy-dom
import { beforeEach, expect, it, vi } from 'vitest';
import { ThreeARScene } from './ThreeARScene';

/**
 * The vi.fn() stubs are shared by all the tests here, so their recorded calls and replaced
 * behaviour have to be cleared before each test.
 */
const sessionStart = vi.fn<() => Promise<unknown>>();
/**
 * The host refuses to end the session, yet endSession() still takes effect: it clears the started
 * flag and the style class at once, before the rejection arrives.
 */
const sessionEnd = vi.fn(() => Promise.reject({ code: 2 }));
const registerImage = vi.fn(async () => {});
const renderer = { clear: vi.fn() };
let recognise: (image: unknown) => void;
let scene: ThreeARScene;

beforeEach(() => {
  for (const method of ['log', 'warn', 'error'] as const) vi.spyOn(console, method).mockImplementation(() => {});
  // Clearing forgets the recorded calls and keeps the resolving implementation, while sessionStart
  // is reset because single tests replace its behaviour.
  registerImage.mockClear();
  sessionStart.mockReset().mockResolvedValue({});
  vi.stubGlobal('OrblyAPI', {
    AugmentedReality: { sessionStart, sessionEnd, registerImage, events: { AR_SESSION_DID_RECOGNIZE_IMAGE: 'image' } },
    // Keeps the scene's handler, so that a test can play the host and recognise an image whenever
    // it likes.
    subscribeToEvent: async (_event: string, handler: typeof recognise) => void (recognise = handler),
  });
  scene = new ThreeARScene(document.createElement('canvas'));
});

const isTransparent = () => document.body.classList.contains('transparent');

it('registers images from the start on, without waiting for the host', async () => {
  scene.registerImage('map', 'ar/map.png', 0.3);
  expect(registerImage).not.toHaveBeenCalled();
  expect(console.error).toHaveBeenCalledWith('[ThreeARScene] registerImage() cannot register images before AR session is started');

  // This start never settles, so the started flag and the style class can only come from the part
  // of sessionStart() that runs without the answer.
  sessionStart.mockReturnValue(new Promise(() => {}));
  expect(await scene.sessionStart()).toBe(true);
  scene.registerImage('map', 'ar/map.png', 0.3);
  expect(registerImage).toHaveBeenCalledWith('map', 'ar/map.png', 0.3);
  expect([isTransparent(), scene.renderer]).toEqual([true, undefined]);

  scene.endSession();
  expect(isTransparent()).toBe(false);
  scene.registerImage('map', 'ar/map.png', 0.3);
  expect(registerImage).toHaveBeenCalledTimes(1);
});

it('takes the renderer that the start leaves behind', async () => {
  // The renderer is put on the bridge during the call itself, so the read at the end of
  // sessionStart() can already find it; the success callback reads it once more.
  sessionStart.mockImplementation(async () => void Object.assign(OrblyAPI.AugmentedReality, { renderer }));
  await scene.sessionStart();
  await vi.waitFor(() => expect(scene.renderer).toBe(renderer));
  scene.destroy();
  expect(renderer.clear).toHaveBeenCalled();
});

it('is not started after a refusal, but stays transparent', async () => {
  sessionStart.mockRejectedValue({ code: 1 });
  expect(await scene.sessionStart()).toBe(true);
  // sessionStart() gives true before the refusal is handled. The handler clears the started flag
  // right after this log, so registerImage() is tried only once the log is there.
  await vi.waitFor(() => expect(console.error).toHaveBeenCalledWith('{"code":1}'));
  scene.registerImage('map', 'ar/map.png', 0.3);
  expect(registerImage).not.toHaveBeenCalled();
  expect(isTransparent()).toBe(true);
});

it('tells of recognised images until it is destroyed', async () => {
  const detected = vi.fn();
  scene.markerDetectedSignal.add(detected);
  await scene.sessionStart();
  const image = { name: 'map' };
  recognise(image);
  scene.destroy();
  recognise(image);
  // The handler was called twice, but destroy() disposed the signal in between, so the second
  // image finds no listener.
  expect(detected.mock.calls).toEqual([[image]]);
});
