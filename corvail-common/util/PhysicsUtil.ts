import type { Game } from 'engine/Game';

export class PhysicsUtil {
  /** Keeps a scaled copy of one shape under a new key, for a sprite of another size. */
  static resizePolygonData(
    game: Game, originalPhysicsKey: string, newPhysicsKey: string, shapeKey: string, scale: number,
  ): void {
    const polygons = game.cache.polygons(originalPhysicsKey)?.[shapeKey];
    if (!polygons) throw new Error(`There is no shape "${shapeKey}" under the key "${originalPhysicsKey}".`);
    const resized = polygons.map(({ shape }) => ({ shape: shape.map((coordinate) => coordinate * scale) }));
    game.load.polygons(newPhysicsKey, { [shapeKey]: resized });
  }
}
