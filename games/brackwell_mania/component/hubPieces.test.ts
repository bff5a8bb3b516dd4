/*
 * Checks the hub's nodes and its progress bar with the real pictures loaded. Before each test a
 * new party is seated and the hub's files are loaded, so levels set in one test don't reach the
 * next. The nodes are judged by the keys and frames of their visible children, the bar by the
 * texts and icons found anywhere inside it.
 */
import { beforeEach, expect, it } from 'vitest';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { HubNode } from 'games/brackwell_mania/component/HubNode';
import { DrawingHubNode, KommoHubNode } from 'games/brackwell_mania/component/hubNodes';
import { StageProgressMessageBar } from 'games/brackwell_mania/component/StageProgressMessageBar';
import type { Game } from 'games/brackwell_mania/Game';
import { loadHub } from 'games/brackwell_mania/state/hub/loadHub';
import { seatParty, type Party } from 'games/brackwell_mania/testing';

let party: Party;
let game: Game;

beforeEach(async () => {
  party = await seatParty({ pictures: true });
  ({ game } = party);
  loadHub(game.load);
  await PromiseUtil.load(game.load);
});

/** What can be seen of it, with the frame. */
const seen = ({ children }: HubNode): string[] => (children as Sprite[]).filter(({ alpha }) => alpha > 0).map(({ key, frame }) => `${key} ${frame}`);

it('a playset comes out of its box and grows by its levels', async () => {
  const { state } = party.controller;
  const node = party.table.add.existing(new KommoHubNode(game));
  expect([seen(node), node.characterText]).toEqual([['node-box 0'], 'RECRUITS, OPEN THIS PACKAGE ON THE DOUBLE!']);
  const opened = node.unlock();
  // The opening is pinned between two moments: at 650 ms the node still counts as locked, and by
  // 700 ms the promise has to be able to settle.
  await game.run(650);
  expect(node.isViewUnlocked).toBe(false);
  await game.run(50);
  await opened;
  expect([seen(node), node.shouldUpgrade]).toEqual([['node-kommo 0', 'node-char-kommo 0'], false]);
  // An open node stands at frame 0, so a target of 3 leaves two steps, to frames 1 and 2.
  state.setGameTargetLevel(node.stateName, 3);
  for (const frame of [1, 2]) {
    expect(node.shouldUpgrade).toBe(true);
    await node.upgradeOne();
    // A second node, built only now, shows the same frame: the step has been stored and isn't just
    // a change to the first node's picture.
    expect([seen(node)[0], seen(new KommoHubNode(game))[0]]).toEqual([`node-kommo ${frame}`, `node-kommo ${frame}`]);
  }
  expect(node.shouldUpgrade).toBe(false);

  const single = new DrawingHubNode(game);
  // The second child is about eight tenths as wide as the first; rounding lets anything from 0.75
  // to just under 0.85 pass.
  expect([seen(single), Math.round(single.children[1].width / single.children[0].width * 10)]).toEqual([['node-box 0'], 8]);
  // The target is above the visual level, yet a game with a single level has nothing left to
  // upgrade.
  state.setGameTargetLevel(single.stateName, 2);
  state.setGameVisualLevel(single.stateName, 1);
  expect([seen(new DrawingHubNode(game)), single.shouldUpgrade]).toEqual([['node-maribet 0'], false]);
});

// Each row holds the stage counted from 0, the three numbers shown, the four icons and the alphas
// of the two links. Stages 0 and 1 both show 1 to 3, while stage 4, the fifth, stands in the
// middle of 4 to 6.
it.each([
  [0, ['1', '2', '3'], ['0', 'highlighted', '0', '0'], [0.5, 0.5]],
  [1, ['1', '2', '3'], ['1', '0', 'highlighted', '0'], [1, 0.5]],
  [4, ['4', '5', '6'], ['3', '0', 'highlighted', '0'], [1, 0.5]],
])('stage %i stands among its neighbours', (stage, numbers, icons, links) => {
  // Lists an object before its children, depth first, so the expected arrays follow the order in
  // which the bar holds its pieces.
  const all = (object: DisplayObject): DisplayObject[] => [object, ...object.children.flatMap(all)];
  const pieces = all(new StageProgressMessageBar(game, stage));
  expect(pieces.map((piece) => (piece as Text).text).filter(Boolean)).toEqual(numbers);
  // The first two matches are the links, compared by alpha below; the icons start at the third.
  const pictures = (pieces as Sprite[]).filter(({ key }) => key?.startsWith('stageicon'));
  expect(pictures.slice(2).map(({ key }) => key?.replace('stageicon_', ''))).toEqual(icons);
  expect(pictures.slice(0, 2).map(({ alpha }) => alpha)).toEqual(links);
});
