import type { Body } from 'engine/Body';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { PointLike } from 'engine/geometry';
import { Alien } from 'games/brackwell_mania/minigame/hurlwing/Alien';
import { BOTTOM_BOUNDARY_Y_OFFSET, cellAt, type Grid, GRID_STARTING_Y, type LevelData, TILE_HEIGHT, TILE_WIDTH, TOP_BOUNDARY_Y } from 'games/brackwell_mania/minigame/hurlwing/grid';
import { Hatch } from 'games/brackwell_mania/minigame/hurlwing/Hatch';
import { ObstacleFactory, ObstacleType } from 'games/brackwell_mania/minigame/hurlwing/ObstacleFactory';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';

/** Where each magnet pulls, by its number. */
const CORNERS = [{ x: -1, y: -1 }, { x: 1, y: -1 }, { x: 1, y: 1 }, { x: -1, y: 1 }] as const;
const ANY_SPEED = { x: Infinity, y: Infinity };

/** The board of the magnet maze: builds a level, and moves the alien about in it. Knows nothing of turns and time. */
export abstract class MazeScreen extends GameBaseState {
  static readonly TILE_WIDTH = TILE_WIDTH;
  static readonly TILE_HEIGHT = TILE_HEIGHT;
  static readonly GRID_STARTING_Y = GRID_STARTING_Y;
  static readonly TOP_BOUNDARY_Y = TOP_BOUNDARY_Y;
  static readonly BOTTOM_BOUNDARY_Y_OFFSET = BOTTOM_BOUNDARY_Y_OFFSET;
  /** Top left corners of the holes, in shares of the screen. */
  static readonly HATCH_POSITIONS = [
    [0.22, 0.23], [0.55, 0.23], [0.39, 0.37], [0.14, 0.48], [0.63, 0.48], [0.39, 0.56], [0.2, 0.67], [0.57, 0.67],
  ] as const;
  /** What a held magnet adds to the alien's speed in each frame, in pixels a second on each axis. */
  static readonly PULL_FORCE = 15;

  hatches: Hatch[] = [];
  currentHatch?: Hatch;
  alien?: Alien;
  /** Walls and alien; what stands lower is drawn in front. */
  mazeGroup!: Group;
  protected walls: Body[] = [];
  protected boundaries: Body[] = [];
  private visited: boolean[][] = [];

  displayHatches(): void {
    const { width, height } = this.game;
    this.hatches = MazeScreen.HATCH_POSITIONS.map(([x, y]) => this.add.existing(new Hatch(this.game, x * width, y * height)));
  }

  setupBoundary(): void {
    const { game } = this;
    const addBoundary = (top: number, bottom: number): Body => {
      const edge = this.add.existing(new Sprite(game, 0, top * game.height));
      edge.width = game.width;
      edge.height = (bottom - top) * game.height;
      return game.physics.add(edge);
    };
    this.boundaries = [addBoundary(0, TOP_BOUNDARY_Y), addBoundary(BOTTOM_BOUNDARY_Y_OFFSET, 1)];
  }

  parseLevel({ hatchID, obstacles }: LevelData): void {
    this.displayHatch(hatchID);
    this.clearVisitedArray(obstacles);
    obstacles.forEach((cells, row) => cells.forEach((cell, column) => {
      if (this.visited[row][column]) return;
      if (cell === '|') this.parseVerticalWall(obstacles, row, column);
      else if (cell === '-') this.parseHorizontalWall(obstacles, row, column);
      else if (cell === 'S') this.displayAlien(row, column);
    }));
  }

  clearLevel(): void {
    this.mazeGroup.destroyChildren();
    this.walls = [];
    this.alien = undefined;
    this.currentHatch?.deactivateHatch();
  }

  clearVisitedArray(grid: Grid): void {
    this.visited = grid.map((row) => row.map(() => false));
  }

  parseVerticalWall(grid: Grid, row: number, column: number): void {
    let length = 0;
    for (; grid[row + length]?.[column] === '|'; length++) this.visited[row + length][column] = true;
    this.addWall(ObstacleType.VERTICAL_WALL, length, row, column);
  }

  parseHorizontalWall(grid: Grid, row: number, column: number): void {
    let length = 0;
    for (; grid[row][column + length] === '-'; length++) this.visited[row][column + length] = true;
    this.addWall(ObstacleType.HORIZONTAL_WALL, length, row, column);
  }

  displayAlien(row: number, column: number): void {
    const { x, y } = cellAt(this.game, row, column);
    this.alien = this.mazeGroup.add(new Alien(this.game, x, y));
  }

  /** 1 to 8. */
  displayHatch(hatchID: number): void {
    this.currentHatch = this.hatches[hatchID - 1];
    this.currentHatch.activateHatch();
  }

  /** Keeps the alien out of walls and on the board. True when it touches a wall. */
  protected collideAlien({ body }: Alien): boolean {
    const touches = this.physics.collide(body, this.walls);
    this.physics.collide(body, this.boundaries);
    return touches;
  }

  protected isAtHatch({ hatchCollision }: Alien): boolean {
    const goal = this.currentHatch?.body;
    return goal !== undefined && hatchCollision.overlaps(goal);
  }

  /** `held`: which magnets pull, by their number. `fastest`: what they can give it on each axis. */
  protected pullAlien({ body: { velocity }, weight }: Alien, held: readonly boolean[], fastest: PointLike = ANY_SPEED): void {
    const pull = MazeScreen.PULL_FORCE * weight;
    CORNERS.forEach(({ x, y }, id) => {
      if (held[id]) velocity.set(limit(velocity.x + x * pull, fastest.x), limit(velocity.y + y * pull, fastest.y));
    });
  }

  private addWall(type: ObstacleType, length: number, row: number, column: number): void {
    const wall = ObstacleFactory.makeObstacle(this.game, type, length, row, column);
    if (wall) this.walls.push(this.mazeGroup.add(wall).body);
  }
}

const limit = (speed: number, fastest: number): number => Math.min(fastest, Math.max(-fastest, speed));
