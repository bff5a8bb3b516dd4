import { EngineSignal } from 'engine/EngineSignal';
import type { AugmentedRealityBridge } from 'corvail-common/orbly/OrblyAPI';
import { startHostCall, tellHost } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';

/** The page lets the host's camera image show through while it has this style class. */
const TRANSPARENT = 'transparent';

/** The host's augmented reality: what it recognises in the camera image, and what a game needs to draw over it. */
export class ThreeARScene {
  /** An image was recognised; carries what the host says about it. */
  readonly markerDetectedSignal = new EngineSignal<[unknown]>();
  private _sessionStarted = false;
  private _renderer: AugmentedRealityBridge['renderer'];
  private _scene: AugmentedRealityBridge['scene'];
  private _camera: AugmentedRealityBridge['camera'];

  constructor(private readonly _canvasTarget: HTMLCanvasElement) {
    console.log('[ThreeARScene] new()');
  }

  get canvas(): HTMLCanvasElement {
    return this._canvasTarget;
  }

  /** This and the next two are absent until the host has made them. */
  get renderer(): AugmentedRealityBridge['renderer'] {
    return this._renderer;
  }

  get scene(): AugmentedRealityBridge['scene'] {
    return this._scene;
  }

  get camera(): AugmentedRealityBridge['camera'] {
    return this._camera;
  }

  /** Doesn't wait for the host, which may never answer: images can be registered right away. */
  async sessionStart(): Promise<boolean> {
    console.log('[ThreeARScene] startSession()');
    startHostCall(() => OrblyAPI.AugmentedReality.sessionStart(this._canvasTarget)).then(
      () => {
        console.log('[ThreeARScene] startSession(): success');
        this._sessionStarted = true;
        this.takeSceneOfHost();
      },
      (error) => {
        console.warn('[ThreeARScene] startSession(): error');
        console.error(asJson(error));
        this._sessionStarted = false;
      },
    );
    this._sessionStarted = true;
    document.body.classList.add(TRANSPARENT);
    const { AR_SESSION_DID_RECOGNIZE_IMAGE } = OrblyAPI.AugmentedReality.events;
    tellHost(() => OrblyAPI.subscribeToEvent(AR_SESSION_DID_RECOGNIZE_IMAGE, this.onImageRecognized));
    this.takeSceneOfHost();
    return true;
  }

  /** `pathInBundle`: the image among the game's own files. `realWorldWidth`: of the printed image, in metres. */
  registerImage(name: string, pathInBundle: string, realWorldWidth: number): void {
    if (!this._sessionStarted) {
      console.error('[ThreeARScene] registerImage() cannot register images before AR session is started');
      return;
    }
    startHostCall(() => OrblyAPI.AugmentedReality.registerImage(name, pathInBundle, realWorldWidth)).then(
      () => console.log(`[ThreeARScene] registerImage(): successfully registered ${name}`),
      (error) => {
        console.warn(`[ThreeARScene] registerImage(): failed to register ${name}`);
        console.error(asJson(error));
      },
    );
  }

  endSession(): void {
    console.log('[ThreeARScene] endSession()');
    startHostCall(() => OrblyAPI.AugmentedReality.sessionEnd()).then(
      () => console.log('[ThreeARScene] endSession(): success'),
      (error) => {
        console.warn('[ThreeARScene] endSession(): error');
        console.error(asJson(error));
      },
    );
    this._sessionStarted = false;
    document.body.classList.remove(TRANSPARENT);
  }

  /** Images recognised later reach nobody any more. */
  destroy(): void {
    this._renderer?.clear();
    this.markerDetectedSignal.dispose();
  }

  private readonly onImageRecognized = (image: unknown): void => {
    console.log('[ThreeARScene] OrblyAPI.AugmentedReality.events.AR_SESSION_DID_RECOGNIZE_IMAGE');
    this.markerDetectedSignal.dispatch(image);
  };

  private takeSceneOfHost(): void {
    const { renderer, scene, camera } = OrblyAPI.AugmentedReality;
    this._renderer = renderer;
    this._scene = scene;
    this._camera = camera;
  }
}
