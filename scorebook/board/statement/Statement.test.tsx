/*
 * Renders the statement for small played sheets and checks the text that a player would read. The
 * texts are joined into one string, so an expectation covers the order of the columns as well as
 * the numbers.
 */
import { render, screen } from '@testing-library/react-native';

import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, newSheet, played } from '@/scorebook/engine/test-sheets';

import { Statement } from './Statement';

/** All the texts of the breakdown, in the order in which they are read. */
function lines(sheet: ScoreSheet): string {
  render(<Statement lang="en" sheet={sheet} />);
  // The pattern skips empty texts. The invisible direction marks around numbers are removed, so
  // that expectations can be written as plain text.
  return screen
    .getAllByText(/./)
    .map(({ props }) => String(props.children).replace(/[\u2066-\u2069]/g, ''))
    .join(' | ');
}

const hand = (bidder: number, bid: number, bidderTeamTricks: number): RoundInput => ({
  kind: 'tarneeb',
  facts: { bidder, bid, trump: 'hearts', bidderTeamTricks },
});

test('trix: points and counts of each contract, partners beside each other', () => {
  // Partners sit at seats 0 and 2, and at 1 and 3, so the columns run Amal, Carla, Basel, Dana. In
  // contract rows a count follows each player's points, and the team's sum closes each side.
  const sheet = played(
    newSheet('trix', { mode: 'teams' }),
    { kind: 'trix', facts: { contract: 'king', takenBy: 1, doubled: { holder: 2, ledBy: null } } },
    { kind: 'trix-typed', contract: 'tricks', points: [-195, 0, 0, 0] },
  );
  const text = lines(sheet);
  expect(text).toContain('Amal & Carla | Basel & Dana | Amal | Carla | Basel | Dana');
  // The player who doubled the king gains the points that the taker loses in addition.
  expect(text).toContain('| 0 | 0 | +75 | 0 | +75 | \u2212150 | 1 | 0 | 0 | \u2212150 |');
  // A round with typed points adds no tricks to the counts.
  expect(text).toContain('| \u2212195 | 0 | 0 | 0 | \u2212195 | 0 | 0 | 0 | 0 | 0 |');
  expect(text).toContain('Doubled | 0 | 1 | 0 | 0 | Took doubled | 0 | 0 | 1 | 0 |');
});

test('forty-one: bids made and broken, and the points left to the target', () => {
  const bids = after(newSheet('fortyone', { mode: 'solo' }), { type: 'bids', bids: [7, 3, 2, 2] });
  // The bid of 7 is made and counts twice, giving 14, so 27 are left to 41. Seat 1 bid 3 and took
  // 1, which gives −3 and leaves 44. Seat 2 bid 2 and took 3, but gains only 2.
  const text = lines(played(bids, { kind: 'fortyone', facts: { taken: [7, 1, 3, 2] } }));
  expect(text).toContain('Made | 1 | 0 | 1 | 1 | Broken | 0 | 1 | 0 | 0 | ×2 | 1 | 0 | 0 | 0');
  expect(text).toContain('Left to 41 | 27 | 44 | 39 | 39 | Total | 14 | \u22123 | 2 | 2');
});

test('tarneeb: the bids of each team, and the biggest bid, or the first of two equal ones', () => {
  // Seats 0 and 2 are partners: they won two bids, made the 9 and broke the 7. Seat 1 also bid 9,
  // but later than Amal.
  const text = lines(played(newSheet('tarneeb'), hand(0, 9, 9), hand(1, 9, 8), hand(2, 7, 6)));
  expect(text).toContain('Won the bid 2 · Made 1 · Broken 1 · Kabout 0');
  expect(text).toContain('Biggest bid: Amal 9');
});

test('other games: the rounds and the totals', () => {
  const sheet = newSheet('other', { players: 2 });
  // An exact match, so that any extra table or line would fail the test.
  expect(lines(played(sheet, { kind: 'free', facts: { points: [5, -8] } }))).toBe(
    'Score breakdown | Rounds: 1 | Amal | 5 | Basel | \u22128',
  );
});
