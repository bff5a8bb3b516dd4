/*
 * Sends the lantern's page views and actions to the analytics manager, both with the
 * installation's name among their fields. The shared fields are kept in one object, so states and
 * actions carry the same name.
 */
import { FKAnalyticsManager, type ReportFields } from 'games/zaffrins_flight/logic/FKAnalyticsManager';

/** The installation's name in every report of the lantern. */
export const LANTERN_NAME = 'Lantern';
export const LANTERN_FIELDS: ReportFields = { [FKAnalyticsManager.INSTALLATION_NAME]: LANTERN_NAME };

export function reportLanternState(path: string, page: string): void {
  FKAnalyticsManager.Instance.trackState(`content/game/inqueue/${path}`, page, LANTERN_FIELDS);
}

export function reportLanternAction(action: string, category: string, gaAction: string, more?: ReportFields): void {
  // The fields in `more` are spread last, so they win over a shared field of the same key.
  FKAnalyticsManager.Instance.trackAction(action, category, gaAction, LANTERN_NAME, { ...LANTERN_FIELDS, ...more });
}
