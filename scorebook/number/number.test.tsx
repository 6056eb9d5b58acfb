/*
 * Renders the score and the number pad, and checks their text, colours and callbacks. The pad is
 * tested both with a parent that ignores its reports and with one that stores them.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';

import { INK } from '@/games/kit/ink';

import { NumberPad } from './NumberPad';
import { Score } from './Score';

// A given colour wins over the one that follows from the sign, as the last row shows.
test.each([
  [{ value: 12, signed: true }, '\u2066+12\u2069', INK.mint],
  [{ value: -7, signed: true }, '\u2066\u22127\u2069', INK.coralSoft],
  [{ value: 0, signed: true }, '\u20660\u2069', INK.faint],
  [{ value: 12 }, '12', INK.cream],
  [{ value: -7 }, '\u2066\u22127\u2069', INK.cream],
  [{ value: -7, signed: true, color: INK.gold }, '\u2066\u22127\u2069', INK.gold],
])('%p is written %p', (score, text, color) => {
  render(<Score {...score} />);
  expect(screen.getByText(text)).toHaveStyle({ color, writingDirection: 'ltr' });
});

test('the pad reports its text after each key, and the number after "Done"', () => {
  const onText = jest.fn();
  const onDone = jest.fn();
  const pad = { label: 'Rima', lang: 'en', onDone, onText } as const;
  render(<NumberPad {...pad} text="-4" />);
  expect(screen.getByLabelText('Rima \u22124')).toBeTruthy();
  fireEvent.press(screen.getByRole('button', { name: '2' }));
  fireEvent.press(screen.getByRole('button', { name: 'Minus or plus' }));
  fireEvent.press(screen.getByRole('button', { name: 'Delete' }));
  // The parent never stores the reported text, so the sign and delete keys both start from "-4"
  // again. The digit replaces it, which gives "2".
  expect(onText.mock.calls).toEqual([['2'], ['4'], ['-']]);
  fireEvent.press(screen.getByRole('button', { name: 'Done' }));
  expect(onDone).toHaveBeenCalledWith(-4);

  screen.rerender(<NumberPad {...pad} text="12345" />);
  expect(screen.getByRole('button', { name: 'Done' })).toBeDisabled();
});

/**
 * Stores the text as a real parent does, so that each key builds on the one before.
 */
function Pad({ start }: { start: string }) {
  const [text, setText] = useState(start);
  return <NumberPad label="Rima" lang="en" onDone={jest.fn()} onText={setText} text={text} />;
}

// In '±54', the sign first turns 45 into -45. The 5 then replaces the number but keeps the typed
// sign, and the 4 is added: -5, then -54. After '⌫', the rest of the number stays, so 4 makes 44.
test.each([
  ['45', '54', '54'],
  ['45', '±', '\u221245'],
  ['45', '±54', '\u221254'],
  ['45', '54±', '\u221254'],
  ['-45', '54', '54'],
  ['-45', '±54', '\u221254'],
  ['45', '⌫4', '44'],
  ['5', '0', '0'],
])('where the pad shows %s, the keys %s lead to %s', (start, keys, shown) => {
  render(<Pad start={start} />);
  for (const key of keys) fireEvent.press(screen.getByText(key));
  expect(screen.getByTestId('number-pad-display')).toHaveTextContent(`\u2066${shown}\u2069`);
});
