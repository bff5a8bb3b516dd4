import { getRandomItem, getIndexIn2DArray } from 'corvail-common/util/CollectionUtil';
import { getShorterAngleDif } from 'corvail-common/util/MathUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { TimedEvent } from 'engine/TimedEvent';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { type PipeLevelData, PipeLogic } from 'games/kovarra/minigame/pipes/PipeLogic';
import type { PlayerBox } from 'games/kovarra/minigame/pipes/PlayerBox';
import { Direction, type Tile } from 'games/kovarra/minigame/pipes/Tile';
import { TileImage } from 'games/kovarra/minigame/pipes/TileImage';
import { playThrough } from 'corvail-common/state/sequence';

const FILL_MS = 200;
const FADE_MS = 1000;
const FLIGHT_STEP_MS = 300;
const LAUNCHES = ['pipes-probe-launch-1', 'pipes-probe-launch-2', 'pipes-probe-launch-3'];
/** From the middle of the tap's picture, in shares of its height: there the probe stands on its spool. */
const PROBE_OFFSETS: Readonly<Record<number, number>> = { [Direction.UP]: -0.105, [Direction.DOWN]: 0.09 };

/** Milliseconds before the first hint, and between later ones. */
export interface HintDelays {
  readonly hintDelayFirst: number;
  readonly hintDelayGeneral: number;
}

/**
 * The board of one level. Both players turn its tiles at the same time; after each turn the pipes are walked anew from
 * their taps. Everything that it has under way ends with it, so that nothing reaches into the next level.
 */
export class PipeBoard extends Group {
  /** Both pipes lead to the sink, and their probes have landed. May come more than once. */
  readonly completeSignal = new EngineSignal<[]>();
  readonly logic = new PipeLogic();
  readonly tileImages: TileImage[][];
  /** The probes, one a side. */
  readonly ships: readonly Sprite[];
  private readonly endSignal = new EngineSignal<[]>();
  private walkPromise: Promise<void> | null = null;
  /** Asks the walk under way to make room for a newer one. */
  private boardChanged = false;
  /** The probes that were launched last. */
  private flights: Promise<unknown> = Promise.resolve();
  private hintTimer?: TimedEvent;
  private hintTimerDelay: number;

  /** Players are given by their place in the party, the upper one's first, and so are their boxes. */
  constructor(
    game: EngineGame,
    level: PipeLevelData,
    private readonly players: readonly number[],
    private readonly boxes: readonly PlayerBox[],
    private readonly hintDelays: HintDelays,
  ) {
    super(game, null);
    this.alpha = 0;
    this.hintTimerDelay = hintDelays.hintDelayFirst;
    const { logic } = this;
    logic.parse(level);
    this.unhook();
    this.tileImages = logic.grid.map((row, rowNumber) => row.map((tile, col) => this.buildTile(tile, rowNumber, col)));
    this.arrange();
    this.ships = this.createShips();
    scaleToBounds(this, game.width * 0.9, game.height * 0.8);
    this.centerX = game.width / 2;
    this.centerY = game.height / 2;
  }

  /** As large as a tile is shown. */
  get tileHeight(): number {
    return this.tileImages[0][0].height * this.scale.y;
  }

  /** Only tiles that may still turn take presses. */
  setInputEnabled(enable: boolean): void {
    this.eachTile((picture, tile) => (picture.inputEnabled = enable && tile.canRotate));
  }

  async fadeTiles(fadeIn = true): Promise<void> {
    await this.end(this.game.tweens.to(this, { alpha: fadeIn ? 1 : 0 }, { duration: FADE_MS }));
  }

  /** Brings the probes to their taps. */
  async showShips(): Promise<void> {
    await Promise.all(this.ships.map((ship) => this.end(this.game.tweens.to(ship, { alpha: 1 }, { duration: 200 }))));
  }

  async onTileClicked(tileImg: TileImage, row: number, col: number): Promise<void> {
    this.game.sound.play('pipes-tap');
    if (!this.logic.rotateTile(row, col)) return;
    await tileImg.rotateBy(90);
    this.stopInvalidHints();
    await this.refreshBoard();
  }

  /** Shows where the pipes lead now. Of several calls in a row only the last one's walk goes to its end. */
  async refreshBoard(fillSpeedMS = FILL_MS): Promise<void> {
    while (this.walkPromise) {
      this.boardChanged = true;
      await this.walkPromise;
    }
    this.walkPromise = this.doRefreshBoard(fillSpeedMS);
    await this.walkPromise;
  }

  tileImageForTile(tile: Tile): TileImage {
    const { row, col } = getIndexIn2DArray(this.logic.grid, tile)!;
    return this.tileImages[row][col];
  }

  restartHintTimer(): void {
    this.destroyHintTimer();
    this.hintTimer = this.game.time.once(this.hintTimerDelay, () => this.showHints());
  }

  destroyHintTimer(): void {
    this.hintTimer?.remove();
    this.hintTimer = undefined;
  }

  override destroy(): void {
    this.destroyHintTimer();
    this.endSignal.dispatch();
    this.endSignal.dispose();
    this.completeSignal.dispose();
    super.destroy();
  }

  private async doRefreshBoard(fillSpeedMS: number): Promise<void> {
    this.boardChanged = false;
    const { logic } = this;
    const paths = this.fixMixedPaths(logic.getPaths());
    const hasArrived = paths.map((path) => logic.isWinningPath(path));
    paths.forEach((path, side) => {
      if (hasArrived[side]) for (const tile of path) tile.canRotate = false;
    });
    const allComplete = hasArrived.every(Boolean);
    if (allComplete) this.setInputEnabled(false);

    await this.drain(new Set(paths.flat()), fillSpeedMS);
    if (await this.fill(paths, fillSpeedMS)) this.launch(paths, hasArrived, allComplete);
    this.walkPromise = null;
  }

  private async drain(reached: ReadonlySet<Tile>, ms: number): Promise<void> {
    const drains: Promise<void>[] = [];
    this.eachTile((picture, tile) => {
      if (!reached.has(tile)) drains.push(picture.highlight(false, null, ms));
    });
    await Promise.all(drains);
  }

  /** Both pipes by turns, from their taps on. False when the board changed meanwhile. */
  private async fill(paths: readonly Tile[][], ms: number): Promise<boolean> {
    const longest = Math.max(...paths.map(({ length }) => length));
    for (let position = 0; position < longest; position++) {
      for (const [side, path] of paths.entries()) {
        if (this.boardChanged) return false;
        if (position < path.length) await this.tileImageForTile(path[position]).highlight(true, this.players[side], ms);
      }
    }
    return true;
  }

  private launch(paths: readonly Tile[][], hasArrived: readonly boolean[], allComplete: boolean): void {
    const { pathLocked } = this.logic;
    const flights = paths.flatMap((path, side) => {
      if (!hasArrived[side] || pathLocked[side]) return [];
      pathLocked[side] = true;
      return [this.flyProbe(path, side)];
    });
    // A walk that launches none still waits for those on their way: the level must not end under them.
    if (flights.length > 0) this.flights = Promise.all(flights);
    playThrough(this.flights.then(() => {
      if (allComplete && !this.boardChanged) this.completeSignal.dispatch();
    }));
  }

  /** Where one tap's pipe runs into the other tap, each player keeps what shows the own colour already. */
  private fixMixedPaths(paths: Tile[][]): Tile[][] {
    const [one, other] = paths;
    if (one.length !== other.length || one[0] !== other.at(-1)) return paths;
    const color = this.tileImageForTile(one[0]).getColor();
    const change = one.findIndex((tile) => this.tileImageForTile(tile).getColor() !== color);
    const split = change < 0 ? one.length / 2 : change;
    return [one.slice(0, Math.floor(split)), other.slice(0, Math.floor(one.length - split))];
  }

  private async flyProbe(path: readonly Tile[], probeIndex: number): Promise<void> {
    const { game: { tweens, sound }, ships } = this;
    const pipe = path.filter((tile) => !tile.isSinkTile).map((tile) => this.tileImageForTile(tile));
    await Promise.all(pipe.map(async (picture) => {
      await this.end(tweens.to(picture, { alpha: 0.2 }, { duration: 300 }));
      tweens.to(picture, { alpha: 0.35 }, { duration: 900, yoyo: true, repeat: Infinity });
    }));
    sound.play(getRandomItem(LAUNCHES)!);

    const ship = ships[probeIndex];
    let heading = path[0].angle;
    for (const [index, tile] of path.slice(1).entries()) {
      const next = this.headingTo(path[index], tile);
      if (next !== heading) tweens.to(ship, { angle: ship.angle + getShorterAngleDif(heading, next) }, { duration: 75 });
      heading = next;
      if (tile.isSinkTile) tweens.to(ship, { alpha: 0 }, { duration: 200, delay: 200 });
      const { x, y } = this.tileImageForTile(tile);
      await this.end(tweens.to(ship, { x, y }, { duration: FLIGHT_STEP_MS }));
    }
    sound.play('pipes-complete');
    await this.boxes[probeIndex].showSuccess();
    // The box outlives the board.
    if (!this.exists) await Promise.reject<void>();
  }

  private headingTo(from: Tile, to: Tile): Direction {
    const { grid } = this.logic;
    const [start, end] = [from, to].map((tile) => getIndexIn2DArray(grid, tile)!);
    if (end.col !== start.col) return end.col > start.col ? Direction.RIGHT : Direction.LEFT;
    return end.row > start.row ? Direction.DOWN : Direction.UP;
  }

  private showHints(): void {
    this.stopAllHints();
    for (const picture of this.hinted()) {
      // Else its sparks would lie beneath its neighbours.
      picture.bringToTop();
      picture.hint();
    }
    for (const ship of this.ships) ship.bringToTop();
    this.hintTimerDelay = this.hintDelays.hintDelayGeneral;
    this.restartHintTimer();
  }

  private stopAllHints(): void {
    this.eachTile((picture) => picture.stopHint());
  }

  private stopInvalidHints(): void {
    const valid = this.hinted();
    this.eachTile((picture) => {
      if (!valid.has(picture) && picture.stopHint()) this.restartHintTimer();
    });
  }

  private hinted(): Set<TileImage> {
    const tiles = this.logic.taps.map((_, index) => this.logic.getHint(index));
    return new Set(tiles.flatMap((tile) => (tile ? [this.tileImageForTile(tile)] : [])));
  }

  /** No pipe is joined at the start. */
  private unhook(): void {
    const { logic } = this;
    const [top, bottom] = logic.taps.map((tap) => getIndexIn2DArray(logic.grid, tap)!);
    logic.rotateTileAway(top.row, top.col, Direction.DOWN);
    logic.grid.forEach((row, rowNumber) => row.forEach((tile, col) => {
      if (tile.isSinkTile) for (const side of [Direction.UP, Direction.RIGHT, Direction.DOWN, Direction.LEFT]) logic.rotateTileAway(rowNumber, col, side);
    }));
    logic.rotateTileAway(bottom.row, bottom.col, Direction.UP);
  }

  private buildTile(tile: Tile, row: number, col: number): TileImage {
    const picture = this.add(new TileImage(this.game, tile.assetTag, this.endSignal));
    picture.setAngle(tile.angle);
    if (tile.canRotate) picture.events.onPress.add(() => playThrough(this.onTileClicked(picture, row, col)));
    return picture;
  }

  /** In rows, each as high as its tallest picture. The sink may be larger than its place. */
  private arrange(): void {
    let top = 0;
    for (const [rowNumber, row] of this.tileImages.entries()) {
      const isSink = (col: number): boolean => this.logic.grid[rowNumber][col].isSinkTile;
      const height = Math.max(...row.filter((_, col) => !isSink(col)).map(({ img }) => img.height));
      let left = 0;
      for (const [col, picture] of row.entries()) {
        const width = isSink(col) ? height : picture.img.width;
        picture.x = left + width / 2;
        picture.y = top + height / 2;
        left += width;
      }
      top += height;
    }
  }

  /** In their players' colours, on their taps, and not in sight yet. */
  private createShips(): Sprite[] {
    return this.logic.taps.map((tap, side) => {
      const { x, y, img } = this.tileImageForTile(tap);
      const ship = this.add(new Sprite(this.game, x, y + img.height * (PROBE_OFFSETS[tap.angle] ?? 0), 'pipes-vessels'));
      ship.frame = this.players[side] % ship.frameCount;
      ship.anchor.set(0.5);
      ship.angle = tap.angle;
      ship.alpha = 0;
      return ship;
    });
  }

  private eachTile(visit: (picture: TileImage, tile: Tile) => void): void {
    this.tileImages.forEach((row, rowNumber) => row.forEach((picture, col) => visit(picture, this.logic.grid[rowNumber][col])));
  }

  private end(tween: Tween): Promise<void> {
    return PromiseUtil.tween2(tween, this.endSignal);
  }
}
