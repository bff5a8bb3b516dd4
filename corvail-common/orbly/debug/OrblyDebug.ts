/*
 * Builds the events panel hidden at the bottom centre of the game, and a faint button in the
 * bottom left corner whose clicks flip the panel's visibility.
 */
import type { Game } from 'engine/Game';
import { DEBUG_BUTTON_FRAMES, DEBUG_BUTTON_KEY, OrblyDebugPanel } from 'corvail-common/orbly/debug/OrblyDebugPanel';

/** A button in the corner that shows and hides the panel with the host's events. */
export class OrblyDebug {
  readonly debugPanel: OrblyDebugPanel;

  constructor(game: Game) {
    this.debugPanel = new OrblyDebugPanel(game);
    this.debugPanel.centerX = game.width / 2;
    this.debugPanel.bottom = game.height;
    this.debugPanel.visible = false;

    const toggle = game.add.button(0, 0, DEBUG_BUTTON_KEY, () => this.onDebugButtonClicked(), DEBUG_BUTTON_FRAMES);
    toggle.bottom = game.height;
    toggle.alpha = 0.3;
    // Placed by the button's centre, so it has to come after the button was moved to the bottom.
    game.add.text(toggle.centerX, toggle.centerY, 'DEBUG').anchor.set(0.5);
  }

  onDebugButtonClicked(): void {
    this.debugPanel.visible = !this.debugPanel.visible;
  }
}
