import { type Bounds, type BoundsData, CanvasTextMetrics, Container, Matrix, type Renderer, TextStyle as Face } from 'pixi.js';
import { DisplayObject } from 'engine/display/DisplayObject';
import { fontArrivals } from 'engine/display/fontArrivals';
import { Lettering, type TextShadow } from 'engine/display/Lettering';
import { sizeToTry } from 'engine/display/sizeToTry';
import { Point, type Point2, type PointLike } from 'engine/geometry';
import type { Game } from 'engine/Game';

type Color = string | number;

export interface TextStyle {
  fontFamily?: string;
  /** In the game's units; fractions count. */
  fontSize?: number;
  fontWeight?: Face['fontWeight'];
  fontStyle?: Face['fontStyle'];
  fill?: Color;
  stroke?: Color;
  strokeThickness?: number;
  align?: 'left' | 'center' | 'right';
  /** Lines are broken at it; 0 for none. */
  wrapWidth?: number;
  /** On top of the font's own distance between lines; may be negative. */
  lineSpacing?: number;
}

const PLAIN = { fontFamily: 'sans-serif', fontSize: 32 };
/** Nobody sees so little space between letters, but it keeps fonts from joining them: a letter would change with the next one. */
const APART = 0.001;
/** Pictures from one look at the scale to the next. When it hasn't changed, an enlarged text counts as at rest. */
const BETWEEN_LOOKS = 5;
const FINEST = 3;

const matrix = new Matrix();

/**
 * Words on the screen. Their size is known as soon as they are set; they are drawn with the next picture, once,
 * whatever was changed until then. The shadow doesn't count for the size.
 */
export class Text extends DisplayObject {
  private readonly face = new Face(PLAIN);
  private readonly lettering = new Lettering();
  private readonly hold = new Point();
  /** The anchor with which it was last drawn. */
  private readonly drawnHold = new Point();
  /** The scales and turns that it took back when it was last drawn at a fixed size. */
  private readonly drawnIn = new Matrix();
  private words = '';
  private shown: number | null = null;
  /** These words appeared letter by letter. They stay drawn that way, or they would move by half a pixel at the end. */
  private isTyped = false;
  private fillColor: Color = 'black';
  private strokeColor: Color = 'black';
  private thickness = 0;
  private shadow: TextShadow | null = null;
  /** Null when something has changed since the words were measured. */
  private layout: CanvasTextMetrics | null = null;
  private isDrawn = false;
  private lastScale = 0;
  /** Pictures since the last look at the scale. */
  private unseen = 0;
  private fineness = 1;
  private fontsSeen = 0;
  /** The scale that was asked of a text which keeps its size; null for ordinary texts. */
  private idleScale: Point | null = null;

  constructor(game: Game, x = 0, y = 0, text: string | number = '', style: TextStyle = {}) {
    super(game, new Container());
    this.pixi.position.set(x, y);
    this.pixi.addChild(this.lettering.view);
    this.pixi.onRender = (renderer) => this.draw(renderer);
    CanvasTextMetrics.experimentalLetterSpacing = CanvasTextMetrics.experimentalLetterSpacingSupported;
    if (CanvasTextMetrics.experimentalLetterSpacing) this.face.letterSpacing = APART;
    this.face.on('update', () => this.restyle());
    this.text = text;
    this.setStyle(style);
  }

  get text(): string {
    return this.words;
  }

  set text(value: string | number) {
    const words = String(value ?? '');
    if (words === this.words) return;
    this.words = words;
    this.isTyped = this.shown !== null;
    this.layout = null;
    this.isDrawn = false;
  }

  /** How many letters can be seen, spaces and line breaks counted; null for all. The others keep their place. */
  get shownLetters(): number | null {
    return this.shown;
  }

  set shownLetters(value: number | null) {
    if (value !== this.shown) this.isDrawn = false;
    this.shown = value;
    if (value !== null) this.isTyped = true;
  }

  get fontFamily(): string {
    return String(this.face.fontFamily);
  }

  set fontFamily(value: string) {
    this.face.fontFamily = value;
  }

  get fontSize(): number {
    return this.face.fontSize;
  }

  set fontSize(value: number) {
    this.face.fontSize = value;
  }

  get fontWeight(): Face['fontWeight'] {
    return this.face.fontWeight;
  }

  set fontWeight(value: Face['fontWeight']) {
    this.face.fontWeight = value;
  }

  get fontStyle(): Face['fontStyle'] {
    return this.face.fontStyle;
  }

  set fontStyle(value: Face['fontStyle']) {
    this.face.fontStyle = value;
  }

  get fill(): Color {
    return this.fillColor;
  }

  set fill(value: Color) {
    this.fillColor = value;
    this.face.fill = value;
  }

  get stroke(): Color {
    return this.strokeColor;
  }

  set stroke(value: Color) {
    if (value === this.strokeColor) return;
    this.strokeColor = value;
    this.outline();
  }

  /** Half of it lies outside the letters. */
  get strokeThickness(): number {
    return this.thickness;
  }

  set strokeThickness(value: number) {
    if (value === this.thickness) return;
    this.thickness = value;
    this.outline();
  }

  get align(): 'left' | 'center' | 'right' {
    const { align } = this.face;
    return align === 'justify' ? 'left' : align;
  }

  set align(value: 'left' | 'center' | 'right') {
    this.face.align = value;
  }

  get wrapWidth(): number {
    return this.face.wordWrap ? this.face.wordWrapWidth : 0;
  }

  set wrapWidth(value: number) {
    this.face.wordWrap = value > 0;
    this.face.wordWrapWidth = value;
  }

  get lineSpacing(): number {
    return this.face.leading;
  }

  set lineSpacing(value: number) {
    this.face.leading = value;
  }

  /** Lowers the font size by whole units, past those at which the text is certainly higher than that: a head start for fitting it. */
  skipSizesHigherThan(height: number): void {
    this.fontSize = sizeToTry(this.words, this.face, height / Math.abs(this.pixi.scale.y));
  }

  /** Changes what the style names, and leaves the rest as it is. */
  setStyle(style: TextStyle): void {
    for (const [name, value] of Object.entries(style)) if (value !== undefined) Reflect.set(this, name, value);
  }

  /** Without a distance and blur there is none. */
  setShadow(x: number, y: number, color: Color = 'black', blur = 0, on: TextShadow['on'] = 'both'): void {
    this.shadow = x || y || blur ? { x, y, color, blur, on } : null;
    this.restyle();
  }

  /** Keeps its font size and stands upright, whatever scale and turn it and its parents have. Only its place follows them. */
  get fixedSize(): boolean {
    return this.idleScale !== null;
  }

  set fixedSize(value: boolean) {
    if (value === this.fixedSize) return;
    const { x, y } = this.scale;
    this.idleScale = value ? new Point(x, y) : null;
    this.isDrawn = false;
    this.pixi.scale.set(value ? 1 : x, value ? 1 : y);
    if (!value) this.lettering.view.setFromMatrix(Matrix.IDENTITY);
  }

  override get scale(): Point2 {
    return this.idleScale ?? super.scale;
  }

  override get anchor(): Point2 {
    return this.hold;
  }

  override get width(): number {
    return super.width;
  }

  override set width(value: number) {
    if (!this.fixedSize) super.width = value;
  }

  override get height(): number {
    return super.height;
  }

  override set height(value: number) {
    if (!this.fixedSize) super.height = value;
  }

  override ownBox(): BoundsData {
    const { width, height } = this.measure();
    const minX = 0 - this.hold.x * width;
    const minY = 0 - this.hold.y * height;
    return { minX, minY, maxX: minX + width, maxY: minY + height };
  }

  override covers({ x, y }: PointLike): boolean {
    if (!this.fixedSize) return super.covers({ x, y });
    const { a, b, c, d } = this.worldMatrix(matrix);
    return super.covers({ x: a * x + c * y, y: b * x + d * y });
  }

  override measureInto(box: Bounds, from: Matrix): void {
    if (!this.fixedSize) return super.measureInto(box, from);
    const { minX, minY, maxX, maxY } = this.ownBox();
    box.addFrame(minX, minY, maxX, maxY, matrix.set(1, 0, 0, 1, from.tx, from.ty));
  }

  override destroy(): void {
    if (!this.exists) return;
    super.destroy();
    this.lettering.destroy();
    // PixiJS remembers what it measured, together with the style, which would keep all of this alive.
    this.face.removeAllListeners();
  }

  private outline(): void {
    this.face.stroke = { color: this.strokeColor, width: this.thickness, join: 'round' };
  }

  private restyle(): void {
    this.layout = null;
    this.isDrawn = false;
    this.lettering.forgetStyle();
  }

  private measure(): CanvasTextMetrics {
    const fonts = fontArrivals();
    if (fonts !== this.fontsSeen) {
      this.fontsSeen = fonts;
      this.face.update();
    }
    return (this.layout ??= CanvasTextMetrics.measureText(this.words, this.face));
  }

  /** Right before each picture. */
  private draw(renderer: Renderer): void {
    const isTimeToLook = ++this.unseen >= BETWEEN_LOOKS;
    if (!isTimeToLook && this.isSettled()) return;
    if (isTimeToLook) this.unseen = 0;
    if (!this.isInSight()) return;
    const layout = this.measure();
    if (!this.isDrawn) this.lettering.show(this.words, layout, this.isTyped ? (this.shown ?? Infinity) : null, this.shadow);
    this.isDrawn = true;
    const { minX, minY } = this.ownBox();
    this.drawnHold.set(this.hold.x, this.hold.y);
    if (this.fixedSize) this.standUpright(minX, minY);
    else {
      this.lettering.view.position.set(minX, minY);
      if (isTimeToLook || this.lastScale === 0) this.refine();
    }
    this.lettering.resolution = renderer.resolution * this.fineness;
  }

  /** It stands as it was drawn; only its scale on the screen may have changed, which can wait. */
  private isSettled(): boolean {
    const { hold, drawnHold } = this;
    const isAsDrawn = this.isDrawn && this.layout !== null && hold.x === drawnHold.x && hold.y === drawnHold.y;
    return isAsDrawn && (!this.fixedSize || this.isUpright());
  }

  private isUpright(): boolean {
    const { a, b, c, d } = this.worldMatrix(matrix);
    const { drawnIn } = this;
    return a === drawnIn.a && b === drawnIn.b && c === drawnIn.c && d === drawnIn.d;
  }

  /** Neither hidden itself nor in something hidden, as whole pages are. */
  private isInSight(): boolean {
    for (let { parent } = this; parent; parent = parent.parent) if (!parent.visible) return false;
    return this.visible;
  }

  /** Enlarged letters are drawn finer, but not anew for each size that they have while they grow and shrink. */
  private refine(): void {
    const isFirst = this.lastScale === 0;
    const { a, b, c, d } = this.worldMatrix(matrix);
    const scale = Math.max(Math.hypot(a, b), Math.hypot(c, d));
    if (isFirst || scale === this.lastScale) this.fineness = Math.min(Math.max(scale, 1), FINEST);
    this.lastScale = scale;
  }

  /** Takes back what all scales and turns do. In a parent that has shrunk to nothing there is nothing to see. */
  private standUpright(x: number, y: number): void {
    const { view } = this.lettering;
    const { a, b, c, d } = this.worldMatrix(this.drawnIn);
    const area = a * d - b * c;
    view.visible = area !== 0;
    if (area === 0) return;
    matrix.set(d / area, -b / area, -c / area, a / area, 0, 0);
    const { x: tx, y: ty } = matrix.apply({ x, y });
    view.setFromMatrix(matrix.translate(tx, ty));
  }
}
