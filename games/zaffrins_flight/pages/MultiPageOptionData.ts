/*
 * Runs a group vote over two pages that are built together from one list of options. Each tap on
 * the first page updates a count and dispatches the whole result; the second page listens and
 * marks the answers with votes beside the shares of other people. Buttons, counts and rows are
 * matched by index alone, so all three must keep the order of the options.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tabletFit } from 'corvail-common/util/ScaleUtil';
import type { Game } from 'engine/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { OptionButton } from 'games/zaffrins_flight/pages/component/OptionButton';
import { OptionResult } from 'games/zaffrins_flight/pages/component/OptionResult';
import { Page, PageResult, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData, textOf } from 'games/zaffrins_flight/pages/PageData';
import { checkUnanimity, voteInstruction, votesAfterTap } from 'games/zaffrins_flight/pages/voting';

const TITLE_KEY = 'questions.quiz.title';
/** Where the middles of the answers stand, in parts of the screen's height. */
const FIRST_ROW = 0.35;
const ROW_STEP = 0.1;
/** Between the question and the first answer. */
const TEXT_GAP = 0.012;

/** An answer, and how many other people gave it. */
export class Option {
  /** The phrase, already looked up. */
  key = '';
  /** A share such as "23%". */
  result = '';

  parse(entry: PageDetails): this | null {
    // An entry without a key is dropped, but one without a result stays and has an empty share.
    if (!textOf(entry, 'key')) return null;
    this.key = LocalizationManager.Instance.text(textOf(entry, 'key'));
    this.result = textOf(entry, 'result');
    return this;
  }
}

/** The group's votes, in the order of the answers. */
export class MultiSelectPageResult extends PageResult {
  /**
   * One count for each button, starting at 0; the ask page changes this same array on every tap.
   */
  readonly votesForOption: number[] = [];
}

/** A vote between several answers, then what other people thought. */
export class MultiPageOptionData extends PageData {
  options: Option[] = [];

  override parse(details?: PageDetails): this {
    super.parse(details);
    // Overrides whatever the details say, as the base method may just have set it to false.
    this.isFinalActivityPage = true;
    const entries = (details?.options ?? []) as PageDetails[];
    // A rejected entry becomes an empty list, which `flatMap` removes, so the indices of the kept
    // options have no gaps.
    this.options = entries.flatMap((entry) => new Option().parse(entry) ?? []);
    return this;
  }

  build(game: Game): Page[] {
    const { activityType = '', text, options } = this;
    // Only the second page is marked final, so turning away the question does not complete the
    // activity.
    const ask = new MultiPageOptionAskPage(game, activityType, text, false, options);
    const result = new MultiPageOptionResultPage(game, activityType, 'questions.quiz.others_in_the_queue', true, options);
    // Connected before either page is returned, so no tap can come too early. Without a tap,
    // `setResult` is never called.
    ask.pageResultSignal.add((votes) => {
      if (votes instanceof MultiSelectPageResult) result.setResult(votes);
    });
    return [ask, result];
  }
}

export class MultiPageOptionAskPage extends Page {
  private readonly buttons: readonly OptionButton[];
  /**
   * Initialised right after the base constructor returns, hence ready when the loop over the
   * options pushes its zeros.
   */
  private readonly result = new MultiSelectPageResult();

  constructor(game: Game, activityType: string, text: string | undefined, isFinalPageOfActivity: boolean, options: readonly Option[]) {
    super(game, activityType, PageType.CORNER, TITLE_KEY, text, isFinalPageOfActivity);
    this.buttons = options.map((option, index) => {
      const button = this.add(new OptionButton(game, option.key));
      button.scale.set(tabletFit(game));
      button.centerX = game.width / 2;
      // The third answer, index 2, has its middle at 0.35 + 2 * 0.1 = 0.55 of the height.
      button.centerY = game.height * (FIRST_ROW + index * ROW_STEP);
      button.onSelectedSignal.add((tapped) => this.onOptionSelected(tapped));
      this.result.votesForOption.push(0);
      return button;
    });
    // The base constructor has already placed the text, but the first button's top is known only
    // now, so the text moves to sit just above it.
    if (this.text && this.buttons.length) this.text.bottom = this.buttons[0].top - game.height * TEXT_GAP;
    // With no options the instruction falls back to the height of the first row.
    this.add(voteInstruction(game, this.buttons.at(-1)?.bottom ?? game.height * FIRST_ROW));
  }

  override addText(game: Game, text: string): void {
    super.addText(game, text, 0.85, 0.15);
  }

  onOptionSelected(optionButton: OptionButton): void {
    const { votesForOption } = this.result;
    const tapped = this.buttons.indexOf(optionButton);
    // The new count is worked out from all the votes and stored first, because the ticks, the
    // unanimity check and the listeners all use it.
    votesForOption[tapped] = votesAfterTap(votesForOption, tapped);
    optionButton.setTicks(votesForOption[tapped]);
    checkUnanimity(votesForOption[tapped]);
    // The same object goes out each time, so a listener that keeps it sees later votes as well.
    this.pageResultSignal.dispatch(this.result);
  }
}

export class MultiPageOptionResultPage extends Page {
  override layoutType = LayoutType.MULTI_OPTIONS;
  private readonly rows: readonly OptionResult[];

  constructor(game: Game, activityType: string, text: string | undefined, isFinalPageOfActivity: boolean, options: readonly Option[]) {
    super(game, activityType, PageType.CORNER, TITLE_KEY, text, isFinalPageOfActivity);
    this.rows = options.map((option, index) => {
      const row = this.add(new OptionResult(game, option.key, option.result));
      row.scale.set(tabletFit(game));
      row.centerX = game.width / 2;
      row.centerY = game.height * (FIRST_ROW + index * ROW_STEP);
      return row;
    });
    if (this.text && this.rows.length) this.text.bottom = this.rows[0].top - game.height * TEXT_GAP;
  }

  override addText(game: Game, text: string): void {
    super.addText(game, text, 0.85, 0.15, 25);
  }

  /** Marks the answers that the group voted for. */
  setResult(result: MultiSelectPageResult): void {
    // Votes of 0, 2 and 1 mark the second and third rows. Rows without votes are set to false, so
    // a repeated call also clears old marks.
    this.rows.forEach((row, index) => {
      row.selected = result.votesForOption[index] > 0;
    });
  }
}
