import tseslint from 'typescript-eslint';
import { imports } from './tools/lint/imports.mjs';

export default tseslint.config(
  { ignores: ['node_modules', 'dist', '.cache', 'test-results'] },
  ...tseslint.configs.recommended,
  {
    files: ['**/*.{ts,tsx}'],
    plugins: { imports },
    languageOptions: { parserOptions: { projectService: true, tsconfigRootDir: import.meta.dirname } },
    rules: {
      'imports/layers': 'error',
      'imports/no-ring': 'error',
      '@typescript-eslint/no-unused-vars': ['error', { args: 'none', caughtErrors: 'none' }],
      '@typescript-eslint/no-floating-promises': ['error', { ignoreVoid: true }],
      'no-restricted-imports': ['error', { paths: [{ name: 'pixi.js', message: 'Only engine/ draws; import from engine/.' }] }],
    },
  },
  { files: ['engine/**', 'tools/bench/**'], rules: { 'no-restricted-imports': 'off' } },
);
