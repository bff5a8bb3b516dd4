import { callHost, hostGame, HOST_TIMEOUT_MS, isHostSilent, SHORT_HOST_TIMEOUT_MS } from 'corvail-common/orbly/callHost';
import type { PlayerManagementResult } from 'corvail-common/orbly/OrblyAPI';
import { EngineSignal } from 'engine/EngineSignal';

/** Families take their time to name everyone. */
const LONGEST_CARD_MS = 600_000;
/** On the page's clock. A press that reaches the page after this proves that no card lies over it, or no longer. */
const CARD_STANDS_MS = 10_000;

/**
 * Lets the host show its party card, and gives the answer. Rejects on a refusal, when the card stays away or open for
 * too long, and when someone presses the page where the card should be and no answer follows: the game then plays with
 * placeholders.
 */
export async function openPartyCard(): Promise<PlayerManagementResult> {
  const game = hostGame();
  const pressed = new EngineSignal<[]>();
  const onPress = (): void => {
    game?.input.onPress.remove(onPress);
    // The party may just have been named, and the answer be on its way.
    timer = setTimeout(() => pressed.dispatch(), HOST_TIMEOUT_MS);
  };
  let timer = setTimeout(() => game?.input.onPress.addLasting(onPress), CARD_STANDS_MS);
  try {
    return await callHost(() => OrblyAPI.openPlayerManagement(), isHostSilent() ? SHORT_HOST_TIMEOUT_MS : LONGEST_CARD_MS, pressed);
  } catch (reason) {
    throw reason ?? new Error('The page was pressed where the party card should be.');
  } finally {
    clearTimeout(timer);
    game?.input.onPress.remove(onPress);
    // The card took the focus from the page, and not every host gives it back.
    if (!globalThis.document?.hidden) game?.resume();
  }
}
