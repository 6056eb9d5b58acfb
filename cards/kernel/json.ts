import { CardCoreError } from './error';

export type JsonValue =
  null | string | boolean | number | JsonValue[] | { [field: string]: JsonValue };

// Asked for every part of every state, where looking a global up each time takes most of the time.
const { getPrototypeOf, prototype: ownPrototype } = Object;
const { isArray } = Array;
const { isFinite } = Number;

/** Whether a value is what JSON calls an object. */
export function isPlainRecord(value: unknown): value is Record<string, unknown> {
  if (typeof value !== 'object' || value === null || isArray(value)) return false;
  const prototype: unknown = getPrototypeOf(value);
  if (prototype === null || prototype === ownPrototype) return true;
  // A record from another window or worker has that place's prototype, which ends the chain too.
  return getPrototypeOf(prototype) === null;
}

const isScalar = (value: unknown) =>
  value === null ||
  typeof value === 'string' ||
  typeof value === 'boolean' ||
  (typeof value === 'number' && isFinite(value));

const leave = {};

/** Loops instead of calling itself: a hostile text can nest deeper than the call stack reaches. */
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
    if (next === leave) {
      onPath.delete(path.pop()!);
      continue;
    }
    if (onPath.has(next)) return false;

    const before = pending.push(leave);
    if (isArray(next)) {
      for (let index = 0; index < next.length; index += 1) if (!take(next[index])) return false;
    } else if (isPlainRecord(next)) {
      for (const field in next) if (!take(next[field])) return false;
    } else return false;

    // Only what holds further lists or records can hold itself.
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
  // Older engines leave a lone surrogate bare, which then has no UTF-8 form to take a digest of.
  return JSON.stringify(text).replace(/[\ud800-\udbff][\udc00-\udfff]|[\ud800-\udfff]/g, (match) =>
    match.length === 2 ? match : `\\u${match.charCodeAt(0).toString(16)}`,
  );
}

/**
 * The one JSON text of a value: fields in the order of their names, no white space. Equal values
 * have equal texts on every device, so texts are compared and digests taken of them.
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
