/*
 * Accompanies a race whose outcome is already scripted, from the opening of the doors to the
 * placement screen. While the state is created it looks up the scheduled race and the party's
 * ship, stores the scripted result, and lays out a progress bar with a card below it. From then on
 * two clocks run, one fed by the frames and one by the schedule, and a repeating check compares
 * them. When either has run out, the race is marked as completed, the doors close and the
 * placement screen starts.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { TimedEvent } from 'engine/TimedEvent';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { RaceProgressBar } from 'games/kovarra/component/race/RaceProgressBar';
import { raceReportWithPlace } from 'games/kovarra/component/race/raceReport';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import type { RaceShipVisualInfo } from 'games/kovarra/logic/RaceConfig';
import { RaceController } from 'games/kovarra/logic/RaceController';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/**
 * The end of the race is noticed at a check, so the doors may begin to close up to about a quarter
 * of a second late.
 */
const CHECK_INTERVAL_MS = 250;
/** Of the screen's height: below stands a shelf. */
const LOWEST = 0.93;
/** Of 255. Letters that are darker need a light edge against the night. */
const DARK = 64;

/** Accompanies the race that the installation shows: tells the party which of the rockets up there is its own. */
export class InstallationRaceInProgressState extends SpaceBaseState {
  /**
   * Filled in preload. The index is the ship's number, which the picture keys and the card both
   * rely on, so the order must not change in between.
   */
  shipList: RaceShipVisualInfo[] = [];
  /**
   * Set to the full duration in create and lowered by the elapsed time at each update; it may fall
   * below zero between two checks.
   */
  timeUntilTransitionToPostRaceMs = 0;
  private progressBar!: RaceProgressBar;
  private check?: TimedEvent;

  override init(): void {
    this.stateName = StateNames.INSTALLATION_RACE_IN_PROGRESS;
    super.init(true, false);
  }

  override preload(): void {
    super.preload();
    RaceProgressBar.preload(this.load);
    this.shipList = GameController.Instance.raceController.getShipList();
    // Loads a picture for the whole list, because the party's own ship is looked up only in
    // create.
    this.shipList.forEach((_, ship) => this.load.image(`race-thumb-${ship}`, `assets/race/ships/thumb_${ship}.png`));
  }

  override create(): void {
    void super.create();
    const { add, game } = this;
    const { width, height } = game;
    const controller = GameController.Instance;
    const { raceController } = controller;
    const race = raceController.getIdOfScheduledRace();
    const ship = raceController.getShipIdForRace(race, controller.getTotalShipParts());
    this.timeUntilTransitionToPostRaceMs = RaceController.RACE_DURATION_MS;
    // Nothing is played here: the result is taken from the script of this race and stored before
    // the doors open.
    raceController.setRaceResult(raceController.getScriptedResults(race));

    addFullScreen(this, 'background');
    this.progressBar = add.existing(new RaceProgressBar(game));
    this.progressBar.x = width / 2;
    this.progressBar.y = height * 0.03;
    // Needs the bar in its final place, since the card is fitted below its bottom edge.
    this.buildCard(ship);

    this.refreshCountdownTimer();
    this.check = this.time.repeat(CHECK_INTERVAL_MS, () => this.refreshCountdownTimer());
    playThrough(this.open());
  }

  override update(): void {
    super.update();
    this.timeUntilTransitionToPostRaceMs -= this.time.elapsed;
  }

  /** The race up there is also over for a phone that was put away meanwhile. */
  refreshCountdownTimer(): void {
    // Measured from the scheduled start: if the controller gives -5000, the start is five seconds
    // past and the sum is the duration less five seconds.
    const timeLeft = GameController.Instance.raceController.getTimeUntilScheduledRaceMS() + RaceController.RACE_DURATION_MS;
    // The clock that runs out first decides: with 12000 left by the frames and -300 by the
    // schedule the minimum is -300, and the screen moves on.
    if (Math.min(this.timeUntilTransitionToPostRaceMs, timeLeft) <= 0) playThrough(this.transitionToPostRace());
  }

  async transitionToPostRace(): Promise<void> {
    const { raceController, state } = GameController.Instance;
    raceController.raceCompleted();
    // Stopped before the wait for the doors. Another check during it would find the same spent
    // clocks and begin the transition again.
    this.time.remove(this.check);
    await whileOpen(this, this.closeDoors());
    // A race on the phone is counted by its score.
    state.incrementMinigamePlays(StateNames.DEVICE_RACE);
    this.startState(StateNames.POST_RACE_PLACEMENT);
  }

  /**
   * The bar starts and the view is reported only once the doors are open.
   */
  private async open(): Promise<void> {
    await whileOpen(this, this.openDoors());
    this.progressBar.start();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/watch', 'SpaceRaceWatch', raceReportWithPlace());
  }

  /**
   * Stacks five parts in a group. The four texts are measured first, and the picture is scaled
   * into the height that they leave.
   */
  private buildCard(ship: number): void {
    const { add, game } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    const controller = GameController.Instance;
    const colors = controller.raceController.getColors();
    const { bodyColor, trailColor } = this.shipList[ship];
    // The colour is itself a phrase, looked up by its number and put into the sentence before the
    // whole is set in capitals.
    const colored = (key: string, color: number): string => phrases.textWithReplacements(key, { color: phrases.text(`color.${color}`) }).toUpperCase();
    const write = (text: string, style: TextStyle): Text => new Text(game, 0, 0, text, { ...Game.DEFAULT_FONT_STYLE, align: 'center', ...style });
    const [body, trail] = [bodyColor, trailColor].map((color) => ({ fill: `#${colors[color]}`, stroke: edgeOf(colors[color]) }));
    // Counts from one: a party without ship parts races at level 1, one with three parts at level
    // 4.
    const level = String(controller.getTotalShipParts() + 1);
    const picture = new Sprite(game, 0, 0, `race-thumb-${ship}`);
    const parts = [
      write(phrases.text('race.racing_as'), { fontSize: Game.FONT_SIZE_MEDIUM, wrapWidth: width * 0.9 }),
      picture,
      write(colored('race.ship_color', bodyColor), { fontSize: Game.FONT_SIZE_LARGE, ...body }),
      write(colored('race.trail_color', trailColor), { fontSize: Game.FONT_SIZE_LARGE, ...trail }),
      write(phrases.textWithReplacements('race.level_x', { level }), { fontSize: Game.FONT_SIZE_MEDIUM, ...body, strokeThickness: width * 0.01 }),
    ];
    const gap = height * 0.01;
    const top = this.progressBar.bottom + gap;
    // Starts from two gaps, the ones above and below the picture; the loop that places the parts
    // has to use the same two.
    const textHeight = parts.reduce((sum, part) => (part === picture ? sum : sum + part.height), 2 * gap);
    // On a screen 1000 high, with top at 90 and 300 for texts and gaps, 930 - 90 - 300 leaves 540,
    // which is less than the 600 allowed.
    scaleToBounds(picture, width * 0.9, Math.min(height * 0.6, height * LOWEST - top - textHeight));

    const card = add.existing(new Group(game));
    let bottom = 0;
    parts.forEach((part, index) => {
      card.add(part);
      part.centerX = width / 2;
      part.top = bottom + (index === 1 || index === 2 ? gap : 0);
      // The parentheses are needed: a statement that begins with a brace would be read as a block.
      ({ bottom } = part);
    });
    card.centerY = height / 2;
    // Centred on the screen if there is room, otherwise pushed down so that it doesn't cover the
    // bar.
    card.top = Math.max(card.top, top);
  }
}

/** Takes and gives colours as texts, the one without a hash. */
function edgeOf(color: string): string {
  // Reads two hex digits per channel: "ff8000" becomes 255, 128 and 0.
  const [red, green, blue] = [0, 2, 4].map((index) => Number.parseInt(color.slice(index, index + 2), 16));
  // A weighted brightness: "ff8000" gives 76.5 + 76.8 = 153.3 and takes the usual stroke, while
  // "0000ff" gives 25.5, below 64, and takes the font colour as its edge.
  return 0.3 * red + 0.6 * green + 0.1 * blue < DARK ? Game.DEFAULT_FONT_COLOUR : Game.DEFAULT_FONT_STROKE;
}
