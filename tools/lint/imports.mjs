import path from 'node:path';

// Node runs some of these files by itself, and does not know the project's "@/".
const withoutAlias = /^(tools|e2e)\/|^[^/]*$/;

/**
 * Returns the one name for a module: "./" for files in the same folder or below it, "@/" for the
 * project's other files. Packages keep their names.
 */
function nameFor(folder, source) {
  const isOurs = source.startsWith('@/') || /^\.\.?(\/|$)/.test(source);
  if (!isOurs) return source;
  const target = source.startsWith('@/') ? source.slice(2) : path.posix.join(folder, source);
  return target.startsWith(`${folder}/`) ? `./${target.slice(folder.length + 1)}` : `@/${target}`;
}

/**
 * Refuses every name for a module but that of `nameFor`, so that it is easy to find the files that
 * use a module.
 */
export const importsRule = {
  meta: {
    type: 'suggestion',
    fixable: 'code',
    schema: [],
    messages: {
      other:
        'Write "{{name}}": paths begin with "./" for files in the same folder or below it, and with "@/" for all others.',
    },
  },
  create(context) {
    const file = path.relative(context.cwd, context.filename).split(path.sep).join('/');
    if (withoutAlias.test(file)) return {};
    const folder = path.posix.dirname(file);

    const check = (node) => {
      if (typeof node?.value !== 'string') return;
      const name = nameFor(folder, node.value);
      if (name === node.value) return;
      const fix = (fixer) => fixer.replaceText(node, `'${name}'`);
      context.report({ node, messageId: 'other', data: { name }, fix });
    };
    const checkSource = ({ source }) => check(source);
    return {
      ImportDeclaration: checkSource,
      ImportExpression: checkSource,
      ExportNamedDeclaration: checkSource,
      ExportAllDeclaration: checkSource,
      TSImportType: checkSource,
      'CallExpression[callee.name="require"]': (call) => check(call.arguments[0]),
      'CallExpression[callee.object.name="jest"]': (call) => check(call.arguments[0]),
    };
  },
};
