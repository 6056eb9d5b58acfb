/*
 * These tests drive a `RoomVisit` with a mock client and simulated time, then check its snapshot
 * and how often the client was called. Each test builds its own visit with `enter()`, queues
 * one-time answers or failures, makes the room visible and lets time pass. When the queued answers
 * run out, a reading gets an empty room and sending succeeds, unless the test has set another
 * lasting answer.
 */
import { InvitationError } from '@/account/invitation-error';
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
/**
 * Every event has the user as its sender and the phrase `brb`, so it can count as the user's own
 * message in `sendMissing`. The extra 0 gives an empty room the cursor 0 instead of `-Infinity`.
 */
const view = (...events: number[]) =>
  ({
    meGuestId: id,
    members: [],
    events: events.map(said),
    cursor: Math.max(...events, 0),
  }) as unknown as OnlineRoomView;
const refusal = (status: number, code?: 'not_found') => new InvitationError('http', status, code);

// The simulated clock also drives `Date.now()`, on which the limits for resting and stale messages
// depend.
beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

function enter() {
  const client = {
    room: jest.fn(async (_code: string, _after: number, _zone: string) => view()),
    roomSay: jest.fn(async () => undefined),
  };
  const onGone = jest.fn();
  const room = new RoomVisit('ABCD2345', 'Asia/Amman', async () => client, onGone);
  // The async variant also runs promise callbacks, so `pass(0)` is enough to finish a reading that
  // has begun.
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
  // Events 4 to 34 join the three known ones, which makes 34. Only the last 30 stay, 5 to 34.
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

describe('what is said without a connection', () => {
  const hello = { kind: 'phrase', value: 'brb' } as const;
  const lost = new InvitationError('network');

  test('the others hear it once there is a connection again, and only once', async () => {
    const { room, client, pass } = enter();
    // Event 1 has the same content as `hello`, but it was known before the sending (`after` is 1),
    // so it does not count as its arrival.
    client.room.mockResolvedValueOnce(view(1));
    room.setVisible(true);
    await pass(0);
    client.roomSay.mockRejectedValueOnce(lost).mockRejectedValueOnce(lost);
    // The second tap comes while the first message is still being sent.
    await Promise.all([room.say(hello), room.say(hello)]);
    // This tap sends nothing, because the failed message is already waiting in `unsent`.
    await room.say(hello);
    expect(client.roomSay).toHaveBeenCalledTimes(2);
    await pass(60_000);
    expect(client.roomSay).toHaveBeenCalledTimes(3);
  });

  test('it is not repeated if only the answer was lost', async () => {
    const { room, client, pass } = enter();
    room.setVisible(true);
    await pass(0);
    // The room was read before the service received the message, but answers after it.
    let answer = (_: OnlineRoomView) => {};
    client.room.mockReturnValueOnce(new Promise((resolve) => (answer = resolve)));
    await pass(5000);
    client.roomSay.mockRejectedValueOnce(lost);
    await room.say(hello);
    // This reading began before the message was unsent, so its empty answer proves nothing and the
    // message waits. The next answer has event 1, which is later than `after` (0), and settles it.
    answer(view());
    client.room.mockResolvedValueOnce(view(1));
    await pass(60_000);
    expect(client.roomSay).toHaveBeenCalledTimes(1);
  });

  test('it is dropped once it no longer fits', async () => {
    const { room, client, pass } = enter();
    room.setVisible(true);
    await pass(0);
    client.roomSay.mockRejectedValueOnce(lost);
    await room.say(hello);
    room.setVisible(false);
    // Ten minutes exceed `STALE_MS`, which is three, so the next reading drops the message instead
    // of sending it.
    await pass(10 * 60_000);
    room.setVisible(true);
    await pass(60_000);
    expect(client.roomSay).toHaveBeenCalledTimes(1);
  });
});

test('new guests appear only after the user has stopped tapping', async () => {
  const { room, client, pass } = enter();
  const withMembers = (...members: string[]) => ({ ...view(), members }) as never;
  client.room.mockResolvedValueOnce(withMembers('Lina'));
  client.room.mockResolvedValue(withMembers('Lina', 'Omar'));
  room.setVisible(true);
  await pass(0);
  expect(room.snapshot().members).toEqual(['Lina']);
  // Taps 800 ms apart never leave the full second of `REST_MS`. The last one is at 6400 ms, so the
  // new list appears at 7400 ms.
  for (let tap = 0; tap < 8; tap += 1) {
    await pass(800);
    room.noteTouch();
  }
  expect(room.snapshot().view!.members).toHaveLength(2);
  expect(room.snapshot().members).toEqual(['Lina']);
  await pass(1000);
  expect(room.snapshot().members).toEqual(['Lina', 'Omar']);
});

test('what is said before the room has answered is sent with its first answer', async () => {
  const { room, client, pass } = enter();
  // The first answer already holds the same phrase from an earlier visit. A message that was never
  // sent has an infinite `after`, so no event can pass for it.
  client.room.mockResolvedValueOnce(view(1));
  room.setVisible(true);
  await room.say({ kind: 'phrase', value: 'brb' });
  expect(client.roomSay).not.toHaveBeenCalled();
  await pass(0);
  expect(client.roomSay).toHaveBeenCalledTimes(1);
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
  // The reading has already begun and still reaches the client, but its answer is discarded, so
  // `view` stays null.
  room.leave();
  await pass(60_000);
  expect(client.room).toHaveBeenCalledTimes(1);
  expect(room.snapshot().view).toBeNull();
});
