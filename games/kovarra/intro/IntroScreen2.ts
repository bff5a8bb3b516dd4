/*
 * Stacks a welcome, the station's picture and, for Park.EMX, a name below it, all above the next
 * button. The page waits off screen until show() slides it in.
 */
import { Park } from 'corvail-common/enum/Park';
import type { Game as EngineGame } from 'engine/Game';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { IntroPage } from 'games/kovarra/intro/IntroPage';

/** The station welcomes its cadets. */
export class IntroScreen2 extends IntroPage {
  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const strokeThickness = width * 0.01;
    // The first resort's welcome goes on below the picture.
    const isNamed = KovarraConfig.Instance.park === Park.EMX;
    const welcome = this.addPhrase(isNamed ? 'intro.welcome-emx' : 'intro.welcome-tvq', { fill: Game.FONT_COLOUR_BLUE, strokeThickness });
    welcome.top = height * 0.1;
    const name = isNamed ? this.addPhrase('intro.drovane', { strokeThickness }) : undefined;
    const bottom = this.addNext() - (name?.height ?? 0);
    // addStoryPicture() adds 3% of the height to the room above, so it is taken off here. At a
    // height of 1000 and a welcome that ends at 200, it gets 170 and the picture starts no higher
    // than 200.
    const station = this.addStoryPicture('drovane', width, height / 2, welcome.bottom - height * 0.03, bottom);
    if (name) name.top = station.bottom;
    this.left = width;
  }

  override async show(): Promise<void> {
    await this.enter();
    void this.button?.show();
    this.report(1);
  }
}
