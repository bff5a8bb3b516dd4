/*
 * Asks at the start of a launch whether the saved game goes on, and prepares the controller for
 * either answer. The constructor compares the earlier players with the present ones; the result
 * decides the layout, the state that is tracked and the label that later reports carry.
 * readyToTurn then waits for a ribbon: YES goes on with the saved state, while NO needs a second
 * confirmation before startAgain clears it.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { isOtherParty } from 'corvail-common/orbly/party';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { LANTERN_TRINKET } from 'games/zaffrins_flight/model/ZaffrinSaveState';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PromptPage } from 'games/zaffrins_flight/pages/PromptPage';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { ChoiceRibbons } from 'games/zaffrins_flight/pages/component/ChoiceRibbons';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';
import { RibbonWidth } from 'games/zaffrins_flight/view/MediumButton';

const TIMING = 'OffToOddmere';
/**
 * As a part of the game's height, about 25 on a height of 1920.
 */
const GAP = 0.013;

export class ResumePromptPageData extends PageData {
  build(game: EngineGame): ResumePromptPage[] {
    return [new ResumePromptPage(game)];
  }
}

/** Asks whether the game that was under way goes on, and names its players when others hold the phone now. */
export class ResumePromptPage extends PromptPage {
  static readonly METRIC_CATEGORY = 'Resume';
  /**
   * Set anew by each page's constructor, before report can read it. It is static because report
   * stands outside the class.
   */
  static METRIC_LABEL: string;

  private readonly choices: ChoiceRibbons;
  private readonly confirmDialog: ConfirmDialog;

  constructor(game: EngineGame) {
    super(game);
    const phrase = (key: string): string => LocalizationManager.Instance.text(`resume.${key}`);
    const isNewGroup = this.didPlayerChange();
    ResumePromptPage.METRIC_LABEL = isNewGroup ? 'NewGroup' : 'SameGroup';

    // Collects all that belongs to the question, so that it can be centred as one block once the
    // last part, the ribbons, is in.
    const content = this.add(new Group(game, null));
    const question = this.createPromptText(phrase('description'));
    if (isNewGroup) {
      const heading = content.add(this.createPromptText(phrase('title')));
      const names = content.add(this.createNames(GameController.Instance.previousSessionPlayerNames ?? []));
      // The names may have been scaled down, so the question takes its place from their bottom
      // edge as it is now.
      names.top = heading.bottom + game.height * GAP;
      question.top = names.bottom + game.height * GAP;
    } else {
      question.top = content.add(bookPicture(game, 'pic_oddmere', 0.7 * tabletFit(game), 0.4)).bottom + game.height * GAP;
    }
    content.add(question);
    this.choices = content.add(new ChoiceRibbons(game, phrase('yes').toUpperCase(), phrase('no').toUpperCase(), RibbonWidth.LARGE));
    this.choices.top = question.bottom;
    content.centerY = game.height / 2;

    // Added to the page after the content, so it covers the ribbons, and outside the group, so it
    // is not moved along with it.
    this.confirmDialog = this.add(new ConfirmDialog(
      game, phrase('confirm_dialog.title'), phrase('confirm_dialog.text'), phrase('confirm_dialog.yes'), phrase('confirm_dialog.no'),
    ));

    const [path, id] = isNewGroup ? ['/newgroup', 'ResumeNewGroup'] : ['', 'Resume'];
    FKAnalyticsManager.Instance.trackState(`content/game/inqueue/resume${path}`, id);
  }

  /** Others hold the phone than when the app last closed. Where the host named nobody then, there is no party to name. */
  didPlayerChange(): boolean {
    const { previousSessionPlayerNames: earlier, state } = GameController.Instance;
    return !!earlier?.length && isOtherParty(earlier, state.playerNames);
  }

  override async readyToTurn(): Promise<void> {
    const controller = GameController.Instance;
    // Cleared before any answer, so the question counts as asked from here on.
    controller.shouldPromptToResume = false;
    // The signal brings true for YES. Each round listens afresh, so after a cancelled NO the
    // ribbons can be used again, as often as the party likes.
    while (!(await PromiseUtil.signal(this.choices.chosenSignal))) {
      report('Exit', 'NewGame');
      const isConfirmed = await this.confirm(this.confirmDialog);
      if (!isConfirmed) {
        report('Exit_Cancel', 'NewGameCancel');
        continue;
      }
      report('Exit_Confirm', 'NewGameConfirm');
      await startAgain();
      // Leaves before the two flags below, which are about the saved game and have no place in a
      // new one.
      return;
    }
    report('ContinueGame', 'ContinueGame');
    // The lantern ends the game: what is left is the last page.
    controller.exitConfirmed ||= controller.state.isTrinketSelected(LANTERN_TRINKET);
    // Nobody asks at the end of the queue for a room that lies before it.
    controller.reachedTrinketRoom ||= controller.exitTriggered;
  }

  private createNames(playerNames: readonly string[]): Text {
    const { game } = this;
    const names = bookText(game, playerNames.join('\n'), { size: 30, color: Game.TEXT_COLOR_GREEN, outlined: true });
    names.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_SOFT);
    names.anchor.set(0.5, 0);
    names.x = game.width / 2;
    // Long names are fitted to nine tenths of the width, 972 on a game 1080 wide; shorter ones
    // keep their size. The anchor at the top centre keeps the block in the middle.
    if (names.width > game.width * 0.9) scaleToSingleBound(names, game.width * 0.9);
    return names;
  }
}

function report(action: string, trackerAction: string): void {
  FKAnalyticsManager.Instance.trackAction(action, ResumePromptPage.METRIC_CATEGORY, trackerAction, ResumePromptPage.METRIC_LABEL);
}

async function startAgain(): Promise<void> {
  const controller = GameController.Instance;
  // The old visit is ended before the new one begins under the same key; the other way round, the
  // end would hit the visit just started.
  void FKAnalyticsManager.Instance.endTiming(TIMING, TIMING, '', '');
  controller.state.numVisits += 1;
  controller.applyQueueType();
  FKAnalyticsManager.Instance.startTiming(TIMING);
  // Awaited, so that the page cannot turn before the old state is cleared. The visit counted above
  // outlives this.
  await controller.recycleState();
}
