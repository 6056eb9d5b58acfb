/*
 * Checks when an online room is open, who may enter it, how a guest's presence follows from two
 * times, and which messages and members parse. The clock is passed in as a number built by `at`,
 * with all times on one UTC day, so the results do not depend on when or where the tests run.
 */
import {
  mayEnterRoom,
  nuvraRoomEvent,
  nuvraRoomMember,
  nuvraRoomSay,
  presenceOf,
  roomIsOpen,
  roomOpensAt,
} from './online-room';

const at = (time: string) => Date.parse(`2026-05-01T${time}Z`);

test('a room is open from some minutes before the start until the end', () => {
  const gathering = {
    closed: false,
    startsAt: '2026-05-01T20:00:00Z',
    endsAt: '2026-05-01T23:00:00Z',
    roomOpensMinutes: 15,
  };
  const open = (change: object, ...times: string[]) =>
    times.map((time) => roomIsOpen({ ...gathering, ...change }, at(time)));

  // The opening moment counts as open and the end does not: 15 minutes before 20:00 is 19:45:00.
  expect(open({}, '19:44:59.999', '19:45:00', '22:59:59.999', '23:00:00')).toEqual([
    false,
    true,
    true,
    false,
  ]);
  // Null falls back to the default lead, here 30 minutes.
  expect(open({ roomOpensMinutes: null }, '19:29:59', '19:30:00')).toEqual([false, true]);
  expect(open({ closed: true }, '21:00:00')).toEqual([false]);
  // An unreadable start becomes NaN, and every comparison with NaN is false, so the room stays
  // closed.
  expect(open({ startsAt: 'soon' }, '21:00:00')).toEqual([false]);
  expect(roomOpensAt(new Date(at('20:00:00'))).getTime()).toBe(at('19:30:00'));
});

test('a guest who has declined cannot enter the room, unless they are the host', () => {
  expect(mayEnterRoom({ isHost: false, status: 'maybe' })).toBe(true);
  expect(mayEnterRoom({ isHost: false, status: 'no' })).toBe(false);
  expect(mayEnterRoom({ isHost: true, status: 'no' })).toBe(true);
  expect(mayEnterRoom(undefined)).toBe(false);
});

// Both windows include their last moment: 19:59:40 is exactly 20 seconds ago, 19:50:00 exactly ten
// minutes. A time after `now` gives a negative age and so counts as recent.
test.each([
  ['19:59:40', null, 'here'],
  ['20:05:00', null, 'here'],
  ['19:59:39', null, 'onTheWay'],
  ['19:50:00', undefined, 'onTheWay'],
  ['19:49:59.999', null, 'notYet'],
  [null, '19:55:00', 'onTheWay'],
  [undefined, null, 'notYet'],
])(
  'at 20:00:00, a guest last seen at %s and on the way since %s is shown as "%s"',
  (seen, onTheWay, presence) => {
    const time = (text: string | null | undefined) => text && new Date(at(text));
    expect(presenceOf(time(seen) as Date, time(onTheWay) as Date, at('20:00:00'))).toBe(presence);
  },
);

// The emoji must match to the code unit, so the heart without its variation selector U+FE0F is
// refused.
test.each([
  [{ kind: 'phrase', value: 'brb' }, true],
  [{ kind: 'emoji', value: '\u2764\ufe0f' }, true],
  [{ kind: 'emoji', value: '\u2764' }, false],
  [{ kind: 'emoji', value: 'brb' }, false],
  [{ kind: 'text', value: 'brb' }, false],
])('the message %j is valid: %s', (said, valid) => {
  expect(nuvraRoomSay.safeParse(said).success).toBe(valid);
});

test('a phrase or a game that this version of the app does not know is accepted', () => {
  const guestId = '5f3c1e0a-0000-4000-8000-000000000001';
  const event = { id: 7, guestId, kind: 'phrase', at: '' };
  expect(nuvraRoomEvent.safeParse({ ...event, value: 'sing' }).success).toBe(true);
  const face = { name: 'Omar', avatarId: 3, color: 'mint', isHost: false, status: 'coming' };
  const member = { guestId, ...face, presence: 'here', timeZone: null };
  // The unknown game becomes undefined, which `toEqual` treats like a missing key.
  expect(nuvraRoomMember.parse({ ...member, game: 'karaoke' })).toEqual(member);
});
