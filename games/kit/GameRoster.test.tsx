/*
 * Checks which faces the roster shows for names it is given at the start, and that a chosen face
 * outlasts a new game.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';

import { suggestAvatar } from '@/contracts/avatars';
import { avatars } from '@/packages/ui/pictures';

import { GameIdentity } from './GameIdentity';
import { GameRoster } from './GameRoster';

const names = ['خالد', 'رنا', 'زعتر', 'سامي'];
/**
 * A new `key` remounts the roster, while the `GameIdentity` around it stays mounted and keeps the
 * faces.
 */
const roster = (game: number) => (
  <GameIdentity avatar={17}>
    <GameRoster key={game} lang="ar" names={names} onChange={jest.fn()} />
  </GameIdentity>
);
const faceButtons = () => screen.getAllByRole('button', { name: /^الوجه/ });
const shownFaces = () =>
  faceButtons().map((button) => avatars.indexOf(button.findByType(Image).props.source));

test('names left from an earlier game get their suggested faces, and a chosen face stays', () => {
  // Suggested avatars count from 1, but the picture list counts from 0.
  const [, rana, , sami] = names.map((name) => suggestAvatar(name) - 1);
  render(roster(1));
  expect(shownFaces()).toEqual([17, rana, 2, sami]);

  fireEvent.press(faceButtons()[1]);
  // The labels count from 1 too, so face 31 is index 30 below.
  fireEvent.press(screen.getByRole('radio', { name: 'الوجه 31' }));
  screen.rerender(roster(2));
  expect(shownFaces()).toEqual([17, 30, 2, sami]);
});
