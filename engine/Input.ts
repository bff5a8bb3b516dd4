import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Game } from 'engine/Game';
import { isOver, topmostAt } from 'engine/hitTest';
import { Hold } from 'engine/Hold';
import { PageFingers } from 'engine/PageFingers';
import { Pointer } from 'engine/Pointer';
import { ScreenSignal } from 'engine/ScreenSignal';

const POINTERS_AT_LAUNCH = 4;

/**
 * Who is touched by which finger. A press belongs to one object, the topmost one that takes input, from the press to
 * the release. All of it happens inside the browser's own event, because sound may only start there.
 */
export class Input {
  /** As many fingers as the engine can tell apart. */
  static readonly MOST_POINTERS = 10;

  /** Every tracked finger on the screen, whatever takes its press. */
  readonly onPress = new ScreenSignal<[pointer: Pointer]>();
  /** The place of the press comes as the first move, right after `onPress`. */
  readonly onMove = new ScreenSignal<[pointer: Pointer]>();
  readonly onRelease = new ScreenSignal<[pointer: Pointer]>();

  /** Fingers beyond it are ignored everywhere. Holds across states. */
  maxPointers = POINTERS_AT_LAUNCH;
  /** Game time between the last press and the one before it: short while somebody taps on and on. */
  pressGap = Infinity;
  /** Where a finger last came down, and when in game time. */
  lastPress = { x: 0, y: 0, at: -Infinity };

  private readonly pointers: Pointer[] = [];
  /** By the number that the browser gives a finger, which keeps growing; the pointers' own are used again. */
  private readonly down = new Map<number, Pointer>();
  private readonly holds = new Map<Pointer, Hold>();
  private lastUsed: Pointer;
  private underMouse: DisplayObject | null = null;
  private isOn = true;
  private readonly page: PageFingers | null;

  constructor(private readonly game: Game) {
    for (let i = 0; i < POINTERS_AT_LAUNCH; i++) this.addPointer();
    this.lastUsed = this.pointers[0];
    this.page = game.canvas && new PageFingers(game.canvas, game.width, this);
  }

  /** The pointer used last. */
  get active(): Pointer {
    return this.lastUsed;
  }

  get enabled(): boolean {
    return this.isOn;
  }

  /** Switched off, no finger reaches anything, and what they hold is let go without a word. */
  set enabled(value: boolean) {
    this.isOn = value;
    if (!value) this.letGo();
  }

  /** The pointer with this number, counted from 1, if there is one. */
  pointer(number: number): Pointer | null {
    return this.pointers[number - 1] ?? null;
  }

  /** One more pointer, or null when there are as many as the engine can tell apart. */
  addPointer(): Pointer | null {
    if (this.pointers.length >= Input.MOST_POINTERS) return null;
    const pointer = new Pointer(this.pointers.length + 1);
    this.pointers.push(pointer);
    return pointer;
  }

  /** Whether a finger is on this object, wherever it came down: a thumb slides from one button to the next. */
  isHeld(object: DisplayObject): boolean {
    return this.isOn && object.inputEnabled && this.pointers.some((pointer) => pointer.isDown && isOver(object, pointer));
  }

  // What follows is the engine's own: what fingers do, under the browser's numbers and in the game's units.

  press(finger: number, x: number, y: number): void {
    if (!this.enabled || this.down.has(finger)) return;
    if (this.down.size >= this.maxPointers) this.dropIdleFingers();
    if (this.down.size >= this.maxPointers) return;
    const pointer = this.pointers.find((other) => !other.isDown) ?? this.addPointer();
    if (!pointer) return;
    this.down.set(finger, pointer);
    const { now } = this.game.time;
    this.pressGap = now - this.lastPress.at;
    this.lastPress = { x, y, at: now };
    pointer.isDown = true;
    this.place(pointer, x, y);
    pointer.pressX = x;
    pointer.pressY = y;
    // Found before anybody hears of the press, so that what a listener shows isn't pressed by the same finger.
    // While a state begins, its objects are there but can't be seen yet.
    const object = this.game.state.isChanging ? null : topmostAt(this.game.world, pointer);
    const hold = object && new Hold(object, pointer);
    pointer.target = object;
    if (hold) this.holds.set(pointer, hold);
    this.onPress.dispatch(pointer);
    this.onMove.dispatch(pointer);
    hold?.press(![...this.holds.values()].some((other) => other.object === object && other.isDragging));
  }

  move(finger: number, x: number, y: number): void {
    const pointer = this.down.get(finger);
    if (!this.enabled || !pointer) return;
    this.place(pointer, x, y);
    this.onMove.dispatch(pointer);
    this.holds.get(pointer)?.move();
  }

  release(finger: number, x: number, y: number): void {
    const pointer = this.down.get(finger);
    if (!pointer) return;
    this.place(pointer, x, y);
    this.lift(finger, pointer, false);
  }

  /** The browser took the finger away, such as for a call. It counts as lifted, but not over anything. */
  cancel(finger: number): void {
    const pointer = this.down.get(finger);
    if (!pointer) return;
    this.lift(finger, pointer, true);
  }

  cancelAll(): void {
    for (const finger of [...this.down.keys()]) this.cancel(finger);
  }

  /** The mouse moves with no button held. */
  hover(x: number, y: number): void {
    const pointer = this.pointers.find((other) => !other.isDown);
    if (!this.enabled || !pointer) return;
    this.place(pointer, x, y);
    const object = topmostAt(this.game.world, pointer);
    const left = this.underMouse;
    if (object === left) return;
    this.underMouse = object;
    left?.events.send('onOut', left, pointer);
    object?.events.send('onOver', object, pointer);
  }

  /** What the state listened to and held is forgotten. A finger that is still down presses nothing in the next one. */
  endState(): void {
    for (const signal of [this.onPress, this.onMove, this.onRelease]) signal.endState();
    this.letGo();
  }

  destroy(): void {
    this.page?.destroy();
  }

  private letGo(): void {
    for (const { object } of this.holds.values()) object.letGo();
    this.holds.clear();
    for (const pointer of this.pointers) pointer.target = null;
    this.underMouse = null;
  }

  /** A thumb that only holds the phone, on the edge of the picture, must not keep out the finger that plays. */
  private dropIdleFingers(): void {
    for (const [finger, pointer] of [...this.down]) {
      const hold = this.holds.get(pointer);
      if (hold && !hold.isIdle) continue;
      this.down.delete(finger);
      this.holds.delete(pointer);
      pointer.isDown = false;
      pointer.target = null;
      hold?.object.letGo();
    }
  }

  private lift(finger: number, pointer: Pointer, isCancelled: boolean): void {
    this.down.delete(finger);
    pointer.isDown = false;
    const hold = this.holds.get(pointer);
    this.holds.delete(pointer);
    if (this.enabled) {
      this.onRelease.dispatch(pointer);
      hold?.release(isCancelled);
    }
    pointer.target = null;
  }

  private place(pointer: Pointer, x: number, y: number): void {
    const { width, height } = this.game;
    pointer.x = x;
    pointer.y = y;
    pointer.inside = x >= 0 && x <= width && y >= 0 && y <= height;
    this.lastUsed = pointer;
  }
}
