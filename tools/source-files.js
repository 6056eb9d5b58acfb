import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** Folders with installed, built or stored files, which may disappear while they are being read. */
const notSource = /^(node_modules|dist|data|android|ios|test-results)$|^\./;

/**
 * Returns the TypeScript files below `folder`, without type declarations (`.d.ts`) and without files
 * that were installed or built.
 * @returns {string[]}
 */
export function sourceFiles(folder = '.') {
  return readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const path = join(folder, entry.name);
    if (notSource.test(entry.name)) return [];
    if (entry.isDirectory()) return sourceFiles(path);
    return /(?<!\.d)\.tsx?$/.test(entry.name) ? [path] : [];
  });
}
