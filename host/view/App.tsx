import { signal } from '@preact/signals';
import { Panel } from './panel/Panel';
import { Phone } from './Phone';

/** On a real phone the panel is a drawer over the game. */
const drawerOpen = signal(false);

export const App = () => (
  <main class={drawerOpen.value ? 'drawer-open' : ''}>
    <Phone />
    <button class="drawer-handle" aria-label="Panel" onMouseDown={keepFocus} onClick={() => (drawerOpen.value = !drawerOpen.value)} />
    <Panel />
  </main>
);

const keepFocus = (event: MouseEvent) => event.preventDefault();
