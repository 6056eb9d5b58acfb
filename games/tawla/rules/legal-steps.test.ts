/*
 * Checks which single steps a player may take next and which places one checker can reach in a
 * turn. Positions are set up with `standing` and rolled through `tawlaStep`, so the dice and the
 * phase are those of real play. Points are written from the view of the player to move, also those
 * of the opponent, which lets the same table serve both seats.
 */
import { TAWLA_BAR } from './board';
import { tawlaDestinations, tawlaSteps, tawlaTurnDone } from './legal-steps';
import { tawlaStep } from './match';
import type { TawlaState, TawlaStep } from './state';
import { standing } from './test-play';

const roll = (state: TawlaState, dice: number[]) => tawlaStep(state, { type: 'roll', dice });
/** Writes a step as "24/18", with * for a hit and + for a trap. */
const text = ({ from, to, hit, pin }: TawlaStep) =>
  `${from}/${to}${hit ? '*' : ''}${pin ? '+' : ''}`;

const mahbusa = { variant: 'mahbusa' } as const;

// The last column lists the allowed first steps, not whole turns; empty means that the roll is
// lost. With 20/14 and 20/18 both possible and point 12 held, either step would be the only one,
// so the larger die decides. In the last row, 4/0 wins at once and counts as if the 3 had been
// played too, which puts it level with 4/1 followed by bearing off.
test.each<[string, Parameters<typeof standing>[0], number[], string]>([
  ['a lone opponent is hit', { own: { 13: 2 }, other: { 10: 1, 8: 2 } }, [3, 5], '13/10*'],
  [
    'in mahbusa, a lone opponent is trapped',
    { ...mahbusa, own: { 13: 2 }, other: { 10: 1, 8: 2 } },
    [3, 5],
    '13/10+',
  ],
  [
    'in mahbusa, a lone opponent that traps a checker cannot be trapped itself',
    { ...mahbusa, own: { 13: 2 }, other: { 10: 1 }, traps: [10] },
    [3, 5],
    '13/8',
  ],
  [
    'a checker on the bar has to come in first',
    { own: { 25: 1, 13: 2 }, other: { 21: 2 } },
    [4, 6],
    '25/19',
  ],
  [
    'a checker cannot come in on a point that the opponent holds',
    { own: { 25: 1, 13: 2 }, other: { 21: 2 } },
    [4, 4],
    '',
  ],
  ['a larger die bears off only the rearmost checker', { own: { 4: 1, 2: 1 } }, [6, 6], '4/0'],
  ['a smaller die moves a checker within the home', { own: { 4: 1, 2: 1 } }, [3, 3], '4/1'],
  ['the exact die bears off from any point', { own: { 4: 1, 2: 1 } }, [2, 2], '4/2 2/0'],
  [
    'no checker is borne off while another one is outside the home',
    { own: { 9: 1, 2: 1 } },
    [2, 2],
    '9/7',
  ],
  [
    'in mahbusa, no checker is borne off while another one is trapped at home',
    { ...mahbusa, own: { 5: 1 }, other: { 3: 2 }, traps: [3] },
    [4, 6],
    '5/1',
  ],
  [
    'both dice must be played, even if only one order allows it',
    { own: { 13: 1, 2: 1 }, other: { 7: 2, 12: 2, 5: 2 } },
    [6, 2],
    '13/11',
  ],
  [
    'the larger die must be played when either can be, but not both',
    { own: { 20: 1 }, other: { 12: 2 } },
    [6, 2],
    '20/14',
  ],
  [
    'the smaller die is played when the larger one is blocked',
    { own: { 20: 1 }, other: { 12: 2, 14: 2 } },
    [6, 2],
    '20/18',
  ],
  [
    'a player may win with one die, though both could be played',
    { own: { 4: 1 } },
    [5, 3],
    '4/0 4/1',
  ],
])('%s', (_case, board, dice, expected) => {
  for (const turn of [0, 1]) {
    const state = roll(standing({ ...board, turn }), dice);
    expect(tawlaSteps(state).map(text).join(' ')).toBe(expected);
    expect(tawlaTurnDone(state)).toBe(expected === '');
    // The roll itself marks the turn as passed when it allows no step; no further action is
    // needed.
    expect(state.passed).toBe(expected === '');
  }
});

test('the places that one checker can reach, each by the fewest steps', () => {
  // A map keeps the order in which its keys were first added, so these lists also depend on the
  // order of the search: dice as rolled, each followed to its end.
  const reach = (state: TawlaState, from: number) =>
    [...tawlaDestinations(state, from)].map(([to, steps]) => `${to}: ${steps.map(text).join(' ')}`);

  // 24/19 is blocked, so 18 is reached only over 23.
  const state = standing({ own: { 24: 1, 6: 1 }, other: { 19: 2, 1: 2 } });
  // Before the roll there is nothing to reach. With the roll made, an empty point such as 13 gives
  // an empty result as well.
  expect(reach(state, 24)).toEqual([]);
  expect(reach(roll(state, [5, 1]), 24)).toEqual(['23: 24/23', '18: 24/23 23/18']);
  expect(reach(roll(state, [5, 1]), 13)).toEqual([]);

  // Three of the four dice bring the checker to 16. The fourth would land on 13, which the
  // opponent holds, so the list ends there.
  const double = standing({ turn: 1, own: { [TAWLA_BAR]: 1, 6: 2 }, other: { 13: 2 } });
  expect(reach(roll(double, [3, 3]), TAWLA_BAR)).toEqual([
    '22: 25/22',
    '19: 25/22 22/19',
    '16: 25/22 22/19 19/16',
  ]);
  // The checker can also be borne off by 4/3 3/0. That path is just as long, and only a shorter
  // one replaces the path found first.
  expect(reach(roll(standing({ own: { 4: 1, 2: 1 } }), [3, 1]), 4)).toEqual([
    '1: 4/1',
    '0: 4/1 1/0',
    '3: 4/3',
  ]);
});
