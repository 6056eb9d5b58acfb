import { InvitationError } from '@/account/gatherings/invitation-error';
import type { OnlineRoomView } from '@/contracts/online-room';
import { guest } from '@/gatherings/test-gatherings';

import { RoomVisit } from './room-visit';

const { id } = guest(2);
const said = (number: number) => ({
  id: number,
  guestId: id,
  kind: 'phrase',
  value: 'brb',
  at: '',
});
const view = (...events: number[]) =>
  ({
    meGuestId: id,
    members: [],
    events: events.map(said),
    cursor: Math.max(...events, 0),
  }) as unknown as OnlineRoomView;
const refusal = (status: number, code?: 'not_found') => new InvitationError('http', status, code);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function enter() {
  const client = {
    room: jest.fn(async (_code: string, _after: number, _zone: string) => view()),
    roomSay: jest.fn(async () => undefined),
  };
  const onGone = jest.fn();
  const room = new RoomVisit('ABCD2345', 'Asia/Amman', async () => client, onGone);
  const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);
  return { room, client, pass, onGone };
}

test('each message appears once, and only new ones are requested', async () => {
  const { room, client, pass } = enter();
  client.room.mockResolvedValueOnce(view(1, 2)).mockResolvedValueOnce(view(2, 3));
  room.setVisible(true);
  await pass(5000);
  expect(room.snapshot().feed.map((event) => event.id)).toEqual([1, 2, 3]);
  expect(client.room.mock.calls.map(([, after]) => after)).toEqual([0, 2]);
  client.room.mockResolvedValueOnce(view(...Array.from({ length: 31 }, (_, n) => n + 4)));
  await pass(5000);
  expect(room.snapshot().feed).toHaveLength(30);
});

test('the room is read again at once after the user has said something', async () => {
  const { room, client, pass } = enter();
  room.setVisible(true);
  await pass(0);
  await room.say({ kind: 'emoji', value: '🔥' });
  await pass(0);
  expect(client.room).toHaveBeenCalledTimes(2);
  client.roomSay.mockRejectedValueOnce(refusal(429));
  await room.say({ kind: 'emoji', value: '🔥' });
  expect(room.snapshot().problem).toBe('rateLimited');
});

test.each([
  [403, 'notInvited', 1],
  [404, 'roomError', 2],
])('a reading refused with %i is reported as "%s"', async (status, problem, readings) => {
  const { room, client, pass } = enter();
  client.room.mockRejectedValueOnce(refusal(status));
  room.setVisible(true);
  await pass(0);
  expect(room.snapshot().problem).toBe(problem);
  await pass(10_000);
  expect(client.room).toHaveBeenCalledTimes(readings);
});

test('a room reports that its gathering was deleted, and shows no other problem', async () => {
  const { room, client, pass, onGone } = enter();
  client.room.mockRejectedValue(refusal(404, 'not_found'));
  room.setVisible(true);
  await pass(10_000);
  expect(client.room).toHaveBeenCalledTimes(1);
  expect(onGone).toHaveBeenCalledTimes(1);
  expect(room.snapshot().problem).toBeNull();
});

test('the room is no longer read once the user has left', async () => {
  const { room, client, pass } = enter();
  room.setVisible(true);
  room.leave();
  await pass(60_000);
  expect(client.room).toHaveBeenCalledTimes(1);
  expect(room.snapshot().view).toBeNull();
});
