/*
 * Keeps one shared store of planets by id, which `parse` fills from raw entries.
 */
import { PlanetStruct } from 'games/kovarra/model/PlanetStruct';

/** The catalogue of planets, which `assets/map/map.json` fills while the game loads. */
export class MapController {
  private static instance?: MapController;

  readonly planets = new Map<number, PlanetStruct>();

  static get Instance(): MapController {
    return (MapController.instance ??= new MapController());
  }

  parse(entries: readonly Partial<PlanetStruct>[]): void {
    for (const entry of entries) {
      const planet = new PlanetStruct().parse(entry);
      // A bad entry is logged and skipped, and the rest still load. Of two entries with one id,
      // the first stays.
      if (!planet) console.error('Planet found with no id');
      else if (this.planets.has(planet.id)) console.error(`Duplicate id found: ${planet.id}`);
      else this.planets.set(planet.id, planet);
    }
  }
}
