import { TextUtil } from 'corvail-common/util/TextUtil';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

/** Of a label's height: its letters fill less than that. */
const LABEL_GAP = 0.85;
const ANCHOR = 0.6;
const LINE = { color: 0xaaaaaa, alpha: 0.5 };

/** Marks how far the rocket in that place has come. */
export class PlacementOverlayLine extends Group {
  private readonly label: Text;
  private readonly line: Graphics;
  private lineTint = LINE.color;

  constructor(game: EngineGame, placement: number) {
    super(game, null);
    const { width } = game;
    this.label = this.add(new Text(game, width * 0.025, 0, TextUtil.getOrdinalFormattedString(placement), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_MEDIUM,
      fill: Game.DEFAULT_FONT_COLOUR,
      stroke: Game.DEFAULT_FONT_STROKE,
      strokeThickness: Game.FONT_STROKE_SMALL,
    }));
    this.label.anchor.set(0, ANCHOR);
    TextUtil.scaleDownSingleLineTextToWidth(this.label, width * 0.08);
    this.line = this.add(new Graphics(game));
    this.drawLine();
  }

  get fontSize(): number {
    return this.label.fontSize;
  }

  set fontSize(value: number) {
    this.label.fontSize = value;
    this.drawLine();
  }

  /** Puts its lower edge there. The label keeps above that of the next line, however close the two rockets are. */
  follow(bottom: number, next?: PlacementOverlayLine): void {
    this.y = bottom - this.label.height * (1 - ANCHOR);
    this.label.y = next ? Math.min(0, next.y + next.label.y - this.label.height * LABEL_GAP - this.y) : 0;
  }

  setTint(tint: number): void {
    if (tint === this.lineTint) return;
    this.lineTint = tint;
    this.label.fill = `#${tint.toString(16).padStart(6, '0')}`;
    this.drawLine();
  }

  private drawLine(): void {
    const { width, height } = this.game;
    this.line.clear();
    this.line.lineStyle(height * 0.005, this.lineTint, LINE.alpha);
    this.line.moveTo(this.label.right, 0);
    this.line.lineTo(width * 0.975, 0);
  }
}
