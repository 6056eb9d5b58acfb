/*
 * Tests the tab through what a user sees and presses: the numbers on the first page, the actions
 * offered without a level, the ways back, the reopening on the settings, the badge detail and the
 * opt-out. The pages are rendered with hand-made progression data, so nothing is loaded. The
 * phone's back key is a mock, and a test "presses" it by calling the listener that was registered
 * last.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { useEffect } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { DEFAULT_PROFILE } from '@/account/profile/device-profile';
import type { ProgressionBoard } from '@/contracts/progression';
import { Text } from '@/packages/ui/text-views';
import { onBackKey } from '@/platform/back-key';
import type { ProgressionView } from '@/progression/level-keeper';
import { profileOf } from '@/progression/test-profile';

import { MePages } from './MeScreen';

// Each call returns an empty function because effects use the result as their cleanup. The
// listeners themselves stay readable in `mock.lastCall`.
jest.mock('@/platform/back-key', () => ({ onBackKey: jest.fn(() => () => undefined) }));

/**
 * The XP values fit together: 175 - 120 leaves the 55 that the caption test expects.
 */
const profile = profileOf({
  totalXp: 1_520,
  level: 4,
  levelXp: 120,
  nextLevelXp: 175,
  streak: { weeks: 2, longest: 2, multiplier: 1.25 },
  counts: { hosted: 1, attended: 3, games: 1_200 },
});
const friend = { id: '1', name: 'Sami', avatarId: 3, xp: 90, level: 7, self: false };
/**
 * With 90 XP against 40, the friend comes first and the player second. The player's empty name
 * makes the board fall back to a made-up one, "Easygoing guest (you)".
 */
const board: ProgressionBoard = {
  weekStartsAt: new Date(0).toISOString(),
  weekEndsAt: new Date(0).toISOString(),
  optedOut: false,
  entries: [friend, { ...friend, id: '2', name: '', xp: 40, level: 4, self: true }],
};

const ready: ProgressionView = {
  state: 'ready',
  profile,
  board,
  saving: false,
  retry: jest.fn(),
  setOptOut: jest.fn(),
};
/**
 * Takes away only the profile. The board stays, so the tests show that the profile alone decides
 * whether the level pages appear.
 */
const without = (state: ProgressionView['state']) => ({ ...ready, state, profile: null });

const onScrollTop = jest.fn();
const onSignIn = jest.fn();

/**
 * With initial metrics the provider renders its children at once; otherwise it would wait for a
 * native measurement that doesn't come in a test.
 */
const phone = {
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

const pages = (data: ProgressionView) => (
  <SafeAreaProvider initialMetrics={phone}>
    <MePages
      data={data}
      lang="en"
      me={DEFAULT_PROFILE}
      onScrollTop={onScrollTop}
      onSignIn={onSignIn}
      settings={<Text>Sound</Text>}
    />
  </SafeAreaProvider>
);

/**
 * `getByRole` throws unless exactly one button matches, so each press also checks that the button
 * is there and unique.
 */
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));

test('a player sees the level, the way to the next and the week', () => {
  render(pages(ready));
  const bar = screen.getByRole('progressbar');
  expect(bar.props).toMatchObject({
    'aria-label': 'Level 4 XP: 120 of 175, 1,520 in total',
    'aria-valuenow': 120,
  });
  // The escapes stand for the non-breaking spaces within the title part; the separator keeps its
  // ordinary ones.
  screen.getByText('55 XP to level 5 · “Night\u00A0owl”\u00A0at\u00A0level\u00A05');
  for (const text of ['Streak: 2 weeks', '+40 XP', '2 of 2', '×1.25', 'in 1 day']) {
    screen.getByText(text);
  }
  screen.getByLabelText('1,200 Games');
});

test.each([
  ['signIn', 'Sign in', onSignIn],
  ['error', 'Retry', ready.retry],
] as const)('without a level: %s', (state, name, action) => {
  render(pages(without(state)));
  press(name);
  expect(action).toHaveBeenCalled();
  expect(screen.queryByText('My friends')).toBeNull();
});

test('each page leads back to the first, also with the back key of the phone', () => {
  render(pages(ready));
  for (const name of [/^All badges/, 'Unlock path', 'My friends']) {
    onScrollTop.mockClear();
    press(name);
    press('Back');
    press(name);
    act(() => expect(jest.mocked(onBackKey).mock.lastCall![0]()).toBe(true));
    // Opening, "Back", opening again and the back key each scroll once, which makes 4. The mock is
    // cleared at the start of each round so that the count doesn't add up over the three pages.
    expect(onScrollTop).toHaveBeenCalledTimes(4);
    screen.getByText('Me');
  }
});

test('an open page comes back once the level has loaded again', () => {
  render(pages(ready));
  press('My friends');
  // `rerender` keeps the component mounted, so the chosen page survives in its state while the
  // loading text replaces it.
  screen.rerender(pages(without('loading')));
  screen.getByText('Loading your progress…');
  screen.rerender(pages(ready));
  screen.getByText('Friends this week');
});

test('a user who leaves the tab from the settings comes back to the settings, but only once', () => {
  // Like the app around the tab, which adds its own listener for the back key.
  function Root() {
    // React runs the effects of children before those of their parent, so this listener is added
    // after any that the page adds in the same pass. The test still expects the page's own
    // listener to be the last one.
    useEffect(() => onBackKey(() => false), []);
    return pages(without('signIn'));
  }
  const open = () => render(<Root />);
  open();
  // More than one button has this name, the gear and the face among them; each leads to the
  // settings.
  fireEvent.press(screen.getAllByRole('button', { name: 'Settings' })[0]);
  screen.unmount();
  open();
  screen.getByText('Sound');
  act(() => expect(jest.mocked(onBackKey).mock.lastCall![0]()).toBe(true));
  screen.unmount();
  open();
  // The second visit ended on the first page, so the third doesn't open on the settings.
  expect(screen.queryByText('Sound')).toBeNull();
});

test('a tapped badge is explained until another family is chosen', () => {
  render(pages(ready));
  press(/^All badges/);
  screen.getByText('Host your first gathering with 3 or more people there.');
  press(/^Loyal guest/);
  screen.getByText('Attend 10 gatherings.');
  fireEvent.press(screen.getByRole('radio', { name: 'Seasons' }));
  expect(screen.queryByRole('button', { name: /^Loyal guest/ })).toBeNull();
  // Going back to 'All' must show the default badge again, not the one tapped before.
  fireEvent.press(screen.getByRole('radio', { name: 'All' }));
  screen.getByText('Host your first gathering with 3 or more people there.');
});

test('the player can hide from the friends board', () => {
  render(pages(ready));
  press('My friends');
  screen.getByLabelText('Sami · 90 XP · 1');
  screen.getByLabelText('Easygoing guest (you) · 40 XP · 2');
  fireEvent.press(screen.getByRole('switch', { name: 'Hide me from the board' }));
  expect(ready.setOptOut).toHaveBeenCalledWith(true);
});
