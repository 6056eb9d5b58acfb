/*
 * Checks `importedFiles` against a small project written to a temporary folder.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import path from 'node:path';

import { importedFiles } from './imported-files';

test('a file imports what stands in its import and export lines, but not what it loads later', () => {
  const root = mkdtempSync(path.join(tmpdir(), 'imports-'));
  const at = (name: string) => path.join(root, name);
  // Only files that exist are found, so each needs one, even if empty. "later.ts" exists as well:
  // its absence from the result then comes from the pattern alone.
  for (const name of ['a.ts', 'b.tsx', 'c.ts', 'd.ts', 'later.ts']) writeFileSync(at(name), '');
  const source = `
    import type { A } from './a';
    import {
      b,
    } from '@/b';
    import './c';
    export * from './d';
    export const load = () => import('./later');
    export const parts = (version: string) => version.split('.');
  `;
  // The pattern matches only at the start of a line, so the indentation has to go.
  writeFileSync(at('main.ts'), source.replace(/^ {4}/gm, ''));
  expect(importedFiles(root, at('main.ts'))).toEqual(['a.ts', 'b.tsx', 'c.ts', 'd.ts'].map(at));
  rmSync(root, { recursive: true });
});
