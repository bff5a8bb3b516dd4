/*
 * Adds a caption to a framed progress bar and fits it to the frame, while the base class does the
 * rest.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { ProgressBarWithTextFrame } from 'games/kovarra/component/ProgressBar';
import { Game } from 'games/kovarra/Game';

/** Shows how long the reticle has been held over the port, under a caption. */
export class HoldBar extends ProgressBarWithTextFrame {
  readonly holdText: Text;

  constructor(game: EngineGame, holdString: string) {
    super(game);
    const { width, height } = this.border;
    this.holdText = this.add(new Text(game, width / 2, height * 0.175, holdString, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, strokeThickness: Game.DEFAULT_STROKE_THICKNESS, align: 'center',
    }));
    this.holdText.anchor.set(0.5);
    // The caption is centred on its place, so fitting it into 55 by 65 percent of the border
    // doesn't move it sideways.
    scaleToBounds(this.holdText, width * 0.55, height * 0.65);
  }
}
