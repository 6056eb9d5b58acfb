/*
 * Drives the real playback class against a fake device whose players merely record their state and
 * volume. Most tests obtain a playback that is already switched on, request music or effects, move
 * the fake clock forward, and then compare what is sounding. Volumes change only on timer steps,
 * so nothing fades until a test advances the time. Checks on leftover timers show that fades and
 * effects clean up after themselves.
 */
import { type AudioBackend, AudioLease, Playback, type SoundPlayer } from './playback';

type Player = SoundPlayer & { name: string; state: 'made' | 'playing' | 'gone' };

/** A fake device that shows the state of its sound players and lets a test break them. */
function device() {
  const players: Player[] = [];
  const switched: boolean[] = [];
  const backend: AudioBackend = {
    player(name) {
      const player: Player = {
        name,
        state: 'made',
        loop: false,
        volume: 1,
        play: () => void (player.state = 'playing'),
        // Leaves the state alone, so a player counts as sounding until it is released, not merely
        // paused.
        pause: () => undefined,
        release: () => void (player.state = 'gone'),
      };
      players.push(player);
      return player;
    },
    active: async (flag) => void switched.push(flag),
    haptic: () => undefined,
  };
  // Lists players in the order they were made, including those at volume 0, such as a piece that
  // has just begun to fade in.
  const audible = () =>
    players.filter(({ state }) => state === 'playing').map(({ name, volume }) => [name, volume]);
  return { backend, players, switched, audible };
}

async function playing() {
  const parts = device();
  const lease = new AudioLease();
  const playback = new Playback(parts.backend, lease);
  await playback.active(true);
  // The backend is the same object that the playback holds, so a test can replace its functions
  // later.
  return { ...parts, lease, playback };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('music fades in, follows the volume and crosses into the next piece', async () => {
  const { playback, players, audible } = await playing();
  await playback.music('table-1', 0.8);
  expect(audible()).toEqual([['table-1', 0]]);
  jest.advanceTimersByTime(600);
  // Half of the 1200 ms fade-in has passed, so the volume is half of 0.8.
  expect(audible()[0][1]).toBeCloseTo(0.4);
  jest.advanceTimersByTime(600);
  await playback.music('table-1', 0.4);
  // The change takes 250 ms, but steps come every 40 ms, so the target is reached at the step at
  // 280 ms.
  jest.advanceTimersByTime(280);
  expect(audible()).toEqual([['table-1', 0.4]]);

  await playback.music('table-2', 0.4);
  // Both ramps are linear over 2500 ms, so their sum stays constant: after 200 ms, 0.368 and
  // 0.032.
  for (let passed = 0; passed < 2400; passed += 200) {
    jest.advanceTimersByTime(200);
    const volumes = players.map(({ volume }) => volume);
    expect(volumes[0] + volumes[1]).toBeCloseTo(0.4);
  }
  jest.advanceTimersByTime(200);
  expect(audible()).toEqual([['table-2', 0.4]]);
  expect(players).toHaveLength(2);

  playback.stopMusic();
  jest.advanceTimersByTime(720);
  expect(audible()).toEqual([]);
  expect(jest.getTimerCount()).toBe(0);
});

test('a fade keeps its pace when the player touches the screen or the phone’s clock is set', async () => {
  const { playback, audible } = await playing();
  await playback.music('table-1', 0.8);
  jest.advanceTimersByTime(300);
  jest.setSystemTime(Date.now() - 3_600_000);
  // A request for the volume already being faded to keeps the running ramp. A new 250 ms ramp
  // would have reached 0.8 by the check below.
  await playback.music('table-1', 0.8);
  jest.advanceTimersByTime(300);
  expect(audible()[0][1]).toBeCloseTo(0.4);
});

test('only one piece fades out at a time', async () => {
  const { playback, audible } = await playing();
  await playback.music('table-1', 1);
  await playback.music('table-2', 1);
  await playback.music('table-3', 1);
  // Starting the third piece makes the second one the outgoing player, which releases the first at
  // once.
  expect(audible().map(([name]) => name)).toEqual(['table-2', 'table-3']);
});

test('until a piece is loaded, the one before it goes on and follows the volume', async () => {
  const { playback, backend, audible } = await playing();
  await playback.music('table-1', 1);
  let loaded = () => {};
  // Each call overwrites `loaded`, so it finishes only the newest load. The earlier requests stay
  // pending, and only the last promise may be awaited.
  backend.prepare = () => new Promise((resolve) => (loaded = resolve));
  const late = [playback.music('table-2', 1), playback.music('table-3', 1)];
  jest.advanceTimersByTime(10_000);
  expect(audible()).toEqual([['table-1', 1]]);
  late.push(playback.music('table-3', 0.5));
  jest.advanceTimersByTime(280);
  expect(audible()).toEqual([['table-1', 0.5]]);
  loaded();
  await late.at(-1);
  expect(audible().map(([name]) => name)).toEqual(['table-1', 'table-3']);

  const never = playback.music('table-1', 1);
  // Stopping raises the request number, so the load that finishes afterwards finds itself outdated
  // and starts nothing.
  playback.stopMusic(false);
  loaded();
  await never;
  expect(audible()).toEqual([]);
});

test('a sound player that the device removed is replaced at the next request', async () => {
  const { playback, players, audible } = await playing();
  await playback.music('table-1', 1);
  Object.defineProperty(players[0], 'volume', {
    set() {
      throw new Error('The player is gone');
    },
  });
  // One step is enough: the failed volume change clears the current piece, so the same track is no
  // longer taken to be playing.
  jest.advanceTimersByTime(40);
  expect(players[0].state).toBe('gone');
  await playback.music('table-1', 1);
  expect(audible()).toEqual([['table-1', 0]]);
});

test('at most four effects play at once, for two seconds each, and none at volume 0', async () => {
  const { playback, players, audible } = await playing();
  playback.effect('tap', 0);
  expect(players).toEqual([]);
  // The fifth effect ends the oldest voice, `tap`, before it starts.
  for (const sound of ['tap', 'deal', 'play', 'trick', 'win'] as const) playback.effect(sound, 0.5);
  expect(audible().map(([name]) => name)).toEqual(['deal', 'play', 'trick', 'win']);
  jest.advanceTimersByTime(2000);
  expect(audible()).toEqual([]);
});

test('a sound player that cannot start is released, and the caller gets the error', async () => {
  const { backend, players, playback } = await playing();
  const make = backend.player;
  backend.player = (name, music) =>
    Object.assign(make(name, music), {
      play() {
        throw new Error('Too many players');
      },
    });
  await expect(playback.music('table-1', 1)).rejects.toThrow('Too many players');
  expect(() => playback.effect('tap', 1)).toThrow('Too many players');
  expect(players.map(({ state }) => state)).toEqual(['gone', 'gone']);
  // The error comes before any ramp or voice timer is set up.
  expect(jest.getTimerCount()).toBe(0);
});

test('playback is silent until it is switched on, and at once when it is switched off', async () => {
  const { backend, audible } = device();
  const playback = new Playback(backend, new AudioLease());
  await playback.music('table-1', 1);
  playback.effect('tap', 1);
  expect(audible()).toEqual([]);

  await playback.active(true);
  await playback.music('table-1', 1);
  playback.effect('tap', 1);
  expect(audible()).toHaveLength(2);
  // Not awaited yet, because the sounds must end before the device has answered.
  const off = playback.active(false);
  expect(audible()).toEqual([]);
  await off;

  backend.active = () => Promise.reject(new Error('The phone is ringing'));
  await expect(playback.active(true)).rejects.toThrow('ringing');
  await playback.music('table-1', 1);
  expect(audible()).toEqual([]);
});

test('a new playback takes over the device, and the old one cannot switch it off', async () => {
  const { playback, backend, lease, switched, audible } = await playing();
  // Creating it claims the lease, which silences the first playback even before the new one is
  // switched on.
  const successor = new Playback(backend, lease);
  await playback.music('table-1', 1);
  expect(audible()).toEqual([]);
  playback.dispose();
  await successor.active(true);
  // The second `true` is the successor's. Disposing of the old playback added no `false`, as it no
  // longer owns the lease.
  expect(switched).toEqual([true, true]);
  await successor.music('table-1', 1);
  expect(audible()).toHaveLength(1);
  successor.dispose();
  // Lets the queued switch-off run, since `dispose` returns no promise to wait for.
  await jest.advanceTimersByTimeAsync(0);
  expect(switched).toEqual([true, true, false]);
});
