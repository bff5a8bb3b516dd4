import { expect, it } from 'vitest';
import { inSight, listInSight, onScreen, tappable } from 'engine/onScreen';
import { addPicture, testGame } from 'engine/testing';

function scene() {
  const game = testGame();
  addPicture(game, 'door', 200, 200);
  const behind = game.add.text(100, 100, ' PLAY ');
  const group = game.add.group();
  const door = group.add(game.make.sprite(100, 100, 'door'));
  door.name = 'exit';
  const label = door.add(game.make.text(0, 0, 'PLAY'));
  return { game, behind, group, door, label };
}

it('finds the topmost object by its text, its name or its picture', () => {
  const { game, behind, door, label } = scene();
  expect([onScreen(game, 'PLAY'), onScreen(game, 'exit'), onScreen(game, /^do+r$/)]).toEqual([label, door, door]);
  label.visible = false;
  expect(onScreen(game, 'PLAY')).toBe(behind);
  expect(onScreen(game, 'PLA')).toBeUndefined();
});

it('sees nothing that is hidden, transparent or off the screen', () => {
  const { game, group, door } = scene();
  const listed = () => listInSight(game);
  expect(listed()).toEqual(['PLAY', 'exit', ' PLAY ']);
  door.x = -150;
  // A part of it still shows, but nobody could tap its middle.
  expect([inSight(game).includes(door), onScreen(game, 'exit')]).toEqual([true, undefined]);
  door.x = 100;
  group.alpha = 0;
  expect(listed()).toEqual([' PLAY ']);
});

it('knows what takes a press', () => {
  const { game, behind, group, door } = scene();
  behind.inputEnabled = door.inputEnabled = true;
  expect(tappable(game)).toEqual([door, behind]);
  group.ignoresInput = true;
  expect(tappable(game)).toEqual([behind]);
});
