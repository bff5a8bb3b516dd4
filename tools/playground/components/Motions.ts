/*
 * Lays out a grid of cells, each with a ball, the name of a tween helper and an area to press.
 * Presses alternate: one plays the motion on the ball, the next replaces the ball with a new one.
 */
import {
  attentionWiggle, blink, bounce, fadeIn, fadeOut, popSpin, pulse, pulseFade, shake, slideTo, tintTween, wiggle,
} from 'corvail-common/util/Animation';
import type { Sprite } from 'engine/display/Sprite';
import { Easing } from 'engine/Easing';
import { Example } from 'tools/playground/Example';
import { COLORS, LABEL } from 'tools/playground/look';

const COLUMNS = 3;

/** The ready-made tweens: tap a ball to see what its name means. */
export class Motions extends Example {
  override show(): void {
    const { game } = this;
    // Some helpers return a tween that is started here, while the others are simply called.
    // popSpin gets only the ball's position, not the ball.
    const motions: readonly [name: string, play: (ball: Sprite) => unknown][] = [
      ['fadeIn', (ball) => fadeIn(game, ball, 600).start()],
      ['fadeOut', (ball) => fadeOut(game, ball, 600).start()],
      ['slideTo', (ball) => slideTo(game, ball, { x: ball.x + 80, y: ball.y }, 300, Easing.Cubic.Out).start()],
      ['bounce', (ball) => bounce(game, ball, 2, 60).start()],
      ['pulse', (ball) => pulse(game, ball, 1.3).start()],
      ['shake', (ball) => shake(game, ball).start()],
      ['blink', (ball) => blink(game, ball, 150, 8)],
      ['pulseFade', (ball) => pulseFade(game, ball, 2, 700)],
      ['tintTween', (ball) => tintTween(game, ball, COLORS.coral)],
      ['wiggle', (ball) => wiggle(game, ball)],
      ['attentionWiggle', (ball) => attentionWiggle(game, ball, 30)],
      ['popSpin', ({ x, y }) => popSpin(x, y, 260, 'star', 'spark', game, { iconWidth: 50 })],
    ];
    const cellWidth = (this.right - this.left) / COLUMNS;
    const cellHeight = (this.bottom - this.top) / Math.ceil(motions.length / COLUMNS);
    motions.forEach(([name, play], index) => {
      // The half puts the ball in the middle of its cell: index 4 is in column 1 and row 1, so its
      // centre is 1.5 cells from the left and from the top.
      const x = this.left + (index % COLUMNS + 0.5) * cellWidth;
      const y = this.top + (Math.floor(index / COLUMNS) + 0.5) * cellHeight;
      this.cell(x, y, cellHeight, name, play);
    });
    this.note('Tap one. A second tap puts it back.');
  }

  private cell(x: number, y: number, height: number, name: string, play: (ball: Sprite) => unknown): void {
    const label = this.add.text(x, y + height / 2 - 30, name, { ...LABEL, fontSize: 34 });
    label.anchor.set(0.5);
    // The area ends 60 above the cell's lower edge, and the label is centred in the strip left
    // free.
    const area = this.add.graphics(x - 150, y - height / 2 + 10).beginFill(COLORS.panel, 0.5).roundRect(0, 0, 300, height - 70, 20);
    area.inputEnabled = true;
    let ball: Sprite | null = null;
    let hasPlayed = false;
    // A motion may leave the ball moved, tinted or invisible, so a new one is made instead of
    // undoing that. The tweens are stopped first, so that none goes on changing a destroyed ball.
    const reset = (): void => {
      if (ball) this.tweens.stopAllOf(ball);
      ball?.destroy();
      ball = this.add.sprite(x, y - 20, 'ball');
      ball.anchor.set(0.5);
      hasPlayed = false;
    };
    reset();
    // A press while the motion still runs also counts as the second one and cuts it off.
    area.events.onPress.add(() => {
      if (hasPlayed) reset();
      else if (ball) {
        play(ball);
        hasPlayed = true;
      }
    });
  }
}
