/*
 * Takes parties through space races announced by the host: flown on the phone, watched at the
 * installation, or arriving while a screen loads or a minigame runs. Every race leads to PreRace,
 * where the answers to its questions decide which race screen follows. Both kinds then end in the
 * same placement and review, and the claim there leads back to the hub.
 */
import { expect, test, type Options, type Play } from '../play';

interface Saved {
  _numRaces: number;
  _previousRacePlacement: number;
  _shipPendingBaseParts: number;
  _minigamePlays: Record<string, number>;
}

/**
 * With _queueType 0 the party is asked whether it has reached the installation. The long journey
 * in visit.spec.ts, which stores 1, passes PreRace without answering that.
 */
const racer = { _ftueCompleted: true, _ftueCodeTutorial: true, _isSpaceRaceUnlocked: true, _shipBaseParts: 33, _queueType: 0 };
const nearInstallation: Options = { party: ['Ada', 'Ben'], resort: 'tollinWorld', saved: racer };

/**
 * evaluate hands over a single argument, so both numbers travel as one tuple. The result of
 * announceRace is not waited for.
 */
const announce = (game: Play, race: number, seconds: number): Promise<void> =>
  game.page.evaluate(([number, left]) => void host.announceRace(number, left), [race, seconds] as const);

/** A dialog that is answered takes its time to leave, and the next question rests at its place. */
async function answer(game: Play, name: string, question: RegExp): Promise<void> {
  // Waits for the question and not for the button, because successive questions can share a
  // button: two in a row are answered with buttons.yes.
  await game.find(question);
  await game.tap(name);
  await game.run(2200);
}

async function seeTheResult(game: Play): Promise<void> {
  await game.reach('PostRacePlacement', 120_000);
  await game.run(8000);
  await game.tap('buttons.continue');
  await game.reach('PostRaceReview');
  await game.run(6000);
  await game.tap('buttons.claim');
  await game.reach('Hub');
}

test('a party that can\'t see the installation flies the race on the phone', async ({ open }) => {
  const game = await open('kovarra', { ...nearInstallation, state: 'Hub' });
  await announce(game, 3, 50);
  await game.comesBy('PreRace');
  // No leads to the race on the phone. Yes brings the further question whether the installation is
  // in view.
  await answer(game, 'buttons.no', /Have you reached/);
  await answer(game, 'buttons.continue', /Everyone at Kovarra/);
  await game.comesBy('DeviceRace');
  await game.run(3000);
  // The finger stays down until letGo is called, here for 1500 ms of game time.
  const letGo = await game.hold([0.25, 0.87]);
  await game.run(1500);
  await letGo();
  await seeTheResult(game);
  expect(await game.saved<Saved>()).toMatchObject({ _numRaces: 1, _previousRacePlacement: 3, _shipPendingBaseParts: 1, _minigamePlays: { DeviceRace: 1 } });
});

test('a party below the ceiling window watches the race up there', async ({ open }) => {
  const game = await open('kovarra', { ...nearInstallation, state: 'Hub' });
  await announce(game, 8, 50);
  await game.stopClock();
  await game.comesBy('PreRace');
  await answer(game, 'buttons.yes', /Have you reached/);
  await answer(game, 'buttons.yes', /Look up, can you see/);
  await answer(game, 'buttons.continue', /Everyone at Kovarra/);
  await game.find(/Look up at the Drovane/);
  await game.stopClock(49_000);
  await game.comesBy('InstallationRaceInProgress');
  await game.find(/RACING AROUND THE DROVANE/);
  await seeTheResult(game);
  // A race watched at the installation is also counted under DeviceRace, although that screen was
  // not visited.
  expect(await game.saved<Saved>()).toMatchObject({ _numRaces: 1, _previousRacePlacement: 3, _minigamePlays: { DeviceRace: 1 } });
});

test('a race that is announced while a screen loads takes the party as soon as the screen is there', async ({ open }) => {
  const game = await open('kovarra', nearInstallation);
  // The loop runs inside the page because the loading state is brief: a separate call after
  // reaching the hub could come too late to see it.
  const isLoading = await game.frame.evaluate(async () => {
    const { state } = __GAME__;
    while (state.currentKey !== 'Hub') {
      // Game time moves in the smallest steps, and the timeout lets the browser get on with
      // loading in between.
      await __GAME__.run(1);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
    return state.isChanging;
  });
  // Makes sure that the announcement really falls into the change of screens. If it were over, the
  // test would only repeat the ordinary case.
  expect(isLoading).toBe(true);
  await announce(game, 1, 50);
  await game.comesBy('PreRace');
  await game.find(/Have you reached/);
});

test('a race ends a minigame, and the party keeps what it has earned', async ({ open }) => {
  const game = await open('kovarra', { ...nearInstallation, state: 'Hub' });
  await game.tap('hub.play');
  await game.reach('NarrativeBriefing');
  await game.tap('buttons.start');
  // The save fixes no order of games, so whichever minigame comes first will do.
  await game.reach(/^game_/);
  await announce(game, 2, 50);
  await game.comesBy('PreRace');
  await answer(game, 'buttons.continue', /Your training mission still counts/);
  await game.find(/Have you reached/);
});
