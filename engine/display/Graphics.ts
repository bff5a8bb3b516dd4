import { type BoundsData, Graphics as PixiGraphics, GraphicsPath } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';

const FULL_TURN = Math.PI * 2;
/** Arcs are drawn as many straight pieces, each at most so long, in radians. */
const ARC_STEP = Math.PI / 60;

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
    this.path = new GraphicsPath().moveTo(x, y);
    this.firstOfPath = this.pixi.context.instructions.length;
    this.lastX = x;
    this.lastY = y;
    return this;
  }

  lineTo(x: number, y: number): this {
    return this.goOn([x, y]);
  }

  /** In radians, clockwise from the right. A line under way goes on to the arc's start. */
  arc(x: number, y: number, radius: number, from: number, to: number, anticlockwise = false): this {
    if (from === to || radius <= 0) return this;
    const sweep = sweepOf(from, to, anticlockwise);
    if (this.path || this.fill || !this.line) return this.goOn(arcPoints(x, y, radius, from, sweep));
    // The band itself is drawn, because a line as wide as this may be leaves gaps and folds on the inner side.
    const { width, color, alpha } = this.line;
    const outer = radius + width / 2;
    const inner = Math.max(0, radius - width / 2);
    const { context } = this.pixi;
    context.beginPath();
    if (Math.abs(sweep) === FULL_TURN) {
      context.circle(x, y, outer).fill({ color, alpha });
      if (inner > 0) context.beginPath().circle(x, y, inner).cut();
    } else {
      const back = inner > 0 ? arcPoints(x, y, inner, from + sweep, -sweep) : [x, y];
      context.poly([...arcPoints(x, y, outer, from, sweep), ...back], true).fill({ color, alpha });
    }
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

  /** Adds to the line under way, and draws it anew. */
  private goOn(points: number[]): this {
    if (!this.path) {
      if (points.length > 2) this.moveTo(points[0], points[1]);
      else this.moveTo(this.lastX, this.lastY);
    }
    const path = this.path ?? new GraphicsPath();
    for (let i = 0; i < points.length; i += 2) path.lineTo(points[i], points[i + 1]);
    [this.lastX, this.lastY] = points.slice(-2);
    this.pixi.context.instructions.length = this.firstOfPath;
    this.paint(path);
    return this;
  }

  private paint(path: GraphicsPath): void {
    const { context } = this.pixi;
    context.beginPath().path(path);
    if (this.fill) context.fill(this.fill);
    if (this.line) context.stroke(this.line);
  }
}

/** At most one full turn, negative against the clock. */
function sweepOf(from: number, to: number, anticlockwise: boolean): number {
  const distance = anticlockwise ? from - to : to - from;
  const sweep = distance >= FULL_TURN - 1e-9 ? FULL_TURN : ((distance % FULL_TURN) + FULL_TURN) % FULL_TURN;
  return anticlockwise ? -sweep : sweep;
}

/** As x0, y0, x1, y1 and so on. */
function arcPoints(x: number, y: number, radius: number, from: number, sweep: number): number[] {
  const steps = Math.ceil(Math.abs(sweep) / ARC_STEP);
  const points: number[] = [];
  for (let i = 0; i <= steps; i++) {
    const angle = from + (sweep * i) / steps;
    points.push(x + Math.cos(angle) * radius, y + Math.sin(angle) * radius);
  }
  return points;
}
