/*
 * Runs `LocalSession` through a small counting game kept in a memory store, and checks both the
 * results and the exact text left in the store. `CountSession` turns its moves into `begin` and
 * `advance` calls, and `format` decides what may be read back. Each session has to be loaded
 * before it can start, change or discard a game. Opening a second session on the same store stands
 * for opening the app again. The tables near the end feed stored texts and entered players
 * straight to the reading and starting rules.
 */
import { z } from 'zod';

import { MemoryStore } from '@/platform/memory-store';

import { MAX_REVISION, revision, savedId, savedTime } from './fields';
import { deepCopy, expectUnfinished, LocalSession } from './local-session';
import type { SessionFormat } from './record';
import { expectSavedRoster, normalPlayers, type Player, rosterEntry } from './roster';

// A small game of counting, with two versions of its record: the first one has no `goal`.
const countdown = z.strictObject({
  id: savedId,
  roster: z.array(rosterEntry),
  count: z.int(),
  goal: z.int(),
  revision,
  finishedAt: savedTime.nullable(),
});
type Count = z.infer<typeof countdown>;
const players = { min: 2, max: 3 };
/**
 * Throws for a roster that no start could have produced; `readRecord` turns that into
 * "session_corrupt". New records pass through here too, because `commit` reads its own payload
 * back before writing it.
 */
const valid = (saved: Count) => {
  expectSavedRoster(saved, players);
  return saved;
};
const format: SessionFormat<Count> = {
  key: 'count',
  versions: {
    1: {
      maxLength: 600,
      // The `goal` is added only after the parse, so an old game comes out in the current shape,
      // with a goal of 3.
      read: (session) => valid({ ...countdown.omit({ goal: true }).parse(session), goal: 3 }),
    },
    2: { maxLength: 800, read: (session) => valid(countdown.parse(session)) },
  },
  // Writes version 2 whatever was read, so a version 1 game is upgraded by its next saved change.
  // A discarded game becomes a record with a null session.
  record: (session) => ({ v: 2, session }),
};

/**
 * `begin`, `advance` and `identify` are protected, so the tests need a subclass to reach them.
 */
class CountSession extends LocalSession<Count> {
  start(entered: Player[]) {
    // The copy is made during the call, because the function given to `begin` may run later, after
    // the caller has changed its list.
    const given = deepCopy(entered);
    return this.begin(() => ({
      ...this.identify(normalPlayers(given, players)),
      count: 0,
      goal: 3,
      revision: 0,
      finishedAt: null,
    }));
  }

  add(step: number) {
    return this.advance((saved) => {
      // Throwing here, or for a step of 0, happens before `commit`, so a refused move leaves
      // neither a pending write nor a changed game.
      expectUnfinished(saved.count >= saved.goal, saved.revision);
      if (step === 0) throw new Error('invalid_action');
      const count = saved.count + step;
      // The clock is asked only by the move that reaches the goal: from 1, a step of 2 gives 3 >=
      // 3 and a finish time, while a step of 1 gives 2 and null.
      const finishedAt = count >= saved.goal ? this.sources.now() : null;
      return { ...saved, count, revision: saved.revision + 1, finishedAt };
    });
  }

  stay() {
    // Handing back the very same object is what tells `advance` to skip the write; an equal copy
    // would be written.
    return this.advance((saved) => saved);
  }
}

/**
 * Predictable ids: `id(12)` begins with "00000012". They stay distinct for different numbers.
 */
const id = (n: number) => `${String(n).padStart(8, '0')}-0000-4000-8000-000000000000`;
const rami = { name: 'Rami', face: 3 };
/**
 * The extra spaces are deliberate: `playerName` trims them and joins the inner ones, giving the
 * "Dana K" of the `saved` fixture.
 */
const dana = { name: ' Dana  K ', face: 41 };
const NOW = '2026-03-01T19:30:00.000Z';

function openSession(store = new MemoryStore(), now = NOW) {
  // Counts anew for each opened session. `identify` takes the id of the game first, so the game
  // gets `id(1)` and the two seats `id(2)` and `id(3)`.
  let ids = 0;
  return {
    store,
    session: new CountSession(format, store, { id: () => id(++ids), now: () => now }),
  };
}

async function startedSession() {
  const opened = openSession();
  await opened.session.load();
  await opened.session.start([rami, dana]);
  return opened;
}

const text = (v: unknown, session: unknown, more = {}) => JSON.stringify({ v, session, ...more });
/**
 * The state expected after a start and one `add(1)`. Tests compare it as text as well, so its keys
 * must keep the order in which the session writes them.
 */
const saved: Count = {
  id: id(1),
  roster: [
    { id: id(2), name: 'Rami', face: 3 },
    { id: id(3), name: 'Dana K', face: 41 },
  ],
  count: 1,
  goal: 3,
  revision: 1,
  finishedAt: null,
};

test('a game is saved at its start and after every move, until it is discarded', async () => {
  const { store, session } = openSession();
  expect(await session.load()).toBeNull();
  const entered = [{ ...rami }, { ...dana }];
  const starting = session.start(entered);
  // Must come before the await, or the test would not show that `start` took its own copy.
  entered[0].name = 'changed after the call';
  expect(await starting).toEqual({ ...saved, count: 0, revision: 0 });

  await session.add(1);
  expect(store.entries.get('count')).toBe(text(2, saved));
  const copy = session.current()!;
  copy.roster[0].name = 'changed by the reader';
  expect(session.current()).toEqual(saved);
  expect(await openSession(store).session.load()).toEqual(saved);

  expect(await session.add(2)).toMatchObject({ count: 3, finishedAt: NOW });
  await expect(session.add(1)).rejects.toThrow('session_finished');
  await expect(session.start([rami, dana])).rejects.toThrow('session_exists');
  expect(await session.discard()).toBeNull();
  // Discarding overwrites the entry instead of removing it, and the session still counts as
  // loaded: the next move fails with "no_session", not "not_loaded".
  expect(store.entries.get('count')).toBe(text(2, null));
  await expect(session.add(1)).rejects.toThrow('no_session');
});

test('names may have joined letters and emoji', async () => {
  const { store, session } = openSession();
  await session.load();
  const started = await session.start([
    { name: 'علی\u200cرضا', face: 3 },
    { name: 'Dana 👩\u200d🍳', face: 41 },
  ]);
  expect(await openSession(store).session.load()).toEqual(started);
});

test('moves requested together run one after the other, even if one of them fails', async () => {
  const { session } = await startedSession();
  const refused = session.add(0);
  // Neither call waits for the other. The second must start from the first one's result; if both
  // started from 0, both counts would be 1.
  const [first, second] = [session.add(1), session.add(1)];
  await expect(refused).rejects.toThrow('invalid_action');
  expect([(await first).count, (await second).count]).toEqual([1, 2]);
});

test('a move that could not be saved is not shown, and blocks all others until a retry or a discard', async () => {
  const { store, session } = await startedSession();
  store.failure = new Error('disk full');
  await expect(session.add(1)).rejects.toThrow('disk full');
  expect(session.hasPending()).toBe(true);
  // The new count waits in the pending write while the snapshot keeps the last stored game.
  expect(session.snapshot()).toMatchObject({ saved: { count: 0 }, writeFailed: true });
  for (const blocked of [() => session.add(1), () => session.load()]) {
    await expect(blocked()).rejects.toThrow('storage_pending');
  }
  await expect(session.retry()).rejects.toThrow('disk full');

  store.failure = null;
  // A retry writes the kept payload again and does not repeat the move, so the count is 1 and not
  // 2.
  expect(await session.retry()).toMatchObject({ count: 1 });
  expect(session.snapshot()).toMatchObject({ saved: { count: 1 }, writeFailed: false });

  store.failure = new Error('disk full');
  await expect(session.add(1)).rejects.toThrow('disk full');
  store.failure = null;
  // `discard` does not check for a pending write; its own empty record replaces the one that
  // failed.
  await session.discard();
  expect([session.current(), session.hasPending()]).toEqual([null, false]);
});

test('a record that cannot be read stays until the players discard it', async () => {
  const { store, session } = openSession();
  await expect(session.discard()).rejects.toThrow('not_loaded');
  await expect(session.start([rami, dana])).rejects.toThrow('not_loaded');

  store.entries.set('count', text(3, saved));
  await expect(session.load()).rejects.toThrow('session_version');
  await expect(session.start([rami, dana])).rejects.toThrow('session_version');
  await expect(session.add(1)).rejects.toThrow('session_version');
  // With no pending write, `retry` reads the store again and meets the same refusal.
  await expect(session.retry()).rejects.toThrow('session_version');
  expect(store.entries.get('count')).toBe(text(3, saved));

  // Allowed although loading failed, because `discard` only asks that a load was attempted. Its
  // successful write also clears the refusal, so a new game can start.
  await session.discard();
  expect(await session.start([rami, dana])).toMatchObject({ count: 0 });
});

test('a move that changes nothing, or would make the saved game unreadable, writes nothing', async () => {
  const { store, session } = await startedSession();
  const before = store.entries.get('count');
  store.failure = new Error('must not be asked');
  expect(await session.stay()).toMatchObject({ count: 0 });
  // A count of 0.5 is no integer, so reading the payload back fails before `pending` is set, and
  // later moves are not blocked.
  await expect(session.add(0.5)).rejects.toThrow('session_corrupt');
  expect(session.hasPending()).toBe(false);
  expect(store.entries.get('count')).toBe(before);

  const lateClock = openSession(store, '2026-03-01T19:30:00Z').session;
  store.failure = null;
  await lateClock.load();
  // A step of 3 reaches the goal at once, which makes the session ask this clock.
  await expect(lateClock.add(3)).rejects.toThrow('invalid_time');
});

const { goal, ...older } = saved;
/**
 * Spaces after JSON do not change its meaning, so only the length is tested. A version 1 text of
 * 601 characters passes the overall limit of 800 but not its own limit of 600.
 */
const padded = (record: string, length: number) => record.padEnd(length, ' ');
const renamed = (name: string) => ({
  ...saved,
  roster: [{ ...saved.roster[0], name }, saved.roster[1]],
});
// A string in the third place is the expected error code; anything else is the expected game. The
// version is looked up before the rest is checked, so an unknown version gives "session_version"
// even with extra keys or a session that is no object.
test.each<[string, string, Count | null | string]>([
  ['no game', text(2, null), null],
  ['an older version', text(1, older), { ...older, goal }],
  ['the longest text', padded(text(2, saved), 800), saved],
  ['one character more than the longest text', padded(text(2, saved), 801), 'session_corrupt'],
  ['an older version that is too long', padded(text(1, older), 601), 'session_corrupt'],
  // Before text fields refused it, this letter was a way to have an invisible name.
  ['an older name that nobody sees', text(2, renamed('\u1160')), renamed('\u1160')],
  ['no JSON', '{"v":2', 'session_corrupt'],
  ['a list', '[2]', 'session_corrupt'],
  ['a later version, whatever it holds', text(3, 'anything', { more: 1 }), 'session_version'],
  ['a version that is no number', text('2', saved), 'session_corrupt'],
  ['another key beside the game', text(2, saved, { more: 1 }), 'session_corrupt'],
  ['another key in the game', text(2, { ...saved, more: 1 }), 'session_corrupt'],
  ['a name with spaces around it', text(2, renamed('Rami ')), 'session_corrupt'],
  ['two players with the same name', text(2, renamed('dana k')), 'session_corrupt'],
  ['a player with the id of the game', text(2, { ...saved, id: id(3) }), 'session_corrupt'],
  ['too many changes', text(2, { ...saved, revision: MAX_REVISION + 1 }), 'session_corrupt'],
  [
    'a time without milliseconds',
    text(2, { ...saved, finishedAt: '2026-03-01T19:30:00Z' }),
    'session_corrupt',
  ],
])('a stored record is read or refused: %s', async (_case, stored, expected) => {
  const { store, session } = openSession();
  store.entries.set('count', stored);
  if (typeof expected === 'string') await expect(session.load()).rejects.toThrow(expected);
  else expect(await session.load()).toEqual(expected);
});

// `normalPlayers` runs before `identify`, so these rosters are refused before any id is requested.
test.each<[string, Player[]]>([
  ['one player', [rami]],
  ['four players', [rami, dana, { name: 'A', face: 1 }, { name: 'B', face: 1 }]],
  [
    'the same name with a small letter, even on a Turkish phone',
    [
      { name: 'Ida', face: 1 },
      { name: 'ida', face: 2 },
    ],
  ],
  ['a name of spaces', [rami, { name: '  ', face: 1 }]],
  ['a name of joiners', [rami, { name: '\u200d \u200c', face: 1 }]],
  ['a name of 25 characters', [rami, { name: 'x'.repeat(25), face: 1 }]],
  ['a hidden direction mark', [rami, { name: 'Dana\u200f', face: 1 }]],
  ['a face that does not exist', [rami, { name: 'Dana', face: 42 }]],
])('no game starts with %s', async (_case, entered) => {
  const { session } = openSession();
  await session.load();
  await expect(session.start(entered)).rejects.toThrow('invalid_roster');
});

test('no game starts without valid and distinct ids', async () => {
  // Each source fails a different check: no source gives no ids, a constant one gives repeated
  // ids, and the last gives text that is no UUID.
  for (const source of [undefined, () => id(1), () => 'no-uuid']) {
    const session = new CountSession(format, new MemoryStore(), { id: source });
    await session.load();
    await expect(session.start([rami, dana])).rejects.toThrow('invalid_id');
  }
});
