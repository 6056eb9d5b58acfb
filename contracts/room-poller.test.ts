/*
 * Drives the poller by hand, without real time or requests. The helper holds at most one waiting
 * timer and the answer function of the latest read. A test settles that read, looks at the delay
 * the poller has then set, and fires the timer to begin the next read. The counter of reads shows
 * whether a call has really sent a request.
 */
import { nextPollDelay, RoomPoller } from './room-poller';

/** A poller whose reads and timers happen when the test says so. */
function setUp(visible = true) {
  let timer: { run: () => void; delay: number } | null = null;
  let answer: ((outcome: string) => void) | null = null;
  let reads = 0;
  const read = () => {
    reads += 1;
    return new Promise<string>((resolve, reject) => {
      // "lost" rejects the promise, which the poller turns into an "error" outcome, so both count
      // as one failure.
      answer = (outcome) => (outcome === 'lost' ? reject(new Error()) : resolve(outcome));
    });
  };
  const timers = {
    set: (run: () => void, delay: number) => (timer = { run, delay }),
    clear: () => (timer = null),
  };
  return {
    poller: new RoomPoller(read, timers, visible),
    reads: () => reads,
    delay: () => timer?.delay ?? null,
    async answers(outcome: string) {
      answer?.(outcome);
      // Lets the waiting promise callbacks finish first, so that the poller has set its next timer
      // before the test looks.
      await new Promise(setImmediate);
    },
    fires() {
      // Emptied before the callback runs, so that no delay is reported while the new read is under
      // way.
      const due = timer;
      timer = null;
      due?.run();
    },
  };
}

test('the room is read less often while requests fail, and at the usual pace after a success', async () => {
  expect(nextPollDelay(50, true)).toBe(60_000);
  const room = setUp();
  room.poller.start();
  const delays = [];
  for (const outcome of ['ok', 'lost', 'error', 'lost', 'lost', 'lost', 'ok']) {
    await room.answers(outcome);
    delays.push(room.delay());
    room.fires();
  }
  // Failures double the delay: 5,000 × 2 is 10,000, then 20,000 and 40,000; the fourth would give
  // 80,000 and is cut to 60,000.
  expect(delays).toEqual([5_000, 10_000, 20_000, 40_000, 60_000, 60_000, 5_000]);
  expect(room.poller.failureCount).toBe(0);
});

test('only a room on the screen is read', async () => {
  const room = setUp(false);
  room.poller.start();
  room.poller.poke();
  expect(room.reads()).toBe(0);
  room.poller.setVisible(true);
  expect(room.reads()).toBe(1);
  // The read under way is not aborted; its answer still arrives, but a hidden room gets no new
  // timer.
  room.poller.setVisible(false);
  await room.answers('ok');
  expect(room.delay()).toBeNull();
});

test('a room is never read twice at the same time', async () => {
  const room = setUp();
  room.poller.start();
  room.poller.poke();
  room.poller.setVisible(false);
  room.poller.setVisible(true);
  expect(room.reads()).toBe(1);
  // "Running" means that a timer is waiting, so it is false during a read.
  expect(room.poller.running).toBe(false);

  await room.answers('ok');
  expect(room.poller.running).toBe(true);
  // Poking clears the waiting timer before it reads, hence a second read and no delay.
  room.poller.poke();
  expect([room.reads(), room.delay()]).toEqual([2, null]);
});

test('a room that is closed to the guest is never read again', async () => {
  const room = setUp();
  room.poller.start();
  // The stop is final: start, poke and both changes of visibility return early afterwards.
  await room.answers('stop');
  room.poller.start();
  room.poller.poke();
  room.poller.setVisible(false);
  room.poller.setVisible(true);
  expect([room.reads(), room.delay(), room.poller.running]).toEqual([1, null, false]);
});
