import type { CancelSignal } from 'corvail-common/util/PromiseUtil';
import { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';

/** The part of its arrival after which a button looks complete: whoever presses then means it. */
const LOOKS_COMPLETE = 0.6;

/**
 * A button that comes and goes. It is live from the end of `show` to the start of `hide`. A press shortly before, when it
 * looks complete already, counts as soon as it is live.
 */
export abstract class SpaceButton extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  private isArriving = false;
  private isPressedEarly = false;

  constructor(game: EngineGame, protected shutdownSignal?: CancelSignal) {
    super(game);
    this.isLive = false;
  }

  /** Gives false when the screen ended meanwhile. */
  abstract show(ms?: number): Promise<boolean>;

  abstract hide(ms?: number): Promise<boolean>;

  /** The look from which `show` begins. */
  abstract reset(): void;

  override destroy(): void {
    this.onButtonClickedSignal.dispose();
    super.destroy();
  }

  protected abstract click(): void;

  protected get isLive(): boolean {
    return !this.ignoresInput;
  }

  protected set isLive(value: boolean) {
    this.ignoresInput = !value;
  }

  /** Every part of a button can be pressed. */
  protected addPart<T extends DisplayObject>(part: T): T {
    part.inputEnabled = true;
    return this.add(part);
  }

  /** For the button's own listener. */
  protected readonly press = (): void => {
    if (this.isArriving) this.isPressedEarly = true;
    else this.click();
  };

  /** Also makes the button live when the screen has ended, but not when it is to leave again. */
  protected async arrive(ms: number, arrival: Promise<unknown>): Promise<boolean> {
    const { time } = this.game;
    this.isArriving = true;
    this.isPressedEarly = false;
    const complete = time.once(ms * LOOKS_COMPLETE, () => (this.isLive = this.isArriving));
    const isComplete = await completed(arrival);
    time.remove(complete);
    if (!this.isArriving) return isComplete;
    this.isArriving = false;
    this.isLive = true;
    // In the next step: whoever awaits the arrival listens only then.
    if (this.isPressedEarly) time.once(0, () => this.exists && this.isLive && this.click());
    return isComplete;
  }

  protected async leave(departure: Promise<unknown>): Promise<boolean> {
    this.isArriving = false;
    this.isLive = false;
    return completed(departure);
  }

  /** Off and on again, twice, like a sign that is switched on. */
  protected flicker(text: Text, legMs: number): Tween {
    const legs = [0, 1, 0, 1].map((alpha) => ({ values: { alpha }, duration: legMs }));
    return this.game.tweens.sequence(text, legs, { autoStart: false });
  }
}

const completed = (wait: Promise<unknown>): Promise<boolean> => wait.then(() => true, () => false);
