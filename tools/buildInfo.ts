import { execFileSync } from 'node:child_process';
import { projectRoot } from './roots';

export const BUILD_INFO_PATH = 'assets/json/build-info.json';

/** What a game's hidden version text shows: when it was built, from which revision. */
export interface BuildInfo {
  time: string;
  hash: string;
}

export function buildInfo(now = new Date()): BuildInfo {
  const digits = now.toISOString().replace(/\D/g, '');
  return { time: `${digits.slice(0, 8)}.${digits.slice(8, 14)}`, hash: revision() };
}

function revision(): string {
  try {
    return execFileSync('git', ['rev-parse', '--short=7', 'HEAD'], { cwd: projectRoot, encoding: 'utf8' }).trim().slice(0, 7);
  } catch {
    return '0000000';
  }
}
