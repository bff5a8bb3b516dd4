import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { Page } from 'games/zaffrins_flight/pages/Page';
import { showingNamed, type Showing } from 'games/zaffrins_flight/preview/showings';

const QUEUE_PICTURES = [
  ['queue-1', 'emx-queue-1'], ['queue-2', 'emx-queue-2'], ['tvq-merge', 'tvq-merge'],
  ['emx-lantern-distant-1', 'emx-lantern-queue-1-distant'], ['emx-lantern-close-1', 'emx-lantern-queue-1-close'],
  ['emx-lantern-distant-2', 'emx-lantern-queue-2-distant'], ['emx-lantern-close-2', 'emx-lantern-queue-2-close'],
];

/** Stands in for the book's play screen: shows what the address names, over and over. */
export class Preview extends BaseState {
  override preload(): void {
    super.preload();
    const { load } = this;
    const { parkPrefix, sprellsTrinketsSequenceController: hunt } = GameController.Instance;
    for (const name of ['ui-click', 'all-trinkets', 'find-trinket']) {
      load.sound(`fk-sfx-${name}`, [`assets/sound/${name}.m4a`, `assets/sound/${name}.ogg`]);
    }
    for (const [key, file] of QUEUE_PICTURES) load.image(key, `assets/queues/${file}.png`);
    load.image('drawing-stamp', 'assets/drawing/drawing-stamp.png');
    load.sheet('sp-start', `assets/queues/${parkPrefix}-sp-start.png`, 927, 682);
    const { primary_queue, secondary_queue } = hunt.sprellsTrinketsJson;
    for (const key of ['emx_sp_lantern', ...primary_queue.trinkets, ...(secondary_queue?.trinkets ?? [])]) {
      load.sheet(key, `assets/trinkets/${key}.png`, 444, 363, 2);
    }
  }

  override create(): void {
    super.create();
    const controller = GameController.Instance;
    const names = new URLSearchParams(location.search).get('players')?.split(',');
    if (names) {
      controller.players = names.map((name) => ({ name, type: 'TYPE_SECONDARY', identifier: name }));
      controller.state.playerNames = names;
    }
    void this.play(showingNamed(decodeURIComponent(location.hash.slice(1))));
  }

  private async play(build: Showing): Promise<void> {
    const corner = this.add.sprite(0, 0, 'page-fake-corner');
    corner.width = this.game.width;
    corner.height = this.game.height;
    let waiting: DisplayObject[] = [];
    const next = async (): Promise<DisplayObject> => {
      if (!waiting.length) waiting = [...(await build(this.game))];
      const view = waiting.shift()!;
      this.gameGroup?.addAt(view, 1);
      return view;
    };
    let view = await next();
    await this.dismissOverlay();
    while (view instanceof Page) {
      await view.readyToTurn();
      view.turnable = true;
      await PromiseUtil.signal(view.onPageClicked);
      const following = await next();
      await view.turn(TurnDirection.LEFT);
      view.destroy();
      view = following;
    }
  }
}
