/*
 * Shows a turning cube on a canvas that covers the window. `show` starts the session, waits for
 * its renderer and then draws through it in a loop. `remove` ends all of this, and taking the
 * canvas off the page also ends a wait that is still going on.
 */
import { ThreeARScene } from 'corvail-common/orbly/augmented-reality/ThreeARScene';
import { PromiseUtil } from 'corvail-common/util/PromiseUtil';

/** Something to see in an augmented-reality session. */
export class SpinningCube {
  private readonly canvas = document.createElement('canvas');
  /**
   * The session takes the canvas, so this field has to stay below `canvas`: initializers run in
   * order.
   */
  private readonly session = new ThreeARScene(this.canvas);

  constructor() {
    this.canvas.style.cssText = 'position: fixed; inset: 0; pointer-events: none';
    document.body.append(this.canvas);
  }

  async show(): Promise<void> {
    await this.session.sessionStart();
    const three = await import('three');
    while (!this.session.renderer && this.canvas.isConnected) await PromiseUtil.realTime(50);
    const { renderer, scene } = this.session;
    // Also leaves here when the wait ended without a renderer.
    if (!(renderer instanceof three.WebGLRenderer && scene instanceof three.Scene)) return;
    const cube = new three.Mesh(new three.BoxGeometry(), new three.MeshNormalMaterial());
    scene.add(cube);
    const camera = new three.PerspectiveCamera(50, innerWidth / innerHeight);
    camera.position.z = 6;
    renderer.setAnimationLoop((time) => {
      // `time` is in milliseconds, so the cube turns one radian a second around y and two thirds
      // of that around x.
      cube.rotation.set(time / 1500, time / 1000, 0);
      renderer.render(scene, camera);
    });
  }

  remove(): void {
    const { renderer } = this.session;
    // The loop is stopped before the session it draws with is destroyed. Without a renderer there
    // is nothing to stop.
    if (renderer && 'setAnimationLoop' in renderer && typeof renderer.setAnimationLoop === 'function') renderer.setAnimationLoop(null);
    this.session.endSession();
    this.session.destroy();
    this.canvas.remove();
  }
}
