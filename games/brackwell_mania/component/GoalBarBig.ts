/*
 * Shows a score as the height of a golden part inside a frame, with a marker at its level and
 * numbers along it. Three tinted copies of one picture share the bar: the empty part hangs from
 * the top, the filled part stands on the bottom, and the new part shows the change between them.
 * addScore limits the gain with countedOf, updates currentScore at once and then moves the parts
 * from the old height to the new one, both taken from heightOf. When the quota is reached,
 * celebrate turns the sign and, for a fresh gain, adds sound and movement.
 */
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import type { Game as EngineGame } from 'engine/Game';
import { Snatch } from 'games/brackwell_mania/component/Snatch';
import { Game } from 'games/brackwell_mania/Game';

const LABELS = 5;
const FULL_BAR_MS = 2000;
/** What the villain takes is little; the party has to see it go all the same. */
const LOSS_MS = 1000;
const COLORS = { empty: 0x553cc9, gained: 0xffffff, lost: 0xff0000, filled: 0xffc222 };

/** How far the party has come towards a minigame's quota: a bar that fills upwards from the group's place. */
export class GoalBarBig extends Group {
  readonly maxScore: number;
  currentScore: number;
  private readonly sign: Sprite;
  private readonly emptyPart: Sprite;
  /** What has just been gained or lost. */
  private readonly newPart: Sprite;
  private readonly filledPart: Sprite;
  private readonly marker: Group;
  private readonly snatch: Snatch;
  private readonly fullHeight: number;

  constructor(game: EngineGame, total: number, current: number, icon: string) {
    super(game, null);
    this.maxScore = total;
    this.currentScore = Math.min(current, total);

    const frame = new Sprite(game, 0, 0, 'goal-bar-frame');
    frame.anchor.set(0, 1);
    const overlay = new Sprite(game, 0, 0, 'goal-bar-overlay');
    overlay.anchor.set(0, 1);
    overlay.width = frame.width * 0.83;
    overlay.height = this.fullHeight = frame.height * 0.815;
    overlay.alpha = 0.6;

    const level = this.heightOf(this.currentScore);
    // Added in this order, the filled part covers the new part, and that covers the empty one.
    const [emptyPart, newPart, filledPart] = [COLORS.empty, COLORS.gained, COLORS.filled].map((tint) => {
      const part = this.add(new Sprite(game, 0, 0, 'goal-bar-fill'));
      part.anchor.set(0, 1);
      part.width = overlay.width;
      part.tint = tint;
      return part;
    });
    this.emptyPart = emptyPart;
    // Anchored at its top, it gives way from below when its height shrinks.
    emptyPart.anchor.set(0);
    emptyPart.y = -this.fullHeight;
    emptyPart.height = this.fullHeight - level;
    this.newPart = newPart;
    // addScore builds on this: the new part stands at the old level with no height and grows from
    // there.
    newPart.y = -level;
    newPart.height = 0;
    this.filledPart = filledPart;
    filledPart.height = level;

    this.add(overlay);
    this.add(frame);
    this.sign = this.add(new Sprite(game, 0, frame.top, 'goal-bar-sign', current >= total ? 1 : 0));
    scaleToSingleBound(this.sign, frame.width);
    this.snatch = this.add(new Snatch(game));
    this.marker = this.add(this.createMarker(icon));
    this.marker.y = -level;
    this.addLabels(overlay.width / 2);
  }

  /** How long the bar moves for a gain or a loss. */
  timeFor(gain: number): number {
    // With a quota of 40, a gain of 10 takes 500 ms. A loss takes the same time whatever its size,
    // and a gain on a full bar takes none.
    const added = this.countedOf(gain);
    if (added === 0) return 0;
    return added > 0 ? (added / this.maxScore) * FULL_BAR_MS : LOSS_MS;
  }

  /** Shows a gain or a loss, until all has come to rest. What goes beyond the quota doesn't count. */
  async addScore(gain: number): Promise<void> {
    const { game, emptyPart, newPart, filledPart, marker } = this;
    const { tweens } = game;
    const added = this.countedOf(gain);
    const ms = this.timeFor(gain);
    const before = this.heightOf(this.currentScore);
    this.currentScore += added;
    const way = this.heightOf(this.currentScore) - before;

    if (added < 0) {
      // It appears where the gold leaves it.
      newPart.tint = COLORS.lost;
      // Anchored at its top, it reaches down from the old level, under the filled part, instead of
      // up as for a gain.
      newPart.anchor.set(0);
    }
    const filling = added > 0 ? game.sound.play('quota_filling') : undefined;
    const ahead = { duration: ms / 2, easing: Easing.Sine.In };
    // The change is shown in half the time, and the filled part and marker follow a tenth later.
    // For a gain of 20 out of 40 that is 500 ms ahead, then a delay of 100 ms and 1000 ms behind.
    tweens.to(newPart, { height: Math.abs(way) }, ahead);
    tweens.to(emptyPart, { height: emptyPart.height - way }, ahead);
    await PromiseUtil.time(game, ms * 0.1);
    const behind = { duration: ms, easing: Easing.Sine.In };
    tweens.to(filledPart, { height: filledPart.height + way }, behind);
    await PromiseUtil.tween2(tweens.to(marker, { y: marker.y - way }, behind));
    filling?.stop();

    marker.scale.set(1);
    // Not awaited: the pulse may outlast addScore.
    tweens.to(marker, { scale: 1.15 }, { duration: 160, easing: Easing.Quart.InOut, yoyo: true });
    if (this.currentScore >= this.maxScore) await this.celebrate(added > 0);
  }

  private async celebrate(isNew: boolean): Promise<void> {
    const { game, marker, sign } = this;
    sign.frame = 1;
    // A bar that was full already only keeps its sign turned; nothing is celebrated twice.
    if (!isNew) return;
    game.sound.play('quota_complete');
    const hop = game.tweens.to(marker, { y: marker.y - game.height * 0.05 }, { duration: 250, yoyo: true });
    await Promise.all([this.snatch.show(sign.centerX, sign.bottom, 1), PromiseUtil.tween2(hop)]);
  }

  /** The game's icon sits on its right end. Its place is its left end's middle. */
  private createMarker(icon: string): Group {
    const marker = new Group(this.game, null);
    const pointer = marker.add(new Sprite(this.game, 0, 0, 'score-marker'));
    pointer.anchor.set(0, 0.5);
    // The anchor lets a fifth of the icon's width overlap the pointer.
    marker.add(new Sprite(this.game, pointer.right, 0, icon)).anchor.set(0.2, 0.5);
    return marker;
  }

  private addLabels(x: number): void {
    // A small quota would have the same number twice.
    const steps = Math.max(1, Math.min(LABELS, this.maxScore));
    for (let step = 0; step <= steps; step++) {
      const share = step / steps;
      const label = this.add(new Text(this.game, x, -this.fullHeight * share, Math.round(this.maxScore * share), {
        fontFamily: Game.DEFAULT_FONT,
        fontSize: 75,
        fill: Game.TEXT_COLOR_WHITE,
        stroke: Game.TEXT_COLOR_CHAR_STROKE,
        strokeThickness: Game.TEXT_STROKE_THICKNESS_HUMONGOUS,
        align: 'center',
      }));
      label.anchor.set(0.5);
    }
  }

  private countedOf(gain: number): number {
    // At 30 of 40 a gain of 25 counts as 10, and on a full bar as 0. A loss passes unchanged.
    return Math.min(gain, this.maxScore - this.currentScore);
  }

  private heightOf(score: number): number {
    // With a quota of 0 the division 0 / 0 gives NaN, which `|| 0` turns into an empty bar.
    return this.fullHeight * Math.max(0, Math.min(1, score / this.maxScore || 0));
  }
}
