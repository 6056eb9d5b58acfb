import { assertInput, canonicalStringify, exactRecord, sha256Hex } from '@/cards/kernel';

import { deepFreeze } from './freeze';

/** A record as text, with a digest that shows whether it was damaged. */
export type ColorSnapshot = { version: 1; payload: string; checksum: string };

const checksumOf = (domain: string, payload: string): string => sha256Hex(`${domain}\0${payload}`);

export function takeSnapshot(domain: string, record: unknown, limit: number): ColorSnapshot {
  const payload = canonicalStringify(record);
  assertInput(payload.length <= limit);
  return deepFreeze({ version: 1, payload, checksum: checksumOf(domain, payload) });
}

/** Returns the record of an undamaged snapshot. The caller still has to check its fields. */
export function openSnapshot(domain: string, snapshot: unknown, limit: number): unknown {
  const { version, payload, checksum } = exactRecord(snapshot, ['version', 'payload', 'checksum']);
  assertInput(version === 1 && typeof payload === 'string' && payload.length <= limit);
  assertInput(checksum === checksumOf(domain, payload));
  return JSON.parse(payload);
}

/** Reads a list of at most `longest` entries, and fails if the list has gaps. */
export function plainList(value: unknown, longest: number): unknown[] {
  assertInput(Array.isArray(value) && value.length <= longest);
  assertInput(Object.keys(value).length === value.length);
  return value;
}
