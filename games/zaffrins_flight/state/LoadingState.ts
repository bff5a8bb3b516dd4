import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tellHost } from 'corvail-common/orbly/callHost';
import { BaseState } from 'corvail-common/state/BaseState';
import { PauseUtil } from 'corvail-common/util/PauseUtil';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { SprellsTrinketsParkData } from 'games/zaffrins_flight/logic/sequence-controllers/SprellsTrinketsSequenceController';
import { ZaffrinConfig } from 'games/zaffrins_flight/model/ZaffrinConfig';

const DATA: readonly (readonly [string, string])[] = [
  ['config', 'json/config.json'],
  ['i18n', 'lang/en.json'],
  ['pages', 'json/pages.json'],
  ['sprells-trinkets', 'json/sprells-trinkets.json'],
  ['build-info', 'json/build-info.json'],
];

const IMAGES: Readonly<Record<string, readonly (readonly [string, string])[]>> = {
  common: [
    ['cover', 'cover.jpg'],
    ['room-background', 'room_intro.jpg'],
    ['page-fake-corner', 'fake_corner.png'],
    ['page-with-border', 'page.jpg'],
    ['page-sprells-trinkets', 'sp_page.jpg'],
    ['page-corner', 'corner.png'],
    ['page-bend', 'page_bend.png'],
    ['header-graphic', 'header_graphic.png'],
    ['header-graphic-gold', 'header_graphic_gold.png'],
    ['checkbox_background', 'checkbox_background.png'],
    ['plus', 'plus.png'],
    ['sprells_trinkets_bottom_banner', 'trinkets_bottom_banner.png'],
    ['arrow-corner', 'arrow_corner.png'],
  ],
  'common/dialog': [
    ['dialog-bg', 'dialog_bg.png'],
    ['dialog-large', 'dialog_large.png'],
  ],
  lantern: [
    ['lantern-background', 'background.png'],
    ['lantern-glow-ring', 'glow_scale.png'],
    ['lantern-glow-lines', 'glow_rotate.png'],
    ['lantern-sparkles', 'sparkles.png'],
  ],
  pictures: [
    ['pic_oddmere', 'oddmere.png'],
    ['drawing-title', 'drawing-title.png'],
    ['happy_thoughts_1', 'happy_thoughts1.png'],
    ['happy_thoughts_2', 'happy_thoughts2.png'],
    ['joke_1', 'joke_1.png'],
    ['joke_2', 'joke_2.png'],
    ['selection_tick', 'selection_tick.png'],
    ['sprells_trinkets_title', 'sprells_trinkets_title.png'],
    ['sprells_trinkets_outro', 'sprells_trinkets_outro.png'],
    ['load_illustration', 'load_illustration.png'],
    ['outro_background', 'outro_background.png'],
  ],
  'common/button': [
    ['button-pagination-arrow', 'pagination_arrow.png'],
    ['button-pattern-large', 'pattern_largebutton.png'],
    ['button-pattern-medium', 'pattern_mediumbutton.png'],
    ['button-corner-red', 'button_corner_red.png'],
    ['button-corner-green', 'button_corner_green.png'],
    ['button-corner-shadow', 'button_cornershadow.png'],
    ['button-icon-quit', 'icon_quit.png'],
    ['button-icon-sprell', 'icon_sprell.png'],
    ['button-icon-arrow', 'tab_arrow.png'],
    ['dialog-button-negative', 'dialog-button-negative.png'],
    ['dialog-button-positive', 'dialog-button-positive.png'],
    ['down-arrow', 'button_downarrow.png'],
  ],
};

/** Loads what the book always needs, meets the host and the party, and opens the book. */
export class LoadingState extends BaseState {
  override init(...args: unknown[]): void {
    super.init(...args);
    this.input.maxPointers = 1;
  }

  override preload(): void {
    super.preload();
    const { load } = this;
    for (const [key, file] of DATA) load.json(key, `assets/${file}`);
    for (const [folder, images] of Object.entries(IMAGES)) {
      for (const [key, file] of images) load.image(key, `assets/${folder}/${file}`);
    }
    load.sheet('lantern-spritesheet', 'assets/lantern/spritesheet.png', 300, 629);
    load.sheet('option-button-large', 'assets/common/button/option_button_large.png', 697, 125);
    load.sheet('option-button-medium', 'assets/common/button/option_button_medium.png', 419, 125);
    load.sheet('button-large', 'assets/common/button/button_large.png', 949, 171);
    load.sheet('button-basic', 'assets/common/button-basic.png', 100, 60, 2);
    load.atlas('numbers', 'assets/common/button/numbers.png', 'assets/common/button/numbers.json');
    load.atlas('button-medium', 'assets/common/button/button_medium.png', 'assets/common/button/button_medium.json');
    for (const key of ['pageturn1', 'pageturn2', 'pageturn3']) {
      load.sound(key, [`assets/sound/${key}.ogg`, `assets/sound/${key}.m4a`]);
    }
  }

  override async create(): Promise<void> {
    super.create();
    this.input.maxPointers = 1;
    ZaffrinConfig.Instance.parse(this.cache.json('config'));
    try {
      LocalizationManager.Instance.init('en', this.cache.json('i18n'));
      for (const key of ['pages', 'sprells-trinkets']) {
        if (!Object.keys(this.cache.json<object>(key) ?? {}).length) throw new Error(`There is nothing in "${key}"`);
      }
    } catch (error) {
      console.error('[Load] create()', error);
      tellHost(() => OrblyAPI.closeGame());
      return;
    }
    void this.dismissOverlay();
    const controller = GameController.Instance;
    await controller.init(this.cache.json<Record<string, SprellsTrinketsParkData>>('sprells-trinkets')!, () => {
      // What fails here is fetched again, and reported, when the book opens.
      this.fetchAhead().catch(() => {});
    });
    PauseUtil.addHooks(this.game);
    controller.calculateDefaultTextSizes(this.game.width, this.game.height);
    await this.fadeToState('BookState');
  }

  /** Fetches the open book's code and files while the host gathers the party. */
  private async fetchAhead(): Promise<void> {
    const [{ queueBookFiles }] = await Promise.all([
      import('games/zaffrins_flight/state/bookFiles'),
      import('games/zaffrins_flight/state/BookState'),
    ]);
    queueBookFiles(this.game);
    this.load.start();
  }
}
