/*
 * Renders the parts of the kit and checks what a user would see: texts, widths, positions,
 * pictures and buttons. Where the result has no text or role, the tests look at the rendered
 * element's type and its flattened style instead, so they depend on which component draws a part.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet } from 'react-native';

import { icons } from '@/packages/ui/pictures';

import { BadgeEmblem } from './BadgeEmblem';
import { badgeIcon, emblemArt } from './emblem-art';
import { Face } from './Face';
import { PageBar, XpBar } from './kit';
import { Medallion } from './Medallion';

// The names cover leading spaces, a character made of two UTF-16 units, and a blank name. A size
// of 30 leaves 24 inside the ring, and 24 * 0.4 rounds to 10.
test.each([
  ['  ريما', 'ر'],
  ['🎲 Sami', '🎲'],
  ['   ', '؟'],
])('a face without an avatar shows for %p the letter %s', (name, letter) => {
  render(<Face name={name} size={30} />);
  expect(screen.getByText(letter)).toHaveStyle({ fontSize: 10 });
});

// Undefined means that no fill is drawn at all, not one of zero width. 1.7 is cut to 1.
test.each([
  [Number.NaN, undefined],
  [-1, undefined],
  [0.25, '25%'],
  [1.7, '100%'],
])('an XP fraction of %p fills %s of the bar', (fraction, width) => {
  render(<XpBar fraction={fraction} rtl={false} />);
  const fill = screen.UNSAFE_queryByType(LinearGradient);
  expect(fill ? StyleSheet.flatten(fill.props.style).width : undefined).toBe(width);
});

test('the level stands at the foot of the medallion, on the side where reading ends', () => {
  // The level is the last child of the medallion, so this helper breaks if anything is drawn after
  // it.
  const level = () => StyleSheet.flatten(screen.toJSON().children.at(-1).props.style);
  render(<Medallion level={12} name="Rima" rtl={false} size={100} />);
  expect(screen.root).toHaveStyle({ width: 124, height: 124 });
  expect(level()).toMatchObject({ right: 7, bottom: 5 });
  screen.rerender(<Medallion level={12} name="Rima" rtl size={100} />);
  expect(level()).toMatchObject({ left: 7, bottom: 5 });
});

const badge = {
  id: 'trix-master',
  family: 'games',
  tier: 'gold',
  icon: 'game-trix',
  earned: false,
  progress: 3,
  target: 10,
  needsData: null,
} as const;

// Each row changes the badge above, which stands at 3 of 10. The lock belongs to a progress of
// exactly 0; a progress of null means that nothing is counted, so neither lock nor count appears.
test.each([
  ['earned', { earned: true }, false, false],
  ['in progress', {}, true, false],
  ['locked', { progress: 0 }, false, true],
  ['not counted', { progress: null }, false, false],
  ['not counted for lack of data', { needsData: 'places' }, false, false],
])('a badge that is %s, with %j, shows its progress: %p, a lock: %p', (_, change, count, lock) => {
  render(<BadgeEmblem badge={{ ...badge, ...change }} size={80} />);
  const pictures = screen.UNSAFE_getAllByType(Image).map(({ props }) => props.source);
  // The order matters here: the emblem has to come first for the icon to lie on top of it.
  expect(pictures.slice(0, 2)).toEqual([emblemArt['games-gold'], icons['game-trix']]);
  expect(screen.queryByText('3/10') !== null).toBe(count);
  expect(pictures.includes(icons['ui-lock'])).toBe(lock);
});

test('an icon that this version of the app does not have becomes a trophy', () => {
  expect(badgeIcon('ui-hologram')).toBe(icons['ui-trophy']);
  // Plain objects inherit a property of this name, so a careless lookup would find something that
  // is not a picture.
  expect(badgeIcon('constructor')).toBe(icons['ui-trophy']);
  expect(badgeIcon('tpl-newyear')).not.toBe(icons['ui-trophy']);
});

test('a page bar has a back button only if there is a way back', () => {
  const onBack = jest.fn();
  render(<PageBar lang="de" onBack={onBack} title="Abzeichen" />);
  fireEvent.press(screen.getByRole('button', { name: 'Zurück' }));
  expect(onBack).toHaveBeenCalled();
  screen.rerender(<PageBar lang="de" title="Abzeichen" />);
  expect(screen.queryByRole('button')).toBeNull();
});
