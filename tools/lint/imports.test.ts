/*
 * Runs the layer rule through ESLint's own linter on one-line sources and compares the messages.
 * The importing file need not exist, since the rule reads only its path, but the imported one
 * must, because a path that leads to no file is not reported.
 */
import { Linter } from 'eslint';
import { expect, it } from 'vitest';
import { imports } from 'tools/lint/imports.mjs';

// An empty message stands for an import that is allowed.
it.each([
  ['engine/Game.ts', 'corvail-common/state/BaseState', 'engine/ knows nothing of corvail-common/.'],
  ['games/kovarra/Game.ts', 'games/zaffrins_flight/Game', 'A game uses nothing of another game.'],
  ['games/kovarra/Game.ts', '../zaffrins_flight/Game', 'A game uses nothing of another game.'],
  ['games/kovarra/Game.ts', 'host/control', 'games/ knows nothing of host/.'],
  ['games/kovarra/Game.ts', 'games/kovarra/states', ''],
  ['games/kovarra/state/HubState.ts', 'corvail-common/testing/launch', 'What is shipped uses nothing that is only for tests.'],
  ['games/kovarra/state/HubState.test.ts', 'corvail-common/testing/launch', ''],
  ['games/kovarra/art/ship.ts', 'tools/art/svg', ''],
  ['tools/playground/main.ts', 'engine/Game', ''],
])('%s imports %s: %s', (filename, source, message) => {
  const config: Linter.Config = { plugins: { imports }, rules: { 'imports/layers': 'error' }, files: ['**/*.ts'] };
  // Each form reaches the rule as another node type, and each must give exactly one report.
  for (const code of [`import { x } from '${source}';`, `export * from '${source}';`, `export const x = () => import('${source}');`]) {
    expect(new Linter().verify(code, config, { filename }).map((fault) => fault.message)).toEqual(message ? [message] : []);
  }
});
