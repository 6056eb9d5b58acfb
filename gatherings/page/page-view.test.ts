/*
 * Checks what `pageView` derives for a guest who is on the list: the tab, the place of the most
 * prominent button and whether a guest can still accept. The time is passed in as a number, so no
 * clock has to be faked.
 */
import { MOST_GUESTS } from '@/contracts/guest';
import { NEW_PAGE } from '@/gatherings/hub/hub';
import { entryOf, guest, host, HOUR, table } from '@/gatherings/test-gatherings';

import { type OpenEntry, pageView } from './page-view';

const me = guest(2);
/**
 * `change` comes last, so a case can replace the guests or take away the user's own reply.
 */
const invited = (change: Parameters<typeof entryOf>[0] = {}) =>
  entryOf({ guests: [host, me], myGuestId: me.id, ...change }) as OpenEntry;
const start = Date.parse(invited().event.startsAt);

test('when the evening begins, the page turns to the games, unless the user has chosen a tab', () => {
  expect(pageView(invited(), NEW_PAGE, start - 1).slot).toBe('guests');
  expect(pageView(invited(), NEW_PAGE, start).slot).toBe('night');
  const page = { ...NEW_PAGE, chosen: { slot: 'food' } } as const;
  expect(pageView(invited(), page, start).slot).toBe('food');
});

// The room must be open to lead, and a held chair goes before it, even at the same moment.
test('the most prominent button is in the card, the online room or the reply', () => {
  const online = invited({ placeKind: 'online' });

  const held = table();
  expect(pageView(online, NEW_PAGE, start - HOUR).lead).toBe('reply');
  expect(pageView(online, NEW_PAGE, start).lead).toBe('room');
  expect(pageView(online, { ...NEW_PAGE, held }, start).lead).toBe('card');
});

test.each<[string, Parameters<typeof entryOf>[0], boolean]>([
  ['while replies are open', {}, true],
  ['once the host has closed them', { rsvpClosed: true }, false],
  ['once the gathering is closed', { closed: true }, false],
  ['while the guest list is full', { guests: Array(MOST_GUESTS).fill(host) }, false],
])('whether somebody who has not replied can still come: %s', (_when, change, canAccept) => {
  // Without an own reply, since a full list shuts out only those who are not on it.
  const entry = invited({ myGuestId: null, ...change });
  expect(pageView(entry, NEW_PAGE, start).canAccept).toBe(canAccept);
});
