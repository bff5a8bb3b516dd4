/*
 * Shows the last page of the story, with a start button in place of the arrow. The button is
 * placed first, because its top limits the picture, and the text then hangs above the picture.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { Game } from 'games/kovarra/Game';
import { IntroPage } from 'games/kovarra/intro/IntroPage';

/** The race against everyone else in the queue. */
export class IntroScreen5 extends IntroPage {
  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const gap = height * 0.05;
    const text = this.addSentence('intro.intro_screen_5a', { fill: Game.FONT_COLOUR_BLUE, fontSize: Game.FONT_SIZE_MEDIUM });
    const button = this.add(new CTAButton(game, LocalizationManager.Instance.text('buttons.start'), Game.FONT_SIZE_LARGE));
    // Makes the button 70% of the screen wide: at a width of 400 and a natural width of 560 the
    // scale is 280 / 560 = 0.5.
    button.scale.set((width * 0.7) / button.naturalWidth);
    button.bottom = height * 0.9;
    this.button = button;
    const race = this.addStoryPicture('race-preview', width * 0.98, height / 2, text.height + gap, button.top);
    text.bottom = race.top - gap;
    this.left = width;
  }

  override async show(): Promise<void> {
    await this.enter();
    await this.button?.show();
    this.report(4);
    // Heard only from here on, after the button has come and the page is reported.
    this.button?.onButtonClickedSignal.addOnce(() => {
      this.game.sound.play('intro-end');
      this.onButtonClickedSignal.dispatch();
    });
  }
}
