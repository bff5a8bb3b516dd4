import { SHORT_HOST_TIMEOUT_MS, callHost, tellHost } from 'corvail-common/orbly/callHost';

/** A report's own fields, under dotted keys such as "game.plays". */
export type ReportData = Readonly<Record<string, unknown>>;

/** Takes a command, such as "send", and what it is about. */
type PageTracker = (...command: unknown[]) => void;

declare global {
  /** The page's own analytics function, where the page has one. */
  var ga: PageTracker | undefined;
}

/**
 * Reports what the party does to two trackers at once: the host's, which gets every field as it is, and the page's,
 * which gets numbered dimensions. Each game adds a method for each of its reports.
 */
export class AnalyticsManager {
  static readonly PARK_TVQ = 'TVQ';
  static readonly PARK_EMX = 'EMX';
  static readonly LAND_YL = 'YL';
  static readonly LAND_QH = 'QH';
  static readonly LAND_VRA = 'VRA';
  static readonly LAND_EZ = 'EZ';
  static readonly LAND_WM = 'WM';
  static readonly QUEUE_A = 'A';
  static readonly QUEUE_B = 'B';
  static readonly QUEUE_NONE = 'N/A';

  /** Goes with every report. */
  baseData: Record<string, unknown> = {};
  /** Which of the page tracker's fields a key fills: the game's own from "dimension7" up, later the common ones too. */
  gaNameMap: Record<string, string> = {};
  /** "dimension4" is kept for the actual wait time, which isn't reported. */
  readonly gaCommonNameMap: Readonly<Record<string, string>> = {
    'park.name': 'dimension1',
    'line.type': 'dimension2',
    'attraction.estimatedWaitTime': 'dimension3',
    'party.size': 'dimension5',
    'party.visits': 'dimension6',
  };
  readonly timings = new Map<string, number>();
  ga?: PageTracker;

  /** Comes before every setter and report. */
  initialise(
    category: string,
    landName: string,
    attractionName: string,
    gameId: string,
    gameName: string,
    parkName: string,
    lineType: string,
    hasPrimaryPlayer: boolean,
    partySize: number,
    partyVisits: number,
    useGA = false,
  ): void {
    this.baseData = {
      'attraction.name': attractionName,
      'game.id': gameId,
      'game.name': gameName,
      'land.name': landName,
      'line.type': lineType,
      'link.category': category,
      'park.name': parkName,
      'party.size': partySize,
      'party.visits': partyVisits,
      'primary.player': hasPrimaryPlayer ? 1 : 0,
    };
    this.gaNameMap = { ...this.gaNameMap, ...this.gaCommonNameMap };
    this.ga = (useGA && globalThis.ga) || ((...command) => console.log(...command));
  }

  set lineType(value: string) {
    this.baseData['line.type'] = value;
  }

  /** Minutes. */
  set estimatedWaitTime(value: number) {
    this.baseData['attraction.estimatedWaitTime'] = value;
  }

  set numPartyVisits(value: number) {
    this.baseData['party.visits'] = value;
  }

  /** Taken, and not reported. */
  set actualWaitTime(_value: number) {}

  trackState(adobeStatePath: string, gaStateId: string, data: ReportData = {}): void {
    const report = this.reportOf(data);
    tellHost(() => OrblyAPI.analyticsStateLog(adobeStatePath, report));
    this.ga?.('send', { hitType: 'pageview', page: gaStateId, ...this.transformFieldsObject(report) });
  }

  trackAction(adobeAction: string, gaCategory: string, gaAction: string, gaLabel?: string, data: ReportData = {}): void {
    const report = this.reportOf(data);
    tellHost(() => OrblyAPI.analyticsActionObjectLog(adobeAction, report));
    this.ga?.('send', {
      eventAction: gaAction,
      eventCategory: gaCategory,
      eventLabel: gaLabel,
      hitType: 'event',
      ...this.transformFieldsObject(report),
    });
  }

  startTiming(adobeTimingKey: string, data: ReportData = {}): void {
    this.timings.set(adobeTimingKey, Date.now());
    tellHost(() => OrblyAPI.analyticsTimedActionStart(adobeTimingKey, this.reportOf(data)));
  }

  /** Resolves once the host has answered, for callers that close the game next; never rejects. */
  async endTiming(
    adobeTimingKey: string,
    gaTimingKey: string,
    gaCategory: string,
    gaLabel?: string,
    data: ReportData = {},
  ): Promise<void> {
    const start = this.timings.get(adobeTimingKey);
    if (start !== undefined) {
      this.ga?.('send', 'timing', {
        timingCategory: gaCategory,
        timingLabel: gaLabel,
        timingValue: Date.now() - start,
        timingVar: gaTimingKey,
        ...this.transformFieldsObject(this.reportOf(data)),
      });
    }
    try {
      console.log(await callHost(() => OrblyAPI.analyticsTimedActionEnd(adobeTimingKey), SHORT_HOST_TIMEOUT_MS));
    } catch (error) {
      console.error(error);
    }
  }

  /** The page tracker's dimensions: only fields that it knows, as texts. */
  transformFieldsObject(data: ReportData): Record<string, unknown> {
    const names = new Map(Object.entries(this.gaNameMap));
    const fields: Record<string, unknown> = {};
    for (const [key, value] of Object.entries(data)) {
      const name = names.get(key);
      if (name === undefined || value === undefined || value === null) continue;
      fields[name] = name.startsWith('dimension') ? String(value) : value;
    }
    return fields;
  }

  private reportOf(data: ReportData): Record<string, unknown> {
    return { ...this.baseData, ...data };
  }
}
