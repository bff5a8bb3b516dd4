import type { Text } from 'engine/display/Text';
import { buildWithEngine } from 'tools/bench/scenes/withEngine';
import { Example } from 'tools/playground/Example';

/** 500 sprites in nested groups, all moving, and 50 tweens. The address `#benchmark-pixi` shows the same without the engine. */
export class Benchmark extends Example {
  private speed!: Text;

  override show(): void {
    const scene = this.add.group();
    scene.y = this.top;
    buildWithEngine(this.game, scene, 'star');
    this.speed = this.note('');
    this.time.repeat(500, () => (this.speed.text = `${this.time.framesPerSecond.toFixed(0)} pictures a second`));
  }
}
