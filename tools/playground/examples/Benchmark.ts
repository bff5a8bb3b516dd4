import { State } from 'engine/State';
import { buildWithEngine } from 'tools/bench/scenes/withEngine';
import { queuePictures } from 'tools/playground/pictures';

const TOP = 170;

/**
 * 500 sprites in nested groups, all moving, and 50 tweens. Nothing else is on the screen, since it would count for the
 * engine: the address `#benchmark-pixi` shows the same without it. A press leads back to the menu.
 */
export class Benchmark extends State {
  override preload(): void {
    queuePictures(this.load);
  }

  override create(): void {
    const scene = this.add.group();
    scene.y = TOP;
    buildWithEngine(this.game, scene, 'star');
    this.input.onPress.add(() => (location.hash = ''));
  }
}
