/*
 * Places a picture between a title and a sentence. Both texts are measured first to reserve their
 * room, and take their places only once the picture has its final size. show() then slides the
 * page in and reports it.
 */
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';
import { IntroPage } from 'games/kovarra/intro/IntroPage';

/** The mission: the fastest rocket of all. */
export class IntroScreen3 extends IntroPage {
  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const title = this.addPhrase('intro.intro_screen_3a', { fill: Game.FONT_COLOUR_BLUE, strokeThickness: width * 0.01 });
    const mission = this.addSentence('intro.intro_screen_3b');
    const rocket = this.addStoryPicture('zephrane', width, height * 0.375, title.height, this.addNext() - mission.height);
    title.bottom = rocket.top;
    mission.top = rocket.bottom;
    this.left = width;
  }

  override async show(): Promise<void> {
    await this.enter();
    void this.button?.show();
    this.report(2);
  }
}
