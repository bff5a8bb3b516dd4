import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { Page } from 'games/zaffrins_flight/pages/Page';
import { showingNamed, type Showing as Build } from 'games/zaffrins_flight/preview/showings';
import { queueDebugFiles, queueHuntFiles, queueOpeningFiles, queuePageFiles } from 'games/zaffrins_flight/state/bookFiles';

/**
 * Stands in for the open book, in development and tests: shows one activity or widget by its name, over and over. Pages
 * can be played and turned.
 */
export class Showing extends BaseState {
  private build!: Build;

  override init(name: string): void {
    super.init(name);
    this.build = showingNamed(name);
  }

  override preload(): void {
    super.preload();
    for (const queue of [queueOpeningFiles, queuePageFiles, queueHuntFiles, queueDebugFiles]) queue(this.game);
    // Otherwise only there at the resort whose ride has no lantern.
    this.load.image('tvq-merge', 'assets/queues/tvq-merge.png');
  }

  override async create(): Promise<void> {
    super.create();
    const corner = this.add.existing(new Sprite(this.game, 0, 0, 'page-fake-corner'));
    corner.width = this.game.width;
    corner.height = this.game.height;
    let waiting: DisplayObject[] = [];
    const next = async (): Promise<DisplayObject> => {
      if (!waiting.length) waiting = [...(await this.build(this.game))];
      const view = waiting.shift()!;
      this.gameGroup?.addAt(view, 1);
      return view;
    };
    let view = await next();
    await this.dismissOverlay();
    while (view instanceof Page) {
      await view.readyToTurn();
      view.turnable = true;
      await PromiseUtil.signal(view.onPageClicked, this.shutdownSignal);
      const following = await next();
      await view.turn(TurnDirection.LEFT);
      view.destroy();
      view = following;
    }
  }
}
