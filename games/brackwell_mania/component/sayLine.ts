import { type CancelSignal, PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { SpeechPanel } from 'games/brackwell_mania/component/SpeechPanel';

/** A character comes, says a line, and goes at the next tap, wherever it lands. */
export async function sayLine(dialog: SpeechPanel, text: string, shutdownSignal?: CancelSignal): Promise<void> {
  await dialog.show();
  await dialog.writeMessage(text);
  await dialog.waitForTap(PromiseUtil.signal(dialog.game.input.onPress, shutdownSignal));
  await dialog.hide();
}
