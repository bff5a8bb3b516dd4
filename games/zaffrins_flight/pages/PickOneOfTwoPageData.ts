/*
 * Turns a book entry with two answers into a page on which the party votes by tapping. The data
 * object looks up both phrases in parse and hands them on in build, so parse has to run first. The
 * page stacks its parts downwards, and from the first answer on, each takes its place from the
 * bottom edge of the one above. A tap on an answer comes back to setTicks, which changes that
 * answer's ticks and then checks for unanimity.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tabletFit } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { LargeOptionButton } from 'games/zaffrins_flight/pages/component/LargeOptionButton';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';
import { checkUnanimity, voteInstruction, votesAfterTap } from 'games/zaffrins_flight/pages/voting';

/** A vote between two answers. Both are phrases, already looked up. */
export class PickOneOfTwoPageData extends PageData {
  optionOneText = '';
  optionTwoText = '';

  override parse(details?: PageDetails): this | null {
    // The base class parses first, because the check below reads titleString. An entry without
    // details or without a title gives null instead of a page.
    super.parse(details);
    if (!details || !this.titleString) return null;
    this.optionOneText = LocalizationManager.Instance.text(textOf(details, 'answer_1_key'));
    this.optionTwoText = LocalizationManager.Instance.text(textOf(details, 'answer_2_key'));
    return this;
  }

  build(game: EngineGame): Page[] {
    const { activityType = '', titleString, text, isFinalPageOfActivity, optionOneText, optionTwoText } = this;
    return [new PickOneOfTwoPage(game, activityType, titleString, text, isFinalPageOfActivity, optionOneText, optionTwoText)];
  }
}

export class PickOneOfTwoPage extends Page {
  override layoutType = LayoutType.PICK_ONE_OF_TWO;
  private readonly options: readonly LargeOptionButton[];

  constructor(
    game: EngineGame,
    activityType: string,
    titleString: string | undefined,
    text: string | undefined,
    isFinalPageOfActivity: boolean,
    optionOneText: string,
    optionTwoText: string,
  ) {
    super(game, activityType, PageType.CORNER, titleString, text, isFinalPageOfActivity);
    const { width, height } = game;
    if (this.titleText) this.titleText.top = height * 0.02;

    // On a page 1920 high the first answer starts at 384, and the word between the two follows
    // 19.2 below its bottom edge.
    const first = this.addOption(optionOneText, height * 0.2);
    const or = this.add(bookText(game, LocalizationManager.Instance.text('instructions.or'), {
      size: 40,
      color: Game.TEXT_COLOR_GREEN,
      wrap: width * 0.85,
      outlined: true,
      shadowed: true,
    }));
    or.centerX = width / 2;
    or.top = first.bottom + height * 0.01;
    const second = this.addOption(optionTwoText, or.bottom + height * 0.01);
    this.options = [first, second];
    const answers = [first.answer, second.answer];
    // The common font size has to be settled before the lines are evened out, since where a phrase
    // breaks depends on its size.
    TextUtil.equalizeFontSizes(answers, true);
    for (const answer of answers) TextUtil.evenOutLines(answer, answer.wrapWidth);
    this.add(voteInstruction(game, second.bottom));
  }

  /** An answer was tapped. */
  setTicks(option: LargeOptionButton): void {
    // Takes the ticks of both answers as they were before this tap. One tap moves the ticks by one
    // at most, and an equal count leaves them alone.
    const votes = votesAfterTap(this.options.map((button) => button.tickCount), this.options.indexOf(option));
    if (votes > option.tickCount) option.addTick();
    else if (votes < option.tickCount) option.removeTick();
    checkUnanimity(votes);
  }

  private addOption(text: string, top: number): LargeOptionButton {
    const option = this.add(new LargeOptionButton(this.game, text));
    // Scaled before it is placed, because centre and top are worked out from the scaled size.
    option.scale.set(tabletFit(this.game));
    option.centerX = this.game.width / 2;
    option.top = top;
    option.onSelectedSignal.add((tapped) => this.setTicks(tapped));
    return option;
  }
}
