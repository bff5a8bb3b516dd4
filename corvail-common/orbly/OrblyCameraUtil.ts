import type { Game } from 'engine/Game';
import { Loader } from 'engine/Loader';
import { callHost, HOST_TIMEOUT_MS, isHostSilent, SHORT_HOST_TIMEOUT_MS, startHostCall, tellHost } from 'corvail-common/orbly/callHost';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';
import { asJson } from 'corvail-common/util/asJson';

/** Somebody reads the phone's question about the camera, and perhaps asks a parent. */
const PERSON_TIMEOUT_MS = 60_000;

/** As the host told it last, and not determined when it refused to; forgotten when a start has settled it. */
let status: string | undefined;

/** The host runs the camera and shows its feed behind the page, which must be transparent meanwhile. */
export class OrblyCameraUtil {
  /** Whether the feed shows; never rejects. */
  static async startCamera(cameraType: string, transparentClass = 'transparent'): Promise<boolean> {
    const start = startHostCall(() => OrblyAPI.startCamera(cameraType));
    const settle = (): void => void (status = undefined);
    start.then(settle, settle);
    let answer: unknown;
    try {
      answer = await callHost(() => start, status === CameraAccessStatus.NOT_DETERMINED ? PERSON_TIMEOUT_MS : HOST_TIMEOUT_MS);
    } catch (reason) {
      console.log(`[OrblyCameraUtil] StartCamera rejected: ${asJson(reason)}`);
      start.then(() => endUnseenFeed(transparentClass), () => {});
      return false;
    }
    try {
      document.body.classList.add(transparentClass);
    } catch (error) {
      console.log(`[OrblyCameraUtil] StartCamera exception: ${asJson(error)}`);
      return false;
    }
    console.log(`[OrblyCameraUtil] StartCamera accepted: ${asJson(answer)}`);
    return true;
  }

  /** Puts a photo into the image cache. One that comes too late is dropped; rejects when the host refuses. */
  static async captureImage(game: Game, timeout = 5000, imageName: string): Promise<void> {
    console.log('[OrblyCameraUtil] captureImage()');
    const photo = await Promise.race([
      startHostCall(() => OrblyAPI.captureImage()),
      PromiseUtil.time(game, timeout),
    ]);
    if (!photo) return;
    if (photo.imageData) await OrblyCameraUtil.loadCaptureImage(game, photo.imageData, imageName);
    else console.log('[OrblyCameraUtil.captureCamera] Unable to get imageData from result');
  }

  static async loadCaptureImage(game: Game, imageData: string, imageName: string): Promise<void> {
    const loader = new Loader(game);
    // No photo is better than the mark of a missing picture in its place.
    loader.onFile.add((_progress, key, ok) => {
      if (!ok) game.cache.removeImage(key);
    });
    loader.image(imageName, imageData);
    await PromiseUtil.load(loader);
  }

  /** Settles as the host does, which may be never. */
  static closeCamera(transparentClass = 'transparent'): Promise<unknown> {
    document.body.classList.remove(transparentClass);
    return startHostCall(() => OrblyAPI.endCamera());
  }

  /**
   * `promptForCameraPermissionCallback` gets the status, may talk to the player, and is waited for. It isn't called when
   * the host says nothing in time: the camera may well be allowed.
   */
  static async checkCameraAccess(
    promptForCameraPermissionCallback?: (status: string) => Promise<void>,
  ): Promise<string> {
    console.log('[OrblyCameraUtil] cameraAccessStep()');
    const first = await readStatus(1);
    if (!isHostSilent()) await promptForCameraPermissionCallback?.(first ?? CameraAccessStatus.NOT_DETERMINED);
    // The player may have changed it meanwhile.
    return (await readStatus(2)) ?? CameraAccessStatus.DENIED;
  }
}

/** A feed that starts after the game gave it up would run on behind the page, and empty the battery. */
function endUnseenFeed(transparentClass: string): void {
  if (!document.body.classList.contains(transparentClass)) tellHost(() => OrblyAPI.endCamera());
}

async function readStatus(attempt: number): Promise<string | undefined> {
  try {
    const result = await callHost(() => OrblyAPI.cameraAccessStatus(), SHORT_HOST_TIMEOUT_MS);
    console.log(`[OrblyCameraUtil] cameraAccessStep() result ${attempt}: ${asJson(result)}`);
    status = result.status;
    return status;
  } catch {
    status = isHostSilent() ? undefined : CameraAccessStatus.NOT_DETERMINED;
    return undefined;
  }
}
