import path from 'node:path';

import { importedFile, importedFiles } from '../imported-files.js';
import { sourceFiles } from '../source-files.js';

// An `import()` makes no circle, because it loads its module later.
const readImports = (root) =>
  new Map(sourceFiles(root).map((file) => [file, new Set(importedFiles(root, file))]));

/**
 * Returns the files on the shortest way from `start` to `end`, both included; null if there is no
 * way.
 */
function wayBetween(imports, start, end) {
  const ways = [[start]];
  const seen = new Set([start]);
  for (const way of ways) {
    const last = way.at(-1);
    if (last === end) return way;
    for (const next of imports.get(last) ?? []) {
      if (seen.has(next)) continue;
      seen.add(next);
      ways.push([...way, next]);
    }
  }
  return null;
}

/**
 * Removes files that import nothing or are imported by nothing until only circles remain, with the
 * files between them.
 */
function onlyCircles(imports) {
  const left = new Map([...imports].map(([file, targets]) => [file, new Set(targets)]));
  for (let size = -1; size !== left.size;) {
    size = left.size;
    const wanted = new Set([...left.values()].flatMap((targets) => [...targets]));
    for (const [file, targets] of left) {
      for (const target of targets) if (!left.has(target)) targets.delete(target);
      if (targets.size === 0 || !wanted.has(file)) left.delete(file);
    }
  }
  return left;
}

/** Kept between files, so that the project is not read again for each file that is checked. */
let known;

/** Refuses an import that leads back to its own file. */
export const circlesRule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      circle:
        'These files import each other in a circle: {{way}}. Move what they share to a file that imports none of them.',
    },
  },
  create({ cwd, filename, report, sourceCode }) {
    known ??= onlyCircles(readImports(cwd));
    if (!known.has(filename)) return {};
    return {
      'ImportDeclaration, ExportNamedDeclaration[source], ExportAllDeclaration'(node) {
        const target = importedFile(cwd, filename, node.source.value);
        if (!known.get(filename).has(target)) return;
        const back = wayBetween(known, target, filename);
        if (!back) return;
        const way = [filename, ...back].map((file) => path.relative(cwd, file)).join(' → ');
        report({ node, messageId: 'circle', data: { way } });
      },
    };
  },
};
