/*
 * Runs one player's turn of drawing, from the clue to the moment when the others guess. The
 * constructor takes the next clue from the shared game state and lays out the page from the
 * outside in, so that the drawing area gets the height left between the texts. `readyToTurn` then
 * leads through the turn: it adds the ink, lets pointer events paint until the player confirms to
 * be done, locks the page and swaps the texts for the question. `canDraw` and `prevPoint` link the
 * pointer handlers to that course. A confirmed exit from the game cuts it short.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Bitmap } from 'engine/display/Bitmap';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import type { Game } from 'engine/Game';
import { Point, type PointLike } from 'engine/geometry';
import { FKAnalyticsManager } from 'games/zaffrins_flight/logic/FKAnalyticsManager';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { MinigamePrompt } from 'games/zaffrins_flight/logic/sequence-controllers/MinigamePrompt';
import { ActivityType } from 'games/zaffrins_flight/model/ActivityType';
import { bookText } from 'games/zaffrins_flight/pages/bookText';
import { TextButton } from 'games/zaffrins_flight/pages/component/TextButton';
import { Page, PageType } from 'games/zaffrins_flight/pages/Page';
import { PageData } from 'games/zaffrins_flight/pages/PageData';
import { ConfirmDialog } from 'games/zaffrins_flight/view/ConfirmDialog';

const FADE_MS = 350;
/** The brush, as a part of the screen's width. */
const BRUSH = 0.02;
const FRAME_GAP = 20;
const SHEET_COLOR = 0xfffdf7;
const SHEET_MARGIN = 13;
const SHADOW_COLOR = 0x2a1608;
/** Of each of the shadow's layers, which lie on each other. */
const SHADOW_STRENGTH = 0.05;
const SHADOW_SPREAD = 14;
const SHADOW_DROP = 5;
const INSTRUCTION_SIZE = 25;
const CLUE_SIZE = 40;

/** The second page of a player's turn in the drawing game. */
export class DrawingPageData extends PageData {
  isFinalTurnOfGame = false;

  build(game: Game): Page[] {
    const page = new DrawingPage(game);
    page.isFinalTurnOfGame = this.isFinalTurnOfGame;
    if (this.isFinalTurnOfGame) {
      // On the game's last turn the first click on the page notes the time, as the title page does
      // when the game is put off.
      page.onPageClicked.addOnce(() => {
        MinigamePrompt.lastGameDisplay = Date.now();
      });
    }
    return [page];
  }
}

/** Shows a clue to one player, who draws it. Then the others see the drawing and guess. */
export class DrawingPage extends Page {
  readonly drawingAreaX: number;
  readonly drawingAreaY: number;
  readonly drawingAreaWidth: number;
  readonly drawingAreaHeight: number;
  canDraw = false;
  readonly instructionText: Text;
  readonly clueText: Text;
  readonly bottomText: Text;
  /** Counted from 1. */
  readonly clueIndex: number;
  readonly clearButton: TextButton;
  readonly finishButton: TextButton;
  /** The ink. As large as the screen, so only the page that is drawn on has one. */
  drawingArea?: Bitmap;
  readonly stamp: Sprite;
  /** Where the stroke has come to. */
  prevPoint?: PointLike;
  isFinalTurnOfGame = false;

  constructor(game: Game) {
    super(game, ActivityType.DRAWING, PageType.CORNER, 'questions.drawing.title', undefined, false);
    const { width, height } = game;
    // Has to come before the texts, because `clue` reads this index.
    this.clueIndex = this.takeClue();

    this.instructionText = this.add(bookText(game, phrase('text_2a'), { size: INSTRUCTION_SIZE, outlined: true }));
    this.fitLine(this.instructionText);
    this.instructionText.top = height * 0.15;
    this.clueText = this.add(bookText(game, this.clue, { size: CLUE_SIZE }));
    this.fitLine(this.clueText);
    this.clueText.top = this.instructionText.bottom;

    this.clearButton = this.addButton('clear', 1, 0.25);
    this.finishButton = this.addButton('complete', 0, 0.75);
    this.bottomText = this.add(bookText(game, phrase('text_2c'), { size: 25 }));
    TextUtil.evenOutLines(this.bottomText, width * 0.9);
    this.bottomText.centerX = width / 2;
    // The bottom text stands on the buttons, so they are placed before it.
    this.bottomText.bottom = this.clearButton.top;

    // The middle is read before the text shrinks and set again afterwards, so a smaller clue stays
    // centred on the same line.
    const { centerY } = this.clueText;
    TextUtil.scaleDownTextToHeight(this.clueText, width * 0.1);
    this.clueText.centerX = width / 2;
    this.clueText.centerY = centerY;

    this.drawingAreaX = width * 0.1;
    this.drawingAreaY = this.clueText.bottom + FRAME_GAP;
    this.drawingAreaWidth = width * 0.8;
    // What is left between the clue and the bottom text, less a gap on either side. With the clue
    // ending at 200 and the bottom text starting at 700, the area starts at 220, is 460 high and
    // ends at 680.
    this.drawingAreaHeight = this.bottomText.top - this.clueText.bottom - FRAME_GAP * 2;
    this.add(this.createSheet());
    const frame = this.add(new Graphics(game));
    frame.lineStyle(5, 0x000000, 1);
    frame.rect(this.drawingAreaX, this.drawingAreaY, this.drawingAreaWidth, this.drawingAreaHeight);

    this.stamp = new Sprite(game, 0, 0, 'drawing-stamp');
    // Centred, so that a dot lies around the touch and not beside it. The stamp is not added to
    // the page; `paint` uses it to draw on the ink.
    this.stamp.anchor.set(0.5);
    scaleToSingleBound(this.stamp, width * BRUSH);

    this.backgroundImg.inputEnabled = true;
    this.backgroundImg.draggable = { along: 'none' };
    // A thumb that rested on the page may have given way unheard.
    this.backgroundImg.events.onDragStart.add(this.onPointerUp, this);
    this.backgroundImg.events.onDragUpdate.add(this.paint, this);
    this.backgroundImg.events.onRelease.add(this.onPointerUp, this);
    this.clearButton.events.onChildPress.add(this.onClearClicked, this);
  }

  /** How many clues the phrase file has. */
  countOptions(): number {
    const phrases = this.game.cache.json<{ questions?: { drawing?: object } }>('i18n');
    // Counts the keys that contain "option", so another key with that word in it would count as a
    // clue. Without the phrases the result is 0, which callers raise to 1 before they divide.
    return Object.keys(phrases?.questions?.drawing ?? {}).filter((key) => key.includes('option')).length;
  }

  /**
   * The first update of a stroke stamps a dot, and later ones join the last point to the new one.
   * Leaving the area forgets the last point, so a finger that goes out on the left and comes back
   * on the right starts afresh instead of drawing a line across the sheet.
   */
  paint(_page: DisplayObject, pointer: PointLike & { isDown: boolean }): void {
    if (!pointer.isDown || !this.canDraw) return;
    const { x, y } = pointer;
    if (!this.isInDrawingArea(x, y)) {
      this.prevPoint = undefined;
      return;
    }
    if (this.prevPoint) this.drawingArea?.line(this.prevPoint, pointer, this.game.width * BRUSH, 'black');
    else this.drawingArea?.draw(this.stamp, x, y);
    // A point of its own keeps the old place even if the pointer object moves on.
    this.prevPoint = new Point(x, y);
  }

  onPointerUp(): void {
    this.prevPoint = undefined;
  }

  onClearClicked(): void {
    this.drawingArea?.clear();
  }

  override async readyToTurn(): Promise<void> {
    await super.readyToTurn();
    // The ink is laid before drawing is allowed, and on top of the sheet and frame that the
    // constructor added.
    this.layOutInk();
    this.canDraw = true;
    await this.doDrawing();
    // When the party leaves there is nobody to guess, so the page is not turned into the question.
    if (GameController.Instance.exitConfirmed) return;
    this.canDraw = false;
    // The buttons are locked before they fade, so they cannot be pressed on their way out or once
    // they are invisible.
    this.clearButton.ignoresInput = this.finishButton.ignoresInput = true;
    await this.reveal();
  }

  /** Completes when the player has confirmed to be done, or the party has left the game. */
  async doDrawing(): Promise<void> {
    do {
      // A click on the page ends the wait as well as the button does. The exit is checked next, so
      // a party that leaves is not asked whether the drawing is done; a "no" in the dialog leads
      // back to this wait.
      await Promise.race([PromiseUtil.signal(this.finishButton.events.onChildPress), PromiseUtil.signal(this.onPageClicked)]);
      if (GameController.Instance.exitConfirmed) return;
    } while (!(await this.confirmDone()));
  }

  /** The intro page has started the turn's timing. */
  override doStartAnalytics(): void {
    this.analyticsKey = this.activityType;
    this.analyticsTimingKey = 'OffToOddmere:Mini:DrawingSolo';
    this.analyticsData = {
      [FKAnalyticsManager.GAME_NAME]: this.analyticsKey,
      [FKAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.incrementActivityPlays(this.analyticsKey),
      [FKAnalyticsManager.ACTIVITY_SET_ACTIVITY_INDEX]: this.clueIndex,
    };
    FKAnalyticsManager.Instance.trackState('content/game/inqueue/minigame', this.analyticsKey, this.analyticsData);
  }

  override doEndAnalytics(): void {
    const analytics = FKAnalyticsManager.Instance;
    void analytics.endTiming('OffToOddmere:Mini:DrawingSolo', ActivityType.DRAWING, 'Activity', 'SoloPlay', this.analyticsData);
    // The timing of the whole game was started by PLAY on the title page and may end only with its
    // last turn; the solo timing ends with each turn.
    if (!this.isFinalTurnOfGame) return;
    void analytics.endTiming('OffToOddmere:Mini:Drawing', ActivityType.DRAWING, 'Activity', 'AllPlay', this.analyticsData);
  }

  override destroy(): void {
    // The ink is missing if the page goes before `readyToTurn` has laid it.
    this.drawingArea?.destroy();
    super.destroy();
  }

  /** The phrase of this turn's clue. A number from a phrase file that had more clues comes round again. */
  private get clue(): string {
    const count = Math.max(1, this.countOptions());
    // Clues count from 1, so the index is shifted to 0 for the remainder and back again. With 10
    // clues, index 12 gives (11 % 10) + 1 = 2.
    return phrase(`option_${((this.clueIndex - 1) % count) + 1}_text`);
  }

  /** This turn's clue number; the next turn gets the one after it. */
  private takeClue(): number {
    const { state } = GameController.Instance;
    const index = state.currentDrawingPromptIndex;
    // Goes from 3 to 4, and with 10 clues from 10 back to 1. An index of 12, shown as clue 2, is
    // followed by 3, so the order holds.
    state.currentDrawingPromptIndex = (index % Math.max(1, this.countOptions())) + 1;
    return index;
  }

  private addButton(key: string, frame: number, x: number): TextButton {
    const { game } = this;
    const button = this.add(new TextButton(game, phrase(key), 'option-button-medium', frame));
    // Scaled first, since the centre is set by the button's final size.
    scaleToSingleBound(button, game.width * 0.4);
    button.centerX = game.width * x;
    button.centerY = game.height * 0.925;
    return button;
  }

  private fitLine(text: Text): void {
    const { width } = this.game;
    TextUtil.scaleDownSingleLineTextToWidth(text, width * 0.9);
    text.centerX = width / 2;
  }

  /** White paper, a little larger than the frame on it, with a soft shadow. */
  private createSheet(): Graphics {
    const { drawingAreaX: x, drawingAreaY: y, drawingAreaWidth: width, drawingAreaHeight: height } = this;
    const sheet = new Graphics(this.game);
    // The margin grows the rectangle on all four sides, so its width and height gain it twice;
    // `drop` only moves it down.
    const rect = (margin: number, drop = 0): Graphics => sheet.rect(x - margin, y - margin + drop, width + margin * 2, height + margin * 2);
    // Seven layers, with spreads from 14 down to 2. The outermost edge is covered once, at 5%, and
    // the ring next to the paper by all seven, which adds up to about 30%. The paper is drawn last
    // and covers the middle.
    for (let spread = SHADOW_SPREAD; spread > 0; spread -= 2) {
      sheet.beginFill(SHADOW_COLOR, SHADOW_STRENGTH);
      rect(SHEET_MARGIN + spread, SHADOW_DROP);
    }
    sheet.beginFill(SHEET_COLOR);
    rect(SHEET_MARGIN);
    return sheet.endFill();
  }

  private isInDrawingArea(x: number, y: number): boolean {
    const { drawingAreaX: left, drawingAreaY: top, drawingAreaWidth: width, drawingAreaHeight: height } = this;
    // A point exactly on the frame's line counts as outside.
    return x > left && x < left + width && y > top && y < top + height;
  }

  private layOutInk(): void {
    const { game } = this;
    // As large as the screen and placed at its corner, so pointer positions can be used on the ink
    // as they are.
    this.drawingArea = new Bitmap(game, game.width, game.height);
    this.drawingArea.smoothed = false;
    this.add(new Sprite(game, 0, 0, this.drawingArea));
  }

  private async confirmDone(): Promise<boolean> {
    const { game } = this;
    const dialog = game.add.existing(new ConfirmDialog(
      game, null, phrase('confirm_dialog.text'), phrase('confirm_dialog.yes'), phrase('confirm_dialog.no'),
    ));
    const isDone = await dialog.ask();
    // The answer is kept while the dialog hides; each question gets a new dialog, which is
    // destroyed here.
    await dialog.hide();
    dialog.destroy();
    return isDone;
  }

  /** Turns the player's page into the one that the others see. */
  private async reveal(): Promise<void> {
    const { game, instructionText, clueText, bottomText } = this;
    // The words change while nothing of them can be seen. Only the three texts are faded in again
    // at the end, so the buttons stay invisible.
    await this.fade([this.clearButton, this.finishButton, instructionText, clueText, bottomText], 0);
    instructionText.text = phrase('text_3a');
    // Fitting the old words may have shrunk the text, so it starts again from its full size before
    // the new ones are fitted.
    instructionText.fontSize = TextUtil.getFontSize(game.width, INSTRUCTION_SIZE);
    this.fitLine(instructionText);
    clueText.text = phrase('text_3b');
    clueText.fontSize = TextUtil.getFontSize(game.width, CLUE_SIZE);
    this.fitLine(clueText);
    this.stackOverFrame();
    // The new text may have another height, so its top edge is held and it grows downwards, away
    // from the drawing.
    const { top } = bottomText;
    bottomText.text = phrase('text_3c') + this.clue;
    bottomText.centerX = game.width / 2;
    bottomText.top = top;
    await this.fade([instructionText, clueText, bottomText], 1);
  }

  /** The question is larger than the clue was: it grows upwards, as far as the title lets it. */
  private stackOverFrame(): void {
    const { game, titleText, instructionText, clueText } = this;
    const bottom = this.drawingAreaY - FRAME_GAP;
    const top = (titleText?.bottom ?? 0) + instructionText.height;
    // With the title ending at 60, an instruction 30 high and the area starting at 220, the
    // question may fill 90 to 200, so it is at most 110 high.
    TextUtil.scaleDownTextToHeight(clueText, bottom - top);
    clueText.centerX = game.width / 2;
    clueText.bottom = bottom;
    // The instruction moves up if the question needs its place, but is not pulled down to a small
    // one.
    instructionText.bottom = Math.min(instructionText.bottom, clueText.top);
  }

  private async fade(objects: readonly DisplayObject[], alpha: number): Promise<void> {
    const { game } = this;
    // The fades run side by side, and the promise completes with the last of them.
    await Promise.all(objects.map((object) => PromiseUtil.tween(game, game.tweens.to(object, { alpha }, { duration: FADE_MS }))));
  }
}

function phrase(key: string): string {
  return LocalizationManager.Instance.text(`questions.drawing.${key}`);
}
