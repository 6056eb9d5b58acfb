import { isPlainRecord } from '@/cards/kernel';
import { isWhole } from '@/cards/trick/whole-numbers';
import { instant, uuid } from '@/contracts/fields';

/**
 * Whether a value is a record with all the required keys, and none but these and the optional ones.
 */
export function hasKeys<Key extends string>(
  value: unknown,
  required: readonly Key[],
  optional: readonly string[] = [],
): value is Record<Key, unknown> {
  const names: readonly string[] = required;
  return (
    isPlainRecord(value) &&
    names.every((key) => Object.hasOwn(value, key)) &&
    Object.keys(value).every((key) => names.includes(key) || optional.includes(key))
  );
}

export const isSeatOf = (value: unknown, players: number): value is number =>
  isWhole(value, 0, players - 1);

/** Whether a value is a list of `length` whole numbers, each within the bounds. */
export const isWholeList = (
  value: unknown,
  length: number,
  from = Number.MIN_SAFE_INTEGER,
  to?: number,
): value is number[] =>
  Array.isArray(value) && value.length === length && value.every((one) => isWhole(one, from, to));

export const isUuid = (value: unknown): value is string => uuid.safeParse(value).success;

const TIME = /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d(\.\d{1,3})?Z$/;
export const isTime = (value: unknown): value is string =>
  typeof value === 'string' && TIME.test(value) && instant.safeParse(value).success;

export const isRoundId = (value: unknown): value is string =>
  typeof value === 'string' && /^[A-Za-z0-9-]{1,64}$/.test(value);
