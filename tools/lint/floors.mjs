import path from 'node:path';

/**
 * The folders as floors of a house, from the ground up. A folder may import from its own floor and
 * from those below it. A file belongs to the longest folder name that fits its path. The app is
 * built from these folders alone.
 */
export const floors = [
  ['random'],
  ['contracts', 'cards'],
  ['platform'],
  // Texts that files on several floors use.
  ['words'],
  ['packages/ui'],
  ['games/kit'],
  ['account', 'audio', 'progression', 'updates'],
  ['table'],
  ['games'],
  ['gatherings', 'rooms', 'scorebook', 'gallery'],
  ['app', 'service'],
];

function floorOf(file) {
  const places = floors.flatMap((folders, floor) => folders.map((folder) => ({ folder, floor })));
  return places
    .filter(({ folder }) => file.startsWith(`${folder}/`))
    .sort((a, b) => b.folder.length - a.folder.length)[0];
}

/** Only tests may import from folders that have no floor, such as tools. */
const isTest = (file) => /\.test\.tsx?$|\/test-[^/]+$/.test(file);

/** Refuses an import from a higher floor, or from a folder that has none. */
export const floorsRule = {
  meta: {
    type: 'problem',
    schema: [],
    messages: {
      up: 'Files in {{from}}/ must not import from {{to}}/, which is on a higher floor (see tools/lint/floors.mjs). Let {{to}}/ pass in what is needed, or move one of the files.',
      unknown:
        'The app is not built anew when {{target}} changes, because its folder is missing in tools/lint/floors.mjs.',
    },
  },
  create(context) {
    const file = path.relative(context.cwd, context.filename).split(path.sep).join('/');
    const from = floorOf(file);
    if (!from) return {};

    const check = (node) => {
      const source = node.source?.value;
      if (typeof source !== 'string') return;
      let target;
      if (source.startsWith('@/')) target = source.slice(2);
      else if (source.startsWith('.')) target = path.posix.join(path.posix.dirname(file), source);
      else return;

      const to = floorOf(target);
      if (!to) {
        if (!isTest(file)) context.report({ node, messageId: 'unknown', data: { target } });
      } else if (to.floor > from.floor) {
        context.report({ node, messageId: 'up', data: { from: from.folder, to: to.folder } });
      }
    };
    return {
      ImportDeclaration: check,
      ImportExpression: check,
      ExportNamedDeclaration: check,
      ExportAllDeclaration: check,
    };
  },
};
