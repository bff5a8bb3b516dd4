import type { ReportData } from 'corvail-common/orbly/AnalyticsManager';
import { GameController } from 'games/kovarra/logic/GameController';
import { KVAnalyticsManager } from 'games/kovarra/logic/KVAnalyticsManager';
import { StateNames } from 'games/kovarra/StateNames';

/** What reports say of a race: which of the party's it is. One under way isn't counted in the record yet. */
export function raceReport(isUnderWay = true): ReportData {
  return {
    [KVAnalyticsManager.INSTALLATION_NAME]: 'SpaceRace',
    [KVAnalyticsManager.GAME_PLAYS]: GameController.Instance.state.getMinigamePlays(StateNames.DEVICE_RACE) + (isUnderWay ? 1 : 0),
  };
}

/** The same with the party's place, unless it has had none since the game was opened. */
export function raceReportWithPlace(isUnderWay = true): ReportData {
  const { shipPlacement } = GameController.Instance.raceController;
  const place = shipPlacement === undefined ? {} : { [KVAnalyticsManager.GAME_SCORE]: shipPlacement + 1 };
  return { ...raceReport(isUnderWay), ...place };
}
