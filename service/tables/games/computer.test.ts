import { COLOR_CLASSIC_RULES } from '@/cards/colors';
import { roomView, type RoomView } from '@/contracts/table/view';

import { games } from '.';
import type { AnyGame, Moment } from '../game';

function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return state / 2 ** 31;
  };
}

const code = '0123456789AB';
const players = [1, 2, 3, 4].map((number) => ({
  id: `0000000${number}-0000-4000-8000-000000000000`,
  name: `P${number}`,
  avatarId: number,
}));

const host = { player: 0, host: true };

type Options = { naive?: number[]; check?: (views: Partial<RoomView>[]) => void };

/** A whole game of the computer against itself; `naive` seats play any legal card. */
function playOut(
  game: AnyGame,
  seed: number,
  options: object,
  { naive = [], check }: Options = {},
) {
  const moment: Moment = { now: 0, random: seeded(seed) };
  const setup = { code, locale: 'en' as const, players, teams: [], first: null, asked: [] };
  let state = game.start({ ...setup, speed: 'normal', options }, moment);
  for (let step = 0; step < 20_000; step += 1) {
    const outcome = game.outcome!(state);
    if (step % 7 === 0 || outcome) check?.(players.map((_, seat) => game.view(state, seat, 0)));
    if (outcome) return outcome;
    const turn = game.turn!(state);
    if (!turn) {
      const next = { requestId: players[0]!.id, type: 'next', round: 0 } as const;
      state = game.ring?.(state, moment) ?? game.act(state, { ...host, action: next }, moment);
      continue;
    }
    const player = turn.players[0]!;
    const view = game.view(state, player, 0);
    const hand = (view.trix ?? view.tarneeb)?.hand.filter(({ legal }) => legal) ?? [];
    const chosen = game.choose!(state, player, moment);
    const card = hand[Math.floor(moment.random() * hand.length)]?.id;
    const choice = naive.includes(player) && card ? { ...chosen, cardId: card } : chosen;
    const action = { requestId: players[player]!.id, round: 0, ...choice };
    state = game.act(state, { player, host: false, action }, moment);
  }
  throw new Error('endless');
}

const seeds = Array.from({ length: 60 }, (_, index) => index + 1);
const average = (numbers: number[]) => numbers.reduce((sum, one) => sum + one, 0) / numbers.length;

/** The hand as it would stand in anybody's view. */
const inHand = (view: Partial<RoomView>): string[] => {
  const cards = [
    ...((view.trix ?? view.tarneeb)?.hand.map(({ id }) => id) ?? []),
    ...(view.colorCards?.round.hand.map(({ card }) => card.id) ?? []),
    ...(view.shedding?.hand.map(({ cardId }) => cardId) ?? []),
    ...(view.table?.kind === 'domino' ? view.table.hand : []),
  ];
  return cards.map((card) => JSON.stringify(card));
};

const classic = { rules: COLOR_CLASSIC_RULES, partners: true, bots: 'expert' };

test.each([
  ['tarneeb', {}],
  ['trix', {}],
  ['trix', { partners: true }],
  ['color-cards', {}],
  ['color-cards', { colorTable: classic }],
  ['shedding', {}],
  ['ludo', {}],
  ['domino', {}],
  ['domino', { dominoRules: 'levantine' }],
] as const)(
  'the computer plays %s to its end, and nobody sees the hands of others',
  (name, options) => {
    const schema = roomView.partial();
    const check = (views: Partial<RoomView>[]) => {
      for (const view of views) {
        const { error, data } = schema.safeParse(view);
        expect(error).toBeUndefined();
        const { trix, tarneeb, colorCards, shedding, table } = data!;
        const shown = JSON.stringify([trix, tarneeb, colorCards, shedding, table]);
        const hidden = views.filter((other) => other !== view).flatMap(inHand);
        expect(hidden.filter((id) => shown.includes(id))).toEqual([]);
      }
    };
    for (const seed of [1, 2, 3]) {
      const { scores, winners } = playOut(games[name]!, seed, options, { check });
      expect([scores.length, winners.length > 0]).toEqual([4, true]);
    }
  },
);

test('the computer beats players who only follow suit', () => {
  const pairs = seeds.map((seed) => playOut(games.tarneeb!, seed, {}, { naive: [1, 3] }).scores);
  expect(pairs.filter((scores) => scores[0]! > scores[1]!).length).toBeGreaterThan(45);
  const solo = seeds.map((seed) => playOut(games.trix!, seed, {}, { naive: [1, 2, 3] }).scores);
  const lead = solo.map(([own, ...others]) => own! - Math.max(...others));
  expect(average(lead)).toBeGreaterThan(200);
});
