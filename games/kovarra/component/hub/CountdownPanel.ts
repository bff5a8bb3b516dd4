/*
 * Sets a time to the right of a fixed caption. The panel starts out transparent, and its time and
 * its fading are independent of each other: setting a time doesn't show it, and hiding it keeps
 * the last time.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { Game } from 'games/kovarra/Game';

const FADE_MS = 350;

/** Tells how long it is until the next race. */
export class CountdownPanel extends Group {
  private readonly countdownText: Text;

  constructor(game: EngineGame) {
    super(game);
    const prefix = LocalizationManager.Instance.text('race.race_timer_prefix');
    const label = this.add(new Text(game, 0, 0, prefix, { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM }));
    this.countdownText = this.add(new Text(game, label.right, label.centerY, '', { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE }));
    this.countdownText.anchor.set(0, 0.5);
    this.alpha = 0;
    // One millisecond rounds to 0 seconds, so the panel says that the race is ready until it is
    // given another time.
    this.setTimeMs(1);
  }

  setTimeMs(timeMs: number): void {
    // Rounded to the nearest second: 1499 ms count as 1 second, while 499 ms, zero and times
    // already past give the ready phrase in blue.
    const seconds = Math.round(timeMs / 1000);
    this.countdownText.fill = seconds > 0 ? Game.DEFAULT_FONT_COLOUR : Game.FONT_COLOUR_BLUE;
    this.countdownText.text = seconds > 0 ? TextUtil.formattedTime(seconds) : LocalizationManager.Instance.text('race.ready');
  }

  show(): void {
    this.game.tweens.to(this, { alpha: 1 }, { duration: FADE_MS });
  }

  hide(): void {
    this.game.tweens.to(this, { alpha: 0 }, { duration: FADE_MS });
  }
}
