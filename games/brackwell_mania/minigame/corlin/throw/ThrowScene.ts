/*
 * Lays out and draws the view from the train, and turns a cell of the ground into screen points.
 * createScenery measures the screen, sets the sizes that the class shares, and adds the picture
 * from the sky up to the horse; createForeground later adds what covers the horse.
 * difficultyConfig must be settled before createScenery, and getLocationBounds needs the sizes set
 * there. What is added later is drawn on top, so the order of calls is the depth of the picture.
 */
import { shake } from 'corvail-common/extension/Easing';
import { Sprite } from 'engine/display/Sprite';
import { TileSprite } from 'engine/display/TileSprite';
import type { PointLike } from 'engine/geometry';
import { Cactus } from 'games/brackwell_mania/minigame/corlin/throw/Cactus';
import type { Location } from 'games/brackwell_mania/minigame/corlin/throw/Location';
import { ThrowDifficultyConfig } from 'games/brackwell_mania/minigame/corlin/throw/ThrowDifficultyConfig';
import { Trotto } from 'games/brackwell_mania/minigame/corlin/throw/Trotto';
import { GameBaseState } from 'games/brackwell_mania/state/GameBaseState';

/** What the party sees from the roof of the running train: lanes of cells on the ground, and the horse in one of them. */
export abstract class ThrowScene extends GameBaseState {
  difficultyConfig = new ThrowDifficultyConfig();
  horizonLineHeight = 0;
  uiAreaHeight = 0;
  horizontalPadding = 0;
  gameAreaHeight = 0;
  gameAreaWidth = 0;
  laneHeight = 0;
  trotto!: Trotto;
  carriageRoof!: Sprite;

  /** The ends of a cell, on its lane's line. */
  getLocationBounds(location: Location): { left: PointLike; right: PointLike } {
    const { numberOfLanes } = this.difficultyConfig;
    // On a 1080 by 1920 screen with five lanes, lane 2 has four cells of 216, so its cell 1 runs
    // from x 324 to 540 at y 1159.68. Lane 4 has two cells of 432.
    const cellWidth = this.gameAreaWidth / location.getValidPositionsInLane(numberOfLanes);
    const x = this.horizontalPadding + location.horizontalPos * cellWidth;
    const y = this.horizonLineHeight + location.lane * this.laneHeight;
    return { left: { x, y }, right: { x: x + cellWidth, y } };
  }

  /** Up to the horse. */
  protected createScenery(): void {
    const { game } = this;
    const { width, height } = game;
    this.horizonLineHeight = height * 0.42;
    this.uiAreaHeight = height * 0.12;
    this.horizontalPadding = width * 0.1;
    this.gameAreaHeight = height - this.horizonLineHeight - this.uiAreaHeight;
    this.gameAreaWidth = width - 2 * this.horizontalPadding;
    // Lane 0 lies on the horizon itself, so the nearest lane's line ends up one laneHeight above
    // the area kept for the roof.
    this.laneHeight = this.gameAreaHeight / this.difficultyConfig.numberOfLanes;

    const edge = width * 0.05;
    const sky = this.add.existing(new TileSprite(game, -edge, -edge, width + 2 * edge, height + 2 * edge, 'throw-tiling-bg'));
    sky.tileScale.set(sky.width / sky.tileWidth, sky.height / sky.tileHeight);
    sky.inputEnabled = true;
    const speed = width * 0.1;
    this.addStrip('clouds', 0.42, speed * 0.5).bottom = height * 0.175;
    this.addStrip('bg-detail', 0.075, speed).bottom = this.horizonLineHeight;
    this.addStrip('lasso-floor-tiling', 0.58, speed * 1.5).top = this.horizonLineHeight;

    // From far to near: a bigger cactus crosses in less time, stands lower and is drawn over the
    // smaller ones.
    for (const [crossingMs, size, below] of [[2500, 0.05, -0.025], [2200, 0.08, 0], [1800, 0.1, 0.05]]) {
      this.add.existing(new Cactus(game, crossingMs, height * size, this.horizonLineHeight + height * below));
    }
    this.trotto = this.add.existing(new Trotto(game, this.difficultyConfig.numberOfLanes));
    this.trotto.y = height * 0.5;
    this.trotto.left = width;
  }

  /** What passes between the horse and the party, and what they stand on. */
  protected createForeground(): void {
    const { game } = this;
    const { width, height } = game;
    this.add.existing(new Cactus(game, 800, height * 0.3, height * 0.8));
    const roof = (this.carriageRoof = this.add.existing(new Sprite(game, 0, 0, 'carriage-roof')));
    roof.width = width;
    roof.height = this.uiAreaHeight;
    // Hangs 1% of the height below the screen, so that the tween's goal, 1% higher, puts the lower
    // edge just on the screen's and leaves no gap.
    roof.bottom = height * 1.01;
    this.tweens.to(roof, { y: roof.y - height * 0.01 }, { duration: 200, easing: shake(0.1, 0.1), repeat: Infinity });
  }

  private addStrip(key: string, heightShare: number, speed: number): TileSprite {
    const { game } = this;
    const strip = this.add.existing(new TileSprite(game, 0, 0, game.width, game.height * heightShare, key));
    const scale = strip.height / strip.tileHeight;
    strip.tileScale.set(scale, scale);
    strip.autoScroll(speed, 0);
    return strip;
  }
}
