/**
 * Returns `next`, but with those parts of `before` that are equal. Each answer of the service makes
 * new objects, which React would take for changes and draw again. Both must be plain JSON.
 */
export function keepEqual<Next>(before: unknown, next: Next): Next {
  if (before === next || !isObject(before) || !isObject(next)) return next;
  if (Array.isArray(before) !== Array.isArray(next)) return next;
  const names = Object.keys(next);
  const parts = names.map((name) => keepEqual(before[name], next[name]));
  const isEqual =
    names.length === Object.keys(before).length &&
    names.every((name, index) => name in before && parts[index] === before[name]);
  if (isEqual) return before as Next;
  if (Array.isArray(next)) return parts as Next;
  return Object.fromEntries(names.map((name, index) => [name, parts[index]])) as Next;
}

const isObject = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null;
