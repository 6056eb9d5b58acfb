/*
 * Renders the counts editor and the grid by themselves and checks what they show and report. The
 * editor's counts are fixed props, so a press leaves them as they are and shows up only as a call
 * of one of the two shared mocks.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { INK } from '@/games/kit/ink';
import type { Answers } from '@/scorebook/engine/entry/form';
import { newSheet } from '@/scorebook/engine/test-sheets';

import { CountsEditor } from './CountsEditor';
import { Grid } from './Grid';

const onCount = jest.fn();
const onRest = jest.fn();
beforeEach(() => jest.clearAllMocks());

const count = (values: Answers, auto: number | null = null) =>
  render(
    <CountsEditor
      auto={auto}
      lang="en"
      onCount={onCount}
      onRest={onRest}
      sheet={newSheet('trix')}
      total={13}
      values={values}
    />,
  );

test.each([
  ['minus', null, 0],
  ['minus', 0, 0],
  ['minus', 5, 4],
  ['plus', null, 1],
  ['plus', 5, 6],
  ['plus', 13, undefined],
])('pressing %s at a count of %p sets it to %p (undefined: no change)', (button, value, next) => {
  count([value, null, null, null]);
  fireEvent.press(screen.getByTestId(`count-${button}-0`));
  expect(onCount.mock.calls).toEqual(next === undefined ? [] : [[0, next]]);
});

// Both presses bring seat 1 to 8, and 5 + 8 = 13 leaves nothing over. The editor then reports that
// seat through onRest as well, and just once.
test.each([
  ['plus', [5, 7, null, null]],
  ['minus', [5, 9, null, null]],
])('pressing %s until nothing is left also settles the missing counts', (button, values) => {
  count(values);
  fireEvent.press(screen.getByTestId(`count-${button}-1`));
  expect(onRest.mock.calls).toEqual([[1]]);
});

// What is left is 13 minus the counts, so 9 and 6 give −2. In the third case seat 3 is still
// offered the rest, because its count was worked out automatically.
test.each([
  [[4, 4, 3, 2], 3, '0 left', INK.mint, []],
  [[4, null, 3, null], null, '6 left', INK.gold, [1, 3]],
  [[4, 4, 3, 1], 3, '1 left', INK.gold, [3]],
  [[9, 6, null, null], null, '\u22122 left', INK.coralSoft, []],
])(
  'the counts %p (worked out automatically: seat %p) show "%s"',
  (values, auto, left, color, takers) => {
    count(values, auto);
    const line = screen.getByTestId('counts-left');
    // The text may hold invisible marks of writing direction, which would make the comparison
    // fail.
    expect(String(line.props.children).replace(/[\u2066-\u2069]/g, '')).toBe(left);
    expect(line).toHaveStyle({ color });
    const offered = [0, 1, 2, 3].filter((seat) => screen.queryByTestId(`count-rest-${seat}`));
    expect(offered).toEqual(takers);
  },
);

type GridTree = { children: { children: unknown[] }[] };

test('the tiles in the last row of a grid are as wide as in the other rows', () => {
  const items = Array.from({ length: 14 }, (_, index) => ({
    key: String(index),
    label: String(index),
    onPress: () => undefined,
  }));
  const { children: rows } = render(<Grid columns={5} items={items} />).toJSON() as GridTree;
  // Fourteen tiles fill two rows and four places of a third, so the last row needs a fifth child
  // as a filler.
  expect(rows.map(({ children }) => children.length)).toEqual([5, 5, 5]);
});
