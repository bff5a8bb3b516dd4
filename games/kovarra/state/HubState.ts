/*
 * Draws the hub, takes the party through the steps due on arrival and then offers the next
 * minigame or a race. A party with an unpaid race result, or one that has merged, is sent on
 * before the screen is built. The arrival steps wait for one another, and a wait rejects when the
 * screen ends, which stops what would follow. Afterwards a timer looks for a due race and may
 * replace the offer; the main button and the race flag keep it from offering twice or after a tap.
 * An accepted offer blocks the buttons, and the rocket leaves before the next screen starts.
 */
import { Park } from 'corvail-common/enum/Park';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tellHost } from 'corvail-common/orbly/callHost';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Easing } from 'engine/Easing';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import { TileSprite } from 'engine/display/TileSprite';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { CodeReminderDialog } from 'games/kovarra/component/code-redeem/CodeReminderDialog';
import { ConfirmDialog } from 'games/kovarra/component/dialog/ConfirmDialog';
import { TwoTextDialog } from 'games/kovarra/component/dialog/TwoTextDialog';
import { CountdownPanel } from 'games/kovarra/component/hub/CountdownPanel';
import { HubButton } from 'games/kovarra/component/hub/HubButton';
import * as interludes from 'games/kovarra/component/hub/interludes';
import { loadHub } from 'games/kovarra/component/hub/loadHub';
import { WindowThings } from 'games/kovarra/component/hub/WindowThings';
import { MissionDialog } from 'games/kovarra/component/missions/MissionDialog';
import { ShipSprite } from 'games/kovarra/component/ship/ShipSprite';
import { ShipUpgradeAnimation } from 'games/kovarra/component/ship/ShipUpgradeAnimation';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { RaceState } from 'games/kovarra/logic/RaceController';
import { Queue } from 'games/kovarra/model/SpaceSaveState';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames, type ByMinigame } from 'games/kovarra/StateNames';

const RACE_TIMER_MS = 500;
/** Where the rocket hovers, and where the window ends, in shares of the screen's height. */
const SHIP_Y = 0.35;
const SILL_Y = 0.65;
const RESTING_TINT = 0x6a6a78;
/** The longest time that the countdown has room for. */
const LONGEST_COUNTDOWN_MS = 59 * 60_000 + 59_000;
/** Whether the party walks on while it plays, maybe over stairs. */
const IS_PLAYED_WALKING: ByMinigame<boolean> = {
  [StateNames.GAME_ENERGY_BALLS]: true,
  [StateNames.GAME_ASTEROIDS]: true,
  [StateNames.GAME_DOCKING]: true,
  [StateNames.GAME_PIPES]: true,
  [StateNames.GAME_RELAY_INTRO]: false,
  [StateNames.GAME_MEMORY]: false,
};

/** The party's home: the rocket, the missions, and the way to the next minigame or race. */
export class HubState extends SpaceBaseState {
  /** Between two reminders of the keycodes, once one has been found. */
  static readonly CODE_REMINDER_TIMER = 300_000;

  /** The face of each minigame. */
  readonly buttonFrames: ByMinigame<string> = {
    [StateNames.GAME_MEMORY]: 'commander',
    [StateNames.GAME_RELAY_INTRO]: 'relay',
    [StateNames.GAME_PIPES]: 'navigating',
    [StateNames.GAME_DOCKING]: 'docking',
    [StateNames.GAME_ASTEROIDS]: 'asteroids',
    [StateNames.GAME_ENERGY_BALLS]: 'engineering',
  };
  isCountdownPanelShowing = false;
  isShowingRaceButton = false;
  showStairsWarning = false;
  /** What the main button offers, as reports call it. */
  metricGameName = '';
  timerRefreshRef?: ReturnType<typeof setInterval>;

  gridBg!: TileSprite;
  levelDisplay!: Text;
  shipGroup!: Group;
  ship!: ShipSprite;
  shipUpgradeAnimation!: ShipUpgradeAnimation;
  uiLayer!: Group;
  /** CODE, MISSIONS and QUIT. */
  smallButtons!: Group;
  codeButton!: Sprite;
  codeButtonGlow!: Sprite;
  missionButton!: Sprite;
  quitButton!: Sprite;
  missionDialog!: MissionDialog;
  codeReminderDialog!: CodeReminderDialog;
  countdownPanel!: CountdownPanel;
  /** None before the first offer, and once the party has taken one. */
  mainHubButton?: HubButton;
  private outroQuestion?: Promise<void>;

  /**
   * The fields are reset here so that nothing from an earlier visit counts in this one: a leftover
   * main button, for example, would let the timer replace a button that is gone.
   */
  override init(): void {
    super.init();
    this.isCountdownPanelShowing = false;
    this.isShowingRaceButton = false;
    this.mainHubButton = undefined;
    this.outroQuestion = undefined;
    this.shutdownSignal.addOnce(() => {
      // The controller outlives this screen. A listener left on its signal would ask the question
      // after the party has moved on, and the timer would go on refreshing a panel that is no
      // longer shown.
      GameController.Instance.exitBeaconTriggeredSignal.remove(this.showOutroConfirmation, this);
      clearInterval(this.timerRefreshRef);
    });
  }

  override preload(): void {
    super.preload();
    loadHub(this.load);
  }

  override create(): void {
    void super.create();
    const { raceController, state } = GameController.Instance;
    // Comes before the check for a merged party, so that a race already flown is reviewed before
    // the finale. Both branches return before the screen is built, so they must not touch fields
    // such as missionDialog.
    if (state.unpaidRacePlacement !== undefined) {
      raceController.resumeCompletedRace();
      this.startState(StateNames.POST_RACE_REVIEW);
      return;
    }
    if (state.hasMerged) {
      this.leaveAfterMerge();
      return;
    }
    this.buildScreen();
    this.showStairsWarning = KovarraConfig.Instance.park === Park.TVQ && state.queueType === Queue.PRIMARY;
    playThrough(this.start());
  }

  /** All that happens until the party may choose. */
  async start(): Promise<void> {
    // The order matters. Missions can pay parts, so whether there are any to fit is asked after
    // them, and the rocket has to be in place before parts are fitted to it.
    const controller = GameController.Instance;
    await this.whileStaying(this.dismissOverlay());
    await this.whileStaying(this.doMissions());
    await this.whileStaying(this.showShip());
    if (controller.hasShipPartsToAward) await this.whileStaying(this.performShipUpgrades());
    // Listens after the upgrades, so that the question can't cover them, and before the tutorial
    // or reminder, so that an announcement made while those are open is answered at once.
    controller.exitBeaconTriggeredSignal.addOnce(this.showOutroConfirmation, this);
    await this.whileStaying(this.askOrRemind());

    this.codeButton.events.onReleaseOver.add(() => playThrough(this.onCodeButtonClicked()));
    this.missionButton.events.onReleaseOver.add(() => playThrough(this.onMissionButtonClicked()));
    this.quitButton.events.onReleaseOver.add(() => playThrough(this.onQuitButtonClicked()));
    this.smallButtons.tint = 0xffffff;
    this.timerRefreshRef = setInterval(() => playThrough(this.raceTimerRefresh()), RACE_TIMER_MS);
    const { raceController } = controller;
    if (raceController.canShipParticipateInRace() && raceController.getTimeUntilScheduledRaceMS() <= 0) {
      // Set before the button is shown, because the timer started above would otherwise offer the
      // race a second time.
      this.isShowingRaceButton = true;
      playThrough(this.showRaceButton());
    } else {
      playThrough(this.showGameButton());
    }
  }

  /** Shows what the party has achieved, if there is anything new. */
  async doMissions(): Promise<void> {
    const { missionDialog } = this;
    if (GameController.Instance.missionManager.hasPendingMissionProgressToAward()) {
      await whileOpen(this, missionDialog.show());
      await PromiseUtil.signal(missionDialog.onButtonClickedSignal, this.shutdownSignal);
      // Not awaited, so the rocket can fly in while the dialog closes. The save follows the tap at
      // once and holds what the missions paid.
      void missionDialog.hide();
      GameController.Instance.state.save();
    }
    // Added after the wait above, so the tap that ends the report of new progress isn't handled
    // twice. From here on it closes the dialog when the party has opened it with MISSIONS.
    missionDialog.onButtonClickedSignal.add(() => void missionDialog.hide());
  }

  async showShip(): Promise<void> {
    const { game, ship, shipGroup } = this;
    ship.startWobble();
    await whileOpen(this, ship.animateLaunch(10, 0));
    void ship.stopAnimateLaunch(350, 500);
    this.sound.play('ship-fly-in');
    // The group starts just below the screen and comes to rest at 0.35 of its height, 672 on a
    // screen 1920 high. Back.Out carries it a little past that point and back.
    const arrival = this.tweens.to(shipGroup, { y: game.height * SHIP_Y }, { duration: 750, easing: Easing.Back.Out });
    await PromiseUtil.tween2(arrival, this.shutdownSignal);
  }

  performShipUpgrades(): Promise<void> {
    return interludes.performShipUpgrades(this);
  }

  /** The host may announce the end of the queue again while the party still reads. */
  override showOutroConfirmation(): Promise<void> {
    // A call while the question is open gets the same promise; once it is answered the field is
    // emptied, so a later call asks anew. The rejection at the screen's end is swallowed because a
    // signal may be the caller, and it doesn't wait for a result. This promise therefore doesn't
    // tell that the party has left, and start relies on whileStaying to notice that.
    this.outroQuestion ??= interludes.showOutroConfirmation(this).catch(ignoreLeaving).finally(() => (this.outroQuestion = undefined));
    return this.outroQuestion;
  }

  showCodeTutorial(): Promise<void> {
    return interludes.showCodeTutorial(this);
  }

  showCodeReminder(): Promise<void> {
    return interludes.showCodeReminder(this);
  }

  /** Counts down to the race, and offers it once its time has come, unless the party is on its way already. */
  async raceTimerRefresh(): Promise<void> {
    const { countdownPanel, mainHubButton } = this;
    const { raceController } = GameController.Instance;
    const isStartable = [RaceState.QUEUED_NOT_STARTED, RaceState.STARTABLE_NOT_STARTED].includes(raceController.getRaceState())
      && raceController.canShipParticipateInRace();
    if (!isStartable) {
      if (this.isCountdownPanelShowing) countdownPanel.hide();
      this.isCountdownPanelShowing = false;
      return;
    }
    const time = raceController.getTimeUntilScheduledRaceMS();
    if (!this.isCountdownPanelShowing) countdownPanel.show();
    this.isCountdownPanelShowing = true;
    countdownPanel.setTimeMs(Math.max(0, time));
    // At 0 the present offer still stands; at -1 it is replaced. No main button means that the
    // party has taken an offer or has none yet, and in both cases there is nothing to replace.
    if (time >= 0 || this.isShowingRaceButton || !mainHubButton) return;
    this.isShowingRaceButton = true;
    await whileOpen(this, mainHubButton.hide());
    await this.showRaceButton();
  }

  /** Replaces what the main button offered. */
  showButton(buttonFrame: string, primaryText: string, subText: string, primaryTextSize: number, textColor: string): HubButton {
    const { game } = this;
    this.mainHubButton?.destroy();
    const button = new HubButton(game, buttonFrame, primaryText, subText, primaryTextSize, textColor, this.shutdownSignal);
    button.x = (game.width - button.width) / 2;
    button.bottom = game.height;
    this.mainHubButton = this.uiLayer.add(button);
    this.sound.play('button-appear');
    void button.show();
    return button;
  }

  async showGameButton(): Promise<void> {
    const phrases = LocalizationManager.Instance;
    // The name is asked for once and kept, so the minigame that starts is the one on the button,
    // even if the controller's answer would change meanwhile.
    const gameName = GameController.Instance.getNextGame();
    this.announceOffer(KVAnalyticsManager.gameNameMap[gameName]);
    const button = this.showButton(
      this.buttonFrames[gameName], phrases.text('hub.play'), phrases.text(`game_names.${gameName}`), Game.FONT_SIZE_LARGE, Game.FONT_COLOUR_GREEN,
    );
    await PromiseUtil.signal(button.onButtonClickedSignal, this.shutdownSignal);
    await this.onGameButtonClicked();
    // Reported after the takeoff: if a race ends the screen during it, the wait above rejects and
    // no start is reported.
    KVAnalyticsManager.Instance.trackAction('StartGame', 'Hub', 'Play', this.metricGameName, this.offer);
    await this.onPlayGameClicked(gameName);
  }

  async showRaceButton(): Promise<void> {
    this.announceOffer('SpaceRace');
    const button = this.showButton('race', LocalizationManager.Instance.text('hub.race'), '', Game.FONT_SIZE_LARGE, Game.FONT_COLOUR_BLUE);
    await PromiseUtil.signal(button.onButtonClickedSignal, this.shutdownSignal);
    await this.onGameButtonClicked();
    KVAnalyticsManager.Instance.trackAction('Installation_Trigger', 'Installation', 'Trigger', 'SpaceRace', {
      [KVAnalyticsManager.INSTALLATION_NAME]: 'SpaceRace',
    });
    await this.transitionToPreRaceState();
  }

  /** The rocket takes off. From here on there is no way but the one that was chosen. */
  async onGameButtonClicked(): Promise<void> {
    const { mainHubButton, ship, shipGroup } = this;
    // Cleared first, since the timer takes a missing main button as a sign that the party has
    // chosen. The local copy still plays its animation.
    this.mainHubButton = undefined;
    this.uiLayer.ignoresInput = true;
    this.sound.play('click-minigame');
    void ship.animateLaunch(200, 200);
    void mainHubButton?.animateButtonClick(false);
    this.sound.play('ship-take-off');
    const takeOff = this.tweens.to(shipGroup, { bottom: 0 }, { duration: 750, easing: Easing.Back.In });
    await whileOpen(this, Promise.all([PromiseUtil.tween2(takeOff, this.shutdownSignal), mainHubButton?.hide()]));
  }

  async onPlayGameClicked(gameName: string): Promise<void> {
    if (this.showStairsWarning && IS_PLAYED_WALKING[gameName]) {
      const phrases = LocalizationManager.Instance;
      const [title, body] = ['title', 'body'].map((part) => phrases.text(`watch_the_stairs.${part}`));
      // Added to the state and not to uiLayer, which ignores input since the tap; in there the
      // dialog's button couldn't be pressed.
      const dialog = this.add.existing(new TwoTextDialog(this.game, title, body, 'buttons.continue', this.shutdownSignal));
      void dialog.show();
      await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
      await whileOpen(this, dialog.hide());
    }
    await this.startGame(gameName);
  }

  async startGame(gameName: string): Promise<void> {
    await whileOpen(this, this.showOverlay());
    // A race can be called while the overlay closes. Without this check the controller would start
    // a minigame that the party doesn't get to see.
    if (this.isLeavingForRace) return;
    GameController.Instance.startGame(gameName);
    this.startState(StateNames.NARRATIVE_BRIEFING);
  }

  async onCodeButtonClicked(): Promise<void> {
    this.sound.play('cta-button');
    KVAnalyticsManager.Instance.trackAction('Redeem', 'Hub', 'Redeem', '', this.offer);
    await this.fadeToState(StateNames.REDEEM_CODE);
  }

  async onMissionButtonClicked(): Promise<void> {
    this.sound.play('cta-button');
    await whileOpen(this, this.missionDialog.show());
    KVAnalyticsManager.Instance.trackAction('Missions', 'Hub', 'Missions', '', this.offer);
  }

  async onQuitButtonClicked(): Promise<void> {
    const analytics = KVAnalyticsManager.Instance;
    const [question, quit, back] = ['exit_game_confirmation.exit_question', 'buttons.quit', 'buttons.back']
      .map((key) => LocalizationManager.Instance.text(key));
    this.sound.play('cta-button');
    const dialog = this.add.existing(new ConfirmDialog(this.game, question, quit, back, this.shutdownSignal));
    void dialog.show();
    analytics.trackAction('Exit', 'Hub', 'Exit', '', this.offer);
    const isQuitting = await this.takeAnswer(dialog);
    await whileOpen(this, dialog.hide(true));
    if (!isQuitting) {
      analytics.trackAction('Exit_Cancel', 'Hub', 'ExitCancel');
      return;
    }
    analytics.trackAction('Exit_Confirm', 'Hub', 'ExitConfirm');
    // Awaited so that the timing is dealt with before the host is asked to close the game.
    await analytics.endTiming('Zentaro', 'Zentaro', 'Game', '');
    tellHost(() => OrblyAPI.closeGame());
  }

  async takeAnswer(dialog: ConfirmDialog): Promise<boolean> {
    const answer = await PromiseUtil.signal(dialog.onButtonClickedSignal, this.shutdownSignal);
    this.sound.play('cta-button');
    return answer;
  }

  /** A party that has reached the end of the queue has one more race, and then the finale. */
  private leaveAfterMerge(): void {
    const { raceController } = GameController.Instance;
    // A merged party without a completed race gets one first; when it comes back, this time is set
    // and the finale follows.
    if (raceController.timeOfLastRaceComplete) {
      this.startState(StateNames.OUTRO);
      return;
    }
    raceController.scheduleOnDeviceRaceFromLast(0);
    void this.transitionToPreRaceState();
  }

  /** Rejects, as waits do at the end of the screen, as soon as the party is on its way to another one. */
  private async whileStaying(step: Promise<void>): Promise<void> {
    await whileOpen(this, step);
    // Covers the time between the decision to leave and the end of the screen, when a step may
    // still finish normally. The rejection carries no reason, which is how ignoreLeaving tells
    // leaving from a real error.
    if (this.isLeaving) return Promise.reject<void>();
  }

  /** At most one at a visit. */
  private async askOrRemind(): Promise<void> {
    const controller = GameController.Instance;
    const { state } = controller;
    // The cases are tried in this order: the end of the queue, the tutorial, a reminder. With no
    // bonus part yet, a further game brings the reminder: 1 game against a noted 0 does, 1 against
    // 1 doesn't. Apart from that, time decides as long as bonus parts are missing: after a
    // reminder at 10000 ms the next is due past 310000.
    if (controller.shouldShowExitReminder()) {
      await whileOpen(this, this.showOutroConfirmation());
    } else if (!state.ftueCodeTutorial && !KovarraConfig.Instance.skipTutorials) {
      await this.showCodeTutorial();
    } else if (
      (state.shipBonusParts <= 0 && state.numGamePlays > controller.gamePlayCountAtLastCodeReminder)
      // With all its bonus parts, the party has found all keycodes.
      || (state.shipBonusParts < GameController.MAX_NUM_BONUS_PARTS && this.time.now > controller.codeReminderTimer! + HubState.CODE_REMINDER_TIMER)
    ) {
      await this.showCodeReminder();
      // Noted after the reminder is over, so one that is cut short by the end of the screen counts
      // as not given. Both notes are renewed, because either rule alone can bring the next
      // reminder.
      controller.gamePlayCountAtLastCodeReminder = state.numGamePlays;
      controller.codeReminderTimer = this.time.now;
    }
  }

  private get offer(): Record<string, string> {
    return { [KVAnalyticsManager.GAME_NAME_MINI]: this.metricGameName };
  }

  private announceOffer(name: string): void {
    this.metricGameName = name;
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/hub', 'Hub', this.offer);
  }

  private buildScreen(): void {
    // What is added later is drawn above. The rocket lies behind the frame and the things on the
    // sill, so it rises from behind the wall, and the dialogs come last, above the buttons.
    const { add, game } = this;
    const { width, height } = game;
    const controller = GameController.Instance;

    // Below the window's sill the wall hides the sky, which would cost an old phone a third more to draw.
    const space = add.existing(new TileSprite(game, 0, 0, width, height * SILL_Y, 'bg-space-clean'));
    space.tileScale.set(width / space.tileWidth);
    space.autoScroll(0, height / 2);
    this.gridBg = add.existing(new TileSprite(game, 0, 0, width, height * SILL_Y, 'hub-grid'));
    this.gridBg.alpha = 0;
    this.shipGroup = add.existing(new Group(game));
    this.ship = this.shipGroup.add(new ShipSprite(game, this.shutdownSignal));
    // On low screens it fits into what MISSIONS, whose height follows the width, leaves of the window.
    scaleToSingleBound(this.ship, Math.min(width * 0.9, height * 0.56 - width * 0.28));
    this.shipGroup.x = width / 2;
    this.shipGroup.top = height;
    addFullScreen(this, 'hub-frame');
    add.existing(new WindowThings(game));

    this.uiLayer = add.existing(new Group(game));
    this.buildRaceSpeed();
    this.buildButtons();
    this.countdownPanel = this.uiLayer.add(new CountdownPanel(game));
    // The longest text is set before scaling, so shorter times shown later fit the same box.
    this.countdownPanel.setTimeMs(LONGEST_COUNTDOWN_MS);
    scaleToBounds(this.countdownPanel, width * 0.4, height * 0.1);
    this.countdownPanel.centerX = width / 2;
    this.countdownPanel.top = height * 0.005;

    this.shipUpgradeAnimation = add.existing(new ShipUpgradeAnimation(game));
    this.missionDialog = add.existing(new MissionDialog(game, controller.missionManager.getActiveMissions(), this.shutdownSignal));
    this.codeReminderDialog = add.existing(new CodeReminderDialog(game, this.shutdownSignal));
    // Kept from the first visit on, so coming back to the hub doesn't start the five minutes
    // again.
    controller.codeReminderTimer ??= this.time.now;
  }

  private buildRaceSpeed(): void {
    const { width, height } = this.game;
    this.levelDisplay = this.addLabel(GameController.Instance.getShipLevelText(), width / 2, height * 0.74, { fontSize: Game.FONT_SIZE_LARGE });
    this.addLabel(LocalizationManager.Instance.text('hub.ship_level'), width / 2, height * 0.685, { fill: Game.FONT_COLOUR_BLUE });
  }

  private buildButtons(): void {
    const { game } = this;
    const { width, height } = game;
    const buttons = (this.smallButtons = new Group(game, this.uiLayer));
    // Until they can be pressed.
    buttons.tint = RESTING_TINT;
    // Scales before the code below sets left, right or centerX, since those depend on the button's
    // width. On a screen 1080 wide a share of 0.25 gives 270, and the left edge of CODE lies at
    // 27.
    const place = (key: string, share: number, top: number): Sprite => {
      const button = new Sprite(game, 0, height * top, key);
      scaleToSingleBound(button, width * share);
      button.inputEnabled = true;
      return button;
    };
    this.codeButton = place('code-button', 0.25, 0.015);
    this.codeButton.left = width * 0.025;
    this.codeButtonGlow = new Sprite(game, this.codeButton.centerX, this.codeButton.centerY, 'code-button-glow');
    this.codeButtonGlow.anchor.set(0.5);
    this.codeButtonGlow.scale.set(this.codeButton.scale.x);
    this.codeButtonGlow.alpha = 0;
    // The button and its glow exist even when codes can't be redeemed; they are just not added. So
    // start can attach its handler without asking.
    if (KovarraConfig.Instance.showCodeRedeem) {
      buttons.add(this.codeButton);
      buttons.add(this.codeButtonGlow);
      this.labelButton(this.codeButton, 'hub.code');
    }
    this.missionButton = buttons.add(place('missions-button', 0.5, 0.06));
    this.missionButton.centerX = width / 2;
    this.labelButton(this.missionButton, 'hub.missions', Game.FONT_SIZE_MEDIUM);
    this.quitButton = buttons.add(place('quit-button', 0.25, 0.015));
    this.quitButton.right = width * 0.975;
    this.labelButton(this.quitButton, 'hub.quit');
  }

  private labelButton(button: Sprite, key: string, fontSize = Game.FONT_SIZE_SMALL): void {
    // The label ends up in the group of the small buttons, so it takes on their tint while they
    // can't be pressed.
    this.smallButtons.add(this.addLabel(LocalizationManager.Instance.text(key), button.centerX, button.centerY, { fontSize }));
  }

  private addLabel(text: string, x: number, y: number, style: TextStyle): Text {
    const label = this.uiLayer.add(new Text(this.game, x, y, text, { ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_SMALL, ...style }));
    label.anchor.set(0.5);
    return label;
  }
}

/** Waits reject without a reason when the screen ends. */
function ignoreLeaving(reason: unknown): void {
  if (reason !== undefined) throw reason;
}
