import { callHost, hostGame, isHostSilent, SHORT_HOST_TIMEOUT_MS } from 'corvail-common/orbly/callHost';
import type { PlayerManagementResult } from 'corvail-common/orbly/OrblyAPI';
import { EngineSignal } from 'engine/EngineSignal';

/** Families take their time to name everyone. */
const LONGEST_CARD_MS = 120_000;
/** On the page's clock. A press that reaches the page after this proves that no card lies over it. */
const CARD_STANDS_MS = 10_000;

/**
 * Lets the host show its party card, and gives the answer. Rejects on a refusal, when the card stays away or open for
 * too long, and when someone presses the page where the card should be: the game then plays with placeholders.
 */
export async function openPartyCard(): Promise<PlayerManagementResult> {
  const game = hostGame();
  const pressed = new EngineSignal<[]>();
  const goOn = (): void => pressed.dispatch();
  const timer = setTimeout(() => game?.input.onPress.addLasting(goOn), CARD_STANDS_MS);
  try {
    return await callHost(() => OrblyAPI.openPlayerManagement(), isHostSilent() ? SHORT_HOST_TIMEOUT_MS : LONGEST_CARD_MS, pressed);
  } catch (reason) {
    throw reason ?? new Error('The page was pressed where the party card should be.');
  } finally {
    clearTimeout(timer);
    game?.input.onPress.remove(goOn);
    // The card took the focus from the page, and not every host gives it back.
    if (!globalThis.document?.hidden) game?.resume();
  }
}
