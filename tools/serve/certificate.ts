import { existsSync, mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { generate } from 'selfsigned';
import { projectRoot } from '../roots';

const VALID_DAYS = 365;

/** The development server serves the project's folder to the whole network, but no file with this ending. */
const FILE_NAME = 'certificate.key';

export interface Certificate {
  key: string;
  cert: string;
}

/** This machine's own certificate: made at the first start, and again when its addresses changed or it ran out. */
export async function certificate(addresses: string[], now = new Date()): Promise<Certificate> {
  const folder = join(projectRoot, '.cache');
  const file = join(folder, FILE_NAME);
  const kept = existsSync(file) ? readKept(file) : null;
  if (kept && new Date(kept.until) > now && addresses.every((address) => kept.addresses.includes(address))) return kept;

  const until = new Date(now.getTime() + VALID_DAYS * 24 * 60 * 60 * 1000);
  const made = await generate([{ name: 'commonName', value: 'Queue games on this machine' }], {
    keyType: 'ec',
    algorithm: 'sha256',
    notBeforeDate: now,
    notAfterDate: until,
    extensions: [
      { name: 'subjectAltName', altNames: [{ type: 2, value: 'localhost' }, ...addresses.map((ip) => ({ type: 7 as const, ip }))] },
    ],
  });
  const fresh = { key: made.private, cert: made.cert, until: until.toISOString(), addresses };
  mkdirSync(folder, { recursive: true });
  writeFileSync(file, JSON.stringify(fresh), { mode: 0o600 });
  return fresh;
}

function readKept(file: string): (Certificate & { until: string; addresses: string[] }) | null {
  try {
    return JSON.parse(readFileSync(file, 'utf8'));
  } catch {
    return null;
  }
}
