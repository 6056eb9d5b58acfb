import { CardCoreError, type CardCoreErrorCode } from './error';
import { isPlainRecord } from './json';

// Looked up only once, as in json.ts: these checks run so often that looking up a global each time
// is slow.
const { keys } = Object;
const { isArray } = Array;
const { isSafeInteger, MAX_SAFE_INTEGER } = Number;

export function assertInput(condition: boolean): asserts condition {
  if (!condition) throw new CardCoreError('invalid_input');
}

/**
 * Runs `read` on data from outside and turns whatever it throws into an error with the given code.
 */
export function readOrFail<Result>(code: CardCoreErrorCode, read: () => Result): Result {
  try {
    return read();
  } catch {
    throw new CardCoreError(code);
  }
}

/**
 * Returns the value if it is a record with exactly these fields, in any order, and fails otherwise.
 */
export function exactRecord<Field extends string>(
  value: unknown,
  fields: readonly Field[],
): Record<Field, unknown> {
  assertInput(isPlainRecord(value));
  const found = keys(value);
  assertInput(found.length === fields.length);
  for (let index = 0; index < fields.length; index += 1) {
    // Compares by position first, which is faster: records nearly always keep the order of their
    // fields.
    assertInput(found[index] === fields[index] || found.includes(fields[index]!));
  }
  return value;
}

export function exactList(value: unknown, shortest: number, longest = shortest): unknown[] {
  assertInput(isArray(value) && value.length >= shortest && value.length <= longest);
  return value;
}

export function oneOf<const Choice>(value: unknown, choices: readonly Choice[]): Choice {
  assertInput(choices.includes(value as Choice));
  return value as Choice;
}

export function wholeNumber(value: unknown, least: number, most = MAX_SAFE_INTEGER): number {
  assertInput(isSafeInteger(value));
  const number = value as number;
  assertInput(number >= least && number <= most);
  return number;
}
