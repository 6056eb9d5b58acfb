/*
 * Tests the rules of a single hand, from the deal to its end, by applying actions to a state and
 * comparing what comes back. Most tests write tiles as text and build a position in the middle of
 * a hand, so that a case needs just the tiles that matter to it. Turns pass through a handoff,
 * which is why `open` stands between the moves of different players. Hands by the classic rules
 * are covered where they differ in the deal and in how passing ends them.
 */
import {
  type DominoAction,
  dominoMoves,
  dominoStep,
  type DominoTerms,
  endsAt,
  newDomino,
} from './hand';
import type { ChainEnd, DominoState, LevantineState } from './state';
import { dominoSet, type DominoTileData, openingTile } from './tiles';

const names = ['Rami', 'Dana', 'Sami', 'Lina'];

/** Returns the tiles in a text such as "2|5 6|6", turned as written. */
const tiles = (text: string): DominoTileData[] =>
  text
    .split(' ')
    .filter(Boolean)
    .map((faces) => {
      const [a, b] = faces.split('|').map(Number);
      // Looks the tile up by its lower and higher face but returns the faces as written, so "5|3"
      // has the id of 3|5 and lies turned in a chain. Faces that are not in the set throw here.
      const { id } = dominoSet.find(
        (tile) => tile.a === Math.min(a, b) && tile.b === Math.max(a, b),
      )!;
      return { id, a, b };
    });
const written = (pile: readonly DominoTileData[]) => pile.map(({ a, b }) => `${a}|${b}`).join(' ');
const id = (text: string) => tiles(text)[0].id;

const play = (tile: string, end: ChainEnd): DominoAction => ({
  type: 'play',
  tile: id(tile),
  end,
});
const open: DominoAction = { type: 'open' };
const draw: DominoAction = { type: 'draw' };
const pass: DominoAction = { type: 'pass' };

/** Returns a hand in progress from its chain, the tiles of each seat, and those left to draw. */
function position(board: string, hands: string[], boneyard = '', terms: DominoTerms = {}) {
  // A real deal supplies the remaining fields, such as the players and their order. The tiles are
  // then replaced without any check, so a position may leave tiles out or have one twice. With
  // `opening` null, the first play is not tied to a certain tile.
  const dealt = newDomino(names.slice(0, hands.length), () => 0, { rules: 'levantine', ...terms });
  return {
    ...(dealt as LevantineState),
    hands: hands.map(tiles),
    boneyard: tiles(boneyard),
    board: tiles(board),
    opening: null,
    turn: 0,
    phase: 'play' as const,
  };
}

test.each<[string, number, DominoTerms, number, number]>([
  ['two players', 2, { rules: 'levantine' }, 7, 14],
  ['three players', 3, { rules: 'levantine' }, 7, 7],
  ['four players', 4, { rules: 'levantine' }, 7, 0],
  ['two players by the classic rules', 2, {}, 7, 14],
  ['four players by the classic rules', 4, {}, 5, 8],
])('the deal for %s', (_case, players, terms, hand, boneyard) => {
  const game = newDomino(names.slice(0, players), () => 0.4, terms);
  expect(game.hands.map((held) => held.length)).toEqual(Array(players).fill(hand));
  expect(game.boneyard).toHaveLength(boneyard);
  // In each row the hands and the rest add up to 28, so 28 different objects mean that no tile was
  // dealt twice.
  expect(new Set([...game.hands.flat(), ...game.boneyard]).size).toBe(28);
  expect(game.hands[game.turn].some((tile) => tile.id === game.opening)).toBe(true);
});

test.each([
  ['the highest double', '5|6 2|2 3|3', '3|3'],
  ['the heaviest tile when there is no double', '1|2 5|6 4|6', '5|6'],
  ['of two equally heavy tiles, the one with the higher face', '4|5 3|6 0|1', '3|6'],
])('the opening tile is %s', (_case, dealt, opening) => {
  // Each tile becomes a hand of its own, so the search has to go across hands. 3|3 wins with 6
  // pips against the 11 of 5|6, because a double comes first.
  const hands = dealt.split(' ').map(tiles);
  expect(written([openingTile(hands)])).toBe(opening);
});

test.each<[string, string[], DominoTerms, string]>([
  ['the same name twice', ['Rami', 'RAMI'], {}, 'players'],
  ['pairs of three players', names.slice(0, 3), { mode: 'teams' }, 'teams'],
  ['a seat twice in the order', names, { order: [0, 1, 1, 3] }, 'order'],
  ['a leader who does not exist', names, { leader: 4 }, 'leader'],
])('a hand is not dealt with %s', (_case, players, terms, failure) => {
  // `undefined` selects the default source of chance. The thrown message must contain the given
  // word.
  expect(() => newDomino(players, undefined, { rules: 'levantine', ...terms })).toThrow(failure);
});

test('the first hand begins with the opening tile, a later one with any tile of the seat that leads', () => {
  const first = dominoStep(
    newDomino(names, () => 0.4, { rules: 'levantine' }),
    open,
  );
  // All 28 tiles are dealt to four players, so someone holds 6|6, the highest double. On an empty
  // chain it can go to both ends.
  expect(dominoMoves(first)).toEqual([
    { tile: id('6|6'), end: 'left' },
    { tile: id('6|6'), end: 'right' },
  ]);
  const later = dominoStep(
    newDomino(names, () => 0.4, { rules: 'levantine', leader: 2 }),
    open,
  );
  expect(later.turn).toBe(2);
  // Seven tiles at two ends each make 14 moves.
  expect(dominoMoves(later)).toHaveLength(14);
});

test.each<[string, string, ChainEnd, string]>([
  ['as held', '2|5', 'left', '2|5 5|3'],
  ['turned', '3|6', 'right', '5|3 3|6'],
  ['turned', '1|3', 'right', '5|3 3|1'],
  ['turned', '5|6', 'left', '6|5 5|3'],
])('a tile is laid %s: %s at the %s', (_case, tile, end, board) => {
  // The spare 0|0 keeps the hand from ending with this play, and the tile left to draw keeps the
  // next player from knocking automatically.
  const game = position('5|3', [`${tile} 0|0`, '0|1 4|5'], '0|2');
  expect(written(dominoStep(game, play(tile, end)).board)).toBe(board);
});

test('an action that is not allowed returns the same state', () => {
  // 3|6 fits the right end, so drawing and passing are refused. It does not fit the 5 on the left,
  // and 0|1 belongs to the other player.
  const able = position('5|3', ['3|6 0|0', '0|1'], '0|2');
  for (const action of [open, draw, pass, play('3|6', 'left'), play('0|1', 'left')]) {
    expect(dominoStep(able, action)).toBe(able);
  }
  // Nothing fits here, but passing is still refused while there is a tile to draw.
  const stuck = position('5|3', ['0|0', '0|1'], '0|2');
  expect(dominoStep(stuck, pass)).toBe(stuck);
  const waiting = { ...able, phase: 'handoff' as const };
  expect(dominoStep(waiting, play('3|6', 'right'))).toBe(waiting);
});

test('a player who cannot play even the last drawn tile knocks, and the next stuck players knock automatically', () => {
  // Only seat 3 has a tile for the ends 5 and 3. The drawn 0|2 does not help seat 0, whose pass
  // therefore takes seats 1 and 2 along and makes three knocks.
  let game: DominoState = position('5|3', ['0|0', '0|1', '1|1', '3|4'], '0|2');
  game = dominoStep(game, draw);
  expect(game).toMatchObject({ turn: 0, phase: 'play', drawn: 1, boneyard: [] });
  game = dominoStep(game, pass);
  expect(game).toMatchObject({ turn: 3, phase: 'handoff', drawn: 0, passes: 3 });
  expect(game.recent).toEqual([
    { seat: 0, kind: 'knock', drew: 1 },
    { seat: 1, kind: 'knock', drew: 0 },
    { seat: 2, kind: 'knock', drew: 0 },
  ]);
});

test('while there are tiles to draw, nobody knocks automatically', () => {
  // The ends are now 5 and 4, and 0|1 fits neither, but its player can still draw.
  const game = dominoStep(position('5|3', ['3|4 0|0', '0|1'], '0|2'), play('3|4', 'right'));
  expect(game).toMatchObject({ turn: 1, phase: 'handoff', passes: 0 });
});

test('a player moves again when all others can only knock', () => {
  // Seat 1 can neither play nor draw, so its knock is counted at once and the turn returns to seat
  // 0, whose 4|4 fits.
  const game = dominoStep(position('5|3', ['3|4 4|4', '0|1']), play('3|4', 'right'));
  expect(game).toMatchObject({ turn: 0, phase: 'handoff', passes: 1 });
});

test.each<[string, string[], DominoTerms, number[]]>([
  ['the player with the fewest pips wins', ['3|3 0|0', '0|1', '4|4'], {}, [0]],
  ['nobody wins a tie', ['3|3 0|1', '0|1 0|0', '4|4'], {}, []],
  [
    'the pips of both partners count together',
    ['3|3 2|2', '0|0', '0|1', '4|4'],
    { mode: 'teams' },
    [0, 2],
  ],
])('when nobody can play any more, the hand ends: %s', (_case, hands, terms, winners) => {
  // After 3|3 the ends stay 5 and 3, and no hand has either face. In the case with pairs, seats 0
  // and 2 have 4 + 1 = 5 pips and win against 0 + 8, although seat 1 alone has the fewest.
  const game = dominoStep(position('5|3', hands, '', terms), play('3|3', 'right'));
  expect(game).toMatchObject({ phase: 'finished', blocked: true, turn: 0, winners });
  expect(dominoStep(game, open)).toBe(game);
});

test('a player without tiles wins for both partners, wherever they sit', () => {
  const hands = ['3|3', '0|0', '0|1', '4|4'];
  // In this order seat 3 sits across from seat 0, so the partners are not the seats 0 and 2.
  const game = position('5|3', hands, '', { mode: 'teams', order: [0, 2, 3, 1] });
  expect(dominoStep(game, play('3|3', 'right'))).toMatchObject({
    phase: 'finished',
    blocked: false,
    winners: [0, 3],
  });
});

test('classic rules: when all have passed, every player with the fewest pips wins', () => {
  // Takes over just the fields of a classic game, since `position` builds one with the additional
  // fields of the other rules.
  const { players, hands, boneyard, board, turn, phase, opening, passes, winners } = position(
    '5|3',
    ['0|1', '1|1', '0|1'],
  );
  let game: DominoState = {
    players,
    hands,
    boneyard,
    board,
    turn,
    phase,
    opening,
    passes,
    winners,
  };
  // Nobody knocks automatically here: each seat opens and passes itself. The hands have 1, 2 and 1
  // pips, so seats 0 and 2 both win.
  for (const action of [pass, open, pass, open, pass]) game = dominoStep(game, action);
  expect(game).toMatchObject({ phase: 'finished', winners: [0, 2], passes: 3 });
});

test('endsAt returns the open ends as they were after an earlier move', () => {
  // The second tile in each hand and the one left to draw keep the hand from ending or skipping a
  // player.
  let game: DominoState = position('', ['5|3 2|2', '3|4 0|0', '5|6 1|1'], '0|6');
  game = dominoStep(dominoStep(game, play('5|3', 'left')), open);
  game = dominoStep(dominoStep(game, play('3|4', 'right')), open);
  // The index counts within `recent`, and -1 means before its oldest move. Here that is the empty
  // chain, which has no ends.
  expect([-1, 0, 1].map((index) => endsAt(game, index))).toEqual([null, [5, 3], [5, 4]]);
  // `recent` keeps only two moves of three players, so the first play is no longer in it.
  game = dominoStep(game, play('5|6', 'left'));
  // The same indexes now stand for one move later, and -1 gives the ends after the first play. The
  // chain is 6|5 5|3 3|4.
  expect([-1, 0, 1].map((index) => endsAt(game, index))).toEqual([
    [5, 3],
    [5, 4],
    [6, 4],
  ]);
});
