/*
 * Stacks one sprite per sky key from the top down and changes the picture by flattening each slat,
 * swapping its frame and opening it again. changeState starts the turns from the lowest slat up,
 * and the plain colour behind them changes when that lowest slat is flat.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { SKY_KEYS } from 'games/brackwell_mania/minigame/Tavvi/tavviFiles';

const OVERLAP = 0.025;
const TURN_MS = 200;
/** What a tall phone shows below the slats, by their frame. */
const HORIZON = [0xffd08a, 0xff9c3c];

/** The sky on slats, which turn over one after the other. */
export class TiledBg extends Group {
  static readonly DELAY_BETWEEN_TILE_ANIMATION_MS = 100;
  currentFrame = 0;
  readonly origTileHeight: number;
  private readonly horizon: Graphics;
  /** The lowest one first, behind the others. */
  private readonly tiles: Sprite[] = [];

  constructor(game: EngineGame, readonly tileWidth: number) {
    super(game);
    this.horizon = this.add(new Graphics(game));
    this.paintHorizon();
    let top = 0;
    for (const key of SKY_KEYS) {
      // Index 1 is just above the horizon, so each new slat goes behind those already added.
      const tile = this.addAt(new Sprite(game, 0, 0, key), 1);
      tile.anchor.set(0.5);
      scaleToSingleBound(tile, tileWidth);
      tile.left = 0;
      tile.top = top - tile.height * OVERLAP;
      top = tile.bottom;
      this.tiles.unshift(tile);
    }
    this.origTileHeight = this.tiles[0].height;
  }

  /** Until the first slat begins to turn. */
  async changeState(frame: number, delay = 0): Promise<void> {
    if (frame === this.currentFrame) return;
    await PromiseUtil.time(this.game, delay);
    this.currentFrame = frame;
    // With five slats the last begins 400 ms after the first and is open again at 800 ms.
    this.tiles.forEach((tile, index) => void this.turn(tile, frame, index * TiledBg.DELAY_BETWEEN_TILE_ANIMATION_MS));
  }

  private async turn(tile: Sprite, frame: number, delay: number): Promise<void> {
    const { tweens } = this.game;
    await PromiseUtil.tween2(tweens.to(tile, { height: 0 }, { duration: TURN_MS, delay, easing: Easing.Sine.In }));
    // Only the lowest slat has no delay, so the horizon is painted once per change; currentFrame
    // already holds the new frame.
    if (delay === 0) this.paintHorizon();
    tile.frame = frame;
    tile.width = this.tileWidth;
    // All slats return to the lowest one's height, so they must share one size.
    tweens.to(tile, { height: this.origTileHeight }, { duration: TURN_MS, easing: Easing.Sine.Out });
  }

  private paintHorizon(): void {
    const { horizon, game } = this;
    horizon.clear();
    horizon.beginFill(HORIZON[this.currentFrame]);
    horizon.rect(0, 0, game.width, game.height);
    horizon.endFill();
  }
}
