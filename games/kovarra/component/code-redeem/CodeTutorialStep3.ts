/*
 * Adds a looping animation to a tutorial page: a strip of frames with the entry filling up, and
 * taps on the matching keys of the sample picture. Showing the page starts the loop, which then
 * runs beside it and checks after each beat whether the page still exists.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Game as EngineGame } from 'engine/Game';
import { BaseCodeTutorialStep } from 'games/kovarra/component/code-redeem/BaseCodeTutorialStep';
import { Taps } from 'games/kovarra/component/code-redeem/Taps';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';

const BEAT_MS = 500;
const TAP_SCALE = 0.001;
/** Which key leads to each frame of the entry but the first, in shares of the sample picture. */
const TAP_POINTS = [[0.445, 0.475], [0.553, 0.626], [0.445, 0.772], [0.667, 0.777]] as const;

/** How a keycode is typed. */
export class CodeTutorialStep3 extends BaseCodeTutorialStep {
  readonly image: Sprite;
  taps?: Taps;

  constructor(game: EngineGame, shutdownSignal: ShutdownSignal) {
    super(game, shutdownSignal);
    this.image = this.fill('code_tutorial.3_enter', 'codes-tutorial-sample3');
  }

  override async show(): Promise<void> {
    // Not awaited, because the loop lasts as long as the page and show would never end.
    void this.codeAnimation();
    await super.show();
  }

  /** Types the code over and over, until the page or the screen ends. */
  async codeAnimation(): Promise<void> {
    const { game, image, content, shutdownSignal } = this;
    const taps = (this.taps = new Taps(game));
    const strip = new Sprite(game, 0, 0, 'codes-tutorial-3anim');
    scaleToBounds(strip, image.width * 0.45, image.height * 0.45);
    strip.centerX = image.centerX;
    strip.top = image.top + image.height * 0.15;
    content.add(strip);
    content.add(taps);
    const beat = async (): Promise<boolean> => {
      await PromiseUtil.time(game, BEAT_MS, shutdownSignal);
      // Destroying the page does not cut the wait short; the loop learns of it here, at the end of
      // the beat.
      return this.exists;
    };
    try {
      // Starts at 1, as the strip already shows frame 0. With five frames it goes 1, 2, 3, 4, 0,
      // 1; the four typed frames take two beats each and the empty one a single beat, 4500 ms a
      // round.
      for (let frame = 1; await beat(); frame = (frame + 1) % strip.frameCount) {
        if (frame > 0) {
          // Frame 0 has no key, hence the shift: frame 1 uses the first point.
          const [across, down] = TAP_POINTS[frame - 1];
          const tap = taps.getTap(TAP_SCALE);
          tap.x = image.left + image.width * across;
          tap.y = image.top + image.height * down;
          // The tap is seen one beat before its symbol appears.
          if (!(await beat())) return;
        }
        strip.frame = frame;
      }
    } catch {
      // The wait rejects when the screen ends. The mark tells the tutorial's show not to go on to
      // the next page.
      this.isShutdown = true;
    }
  }
}
