/*
 * Turns a finger's drag over a sprite into strokes on the bitmap that the sprite shows. The first
 * update of a stroke stamps a dot and starts the scratching sound, and each later one draws a line
 * from `prevPoint`, which is forgotten when the finger goes up. The owner opens the paper through
 * `canDraw`, closes it with `stopDrawing` and empties it with `wipe`.
 */
import { Bitmap } from 'engine/display/Bitmap';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { PointLike } from 'engine/geometry';
import type { Pointer } from 'engine/Pointer';
import type { Sound } from 'engine/Sound';

const LINE_WIDTH = 0.02;
const SCRATCH = { volume: 0.75, fadeMs: 500 };

/** Shows what a finger draws on it. A line that leaves it runs on along its edge. */
export class Paper extends Sprite {
  /** Only while it is somebody's turn. */
  canDraw = false;
  private readonly drawingArea: Bitmap;
  /** Never on the screen: the dot that begins each line. */
  private readonly stamp: Sprite;
  private readonly sndDrawLoop: Sound;
  private prevPoint: PointLike | null = null;

  constructor(game: EngineGame, x: number, y: number, width: number, height: number) {
    // A local at first: the sprite needs it for its own constructor, before `this` may be used.
    const drawingArea = new Bitmap(game, width, height);
    drawingArea.smoothed = false;
    super(game, x, y, drawingArea);
    this.drawingArea = drawingArea;
    this.stamp = game.make.sprite(0, 0, 'drawing-stamp');
    this.stamp.anchor.set(0.5);
    this.stamp.scale.set((game.width * LINE_WIDTH) / this.stamp.naturalWidth);
    this.sndDrawLoop = game.sound.make('drawing_loop', { loop: true, volume: 0 });
    this.inputEnabled = true;
    // It reports drags but stays in its place.
    this.draggable = { along: 'none' };
    // A finger that has rested is let go without a word.
    this.events.onDragStart.add(this.onPointerUp, this);
    this.events.onDragUpdate.add(this.paint, this);
    this.events.onDragStop.add(this.onPointerUp, this);
  }

  paint(_paper: unknown, pointer: Pointer): void {
    // A finger may still be down when the turn ends; its updates then only silence the sound.
    if (!pointer.isDown || !this.canDraw) {
      this.stopSound();
      return;
    }
    const { game, drawingArea, prevPoint } = this;
    // In the paper's own coordinates, held within it: a finger 50 to the left of it draws at x =
    // 0.
    const point = {
      x: Math.min(Math.max(pointer.x - this.left, 0), drawingArea.width),
      y: Math.min(Math.max(pointer.y - this.top, 0), drawingArea.height),
    };
    if (prevPoint) drawingArea.line(prevPoint, point, game.width * LINE_WIDTH, 0x000000);
    else {
      drawingArea.draw(this.stamp, point.x, point.y);
      this.startSound();
    }
    this.prevPoint = point;
  }

  onPointerUp(): void {
    this.prevPoint = null;
    this.stopSound();
  }

  /** A line under way goes on. */
  wipe(): void {
    this.drawingArea.clear();
    this.stopSound();
  }

  stopDrawing(): void {
    this.canDraw = false;
    this.stopSound();
  }

  override destroy(): void {
    this.stopSound();
    this.sndDrawLoop.destroy();
    this.stamp.destroy();
    super.destroy();
    // After the sprite, which shows this bitmap.
    this.drawingArea.destroy();
  }

  private startSound(): void {
    const { tweens } = this.game;
    // Also ends an earlier fade, which would otherwise pull at the same volume.
    this.stopSound();
    this.sndDrawLoop.volume = 0;
    this.sndDrawLoop.play();
    tweens.to(this.sndDrawLoop, { volume: SCRATCH.volume }, { duration: SCRATCH.fadeMs });
  }

  private stopSound(): void {
    // The fade has to go as well, or it would keep changing a sound that is stopped or, after
    // `destroy`, gone.
    this.game.tweens.stopAllOf(this.sndDrawLoop);
    this.sndDrawLoop.stop();
  }
}
