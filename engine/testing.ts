import 'engine/testingSetup';
import { Rectangle, Texture, TextureSource } from 'pixi.js';
import { Picture } from 'engine/files/Picture';
import { Game, type GameOptions } from 'engine/Game';
import { measureTextsPlainly } from 'engine/testingText';

/** A game that its test steps by hand. It draws nothing, and the same chances come each time. */
export function testGame(options: GameOptions = {}): Game {
  measureTextsPlainly();
  return new Game({ manual: true, width: 1080, height: 1920, seed: 1, ...options });
}

/** Puts a picture under a key; all its frames, counted or named, have the given size. */
export function addPicture(game: Game, key: string, width: number, height: number, frames: number | readonly string[] = 1): void {
  const names = typeof frames === 'number' ? Array.from({ length: frames }, (_, index) => String(index)) : frames;
  const source = new TextureSource({ width: width * names.length, height });
  game.cache.setPicture(key, new Picture(source, names.map((name, index) => {
    return { name, texture: new Texture({ source, frame: new Rectangle(width * index, 0, width, height) }) };
  })));
}
