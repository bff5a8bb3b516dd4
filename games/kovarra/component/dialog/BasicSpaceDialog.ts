import { JoinMethod, ThreePieceImage } from 'corvail-common/component/ThreePieceImage';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';

/** Shades the screen, takes all its taps, and shows its content on a plate. */
export class BasicSpaceDialog extends Group {
  readonly shade: Graphics;
  readonly slidingGroup: Group;
  readonly backplate: ThreePieceImage;
  /** What is shown on the plate. Call `resizeBackground` after each change. */
  readonly content: Group;
  readonly dialogText?: Text;
  /** The screen ended while the dialog came or went. */
  isShutdown = false;

  constructor(
    game: EngineGame,
    protected shutdownSignal: ShutdownSignal,
    text?: string,
    customScale = false,
    extra?: DisplayObject,
  ) {
    super(game);
    this.shade = this.add(new Graphics(game));
    this.shade.beginFill(0x000000, 0.75);
    this.shade.rect(0, 0, game.width, game.height);
    this.shade.endFill();
    this.shade.inputEnabled = true;
    this.slidingGroup = new Group(game, this);
    this.backplate = new ThreePieceImage(game, ['dialog-top', 'dialog-mid', 'dialog-bot'], JoinMethod.TILED_VERTICALLY);
    scaleToSingleBound(this.backplate, game.width * 0.95);
    this.slidingGroup.add(this.backplate);
    this.content = new Group(game, this.slidingGroup);
    if (text !== undefined) {
      const style = { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, wrapWidth: this.backplate.width * 0.8 };
      this.dialogText = this.content.add(new Text(game, 0, 0, text, { ...style, align: 'center' }));
    }
    if (extra) {
      this.content.add(extra);
      extra.centerX = this.content.centerX;
      extra.top = (this.dialogText?.bottom ?? 0) + game.height * 0.05;
    }
    this.resizeBackground();
    this.visible = false;
  }

  async show(): Promise<void> {
    this.visible = true;
  }

  async hide(selfDestroy = false): Promise<void> {
    this.visible = false;
    if (selfDestroy) this.destroy();
  }

  setTextWidth(width: number): void {
    if (this.dialogText) this.dialogText.wrapWidth = width;
    this.resizeBackground();
  }

  /** Makes the plate as long as the content needs, and puts the two in the middle of the screen. */
  resizeBackground(resizeByContentHeight = true, paddingProportionOverride = 0.075): void {
    const { width, height } = this.game;
    this.backplate.resize(this.content.height, height * paddingProportionOverride);
    for (const part of [this.backplate, this.content]) {
      part.centerX = width / 2;
      part.centerY = height / 2;
    }
  }
}
