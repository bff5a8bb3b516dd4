/*
 * Builds each kind of display object with the game passed in, and hands nearly all of them to one
 * private step that decides by the factory's identity whether they go on the world. Two methods
 * bypass that step: bitmaps are returned as they are, and objects made elsewhere follow a hook
 * that can be swapped.
 */
import { Bitmap } from 'engine/display/Bitmap';
import { Button, type ButtonFrames } from 'engine/display/Button';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Emitter, type EmitterOptions } from 'engine/display/Emitter';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import type { Game } from 'engine/Game';

/** Makes display objects. The game's `add` puts them on the world, its `make` nowhere. */
export class Factory {
  /** Where `existing` puts objects; the world unless set. Counts until the state ends. */
  placeExisting: ((object: DisplayObject) => void) | null = null;

  constructor(private readonly game: Game) {}

  /** Places an object that was made elsewhere. */
  existing<T extends DisplayObject>(object: T): T {
    // The hook takes over completely: the world doesn't get the object as well. This holds for the
    // game's `make` too, since `place` isn't asked here.
    if (this.placeExisting) this.placeExisting(object);
    else this.game.world.add(object);
    return object;
  }

  sprite(x = 0, y = 0, key?: string | Bitmap | null, frame?: number | string): Sprite {
    return this.place(new Sprite(this.game, x, y, key, frame));
  }

  image(x = 0, y = 0, key?: string | Bitmap | null, frame?: number | string): Sprite {
    return this.sprite(x, y, key, frame);
  }

  text(x: number, y: number, text: string | number, style?: TextStyle): Text {
    return this.place(new Text(this.game, x, y, text, style));
  }

  graphics(x = 0, y = 0): Graphics {
    return this.place(new Graphics(this.game, x, y));
  }

  group(): Group {
    // Null matters: with the parent left out, the group's constructor would add it to the world
    // itself, even for `make`.
    return this.place(new Group(this.game, null));
  }

  tileSprite(x: number, y: number, width: number, height: number, key: string, frame?: number | string): TileSprite {
    return this.place(new TileSprite(this.game, x, y, width, height, key, frame));
  }

  button(x = 0, y = 0, key?: string | Bitmap | null, onClick?: (button: Button) => void, frames?: ButtonFrames): Button {
    return this.place(new Button(this.game, x, y, key, onClick, frames));
  }

  /**
   * Throws nothing until its `start` or `emit` is called. Without options, particles stay where
   * they start for 2000 ms.
   */
  emitter(x: number, y: number, key: string, options?: EmitterOptions): Emitter {
    return this.place(new Emitter(this.game, x, y, key, options));
  }

  /** A bitmap is no display object: sprites show it. */
  bitmap(width: number, height: number, key?: string): Bitmap {
    return new Bitmap(this.game, width, height, key);
  }

  private place<T extends DisplayObject>(object: T): T {
    // Compared at each call, so any factory other than the game's `make` adds to the world.
    return this === this.game.make ? object : this.game.world.add(object);
  }
}
