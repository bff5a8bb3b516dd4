import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { whileOpen } from 'corvail-common/state/sequence';
import type { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/** Puts the pages on the screen and shows one after the other, each until the party is done with it. */
export async function playPages(screen: SpaceBaseState, pages: readonly CutsceneScreen[]): Promise<void> {
  for (const page of pages) {
    screen.add.existing(page);
    page.visible = false;
  }
  for (const [index, page] of pages.entries()) {
    page.visible = true;
    const isDone = PromiseUtil.signal(page.onButtonClickedSignal, screen.shutdownSignal);
    await whileOpen(screen, page.show());
    // Beside the screen, its pictures get ready to be drawn while nothing moves that could falter.
    if (index + 1 < pages.length) pages[index + 1].visible = true;
    await isDone;
    await whileOpen(screen, page.hide());
    page.destroy();
  }
}
