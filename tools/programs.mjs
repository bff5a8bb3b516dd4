import { execFileSync } from 'node:child_process';
import { existsSync } from 'node:fs';
import { delimiter, join } from 'node:path';

/** Where the first of these programs lies on the PATH; undefined when none does. */
export function findProgram(...names) {
  const folders = (process.env.PATH ?? '').split(delimiter);
  return folders.flatMap((folder) => names.map((name) => join(folder, name))).find(existsSync);
}

export const canInstallPrograms = () => process.getuid?.() === 0 && existsSync('/etc/debian_version');

/** Installs packages of Debian's; options of `apt-get install` may stand among them. */
export function installPrograms(...packages) {
  const run = (...args) => execFileSync('apt-get', args, { stdio: 'inherit', env: { ...process.env, DEBIAN_FRONTEND: 'noninteractive' } });
  run('update', '-qq');
  run('install', '-y', '-qq', ...packages);
}
