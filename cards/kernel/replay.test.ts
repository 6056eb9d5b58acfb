/*
 * Checks that stored snapshots and events lead back to the state they were made from, and that
 * damaged ones are refused with the right error code. A small counting game supplies the starting
 * state, from which three events are made and applied once when the module loads. The tests share
 * that snapshot, the events and the last state, and make damaged copies with spreads instead of
 * changing them.
 */
import { canonicalChecksum } from './digest';
import { applyCardEvent, type CardEvent } from './event';
import { createCardEventLog, replayCardEventLog, replayCardEvents } from './replay';
import {
  createCardSnapshot,
  restoreCardSnapshot,
  serializeCanonicalSnapshot,
  serializeCanonicalState,
} from './snapshot';
import type { CardCoreState } from './state';
import { count, eventAfter, failure, game } from './test-game';

const ruleset = 'counting@1';
const decodeState = (value: unknown) => value as CardCoreState;
/**
 * Throws a plain error for a text such as 'x', so that a test can see it turned into
 * `event_corrupt`.
 */
const decodeEvent = (value: unknown) => {
  if (typeof value !== 'object') throw new Error('unreadable');
  return value as CardEvent;
};
const apply = (state: CardCoreState, event: CardEvent) => applyCardEvent(state, event, count);

const snapshot = createCardSnapshot(game);
const events: CardEvent[] = [];
let last = game;
// Each event is made from the state that the one before it left, so the three must be made and
// applied in turn. They carry the sequences 1 to 3 and end at revision 3.
for (let move = 0; move < 3; move += 1) {
  const event = eventAfter(last);
  events.push(event);
  last = apply(last, event);
}

test('a snapshot that was stored and read again gives its state back', () => {
  const stored = JSON.parse(serializeCanonicalSnapshot(snapshot));
  expect(restoreCardSnapshot(stored, ruleset, decodeState)).toEqual(game);
  expect(JSON.parse(serializeCanonicalState(game))).toEqual(game);
});

// Each row damages a valid snapshot. The row with two faults fixes the order of the checks: the
// checksum algorithm is looked at before the ruleset. The wrong checksum of 16 zeros has the right
// form, so it gets as far as the comparison with the state.
test.each([
  ['no record', null, 'snapshot_corrupt'],
  ['another schema', { ...snapshot, schemaVersion: 2 }, 'unsupported_schema'],
  ['a schema that is a text', { ...snapshot, schemaVersion: '1' }, 'snapshot_corrupt'],
  ['another ruleset', { ...snapshot, ruleset: 'counting@2' }, 'ruleset_mismatch'],
  [
    'another checksum algorithm and another ruleset',
    { ...snapshot, checksumAlgorithm: 'crc32', ruleset: 'counting@2' },
    'snapshot_corrupt',
  ],
  ['a short checksum', { ...snapshot, checksum: 'abc' }, 'snapshot_corrupt'],
  ['a wrong checksum', { ...snapshot, checksum: '0'.repeat(16) }, 'snapshot_corrupt'],
  ['another revision than its state', { ...snapshot, revision: 1 }, 'snapshot_corrupt'],
  [
    'a changed state',
    { ...snapshot, state: { ...game, zones: game.zones.slice(1) } },
    'snapshot_corrupt',
  ],
])('a snapshot with %s is refused', (_, damaged, code) => {
  expect(() => restoreCardSnapshot(damaged, ruleset, decodeState)).toThrow(failure(code));
});

test('whatever a decoder fails with, the snapshot is corrupt', () => {
  // A decoder belongs to the game and may throw anything. Callers should still see only the
  // kernel's own error.
  const fail = () => {
    throw new TypeError('unreadable');
  };
  expect(() => restoreCardSnapshot(snapshot, ruleset, fail)).toThrow(failure('snapshot_corrupt'));
});

describe('replaying', () => {
  const codecs = { decodeState, decodeEvent };
  const replay = (stored: unknown[], expected = {}) =>
    replayCardEvents(snapshot, stored, ruleset, codecs, apply, expected);

  test('the events lead to the same state', () => {
    expect(replay(events, { revision: 3, checksum: canonicalChecksum(last) })).toEqual(last);
    // Without events the replay returns the restored state, and the expected revision is still
    // compared.
    expect(replay([], { revision: 0 })).toEqual(game);
  });

  // In the row with a skipped event, sequence 3 arrives where 2 is due. Its revision is wrong as
  // well, so the row also shows that the sequence is checked first.
  test.each<[string, unknown[], object, ReturnType<typeof failure>]>([
    ['an unreadable event', ['x'], {}, failure('event_corrupt')],
    ['an event of another game', [{ ...events[0], gameId: 'x' }], {}, failure('game_mismatch')],
    ['a skipped event', [events[0], events[2]], {}, failure('sequence_mismatch')],
    ['a wrong revision', [{ ...events[0], revision: 2 }], {}, failure('revision_mismatch')],
    [
      'another last revision than expected',
      events,
      { revision: 4 },
      failure('replay_mismatch', { expectedRevision: 4, actualRevision: 3 }),
    ],
    [
      'another last checksum than expected',
      events,
      { checksum: '0'.repeat(16) },
      failure('replay_mismatch'),
    ],
  ])('%s is refused', (_, stored, expected, error) => {
    expect(() => replay(stored, expected)).toThrow(error);
  });

  test('a log must follow its snapshot without a gap', () => {
    const log = createCardEventLog('evening', ruleset, 0, events);
    expect(log).toMatchObject({ fromSequence: 0, toSequence: 3 });
    // An empty log ends where it starts, so both of its sequences are 4.
    expect(createCardEventLog('evening', ruleset, 4, []).toSequence).toBe(4);
    expect(() => createCardEventLog('evening', ruleset, 0, [events[0]!, events[2]!])).toThrow(
      failure('event_corrupt'),
    );

    const replayLog = (stored: unknown, from: unknown = snapshot) =>
      replayCardEventLog(from, stored, ruleset, codecs, apply);
    expect(replayLog(log)).toEqual(last);
    // The row from 1 to 4 agrees with its three events, and fails only because the snapshot ends
    // at sequence 0.
    for (const damaged of [
      null,
      { ...log, toSequence: 4 },
      { ...log, fromSequence: 1, toSequence: 4 },
      { ...log, ruleset: 'counting@2' },
      { ...log, events: 'none' },
    ]) {
      expect(() => replayLog(damaged)).toThrow(failure('event_corrupt'));
    }
    // The log is compared with the snapshot before that is restored, so the code is
    // `event_corrupt` and not `snapshot_corrupt`.
    expect(() => replayLog(log, { ...snapshot, gameId: 'x' })).toThrow(failure('event_corrupt'));
  });
});
