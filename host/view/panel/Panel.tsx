import { gameEvents } from '../../bridge/names';
import { LANDS } from '../../lands';
import { session } from '../../session/current';
import { phone } from '../../session/phone';
import { settings } from '../../settings';
import { PartyNames } from '../PartyNames';
import { SCREENS } from '../Phone';
import { Choice, keepFocus, Section, Slider } from './controls';
import { GameControls } from './GameControls';
import { Keycodes } from './Keycodes';
import { MotionControls } from './MotionControls';
import { RaceControls } from './RaceControls';

/** Everything that a queue and its host app would bring to the game. */
export const Panel = () => (
  <aside class="panel" onMouseDown={keepFocus}>
    <h1>Settings</h1>
    <GameControls />

    <Section title="Party" isOpen>
      <PartyNames />
      <Choice label="Party screen" setting={settings.asksForParty} options={[[true, 'Ask at the start'], [false, 'Don’t ask']]} />
    </Section>

    <Section title="Place" isOpen>
      <Choice label="Resort" setting={settings.resort} options={[['elmscarpResort', 'Elmscarp'], ['tollinWorld', 'Tollin World']]} />
      <Choice label="Land" setting={settings.land} options={LANDS.map(({ id, name }) => [id, name] as const)} />
      <Slider label="Wait" setting={settings.waitMinutes} min={0} max={150} step={5} text={`${settings.waitMinutes.value} min`} />
      <button disabled={!session.value} onClick={() => session.value?.raise(gameEvents.GAME_EJECT)}>We’re at the end of the queue</button>
    </Section>

    {phone.game.value === 'kovarra' && <Keycodes />}
    <RaceControls />
    <MotionControls />

    <Section title="Show effects end in">
      <Choice
        label="Outcome of show effects"
        setting={settings.effect}
        options={[['success', 'Success'], ['failure', 'Failure'], ['running', 'Running'], ['resetting', 'Resetting'], ['none', 'No answer']]}
      />
    </Section>

    <Section title="Camera">
      <Choice label="Camera picture" setting={settings.cameraPicture} options={[['drawn', 'Drawn picture'], ['real', 'Real camera']]} />
      <Choice
        label="Camera permission"
        setting={settings.cameraPermission}
        options={[['allowed', 'Allowed'], ['asks', 'Asks first'], ['refused', 'Refused']]}
      />
    </Section>

    <Section title="Host app">
      <Choice
        label="Mood of the host"
        setting={settings.mood}
        options={[['normal', 'Normal'], ['slow', 'Slow'], ['silent', 'Silent'], ['failing', 'Failing']]}
      />
    </Section>

    <Section title="Screen">
      <Choice label="Screen" setting={settings.screen} options={SCREENS.map(({ name }, index) => [index, name] as const)} />
    </Section>
  </aside>
);
