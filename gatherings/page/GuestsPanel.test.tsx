/*
 * Checks that a new reply leaves the other rows alone: with `GuestFace` mocked, each draw of a
 * guest's row adds one recorded call, so the calls added between two renders count the rows drawn
 * again.
 */
import { render, screen } from '@testing-library/react-native';

import { NEW_PAGE } from '@/gatherings/hub/hub';
import { GuestFace } from '@/gatherings/kit/GuestFace';
import { evening, guest, host } from '@/gatherings/test-gatherings';

import { GuestsPanel } from './GuestsPanel';
import { pageView } from './page-view';

// The rest of the module stays real, because the panel also takes `guestRings` and `HostFace` from
// it.
jest.mock('@/gatherings/kit/GuestFace', () => ({
  ...jest.requireActual('@/gatherings/kit/GuestFace'),
  GuestFace: jest.fn(() => null),
}));

test('a new reply draws only its own row, however many there are', async () => {
  const replies = Array.from({ length: 50 }, (_, place) => guest(place + 2, { avatarId: 3 }));
  const panel = (guests: typeof replies) => {
    // A deep copy gives each guest a new identity, as a fresh reading would, so rows that compared
    // guest objects would all be drawn again.
    const event = structuredClone(evening({ guests }));
    const entry = { code: event.code, event, isHost: false, unavailable: false };
    const view = pageView(entry, NEW_PAGE, 0);
    return <GuestsPanel busy={false} lang="en" onCloseReplies={() => {}} view={view} />;
  };
  const { rerender } = await render(panel([host, ...replies]));
  // This same array grows with later calls, so its length is stored before the rerender.
  const drawn = jest.mocked(GuestFace).mock.calls;
  const before = drawn.length;
  await rerender(panel([host, ...replies, guest(2000, { name: 'Salma' })]));
  expect(screen.getByText(/Salma/)).toBeOnTheScreen();
  expect(drawn.length - before).toBe(1);
});
