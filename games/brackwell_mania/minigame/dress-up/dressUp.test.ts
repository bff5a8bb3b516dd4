/*
 * Plays the dress-up game through a seated party, with simulated taps and game time. The helper
 * open starts the state with a given count of earlier plays, and memorise leads through the
 * opening screens to the buttons. The tests cover a whole round with its score, saved count and
 * answer screen, then the cycling of options, and last the skipped game.
 */
import { expect, it } from 'vitest';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { tap } from 'engine/testingInput';
import { DressUpOptions, OutfitPart } from 'games/brackwell_mania/minigame/dress-up/DressUpOptions';
import type { DressUpState } from 'games/brackwell_mania/minigame/dress-up/DressUpState';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { onScreen, reach, seatParty, tapOn, type Party } from 'games/brackwell_mania/testing';

const DRESS_UP = 'Game-dress-up';
/**
 * The order matters: the first case taps these keys in turn and later compares their parts, in
 * this order, with the ticked buttons of the state.
 */
const BUTTONS: Readonly<Record<string, OutfitPart>> = {
  'button-arms': OutfitPart.ARMS, 'button-face': OutfitPart.FACE, 'button-hat': OutfitPart.HAT, 'button-prop': OutfitPart.PROP,
  'button-body': OutfitPart.BODY, 'button-waist': OutfitPart.WAIST, 'button-feet': OutfitPart.FEET,
};

async function open(names: readonly string[], plays = 0): Promise<{ party: Party; state: DressUpState }> {
  const party = await seatParty({ pictures: true, party: names, saved: { _minigameSaveData: [{ gameName: DRESS_UP, numPlays: plays }] } });
  party.game.state.start(DRESS_UP);
  return { party, state: await reach<DressUpState>(party.game, DRESS_UP) };
}

/** Reads each screen as a party does, up to the buttons round the figure. */
async function memorise({ game }: Party, state: DressUpState): Promise<void> {
  await game.run(2800);
  await tapOn(game, 'common.ready', 2000);
  expect([onScreen(game, "SILENTLY REMEMBER GRUMBO'S OUTFIT!") !== undefined, state.memoriseUI.visible, state.assemblyGrumbo.visible]).toEqual([true, true, false]);
  await game.run(11_000);
  expect([state.memoriseUI.visible, onScreen(game, 'ASK THEM WHAT GRUMBO NEEDS TO WEAR') !== undefined]).toEqual([false, true]);
  await game.run(3200);
  await tapOn(game, 'common.ready', 2200);
}

// The columns after the title are the party, the buttons tapped, the score, the count of plays
// afterwards and what is granted. Seven right parts score 7, one scores 1.
it.each([
  ['everything right', ['Ada', 'Bo', 'Cleo'], Object.keys(BUTTONS), 7, 4, []],
  ['one part only', ['Ada'], ['button-hat'], 1, 5, ['brackwellDressToImpress']],
])('a player who dresses Grumbo with %s', async (_, names, known, score, play, granted) => {
  // The save starts one play short, so finishing this round must bring the count to exactly the
  // expected number.
  const { party, state } = await open(names, play - 1);
  const { game, controller } = party;
  const { currentPlayer } = state.controller;
  // Alone, the party's current player is also the one who dresses Grumbo; with three names it is
  // someone else.
  expect(controller.playerManager.currentPlayer === currentPlayer).toBe(names.length === 1);
  await memorise(party, state);
  expect(onScreen(game, 'dress_up.finish')).toBeUndefined();
  for (const key of known) {
    const wanted = state.controller.currentTargetOutfit[BUTTONS[key]];
    // Nothing is worn yet, so option n takes n + 1 taps: for option 2 the taps give 0, 1 and 2.
    for (let option = 0; option <= wanted; option++) await tapOn(game, key, 320);
  }
  await game.run(400);
  await tapOn(game, 'dress_up.finish', 100);
  // The buttons are on their way out, and change nothing more.
  const worn = [...state.assemblyGrumbo.currentOutfit];
  for (const button of state['partButtons']) tap(game, button.buttonImage);
  expect(state.assemblyGrumbo.currentOutfit).toEqual(worn);
  while (!onScreen(game, 'prompt-arrow')) {
    // Real time lets pending promises settle, which game time alone does not. The loop has no
    // limit of its own, so a prompt that never comes ends in the test runner's timeout.
    await PromiseUtil.realTime(5);
    await game.run(100);
  }
  tap(game, { x: 500, y: 1800 });
  await game.run(1200);
  const saved = controller.state.getMinigameSaveData(DRESS_UP);
  expect([saved.numPlays, controller.currentGameScore]).toEqual([play, score]);
  const half = ['minigame/microgame', 'minigame/microgame/instructions'];
  // The order counts too: one report for the game, then the same pair twice.
  expect(party.reports()).toEqual(['Mirthbox:Mini:Grumbo', ...half, ...half]);

  await game.run(3600);
  // Parts left bare must not be ticked, so in the second case only the hat remains.
  const ticked = state['partButtons'].filter(({ resultImage }) => resultImage?.key === 'correct-tick');
  expect(ticked.map(({ part }) => part)).toEqual(known.map((key) => BUTTONS[key]));
  // In turn: the outfit to remember, the figure the player dressed, and the timer's icon.
  const answer = (): unknown[] => [state.memoriseUI.visible, state.assemblyGrumbo.visible, onScreen(game, 'timerbar-icon') !== undefined];
  await tapOn(game, 'button-reveal', 50);
  expect(answer()).toEqual([true, false, false]);
  // While the answer is shown, this button leads back to the player's own figure; tapped again
  // from there, it goes on to the results.
  await tapOn(game, 'dress_up.finish', 50);
  expect(answer()).toEqual([false, true, false]);
  await tapOn(game, 'dress_up.finish');
  await reach(game, 'Game-results');
  // The count is read once more, since looking at the answer must not add a play.
  expect([saved.numPlays, party.granted()]).toEqual([play, granted]);
});

it('each tap puts on the next option, and the bare arms make way', async () => {
  const { party: { game }, state } = await open(['Ada', 'Bo']);
  const { parts, currentOutfit } = state.assemblyGrumbo;
  expect(parts.flatMap(({ visible, key }) => (visible ? [key] : []))).toEqual(['arms_base']);
  for (const part of [OutfitPart.ARMS, OutfitPart.PROP]) {
    // Five taps are one more than the four options, so the last has to come round to the first.
    const shown = Array.from({ length: 5 }, () => {
      state.assemblyGrumbo.incrementItem(part);
      game.step(2);
      return parts[part].key;
    });
    const options = DressUpOptions.OPTIONS_MAP[part];
    expect(shown).toEqual([...options, options[0]]);
  }
  // Five taps from -1 give 0, 1, 2, 3, 0. The five untouched parts keep their -1.
  expect(currentOutfit).toEqual([0, -1, -1, -1, -1, -1, 0]);
  // The very same array, not an equal one: the constructor keeps what it is given.
  expect(state.targetGrumbo.currentOutfit).toBe(state.controller.currentTargetOutfit);
  // If the draws are even, 100 of them miss one of four hats about once in 10^12 runs, so chance
  // hardly matters here.
  const wanted = Array.from({ length: 100 }, () => state.controller.generateRandomOutfit()[OutfitPart.HAT]);
  expect(new Set(wanted)).toEqual(new Set([0, 1, 2, 3]));
  // Longer than the 80 ms pop, so the last one is over. Full alpha and size show that quick taps
  // leave nothing half grown.
  await game.run(200);
  expect([parts[OutfitPart.PROP].alpha, parts[OutfitPart.PROP].scale.x]).toEqual([1, 1]);
});

it('counts as played where games are skipped', async () => {
  const party = await seatParty();
  // Set before the state starts. No tap follows, yet the results must come up with a score of 6.
  BrackwellConfig.Instance.skipGames = true;
  party.game.state.start(DRESS_UP);
  await reach(party.game, 'Game-results');
  expect(party.controller.currentGameScore).toBe(6);
});
