import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { EasingFunction } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import type { Tween } from 'engine/Tween';
import { Game } from 'games/brackwell_mania/Game';

// It comes where fingers have just been playing: only a calm tap means it.
const REST_MS = 1500;
const CALM_TAP_MS = 600;

/** Leads to the installation. A tap is its `events.onChildPress`, if `isMeant`. */
export class HubFooter extends Group {
  /** The icon may rise above it. */
  readonly panel: Sprite;
  private restedAt = this.game.time.now + REST_MS;

  constructor(game: EngineGame, imageTag: string, textString: string) {
    super(game);
    const panel = (this.panel = this.add(new Sprite(game, 0, 0, 'hub-footer-panel')));
    scaleToSingleBound(panel, game.width);
    const icon = this.add(new Sprite(game, 0, 0, imageTag));
    icon.scale.set(panel.scale.x, panel.scale.y);
    icon.bottom = panel.bottom;
    for (const part of [panel, icon]) {
      part.inputEnabled = true;
      part.pixelPerfect = true;
    }
    const text = this.add(new Text(game, panel.width * 0.64, panel.height * 0.6, textString, {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_MEDIUM,
      fill: Game.TEXT_COLOR_WHITE,
      align: 'center',
      lineSpacing: -0.2 * Game.FONT_SIZE_MEDIUM,
    }));
    text.setShadow(Game.TEXT_SHADOW_OFFSET_SMALL_X, Game.TEXT_SHADOW_OFFSET_SMALL_Y, Game.TEXT_SHADOW_HARD, 0);
    text.anchor.set(0.5);
    TextUtil.evenOutLines(text, panel.width * 0.65);
  }

  /** Where it stands already, it goes on to take presses. */
  slideIn(slide: { duration: number; easing: EasingFunction }): Tween {
    const { height, time, tweens } = this.game;
    if (this.centerY > height) this.restedAt = time.now + slide.duration + REST_MS;
    return tweens.to(this, { bottom: height }, slide);
  }

  /** To be asked during a press. */
  get isMeant(): boolean {
    const { input, time } = this.game;
    return time.now >= this.restedAt && input.pressGap >= CALM_TAP_MS;
  }
}
