/*
 * Leads the party through three dialogs in a fixed order, each staying until its button is
 * clicked. A page that shuts down, or a wait that fails, ends the tour early and sets isShutdown,
 * which the caller can read once show has finished. Each page is reported to analytics after it
 * has appeared.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import type { Game as EngineGame } from 'engine/Game';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { TwoTextDialog } from 'games/kovarra/component/dialog/TwoTextDialog';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { StateNames } from 'games/kovarra/StateNames';

/** Tells the party, on three pages, who commands and who remembers. */
export class Intro extends Group {
  isShutdown = false;
  readonly dialogA: TwoTextDialog;
  readonly dialogB: BasicSpaceButtonDialog;
  readonly dialogC: BasicSpaceButtonDialog;

  /** `commanderPlays`: as commander only, with nothing to remember. */
  constructor(game: EngineGame, commander: string, commanderPlays: boolean, private shutdownSignal: ShutdownSignal) {
    super(game);
    const size = TextUtil.getFontSize(game.width, 30);
    const phrase = (key: string): string => LocalizationManager.Instance.textWithReplacements(key, { name: commander });
    const addPage = (text: string): BasicSpaceButtonDialog => this.add(new BasicSpaceButtonDialog(game, text, phrase('buttons.next'), shutdownSignal, size));
    this.dialogA = this.add(new TwoTextDialog(game, phrase('memory.intro.page1_1'), phrase('memory.intro.page1_2'), 'buttons.next', shutdownSignal, size));
    this.dialogB = addPage(phrase('memory.intro.page2'));
    const rules = phrase('memory.intro.page3_1');
    // The second paragraph is added only for a commander who plays as commander alone.
    this.dialogC = addPage(commanderPlays ? `${rules}\n${phrase('memory.intro.page3_2')}` : rules);
  }

  /** Until the last page has left, or the screen ends. */
  async show(): Promise<void> {
    // Both the deliberate throws and a failed wait end in the catch below, so show settles
    // normally and the flag alone tells that it was cut short.
    try {
      for (const [index, page] of [this.dialogA, this.dialogB, this.dialogC].entries()) {
        await page.show();
        // Checked after showing and again after hiding, because the page may shut down during
        // either wait. The first check also keeps such a page from being tracked.
        if (page.isShutdown) throw undefined;
        this.trackState(index + 1);
        await PromiseUtil.signal(page.onButtonClickedSignal, this.shutdownSignal);
        await page.hide();
        if (page.isShutdown) throw undefined;
      }
    } catch {
      this.isShutdown = true;
    }
  }

  /**
   * Pages count from 1, so the second is sent as "2_3". The number of plays sent is one above the
   * stored count: after 2 stored plays it is 3.
   */
  trackState(pageNum: number): void {
    const name = KVAnalyticsManager.gameNameMap[StateNames.GAME_MEMORY];
    KVAnalyticsManager.Instance.trackState(`content/game/inqueue/minigame/instructions/${pageNum}_3`, `${name}Instructions${pageNum}_3`, {
      [KVAnalyticsManager.GAME_NAME_MINI]: name,
      [KVAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getMinigamePlays(StateNames.GAME_MEMORY) + 1,
    });
  }

  override destroy(): void {
    this.shutdownSignal = undefined;
    super.destroy();
  }
}
