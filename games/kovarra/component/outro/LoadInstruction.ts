/*
 * Builds and runs the closing page, whose shape depends on two facts read from the saved state:
 * whether the party has merged before, and whether it can resume. show brings in the page, the
 * logo and the vehicle, on a first merge also the panel with its text, and returns without waiting
 * for a press. On a first merge a party that can resume sees a clock, and when that runs out a
 * button leads to the race. A party that can't resume gets the green QUIT, which clears the state
 * and asks the host to close.
 */
import { RadialProgressBar } from 'corvail-common/component/RadialProgressBar';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { callHost, SHORT_HOST_TIMEOUT_MS, tellHost } from 'corvail-common/orbly/callHost';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToBounds, scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Easing } from 'engine/Easing';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { Text, type TextStyle } from 'engine/display/Text';
import type { Game as EngineGame } from 'engine/Game';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { Logo } from 'games/kovarra/component/Logo';
import { PanelDialog } from 'games/kovarra/component/outro/PanelDialog';
import { RideVehicle } from 'games/kovarra/component/outro/RideVehicle';
import { ShipSprite } from 'games/kovarra/component/ship/ShipSprite';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/** After this time without a closed game QUIT can be pressed again. */
const QUIT_AGAIN_MS = 1000;

/**
 * The last page, before the party boards the ride: QUIT ends the game for good. A party that may still race waits five
 * minutes here, until the ride is over, and then goes on. The page is never left by itself.
 */
export class LoadInstruction extends CutsceneScreen {
  /**
   * Shared by the clock and the ring. The clock starts at 5:00.
   */
  static readonly WAIT_FOR_CONTINUE_MS = 5 * 60 * 1000;

  readonly isWideDevice: boolean;
  /** The party has been at the end of the queue before. */
  readonly wasMerged: boolean;
  /** It may still race. */
  readonly canResume: boolean;
  readonly ship?: ShipSprite;
  readonly rideVehicle?: RideVehicle;
  readonly titleText: Text;
  readonly logo: Logo;
  readonly panelDialog: PanelDialog;
  readonly bottomGreenButton: CTAButton;
  readonly destinationTextGroup: Group;
  destinationText!: Text;
  zephraneText?: Text;
  textLineEffect?: Sprite;
  origLineEffectScale = 1;
  readonly redQuitButton: Sprite;
  readonly redQuitButtonText: Text;
  countGroup?: Group;
  timerIntervalId?: ReturnType<typeof setInterval>;
  /**
   * In milliseconds of the wall clock, set when the countdown starts.
   */
  startTimerTime = 0;
  /**
   * Set once the countdown has ended, so that showCountdownRadial doesn't add a ring afterwards.
   */
  private isTimeUp = false;
  /** Without the sparkles that fly round it. */
  private readonly logoBottom: number;

  constructor(game: EngineGame) {
    super(game);
    const { width, height } = game;
    const { state } = GameController.Instance;
    // Wider than 0.5625: a screen of 768 by 1024 has 0.75 and counts as wide, one of 390 by 844
    // has 0.46 and doesn't.
    this.isWideDevice = width / height > 9 / 16;
    // Read before the flag is set on the next line; the other way round every party would seem to
    // have merged before.
    this.wasMerged = state.hasMerged;
    state.hasMerged = true;
    state.save();
    this.canResume = state.canResumePostMerge;
    if (this.canResume) {
      // Whoever comes back after the ride finds the race in the hub.
      state.isSpaceRaceUnlocked = true;
      state.save();
    }

    // Exactly one of the two is made, so the code further down has to allow for either being
    // missing.
    if (this.wasMerged) this.ship = this.addShip();
    else this.rideVehicle = this.addRideVehicle();
    // The words come later, in showTitleText. The line is measured now, since the logo stands on
    // it and the vehicle has to stay below it.
    this.titleText = this.add(new Text(game, width / 2, height * (this.isWideDevice ? 0.22 : 0.25), ' ', this.yellow));
    this.titleText.anchor.set(0.5);
    this.addShadow(this.titleText);
    this.logo = this.add(new Logo(game));
    scaleToBounds(this.logo, width * 0.5, height * 0.15);
    this.logo.x = width / 2;
    // The logo reaches a little below the title's upper edge: by a fifth of its own height on wide
    // screens, by one percent of the screen's height on the others.
    this.logo.bottom = this.titleText.top + (this.isWideDevice ? this.logo.height * 0.2 : height * 0.01);
    this.logoBottom = this.logo.bottom;

    this.panelDialog = this.add(new PanelDialog(game, this.white));
    this.panelDialog.left = 0;
    this.panelDialog.top = height * 0.68;
    // Needs the logo's lower edge and the place of the panel, since it fits the vehicle between
    // them.
    this.makeRoomForTitle();
    const label = this.phrase(this.canResume ? 'buttons.continue' : 'buttons.quit');
    this.bottomGreenButton = this.add(new CTAButton(game, label));
    this.bottomGreenButton.centerX = width / 2;
    this.bottomGreenButton.bottom = height * (this.isWideDevice ? 0.98 : 0.95);
    this.bottomGreenButton.visible = false;

    this.destinationTextGroup = new Group(game, this);
    if (this.canResume) this.createContinueText();
    else this.createZephraneText();
    // A first place only: placeTexts moves the group when its texts are shown.
    this.destinationTextGroup.centerX = this.panel.centerX;
    this.destinationTextGroup.centerY = this.panel.centerY;
    this.destinationTextGroup.visible = false;

    this.redQuitButton = this.addRedQuit();
    this.redQuitButtonText = this.addRedQuitText();
    this.alpha = 0;
  }

  override async show(): Promise<void> {
    this.alpha = 0;
    this.visible = true;
    await this.fade(this, 1, 500);
    await this.logo.show(true);
    // Not awaited, so the ship appears while the title grows. On a first merge the title waits for
    // the panel instead.
    if (this.wasMerged) void this.showTitleText(this.phrase('narrative_outro.godspeed').toUpperCase());
    await this.showVehicle();
    if (!this.wasMerged) await this.showNarrativePanel();
    // Not awaited, because what follows may last until a press that never comes.
    void (this.canResume ? this.showCountdownRadial() : this.showRegularFinishButton());
  }

  override destroy(): void {
    // Otherwise the interval would go on changing texts of a page that is gone. When no countdown
    // was started the id is undefined, and the call does nothing.
    clearInterval(this.timerIntervalId);
    super.destroy();
  }

  createContinueText(): void {
    this.destinationText = this.destinationTextGroup.add(new Text(this.game, 0, 0, this.phrase('narrative_outro.load_continue_later'), this.largeWhite));
    TextUtil.scaleDownTextToHeight(this.destinationText, this.panel.height * 0.65);
  }

  createZephraneText(): void {
    const { destinationTextGroup: group, game } = this;
    const above = (this.destinationText = group.add(new Text(game, 0, 0, this.phrase('narrative_outro.your_destination').toUpperCase(), this.largeWhite)));
    above.anchor.set(0.5);
    // Starts large and is then narrowed to 90 percent of the screen. A wrap width of 0 goes with
    // the fitting to a single line.
    const name = (this.zephraneText = new Text(game, 0, 0, this.phrase('narrative_outro.Zephrane').toUpperCase(), { ...this.yellow, fontSize: 150, wrapWidth: 0 }));
    this.addShadow(name);
    TextUtil.scaleDownSingleLineTextToWidth(name, game.width * 0.9);
    name.anchor.set(0.5);
    // The two lines are stacked before the light is made, because the light takes its place and
    // width from the name.
    name.top = above.bottom;
    const light = (this.textLineEffect = group.add(new Sprite(game, name.x, name.y, 'title-lightbar')));
    light.anchor.set(0.5);
    scaleToSingleBound(light, name.width * 1.5);
    // Kept because the tweens of showDestinationText give the light's scale as a multiple of it:
    // 0.2, then 1.3, then 0.2 again.
    this.origLineEffectScale = light.scale.x;
    // Added after the light, so that the name lies over it.
    group.add(name);
  }

  async showVehicle(): Promise<void> {
    // A party with a ship has no ride vehicle, and passes straight on to the ship.
    await this.rideVehicle?.show();
    if (!this.ship) return;
    await this.fade(this.ship, 1, 500);
    this.ship.startWobble();
  }

  async showNarrativePanel(): Promise<void> {
    await this.panelDialog.showDialog();
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/outro/loadinstructions', 'LoadInstructions');
    // The title waits until the text stands in the panel. For a party that can resume, this call
    // also starts the countdown.
    await (this.canResume ? this.showContinueText() : this.showDestinationText());
    void this.showTitleText(this.phrase('narrative_outro.enjoy_your_trip').toUpperCase());
  }

  async showTitleText(text: string): Promise<void> {
    const { titleText: title } = this;
    title.text = text;
    title.wrapWidth = 0;
    TextUtil.scaleDownSingleLineTextToWidth(title, this.game.width * 0.9);
    title.x = this.logo.x;
    title.alpha = 0;
    title.top = this.logoBottom;
    title.scale.set(0.5);
    title.visible = true;
    await Promise.all([this.fade(title, 1, 300), this.grow(title, 1, 300)]);
  }

  async showContinueText(): Promise<void> {
    this.destinationText.alpha = 0;
    this.placeTexts();
    this.timerIntervalId = setInterval(() => this.onTimeUpdate(), 1000);
    this.startTimerTime = Date.now();
    // Called at once, because the interval first fires after a second and the text would lack its
    // clock until then. The start time has to be set before.
    this.onTimeUpdate();
    await this.fade(this.destinationText, 1, 600);
  }

  /** Counts by the wall clock: the ride goes on while the phone is put away. */
  onTimeUpdate(): void {
    const elapsed = Date.now() - this.startTimerTime;
    // After 61,400 ms 238.6 seconds are left, rounded to 239 and shown as 3:59. With less than
    // half a second left the result is 0, and the countdown is over.
    const remaining = Math.round((LoadInstruction.WAIT_FOR_CONTINUE_MS - elapsed) / 1000);
    const { destinationText, destinationTextGroup, game } = this;
    if (remaining > 0) {
      const seconds = TextUtil.leftPad(remaining % 60, '0', 2);
      destinationText.text = `${this.phrase('narrative_outro.load_continue_later')}${Math.floor(remaining / 60)}:${seconds}`;
      return;
    }
    // Stopped first, so that the change to the button happens only once.
    clearInterval(this.timerIntervalId);
    destinationText.text = this.phrase('narrative_outro.load_continue_now');
    // The new text has another size, so the group has to be centred again.
    destinationTextGroup.centerX = game.width / 2;
    destinationTextGroup.centerY = this.panel.top + this.panel.height * 0.4;
    void this.showPostMergeContinue();
  }

  /** The ride's name arrives at the speed of light. */
  async showDestinationText(): Promise<void> {
    const { destinationText: above, game, origLineEffectScale: size, textLineEffect: light, zephraneText: name } = this;
    // Both are made only for a party that can't resume.
    if (!name || !light) return;
    // Made transparent before placeTexts shows the group, which would otherwise flash up complete.
    for (const part of [above, name, light]) part.alpha = 0;
    this.placeTexts();
    // Shrunk after the placing, so that the group is laid out by its full size.
    above.scale.set(0.5);
    name.scale.set(0.4);
    light.scale.set(size * 0.2);
    // The upper line takes 500 ms and the pause 900, so the name sets off after 1.4 seconds.
    await Promise.all([this.fade(above, 1, 500), this.grow(above, 1, 500)]);
    await PromiseUtil.time(game, 900);
    const { tweens } = game;
    // Not awaited: the light runs beside the name, and the name sets the pace.
    tweens.to(light, { alpha: 1, scale: size * 1.3 }, { duration: 600, easing: Easing.Quint.Out });
    // Goes slightly past its size, to 1.05, and settles at 1 in the next step.
    await PromiseUtil.tween2(tweens.to(name, { alpha: 1, scale: 1.05 }, { duration: 400, easing: Easing.Quint.Out }));
    await Promise.all([
      PromiseUtil.tween2(tweens.to(name, { scale: 1 }, { duration: 500, easing: Easing.Cubic.In })),
      PromiseUtil.tween2(tweens.to(light, { alpha: 0, scale: size * 0.2 }, { duration: 1000, easing: Easing.Cubic.In })),
    ]);
  }

  /** A ring that fills while the party waits, and a way out meanwhile. */
  async showCountdownRadial(): Promise<void> {
    // The phone was put away while the page still built up.
    if (this.isTimeUp) return;
    const { bottomGreenButton: button, game } = this;
    const { width, height } = game;
    button.visible = true;
    const group = (this.countGroup = new Group(game, this));
    const disc = group.add(new Graphics(game));
    disc.beginFill(0x16427f);
    disc.circle(0, 0, width * 0.0575);
    disc.endFill();
    const ring = group.add(new RadialProgressBar(game, 0, 0, 0xffffff, width * 0.05, width * 0.025, -90));
    // Between the panel's text and the edge of a low screen.
    group.scale.set(this.isWideDevice ? 1.5 : 1.9);
    group.x = button.centerX;
    group.top = button.top;
    // Starts level with the button but is lifted if it would reach too low: on a screen 1000 high,
    // a bottom of 1010 becomes 990.
    group.bottom = Math.min(group.bottom, height * 0.99);
    group.alpha = 0;
    // Hidden since the constructor. QUIT is offered only as long as the party waits.
    this.redQuitButton.visible = this.redQuitButtonText.visible = true;
    await this.fade(group, 1, 500);
    // The ring only shows the time. The end comes from onTimeUpdate, whose clock started earlier,
    // and showPostMergeContinue then destroys the ring with its group.
    void ring.loop(LoadInstruction.WAIT_FOR_CONTINUE_MS);
  }

  async showPostMergeContinue(): Promise<void> {
    // Set before the first wait. If the countdown ends while show is still busy,
    // showCountdownRadial finds the flag and leaves the page to the button.
    this.isTimeUp = true;
    // The group is missing when the time ran out before the ring was built.
    for (const object of [this.redQuitButton, this.redQuitButtonText, this.countGroup]) object?.destroy();
    await this.bottomButtonClick();
    KVAnalyticsManager.Instance.trackAction('Continue', 'Outro', 'Continue', '');
    // The race is scheduled before the change of state, so that it stands when the next state
    // begins.
    GameController.Instance.raceController.scheduleOnDeviceRaceFromLast(0);
    const { current } = this.game.state;
    // Only a SpaceBaseState is asked for the transition; in any other state the press leads no
    // further.
    if (current instanceof SpaceBaseState) void current.transitionToPreRaceState();
  }

  async showRegularFinishButton(): Promise<void> {
    await PromiseUtil.time(this.game, 2000);
    await this.bottomButtonClick();
    // Reported before the state is cleared, and outside the loop, so that further presses neither
    // report nor clear again.
    this.reportExit();
    GameController.Instance.state.clear();
    // A host that doesn't close the game is asked again at the next press.
    const { bottomGreenButton: button, game } = this;
    // Asks the host, pauses, then waits for the next press, for as long as the page exists.
    while (this.exists) {
      // Presses during the request are ignored, so no second request starts beside the first.
      button.ignoresInput = true;
      // A refusal or a timeout is swallowed, since the loop offers the button again in either
      // case.
      const answer = callHost(() => OrblyAPI.closeGame(), SHORT_HOST_TIMEOUT_MS).catch(() => {});
      // Both have to end: a quick answer still leaves the button shut for 1000 ms, a slow one
      // keeps it shut until the timeout.
      await Promise.all([answer, PromiseUtil.time(game, QUIT_AGAIN_MS)]);
      button.ignoresInput = false;
      await PromiseUtil.signal(button.onButtonClickedSignal);
    }
  }

  private async bottomButtonClick(): Promise<void> {
    const { bottomGreenButton: button } = this;
    // Made visible only now, as the constructor left it hidden.
    button.visible = true;
    await button.show();
    await PromiseUtil.signal(button.onButtonClickedSignal);
  }

  private reportExit(): void {
    const analytics = KVAnalyticsManager.Instance;
    analytics.trackAction('Exit', 'Outro', 'Exit', '');
    // Sent without waiting, so a slow report doesn't hold up the closing.
    void analytics.endTiming('Zentaro', 'Zentaro', 'Game', '');
  }

  private addShip(): ShipSprite {
    const { width, height } = this.game;
    const ship = this.add(new ShipSprite(this.game));
    scaleToBounds(ship, width * 0.8, height * 0.8);
    ship.centerX = width / 2;
    // Below both lines of the farewell.
    ship.top = height * 0.35;
    ship.alpha = 0;
    return ship;
  }

  private addRideVehicle(): RideVehicle {
    const vehicle = this.add(new RideVehicle(this.game));
    vehicle.centerY = this.game.height * 0.45;
    vehicle.x = this.game.width / 2;
    return vehicle;
  }

  /** On low screens the car is smaller and stands lower. */
  private makeRoomForTitle(): void {
    const { rideVehicle: vehicle } = this;
    // A returning party has a ship instead, which addShip has already placed.
    if (!vehicle) return;
    const top = this.logoBottom + this.titleText.height;
    const { height } = vehicle.car;
    // With the title's lower edge at 300, the panel at 680 and a car 475 high, 380 remain and the
    // scale is 0.8. It never goes above 1.
    vehicle.scale.set(Math.min(1, (this.panel.top - top) / height));
    // In the same example the centre must be at 300 + 190 = 490 or lower, so that the roof stays
    // clear of the title. A vehicle that already stands lower keeps its place.
    vehicle.y = Math.max(vehicle.y, top + (height / 2) * vehicle.scale.y);
  }

  /** Closes the game, and leaves the party its record for the race after the ride. */
  private addRedQuit(): Sprite {
    const { width, height } = this.game;
    const button = this.add(new Sprite(this.game, 0, height * 0.01, 'quit-button'));
    scaleToSingleBound(button, width * 0.25);
    button.right = width * 0.99;
    button.inputEnabled = true;
    // showCountdownRadial brings it in together with its text.
    button.visible = false;
    button.events.onReleaseOver.add(() => {
      this.game.sound.play('cta-button');
      this.reportExit();
      // The party boards now: from here on counts whether its next launch belongs to another ride.
      GameController.Instance.state.save();
      // Nothing waits for an answer here, and the page stays as it is if the host doesn't close
      // the game.
      tellHost(() => OrblyAPI.closeGame());
    });
    return button;
  }

  private addRedQuitText(): Text {
    // The text is a separate object laid over the button, so the button has to be made and placed
    // first.
    const { centerX, centerY } = this.redQuitButton;
    const text = this.addPhrase('buttons.quit', { fontSize: Game.FONT_SIZE_SMALL, strokeThickness: Game.FONT_STROKE_SMALL });
    text.anchor.set(0.5);
    text.fixedSize = true;
    text.x = centerX;
    text.y = centerY;
    text.visible = false;
    return text;
  }

  /** The panel as it stands on the page, unfolded or not. */
  private get panel(): { centerX: number; centerY: number; top: number; height: number } {
    const { backplate, origBackplateScale, x, y } = this.panelDialog;
    // Worked out from the picture and its full scale, not from the current height, which changes
    // as the panel unfolds. A picture 400 high at 0.5 gives 200, and the top lies 100 above the
    // centre.
    const height = backplate.naturalHeight * origBackplateScale;
    return { centerX: x + backplate.x, centerY: y + backplate.y, top: y + backplate.y - height / 2, height };
  }

  private placeTexts(): void {
    const { destinationTextGroup: group, panel } = this;
    group.centerX = panel.centerX;
    // Close under the panel's upper edge, at 5 percent of its height. The group becomes visible
    // here, so callers make its parts transparent first.
    group.top = panel.top + panel.height * 0.05;
    group.visible = true;
  }

  private phrase(key: string): string {
    return LocalizationManager.Instance.text(key);
  }

  private fade(object: DisplayObject, alpha: number, duration: number): Promise<void> {
    return PromiseUtil.tween2(this.game.tweens.to(object, { alpha }, { duration }));
  }

  private grow(object: DisplayObject, scale: number, duration: number): Promise<void> {
    // Back.Out runs a little past the target and returns to it, which gives the texts their
    // bounce.
    return PromiseUtil.tween2(this.game.tweens.to(object, { scale }, { duration, easing: Easing.Back.Out }));
  }

  private addShadow(text: Text): void {
    text.setShadow(0, this.game.height * 0.005, 'rgba(128, 0, 128, 1)', 0, 'both');
  }

  /**
   * Built anew at each reading, so a caller can change or spread its copy without touching the
   * others.
   */
  private get yellow(): TextStyle {
    return {
      fontFamily: Game.DEFAULT_FONT, fill: Game.FONT_COLOUR_YELLOW, fontSize: Game.FONT_SIZE_LARGE, align: 'center', wrapWidth: this.game.width * 0.9,
    };
  }

  private get white(): TextStyle {
    return {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, strokeThickness: Game.DEFAULT_STROKE_THICKNESS, align: 'center', wrapWidth: this.game.width * 0.9,
    };
  }

  private get largeWhite(): TextStyle {
    // Takes over font, stroke and alignment from white, so a change there shows here too.
    return { ...this.white, fontSize: 75, wrapWidth: this.game.width * 0.94 };
  }
}
