import { type CancelSignal, PromiseUtil } from 'corvail-common/util/PromiseUtil';
import type { SpeechPanel } from 'games/brackwell_mania/component/SpeechPanel';

/** Whoever plays by taps doesn't wipe away a line unread. */
const READING_MS = 500;

/** A character comes, says a line, and goes at the next tap, wherever it lands. */
export async function sayLine(dialog: SpeechPanel, text: string, shutdownSignal?: CancelSignal): Promise<void> {
  await dialog.show();
  await dialog.writeMessage(text);
  await PromiseUtil.time(dialog.game, READING_MS, shutdownSignal);
  await dialog.waitForTap(PromiseUtil.signal(dialog.game.input.onPress, shutdownSignal));
  await dialog.hide();
}
