/*
 * Holds one content group on a stretchable plate and keeps the two fitted to each other. Text from
 * `setTextContent` and groups from an owner both pass through `setCustomContent`, which ends in
 * `refit`, so the plate follows the content's height. The panel enters and leaves either by
 * sliding across the screen (`show`, `hide`) or by scaling (`showScaling`, `hideScaling`). Either
 * way it starts invisible, and its promises wait for the movement.
 */
import { JoinMethod, ThreePieceImage } from 'corvail-common/component/ThreePieceImage';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const SLIDE = { duration: 500, easing: Easing.Sine.In };
const FADE_MS = 300;
const SCALING_MS = 250;
const TITLE_COLOR = '#ffac00';

/** A panel that grows with its content; its place is the panel's middle. Only what its owner puts on it takes presses. */
export class BasicCTADialog extends Group {
  readonly backplate: ThreePieceImage;
  content?: Group;
  textField?: Text;
  /** What `showScaling` grows back to. */
  currentScale = 1;

  constructor(game: EngineGame) {
    super(game);
    this.backplate = this.add(new ThreePieceImage(game, [
      'instruction-dialog-backplate-top', 'instruction-dialog-backplate-mid', 'instruction-dialog-backplate-btm-noprompt',
    ], JoinMethod.STRETCHED_VERTICALLY));
    scaleToSingleBound(this.backplate, game.width * 0.95);
    this.visible = false;
  }

  /**
   * Builds heading and body in a group without a parent, then hands it over. The limits are shares
   * of the plate's size as read before `refit` changes it.
   */
  setTextContent(title: string, body: string): void {
    const { width, height } = this.backplate;
    const content = new Group(this.game, null);
    const heading = content.add(this.text(title, 40, { fill: TITLE_COLOR, wrapWidth: width * 0.55 }));
    // Tightens the lines by 30% of the font size, so 50 gives -15. It comes before the height
    // limit because spacing changes the height of a heading that wraps.
    heading.lineSpacing = -0.3 * heading.fontSize;
    TextUtil.scaleDownTextToHeight(heading, height * 0.22);
    this.textField = content.add(this.text(body, 30, { fill: Game.TEXT_COLOR_WHITE }));
    TextUtil.evenOutLines(this.textField, width * 0.8);
    this.textField.top = heading.bottom;
    // Keeps a short body from sitting too high: on a plate 400 high, a body centred at 80 moves
    // down to 100, while one centred at 130 stays.
    this.textField.centerY = Math.max(this.textField.centerY, height * 0.25);
    this.setCustomContent(content);
  }

  /** For a body that brings its own lines: they shrink rather than break. */
  keepLines(): void {
    // Does nothing before there is a text. The refit is needed because unwrapped, smaller text has
    // another height.
    const { backplate, textField } = this;
    if (!textField) return;
    textField.wrapWidth = 0;
    TextUtil.scaleDownSingleLineTextToWidth(textField, backplate.width * 0.8);
    this.refit();
  }

  /** Takes the place of what was there, which is destroyed. */
  setCustomContent(newContent: Group): void {
    this.content?.destroy();
    this.content = this.add(newContent);
    this.refit();
  }

  /** Leaves more room below the content than above it, for a button. */
  refit(): void {
    const { backplate, content } = this;
    const padding = this.game.height * 0.1;
    // With no content the plate is sized for a height of zero. It is centred again after resizing,
    // and only then is the content placed, as that reads the plate's new top. On a screen 1000
    // high the padding is 100 and the content starts 40 below the top.
    backplate.resize(content?.height ?? 0, padding);
    backplate.centerX = backplate.centerY = 0;
    if (!content) return;
    content.centerX = backplate.centerX;
    content.top = backplate.top + padding * 0.4;
  }

  async show(): Promise<void> {
    const { tweens, width } = this.game;
    // Starts just beyond the left edge; `hide` leaves by the right one, so the panel crosses in
    // one direction.
    this.right = 0;
    this.visible = true;
    await PromiseUtil.tween2(tweens.to(this, { centerX: width / 2 }, SLIDE));
  }

  async hide(): Promise<void> {
    const { tweens, width } = this.game;
    await PromiseUtil.tween2(tweens.to(this, { left: width }, SLIDE));
    this.visible = false;
  }

  async showScaling(): Promise<void> {
    const { tweens } = this.game;
    // `hideScaling` leaves the scale at 0, which must not become the size to grow back to. An
    // owner's 0.8 is stored on the first call and still used on the second. Call it with the scale
    // at rest, since a positive value found here becomes the target.
    if (this.scale.x > 0) this.currentScale = this.scale.x;
    this.scale.set(0);
    this.alpha = 0;
    this.visible = true;
    tweens.to(this, { alpha: 1 }, { duration: FADE_MS });
    // Resolves when the growth ends at 250 ms; the fade runs on for another 50 ms.
    await PromiseUtil.tween2(tweens.to(this, { scale: this.currentScale }, { duration: SCALING_MS }));
  }

  async hideScaling(): Promise<void> {
    const { tweens } = this.game;
    tweens.to(this, { alpha: 0 }, { duration: FADE_MS });
    await PromiseUtil.tween2(tweens.to(this, { scale: 0 }, { duration: SCALING_MS }));
    this.visible = false;
  }

  /** On something pressable that its owner has put on it. */
  async waitForTap(): Promise<void> {
    await PromiseUtil.signal(this.events.onChildPress);
  }

  private text(words: string, points: number, style: TextStyle): Text {
    // `style` is spread last, so a caller can override the defaults.
    const text = new Text(this.game, 0, 0, words, {
      fontFamily: Game.DEFAULT_FONT, fontSize: TextUtil.getFontSize(this.game.width, points), align: 'center', ...style,
    });
    text.setShadow(this.game.width * 0.005, this.game.width * 0.005, Game.TEXT_SHADOW_DIAG, 0);
    // With the anchor at the top middle, texts left at x 0 share one centre line and grow
    // downwards.
    text.anchor.set(0.5, 0);
    return text;
  }
}
