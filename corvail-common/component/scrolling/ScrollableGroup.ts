import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game } from 'engine/Game';
import { Point, Rectangle } from 'engine/geometry';
import type { Pointer } from 'engine/Pointer';
import type { IScrollableGroupSettings } from 'corvail-common/component/scrolling/IScrollableGroupSettings';

const NO_POINTER = -1;
/** Velocities are pixels in this time, and a flick glides on by as much as the finger would have moved in it. */
const VELOCITY_MS = 100;
/** Slower releases don't glide. */
const LEAST_FLICK_VELOCITY = 20;
/** A finger that rested so long before it lifted doesn't flick. */
const LONGEST_REST_MS = 500;
const GLIDE_END_PX = 0.5;
/** The farthest that a finger moves in a tap, as a share of the screen's width. */
const TAP_DISTANCE = 0.05;

/**
 * A view of fixed size on contents that may be larger: dragged with one finger, they glide on after a flick. What is
 * added goes to the contents. Contents outside the view stay visible.
 */
export class ScrollableGroup extends Group {
  /** A tap on the view, where none of the contents took it. */
  readonly scrollerTapSignal = new EngineSignal<[]>();
  /** Its place is the scroll position: 0 at the start, negative when scrolled. */
  protected readonly _contents: Group;
  /** Invisible; tells where the view is. */
  protected readonly _displayMask: Graphics;
  private readonly _settings: IScrollableGroupSettings = {
    horizontalScroll: false,
    paddingBottom: 0,
    paddingRight: 0,
    timeConstantScroll: 325,
    verticalScroll: true,
  };
  private _inputId = NO_POINTER;
  private readonly _previousPosition = new Point();
  private readonly _velocity = new Point();
  /** How far the glide goes; 0 on an axis without one. */
  private readonly _autoScrollAmplitude = new Point();
  private readonly _autoScrollTarget = new Point();
  /** When the finger was last heard of. */
  private _timestamp = 0;
  private _hasAddedListeners = false;
  private _contentLocalBounds = new Rectangle();

  /** Without a parent it is attached nowhere yet. */
  constructor(
    game: Game, viewableWidth: number, viewableHeight: number,
    settings?: Partial<IScrollableGroupSettings> | null, parent: DisplayObject | null = null,
  ) {
    super(game, parent);
    this._displayMask = super.add(new Graphics(game)).beginFill(0x000000, 0).rect(0, 0, viewableWidth, viewableHeight);
    this._contents = super.add(new Group(game, null));
    if (settings) this.settings = settings;
  }

  /** Changes what the record names, at any time. */
  set settings(settings: Partial<IScrollableGroupSettings>) {
    for (const name of Object.keys(this._settings)) {
      if (name in settings) Object.assign(this._settings, { [name]: Reflect.get(settings, name) });
    }
  }

  override add<T extends DisplayObject>(object: T): T {
    this.addToContentLayer(object);
    return object;
  }

  addToContentLayer(object: DisplayObject): void {
    this._contents.add(object);
  }

  /** To be called once, when the contents are in place. */
  start(): void {
    ScrollableGroup.addTapInputSignal(this.game, this._displayMask, this.scrollerTapSignal);
    this.onContentsUpdated();
    this._contents.x = 0;
    this._contents.y = 0;
  }

  /** To be called after every change of the contents. */
  onContentsUpdated(): void {
    const { left, top, x, y, width, height } = this._contents;
    this._contentLocalBounds = new Rectangle(left - x, top - y, width, height);
    this.updateListeners();
  }

  /** Freezes the contents where they are. */
  stop(): void {
    this.removeListeners();
    this.reset();
  }

  /** Ends a drag and a glide. */
  reset(): void {
    this._inputId = NO_POINTER;
    this._timestamp = Date.now();
    for (const point of [this._velocity, this._autoScrollTarget, this._autoScrollAmplitude]) point.set(0);
  }

  moveToBottom(): void {
    this._contents.y = this._displayMask.height - this._contents.height;
  }

  scrollToY(y: number): void {
    this._contents.y = -y;
  }

  /** Lets any object tell of taps: presses that end about where they began. */
  static addTapInputSignal(game: Game, obj: DisplayObject, clickSignal: EngineSignal<[]>): void {
    const tapDistance = game.width * TAP_DISTANCE;
    obj.inputEnabled = true;
    obj.events.onRelease.add((_, { x, y, pressX, pressY }) => {
      if (Math.round(Math.hypot(x - pressX, y - pressY)) < tapDistance) clickSignal.dispatch();
    });
  }

  override update(): void {
    super.update();
    if (this._inputId !== NO_POINTER) return;
    const elapsed = Date.now() - this._timestamp;
    for (const axis of ['x', 'y'] as const) this.glide(axis, elapsed);
    this.limitMovement();
  }

  override destroy(): void {
    this.removeListeners();
    this.scrollerTapSignal.dispose();
    super.destroy();
  }

  protected updateListeners(): void {
    const { horizontalScroll, verticalScroll } = this._settings;
    const { right, bottom } = this._contentLocalBounds;
    const exceeds = (horizontalScroll && right > this._displayMask.width) || (verticalScroll && bottom > this._displayMask.height);
    if (exceeds) this.addListeners();
    else this.removeListeners();
  }

  protected addListeners(): void {
    if (this._hasAddedListeners) return;
    const { input } = this.game;
    input.onPress.add(this.beginMove, this);
    input.onMove.add(this.onPointerMove, this);
    input.onRelease.add(this.endMove, this);
    this._displayMask.inputEnabled = true;
    // A finger that only rests on the view makes way for one that plays.
    this._displayMask.draggable = { along: 'none' };
    this._hasAddedListeners = true;
  }

  protected removeListeners(): void {
    if (!this._hasAddedListeners) return;
    const { input } = this.game;
    input.onPress.remove(this.beginMove, this);
    input.onMove.remove(this.onPointerMove, this);
    input.onRelease.remove(this.endMove, this);
    this._displayMask.inputEnabled = false;
    this._displayMask.draggable = false;
    this._hasAddedListeners = false;
  }

  /** A press in the view ends any glide. */
  protected beginMove(pointer: Pointer): void {
    // Under the number of a finger that has made way comes a new one.
    const isTaken = this._inputId !== NO_POINTER && this._inputId !== pointer.id;
    if (isTaken || !this._displayMask.worldBounds.contains(pointer.x, pointer.y)) return;
    this.reset();
    this._inputId = pointer.id;
    this._previousPosition.set(pointer.x, pointer.y);
  }

  protected moveCanvas(pointer: Pointer, x: number, y: number): void {
    if (pointer.id !== this._inputId) return;
    const now = Date.now();
    // Two moves may come within one millisecond.
    const elapsed = Math.max(1, now - this._timestamp);
    this._timestamp = now;
    if (this._settings.horizontalScroll) this.drag('x', x, elapsed);
    if (this._settings.verticalScroll) this.drag('y', y, elapsed);
    this.limitMovement();
  }

  protected endMove(pointer: Pointer): void {
    if (pointer.id !== this._inputId) return;
    this._inputId = NO_POINTER;
    if (!this.game.input.active.inside || Date.now() - this._timestamp > LONGEST_REST_MS) return;
    for (const axis of ['x', 'y'] as const) {
      const velocity = this._velocity[axis];
      if (Math.abs(velocity) <= LEAST_FLICK_VELOCITY) continue;
      this._autoScrollAmplitude[axis] = velocity;
      this._autoScrollTarget[axis] = Math.round(this._contents[axis] + velocity);
    }
  }

  protected limitMovement(): void {
    if (this._settings.horizontalScroll) this.limitHorizontal();
    if (this._settings.verticalScroll) this.limitVertical();
  }

  protected limitHorizontal(): void {
    const end = this._displayMask.width - this._contentLocalBounds.right - this._settings.paddingRight;
    this._contents.x = limit(this._contents.x, end);
  }

  protected limitVertical(): void {
    const end = this._displayMask.height - this._contentLocalBounds.bottom - this._settings.paddingBottom;
    this._contents.y = limit(this._contents.y, end);
  }

  private onPointerMove(pointer: Pointer): void {
    this.moveCanvas(pointer, pointer.x, pointer.y);
  }

  private drag(axis: 'x' | 'y', place: number, elapsed: number): void {
    const delta = place - this._previousPosition[axis];
    this._previousPosition[axis] = place;
    this._contents[axis] += delta;
    this._velocity[axis] = (VELOCITY_MS * delta) / elapsed;
  }

  private glide(axis: 'x' | 'y', elapsed: number): void {
    const amplitude = this._autoScrollAmplitude[axis];
    if (amplitude === 0) return;
    const offset = -amplitude * Math.exp(-elapsed / this._settings.timeConstantScroll);
    if (Math.abs(offset) > GLIDE_END_PX) this._contents[axis] = this._autoScrollTarget[axis] + offset;
    else this._autoScrollAmplitude[axis] = 0;
  }
}

/** From the start of the contents to their end. */
function limit(position: number, end: number): number {
  return position >= 0 ? 0 : Math.max(position, end);
}
