import { problemText } from '@/rooms/online-table/problem-text';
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
  'a refusal without a code: %j',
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
])('%s because of %s: the player has %s', (error, reason, departure) => {
  expect(departureOf(apiError({ error, reason }))).toBe(departure);
  expect(departureOf({ message: error, reason })).toBeNull();
});

test('a table that has started offers its chairs, all or none', () => {
  const offered = (chairs: unknown, error = 'already_started') =>
    chairsOf(apiError({ error, chairs }));
  expect(offered([{ ...chair, secret: 1 }, chair])).toEqual([chair, chair]);
  expect(offered([chair, chair, { ...chair, seat: 4 }])).toEqual([]);
  expect(offered([chair, null])).toEqual([]);
  expect(offered(Array(5).fill(chair))).toEqual([]);
  expect(offered({ 0: chair })).toEqual([]);
  expect(offered([chair], 'room_full')).toEqual([]);
  expect(chairsOf({ message: 'already_started', chairs: [chair] })).toEqual([]);
});

test('only a judged action is settled', () => {
  expect(settlesPending(apiError({ error: 'not_your_turn' }))).toBe(true);
  // A friend took the last chair, which the host had offered to the computer.
  expect(settlesPending(apiError({ error: 'room_full' }))).toBe(true);
  expect(settlesPending(apiError({ error: 'not_found' }))).toBe(false);
  expect(settlesPending(apiError(null))).toBe(false);
  expect(settlesPending('stale_revision')).toBe(false);
});

test('a newer service refuses for a reason that this app has never heard of', () => {
  const error = apiError({ error: 'constructor' });
  expect(isRefusal(error)).toBe(true);
  expect(endsTable(error)).toBe(false);
  expect(problemText({ error, session: null }, 'en')).toBe(roomCopy.en.error);
});
