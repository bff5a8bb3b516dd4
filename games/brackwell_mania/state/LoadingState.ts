import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tellHost } from 'corvail-common/orbly/callHost';
import { BaseState } from 'corvail-common/state/BaseState';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { CONFIRMATION_KEYS, loadKit } from 'games/brackwell_mania/component/kitFiles';
import { BKMAnalyticsManager } from 'games/brackwell_mania/logic/BKMAnalyticsManager';
import { GameController, type GameInfoFile } from 'games/brackwell_mania/logic/GameController';
import { BrackwellConfig } from 'games/brackwell_mania/model/BrackwellConfig';
import { StateNames } from 'games/brackwell_mania/StateNames';

const DATA: readonly (readonly [key: string, file: string])[] = [
  ['config', 'json/config.json'],
  ['game-info', 'json/game-info.json'],
  ['cut-scenes', 'json/cut-scenes.json'],
  ['i18n', 'lang/en.json'],
  ['build-info', 'json/build-info.json'],
];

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
    config.parse(this.cache.json('config'));
    if (!config.enableConsoleLogs) console.log = () => {};
    const info = this.cache.json<GameInfoFile>('game-info');
    try {
      LocalizationManager.Instance.init('en', this.cache.json('i18n'));
      if (!info) throw new Error('There is nothing in "game-info"');
    } catch (error) {
      console.error('[Load] create()', error);
      tellHost(() => OrblyAPI.closeGame());
      return;
    }
    const controller = GameController.Instance;
    await controller.init(info);
    await controller.openPlayerManagement();
    controller.achievementManager.initialise(controller.players, `brackwellMania${controller.parkPrefix.toUpperCase()}`);
    PauseUtil.addHooks(game);
    controller.calculateDefaultTextSizes(game.width, game.height);
    BKMAnalyticsManager.Instance.init(
      config.park, controller.parkPrefix.toUpperCase(), controller.hasPrimaryPlayer(), controller.players.length, 0,
    );
    controller.state.sessionStarted = true;
    await this.fadeToState(StateNames.HUB);
  }
}
