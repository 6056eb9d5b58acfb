/*
 * Checks how a table's view becomes a saved result: scores, teams, places, computer players and
 * the id. Each test changes a few fields of one trix table with four players and compares what
 * comes out by seat. Domino places are checked in `playersWithPoints` as well, since both have to
 * agree on who won.
 */
import { trixTable } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';
import { playersWithPoints } from '@/rooms/room-view/players-with-points';

import { historyResult, roomResult } from './room-result';

/**
 * The changed view is parsed again, so the changes must fit the schema. Tests that need a partial
 * table or outcome add it after this step, with a cast.
 */
const view = (changes: object = {}): RoomView => roomView.parse({ ...trixTable, ...changes });
const AT = '2026-05-01T20:00:00.000Z';

describe('the result of a table', () => {
  const { trix } = trixTable;
  const scores = [10, 20, 30, 40];

  // Pairs follow from the seat number modulo 2. With sides [120, 80], seats 0 and 2 get 120 and
  // seats 1 and 3 get 80, whatever their own scores are.
  test.each<[string, object, (number | undefined)[][]]>([
    [
      'trix in pairs: each player has the score of their side',
      { trix: { ...trix, partners: true, sides: [120, 80] }, scores },
      [[120, 0], [80, 1], [120, 0], [80, 1]], // prettier-ignore
    ],
    [
      'trix without partners: each player has their own score',
      { scores },
      scores.map((score) => [score, undefined]),
    ],
    [
      'tarneeb: players who sit opposite each other are a team',
      { game: 'tarneeb', trix: undefined, scores },
      scores.map((s, at) => [s, at % 2]),
    ],
    [
      'charades: the teams that the players chose',
      { game: 'charades', trix: undefined, scores, teams: [0, 0, 1, 1] },
      [[10, 0], [20, 0], [30, 1], [40, 1]], // prettier-ignore
    ],
  ])('%s', (_name, changes, expected) => {
    const { id, players } = roomResult(view(changes), AT);
    expect(id).toBe(trixTable.code);
    expect(players.map(({ score, team }) => [score, team])).toEqual(expected);
    expect(players.map(({ bot }) => bot)).toEqual([undefined, undefined, undefined, true]);
  });

  test('in the history, the computer has won for a player who left early, but not for one who left at the end', () => {
    const { selfId, players } = view();
    const standIns = players.map(({ id }) => id);
    const marked = (leftEarly: string[]) =>
      historyResult(view({ tableSeats: { standIns, leftEarly, requests: [] } }), AT)
        .players.filter(({ bot }) => bot)
        .map(({ id }) => id);
    // With nobody gone early, only the table's own computer player is marked, although `standIns`
    // names everyone.
    const [computer] = marked([]);
    const others = standIns.filter((id) => id !== selfId);
    // Others who left early are not marked, because only the entry of `selfId` is changed.
    expect(marked(others)).toEqual([computer]);
    expect(marked([selfId]).sort()).toEqual([computer, selfId].sort());
  });

  test('a hand of domino can be won without a point', () => {
    // `winners` holds seat numbers, so seat 1 is first and the others share place 2, though all
    // scores are 0.
    const table = { kind: 'domino', done: true, winners: [1] } as RoomView['table'];
    const won = { ...view({ game: 'domino', trix: undefined, scores: [0, 0, 0, 0] }), table };
    for (const players of [roomResult(won, AT).players, playersWithPoints(won)]) {
      expect(players.map(({ place }) => place)).toEqual([2, 1, 2, 2]);
    }
    // In a match the points decide, so winning one hand gives no place.
    const dominoMatch = { target: 101, totals: [14, 9], hands: [] };
    expect(playersWithPoints({ ...won, dominoMatch })[0]!.place).toBeUndefined();
  });

  test.each([
    ['in pairs, partners are a team', [1, 0, 0, 1], [1, 0, 0, 1]],
    ['otherwise, nobody has a team', [0, 1, 2, 3], Array(4).fill(undefined)],
  ])('at domino: %s', (_, sides, expected) => {
    // Seats are pairs only if a side occurs twice: [1, 0, 0, 1] has two different sides for four
    // seats, while [0, 1, 2, 3] has four.
    const table = { kind: 'domino', done: true, winners: [], sides } as unknown;
    const room = { ...view({ game: 'domino', trix: undefined, scores }), table };
    const { players } = roomResult(room as RoomView, AT);
    expect(players.map(({ team }) => team)).toEqual(expected);
  });

  test('each colour-card match has a result of its own', () => {
    const match = (number: number) => ({
      ...view({ game: 'color-cards', trix: undefined, scores }),
      colorOutcome: { match: number, places: [2, 1] } as RoomView['colorOutcome'],
    });
    const second = roomResult(match(2), AT);
    expect(second.id).toBe(`${trixTable.code}:2`);
    // `places` covers only two seats here, so the other two get the last place, which is the
    // number of players.
    expect(second.players.map(({ place }) => place)).toEqual([2, 1, 4, 4]);
    expect(roomResult(match(1), AT).id).toBe(trixTable.code);
    // Without an outcome, the table falls back to the ordinary result, which has the plain code as
    // its id and no place.
    const { id, players } = roomResult({ ...match(1), colorOutcome: undefined }, AT);
    expect([id, players[0]!.place]).toEqual([trixTable.code, undefined]);
  });
});
