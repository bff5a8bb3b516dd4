/*
 * Builds the benchmark's scene from the engine's own groups, sprites and tweens. `buildWithEngine`
 * nests the groups, each inside the one before, and then starts tweens on the first sprites. Each
 * group places its sprites by the shared plan, and its `update` sways it and turns them.
 */
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import { placeOf, SPRITES, SPRITES_PER_GROUP, swayAt, TWEEN_MS, TWEENS } from 'tools/bench/scenes/plan';

/** A group that moves itself and what it holds, as the games' own objects do. */
class SwayingGroup extends Group {
  private readonly spins: number[] = [];

  constructor(game: Game, private readonly depth: number, key: string) {
    super(game, null);
    for (let i = 0; i < SPRITES_PER_GROUP; i++) {
      const { x, y, spin } = placeOf(depth * SPRITES_PER_GROUP + i);
      const sprite = this.add(game.make.sprite(x, y, key));
      sprite.anchor.set(0.5);
      this.spins.push(spin);
    }
  }

  override update(): void {
    this.x = swayAt(this.game.time.now, this.depth);
    // The sprites were added first, so these indexes meet them and not the group nested after
    // them.
    this.spins.forEach((spin, index) => (this.children[index].angle += spin));
  }
}

/** Fills the parent; the game's steps do the rest. */
export function buildWithEngine(game: Game, parent: DisplayObject, key: string): void {
  const sprites: DisplayObject[] = [];
  for (let depth = 0; depth < SPRITES / SPRITES_PER_GROUP; depth++) {
    const group = parent.add(new SwayingGroup(game, depth, key));
    // Taken before the next group joins as a further child, so the list holds sprites alone. The
    // 50 that get tweens are those of depths 0 and 1.
    sprites.push(...group.children);
    parent = group;
  }
  for (const sprite of sprites.slice(0, TWEENS)) {
    game.tweens.to(sprite, { y: sprite.y + 200, alpha: 0.4 }, { duration: TWEEN_MS, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
  }
}
