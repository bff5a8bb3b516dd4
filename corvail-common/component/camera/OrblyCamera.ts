import type { Game } from 'engine/Game';
import type { DisplayObject } from 'engine/display/DisplayObject';
import { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import { OrblyCameraUtil } from 'corvail-common/orbly/OrblyCameraUtil';
import { tellHost } from 'corvail-common/orbly/callHost';
import { asJson } from 'corvail-common/util/asJson';
import { DeviceUtil } from 'corvail-common/util/DeviceUtil';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

/** Until the page has shown a change of the feed; a photo taken sooner comes out black. */
const FEED_CHANGE_MS = 100;

/** A screen's camera: the feed behind the page, and the photo in its place. Games add their permission dialogs. */
export class OrblyCamera extends Group {
  static readonly CAPTURE_TEXTURE = 'camera-image-capture';
  /** The permission is checked once a run, whichever camera asks. */
  static cameraPermissionsChecked = false;

  protected readonly _capturedImage: Sprite;
  protected readonly _overlay?: Sprite;

  /** `overlayAsset`: a picture over the whole feed. */
  constructor(game: Game, overlayAsset?: string | null, parent: DisplayObject | null = null) {
    super(game, parent);
    this._capturedImage = this.add(new Sprite(game));
    this._capturedImage.visible = false;
    if (overlayAsset) {
      this._overlay = this.add(new Sprite(game, 0, 0, overlayAsset));
      this._overlay.width = game.width;
      this._overlay.height = game.height;
    }
  }

  /** Whether the feed shows; never rejects. */
  async openCamera(): Promise<boolean> {
    if (!OrblyCamera.cameraPermissionsChecked) {
      try {
        await OrblyCameraUtil.checkCameraAccess((status) => this.checkCameraCallBack(status));
      } catch (reason) {
        // As a rule the game's dialog was left with its screen, which is no failure.
        if (reason !== undefined) console.error('[OrblyCamera] openCamera()', reason);
        return false;
      }
      OrblyCamera.cameraPermissionsChecked = true;
    }
    if (!this.exists || !(await OrblyCameraUtil.startCamera(CameraType.BACK_CAMERA))) return false;
    if (!this.exists) {
      // The screen was left meanwhile.
      this.closeCamera();
      return false;
    }
    await PromiseUtil.time(this.game, FEED_CHANGE_MS);
    return true;
  }

  /** Waits for nothing: some devices never answer. */
  closeCamera(hideCapturedImage = true): void {
    this._capturedImage.visible = !hideCapturedImage;
    tellHost(() => OrblyCameraUtil.closeCamera());
    tellHost(() => OrblyAPI.endCamera());
  }

  /** Resolves once the photo, if any, is shown; never rejects. */
  async capture(timeout = 5000): Promise<void> {
    try {
      await OrblyCameraUtil.captureImage(this.game, timeout, OrblyCamera.CAPTURE_TEXTURE);
    } catch (reason) {
      console.log(`[OrblyCamera] capture() rejected: ${asJson(reason)}`);
      return;
    }
    if (!this.exists) {
      this.game.cache.removeImage(OrblyCamera.CAPTURE_TEXTURE);
      return;
    }
    this.loadTexture();
    await PromiseUtil.time(this.game, FEED_CHANGE_MS);
  }

  hideCaptureImage(): void {
    this._capturedImage.visible = false;
  }

  override destroy(): void {
    this.game.cache.removeImage(OrblyCamera.CAPTURE_TEXTURE);
    super.destroy();
  }

  /** Tells the player to accept the system's question, which comes next. */
  async onShowCameraPermissionsWarning(): Promise<void> {}

  /** Tells the player how to allow the camera. */
  async onShowCameraEnablePermissionsDialog(_isIos: boolean): Promise<void> {}

  /** Shows the photo over the whole width; it arrives turned by a quarter. */
  loadTexture(): void {
    const { game, _capturedImage: photo } = this;
    if (!game.cache.hasImage(OrblyCamera.CAPTURE_TEXTURE)) return;
    photo.setPicture(OrblyCamera.CAPTURE_TEXTURE);
    photo.height = game.width;
    photo.scale.x = photo.scale.y;
    photo.angle = 90;
    photo.anchor.set(0.5, 0.5);
    photo.x = game.width / 2;
    photo.y = game.height / 2;
    photo.visible = true;
  }

  /** A player can't change a restricted camera, so nothing is said then. */
  async checkCameraCallBack(status: string): Promise<void> {
    if (status === CameraAccessStatus.NOT_DETERMINED) await this.onShowCameraPermissionsWarning();
    if (status === CameraAccessStatus.DENIED) await this.onShowCameraEnablePermissionsDialog(DeviceUtil.isIos());
  }
}
