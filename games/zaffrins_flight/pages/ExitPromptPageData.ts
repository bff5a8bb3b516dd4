/*
 * Asks whether the party has arrived and lets the game end if it has. The page stacks a title, a
 * question, a photo and two ribbons, then keeps a confirm dialog at hand. `readyToTurn` repeats
 * the choice until it is either "no" or a "yes" that was confirmed, and the latter sets
 * `exitConfirmed` on the shared `GameController`, where other pages look for it.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { Page } from 'games/zaffrins_flight/pages/Page';
import { PickOneOfTwoPageData } from 'games/zaffrins_flight/pages/PickOneOfTwoPageData';
import { PromptPage } from 'games/zaffrins_flight/pages/PromptPage';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { ChoiceRibbons } from 'games/zaffrins_flight/pages/component/ChoiceRibbons';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';
import { RibbonWidth } from 'games/zaffrins_flight/view/MediumButton';

export class ExitPromptPageData extends PickOneOfTwoPageData {
  override build(game: EngineGame): Page[] {
    return [new ExitPromptPage(game, this.text, this.isFinalActivityPage, this.titleString, this.optionOneText, this.optionTwoText)];
  }
}

/** Shows the boarding area and asks whether the party is there, which ends the game. */
export class ExitPromptPage extends PromptPage {
  private readonly choices: ChoiceRibbons;
  private readonly confirmDialog: ConfirmDialog;

  /** `text` and `titleString` are phrase keys, the options are texts. */
  constructor(
    game: EngineGame, text = '', isFinalPageOfActivity = false, titleString = '', optionOneText = '', optionTwoText = '',
  ) {
    super(game, isFinalPageOfActivity);
    const { width, height } = game;
    const phrase = (key: string): string => LocalizationManager.Instance.text(key);
    // One factor for the photo and the ribbons, so that they keep their proportions to each other.
    const fit = tabletFit(game);

    const photo = this.add(new Sprite(game, width / 2, height * 0.4, 'tvq-merge'));
    photo.anchor.set(0.5);
    scaleToBounds(photo, width * 0.9 * fit, height * 0.5 * fit);

    const title = this.add(this.createTitle(phrase(titleString)));
    const question = this.add(this.createPromptText(phrase(text)));
    // The photo and the title are placed first, and the question has to fit between them, less 1%
    // of the height. With the title ending at 100 and the photo starting at 200 on a height of
    // 1000, it gets 90.
    TextUtil.fitLines(question, width * 0.8, photo.top - title.bottom - height * 0.01);
    question.centerY = (title.bottom + photo.top) / 2;

    this.choices = this.add(new ChoiceRibbons(game, optionOneText, optionTwoText, RibbonWidth.MEDIUM));
    this.choices.scale.set(fit);
    this.choices.centerX = width / 2;
    this.choices.top = photo.bottom;

    // Added last, so that it lies above the rest of the page.
    this.confirmDialog = this.add(new ConfirmDialog(
      game, phrase('outro.confirm_dialog.title'), phrase('outro.confirm_dialog.text'),
      phrase('outro.confirm_dialog.yes'), phrase('outro.confirm_dialog.no'),
    ));
  }

  override async readyToTurn(): Promise<void> {
    const analytics = FKAnalyticsManager.Instance;
    const place = FKAnalyticsManager.bookPlace();
    analytics.trackState('content/game/inqueue/declare', 'OutroAreYouHere', place);
    // A false choice ends the loop and is tracked as "no" below it. A true one still has to be
    // confirmed; if it is not, `continue` waits for a new choice and nothing is tracked.
    while (await PromiseUtil.signal(this.choices.chosenSignal)) {
      if (!(await this.confirm(this.confirmDialog))) continue;
      // Set before the promise completes, so whoever waits for this page finds the flag in place.
      // `DrawingPage` checks the same flag to break off its turn.
      GameController.Instance.exitConfirmed = true;
      analytics.trackAction('Declare_Yes', 'Location', 'Yes', 'Outro', place);
      return;
    }
    analytics.trackAction('Declare_No', 'Location', 'No', 'Outro', place);
  }

  private createTitle(text: string): Text {
    const { game } = this;
    const title = bookText(game, text, { size: 45, color: Game.TEXT_COLOR_GREEN, outlined: true });
    title.setShadow(Game.TEXT_SHADOW_OFFSET_MED_X, Game.TEXT_SHADOW_OFFSET_MED_Y, Game.TEXT_SHADOW_SOFT);
    // Anchored at the middle of its top edge, so the title stays centred and grows downwards from
    // its `y`, however long the phrase is.
    title.anchor.set(0.5, 0);
    title.x = game.width / 2;
    title.y = game.height * 0.02;
    return title;
  }
}
