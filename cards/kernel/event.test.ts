/*
 * Checks how an event is applied to a game: what is refused before the game's own reducer runs,
 * which fields the reducer cannot set, and how the receipts of commands are kept. The reducer of
 * the fixtures merely counts, so the other changes in a result come from the kernel.
 */
import { commandFingerprint } from './command';
import { applyCardEvent } from './event';
import type { CardCoreState } from './state';
import { command, count, eventAfter, failure, game } from './test-game';

/**
 * All tests share one `game`. Comparing its text after each of them makes a change in place fail
 * in the test that caused it, rather than in a later one.
 */
const before = JSON.stringify(game);
afterEach(() => expect(JSON.stringify(game)).toBe(before));

// The row with the skipped sequence has a wrong revision too, which shows that the sequence is
// checked first. The dates include some that look well-formed but do not exist, such as 30
// February, so matching a pattern is not enough.
test.each([
  ['another game', { gameId: 'other' }, failure('game_mismatch')],
  ['another ruleset', { ruleset: 'counting@2' }, failure('ruleset_mismatch')],
  [
    'a skipped sequence',
    { sequence: 2, revision: 9 },
    failure('sequence_mismatch', { expectedSequence: 1, receivedSequence: 2 }),
  ],
  [
    'a skipped revision',
    { revision: 2 },
    failure('revision_mismatch', { expectedRevision: 1, receivedRevision: 2 }),
  ],
  ['a time without milliseconds', { occurredAt: '2024-05-01T20:15:00Z' }, failure('event_corrupt')],
  [
    'a time with an offset',
    { occurredAt: '2024-05-01T20:15:00.000+03:00' },
    failure('event_corrupt'),
  ],
  ['month 13', { occurredAt: '2024-13-01T20:15:00.000Z' }, failure('event_corrupt')],
  ['30 February', { occurredAt: '2024-02-30T20:15:00.000Z' }, failure('event_corrupt')],
  ['hour 24', { occurredAt: '2024-05-01T24:00:00.000Z' }, failure('event_corrupt')],
  ['a fingerprint in capitals', { commandFingerprint: 'AB'.repeat(32) }, failure('event_corrupt')],
  ['no event id', { eventId: '' }, failure('event_corrupt')],
  ['a payload that is no JSON', { payload: NaN }, failure('event_corrupt')],
])('an event with %s is refused before the game sees it', (_, changes, error) => {
  // Wrapped in a mock only to prove that a refused event never reaches the reducer.
  const reduce = jest.fn(count);
  expect(() => applyCardEvent(game, eventAfter(game, changes), reduce)).toThrow(error);
  expect(reduce).not.toHaveBeenCalled();
});

test('a game id, revision or receipts that the game itself returns are replaced', () => {
  // Of all that this reducer returns, only the new count may survive. The receipt is built from
  // the event, with the same sequence and event id as first and last because the command has one
  // event so far.
  const next = applyCardEvent(game, eventAfter(game), (state) => ({
    ...count(state),
    gameId: 'x',
    revision: 50,
    commandReceipts: [],
  }));
  expect(next).toEqual({
    ...game,
    revision: 1,
    lastSequence: 1,
    publicState: { count: 1 },
    commandReceipts: [
      {
        commandId: 'c1',
        fingerprint: commandFingerprint(command()),
        appliedRevision: 1,
        firstSequence: 1,
        lastSequence: 1,
        firstEventId: 'e1',
        lastEventId: 'e1',
        eventCount: 1,
      },
    ],
  });
});

test('a game that puts a card into two zones is stopped', () => {
  const [hand, ...others] = game.zones;
  // Changes the first zone alone, so a card added there is not taken out of the zone where it
  // already lies.
  const reduce = (state: CardCoreState) => ({
    ...state,
    zones: [{ ...hand!, cards: ['sun', 'moon'] }, ...others],
  });
  expect(() => applyCardEvent(game, eventAfter(game), reduce)).toThrow(failure('invalid_input'));
});

test('a second event of a command moves its receipt to the end', () => {
  const play = (state: CardCoreState, changes = {}) =>
    applyCardEvent(state, eventAfter(state, changes), count);
  // Two commands with one event each, so the receipts are in the order c1, c2.
  const two = play(play(game));
  const { commandId, fingerprint } = two.commandReceipts[0]!;
  const again = { commandId, commandFingerprint: fingerprint };

  // The third event belongs to c1 again. Its receipt keeps the first sequence and event id, takes
  // the new last ones, and now stands behind that of c2.
  expect(play(two, again).commandReceipts).toEqual([
    two.commandReceipts[1],
    {
      ...two.commandReceipts[0],
      appliedRevision: 3,
      lastSequence: 3,
      lastEventId: 'e3',
      eventCount: 2,
    },
  ]);
  // The same command id with another fingerprint cannot be a further event of that command, so it
  // is refused instead of being merged into the receipt.
  expect(() => play(two, { ...again, commandFingerprint: '00'.repeat(32) })).toThrow(
    failure('event_corrupt'),
  );
});

test('the last 64 commands are remembered', () => {
  let state = game;
  // The 65 moves come from the commands c1 to c65. One receipt is too many, and the oldest, c1, is
  // dropped.
  for (let move = 0; move < 65; move += 1) state = applyCardEvent(state, eventAfter(state), count);
  expect(state.commandReceipts).toHaveLength(64);
  expect(state.commandReceipts[0]!.commandId).toBe('c2');
});
