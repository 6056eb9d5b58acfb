/*
 * Checks two promises of Trix: that the first king holds the 7 of hearts, and that nobody's cards
 * are doubled just because their time ran out. Seeded random numbers make the deals repeatable, so
 * the same seed can be dealt with different kings and compared.
 */
import type { PlayingCard } from '@/cards/trick';
import { seededRandom } from '@/random/seeded-random';

import { players } from './test-game';
import { trixGame } from './trix';

const setup = {
  code: '0123456789AB',
  locale: 'en',
  players,
  teams: [],
  speed: 'normal',
  options: {},
  asked: [],
} as const;

const start = (first: number | null, seed: number) =>
  trixGame.start({ ...setup, first }, { now: 0, random: seededRandom(seed) });

const isSeven = ({ suit, rank }: PlayingCard) => suit === 'hearts' && rank === 7;

test('the first king holds the 7 of hearts, also one whom the host has chosen', () => {
  for (const seed of [1, 2, 3, 4, 5]) {
    const dealt = start(null, seed);
    expect(dealt.hands[dealt.kingdom.king]!.some(isSeven)).toBe(true);
    for (const first of [0, 1, 2, 3]) {
      const { kingdom, hands } = start(first, seed);
      expect(kingdom.king).toBe(first);
      expect(hands.findIndex((hand) => hand.some(isSeven))).toBe(first);
      // The same four hands follow one another round the table.
      const shift = dealt.kingdom.king - first + 4;
      // If seat 3 was dealt the 7 and seat 1 is to be king, `shift` is 3 - 1 + 4 = 6, and seat 1
      // gets the hand of seat (1 + 6) % 4 = 3.
      expect(hands).toEqual(hands.map((_, seat) => dealt.hands[(seat + shift) % 4]));
    }
  }
});

test('cards are not doubled for players who have not answered in time', () => {
  const moment = { now: 0, random: seededRandom(1) };
  const computers: unknown[] = [];
  for (let seed = 1; seed <= 20; seed += 1) {
    // The test needs a contract with doubling here. Otherwise `turn` would name the one player who
    // has to lay a card, and the choice on timeout would not be `trix-double`.
    const call = { requestId: '', round: 0, type: 'trix-call', choice: 1 } as const;
    const state = trixGame.act(start(0, seed), { player: 0, host: true, action: call }, moment);
    for (const player of trixGame.turn!(state)!.players) {
      // Neither choice is played, so the state stays the same and both are asked about the same
      // question.
      const late = trixGame.chooseOnTimeout!(state, player, moment);
      expect(late).toEqual({ type: 'trix-double', choice: 0 });
      computers.push(trixGame.choose!(state, player, moment).choice);
    }
  }
  // The computer does double some of its own.
  expect(new Set(computers).size).toBeGreaterThan(1);
});
