import { existsSync, readFileSync } from 'node:fs';
import { dirname, join, relative } from 'node:path';

const ROOT = join(import.meta.dirname, '../..');

/** What each folder may import besides itself. The folders that aren't here, `tools` and `tests`, may import anything. */
const LAYERS = {
  engine: [],
  'shared-libraries': ['engine'],
  'corvail-common': ['engine', 'shared-libraries'],
  games: ['engine', 'shared-libraries', 'corvail-common'],
  host: ['engine', 'corvail-common'],
};

/** Drawings, tests, previews and a game's own tools aren't shipped: they may also use what makes them and tries them out. */
const UNSHIPPED = /\/(art|testing|preview|tools)\/|\/testing\w*\.ts$|\.(art|test)\.tsx?$/;
const WORKSHOP = ['tools', 'host'];

const FOLDERS = [...Object.keys(LAYERS), 'tools', 'tests'];
const EXTENSIONS = ['', '.ts', '.tsx', '/index.ts'];
const IMPORTS = /^(?:import|export)\s+(?!type\b)(?:([\w\s{},*$]+?)\s+from\s+)?['"]([^'"]+)['"]/gm;

/** The imported file by its path from the root, or nothing where it is a library. */
function findFile(source, importer) {
  const path = source.startsWith('.') ? join(dirname(importer), source) : source;
  if (!FOLDERS.includes(path.split('/')[0])) return undefined;
  return EXTENSIONS.map((extension) => path + extension).find((file) => /\.\w+$/.test(file) && existsSync(join(ROOT, file)));
}

const areTypes = (names = '') => /^\{.*\}$/s.test(names) && names.slice(1, -1).split(',').every((name) => /^\s*(type\s|$)/.test(name));

const known = new Map();

/** The files that have to be there before this one can run. Types and what `import()` fetches later don't count. */
function needsOf(file) {
  if (!known.has(file)) {
    const imports = /\.tsx?$/.test(file) ? [...readFileSync(join(ROOT, file), 'utf8').matchAll(IMPORTS)] : [];
    known.set(file, imports.filter(([, names]) => !areTypes(names)).map(([, , source]) => findFile(source, file)).filter(Boolean));
  }
  return known.get(file);
}

/** The shortest way from a file through its imports back to itself. */
function findRing(file) {
  const ways = [[file]];
  const seen = new Set();
  for (const way of ways) {
    for (const next of needsOf(way.at(-1))) {
      if (next === file) return [...way, file];
      if (seen.has(next)) continue;
      seen.add(next);
      ways.push([...way, next]);
    }
  }
  return undefined;
}

/** These use what isn't shipped only in development and tests. */
const DEVELOPMENT_TOO = /^(engine\/forScripts|games\/\w+\/Game)\.ts$/;

/** What is wrong with an import, if anything. */
function findTrespass(importer, imported) {
  const [from, fromGame] = importer.split('/');
  const [to, toGame] = imported.split('/');
  if (!(from in LAYERS)) return undefined;
  const isShipped = !UNSHIPPED.test(importer) && !DEVELOPMENT_TOO.test(importer);
  if (isShipped && (UNSHIPPED.test(imported) || imported === 'engine/onScreen.ts')) return 'What is shipped uses nothing that is only for tests.';
  if (from === 'games' && to === 'games') return fromGame === toGame ? undefined : 'A game uses nothing of another game.';
  const mayUse = [from, ...LAYERS[from], ...(UNSHIPPED.test(importer) ? WORKSHOP : [])];
  return mayUse.includes(to) ? undefined : `${from}/ knows nothing of ${to}/.`;
}

const rule = (create) => ({ create: (context) => create(context, relative(ROOT, context.filename)) });

export const imports = {
  rules: {
    'no-ring': rule((context, file) => ({
      Program(node) {
        const ring = findRing(file);
        if (ring) context.report({ node, loc: { line: 1, column: 0 }, message: `These files import each other in a ring: ${ring.join(' → ')}` });
      },
    })),
    layers: rule((context, file) => {
      const check = ({ source }) => {
        const imported = source?.type === 'Literal' && findFile(source.value, file);
        const message = imported && findTrespass(file, imported);
        if (message) context.report({ node: source, message });
      };
      return { ImportDeclaration: check, ImportExpression: check, ExportNamedDeclaration: check, ExportAllDeclaration: check };
    }),
  },
};
