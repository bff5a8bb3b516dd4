/*
 * Builds the two pages of a guessing round: one that passes the phone on, then one that counts the
 * questions. The start count comes from the page details through `parse`, and `build` hands it to
 * the counter page, which fits it to the number sprite's frames. From then on the count lives in
 * that page: a tap runs `countDown`, which lowers it and calls `showCount` to bring the number and
 * its label in step.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/zaffrins_flight/Game';
import type { PageDetails } from 'games/zaffrins_flight/model/BookData';
import { LayoutType } from 'games/zaffrins_flight/model/LayoutType';
import { bookPicture } from 'games/zaffrins_flight/pages/bookPicture';
import { bookText, tieShortEnd } from 'games/zaffrins_flight/pages/bookText';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { PageUtility } from 'games/zaffrins_flight/pages/PageUtility';
import { pop } from 'games/zaffrins_flight/view/pop';

const TITLE_KEY = 'questions.21_questions.title';
const USUAL_COUNT = 20;
/** How high the page's corner is, and how much room there is in the page's middle beside it, in parts of the screen's width. */
const CORNER_HEIGHT = 0.25;
const BESIDE_CORNER = 0.56;

/** Somebody thinks of something, the others have so many questions to guess it. */
export class CounterPageData extends PageData {
  count = USUAL_COUNT;

  override parse(details?: PageDetails): this | null {
    super.parse(details);
    if (!details || !this.text) return null;
    // A missing, zero or unreadable number gives 20. A negative or too large one passes here and
    // is brought into range by `CounterPage`.
    this.count = Number(details.counter_number) || USUAL_COUNT;
    return this;
  }

  build(game: EngineGame): Page[] {
    const { activityType = '', text, isFinalPageOfActivity, count } = this;
    return [new CounterInstructionPage(game, activityType), new CounterPage(game, activityType, text, isFinalPageOfActivity, count)];
  }
}

/** Hands the phone to the player who thinks of something. */
export class CounterInstructionPage extends Page {
  constructor(game: EngineGame, activityType: string) {
    super(game, activityType, PageType.CORNER, TITLE_KEY, 'questions.21_questions.how_to_play', false);
    const passLine = this.add(PageUtility.createPassToPlayerText(game));
    passLine.centerY = game.height * 0.19;
    // The text hangs from the pass line's bottom edge, so the line has to be in its place first.
    this.text!.top = passLine.bottom + game.height * 0.01;
  }

  override addText(game: EngineGame, text: string): void {
    super.addText(game, tieShortEnd(text), 0.85, 0.6);
  }
}

/** Counts down the questions, one a tap. The last one stays. */
export class CounterPage extends Page {
  override layoutType = LayoutType.COUNTER;
  private readonly number: Sprite;
  private readonly numberScale: number;
  private readonly label: Text;
  private count: number;

  constructor(game: EngineGame, activityType: string, text: string | undefined, isFinalActivityPage: boolean, count: number) {
    super(game, activityType, PageType.CORNER, TITLE_KEY, text, isFinalActivityPage);
    const { width, height } = game;
    const panel = this.add(bookPicture(game, 'button-pattern-medium', 0.6, 0.4));
    panel.centerY = height / 2;

    this.number = this.add(new Sprite(game, 0, 0, 'numbers'));
    // Keeps the count between 1 and the number of frames, so that `count - 1` is a frame that
    // exists. With 20 frames, 50 becomes 20 and 5 stays 5.
    this.count = Math.max(1, Math.min(count, this.number.frameCount));
    this.number.frame = this.count - 1;
    scaleToBounds(this.number, panel.width * 0.7, panel.height * 0.8);
    // The size at rest. `countDown` gives it to `pop`, because the sprite's own scale may still be
    // swollen from the tap before.
    this.numberScale = this.number.scale.x;
    this.number.top = panel.top + panel.height * 0.05;
    this.label = this.add(bookText(game, '', { size: 30, color: Game.TEXT_COLOR_GREEN, wrap: panel.width * 0.9, outlined: true, shadowed: true }));
    // Needs the number, the label and the count, and fills the label that was made empty.
    this.showCount();
    this.label.top = this.number.bottom;

    const button = this.add(new Sprite(game, 0, 0, 'option-button-medium'));
    scaleToBounds(button, width * 0.65, height * 0.2);
    button.centerX = width / 2;
    // The button overlaps the panel's lower edge by a twentieth of the panel's height.
    button.top = panel.bottom - panel.height * 0.05;
    const arrow = this.add(new Sprite(game, 0, 0, 'down-arrow'));
    scaleToBounds(arrow, button.width * 0.25, button.height * 0.9);
    arrow.centerX = button.centerX;
    arrow.centerY = button.centerY;

    const phrase = LocalizationManager.Instance.text('questions.21_questions.twenty_questions_to_guess');
    // Asks whether a text centred at 85% of the height would have less room below its middle than
    // the corner is high. At 600 by 900 it is 135 against 150, so the text goes beside the corner
    // and wraps at 336; at 600 by 1200 it is 180 against 150, and it wraps at 480.
    const isBesideCorner = height * 0.15 < width * CORNER_HEIGHT;
    const wrap = width * (isBesideCorner ? BESIDE_CORNER : 0.8);
    const instruction = this.add(bookText(game, phrase, { size: 25, color: Game.TEXT_COLOR_RED, wrap }));
    const middle = isBesideCorner ? (button.bottom + height * 0.97) / 2 : height * 0.85;
    // Twice the distance from the button to the middle is the tallest text that can be centred
    // there without touching the button.
    TextUtil.scaleDownTextToHeight(instruction, (middle - button.bottom) * 2);
    instruction.centerX = width / 2;
    instruction.centerY = middle;

    for (const target of [panel, button]) {
      target.inputEnabled = true;
      target.events.onPress.add(() => this.countDown());
    }
  }

  override addText(game: EngineGame, text: string): void {
    super.addText(game, text, 0.9, 0.14);
    this.text!.top = game.height * 0.17;
  }

  private countDown(): void {
    this.game.sound.play('fk-sfx-ui-click');
    // The click has sounded by now, so a tap on the last question is still heard, but the count
    // does not fall below 1.
    if (this.count === 1) return;
    this.count -= 1;
    this.showCount();
    pop(this.number, 1.16, this.numberScale);
  }

  private showCount(): void {
    const middle = this.game.width / 2;
    this.label.text = LocalizationManager.Instance.textWithCount('questions.21_questions.questions', this.count);
    // Centred anew after each change, since the new words may be wider or narrower than the old
    // ones.
    this.label.centerX = middle;
    this.number.frame = this.count - 1;
    this.number.centerX = middle;
  }
}
