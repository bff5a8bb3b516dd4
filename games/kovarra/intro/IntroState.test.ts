/*
 * Plays the intro in a launched game by tapping things by name, and checks what reaches the host:
 * reported pages, reported actions and saved state. The cases cover both resorts, a known queue, a
 * skipped story, a refused choice and a race that interrupts. Each begins with openIntro(), which
 * fills the shared launch that the helpers read.
 */
import { expect, it } from 'vitest';
import type { LaunchOptions } from 'corvail-common/testing/launch';
import { GameController } from 'games/kovarra/logic/GameController';
import { Queue } from 'games/kovarra/model/SpaceSaveState';
import { launchKovarra, onScreen, reach, tapOn, type Launch } from 'games/kovarra/testing';

let launched: Launch;

async function openIntro(options: LaunchOptions = {}): Promise<void> {
  launched = launchKovarra(options);
  await reach(launched.game, 'Intro');
  // Drops what the launch itself reported, so that the logs begin with the intro's own pages.
  launched.host.analyticsStateLog.mockClear();
  launched.host.analyticsActionObjectLog.mockClear();
}

/** Waits for it, lets it arrive, and taps it twice in a row. */
async function doubleTap(name: string): Promise<void> {
  const { game } = launched;
  // Moves the game on in steps of 50 ms and gives up after about 10 seconds of game time, so a
  // missing button fails with its name.
  for (let time = 0; !onScreen(game, name); time += 50) {
    if (time > 10_000) throw new Error(`${name} never came`);
    await game.run(50);
  }
  await game.run(1700);
  await tapOn(game, name);
  await game.run(100);
  // The second tap comes 100 ms after the first, while the page may still be there. A page that
  // listened twice would show up as an extra report or a skipped page.
  if (onScreen(game, name)) await tapOn(game, name);
  await game.run(700);
}

/**
 * Cuts off the common start of the paths, so the title page becomes an empty string and the first
 * story page '/cutscene/1_4'.
 */
const states = (): unknown[] => launched.host.analyticsStateLog.mock.calls.map(([path]) => String(path).replace('content/game/inqueue', ''));
const actions = (): unknown[] => launched.host.analyticsActionObjectLog.mock.calls.map(([action]) => action);

const STORY = ['', '/cutscene/1_4', '/cutscene/2_4', '/cutscene/3_4', '/cutscene/4_4'];
const QUEUE = '/declare';
const tvq = 'tollinWorld';
const noStory = { '/config.json': '{"skipTutorials":true}' };

// Each row gives a name, the launch options, the taps in order and the pages expected. The saved
// queue 0 matters because it is falsy and must still count as known.
it.each<[string, LaunchOptions, string[], string[]]>([
  ['the first resort', {}, ['buttons.play', 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start'], STORY],
  ['the second resort', { resort: tvq }, ['buttons.play', 'intro.queue-2', 'intro.queue_yes', 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start'], [STORY[0], QUEUE, ...STORY.slice(1)]],
  ['a queue that is known, the first of them too', { resort: tvq, saved: { _queueType: 0 } }, ['buttons.play', 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start'], STORY],
  ['the second resort without the story', { resort: tvq, files: noStory }, ['intro.queue-2', 'intro.queue_yes'], [QUEUE]],
  ['the first resort without the story', { files: noStory }, [], []],
])('tells its pages one by one, however quickly the party taps: %s', async (_, options, taps, pages) => {
  await openIntro(options);
  for (const name of taps) await doubleTap(name);
  await reach(launched.game, 'Hub');
  // Compares only as many reports as the row has pages, since the hub has been reached by now and
  // may have added its own.
  expect(states().slice(0, pages.length)).toEqual(pages);
  expect(launched.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _ftueCompleted: true });
});

it('stores a queue only once the party is sure, and warns of stairs in the first one', async () => {
  await openIntro({ resort: tvq });
  const { state } = GameController.Instance;
  for (const name of ['buttons.play', 'intro.queue-2', 'intro.queue_no', 'intro.queue-1', 'intro.queue_no', 'intro.queue-1', 'intro.queue_yes']) await doubleTap(name);
  expect(onScreen(launched.game, 'When Playing Zentaro')).toBeDefined();
  // The yes alone stores nothing; the queue is set once the stairs warning is dismissed.
  expect(state.queueType).toBeUndefined();
  await doubleTap('buttons.continue');
  await launched.game.run(200);
  expect(state.queueType).toBe(Queue.PRIMARY);
  // The queue is saved while the story is still unfinished, so the two are kept independently.
  expect(launched.host.gameStateSave.mock.lastCall?.[1]).toMatchObject({ _queueType: 0, _ftueCompleted: false });
  expect(actions()).toEqual(['Play', 'Declare_LineB', 'Declare_No', 'Declare_LineA', 'Declare_No', 'Declare_LineA', 'Declare_Yes']);
});

it('a race takes the party out of the story, which begins again at the next launch', async () => {
  await openIntro();
  const { raceController, state } = GameController.Instance;
  await doubleTap('buttons.play');
  raceController.transitionToRaceSignal.dispatch();
  await reach(launched.game, 'PreRace');
  // The flag is set only after the last page, which the race prevented.
  expect(state.ftueCompleted).toBe(false);
});
