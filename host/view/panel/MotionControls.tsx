/*
 * Sets how the phone is held when no real sensors are used. Sliders and buttons write the same two
 * signals, in radians, so the sliders follow the buttons; degrees are only for the labels.
 */
import { flick, held } from '../../devices/motion';
import { settings } from '../../settings';
import { Choice, Section, Slider } from './controls';

const DEGREES = 180 / Math.PI;
/**
 * A roll of π / 2 reads 90°, and the slider's end of 3.1 reads 178°.
 */
const inDegrees = (radians: number) => `${Math.round(radians * DEGREES)}°`;

/**
 * Pitch goes back to 0 too, so a button gives the same pose wherever the sliders were.
 */
function hold(roll: number): void {
  held.roll.value = roll;
  held.pitch.value = 0;
}

export const MotionControls = () => (
  <Section title="Motion">
    <Choice label="Motion" setting={settings.motion} options={[['none', 'None'], ['sliders', 'Sliders'], ['phone', 'Phone’s sensors']]} />
    {settings.motion.value === 'sliders' && (
      <>
        <Slider label="Pitch" setting={held.pitch} min={-1.5} max={1.5} step={0.01} text={inDegrees(held.pitch.value)} />
        <Slider label="Roll" setting={held.roll} min={-3.1} max={3.1} step={0.01} text={inDegrees(held.roll.value)} />
        <div class="row">
          <button onClick={() => hold(0)}>Lay flat</button>
          <button onClick={() => hold(Math.PI / 2)}>To the forehead</button>
          <button onClick={() => flick('forward')}>Flick forward</button>
          <button onClick={() => flick('back')}>Flick back</button>
        </div>
      </>
    )}
  </Section>
);
