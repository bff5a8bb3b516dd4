/*
 * Checks what happens at launch: a stored game can be continued or given up for a new party, and a
 * host that is slow, silent or failing must not keep the game from its intro. The stored game
 * belongs to another party than the one at the phone.
 */
import { expect, test, type Play } from '../play';

interface Saved {
  _numVisits: number;
  _shipBaseParts: number;
  _players: readonly { name: string }[];
}

const underWay = {
  _sessionStarted: true, _ftueCompleted: true, _ftueCodeTutorial: true, _numVisits: 2, _shipBaseParts: 7, _queueType: 1,
  _players: [{ name: 'Ada', type: '', identifier: '' }],
};

/** Dialogs don't hear answers on their way in. */
async function answer(game: Play, name: string): Promise<void> {
  await game.find(name);
  await game.run(600);
  await game.tap(name);
}

test('a stored game goes on, or starts again for another party', async ({ open }) => {
  const game = await open('kovarra', { party: ['Ben', 'Cleo'], resort: 'tollinWorld', saved: underWay });
  await answer(game, 'buttons.continue');
  await game.reach('Hub');
  await game.reopen();
  // The no leads back to the first choice, so start again has to be pressed a second time before
  // yes.
  for (const name of ['buttons.start_again', 'buttons.no', 'buttons.start_again', 'buttons.yes']) await answer(game, name);
  await game.reach('Intro');
  const saved = await game.saved<Saved>();
  // Starting again clears the 7 parts but counts on from visit 2.
  expect(saved).toMatchObject({ _numVisits: 3, _shipBaseParts: 0 });
  expect(saved._players.map(({ name }) => name)).toEqual(['Ben', 'Cleo']);
});

for (const mood of ['slow', 'silent', 'failing'] as const) {
  test(`a ${mood} host keeps nobody from the story`, async ({ open }) => {
    const game = await open('kovarra', { mood });
    await game.reach('Intro');
  });
}
