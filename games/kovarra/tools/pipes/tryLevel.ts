import { Random } from 'engine/Random';
import { QuickClock, settle } from 'games/kovarra/tools/pipes/QuickClock';
import { type Cell, neighbour, numberOf, openSides, SINK_AT, TAPS, TileType, turned } from 'games/kovarra/tools/pipes/routes';
import { type Level, TrialBoard, type TrialTile } from 'games/kovarra/tools/pipes/TrialBoard';

const LIMIT_MS = 120_000;

/** A player who doesn't see the way: tries what the tiles allow, corner by corner, until the water arrives. */
class Searcher {
  private readonly tried = new Set<number>();

  constructor(private readonly board: TrialBoard, private readonly clock: QuickClock, private readonly random: Random, private readonly tap: number) {}

  async play(): Promise<void> {
    const { at, angle } = TAPS[this.tap];
    while (!(await this.staysDone())) {
      this.tried.clear();
      await this.look();
      await this.search(neighbour(at, angle), angle);
    }
  }

  private get isDone(): boolean {
    return this.board.isDone(this.tap);
  }

  /** The other's slip can still break a pipe that isn't locked yet. */
  private async staysDone(): Promise<boolean> {
    if (!this.isDone) return false;
    await this.clock.sleep(600);
    return this.isDone;
  }

  private look(): Promise<void> {
    return this.clock.sleep(this.random.between(400, 800));
  }

  private async search(cell: Cell, heading: number): Promise<boolean> {
    const { board, random, tried } = this;
    if (this.isDone) return true;
    const tile = board.tile(cell);
    if (!tile || tile.type < TileType.STRAIGHT || tried.has(numberOf(cell))) return false;
    tried.add(numberOf(cell));
    await this.look();
    const ways = tile.type === TileType.STRAIGHT ? [heading] : [turned(heading, -90), turned(heading, 90)];
    const distance = (way: number): number => {
      const [row, column] = neighbour(cell, way);
      return Math.abs(row - SINK_AT[0]) + Math.abs(column - SINK_AT[1]);
    };
    // Most try the way first that looks nearer.
    if (ways.length > 1 && (random.real() < 0.7) === distance(ways[0]) > distance(ways[1])) ways.reverse();
    for (const way of ways) {
      const next = board.tile(neighbour(cell, way));
      if (!next || next.type === TileType.NULL || next.type === TileType.TAP || tried.has(numberOf(next.at))) continue;
      const back = turned(heading, 180);
      await this.turnUntil(tile, () => {
        const open = openSides(tile.type, tile.angle);
        return (open.includes(back) && open.includes(way)) || this.isDone;
      });
      if ((await this.search(next.at, way)) || this.isDone) return true;
    }
    tried.delete(numberOf(cell));
    return false;
  }

  /** Now and then the finger comes between two tiles, or on the neighbour. Gives up at a tile that is locked. */
  private async turnUntil(tile: TrialTile, isRight: () => boolean): Promise<void> {
    const { board, clock, random } = this;
    while (!isRight()) {
      await clock.sleep(random.between(250, 400));
      const slip = random.real();
      if (slip < 0.03) continue;
      board.press(slip < 0.06 ? board.tile(neighbour(tile.at, 90 * Math.floor(random.real() * 4))) : tile);
      if (!tile.canTurn) return;
    }
  }
}

/** Lets two people search a level. Gives the seconds until both probes have landed. */
export async function tryLevel(level: Level, seed: number): Promise<number> {
  const random = new Random(seed);
  const clock = new QuickClock();
  const board = new TrialBoard(level, clock, random);
  void board.refresh();
  await settle();
  for (const tap of [0, 1]) void new Searcher(board, clock, random, tap).play();
  await clock.runUntil(() => board.isComplete, LIMIT_MS);
  return clock.now / 1000;
}
