import type { KeyValueStore } from './key-value-store';

// These tests need the phone's real stores. Only what Android does behind them is replaced.
jest.unmock('./secure-store');
jest.unmock('./text-store');

/** What Android answers while its disk is full. */
let mockRefusal: string | null = null;
const mockRows = new Map<string, string>();
let mockHasTable = false;
/** Whether the keystore, too, needs space before it can lock anything. */
let mockNeedsSpace = false;
jest.mock('expo-sqlite', () => {
  const write = async (work: () => void) => {
    if (mockRefusal) throw new Error(`Call to function has been rejected.\n→ ${mockRefusal}`);
    work();
  };
  return {
    openDatabaseAsync: async () => ({
      execAsync: async () => mockHasTable || write(() => (mockHasTable = true)),
      getFirstAsync: async (_sql: string, key: string) =>
        mockRows.has(key) ? { value: mockRows.get(key) } : null,
      runAsync: (_sql: string, given: string[]) =>
        write(() => {
          for (let at = 0; at < given.length; at += 2) mockRows.set(given[at], given[at + 1]);
        }),
    }),
  };
});

/** The keystore's entries as they are in memory, and as they will be at the next start. */
const mockKeystore = { now: new Map<string, string>(), stored: new Map<string, string>() };
jest.mock('expo-secure-store', () => {
  const store = () => {
    if (!mockRefusal) mockKeystore.stored = new Map(mockKeystore.now);
    return !mockRefusal;
  };
  return {
    getItemAsync: async (key: string) => mockKeystore.now.get(key) ?? null,
    setItemAsync: async (key: string, text: string) => {
      if (mockRefusal && mockNeedsSpace) throw new Error('Could not encrypt the value');
      mockKeystore.now.set(key, text);
      store();
    },
    deleteItemAsync: async (key: string) => {
      mockKeystore.now.delete(key);
      if (!store()) throw new Error('Could not delete the item from SecureStore');
    },
  };
});

/** Opens the phone's stores as each start of the app does. */
function start(): { secureStore: KeyValueStore; textStore: KeyValueStore } {
  mockKeystore.now = new Map(mockKeystore.stored);
  jest.resetModules();
  return { ...require('./secure-store'), ...require('./text-store') };
}

test.each([
  ['Error code \r: database or disk is full', false],
  ['Error code \x0e: unable to open database file', true],
  ["Could not open database file:///data. Couldn't create directory '/data'.", false],
])('a phone that is full from its first start works, and stores all later: %j', async (...full) => {
  const [refusal, needsSpace] = full;
  mockNeedsSpace = needsSpace;
  jest.useFakeTimers();
  mockRows.clear();
  mockKeystore.stored.clear();
  mockHasTable = false;
  mockRefusal = refusal;
  const { secureStore, textStore } = start();
  const read = (from: ReturnType<typeof start>) =>
    Promise.all([from.secureStore.get('token'), from.textStore.get('game')]);
  expect(await read({ secureStore, textStore })).toEqual([null, null]);
  await secureStore.set('token', 'secret');
  await textStore.set('game', 'xo');
  expect(await read({ secureStore, textStore })).toEqual(['secret', 'xo']);
  expect(secureStore.forgets).toBe(true);

  mockRefusal = null;
  await jest.advanceTimersByTimeAsync(10_000);
  expect(secureStore.forgets).toBe(false);
  expect(await read(start())).toEqual(['secret', 'xo']);
  // The keystore holds the key to the secret, not the texts.
  expect([mockRows.size, mockKeystore.stored.size]).toEqual([2, 1]);
});
