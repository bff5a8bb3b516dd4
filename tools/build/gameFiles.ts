import { readdirSync, readFileSync } from 'node:fs';
import { extname, join, relative } from 'node:path';
import type { Plugin } from 'vite';
import { isArtSource } from '../art/catalogue';
import { buildInfo, BUILD_INFO_PATH } from '../buildInfo';
import { gameFolder } from '../bundles';
import { projectRoot } from '../roots';
import { beginAgain } from './beginAgain';

const MANIFEST = 'Info.plist';

/** Puts a game's manifest, its data files, its art's licences and its build's time and revision beside its code. */
export function gameFiles(bundle: string): Plugin {
  const folder = gameFolder(bundle);
  return {
    name: 'game-files',
    enforce: 'pre',
    transform(code, id) {
      // Style sheets end up beside the page, where `assets/` is at hand.
      if (extname(id) === '.css') return code.replace(/url\((['"]?)(?:\.{1,2}\/)+assets\//g, 'url($1assets/');
    },
    transformIndexHtml: {
      order: 'post',
      handler: (page) => page
        // An app's own scheme may not answer requests that ask for leave to cross origins.
        .replaceAll(' crossorigin', '')
        .replace('<meta charset="utf-8" />', (charset) => `${charset}\n    <script>(${beginAgain})()</script>`),
    },
    generateBundle() {
      const emit = (fileName: string, source: string | Uint8Array) => this.emitFile({ type: 'asset', fileName, source });
      for (const file of filesBelow(join(folder, 'assets'))) {
        if (isArtSource(file) || extname(file) === '.ts') continue;
        const content = readFileSync(file);
        const name = relative(folder, file).replaceAll('\\', '/');
        emit(name, extname(file) === '.json' ? JSON.stringify(JSON.parse(content.toString())) : content);
      }
      emit(MANIFEST, readFileSync(join(folder, MANIFEST)));
      emit('licences-art.md', readFileSync(join(projectRoot, 'LICENCES.md')));
      emit(BUILD_INFO_PATH, JSON.stringify(buildInfo()));
    },
  };
}

const filesBelow = (folder: string): string[] =>
  readdirSync(folder, { recursive: true, withFileTypes: true })
    .filter((entry) => entry.isFile())
    .map((entry) => join(entry.parentPath, entry.name));
