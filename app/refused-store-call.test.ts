/*
 * Checks that one refused call to the phone's storage does not undo a log-out, change the sound
 * preferences or lose a table. Both mocked Expo modules send their calls through `mockPhone`,
 * which counts them and can refuse one by its number. `refuseEachCall` learns from an undisturbed
 * run how many calls a task makes, then repeats the task with a different call refused each time.
 * A restart of the app is played by loading the store modules again, while the maps of `mockPhone`
 * keep what was written.
 */
import { TestService, flushPromises } from '@/account/test-service';
import { WebAccountClient } from '@/account/web-account/client';
import { AppAudio } from '@/audio/app-audio';
import { audioDeviceStore, DEFAULT_AUDIO } from '@/audio/preferences';
import { trixTable } from '@/contracts/table/test-views';
import { roomView } from '@/contracts/table/view';
import type { KeyValueStore } from '@/platform/key-value-store';
import { createTableStore } from '@/rooms/active-tables/table-store';

// These tests need the phone's real stores. Only what Android does behind them is replaced.
jest.unmock('@/platform/secure-store');
jest.unmock('@/platform/text-store');

/**
 * Jest moves `jest.mock` above the imports, and lets its factories use this outer variable because
 * its name begins with "mock".
 */
const mockPhone = {
  keystore: new Map<string, string>(),
  texts: new Map<string, string>(),
  calls: 0,
  /** The number of the call that the phone refuses, counted from 1; 0 if it takes all of them. */
  refused: 0,
  async call<T>(work: () => T): Promise<T> {
    this.calls += 1;
    // The refusal comes before `work`, so a refused write stores nothing. As `calls` is at least 1
    // here, a `refused` of 0 never matches.
    if (this.calls === this.refused) throw new Error('busy');
    return work();
  },
};
jest.mock('expo-secure-store', () => ({
  getItemAsync: (key: string) => mockPhone.call(() => mockPhone.keystore.get(key) ?? null),
  setItemAsync: (key: string, text: string) =>
    mockPhone.call(() => void mockPhone.keystore.set(key, text)),
  deleteItemAsync: (key: string) => mockPhone.call(() => void mockPhone.keystore.delete(key)),
}));
jest.mock('expo-sqlite', () => ({
  // Opening the database is neither counted nor refused; only the three calls on it are.
  openDatabaseAsync: async () => ({
    execAsync: () => mockPhone.call(() => undefined),
    getFirstAsync: (_sql: string, key: string) =>
      mockPhone.call(() => ({ value: mockPhone.texts.get(key) ?? null })),
    runAsync: (_sql: string, [key, text]: string[]) =>
      mockPhone.call(() => void mockPhone.texts.set(key, text)),
  }),
}));

/** Opens the phone's stores as each start of the app does. */
function openStores(): { secureStore: KeyValueStore; textStore: KeyValueStore } {
  // Without this, `require` would return the same stores again, with whatever they hold in memory.
  jest.resetModules();
  return { ...require('@/platform/secure-store'), ...require('@/platform/text-store') };
}

/** Runs `task` without a failure, then once for each of its calls, which the phone refuses. */
async function refuseEachCall(prepare: () => Promise<unknown>, task: () => Promise<void>) {
  let calls = 0;
  // The limit grows after the first round: if that counts 3 calls, rounds with `refused` 1, 2 and
  // 3 follow, four in all.
  for (let refused = 0; refused <= calls; refused += 1) {
    mockPhone.keystore.clear();
    mockPhone.texts.clear();
    mockPhone.refused = 0;
    await prepare();
    // Set only after `prepare`, so that its calls are neither refused nor counted.
    Object.assign(mockPhone, { calls: 0, refused });
    await task();
    if (refused === 0) calls = mockPhone.calls;
  }
  // With no call counted, no refusal would have been tried and the test would prove nothing.
  expect(calls).toBeGreaterThan(0);
}

test('one refused call of the store does not undo a log-out', async () => {
  const { transport } = new TestService({
    'POST /api/account/login': [
      200,
      { email: 'rima@x.org', name: null, avatarId: null, token: 'r'.repeat(43) },
    ],
    'POST /api/account/logout': [200],
  });
  const start = () =>
    new WebAccountClient({
      apiBase: 'https://lumora.test',
      store: openStores().secureStore,
      transport,
    });
  await refuseEachCall(
    () => start().login('rima@x.org', 'tea at seven'),
    async () => {
      await start().signOut();
      // From here on nothing is refused, so the restarted client reads what the log-out really
      // left behind.
      mockPhone.refused = 0;
      expect(await start().accessToken()).toBeNull();
    },
  );
});

test('one refused call of the store does not mute the app', async () => {
  await refuseEachCall(
    async () => undefined,
    async () => {
      const audio = new AppAudio({
        store: audioDeviceStore(openStores().textStore),
        driver: () => null,
        watchForeground: () => () => undefined,
        random: () => 0,
      });
      const stop = audio.start();
      // `start` does not wait for the preferences to be read, so the test must. Nothing was stored
      // before, hence the defaults.
      await flushPromises();
      expect(audio.snapshot().preferences).toEqual(DEFAULT_AUDIO);
      stop();
    },
  );
});

test('one refused call of the store does not hide the way back to a table', async () => {
  const start = () => {
    const { secureStore } = openStores();
    return createTableStore({
      endpoint: '',
      storage: async () => secureStore,
      sessionHeaders: async () => ({}),
      onIdentityChange: () => undefined,
      keepResult: async () => undefined,
    });
  };
  await refuseEachCall(
    async () => undefined,
    async () => {
      start().rememberRoom(roomView.parse(trixTable), null);
      await flushPromises();
      // The refusal stays on, so it may hit the writing of the table or its reading after this
      // restart.
      const restarted = start();
      await restarted.loadActiveTables();
      expect(restarted.snapshot().tables).toMatchObject([{ code: trixTable.code }]);
    },
  );
});
