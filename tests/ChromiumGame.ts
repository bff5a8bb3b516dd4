import type { Frame, FrameLocator, Page } from '@playwright/test';
import type { PointLike } from 'engine/geometry';
import { PhoneGame } from './PhoneGame';

/** A game open in Chromium, by which most tests play. */
export class ChromiumGame extends PhoneGame {
  /** The game's page, for games of ordinary page elements. */
  readonly screen: FrameLocator;

  constructor(readonly page: Page, bundle: string) {
    super(bundle);
    this.screen = page.frameLocator('iframe[title="Game"]');
  }

  get frame(): Frame {
    const frame = this.findFrame();
    if (!frame) throw new Error(`${this.bundle} is not open`);
    return frame;
  }

  async tapAt(x: number, y: number): Promise<void> {
    const place = await this.place(x, y);
    await this.page.mouse.click(place.x, place.y);
  }

  /** Holds a finger at each place until the function that it gives is called. Places as for `tapAt`. */
  async hold(...places: (readonly [x: number, y: number])[]): Promise<() => Promise<void>> {
    const touchPoints = await Promise.all(places.map(async ([x, y], id) => ({ id, ...await this.place(x, y) })));
    const session = await this.page.context().newCDPSession(this.page);
    await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints });
    return async () => {
      await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
      await session.detach();
    };
  }

  /** Closes the game's page at once and opens it again. */
  async reopen(): Promise<void> {
    const old = this.frame;
    await this.page.evaluate(() => host.reopen());
    while (!old.isDetached()) await this.page.waitForTimeout(20);
    await this.started();
  }

  /** The page is there; an engine game has begun. */
  async started(): Promise<void> {
    // A new frame is empty at first, and has no address yet.
    while (!this.findFrame()) await this.page.waitForTimeout(20);
    await this.frame.waitForLoadState();
    if (this.bundle !== 'trivia_game') await this.frame.waitForFunction(() => globalThis.__GAME__?.renderer, null, { polling: 50, timeout: 0 });
  }

  protected photograph(): Promise<Buffer> {
    return this.page.locator('iframe[title="Game"]').screenshot();
  }

  private findFrame(): Frame | null {
    return this.page.frame({ url: new RegExp(`/games/${this.bundle}/`) });
  }

  private async place(x: number, y: number): Promise<PointLike> {
    const box = await this.page.locator('iframe[title="Game"]').boundingBox();
    if (!box) throw new Error('The phone is not in sight');
    return { x: box.x + x * box.width, y: box.y + y * box.height };
  }
}
