/*
 * Takes an order for a film from the command line and has a server in the background carry it out.
 * The arguments become one plain object, which is checked for a known game before any server is
 * started. `findServer` then finds this checkout's server or starts it, and the order goes there
 * as JSON. The answer brings the page's errors, which are printed in any case, and perhaps a
 * failure, which ends the call with code 1. On success the picture's path is printed.
 */
import { spawn } from 'node:child_process';
import { createHash } from 'node:crypto';
import { closeSync, mkdirSync, openSync, readdirSync, readFileSync } from 'node:fs';
import { dirname, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { parseArgs } from 'node:util';

const HELP = `Photographs a screen of a game: twelve pictures on one sheet, 50 ms of game time apart.
Texts that are typed keep to the page's clock, and so run ahead. The quiz keeps to it too, and has no screens by name.

  npm run film -- kovarra Hub
  npm run film -- kovarra '["PreRace",3]' --party Ada,Ben --saved '{"_numVisits":2}' --size 360x640 --out /tmp/x.png
  npm run film -- kovarra Hub --tap NEXT --wait 1500 --tap NEXT@100

  --tap NAME       taps a text, name or picture before the film, as soon as it is there; "0.5,0.9" taps a place
  --tap NAME@100   does so in the film, 100 ms after its beginning
  --wait MS        lets game time pass before the film; several taps and waits come in their order
  --pictures N     1 gives a single picture in full size; 12 unless given
  --every MS       game time between two pictures; 50 unless given
  --size WxH       the phone's screen; 390x844 unless given
  --density N      device pixels to a CSS pixel; 1 unless given
  --party A,B      who plays
  --saved JSON     the last save
  --seed N         the same chance each time
  --host JSON      what else the host's panel sets, such as {"resort":"tollinWorld"}
  --out FILE       the picture; /tmp/film.png unless given`;

/**
 * Ends in a slash, which the paths joined to it rely on. It also fixes the port and is what the
 * server must answer with, so its exact spelling matters.
 */
const root = fileURLToPath(new URL('..', import.meta.url));
// Each checkout has its own server, which the next call must find again. Ports above these are given to connections: one
// that asks whether the server is there could take its port.
const port = 10_000 + (createHash('sha256').update(root).digest().readUInt16BE() % 20_000);
const address = `http://localhost:${port}/film`;

const order = readOrder();
if (!order) {
  console.log(HELP);
  process.exit(1);
}
const games = readdirSync(`${root}games`);
if (!games.includes(order.bundle)) {
  console.error(`"${order.bundle}" is no game. There are: ${games.join(', ')}.`);
  process.exit(1);
}
await findServer();
const answer = await fetch(address, { method: 'POST', body: JSON.stringify(order) });
const { errors, failure } = await answer.json();
for (const error of errors) console.error(`The page says: ${error}`);
if (failure) {
  console.error(failure);
  process.exit(1);
}
console.log(order.out);

function readOrder() {
  const text = { type: 'string' };
  const { values, positionals: [bundle, state], tokens } = parseArgs({
    allowPositionals: true,
    tokens: true,
    options: {
      help: { type: 'boolean' }, party: text, saved: text, seed: text, host: text, out: text,
      size: { ...text, default: '390x844' }, density: { ...text, default: '1' },
      pictures: { ...text, default: '12' }, every: { ...text, default: '50' },
      tap: { ...text, multiple: true }, wait: { ...text, multiple: true },
    },
  });
  if (values.help || !bundle) return null;
  const steps = [];
  const taps = [];
  // The tokens keep the order of the command line, which `values` loses by sorting taps and waits
  // into separate lists.
  for (const { name, value } of tokens) {
    // `NEXT@100` gives the tap `NEXT` at 100; plain `NEXT` leaves `at` undefined and becomes a
    // step before the film. Only digits at the very end count as a time. Tokens without a value
    // are read as empty text and then passed over by name.
    const [, tap, at] = /^(.*?)(?:@(\d+))?$/s.exec(value ?? '');
    if (name === 'wait') steps.push({ wait: Number(value) });
    else if (name === 'tap' && at) taps.push({ tap, at: Number(at) });
    else if (name === 'tap') steps.push({ tap });
  }
  const [width, height] = values.size.split('x').map(Number);
  // The server runs in the project's root, so `out` is made a full path here, against the caller's
  // folder. Options that weren't given add no key at all, and a state that begins with `[` is read
  // as JSON, so that it can carry arguments.
  return {
    bundle, steps, taps, width, height,
    density: Number(values.density),
    pictures: Number(values.pictures),
    everyMs: Number(values.every),
    out: resolve(values.out ?? '/tmp/film.png'),
    options: {
      ...(values.host && JSON.parse(values.host)),
      ...(values.party && { party: values.party.split(',') }),
      ...(values.saved && { saved: JSON.parse(values.saved) }),
      ...(values.seed && { seed: Number(values.seed) }),
      ...(state && { state: state.startsWith('[') ? JSON.parse(state) : state }),
    },
  };
}

/** Starts this checkout's film server unless it runs, and waits until it answers. */
async function findServer() {
  if (await isServed()) return;
  console.log('Starting a server for this and later films…');
  const log = `${root}.cache/film.log`;
  mkdirSync(dirname(log), { recursive: true });
  const file = openSync(log, 'w');
  // Detached and, below, no longer waited for, so the server lives on when this call ends. Its
  // output goes to the log, as the caller's terminal may be gone by then.
  const server = spawn(process.execPath, [`${root}tools/serveFilms.mjs`, String(port)], { cwd: root, detached: true, stdio: ['ignore', file, file] });
  server.unref();
  // The server has its own handle on the log by now.
  closeSync(file);
  let hasEnded = false;
  server.on('exit', () => (hasEnded = true));
  // Asks every 100 ms or so. There is no time limit: the loop ends when a server answers or when
  // the one started here has ended with none in its place.
  while (!(await isServed())) {
    // Another call may have been quicker to start one.
    if (hasEnded && !(await isServed())) throw new Error(`The film server ended:\n${readFileSync(log, 'utf8')}`);
    await new Promise((next) => setTimeout(next, 100));
  }
}

async function isServed() {
  try {
    // Compares the root as well, so a server of another checkout on the same port doesn't count.
    return (await (await fetch(address)).text()) === root;
  } catch {
    // A refused connection simply means that no server is there yet.
    return false;
  }
}
