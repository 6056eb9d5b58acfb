import { CardCoreError } from './error';

export type JsonValue =
  null | string | boolean | number | JsonValue[] | { [field: string]: JsonValue };

// Looked up only once: the checks run for every part of every state, and would otherwise spend most
// of their time looking up globals.
const { getPrototypeOf, prototype: ownPrototype } = Object;
const { isArray } = Array;
const { isFinite } = Number;

/** Whether a value is what JSON calls an object. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null || isArray(value)) return false;
  const prototype: unknown = getPrototypeOf(value);
  if (prototype === null || prototype === ownPrototype) return true;
  // A record made in another JavaScript context, such as another window, has a different
  // `Object.prototype`, which has no prototype above it either.
  return getPrototypeOf(prototype) === null;
}

const isScalar = (value: unknown) =>
  value === null ||
  typeof value === 'string' ||
  typeof value === 'boolean' ||
  (typeof value === 'number' && isFinite(value));

const endOfValue = {};

/**
 * Uses a loop instead of recursion, because hostile data can be nested too deeply for the call
 * stack.
 */
export function isJsonValue(value: unknown): value is JsonValue {
  if (isScalar(value)) return true;
  const path: object[] = [];
  const onPath = new Set<object>();
  const pending: object[] = [[value]];

  const take = (member: unknown): boolean => {
    if (typeof member !== 'object' || member === null) return isScalar(member);
    pending.push(member);
    return true;
  };

  while (pending.length > 0) {
    const next = pending.pop()!;
    if (next === endOfValue) {
      onPath.delete(path.pop()!);
      continue;
    }
    if (onPath.has(next)) return false;

    const before = pending.push(endOfValue);
    if (isArray(next)) {
      for (let index = 0; index < next.length; index += 1) if (!take(next[index])) return false;
    } else if (isPlainRecord(next)) {
      for (const field in next) if (!take(next[field])) return false;
    } else return false;

    // Only a value with lists or records inside can contain itself, so only such values are kept on
    // the path.
    if (pending.length === before) pending.pop();
    else {
      path.push(next);
      onPath.add(next);
    }
  }
  return true;
}

function quote(text: string): string {
  // Nearly all texts are ids and need no escapes.
  if (/^[ !#-[\]-~]*$/.test(text)) return `"${text}"`;
  // Older engines do not escape a lone surrogate. It has no UTF-8 form, so no digest could be taken
  // of the text.
  return JSON.stringify(text).replace(/[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g, (match) =>
    match.length === 2 ? match : `\\u${match.charCodeAt(0).toString(16)}`,
  );
}

/**
 * Returns a value as JSON with its fields sorted by name and without white space. Equal values give
 * equal texts on every device, so the texts can be compared and digests taken of them.
 */
export function canonicalStringify(value: unknown): string {
  if (!isJsonValue(value)) throw new CardCoreError('invalid_input');
  let text = '';
  const pending: { before: string; value?: JsonValue }[] = [{ before: '', value }];

  while (pending.length > 0) {
    const next = pending.pop()!;
    text += next.before;
    const { value } = next;
    if (value === undefined) continue;
    if (typeof value === 'string') text += quote(value);
    else if (value === null || typeof value !== 'object') text += JSON.stringify(value);
    else if (isArray(value)) {
      text += '[';
      pending.push({ before: ']' });
      for (let index = value.length - 1; index >= 0; index -= 1) {
        pending.push({ before: index > 0 ? ',' : '', value: value[index]! });
      }
    } else {
      text += '{';
      pending.push({ before: '}' });
      const fields = Object.keys(value).sort();
      for (let index = fields.length - 1; index >= 0; index -= 1) {
        const field = fields[index]!;
        pending.push({ before: `${index > 0 ? ',' : ''}${quote(field)}:`, value: value[field]! });
      }
    }
  }
  return text;
}
