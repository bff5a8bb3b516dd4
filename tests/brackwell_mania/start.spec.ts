/*
 * Tests how a visit begins, how scores are brought home and how the game closes. The tests hand
 * the app a party, a save or a state to start in, and then follow the screens it goes through.
 * Buttons are pressed with answer, which lets each question rest first, while stories are tapped
 * through with readTo. What has changed is read from the save at the end.
 */
import { expect, test, type Play } from '../play';
import { readTo } from './visit';

const LASSO = 'Game-corlin-lasso';
/**
 * A game of Ada and Ben with four plays behind it. The tests open it with another party, which is
 * what brings up the question.
 */
const underWay = {
  _sessionStarted: true, _ftueCompleted: true, _playerNames: ['Ada', 'Ben'], _allPlays: 4,
  _minigameSaveData: [{ gameName: LASSO, totalScore: 60, numPlays: 2 }],
};

/**
 * Just the fields of the save that these tests read.
 */
interface Saved {
  _playerNames: readonly string[];
  _allPlays: number;
  _ftueCompleted: boolean;
  _minigameSaveData: readonly { totalScore: number }[];
}

/** Questions rest for a moment where the last tap was. */
async function answer(game: Play, ...names: string[]): Promise<void> {
  // Each name is looked for only after the one before it was tapped, so the list may hold
  // questions that open one another, and the same name twice.
  for (const name of names) {
    await game.find(name);
    await game.run(2000);
    await game.tap(name);
  }
}

test('a first launch tells the story, and leads to the fairground', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'] });
  await game.reach('Cutscene');
  await readTo(game, 'Intro');
  await readTo(game, 'Hub');
  await game.reach('Hub');
  expect((await game.saved<Saved>())._playerNames).toEqual(['Ada', 'Ben']);
});

test('another party goes on with a stored game, or gives it up in the second attempt', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Cleo', 'Dan', 'Eve'], saved: underWay });
  await game.find(/Ada\sBen/);
  // Closed before the answer, the app asks the same again.
  await game.reopen();
  // Nobody has answered, so the old names must still be in the question after the relaunch.
  await game.find(/Ada\sBen/);
  await answer(game, 'resume.yes');
  await game.reach('Intro');
  // Going on keeps the game but puts the new party's names in place of the old ones.
  expect((await game.saved<Saved>())._playerNames).toEqual(['Cleo', 'Dan', 'Eve']);
  await game.reopen();
  // The first no is taken back in the confirmation, which returns to the question; the second one
  // is confirmed.
  await answer(game, 'resume.no', 'resume.confirm_dialog.no', 'resume.no', 'resume.confirm_dialog.yes');
  await game.reach('Cutscene');
  // Giving up clears the scores and the tutorial flag, but the count of plays stays at 4. The
  // empty array matches only an empty array.
  expect(await game.saved<Saved>()).toMatchObject({ _allPlays: 4, _ftueCompleted: false, _minigameSaveData: [] });
});

test('PLAY begins a game, with its story before it', async ({ open }) => {
  const game = await open('brackwell_mania', { party: ['Ada', 'Ben'], state: 'MinigameTitle' });
  await answer(game, 'common.play');
  await game.reach('Cutscene');
  await readTo(game, LASSO);
});

test('a score is counted, robbed and taken home', async ({ open }) => {
  const played = { gameName: LASSO, totalScore: 10, numPlays: 3, scorePendingResultsScreen: 20 };
  const game = await open('brackwell_mania', {
    party: ['Ada', 'Ben'], state: 'Game-results', saved: { _forcedProgressionRound: 1, _forcedProgressionStep: 7, _minigameSaveData: [played] },
  });
  // The first tap on home leads to the story and back to the results; only the second one, below,
  // leads to the hub.
  await answer(game, 'common.home');
  await game.reach('Cutscene');
  await readTo(game, 'Game-results');
  await game.run(3000);
  await answer(game, 'common.home');
  await game.reach('Hub');
  // 10 from before and 20 pending would make 30; the robbery has left 28.
  expect((await game.saved<Saved>())._minigameSaveData[0].totalScore).toBe(28);
});

test('the outro closes the game', async ({ open, page }) => {
  const game = await open('brackwell_mania', { party: ['Ada'], state: 'Outro' });
  await game.run(1000);
  // The tap hurries the outro on, so that the button for closing can be found.
  await game.tapAt(0.5, 0.3);
  await answer(game, 'close-game-btn');
  // Closing takes the game's whole frame out of the host's page.
  await expect(page.locator('iframe[title="Game"]')).toHaveCount(0);
});

for (const mood of ['slow', 'silent', 'failing'] as const) {
  test(`a ${mood} host keeps nobody from the story`, async ({ open }) => {
    // Neither a party nor a save is given, so the start depends on what such a host answers, or
    // doesn't. The pattern covers both the failure and the silence.
    const game = await open('brackwell_mania', { mood, errors: /host (failed|gave no answer)/ });
    await game.reach('Cutscene');
  });
}
