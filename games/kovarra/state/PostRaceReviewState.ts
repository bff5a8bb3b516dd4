/*
 * Ends the race for the party: the place is told, the parts are granted, and the way leads on to
 * the hub or the outro. create() lays everything out from the unpaid placement, has reward() book
 * the earnings, and starts playContent(), which reveals label, place, crew, text and panel in
 * turn. The reward is thus booked before anything is seen, and the button only leads away.
 * transitionToHub() closes the race under the overlay and picks the next state.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { TextUtil } from 'corvail-common/util/TextUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Text, type TextStyle } from 'engine/display/Text';
import { Easing, type EasingFunction } from 'engine/Easing';
import { CTAButton } from 'games/kovarra/component/button/CTAButton';
import { addRaceTitle } from 'games/kovarra/component/race/addRaceTitle';
import { RaceCrew } from 'games/kovarra/component/race/RaceCrew';
import { raceReportWithPlace } from 'games/kovarra/component/race/raceReport';
import { StarRain } from 'games/kovarra/component/race/StarRain';
import { RewardPanel } from 'games/kovarra/component/RewardPanel';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { MissionType } from 'games/kovarra/logic/mission/Mission';
import { playThrough, whileOpen } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';
import { StateNames } from 'games/kovarra/StateNames';

const PLACE_SIZE = 200;

/** Tells the party its place, and what it has earned by the race. */
export class PostRaceReviewState extends SpaceBaseState {
  placementTextLabel!: Text;
  placementTextNumber!: Text;
  continueImprovingText!: Text;
  continueButton!: CTAButton;
  rewardPanel!: RewardPanel;
  private crew!: RaceCrew;
  /** For the winner only. */
  private stars?: StarRain;

  override init(): void {
    this.stateName = StateNames.POST_RACE_REVIEW;
    super.init(true, false);
  }

  override preload(): void {
    super.preload();
    RaceCrew.preload(this.load);
    StarRain.preload(this.load);
    for (const key of ['mission-reward-window', 'ship-part-icon']) this.load.image(key, `assets/hub/${key}.png`);
  }

  override create(): void {
    void super.create();
    const { add, game } = this;
    const { width, height } = game;
    const phrases = LocalizationManager.Instance;
    // Counted from 0, and read before reward(), which clears it.
    const placement = GameController.Instance.state.unpaidRacePlacement ?? 0;
    const hasWon = placement === 0;
    const parts = hasWon ? 2 : 1;
    addRaceTitle(this, 'race.race_complete');
    // Added before the texts, so that the stars fall behind them.
    this.stars = hasWon ? add.existing(new StarRain(game)) : undefined;
    this.placementTextLabel = this.addText(phrases.text('race.you_placed'), height * 0.15, { fill: Game.FONT_COLOUR_BLUE });
    this.placementTextLabel.anchor.set(0.5);
    // The 0 is only a start, as y is set below from the label. On a screen 1600 high, 5% would be
    // 80, so half the letter size, 100, is taken; from 2000 on the share of the height decides.
    this.placementTextNumber = this.addText(TextUtil.getOrdinalFormattedString(placement + 1), 0, {
      fontSize: PLACE_SIZE, lineSpacing: -height * 0.02,
    });
    // Low screens would push it into the label.
    this.placementTextNumber.y = this.placementTextLabel.bottom + Math.max(height * 0.05, PLACE_SIZE / 2);
    this.placementTextNumber.anchor.set(0.5);
    const text = phrases.text(hasWon ? 'race.fastest_ship' : 'race.upgrade_your_ship');
    // Hangs from the number's lower edge, so the number needs its place and anchor first.
    this.continueImprovingText = this.addText(text, this.placementTextNumber.bottom, { fill: Game.FONT_COLOUR_BLUE });
    this.continueImprovingText.anchor.set(0.5, 0);
    TextUtil.fitLines(this.continueImprovingText, width * 0.9, height * 0.4);

    this.continueButton = add.existing(new CTAButton(game, phrases.text('buttons.claim'), undefined, false, this.shutdownSignal));
    this.continueButton.centerX = width / 2;
    this.continueButton.centerY = height * 0.875;
    this.rewardPanel = add.existing(new RewardPanel(game, parts));
    this.rewardPanel.x = width / 2;
    this.rewardPanel.bottom = this.continueButton.top - height * 0.02;
    const floor = this.rewardPanel.top - height * 0.008;
    // The crew gets the room left between the text and the panel, so it can be built only when
    // both have their final size and place.
    this.crew = add.existing(new RaceCrew(game, width / 2, floor, placement, floor - this.continueImprovingText.bottom));
    this.reward(placement, parts);
    playThrough(this.playContent());
  }

  async playContent(): Promise<void> {
    const { continueButton, game, shutdownSignal } = this;
    const { placementTextLabel: label, placementTextNumber: place, continueImprovingText: text, rewardPanel: reward } = this;
    // Hidden only now, after the layout has measured them, and before the doors open.
    for (const part of [label, place, text, reward]) part.visible = false;
    await PromiseUtil.time(game, 350, shutdownSignal);
    await whileOpen(this, this.openDoors());
    await this.fadeIn(label, 300);
    await PromiseUtil.time(game, 250, shutdownSignal);
    await this.grow(place, 300, Easing.Bounce.Out);
    // Crew and stars start together, and the stars are there only for a winner.
    this.crew.appear();
    this.stars?.start();
    await PromiseUtil.time(game, 500, shutdownSignal);
    await this.fadeIn(text, 500);
    await PromiseUtil.time(game, 250, shutdownSignal);
    await this.grow(reward, 400, Easing.Back.Out);
    await PromiseUtil.time(game, 250, shutdownSignal);
    // Not awaited, so a click is heard from the button's first moment on.
    void continueButton.show();
    await PromiseUtil.signal(continueButton.onButtonClickedSignal, shutdownSignal);
    void continueButton.hide();
    await this.transitionToHub();
  }

  async transitionToHub(): Promise<void> {
    // The screen is covered before the race is closed and the next state begins.
    await whileOpen(this, this.showOverlay());
    const { raceController, state } = GameController.Instance;
    raceController.postRaceComplete();
    // Asked only after postRaceComplete(), so the choice goes by the state that call leaves
    // behind.
    this.startState(state.shouldForceOutroAfterRace ? StateNames.OUTRO : StateNames.HUB);
  }

  /** Once, and stored at once: the app may be closed on this screen. */
  private reward(placement: number, parts: number): void {
    const controller = GameController.Instance;
    const { achievementManager, missionManager, state } = controller;
    controller.addPendingShipParts(parts);
    void achievementManager.onShipLaunch();
    // Keeps the place for later, as the unpaid one is cleared below.
    state.lastRacePlacement = placement;
    missionManager.addMissionPendingProgress(MissionType.RACE_PARTICIPATION, 1);
    // A winner gets progress for both missions, for taking part and for winning.
    if (placement === 0) {
      void achievementManager.onSpaceRaceWin();
      missionManager.addMissionPendingProgress(MissionType.RACE_WIN, 1);
    }
    KVAnalyticsManager.Instance.trackState('content/game/inqueue/minigame/result', 'SpaceRaceResult', raceReportWithPlace(false));
    // Marks the race as paid, and so comes after all that is granted for it.
    state.unpaidRacePlacement = undefined;
  }

  /**
   * Centred across the screen only once the caller sets the anchor. The style comes last and may
   * replace the medium size, as it does for the place.
   */
  private addText(text: string, y: number, style: TextStyle): Text {
    return this.add.existing(new Text(this.game, this.game.width / 2, y, text, {
      ...Game.DEFAULT_FONT_STYLE, fontSize: Game.FONT_SIZE_MEDIUM, align: 'center', ...style,
    }));
  }

  private async fadeIn(part: DisplayObject, duration: number): Promise<void> {
    // Made visible first, since the tween changes only the alpha, from 0 to what it was.
    part.visible = true;
    await PromiseUtil.tween2(this.tweens.from(part, { alpha: 0 }, { duration }), this.shutdownSignal);
  }

  /**
   * Ends at the scale the part had before, so whatever the layout has set is kept.
   */
  private async grow(part: DisplayObject, duration: number, easing: EasingFunction): Promise<void> {
    part.visible = true;
    await PromiseUtil.tween2(this.tweens.from(part.scale, { x: 0, y: 0 }, { duration, easing }), this.shutdownSignal);
  }
}
