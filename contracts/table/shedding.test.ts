/*
 * Checks the shedding schema against a view made by the real rules, not one written by hand. A
 * game is created, projected for one player and completed with that player's hand to form `table`.
 * This must parse unchanged, and each later case alters a few paths in it and checks which issues
 * come back.
 */
import { cardIdentity, createSheddingGame, handZone, projectSheddingState } from '@/cards/shedding';
import { withChange, type Change } from '@/contracts/test-records';

import { roomSheddingView } from './shedding';
import { playerId } from './test-views';

const selfId = playerId(1);

/**
 * The player who looks on is the second of three, so the view contains two hands that must stay
 * hidden.
 */
const game = createSheddingGame({
  gameId: 'evening',
  ruleset: 'lumora-shedding@2',
  players: [0, 1, 2].map((player) => ({ playerId: playerId(player), status: 'active' })),
  seedHex: 'a1'.repeat(32),
});
const own = handZone(game, selfId);
const view = projectSheddingState(game, { kind: 'player', playerId: selfId });
/**
 * Each entry joins the card's identity with its id. Marking every card legal is enough here,
 * because the schema only asks for a boolean.
 */
const hand = own.cards.map((cardId) => ({ ...cardIdentity(game, cardId), cardId, legal: true }));
const table = { selfId, view, hand, canDraw: true, canPass: false };

/**
 * Builds the dotted path of a zone from its kind and owner, so the cases do not depend on the
 * order of the zones. The stock has no owner, hence `null`.
 */
const zone = (kind: string, owner: string | null) =>
  `view.zones.${view.zones.findIndex((z) => z.kind === kind && z.ownerPlayerId === owner)}`;

test('the view that the rules make for a player is accepted unchanged', () => {
  expect(roomSheddingView.parse(table)).toEqual(table);
});

/**
 * These texts must match the ones in the schema's refinement exactly.
 */
const lost = 'invalid player hand';
const leaked = 'hidden cards in player projection';

// Messages are listed in the order they are raised: the hand check first, then one for each
// exposed zone. Even an empty `cards` list counts as exposed. A stranger's `selfId` gives both
// messages: no hand belongs to it, and the real player's visible hand now counts as someone
// else's.
test.each<[string, Change[], string[]]>([
  ['fewer cards than the player holds', [['hand', hand.slice(1)]], [lost]],
  ['a card that the player does not hold', [['hand.0.cardId', 'shedding-arc-number-99']], [lost]],
  ['no list of the player’s own cards', [[`${zone('hand', selfId)}.cards`, undefined]], [lost]],
  ['a wrong number of own cards', [[`${zone('hand', selfId)}.cardCount`, 1]], [lost]],
  ['the cards of another player', [[`${zone('hand', playerId(0))}.cards`, []]], [leaked]],
  ['the cards of the stock', [[`${zone('draw', null)}.cards`, []]], [leaked]],
  ['the id of a person who does not play', [['selfId', playerId(7)]], [lost, leaked]],
  [
    'the cards of all players',
    [
      [`${zone('hand', playerId(0))}.cards`, []],
      [`${zone('hand', playerId(2))}.cards`, []],
    ],
    [leaked, leaked],
  ],
])('a view with %s is refused', (_, changes, messages) => {
  // The changes are applied one after another. The expected paths are empty because the refinement
  // reports on the table as a whole.
  const { error } = roomSheddingView.safeParse(changes.reduce(withChange, table));
  expect(error?.issues.map(({ path, message }) => ({ path, message }))).toEqual(
    messages.map((message) => ({ path: [], message })),
  );
});

test.each<Change>([
  ['view.audience', 'server'],
  ['view.ruleset', 'lumora-shedding@3'],
  ['view.players', view.players.slice(0, 1)],
  ['view.publicState.acceptedCommands', 801],
  ['view.privateState', { hand: [] }],
  ['view.serverOnly', {}],
  ['hand.0.kind', 'joker'],
])('%s cannot be %j', (...change) => {
  // Exactly one issue is expected: when a field is invalid, the checks across fields are skipped
  // and add no messages of their own.
  expect(roomSheddingView.safeParse(withChange(table, change)).error?.issues).toHaveLength(1);
});
