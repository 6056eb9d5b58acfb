/*
 * Renders the store, and once the theme shop alone, and uses them as a player would, through
 * roles, labels and test ids. The test renderer computes no layout, so the tests report widths
 * themselves with "measured" before they look for what depends on them. Timers are fake, so the
 * ends of scrolling and of a trick come when a test moves the clock.
 */
import { act, fireEvent, render, screen, within } from '@testing-library/react-native';
import type { ReactElement } from 'react';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { DEFAULT_PROFILE } from '@/account/profile/device-profile';
import { packById } from '@/games/packs/packs';
import { TableThemeProvider } from '@/table/themes/ThemeProvider';

import { ThemeShop } from './preview/ThemeShop';
import { StoreScreen } from './StoreScreen';

beforeEach(() => void jest.useFakeTimers());
afterEach(() => void jest.useRealTimers());

/**
 * The test of the frames expects "Night blue" to be the player's own, which goes with this ring.
 */
const me = { ...DEFAULT_PROFILE, name: 'Sam', ring: '#4F7BFF' };
/**
 * The mocks are made once for the whole file and are not cleared here. Unless Jest's settings
 * clear them, a further test that starts a pack or a table would change the counts expected below.
 */
const onPlay = jest.fn();
const onOpenPack = jest.fn();
const onPlayTable = jest.fn();

/**
 * Stands in for the layout event that a real device sends. The height is 400 whatever the width.
 */
const measured = (id: string, width: number) =>
  fireEvent(screen.getByTestId(id), 'layout', { nativeEvent: { layout: { width, height: 400 } } });

/**
 * With these metrics given, the provider can draw its children at once and does not wait for a
 * device to measure the safe area.
 */
const phone = {
  frame: { x: 0, y: 0, width: 360, height: 800 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
async function open(view: ReactElement) {
  render(
    <SafeAreaProvider initialMetrics={phone}>
      <TableThemeProvider>{view}</TableThemeProvider>
    </SafeAreaProvider>,
  );
  // Waits until the stored choice of a set has been read.
  await act(async () => undefined);
}
const openStore = () =>
  open(
    <StoreScreen
      lang="en"
      me={me}
      onPlay={onPlay}
      onOpenPack={onOpenPack}
      onPlayTable={onPlayTable}
      level={7}
    />,
  );

/**
 * A string must be the button's whole name. Longer names, such as those with a rarity after the
 * set's name, need a pattern.
 */
const press = (name: string | RegExp) => fireEvent.press(screen.getByRole('button', { name }));
const section = (name: string) => fireEvent.press(screen.getByRole('radio', { name }));
/**
 * Returns null if no preview is open, where a "get" query would throw, so that tests can also
 * expect it to be closed.
 */
const preview = () => screen.queryByTestId('theme-shop-preview');

test('the gallery begins with the featured set, and the shelf below shows all sets', async () => {
  await openStore();
  expect(screen.getByLabelText('Sam · Level 7')).toBeTruthy();
  measured('store-gallery', 390);
  expect(
    within(screen.getByTestId('gallery-page-silver')).getByRole('button', {
      name: /^Silver Mirror · Featured set · Legendary.* · 1 of 24$/,
    }),
  ).toBeTruthy();
  // The shelf draws its cards after it has learned its width, so the grid has to be measured
  // first.
  expect(screen.queryByTestId('shop-card-classic')).toBeNull();
  measured('theme-shop-grid', 328);
  expect(screen.getAllByTestId(/^shop-card-/)).toHaveLength(24);
  expect(screen.getByTestId('shop-card-classic')).toBeSelected();
});

test('a player can preview a set, switch to another one and take it to a table', async () => {
  await openStore();
  section('Card backs');
  measured('store-backs', 328);
  press(/^Rooftop · Rare/);
  expect(within(preview()!).getByText('Fireworks over the roofs')).toBeTruthy();
  fireEvent.press(screen.getByTestId('preview-switch-neon'));
  expect(within(preview()!).getByText('Cards that light up the street.')).toBeTruthy();

  press('Back to the shop');
  expect(preview()).toBeNull();
  expect(screen.getByTestId('store-backs')).toBeTruthy();
  // Going back just closes the preview. It must not lead to a table.
  expect(onPlayTable).not.toHaveBeenCalled();

  press(/^Deep Dive · /);
  press('Play it on a full table');
  expect(preview()).toBeNull();
  expect(onPlayTable).toHaveBeenCalledTimes(1);
  // The set was taken from the shelf of card backs. The shelf of table sets must now show the same
  // choice.
  section('Table sets');
  measured('theme-shop-grid', 328);
  expect(screen.getByTestId('shop-card-deep')).toBeSelected();
});

test('without a way to a table, choosing a set keeps its preview open', async () => {
  // No onPlayTable is passed, so the button can choose the set but has nowhere to go.
  await open(<ThemeShop lang="en" />);
  measured('theme-shop-grid', 328);
  press(/^Rooftop/);
  expect(screen.queryByText('✓ Your table theme now')).toBeNull();
  press('Play it on a full table');
  expect(screen.getByText('✓ Your table theme now')).toBeTruthy();
});

test('the player sees which frame is their own', async () => {
  await openStore();
  section('Frames');
  measured('store-frames', 328);
  // The player's own frame has a label of its own, "Your frame", and is not among these five.
  expect(screen.getAllByLabelText(/ · Yours ✓$/)).toHaveLength(5);
  expect(screen.getByLabelText('Night blue · Your frame')).toBeTruthy();
});

test('a tap on a pack shows three of its warm-up questions before it is played', async () => {
  await openStore();
  section('Question packs');
  // Another pack is opened first. The exact list below then also proves that its questions are
  // gone once the second pack is open.
  press(packById('away')!.title.en);
  const wedding = packById('wedding')!;
  press(wedding.title.en);
  // The warm-up questions are those of level 1, and the first three in the pack's order are
  // expected.
  const light = wedding.questions.filter(({ level }) => level === 1).slice(0, 3);
  expect(screen.getAllByText(/^•/).map((line) => line.props.children)).toEqual(
    light.map(({ text }) => `•  ${text.en}`),
  );
  press('Play this pack');
  expect(onOpenPack).toHaveBeenCalledWith('wedding');
  expect(screen.queryByText('Play this pack')).toBeNull();
  // The free pack goes through onPlay, which gets no pack id, unlike onOpenPack above.
  press(/Play the free pack/);
  expect(onPlay).toHaveBeenCalledTimes(1);
});

describe('the preview of a table', () => {
  const stage = () => screen.getByTestId('compare-stage');
  // The value may be on the element in either of two forms, so both are tried.
  const shown = () => stage().props.accessibilityValue?.now ?? stage().props['aria-valuenow'];

  test('shows more or less of the set after a drag, a tap or an action of a screen reader', async () => {
    await openStore();
    measured('theme-shop-grid', 328);
    press(/^Rooftop/);
    measured('compare-frame', 400);
    expect(shown()).toBe(50);
    fireEvent(stage(), 'accessibilityAction', { nativeEvent: { actionName: 'increment' } });
    expect(shown()).toBe(60);
    // The toggle is hidden from screen readers, which have the stage's own actions, so the query
    // must ask for hidden elements.
    fireEvent.press(screen.getByTestId('compare-toggle', { includeHiddenElements: true }));
    expect(shown()).toBe(0);
    expect(screen.getByTestId('preview-before')).toBeSelected();
    fireEvent.scroll(screen.getByTestId('compare-scroll', { includeHiddenElements: true }), {
      nativeEvent: { contentOffset: { x: 280, y: 0 } },
    });
    act(() => void jest.advanceTimersByTime(500));
    // The frame was measured as 400 wide, and 280 / 400 is 70%. The new value is expected after
    // the scrolling has had time to settle.
    expect(shown()).toBe(70);
    fireEvent.press(screen.getByTestId('preview-switch-camp'));
    // Switching to another set starts again in the middle, not at the 70 just reached.
    expect(shown()).toBe(50);
    fireEvent.press(screen.getByTestId('preview-switch-classic'));
    // The classic set has no stage for comparing.
    expect(screen.queryByTestId('compare-stage')).toBeNull();
  });

  test('plays a trick, which starts anew at a second tap and ends by itself', async () => {
    await openStore();
    measured('theme-shop-grid', 328);
    press(/^Classic Green/);
    measured('compare-frame', 400);
    const demo = () => screen.queryByTestId('trick-demo', { includeHiddenElements: true });
    press(/^Try a trick/);
    act(() => void jest.advanceTimersByTime(3_000));
    press(/^Try a trick/);
    // This is 7,100 ms after the first tap but 4,100 ms after the second. A demo still timed from
    // the first tap would be over, as one run ends within 4,300 ms.
    act(() => void jest.advanceTimersByTime(4_100));
    expect(demo()).toBeTruthy();
    act(() => void jest.advanceTimersByTime(200));
    expect(demo()).toBeNull();
  });
});
