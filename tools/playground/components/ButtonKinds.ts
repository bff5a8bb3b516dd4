/*
 * Lays out one of each kind of button in rows, all with the same picture and most with the same
 * click counter. The counter writes to the note at the bottom, so a click that a button lets
 * through can be seen there.
 */
import { Button } from 'corvail-common/component/button/Button';
import { DisablingButton } from 'corvail-common/component/button/DisablingButton';
import { GenericButton } from 'corvail-common/component/button/GenericButton';
import { ToggleButton } from 'corvail-common/component/button/ToggleButton';
import { queueComponentPictures } from 'tools/playground/components/pictures';
import { Example } from 'tools/playground/Example';
import { LABEL } from 'tools/playground/look';
import { queueSounds } from 'tools/playground/sounds';

const ROW = 170;
const KEY = 'framed-button';

/** The framework's buttons, each with its states. */
export class ButtonKinds extends Example {
  /**
   * The override replaces the shared preload, so the pictures common to all examples are queued
   * only through the super call.
   */
  override preload(): void {
    super.preload();
    queueComponentPictures(this.load);
    queueSounds(this.load);
  }

  override show(): void {
    const { game, left, top, world } = this;
    const right = this.right - 440;
    let clicks = 0;
    // note is declared at the end of show, so this may run only after that, as it does on a click.
    const count = (): void => void (note.text = `${++clicks} clicks`);

    world.add(new Button(game, left, top, KEY, count, undefined, 'Press me', LABEL));

    const disabling = world.add(new DisablingButton(game, left, top + ROW, KEY, count));
    disabling.style = LABEL;
    disabling.text = 'Can be switched off';
    // The toggle's text tells the state of the button beside it, not its own: toggled means that
    // one is disabled and reads 'It is off'.
    const toggle = world.add(new ToggleButton(game, right, top + ROW, KEY, () => {
      disabling.disabled = toggle.toggled;
      toggle.text = toggle.toggled ? 'It is off' : 'It is on';
    }));
    toggle.style = LABEL;
    toggle.text = 'It is on';

    for (const [x, isToggled] of [[left, false], [right, true]] as const) {
      const stuck = world.add(new ToggleButton(game, x, top + 2 * ROW, KEY, count));
      stuck.style = LABEL;
      stuck.text = isToggled ? 'Stays on' : 'Stays off';
      stuck.toggled = isToggled;
      // Their handler is the counter, so the note would show it if a disabled toggle still took
      // clicks.
      stuck.disabled = true;
    }

    // Clicks are reported through a signal here, so the counter is attached afterwards instead of
    // being passed in.
    const generic = new GenericButton(game, {
      backgroundKey: KEY, text: 'Once a second', fontStyle: LABEL, waitTime: 1000, downTint: 0x8888aa, onClickSoundKey: 'click',
    });
    generic.x = this.centerX - 220;
    generic.y = top + 3 * ROW;
    generic.onClickedSignal.add(count);
    this.button(this.centerX - 240, this.bottom - 80, 'Fade out', () => void generic.fadeOut());
    this.button(this.centerX + 240, this.bottom - 80, 'Fade in', () => void generic.delayedFadeIn(300));
    const note = this.note('No clicks yet');
  }
}
