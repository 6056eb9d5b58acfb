/*
 * Checks how `Avatar` turns either kind of number into a picture, and when it draws nothing.
 */
import { render, screen } from '@testing-library/react-native';

import { Avatar } from './Avatar';
import { avatars } from './pictures';

// Numbers out of range go to the nearest end: id 99 becomes index 98, then 41.
test.each([
  [{ id: 1 }, 0],
  [{ id: 42 }, 41],
  [{ id: 99 }, 41],
  [{ index: 0 }, 0],
  [{ index: 41 }, 41],
  [{ index: -1 }, 0],
])('a face given as %p is drawn with picture %p, counted from 0', (face, picture) => {
  render(<Avatar {...face} size={40} />);
  expect(screen.root.props.source).toBe(avatars[picture]);
});

test.each([{ id: null }, { id: undefined }, { index: null }])(
  'nothing is drawn for a face given as %p',
  (face) => {
    render(<Avatar {...face} size={40} />);
    expect(screen.toJSON()).toBeNull();
  },
);
