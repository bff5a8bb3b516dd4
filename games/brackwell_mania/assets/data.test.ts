import { expect, it } from 'vitest';
import { PhraseLookup } from 'corvail-common/localization/PhraseLookup';
import scenes from 'games/brackwell_mania/assets/json/cut-scenes.json' with { type: 'json' };
import info from 'games/brackwell_mania/assets/json/game-info.json' with { type: 'json' };
import phrases from 'games/brackwell_mania/assets/lang/en.json' with { type: 'json' };
import { CUTSCENE_DATA } from 'games/brackwell_mania/logic/cutsceneReports';
import { MINIGAMES } from 'games/brackwell_mania/StateNames';

const wordsOf = new PhraseLookup('en', phrases);
const withoutWords = (keys: readonly string[]): string[] => keys.filter((key) => wordsOf.find(key) === key);

it.each(info.games.filter(({ titleCharacter }) => titleCharacter))('all that $stateName says and shows is its own', (game) => {
  const { node, titleCharacter = '', titleTextKey = '', titleCharacterKey = '', scoreIconTag = '', resultsCutscenes = [] } = game;
  const lines = node?.upgradeText ?? [];
  const texts = [titleTextKey, titleCharacterKey, ...lines.map(({ stringKey }) => stringKey)];
  const name = titleCharacter.toLowerCase();
  expect([...texts, scoreIconTag, ...resultsCutscenes].filter((key) => !key.includes(name))).toEqual([]);
  expect(new Set(texts).size).toBe(texts.length);
  expect([lines.filter(({ character }) => character !== titleCharacter), withoutWords(texts)]).toEqual([[], []]);
});

it('every minigame has its turn and its entry, its scenes are there and reported, and every line has its words', () => {
  expect([...info.unlockOrder].sort()).toEqual([...MINIGAMES].sort());
  expect(MINIGAMES.filter((key) => !info.games.some(({ stateName }) => stateName === key))).toEqual([]);
  const wanted = info.games.flatMap(({ introCutscenes = [], resultsCutscenes = [] }) => [...introCutscenes, ...resultsCutscenes]);
  expect(wanted.filter((scene) => !(scene in scenes && scene in CUTSCENE_DATA))).toEqual([]);
  expect(withoutWords(Object.values(scenes).flatMap((pages) => pages.flatMap(({ text }) => text)))).toEqual([]);
});
