/*
 * Stacks a button, a glow and a fitted label, and passes a press on as a signal. The press locks
 * the button, tells the listeners and then starts the glow, whose end unlocks the button again.
 * Whether the answer counts is left to the listeners.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Button } from 'engine/display/Button';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { EngineSignal } from 'engine/EngineSignal';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/brackwell_mania/Game';

/** An answer. It glows twice when it is pressed, and takes no further press meanwhile. */
export class CircleButton extends Group {
  readonly onClickedSignal = new EngineSignal<[]>();
  private readonly button: Button;
  private readonly glow: Sprite;

  constructor(game: EngineGame, buttonKey: string, glowKey: string, labelKey: string) {
    super(game);
    this.button = this.add(new Button(game, 0, 0, buttonKey));
    this.button.anchor.set(0.5);
    this.button.events.onPress.add(() => this.onPress());
    this.glow = this.add(new Sprite(game, 0, 0, glowKey));
    this.glow.anchor.set(0.5);
    // Invisible but present from the start, so a press only has to tween its alpha.
    this.glow.alpha = 0;
    // The label sits a little above the middle, by 8% of the button's height: 16 for a height of
    // 200.
    const label = this.add(new Text(game, 0, -this.button.height * 0.08, LocalizationManager.Instance.text(labelKey), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: 50,
      fill: Game.TEXT_COLOR_WHITE,
      stroke: Game.TEXT_COLOR_BLUE,
      strokeThickness: Game.TEXT_STROKE_THICKNESS_MED,
      align: 'center',
    }));
    label.anchor.set(0.5);
    TextUtil.scaleDownSingleLineTextToWidth(label, this.button.width * 0.75);
  }

  override destroy(): void {
    // Drops the listeners along with the group, as the signal is not a display object that the
    // group would destroy.
    this.onClickedSignal.dispose();
    super.destroy();
  }

  private onPress(): void {
    // Locked before the listeners run, so the lock already holds whatever they set off.
    this.button.inputEnabled = false;
    this.onClickedSignal.dispatch();
    const glowing = this.game.tweens.to(this.glow, { alpha: 1 }, { duration: 400, yoyo: true, repeat: 1 });
    glowing.onComplete.addOnce(() => (this.button.inputEnabled = true));
  }
}
