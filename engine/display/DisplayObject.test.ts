/*
 * Checks how display objects measure, place, nest, update and end themselves, by reading the
 * engine's objects and the PixiJS objects behind them side by side. Each test gets a fresh game
 * with two pictures, box at 100 by 50 and tall at 20 by 200, and builds its objects through small
 * helpers that leave them off the world until a test puts them there. Expected numbers follow from
 * those picture sizes, so a change to either shifts results throughout. Tests that depend on
 * tweens, the camera or updates move the game's clock on by hand.
 */
import { Container, updateRenderGroupTransforms } from 'pixi.js';
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { Bitmap } from 'engine/display/Bitmap';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Rectangle } from 'engine/geometry';
import type { Game } from 'engine/Game';
import { addPicture, testGame } from 'engine/testing';

let game: Game;

beforeEach(() => {
  game = testGame();
  addPicture(game, 'box', 100, 50);
  addPicture(game, 'tall', 20, 200);
});

/**
 * Rounds to three decimals, as turns by way of sine and cosine leave tiny remainders. Adding 0
 * makes a plain 0 of -0, which toEqual would tell apart from 0.
 */
function edgesOf({ left, top, right, bottom }: DisplayObject): number[] {
  return [left, top, right, bottom].map((edge) => Math.round(edge * 1000) / 1000 + 0);
}

function make<T extends DisplayObject>(object: T, set: (object: T) => void): T {
  set(object);
  return object;
}

/**
 * A new sprite at 10, 20 on each call, without a parent, so its edges start out as 10, 20, 110,
 * 70.
 */
const box = (set: (sprite: Sprite) => void = () => {}) => make(game.make.sprite(10, 20, 'box'), set);
/**
 * The children go in before the setter runs, so a setter may already rely on what the group holds.
 */
const group = (set: (group: Group) => void, ...children: DisplayObject[]) => {
  const made = game.make.group();
  for (const child of children) made.add(child);
  set(made);
  return made;
};

describe('edges in the parent\'s frame', () => {
  // The objects come from functions because the table is built while the tests are being
  // collected, when beforeEach has not yet made a game. For the anchored case, the own box runs
  // from -50 to 50 and from -50 to 0; doubled and moved to 10, 20 it gives -90, -80, 110, 20.
  it.each<[string, () => DisplayObject, number[]]>([
    ['a picture', () => box(), [10, 20, 110, 70]],
    ['anchored and scaled', () => box((it) => { it.anchor.set(0.5, 1); it.scale.set(2); }), [-90, -80, 110, 20]],
    ['with a pivot', () => box((it) => { it.pivot.set(10, 5); it.scale.set(2); }), [-10, 10, 190, 110]],
    ['mirrored', () => box((it) => it.scale.set(-1, 1)), [-90, 20, 10, 70]],
    ['a turned picture as if it were upright', () => box((it) => { it.angle = 90; }), [10, 20, 110, 70]],
    ['a hidden one', () => box((it) => { it.visible = false; }), [10, 20, 110, 70]],
    ['a shrunken one', () => box((it) => it.scale.set(0)), [10, 20, 10, 20]],
    ['a picture that carries another', () => box((it) => it.add(game.make.sprite(500, 0, 'box'))), [10, 20, 110, 70]],
    ['shapes', () => game.make.graphics(5, 5).beginFill(0, 0).rect(-10, 0, 30, 40), [-5, 5, 25, 45]],
    ['shapes without any', () => game.make.graphics(5, 5), [5, 5, 5, 5]],
    ['tiles', () => make(game.make.tileSprite(0, 0, 300, 0, 'box'), (it) => it.tileScale.set(3)), [0, 0, 300, 0]],
    ['an empty group', () => group((it) => { it.x = 7; }), [7, 0, 7, 0]],
    ['a group upside down', () => group((it) => { it.angle = 180; }, box()), [-110, -70, -10, -20]],
    ['a group on its side', () => group((it) => { it.angle = -90; }, box()), [20, -110, 70, -10]],
    ['a slanted group as if it were upright', () => group((it) => it.skew.set(0.3, 0), box()), [10, 20, 110, 70]],
    ['a mirrored group', () => group((it) => it.scale.set(-2, 1), box()), [-220, 20, -20, 70]],
    ['a group with a turned child', () => group(() => {}, box((it) => { it.angle = 90; })), [-40, 20, 10, 120]],
    ['a shrunken group', () => group((it) => { it.x = 3; it.scale.set(0); }, box()), [3, 0, 3, 0]],
    ['only what a group shows, the transparent included', () => group(() => {},
      box((it) => { it.alpha = 0; }), make(game.make.sprite(400, 0, 'box'), (it) => { it.visible = false; })), [10, 20, 110, 70]],
    ['groups in a hidden group', () => group((it) => { it.visible = false; }, group((it) => it.scale.set(2), box()), box()), [10, 20, 220, 140]],
  ])('%s', (_, create, expected) => {
    const object = create();
    expect(edgesOf(object)).toEqual(expected);
    // Measured before the edges are written, since those setters only shift x and y and must leave
    // the size alone. The plain picture, 100 wide, goes from 10 to 110 over to 900 to 1000.
    const width = object.right - object.left;
    object.right = 1000;
    object.centerY = 500;
    expect(object.left).toBeCloseTo(1000 - width);
    expect((object.top + object.bottom) / 2).toBeCloseTo(500);
  });

  it('take part in tweens and follow what a group holds', () => {
    const child = box();
    const holder = group(() => {}, child);
    // The child's left edge is at 10 in the group, so this puts the group's x at -10. With the
    // child then moved to -20, the edge reads -10 - 20 = -30, without anything having been told of
    // the change.
    holder.left = 0;
    child.x -= 30;
    expect(holder.left).toBe(-30);
    game.world.add(holder);
    // The edge has no field of its own: what the tween writes goes through the setter and ends up
    // in x.
    game.tweens.to(holder, { right: 1080 }, { duration: 100 });
    game.step(10);
    expect(holder.right).toBe(1080);
  });
});

describe('size', () => {
  it('keeps a mirrored object mirrored, by way of nothing too', () => {
    const sprite = box((it) => it.scale.set(-1, 1));
    // The scale becomes 0 times -1, which is -0. That sign is all that remains of the mirroring,
    // and the next write takes it up: 200 / 100 gives -2.
    sprite.width = 0;
    sprite.width = 200;
    sprite.height = 200;
    expect([sprite.scale.x, sprite.scale.y, sprite.width]).toEqual([-2, 4, 200]);
    // A group's natural width is measured without its own scale, so it is still 100 at scale 0,
    // and 50 / 100 can bring the group back.
    const holder = group((it) => it.scale.set(0), box());
    holder.width = 50;
    expect(holder.scale.x).toBe(0.5);
    // Without a natural width there is nothing to divide by, so the setter leaves the scale at 1.
    const empty = group(() => {});
    empty.width = 50;
    expect([empty.width, empty.scale.x]).toEqual([0, 1]);
  });

  it('changes with the picture, while the scale stays', () => {
    const sprite = box();
    sprite.width = 200;
    sprite.setPicture('tall');
    expect([sprite.scale.x, sprite.width, sprite.naturalHeight, sprite.key]).toEqual([2, 40, 200, 'tall']);
    // The bitmap rounds 9.5 up to 10 pixels, which the kept scale of 2 shows as 20. It was made
    // without a key, so the sprite has none either.
    sprite.setPicture(new Bitmap(game, 9.5, 10));
    expect([sprite.width, sprite.key]).toEqual([20, null]);
  });

  it('is free without a picture, and doesn\'t stretch what is carried', () => {
    const frame = game.make.sprite(10, 10);
    const child = frame.add(game.make.sprite(0, 0, 'box'));
    expect(edgesOf(frame)).toEqual([10, 10, 10, 10]);
    // Without a picture the written size becomes the sprite's own rather than a scale; a changed
    // scale would show in the child's bounds below.
    frame.width = 300;
    frame.height = 40;
    frame.anchor.set(0.5);
    expect(edgesOf(frame)).toEqual([-140, -10, 160, 30]);
    expect(child.worldBounds).toEqual(new Rectangle(10, 10, 100, 50));
  });

  it('of tiles is their own', () => {
    const tiles = game.make.tileSprite(0, 0, 300, 20, 'box');
    // A width of 500 at scale 2 means 250 of the object's own units: tiles take the new size and
    // leave the scale as it is.
    tiles.scale.set(2);
    tiles.width = 500;
    expect([tiles.scale.x, tiles.naturalWidth, tiles.width]).toEqual([2, 250, 500]);
  });
});

describe('the place on the world', () => {
  it('is right at once, inside hidden, turned and scaled groups', () => {
    const sprite = box();
    const inner = group((it) => { it.x = 100; it.angle = 90; }, sprite);
    const outer = game.add.group();
    outer.add(inner);
    outer.scale.set(2);
    outer.visible = false;
    // Moved after the nesting and with no step in between, so a matrix kept from earlier would
    // give a wrong place. The point 30, 20 turns to -20, 30, moves to 80, 30 and doubles to 160,
    // 60.
    sprite.x = 30;
    expect(sprite.worldPosition).toMatchObject({ x: 160, y: 60 });
    const { x, y, width, height } = sprite.worldBounds;
    expect([x, y, width, height].map(Math.round)).toEqual([60, 60, 100, 200]);
    const corner = sprite.toLocal(sprite.toWorld({ x: 100, y: 50 }));
    expect([corner.x, corner.y]).toEqual([expect.closeTo(100), expect.closeTo(50)]);
  });

  it('leans to the left below for a positive skew', () => {
    const slanted = group((it) => it.skew.set(0.3, 0));
    const { x, y } = slanted.toWorld({ x: 0, y: 100 });
    expect([x.toFixed(2), y.toFixed(2)]).toEqual(['-29.55', '95.53']);
    slanted.skew.set(0, 0.3);
    expect(slanted.toWorld({ x: 100, y: 0 }).y).toBeCloseTo(29.55);
    expect([slanted.skew.x, slanted.skew.y]).toEqual([0, 0.3]);
  });

  it('doesn\'t follow the camera, and what is fixed to it stays in view', () => {
    const holder = game.add.group();
    holder.scale.set(2);
    const sprite = holder.add(box());
    sprite.fixedToCamera = true;
    holder.add(box());
    game.camera.x = 40;
    game.step();
    const drawn = sprite.pixi.getGlobalPosition();
    expect([drawn.x, drawn.y, sprite.x, sprite.worldPosition.x]).toEqual([20, 40, 10, 20]);
    // A fixed object has a container of its own between itself and its parent. That one must take
    // the object's index in the parent, or the drawing order would change.
    expect(holder.children[0].outerPixi).toBe(holder.pixi.children[0]);

    // With the holder fixed as well, the sprite's own correction has to drop to nothing, or the
    // camera's move would be taken back twice.
    holder.fixedToCamera = true;
    game.step();
    expect(sprite.pixi.getGlobalPosition().x).toBe(20);
    holder.fixedToCamera = false;
    game.step();
    // The sprite still carries the correction for a camera at 40. It has to be cleared while the
    // sprite has no parent, because after the later add its place is read without another step.
    holder.remove(sprite);
    game.camera.x = 0;
    game.step();
    holder.add(sprite);
    expect(sprite.pixi.getGlobalPosition().x).toBe(20);
  });
});

describe('nesting', () => {
  it('keeps the order that was asked for', () => {
    const holder = game.add.group();
    const [a, b, c, d] = ['a', 'b', 'c', 'd'].map((name) => make(game.make.sprite(0, 0, 'box'), (it) => { it.name = name; }));
    // Each look at the order also compares the engine's list with PixiJS's, which must not drift
    // apart.
    const order = () => {
      expect(holder.children.map((child) => child.pixi)).toEqual(holder.pixi.children);
      return holder.children.map((child) => child.name).join('');
    };
    for (const child of [a, b, c]) holder.add(child);
    holder.addAt(d, 1);
    expect(order()).toBe('adbc');
    a.bringToTop();
    c.sendToBack();
    expect(order()).toBe('cdba');
    // The others all stay at y 0, so only a moves and c, d, b keep their order.
    a.y = -1;
    holder.sortChildren((one, other) => one.y - other.y);
    expect(order()).toBe('acdb');
    holder.remove(c);
    expect([order(), c.parent, c.exists]).toEqual(['adb', null, true]);
    game.world.add(b);
    expect(order()).toBe('ad');
    // The holder contains a, so this would close a circle; the add is refused and the holder stays
    // where it was.
    a.add(holder);
    expect(holder.parent).toBe(game.world);
    // Each destroy takes a child off the holder, yet none is skipped: a removal replaces the list
    // and leaves the one being walked as it was.
    for (const child of holder.children) child.destroy();
    expect(holder.children).toEqual([]);
  });

  it('keeps what was put away for use again', () => {
    const pool = game.add.group();
    const [text, , sprite] = [pool.add(game.make.text(0, 0, '')), pool.add(box()), pool.add(box())];
    expect(pool.firstDead(Sprite)).toBeNull();
    text.kill();
    sprite.kill();
    // The text is dead and comes first but is no Sprite, and the second child is alive.
    expect(pool.firstDead(Sprite)).toBe(sprite);
    sprite.revive();
    expect([pool.firstDead(Sprite), sprite.visible]).toEqual([null, true]);
  });

  it('puts a group on the world unless a parent, or none, is named', () => {
    expect(new Group(game).parent).toBe(game.world);
    expect(new Group(game, null).parent).toBeNull();
    expect(game.make.group().parent).toBeNull();
    class Page extends Group {
      content = new Group(this.game, null);
      override add<T extends DisplayObject>(child: T): T {
        return this.content.add(child);
      }
    }
    const page = new Page(game, null);
    // By way of addAt, because the overridden add would pass the content on to itself, which is
    // refused.
    page.addAt(page.content, 0);
    const sprite = page.add(box());
    expect([sprite.parent, new Group(game, page).parent, page.content.parent]).toEqual([page.content, page.content, page]);
  });
});

describe('tint', () => {
  it('colours the own picture, not what it carries', () => {
    const carrier = game.add.sprite(0, 0, 'box');
    const child = carrier.add(game.make.sprite(0, 0, 'box'));
    carrier.tint = 0xff8000;
    carrier.alpha = 0.5;
    // The inherited colours are worked out only when a render group is updated, so the world's
    // view is put under one here, with no renderer needed.
    const root = new Container({ isRenderGroup: true, children: [game.world.view] });
    if (root.renderGroup) updateRenderGroupTransforms(root.renderGroup, true);
    expect(carrier.tint).toBe(0xff8000);
    // The bytes run alpha, blue, green, red: ff8000 at half alpha reads 7f0080ff. The child
    // inherits the alpha but stays white.
    expect([carrier, child].map((sprite) => (sprite.pixi.groupColorAlpha >>> 0).toString(16))).toEqual(['7f0080ff', '7fffffff']);
  });
});

describe('the end', () => {
  it('comes to each child by its own destroy, once, and leaves nothing that throws', () => {
    const ends = vi.fn();
    class Part extends Sprite {
      override destroy(): void {
        if (this.exists) ends(this.name);
        super.destroy();
      }
    }
    const holder = game.add.group();
    const part = holder.add(make(new Part(game, 5, 0, 'box'), (it) => { it.name = 'part'; }));
    part.add(new Part(game));
    holder.destroy();
    holder.destroy();
    expect(ends.mock.calls).toEqual([['part'], ['']]);
    expect([holder.exists, part.exists, part.alive, part.parent, game.world.children]).toEqual([false, false, false, null, []]);
  });

  it.each<[string, () => DisplayObject]>([
    ['group', () => game.add.group()],
    ['sprite', () => game.add.sprite(0, 0, 'box')],
    ['text', () => game.add.text(0, 0, 'words')],
    ['graphics', () => game.add.graphics().beginFill(0).rect(0, 0, 9, 9)],
    ['tiles', () => game.add.tileSprite(0, 0, 9, 9, 'box')],
    ['button', () => game.add.button(0, 0, 'box')],
    ['emitter', () => game.add.emitter(0, 0, 'box')],
  ])('of a %s does no harm to later reads, writes and calls', (_, create) => {
    const object = create();
    // Mask, camera and input are all set up first, so that destroy has each of them to undo.
    const mask = game.add.graphics();
    object.mask = mask;
    object.fixedToCamera = true;
    object.inputEnabled = true;
    object.destroy();
    mask.destroy();
    const names = new Set<string>();
    // Accessors live on the prototypes, so the whole chain is walked to find the inherited ones
    // too.
    for (let kind: object | null = object; kind && kind !== Object.prototype; kind = Object.getPrototypeOf(kind) as object | null) {
      for (const name of Object.getOwnPropertyNames(kind)) names.add(name);
    }
    for (const name of names) {
      const value: unknown = Reflect.get(object, name);
      // Writing back the value just read runs the setters. Reflect.set returns false for a
      // property with only a getter, where an assignment would throw.
      if (typeof value === 'number' || typeof value === 'boolean') Reflect.set(object, name, value);
    }
    for (const point of [object.scale, object.pivot, object.anchor, object.skew]) point.set(point.x + 1);
    object.left = object.centerY = 5;
    object.kill();
    object.revive();
    object.add(game.make.group());
    game.world.add(object);
    object.bringToTop();
    object.events.onPress.add(() => {});
    if (object instanceof Sprite) object.setPicture('tall');
    expect([object.children, object.parent, object.alive]).toEqual([[], null, false]);
    game.step(2);
  });
});

describe('each step', () => {
  it('updates children before their parent, the hidden too, and nothing that has gone meanwhile', () => {
    const calls: string[] = [];
    class Ticking extends Group {
      override update(): void {
        calls.push(this.name);
        // Removes the sibling next in line while the step is under way; it must not get its turn
        // any more.
        if (this.name === 'first') this.parent?.children[1].destroy();
        // Joins the parent in the middle of the step, and must wait for the next one to be
        // updated.
        if (this.name === 'last') make(new Ticking(game, this.parent), (it) => { it.name = 'new'; });
      }
    }
    const parent = make(new Ticking(game), (it) => { it.name = 'parent'; });
    for (const name of ['first', 'doomed', 'last']) make(new Ticking(game, parent), (it) => { it.name = name; });
    make(new Ticking(game, null), (it) => { it.name = 'detached'; });
    parent.visible = false;
    game.step();
    expect(calls).toEqual(['first', 'last', 'parent']);
  });
});

it('draws the children of a group one after the other, and by the end all of them', async () => {
  const group = game.add.group();
  const children = [1, 2, 3, 4].map(() => group.add(game.make.sprite()));
  // Counts over the list made at the start, so the destroyed child is still looked at and has to
  // be renderable by the end as well.
  const drawn = (): number => children.filter(({ pixi }) => pixi.renderable).length;
  group.drawInTurn(100);
  children[2].destroy();
  const counts = [drawn()];
  for (let part = 0; part < 4; part++) {
    await game.run(25);
    counts.push(drawn());
  }
  expect(counts).toEqual([0, 2, 3, 4, 4]);
});

it('leaves out of the picture what is wholly transparent', () => {
  const shade = game.add.graphics();
  // The alphas cross zero in both directions, and the step from 0.5 to 1 checks that a change
  // without a crossing leaves the object drawn.
  const isDrawn = [0, 0.5, 1, 0, 1].map((alpha) => {
    shade.alpha = alpha;
    return shade.pixi.renderable;
  });
  expect(isDrawn).toEqual([false, true, true, false, true]);
});
