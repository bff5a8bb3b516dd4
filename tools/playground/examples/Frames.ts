/*
 * Lays out every frame of a sheet with its number, then plays the same sheet on one large coin.
 * That coin has two animations, a loop and a single run, and the buttons switch between them. The
 * note follows along, also when the single run ends by itself.
 */
import { LABEL } from 'tools/playground/look';
import { Example } from 'tools/playground/Example';

/** Frames of a sheet, set by hand and played as animations on the game's clock. */
export class Frames extends Example {
  override show(): void {
    // The count comes from the cache, so a sheet with more frames needs no change here.
    for (let frame = 0; frame < this.cache.frameCount('coin'); frame++) {
      const coin = this.add.sprite(this.left + frame * 120, this.top + 40, 'coin', frame);
      this.add.text(coin.centerX, coin.bottom + 10, frame, LABEL).anchor.set(0.5, 0);
    }

    const coin = this.add.sprite(this.centerX, this.centerY - 60, 'coin');
    coin.anchor.set(0.5);
    coin.scale.set(3);
    coin.animations.add('turn', null, 12, true);
    // Frames may repeat and come in any order. These eight, at 8 a second, last one second.
    const flip = coin.animations.add('flip', [0, 2, 4, 6, 0, 0, 4, 0], 8);
    // `note` is declared further down, which works because this callback runs only after `show`
    // has set it.
    flip.onComplete.add(() => (note.text = '"flip" is over.'));
    coin.play('turn');

    const note = this.note('The coin plays "turn", in a loop.');
    const y = this.bottom - 80;
    this.button(this.centerX - 240, y, 'Turn', () => {
      coin.play('turn');
      note.text = 'Playing the one that runs changes nothing.';
    });
    this.button(this.centerX + 240, y, 'Flip once', () => {
      coin.play('flip');
      note.text = '"flip" shows its own list of frames.';
    });
    this.button(this.centerX - 240, y - 170, 'Faster', () => coin.play('turn', { framesPerSecond: 30 }));
    this.button(this.centerX + 240, y - 170, 'Stop', () => coin.animations.stop(undefined, true));
  }
}
