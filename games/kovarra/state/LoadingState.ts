/*
 * Takes the game from its first files to its first real screen. Preload queues the data, pictures
 * and sounds; create then checks that the vital ones are usable, reads the configuration, and
 * waits for the host while the next screen's files are already being fetched. After that a stored
 * game is continued or replaced, and only then are races and missions set up and the first screen
 * chosen. That order matters, because the later steps read what the earlier ones have settled in
 * the controller.
 */
import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { BaseState } from 'corvail-common/state/BaseState';
import { canStart } from 'corvail-common/state/canStart';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import type { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import { ContinueGameDialog } from 'games/kovarra/component/dialog/ContinueGameDialog';
import { loadHub } from 'games/kovarra/component/hub/loadHub';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { loadIntro } from 'games/kovarra/intro/loadIntro';
import { GameController } from 'games/kovarra/logic/GameController';
import { MapController } from 'games/kovarra/logic/MapController';
import type { MissionDefinition } from 'games/kovarra/logic/mission/Mission';
import { RaceController } from 'games/kovarra/logic/RaceController';
import type { PlanetStruct } from 'games/kovarra/model/PlanetStruct';
import { StateNames } from 'games/kovarra/StateNames';

/**
 * The keys are the names under which create and prepareRaces read the files from the cache; the
 * paths are relative to the assets folder.
 */
const DATA: readonly (readonly [key: string, file: string])[] = [
  ['config', 'json/config.json'],
  ['mission-config', 'json/mission-config.json'],
  ['race-config', 'json/race-config.json'],
  ['i18n', 'lang/strings.json'],
  ['map', 'map/map.json'],
  ['build-info', 'json/build-info.json'],
];

const IMAGES: readonly (readonly [key: string, file: string])[] = [
  ['logo', 'cutscene/kv_logo.png'],
  ['logo-text', 'cutscene/logo-text.png'],
  ['sparkle', 'cutscene/sparkle.png'],
  ['button-continue', 'button/continue_button.png'],
  ['button-startagain', 'button/startagain_button.png'],
  ['back-button-small', 'button/back_button_small.png'],
  ['confirm-button-small', 'button/confirm_button_small.png'],
];

/**
 * Unlike the pictures, these paths carry no file extension.
 */
const SOUNDS: readonly (readonly [key: string, file: string])[] = [
  ['cta-button', 'ui/cta-button'],
  ['dialog-entry', 'hub/mission-dialog'],
  ['doors_close', 'race/doors_close'],
  ['doors_open', 'race/doors_open'],
];

const SHORTEST_STAY_MS = 1000;

/** Loads what every screen needs, meets the host and the party, and opens the first screen. */
export class LoadingState extends BaseState {
  /**
   * There only if a stored game was found, and dropped at shutdown so that no old dialog is held
   * on to.
   */
  continueDialog?: ContinueGameDialog;

  override preload(): void {
    super.preload();
    const { load } = this;
    for (const [key, file] of DATA) load.json(key, `assets/${file}`);
    for (let race = 0; race < RaceController.NUM_RACES; race++) load.json(`race-${race}`, `assets/json/race-${race}.json`);
    for (const [key, file] of IMAGES) load.image(key, `assets/${file}`);
    for (const [key, file] of SOUNDS) SoundUtil.loadSound(load, key, `assets/sound/${file}`);
  }

  override async create(): Promise<void> {
    void super.create();
    const { game } = this;
    // Ends create when something vital is missing or broken. The code below reads the map and the
    // missions without a check of its own.
    if (!canStart(this, Game.DEFAULT_FONT, 'mission-config', 'race-config', 'map')) return;
    const config = KovarraConfig.Instance;
    config.parse(this.cache.json('config'));
    // Replaces the function for the whole page, so it has to come before the controller and its
    // log lines.
    if (!config.enableConsoleLogs) console.log = () => {};
    // The controller is made here: it needs the configuration.
    const controller = GameController.Instance;
    controller.calculateDefaultTextSizes(game.width, game.height);
    game.runsInBackground = config.quickTest;
    addFullScreen(this, 'background');
    const loadingText = this.showLoadingText();
    // Not waited for: the overlay goes away while the host is being asked.
    void this.dismissOverlay();

    // Both run side by side: a host that is ready after 300 ms still leaves the text up for 1000
    // ms, one that takes 3000 ms for 3000 ms and not 4000.
    await Promise.all([
      PromiseUtil.time(game, SHORTEST_STAY_MS, this.shutdownSignal),
      controller.init(() => this.fetchAhead()),
    ]);
    // Not sooner: the host's own card, on which the party is chosen, pauses the page as well.
    PauseUtil.addHooks(game);
    MapController.Instance.parse(this.cache.json<Partial<PlanetStruct>[]>('map')!);
    // Needs the players, which are known only after the controller's init.
    controller.achievementManager.initialise(controller.players, `kovarra${controller.parkPrefix.toUpperCase()}`);
    if (controller.hasActiveSession()) {
      // Makes room for the dialog, which takes over the screen.
      loadingText.visible = false;
      // A new game is waited for, so that the steps below see the fresh record and not the stored
      // one.
      if (!(await this.askToContinue())) await controller.startNewGame();
    }
    controller.state.sessionStarted = true;
    this.prepareRaces();
    controller.missionManager.init(this.cache.json<MissionDefinition[]>('mission-config')!);
    // Worked out again and not remembered from fetchAhead: a party that chose to start again goes
    // to the intro, though its stored game pointed to the hub.
    await this.fadeToState(this.firstScreen);
  }

  override shutdown(): void {
    this.continueDialog = undefined;
    super.shutdown();
  }

  /** Fetches the first screen's files while the host gathers the party. */
  private fetchAhead(): void {
    // Goes by the record as it stands before the party has answered, so it is only a forecast of
    // the first screen.
    if (this.firstScreen === StateNames.HUB) loadHub(this.load);
    else loadIntro(this.load);
    this.load.font(Game.DEFAULT_FONT, 'assets/common/font/orbitron-bold.otf');
    // This runs outside preload, so the queue has to be set going by hand.
    this.load.start();
  }

  /**
   * Both conditions must hold for the hub. A party that knows the introduction but has to name its
   * queue again goes to the intro.
   */
  private get firstScreen(): string {
    const { ftueCompleted, needsQueue } = GameController.Instance.state;
    return ftueCompleted && !needsQueue ? StateNames.HUB : StateNames.INTRO;
  }

  /** Tells who played, if it wasn't this party. */
  private async askToContinue(): Promise<boolean> {
    const controller = GameController.Instance;
    // Stays undefined for the same party, and the dialog then comes without names.
    const names = controller.isPlayingWithNewParty() ? controller.previousPlayers.map(({ name }) => name) : undefined;
    const dialog = new ContinueGameDialog(this.game, this.shutdownSignal, names);
    this.continueDialog = this.add.existing(dialog);
    // The answer may come before the dialog has quite arrived.
    const answer = PromiseUtil.signal(dialog.onOptionSelected, this.shutdownSignal);
    await dialog.show();
    const shouldContinue = await answer;
    // Waited for, so that the dialog is gone before the caller starts a new game or leaves the
    // screen.
    await dialog.hide();
    return shouldContinue;
  }

  /** After the record is settled, which decides whether the party may race. */
  private prepareRaces(): void {
    const { raceController } = GameController.Instance;
    // The configuration goes in before the movements, which are added race by race.
    raceController.init(this.cache.json('race-config'));
    // Must match the loop in preload, which stored the files under the same keys, from race-0 on.
    for (let race = 0; race < RaceController.NUM_RACES; race++) {
      raceController.addRaceMovementData(race, this.cache.json(`race-${race}`));
    }
  }

  /**
   * Returns the text so that create can hide it later. Until then it fades between full and 0.4
   * opacity, 900 ms each way, without end.
   */
  private showLoadingText(): Text {
    const { width, height } = this.game;
    const text = this.make.text(width / 2, height / 4, LocalizationManager.Instance.text('intro.loading_text'), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_LARGE,
      fill: Game.DEFAULT_FONT_COLOUR,
      align: 'center',
    });
    text.anchor.set(0.5);
    text.fixedSize = true;
    // A slow host is waited for, and the screen must not look stuck.
    this.tweens.to(text, { alpha: 0.4 }, { duration: 900, easing: Easing.Sine.InOut, yoyo: true, repeat: Infinity });
    return this.add.existing(text);
  }
}
