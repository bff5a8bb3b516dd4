import type { AnalyticsManager } from 'corvail-common/orbly/AnalyticsManager';
import { startHostCall } from 'corvail-common/orbly/callHost';

/** The wait that is posted for the party's queue, in minutes. Nothing waits for it, so the host may take its time. */
export async function readPostedWait(): Promise<number | undefined> {
  const location = await startHostCall(() => OrblyAPI.locationRead());
  return (await startHostCall(() => OrblyAPI.locationWaitTimeRead(location)))?.waitTime;
}

/** Adds the posted wait to the reports as soon as it is known, if ever. */
export function reportPostedWait(wait: Promise<number | undefined>, analytics: AnalyticsManager): void {
  wait.then(
    (minutes) => {
      if (minutes !== undefined) analytics.estimatedWaitTime = minutes;
    },
    () => undefined,
  );
}
