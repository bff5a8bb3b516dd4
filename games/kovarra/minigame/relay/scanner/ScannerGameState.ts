/*
 * Runs a timing game in rounds, from play, which loops until the calibration score reaches 1 or
 * the game has ended. A round picks the next planet and shows the markers on it. It then sweeps
 * the upright line and, after a press, the level one. The distance between the crossing and the
 * planet becomes a score that is added to the bar. create has to build the planets, lines, marker
 * and panel first, because the round's animations move and fade those same objects instead of
 * making new ones. The waits for tweens and presses also take the state's shutdown signal.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { shuffle } from 'corvail-common/util/CollectionUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound, tabletFit } from 'corvail-common/util/ScaleUtil';
import { Easing, type EasingFunction } from 'engine/Easing';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { PlanetView } from 'games/kovarra/component/map/PlanetView';
import { SimpleProgressBar } from 'games/kovarra/component/ProgressBar';
import { Game } from 'games/kovarra/Game';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { introOf } from 'games/kovarra/minigame/relay/introOf';
import { RelayGameState } from 'games/kovarra/minigame/relay/RelayGameState';
import { ScannerLine } from 'games/kovarra/minigame/relay/scanner/ScannerLine';
import { SpecialPlanetEnum } from 'games/kovarra/model/PlanetStruct';
import { playThrough } from 'corvail-common/state/sequence';

/**
 * Keys mapped to paths under assets without their extension. The first generated group puts
 * "scanner-" before both key and file name, so "overlay" is loaded as scanner-overlay, while the
 * common pictures keep their bare name as key. preload and unloadAssets both walk this table, so
 * an entry added here is loaded and removed without further changes.
 */
const IMAGES: Readonly<Record<string, string>> = {
  'scanner-background': 'cutscene/galaxy_bg',
  ...Object.fromEntries(
    ['markers', 'radial-marker', 'target-marker', 'overlay', 'line-seeking', 'line-placed', 'line-burst-fx']
      .map((name) => [`scanner-${name}`, `minigame/relay/scanner/scanner-${name}`]),
  ),
  ...Object.fromEntries(
    ['bg-frame-clear', 'frame-header', 'progress-bar-border-simple', 'progress-bar-inner'].map((name) => [name, `common/${name}`]),
  ),
};
/** With the size of their frames. */
const SHEETS: readonly (readonly [key: string, file: string, frame: number])[] = [
  ['planet-base', 'planet-base', 400],
  ['planet-textures', 'planet-textures', 200],
  ...Array.from({ length: 10 }, (_, index) => [`planet-feature-${index}`, `features/feature-${index}`, 200] as const),
];
/** As `createPlanet` takes them. */
const PLANETS: readonly Parameters<ScannerGameState['createPlanet']>[] = [
  [8, 2, 8, 0, 0.3, 0.2],
  [2, 1, 9, 2, 0.7, 0.25],
  [4, 7, 4, 1, 0.65, 0.45],
  [9, 4, 7, 1, 0.3, 0.6],
  [7, 9, 6, 0, 0.3, 0.85],
  [6, 8, 5, 2, 0.66, 0.7],
];
const APPEAR_MS = 350;
const BLEND_MS = 200;

/** A repair of the relay: stop two lines so that they cross on the planet that is marked. */
export class ScannerGameState extends RelayGameState {
  /** A planet's width, in shares of the screen's. */
  static readonly PLANET_SCALES = [0.3, 0.4, 0.5];
  /** Where the lines turn. */
  static readonly X_BOUND_MIN = 0.1;
  static readonly X_BOUND_MAX = 0.9;
  /**
   * The sweep's limits are shares of the width for x and of the height for y. The planets of the
   * table stand between 0.3 and 0.7 across and between 0.2 and 0.85 down, inside these limits, so
   * a line can be stopped right on any of them. A planet placed outside could never be met
   * exactly.
   */
  static readonly Y_BOUND_MIN = 0.1;
  static readonly Y_BOUND_MAX = 0.9;
  /** With its glow. */
  static readonly LINE_THICKNESS_GAME_WIDTH = 0.35;
  static readonly DISTANCE_MIN_GAME_WIDTH = 0.02;
  static readonly DISTANCE_MAX_GAME_WIDTH = 0.75;
  /**
   * Keeps a bad shot from being worth nothing: even the worst round adds 0.1 * 0.5 = 0.05 to the
   * calibration score, so the loop in play always gets nearer to its end.
   */
  static readonly MIN_SCORE_PER_CALIBRATION = 0.1;
  /** How much of the bar a perfect calibration fills. */
  static readonly GLOBAL_PROGRESS_MODIFIER_PER_CALIBRATION = 0.5;

  planets: PlanetView[] = [];
  /** The repair is done at 1. */
  calibrationScore = 0;
  /**
   * Set by play at the start of a round, before the animations that read its place without
   * checking for undefined.
   */
  currentTargetPlanet?: PlanetView;
  /**
   * Counts rounds and is never wrapped itself; play takes the remainder by the number of planets
   * when it looks one up.
   */
  currentTargetPlanetIndex = 0;
  /** Takes the taps, wherever they are. */
  background!: Sprite;
  radialMarker!: Sprite;
  scannerLineVertical!: ScannerLine;
  scannerLineHorizontal!: ScannerLine;
  target!: Sprite;
  targetText!: Text;
  bottomPanel!: Sprite;
  progressBar!: SimpleProgressBar;
  calibrationScoreText!: Text;
  private radialMarkerScale = 1;
  private targetScale = 1;

  static override unloadAssets(game: EngineGame): void {
    for (const key of [...Object.keys(IMAGES), ...SHEETS.map(([sheet]) => sheet)]) game.cache.removeImage(key);
  }

  /**
   * createPlanet appends to the list and play adds to the score, so both must start afresh here.
   * Otherwise a second run on the same instance would keep the earlier planets and begin with a
   * full bar.
   */
  override init(): void {
    super.init();
    this.planets = [];
    this.calibrationScore = 0;
    this.currentTargetPlanet = undefined;
    this.currentTargetPlanetIndex = 0;
  }

  override preload(): void {
    super.preload();
    for (const [key, file, size] of SHEETS) this.load.sheet(key, `assets/map/${file}.png`, size, size);
    for (const [key, file] of Object.entries(IMAGES)) this.load.image(key, `assets/${file}.png`);
  }

  /**
   * Objects are added from back to front: planets over the turning marker, then overlay, lines and
   * target, and last the frame and the panel with the score label.
   */
  override create(): void {
    const { width } = this.game;
    this.background = addFullScreen(this, 'scanner-background');
    this.background.inputEnabled = true;
    this.radialMarker = this.addMarker('scanner-radial-marker', width * 1.25);
    // The fitted scale depends on the picture's size, so it is kept as the unit for the later
    // animations, which work in multiples of it.
    this.radialMarkerScale = this.radialMarker.scale.x;
    // One turn takes 7.5 seconds and goes on through all rounds. The round animations change the
    // marker's place, scale and alpha but not its angle, and they stop running tweens on the
    // target alone.
    this.tweens.to(this.radialMarker, { angle: 360 }, { duration: 7500, repeat: Infinity });
    for (const planet of PLANETS) this.createPlanet(...planet);
    // Shuffled after the planets have been added, so chance decides the order in which they become
    // targets while their layering stays that of the table.
    shuffle(this.planets);
    addFullScreen(this, 'scanner-overlay');
    addFullScreen(this, 'scanner-markers');
    this.createLines();
    this.target = this.addMarker('scanner-target-marker', width * 0.35);
    this.targetScale = this.target.scale.x;
    this.targetText = this.addLabel(LocalizationManager.Instance.text('relay.scanner_target'), Game.FONT_SIZE_MEDIUM);
    addFullScreen(this, 'bg-frame-clear');
    this.createProgressPanel();
    this.introText = introOf('scanner');
    super.create();
  }

  /**
   * The size id is an index into PLANET_SCALES and the last two values are shares of the screen.
   * The first table row, on a screen 1000 wide and 2000 high, gives a planet at 300, 400 that is
   * 0.3 * 1000 = 300 wide, before the tablet factor.
   */
  createPlanet(tintId: number, textureId: number, featureId: number, sizeId: number, widthProportion: number, heightProportion: number): void {
    const { game } = this;
    const look = { tint: tintId, texture: textureId, feature: featureId, specialId: SpecialPlanetEnum.NONE };
    const planet = this.add.existing(new PlanetView(game, look));
    planet.x = game.width * widthProportion;
    planet.y = game.height * heightProportion;
    planet.hidden = false;
    scaleToSingleBound(planet, game.width * ScannerGameState.PLANET_SCALES[sizeId] * tabletFit(game));
    // The planets lie over the background, which is what stopSweep listens to, so they must not
    // take the press themselves.
    planet.ignoresInput = true;
    this.planets.push(planet);
  }

  override beginGame(): void {
    super.beginGame();
    playThrough(this.play());
  }

  /** From 0.1 to 1. */
  getCalibrationScore(distance: number): number {
    // Falls in a straight line with the distance, measured against 0.75 - 0.02 = 0.73 of the
    // screen's width. On a width of 1000 a miss by 146 gives 1 - 146 / 730 = 0.8, and from 657 on
    // the lower limit of 0.1 holds. A distance of 0 gives exactly 1.
    const { DISTANCE_MIN_GAME_WIDTH: min, DISTANCE_MAX_GAME_WIDTH: max, MIN_SCORE_PER_CALIBRATION: lowest } = ScannerGameState;
    return Math.max(lowest, 1 - distance / ((max - min) * this.game.width));
  }

  /**
   * Expects a percentage, not a share. The number appears on the planet, swells and shrinks back,
   * then flies to the progress bar.
   */
  async showScore(percent: number): Promise<void> {
    const { calibrationScoreText: text, progressBar, tweens } = this;
    const { x, y } = this.currentTargetPlanet!;
    text.text = `${Math.round(percent)}%`;
    text.x = x;
    text.y = y;
    // Not awaited: the label just has to get out of the way of the number that appears near it.
    tweens.to(this.targetText, { alpha: 0 }, { duration: BLEND_MS });
    await Promise.all([
      this.over(text, { alpha: 1 }, BLEND_MS),
      PromiseUtil.tween2(tweens.to(text, { scale: 2 }, { duration: 350, easing: Easing.Sine.InOut, yoyo: true }), this.shutdownSignal),
    ]);
    // Starts together with the flight below but waits 300 ms, so the number fades as it arrives.
    // The fade ends at 500 ms, about 150 ms after this method has finished, and leaves the label
    // unseen for the next round.
    tweens.to(text, { alpha: 0 }, { duration: BLEND_MS, delay: 300 });
    await this.over(text, { x: progressBar.centerX, y: progressBar.centerY }, 350, Easing.Sine.InOut);
  }

  /**
   * The target shrinks from three times its size while the radial marker grows from 0.6 of its
   * own, so both close in on the planet together.
   */
  async playNewTargetAnimation(): Promise<void> {
    const { target, targetScale, targetText, radialMarker, radialMarkerScale, bottomPanel, tweens } = this;
    const { x, y } = this.currentTargetPlanet!;
    const { height } = this.game;
    for (const marker of [radialMarker, target]) {
      marker.x = x;
      marker.y = y;
    }
    targetText.x = x;
    // The lowest planet's would lie behind the progress bar.
    targetText.y = Math.min(y + height * 0.1, height - bottomPanel.height - targetText.height / 2);
    target.scale.set(targetScale * 3);
    radialMarker.scale.set(radialMarkerScale * 0.6);
    this.sound.play('new_target');
    // The pulse has autoStart off and is chained, so it begins when the shrinking ends. It repeats
    // for ever and is therefore left out of the awaited tweens below, which would otherwise never
    // finish.
    tweens.to(target, { scale: targetScale }, { duration: APPEAR_MS, easing: Easing.Cubic.Out })
      .chain(tweens.to(target, { scale: targetScale * 1.5 }, { duration: 500, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity, autoStart: false }));
    await Promise.all([
      this.over(radialMarker, { scale: radialMarkerScale }, APPEAR_MS, Easing.Cubic.Out),
      ...[radialMarker, target, targetText].map((part) => this.over(part, { alpha: 1 }, APPEAR_MS)),
    ]);
  }

  async playTargetCalibratedAnimation(): Promise<void> {
    const { target, radialMarker, scannerLineHorizontal, scannerLineVertical } = this;
    // The endless pulse also drives the target's scale and would work against the growth that
    // follows, so it has to stop first.
    this.tweens.stopAllOf(target);
    await Promise.all([
      this.over(target, { scale: this.targetScale * 3 }, APPEAR_MS, Easing.Cubic.In),
      ...[target, radialMarker, scannerLineHorizontal, scannerLineVertical].map((part) => this.over(part, { alpha: 0 }, APPEAR_MS)),
    ]);
  }

  /** Gives the place where the player stopped the upright line. */
  async getHorizontalCalibration(): Promise<number> {
    const { X_BOUND_MIN, X_BOUND_MAX } = ScannerGameState;
    await this.stopSweep(this.scannerLineVertical, 'x', this.game.width, [X_BOUND_MIN, X_BOUND_MAX], 1000);
    return this.scannerLineVertical.x;
  }

  /**
   * Gives the height at which the player stopped the level line. Its sweep takes 1500 ms one way,
   * against 1000 ms for the upright line.
   */
  async getVerticalCalibration(): Promise<number> {
    const { Y_BOUND_MIN, Y_BOUND_MAX } = ScannerGameState;
    await this.stopSweep(this.scannerLineHorizontal, 'y', this.game.height, [Y_BOUND_MIN, Y_BOUND_MAX], 1500);
    return this.scannerLineHorizontal.y;
  }

  /**
   * When the last score clears isGamePlaying, that flag no longer tells a win from time running
   * out. The check after the animations therefore looks at isScorePosted. Two perfect rounds of
   * 0.5 are enough to win, and the sum may pass 1, for example 0.45 + 0.4 + 0.4 = 1.25.
   */
  private async play(): Promise<void> {
    while (this.calibrationScore < 1) {
      // Raised before use, so the first target is the planet at index 1 and the one at index 0
      // comes sixth. Within six rounds in a row no planet is asked for twice.
      this.currentTargetPlanetIndex += 1;
      const planet = (this.currentTargetPlanet = this.planets[this.currentTargetPlanetIndex % this.planets.length]);
      await this.playNewTargetAnimation();
      const x = await this.getHorizontalCalibration();
      this.sound.play('target_1');
      const y = await this.getVerticalCalibration();
      this.sound.play('target_2');
      const score = this.getCalibrationScore(Math.hypot(x - planet.x, y - planet.y));
      this.calibrationScore += score * ScannerGameState.GLOBAL_PROGRESS_MODIFIER_PER_CALIBRATION;
      // The time stands still while the last score is shown.
      if (this.calibrationScore >= 1) this.isGamePlaying = false;
      await this.showScore(score * 100);
      this.tweens.to(this.progressBar, { progress: this.calibrationScore }, { duration: BLEND_MS });
      this.sound.play('bar_charge');
      await this.playTargetCalibratedAnimation();
      // The time ran out meanwhile.
      if (this.isScorePosted) return;
    }
    this.onGameOver(true);
  }

  /**
   * Puts the line at its lower limit and lets it swing to the upper one and back until the
   * background is pressed. The line stays where the press caught it, and the callers read the
   * result from its position. On a width of 1000 the upright line travels between 100 and 900.
   */
  private async stopSweep(line: ScannerLine, axis: 'x' | 'y', length: number, [min, max]: readonly [number, number], duration: number): Promise<void> {
    line.setPlaced(false);
    line[axis] = length * min;
    const appearance = this.tweens.to(line, { alpha: 1 }, { duration: BLEND_MS });
    const goal = axis === 'x' ? { x: length * max } : { y: length * max };
    const sweep = this.tweens.to(line, goal, { duration, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    await PromiseUtil.signal(this.background.events.onPress, this.shutdownSignal);
    sweep.stop();
    appearance.stop();
    // A press may come within the 200 ms of fading in, which would leave the line half transparent
    // once that tween is stopped.
    line.alpha = 1;
    line.setPlaced(true);
  }

  private over(target: Sprite | Text | ScannerLine, values: { x?: number; y?: number; alpha?: number; scale?: number }, duration: number, easing?: EasingFunction): Promise<void> {
    return PromiseUtil.tween2(this.tweens.to(target, values, { duration, easing }), this.shutdownSignal);
  }

  /** Unseen yet. */
  private addMarker(key: string, width: number): Sprite {
    const marker = this.add.existing(new Sprite(this.game, 0, 0, key));
    marker.anchor.set(0.5);
    scaleToSingleBound(marker, width);
    marker.alpha = 0;
    return marker;
  }

  private addLabel(words: string, fontSize: number): Text {
    const label = this.add.existing(new Text(this.game, this.game.width / 2, 0, words, { ...Game.DEFAULT_FONT_STYLE, fontSize }));
    label.anchor.set(0.5);
    label.alpha = 0;
    return label;
  }

  private createLines(): void {
    const { width, height } = this.game;
    const { LINE_THICKNESS_GAME_WIDTH, X_BOUND_MIN, Y_BOUND_MIN } = ScannerGameState;
    // Both lines are made upright, with the length as height. The level one gets the screen's
    // width as its length and is laid down by the quarter turn at the end.
    const addLine = (length: number, x: number, y: number): ScannerLine => {
      const line = this.add.existing(new ScannerLine(this.game));
      line.width = width * LINE_THICKNESS_GAME_WIDTH;
      line.height = length;
      line.x = x;
      line.y = y;
      line.alpha = 0;
      return line;
    };
    this.scannerLineVertical = addLine(height, width * X_BOUND_MIN, height / 2);
    this.scannerLineHorizontal = addLine(width, width / 2, height * Y_BOUND_MIN);
    this.scannerLineHorizontal.angle = 90;
  }

  private createProgressPanel(): void {
    const { game } = this;
    const { width, height } = game;
    this.bottomPanel = this.add.existing(new Sprite(game, width / 2, height, 'frame-header'));
    this.bottomPanel.anchor.set(0.5, 0);
    scaleToSingleBound(this.bottomPanel, width * 0.85);
    // The anchor is the middle of the picture's top edge and sits on the screen's bottom edge, so
    // unturned the panel would hang below the screen. Half a turn swings it up into view.
    this.bottomPanel.angle = 180;
    this.progressBar = this.add.existing(new SimpleProgressBar(game, 0, 0x000000, 1));
    this.progressBar.centerX = width / 2;
    this.progressBar.bottom = height;
    this.calibrationScoreText = this.addLabel('100%', Game.FONT_SIZE_MEDIUM);
  }
}
