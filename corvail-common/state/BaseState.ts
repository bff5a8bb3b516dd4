import { EngineSignal } from 'engine/EngineSignal';
import { State } from 'engine/State';
import { Input } from 'engine/Input';
import type { Pointer } from 'engine/Pointer';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Graphics } from 'engine/display/Graphics';
import { Group } from 'engine/display/Group';
import { Text } from 'engine/display/Text';
import { useHostGame } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';
import { useGameRandom } from 'corvail-common/util/chance';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

/** `assets/json/build-info.json`, which every game loads under the key "build-info". */
interface BuildInfo {
  hash: string;
  time?: string;
  version?: string;
  build?: string;
  agent?: string;
}

const VERSION_TAPS = 5;
const VERSION_TAPS_MS = 1000;
const VERSION_CORNER = { right: 0.1, top: 0.9 };

/**
 * The root of every screen. A screen begins covered by the fade overlay, shows itself with `dismissOverlay`, and
 * leaves with `fadeToState`. `shutdownSignal` cancels all that it still waits for.
 */
export class BaseState extends State {
  static OVERLAY_COLOR = 0x000000;
  /** Set once by the game: queues the files that all of its screens need. */
  static loadCommonAssets?: () => void;

  FADE_DURATION_MS = 300;
  /** Begins the screen's log lines; its key, unless it names itself otherwise. */
  stateName = 'BaseState';
  firstPointerDownTime = 0;
  tapCount = 0;
  /** True while no visit goes on. */
  isShutdown = true;

  /**
   * Fires once when this visit ends, however it ends: it cancels everything that the visit waits for, and calls what has
   * to happen at every end, such as a save. Until the next `init` it stays as it is then, so that later waits end at once.
   */
  shutdownSignal!: EngineSignal<[]>;
  /** What the screen shows; `add.existing` places objects here. */
  gameGroup?: Group;
  devGroup?: Group;
  fadeImage?: Graphics;

  /**
   * Starts another screen, unless this visit has ended: every start by a screen goes through here. `init` makes it
   * anew for each visit, so code that waits for something that may outlast the visit takes it along beforehand:
   * `const { startState } = this`.
   */
  startState!: (key: string, ...args: unknown[]) => void;

  // eslint-disable-next-line @typescript-eslint/no-explicit-any -- every screen names its own arguments
  override init(...args: any[]): void {
    super.init(...args);
    if (this.stateName === 'BaseState') this.stateName = this.key;
    this.log(`init(${asJson(args)})`);
    useHostGame(this.game);
    useGameRandom(this.game.random);

    const visit = new EngineSignal<[]>();
    this.shutdownSignal = visit;
    this.isShutdown = false;
    this.startState = (key, ...startArgs) => {
      if (!visit.disposed && !this.isShutdown) this.state.start(key, ...startArgs);
    };

    this.add.placeExisting = (object) => this.addToGameLayer(object);
    this.gameGroup = new Group(this.game);
    this.createDevGroup();
    this.fadeImage = this.createOverlay();
    this.input.onPress.add(this.onPointerDown, this);
  }

  override preload(): void {
    super.preload();
    this.log('preload()');
    this.load.onFile.add((progress, key, _ok, loaded, total) => {
      this.log(`preload() [${progress}% | ${loaded}/${total}] loading: ${key}`);
    });
    BaseState.loadCommonAssets?.();
  }

  override create(): void {
    this.log('create()');
    void super.create();
  }

  override shutdown(): void {
    this.afterShutdown();
    super.shutdown();
  }

  /** Ends the visit, unless `shutdown` has: a screen's own may have failed before it came to this class's. */
  override afterShutdown(): void {
    if (this.isShutdown) return;
    this.log('shutdown()');
    this.isShutdown = true;
    this.shutdownSignal.dispatch();
    this.shutdownSignal.dispose();
    this.input.onPress.remove(this.onPointerDown, this);
    this.input.onPress.remove(this.onInputDown, this);
    this.load.onFile.removeAll();
    this.fadeImage?.destroy();
    this.devGroup?.destroy();
    this.gameGroup?.destroy();
    this.fadeImage = undefined;
    this.devGroup = undefined;
    this.gameGroup = undefined;
  }

  addToGameLayer<T extends DisplayObject>(object: T): T {
    this.gameGroup?.add(object);
    return object;
  }

  /** Takes the object off the screen without destroying it. */
  removeChildFromGameGroup(object: DisplayObject): void {
    this.gameGroup?.remove(object);
  }

  async fadeToState(key: string, ...args: unknown[]): Promise<void> {
    const { startState } = this;
    await this.showOverlay();
    startState(key, ...args);
  }

  /** Covers the screen, and blocks it from the first moment on. Also returns when the screen ends meanwhile. */
  async showOverlay(alpha = 1, duration = this.FADE_DURATION_MS, newColor?: number): Promise<void> {
    this.log('showOverlay()');
    const overlay = this.restartFade(0);
    if (!overlay) return;
    if (newColor !== undefined) {
      BaseState.OVERLAY_COLOR = newColor;
      this.drawOverlay(overlay);
    }
    if (duration === 0) {
      overlay.alpha = alpha;
      return;
    }
    await PromiseUtil.tween2(this.tweens.to(overlay, { alpha }, { duration }), this.shutdownSignal).catch(() => {});
  }

  /** Uncovers the screen. Also returns when the screen ends meanwhile. */
  async dismissOverlay(alpha = 0, duration = this.FADE_DURATION_MS): Promise<void> {
    this.log('dismissOverlay()');
    const overlay = this.restartFade(1);
    if (!overlay) return;
    if (duration === 0) {
      overlay.alpha = alpha;
      overlay.visible = false;
      return;
    }
    const fade = this.tweens.to(overlay, { alpha }, { duration });
    fade.onComplete.addOnce(() => {
      overlay.visible = false;
      this.overlayDismissed();
    });
    await PromiseUtil.tween2(fade, this.shutdownSignal).catch(() => {});
  }

  /** For screens that begin something when they have become visible. */
  overlayDismissed(): void {}

  /** Lets that many fingers count; false when the engine can't track so many. */
  ensurePointers(count: number): boolean {
    const most = Input.MOST_POINTERS;
    if (count > most) {
      this.log("Can't add pointers. ", count, '/', most);
      return false;
    }
    for (let number = 1; number <= count; number++) {
      if (!this.input.pointer(number)) this.input.addPointer();
      if (!this.input.pointer(number)) return false;
    }
    this.input.maxPointers = count;
    return true;
  }

  /** The build's version, which five quick taps into the bottom left corner show until the next tap. */
  createDevGroup(): void {
    this.devGroup = new Group(this.game);
    this.devGroup.visible = false;
    const info = this.cache.json<BuildInfo>('build-info');
    if (!info) return;
    const { version, build, agent, hash } = info;
    const text = new Text(this.game, this.game.width / 2, this.game.height,
      version ? `v${version}.${build}-${agent} (${hash})` : hash,
      { fontSize: 50, fill: 'white', stroke: 'black', strokeThickness: 5, align: 'center' });
    text.anchor.set(0.5, 1);
    text.inputEnabled = true;
    this.devGroup.add(text);
    // Before the taps are counted: the fifth tap hides the layer first and then shows it.
    this.input.onPress.add(this.onInputDown, this);
  }

  onInputDown(): void {
    if (this.devGroup) this.devGroup.visible = false;
  }

  onPointerDown(pointer: Pointer): void {
    const isInCorner = pointer.x < this.game.width * VERSION_CORNER.right
      && pointer.y > this.game.height * VERSION_CORNER.top;
    if (!isInCorner) {
      this.tapCount = 0;
      return;
    }
    if (this.time.now - this.firstPointerDownTime > VERSION_TAPS_MS) {
      this.firstPointerDownTime = this.time.now;
      this.tapCount = 0;
    }
    this.tapCount++;
    if (this.tapCount === VERSION_TAPS) {
      if (this.devGroup) this.devGroup.visible = true;
      this.tapCount = 0;
    }
  }

  private createOverlay(): Graphics {
    const overlay = new Graphics(this.game);
    this.drawOverlay(overlay);
    overlay.fixedToCamera = true;
    overlay.inputEnabled = true;
    return this.world.add(overlay);
  }

  private drawOverlay(overlay: Graphics): void {
    overlay.clear();
    overlay.beginFill(BaseState.OVERLAY_COLOR, 1);
    overlay.rect(0, 0, this.game.width, this.game.height);
    overlay.endFill();
  }

  /** Ends a fade that is under way, where it stands, and shows the overlay at the alpha from which the next begins. */
  private restartFade(alpha: number): Graphics | undefined {
    const overlay = this.fadeImage;
    if (!overlay) return undefined;
    this.tweens.stopAllOf(overlay);
    overlay.visible = true;
    overlay.alpha = alpha;
    return overlay;
  }

  private log(text: string, ...values: unknown[]): void {
    console.log(`[${this.stateName}] ${text}`, ...values);
  }
}
