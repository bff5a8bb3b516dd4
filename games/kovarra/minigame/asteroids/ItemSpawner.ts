import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { SimpleTimer } from 'corvail-common/util/SimpleTimer';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Asteroid } from 'games/kovarra/minigame/asteroids/Asteroid';
import { FuelCell } from 'games/kovarra/minigame/asteroids/FuelCell';
import type { FuelCellPool } from 'games/kovarra/minigame/asteroids/FuelCellPool';
import type { Lane } from 'games/kovarra/minigame/asteroids/Lane';
import type { LaneObject } from 'games/kovarra/minigame/asteroids/LaneObject';
import { playThrough } from 'corvail-common/state/sequence';

export enum ItemType {
  NONE,
  ASTEROID,
  STAR,
}

const { NONE, ASTEROID, STAR } = ItemType;
/** So far beyond the edge an item has left the screen, in the game's units. */
const EXIT = 100;

const lerp = (from: number, to: number, part: number): number => from + (to - from) * part;

/**
 * Sends asteroids and fuel cells down the lanes, row by row, ever faster within a turn. It counts only the frames in
 * which it is updated, so whatever else goes on between turns doesn't make the game harder.
 */
export class ItemSpawner {
  static readonly MIN_WARNING_TIME_MS = 500;
  static readonly MAX_WARNING_TIME_MS = 3000;
  static readonly MIN_TIME_ON_SCREEN_MS = 1000;
  static readonly MAX_TIME_ON_SCREEN_MS = 4000;
  /** An item has come that far, in rows, when it leaves the screen. */
  static readonly ITEMS_ON_LANE = 1.3333;
  /** Up to this part of the time between two rows an item may come late. */
  static readonly ITEM_DELAY_FACTOR = 0.5;
  static readonly STAR_DROP_RATE = 0.45;
  static readonly STAR_MIN_DROP_TIME_MS = 500;
  static readonly STAR_MAX_DROP_TIME_MS = 2000;
  static readonly TIME_TO_MAX_DIFFICULTY_MS = 120_000;
  /** By difficulty level: as if that much of the turn had been played already. */
  static readonly GAME_DURATION_OFFSET = [5000, 15_000, 30_000];
  /** Easiest first. One lane is always free. */
  static readonly POSSIBLE_ASTEROIDS_SPAWNS: readonly (readonly ItemType[])[] = [
    [NONE, ASTEROID, NONE],
    [NONE, NONE, NONE],
    [NONE, NONE, ASTEROID],
    [ASTEROID, NONE, NONE],
    [ASTEROID, NONE, ASTEROID],
    [ASTEROID, ASTEROID, NONE],
    [NONE, ASTEROID, ASTEROID],
  ];
  /** How many of the rows above may come, in steps of a fifth of the difficulty. */
  static readonly POSSIBLE_SPAWNS_PER_DIFFICULTY = [2, 4, 5, 5, 7, 7];

  /** From 0 on; at 1 the turn is as hard as planned, but it goes on. */
  difficulty = 0;
  warningTimeMS = ItemSpawner.MAX_WARNING_TIME_MS;
  itemTimeOnScreenMS = ItemSpawner.MAX_TIME_ON_SCREEN_MS;
  spawnTimeMS = 0;
  spawningEnabled = false;
  private readonly timer = new SimpleTimer(0, () => this.onTimer());
  private elapsed = 0;
  private lastTimeStarDrop = 0;

  constructor(
    private readonly game: EngineGame,
    public lanes: readonly Lane[],
    private readonly difficultyLevel: number,
    private readonly fuelCellPool: FuelCellPool,
    private readonly shutdownSignal: ShutdownSignal,
  ) {}

  /** Begins a turn; its first row comes with the next frame. */
  startSpawning(): void {
    this.stopSpawning();
    this.elapsed = 0;
    this.spawningEnabled = true;
    this.timer.delay = 0;
    this.timer.start();
  }

  /** What flies already flies on, but nothing that was announced comes any more. */
  stopSpawning(): void {
    this.spawningEnabled = false;
    this.timer.stop();
    for (const lane of this.lanes) lane.stopWarning();
  }

  /** Once in every frame of play. */
  update(): void {
    const { elapsed: ms } = this.game.time;
    this.elapsed += ms;
    this.lastTimeStarDrop += ms;
    this.timer.update(ms);
  }

  /** Play time of the turn, in milliseconds. */
  getElapsed(): number {
    return this.elapsed;
  }

  resetDifficulty(): void {
    this.difficulty = 0;
  }

  setDifficulty(): void {
    const { MAX_WARNING_TIME_MS, MIN_WARNING_TIME_MS, MAX_TIME_ON_SCREEN_MS, MIN_TIME_ON_SCREEN_MS } = ItemSpawner;
    this.difficulty = (this.elapsed + ItemSpawner.GAME_DURATION_OFFSET[this.difficultyLevel]) / ItemSpawner.TIME_TO_MAX_DIFFICULTY_MS;
    this.warningTimeMS = Math.max(0, lerp(MAX_WARNING_TIME_MS, MIN_WARNING_TIME_MS, this.difficulty));
    this.itemTimeOnScreenMS = Math.max(0, lerp(MAX_TIME_ON_SCREEN_MS, MIN_TIME_ON_SCREEN_MS, this.difficulty));
    this.spawnTimeMS = this.itemTimeOnScreenMS / ItemSpawner.ITEMS_ON_LANE;
    this.timer.delay = this.spawnTimeMS;
  }

  onTimer(): void {
    this.tryToSpawnRow();
  }

  tryToSpawnRow(): void {
    this.setDifficulty();
    const row = this.drawRow();
    row.forEach((type, laneNumber) => {
      if (!this.spawningEnabled) return;
      if (type === ASTEROID) playThrough(this.spawnAsteroid(laneNumber));
      if (type === STAR) playThrough(this.spawnStar(laneNumber));
    });
  }

  /** By the time since the last one, so that a row never has two. */
  shouldSpawnStar(): boolean {
    if (this.lastTimeStarDrop < ItemSpawner.STAR_MIN_DROP_TIME_MS) return false;
    return this.lastTimeStarDrop > ItemSpawner.STAR_MAX_DROP_TIME_MS || this.game.random.real() < ItemSpawner.STAR_DROP_RATE;
  }

  async spawnAsteroid(laneNumber: number): Promise<void> {
    const { game } = this;
    await this.lanes[laneNumber].showWarning(this.warningTimeMS);
    if (!this.spawningEnabled) return;
    const asteroid = new Asteroid(game, this.shutdownSignal);
    scaleToBounds(asteroid, game.height * 0.55, game.width * 0.6);
    await this.addSpawnedItem(asteroid, laneNumber);
  }

  /** Keeps step with the asteroids of its row. */
  async spawnStar(laneNumber: number): Promise<void> {
    const { game } = this;
    await PromiseUtil.time(game, this.warningTimeMS);
    const fuelCell = new FuelCell(game, this.fuelCellPool, this.shutdownSignal);
    scaleToBounds(fuelCell, game.height * 0.4, game.width * 0.4);
    await this.addSpawnedItem(fuelCell, laneNumber);
  }

  /** A little late, lest all come at once; then across the screen. */
  async addSpawnedItem(item: LaneObject, laneNumber: number): Promise<void> {
    const { game, shutdownSignal } = this;
    item.visible = false;
    const delay = game.random.integer(0, this.spawnTimeMS * ItemSpawner.ITEM_DELAY_FACTOR);
    await PromiseUtil.time(game, delay, shutdownSignal);
    if (!this.spawningEnabled) {
      item.destroy();
      return;
    }
    const lane = this.lanes[laneNumber];
    lane.addItem(item);
    item.visible = true;
    item.x = 0;
    item.centerY = lane.centre;
    const crossing = game.tweens.to(item, { x: game.width + EXIT }, { duration: this.itemTimeOnScreenMS });
    await PromiseUtil.tween2(crossing, shutdownSignal);
    lane.destroyItem(item);
  }

  shutdown(): void {
    this.stopSpawning();
    for (const lane of this.lanes) lane.destroy();
    this.lanes = [];
  }

  private drawRow(): ItemType[] {
    const { random } = this.game;
    const steps = ItemSpawner.POSSIBLE_SPAWNS_PER_DIFFICULTY;
    const step = Math.min(steps.length - 1, Math.floor(this.difficulty * (steps.length - 1)));
    const row = [...random.pick(ItemSpawner.POSSIBLE_ASTEROIDS_SPAWNS.slice(0, steps[step]))];
    for (const laneNumber of random.shuffle([...row.keys()])) {
      if (row[laneNumber] !== NONE || !this.shouldSpawnStar()) continue;
      this.lastTimeStarDrop = 0;
      row[laneNumber] = STAR;
    }
    return row;
  }
}
