import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { HalfPanel } from 'games/kovarra/component/HalfPanel';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const FONT_SIZE = 60;
/** For the crew, in shares of the screen's width. */
const LEAST_ROOM = 0.15;

/** Tells one of two pilots who sit at the two ends of the phone what to do, before each of their turns. */
export class AsteroidsHalfDialog extends HalfPanel {
  private readonly readyButton: CTAButton;

  constructor(game: EngineGame, isTop: boolean, shutdownSignal: ShutdownSignal) {
    super(game, isTop, shutdownSignal, { nameSize: FONT_SIZE });
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    this.readyButton = this.add(new CTAButton(game, phrases.text('buttons.ready'), FONT_SIZE, true, shutdownSignal));
    this.readyButton.centerX = width / 2;
    this.readyButton.bottom = -height * 0.02;

    this.playerName = ' ';
    const text = this.add(new Text(game, width / 2, this.nameText.bottom, phrases.text('asteroids.intro_top_and_tail'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: FONT_SIZE, align: 'center', wrapWidth: width * 0.8,
    }));
    text.anchor.set(0.5, 0);
    this.showCrew(text.bottom, this.readyButton.top);
  }

  /** Until the player is ready. */
  async show(): Promise<void> {
    await this.slideIn();
    await this.pressOf(this.readyButton);
  }

  /** Between text and button, where there is room for them. */
  private showCrew(top: number, bottom: number): void {
    const { game } = this;
    const margin = game.width * 0.03;
    const room = bottom - top - 2 * margin;
    if (room < game.width * LEAST_ROOM) return;
    const crew = this.add(new Sprite(game, game.width / 2, (top + bottom) / 2, 'asteroids-crew'));
    crew.anchor.set(0.5);
    scaleToBounds(crew, game.width * 0.8, room);
  }
}
