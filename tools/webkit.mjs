import { canInstallPrograms, findProgram, installPrograms } from './programs.mjs';

/** The engine of iPhones, its driver and a screen for it. Only Debian and its kin have them. */
export const hasWebKit = () => ['WebKitWebDriver', 'Xvfb'].every((name) => findProgram(name));

/** Installs them from Debian's packages as root there. Without them the tests do without WebKit. */
export function installWebKit() {
  if (hasWebKit()) return;
  try {
    if (!canInstallPrograms()) throw new Error('It is installed only as root on Debian');
    console.log('Installing WebKit…');
    installPrograms('--no-install-recommends', 'webkit2gtk-driver', 'xvfb');
  } catch (error) {
    console.log(`The games are not tried in WebKit. ${error.message}`);
  }
}
