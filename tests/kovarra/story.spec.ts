/*
 * Covers both ends of the story: from the first launch through the intro to the hub, and from the
 * outro to the closing of the game. Each is run over a table of cases, for the resort and queue or
 * for the size of the party.
 */
import { expect, test } from '../play';
import { press } from './visit';

const SECOND_RESORT = 'tollinWorld';

// The buttons in choice are pressed right after play. The first resort asks for no queue and
// stores none; at the second, queue-1 is stored as 0 and queue-2 as 1.
for (const [place, options, choice, queueType] of [
  ['at the first resort', {}, [], undefined],
  ['in the first queue of the second resort', { resort: SECOND_RESORT }, ['intro.queue-1', 'intro.queue_yes', 'buttons.continue'], 0],
  ['in the second queue of the second resort', { resort: SECOND_RESORT }, ['intro.queue-2', 'intro.queue_yes'], 1],
] as const) {
  test(`the story leads from the first launch to the hub ${place}`, async ({ open }) => {
    const game = await open('kovarra', options);
    await game.reach('Intro');
    await press(game, 'buttons.play', ...choice, 'buttons.next', 'buttons.next', 'buttons.next', 'buttons.start');
    await game.reach('Hub');
    const saved = await game.saved<{ _queueType?: number }>();
    expect(saved).toMatchObject({ _ftueCompleted: true });
    expect(saved._queueType).toBe(queueType);
  });
}

for (const party of [['Ada'], ['Ada', 'Ben', 'Cleo', 'Dan', 'Eve', 'Finn']]) {
  test(`the end of the queue gives ${party.length} a role and closes the game`, async ({ open }) => {
    const game = await open('kovarra', { party, state: 'Outro', saved: { _ftueCompleted: true } });
    await press(game, 'buttons.next', 'buttons.next');
    // Each player has a page of their own, so the name must be in sight before the next press.
    for (const name of party) {
      await game.find(name);
      await press(game, 'buttons.next');
    }
    await game.find('buttons.quit');
    await game.run(700);
    await game.tap('buttons.quit');
    // The report may arrive a little after the tap, so it is polled for, and there must be exactly
    // one.
    await expect.poll(() => game.reports('closeGame')).toHaveLength(1);
    expect(await game.saved()).toMatchObject({ _ftueCompleted: false, _hasMerged: false });
  });
}
