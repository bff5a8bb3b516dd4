/*
 * Lays out a half-screen panel with a name, an instruction, an animated picture and a button, and
 * turns the press of that button into a promise. The parts are placed in dependence on each other,
 * so the order in the constructor matters. Showing ends with the press, and hiding the panel is
 * left to the caller.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { HalfPanel } from 'games/kovarra/component/HalfPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { DockingTutorialAnimation } from 'games/kovarra/minigame/docking/DockingTutorialAnimation';

export { DockingTutorialAnimation };

/** Shows one player of a pair how the two steer, until the player is ready. */
export class DockingHalfDialog extends HalfPanel {
  readonly readyButton: CTAButton;
  readonly infographic: DockingTutorialAnimation;

  constructor(game: EngineGame, isTop: boolean, shutdownSignal: ShutdownSignal) {
    super(game, isTop, shutdownSignal);
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.readyButton = this.add(new CTAButton(game, phrases.text('buttons.ready'), Game.FONT_SIZE_MEDIUM, true, shutdownSignal));
    this.readyButton.centerX = width / 2;
    // Negative, as the content lies above the panel's origin. With a height of 750 the button ends
    // 15 units above it.
    this.readyButton.bottom = -height * 0.02;

    const instruction = this.add(new Text(game, width / 2, this.nameText.bottom, phrases.text('docking.intro_top_and_tail'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, align: 'center', wrapWidth: width * 0.8,
    }));
    instruction.anchor.set(0.5, 0);

    // The picture gets the height left between the instruction and the button, so both have to be
    // in place first.
    this.infographic = this.add(new DockingTutorialAnimation(game, this.readyButton.top - instruction.bottom, shutdownSignal));
    this.infographic.centerX = width / 2;
    this.infographic.top = instruction.bottom;
  }

  /** Rejects when the screen ends meanwhile. */
  async show(): Promise<void> {
    await this.slideIn();
    await this.pressOf(this.readyButton);
  }
}
