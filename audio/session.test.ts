/*
 * Runs an AudioSession against a driver that writes down its calls, so that the tests can check
 * both the piece the session holds and what reaches the device, in order. heard() yields a session
 * that is in the foreground and has been touched, and the tests then change its scene, settings or
 * mute. Reading the calls also empties the list, so a take() without an expectation throws away
 * the calls of the setup. The clock is faked because the change of pieces hangs on a timer.
 */
import { CARD_TABLES, type AudioPhase, MusicDirector, type SoundName } from './policy';
import { DEFAULT_AUDIO } from './preferences';
import { type AudioDriver, AudioSession } from './session';

/** Records its calls. */
class Recorder implements AudioDriver {
  calls: string[] = [];
  activation: () => Promise<void> = async () => undefined;
  prepare = (track: string) => void this.calls.push(`prepare ${track}`);
  music = async (track: string, volume: number) => void this.calls.push(`${track} ${volume}`);
  stopMusic = (fade?: boolean) => void this.calls.push(fade ? 'fade out' : 'cut');
  effect = (sound: SoundName, volume: number) => void this.calls.push(`${sound} ${volume}`);
  haptic = (kind: string) => void this.calls.push(kind);
  active = async (flag: boolean) => {
    this.calls.push(flag ? 'on' : 'off');
    await this.activation();
  };
  dispose = () => void this.calls.push('disposed');

  take(): string[] {
    return this.calls.splice(0);
  }
}

async function heard({ turn = 0 } = {}) {
  const driver = new Recorder();
  const session = new AudioSession(driver, turn);
  await session.foregroundChanged(true);
  session.arm();
  return { driver, session };
}

const settled = () => jest.advanceTimersByTimeAsync(0);

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('music plays only at card tables, during a game and its result', () => {
  const phases: AudioPhase[] = ['menu', 'lobby', 'intro', 'playing', 'result'];
  const playing = [...CARD_TABLES, 'ludo', null].flatMap((game) =>
    phases.filter((phase) => MusicDirector.plays(game, phase)).map((phase) => `${game} ${phase}`),
  );
  expect(playing).toEqual(CARD_TABLES.flatMap((game) => [`${game} playing`, `${game} result`]));
  // Turns wrap around three pieces and drop fractions: -1 gives the last piece, 1.9 counts as 1,
  // and 4 is 1 after a full round.
  expect([-1, 0, 1.9, 4].map(MusicDirector.trackAt)).toEqual([
    'table-3',
    'table-1',
    'table-2',
    'table-2',
  ]);
});

test('the app is silent until the first touch, and again after each return from the background', async () => {
  const driver = new Recorder();
  const session = new AudioSession(driver);
  session.setScene('trix', 'playing', 'trix:AB');
  await session.foregroundChanged(true);
  // Refused before its key is remembered, so the same key can still play after the touch.
  session.emit('tap', 'once');
  expect(session.playing).toBeNull();
  expect(driver.take().filter((call) => call.startsWith('tap'))).toEqual([]);

  session.arm();
  session.emit('tap', 'once');
  session.emit('tap', 'once');
  expect(driver.take()).toEqual(['table-1 0.5', 'tap 0.55', 'selection']);

  await session.foregroundChanged(false);
  expect(driver.take().slice(0, 2)).toEqual(['fade out', 'off']);
  await session.foregroundChanged(true);
  session.emit('win');
  expect(session.playing).toBeNull();
  session.arm();
  // The first piece used up turn 0, and silence does not give a turn back.
  expect(session.playing).toBe('table-2');
});

test('an activation that failed, is outdated or ends after closing does not start the sound', async () => {
  const { driver, session } = await heard();
  session.setScene('trix', 'playing');
  // Not awaited: the next call raises the activation number, so this one finds itself outdated and
  // leaves the session inactive.
  void session.foregroundChanged(true);
  await session.foregroundChanged(false);
  session.arm();
  expect(session.playing).toBeNull();

  driver.activation = () => Promise.reject(new Error('The phone is ringing'));
  await session.foregroundChanged(true);
  session.arm();
  expect(session.playing).toBeNull();

  driver.activation = async () => undefined;
  const late = session.foregroundChanged(true);
  session.close();
  session.close();
  await late;
  session.arm();
  session.emit('tap');
  // Nothing may follow these two: arm() and emit() have no effect once the session is closed, and
  // the late activation holds an old number.
  expect(driver.take().slice(-2)).toEqual(['cut', 'disposed']);
});

test('pieces of music follow each other, and after a pause the next one plays', async () => {
  const { driver, session } = await heard({ turn: 1 });
  session.setScene('tarneeb', 'playing', 'tarneeb:AB');
  driver.take();
  // Turn 1 starts table-2, whose timer is due after 72,727 - 2,500 = 70,227 ms. One millisecond
  // earlier, nothing may happen.
  jest.advanceTimersByTime(72_727 - 2500 - 1);
  expect(driver.take()).toEqual([]);
  jest.advanceTimersByTime(1);
  expect(driver.take()).toEqual(['table-3 0.5']);

  session.configure({ ...DEFAULT_AUDIO, musicVolume: 0 });
  expect(session.playing).toBeNull();
  // Silence has cleared the timer, so no turn is used up meanwhile: turns 1 and 2 are spent, and
  // turn 3 wraps around to table-1.
  jest.advanceTimersByTime(200_000);
  expect(session.playing).toBeNull();
  session.configure(DEFAULT_AUDIO);
  expect(session.playing).toBe('table-1');
});

test('a piece is loaded before the game begins, but only if the music is on', async () => {
  const { driver, session } = await heard();
  driver.take();
  session.setScene('trix', 'lobby', 'trix:AB');
  expect(driver.take()).toEqual(['prepare table-1', 'fade out']);
  for (const off of [{ music: false }, { musicVolume: 0 }]) {
    session.configure({ ...DEFAULT_AUDIO, ...off });
    driver.take();
    session.setScene('trix', 'intro', 'trix:AB');
    expect(driver.take()).toEqual(['fade out']);
  }
});

test('while the music is muted or waits for a touch, the next piece is loaded', async () => {
  const { driver, session } = await heard();
  session.setScene('trix', 'playing', 'trix:AB');
  driver.take();
  session.quickMute(true);
  // The mute drops the current piece before prepare() runs. In the other order, table-1 would be
  // asked for again instead of the piece of the next turn.
  expect(driver.take()).toContain('prepare table-2');
  session.quickMute(false);
  expect(driver.take()).toEqual(['table-2 0.5']);

  await session.foregroundChanged(false);
  expect(driver.take().join()).not.toContain('prepare');
  await session.foregroundChanged(true);
  expect(driver.take()).toContain('prepare table-3');
});

test('muting lasts until the player comes to another table', async () => {
  const { session } = await heard();
  session.setScene('trix', 'playing', 'trix:AB');
  session.quickMute(true);
  // The game and table are the same, so the mute stays. A new table code clears it before the next
  // sync().
  session.setScene('trix', 'result', 'trix:AB');
  expect(session.playing).toBeNull();
  session.setScene('trix', 'playing', 'trix:CD');
  expect(session.playing).not.toBeNull();
});

test('music that was muted while it was loading is stopped', async () => {
  const { driver, session } = await heard();
  let loaded = () => {};
  const loading = new Promise<void>((resolve) => (loaded = resolve));
  driver.music = async () => void (await loading);
  session.setScene('trix', 'playing');
  session.quickMute(true);
  driver.take();
  loaded();
  // Only now does the driver report that the piece has started. play() then asks wanted() again
  // and stops it.
  await settled();
  expect(driver.take()).toEqual(['fade out']);
});

test('one switch turns off effects and vibrations, and an effect with a key plays only once', async () => {
  const { driver, session } = await heard();
  driver.take();
  // A volume of 0 still lets emit() through, so the vibration comes, and the error thrown by the
  // effect does not hold it back.
  session.configure({ ...DEFAULT_AUDIO, effectsVolume: 0 });
  driver.effect = () => {
    throw new Error('No free voice');
  };
  driver.take();
  session.emit('win');
  expect(driver.take()).toEqual(['success']);

  // These 513 keys are one more than the session remembers, so adding card 512 drops card 0, the
  // oldest. card 1 is still known and stays silent.
  for (let key = 0; key <= 512; key += 1) session.emit('play', `card ${key}`);
  expect(driver.take()).toHaveLength(513);
  session.emit('play', 'card 1');
  expect(driver.take()).toEqual([]);
  session.emit('play', 'card 0');
  expect(driver.take()).toEqual(['light']);

  session.configure({ ...DEFAULT_AUDIO, effects: false });
  driver.take();
  session.emit('win');
  expect(driver.take()).toEqual([]);
});
