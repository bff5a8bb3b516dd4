import { describe, expect, it, vi } from 'vitest';
import { TextureSource } from 'pixi.js';
import { atlasPicture } from 'engine/files/atlasPicture';
import { missingPicture } from 'engine/files/missingPicture';
import { sheetPicture, wholePicture } from 'engine/files/Picture';
import { Rectangle } from 'engine/geometry';
import { testGame } from 'engine/testing';

const source = () => new TextureSource({ width: 100, height: 50 });
const box = (x: number) => ({ frame: { x, y: 0, w: 10, h: 10 } });

describe('Cache', () => {
  it('finds frames by number in file order and by name, in each kind of atlas', () => {
    const names = ['00', '09', '10', 'over', '2'];
    const texts = {
      object: `{ "frames": { ${names.map((name, index) => `"${name}": ${JSON.stringify(box(index))}`).join()} }, "meta": {} }`,
      list: JSON.stringify({ frames: names.map((filename, index) => ({ filename, ...box(index) })) }),
      xml: `<TextureAtlas>${names.map((name, index) => `<SubTexture name="${name}" x="${index}" y="0" width="10" height="10"/>`).join('\n')}</TextureAtlas>`,
    };
    const { cache } = testGame();
    for (const [key, text] of Object.entries(texts)) {
      cache.setPicture(key, atlasPicture(source(), text));
      expect(cache.frameCount(key)).toBe(names.length);
      names.forEach((name, index) => {
        expect(cache.frame(key, name)?.x, `${key} ${name}`).toBe(index);
        expect(cache.frame(key, index)?.x).toBe(index);
      });
      expect(cache.frame(key, 'unknown')).toBeNull();
      expect(cache.picture(key).numberOf('unknown')).toBe(0);
    }
  });

  it('cuts a sheet row by row', () => {
    const { cache } = testGame();
    cache.setPicture('sheet', sheetPicture(source(), 30, 25));
    cache.setPicture('short', sheetPicture(source(), 30, 25, 4));
    expect(cache.frameCount('sheet')).toBe(6);
    expect(cache.frameCount('short')).toBe(4);
    expect(cache.frame('sheet', 4)).toEqual(new Rectangle(30, 25, 30, 25));
  });

  it('lets a picture go without touching what shows it or another key of its file', () => {
    const game = testGame();
    const file = source();
    file.autoGarbageCollect = true;
    const unload = vi.spyOn(file, 'unload');
    game.cache.setPicture('one', wholePicture(file));
    game.cache.setPicture('two', wholePicture(file));
    const sprite = game.add.sprite(0, 0, 'one');
    game.cache.remove('one');
    expect(unload).not.toHaveBeenCalled();
    game.cache.remove('two');
    expect(unload).toHaveBeenCalledOnce();
    expect([sprite.width, file.destroyed, game.cache.hasImage('one')]).toEqual([100, false, false]);
    game.cache.remove('never there');
  });

  it('marks and reports an unknown key once', () => {
    const error = vi.spyOn(console, 'error').mockImplementation(() => {});
    const { cache } = testGame();
    expect(cache.picture('nowhere')).toBe(missingPicture());
    cache.picture('nowhere');
    expect(error).toHaveBeenCalledOnce();
  });
});
