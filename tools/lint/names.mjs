import { readdirSync } from 'node:fs';
import path from 'node:path';

const stem = (name) => name.split('.')[0];

/**
 * Refuses two modules in one folder whose names differ only in capitals: most Macs take them for
 * the same file.
 */
export const namesRule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      twin: 'The name of this file differs from {{twin}} only in capitals, and most Macs take the two for the same file. Rename one of them.',
    },
  },
  create({ filename, report }) {
    const own = stem(path.basename(filename));
    const isTwin = (name) => stem(name) !== own && stem(name).toLowerCase() === own.toLowerCase();
    const twin = readdirSync(path.dirname(filename)).find(isTwin);
    return twin ? { Program: (node) => report({ node, messageId: 'twin', data: { twin } }) } : {};
  },
};
