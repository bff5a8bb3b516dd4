/*
 * Brings the game from its first files to its first screen. create reads the configuration, makes
 * the controller, lets the party be chosen on the host's card and then looks at the stored state.
 * An unfinished visit leads to askToResume, which switches between two dialogs until the party
 * goes on or confirms a fresh start. Both ways end in chooseStateToStart. The order in create
 * matters, since the steps use what earlier ones have set up.
 */
import { WaitingDots } from 'corvail-common/component/WaitingDots';
import { LONG_PAUSE_MS } from 'corvail-common/component/dialog/restWhereTapped';
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { BaseState } from 'corvail-common/state/BaseState';
import { canStart } from 'corvail-common/state/canStart';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { scaleToSingleBound } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { ConfirmationDialog } from 'games/brackwell_mania/component/ConfirmationDialog';
import { CONFIRMATION_KEYS, loadKit } from 'games/brackwell_mania/component/kitFiles';
import { ResumeDialog } from 'games/brackwell_mania/component/ResumeDialog';
import { Game } from 'games/brackwell_mania/Game';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController, type GameInfoFile } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { CutSceneState } from 'games/brackwell_mania/state/CutSceneState';
import { StateNames } from 'games/brackwell_mania/StateNames';

const DATA: readonly (readonly [key: string, file: string])[] = [
  ['config', 'json/config.json'],
  ['game-info', 'json/game-info.json'],
  ['cut-scenes', 'json/cut-scenes.json'],
  ['poster-data', 'json/poster.json'],
  ['i18n', 'lang/en.json'],
  ['build-info', 'json/build-info.json'],
];

/**
 * Each name serves as font family and as file name: Arcade is read from assets/font/Arcade.ttf.
 */
const FONTS = ['PaytoneOne', 'Sancreek-Regular', 'Arcade', 'Lobster-Regular'];

/** Loads what every screen needs, meets the host and the party, and opens the first screen. */
export class LoadingState extends BaseState {
  override preload(): void {
    super.preload();
    for (const [key, file] of DATA) this.load.json(key, `assets/${file}`);
    loadKit(
      this.load, ...CONFIRMATION_KEYS, 'big-btn-left-clean', 'big-btn-right-clean', 'prompt-arrow', 'next-button',
      'snd_ui_click', 'snd_back', 'typewriter_loop',
    );
  }

  override async create(): Promise<void> {
    void super.create();
    const { game } = this;
    const config = BrackwellConfig.Instance;
    // Comes before the first use of the controller and of settings such as enableConsoleLogs, park
    // and quickTest.
    config.parse(this.cache.json('config'));
    // Silences console.log for the whole page; warnings and errors still come through.
    if (!config.enableConsoleLogs) console.log = () => {};
    // On false the start ends here: no controller is made and the game remains in this state.
    if (!canStart(this, Game.DEFAULT_FONT, 'game-info')) return;
    void this.dismissOverlay();
    const dots = this.add.existing(new WaitingDots(game));
    // The controller is made here: it needs the configuration.
    const controller = GameController.Instance;
    await controller.init(this.cache.json<GameInfoFile>('game-info')!);
    for (const family of FONTS) this.load.font(family, `assets/font/${family}.ttf`);
    // These fonts are queued after preload is over, so the loader has to be started by hand.
    // Nothing waits for it here: the fonts load while the party is being chosen.
    this.load.start();
    // The lines below read controller.players, which must not happen before the party is settled.
    await controller.openPlayerManagement();
    controller.achievementManager.initialise(controller.players, `brackwellMania${controller.parkPrefix.toUpperCase()}`);
    // Not sooner: the host's own card, on which the party is chosen, pauses the page as well.
    PauseUtil.addHooks(game);
    controller.calculateDefaultTextSizes(game.width, game.height);
    BKMAnalyticsManager.Instance.init(
      config.park, controller.parkPrefix.toUpperCase(), controller.hasPrimaryPlayer(), controller.players.length, 0,
    );
    game.runsInBackground = config.quickTest;
    // Read once and kept, because the answer is needed again after the dialogs and
    // chooseStateToStart sets the same flag to true.
    const hasStoredGame = this.shouldShowResumePrompt();
    if (hasStoredGame) dots.destroy();
    if (hasStoredGame && await this.askToResume()) {
      await this.showOverlay();
      // The party may have changed since the game was stored, so the quotas are fitted to it
      // first: 60 of 90 for two players becomes 90 of 135 for three.
      controller.recalculateQuotas();
      controller.leadBackToUnplayedGame();
      controller.makeUpForMissedResults();
    } else {
      // Started before the overlay so that both run at once. Without a stored game nobody waits
      // for it.
      const timed = this.restartTiming();
      await this.showOverlay();
      if (hasStoredGame) {
        // The time that ends is reported with the game that the party gives up.
        await timed;
        await controller.recycleState();
      }
    }
    this.chooseStateToStart();
  }

  /** A visit was left unfinished. */
  shouldShowResumePrompt(): boolean {
    return GameController.Instance.state.sessionStarted;
  }

  /** Who hasn't been in the hub yet hears the story first. */
  chooseStateToStart(): void {
    const { state } = GameController.Instance;
    // From now on the visit counts as unfinished, and a launch that finds this flag saved asks
    // whether to resume.
    state.sessionStarted = true;
    if (state.ftueCompleted) this.startState(StateNames.INTRO);
    else CutSceneState.showCutScene(this.game, 'intro', StateNames.INTRO);
  }

  /**
   * The running time must be closed before a new one begins. The new start isn't awaited, so a
   * caller waits just for the end of the old one.
   */
  private async restartTiming(): Promise<void> {
    await BKMAnalyticsManager.Instance.onFullGameTime(false);
    void BKMAnalyticsManager.Instance.onFullGameTime(true);
  }

  /** False when the party gives its stored game up, and confirms it. */
  private async askToResume(): Promise<boolean> {
    const { game, shutdownSignal } = this;
    // Loaded here and not in preload, as only a party with a stored game gets to see it.
    this.load.image('stage-bg', 'assets/common/stage-bg.png');
    await PromiseUtil.load(this.load);
    const phrases = LocalizationManager.Instance;
    // The names on the left follow the order of the keys on the right; change both together.
    const [title, text, no, yes] = ['title', 'text', 'no', 'yes'].map((key) => phrases.text(`resume.confirm_dialog.${key}`));
    const confirmation = new ConfirmationDialog(game, title.toUpperCase(), text, no.toUpperCase(), yes.toUpperCase(), false);
    const resume = new ResumeDialog(game);
    await this.showBackground();
    this.showTopBanner();
    // Added after background and banner, so that both dialogs lie in front of them.
    this.add.existing(resume);
    this.add.existing(confirmation);

    const analytics = BKMAnalyticsManager.Instance;
    while (true) {
      // Listening starts before the dialog is shown, so an answer given while it is still coming
      // in isn't lost. The confirmation below does the same.
      const answer = PromiseUtil.signal(resume.onButtonClickedSignal, shutdownSignal);
      await resume.show();
      if (await answer) return true;
      await resume.hide();
      const choice = PromiseUtil.signal(confirmation.onButtonClickedSignal, shutdownSignal);
      await confirmation.show(LONG_PAUSE_MS);
      const isConfirmed = await choice;
      // Reported for a refusal as well as for a confirmation, so one visit can send several of
      // these.
      analytics.onGameResumeChoice(isConfirmed, GameController.Instance.didPlayersChange());
      if (isConfirmed) return false;
      // The party has thought better of it, and the loop puts the first question again.
      await confirmation.hide();
    }
  }

  /** The stage rises from below. */
  private async showBackground(): Promise<void> {
    const { width, height } = this.game;
    // Starts with its top edge on the lower edge of the screen, out of sight. On a screen 1920
    // high, a picture 1000 high travels from 1920 to 920.
    const background = this.add.existing(new Sprite(this.game, 0, height, 'stage-bg'));
    scaleToSingleBound(background, width);
    await PromiseUtil.tween2(this.tweens.to(background, { bottom: height }, { duration: 400 }), this.shutdownSignal);
  }

  /** It stays while one question makes way for the other. */
  private showTopBanner(): void {
    const topBanner = this.add.existing(new Sprite(this.game, 0, 0, 'banner-header'));
    scaleToSingleBound(topBanner, this.game.width);
    // Waits just above the screen. The slide isn't awaited, so the first dialog comes in
    // meanwhile.
    topBanner.bottom = 0;
    this.tweens.to(topBanner, { top: 0 }, { duration: 300 });
  }
}
