/*
 * Shows a question over a background picture, headed by the name of the player who takes the phone
 * and, if given, an instruction. Parsing picks the background, and building the page moves the
 * turn to the next player, so both have effects beyond this page. The constructor stacks the head
 * from the top down and then centres the question in the room that is left.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText, tieShortEnd } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';
import { PageUtility } from 'games/zaffrins_flight/pages/PageUtility';

/** A question to talk about, and who takes the phone for it. */
export class OpenQuestionPageData extends PageData {
  readonly layoutType = LayoutType.OPEN_QUESTION;
  /** Phrase key; empty without an instruction. */
  instructionKey = '';
  imageKey = '';

  override parse(details?: PageDetails): this | null {
    super.parse(details);
    if (!details || !this.text) return null;
    this.instructionKey = textOf(details, 'instruction_key');
    // Comes after the check, so a rejected question does not use up a turn in the alternation of
    // the two backgrounds.
    this.imageKey = PageUtility.nextBackground();
    return this;
  }

  build(game: Game): Page[] {
    const { activityType = '', titleString, text, isFinalPageOfActivity, imageKey, layoutType, instructionKey } = this;
    return [new OpenQuestionPage(game, activityType, titleString, text, isFinalPageOfActivity, imageKey, layoutType, instructionKey)];
  }
}

export class OpenQuestionPage extends Page {
  constructor(
    game: Game,
    activityType: string,
    titleString: string | undefined,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    pictureTag: string,
    layoutType: string,
    instructionKey: string,
  ) {
    super(game, activityType, PageType.CORNER, titleString, text, isFinalPageOfActivity);
    this.layoutType = layoutType;
    const { width, height } = game;
    // The question was added by the base constructor, so a plain `add` would lay the picture over
    // it.
    const background = this.addBehind(bookPicture(game, pictureTag, 1.1, 0.8));
    background.centerY = height * 0.51;

    // This call also passes the turn, so every page constructed moves on by one player, whether or
    // not it is ever shown.
    const passLine = this.add(PageUtility.createPassToPlayerText(game, background.width * 0.78));
    passLine.top = background.top + background.height * 0.15;
    // Tracks the lower edge of the head; the optional instruction pushes it down.
    let headBottom = passLine.bottom;
    if (instructionKey) {
      const phrase = LocalizationManager.Instance.text(instructionKey);
      const instruction = this.add(bookText(game, phrase, { size: 25, wrap: background.width * 0.75, outlined: true }));
      instruction.centerX = width / 2;
      instruction.top = headBottom;
      headBottom = instruction.bottom;
    }

    const question = this.text;
    if (!question) return;
    TextUtil.evenOutLines(question, background.width * 0.75);
    // Centred again because evening out the lines can change the width of the text.
    question.centerX = width / 2;
    // With the picture's bottom at 900, the head ending at 400 and a question 200 high, 720 - 400
    // - 200 leaves 120, so the question starts at 460. A question too tall for the room gets 0 and
    // starts right at the head.
    const freeSpace = Math.max(0, background.bottom * 0.8 - headBottom - question.height);
    question.top = headBottom + freeSpace / 2;
  }

  override addText(game: Game, text: string): void {
    super.addText(game, tieShortEnd(text), 0.8);
  }
}
