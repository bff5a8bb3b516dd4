/*
 * Runs a real `RaceController` on a fake clock and checks which race it schedules, when it calls
 * the party away and which places it hands out. Each test gets a new controller with its own copy
 * of the race configuration; it changes `state` or the config singleton, then lets time pass
 * through `seconds` or passes packets in through `hear`. The eighty-minute simulation sets the
 * clock itself and calls `refreshRaceStatus` by hand, because setting the time fires no timers.
 */
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { Park } from 'corvail-common/enum/Park';
import raceConfig from 'games/kovarra/assets/json/race-config.json';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import type { GameController } from 'games/kovarra/logic/GameController';
import { RaceController, RaceState, RaceType } from 'games/kovarra/logic/RaceController';
import { Queue } from 'games/kovarra/model/SpaceSaveState';

const MINUTE = 60_000;
const NOON = new Date(2026, 5, 1, 12, 7, 20).getTime();

let state: { isSpaceRaceUnlocked?: boolean; queueType?: Queue; hasMerged: boolean; lastRacePlacement?: number };
let races: RaceController;
/**
 * Also runs the status check that `init` starts once a second, so n seconds mean n checks.
 */
const seconds = (count: number): unknown => vi.advanceTimersByTime(count * 1000);
/** Bytes as the installation sends them, or text as it stands. */
const hear = (packet: readonly number[] | string, experienceName = 'tvq-qh-kovarra-race') =>
  races.onShowControlDataReceived({ experienceName, data: typeof packet === 'string' ? packet : btoa(String.fromCharCode(...packet)) });

beforeEach(() => {
  vi.useFakeTimers({ now: NOON });
  vi.stubGlobal('OrblyAPI', undefined);
  // Drops the singleton, so that settings such as `canRaceBeforeUnlock` or `raceFilterXPID` don't
  // carry over into the next test.
  Reflect.set(KovarraConfig, 'instance', undefined);
  KovarraConfig.Instance.park = Park.TVQ;
  state = { isSpaceRaceUnlocked: true, queueType: Queue.PRIMARY, hasMerged: false };
  // The controller holds this same `state` object, so tests must change its fields; assigning a
  // new object would not reach it.
  races = new RaceController({ state, getTotalShipParts: () => 5 } as GameController);
  // A copy, because `addRaceMovementData` writes into the configuration. The fake timers must be
  // in place before `init` starts its interval.
  races.init(structuredClone(raceConfig));
});
afterEach(() => void vi.useRealTimers());

describe('the phone\'s own races', () => {
  it.each([
    [[12, 7, 20], [12, 15]], [[10, 14, 59], [10, 15]], [[10, 15, 0], [10, 30]], [[23, 50, 0], [24, 0]],
  ])('come at the next quarter of an hour: %j', ([hour, minute, second], [toHour, toMinute]) => {
    // One second early, so that the first check falls exactly on the table's time. At 10:15:00 a
    // whole interval is added, which gives 10:30.
    vi.setSystemTime(new Date(2026, 5, 1, hour, minute, second - 1));
    seconds(1);
    expect(races.scheduledRace).toEqual({ id: 0, time: new Date(2026, 5, 1, toHour, toMinute).getTime(), type: RaceType.BSHOW });
  });

  it('wait until the party may race', () => {
    state.isSpaceRaceUnlocked = false;
    seconds(5);
    expect([races.getRaceState(), races.getTimeUntilScheduledRaceMS()]).toEqual([RaceState.NOT_QUEUED, Infinity]);
    KovarraConfig.Instance.canRaceBeforeUnlock = true;
    seconds(1);
    expect(races.getRaceState()).toBe(RaceState.QUEUED_NOT_STARTED);
  });

  it('stay due until they are flown, take no party out of its screen, and follow each other', () => {
    const taken = vi.fn();
    races.transitionToRaceSignal.add(taken);
    // It is now 12:14:20, 40 seconds before the race at 12:15 and so within the threshold of 60
    // seconds.
    seconds(7 * 60);
    expect(races.getRaceState()).toBe(RaceState.STARTABLE_NOT_STARTED);
    seconds(5 * 60);
    expect(races.getTimeUntilScheduledRaceMS()).toBeLessThan(0);
    expect(races.getRaceState()).toBe(RaceState.STARTABLE_NOT_STARTED);
    expect(taken).not.toHaveBeenCalled();

    races.beginRaceFlow();
    races.raceCompleted();
    races.postRaceComplete();
    seconds(1);
    expect(races.getIdOfScheduledRace()).toBe(1);
  });

  it('are due at once when the last ended longer ago than the interval', () => {
    races.raceCompleted();
    seconds(12 * 60);
    // Nine minutes from an end that lies twelve minutes back. This replaces the race that the
    // checks had planned meanwhile.
    races.scheduleOnDeviceRaceFromLast(9);
    expect(races.getTimeUntilScheduledRaceMS()).toBe(-3 * MINUTE);
  });
});

describe('the installation', () => {
  it('announces a race, which takes the party from its screen until the race flow begins', () => {
    const taken = vi.fn();
    races.transitionToRaceSignal.add(taken);
    // The packet's time is 40 in a window of 60 seconds, which leaves 20 seconds to the start.
    expect(hear('AAIAASg=')?.details).toEqual({ raceId: 0, raceTime: NOON + 20_000 });
    expect(races.scheduledRace).toEqual({ id: 0, time: NOON + 20_000, type: RaceType.BEACON });
    expect(races.isRoofRaceScheduled()).toBe(true);
    seconds(2);
    expect(taken).toHaveBeenCalledTimes(2);
    races.beginRaceFlow();
    // Race 4 is announced during the flow. As `isOpenToInstallation` is false, it only moves the
    // time from which the next race is counted.
    hear([0, 2, 0, 5, 0]);
    seconds(2);
    expect(taken).toHaveBeenCalledTimes(2);
    expect(races.scheduledRace).toMatchObject({ id: 0, time: NOON + 20_000 });
  });

  it.each<[string, () => void]>([
    ['in the other queue', () => void (state.queueType = Queue.SECONDARY)],
    ['at the other resort', () => void (KovarraConfig.Instance.park = Park.EMX)],
    ['before it may race', () => void (state.isSpaceRaceUnlocked = false)],
  ])('takes no party away %s', (_case, prepare) => {
    prepare();
    const taken = vi.fn();
    races.transitionToRaceSignal.add(taken);
    hear('AAIAASg=');
    seconds(30);
    // The announcement is scheduled all the same; only the signal is held back.
    expect(races.scheduledRace?.type).toBe(RaceType.BEACON);
    expect(taken).not.toHaveBeenCalled();
  });

  // The last column tells whether the packet still counts as hearing the installation. A missing
  // time becomes NaN, which passes the check for a race under way but is never later than now. An
  // undefined name takes the default of `hear`.
  it.each<[string, readonly number[] | string, string | undefined, boolean]>([
    ['of another experience', 'AAIAASg=', 'TVQ-QH-KOVARRA-RACE', false],
    ['that is no base64', '%%%', undefined, false],
    ['that is empty', '', undefined, false],
    ['cut to three bytes', [0, 2, 0], undefined, false],
    ['without its time', [0, 2, 0, 1], undefined, true],
    ['of a race under way', [0, 2, 0, 1, 61], undefined, false],
    ['of a race that starts now', [0, 2, 0, 1, 60], undefined, true],
    ['of a race that there isn\'t', [0, 2, 0, 9, 0], undefined, false],
    ['of another interaction', [0, 59, 0, 5, 2], undefined, false],
  ])('schedules nothing by a packet %s', (_case, packet, name, isHeard) => {
    KovarraConfig.Instance.raceFilterXPID = 2;
    hear(packet, name);
    expect([races.scheduledRace, races.hasReceivedInstallationRaceMessage]).toEqual([undefined, isHeard]);
  });

  it('moves only a race of the phone\'s timetable by being idle', () => {
    seconds(1);
    expect(races.isFixedIntervalRaceScheduled).toBe(true);
    hear([0, 2, 0, 0]);
    // The idle packet replaces the race of 12:15 with one nine minutes from now, as no race has
    // ended yet. It takes the next script, hence id 1.
    const nineMinutesOn = { id: 1, time: NOON + 1000 + 9 * MINUTE, type: RaceType.BSHOW };
    expect(races.scheduledRace).toEqual(nineMinutesOn);
    // A second idle packet must not move the race again, or it would recede for as long as the
    // installation is idle.
    seconds(5);
    hear('AAIAAAA=');
    expect(races.scheduledRace).toEqual(nineMinutesOn);

    races.scheduleOnDeviceRaceFixedInterval(15);
    races.beginRaceFlow();
    const begun = races.scheduledRace;
    hear('AAIAAAA=');
    expect(races.scheduledRace).toBe(begun);
  });

  it('is played by the debug panel, 25 seconds ahead', () => {
    races.triggerDebugBeaconRace();
    expect(races.getTimeUntilScheduledRaceMS()).toBe(25_000);
    expect(RaceController.SAMPLE_RACE_DATA.map(({ data }) => data)).toMatchObject({ 0: 'AAIAAQA=', 40: 'AAIAASg=', length: 41 });
  });
});

describe('eighty minutes near the installation, which holds a race every ten', () => {
  const SEQUENCE_S = 600;

  interface Visit {
    noes?: number;
    noAfterS?: number;
    awayS?: number;
  }

  /**
   * Gives the races that the party watches. At the first ones it says NO, so many seconds after it was asked, and flies
   * its own. Or its phone is put away while it is asked at the second, and wakes up a while later.
   */
  function visit({ noes = 0, noAfterS = 0, awayS = 0 }: Visit): number[] {
    const watched: number[] = [];
    let asked = 0;
    let screen = { name: 'any', ageS: 0 };
    const go = (name: string): void => void (screen = { name, ageS: 0 });
    races.transitionToRaceSignal.add(() => {
      // Starting the flow stops the signal, which would otherwise come again every second, so
      // `asked` counts invitations.
      races.beginRaceFlow();
      asked += 1;
      go('asked');
    });
    for (let second = 0; second < 8 * SEQUENCE_S; second++, screen.ageS++) {
      const race = Math.floor(second / SEQUENCE_S);
      const time = second % SEQUENCE_S;
      vi.setSystemTime(NOON + second * 1000);
      // The first second's packet gets lost, and the next.
      if (time >= 2) hear(time <= 120 ? [0, 2, 0, race + 1, time] : [0, 2, 0, 0, 0]);
      races.refreshRaceStatus();
      const { name, ageS } = screen;
      if (name === 'asked') {
        // The doors close first.
        if (ageS === 2) races.isOpenToInstallation = true;
        // Skips the loop ahead without any checks or packets, as on a sleeping phone. The clock
        // jumps at the next step, and `ageS` leaves the gap out.
        if (ageS === 3 && asked === 2) second += awayS;
        const left = races.getTimeUntilScheduledRaceMS();
        const isThere = asked > noes;
        // A willing party stays for at least 8 seconds and until 2 seconds or less remain; one
        // that says NO leaves after `noAfterS`.
        if (isThere ? ageS < 8 || left > 2000 : ageS < noAfterS) continue;
        // Announcements heard from here on no longer replace the race but postpone the one after
        // it. After a NO at second 10, the installation's race starts at 60; if it lasts a minute,
        // nine minutes are counted from 120, giving 660, just when the second race starts.
        races.isOpenToInstallation = false;
        // Counts only an installation's race that the party joins less than 5 seconds late, not
        // one of the phone's own.
        if (isThere && left > -5000 && races.isRoofRaceScheduled()) watched.push(race);
        go('racing');
      } else if (name === 'racing' && ageS === 63) {
        races.raceCompleted();
        go('reading');
      } else if (name === 'reading' && ageS === 20) {
        races.postRaceComplete();
        go('any');
      }
    }
    return watched;
  }

  it.each<Visit & { name: string; missed: number[] }>([
    { name: 'who is always there', missed: [] },
    ...[8, 50, 90].flatMap((noAfterS) => [[0], [0, 1], [0, 1, 2]].map((missed) => (
      { name: `who says NO ${missed.length} times after ${noAfterS} s`, noes: missed.length, noAfterS, missed }
    ))),
    ...[1, 2, 3, 4, 5, 6, 7, 8, 9, 10].map((minutes) => ({ name: `whose phone is away for ${minutes} minutes`, awayS: minutes * 60, missed: [1] })),
  ])('$name misses no other race', ({ missed, ...party }) => {
    expect(visit(party)).toEqual([0, 1, 2, 3, 4, 5, 6, 7].filter((race) => !missed.includes(race)));
  });
});

describe('the places', () => {
  it.each([[69, 0], [50, 0], [49, 1], [20, 5], [14, 6], [13, 7], [0, 7]])('follow from the parts: %i', (parts, place) => {
    expect(races.getShipPlacingForNumParts(parts)).toBe(place);
    state.hasMerged = true;
    expect(races.getShipPlacingForNumParts(parts)).toBe(0);
  });

  // By parts alone, 20 gives place 5 and 45 gives place 1. The better of that and the last place
  // counts, and -1 is raised to 0.
  it.each([[2, 20, 2], [4, 45, 1], [-1, 20, 0], [undefined, 20, 5]])('are never worse than before: %j', (last, parts, place) => {
    state.lastRacePlacement = last;
    expect(races.getShipIdForRace(3, parts)).toBe(raceConfig.races[3].placings[place]);
    expect(races.shipPlacement).toBe(place);
  });

  it('give the rivals parts that fit them', () => {
    // Enough draws that both ends of each range all but surely turn up. No party has a place yet,
    // so nothing is capped.
    const drawn = (place: number): number[] => Array.from({ length: 300 }, () => races.getRandomPartsForPlacing(place));
    expect(new Set(drawn(0))).toEqual(new Set([50]));
    expect([Math.min(...drawn(7)), Math.max(...drawn(7))]).toEqual([1, 13]);
    expect([Math.min(...drawn(1)), Math.max(...drawn(1))]).toEqual([45, 49]);
    // A party with five wins at the end of the queue.
    state.hasMerged = true;
    races.getShipIdForRace(0, 5);
    // The party is first with 5 parts, so a rival n places behind gets at most 5 - n, and never
    // less than 0.
    expect([1, 2, 3, 4, 5, 6, 7].map(races.getRandomPartsForPlacing, races)).toEqual([4, 3, 2, 1, 0, 0, 0]);
  });

  it('stand from the start when a script is missing', () => {
    races.addRaceMovementData(0, undefined);
    // One step without duration: ship 2 keeps lane 3, its number plus one, and the place it has in
    // `placings`.
    expect(races.getRaceMovementsByShipAndRaceId(2, 0)).toEqual([{ ship: 2, startTime: 0, duration: 0, lane: 3, place: 2 }]);
  });
});
