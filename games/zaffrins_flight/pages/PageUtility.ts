import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { bookText } from 'games/zaffrins_flight/pages/bookText';

/** What several activities put on their pages. */
export class PageUtility {
  private static backgroundIndex = 0;

  /**
   * Names the player whose turn it is, and moves the turn on. The caller sets the line's height on the page. Where the
   * line lies over something narrower than a phone, `room` is its width.
   */
  static createPassToPlayerText(game: EngineGame, room = Infinity): Text {
    const controller = GameController.Instance;
    const phrase = LocalizationManager.Instance.textWithReplacements('instructions.pass_to_player', { name: controller.getCurrentPlayer() });
    const line = bookText(game, phrase, { size: 40, color: Game.TEXT_COLOR_GREEN, outlined: true, shadowed: true });
    TextUtil.scaleDownSingleLineTextToWidth(line, Math.min(game.width * 0.85, room));
    line.centerX = game.width / 2;
    controller.passPlayer();
    return line;
  }

  /** The two pictures behind questions and clues take turns. */
  static nextBackground(): string {
    PageUtility.backgroundIndex += 1;
    return PageUtility.backgroundIndex % 2 ? 'happy_thoughts_1' : 'happy_thoughts_2';
  }
}
