/*
 * Gives TypeScript callers an ESLint type for the plain JavaScript plugin.
 */
import type { ESLint } from 'eslint';

export const imports: ESLint.Plugin;
