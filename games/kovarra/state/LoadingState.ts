import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { BaseState } from 'corvail-common/state/BaseState';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { SoundUtil } from 'corvail-common/util/SoundUtil';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { Game } from 'games/kovarra/Game';
import { GameController } from 'games/kovarra/logic/GameController';
import { MapController } from 'games/kovarra/logic/MapController';
import { RaceController } from 'games/kovarra/logic/RaceController';
import { StateNames } from 'games/kovarra/StateNames';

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

const SOUNDS: readonly (readonly [key: string, file: string])[] = [
  ['cta-button', 'ui/cta-button'],
  ['dialog-entry', 'hub/mission-dialog'],
  ['doors_close', 'race/doors_close'],
  ['doors_open', 'race/doors_open'],
];

const SHORTEST_STAY_MS = 1000;

/** Loads what every screen needs, meets the host and the party, and opens the first screen. */
export class LoadingState extends BaseState {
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
    const { cache, game } = this;
    LocalizationManager.Instance.init('en', cache.json('i18n') ?? {});
    KovarraConfig.Instance.parse(cache.json('config'));
    const controller = GameController.Instance;
    controller.calculateDefaultTextSizes(game.width, game.height);
    this.showLoadingText();
    void this.dismissOverlay();
    await Promise.all([PromiseUtil.time(game, SHORTEST_STAY_MS, this.shutdownSignal), controller.init()]);
    PauseUtil.addHooks(game);
    MapController.Instance.parse(cache.json('map') ?? []);
    controller.achievementManager.initialise(controller.players, `kovarra${controller.parkPrefix.toUpperCase()}`);
    controller.state.sessionStarted = true;
    controller.raceController.init(cache.json('race-config') ?? {});
    for (let race = 0; race < RaceController.NUM_RACES; race++) {
      controller.raceController.addRaceMovementData(race, cache.json(`race-${race}`));
    }
    controller.missionManager.init(cache.json('mission-config') ?? []);
    await this.fadeToState(controller.state.ftueCompleted ? StateNames.HUB : StateNames.INTRO);
  }

  private showLoadingText(): void {
    const { width, height } = this.game;
    const text = this.add.text(width / 2, height / 4, LocalizationManager.Instance.text('intro.loading_text'), {
      fontFamily: Game.DEFAULT_FONT,
      fontSize: Game.FONT_SIZE_LARGE,
      fill: Game.DEFAULT_FONT_COLOUR,
      align: 'center',
    });
    text.anchor.set(0.5);
    text.fixedSize = true;
  }
}
