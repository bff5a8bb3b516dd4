import type { Renderer } from 'pixi.js';
import { Cache } from 'engine/Cache';
import { Camera } from 'engine/Camera';
import { Clock } from 'engine/Clock';
import { Factory } from 'engine/display/Factory';
import { World } from 'engine/display/World';
import { EngineSignal } from 'engine/EngineSignal';
import { openToScripts } from 'engine/forScripts';
import { FrameLoop } from 'engine/FrameLoop';
import { Input } from 'engine/Input';
import { Loader } from 'engine/Loader';
import { PageWatch } from 'engine/PageWatch';
import { Physics } from 'engine/Physics';
import { pendingPromises } from 'engine/pendingPromises';
import { Random } from 'engine/Random';
import { createRenderer, draw, type Stage } from 'engine/renderer';
import { Screen } from 'engine/Screen';
import { Sounds } from 'engine/Sounds';
import { States } from 'engine/States';
import { Tweens } from 'engine/Tweens';

export interface GameOptions {
  /** Holds the canvas; the page's body unless given. */
  parent?: HTMLElement;
  /** No loop runs: the owner calls `step`, `run` and `render`. */
  manual?: boolean;
  width?: number;
  height?: number;
  seed?: number;
}

/** One running game: its parts, the order of a step, and when it draws and pauses. */
export class Game {
  readonly width: number;
  readonly height: number;
  /** Null where there is no page. */
  readonly canvas: HTMLCanvasElement | null;
  readonly stage: Stage = { backgroundColor: null, roundPixels: false };
  /** Counts until the renderer is made, which is after the constructor's caller has returned. */
  preserveDrawingBuffer = false;
  /** A hidden or unfocused page doesn't pause the game. */
  runsInBackground = false;
  readonly onPause = new EngineSignal<[]>();
  readonly onResume = new EngineSignal<[]>();
  /** The renderer stands, or there is none to be had. */
  readonly ready: Promise<void>;
  renderer: Renderer | null = null;

  readonly random: Random;
  readonly time: Clock;
  readonly tweens: Tweens;
  readonly physics: Physics;
  readonly world: World;
  readonly add: Factory;
  readonly make: Factory;
  readonly camera: Camera;
  readonly cache: Cache;
  readonly load: Loader;
  readonly sound: Sounds;
  readonly input: Input;
  readonly state: States;

  private readonly screen: Screen;
  private readonly loop: FrameLoop | null = null;
  private readonly page: PageWatch | null = null;
  private isPaused = false;
  private isGone = false;

  constructor(options: GameOptions = {}) {
    const parent = typeof document === 'undefined' ? null : (options.parent ?? document.body);
    this.screen = new Screen(parent, options.width, options.height);
    this.width = this.screen.width;
    this.height = this.screen.height;
    this.canvas = this.screen.canvas;
    this.random = new Random(options.seed);
    this.time = new Clock(this);
    this.tweens = new Tweens(this);
    this.physics = new Physics(this);
    this.world = new World(this);
    this.add = new Factory(this);
    this.make = new Factory(this);
    this.camera = new Camera(this);
    this.cache = new Cache(this);
    this.load = new Loader(this);
    this.sound = new Sounds(this);
    this.input = new Input(this);
    this.state = new States(this);
    this.ready = Promise.resolve().then(() => this.makeRenderer());
    if (import.meta.env.MODE !== 'production') openToScripts(this);
    if (options.manual) return;
    this.loop = new FrameLoop(() => this.step(), (framesPerSecond) => {
      this.time.framesPerSecond = framesPerSecond;
      this.render();
    });
    this.loop.start();
    this.page = new PageWatch(() => this.runsInBackground || this.pause(), () => this.resume());
  }

  get paused(): boolean {
    return this.isPaused;
  }

  get isDestroyed(): boolean {
    return this.isGone;
  }

  pause(): void {
    if (this.isPaused || this.isGone) return;
    this.isPaused = true;
    this.loop?.stop();
    this.onPause.dispatch();
  }

  resume(): void {
    if (!this.isPaused || this.isGone) return;
    this.isPaused = false;
    this.loop?.start();
    this.onResume.dispatch();
  }

  /** Runs steps without a break for promise code, which comes when the caller awaits. A paused game stands still. */
  step(count = 1): void {
    for (let i = 0; i < count && !this.isPaused && !this.isGone; i++) {
      this.state.change();
      this.time.step();
      this.tweens.step();
      this.sound.step();
      this.physics.step();
      this.state.update();
      this.world.update();
      this.camera.step();
    }
  }

  /** Runs as many steps as fit into that time, each with the promise code that it wakes. */
  async run(ms: number): Promise<void> {
    await pendingPromises();
    for (let time = 0; time < ms; time += Clock.STEP_MS) {
      this.step();
      await pendingPromises();
    }
  }

  render(): void {
    if (this.renderer && !this.state.isChanging) draw(this.renderer, this.world.view, this.stage);
  }

  destroy(): void {
    if (this.isGone) return;
    this.isGone = true;
    this.loop?.stop();
    this.page?.destroy();
    this.sound.destroy();
    this.input.destroy();
    this.renderer?.destroy();
    this.renderer = null;
    this.screen.destroy();
  }

  private async makeRenderer(): Promise<void> {
    const { canvas, width, height } = this;
    if (!canvas) return;
    try {
      const renderer = await createRenderer({
        canvas, width, height,
        resolution: this.screen.resolution,
        backgroundAlpha: 0,
        preserveDrawingBuffer: this.preserveDrawingBuffer,
      });
      if (this.isGone) {
        renderer?.destroy();
        return;
      }
      this.renderer = renderer;
      // A game that is paused draws at least when its picture is missing.
      this.render();
      canvas.addEventListener('webglcontextrestored', () => this.render());
      if (import.meta.env.DEV) Object.assign(globalThis, { __PIXI_APP__: { renderer, stage: this.world.view } });
    } catch (error) {
      console.error('Nothing can be drawn here.', error);
    }
  }
}
