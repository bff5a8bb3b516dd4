import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { MotionUtil } from 'corvail-common/util/MotionUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Game } from 'engine/Game';
import { LandscapeMessageBar } from 'games/brackwell_mania/component/MessageBar';

const ACTOR_FRAMES = [0, 1, 0, 1, 0, 1, 0, 0, 0, 1, 1];
const GUESSER_FRAMES = [1, 1, 1, 0, 1, 0, 1, 0];

/** Tells those who see the animal what to do, between two who do it. Its right edge is its place. */
export class PorcellInstructionBar extends Group {
  private readonly bar: LandscapeMessageBar;
  private readonly textWidth: number;

  constructor(game: Game) {
    super(game);
    this.bar = this.add(new LandscapeMessageBar(game, '', 40));
    this.bar.right = 0;
    const { top, bottom } = this.bar;
    const figures = [this.addFigure('left', bottom, 0, ACTOR_FRAMES, 2), this.addFigure('right', top, 1, GUESSER_FRAMES, 5)];
    // On a tablet the figures stand closer together.
    this.textWidth = Math.min(game.height * 0.62, game.height - figures[0].width - figures[1].width);
    this.showMode(MotionUtil.isGyroAvailable);
  }

  /** The group acts to whom holds the phone, or the other way round. */
  showMode(isByTilt: boolean): void {
    this.bar.text = LocalizationManager.Instance.text(isByTilt ? 'porcell.instructions_charades' : 'porcell.instructions_charades_b');
    this.bar.setTextWidth(this.textWidth);
  }

  private addFigure(side: 'left' | 'right', y: number, anchorX: number, frames: readonly number[], framesPerSecond: number): Sprite {
    const figure = this.add(new Sprite(this.game, 0, y, `in-game-character-${side}`));
    figure.anchor.set(anchorX, 0.875);
    figure.scale.set((this.game.width * 0.35) / figure.naturalHeight);
    figure.angle = -90;
    figure.animations.add('play', frames, framesPerSecond, true);
    figure.play('play');
    return figure;
  }
}
