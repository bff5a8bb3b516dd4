import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import type { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';

const TURN_DELAY_MS = 100;

/** A page that asks the party how to go on. It has no corner: once it is answered and may be turned, it turns by itself. */
export abstract class PromptPage extends Page {
  constructor(game: EngineGame, isFinalPageOfActivity = false) {
    super(game, '', PageType.NO_CORNER, undefined, undefined, isFinalPageOfActivity, false);
  }

  override set turnable(_value: boolean) {
    this.game.time.once(TURN_DELAY_MS, () => this.onPageClicked.dispatch());
  }

  /** A question, or what leads to it, in the middle of the page. */
  protected createPromptText(text: string): Text {
    const { game } = this;
    const prompt = bookText(game, text, { size: 30, outlined: true });
    TextUtil.evenOutLines(prompt, game.width * 0.8);
    prompt.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_SOFT);
    prompt.anchor.set(0.5, 0);
    prompt.x = game.width / 2;
    return prompt;
  }

  /** For an answer that ends the game. */
  protected async confirm(dialog: ConfirmDialog): Promise<boolean> {
    const isConfirmed = await dialog.ask(LONG_PAUSE_MS);
    await dialog.hide();
    return isConfirmed;
  }
}
