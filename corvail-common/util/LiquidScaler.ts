import type { Game } from 'engine/Game';
import { Rectangle } from 'engine/geometry';

/** Sizes boxes for the present screen from shares of a design size. */
export class LiquidScaler {
  private static instance?: LiquidScaler;

  private constructor(
    readonly game: Game,
    readonly minWidth: number,
    readonly minHeight: number,
    readonly maxScale: number,
  ) {}

  /** `minWidth` and `minHeight` are the design size, `maxScale` the most that it is enlarged. Counts once a page. */
  static init(game: Game, minWidth: number, minHeight: number, maxScale: number): void {
    if (LiquidScaler.instance) console.error('LiquidScaler already initialized.');
    else LiquidScaler.instance = new LiquidScaler(game, minWidth, minHeight, maxScale);
  }

  static get Instance(): LiquidScaler | undefined {
    if (!LiquidScaler.instance) console.error('LiquidScaler not initialized.');
    return LiquidScaler.instance;
  }

  /** Empty before `init`. */
  static getScaledSize(
    widthPercent: number, heightPercent: number, maintainAspectRatio = true, useMaxScale = true,
  ): Rectangle {
    return LiquidScaler.Instance?.getScaledSize(widthPercent, heightPercent, maintainAspectRatio, useMaxScale) ?? new Rectangle();
  }

  /** The shares go from 0 to 1: of the design size, or of the screen where the proportions needn't be kept. */
  getScaledSize(widthPercent: number, heightPercent: number, maintainAspectRatio = true, useMaxScale = true): Rectangle {
    const { game, minWidth, minHeight, maxScale } = this;
    if (!maintainAspectRatio) return new Rectangle(0, 0, widthPercent * game.width, heightPercent * game.height);
    const fitting = Math.min(game.width / minWidth, game.height / minHeight);
    const scale = useMaxScale ? Math.min(fitting, maxScale) : fitting;
    return new Rectangle(0, 0, widthPercent * minWidth * scale, heightPercent * minHeight * scale);
  }
}
