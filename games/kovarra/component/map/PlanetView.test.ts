/*
 * Checks that a planet gets its layers back unchanged after it was hidden, for an ordinary planet
 * with and without a feature and for a special one. Each case lays its look over a common default
 * and lists the layers expected, as key, frame, tint and width.
 */
import { expect, it } from 'vitest';
import { addPicture } from 'engine/testing';
import type { Sprite } from 'engine/display/Sprite';
import { PlanetView } from 'games/kovarra/component/map/PlanetView';
import { SpecialPlanetEnum } from 'games/kovarra/model/PlanetStruct';
import { seatParty } from 'games/kovarra/testing';

it.each([
  ['with a feature', { feature: 3 }, [['planet-base', 0, 0x055ccf, 400], ['planet-textures', 2, 0xffffff, 400], ['planet-feature-3', 0, 0xffffff, 400]]],
  ['without one', { feature: -1 }, [['planet-base', 0, 0x055ccf, 400], ['planet-textures', 2, 0xffffff, 400]]],
  ['of a kind of its own', { specialId: SpecialPlanetEnum.KOVARRA }, [['planet-base', 0, 0xffffff, 400]]],
])('a planet %s shows its layers again after it was hidden', async (_, look, layers) => {
  const { game, table } = await seatParty();
  addPicture(game, 'planet-base', 400, 400, 2);
  // Half as wide as the base, so the expected width of 400 also proves that the upper layers are
  // scaled by 2.
  addPicture(game, 'planet-textures', 200, 200, 5);
  addPicture(game, 'planet-feature-3', 200, 200, 2);
  const planet = table.add.existing(new PlanetView(game, { tint: 6, texture: 2, feature: 3, specialId: SpecialPlanetEnum.NONE, ...look }));
  const shown = (): unknown[] => (planet.children as readonly Sprite[]).filter(({ visible }) => visible)
    .map(({ key, frame, tint, width }) => [key, frame, tint, width]);
  expect(shown()).toEqual(layers);
  planet.hidden = true;
  // What is expected while hidden follows from the same list: the texture drops out, and the rest
  // stand on frame 1.
  expect(shown().map((layer) => (layer as unknown[]).slice(0, 2))).toEqual(layers.map(([key]) => [key, 1]).filter(([key]) => key !== 'planet-textures'));
  planet.hidden = false;
  expect(shown()).toEqual(layers);
});
