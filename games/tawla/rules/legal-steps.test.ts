import { TAWLA_BAR } from './board';
import { tawlaDestinations, tawlaSteps, tawlaTurnDone } from './legal-steps';
import { tawlaStep } from './match';
import type { TawlaState, TawlaStep } from './state';
import { standing } from './test-play';

const roll = (state: TawlaState, dice: number[]) => tawlaStep(state, { type: 'roll', dice });
/** "24/18", with * for a hit and + for a trap. */
const text = ({ from, to, hit, pin }: TawlaStep) =>
  `${from}/${to}${hit ? '*' : ''}${pin ? '+' : ''}`;

const mahbusa = { variant: 'mahbusa' } as const;

test.each<[string, Parameters<typeof standing>[0], number[], string]>([
  ['a lone opponent is hit', { own: { 13: 2 }, other: { 10: 1, 8: 2 } }, [3, 5], '13/10*'],
  [
    'in mahbusa it is trapped',
    { ...mahbusa, own: { 13: 2 }, other: { 10: 1, 8: 2 } },
    [3, 5],
    '13/10+',
  ],
  [
    'unless it traps one itself',
    { ...mahbusa, own: { 13: 2 }, other: { 10: 1 }, traps: [10] },
    [3, 5],
    '13/8',
  ],
  ['the bar comes first', { own: { 25: 1, 13: 2 }, other: { 21: 2 } }, [4, 6], '25/19'],
  ['nobody enters onto a held point', { own: { 25: 1, 13: 2 }, other: { 21: 2 } }, [4, 4], ''],
  ['a larger die bears off the rearmost only', { own: { 4: 1, 2: 1 } }, [6, 6], '4/0'],
  ['a smaller die moves up inside', { own: { 4: 1, 2: 1 } }, [3, 3], '4/1'],
  ['the exact die bears off from anywhere', { own: { 4: 1, 2: 1 } }, [2, 2], '4/2 2/0'],
  ['a checker outside holds up the others', { own: { 9: 1, 2: 1 } }, [2, 2], '9/7'],
  [
    'so does one trapped at home in mahbusa',
    { ...mahbusa, own: { 5: 1 }, other: { 3: 2 }, traps: [3] },
    [4, 6],
    '5/1',
  ],
  [
    'both dice, where only one order plays both',
    { own: { 13: 1, 2: 1 }, other: { 7: 2, 12: 2, 5: 2 } },
    [6, 2],
    '13/11',
  ],
  [
    'the larger die, where either can be played but not both',
    { own: { 20: 1 }, other: { 12: 2 } },
    [6, 2],
    '20/14',
  ],
  [
    'the smaller die, where the larger is blocked',
    { own: { 20: 1 }, other: { 12: 2, 14: 2 } },
    [6, 2],
    '20/18',
  ],
  ['a win with one die, though two could be played', { own: { 4: 1 } }, [5, 3], '4/0 4/1'],
])('%s', (_case, board, dice, expected) => {
  for (const turn of [0, 1]) {
    const state = roll(standing({ ...board, turn }), dice);
    expect(tawlaSteps(state).map(text).join(' ')).toBe(expected);
    expect(tawlaTurnDone(state)).toBe(expected === '');
    expect(state.passed).toBe(expected === '');
  }
});

test('where one checker can get to, over the fewest steps', () => {
  const reach = (state: TawlaState, from: number) =>
    [...tawlaDestinations(state, from)].map(([to, steps]) => `${to}: ${steps.map(text).join(' ')}`);

  // 24/19 and on is blocked, so 14 is reached over 23 only.
  const state = standing({ own: { 24: 1, 6: 1 }, other: { 19: 2, 1: 2 } });
  expect(reach(state, 24)).toEqual([]);
  expect(reach(roll(state, [5, 1]), 24)).toEqual(['23: 24/23', '18: 24/23 23/18']);
  expect(reach(roll(state, [5, 1]), 13)).toEqual([]);

  const double = standing({ turn: 1, own: { [TAWLA_BAR]: 1, 6: 2 }, other: { 13: 2 } });
  expect(reach(roll(double, [3, 3]), TAWLA_BAR)).toEqual([
    '22: 25/22',
    '19: 25/22 22/19',
    '16: 25/22 22/19 19/16',
  ]);
  expect(reach(roll(standing({ own: { 4: 1, 2: 1 } }), [3, 1]), 4)).toEqual([
    '1: 4/1',
    '0: 4/1 1/0',
    '3: 4/3',
  ]);
});
