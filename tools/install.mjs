/*
 * Compares the lock file with the record npm keeps in node_modules and runs a clean install when
 * they disagree, so a start with everything in place costs only reading two files.
 */
import { spawnSync } from 'node:child_process';
import { existsSync, readFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('..', import.meta.url));

/** Installs the packages when one that the lock file names is missing or has another version. */
export function installPackages() {
  if (isInstalled()) return;
  console.log('Installing packages…');
  const { status } = spawnSync('npm', ['ci', '--no-progress', '--loglevel=error'], { cwd: root, stdio: 'inherit', shell: process.platform === 'win32' });
  // The status is null when npm could not start or was ended by a signal, and that counts as 1.
  if (status !== 0) process.exit(status ?? 1);
}

function isInstalled() {
  const record = `${root}node_modules/.package-lock.json`;
  if (!existsSync(record)) return false;
  const installed = packagesOf(record);
  // The empty path is the project itself, and an optional package may be absent on this platform.
  return Object.entries(packagesOf(`${root}package-lock.json`))
    .every(([path, { version, optional }]) => path === '' || optional || installed[path]?.version === version);
}

const packagesOf = (file) => JSON.parse(readFileSync(file, 'utf8')).packages;
