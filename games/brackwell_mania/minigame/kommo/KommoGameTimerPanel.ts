/*
 * Shows a box with a ticking icon and a seconds label, and slides it sideways into and out of
 * view. It keeps no time of its own: the label changes only through updateTime.
 * setTweenDestination has to come before the first slide, because both positions start at 0 and
 * the panel would otherwise stay where it is.
 */
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

const SLIDE_MS = 500;

/** A turn's clock, at one end of the phone. It comes in from the side. */
export class KommoGameTimerPanel extends Group {
  onScreenX = 0;
  offScreenX = 0;
  private readonly timerText: Text;

  constructor(game: EngineGame) {
    super(game);
    const box = this.add(new Sprite(game, 0, 0, 'kommo-timerbox'));
    box.scale.set((0.3125 * game.width) / box.naturalWidth);
    const icon = this.add(new Sprite(game, 0, box.height / 2, 'timerbar-icon'));
    icon.anchor.set(0, 0.5);
    icon.scale.set((0.12 * game.width) / icon.naturalWidth);
    icon.animations.add('tick', [0, 1], 2, true).play();
    this.timerText = this.add(new Text(game, icon.width, box.height / 2, '30s', {
      fontFamily: Game.DEFAULT_FONT, fontSize: Game.FONT_SIZE_LARGE, fill: Game.TEXT_COLOR_WHITE,
      stroke: '#394db5', strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
    }));
    this.timerText.anchor.set(0, 0.5);
    // The fit runs once, on '30s'. updateTime doesn't repeat it for later texts.
    TextUtil.scaleDownSingleLineTextToWidth(this.timerText, box.width - icon.width);
  }

  setTweenDestination(onScreenX: number, offScreenX: number): void {
    this.onScreenX = onScreenX;
    this.x = this.offScreenX = offScreenX;
  }

  showTimer(): void {
    this.slide(this.offScreenX, this.onScreenX);
  }

  hideTimer(): void {
    this.slide(this.onScreenX, this.offScreenX);
  }

  /**
   * Rounds up, so 29,001 ms still reads 30s and 1 ms reads 1s. Zero shows only when the time is
   * up, and a negative rest stays at 0s.
   */
  updateTime(timeRemainingMs: number): void {
    this.timerText.text = `${Math.max(0, Math.ceil(timeRemainingMs / 1000))}s`;
  }

  private slide(from: number, to: number): void {
    // Starts from the given end even when another slide is under way, so a call in mid-slide makes
    // the panel jump there first.
    this.x = from;
    this.game.tweens.to(this, { x: to }, { duration: SLIDE_MS });
  }
}
