/*
 * Checks when music and effects play, how loud they are, and how the mixer and the volume controls
 * behave. Before each test, the audio functions of the browser are wrapped, so that the page
 * itself notes each sound it starts, and `sounds` and `music` read those notes. Most tests of
 * playback also stop the page's clock through `openSounds` and move it on by hand. Audio nodes
 * keep their own time, though, so volumes and states are mostly polled. Stubs for a single test
 * have to be added before its page opens.
 */
import { expect, type Page, test } from '@playwright/test';

import { audioCopy } from '@/audio/copy';
import { TRACK_SECONDS } from '@/audio/policy';

import { openKit } from './kit';
import { sitDown, skipIntro } from './online-table';
import { fingersOn } from './taps';

test.use({ hasTouch: true });

/**
 * `loudness` is the node that the source was connected to. `stopped` tells only of a call to
 * `stop`, so an effect that ended by itself still has false.
 */
type Sound = { source: AudioBufferSourceNode; loudness: GainNode; stopped: boolean };
type Heard = Window & typeof globalThis & { sounds: Sound[]; elements: number };

/**
 * Returns each sound that the page has started, the newest last. For some milliseconds after a
 * change, a browser may still name the former volume.
 */
const sounds = (page: Page) =>
  page.evaluate(() =>
    (window as Heard).sounds.map(({ source, loudness, stopped }) => ({
      isMusic: source.loop,
      seconds: source.buffer!.duration,
      volume: loudness.gain.value,
      stopped,
    })),
  );

/** Returns the volume of each piece of music that is playing, the newest last. */
const music = async (page: Page): Promise<number[]> =>
  (await sounds(page)).filter((one) => one.isMusic && !one.stopped).map(({ volume }) => volume);

const sum = (volumes: number[]) => volumes.reduce((total, volume) => total + volume, 0);

/**
 * Opens the page with the sounds and stops its clock: time then passes only where a test says so,
 * however busy the machine is.
 */
async function openSounds(page: Page): Promise<void> {
  await openKit(page, 'sound', 'ar');
  await page.getByRole('button', { name: 'trix', exact: true }).waitFor();
  // The clock runs while the page loads and is then paused an hour ahead, as it can only be moved
  // forward.
  await page.clock.pauseAt(Date.now() + 3_600_000);
}

test.beforeEach(async ({ page }) => {
  await page.clock.install();
  await page.addInitScript(() => {
    const heard = Object.assign(window as Heard, { sounds: [], elements: 0 });
    // The browser's own functions are kept, so that each wrapper can note the call and then really
    // make it.
    const { connect } = AudioNode.prototype;
    const { start, stop } = AudioBufferSourceNode.prototype;
    const { play } = HTMLMediaElement.prototype;
    const loudnesses = new Map<AudioNode, GainNode>();
    // A `function` and not an arrow, because `this` has to be the node that is being connected.
    AudioNode.prototype.connect = function (...to: unknown[]) {
      loudnesses.set(this, to[0] as GainNode);
      // Passes on every argument and returns the result, so that chained calls of `connect` go on
      // working.
      return Reflect.apply(connect, this, to);
    };
    AudioBufferSourceNode.prototype.start = function () {
      // Relies on the source being connected before it starts. Otherwise there would be no
      // loudness to read later.
      heard.sounds.push({ source: this, loudness: loudnesses.get(this)!, stopped: false });
      return start.call(this);
    };
    AudioBufferSourceNode.prototype.stop = function () {
      heard.sounds.find(({ source }) => source === this)!.stopped = true;
      return stop.call(this);
    };
    HTMLMediaElement.prototype.play = function () {
      heard.elements += 1;
      return play.call(this);
    };
  });
});

test('music waits for a touch, follows the table and leaves the music of other apps alone', async ({
  page,
}) => {
  await openSounds(page);
  const scene = (name: string) => page.getByRole('button', { name, exact: true });
  // Five seconds without a touch must leave the page silent.
  await page.clock.runFor(5000);
  expect(await music(page)).toEqual([]);

  await scene('trix').click();
  await expect.poll(() => music(page)).toHaveLength(1);
  // The music has faded in to its full volume of 0.5 by then.
  await page.clock.runFor(1300);
  await expect.poll(() => music(page)).toEqual([0.5]);

  // Once the next piece is loaded, this one gives way to it, and their volumes always add up to the
  // same.
  await page.clock.runFor(75_000);
  await expect.poll(() => music(page)).toHaveLength(2);
  // Looks at 0, 500, 1000, 1500 and 2000 milliseconds of the change. With the last steps of 500
  // and 100, 2600 have passed when only the new piece may be left.
  for (let passed = 0; passed < 2500; passed += 500) {
    await expect.poll(async () => sum(await music(page))).toBeCloseTo(0.5);
    await page.clock.runFor(500);
  }
  await page.clock.runFor(100);
  await expect.poll(() => music(page)).toEqual([0.5]);

  await scene('menu').click();
  await page.clock.runFor(800);
  expect(await music(page)).toEqual([]);

  await scene('tarneeb').click();
  await expect.poll(() => music(page)).toHaveLength(1);
  await page.evaluate(() => {
    // A property on the document itself hides the getter of its prototype. The page then sees a
    // hidden document, as when the user goes to another app.
    Object.defineProperty(document, 'visibilityState', { value: 'hidden' });
    document.dispatchEvent(new Event('visibilitychange'));
  });
  // The clock has not moved since, so the music has to stop at once and not by a timer.
  expect(await music(page)).toEqual([]);

  // Any other length would be heard as a gap or a jump when the piece repeats.
  for (const { seconds } of await sounds(page)) {
    // Rounded to milliseconds, since a duration that is worked out from a number of samples is
    // seldom a round figure.
    expect(Object.values(TRACK_SECONDS)).toContain(Number(seconds.toFixed(3)));
  }
  // Chrome stops the music of other apps for each media element that plays.
  expect(await page.evaluate(() => (window as Heard).elements)).toBe(0);
});

test('at a table that a link opened, the first touch starts the music, which is loaded by then', async ({
  page,
  baseURL,
}) => {
  type Loaded = Window & typeof globalThis & { pieces: number };
  await page.addInitScript(() => {
    const loaded = Object.assign(window as Loaded, { pieces: 0 });
    const { decodeAudioData } = BaseAudioContext.prototype;
    BaseAudioContext.prototype.decodeAudioData = async function (bytes) {
      const buffer = await decodeAudioData.call(this, bytes);
      // Only what lasts more than a minute counts as a piece of music, which leaves out the short
      // effects.
      if (buffer.duration > 60) loaded.pieces += 1;
      return buffer;
    };
  });
  const pieces = () => page.evaluate(() => (window as Loaded).pieces);
  const { code, seats } = await sitDown(page, baseURL!, 'tarneeb', ['ليلى', 'سلمى', 'عمر', 'ريما']);
  await seats[0].act(code, 'start');
  await skipIntro(page);
  await page.reload();
  // Loading the page again has set the count back to 0 and taken away its earlier touches. One
  // piece has to be decoded before the next touch.
  await expect.poll(pieces).toBe(1);
  // Collects garbage, so that a piece which nothing holds on to would be lost here and would have
  // to be decoded a second time.
  await page.requestGC();
  await page.touchscreen.tap(180, 300);
  await expect.poll(() => music(page)).toHaveLength(1);
  // Still 1: the touch played the piece that was already there.
  expect(await pieces()).toBe(1);
});

test('sounds that a bad connection swallowed are loaded again', async ({ page }) => {
  await page.addInitScript(() => {
    const { fetch } = window;
    const swallowed = new Set<unknown>();
    window.fetch = async (address, options) => {
      // The first request for each address fails with the error that `fetch` gives when there is
      // no network, and later ones go through.
      if (swallowed.has(address)) return fetch(address, options);
      swallowed.add(address);
      throw new TypeError('Failed to fetch');
    };
  });
  await openSounds(page);
  for (const name of ['trix', 'win']) {
    await expect(async () => {
      await page.getByRole('button', { name, exact: true }).click();
      // Each try clicks again, as the first one runs into the failed request. Until a sound has
      // started, `isMusic` is undefined and matches neither value. For "win", the music before it
      // does not match either.
      expect((await sounds(page)).at(-1)?.isMusic).toBe(name === 'trix');
    }).toPass();
  }
});

test('effects are loaded one after another, except for one that is needed at once', async ({
  page,
}) => {
  await page.addInitScript(() => {
    const asked: string[] = [];
    // No answer ever arrives.
    window.fetch = (address) => {
      // Takes the name of an effect from its address: "win.abc.wav" gives "win". Other requests
      // are not noted.
      const effect = /(\w+)\.\w+\.wav/.exec(String(address));
      if (effect) asked.push(effect[1]);
      return new Promise(() => {});
    };
    Object.assign(window, { asked });
  });
  await openSounds(page);
  await page.getByRole('button', { name: 'trix', exact: true }).click();
  await expect(async () => {
    await page.getByRole('button', { name: 'win', exact: true }).click();
    // With no answer to "tap", the queue never gets to a second effect, and "win" is asked for out
    // of turn. As the list must match exactly, clicking again must not ask for "win" twice.
    expect(await page.evaluate(() => Reflect.get(window, 'asked'))).toEqual(['tap', 'win']);
  }).toPass();
});

test('an iPhone plays the sounds beside the music of other apps', async ({ page }) => {
  // Other browsers may lack `audioSession`, so a plain object stands in for it and keeps the type
  // that the page sets.
  await page.addInitScript(() => Object.assign(navigator, { audioSession: { type: 'auto' } }));
  await openSounds(page);
  const session = () =>
    page.evaluate(() => (navigator as unknown as { audioSession: unknown }).audioSession);
  expect(await session()).toEqual({ type: 'transient' });
});

test('a browser that cannot read the music plays effects and offers no music', async ({ page }) => {
  await page.addInitScript(() => {
    // An empty answer is how a browser says that it cannot play a format.
    HTMLMediaElement.prototype.canPlayType = () => '';
  });
  await openSounds(page);
  await page.getByRole('button', { name: 'trix', exact: true }).click();
  await expect(async () => {
    await page.getByRole('button', { name: 'win', exact: true }).click();
    expect((await sounds(page)).at(-1)?.volume).toBeCloseTo(0.55);
  }).toPass();
  expect(await music(page)).toEqual([]);
  const { effectsVolume, musicVolume, mute } = audioCopy.ar;
  await expect(page.getByRole('slider', { name: effectsVolume })).toBeVisible();
  // A count of 0 means that the control is not in the page at all, not merely hidden.
  await expect(page.getByRole('slider', { name: musicVolume })).toHaveCount(0);
  await expect(page.getByRole('button', { name: mute })).toHaveCount(0);
});

test('the mixer plays on after a phone call, rests while nothing plays, and wakes for a sound without a touch', async ({
  page,
}) => {
  type Mixed = Window & typeof globalThis & { mixer: AudioContext };
  await page.addInitScript(() => {
    const { resume } = AudioContext.prototype;
    AudioContext.prototype.resume = function () {
      // Calling `resume` is what makes the mixer known to the test, so `state` can be read only
      // after a sound or a touch has led to that call.
      Object.assign(window, { mixer: this });
      return resume.call(this);
    };
  });
  await openSounds(page);
  const play = (name: string) => page.getByRole('button', { name, exact: true }).click();
  // Calls the getter of the prototype on the mixer. This gives the real state even while
  // `beginCall` covers it with "interrupted".
  const state = () =>
    page.evaluate(() => Reflect.get(BaseAudioContext.prototype, 'state', (window as Mixed).mixer));
  await play('trix');
  await expect.poll(() => music(page)).toHaveLength(1);
  // Much longer than the rest of 6 seconds used below: a mixer that is playing music must not be
  // put to sleep.
  await page.clock.runFor(20_000);
  expect(await state()).toBe('running');

  // iPhones say "interrupted" during a phone call, and would play on into it after `resume`.
  const beginCall = () =>
    page.evaluate(async () => {
      const { mixer } = window as Mixed;
      await mixer.suspend();
      // Configurable, as `endCall` could not delete the property otherwise.
      Object.defineProperty(mixer, 'state', { value: 'interrupted', configurable: true });
    });
  const endCall = () =>
    page.evaluate(() => Reflect.deleteProperty((window as Mixed).mixer, 'state'));
  await beginCall();
  await play('win');
  await page.clock.runFor(20_000);
  // The effect was asked for during the call, and the mixer must not be woken for it.
  expect(await state()).toBe('suspended');
  await endCall();
  await page.clock.runFor(6000);
  // After the call, the mixer wakes without another touch.
  await expect.poll(state).toBe('running');

  // Some go on saying so after the user has come back from the call.
  await beginCall();
  // Tells the page that the user may be back. That alone must not wake a mixer that still says
  // "interrupted", but the next touch must, as the click on "trix" shows.
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await page.clock.runFor(20_000);
  expect(await state()).toBe('suspended');
  await play('trix');
  await expect.poll(state).toBe('running');
  await endCall();

  await play('menu');
  // The menu has no music, so the mixer goes to rest after a few seconds.
  await page.clock.runFor(6000);
  await expect.poll(state).toBe('suspended');

  // On an iPhone only a touch can wake the mixer, so every touch does, even one that plays nothing.
  await page.mouse.click(1, 400);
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
    // Covers the real `resume` with one that never settles, like a mixer that cannot be woken.
    // Deleting the property below brings the real one back.
    mixer.resume = () => new Promise(() => {});
  });
  await play('win');
  await page.clock.runFor(6000);
  await page.evaluate(() => Reflect.deleteProperty((window as Mixed).mixer, 'resume'));
  await play('win');
  await expect.poll(state).toBe('running');
  // Nothing plays for a whole minute, where 6 seconds were enough for a rest before. The page has
  // learnt not to let this mixer sleep.
  await page.clock.runFor(60_000);
  expect(await state()).toBe('running');
});

test('a finger sets the volume with a tap or sideways, and scrolls the page otherwise', async ({
  page,
}) => {
  // Low enough for the page to scroll, without which a swipe up or down would show nothing.
  await page.setViewportSize({ width: 360, height: 500 });
  await openKit(page, 'sound', 'en');
  const slider = page.getByRole('slider', { name: audioCopy.en.musicVolume });
  await slider.scrollIntoViewIfNeeded();
  const touch = await fingersOn(page);
  const top = async () => (await slider.boundingBox())!.y;
  const volume = async () => Number(await slider.getAttribute('aria-valuenow'));
  /** Moves a finger from the quiet part of the slider. */
  const swipe = async (...ways: [number, number][]) => {
    const { x, y, width, height } = (await slider.boundingBox())!;
    // A quarter of the way from the left, which is the quiet end in English.
    const finger = { id: 0, x: x + width / 4, y: y + height / 2 };
    await touch(finger);
    for (const [right, down] of ways) {
      // Moves in ten steps, as a real finger does: [90, 0] becomes ten moves of 9 to the right.
      // The next way goes on from where this one ended.
      for (let step = 0; step < 10; step += 1) {
        finger.x += right / 10;
        finger.y += down / 10;
        await touch(finger);
      }
    }
    await touch();
  };

  const before = await top();
  await swipe([0, -100]);
  await expect.poll(top).toBeLessThan(before - 20);
  // The finger came down on the quiet part, but as it then scrolled the page, the volume stays at
  // 50.
  expect(await volume()).toBe(50);
  // Lets the scrolling come to rest, so that `there` is a steady position to compare with.
  await page.waitForTimeout(500);
  const there = await top();
  // A finger may slip aside while it taps.
  for (const slip of [0, 12]) {
    // Goes sideways first and then down. The first direction decides, so the page must not scroll
    // during the second.
    await swipe([90, 0], [0, 100]);
    await expect.poll(volume).toBeGreaterThan(60);
    expect(await top()).toBe(there);
    // Ends where it began or 12 beside it, which still counts as a tap on the quiet part and
    // brings the volume below 40.
    await swipe([slip, 0]);
    await expect.poll(volume).toBeLessThan(40);
  }

  // A second finger, or the hand, does not change it.
  const { x, y, width, height } = (await slider.boundingBox())!;
  const finger = { id: 0, x: x + width / 4, y: y + height / 2 };
  // The second touch lies at the loud end. If it were taken for the finger, the volume would rise
  // well above 50.
  const hand = { id: 1, x: x + width, y: finger.y };
  await touch(finger);
  await touch({ ...finger, x: finger.x + 20 });
  for (const right of [0, -5]) await touch(finger, { ...hand, x: hand.x + right });
  await page.waitForTimeout(300);
  expect(await volume()).toBeLessThan(50);
  await touch();
  // At three quarters, this finger alone would set a volume above 50, but others join before it is
  // lifted.
  finger.x = x + (width * 3) / 4;
  const more = { ...hand, id: 2, y: hand.y + 60 };
  // The fingers come down one by one, the first is lifted before the others, and the empty list
  // lifts the rest.
  for (const fingers of [[finger], [finger, hand], [finger, hand, more], [hand, more], []]) {
    await touch(...fingers);
  }
  await page.waitForTimeout(300);
  expect(await volume()).toBeLessThan(50);
});

test('the volume is set by touch and by keyboard, and is kept', async ({ page }) => {
  await openKit(page, 'sound', 'ar');
  const slider = page.getByRole('slider', { name: 'مستوى الموسيقى' });
  const louder = page.getByRole('button', { name: 'الصوت أعلى: مستوى الموسيقى' });
  await expect(slider).toHaveAttribute('aria-valuenow', '50');
  await louder.press('Enter');
  await expect(slider).toHaveAttribute('aria-valuenow', '55');

  const { x, y, width, height } = (await slider.boundingBox())!;
  // Arabic runs from right to left, so the loud end is on the left.
  await page.mouse.move(x + 12, y + height / 2);
  await page.mouse.down();
  await expect(slider).toHaveAttribute('aria-valuenow', '100');
  await page.mouse.move(x + width / 2, y + height / 2);
  await page.mouse.up();
  await expect(slider).toHaveAttribute('aria-valuenow', '50');

  const effects = page.getByRole('switch', { name: 'المؤثرات والاهتزاز' });
  await effects.press(' ');
  await expect(effects).not.toBeChecked();
  // Moves the volume from 50 to 55, so that the value found after loading again is not the one
  // that the page starts with.
  await louder.click();
  await page.reload();
  await expect(slider).toHaveAttribute('aria-valuenow', '55');
  await expect(effects).not.toBeChecked();
});
