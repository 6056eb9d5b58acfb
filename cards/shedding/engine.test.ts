/*
 * Tests the engine on one small game for two players, kept at three points: after the deal, after
 * one draw and after two. The tests cover repeated commands, stamps, the views of different
 * viewers, and storing and replaying. They all share these states, which works only as long as a
 * move returns a new state and leaves the one before it unchanged.
 */
import { actorPlayer, actorServer } from '@/cards/kernel';

import { commandFor, deal, failure, names, occurredAt, play, played } from './test-table';

import {
  createSheddingEventLog,
  createSheddingResumeEnvelope,
  createSheddingSnapshot,
  executeSheddingCommand,
  projectFullSheddingServerView,
  projectSheddingForViewer,
  replaySheddingEventLog,
  replaySheddingEvents,
  restoreSheddingSnapshot,
} from './index';

const game = deal(2, 'lumora-shedding@2');
/**
 * The deal has revision 0, `one` has revision 1 and `two` has revision 2. Each player has drawn
 * once by then.
 */
const one = played(game, 'draw');
const two = played(one.state, 'draw');
const Layla = { kind: 'player', playerId: 'Layla' } as const;
const spectator = { claim: { kind: 'spectator' }, principal: { kind: 'anonymous' } } as const;

test('a command that comes twice is applied once', () => {
  // This is the command that has already led from `game` to `one`, now sent to the state that
  // contains its receipt. The same content counts as a duplicate, while other content under the
  // same id is a conflict. Both answers tell the revision at which the first one was applied.
  const again = commandFor(game, 'draw');
  const send = (changes = {}) => play(one.state, 'draw', { ...again, ...changes });
  const safeDetails = { appliedRevision: 1 };
  expect(send()).toMatchObject({ ok: false, error: { code: 'duplicate_command', safeDetails } });
  expect(send({ type: 'pass-turn' })).toMatchObject({
    ok: false,
    error: { code: 'request_conflict', safeDetails },
  });
});

test.each([
  ['a time without milliseconds', { eventId: 'e', occurredAt: '2024-05-01T20:15:00Z' }],
  ['a third field', { eventId: 'e', occurredAt, note: 1 }],
  ['a blank behind its id', { eventId: 'e ', occurredAt }],
  ['nothing in it', null],
])('a stamp with %s is refused before the command is judged', (_, stamp) => {
  // The command is wrong as well, since it names another game. The answer must still be about the
  // stamp, because the engine reads the stamp after decoding the command but before validating it.
  const command = { ...commandFor(game, 'draw'), gameId: 'other' };
  const done = executeSheddingCommand(game, command, actorPlayer('Layla'), stamp);
  expect(done).toEqual({ ok: false, error: failure('invalid_input') });
});

describe('what is seen', () => {
  const seen = (access: Parameters<typeof projectSheddingForViewer>[1]) => {
    const projected = projectSheddingForViewer(two.state, access);
    if (!projected.ok) throw projected.error;
    return projected.view;
  };

  test('a player sees only their own hand, and a spectator no hand', () => {
    const own = seen({ claim: Layla, principal: Layla });
    // The zones are the two hands, the draw pile and the discard pile, in this order. Hidden zones
    // lose their cards but keep their count.
    expect(own.zones.map(({ cards }) => cards)).toEqual([
      two.state.zones[0]!.cards,
      undefined,
      undefined,
      undefined,
    ]);
    expect(own.zones.map(({ cardCount }) => cardCount)).toEqual([7, 7, 37, 1]);
    const table = seen(spectator);
    // Drawing does not touch the discard pile, so the top card is still the one from the deal.
    expect(table.publicState.topCard).toEqual(game.publicState.topCard);
    // The seed determines the shuffle, so a view that contained it would give away the hidden
    // cards.
    for (const view of [own, table]) {
      expect(JSON.stringify(view)).not.toContain(game.serverOnly.seedHex);
    }
    expect(JSON.stringify(table)).not.toContain('shedding-arc');
  });

  test('only the server sees everything', () => {
    const view = projectFullSheddingServerView(two.state, 'host');
    expect(view.zones[2]!.cards).toEqual(two.state.zones[2]!.cards);
    expect(view.serverOnly).toEqual(two.state.serverOnly);
    // A player may claim neither the view of the server nor that of the other player.
    for (const claim of [{ kind: 'server' }, { kind: 'player', playerId: names[1]! }] as const) {
      expect(projectSheddingForViewer(two.state, { claim, principal: Layla })).toEqual({
        ok: false,
        error: failure('unauthorized'),
      });
    }
  });

  test('a player who comes back learns whether their last move was applied', () => {
    const access = { claim: Layla, principal: Layla };
    const resume = (revision: number) =>
      createSheddingResumeEnvelope(two.state, access, revision, 'c0');
    // The command `c0` was the first of the game, so it is reported with revision 1 although the
    // state has moved on to 2.
    expect(resume(2)).toMatchObject({
      status: 'up-to-date',
      pendingCommand: { appliedRevision: 1 },
    });
    // The state is at revision 2, so nobody can have seen revision 3 yet.
    expect(() => resume(3)).toThrow(failure('future_revision'));
    const stranger = { claim: Layla, principal: actorServer('host') };
    expect(() => createSheddingResumeEnvelope(two.state, stranger, 2)).toThrow(
      failure('unauthorized'),
    );
  });
});

describe('a stored game', () => {
  // Goes through JSON as a real store would, so the tests notice if a state or an event holds
  // something that JSON cannot carry.
  const stored = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value));
  const first = stored(createSheddingSnapshot(game));
  const current = stored(createSheddingSnapshot(two.state));
  const log = stored(createSheddingEventLog(game, [one.event, two.event]));

  test('comes back as it was', () => {
    // Replaying both events from the first snapshot must end at the revision and checksum of the
    // snapshot taken after them.
    const { revision, checksum } = current;
    expect(restoreSheddingSnapshot(current)).toEqual(two.state);
    expect(replaySheddingEventLog(first, log, { revision, checksum })).toEqual(two.state);
  });

  test.each([
    ['of another schema', { ...first, schemaVersion: 2 }, 'unsupported_schema'],
    ['of another game', { ...first, ruleset: 'lumora-colors@1' }, 'ruleset_mismatch'],
    ['with a wrong checksum', { ...first, checksum: '0'.repeat(16) }, 'snapshot_corrupt'],
  ])('a snapshot %s is refused', (_, snapshot, code) => {
    expect(() => restoreSheddingSnapshot(snapshot)).toThrow(failure(code));
  });

  test('events with a gap or another last revision than expected are refused', () => {
    // The event of the second move has the sequence 2, but after the deal the next one must be 1.
    // Building a log and replaying bare events report this gap with different codes.
    expect(() => createSheddingEventLog(game, [two.event])).toThrow(failure('event_corrupt'));
    expect(() => replaySheddingEvents(first, [two.event])).toThrow(failure('sequence_mismatch'));
    expect(() => replaySheddingEventLog(first, log, { revision: 3 })).toThrow(
      failure('replay_mismatch'),
    );
  });
});
