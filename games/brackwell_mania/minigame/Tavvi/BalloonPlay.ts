/*
 * Runs the balloons of a turn, from the draw of their type to their burst or their way into the
 * crater. A subclass switches spawning on, sets its rate, calls the protected steps and keeps the
 * score in scoreBalloon. The balloon layer is the shared state: a balloon in it can be scored,
 * burst or released, and one that has been taken out is out of play.
 */
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { Body } from 'engine/Body';
import { Sprite } from 'engine/display/Sprite';
import { Rectangle } from 'engine/geometry';
import { Balloon } from 'games/brackwell_mania/minigame/Tavvi/component/Balloon';
import { BurstAnimation, SuccessAnimation } from 'games/brackwell_mania/minigame/Tavvi/component/ResultAnimations';
import { BalloonType, TavviConfig } from 'games/brackwell_mania/minigame/Tavvi/TavviConfig';
import { TavviDifficultyConfig } from 'games/brackwell_mania/minigame/Tavvi/TavviDifficultyConfig';
import { POP_SOUNDS } from 'games/brackwell_mania/minigame/Tavvi/tavviFiles';
import { VolcanoScene } from 'games/brackwell_mania/minigame/Tavvi/VolcanoScene';

/** Balloons rise, are dragged into the crater, and burst. */
export abstract class BalloonPlay extends VolcanoScene {
  config = new TavviConfig();
  difficultyConfig = new TavviDifficultyConfig();
  balloonsSpawning = false;
  /**
   * At 0 a balloon comes at every step while spawning is on.
   */
  balloonSpawnRateMs = 0;
  timeTilNextBalloonSpawn = 0;
  /**
   * Picks the entry of hazardSpawnChances for the next draw.
   */
  numBalloonsSinceHazard = 0;
  volcanoInsertionHitBox!: Body;

  /** A held balloon has touched the crater. */
  protected abstract scoreBalloon(balloon: Balloon): void;

  /**
   * Has to run before feedVolcano, which compares balloons with this box. The box follows the
   * screen: 86 pixels high at a height of 1920, 105 at 2337.
   */
  protected createCrater(): void {
    const { width, height } = this.game;
    const crater = this.add.existing(new Sprite(this.game, width * 0.48, height * 0.45));
    this.volcanoInsertionHitBox = this.physics.add(crater, { box: new Rectangle(0, 0, width * 0.04, height * 0.045) });
  }

  /** At most one a step. */
  protected spawnInTime(): void {
    if (!this.balloonsSpawning) return;
    this.timeTilNextBalloonSpawn -= this.time.elapsed;
    if (this.timeTilNextBalloonSpawn > 0) return;
    this.spawnBalloon();
    // Starts from the full rate and drops what the last step ran over: at 17 ms a step, 800 ms
    // become 48 steps, or 816 ms.
    this.timeTilNextBalloonSpawn = this.balloonSpawnRateMs;
  }

  spawnBalloon(): void {
    const { width, height, random } = this.game;
    const balloon = this.makeBalloon(this.drawType());
    if (balloon.balloonType === BalloonType.HAZARD) {
      // What shows beside it is grabbed, not the hazard.
      balloon.pixelPerfect = true;
      // Once is enough, since the press empties the layer, this balloon included.
      balloon.events.onPress.addOnce(this.popAllBalloons, this);
    }
    balloon.centerX = random.integer(0, width);
    // Starts just below the lower edge, so that it rises into view.
    balloon.top = height;
    this.balloonLayer.add(balloon);
  }

  /**
   * Only builds the balloon; the caller places it, adds it to the layer and gives a hazard its
   * press handler. The type is the index into each list, so RED, 2, takes the third entries:
   * 'balloon-red', 500 points and at most 0.3 of the width.
   */
  makeBalloon(type: BalloonType): Balloon {
    const { game, config } = this;
    const balloon = new Balloon(
      game, 0, game.height, config.balloonAssetKeys[type], config.balloonPoints[type],
      config.balloonBounce, this.difficultyConfig.balloonGravity[type], type,
    );
    scaleToBounds(balloon, game.width * config.balloonMaxWidthGameScreenPercent[type], game.height * config.balloonMaxHeightGameScreenPercent[type]);
    return balloon;
  }

  popAllBalloons(): void {
    const { balloons } = this;
    // All at once, they are hardly louder than one.
    const volume = balloons.length ** -0.75;
    // Each call runs up to its first await before the next begins, so all bursts have read their
    // places before the layer is emptied. Sixteen balloons play at 1/8 each, 2 in sum. With none,
    // the volume would be infinite, but nothing is played.
    for (const balloon of balloons) void this.playBalloonPop(balloon, volume);
    this.balloonLayer.removeChildren();
  }

  async playBalloonPop(balloon: Balloon, volume = 1): Promise<void> {
    const { game } = this;
    const burst = this.add.existing(new BurstAnimation(game, balloon.balloonType));
    game.sound.play(game.random.pick(POP_SOUNDS), { volume });
    balloon.retire();
    // Hidden at once, but destroyed only when the burst has been shown.
    balloon.visible = false;
    await burst.show({ x: balloon.centerX, y: balloon.centerY });
    balloon.destroy();
  }

  async playSuccess(): Promise<void> {
    const { game } = this;
    game.sound.play('balloon-correct');
    await this.add.existing(new SuccessAnimation(game)).show({ x: game.width * 0.5, y: game.height * 0.55 });
  }

  /** Only what a finger brings counts. */
  protected feedVolcano(): void {
    for (const balloon of this.balloons) {
      if (!balloon.isBeingDragged || !balloon.body.overlaps(this.volcanoInsertionHitBox)) continue;
      balloon.retire();
      // Leaving the balloon layer keeps it from scoring again at the next step, and from bursting
      // with a hazard while it sinks.
      this.balloonInsertingLayer.add(balloon);
      void balloon.tweenIntoVolcano(this.game.width / 2);
      // Scores at contact; neither the tween nor the success animation is waited for.
      this.scoreBalloon(balloon);
      void this.playSuccess();
    }
  }

  /** What is still there rises away, out of reach. */
  protected releaseBalloons(): void {
    for (const balloon of this.balloons) {
      balloon.stopDrag();
      balloon.retire();
    }
  }

  /**
   * A new array at each call, so loops over it may take balloons out of the layer without skipping
   * any.
   */
  private get balloons(): Balloon[] {
    return this.balloonLayer.children.filter((child) => child instanceof Balloon);
  }

  private drawType(): BalloonType {
    const { random } = this.game;
    const { hazardSpawnChances, redSpawnChance } = this.config;
    // With the default chances, the fourth balloon after a hazard is followed by a draw at 1, so
    // at most four come in between. Past the end of the list the chance is 1 as well.
    if (random.real() <= (hazardSpawnChances[this.numBalloonsSinceHazard] ?? 1)) {
      this.numBalloonsSinceHazard = 0;
      return BalloonType.HAZARD;
    }
    // A share of the balloons that are no hazards; without red ones, no second number is drawn.
    this.numBalloonsSinceHazard++;
    return this.difficultyConfig.hasRed && random.real() <= redSpawnChance ? BalloonType.RED : BalloonType.ORANGE;
  }
}
