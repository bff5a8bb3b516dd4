export enum SpecialPlanetEnum {
  NONE,
  KOVARRA,
  ZEPHRANE,
  STATION,
}

/** A planet by its name and by the shared pieces that it is drawn from. */
export class PlanetStruct {
  id!: number;
  name = '';
  /** The base colour, by its place in the planet view's table. */
  tint = 0;
  /** The frame of the surface sheet. */
  texture = 0;
  /** The number of what lies over the surface; -1 for nothing. */
  feature = -1;
  specialId = SpecialPlanetEnum.NONE;

  /** Gives nothing for an entry without an id. */
  parse(data: Partial<PlanetStruct>): this | undefined {
    if (data.id === undefined) return undefined;
    this.id = data.id;
    this.name = data.name || '';
    this.tint = data.tint || 0;
    this.texture = data.texture || 0;
    this.feature = data.feature || -1;
    this.specialId = data.specialId || SpecialPlanetEnum.NONE;
    return this;
  }
}
