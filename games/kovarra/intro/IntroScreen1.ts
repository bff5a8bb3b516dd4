/*
 * Builds the title page in the constructor and brings it to life in show(), where logo,
 * instructions and play button come in one after another. A click on the button is reported and
 * then passed on through the page's own onButtonClickedSignal.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { Logo } from 'games/kovarra/component/Logo';
import { Game } from 'games/kovarra/Game';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';

/** The title, and how to play with one phone. */
export class IntroScreen1 extends CutsceneScreen {
  private readonly logo: Logo;
  private readonly instructions: Text;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const background = this.add(new Sprite(game, 0, 0, 'background'));
    background.width = width;
    background.height = height;
    this.logo = this.add(new Logo(game));
    this.logo.x = width / 2;
    this.logo.y = height * 0.2;
    this.instructions = this.addPhrase('intro.instructions', { strokeThickness: Game.FONT_STROKE_LARGE });
    TextUtil.fitLines(this.instructions, width * 0.9, width * 0.74);
    this.instructions.x = width / 2;
    this.instructions.centerY = height * 0.56;
    const button = this.addArrowButton('buttons.play');
    button.x = width * 0.8;
    button.y = height * 0.85;
  }

  override async show(): Promise<void> {
    const { game, instructions, logo } = this;
    instructions.alpha = 0;
    await PromiseUtil.time(game, 500);
    // Not awaited, so the times below count from here: the instructions begin to fade in at 500
    // ms, just as the next wait ends and the button starts to come, and are full at 850 ms.
    void logo.show(true);
    game.tweens.to(instructions, { alpha: 1 }, { duration: 350, delay: 500 });
    await PromiseUtil.time(game, 500);
    KVAnalyticsManager.Instance.trackState('content/game/inqueue', 'TitleScreen');
    await this.button?.show();
    // Listens once, so a quick second tap neither reports nor moves on again.
    this.button?.onButtonClickedSignal.addOnce(() => {
      KVAnalyticsManager.Instance.trackAction('Play', 'TitleScreen', 'Play', '');
      this.onButtonClickedSignal.dispatch();
    });
  }
}
