import { PerspectiveCamera, Scene, WebGLRenderer } from 'three';

const VIEW_ANGLE = 60;

/** What a game draws over the camera's picture with. Loaded by the first session, because it is large. */
export function startScene(canvas: HTMLCanvasElement): { renderer: WebGLRenderer; scene: Scene; camera: PerspectiveCamera } {
  const renderer = new WebGLRenderer({ canvas, alpha: true });
  renderer.setPixelRatio(devicePixelRatio);
  renderer.setSize(innerWidth, innerHeight);
  return { renderer, scene: new Scene(), camera: new PerspectiveCamera(VIEW_ANGLE, innerWidth / innerHeight) };
}
