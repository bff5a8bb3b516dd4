import type { GameInitResult, GameStateRecord } from 'corvail-common/orbly/OrblyAPI';
import { HOST_TIMEOUT_MS, SHORT_HOST_TIMEOUT_MS, callHost, isHostSilent } from 'corvail-common/orbly/callHost';
import type { SaveState } from 'corvail-common/save/SaveState';
import { asJson } from 'corvail-common/util/asJson';

/** A phone that has just started the app is slow, and a game that isn't read is a run that isn't saved. */
const LAUNCH_TIMEOUT_MS = 20_000;

/**
 * Asks the host for the launch result and fills the record with the party's stored game. One that the host doesn't hand
 * out is never written over: the party then plays on an empty record that isn't saved. Never rejects; gives nothing
 * when the host has failed.
 */
export async function restoreAtLaunch(record: SaveState): Promise<GameInitResult | undefined> {
  let result: GameInitResult | undefined;
  let stored: GameStateRecord | undefined;
  try {
    result = (await callHost(() => OrblyAPI.gameInit(), LAUNCH_TIMEOUT_MS)) ?? {};
    console.log(asJson(result));
    stored = result.gameStateRead;
  } catch (reason) {
    console.log(asJson(reason));
    try {
      stored = await callHost(() => OrblyAPI.gameStateRead(), isHostSilent() ? SHORT_HOST_TIMEOUT_MS : HOST_TIMEOUT_MS);
    } catch {
      record.disableSave();
    }
  }
  try {
    record.parse(stored?.state || {});
  } catch (error) {
    // Nobody could go on with such a record: the next save replaces it.
    console.log(asJson(error));
    record.parse({});
  }
  return result;
}
