import { render } from 'preact';
import { connectGame, endSession, session } from './session/current';
import { findPlayable } from './games';
import { reports } from './reports';
import { grants, phone } from './session/phone';
import { settings } from './settings';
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

/** For whoever drives the host by script. */
const control = { settings, reports, grants, session, phone };
export type HostControl = typeof control;
Object.assign(globalThis, { host: control });
