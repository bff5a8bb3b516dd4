/*
 * Shows a race's progress by one tween on the width of the fill; nothing else is animated. On each
 * update the head is set to the fill's right edge, so the two can't drift apart. The constructor
 * lays out base, head, fill, frame and label, and the fill grows only once the bar is started.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { Loader } from 'engine/Loader';
import { Game } from 'games/kovarra/Game';
import { RaceController } from 'games/kovarra/logic/RaceController';

/** Shares of the bar's width. */
const START = 0.1;
/**
 * The head's left edge goes from 0.1 to 0.1 + 0.785 = 0.885 of the width. On a bar 600 wide the
 * fill ends at 471.
 */
const WAY = 0.785;

/** How much of the race has been flown. Its place is the middle of its upper edge. */
export class RaceProgressBar extends Group {
  private readonly base: Sprite;
  private readonly head: Sprite;
  private readonly fill: Sprite;

  static preload(load: Loader): void {
    for (const part of ['base', 'fill', 'frame', 'head']) load.image(`racebar-${part}`, `assets/race/racebar_${part}.png`);
  }

  constructor(game: EngineGame) {
    super(game, null);
    const base = (this.base = this.addBar('racebar-base'));
    const { left, top, width, height } = base;
    const head = (this.head = this.add(new Sprite(game, 0, 0, 'racebar-head')));
    head.scale.set(base.scale.x);
    head.left = left + width * START;
    head.centerY = top + height * 0.52;
    this.fill = this.add(new Sprite(game, head.left, 0, 'racebar-fill'));
    this.fill.height = head.height;
    this.fill.centerY = head.centerY;
    this.fill.width = 0;
    // Added after head and fill, so that it is drawn over them.
    this.addBar('racebar-frame');
    const label = this.add(new Text(game, base.centerX, base.centerY, LocalizationManager.Instance.text('race.race_in_progress'), {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL,
    }));
    label.anchor.set(0.5);
  }

  start(): void {
    this.game.tweens.to(this.fill, { width: this.base.width * WAY }, { duration: RaceController.RACE_DURATION_MS });
  }

  override update(): void {
    // Before the start the fill has no width, so the head stays where it was put.
    this.head.left = this.fill.right;
  }

  private addBar(key: string): Sprite {
    const { width, height } = this.game;
    const bar = this.add(new Sprite(this.game, 0, 0, key));
    bar.anchor.set(0.5, 0);
    scaleToBounds(bar, width * 0.9, height * 0.1);
    return bar;
  }
}
