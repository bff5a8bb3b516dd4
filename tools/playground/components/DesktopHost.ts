/*
 * Puts a bare bridge object on the page's global scope, lets the mock set itself up, and lists the
 * host's calls as rows to tap. A tapped call writes its result or refusal, with the time it took,
 * into one shared text, and so do the game events raised on the page. Leaving the screen takes
 * down the listeners and the cube.
 */
import { MockOrblyAPI } from 'corvail-common/orbly/api/MockOrblyAPI';
import { OrblyDebug } from 'corvail-common/orbly/debug/OrblyDebug';
import { augmentedRealityEvents, beaconEvents, CameraAccessStatus, CameraType, gameEvents, GameStatus } from 'host/bridge/names';
import { queueComponentPictures } from 'tools/playground/components/pictures';
import { SpinningCube } from 'tools/playground/components/SpinningCube';
import { Example } from 'tools/playground/Example';
import { COLORS, LABEL, NOTE } from 'tools/playground/look';

const COLUMNS = 2;
const ROW = 90;

/**
 * Each entry is a function because the global OrblyAPI is not there when this table is built. It
 * is looked up on the tap, after show has set it.
 */
const CALLS: Readonly<Record<string, () => Promise<unknown>>> = {
  gameInit: () => OrblyAPI.gameInit(),
  openPlayerManagement: () => OrblyAPI.openPlayerManagement(),
  locationRead: () => OrblyAPI.locationRead(),
  // Needs a location, so it reads that first, and the time shown covers both calls.
  locationWaitTimeRead: async () => OrblyAPI.locationWaitTimeRead(await OrblyAPI.locationRead()),
  'gameStatsSave, 7': () => OrblyAPI.gameStatsSave({ score: 7 }),
  gameStatsRead: () => OrblyAPI.gameStatsRead(),
  cameraAccessStatus: () => OrblyAPI.cameraAccessStatus(),
  startCamera: () => OrblyAPI.startCamera(CameraType.BACK_CAMERA),
  'triggerEffect, 1 s': () => OrblyAPI.KBeacon.triggerEffect('lantern', {}, 1),
  speak: () => OrblyAPI.speak('Welcome to the queue'),
  listAvailableVoices: () => OrblyAPI.listAvailableVoices(),
  closeGame: () => OrblyAPI.closeGame(),
};

/** The stand-in for the host, on a bridge that has nothing but its names. Each call shows what it comes to. */
export class DesktopHost extends Example {
  private cube: SpinningCube | null = null;
  /**
   * Made anew on each show, since a controller that has been aborted cannot be used again.
   */
  private leaving!: AbortController;

  override preload(): void {
    super.preload();
    queueComponentPictures(this.load);
  }

  override show(): void {
    this.leaving = new AbortController();
    const OrblyAPI = {
      gameEvents, KBeacon: { events: beaconEvents }, AugmentedReality: { events: augmentedRealityEvents }, LocalStorage: {},
    };
    // init is given no arguments, so the bridge is made global before it runs. The entries in
    // CALLS use this global, not the local constant above.
    Object.assign(globalThis, { OrblyAPI, GameStatus, CameraAccessStatus, CameraType });
    MockOrblyAPI.init();

    // One more than the calls, for the cube's row: 12 calls and the cube make 7 rows, so the
    // answer starts 660 below the top.
    const rows = Math.ceil((Object.keys(CALLS).length + 1) / COLUMNS);
    const answer = this.add.text(this.left, this.top + rows * ROW + 30, 'Tap a call.', { ...NOTE, align: 'left', fontSize: 34 });
    const tell = (text: string): void => void (answer.text = text);
    Object.entries(CALLS).forEach(([name, call], index) => this.addCall(index, name, () => {
      const start = performance.now();
      // A function, so that the time is taken when the call settles and not when it starts.
      const time = (): string => `${name}, after ${Math.round(performance.now() - start)} ms:\n`;
      tell(`${name} …`);
      // The text is shared, so a slow answer overwrites what a later tap has written. A call that
      // resolves with nothing reads 'undefined'.
      call().then((result) => tell(time() + JSON.stringify(result, null, 1)), (reason) => tell(`${time()}refused, ${reason}`));
    }));
    this.addCall(Object.keys(CALLS).length, 'Augmented reality', () => this.turnCube(tell));

    for (const [name, event] of Object.entries(gameEvents)) {
      this.onPage(event, (raised) => tell(`${name} was raised:\n${JSON.stringify(raised.detail, null, 1)}`));
    }
    new OrblyDebug(this.game);
  }

  override shutdown(): void {
    // The listeners sit on the window, which outlives this screen. Without the abort each visit
    // would add another set.
    this.leaving.abort();
    this.cube?.remove();
    this.cube = null;
  }

  private onPage(event: string, listener: (event: CustomEvent) => void): void {
    // Events of the same name that are not a CustomEvent are dropped, as they have no detail to
    // show.
    addEventListener(event, (raised) => raised instanceof CustomEvent && listener(raised), { signal: this.leaving.signal });
  }

  /**
   * Fills the rows from left to right: index 12 lands in the left column, 6 rows or 540 below the
   * top.
   */
  private addCall(index: number, name: string, onTap: () => void): void {
    const width = (this.right - this.left) / COLUMNS;
    const row = this.add.graphics(this.left + (index % COLUMNS) * width, this.top + Math.floor(index / COLUMNS) * ROW);
    row.beginFill(COLORS.panel).roundRect(0, 0, width - 16, ROW - 14, 16);
    const label = row.add(this.make.text(24, (ROW - 14) / 2, name, { ...LABEL, fontSize: 36 }));
    label.anchor.set(0, 0.5);
    row.inputEnabled = true;
    row.events.onReleaseOver.add(onTap);
  }

  /**
   * Starts the cube on one tap and removes it on the next.
   */
  private turnCube(tell: (text: string) => void): void {
    if (this.cube) {
      this.cube.remove();
      this.cube = null;
      tell('The session has ended.');
    } else {
      // Stored before show is called and not awaited, so a second tap or leaving can remove a cube
      // that is still starting.
      this.cube = new SpinningCube();
      void this.cube.show();
      tell('A cube over the page, drawn with what the session left.');
    }
  }
}
