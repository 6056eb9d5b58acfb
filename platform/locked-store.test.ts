/*
 * Runs `lockedStore` on two in-memory stores that stand for the keystore and the texts, and checks
 * what they hold after restarts, refusals and a full disk. `newPhone` makes both once; each call
 * of its `start` opens a new store on the same entries, so only what was really written is found
 * at the next start. Refusals come from the number in `refused`, from `failure` or from a spy on a
 * method. The timers are fake, so a wait inside the store ends only when a test moves the clock,
 * by itself or through `patiently`.
 */
import { randomUUID } from 'node:crypto';

import { DiskFull } from './disk-full';
import { lockedStore } from './locked-store';
import { MemoryStore } from './memory-store';
import { PatientStore, type TextDisk } from './patient-store';

/** Refuses the call with the number `refused`, counted from 1. */
class PhoneStore extends MemoryStore {
  calls = 0;
  refused = 0;

  override async get(key: string) {
    await this.take();
    return super.get(key);
  }

  override async set(key: string, value: string) {
    await this.take();
    return super.set(key, value);
  }

  async write(texts: Parameters<TextDisk['write']>[0]) {
    // Goes through `set`, so each text counts as a call of its own.
    for (const [key, text] of texts) await this.set(key, text);
  }

  private async take() {
    this.calls += 1;
    // Decided before the pause, because calls that overlap raise `calls` meanwhile. Counting
    // starts at 1, so a `refused` of 0 refuses nothing.
    const isRefused = this.calls === this.refused;
    await null;
    if (isRefused) throw new Error('busy');
  }
}

function newPhone() {
  const keystore = new PhoneStore();
  const texts = new PhoneStore();
  // Leaves out empty texts, since a cleared entry stays in the map.
  const secrets = () => [...keystore.entries].filter(([, text]) => text);
  /** The store as the app opens it at each start. */
  const start = () =>
    lockedStore({ keystore, texts: new PatientStore(texts), randomUuid: randomUUID });
  return { keystore, texts, secrets, start };
}

/** Lets the app wait as long as it wants to. */
async function patiently<T>(work: Promise<T>): Promise<T> {
  // The clock has to move before `work` is awaited: a call that waits for a timer would hang
  // otherwise.
  await jest.runAllTimersAsync();
  return work;
}

beforeEach(() => jest.useFakeTimers());

test('entries lie locked in the texts, and the keystore only holds their key', async () => {
  const { texts, secrets, start } = newPhone();
  const store = start();
  await store.set('token', 'أهلًا 😀');
  await store.set('copy', 'أهلًا 😀');
  await store.set('name', '');
  expect(await store.get('token')).toBe('أهلًا 😀');

  const restarted = start();
  expect(await restarted.get('token')).toBe('أهلًا 😀');
  expect(await restarted.get('name')).toBe('');
  expect(await restarted.get('other')).toBeNull();
  expect(secrets()).toHaveLength(1);
  expect(JSON.stringify([...texts.entries])).not.toContain('أهلًا');
  // A locked text begins with its nonce: 24 bytes, or 48 hex digits. Both entries hold the same
  // words, so a nonce that was used twice would leave a set of size 1.
  const nonces = ['token', 'copy'].map((name) => texts.entries.get(name)!.slice(0, 48));
  expect(new Set(nonces).size).toBe(2);
});

test('an entry that was garbled, or that belongs to another name, is missing', async () => {
  const { texts, start } = newPhone();
  const store = start();
  await store.set('mine', 'Rima');
  const locked = texts.entries.get('mine')!;
  // Changes the last hex digit, so the text is still valid hex but fails the cipher's check.
  const changed = locked.slice(0, -1) + (locked.endsWith('0') ? '1' : '0');
  // `unlock` returns null for each of these. 60 digits are 30 bytes, which leaves 6 after the
  // nonce, fewer than the 16 of the cipher's tag; `slice(1)` leaves an odd number of digits; the
  // last two are not hex.
  for (const text of [changed, locked.slice(0, 60), locked.slice(1), 'Rima', 'null']) {
    texts.entries.set('mine', text);
    expect(await store.get('mine')).toBeNull();
  }
  // The name is authenticated with the text, so even an intact entry fails under another one.
  texts.entries.set('yours', locked);
  expect(await store.get('yours')).toBeNull();
  await store.set('mine', 'Lina');
  expect(await store.get('mine')).toBe('Lina');
});

test('without an entry, neither a key is made nor the keystore read for one', async () => {
  const { keystore, start } = newPhone();
  const read = jest.spyOn(keystore, 'get');
  const store = start();
  await store.get('token');
  await store.set('logout', '');
  expect(await store.get('logout')).toBe('');
  // `token` is looked up because `texts` has nothing for it. An empty text is stored without a key
  // and read back from `texts`; the keystore only gets it to clear an older entry.
  expect(read.mock.calls).toEqual([['token']]);
  expect([...keystore.entries.keys()]).toEqual(['logout']);
});

test('entries of an older version are found, and leave the keystore', async () => {
  const { keystore, secrets, start } = newPhone();
  keystore.entries.set('token', 'old').set('name', 'Huda').set('logout', '');
  const store = start();
  expect(await Promise.all(['token', 'name', 'logout'].map((name) => store.get(name)))).toEqual([
    'old',
    'Huda',
    '',
  ]);
  // The three reads have queued their moves in the same chain, so they are done before this write
  // is.
  await patiently(store.set('token', 'new'));
  expect(secrets()).toHaveLength(1);
  const restarted = start();
  expect(await restarted.get('token')).toBe('new');
  expect(await restarted.get('name')).toBe('Huda');
});

test('an old entry that was replaced never comes back, and leaves the keystore as soon as it can', async () => {
  const { keystore, secrets, start } = newPhone();
  keystore.entries.set('token', 'old').set('owner', 'Huda');
  // Takes the key but refuses to be cleared, so both old entries stay in the keystore.
  const write = jest.spyOn(keystore, 'set').mockImplementation(async (name, text) => {
    if (text === '') throw new Error('busy');
    keystore.entries.set(name, text);
  });
  await start().set('token', 'new');
  // `texts` is asked first, which hides the old entry that is still in the keystore.
  expect(await start().get('token')).toBe('new');
  const store = start();
  await store.set('token', '');
  await store.set('owner', '');
  expect([await store.get('token'), await store.get('owner')]).toEqual(['', '']);
  // The key and the two old entries.
  expect(secrets()).toHaveLength(3);

  write.mockRestore();
  await store.set('owner', '');
  // A new store has an empty `cleared`, so reading the empty text makes it clear the old entry
  // again.
  expect(await start().get('token')).toBe('');
  await jest.runAllTimersAsync();
  expect(secrets()).toHaveLength(1);
});

test('an old entry that is replaced while it is read is neither missing nor stored again', async () => {
  const { keystore, start } = newPhone();
  keystore.entries.set('device', 'old').set('name', 'old');
  const store = start();
  const read = jest.spyOn(keystore, 'get');
  // The write finishes while `get` still waits for the keystore, and clears the old entry there.
  read.mockImplementationOnce(async (name) => {
    await store.set(name, 'new');
    await jest.runAllTimersAsync();
    // Turns the cleared text into null. `get` then finds the name in `cleared` and looks into
    // `texts` again, instead of reporting a missing entry.
    return keystore.entries.get(name) || null;
  });
  expect(await store.get('device')).toBe('new');

  // This time the read still brings the old text, and `get` queues a move. The move expects
  // nothing in `texts`, finds the new entry there and writes nothing.
  read.mockImplementationOnce(async (name) => {
    await store.set(name, 'new');
    return 'old';
  });
  await store.get('name');
  await jest.runAllTimersAsync();
  expect(await store.get('name')).toBe('new');
});

test('entries that are first written at the same time share one key, and keep their order', async () => {
  const { keystore, start } = newPhone();
  const write = jest.spyOn(keystore, 'set');
  const store = start();
  const names = ['a', 'b', 'c'];
  await Promise.all(names.map((name) => store.set(name, `of ${name}`)));
  // The empty text needs no key, so without the chain it could be stored first and then be
  // overwritten by `secret`.
  await Promise.all([store.set('token', 'secret'), store.set('token', '')]);
  // Clearing writes empty texts; the one that is left is the key.
  expect(write.mock.calls.filter(([, text]) => text)).toHaveLength(1);
  const restarted = start();
  const read = jest.spyOn(keystore, 'get');
  expect(await Promise.all(names.map((name) => restarted.get(name)))).toEqual([
    'of a',
    'of b',
    'of c',
  ]);
  // The three reads share one search for the key.
  expect(read).toHaveBeenCalledTimes(1);
  expect(await restarted.get('token')).toBe('');
});

test('no single refused call loses an entry', async () => {
  let calls = 1;
  // The round with 0 refuses nothing and tells how many calls the keystore gets. Each later round
  // refuses the next call, until `refused` exceeds the number of calls in the round before.
  for (let refused = 0; refused <= calls; refused += 1) {
    const { keystore, secrets, start } = newPhone();
    keystore.entries.set('name', 'Huda');
    keystore.refused = refused;
    await patiently(start().set('token', '1'));
    const store = start();
    expect(await store.get('token')).toBe('1');
    expect(await store.get('name')).toBe('Huda');
    await patiently(store.set('token', '2'));
    const restarted = start();
    expect([await restarted.get('token'), await restarted.get('name')]).toEqual(['2', 'Huda']);
    expect(secrets()).toHaveLength(1);
    calls = keystore.calls;
  }
  // Shows that the loop did not end after a few rounds.
  expect(calls).toBeGreaterThan(5);
});

test('a keystore that is busy for a moment makes the app wait, and not start anew', async () => {
  const { keystore, secrets, start } = newPhone();
  await start().set('token', 'kept');
  const before = secrets();
  keystore.failure = new Error('busy');
  const store = start();
  const reading = store.get('token');
  const writing = store.set('name', 'Huda');
  // Less than the 2000 ms of `BUSY_MS`, so the keystore answers when it is asked again. The write
  // needs the same key and waits with the read.
  await jest.advanceTimersByTimeAsync(1000);
  keystore.failure = null;
  await jest.runAllTimersAsync();
  expect([await reading, await writing]).toEqual(['kept', undefined]);
  expect(await start().get('name')).toBe('Huda');
  expect(secrets()).toEqual(before);
});

test('on a new phone with the old one’s texts, the entries are missing until they are written anew', async () => {
  const { keystore, start } = newPhone();
  await start().set('token', 'old');
  await start().set('name', 'Huda');
  keystore.entries.clear();
  const store = start();
  expect(await store.get('token')).toBeNull();
  await store.set('token', 'new');
  // `name` is still locked with the lost key, so only `token` can be unlocked with the new one.
  const restarted = start();
  expect([await restarted.get('token'), await restarted.get('name')]).toEqual(['new', null]);
});

test.each([
  ['everything', ['get', 'set']],
  ['to tell what it holds', ['get']],
] as const)(
  'if the keystore refuses %s, the app goes on without it, and finds the rest when it recovers',
  async (_, refused) => {
    const { keystore, start } = newPhone();
    const refuse = () =>
      refused.map((call) => jest.spyOn(keystore, call).mockRejectedValue(new Error('refused')));
    await start().set('token', 'old');
    await start().set('name', 'Huda');
    keystore.entries.set('device', 'from an older version');
    const refusals = refuse();
    const store = start();
    // Until something is stored, nothing is missing: callers would replace it.
    await patiently(expect(store.get('name')).rejects.toThrow('refuses'));
    // Unlike `name`, this entry has no locked text that would prove it exists, so the read gives
    // null instead of failing.
    expect(await patiently(store.get('device'))).toBeNull();
    // `makeKey` asks for the old key before it stores one. As that fails, the new key goes to
    // `texts`, and the old one is kept even where the keystore would accept a write.
    await patiently(store.set('token', 'new'));
    expect([await store.get('token'), await store.get('name')]).toEqual(['new', null]);

    // From the next start on, the app no longer waits for the keystore.
    const restarted = start();
    // Read without `patiently`: a wait for the keystore would hang here.
    expect(await restarted.get('token')).toBe('new');
    expect(await restarted.get('name')).toBeNull();
    await restarted.set('language', 'ar');

    refusals.forEach((refusal) => refusal.mockRestore());
    const recovered = start();
    const read = () =>
      Promise.all(['token', 'language', 'name', 'device'].map((name) => recovered.get(name)));
    const all = ['new', 'ar', 'Huda', 'from an older version'];
    // `name` does not open with the key in `texts`, so `read` tries the one in the keystore.
    // `device` is still in the keystore itself.
    expect(await read()).toEqual(all);
    await jest.runAllTimersAsync();
    // By now both entries have been moved, so they are found without the keystore.
    refuse();
    expect(await read()).toEqual(all);
  },
);

test('a new phone whose keystore takes nothing keeps its entries all the same', async () => {
  const { keystore, start } = newPhone();
  // Reading still works and finds no key, so just the attempt to store one fails, and the key goes
  // to `texts`.
  jest.spyOn(keystore, 'set').mockRejectedValue(new Error('refused'));
  await patiently(start().set('token', 'kept'));
  expect(await start().get('token')).toBe('kept');
});

test('a failure to store an entry reaches the caller, who can try again', async () => {
  const { texts, start } = newPhone();
  const store = start();
  texts.failure = new Error('disk full');
  await expect(store.set('token', '1')).rejects.toThrow('disk full');
  await expect(store.get('token')).rejects.toThrow('disk full');
  // The failed write must neither block the chain nor leave its failed search for the key behind,
  // or the next attempt would fail too.
  texts.failure = null;
  await store.set('token', '2');
  expect(await store.get('token')).toBe('2');
});

test.each([
  ['takes it', false],
  ['refuses it for good', true],
])(
  'on a full phone, no entry is stored before the key, also if the keystore then %s',
  async (_, refuses) => {
    const { keystore, texts, start } = newPhone();
    // The key cannot be stored, so `makeKey` has `texts` hold back what is locked with it.
    const keepKey = jest.spyOn(keystore, 'set').mockRejectedValue(new DiskFull());
    const write = jest.spyOn(texts, 'write').mockRejectedValue(new DiskFull());
    const store = start();
    await store.set('token', '1');
    await store.set('name', 'Huda');
    await store.set('token', '2');
    // The entries are readable while they wait, but would be lost if the app ended.
    expect([await store.get('token'), store.forgets]).toEqual(['2', true]);

    write.mockRestore();
    await jest.advanceTimersByTimeAsync(10_000);
    // There is space for the texts again, but they still wait for their key.
    expect([texts.entries.size, store.forgets]).toEqual([0, true]);

    // An error other than `DiskFull` makes `keepLater` store the key in `texts`; otherwise it goes
    // to the keystore.
    if (refuses) keepKey.mockRejectedValue(new Error('refused'));
    else keepKey.mockRestore();
    await jest.advanceTimersByTimeAsync(10_000);
    expect(store.forgets).toBe(false);
    const restarted = start();
    expect([await restarted.get('token'), await restarted.get('name')]).toEqual(['2', 'Huda']);
  },
);

test.each(['new', ''])(
  'on a full phone, the entry of an older version stays until the new one is stored: %j',
  async (text) => {
    const { keystore, texts, start } = newPhone();
    // Puts a key into the keystore first, so that only the write to `texts` can fail below.
    await start().set('name', 'Huda');
    keystore.entries.set('token', 'old');
    const write = jest.spyOn(texts, 'write').mockRejectedValue(new DiskFull());
    const store = start();
    // The new text waits in memory, and `clear` does nothing while `texts` is full, so the next
    // start still finds `old`.
    await store.set('token', text);
    expect([await store.get('token'), await start().get('token')]).toEqual([text, 'old']);
    write.mockRestore();
    await jest.advanceTimersByTimeAsync(10_000);
    expect(await start().get('token')).toBe(text);
  },
);
