/*
 * Turns a game into JSON text and reads it back, without relying on the text being intact. Reading
 * checks size and shape first, then version, kind and ruleset, and only then restores the
 * snapshots and replays the log. The state it returns is the one the replay produced, not the
 * stored one. The roster goes through the same check when a record is made and when it is read.
 */
import {
  assertInput,
  type CardEventLog,
  type CardSnapshot,
  exactList,
  exactRecord,
  isPlainRecord,
  wholeNumber,
} from '@/cards/kernel';
import {
  createSheddingEventLog,
  createSheddingSnapshot,
  isSheddingRuleset,
  replaySheddingEventLog,
  restoreSheddingSnapshot,
  sheddingCommandLimit,
  type SheddingEvent,
  type SheddingRuleset,
  type SheddingState,
} from '@/cards/shedding';
import { isWhole } from '@/cards/trick/whole-numbers';
import { AVATAR_COUNT } from '@/contracts/avatars';

import { areSheddingNames, normalizeSheddingName } from './names';
import type { SheddingSeat } from './table-model';

/** `face` is the index of the player's avatar. */
export type SheddingRosterEntry = SheddingSeat & { face?: number };

/**
 * A game as it is stored: its state after the deal, all events since then, and its current state.
 */
export type LocalSheddingRecord = {
  kind: 'lumora-local-shedding';
  schemaVersion: 1;
  ruleset: SheddingRuleset;
  initial: CardSnapshot<SheddingState>;
  current: CardSnapshot<SheddingState>;
  log: CardEventLog<SheddingEvent>;
  roster: SheddingRosterEntry[];
};

/** Written in place of a game that was discarded, because the store cannot delete. */
export const LocalSheddingEmpty = '{"kind":"lumora-local-shedding-empty","schemaVersion":1}';

/**
 * Counted in UTF-16 units, not bytes. Writing and reading share the limit, so a text that
 * `encodeRecord` returns is not too long for `decodeRecord`.
 */
const MAX_TEXT = 512_000;

const RECORD = ['kind', 'schemaVersion', 'ruleset', 'initial', 'current', 'log', 'roster'] as const;
const SNAPSHOT = [
  'schemaVersion',
  'checksumAlgorithm',
  'checksum',
  'gameId',
  'ruleset',
  'revision',
  'lastSequence',
  'state',
] as const;
const LOG = ['schemaVersion', 'gameId', 'ruleset', 'fromSequence', 'toSequence', 'events'] as const;

export const isFace = (face: unknown): face is number => isWhole(face, 0, AVATAR_COUNT - 1);

/**
 * Replaces whatever `read` throws, including a JSON syntax error, with one error that callers can
 * recognize by its message.
 */
function orCorrupt<Result>(read: () => Result): Result {
  try {
    return read();
  } catch {
    throw new Error('storage_corrupt');
  }
}

export function newRecord(state: SheddingState, roster: unknown): LocalSheddingRecord {
  // Nothing has been played yet, so one snapshot serves as both `initial` and `current`, and the
  // log is empty. `state` must be fresh from the deal: `decodeRecord` refuses an initial revision
  // other than 0.
  const dealt = createSheddingSnapshot(state);
  return {
    kind: 'lumora-local-shedding',
    schemaVersion: 1,
    ruleset: state.ruleset,
    initial: dealt,
    current: dealt,
    log: createSheddingEventLog(state, []),
    roster: readRoster(roster, state),
  };
}

export function encodeRecord(record: LocalSheddingRecord): string {
  const text = JSON.stringify(record);
  if (text.length > MAX_TEXT) throw new Error('storage_limit');
  return text;
}

/**
 * Reads a stored game and checks it: its events, replayed from the deal, must lead to its current
 * state.
 */
export function decodeRecord(text: string): { record: LocalSheddingRecord; state: SheddingState } {
  const raw = orCorrupt(() => {
    assertInput(text.length <= MAX_TEXT);
    return exactRecord(JSON.parse(text), RECORD);
  });
  if (raw.schemaVersion !== 1) throw new Error('storage_version');
  const { kind, ruleset } = raw;
  if (kind !== 'lumora-local-shedding') throw new Error('storage_corrupt');
  if (!isSheddingRuleset(ruleset)) throw new Error('ruleset_mismatch');
  const events = orCorrupt(() => {
    exactRecord(raw.initial, SNAPSHOT);
    exactRecord(raw.current, SNAPSHOT);
    // The ruleset sets the limit on events, so it has to be checked before this list is read.
    return exactList(exactRecord(raw.log, LOG).events, 0, sheddingCommandLimit(ruleset));
  });

  // Outside `orCorrupt`, so errors from restoring and replaying reach the caller unchanged.
  const initial = restoreSheddingSnapshot(raw.initial);
  const current = restoreSheddingSnapshot(raw.current);
  orCorrupt(() => {
    assertInput(initial.revision === 0 && initial.lastSequence === 0);
    assertInput(initial.ruleset === ruleset && current.ruleset === ruleset);
  });
  // The replay gets the revision and checksum of the restored current state as the end it has to
  // reach.
  const { revision, checksum } = createSheddingSnapshot(current);
  const state = replaySheddingEventLog(raw.initial, raw.log, { revision, checksum });
  const record: LocalSheddingRecord = {
    kind,
    schemaVersion: 1,
    ruleset,
    initial: createSheddingSnapshot(initial),
    current: createSheddingSnapshot(state),
    // The cast is safe, because the replay has checked every event.
    log: createSheddingEventLog(initial, events as SheddingEvent[]),
    roster: readRoster(raw.roster, state),
  };
  return { record, state };
}

function readRoster(value: unknown, { players }: SheddingState): SheddingRosterEntry[] {
  return orCorrupt(() => {
    const roster = exactList(value, players.length).map((entry, index): SheddingRosterEntry => {
      // `face` is optional, but `exactRecord` needs a definite list of fields, so it is listed
      // only if the entry has it. A key with the value `undefined` counts as present and is then
      // refused.
      const withFace = isPlainRecord(entry) && 'face' in entry;
      const fields = ['id', 'name', 'seat', ...(withFace ? ['face'] : [])];
      const { id, name, seat, face } = exactRecord(entry, fields);
      // Entries are matched to players by position, so the roster must be in the order of
      // `players`.
      const { playerId, seat: playerSeat } = players[index]!;
      assertInput(id === playerId && wholeNumber(seat, 0) === playerSeat);
      // A name that is not normalized is refused, not repaired: `Abu  Sami` with two spaces fails.
      assertInput(typeof name === 'string' && name === normalizeSheddingName(name));
      assertInput(!withFace || isFace(face));
      // Testing with `isFace` keeps face 0, which a plain truth test would drop. Spreading `false`
      // adds no field.
      return { id: playerId, name, seat: playerSeat, ...(isFace(face) && { face }) };
    });
    assertInput(areSheddingNames(roster.map(({ name }) => name)));
    return roster;
  });
}
