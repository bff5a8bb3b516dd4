/*
 * Plays sounds from buttons and words: two by key, one loop that is faded in and out, and three
 * markers of one audio sprite. preload() queues the files that show() then asks for by key. The
 * loop and the sprite are made once and kept, so that later presses act on the same sound.
 */
import type { AudioSprite } from 'engine/AudioSprite';
import type { Sound } from 'engine/Sound';
import { HEADING } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';
import { queueSounds } from 'tools/playground/sounds';

/** Sounds by key, a loop that is kept, and the parts of an audio sprite. */
export class SoundBoard extends Example {
  private hum!: Sound;
  private scale!: AudioSprite;

  override preload(): void {
    super.preload();
    queueSounds(this.load);
  }

  override show(): void {
    this.hum = this.sound.make('hum', { loop: true, volume: 0 });
    this.scale = this.sound.audioSprite('scale');
    const left = this.centerX - 240;
    const right = this.centerX + 240;
    let y = this.top + 100;
    this.button(left, y, 'Click', () => this.sound.play('click'));
    this.button(right, y, 'Chime', () => {
      // note is declared at the end of show(), which is early enough, since this runs only at a
      // press.
      note.text = 'The chime rings over itself.';
      this.sound.play('chime').onStop.add(() => (note.text = 'A chime has rung out.'));
    });
    y += 170;
    this.button(left, y, 'Fade in', () => {
      // The hum may still be playing from an earlier press; then only its volume is moved.
      if (!this.hum.isPlaying) this.hum.play();
      this.tweens.to(this.hum, { volume: 1 }, { duration: 1000 });
    });
    this.button(right, y, 'Fade out', () => {
      // Stopped only once it's silent, so that the loop isn't cut off audibly.
      this.tweens.to(this.hum, { volume: 0 }, { duration: 1000 }).onComplete.add(() => this.hum.stop());
    });
    y += 170;
    for (const [index, marker] of ['low', 'middle', 'high'].entries()) {
      const text = this.add.text(220 + index * 320, y, marker, HEADING);
      text.anchor.set(0.5);
      text.inputEnabled = true;
      text.events.onPress.add(() => this.scale.play(marker));
    }
    this.button(this.centerX, y + 170, 'Mute', () => (this.sound.muted = !this.sound.muted));
    const note = this.note('Nothing can be heard before the first touch.');
  }
}
