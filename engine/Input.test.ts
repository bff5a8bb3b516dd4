/*
 * Plays fingers on a game whose steps the tests run themselves, and compares what was told, in
 * order, with what should be heard. Boxes of a known size are laid on each other, helpers press,
 * move and lift the fingers, and listeners write to one shared list. The list and the game are
 * made anew for each case. Some cases empty the list halfway, so that it holds just what came
 * afterwards.
 */
import { beforeEach, describe, expect, it } from 'vitest';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Group } from 'engine/display/Group';
import type { Sprite } from 'engine/display/Sprite';
import type { DragOptions } from 'engine/Drag';
import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';
import type { ObjectEventName } from 'engine/ObjectEvents';
import { State } from 'engine/State';
import { addPicture, testGame } from 'engine/testing';
import { move, press, release, tap } from 'engine/testingInput';

let game: Game;
let heard: string[];

beforeEach(() => {
  game = testGame();
  addPicture(game, 'box', 100, 100);
  heard = [];
});

/** A box of 100 x 100 with its top left corner there. */
function box(name: string, x: number, y: number, parent: DisplayObject = game.world, takesInput = true): Sprite {
  const sprite = game.make.sprite(x, y, 'box');
  sprite.name = name;
  sprite.inputEnabled = takesInput;
  return parent.add(sprite);
}

function listen(object: DisplayObject, ...names: ObjectEventName[]): void {
  // Both names are written, since a parent also hears of its children: `group onChildPress button`
  // was heard by the group about the button.
  for (const name of names) object.events[name].add((source) => heard.push(`${object.name} ${name} ${source.name}`));
}

function listenToScreen(): void {
  for (const name of ['onPress', 'onMove', 'onRelease'] as const) {
    game.input[name].add((pointer) => heard.push(`${name} ${pointer.id} ${pointer.x},${pointer.y}`));
  }
}

describe('what takes a press', () => {
  it.each<[string, string | undefined, (top: Sprite, group: Group) => void]>([
    ['the topmost object', 'top', () => {}],
    ['a transparent one too', 'top', (top) => { top.alpha = 0; }],
    ['not one without input', 'below', (top) => { top.inputEnabled = false; }],
    ['not a hidden one', 'below', (top) => { top.visible = false; }],
    ['not one in a hidden group', 'below', (_, group) => { group.visible = false; }],
    ['not one that was put away', 'below', (top) => top.kill()],
    ['not a destroyed one', 'below', (top) => top.destroy()],
    ['not one in a deaf group', 'below', (_, group) => { group.ignoresInput = true; }],
    ['not one that has shrunk to nothing', 'below', (top) => top.scale.set(0)],
    ['not one that has just moved away', 'below', (top) => { top.x = 300; }],
    ['one that has just moved here, turned and mirrored', 'top', (top, group) => {
      // Turned by 90 degrees, the box covers x from -100 to 0; the mirrored double scale makes
      // that 0 to 200 and the shift -20 to 180, with y from 0 to 200. So (50, 50) is inside.
      group.scale.set(-2, 2);
      group.x = -20;
      top.angle = 90;
    }],
    ['not outside its own area', 'below', (top) => { top.hitArea = new Rectangle(60, 60, 20, 20); }],
    ['one whose area reaches beyond its picture', 'top', (top) => { top.x = 300; top.hitArea = new Rectangle(-300, 0, 400, 100); }],
    ['not where a mask hides it', 'below', (_, group) => { group.mask = game.add.graphics().beginFill(0).rect(60, 0, 40, 100); }],
    ['where a mask shows it', 'top', (_, group) => { group.mask = game.add.graphics().beginFill(0).rect(0, 0, 60, 100); }],
    ['a child before the picture that carries it', 'child', (top) => { box('child', 0, 0, top); }],
    ['the picture under a child without input', 'top', (top) => { box('child', 0, 0, top, false); }],
    ['a text that keeps its size, all over its letters', 'text', (_, group) => {
      // At a tenth of its size the text would be about 6 units high and out of reach of (50, 50);
      // the fixed size keeps its letters at 60.
      group.scale.set(0.1);
      const text = group.add(game.make.text(0, 0, 'Hello', { fontSize: 60 }));
      text.name = 'text';
      text.fixedSize = text.inputEnabled = true;
    }],
    ['what is shown there after the camera has moved', 'below', () => {
      game.camera.x = 200;
      game.camera.step();
      // The camera shows the world from 200 on, so `below` moves there to stay under the finger,
      // while `top` stays behind at 0.
      game.world.children[0].x = 200;
    }],
    ['what is fixed to the camera after it has moved', 'top', (top) => {
      top.fixedToCamera = true;
      game.camera.x = 200;
      game.camera.step();
    }],
  ])('%s', (_, expected, change) => {
    // `below` is added first and so lies under the group: its name in the result means that the
    // press fell through `top`.
    box('below', 0, 0);
    const group = game.add.group();
    // No game step is run between the change and the press, so places must be worked out at the
    // press itself.
    change(box('top', 0, 0, group), group);
    press(game, 50, 50);
    expect(game.input.pointer(1)?.target?.name).toBe(expected);
  });
});

describe('a press', () => {
  it('is told to the screen, the object and its parent, in the same run', () => {
    const outer = game.add.group();
    const group = outer.add(game.make.group());
    outer.name = 'outer';
    group.name = 'group';
    const button = box('button', 0, 0, group);
    listenToScreen();
    listen(outer, 'onPress', 'onChildPress', 'onChildRelease');
    listen(group, 'onPress', 'onChildPress', 'onChildRelease');
    listen(button, 'onPress', 'onRelease', 'onReleaseOver');
    tap(game, button);
    // Neither the outer group nor the inner group's own `onPress` is in the list: a press goes to
    // the object and its direct parent, not further up. The screen hears of the press, and of a
    // move, before they do.
    expect(heard).toEqual([
      'onPress 1 50,50', 'onMove 1 50,50', 'button onPress button', 'group onChildPress button',
      'onRelease 1 50,50', 'button onRelease button', 'button onReleaseOver button', 'group onChildRelease button',
    ]);
  });

  it.each<[string, string[], (button: Sprite) => void]>([
    ['wherever the finger lifts', ['onRelease'], () => release(game, 900, 900)],
    ['on the object, whatever covers it by now', ['onRelease', 'onReleaseOver'], () => { box('cover', 0, 0); release(game, 50, 50); }],
    ['when the browser takes the finger away', ['onRelease'], () => game.input.cancel(1)],
    ['not after its input was off', [], (button) => { button.inputEnabled = false; button.inputEnabled = true; release(game, 50, 50); }],
    ['not to a group that has gone deaf', [], (button) => { game.world.ignoresInput = true; release(game, 50, 50); expect(button.exists).toBe(true); }],
    ['not after its end', [], (button) => { button.destroy(); release(game, 50, 50); }],
  ])('ends %s', (_, expected, end) => {
    const button = box('button', 0, 0);
    listen(button, 'onRelease', 'onReleaseOver');
    press(game, 50, 50);
    // A button that was switched off and on again takes input by now, but its count no longer
    // matches the one noted at the press, so the hold stays ended.
    end(button);
    expect(heard).toEqual(expected.map((name) => `button ${name} button`));
    expect(game.input.isHeld(button)).toBe(false);
  });

  it('holds its object as long as the finger is on it', () => {
    const button = box('button', 0, 0);
    const other = box('other', 100, 0);
    listen(button, 'onOut', 'onOver');
    press(game, 50, 50, 7);
    expect([button, other].map((object) => game.input.isHeld(object))).toEqual([true, false]);
    // Held means lying under a finger now, so the box that was slid onto counts although the press
    // began elsewhere.
    move(game, 150, 50, 7);
    expect([button, other].map((object) => game.input.isHeld(object))).toEqual([false, true]);
    // Deafness is asked for anew each time and doesn't end the hold, unlike input switched off:
    // the return below is still told as `onOver`.
    game.world.ignoresInput = true;
    expect(game.input.isHeld(other)).toBe(false);
    game.world.ignoresInput = false;
    move(game, 60, 50, 7);
    expect(game.input.isHeld(button)).toBe(true);
    expect(heard).toEqual(['button onOut button', 'button onOver button']);
  });
});

describe('fingers', () => {
  it('are numbered from 1, and those beyond the limit reach nothing', () => {
    const button = box('button', 0, 0);
    // A listener for presses makes these two fingers count as busy; without one, later fingers
    // would take their places.
    for (const x of [450, 550]) box('held', x, -50).events.onPress.add(() => {});
    game.input.maxPointers = 2;
    listenToScreen();
    listen(button, 'onPress', 'onRelease');
    press(game, 500, 0, 31);
    press(game, 600, 0, 32);
    press(game, 50, 50, 33);
    move(game, 51, 50, 33);
    release(game, 51, 50, 33);
    release(game, 500, 0, 31);
    // Number 1 is free again after the first finger lifted, so the browser's 34 becomes 1.
    press(game, 700, 0, 34);
    expect(heard.filter((entry) => !entry.startsWith('onMove'))).toEqual([
      'onPress 1 500,0', 'onPress 2 600,0', 'onRelease 1 500,0', 'onPress 1 700,0',
    ]);
  });

  describe('where only one counts', () => {
    const idle = (finger: number): void => press(game, 900, 900, finger);
    beforeEach(() => {
      game.input.maxPointers = 1;
      listen(box('button', 0, 0), 'onPress', 'onRelease', 'onReleaseOver');
    });

    it.each<[string, () => void]>([
      ['took nothing', () => idle(1)],
      ['rests on what only covers the rest', () => { box('cover', 850, 850); idle(1); }],
      ['lost what it pressed', () => { listen(box('gone', 850, 850), 'onRelease'); idle(1); game.world.children[1].destroy(); }],
      ['came after another like it', () => { idle(1); idle(2); }],
    ])('the next one takes the place of a finger that %s', (_, rest) => {
      rest();
      listenToScreen();
      press(game, 50, 50, 3);
      // Finger 1 has lost its number to finger 3; were it still followed, its move and lifting
      // would be told as pointer 1.
      move(game, 910, 900, 1);
      release(game, 910, 900, 1);
      release(game, 50, 50, 3);
      expect(heard).toEqual([
        'onPress 1 50,50', 'onMove 1 50,50', 'button onPress button',
        'onRelease 1 50,50', 'button onRelease button', 'button onReleaseOver button',
      ]);
    });

    it('or two, those who hold the phone give way to those who play', () => {
      game.input.maxPointers = 2;
      idle(1);
      idle(2);
      // Fingers 3 and 4 replace the two idle ones; 5 finds both places held on a button with
      // listeners and is dropped.
      for (const finger of [3, 4, 5]) press(game, 50, 50, finger);
      expect(heard).toEqual(['button onPress button', 'button onPress button']);
    });

    it('a finger on a button keeps it, however long it rests', async () => {
      const other = box('other', 300, 0);
      listen(other, 'onPress');
      press(game, 50, 50, 1);
      // Three seconds are well past the rest time, but that time counts for drags alone.
      await game.run(3000);
      press(game, 350, 50, 2);
      release(game, 350, 50, 2);
      release(game, 50, 50, 1);
      expect(heard).toEqual(['button onPress button', 'button onRelease button', 'button onReleaseOver button']);
    });

    it('a finger that drags gives way, unheard, once it has rested for a second', async () => {
      const piece = box('piece', 300, 0);
      piece.draggable = true;
      listen(piece, 'onRelease', 'onDragStop');
      press(game, 350, 50, 1);
      await game.run(900);
      // 40 units are more than the 30 of a tremble, so the rest starts again here, at 0.
      move(game, 390, 50, 1);
      await game.run(500);
      // It trembles, and the second goes on.
      move(game, 410, 60, 1);
      await game.run(450);
      // The last move went 22 units from the resting place, so the rest has lasted 950 ms: too
      // little, and this finger is refused. With 100 ms more the next one gets in.
      press(game, 50, 50, 2);
      expect(heard).toEqual([]);
      release(game, 50, 50, 2);
      await game.run(100);
      press(game, 50, 50, 3);
      move(game, 700, 50, 1);
      release(game, 700, 50, 1);
      // Grabbed 50 units from its left edge, the piece stood at 410 - 50 = 360 when the finger
      // lost it; the move to 700 no longer reaches it.
      expect([piece.x, heard]).toEqual([360, ['button onPress button']]);
    });
  });

  it('can be added up to the most that the engine tells apart', () => {
    const { input } = game;
    expect(input.pointer(4)).not.toBeNull();
    expect(input.pointer(5)).toBeNull();
    while (input.addPointer());
    expect(input.pointer(10)?.id).toBe(10);
    expect(input.pointer(11)).toBeNull();
  });

  it('find nobody of the old state in the new one', () => {
    const lasting: number[] = [];
    class Old extends State {
      override create(): void {
        // Plain listeners, which go with the state; the lasting one added below outlives it.
        listenToScreen();
        listen(box('old', 0, 0), 'onPress', 'onRelease');
      }
    }
    class New extends State {
      override create(): void {
        listen(box('new', 0, 0), 'onPress', 'onRelease');
      }
    }
    game.input.onPress.addLasting((pointer) => lasting.push(pointer.id));
    game.state.add('Old', Old);
    game.state.add('New', New);
    game.state.start('Old');
    game.step(3);
    game.input.maxPointers = 2;
    press(game, 50, 50, 1);
    expect(heard).toContain('old onPress old');
    heard = [];
    game.state.start('New');
    game.step(3);
    // This finger went down in the old state, so the new box under it hears nothing of its
    // lifting.
    move(game, 51, 51, 1);
    release(game, 51, 51, 1);
    expect(heard).toEqual([]);
    press(game, 50, 50, 2);
    expect(heard).toEqual(['new onPress new']);
    expect(lasting).toEqual([1, 1]);
    expect(game.input.maxPointers).toBe(2);
  });
});

describe('a dragged object', () => {
  function dragged(options: boolean | DragOptions): Sprite {
    const group = game.add.group();
    // With half the scale and a shift of 10, the finger at (30, 10) is at (40, 20) in the group,
    // and at (50, 20) it is at (80, 40).
    group.scale.set(0.5);
    group.x = 10;
    const piece = box('piece', 0, 0, group);
    piece.draggable = options;
    for (const name of ['onDragStart', 'onDragUpdate', 'onDragStop'] as const) {
      piece.events[name].add((_, pointer) => heard.push(`${name} ${pointer.x},${pointer.y}: ${piece.x},${piece.y}`));
    }
    return piece;
  }

  it.each<[string, boolean | DragOptions, string, string]>([
    ['keeps its distance to the finger', true, '0,0', '40,20'],
    ['sits on the finger', { centered: true }, '-10,-30', '30,-10'],
    ['slides sideways', { along: 'horizontal' }, '0,0', '40,0'],
    ['stays where it is', { along: 'none' }, '0,0', '0,0'],
  ])('%s, in the frame of its parent', (_, options, atPress, atMove) => {
    dragged(options);
    press(game, 30, 10);
    move(game, 50, 20);
    release(game, 50, 20);
    // The start is told before the piece moves, and an update follows within the press. Centered,
    // the middle goes to (40, 20), which puts the corner at (-10, -30).
    expect(heard).toEqual([
      'onDragStart 30,10: 0,0', `onDragUpdate 30,10: ${atPress}`, `onDragUpdate 50,20: ${atMove}`, `onDragStop 50,20: ${atMove}`,
    ]);
  });

  it.each<[string, (piece: Sprite) => void]>([
    ['its dragging was off', (piece) => { piece.draggable = false; piece.draggable = true; }],
    ['its input was off', (piece) => { piece.inputEnabled = false; piece.inputEnabled = true; }],
    ['it is no more', (piece) => piece.destroy()],
  ])('is dropped without a word once %s', (_, end) => {
    const piece = dragged(true);
    // The press at x = 30 passes; the move to 40 ends the drag from inside its own update.
    piece.events.onDragUpdate.add((_object, pointer) => pointer.x > 30 && end(piece));
    press(game, 30, 10);
    move(game, 40, 10);
    heard = [];
    move(game, 50, 10);
    expect(heard).toEqual([]);
    if (piece.exists) {
      // Another finger may take it while the first is still down.
      press(game, 30, 10, 2);
      expect(heard[0]).toMatch('onDragStart');
    }
    heard = [];
    release(game, 50, 10);
    expect(heard).toEqual([]);
  });

  it('stays under the finger when the start puts it into another group', () => {
    const piece = dragged(true);
    piece.events.onDragStart.add(() => {
      const { x, y } = piece.worldPosition;
      game.world.add(piece);
      piece.x = x;
      piece.y = y;
    });
    press(game, 30, 10);
    move(game, 50, 20);
    // The distance is taken after the start: 10 - 30 = -20, so x ends at 50 - 20 = 30. Taken
    // before, it would be -40, in units of the old group.
    expect([piece.x, piece.y]).toEqual([30, 10]);
  });

  it('has one finger, while others drag others', () => {
    const [a, b] = [box('a', 0, 0), box('b', 200, 0)];
    a.draggable = b.draggable = true;
    press(game, 50, 50, 1);
    press(game, 250, 50, 2);
    // The third finger lands on `a`, which the first already drags; its long move must leave `a`
    // at x = 0.
    press(game, 60, 50, 3);
    move(game, 50, 150, 1);
    move(game, 250, 250, 2);
    move(game, 960, 50, 3);
    expect([a.x, a.y, b.x, b.y]).toEqual([0, 100, 200, 200]);
  });
});
