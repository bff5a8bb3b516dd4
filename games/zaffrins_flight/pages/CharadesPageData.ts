/*
 * Turns a charade's page data into one of two views: a page that passes the phone on, or the page
 * with the clue. The data object picks its picture while parsing and its view while building. Both
 * views take the same constructor arguments, so build can choose the class and create it in one
 * call. Each lays out its lines from the edges of its background picture, which therefore has to
 * be centred first.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import { ActivityType } from 'games/zaffrins_flight/model/ActivityType';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PageUtility } from 'games/zaffrins_flight/pages/PageUtility';

/** One of a charade's pages: the final one has the clue, the one before it hands over the phone. */
export class CharadesPageData extends PageData {
  imageKey = '';

  override parse(details?: PageDetails): this {
    super.parse(details);
    // Picked once per parse and kept, so building the page again uses the same picture.
    this.imageKey = PageUtility.nextBackground();
    return this;
  }

  build(game: EngineGame): Page[] {
    // Chosen here and not in parse, because the book sets isFinalPageOfActivity on a multi-page
    // activity after its pages have been parsed.
    const View = this.isFinalPageOfActivity ? CharadesCluePage : CharadesIntroPage;
    return [new View(game, ActivityType.CHARADES, this.text, this.isFinalPageOfActivity, this.imageKey)];
  }
}

/** Hands the phone to the player who will act. */
export class CharadesIntroPage extends Page {
  override layoutType = LayoutType.CHARADES;

  constructor(game: EngineGame, _activityType: string, text: string | undefined, isFinalPageOfActivity: boolean, pictureTag: string) {
    super(game, ActivityType.CHARADES, PageType.CORNER, 'questions.charades.title', text, isFinalPageOfActivity);
    const { width, height } = game;
    const background = this.addBehind(bookPicture(game, pictureTag, 1.1, 0.8));
    background.centerY = height / 2;

    const passLine = this.add(PageUtility.createPassToPlayerText(game, background.width * 0.78));
    passLine.top = background.top + background.height * 0.15;
    const phrase = LocalizationManager.Instance.text('questions.charades.instruction_secret');
    const instruction = this.add(bookText(game, phrase, { size: 30, wrap: width * 0.85, outlined: true }));
    instruction.centerX = width / 2;
    // Halfway between the pass line and 80% of the background's bottom coordinate: with
    // passLine.bottom at 300 and background.bottom at 1000 the centre is at (300 + 800) / 2 = 550.
    instruction.centerY = (passLine.bottom + background.bottom * 0.8) / 2;
  }
}

/** Shows the clue to the player who acts it out. */
export class CharadesCluePage extends Page {
  override layoutType = LayoutType.CHARADES;

  constructor(game: EngineGame, _activityType: string, text: string | undefined, isFinalPageOfActivity: boolean, pictureTag: string) {
    super(game, ActivityType.CHARADES, PageType.CORNER, 'questions.charades.title', text, isFinalPageOfActivity);
    const { height } = game;
    const fit = tabletFit(game);
    const background = this.addBehind(bookPicture(game, pictureTag, 1.1 * fit, 1), this.backgroundImg);
    background.centerY = height / 2;

    const prompt = this.addLine('questions.charades.clue_prompt', 0.85 * fit);
    // The prompt stands right on the clue's upper edge. Without a clue it ends at 40% of the
    // height, the line on which addText centres one.
    prompt.bottom = this.text?.top ?? height * 0.4;
    const instruction = this.addLine('questions.charades.instruction_everyone_answer', 0.8 * fit);
    // A quarter of the picture's height above its lower edge: a height of 800 and a bottom of 900
    // give 700.
    instruction.bottom = background.bottom - background.height * 0.25;
    // Comes last, so that the clue lies above the background and the lines added since.
    this.text?.bringToTop();
  }

  override addText(game: EngineGame, text: string): void {
    const { width, height } = game;
    this.text = this.add(bookText(game, text, { size: 40, color: Game.TEXT_COLOR_GREEN, outlined: true, shadowed: true }));
    // The line breaks are settled before centring, since they change the size of the text.
    TextUtil.evenOutLines(this.text, width * 0.85 * tabletFit(game));
    this.text.centerX = width / 2;
    this.text.centerY = height * 0.4;
  }

  /**
   * The wrap is a share of the game's width: 0.85 on a width of 400 breaks at 340. It centres the
   * line across the page but leaves the vertical place to the caller.
   */
  private addLine(key: string, wrap: number) {
    const { game } = this;
    const line = this.add(bookText(game, LocalizationManager.Instance.text(key), { size: 25, wrap: game.width * wrap, outlined: true }));
    line.centerX = game.width / 2;
    return line;
  }
}
