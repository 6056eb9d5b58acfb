import { assertInput, wholeNumber } from './checks';

export function brandedString(value: unknown, limit: number): string {
  assertInput(typeof value === 'string' && value !== '' && value.length <= limit);
  assertInput(value === value.trim());
  return value;
}

const identifier = (value: unknown) => brandedString(value, 128);

export const gameId = identifier;
export const commandId = identifier;
export const eventId = identifier;
export const playerId = identifier;
export const refereeId = identifier;
export const cardId = identifier;
export const deckId = identifier;
export const zoneId = identifier;

const counter = (value: unknown) => wholeNumber(value, 0);

export const revision = counter;
export const eventSequence = counter;
export const seatIndex = counter;

/** A ruleset's name and version, such as "lumora-shedding@2". */
export function rulesetId(value: unknown): string {
  assertInput(typeof value === 'string' && /^[a-z0-9][a-z0-9-]{0,63}@[1-9][0-9]*$/.test(value));
  return value;
}

/**
 * Whether a value has the form of a SHA-256 digest or a seed: 32 bytes as 64 lower-case hexadecimal
 * digits.
 */
export function isHex64(value: unknown): value is string {
  return typeof value === 'string' && value.length === 64 && /^[0-9a-f]+$/.test(value);
}

export function hex64(value: unknown): string {
  assertInput(isHex64(value));
  return value;
}

/** Reads the time of an event, which is written like 2024-05-01T20:15:00.000Z. */
export function eventTime(value: unknown): string {
  assertInput(typeof value === 'string' && /^\d{4}-\d\d-\d\dT\d\d:\d\d:\d\d\.\d{3}Z$/.test(value));
  // Refuses days that do not exist: an engine may read 30 February as 1 March, and then writes the
  // time differently.
  assertInput(new Date(value).toISOString() === value);
  return value;
}
