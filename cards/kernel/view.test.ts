/*
 * Tests the way from a claimed viewer to what that viewer is shown. The first tables put claims
 * and principals before `authorizeViewer`, then `projectCardState` is compared with a complete
 * expected view for each kind of viewer. The last test applies an event and checks what
 * `createResumeEnvelope` tells a viewer who returns with an older, equal or newer revision.
 */
import { actorPlayer, actorReferee, actorServer } from './command';
import { applyCardEvent } from './event';
import { createResumeEnvelope } from './resume';
import { count, eventAfter, failure, game } from './test-game';
import { authorizeViewer, type CardPrincipal, type CardViewer, projectCardState } from './view';

/**
 * `satisfies` checks the claims but keeps their literal keys, so the table of views below can only
 * name viewers that exist here.
 */
const claims = {
  Layla: { kind: 'player', playerId: 'Layla' },
  Omar: { kind: 'player', playerId: 'Omar' },
  Nour: { kind: 'referee', refereeId: 'Nour' },
  server: { kind: 'server' },
  spectator: { kind: 'spectator' },
} satisfies Record<string, CardViewer>;

const anonymous: CardPrincipal = { kind: 'anonymous' };

// The last column is the expected error code, and null means that the claim is accepted. Malformed
// claims give "invalid_input", while well-formed ones that do not fit the principal give
// "unauthorized".
test.each<[string, unknown, CardPrincipal, string | null]>([
  ['a player', claims.Layla, actorPlayer('Layla'), null],
  ['a disconnected player', claims.Omar, actorPlayer('Omar'), null],
  ['a player as another player', claims.Layla, actorPlayer('Omar'), 'unauthorized'],
  [
    'a player who is not in the game',
    { kind: 'player', playerId: 'x' },
    actorPlayer('x'),
    'unauthorized',
  ],
  ['a referee', claims.Nour, actorReferee('Nour'), null],
  ['a referee as another referee', claims.Nour, actorReferee('Sami'), 'unauthorized'],
  ['the server', claims.server, actorServer('host'), null],
  ['a player as the server', claims.server, actorPlayer('Layla'), 'unauthorized'],
  ['an anonymous viewer as a spectator', claims.spectator, anonymous, null],
  ['an anonymous viewer as a player', claims.Layla, anonymous, 'unauthorized'],
  ['a player without an id', { kind: 'player' }, actorPlayer('Layla'), 'invalid_input'],
  ['a viewer of an unknown kind', { kind: 'bird' }, anonymous, 'invalid_input'],
  ['no claim', null, anonymous, 'invalid_input'],
])('who may see the game: %s', (_, claim, principal, code) => {
  expect(authorizeViewer(game, claim, principal)).toEqual(
    code ? { ok: false, error: failure(code) } : { ok: true, viewer: claim },
  );
});

test('a player who has left may not see the game as a player', () => {
  const players = game.players.map((player) => ({ ...player, status: 'left' as const }));
  // Claim and principal agree here, so only the status can cause the refusal.
  const answer = authorizeViewer({ players }, claims.Layla, actorPlayer('Layla'));
  expect(answer).toEqual({ ok: false, error: failure('unauthorized') });
});

// The second column lists the cards that the viewer may see. Omar has no `privateState` because
// the game holds private data for Layla alone.
test.each<[keyof typeof claims, string[], object]>([
  ['Layla', ['sun', 'moon'], { audience: 'player', privateState: { note: 'mine' } }],
  ['Omar', ['moon'], { audience: 'player' }],
  ['Nour', ['moon'], { audience: 'referee' }],
  ['spectator', ['moon'], { audience: 'spectator' }],
  [
    'server',
    ['sun', 'moon', 'star'],
    {
      audience: 'server',
      privateByPlayer: game.privateByPlayer,
      serverOnly: game.serverOnly,
      commandReceipts: [],
    },
  ],
])('what %s sees', (viewer, visible, own) => {
  const { schemaVersion, gameId, ruleset, revision, phase, players, currentSeat, publicState } =
    game;
  // `toEqual` also fails on additional properties, so a view that contained the decks or a hidden
  // zone's cards would not pass. Each zone holds exactly one card, which is why the count is 1 and
  // the first card decides whether the list is expected.
  expect(projectCardState(game, claims[viewer])).toEqual({
    schemaVersion,
    gameId,
    ruleset,
    revision,
    phase,
    players,
    currentSeat,
    publicState,
    zones: game.zones.map(({ id, kind, ownerPlayerId, cards }) => ({
      id,
      kind,
      ownerPlayerId,
      cardCount: 1,
      ...(visible.includes(cards[0]!) && { cards }),
    })),
    ...own,
  });
});

// Every plain object inherits a `constructor` property, so a simple lookup by this id would find a
// function instead of nothing.
test('a player with the id "constructor" gets no private state by accident', () => {
  const viewer = { kind: 'player' as const, playerId: 'constructor' };
  expect(projectCardState(game, viewer)).not.toHaveProperty('privateState');
});

test('a viewer who comes back learns whether their last command was applied', () => {
  // Moves the game from revision 0 to 1 and leaves a receipt for command "c1".
  const state = applyCardEvent(game, eventAfter(game), count);
  const resume = (revision: number, pending?: string) =>
    createResumeEnvelope(state, claims.spectator, revision, pending);

  expect(resume(1)).toEqual({
    gameId: 'evening',
    ruleset: 'counting@1',
    revision: 1,
    status: 'up-to-date',
    view: projectCardState(state, claims.spectator),
    pendingCommand: null,
  });
  // Revision 0 is behind the state's 1, so the viewer has to refresh, and the receipt of "c1"
  // proves that it was applied.
  expect(resume(0, 'c1')).toMatchObject({
    status: 'refresh',
    pendingCommand: {
      commandId: 'c1',
      appliedRevision: 1,
      firstEventId: 'e1',
      lastEventId: 'e1',
      eventCount: 1,
    },
  });
  // No event came from "c2", so there is nothing to report about it.
  expect(resume(1, 'c2').pendingCommand).toBeNull();
  expect(() => resume(2)).toThrow(
    failure('future_revision', { currentRevision: 1, receivedRevision: 2 }),
  );
});
