import { signal } from '@preact/signals';
import { ask } from '../session/phone';
import { settings } from '../settings';
import { drawnScene } from './drawnScene';

/** What the camera sees, shown behind the game's page while it runs. */
export const feed = signal<MediaStream | null>(null);

/** The element that shows the feed; photos are taken from it. */
let screen: HTMLVideoElement | null = null;

/** Counts how often the camera was started or ended: a picture that comes too late is let go. */
let turns = 0;

export function showFeedOn(video: HTMLVideoElement | null): void {
  screen = video;
  // The same source again would begin anew, and break off what waits for the picture.
  if (video && video.srcObject !== feed.value) video.srcObject = feed.value;
}

/** Resolves when the feed shows; rejects when the camera is refused. */
export async function startCamera(): Promise<void> {
  if (settings.cameraPermission.value === 'asks') {
    const allowed = await ask('camera');
    if (allowed !== null) settings.cameraPermission.value = allowed ? 'allowed' : 'refused';
  }
  if (settings.cameraPermission.value !== 'allowed') throw new Error('The camera was refused');
  endCamera();
  const turn = turns;
  const stream = settings.cameraPicture.value === 'real'
    ? await navigator.mediaDevices.getUserMedia({ video: { facingMode: 'environment' } })
    : drawnScene();
  if (turn !== turns) {
    stop(stream);
    throw new Error('The camera was ended');
  }
  feed.value = stream;
  showFeedOn(screen);
  await screen?.play();
}

export function endCamera(): void {
  turns += 1;
  if (feed.value) stop(feed.value);
  feed.value = null;
}

const stop = (stream: MediaStream): void => stream.getTracks().forEach((track) => track.stop());

/** The part of the feed that the phone shows, as a picture turned by a quarter to the left; nothing without a feed. */
export function takePhoto(): string | undefined {
  if (!feed.value || !screen?.videoWidth) return undefined;
  const { videoWidth, videoHeight, clientWidth, clientHeight } = screen;
  const scale = Math.max(clientWidth / videoWidth, clientHeight / videoHeight);
  const [width, height] = [clientWidth / scale, clientHeight / scale];
  const canvas = document.createElement('canvas');
  canvas.width = Math.round(height);
  canvas.height = Math.round(width);
  const context = canvas.getContext('2d');
  context?.translate(0, canvas.height);
  context?.rotate(-Math.PI / 2);
  context?.drawImage(screen, (videoWidth - width) / 2, (videoHeight - height) / 2, width, height, 0, 0, width, height);
  return canvas.toDataURL('image/jpeg', 0.85);
}
