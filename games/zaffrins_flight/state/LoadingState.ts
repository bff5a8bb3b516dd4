import { WaitingDots } from 'corvail-common/component/WaitingDots';
import { BaseState } from 'corvail-common/state/BaseState';
import { canStart } from 'corvail-common/state/canStart';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { Game } from 'games/zaffrins_flight/Game';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { SprellsTrinketsParkData } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';
import { queueFirstPageFiles, queueOpeningFiles } from 'games/zaffrins_flight/state/bookFiles';

const DATA: readonly (readonly [string, string])[] = [
  ['config', 'json/config.json'],
  ['i18n', 'lang/en.json'],
  ['pages', 'json/pages.json'],
  ['sprells-trinkets', 'json/sprells-trinkets.json'],
  ['build-info', 'json/build-info.json'],
];

/** Reads the book's data, meets the host and the party, and opens the book. */
export class LoadingState extends BaseState {
  override init(...args: unknown[]): void {
    super.init(...args);
    this.input.maxPointers = 1;
  }

  override preload(): void {
    super.preload();
    for (const [key, file] of DATA) this.load.json(key, `assets/${file}`);
  }

  override async create(): Promise<void> {
    super.create();
    this.input.maxPointers = 1;
    ZaffrinConfig.Instance.parse(this.cache.json('config'));
    if (!canStart(this, Game.DEFAULT_FONT, 'pages', 'sprells-trinkets')) return;
    void this.dismissOverlay();
    this.add.existing(new WaitingDots(this.game));
    // The book waits for these, and they come while the host gathers the party.
    queueOpeningFiles(this.game);
    void PromiseUtil.load(this.load);
    const controller = GameController.Instance;
    await controller.init(this.cache.json<Record<string, SprellsTrinketsParkData>>('sprells-trinkets')!, () => {
      queueFirstPageFiles(this.game);
      void PromiseUtil.load(this.load);
    });
    PauseUtil.addHooks(this.game);
    controller.calculateDefaultTextSizes(this.game.width, this.game.height);
    // Without a fade: the screen is black here, and the book is waited for.
    this.startState('BookState');
  }
}
