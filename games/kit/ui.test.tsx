/*
 * Renders the shared game components and checks what a player or a screen reader meets: alignment,
 * roles, states and reported taps. Colours and sizes are left out, except where they carry a state
 * or a seat.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';

import { avatars } from '@/packages/ui/pictures';

import { PlayerFace } from './GameIdentity';
import { GameButton, GameChoices, GameInput, GameText } from './ui';

// Alignment follows `rtl` alone, while the direction also follows the first letter. In the last
// row the children are an array, not a string, so their letters are not looked at and the text
// stays left to right.
test.each([
  ['سهرة', {}, 'left', 'rtl'],
  ['سهرة', { rtl: true }, 'right', 'rtl'],
  ['Rima', { rtl: true }, 'right', 'rtl'],
  ['سهرة', { center: true }, 'center', 'rtl'],
  ['Rima', {}, 'left', 'ltr'],
  [['سهرة', 3], {}, 'left', 'ltr'],
] as const)(
  '%p with %p is aligned %s and written %s',
  (children, props, textAlign, writingDirection) => {
    render(<GameText {...props}>{children}</GameText>);
    // The pattern matches any text, which is enough because only one is rendered.
    expect(screen.getByText(/./)).toHaveStyle({ textAlign, writingDirection });
  },
);

// `title` wins over `error`: the first text keeps the heading role, and only the second becomes an
// alert.
test('a title is a heading even when it tells an error', () => {
  render(
    <>
      <GameText error title>
        Title
      </GameText>
      <GameText error>Error</GameText>
    </>,
  );
  expect(screen.getByRole('heading')).toHaveTextContent('Title');
  expect(screen.getByRole('alert')).toHaveTextContent('Error');
});

test('choices mark the selected one and report every tap, unless they are disabled', () => {
  const onChange = jest.fn();
  const options = [
    { value: 5, label: 'Five' },
    { value: 10, label: 'Ten' },
  ];
  const props = { lang: 'en', onChange, options, value: 10 } as const;
  render(<GameChoices {...props} />);
  expect(screen.getByRole('button', { selected: true })).toHaveTextContent('Ten');
  fireEvent.press(screen.getByText('Five'));
  fireEvent.press(screen.getByText('Ten'));
  // The tap on “Ten” is reported although it is already chosen.
  expect(onChange.mock.calls).toEqual([[5], [10]]);

  screen.rerender(<GameChoices {...props} disabled />);
  fireEvent.press(screen.getByText('Five'));
  // Still the two calls from before: the tap on the disabled choice added none.
  expect(onChange).toHaveBeenCalledTimes(2);
  expect(screen.getAllByRole('button', { disabled: true })).toHaveLength(2);
});

test('a disabled button is pale and ignores taps', () => {
  const onPress = jest.fn();
  render(
    <GameButton disabled onPress={onPress}>
      Start
    </GameButton>,
  );
  const button = screen.getByRole('button', { name: 'Start', disabled: true });
  fireEvent.press(button);
  expect(onPress).not.toHaveBeenCalled();
  expect(button).toHaveStyle({ opacity: 0.4 });
});

// The second render also switches to numbers, so both optional settings are seen to replace their
// defaults.
test('a field takes up to 24 characters, unless the screen sets another limit', () => {
  // A function, so that the field is looked up anew after the second render.
  const field = () => screen.getByLabelText('Name');
  const props = { label: 'Name', onChangeText: jest.fn(), value: '' };
  render(<GameInput {...props} />);
  expect(field().props).toMatchObject({ maxLength: 24, keyboardType: 'default' });
  screen.rerender(<GameInput {...props} maxLength={3} numeric />);
  expect(field().props).toMatchObject({ maxLength: 3, keyboardType: 'numeric' });
  fireEvent.changeText(field(), '12');
  expect(props.onChangeText).toHaveBeenCalledWith('12');
});

// The index counts from 0, so 9 is the tenth picture.
test('a player after the eighth gets the face and the ring of their seat', () => {
  render(<PlayerFace index={9} />);
  expect(screen.root.props.source).toEqual(avatars[9]);
  expect(screen.root).toHaveStyle({ borderColor: '#3DE0B0' });
});
