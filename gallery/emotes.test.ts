/*
 * Runs the sender against a hand-moved clock and a mocked delivery, so the pause is measured
 * without waiting. The cases cover refused ids, the lock during a delivery and the state after a
 * failed one.
 */
import { emoteSender } from './emotes';

function table() {
  const clock = { now: 1_000 };
  const deliver = jest.fn(async (_id: string): Promise<unknown> => undefined);
  return { clock, deliver, sender: emoteSender(deliver, () => clock.now) };
}

test('only emotes that the app knows are sent', async () => {
  const { deliver, sender } = table();
  for (const id of ['boo', '', 3, null]) expect(await sender.send(id)).toBe(false);
  expect(deliver).not.toHaveBeenCalled();
});

test('one emote is sent at a time, and the pause begins when it has been delivered', async () => {
  const { clock, deliver, sender } = table();
  let arrive = () => {};
  deliver.mockReturnValueOnce(new Promise<void>((resolve) => (arrive = resolve)));
  const first = sender.send('wave');
  expect(await sender.send('clap')).toBe(false);

  // These 5,000 ms pass during the delivery and do not count towards the pause. It starts at
  // 6,000, when the emote arrives, and ends at 9,000: at 8,999 one millisecond is left.
  clock.now += 5_000;
  arrive();
  expect(await first).toBe(true);
  clock.now += 2_999;
  expect([await sender.send('clap'), sender.remaining()]).toEqual([false, 1]);
  clock.now += 1;
  expect(await sender.send('clap')).toBe(true);
  expect(deliver.mock.calls).toEqual([['wave'], ['clap']]);
});

test('after a failed delivery, an emote can be sent again at once', async () => {
  const { deliver, sender } = table();
  deliver.mockRejectedValueOnce(new Error('offline'));
  await expect(sender.send('thanks')).rejects.toThrow('offline');
  // A rejected delivery leaves `nextAt` untouched, and `finally` releases the lock.
  expect(sender.remaining()).toBe(0);
  expect(await sender.send('thanks')).toBe(true);
});
