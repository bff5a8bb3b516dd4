import type { ShowControlMessage } from 'corvail-common/orbly/OrblyAPI';

export const RACES = 8;
/** How long the installation's sequence runs before its race starts. */
export const SECONDS_TO_RACE = 60;

const EXPERIENCE = 'tvq-qh-kovarra-race';
const INTERACTION = 2;

/** What the installation broadcasts: race 1 to 8 and how far its sequence is, or 0 while it is idle. */
export function raceMessage(race: number, seconds: number): ShowControlMessage {
  const packet = [INTERACTION >> 8, INTERACTION & 0xff, 0, race, seconds];
  return { experienceName: EXPERIENCE, data: btoa(String.fromCharCode(...packet)) };
}
