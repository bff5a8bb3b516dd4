import { blackSheet } from 'corvail-common/component/blackSheet';
import { bringIn, takeAway } from 'corvail-common/component/dialog/panel';
import { JoinMethod, ThreePieceImage } from 'corvail-common/component/ThreePieceImage';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

const SLIDE_MS = 500;

/**
 * Shades the screen, takes all its taps, and slides its content in on a plate. Its owner adds it to the screen, awaits
 * `show`, then the answer, then `hide`, and asks after each whether the screen has ended.
 */
export class BasicSpaceDialog extends Group {
  readonly shade: Graphics;
  readonly slidingGroup: Group;
  readonly backplate: ThreePieceImage;
  /** What is shown on the plate. Call `resizeBackground` after each change. */
  readonly content: Group;
  readonly dialogText?: Text;
  /** The screen ended while the dialog came or went. */
  isShutdown = false;

  /** With `customScale` the texts turn and scale with the content. An extra stands below the text. */
  constructor(
    game: EngineGame,
    protected shutdownSignal: ShutdownSignal,
    text?: string,
    customScale = false,
    extra?: DisplayObject,
  ) {
    super(game);
    const { width, height } = game;
    this.shade = this.add(blackSheet(game, 0.75));
    this.shade.alpha = 0;
    this.slidingGroup = new Group(game, this);
    this.content = new Group(game, null);
    this.backplate = new ThreePieceImage(game, ['dialog-top', 'dialog-mid', 'dialog-bot'], JoinMethod.TILED_VERTICALLY);
    scaleToSingleBound(this.backplate, width * 0.95);
    if (text !== undefined) {
      this.dialogText = this.content.add(new Text(game, 0, 0, text, {
        ...Game.DEFAULT_FONT_STYLE,
        fontSize: Game.FONT_SIZE_MEDIUM,
        strokeThickness: Game.DEFAULT_STROKE_THICKNESS,
        align: 'center',
      }));
      TextUtil.evenOutLines(this.dialogText, this.backplate.width * 0.8);
      this.dialogText.fixedSize = !customScale;
      this.fitLongNames(this.dialogText);
      if (extra) {
        this.content.add(extra);
        extra.centerX = this.dialogText.centerX;
        extra.top = this.dialogText.bottom + height * 0.05;
      }
    }
    this.slidingGroup.add(this.backplate);
    this.slidingGroup.add(this.content);
    this.resizeBackground();
    this.slidingGroup.right = 0;
  }

  /** Until its answers count, or the screen ends. */
  async show(): Promise<void> {
    const { game, shade, slidingGroup } = this;
    this.visible = true;
    game.sound.play('dialog-entry');
    shade.inputEnabled = true;
    game.tweens.to(shade, { alpha: 1 }, { duration: SLIDE_MS });
    slidingGroup.right = 0;
    slidingGroup.centerY = game.height / 2;
    // Not by its middle, which moves with what appears on the plate in the last moments.
    const x = slidingGroup.x + game.width / 2 - slidingGroup.centerX;
    const slide = game.tweens.to(slidingGroup, { x }, { duration: SLIDE_MS, easing: Easing.Sine.Out });
    await this.orShutdown(bringIn(slidingGroup, slide, this.shutdownSignal));
  }

  async hide(selfDestroy = false): Promise<void> {
    const { game, shade, slidingGroup } = this;
    game.tweens.to(shade, { alpha: 0 }, { duration: SLIDE_MS });
    const slide = game.tweens.to(slidingGroup, { left: game.height * 1.1 }, { duration: SLIDE_MS, easing: Easing.Sine.In });
    await this.orShutdown(takeAway(slidingGroup, slide, this.shutdownSignal));
    shade.inputEnabled = false;
    this.visible = false;
    if (selfDestroy) this.destroy();
  }

  setTextWidth(width: number): void {
    if (this.dialogText) TextUtil.evenOutLines(this.dialogText, width);
    this.resizeBackground();
  }

  /** Makes the plate as long as the content, which may lie on its side, and puts the content in its middle. */
  resizeBackground(resizeByContentHeight = true, paddingProportionOverride?: number): void {
    const { backplate, content, game } = this;
    if (resizeByContentHeight) backplate.resize(content.height, game.height * (paddingProportionOverride ?? 0.075));
    else backplate.resize(content.width, game.width * (paddingProportionOverride ?? 0.1));
    content.centerX = backplate.centerX;
    content.centerY = backplate.centerY;
  }

  /** A long name is a single word, which doesn't wrap. */
  protected fitLongNames(text: Text): void {
    TextUtil.scaleDownSingleLineTextToWidth(text, this.backplate.width * 0.9);
  }

  private async orShutdown(slide: Promise<void>): Promise<void> {
    await slide.catch(() => (this.isShutdown = true));
  }
}
