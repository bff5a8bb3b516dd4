/*
 * Plays a guided round before the first turn: an asteroid to dodge, then a fuel cell to collect.
 * Each item flies in and stops, a beam marks its lane, and a prompt waits for the steering signal
 * before the ship moves. The steering object carries the shared state: which action is awaited,
 * which stage it is and which way the pilot went. That last choice decides where the fuel cell
 * comes. Prompts show a phone and arrows for motion or blinking fingerprints for touch, and can
 * change over while they wait.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import type { ShutdownSignal } from 'games/kovarra/component/ShutdownSignal';
import { Game } from 'games/kovarra/Game';
import { Asteroid } from 'games/kovarra/minigame/asteroids/Asteroid';
import type { AsteroidsField } from 'games/kovarra/minigame/asteroids/AsteroidsField';
import { FuelCell } from 'games/kovarra/minigame/asteroids/FuelCell';
import type { HeadsUpPanel } from 'games/kovarra/minigame/asteroids/HeadsUpPanel';
import { ItemSpawner } from 'games/kovarra/minigame/asteroids/ItemSpawner';
import type { LaneObject } from 'games/kovarra/minigame/asteroids/LaneObject';
import { TURN } from 'games/kovarra/minigame/asteroids/layout';
import { type Steering, TutorialAction } from 'games/kovarra/minigame/asteroids/Steering';

const APPROACH_MS = 1400;
const FADE_MS = 500;
/**
 * There and back, so the beam takes 800 ms in all.
 */
const BEAM = { duration: 400, yoyo: true };
const PHONE_PULSE = { duration: 800, yoyo: true, repeat: Infinity };
/** In shares of the screen's height: where an arrow's middle is, and how long it may be to stay on squarer screens. */
const ARROW = { right: 0.15, left: 0.85, longest: 0.28 };
/** How far before the ship's middle the prompt stands, in shares of the screen's height: just off its shield. */
const PROMPT_DISTANCE = 0.084;
/** On the wall clock. */
const BLINK_MS = { dodge: 500, collect: 350 };
/**
 * Long enough for six changes at the dodge rhythm of 500 ms.
 */
const HINT_MS = 3000;

/** The first asteroid and the first fuel cell of a party, which wait until the pilot has found out how to steer. */
export class AsteroidsTutorial {
  private readonly tutorialText: Text;
  private readonly fingerprintTop: Sprite;
  private readonly fingerprintBottom: Sprite;
  private readonly phoneIcon: Sprite;
  private readonly arrowRight: Sprite;
  private readonly arrowLeft: Sprite;
  /**
   * A browser interval runs on after the game's screen is gone, so it is cleared at shutdown as
   * well as by stopBlinking.
   */
  private blinking?: ReturnType<typeof setInterval>;
  /**
   * True while the heads-up reminder is out. It lets hideReminder be called from two places and
   * still act once.
   */
  private hasReminder = false;

  constructor(
    private readonly game: EngineGame,
    private readonly field: AsteroidsField,
    private readonly steering: Steering,
    private readonly headsUpPanel: HeadsUpPanel | undefined,
    private readonly shutdownSignal: ShutdownSignal,
  ) {
    const { add, height, width } = game;
    this.phoneIcon = this.addPicture('asteroids-tutorial-phone-icon', 0.5, width * 0.7);
    this.phoneIcon.animations.add('tilt', [0, 1, 0, 2], 2, true);
    this.phoneIcon.animations.add('right', [1, 2], 2, true);
    this.phoneIcon.animations.add('left', [2, 1], 2, true);
    // A screen of 400 by 900 gives 180, from its width; one of 800 by 1000 would give 360 and is
    // held to 280 by its height.
    const arrowLength = Math.min(width * 0.45, height * ARROW.longest);
    this.arrowRight = this.addPicture('asteroids-tutorial-arrow', ARROW.right, arrowLength);
    this.arrowLeft = this.addPicture('asteroids-tutorial-arrow', ARROW.left, arrowLength);
    // Mirrors the same picture. Multiplying keeps the scale that addPicture has worked out.
    this.arrowLeft.scale.x *= -1;

    this.fingerprintTop = this.addFingerprint(0.05);
    // Turned over for the player at the upper end. As the anchor is at the picture's foot, it also
    // reaches down into the screen instead of out over the edge.
    this.fingerprintTop.scale.y *= -1;
    this.fingerprintBottom = this.addFingerprint(0.95);

    this.tutorialText = add.existing(new Text(game, 0, height / 2, '', {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_LARGE, strokeThickness: width * 0.01,
    }));
    this.tutorialText.anchor.set(0.5, 1);
    this.tutorialText.angle = TURN;
    this.tutorialText.visible = false;
    // The handle is read when the signal comes, so it clears the interval that runs then.
    shutdownSignal?.addOnce(() => clearInterval(this.blinking));
  }

  /**
   * Dodge must come before collect, which takes its lane from the way the ship went. The caller
   * waits for the whole of it before spawning starts.
   */
  async playTutorial(): Promise<void> {
    const { field, headsUpPanel, steering } = this;
    field.hideScore();
    steering.isFuelCellStage = false;
    if (headsUpPanel && !steering.isByTouch) {
      this.hasReminder = true;
      await headsUpPanel.showReminder(field.ship);
    }
    await field.lanes[1].showWarning(ItemSpawner.MAX_WARNING_TIME_MS);
    await this.dodge();
    await this.collect();
    // The approach of the fuel cell has stopped the scrolling, so it has to be set going again
    // before play.
    field.scroll();
    await this.hideReminder();
  }

  /** The phone has stopped telling how it is held: a prompt that waits shows where to press instead. */
  useTouch(): void {
    // Not waited for, and a failure is swallowed, so that the prompt below is changed at once.
    void this.hideReminder().catch(() => {});
    // If no prompt waits, nothing needs changing: the next one asks steering.isByTouch when it is
    // shown.
    if (this.steering.actionTutorial !== TutorialAction.AWAITING_ACTION) return;
    for (const part of this.phonePrompt) part.visible = false;
    this.showFingerprints();
  }

  /** In the middle of a turn: shows the two ends for a moment. */
  hintAtTouch(): void {
    // Shows both ends whatever stage the tutorial ended in, as either direction may be needed in
    // play.
    this.blink([this.fingerprintBottom, this.fingerprintTop], BLINK_MS.dodge);
    this.game.time.once(HINT_MS, () => this.stopBlinking());
  }

  private async dodge(): Promise<void> {
    const { field, game, shutdownSignal, steering } = this;
    const { centre } = field.lanes[1];
    const asteroid = new Asteroid(game, shutdownSignal);
    // Stops at 35% of the width, so at 350 on a screen 1000 wide.
    await this.approach(asteroid, centre, 0.35);
    await this.displayTutorialBeam(centre);
    this.displayDodgeText();
    await PromiseUtil.signal(steering.tutorialActionSignal, shutdownSignal);
    this.stopBlinking();
    this.phoneIcon.animations.stop();
    // Kept for collect, which sends the fuel cell down the opposite lane and points the pilot that
    // way.
    steering.wentRight = steering.actionTutorial === TutorialAction.RIGHT;
    // Right leads to lane 0, otherwise to lane 2. The move is finished before the asteroid flies
    // on, so the ship has left the middle lane by then.
    await steering.moveShip(steering.wentRight ? 0 : 2);
    await this.fadePrompt();

    field.scroll();
    asteroid.unpauseAnimations();
    // Ends one asteroid's width beyond the right edge, so it is out of sight when destroyed.
    await PromiseUtil.tween2(game.tweens.to(asteroid, { x: game.width + asteroid.width }, { duration: APPROACH_MS }), shutdownSignal);
    asteroid.destroy();
  }

  /** The fuel cell comes down the lane at the other edge. */
  private async collect(): Promise<void> {
    const { field, game, shutdownSignal, steering } = this;
    // A ship that went right is in lane 0, so the cell comes down lane 2, and the other way round.
    const laneIndex = steering.wentRight ? 2 : 0;
    const { centre } = field.lanes[laneIndex];
    const fuelCell = new FuelCell(game, field.fuelCellPool, shutdownSignal);
    await this.approach(fuelCell, centre, 0.6);
    await this.displayTutorialBeam(centre);
    this.displayCollectText();
    await PromiseUtil.signal(steering.tutorialActionSignal, shutdownSignal);
    this.stopBlinking();
    await steering.moveShip(laneIndex);
    // Called directly, because update doesn't check collisions during the tutorial. The cell's
    // position is read while it still exists; the cell then vanishes at once, and the rest of the
    // collision is waited for afterwards.
    const isCounted = fuelCell.collision(field.ship, fuelCell.worldPosition);
    fuelCell.destroy();
    await isCounted;
    await this.fadePrompt();
  }

  /** Flies so far across the screen, and freezes there with everything else. */
  private async approach(item: LaneObject, y: number, x: number): Promise<void> {
    const { field, game, shutdownSignal } = this;
    field.itemLayer.add(item);
    item.visible = true;
    item.centerY = y;
    await PromiseUtil.tween2(game.tweens.to(item, { x: game.width * x }, { duration: APPROACH_MS }), shutdownSignal);
    item.removeAnimations();
    // Stops the background as well, once the item has arrived. Whoever calls this has to start the
    // scrolling again.
    field.stopScroll();
  }

  /** Draws the eye to what has stopped in that lane. */
  private async displayTutorialBeam(y: number): Promise<void> {
    const { field, game, shutdownSignal } = this;
    const beam = field.tutorialLayer.add(new Sprite(game, game.width / 2, y, 'asteroids-tutorial-pause-glow'));
    beam.anchor.set(0.5);
    beam.angle = TURN;
    // The beam is turned, so its height is what stretches along the lane across the screen's
    // width.
    beam.height = game.width;
    beam.alpha = 0;
    await PromiseUtil.tween2(game.tweens.to(beam, { alpha: 1 }, BEAM), shutdownSignal);
    beam.destroy();
  }

  private displayDodgeText(): void {
    this.prompt('asteroids.tutorial_dodge');
    if (this.steering.isByTouch) this.showFingerprints();
    else this.displayPhoneControlsDodge();
  }

  private displayCollectText(): void {
    // Set before the fingerprints are shown, since showFingerprints chooses between one end and
    // both by it.
    this.steering.isFuelCellStage = true;
    this.prompt('asteroids.tutorial_collect');
    if (this.steering.isByTouch) this.showFingerprints();
    else this.displayPhoneControlsCollect();
  }

  private displayPhoneControlsDodge(): void {
    this.showPhone('tilt');
    this.arrowRight.visible = this.arrowLeft.visible = true;
  }

  private displayPhoneControlsCollect(): void {
    // The pilot has to go back past the middle, so the way shown is the opposite of the one taken
    // in the dodge.
    const { wentRight } = this.steering;
    this.showPhone(wentRight ? 'left' : 'right');
    (wentRight ? this.arrowLeft : this.arrowRight).visible = true;
  }

  private get phonePrompt(): readonly Sprite[] {
    return [this.phoneIcon, this.arrowRight, this.arrowLeft];
  }

  private prompt(key: string): void {
    // Marks that a prompt waits, which useTouch relies on. After the signal, dodge reads the
    // pilot's direction from the same field.
    this.steering.actionTutorial = TutorialAction.AWAITING_ACTION;
    this.tutorialText.text = LocalizationManager.Instance.text(key);
    this.tutorialText.x = this.field.ship.x - this.game.height * PROMPT_DISTANCE;
    this.tutorialText.visible = true;
  }

  private showPhone(animation: string): void {
    this.phoneIcon.visible = true;
    this.phoneIcon.play(animation);
    // Repeats without end, so fadePrompt has to stop it.
    this.game.tweens.to(this.phoneIcon, { alpha: 0.1 }, PHONE_PULSE);
  }

  private async fadePrompt(): Promise<void> {
    const { game: { tweens }, phoneIcon, shutdownSignal, tutorialText } = this;
    // The endless pulse has to stop first, or it would work against the fade on the same alpha.
    tweens.stopAllOf(phoneIcon);
    for (const part of this.phonePrompt) tweens.to(part, { alpha: 0 }, { duration: FADE_MS });
    // Waiting for the text is enough, as the pictures fade over the same time.
    await PromiseUtil.tween2(tweens.to(tutorialText, { alpha: 0 }, { duration: FADE_MS }), shutdownSignal);
    phoneIcon.animations.stop();
    for (const part of [...this.phonePrompt, tutorialText]) {
      part.visible = false;
      // Back to full strength while hidden, because the collect prompt uses the same pictures and
      // text after the dodge.
      part.alpha = 1;
    }
  }

  private async hideReminder(): Promise<void> {
    if (!this.hasReminder) return;
    // Cleared before the wait, so a second call made meanwhile returns at once.
    this.hasReminder = false;
    await this.headsUpPanel?.hideReminder(this.field.ship, this.field.shipX);
  }

  /** At either end for the dodge, at the fuel cell's for that. */
  private showFingerprints(): void {
    const { fingerprintBottom, fingerprintTop, steering } = this;
    // The end matches the cell's lane: after a dodge to the right the cell is in lane 2 and the
    // lower print blinks, otherwise the upper one.
    if (steering.isFuelCellStage) this.blink([steering.wentRight ? fingerprintBottom : fingerprintTop], BLINK_MS.collect);
    else this.blink([fingerprintBottom, fingerprintTop], BLINK_MS.dodge);
  }

  /** In turns, the first one first. */
  private blink(fingerprints: readonly Sprite[], ms: number): void {
    // Ends an earlier interval and hides both prints, so two rhythms can't overlap.
    this.stopBlinking();
    fingerprints[0].visible = true;
    this.blinking = setInterval(() => {
      // Each tick flips every print given. Two of them start out different and so alternate, while
      // a single one goes on and off.
      for (const fingerprint of fingerprints) fingerprint.visible = !fingerprint.visible;
    }, ms);
  }

  private stopBlinking(): void {
    // Clearing an interval that was not set or has already been cleared does nothing, so this may
    // be called at any time.
    clearInterval(this.blinking);
    this.fingerprintTop.visible = this.fingerprintBottom.visible = false;
  }

  /** So far down the screen, in shares of its height, and as long. */
  private addPicture(key: string, y: number, length: number): Sprite {
    const { add, height, width } = this.game;
    const picture = add.existing(new Sprite(this.game, width * 0.33, height * y, key));
    picture.anchor.set(0.5);
    picture.angle = TURN;
    scaleToSingleBound(picture, length);
    // Hidden until a prompt needs it; the pictures are made once and used again.
    picture.visible = false;
    return picture;
  }

  private addFingerprint(y: number): Sprite {
    const { add, height, width } = this.game;
    const fingerprint = add.existing(new Sprite(this.game, width / 2, height * y, 'fingerprint'));
    fingerprint.anchor.set(0.5, 1);
    // Fitted into a fifth of the screen's width and height, whichever is tighter.
    scaleToBounds(fingerprint, width * 0.2, height * 0.2);
    fingerprint.visible = false;
    return fingerprint;
  }
}
