/*
 * Films four games, rounds the corners of each picture and sets them side by side in README.webp.
 * Each entry of moments becomes the arguments of one run of film.mjs, which writes a PNG to a
 * temporary folder; sharp then cuts it and joins the results.
 */
import { execFileSync } from 'node:child_process';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { installPackages } from './install.mjs';

installPackages();
/**
 * Imported only now, since a static import would be resolved before installPackages() has run.
 */
const { default: sharp } = await import('sharp');

const WIDTH = 300;
const HEIGHT = 649;
const GAP = 22;
const CORNER = 26;

const playsets = ['hurlwings', 'dress-up', 'kommo', 'porcell', 'corlin-lasso', 'tavvi', 'drawing'];
const builtFair = {
  _forcedProgressionRound: 2,
  _forcedProgressionStep: playsets.length * 2,
  _minigameSaveData: playsets.map((name) => ({ gameName: `Game-${name}`, level: 3, visualLevel: 3, numPlays: 2 })),
};
const richRocket = { _ftueCompleted: true, _ftueCodeTutorial: true, _shipBaseParts: 33, _shipBonusParts: 12 };

/** Each game at its best moment, as `npm run film` takes it. */
const moments = [
  ['zaffrins_flight', 'BookState', '--wait', '1350'],
  ['kovarra', 'Hub', '--saved', JSON.stringify(richRocket), '--wait', '4000'],
  ['brackwell_mania', 'Hub', '--saved', JSON.stringify(builtFair), '--tap', 'OK', '--wait', '850'],
  ['trivia_game', '--host', '{"land":"brackwell-fair"}', '--tap', "Let's Play", '--wait', '4000'],
];

const folder = mkdtempSync(join(tmpdir(), 'readme-'));
/**
 * Used as a mask: "dest-in" keeps the picture only where this rectangle is opaque, so the corners
 * become transparent.
 */
const corners = Buffer.from(`<svg width="${WIDTH}" height="${HEIGHT}"><rect width="100%" height="100%" rx="${CORNER}"/></svg>`);
const phones = [];
for (const [index, moment] of moments.entries()) {
  const out = join(folder, `${index}.png`);
  const film = fileURLToPath(new URL('film.mjs', import.meta.url));
  // Throws when the film fails, which ends the run before README.webp is written.
  execFileSync(process.execPath, [film, ...moment, '--seed', '1', '--pictures', '1', '--density', '2', '--out', out], { stdio: ['ignore', 'ignore', 'inherit'] });
  const input = await sharp(out).resize(WIDTH, HEIGHT).composite([{ input: corners, blend: 'dest-in' }]).png().toBuffer();
  // Puts the phones at 0, 322, 644 and 966.
  phones.push({ input, left: index * (WIDTH + GAP), top: 0 });
}
rmSync(folder, { recursive: true });

const picture = fileURLToPath(new URL('../README.webp', import.meta.url));
/**
 * The last phone has no gap after it: four of them make 4 * 322 - 22 = 1266.
 */
const size = { width: phones.length * (WIDTH + GAP) - GAP, height: HEIGHT };
await sharp({ create: { ...size, channels: 4, background: '#0000' } }).composite(phones).webp({ quality: 80 }).toFile(picture);
console.log(picture);
