/*
 * Builds a bar from a back, two fills and a frame, and shows progress as the width of the fills.
 * setProgress moves both fills at once, while animateProgress sends the lighter change ahead and
 * lets the real fill follow to the same width.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

const FILL = { duration: 400, easing: Easing.Sine.InOut };
const FILL_DELAY_MS = 500;

/** How far a mission has come. What is new lights up first, then the bar follows. */
export class MissionProgressBar extends Group {
  readonly back: Sprite;
  readonly fillChange: Sprite;
  readonly fill: Sprite;

  constructor(game: EngineGame) {
    super(game);
    // Made first because the other parts are measured by it, but added last so that it lies over
    // them.
    const frame = new Sprite(game, 0, 0, 'progress-bar-frame');
    const addPart = (key: string): Sprite => {
      const part = this.add(new Sprite(game, frame.width * 0.0225, frame.height / 2, key));
      // Held at the left edge, so a wider fill grows to the right only.
      part.anchor.set(0, 0.5);
      part.height = frame.height * 0.75;
      return part;
    };
    this.back = addPart('progress-bar-back');
    this.back.width = frame.width * 0.955;
    this.fillChange = addPart('progress-bar-fill-change');
    this.fill = addPart('progress-bar-fill');
    this.add(frame);
    this.setProgress(0);
  }

  /** From 0 to 1. */
  setProgress(progress: number): void {
    // With a back 400 wide, 0.25 gives 100, and 1.3 is cut to 400.
    this.fill.width = this.fillChange.width = Math.min(1, Math.max(0, progress)) * this.back.width;
  }

  /** Gives false when the screen ended meanwhile. */
  async animateProgress(total: number, shutdownSignal: ShutdownSignal): Promise<boolean> {
    const { game } = this;
    // Not limited here: the caller has to keep the total between 0 and 1.
    const width = total * this.back.width;
    game.sound.play('missions_prebar_fill');
    // Runs beside the tweens, to sound when the second fill sets off. The empty handler takes the
    // failure when the screen ends during the delay.
    PromiseUtil.time(game, FILL_DELAY_MS, shutdownSignal).then(() => game.sound.play('missions_bar_fill'), () => {});
    // The change is done after 400 ms and the fill sets off at 500, so the whole takes 900 ms.
    const movements = [game.tweens.to(this.fillChange, { width }, FILL), game.tweens.to(this.fill, { width }, { ...FILL, delay: FILL_DELAY_MS })];
    return Promise.all(movements.map((movement) => PromiseUtil.tween2(movement, shutdownSignal))).then(() => true, () => false);
  }
}
