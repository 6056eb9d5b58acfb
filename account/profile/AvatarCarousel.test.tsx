/*
 * Renders the carousel in a small form that owns the chosen index, so that a press travels through
 * `onChange` into state and back as `value`. Each test must send a layout event first: while the
 * row's width is 0, its cells are empty views without the radio role, and nothing is scrolled.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { ScrollView } from 'react-native';

import { AVATAR_COUNT } from '@/contracts/avatars';

import { AvatarCarousel } from './AvatarCarousel';

const onChange = jest.fn();

function Form({ name }: { name: string }) {
  const [value, setValue] = useState(20);
  return (
    <AvatarCarousel
      label="Face"
      name={name}
      onChange={(index) => {
        onChange(index, name);
        setValue(index);
      }}
      ring="#FFFFFF"
      rtl={false}
      savedAt={0}
      savedLabel=""
      subtitle=""
      value={value}
    />
  );
}

test('all faces can be chosen, and only those that change are drawn again', () => {
  render(<Form name="" />);
  const layout = { width: 328, height: 136 };
  fireEvent(screen.UNSAFE_getByType(ScrollView), 'layout', { nativeEvent: { layout } });
  const faces = () => screen.getAllByRole('radio');
  expect(faces()).toHaveLength(AVATAR_COUNT);
  expect(faces()[20]).toBeChecked();
  // A face that is skipped by `memo` keeps the very same props object, so comparing by identity
  // shows which were drawn again. Here 20 loses its ring and 30 gains it.
  const drawn = () => faces().map(({ props }) => props);
  const first = drawn();
  screen.rerender(<Form name="Rana" />);
  fireEvent.press(faces()[30]!);
  expect(onChange.mock.calls).toEqual([[30, 'Rana']]);
  expect(faces()[30]).toBeChecked();
  const changed = drawn().flatMap((props, index) => (props === first[index] ? [] : [index]));
  expect(changed).toEqual([20, 30]);
  fireEvent.press(faces()[30]!);
  expect(onChange).toHaveBeenCalledTimes(1);
});

test('once there is room at its end, the row scrolls to the chosen face again, unless a finger moves it', () => {
  render(<Form name="" />);
  const row = screen.UNSAFE_getByType(ScrollView);
  const layout = { width: 328, height: 136 };
  fireEvent(row, 'layout', { nativeEvent: { layout } });
  const { scrollTo } = row.instance;
  // The layout has already scrolled the row to face 20, and that call must not be counted.
  scrollTo.mockClear();
  fireEvent(row, 'contentSizeChange');
  expect(scrollTo.mock.calls).toEqual([[{ x: 20 * 136, animated: false }]]);
  fireEvent(row, 'scrollBeginDrag');
  fireEvent(row, 'contentSizeChange');
  expect(scrollTo).toHaveBeenCalledTimes(1);
});
