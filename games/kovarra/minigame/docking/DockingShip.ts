/*
 * Builds a ship's picture with ports at fixed places and deals the shapes out to them at random.
 * The ports are kept by shape, so callers ask for a shape and never need to know its place. Places
 * and sizes are in the units of the unscaled picture, and a scale on the group carries the ports
 * along.
 */
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Point, type Rectangle } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import { Dock } from 'games/kovarra/minigame/docking/Dock';
import { DOCK_TYPES, type DockTypeValue } from 'games/kovarra/minigame/docking/DockType';

/** In shares of the ship's picture, as are the sizes. */
const PORTS = [[0.655, 0.66], [0.655, 0.36], [0.35, 0.78], [0.355, 0.51], [0.355, 0.23]] as const;
const HITBOX_SIZE = 0.1;
const PORT_SIZE = 0.25;

/** The party's rocket from near by, with a port of each shape. Which shape is where changes from game to game. */
export class DockingShip extends Group {
  readonly base: Sprite;
  readonly docks: ReadonlyMap<DockTypeValue, Dock>;

  constructor(game: EngineGame) {
    super(game);
    this.base = this.add(new Sprite(game, 0, 0, 'docking-docks'));
    const { width, height } = this.base;
    // Shuffles a copy, so the shared list keeps its order. There must be at least as many shapes
    // as places.
    const types = shuffle([...DOCK_TYPES]);
    this.docks = new Map(PORTS.map(([x, y], index) => {
      const dock = this.add(new Dock(game, types[index], width * HITBOX_SIZE));
      scaleToSingleBound(dock, width * PORT_SIZE);
      dock.angle = -90;
      // On a picture 1000 wide and 800 high the first port lies at 655, 528.
      dock.x = width * x;
      dock.y = height * y;
      return [dock.dockType, dock];
    }));
  }

  getTargetDockArea(dockTargetType: DockTypeValue): Rectangle {
    return this.dock(dockTargetType).hitbox;
  }

  /** In the ship's own units. */
  getTargetLocation(dockTargetType: DockTypeValue): Point {
    const { x, y } = this.dock(dockTargetType);
    return new Point(x, y);
  }

  setTargetsActive(): void {
    for (const dock of this.docks.values()) dock.active = true;
  }

  setActiveTarget(dockTargetType: DockTypeValue): void {
    this.dock(dockTargetType).active = true;
  }

  private dock(type: DockTypeValue): Dock {
    const dock = this.docks.get(type);
    // Fails here with the shape's name, rather than later on an undefined port.
    if (!dock) throw new Error(`The ship has no port of the shape "${type}"`);
    return dock;
  }
}
