/*
 * Loads the files of the book, seats the party that the address may give, and then shows the views
 * of one showing in a loop. Each page is waited for until it may turn, then until it is clicked;
 * the following view is laid beneath it before it turns and is destroyed. When the views run out,
 * the showing is built afresh. A view that isn't a page ends the loop and stays.
 */
import { BaseState } from 'corvail-common/state/BaseState';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Sprite } from 'engine/display/Sprite';
import { TurnDirection } from 'games/zaffrins_flight/enum/TurnDirection';
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import { Page } from 'games/zaffrins_flight/pages/Page';
import { queueHuntFiles, queueOpeningFiles, queuePageFiles } from 'games/zaffrins_flight/state/bookFiles';
import { showingNamed, type Showing } from 'games/zaffrins_flight/preview/showings';

/** Stands in for the book's play screen: shows what the address names, over and over. */
export class Preview extends BaseState {
  override preload(): void {
    super.preload();
    for (const queue of [queueOpeningFiles, queuePageFiles, queueHuntFiles]) queue(this.game);
  }

  override create(): void {
    super.create();
    const controller = GameController.Instance;
    // `?players=Ada,Bo` gives two names; without the parameter the controller keeps the party it
    // has.
    const names = new URLSearchParams(location.search).get('players')?.split(',');
    if (names) {
      controller.players = names.map((name) => ({ name, type: 'TYPE_SECONDARY', identifier: name }));
      controller.state.playerNames = names;
    }
    // The slice drops the `#`. An unknown name throws here, before anything is shown.
    void this.play(showingNamed(decodeURIComponent(location.hash.slice(1))));
  }

  private async play(build: Showing): Promise<void> {
    const corner = this.add.existing(new Sprite(this.game, 0, 0, 'page-fake-corner'));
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
      // Fetched before the turn, so that the next view already lies there when the page uncovers
      // it.
      const following = await next();
      await view.turn(TurnDirection.LEFT);
      view.destroy();
      view = following;
    }
  }
}
