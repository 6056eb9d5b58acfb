/*
 * Checks the path of a command from raw data to a verdict: parsing, the fingerprint, and the
 * checks that all games share. The cases start from the valid command and the game of the test
 * fixtures and change only what they are about. Many of them pin down the order of the checks,
 * since it decides which error a sender gets.
 */
import {
  actorPlayer,
  actorReferee,
  actorServer,
  commandFingerprint,
  parseCardCommand,
  validateCardCommand,
} from './command';
import { applyCardEvent } from './event';
import { command, count, eventAfter, failure, game } from './test-game';

/**
 * The strictest policy that the valid command still passes; single tests loosen or replace one of
 * its fields.
 */
const policy = { actors: ['player' as const], phases: ['playing'], turn: 'required' as const };

// Each row holds the fields that replace those of a valid command, and whether the result should
// still parse. The limits come in pairs, such as 128 and 129 characters, so that a bound moved by
// one fails a row.
test.each([
  ['an id of 128 characters', { commandId: 'x'.repeat(128) }, true],
  ['an id of 129 characters', { commandId: 'x'.repeat(129) }, false],
  ['a blank inside an id', { gameId: 'a b' }, true],
  ['a blank before an id', { gameId: ' a' }, false],
  ['a no-break space behind an id', { gameId: 'a\u00a0' }, false],
  ['an empty id', { gameId: '' }, false],
  ['a type of 64 characters', { type: 'x'.repeat(64) }, true],
  ['a type of 65 characters', { type: 'x'.repeat(65) }, false],
  ['the server as its actor', { actorId: 'server' }, true],
  ['a blank before the actor "server"', { actorId: ' server' }, false],
  ['a fractional revision', { expectedRevision: 1.5 }, false],
  ['a negative revision', { expectedRevision: -1 }, false],
  ['a revision too large for an exact whole number', { expectedRevision: 2 ** 53 }, false],
  ['a one-letter ruleset', { ruleset: 'a@10' }, true],
  ['a ruleset name of 64 characters', { ruleset: `${'a'.repeat(64)}@1` }, true],
  ['a ruleset name of 65 characters', { ruleset: `${'a'.repeat(65)}@1` }, false],
  ['a capital in the ruleset', { ruleset: 'Shedding@1' }, false],
  ['a hyphen before the ruleset', { ruleset: '-a@1' }, false],
  ['ruleset version 0', { ruleset: 'a@0' }, false],
  ['ruleset version 01', { ruleset: 'a@01' }, false],
  ['no ruleset version', { ruleset: 'a@' }, false],
  ['no payload', { payload: undefined }, false],
  ['a lone surrogate in the payload', { payload: '\ud83d' }, true],
])('parsing a command with %s', (_, changes, ok) => {
  // The spread also copies `payload: undefined` over the valid payload, which is how that row gets
  // a command without one.
  const parsed = parseCardCommand({ ...command(), ...changes });
  expect(parsed).toEqual(
    ok ? expect.objectContaining({ ok }) : { ok, error: failure('invalid_input') },
  );
});

// The list and the Map are objects too, but not plain records, so they must fail before any field
// is read.
test.each([null, 'text', [], 7, new Map()])('%p is not a command', (raw) => {
  expect(parseCardCommand(raw)).toEqual({ ok: false, error: failure('invalid_input') });
});

test('a payload nested deeper than the call stack is accepted', () => {
  // Parsing has to check this payload and also write it as canonical text for the fingerprint. A
  // recursive version of either step would overflow the stack, and the command would come back as
  // malformed.
  const payload = JSON.parse('['.repeat(100_000) + ']'.repeat(100_000));
  expect(parseCardCommand(command({ payload })).ok).toBe(true);
});

test('a fingerprint covers the seven fields of a command and nothing else', () => {
  // The round trip through JSON gives a separate object, as if read from storage, with one field
  // too many. Parsing must drop `note`, and the fingerprint must ignore it even when the record is
  // not parsed first.
  const stored = JSON.parse(JSON.stringify({ ...command(), note: 'extra' }));
  const parsed = parseCardCommand(stored);
  const fingerprint = commandFingerprint(command());
  expect(parsed).toEqual({ ok: true, command: command(), fingerprint });
  expect(commandFingerprint(stored)).toBe(fingerprint);
  expect(commandFingerprint(command({ expectedRevision: 1 }))).not.toBe(fingerprint);
});

describe('judging a command', () => {
  const Layla = actorPlayer('Layla');
  // The game after the valid command was applied, now at revision 1. The event has to carry that
  // command's real fingerprint, because the receipt is compared with it when the command is sent
  // again.
  const applied = applyCardEvent(
    game,
    eventAfter(game, { commandFingerprint: commandFingerprint(command()) }),
    count,
  );

  // The first row is wrong in two ways, and the expected code shows that the game is compared
  // first. In the last row Layla is the actor while the command names Omar.
  test.each([
    [
      'refuses another game before it checks the revision',
      command({ gameId: 'x', expectedRevision: 9 }),
      'game_mismatch',
    ],
    ['refuses another ruleset', command({ ruleset: 'counting@2' }), 'ruleset_mismatch'],
    ['refuses a command sent for another player', command({ actorId: 'Omar' }), 'unauthorized'],
  ])('%s', (_, sent, code) => {
    expect(validateCardCommand(game, sent, Layla, policy)).toEqual({
      ok: false,
      error: failure(code),
    });
  });

  // The actor and the command name the same id here, so the refusal has another cause. Omar fails
  // because he is not active; the referee and the server may speak for themselves but are not
  // among the actors of the policy.
  test.each([
    ['refuses a disconnected player', actorPlayer('Omar'), 'Omar', 'unauthorized'],
    ['refuses a referee where only players may act', actorReferee('Nour'), 'Nour', 'unauthorized'],
    ['refuses a server where only players may act', actorServer('host'), 'server', 'unauthorized'],
  ])('%s', (_, actor, actorId, code) => {
    const judged = validateCardCommand(game, command({ actorId }), actor, policy);
    expect(judged).toEqual({ ok: false, error: failure(code) });
  });

  test('tells the sender of a repeated command that it was applied, even at a later revision', () => {
    const appliedRevision = 1;
    const judge = (sent = command()) => validateCardCommand(applied, sent, Layla, policy);
    expect(judge()).toEqual({
      ok: false,
      error: failure('duplicate_command', { appliedRevision }),
    });
    // Both reuse the command id with other data. The second even expects the current revision 1,
    // yet it is a conflict, because receipts are searched before revisions are compared.
    for (const changed of [{ payload: 1 }, { expectedRevision: 1 }]) {
      const error = failure('request_conflict', { appliedRevision });
      expect(judge(command(changed))).toEqual({ ok: false, error });
    }
  });

  test.each([0, 2])(
    'refuses a command that expects revision %d when the current one is 1',
    (expectedRevision) => {
      // The new id has no receipt, so the command gets as far as the revision check. A revision
      // ahead of the game is refused with the same code as one behind it.
      const sent = command({ commandId: 'c2', expectedRevision });
      const error = failure('stale_revision', { expectedRevision, currentRevision: 1 });
      expect(validateCardCommand(applied, sent, Layla, policy)).toEqual({ ok: false, error });
    },
  );

  test('checks the phase and the turn that the policy demands', () => {
    const sent = command();
    const judge = (state = game, rules = {}) =>
      validateCardCommand(state, sent, Layla, { ...policy, ...rules });
    expect(judge()).toEqual({ ok: true, command: sent, fingerprint: commandFingerprint(sent) });
    expect(judge(game, { phases: ['bidding'] })).toMatchObject({ error: failure('invalid_phase') });
    // Seat 0 is not Layla's, and with null no player is found at all; both must count as being out
    // of turn.
    for (const currentSeat of [0, null]) {
      const state = { ...game, currentSeat };
      expect(judge(state)).toMatchObject({ error: failure('out_of_turn') });
      // Spreading an undefined `turn` overwrites "required", so the same states are accepted once
      // the policy drops the demand.
      expect(judge(state, { turn: undefined })).toMatchObject({ ok: true });
    }
  });
});
