import { canonicalStringify, exactRecord, must, sha256Hex } from '@/cards/kernel';

import { freeze } from './freeze';

/** A record as text, with a digest that shows whether it was damaged. */
export type ColorSnapshot = { version: 1; payload: string; checksum: string };

const checksumOf = (domain: string, payload: string): string => sha256Hex(`${domain}\0${payload}`);

export function takeSnapshot(domain: string, record: unknown, limit: number): ColorSnapshot {
  const payload = canonicalStringify(record);
  must(payload.length <= limit);
  return freeze({ version: 1, payload, checksum: checksumOf(domain, payload) });
}

/** The record as it was written, still to be checked. */
export function openSnapshot(domain: string, snapshot: unknown, limit: number): unknown {
  const { version, payload, checksum } = exactRecord(snapshot, ['version', 'payload', 'checksum']);
  must(version === 1 && typeof payload === 'string' && payload.length <= limit);
  must(checksum === checksumOf(domain, payload));
  return JSON.parse(payload);
}

/** A list without gaps and without anything beside its entries. */
export function plainList(value: unknown, longest: number): unknown[] {
  must(Array.isArray(value) && value.length <= longest);
  must(Object.keys(value).length === value.length);
  return value;
}
