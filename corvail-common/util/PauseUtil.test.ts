/*
 * Dispatches pauses and resumes on a test game and checks what reaches the listeners and the audio
 * context. The context is mocked as suspended, because one that is running would not be asked to
 * resume.
 */
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import type { Game } from 'engine/Game';
import { State } from 'engine/State';
import { testGame } from 'engine/testing';
import { tap } from 'engine/testingInput';
import { PauseUtil } from './PauseUtil';

let game: Game;
const resume = vi.fn(async () => {});
beforeEach(() => {
  vi.spyOn(console, 'log').mockImplementation(() => {});
  game = testGame();
  resume.mockClear();
  vi.spyOn(game.sound, 'context', 'get').mockReturnValue({ state: 'suspended', resume } as unknown as AudioContext);
});
afterEach(() => game.destroy());

it('reports each change once, to the newest listeners', () => {
  const heard: string[] = [];
  PauseUtil.addHooks(game);
  PauseUtil.onBlur?.add(() => heard.push('dropped'));
  PauseUtil.addHooks(game);
  PauseUtil.onBlur?.add(() => heard.push('blur'));
  PauseUtil.onFocus?.add(() => heard.push('focus'));
  // Not paused yet, so this resume is ignored, as is the second pause in a row: five dispatches
  // give three reports.
  game.onResume.dispatch();
  game.onPause.dispatch();
  game.onPause.dispatch();
  game.onResume.dispatch();
  game.onPause.dispatch();
  expect(heard).toEqual(['blur', 'focus', 'blur']);
});

it('brings the sound back at the first touch, also in the next screen', async () => {
  PauseUtil.addHooks(game);
  game.state.add('Next', State);
  game.state.start('Next');
  await game.run(100);
  tap(game, { x: 5, y: 5 });
  tap(game, { x: 5, y: 5 });
  expect(resume).toHaveBeenCalledTimes(1);
  // The first touch took the listener off; coming back from a pause adds it again.
  game.pause();
  game.resume();
  resume.mockClear();
  tap(game, { x: 5, y: 5 });
  expect(resume).toHaveBeenCalledTimes(1);
});
