/*
 * Builds a yes-or-no dialog about a stored game, with its text between two banners. The
 * constructor hands the texts to the base class, stacks the content, then places the box, whose
 * height depends on that content. Whether the players changed is found out once, and the same
 * answer decides on the list of names and goes into both analytics calls.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { BannerDialog } from 'games/brackwell_mania/component/BannerDialog';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController } from 'games/brackwell_mania/logic/GameController';

const TITLE_POINTS = 38;
const TEXT_POINTS = 27;
/** Smaller, nobody could read it. */
const SMALLEST = 0.5;

/** Asks whether the party goes on with its stored game: true for going on. Tells who played it, if that was another party. */
export class ResumeDialog extends BannerDialog {
  /**
   * Set as soon as the base constructor returns, so it is ready for `createContent` but not yet
   * for anything that the base constructor itself calls.
   */
  readonly playerChanged = GameController.Instance.didPlayersChange();

  constructor(game: EngineGame) {
    const phrases = LocalizationManager.Instance;
    super(game, phrases.text('resume.no').toUpperCase(), phrases.text('resume.yes').toUpperCase(), {
      fontSize: 30, stroke: () => Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
    });
    this.textBox.setCustomContent(this.createContent());
    this.placeTextBox();
    BKMAnalyticsManager.Instance.onGameResumeState(this.playerChanged);
  }

  protected override soundOf(): string {
    return 'snd_ui_click';
  }

  /**
   * Reports the answer before the base class acts on it.
   */
  protected override onBtnClick(resume: boolean): void {
    BKMAnalyticsManager.Instance.onGameResumed(resume, this.playerChanged);
    super.onBtnClick(resume);
  }

  private createContent(): Group {
    const phrases = LocalizationManager.Instance;
    const content = new Group(this.game, null);
    const { TEXT_COLOR_YELLOW: yellow, TEXT_COLOR_WHITE: white } = Game;
    // Each text starts at the height that the content has so far, so the order of the calls is the
    // order on the screen.
    const add = (words: string, points: number, fill: string, shadow: number, wraps = true): Text => {
      const { width } = this.game;
      const text = new Text(this.game, 0, content.height, words, {
        fontFamily: Game.DEFAULT_FONT, fontSize: TextUtil.getFontSize(width, points), fill, align: 'center',
      });
      if (wraps) TextUtil.evenOutLines(text, width * 0.75);
      text.anchor.set(0.5, 0);
      text.setShadow(shadow, shadow, Game.TEXT_SHADOW_DIAG, 0);
      return content.add(text);
    };
    add(phrases.text('confirm_dialog.warning_resume'), TITLE_POINTS, yellow, Game.TEXT_SHADOW_OFFSET_MED_X);
    if (this.playerChanged) {
      add(phrases.text('resume.title'), TEXT_POINTS, white, Game.TEXT_SHADOW_OFFSET_SMALL_X);
      // The names must exist whenever the players have changed. They aren't evened out, which
      // keeps one name to a line; a list that is too wide is scaled down as a whole instead.
      const names = add(GameController.Instance.previousSessionPlayerNames!.join('\n'), TEXT_POINTS, yellow, Game.TEXT_SHADOW_OFFSET_SMALL_X, false);
      if (names.width > this.game.width * 0.855) scaleToSingleBound(names, this.game.width * 0.855);
    }
    add(phrases.text('resume.description'), TEXT_POINTS, white, Game.TEXT_SHADOW_OFFSET_SMALL_X);
    return content;
  }

  /** In the middle of the screen; many names move it between the banners, and shrink it to fit there. */
  private placeTextBox(): void {
    const { textBox, topBanner, bottomBanner, game: { height } } = this;
    const top = topBanner.height;
    const bottom = height - bottomBanner.banner.height;
    // With a height of 800 and banners of 100 and 200 there is room for 500. A box of 625 gets the
    // scale 0.8; one of 1200 would need 0.42 and stays at 0.5, so it still overlaps.
    if (textBox.height > bottom - top) textBox.scale.set(Math.max(SMALLEST, (bottom - top) / textBox.height));
    // Reads the height after the scaling. In the same example the box is now 500 high, and its
    // middle moves up from 400 to 600 - 250 = 350.
    textBox.y = Math.min(height / 2, bottom - textBox.height / 2);
  }
}
