/*
 * Plays small hand-built games and checks the public table, the pages made from it and the count
 * of moves left. A state goes through `viewOf` and `createSafeSheddingTable`, and the result feeds
 * the page builders. The first two tests share `game`, so playing a card must leave the state it
 * starts from unchanged.
 */
import { projectFullSheddingServerView, SHEDDING_RULESET_V2 } from '@/cards/shedding';
import { played, table } from '@/cards/shedding/test-table';

import {
  createSheddingCoverModel,
  createSheddingResultsModel,
  createSheddingTurnModel,
} from './screen-models';
import { createSafeSheddingTable, movesLeft } from './table-model';
import { optionsOf, viewOf } from './turn';

/**
 * Ids must match the owners of the hands, because card counts are looked up by id, while the
 * current player is found by seat.
 */
const roster = [
  { id: 'Layla', name: 'Layla', seat: 0, face: 3 },
  { id: 'Omar', name: 'Omar', seat: 1, face: 4 },
  { id: 'Nour', name: 'Nour', seat: 2, face: 5 },
];

/**
 * `arc gather` fits the arc on the pile and `ray 4` does not, which gives Layla one legal and one
 * illegal card.
 */
const game = table({
  hands: [
    ['arc gather', 'ray 4'],
    ['knot 2', 'knot 3'],
    ['drop 1', 'drop 2'],
  ],
  stock: ['ray 1', 'ray 2', 'ray 3'],
  pile: ['arc 5'],
});

test('the table shows what a move did, and no card of any hand', () => {
  const { state, publicEvent } = played(game, 'arc gather');
  const shown = createSafeSheddingTable(viewOf(state, 'Layla'), roster, 'rtl', publicEvent);
  expect(shown).toMatchObject({
    layoutDirection: 'rtl',
    revision: 1,
    currentPlayer: { id: 'Omar', name: 'Omar', seat: 1 },
    topCard: { category: 'arc', kind: 'action', action: 'gather' },
    drawCount: 1,
    feedback: { type: 'card-played', effect: 'gather', drawCount: 2 },
    outcome: null,
  });
  // Layla goes from 2 cards to 1, and the other two draw one each, from 2 to 3. That takes 2 of
  // the 3 stock cards and leaves the `drawCount` of 1 expected above.
  expect(
    shown.players.map(({ face, cardCount, isCurrent }) => [face, cardCount, isCurrent]),
  ).toEqual([
    [3, 1, false],
    [4, 3, true],
    [5, 3, false],
  ]);
  // Every card still in a hand is a ray, knot or drop. The pattern leaves out arc, the category of
  // the face-up card.
  expect(JSON.stringify(shown)).not.toMatch(/shedding-(ray|knot|drop)/);
  expect(() =>
    createSafeSheddingTable(projectFullSheddingServerView(state, 'host'), roster, 'ltr', null),
  ).toThrow('unsafe_projection');
});

test('a running game has a cover and a turn, a finished one has results', () => {
  // The spectator's view is enough here, since the table needs only the counts of the hands.
  const tableOf = (state: typeof game, players = roster) =>
    createSafeSheddingTable(viewOf(state, null), players, 'ltr', null);
  const running = tableOf(game);
  expect(createSheddingCoverModel(running).nextPlayer.name).toBe('Layla');
  expect(() => createSheddingResultsModel(running)).toThrow('invalid_results');

  const { hand, ...may } = optionsOf(game, 'Layla');
  const turn = createSheddingTurnModel({ table: running, viewer: roster[0]!, cards: hand, ...may });
  expect(turn.hand.map(({ legal, accessibilityState }) => [legal, accessibilityState])).toEqual([
    [true, { disabled: false }],
    [false, { disabled: true }],
  ]);
  expect([turn.controls.draw.enabled, turn.controls.pass.enabled]).toEqual([true, false]);

  // Layla's only card fits the pile, so one move empties her hand and ends the game.
  const last = table({ hands: [['arc 1'], ['knot 2'], ['drop 1']], pile: ['arc 5'] });
  const over = played(last, 'arc 1').state;
  const finished = tableOf(over);
  expect(finished).toMatchObject({ currentPlayer: null, drawCount: 0 });
  expect(createSheddingResultsModel(finished)).toMatchObject({
    reason: 'shed',
    winners: [{ id: 'Layla', name: 'Layla', seat: 0 }],
  });
  expect(() => createSheddingCoverModel(finished)).toThrow('invalid_cover');
  // Without Layla on the roster her win has no seat to show, so the list is empty and nothing is
  // thrown.
  expect(createSheddingResultsModel(tableOf(over, roster.slice(1))).winners).toEqual([]);
});

test('the moves that are left depend on the ruleset', () => {
  // 15 moves left after 785 means a limit of 800. The older ruleset has a limit of 785 or less,
  // and an unknown one throws even at zero moves.
  expect(movesLeft(SHEDDING_RULESET_V2, 785)).toBe(15);
  expect(movesLeft('lumora-shedding@1', 785)).toBe(0);
  expect(() => movesLeft('tarneeb@1', 0)).toThrow(
    expect.objectContaining({ code: 'ruleset_mismatch' }),
  );
});
