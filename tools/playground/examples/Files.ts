/*
 * Loads an atlas, a JSON file and a picture that fails, then shows what each key gives. The
 * buttons change what the key `ball` stands for while sprites made from it stay on the screen.
 * Every finished file is reported in the note through a listener on the loader, which `shutdown`
 * takes off again.
 */
import type { Sprite } from 'engine/display/Sprite';
import { LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';
import { queuePictures } from 'tools/playground/pictures';

/** Keys name what was loaded. They can be loaded anew, given to another file and removed while sprites live on. */
export class Files extends Example {
  override preload(): void {
    super.preload();
    this.load.atlas('shapes', 'files/shapes.svg', 'files/shapes.json');
    this.load.json('greeting', 'files/greeting.json');
    this.load.image('missing', 'files/missing.png');
  }

  override show(): void {
    const greeting = this.cache.json<{ text: string }>('greeting');
    // The fallback covers both a greeting that failed to load and one without a text.
    this.add.text(this.centerX, this.top + 20, greeting?.text ?? 'No greeting', LABEL).anchor.set(0.5, 0);

    // Frames by name and by number, and a file that isn't there.
    const pictures: [string, Sprite][] = [
      ['"square"', this.make.image(0, 0, 'shapes', 'square')],
      ['frame 1', this.make.image(0, 0, 'shapes', 1)],
      ['missing', this.make.image(0, 0, 'missing')],
    ];
    pictures.forEach(([label, picture], index) => {
      picture.anchor.set(0.5);
      // Every picture is brought to 200 by 200, whatever the size of its frame.
      picture.width = picture.height = 200;
      picture.x = 220 + index * 320;
      picture.y = this.top + 240;
      this.add.existing(picture);
      this.add.text(picture.x, picture.bottom + 10, label, LABEL).anchor.set(0.5, 0);
    });

    const row = this.add.group();
    row.y = this.top + 520;
    const y = this.bottom - 80;
    this.button(this.centerX, y - 340, 'Show "ball"', () => {
      // Eight places, 120 apart: the ninth ball has remainder 0 and lies on the first again.
      const x = (row.children.length % 8) * 120;
      row.add(this.make.image(this.left + x, 0, 'ball'));
    });
    this.button(this.centerX - 240, y - 170, 'Remove key', () => {
      this.cache.removeImage('ball');
      note.text = 'The key is gone, the sprites stay. New ones show that a picture is missing.';
    });
    this.button(this.centerX + 240, y - 170, 'Other file', () => {
      this.load.image('ball', 'files/shapes.svg');
      // Files queued while the screen is already showing need this call to be loaded.
      this.load.start();
    });
    this.button(this.centerX, y, 'First file', () => {
      // Queues all the playground's pictures, but those whose keys are still there are not loaded
      // again.
      queuePictures(this.load);
      this.load.start();
    });
    const note = this.note('What is there already isn’t loaded again.');
    // `this` is passed as the listener's owner, so that `shutdown` can remove it by the same owner
    // and later files no longer write to this note.
    this.load.onFile.add((progress, key, ok) => (note.text = `${progress} %: "${key}" ${ok ? 'is here' : 'failed'}`), this);
  }

  override shutdown(): void {
    this.load.onFile.removeAll(this);
  }
}
