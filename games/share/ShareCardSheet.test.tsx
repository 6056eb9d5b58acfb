/*
 * Tests the share sheet together with the real posters; only the making of the picture and the
 * safe area are replaced. A test opens the sheet, reports the images as loaded, and then presses
 * the share button, which stays disabled until that second step. The outcome of a share is set for
 * one call at a time, just before the press.
 */
import { act, fireEvent, render, screen } from '@testing-library/react-native';
import { Image } from 'react-native';

import { invitationShareData } from '@/contracts/share-data';
import { Modal } from '@/packages/ui/Modal';

import { exportShareImage } from './export-image';
import type { ShareData } from './share-data';
import { ShareCardSheet } from './ShareCardSheet';

// The real `SafeAreaProvider` draws nothing until the window has been measured.
jest.mock('react-native-safe-area-context', () => {
  // Jest moves this mock above the imports, so the factory has to load what it needs itself.
  const { View } = jest.requireActual('react-native');
  return { SafeAreaProvider: View, SafeAreaView: View };
});
jest.mock('./export-image', () => ({
  exportShareImage: jest.fn(),
  // Resolves at once, so a poster counts as ready as soon as its last image has loaded.
  prepareShareImage: async () => undefined,
}));
const exported = jest.mocked(exportShareImage);

const memory: ShareData = {
  kind: 'memory',
  name: 'Friday',
  startsAt: '2026-03-05T17:30:00.000Z',
  faces: [{ name: 'Dana', avatarId: 3 }],
  star: null,
  games: 2,
};

const button = (name: string) => screen.getByRole('button', { name });
const share = () => button('Share image');
/**
 * Stands in for the phone's image loading. The async act also lets the sheet's preparation finish,
 * which runs after the last image and enables the share button.
 */
const load = () =>
  act(async () => screen.UNSAFE_getAllByType(Image).forEach((image) => fireEvent(image, 'load')));

/**
 * Amman is three hours ahead of UTC, so 17:30 in the data becomes 20:30 on the invitation.
 */
const time = { startsAt: memory.startsAt, timezone: 'Asia/Amman', code: 'ABCD2345' };
const gathering = { name: 'Trix', template: 'cards', city: 'Online', placeKind: 'online' } as const;
const invitation = invitationShareData({ ...gathering, ...time }, 'https://lumora.test');

/**
 * Here `back` asks the modal itself to close, as the back button of a phone does. It works even
 * while the buttons are disabled, so it tests the sheet's own check.
 */
function open(data = memory) {
  const onClose = jest.fn();
  render(<ShareCardSheet data={data} lang="en" onClose={onClose} visible />);
  return { onClose, back: () => fireEvent(screen.UNSAFE_getByType(Modal), 'requestClose') };
}

test('the memory of an evening whose games were not counted does not say that nobody played', () => {
  open();
  expect(screen.getByText('2 games tonight')).toBeOnTheScreen();
  // After a second render, `screen` refers to the new sheet only, so the text of the first one is
  // not found.
  open({ ...memory, games: 0 });
  expect(screen.queryByText(/tonight/)).toBeNull();
});

test('a poster can be shared only after all its images have loaded', async () => {
  open();
  expect(share()).toBeDisabled();
  expect(screen.getByLabelText('One moment…')).toBeVisible();
  await load();
  expect(share()).toBeEnabled();
  expect(screen.queryByLabelText('One moment…')).toBeNull();

  // Going to the other format and back mounts a new poster with a new view. The earlier view's
  // readiness does not count for it, so its images must load again.
  fireEvent.press(button('Square'));
  fireEvent.press(button('Story'));
  expect(share()).toBeDisabled();
  await load();
  expect(share()).toBeEnabled();

  // The window becomes higher or lower, but the poster keeps its width.
  const layout = { width: 320, height: 700 };
  // The poster is keyed by format and width. With both unchanged it is not mounted anew, and the
  // loaded images stay valid.
  fireEvent(screen.getByTestId('poster-place'), 'layout', { nativeEvent: { layout } });
  expect(share()).toBeEnabled();
});

test('the sheet cannot be closed or changed while the picture is being made', async () => {
  const { onClose, back } = open();
  await load();
  let fail = (_: Error) => {};
  // The promise stays open until `fail` is called, which holds the sheet in its busy state for the
  // checks below.
  exported.mockReturnValueOnce(new Promise((_, reject) => (fail = reject)));
  fireEvent.press(share());
  back();
  expect(onClose).not.toHaveBeenCalled();
  for (const name of ['Back', 'Story', 'Square']) expect(button(name)).toBeDisabled();

  await act(async () => fail(new Error('unavailable')));
  expect(await screen.findByRole('alert')).toHaveTextContent(
    'Could not prepare the image. Try again.',
  );
  exported.mockResolvedValueOnce(true);
  await act(async () => fireEvent.press(share()));
  expect(screen.getByText('Image ready.')).toBeTruthy();
  back();
  expect(onClose).toHaveBeenCalledTimes(1);
});

// The columns are the case, the data, whether the export reports that the picture was shared, and
// how often the sheet should close. Only an invitation that was really shared closes it.
test.each([
  ['a shared invitation', invitation, true, 1],
  ['an invitation that was only saved, or not sent after all', invitation, false, 0],
  ['the shared memory of an evening', memory, true, 0],
])(
  'the sheet gives way to the button that sends the link: %s',
  async (_what, data, sent, closed) => {
    const { onClose } = open(data);
    await load();
    exported.mockResolvedValueOnce(sent);
    await act(async () => fireEvent.press(share()));
    expect(onClose).toHaveBeenCalledTimes(closed);
    // Either the sheet closes or the message appears: one call to close means no message, and none
    // means one message.
    expect(screen.queryAllByText('Image ready.')).toHaveLength(1 - closed);
    // The mocked `onClose` does not hide the sheet, so the button can still be checked after it
    // was called.
    expect(share()).toBeEnabled();
  },
);

test('the invitation to an online gathering names the time zone', () => {
  open(invitation);
  expect(screen.getByText('Thu, Mar 5, 20:30 (Amman)')).toBeTruthy();
});

test('the word for "points" has the right form for the score', () => {
  // The winner comes first with 3 points, which takes the Arabic plural expected below. The word
  // appears once, as the other player's score is shown as a bare number.
  const players = [3, 1].map((score, seat) => ({
    id: `${seat}`,
    name: ['Rima', 'Sami'][seat],
    avatarId: seat + 1,
    score,
  }));
  const result = { kind: 'result', game: 'xo', players, tied: false } as unknown as ShareData;
  render(<ShareCardSheet data={result} lang="ar" onClose={jest.fn()} visible />);
  expect(screen.getByText('نقاط')).toBeTruthy();
});
