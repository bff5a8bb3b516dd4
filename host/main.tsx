/*
 * Starts the host: puts its globals in place, follows the address and renders the app.
 */
import { render } from 'preact';
import { control } from './control';
import { connectGame, endSession } from './session/current';
import { findPlayable } from './games';
import { followAddress } from './session/phone';
import { App } from './view/App';

// A game's page looks for this on its parent as soon as it runs, so it is set before anything is
// rendered.
window.connectGame = connectGame;

addEventListener('hashchange', () => {
  // The old game's camera and open question are gone before the new address is followed.
  endSession();
  followAddress();
});
followAddress();
void findPlayable();

const root = document.getElementById('host');
if (root) render(<App />, root);

globalThis.host = control;
