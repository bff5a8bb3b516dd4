import { type BoundsData, Graphics as PixiGraphics, GraphicsPath } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';

/** Shapes of plain colour. Each shape takes the fill and the line that were set before it. */
export class Graphics extends DisplayObject {
  declare readonly pixi: PixiGraphics;
  /** The objects that this one masks. */
  readonly masked = new Set<DisplayObject>();
  private fill: { color: number; alpha: number } | null = null;
  private line: { width: number; color: number; alpha: number } | null = null;
  /** The line under way, drawn anew with every point that it gets. */
  private path: GraphicsPath | null = null;
  private firstOfPath = 0;
  private lastX = 0;
  private lastY = 0;

  constructor(game: Game, x = 0, y = 0) {
    super(game, new PixiGraphics());
    this.pixi.allowChildren = true;
    this.pixi.position.set(x, y);
  }

  clear(): this {
    this.pixi.clear();
    this.fill = this.line = this.path = null;
    this.lastX = this.lastY = 0;
    return this;
  }

  beginFill(color: number, alpha = 1): this {
    this.path = null;
    this.fill = { color, alpha };
    return this;
  }

  endFill(): this {
    this.path = null;
    this.fill = null;
    return this;
  }

  /** Without a width, shapes get no line. */
  lineStyle(width = 0, color = 0x000000, alpha = 1): this {
    this.path = null;
    this.line = width > 0 ? { width, color, alpha } : null;
    return this;
  }

  rect(x: number, y: number, width: number, height: number): this {
    return this.shape(new GraphicsPath().rect(x, y, width, height));
  }

  roundRect(x: number, y: number, width: number, height: number, radius: number): this {
    return this.shape(new GraphicsPath().roundRect(x, y, width, height, radius));
  }

  circle(x: number, y: number, radius: number): this {
    return this.shape(new GraphicsPath().circle(x, y, radius));
  }

  /** Closed; the corners as x0, y0, x1, y1 and so on. */
  polygon(corners: number[]): this {
    return this.shape(new GraphicsPath().poly(corners, true));
  }

  moveTo(x: number, y: number): this {
    this.path = null;
    this.lastX = x;
    this.lastY = y;
    return this;
  }

  lineTo(x: number, y: number): this {
    this.extend((path) => path.lineTo(x, y));
    this.lastX = x;
    this.lastY = y;
    return this;
  }

  /** In radians, clockwise from the right. A line under way goes on to its start. */
  arc(x: number, y: number, radius: number, from: number, to: number, anticlockwise = false): this {
    if (from === to || radius <= 0) return this;
    if (!this.path) this.moveTo(x + Math.cos(from) * radius, y + Math.sin(from) * radius);
    this.extend((path) => path.arc(x, y, radius, from, to, anticlockwise));
    this.lastX = x + Math.cos(to) * radius;
    this.lastY = y + Math.sin(to) * radius;
    return this;
  }

  override destroy(): void {
    for (const object of this.masked) object.mask = null;
    super.destroy();
  }

  override ownBox(): BoundsData | null {
    return this.pixi.context.instructions.length > 0 ? this.pixi.bounds : null;
  }

  private shape(path: GraphicsPath): this {
    this.path = null;
    this.paint(path);
    return this;
  }

  private extend(by: (path: GraphicsPath) => void): void {
    const { instructions } = this.pixi.context;
    if (this.path) instructions.length = this.firstOfPath;
    else {
      this.path = new GraphicsPath().moveTo(this.lastX, this.lastY);
      this.firstOfPath = instructions.length;
    }
    by(this.path);
    this.paint(this.path);
  }

  private paint(path: GraphicsPath): void {
    const { context } = this.pixi;
    context.beginPath().path(path);
    if (this.fill) context.fill(this.fill);
    if (this.line) context.stroke(this.line);
  }
}
