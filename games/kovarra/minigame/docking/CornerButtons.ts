import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import type { Point2 } from 'engine/geometry';
import type { Game as EngineGame } from 'engine/Game';
import { DockingButton } from 'games/kovarra/minigame/docking/DockingButton';

/** Which way each pushes the ship: away from its own corner. */
const CORNERS = [
  { name: 'btnTopLeft', x: 1, y: 1 },
  { name: 'btnTopRight', x: -1, y: 1 },
  { name: 'btnBottomLeft', x: 1, y: -1 },
  { name: 'btnBottomRight', x: -1, y: -1 },
];
const SIZE = 0.3;

/** Four buttons that steer a phone which doesn't tell how it is held. */
export class CornerButtons extends Group {
  private corners: { button: DockingButton; x: number; y: number }[] = [];

  /** The push of a held button on each axis, and what is left of it from step to step once it is let go. */
  constructor(game: EngineGame, private readonly push: number, private readonly dampening: number) {
    super(game);
  }

  get areShown(): boolean {
    return this.corners.length > 0;
  }

  show(): void {
    const { width, height } = this.game;
    this.corners = CORNERS.map(({ name, x, y }) => {
      const button = this.add(new DockingButton(this.game));
      button.name = name;
      scaleToSingleBound(button, width * SIZE);
      button.scale.set(button.scale.x * x, button.scale.y * y);
      if (x > 0) button.left = 0;
      else button.right = width;
      if (y > 0) button.top = 0;
      else button.bottom = height;
      return { button, x, y };
    });
  }

  /** Changes the push as the held buttons say. */
  steer(attitude: Point2): void {
    const held = this.corners.filter(({ button }) => button.isDown);
    if (held.length === 0) {
      attitude.set(attitude.x * this.dampening, attitude.y * this.dampening);
      return;
    }
    const sum = (axis: 'x' | 'y'): number => held.reduce((total, corner) => total + corner[axis], 0) * this.push;
    attitude.set(sum('x'), sum('y'));
  }
}
