import { readdirSync } from 'node:fs';
import { join } from 'node:path';

/** What is installed, built or kept here: it comes and goes while others read. */
const made = /^(node_modules|dist|data|android|ios|test-results)$|^\./;

/**
 * Every file of code below `folder` that somebody wrote.
 * @returns {string[]}
 */
export function sourceFiles(folder = '.') {
  return readdirSync(folder, { withFileTypes: true }).flatMap((entry) => {
    const path = join(folder, entry.name);
    if (made.test(entry.name)) return [];
    if (entry.isDirectory()) return sourceFiles(path);
    return /(?<!\.d)\.tsx?$/.test(entry.name) ? [path] : [];
  });
}
