/*
 * Shows two rings side by side, one closing while the other empties, both over the same time. They
 * start with the screen and start over on each press of the button.
 */
import { RadialCountdownBar } from 'corvail-common/component/RadialCountdownBar';
import { RadialProgressBar } from 'corvail-common/component/RadialProgressBar';
import { COLORS } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

const SWEEP_MS = 4000;

/** Rings that fill and empty over time. */
export class Bars extends Example {
  override show(): void {
    const y = this.top + 300;
    // The discs are added before the rings so that they lie behind them.
    this.add.graphics(this.centerX - 240, y).beginFill(COLORS.panel).circle(0, 0, 190);
    this.add.graphics(this.centerX + 240, y).beginFill(COLORS.panel).circle(0, 0, 190);
    const progress = this.world.add(new RadialProgressBar(this.game, this.centerX - 240, y, COLORS.mint, 40, 160, -90));
    const countdown = this.world.add(new RadialCountdownBar(this.game, this.centerX + 240, y, COLORS.coral, 40, 160));
    const sweep = (): void => {
      // Puts both rings at their starting span, none for the one and a full circle for the other,
      // before they run.
      progress.angleMax = progress.angleMin;
      countdown.angleMax = 360;
      void progress.loop(SWEEP_MS);
      void countdown.loop(SWEEP_MS);
    };
    this.button(this.centerX, this.bottom - 80, 'Again', sweep);
    this.note('One closes from the top, the other empties.');
    sweep();
  }
}
