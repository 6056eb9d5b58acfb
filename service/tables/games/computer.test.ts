import { COLOR_CLASSIC_RULES } from '@/cards/colors';
import * as shedding from '@/cards/shedding/test-table';
import { roomView, type RoomView } from '@/contracts/table/view';
import { newDomino } from '@/games/domino/rules/hand';
import { dominoSet } from '@/games/domino/rules/tiles';
import { newLudo, YARD } from '@/games/ludo/rules';
import { games } from '@/service/tables/games';

import { mostPoints } from './answers';
import { type Choose, players, playOut } from './test-game';

function seeded(seed: number): () => number {
  let state = seed;
  return () => {
    state = (state * 1_103_515_245 + 12_345) % 2 ** 31;
    return state / 2 ** 31;
  };
}

/**
 * Plays a game in which the players at the `naive` seats lay any allowed card, and returns the
 * scores.
 */
function against(name: 'tarneeb' | 'trix', seed: number, naive: number[]) {
  const game = games[name];
  const choose: Choose = (state, player, moment) => {
    const view = game.view(state, player, 0);
    const hand = (view.trix ?? view.tarneeb)?.hand.filter(({ legal }) => legal) ?? [];
    const chosen = game.choose!(state, player, moment);
    const card = hand[Math.floor(moment.random() * hand.length)]?.id;
    return naive.includes(player) && card ? { ...chosen, cardId: card } : chosen;
  };
  return game.outcome!(playOut(game, {}, seeded(seed), choose))!.scores;
}

const seeds = Array.from({ length: 60 }, (_, index) => index + 1);
const average = (numbers: number[]) => numbers.reduce((sum, one) => sum + one, 0) / numbers.length;

/** Returns the cards of the player's own hand, as they would appear in any view. */
const inHand = (view: Partial<RoomView>): string[] => {
  const cards = [
    ...((view.trix ?? view.tarneeb)?.hand.map(({ id }) => id) ?? []),
    ...(view.colorCards?.round.hand.map(({ card }) => card.id) ?? []),
    ...(view.shedding?.hand.map(({ cardId }) => cardId) ?? []),
    ...(view.table?.kind === 'domino' ? view.table.hand : []),
  ];
  return cards.map((card) => JSON.stringify(card));
};

const canLay = ({ trix, colorCards, shedding }: Partial<RoomView>): boolean =>
  [trix?.hand, colorCards?.round.hand, shedding?.hand].some((hand) =>
    hand?.some(({ legal }) => legal),
  );

const classic = { rules: COLOR_CLASSIC_RULES, partners: true, bots: 'expert' } as const;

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
  'the computer plays %s to its end, and no player sees the hands of others',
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
    const game = games[name];
    const show = (state: unknown) => check(players.map((_, seat) => game.view(state, seat, 0)));
    for (const seed of [1, 2, 3]) {
      let step = 0;
      const last = playOut(game, options, seeded(seed), (state, player, moment) => {
        if (step++ % 7 === 0) show(state);
        const choice = game.choose!(state, player, moment);
        // A pass without any choice has to be `forced`, so that people do not wait for it.
        if (choice.type.endsWith('pass') && !canLay(game.view(state, player, 0))) {
          expect(game.turn!(state)).toMatchObject({ forced: true });
        }
        return choice;
      });
      show(last);
      const { scores, winners } = game.outcome!(last)!;
      expect([scores.length, winners.length > 0]).toEqual([4, true]);
      // The evening's board shows these points. Only in colour cards can it be better to have fewer.
      if (name !== 'color-cards') expect(winners).toEqual(mostPoints(scores));
    }
  },
);

test('the computer beats players who only follow suit', () => {
  const pairs = seeds.map((seed) => against('tarneeb', seed, [1, 3]));
  expect(pairs.filter((scores) => scores[0]! > scores[1]!).length).toBeGreaterThan(45);
  const solo = seeds.map((seed) => against('trix', seed, [1, 2, 3]));
  const lead = solo.map(([own, ...others]) => own! - Math.max(...others));
  expect(average(lead)).toBeGreaterThan(200);
});

const moment = { now: 0, random: () => 0 };

test.each([
  ['catches a pawn', 3, [12, 40, 1, 1]],
  ['brings a pawn out on a six', 6, [YARD, 40, 1, 1]],
])(
  'at ludo the computer %s, even if two opponents are close behind one of its pawns',
  (_, die, own) => {
    const yard = [YARD, YARD, YARD, YARD];
    const pieces = [own, [2, 22, 23, YARD], yard, yard];
    const state = { ...newLudo(['A', 'B', 'C', 'D']), phase: 'move', die, pieces } as const;
    expect(games.ludo.choose!(state, 0, moment)).toEqual({ type: 'table-move', choice: 0 });
  },
);

test('at shedding the computer lays an action card while it fits', () => {
  const hands = [
    ['arc 2', 'arc skip', 'arc 5'],
    ['ray 1', 'ray 2', 'ray 3', 'ray 4'],
  ];
  const state = shedding.table({ hands, pile: ['arc 7'] });
  const cardId = shedding.card('arc skip');
  expect(games.shedding.choose!(state, 0, moment)).toEqual({ type: 'shedding-play', cardId });
});

test('at domino in pairs the computer leaves the end open on which an opponent could not play', () => {
  const tile = (a: number, b: number) => dominoSet.find((one) => one.a === a && one.b === b)!;
  const dealt = newDomino(['A', 'B', 'C', 'D'], () => 0, { rules: 'levantine', mode: 'teams' });
  const chosen = (knocked: number) => {
    const hand = {
      ...dealt,
      phase: 'play',
      turn: 0,
      board: [tile(5, 6), { ...tile(3, 6), a: 6, b: 3 }],
      hands: [[tile(3, 5), tile(4, 5), tile(0, 1)], [tile(0, 2)], [tile(0, 4)], [tile(1, 1)]],
      recent: [{ kind: 'knock', seat: knocked, drew: 0 }],
    };
    return games.domino.choose!({ hand, match: null }, 0, moment);
  };
  expect(chosen(3)).toMatchObject({ choice: tile(3, 5).id });
  // If its partner could not play, they need another end.
  expect(chosen(2)).toMatchObject({ choice: tile(4, 5).id });
});
