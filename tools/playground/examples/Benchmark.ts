import { buildWithEngine } from 'tools/bench/scenes/withEngine';
import { Example } from 'tools/playground/Example';

/** 500 sprites in nested groups, all moving, and 50 tweens. The address `#benchmark-pixi` shows the same without the engine. */
export class Benchmark extends Example {
  override show(): void {
    const scene = this.add.group();
    scene.y = this.top;
    buildWithEngine(this.game, scene, 'star');
    // Only when asked for: drawing a text would count for the engine.
    const speed = this.note('Press to see how many pictures a second there are.');
    this.input.onPress.add(() => (speed.text = `${this.time.framesPerSecond.toFixed(0)} pictures a second`));
  }
}
