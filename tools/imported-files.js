import { existsSync, readFileSync } from 'node:fs';
import path from 'node:path';

// The empty one comes last, because a folder may have the name of a module.
const endings = ['.ts', '.tsx', '/index.ts', '/index.tsx', ''];

/**
 * Returns the project's file that `file` imports as `source`; null for packages.
 * @returns {string | null}
 */
export function importedFile(root, file, source) {
  const base = source.startsWith('@/')
    ? path.join(root, source.slice(2))
    : source.startsWith('.') && path.join(path.dirname(file), source);
  if (!base) return null;
  return endings.map((ending) => base + ending).find(existsSync) ?? null;
}

// Does not match `import()`, which loads its module later.
const importing = /^(?:import|export)\s(?:[^'";]*?\sfrom\s+)?'([^']+)'/gm;

/**
 * Returns the project's files that `file` imports.
 * @returns {string[]}
 */
export const importedFiles = (root, file) =>
  [...readFileSync(file, 'utf8').matchAll(importing)]
    .map(([, source]) => importedFile(root, file, source))
    .filter((target) => target !== null);
