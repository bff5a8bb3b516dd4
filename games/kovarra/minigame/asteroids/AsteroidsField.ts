/*
 * Builds the scene of the flight from back to front and keeps the words and figures on it up to
 * date. The constructor puts the parts into one group; callers then reach the ship, the lanes and
 * the layers through the fields, and call the methods to scroll the grid, show the score or flash
 * the loss of the shield. The score is read from the ship, and shieldAlreadyFlickered holds from
 * the flash until resetShieldStatus.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToCover } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { AsteroidsShip } from 'games/kovarra/minigame/asteroids/AsteroidsShip';
import { FuelCellPool } from 'games/kovarra/minigame/asteroids/FuelCellPool';
import { Lane } from 'games/kovarra/minigame/asteroids/Lane';
import { GRID_SCROLL_SPEED, NUM_LANES, SCORE_X_POS, SCORE_Y_POS, SHIP_X_POS, TURN } from 'games/kovarra/minigame/asteroids/layout';

const SCORE_SIZE = 30;
const FLASH = { toggleMs: 250, ms: 1600 };

/** All that is flown through: the sky, the lanes, the ship, and what is said about shields and score. */
export class AsteroidsField {
  /** Holds everything else. */
  readonly scene: Group;
  readonly lanes: readonly Lane[];
  /** The tutorial's light, and what it lets fly in no lane. */
  readonly tutorialLayer: Group;
  readonly itemLayer: Group;
  readonly ship: AsteroidsShip;
  readonly fuelCellPool: FuelCellPool;
  /** The flash has run in this turn. */
  shieldAlreadyFlickered = false;
  private readonly grid: TileSprite;
  private readonly scoreIcon: Sprite;
  private readonly scoreText: Text;
  private readonly shieldStatusText: Text;

  /** Adds itself to the running screen. */
  constructor(private readonly game: EngineGame, tint: number, private readonly shutdownSignal: ShutdownSignal) {
    const { width, height } = game;
    const scene = (this.scene = game.add.existing(new Group(game, null)));
    this.addSky('asteroids-background');
    this.grid = scene.add(new TileSprite(game, 0, 0, width, height, 'asteroids-grid'));
    this.addSky('asteroids-overlay');
    // Each lane gets its own y: three lanes on a height of 1920 would start at 0, 640 and 1280.
    this.lanes = Array.from({ length: NUM_LANES }, (_, index) => scene.add(new Lane(game, (index * height) / NUM_LANES)));

    this.scoreIcon = this.addTurned(new Sprite(game, width * SCORE_X_POS, height * SCORE_Y_POS, 'asteroids-pickup'));
    scaleToBounds(this.scoreIcon, width * 0.2, height * 0.2);
    this.scoreText = this.addTurned(new Text(game, width * 0.07, height * 0.87, '', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: TextUtil.getFontSize(width, SCORE_SIZE), strokeThickness: width * 0.01,
    }));
    // Replaces the centre anchor that addTurned set, so the text grows from its start: x9 and x10
    // begin at the same place.
    this.scoreText.anchor.set(0, 0);
    this.hideScore();

    this.tutorialLayer = scene.add(new Group(game, null));
    this.itemLayer = scene.add(new Group(game, null));

    this.addTurned(new Sprite(game, width * 0.05, height / 2, 'asteroids-topui'));
    this.shieldStatusText = this.addTurned(new Text(game, width * 0.05, height / 2, '', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: width * 0.01, wrapWidth: width * 0.8, align: 'center',
    }));
    this.resetShieldStatus();

    this.ship = scene.add(new AsteroidsShip(game, tint, shutdownSignal));
    this.fuelCellPool = scene.add(new FuelCellPool(game));
  }

  /** The ship's place while it flies. */
  get shipX(): number {
    return this.game.width * SHIP_X_POS;
  }

  scroll(): void {
    // Tied to the width, so the grid crosses screens of different sizes in the same time.
    this.grid.autoScroll(this.game.width * GRID_SCROLL_SPEED, 0);
  }

  stopScroll(): void {
    this.grid.stopScroll();
  }

  hideScore(): void {
    this.scoreIcon.visible = this.scoreText.visible = false;
  }

  refreshScoreText(): void {
    const { score } = this.ship;
    // A score of 0 leaves the visibility as it is; taking both away is up to hideScore.
    if (score > 0) this.scoreIcon.visible = this.scoreText.visible = true;
    this.scoreText.text = `x${score}`;
  }

  /** For a ship with a new shield. */
  resetShieldStatus(): void {
    this.shieldStatusText.text = phrase('asteroids.shield_active');
    // The flash leaves the text red, so the colour has to be set back together with the words.
    this.shieldStatusText.fill = Game.DEFAULT_FONT_COLOUR;
    this.shieldAlreadyFlickered = false;
  }

  /** Says that the shield is gone. */
  async flashShieldDownText(): Promise<void> {
    const { game, shieldStatusText, shutdownSignal } = this;
    // Set before the wait, so it already holds while the flash runs.
    this.shieldAlreadyFlickered = true;
    shieldStatusText.text = phrase('asteroids.shield_down');
    shieldStatusText.fill = Game.FONT_COLOUR_RED;
    const flicker = game.time.repeat(FLASH.toggleMs, () => this.flickShieldStatusText());
    await PromiseUtil.time(game, FLASH.ms, shutdownSignal);
    flicker.remove();
    // The flicker may have stopped on a hidden phase.
    shieldStatusText.visible = true;
  }

  private flickShieldStatusText(): void {
    this.shieldStatusText.visible = !this.shieldStatusText.visible;
  }

  /** Drawn for the lying phone, and larger than squarer screens. */
  private addSky(key: string): void {
    const { width, height } = this.game;
    // The picture is turned, so its own width runs along the screen's height: on 1080 by 1920 it
    // has to cover 1920 by 1080.
    scaleToCover(this.addTurned(new Sprite(this.game, width / 2, height / 2, key)), height, width);
  }

  /**
   * Hands the object back with its own type. A caller that wants another anchor has to set it
   * afterwards, or it is overwritten here.
   */
  private addTurned<T extends Sprite | Text>(object: T): T {
    object.anchor.set(0.5);
    object.angle = TURN;
    return this.scene.add(object);
  }
}

/**
 * Stands below the class that uses it; the calls come only once a field is built, after the module
 * has been evaluated.
 */
const phrase = (key: string): string => LocalizationManager.Instance.text(key).toUpperCase();
