/*
 * Plays cut scenes with a seated party and checks what is on screen, what the host is told and
 * which screen follows. Each test seats its own party, opens a scene and then moves the game on by
 * taps and by running game time. Letters are typed by the wall clock instead, so tests that need
 * finished texts also wait in real time. Reports are read from the mock calls of the party's host.
 */
import { expect, it } from 'vitest';
import { tap } from 'engine/testingInput';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import phrases from 'games/brackwell_mania/assets/lang/en.json' with { type: 'json' };
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { onScreen, reach, seatParty, type Party } from 'games/brackwell_mania/testing';

const MIDDLE = { x: 540, y: 600 };

async function open(party: Party, scene: string, nextState = 'Intro', score: number | null = null): Promise<CutSceneState> {
  CutSceneState.showCutScene(party.game, scene, nextState, score);
  return reach<CutSceneState>(party.game, 'Cutscene');
}

/** Taps as people do who have read already, until the scene waits for them. */
async function readOn(party: Party, screen: CutSceneState): Promise<void> {
  // The second condition ends the loop when the scene closes without asking for another tap;
  // waiting for the prompt alone would never finish.
  while (!screen.skipPrompt && !screen.isShutdown) {
    tap(party.game, MIDDLE);
    // Letters keep to the wall clock.
    await PromiseUtil.realTime(5);
    await party.game.run(50);
  }
}

/**
 * The last part of each reported path: one ending in `cutscene/1_2` gives '1_2', the first text of
 * two.
 */
const pagesOf = (party: Party): unknown[] => party.host.analyticsStateLog.mock.calls.map(([path]) => String(path).split('/').pop());

it('one tap shows a text, and the next one counts only once the arrow has come', async () => {
  const party = await seatParty();
  const screen = await open(party, 'intro');
  // Box and portrait take 350 each to come in, so by 1200 the first text is being typed.
  // `shownLetters` is null only once the whole text shows.
  await party.game.run(1200);
  expect([!!onScreen(party.game, 'Corlin'), screen.speechBox.text.shownLetters === null]).toEqual([true, false]);
  tap(party.game, MIDDLE);
  await PromiseUtil.realTime(40);
  await party.game.run(300);
  const first = screen.speechBox.text.text;
  // This tap comes too early and must leave the text as it is; the one 400 later turns to the
  // next.
  tap(party.game, MIDDLE);
  await party.game.run(100);
  expect([screen.speechBox.text.shownLetters, screen.speechBox.text.text]).toEqual([null, first]);
  await party.game.run(300);
  tap(party.game, MIDDLE);
  await party.game.run(50);
  expect(screen.speechBox.text.text).not.toBe(first);
});

it('keeps a long text above the lights on low screens', async () => {
  // About 126 characters, put in place of the whole `cut_scenes` section of the phrases.
  const cut_scenes = { intro_1_corlin: 'Hey there, partners! '.repeat(6) };
  const party = await seatParty({ pictures: true, files: { 'en.json': JSON.stringify({ ...phrases, cut_scenes }) } });
  const screen = await open(party, 'intro');
  await readOn(party, screen);
  expect(screen.speechBox.text.worldBounds.bottom).toBeLessThanOrEqual(screen.lights.worldBounds.top);
});

it('tells a scene to its end, reports each text and goes on', async () => {
  const party = await seatParty();
  const screen = await open(party, 'grubbet_steal_kommo', 'Game-results', 7);
  const speakers: string[] = [];
  // The last round finds no further prompt: `readOn` returns once the scene has closed, and with
  // no speaker on screen an empty name is noted. That is the third entry expected below.
  while (!screen.isShutdown) {
    await readOn(party, screen);
    speakers.push(['???', 'Kommo'].find((name) => onScreen(party.game, name)) ?? '');
    tap(party.game, MIDDLE);
    await party.game.run(50);
  }
  await reach(party.game, 'Game-results');
  expect(speakers).toEqual(['???', 'Kommo', '']);
  const reports = party.host.analyticsStateLog.mock.calls.filter(([path]) => String(path).includes('cutscene'));
  expect(reports).toEqual(['1_2', '2_2'].map((page) => [
    `content/game/inqueue/minigame/cutscene/${page}`,
    expect.objectContaining({ cutscene: 'GrubbetRobsKommo', 'game.score': 7, 'game.name.mini': 'Kommo' }),
  ]));
});

// Without a jail the bars are never created, hence undefined rather than false.
it.each([
  ['elmscarpResort', undefined],
  ['tollinWorld', true],
])('has bars before the villain only where there is a jail: %s', async (resort, isBehindBars) => {
  const party = await seatParty({ resort });
  const screen = await open(party, 'grubbet_caught', 'Hub');
  await readOn(party, screen);
  // Whoever closes the game now has caught him all the same.
  expect([onScreen(party.game, 'overlay')?.visible, party.controller.state.exitTriggered]).toEqual([isBehindBars, true]);
  // Skipping leaves the loop before the next text is reported, so the second of the four texts
  // never reaches the host.
  screen.skip();
  await reach(party.game, 'Hub');
  expect(pagesOf(party)).not.toContain('2_4');
});

it('goes on at once past a scene that nobody knows, and where scenes are left out', async () => {
  const party = await seatParty();
  await open(party, 'nothing');
  await reach(party.game, 'Intro', 800);
  // The scene still opens, but `create` goes straight on. `exitTriggered` is set in `init`, which
  // is why it holds even for a scene that isn't played.
  BrackwellConfig.Instance.skipCutscenes = true;
  CutSceneState.showCutScene(party.game, 'grubbet_caught', 'Outro');
  await reach(party.game, 'Outro', 300);
  expect(party.controller.state.exitTriggered).toBe(true);
});

it('goes on without the file of the scenes, and past a speaker who isn\'t known', async () => {
  const lost = await seatParty({ files: { 'cut-scenes.json': '{"broken' } });
  await open(lost, 'intro');
  await reach(lost.game, 'Intro', 800);
  // The unknown speaker's text is not shown but still counts, so Tavvi's only text is reported as
  // '2_2', not '1_2'.
  const page = (character: string): object => ({ character, text: ['intro.description_1'] });
  const party = await seatParty({ files: { 'cut-scenes.json': JSON.stringify({ intro: [page('nobody'), page('tavvi')] }) } });
  await readOn(party, await open(party, 'intro'));
  expect([!!onScreen(party.game, 'Tavvi'), pagesOf(party).includes('2_2')]).toEqual([true, true]);
});
