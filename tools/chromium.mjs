import { spawnSync } from 'node:child_process';
import { canInstallPrograms, findProgram, installPrograms } from './programs.mjs';

/** The first has no window to draw, which takes half a processor in the others. */
const NAMES = ['chromium-headless-shell', 'chromium', 'chromium-browser', 'google-chrome', 'google-chrome-stable', 'chrome'];

/** The Chromium named in the setting `CHROMIUM_PATH`, or the first on the PATH; undefined when there is none. */
export const findChromium = () => process.env.CHROMIUM_PATH || findProgram(...NAMES);

/** Installs a Chromium when there is none: from Debian's packages as root there, else the test library's own. */
export function installChromium() {
  if (findChromium()) return;
  console.log('Installing Chromium…');
  if (canInstallPrograms()) return installPrograms('chromium-headless-shell');
  const { status } = spawnSync('npx', ['playwright', 'install', 'chromium'], { stdio: 'inherit', shell: process.platform === 'win32' });
  if (status !== 0) process.exit(status ?? 1);
}
