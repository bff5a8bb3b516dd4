import type { CDPSession, Frame, Page } from '@playwright/test';

const SLOWER = 4;
const FRAMES = 120;
/** The browser compiles a page's code little by little, so that it gets quicker for about so many frames. */
const SETTLING_FRAMES = 600;

declare global {
  interface Window {
    /** True: frames tell an even sixtieth of a second each, so that a slow one asks for no more steps than a quick one. */
    evenFrames?: boolean;
  }
}

/** Reads a page's speed and memory from the browser, its processor slowed to that of an old phone. */
export class Meter {
  /** What counting the frames costs by itself, as an empty page shows it. */
  private static countingMs: number | null = null;

  private constructor(private readonly page: Page, private readonly session: CDPSession) {}

  /** The page must still be empty. */
  static async of(page: Page): Promise<Meter> {
    await page.addInitScript(allowEvenFrames);
    const session = await page.context().newCDPSession(page);
    // The thread's own time leaves out waits for other programs and for the drawing, which has no graphics card here.
    await session.send('Performance.enable', { timeDomain: 'threadTicks' });
    await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWER });
    const meter = new Meter(page, session);
    await page.goto('about:blank');
    Meter.countingMs ??= await meter.scriptPerFrame();
    return meter;
  }

  /** Milliseconds of script that a frame takes, after some that don't count. */
  async scriptPerFrame(frame: Frame = this.page.mainFrame(), framesBefore = SETTLING_FRAMES): Promise<number> {
    const pass = (count: number) => frame.evaluate((left) => new Promise<void>((resolve) => {
      window.evenFrames = true;
      const next = () => (left-- > 0 ? requestAnimationFrame(next) : resolve());
      next();
    }), count);
    await pass(framesBefore);
    const before = await this.scriptMs();
    await pass(FRAMES);
    const after = await this.scriptMs();
    await frame.evaluate(() => (window.evenFrames = false));
    return (after - before) / FRAMES - (Meter.countingMs ?? 0);
  }

  /** Megabytes that stay in use after cleaning up. */
  async heap(): Promise<number> {
    await this.session.send('HeapProfiler.collectGarbage');
    const { usedSize } = await this.session.send('Runtime.getHeapUsage');
    return usedSize / 1e6;
  }

  private async scriptMs(): Promise<number> {
    const { metrics } = await this.session.send('Performance.getMetrics');
    return (metrics.find(({ name }) => name === 'ScriptDuration')?.value ?? 0) * 1000;
  }
}

/** Runs in the page before its scripts. */
function allowEvenFrames(): void {
  const request = window.requestAnimationFrame.bind(window);
  let real = 0;
  let told = 0;
  window.requestAnimationFrame = (callback) => request((time) => {
    if (time !== real) told = window.evenFrames ? told + 1000 / 60 : time;
    real = time;
    callback(told);
  });
}
