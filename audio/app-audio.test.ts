/*
 * Tests how stored sound settings are read, how `AppAudio` loads, saves, mutes and pauses, and the
 * arithmetic of the volume slider. Most tests build on `app()`, which starts the audio with a
 * memory store and a fake driver, and then await `settled()`, because the settings load
 * asynchronously. The snapshots show the state, while the `music` and `effect` mocks record what
 * the driver was asked to play.
 */
import { MemoryStore } from '@/platform/memory-store';

import { AppAudio } from './app-audio';
import {
  type AudioPreferences,
  audioDeviceStore,
  DEFAULT_AUDIO,
  parsePreferences,
} from './preferences';
import type { AudioDriver } from './session';
import { volumeAtPosition, volumeStep, volumeWithDrag } from './volume-track';

/**
 * Must be the key that `audioDeviceStore` uses, or the stored texts in these tests would not be
 * found.
 */
const KEY = 'lumora.audio.audio.v1';

/**
 * The stored text is put in before `start()` runs in the return statement. `silent` makes the
 * driver factory return null, like a device without sound.
 */
function app({ stored, silent = false }: { stored?: string; silent?: boolean } = {}) {
  const device = new MemoryStore();
  if (stored !== undefined) device.entries.set(KEY, stored);
  const music = jest.fn(async () => undefined);
  const effect = jest.fn();
  const driver: AudioDriver = {
    music,
    effect,
    stopMusic: () => undefined,
    haptic: () => undefined,
    active: async () => undefined,
    dispose: () => undefined,
  };
  let move = (_active: boolean) => {};
  const audio = new AppAudio({
    store: audioDeviceStore(device),
    driver: () => (silent ? null : driver),
    watchForeground: (listener) => {
      move = listener;
      // Reports the foreground as soon as the listener registers, so a test begins with the app in
      // view.
      listener(true);
      return () => undefined;
    },
    random: () => 0,
  });
  // Reads `move` when it is called, and so reaches the listener that has replaced the empty
  // function by then.
  const foreground = (active: boolean) => move(active);
  return { audio, device, music, effect, foreground, stop: audio.start() };
}

/**
 * A timer fires after the promise callbacks that are already queued, which lets the load from the
 * memory store finish.
 */
const settled = () => new Promise((resolve) => setTimeout(resolve));

// The last column lists just the fields that differ from the defaults. A number out of range is
// clamped, so 1.7 becomes 1 and -0.2 becomes 0, but `1e999` parses to Infinity and falls back to
// the default like text does.
test.each<[string, string | null, Partial<AudioPreferences>]>([
  ['nothing stored', null, {}],
  ['no JSON', '{"version":1', {}],
  ['a later version', '{"version":2,"music":false}', {}],
  ['a list', '[]', {}],
  ['one damaged field', '{"version":1,"music":"no","effects":false}', { effects: false }],
  [
    'volumes out of range',
    '{"version":1,"musicVolume":1.7,"effectsVolume":-0.2}',
    { musicVolume: 1, effectsVolume: 0 },
  ],
  ['a volume as text', '{"version":1,"musicVolume":"1","effectsVolume":1e999}', {}],
])('stored sound settings that cannot be used are replaced: %s', (_, text, expected) => {
  expect(parsePreferences(text)).toEqual({ ...DEFAULT_AUDIO, ...expected });
});

test('changed sound settings apply at once and survive a restart', async () => {
  const { audio, device } = app();
  // Until the settings are loaded both kinds are off, so nothing can sound that the user has
  // turned off.
  expect(audio.snapshot().preferences).toMatchObject({ music: false, effects: false });
  await settled();
  expect(audio.snapshot()).toMatchObject({ ready: true, preferences: DEFAULT_AUDIO });

  const choice = { music: false, effects: true, musicVolume: 0.3, effectsVolume: 0.55 };
  const saved = audio.choose(choice);
  // Checked before the save is awaited: the choice applies at once, while writing goes on.
  expect(audio.snapshot()).toMatchObject({ preferences: choice, saving: true });
  await saved;
  expect(audio.snapshot().saving).toBe(false);
  // Compared as exact text, so the order of the fields counts as well.
  const text = '{"version":1,"music":false,"effects":true,"musicVolume":0.3,"effectsVolume":0.55}';
  expect(device.entries.get(KEY)).toBe(text);

  const next = app({ stored: text });
  await settled();
  expect(next.audio.snapshot().preferences).toEqual(choice);
});

test('when saves overlap, only the newest one decides whether saving failed', async () => {
  const { audio, device } = app();
  await settled();
  // Set after loading, so that it is the saves that fail.
  device.failure = new Error('The disk is full');
  const first = audio.choose({ ...DEFAULT_AUDIO, musicVolume: 0.1 });
  const second = audio.choose({ ...DEFAULT_AUDIO, musicVolume: 0.2 });
  await first;
  // The first save has failed by now, but the second is still running, so neither its error nor an
  // end of saving may show.
  expect(audio.snapshot()).toMatchObject({ saving: true, error: false });
  await second;
  expect(audio.snapshot()).toMatchObject({ saving: false, error: true });
  device.failure = null;
  await audio.choose(DEFAULT_AUDIO);
  expect(audio.snapshot().error).toBe(false);
});

test('the app stays silent when the sound settings cannot be read or the device has no sound', async () => {
  const broken = app();
  broken.device.failure = new Error('The disk is broken');
  // `app()` has already started the audio once; this second start has to read from the failing
  // store. A failed load still ends in `ready`, with `loadError` beside it.
  const again = broken.audio.start();
  await settled();
  broken.audio.scene('trix', 'playing', 'trix:AB');
  broken.audio.arm();
  expect(broken.audio.snapshot()).toMatchObject({ ready: true, loadError: true });
  expect(broken.music).not.toHaveBeenCalled();
  again();

  const mute = app({ silent: true });
  await settled();
  // Without a driver these calls must simply not throw.
  mute.audio.toggleMute();
  mute.audio.emit('tap');
  expect(mute.audio.snapshot().available).toBe(false);
});

test('muting ends when the player leaves the table, and the button turns on music that was off', async () => {
  const { audio } = app({ stored: '{"version":1,"music":false,"musicVolume":0}' });
  await settled();
  audio.scene('trix', 'playing', 'trix:AB');
  // Music was off and its volume 0, so one press has to correct both: the switch goes on and the
  // volume to 0.5. The next press mutes.
  audio.toggleMute();
  expect(audio.snapshot()).toMatchObject({
    muted: false,
    preferences: { music: true, musicVolume: 0.5 },
  });
  audio.toggleMute();
  // The table key is the same, so the mute outlasts the change from playing to the result. The
  // scene without a game ends it.
  audio.scene('trix', 'result', 'trix:AB');
  expect(audio.snapshot().muted).toBe(true);
  audio.scene(null, 'menu');
  expect(audio.snapshot().muted).toBe(false);
});

test('muted music stays silent while the player leaves the table, and plays at the next one', async () => {
  const { audio, music, stop } = app();
  await settled();
  audio.arm();
  audio.scene('trix', 'playing', 'trix:AB');
  audio.toggleMute();
  // Forgets the earlier calls, so that the check sees just what leaving causes. Leaving lifts the
  // mute, which must not let the music start on the way out.
  music.mockClear();
  audio.scene(null, 'menu');
  expect(music).not.toHaveBeenCalled();

  audio.scene('trix', 'playing', 'trix:CD');
  audio.toggleMute();
  music.mockClear();
  // Goes straight from one table to another without the menu; the new key alone must end the mute
  // and start the music once.
  audio.scene('tarneeb', 'playing', 'tarneeb:EF');
  expect(music).toHaveBeenCalledTimes(1);
  stop();
});

test('music pauses while its table cannot be shown', async () => {
  const { audio, music, stop } = app();
  await settled();
  audio.scene('trix', 'playing', 'trix:AB');
  audio.arm();
  music.mockClear();
  // After a pause, a touch must not bring the music back. Showing the scene again does, even with
  // the same table key.
  audio.pause();
  // The player touches the page that offers the way back to the table.
  audio.arm();
  expect(music).not.toHaveBeenCalled();
  audio.scene('trix', 'playing', 'trix:AB');
  expect(music).toHaveBeenCalledTimes(1);
  stop();
});

test('what happened at a table while the app was in the background makes no sound', async () => {
  const { audio, effect, foreground } = app();
  await settled();
  audio.arm();
  const view = {
    table: 'trix:AB',
    hand: 1,
    phase: 'playing',
    lobbyPlayers: [],
    trick: null,
    contract: null,
    doubled: [],
    outcome: null,
  };
  // The first view is a starting point and makes no sound. The count then rises from 1 to 2, which
  // gives the single `play` effect.
  audio.observe({ ...view, publicPlayedCount: 1 });
  audio.observe({ ...view, publicPlayedCount: 2 });
  expect(effect.mock.calls).toEqual([['play', 0.55]]);
  foreground(false);
  foreground(true);
  await settled();
  audio.arm();
  // The count rises from 2 to 3, but this is the first view since the app came back, so it serves
  // as a new starting point and stays silent.
  audio.observe({ ...view, publicPlayedCount: 3 });
  expect(effect).toHaveBeenCalledTimes(1);
});

test('the volume slider follows a finger, also in right-to-left languages', () => {
  // At width 224 the thumb's centre travels from 12 to 212, so 112 gives (112 - 12) / 200 = 0.5,
  // and 400 is held at 1. Right-to-left mirrors the result.
  expect([12, 112, 212, 400].map((x) => volumeAtPosition(x, 224, false))).toEqual([0, 0.5, 1, 1]);
  expect([12, 112, 212].map((x) => volumeAtPosition(x, 224, true))).toEqual([1, 0.5, 0]);
  // A drag of 50 over the 200 of travel changes the volume by 0.25, up from 0.5 to 0.75, or down
  // to 0.25 when mirrored.
  expect([false, true].map((rtl) => volumeWithDrag(0.5, 50, 224, rtl))).toEqual([0.75, 0.25]);
  // A track of 24 leaves the thumb no room to travel: a position gives 0 and a drag keeps the old
  // value, instead of dividing by zero.
  expect([volumeAtPosition(12, 24, false), volumeWithDrag(0.4, 50, 24, true)]).toEqual([0, 0.4]);
  expect([volumeStep(0.52, 1), volumeStep(1, 1), volumeStep(0.03, -1)]).toEqual([0.55, 1, 0]);
});
