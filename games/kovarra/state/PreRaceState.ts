/*
 * Runs a clock down to the race while dialogs tell the party what is coming, then sends it to
 * watch the race at the installation or to fly it on the phone. A dialog sequence in `doUserFlow`
 * and an interval that refreshes the countdown run at the same time. They meet in `readyToRace`,
 * which the sequence sets and the interval reads before it may start the race. Either way ends in
 * `transitionToRaceState`, which stops the interval, shuts the doors and chooses the next screen.
 * The party's answers about where it stands are kept on the shared `GameController`, so they
 * outlive this screen.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Sprite } from 'engine/display/Sprite';
import { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { BasicSpaceButtonDialog } from 'games/kovarra/component/dialog/BasicSpaceButtonDialog';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import { RaceInterruptDialog } from 'games/kovarra/component/race/RaceInterruptDialog';
import { raceReport, raceReportWithPlace } from 'games/kovarra/component/race/raceReport';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RaceState, RaceType } from 'games/kovarra/logic/RaceController';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

/** Where there is no installation to wait for. */
const COUNTDOWN_MS = 10_000;
/** The doors need their time to close. A phone that was put away meanwhile comes too late to look up. */
const LATEST_LOOK_UP_MS = -5000;
const COUNTDOWN_SIZE = 200;
/**
 * Texture keys with their files, without the `assets/` folder and the extension: `race-roof` comes
 * from `assets/race/dialogs/tvq_roof.png`. The screen and its dialogs ask for pictures by key, so
 * a key renamed here must be renamed there too.
 */
const IMAGES: Readonly<Record<string, string>> = {
  'prerace-lightbeam': 'common/lightbeam',
  'prerace-circle-design': 'hub/circle_design',
  'prerace-circle-design-red': 'race/circle_design_red',
  'prerace-zephrane-glow': 'outro/zephrane_glow',
  'race-roof': 'race/dialogs/tvq_roof',
  'border-red': 'race/borderflash_red',
  'prerace-room-distant': 'race/dialogs/tvq_room_distant',
  'prerace-room-ceiling': 'race/dialogs/tvq_room_ceiling',
};

/**
 * Counts down to the race, and tells the party what is about to happen. A party near the installation is asked whether
 * it can see it: then it watches the race there, and otherwise flies it on the phone.
 */
export class PreRaceState extends SpaceBaseState {
  /**
   * Also the step by which the phone's own countdown goes down, so the interval and the
   * subtraction have to share it.
   */
  static readonly COUNTDOWN_REFRESH_RATE_MS = 1000;
  /**
   * Compared in whole seconds, rounded up: with 2000 ms left the race may start, while 2001 ms
   * still counts as 3 seconds and waits for the next tick.
   */
  static readonly MIN_TIME_BEFORE_RACE_MS = 2000;

  /**
   * Goes below zero when a dialog stays open past the end; only the number on the screen stops at
   * 0.
   */
  timeUntilRaceMs = 0;
  /** From now on the countdown may start the race. */
  readyToRace = false;
  /** The race is that of the installation's clock. */
  private isNearInstallation = false;
  /**
   * A browser timer knows nothing of the screen's life, so both the way to the race and the
   * shutdown clear it.
   */
  private countdownTimer?: ReturnType<typeof setInterval>;
  /**
   * This and the next three are set by `buildScreen`, so they are missing when `create` turns back
   * to the hub.
   */
  private title!: Text;
  private beam!: Sprite;
  private countdown!: Text;
  private installationText!: Text;

  /** `race`, from 1 on, comes in a few seconds: for opening this screen by itself. All others come once a race has begun. */
  override init(race?: unknown): void {
    this.stateName = StateNames.PRE_RACE;
    // Doors shut at once and no fade: the screen takes over from the doors that the last one
    // closed.
    super.init(true, false);
    const { raceController } = GameController.Instance;
    if (typeof race === 'number') {
      // Ids start at 0, so `race` 1 schedules id 0. The flow is begun as well, because `create`
      // stays here only when one has started.
      raceController.scheduleRace({ id: race - 1, time: Date.now() + COUNTDOWN_MS, type: RaceType.BSHOW });
      raceController.beginRaceFlow();
    }
    // Settled once for the visit. A beacon found or lost later doesn't change which clock is used.
    this.isNearInstallation = raceController.inInRangeOfInstallationBeacon();
    this.timeUntilRaceMs = this.isNearInstallation ? raceController.getTimeUntilScheduledRaceMS() : COUNTDOWN_MS;
    this.readyToRace = false;
    raceController.isOpenToInstallation = this.isNearInstallation;
    // Covers the ways out that don't pass `transitionToRaceState`, such as the return to the hub.
    // The interval is still undefined then, and clearing it does nothing.
    this.shutdownSignal.addOnce(() => {
      raceController.isOpenToInstallation = false;
      clearInterval(this.countdownTimer);
    });
  }

  override preload(): void {
    super.preload();
    for (const key of ['countdownbeep1', 'countdownbeep2']) SoundUtil.loadSound(this.load, key, `assets/sound/race/${key}`);
    for (const [key, file] of Object.entries(IMAGES)) this.load.image(key, `assets/${file}.png`);
    for (const key of ['mission-reward-window', 'ship-part-icon']) this.load.image(key, `assets/hub/${key}.png`);
  }

  override create(): void {
    void super.create();
    // Without a race under way there is nothing to count down to. The return comes before anything
    // is built or the interval starts.
    if (GameController.Instance.raceController.getRaceState() !== RaceState.RACE_FLOW_STARTED) {
      this.startState(StateNames.HUB);
      return;
    }
    this.buildScreen();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/racestarting', 'SpaceRaceStarting', raceReport());
    playThrough(this.doUserFlow());
  }

  async doUserFlow(): Promise<void> {
    const controller = GameController.Instance;
    // Kept in a variable because the dialog that depends on it comes only after the game has been
    // finished and the doors have begun to open.
    const hasInterruptedGame = controller.isInGame;
    if (hasInterruptedGame) controller.finishGame();
    // Fills in the number before the first tick. On the phone's clock this call already takes a
    // second off: 10000 becomes 9000 and the screen shows 9. Seven ticks later 2000 is reached,
    // and the race starts if the party is ready.
    this.refreshCountdownTimer();
    // On the page's clock: the race doesn't wait for a phone that is put away.
    this.countdownTimer = setInterval(() => this.refreshCountdownTimer(), PreRaceState.COUNTDOWN_REFRESH_RATE_MS);
    await PromiseUtil.time(this.game, 350, this.shutdownSignal);
    // Not awaited, so a dialog may come up while the doors are still sliding.
    void this.openDoors();
    if (hasInterruptedGame) await this.showGameInterruptDialog();

    if (!this.isNearInstallation) {
      // The clock runs on behind this dialog. If it is read for longer than the countdown lasts,
      // the number stays at 0 and the first tick after it closes starts the race.
      await this.showRaceGuestsDialog();
      this.readyToRace = true;
      return;
    }
    await this.showRoofWayFind();
    // A party that doesn't see the installation needn't wait for its clock. `readyToRace` stays
    // false here, so the interval can't start the same race a second time.
    if (!controller.isInRangeOfInstallationPlayerConfirmed) {
      await this.showRaceGuestsDialog();
      await this.transitionToRaceState();
      return;
    }
    // Set before the dialogs, so that an unread one can't make the party miss the race at the
    // installation.
    this.readyToRace = true;
    await this.showPreInstallationDialogs();
  }

  refreshCountdownTimer(): void {
    if (this.isNearInstallation) this.timeUntilRaceMs = GameController.Instance.raceController.getTimeUntilScheduledRaceMS();
    else this.timeUntilRaceMs -= PreRaceState.COUNTDOWN_REFRESH_RATE_MS;
    // Checked at each tick, since the installation may announce its race while the countdown is
    // running.
    this.installationText.visible = this.readyToRace && GameController.Instance.raceController.isRoofRaceScheduled();
    const time = Math.max(0, this.secondsUntilRace);
    this.countdown.text = LocalizationManager.Instance.textWithReplacements('race.launch_countdown', { time: String(time) }).toUpperCase();
    const isStarting = this.readyToRace && this.secondsUntilRace <= PreRaceState.MIN_TIME_BEFORE_RACE_MS / 1000;
    this.sound.play(isStarting ? 'countdownbeep2' : 'countdownbeep1');
    if (isStarting) playThrough(this.transitionToRaceState());
  }

  /** Over a red light that swells and fades. */
  async showGameInterruptDialog(): Promise<void> {
    const { add, game, shutdownSignal, tweens } = this;
    // They would look out from behind the dialog, which has no shade.
    for (const part of [this.title, this.beam]) part.visible = false;
    const border = addFullScreen(this, 'border-red');
    tweens.to(border, { alpha: 0 }, { duration: 250, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    const dialog = add.existing(new RaceInterruptDialog(game, shutdownSignal));
    void dialog.show();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/interruption', 'SpaceRaceInterruption', raceReport());
    // The red light goes on until the button is pressed and the dialog has gone; only then do the
    // title and the beam come back.
    await PromiseUtil.signal(dialog.onButtonClickedSignal, shutdownSignal);
    await whileOpen(this, dialog.hide(true));
    border.destroy();
    for (const part of [this.title, this.beam]) part.visible = true;
  }

  /** Asks once in a run whether the party stands below the ceiling window, and until then where it is. */
  async showRoofWayFind(): Promise<void> {
    const controller = GameController.Instance;
    if (!this.isNearInstallation || controller.isInRangeOfInstallationPlayerConfirmed) return;
    if (!controller.isInstallationFirstWayfindDialogConfirmed) {
      // A yes is remembered and skips this question in a later call. A no leaves the flag false,
      // ends the method at the next check and leads to the race on the phone.
      controller.isInstallationFirstWayfindDialogConfirmed = await this.ask('race.wayfind_text_distant', 'prerace-room-distant');
    }
    if (!controller.isInstallationFirstWayfindDialogConfirmed) return;
    controller.isInRangeOfInstallationPlayerConfirmed = await this.ask('race.wayfind_text_ceiling', 'prerace-room-ceiling');
  }

  /** The countdown may cut them short. */
  async showPreInstallationDialogs(): Promise<void> {
    if (this.timeUntilRaceMs <= PreRaceState.MIN_TIME_BEFORE_RACE_MS) return;
    const { raceController } = GameController.Instance;
    await this.showRaceGuestsDialog();
    // Read once and kept, so that the reminder to look up is shown either now or after the wait
    // below, but not twice.
    const isAnnounced = raceController.isRoofRaceScheduled();
    if (isAnnounced) await this.showRoofReminderDialog();
    await this.showStartAfterCountdownDialog();
    if (isAnnounced) return;
    // The installation may still announce its race in place of the phone's.
    while (!raceController.isRoofRaceScheduled()) await PromiseUtil.time(this.game, PreRaceState.COUNTDOWN_REFRESH_RATE_MS, this.shutdownSignal);
    await this.showRoofReminderDialog();
  }

  showRaceGuestsDialog(): Promise<void> {
    return this.tell('race.race_everyone');
  }

  showRoofReminderDialog(): Promise<void> {
    return this.tell('race.look_up', 'race-roof');
  }

  showStartAfterCountdownDialog(): Promise<void> {
    return this.tell('race.launch_after_countdown');
  }

  async transitionToRaceState(): Promise<void> {
    // Comes first: the doors take over a second to shut, and another tick in that time would start
    // the race again.
    clearInterval(this.countdownTimer);
    const { raceController, state } = GameController.Instance;
    raceController.isOpenToInstallation = false;
    // Counted before the doors shut. The base screen saves the record when this screen ends.
    state.numRaces += 1;
    await whileOpen(this, this.closeDoors());
    // `timeUntilRaceMs` has stood still since the last tick, while the controller is asked afresh
    // after the doors have shut. Leaving at 2000 ms, the doors take about 1200, so some 800 remain
    // and the party is in time. A phone that wakes at -8000 is too late and flies the race itself.
    const isInTime = this.secondsUntilRace >= 0 && raceController.getTimeUntilScheduledRaceMS() > LATEST_LOOK_UP_MS;
    const isWatched = isInTime && raceController.isRoofRaceScheduled() && GameController.Instance.isInRangeOfInstallationPlayerConfirmed;
    KVAnalyticsManager.Instance.trackAction('Installation_Result', 'Installation', 'Result', 'SpaceRace', {
      ...raceReportWithPlace(),
      [KVAnalyticsManager.INSTALLATION_TRIGGER]: isWatched ? 1 : 0,
    });
    this.startState(isWatched ? StateNames.INSTALLATION_RACE_IN_PROGRESS : StateNames.DEVICE_RACE);
  }

  /**
   * Rounded up, so a second counts until it is over: 1500 ms gives 2, and 0 is reached only when
   * no time is left.
   */
  private get secondsUntilRace(): number {
    return Math.ceil(this.timeUntilRaceMs / 1000);
  }

  /**
   * Resolves once the button has been pressed and the dialog has gone, so callers can show several
   * in a row without overlap.
   */
  private async tell(key: string, photo?: string): Promise<void> {
    const { add, game, shutdownSignal } = this;
    const phrases = LocalizationManager.Instance;
    const dialog = add.existing(new BasicSpaceButtonDialog(
      game, phrases.text(key), phrases.text('buttons.continue'), shutdownSignal, undefined, false, photo ? this.makePhoto(photo) : undefined,
    ));
    void dialog.show();
    await PromiseUtil.signal(dialog.onButtonClickedSignal, shutdownSignal);
    await whileOpen(this, dialog.hide());
    dialog.destroy();
  }

  private async ask(key: string, photo: string): Promise<boolean> {
    const { add, game, shutdownSignal } = this;
    const [text, yes, no] = [key, 'buttons.yes', 'buttons.no'].map((phrase) => LocalizationManager.Instance.text(phrase));
    const dialog = add.existing(new ConfirmDialog(game, text, yes, no, shutdownSignal, this.makePhoto(photo)));
    void dialog.show();
    // The signal carries the answer: true for yes, false for no.
    const answer = await PromiseUtil.signal(dialog.onButtonClickedSignal, shutdownSignal);
    this.sound.play('cta-button');
    await whileOpen(this, dialog.hide(true));
    return answer;
  }

  /**
   * Not added to the screen here; the dialog receives it. On a screen of 1080 by 1920 it is fitted
   * into about 950 by 1536.
   */
  private makePhoto(key: string): Sprite {
    const photo = new Sprite(this.game, 0, 0, key);
    scaleToBounds(photo, this.game.width * 0.88, this.game.height * 0.8);
    return photo;
  }

  private buildScreen(): void {
    const { add, game, tweens } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    addFullScreen(this, 'background');
    const style = { ...Game.DEFAULT_FONT_STYLE, align: 'center', wrapWidth: width * 0.8 } as const;
    const title = (this.title = add.existing(new Text(game, width / 2, height * 0.05, phrases.text('race.race_starting'), {
      ...style, fontSize: Game.FONT_SIZE_LARGE, fill: Game.FONT_COLOUR_BLUE,
    })));
    title.anchor.set(0.5, 0);

    const circle = this.addPicture('prerace-circle-design', width * 0.8);
    // The circle is placed before the lights, the countdown and the installation's text, which all
    // take their position from it.
    circle.top = title.bottom + height * 0.03;
    tweens.to(circle, { angle: 359 }, { duration: 45_000, repeat: Infinity });
    const glow = this.addPicture('prerace-zephrane-glow', circle.width * 0.65);
    this.beam = this.addPicture('prerace-lightbeam', circle.width * 1.2);
    for (const [light, growth] of [[glow, 1.2], [this.beam, 1.4]] as const) {
      light.y = circle.y;
      // Read after the picture has been fitted, so the growth is relative to that size: a glow at
      // scale 0.5 swells to 0.6 and back.
      const { x, y } = light.scale;
      const pulse = { duration: 500, delay: 500, easing: Easing.Quad.InOut, yoyo: true, repeat: Infinity };
      tweens.to(light.scale, { x: x * growth, y: y * growth }, pulse);
    }
    this.countdown = add.existing(new Text(game, width / 2, circle.y, '', { ...Game.DEFAULT_FONT_STYLE, fontSize: COUNTDOWN_SIZE }));
    this.countdown.anchor.set(0.5);
    this.installationText = add.existing(new Text(game, width / 2, circle.bottom + height * 0.04, phrases.text('race.race_starting_installation'), {
      ...style, fontSize: Game.FONT_SIZE_MEDIUM,
    }));
    this.installationText.anchor.set(0.5, 0);
    TextUtil.evenOutLines(this.installationText, width * 0.8);
    // `refreshCountdownTimer` shows it when it applies.
    this.installationText.visible = false;
  }

  /**
   * Centred across the screen but left at height 0, so the caller has to set its height.
   */
  private addPicture(key: string, size: number): Sprite {
    const picture = this.add.existing(new Sprite(this.game, this.game.width / 2, 0, key));
    picture.anchor.set(0.5);
    scaleToSingleBound(picture, size);
    return picture;
  }
}
