/*
 * Checks how the body of a refused request becomes a `RoomError`, and what the helpers then read
 * from it: the lost seat, the chairs on offer, and whether an action is settled. Most cases build
 * their error with `apiError`, as a real refusal would. Others pass look-alike values, which must
 * not count as refusals.
 */
import { problemText } from '@/rooms/screen/problem-text';
import { roomCopy } from '@/words/room';

import {
  apiError,
  chairsOf,
  departureOf,
  endsTable,
  isRefusal,
  RoomError,
  settlesPending,
} from './room-error';

const chair = { seat: 2, name: 'سمير', avatarId: 99 };

test.each([null, undefined, 'busy', {}, { error: '' }, { error: 5, reason: 5 }])(
  'a refusal without a code counts as "unavailable": %j',
  (body) => {
    expect(apiError(body)).toEqual(new RoomError('unavailable'));
  },
);

test.each([
  ['unauthorized', 'left', 'left'],
  ['unauthorized', 'removed', 'removed'],
  ['unauthorized', 'expired', null],
  ['unauthorized', undefined, null],
  ['host_only', 'left', null],
])(
  'how the player lost the seat, after "%s" with the reason "%s": %s',
  (error, reason, departure) => {
    expect(departureOf(apiError({ error, reason }))).toBe(departure);
    // The same words in a plain object give null, because `departureOf` accepts only a
    // `RoomError`.
    expect(departureOf({ message: error, reason })).toBeNull();
  },
);

test('a refusal after the start lists all chairs that can be taken, or none', () => {
  const offered = (chairs: unknown, error = 'already_started') =>
    chairsOf(apiError({ error, chairs }));
  // Unknown keys such as `secret` are stripped from a chair, and the same chair may appear twice.
  expect(offered([{ ...chair, secret: 1 }, chair])).toEqual([chair, chair]);
  // One unacceptable chair empties the whole list, although the two before it are fine.
  expect(offered([chair, chair, { ...chair, seat: 4 }])).toEqual([]);
  expect(offered([chair, null])).toEqual([]);
  // Five chairs exceed the maximum of four, so none is kept, not even the first four.
  expect(offered(Array(5).fill(chair))).toEqual([]);
  expect(offered({ 0: chair })).toEqual([]);
  expect(offered([chair], 'room_full')).toEqual([]);
  expect(chairsOf({ message: 'already_started', chairs: [chair] })).toEqual([]);
});

test('an action is settled only if the service has judged it', () => {
  expect(settlesPending(apiError({ error: 'not_your_turn' }))).toBe(true);
  // A friend took the last chair, which the host had offered to the computer.
  expect(settlesPending(apiError({ error: 'room_full' }))).toBe(true);
  expect(settlesPending(apiError({ error: 'not_found' }))).toBe(false);
  // An empty body becomes "unavailable", which says nothing about the action, so the phone may go
  // on repeating it.
  expect(settlesPending(apiError(null))).toBe(false);
  expect(settlesPending('stale_revision')).toBe(false);
});

test('a refusal that only newer apps know does not end the stay at the table', () => {
  // Plain objects inherit a property with this name. A lookup that did not check for own keys
  // would find a function here instead of missing the code.
  const error = apiError({ error: 'constructor' });
  expect(isRefusal(error)).toBe(true);
  expect(endsTable(error)).toBe(false);
  expect(problemText({ error, session: null }, 'en')).toBe(roomCopy.en.error);
});
