/*
 * Checks the rules of an online table that can be worked out from a view or a saved seat alone:
 * when to read again for a computer player's move, how a solo table is set up, what result and
 * places a game ends with, and which seats belong to a screen. The cases start from one fixture,
 * which `view` overlays with changes and parses; some then spread further fields on top, and those
 * skip the schema.
 */
import { playerId, trixTable } from '@/contracts/table/test-views';
import { roomView, type RoomView } from '@/contracts/table/view';
import { historyResult, roomResult } from '@/rooms/ending/room-result';
import { standings } from '@/rooms/panels/panel-room';
import { botAt, botNudgeDelay, thinkingAt } from '@/rooms/room-view/computer-players';
import { roomSession, uuidOf } from '@/rooms/seat/test-sessions';

import { adoptable } from './adoptable';
import { soloKeeps, soloRetryDelay, soloSetupStep } from './solo';

/**
 * The merge is shallow, so a nested object has to be given whole, as `{ ...trix, partners: true }`
 * is below. A field given as undefined still replaces the fixture's, which is how the cases for
 * other games drop `trix`.
 */
const view = (changes: object = {}): RoomView => roomView.parse({ ...trixTable, ...changes });
const AT = '2026-05-01T20:00:00.000Z';

test.each([
  [3_000, 2_600],
  [200, 0],
  [9_000, 5_000],
])('when a computer player’s move is due in %i ms, the table is read after %i ms', (due, wait) => {
  // The due time is the difference between the two times in the view. The expected waits fit 400
  // ms less than that, kept between 0 and 5,000: 200 gives 0 instead of -200, and 9,000 gives
  // 5,000 instead of 8,600.
  const botTurn = { playerId: playerId(3), at: 10_000 + due, serverNow: 10_000 };
  expect(botNudgeDelay({ phase: 'voting', botTurn })).toBe(wait);
  expect(botNudgeDelay({ phase: 'lobby', botTurn })).toBeNull();
});

test('tells which seats the computer plays, and which of them is on turn', () => {
  const room = view();
  expect([0, 3, 4].map((seat) => botAt(room, seat))).toEqual([false, true, false]);
  expect([0, 3].map((seat) => thinkingAt(room, seat))).toEqual([false, true]);
  // Seat 4 is past the last of the four players, and there is no `botTurn` either. Both ids are
  // then undefined, and two missing ids must not count as a match.
  expect(thinkingAt({ ...room, botTurn: undefined }, 4)).toBe(false);
});

describe('the set-up of a solo table', () => {
  const lobby = (players: number, changes: Partial<RoomView> = {}) => ({
    ...view({ phase: 'lobby', revision: 4 }),
    players: view().players.slice(0, players),
    lobby: { leave: true, bots: true, fill: true },
    ...changes,
  });
  const noFill = { lobby: { leave: true, bots: true } };

  test.each([
    ['fills the free chairs with computer players', lobby(2), false, 'bot-fill'],
    [
      'adds computer players one by one if the service cannot fill the chairs',
      lobby(2, noFill),
      false,
      'bot-add',
    ],
    ['starts when all chairs are taken', lobby(4), false, 'start'],
    ['does not start while the seat is being bound to the account', lobby(4), true, undefined],
    [
      'does not fill the chairs while the seat is being bound to the account',
      lobby(2),
      true,
      undefined,
    ],
    [
      'adds a computer player while the seat is being bound to the account',
      lobby(2, noFill),
      true,
      'bot-add',
    ],
    [
      'does nothing on a phone that is not the host’s',
      lobby(2, { hostId: playerId(1) }),
      false,
      undefined,
    ],
  ])('%s', (_name, room, claiming, type) => {
    // `soloSetupStep` returns null when nothing is due, and `?.` turns that into the undefined of
    // the table above.
    expect(soloSetupStep(room, { solo: true }, claiming)?.type).toBe(type);
  });

  test('repeats an unanswered action only if it belongs to the set-up', () => {
    const pending = (type: 'start' | 'leave') => ({
      solo: true as const,
      pending: { requestId: uuidOf(7), type, round: 0 },
    });
    const step = { type: 'start', replay: true, key: `4:${uuidOf(7)}` };
    // The key joins revision 4 with the id of the pending request, so a repeated action has
    // another key than a new one at the same revision, which ends in `4:`.
    expect(soloSetupStep(lobby(4), pending('start'), true)).toEqual(step);
    expect(soloSetupStep(lobby(4), pending('leave'))).toBeNull();
    expect([0, 1, 2, 6].map(soloRetryDelay)).toEqual([1_000, 1_000, 2_000, 8_000]);
  });
});

test('a screen for solo tables only continues with a solo seat whose game is not over', () => {
  const solo = roomSession({ solo: true });
  expect(soloKeeps(true, roomSession())).toBe(false);
  expect(soloKeeps(true, solo, 'closed')).toBe(false);
  expect(soloKeeps(true, solo, 'voting')).toBe(true);
  // With `solo` false, neither the seat nor the phase counts.
  expect(soloKeeps(false, roomSession(), 'closed')).toBe(true);
});

describe('the result of a table', () => {
  const { trix } = trixTable;
  const scores = [10, 20, 30, 40];

  // Each expected pair is a score and a team, in the order of the seats. In pairs, seats 0 and 2
  // get the 120 of side 0 and seats 1 and 3 the 80 of side 1, in place of their entries in
  // `scores`. Tarneeb has the same teams by seat, but keeps the single scores.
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
    const [computer] = marked([]);
    const others = standIns.filter((id) => id !== selfId);
    // Listing everyone but the player as having left early marks nobody new; only the player's own
    // id adds a mark. The last comparison sorts both sides, so the order of the marks is left
    // open.
    expect(marked(others)).toEqual([computer]);
    expect(marked([selfId]).sort()).toEqual([computer, selfId].sort());
  });

  test('a hand of domino can be won without a point', () => {
    // `winners` holds seat indexes, so seat 1 comes first and the others share place 2, although
    // all scores are 0. Both `roomResult` and `standings` have to agree on this.
    const table = { kind: 'domino', done: true, winners: [1] } as RoomView['table'];
    const won = { ...view({ game: 'domino', trix: undefined, scores: [0, 0, 0, 0] }), table };
    for (const players of [roomResult(won, AT).players, standings(won)]) {
      expect(players.map(({ place }) => place)).toEqual([2, 1, 2, 2]);
    }
    // In a match the points decide, so winning one hand gives no place.
    const dominoMatch = { target: 101, totals: [14, 9], hands: [] };
    // Seat 0 had place 2 without the match. With totals of 14 and 9 against a target of 101, it
    // has none.
    expect(standings({ ...won, dominoMatch })[0]!.place).toBeUndefined();
  });

  // A side counts as a team only if it is shared. With [1, 0, 0, 1] the teams follow the sides,
  // not the seat order, which would give 0, 1, 0, 1; with [0, 1, 2, 3] each player is alone on a
  // side.
  test.each([
    ['in pairs, partners are a team', [1, 0, 0, 1], [1, 0, 0, 1]],
    ['otherwise, nobody has a team', [0, 1, 2, 3], Array(4).fill(undefined)],
  ])('at domino: %s', (_, sides, expected) => {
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
    // Only later matches add their number to the id. The first keeps the bare table code, the same
    // id that a view without an outcome gets.
    expect(second.id).toBe(`${trixTable.code}:2`);
    // `places` covers just the first two seats; the two without an entry get 4, the last place at
    // a table of four.
    expect(second.players.map(({ place }) => place)).toEqual([2, 1, 4, 4]);
    expect(roomResult(match(1), AT).id).toBe(trixTable.code);
    const { id, players } = roomResult({ ...match(1), colorOutcome: undefined }, AT);
    expect([id, players[0]!.place]).toEqual([trixTable.code, undefined]);
  });
});

// A table code on the screen decides by itself: the last row matches although its game differs
// from the seat's, and the row before fails although the game fits. Without a code, the game has
// to match, and a screen opened for a gathering also needs a seat with that gathering's code.
test.each([
  [{}, { initialGame: 'trix' as const }, true],
  [{}, { initialGame: 'tarneeb' as const }, false],
  [{}, { initialGame: 'trix' as const, gatheringCode: 'ABCDEFGH' }, false],
  [
    { gathering: { nuvraCode: 'ABCDEFGH' } },
    { initialGame: 'trix' as const, gatheringCode: 'ABCDEFGH' },
    true,
  ],
  [{}, { initialGame: 'trix' as const, initialCode: 'FFFFFFFFFFFF' }, false],
  [{ code: 'FFFFFFFFFFFF' }, { initialGame: 'who' as const, initialCode: 'FFFFFFFFFFFF' }, true],
])('whether a seat with %j belongs to a screen opened for %j: %s', (changes, opened, expected) => {
  const session = roomSession(changes as Parameters<typeof roomSession>[0]);
  expect(adoptable(session, opened)).toBe(expected);
});
