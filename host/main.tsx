import { render } from 'preact';
import { control } from './control';
import { connectGame, endSession } from './session/current';
import { findPlayable } from './games';
import { phone } from './session/phone';
import { App } from './view/App';

window.connectGame = connectGame;

function followAddress(): void {
  endSession();
  phone.game.value = decodeURIComponent(location.hash.slice(1)) || null;
}

addEventListener('hashchange', followAddress);
followAddress();
void findPlayable();

const root = document.getElementById('host');
if (root) render(<App />, root);

globalThis.host = control;
