import { expect, type Page, test } from '@playwright/test';

import { audioCopy } from '@/audio/copy';

import { openKit } from './kit';

/** Returns the volume of each piece of music that is playing, the newest last. */
const music = (page: Page): Promise<number[]> =>
  page.evaluate(() =>
    (window as unknown as { players: HTMLAudioElement[] }).players
      .filter((player) => !player.paused && player.loop)
      .map(({ volume }) => volume),
  );

const sum = (volumes: number[]) => volumes.reduce((total, volume) => total + volume, 0);

/**
 * Opens the page with the sounds and stops its clock: time then passes only where a test says so,
 * however busy the machine is.
 */
async function openSounds(page: Page): Promise<void> {
  await openKit(page, 'sound', 'ar');
  await page.getByRole('button', { name: 'trix', exact: true }).waitFor();
  await page.clock.pauseAt(Date.now() + 3_600_000);
}

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await page.addInitScript(() => {
    const players: HTMLAudioElement[] = [];
    const { Audio } = window;
    const remembered = function (source?: string) {
      const player = new Audio(source);
      players.push(player);
      return player;
    };
    Object.assign(window, { players, Audio: remembered });
  });
});

test('music waits for a touch, follows the table and repeats without a gap', async ({ page }) => {
  await openSounds(page);
  const scene = (name: string) => page.getByRole('button', { name, exact: true });
  await page.clock.runFor(5000);
  expect(await music(page)).toEqual([]);

  await scene('trix').click();
  await expect.poll(() => music(page)).toHaveLength(1);
  await page.clock.runFor(1300);
  expect(await music(page)).toEqual([0.5]);

  // The next piece begins shortly before this one ends, and their volumes always add up to the
  // same.
  await page.clock.runFor(66_000);
  let crossed = false;
  for (let second = 0; second < 12; second += 0.5) {
    await page.clock.runFor(500);
    const volumes = await music(page);
    expect(sum(volumes)).toBeCloseTo(0.5);
    crossed ||= volumes.length === 2;
  }
  expect(crossed).toBe(true);
  expect(await music(page)).toEqual([0.5]);

  await scene('menu').click();
  await page.clock.runFor(800);
  expect(await music(page)).toEqual([]);

  await scene('tarneeb').click();
  await expect.poll(() => music(page)).toHaveLength(1);
  await page.evaluate(() => {
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  expect(await music(page)).toEqual([]);
});

test('an iPhone plays effects at the right volume beside the music of other apps, and neither plays nor offers music of the app', async ({
  page,
}) => {
  await page.addInitScript(() => {
    // An iPhone cannot set the volume of an element, and stops the music of other apps unless the
    // page asks it to mix.
    Object.defineProperty(HTMLMediaElement.prototype, 'volume', { get: () => 1, set: () => {} });
    const audioSession = { type: 'auto' };
    Object.assign(navigator, { audioSession });
    const started: [loudness: number, session: string][] = [];
    const { start } = AudioBufferSourceNode.prototype;
    const { connect } = GainNode.prototype;
    let gain: GainNode;
    GainNode.prototype.connect = function (...to: unknown[]) {
      gain = this as GainNode;
      return Reflect.apply(connect, this, to);
    };
    AudioBufferSourceNode.prototype.start = function () {
      if (this.context.state === 'running') started.push([gain.gain.value, audioSession.type]);
      return start.call(this);
    };
    Object.assign(window, { started });
  });
  await openSounds(page);
  const started = () => page.evaluate(() => (window as unknown as { started: unknown[] }).started);
  await page.getByRole('button', { name: 'trix', exact: true }).click();
  for (const name of ['deal', 'win']) {
    // Tries again while the sound is still loading or the mixer still waking up.
    await expect(async () => {
      const before = (await started()).length;
      await page.getByRole('button', { name, exact: true }).click();
      expect((await started()).slice(before)).toEqual([[expect.closeTo(0.55), 'transient']]);
    }).toPass();
  }
  expect(await music(page)).toEqual([]);
  const { effectsVolume, musicVolume, mute } = audioCopy.ar;
  await expect(page.getByRole('slider', { name: effectsVolume })).toBeVisible();
  await expect(page.getByRole('slider', { name: musicVolume })).toHaveCount(0);
  await expect(page.getByRole('button', { name: mute })).toHaveCount(0);
});

test('the mixer is suspended while nothing plays, and wakes for a sound without a touch', async ({
  page,
}) => {
  type Mixed = Window & typeof globalThis & { mixer: AudioContext };
  await page.addInitScript(() => {
    const { resume } = AudioContext.prototype;
    AudioContext.prototype.resume = function () {
      Object.assign(window, { mixer: this });
      return resume.call(this);
    };
  });
  await openSounds(page);
  const play = (name: string) => page.getByRole('button', { name, exact: true }).click();
  const state = () => page.evaluate(() => (window as Mixed).mixer.state);
  await play('trix');
  await expect.poll(state).toBe('running');
  await page.clock.runFor(6000);
  await expect.poll(state).toBe('suspended');

  // The click itself wakes the mixer. Suspends it again, so that the sound has to wake it.
  await page.evaluate(() =>
    addEventListener('click', () => void (window as Mixed).mixer.suspend(), {
      capture: true,
      once: true,
    }),
  );
  await play('win');
  await expect.poll(state).toBe('running');

  // Where a sound cannot wake the mixer, it stays awake from the next touch on.
  await page.clock.runFor(6000);
  await expect.poll(state).toBe('suspended');
  await page.evaluate(() => {
    const { mixer } = window as Mixed;
    mixer.resume = () => new Promise(() => {});
  });
  await play('win');
  await page.clock.runFor(6000);
  await page.evaluate(() => Reflect.deleteProperty((window as Mixed).mixer, 'resume'));
  await play('win');
  await expect.poll(state).toBe('running');
  await page.clock.runFor(60_000);
  expect(await state()).toBe('running');
});

test('the volume is set by touch and by keyboard, and is kept', async ({ page }) => {
  await openKit(page, 'sound', 'ar');
  const slider = page.getByRole('slider', { name: 'مستوى الموسيقى' });
  const louder = page.getByRole('button', { name: 'الصوت أعلى: مستوى الموسيقى' });
  await expect(slider).toHaveAttribute('aria-valuenow', '50');
  await louder.press('Enter');
  await expect(slider).toHaveAttribute('aria-valuenow', '55');

  const { x, y, width, height } = (await slider.boundingBox())!;
  await page.mouse.move(x + 12, y + height / 2);
  await page.mouse.down();
  await expect(slider).toHaveAttribute('aria-valuenow', '100');
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.up();
  await expect(slider).toHaveAttribute('aria-valuenow', '50');

  const effects = page.getByRole('switch', { name: 'المؤثرات والاهتزاز' });
  await effects.press(' ');
  await expect(effects).not.toBeChecked();
  await louder.click();
  await page.reload();
  await expect(slider).toHaveAttribute('aria-valuenow', '55');
  await expect(effects).not.toBeChecked();
});
