import { signal } from '@preact/signals';
import { keepFocus } from './panel/controls';
import { Panel } from './panel/Panel';
import { Reports } from './panel/Reports';
import { Phone } from './Phone';

/** On a real phone the panel is a drawer over the game. */
const drawerOpen = signal(false);

export const App = () => (
  <main class={drawerOpen.value ? 'drawer-open' : ''}>
    <Phone />
    <button class="drawer-handle" aria-label="Panel" onMouseDown={keepFocus} onClick={() => (drawerOpen.value = !drawerOpen.value)} />
    <div class="beside">
      <Panel />
      <Reports />
    </div>
  </main>
);
