/*
 * Sends stars up from a repeating timer and takes each back when it arrives or is pressed. Both
 * ways end in putAway(), which kills the star but leaves it in the group, where sendUp() finds it
 * again.
 */
import type { DisplayObject } from 'engine/display/DisplayObject';
import type { Group } from 'engine/display/Group';
import { Sprite } from 'engine/display/Sprite';
import type { Text } from 'engine/display/Text';
import { Easing } from 'engine/Easing';
import { Example } from 'tools/playground/Example';

/** What has served is put away and used again. The timers that send it out start and stop as one. */
export class Pool extends Example {
  private stars!: Group;
  private count!: Text;

  override show(): void {
    this.stars = this.add.group();
    this.stars.events.onChildPress.add((star) => this.putAway(star));

    const timers = this.time.group();
    const start = (): void => {
      timers.stop();
      timers.repeat(300, () => this.sendUp());
      timers.start();
    };
    // sendUp() runs from the timer and not here, so count, which makeStar() writes to, can still
    // be set below.
    start();
    this.button(this.centerX - 240, this.bottom - 80, 'Stop', () => timers.stop());
    this.button(this.centerX + 240, this.bottom - 80, 'Start', start);
    this.count = this.note('');
  }

  private sendUp(): void {
    // A new star is made only when none is dead. With one sent every 300 ms and a rise of 3000 ms,
    // about ten are enough.
    const star = this.stars.firstDead(Sprite) ?? this.makeStar();
    star.revive();
    star.x = this.game.random.between(this.left + 60, this.right - 120);
    star.y = this.bottom - 260;
    const [left, right] = [{ values: { angle: -20 }, duration: 400 }, { values: { angle: 20 }, duration: 400 }];
    this.tweens.sequence(star, [left, right], { repeat: Infinity });
    this.tweens.to(star, { top: this.top }, { duration: 3000, easing: Easing.Quad.In }).onComplete.add(() => this.putAway(star));
  }

  private putAway(star: DisplayObject): void {
    // The rocking repeats for ever and a pressed star is still rising; left running, both would go
    // on moving the star after its next revival.
    this.tweens.stopAllOf(star);
    star.kill();
  }

  private makeStar(): Sprite {
    const star = this.stars.add(this.make.sprite(0, 0, 'star'));
    star.anchor.set(0.5);
    star.inputEnabled = true;
    this.count.text = `Press a star to catch it. ${this.stars.children.length} of them are enough.`;
    return star;
  }
}
