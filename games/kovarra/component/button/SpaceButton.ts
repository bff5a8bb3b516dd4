import type { CancelSignal } from 'corvail-common/util/PromiseUtil';
import { EngineSignal } from 'engine/EngineSignal';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';

/** A button that comes and goes. It is live, and takes presses at all, from the end of `show` to the start of `hide`. */
export abstract class SpaceButton extends Group {
  readonly onButtonClickedSignal = new EngineSignal<[]>();
  private isWanted = false;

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

  protected click(): void {
    this.game.sound.play('cta-button');
    this.onButtonClickedSignal.dispatch();
  }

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

  /** Also makes the button live when the screen has ended, but not when it is to leave again. */
  protected async arrive(arrival: Promise<unknown>): Promise<boolean> {
    this.isWanted = true;
    const isComplete = await completed(arrival);
    this.isLive = this.isWanted;
    return isComplete;
  }

  protected async leave(departure: Promise<unknown>): Promise<boolean> {
    this.isWanted = false;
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
