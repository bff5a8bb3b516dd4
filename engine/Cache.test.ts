/*
 * Checks how pictures are cut into frames and how the cache hands them out and lets them go. The
 * atlas, sheet and whole pictures share one kind of blank source, 100 by 50, so only places and
 * sizes matter, not what is drawn. Frames are looked up by number and by name, and the end of a
 * picture is followed through the unloading of its source.
 */
import { describe, expect, it, vi } from 'vitest';
import { TextureSource } from 'pixi.js';
import { atlasPicture } from 'engine/files/atlasPicture';
import { missingPicture } from 'engine/files/missingPicture';
import { sheetPicture, wholePicture } from 'engine/files/Picture';
import { Rectangle } from 'engine/geometry';
import { testGame } from 'engine/testing';

const source = () => new TextureSource({ width: 100, height: 50 });
/**
 * The x tells the frames apart: it equals the frame's place in the file.
 */
const box = (x: number) => ({ frame: { x, y: 0, w: 10, h: 10 } });

describe('Cache', () => {
  it('finds frames by number in file order and by name, in each kind of atlas', () => {
    // JavaScript lists the keys "2" and "10" of an object before the others, so file order can't
    // be taken from a parsed object. As a name "2" is frame 4, while the number 2 is the frame
    // named "10".
    const names = ['00', '09', '10', 'over', '2'];
    // The first text is joined by hand, because an object passed to JSON.stringify would already
    // have lost the order.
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

  it('puts a frame together from parts when it is first shown, in the size of its units', () => {
    const part = (x: number) => ({ ...box(x), spriteSourceSize: { x: 3, y: 4, w: 10, h: 10 }, sourceSize: { w: 35, h: 70 } });
    // Layers are indexes into the parts. The size is the source size over the scale: 35 / 0.7 = 50
    // and 70 / 0.7 = 100.
    const text = JSON.stringify({ frames: [{ filename: 'one', layers: [0] }, { filename: 'two', layers: [1, 0] }, { filename: 'flat', ...part(2) }], parts: [part(0), part(1)], meta: { scale: '0.7' } });
    const picture = atlasPicture(source(), text);
    for (const frame of ['one', 'two', 'flat']) expect([picture.texture(frame).width, picture.texture(frame).height]).toEqual([50, 100]);
    // Name and number give the very same texture, so a frame is put together once and kept.
    expect(picture.texture('two')).toBe(picture.texture(1));
    expect(picture.texture('two').source).not.toBe(picture.texture('one').source);
  });

  it('cuts a sheet row by row', () => {
    const { cache } = testGame();
    cache.setPicture('sheet', sheetPicture(source(), 30, 25));
    cache.setPicture('short', sheetPicture(source(), 30, 25, 4));
    // Three whole columns fit into 100, with 10 left over, and two rows into 50. Frame 4 is then
    // the second in the second row.
    expect(cache.frameCount('sheet')).toBe(6);
    expect(cache.frameCount('short')).toBe(4);
    expect(cache.frame('sheet', 4)).toEqual(new Rectangle(30, 25, 30, 25));
  });

  it('lets a picture go without touching what shows it or another key of its file', () => {
    const game = testGame();
    const file = source();
    // The cache only unloads sources that carry this flag.
    file.autoGarbageCollect = true;
    const unload = vi.spyOn(file, 'unload');
    game.cache.setPicture('one', wholePicture(file));
    game.cache.setPicture('two', wholePicture(file));
    const sprite = game.add.sprite(0, 0, 'one');
    game.cache.remove('one');
    // The key "two" still holds the same source, so its video memory must stay.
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
    // The key is remembered as reported, so this second request logs nothing.
    cache.picture('nowhere');
    expect(error).toHaveBeenCalledOnce();
  });
});
