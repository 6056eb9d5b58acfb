/*
 * Runs `AwakeScreen` against a fake device whose `held` counter rises with each hold and falls
 * with each release, so a doubled or forgotten request shows in the number. Time is fake, and the
 * async advances also let the queued requests finish before a test looks at the counter.
 */
import { AwakeScreen } from './awake-screen';

const MINUTE = 60_000;

/** A device that counts how many requests keep its screen on at the moment. */
function setup() {
  const device = { held: 0, refuses: false, slow: 0 };
  const screen = new AwakeScreen({
    hold: async () => {
      if (device.refuses) throw new TypeError('wakeLock');
      await new Promise((done) => setTimeout(done, device.slow));
      device.held += 1;
    },
    release: async () => void (device.held -= 1),
  });
  return { device, screen };
}

beforeEach(() => jest.useFakeTimers());

test('the screen stays on until ten minutes after the last touch, and again from the next one', async () => {
  const { device, screen } = setup();
  // Each touch restarts the ten minutes: after 9 + 9 minutes the screen is still held once, the
  // gap of 11 lets it go, and the next touch holds it again.
  for (const pause of [9, 9, 11, 9]) {
    screen.stayOn();
    await jest.advanceTimersByTimeAsync(pause * MINUTE);
    expect(device.held).toBe(pause < 10 ? 1 : 0);
  }
  screen.letGo();
  await jest.advanceTimersByTimeAsync(0);
  expect(device.held).toBe(0);
});

test('the screen may go dark if the user leaves before the device has answered', async () => {
  const { device, screen } = setup();
  device.slow = 500;
  // Requests have to run one after the other. If `letGo` looked while the first hold was pending,
  // it would find nothing held and skip the release, and the screen would stay on.
  screen.stayOn();
  screen.letGo();
  screen.stayOn();
  screen.letGo();
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(device.held).toBe(0);
});

test('a device that refuses is asked again at the next touch', async () => {
  const { device, screen } = setup();
  device.refuses = true;
  screen.stayOn();
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(device.held).toBe(0);
  device.refuses = false;
  screen.stayOn();
  await jest.advanceTimersByTimeAsync(MINUTE);
  expect(device.held).toBe(1);
});
