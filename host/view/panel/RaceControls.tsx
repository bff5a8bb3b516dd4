/*
 * Announces a race to the game once a second while a countdown runs. The settings are module
 * signals, so they outlast the component. `isRunning` starts and stops the timer through the
 * effect, and each tick hands `send` the race and the seconds gone.
 */
import { signal } from '@preact/signals';
import { useEffect } from 'preact/hooks';
import { beaconEvents } from '../../bridge/names';
import { raceMessage, RACES, SECONDS_TO_RACE } from '../../devices/race';
import { session } from '../../session/current';
import { Choice, Section, Slider } from './controls';

const race = signal(1);
const seconds = signal(20);
const isRunning = signal(false);

const send = (number: number, elapsed: number) =>
  session.value?.raise(beaconEvents.SHOW_CONTROL_DATA_RECEIVED, raceMessage(number, elapsed));

/** The race installation, which tells every phone in the queue once a second how far its sequence is. */
export function RaceControls() {
  useEffect(() => {
    if (!isRunning.value) return;
    const chosen = seconds.value;
    const timer = setInterval(() => {
      send(race.value, SECONDS_TO_RACE - seconds.value);
      // Zero has just been sent when this stops the run, so a start at 20 gives 21 messages.
      if (seconds.value === 0) isRunning.value = false;
      else seconds.value -= 1;
    }, 1000);
    // Runs on a stop, at zero and on unmount, and puts the slider back to where the countdown
    // began.
    return () => {
      clearInterval(timer);
      seconds.value = chosen;
    };
  }, [isRunning.value]);
  return (
    <Section title="Race at the installation">
      <Choice label="Race" setting={race} options={Array.from({ length: RACES }, (_, index) => [index + 1, String(index + 1)] as const)} />
      <Slider label="Starts in" setting={seconds} min={0} max={SECONDS_TO_RACE} text={`${seconds.value} s`} />
      <div class="row">
        <button disabled={!session.value} onClick={() => (isRunning.value = !isRunning.value)}>{isRunning.value ? 'Stop announcing' : 'Announce'}</button>
        <button disabled={!session.value} onClick={() => send(0, 0)}>Idle signal</button>
      </div>
    </Section>
  );
}
