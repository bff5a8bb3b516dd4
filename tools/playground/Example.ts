import type { Button } from 'engine/display/Button';
import type { Text } from 'engine/display/Text';
import { State } from 'engine/State';
import { HEADING, LABEL, NOTE } from 'tools/playground/look';
import { queuePictures } from 'tools/playground/pictures';
import { screenNamed } from 'tools/playground/sections';

const HEADER = 170;
const MARGIN = 60;

/** What all examples share: the pictures, the line on top with the way back, and the space between it and the note. */
export abstract class Example extends State {
  /** The space for the example. */
  protected readonly left = MARGIN;
  protected readonly top = HEADER;
  protected right!: number;
  protected bottom!: number;
  protected centerX!: number;
  protected centerY!: number;

  override preload(): void {
    queuePictures(this.load);
  }

  override create(): void {
    const { width, height } = this.game;
    this.right = width - MARGIN;
    this.bottom = height - 260;
    this.centerX = width / 2;
    this.centerY = (this.top + this.bottom) / 2;

    const title = this.add.text(this.centerX, 80, screenNamed(this.key)?.title ?? this.key, HEADING);
    title.anchor.set(0.5);
    const back = this.add.text(MARGIN, 80, '‹ Menu', LABEL);
    back.anchor.set(0, 0.5);
    title.fixedToCamera = back.fixedToCamera = true;
    back.inputEnabled = true;
    back.events.onReleaseOver.add(() => (location.hash = ''));
    this.show();
  }

  protected abstract show(): void;

  /** Says below the example what to look at. Can be rewritten at any time. */
  protected note(text: string): Text {
    const note = this.add.text(this.centerX, this.game.height - 130, text, NOTE);
    note.anchor.set(0.5);
    return note;
  }

  /** A wide button around its middle. */
  protected button(x: number, y: number, label: string, onClick: () => void): Button {
    const button = this.add.button(x, y, 'button', onClick, { out: 0, down: 1 });
    button.anchor.set(0.5);
    const text = button.add(this.make.text(0, -4, label, LABEL));
    text.anchor.set(0.5);
    return button;
  }
}
