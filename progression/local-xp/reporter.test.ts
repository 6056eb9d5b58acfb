/*
 * Tests LocalXpReporter against a simulated phone with its own store, clock and service. A test
 * lists the troubles that the next posts will meet, plays or flushes games, and then compares the
 * waiting queue with what was posted and credited. The main rule under test is that a game may be
 * sent several times but is credited once, because its id stays the same.
 */
import { MemoryStore } from '@/platform/memory-store';
import { forSeeds } from '@/tools/jest/seeds';

import {
  LOCAL_XP_MAX_AGE_MS,
  LOCAL_XP_QUEUE_LIMIT,
  type LocalXpEntry,
  readQueue,
  type XpAward,
} from './queue';
import { LocalXpReporter } from './reporter';

const NOON = Date.parse('2026-07-04T12:00:00Z');

/** A phone and its service, which credits each game once and repeats its answer to a repeated report. */
class Phone {
  readonly credited = new Map<string, XpAward>();
  readonly posts: string[] = [];
  /** What goes wrong with the next reports, in their order. All later ones succeed. */
  readonly trouble: ('offline' | 'answer lost' | 'invalid' | 'unauthenticated' | object)[] = [];
  now = NOON;
  signedIn = true;
  readonly store = new MemoryStore();
  private made = 0;

  readonly reporter = new LocalXpReporter({
    load: () => this.store.get('queue'),
    save: (text) => this.store.set('queue', text),
    signedIn: async () => this.signedIn,
    post: async (entry) => this.post(entry),
    now: () => this.now,
    uuid: () => `game-${++this.made}`,
  });

  get queue() {
    return readQueue(this.store.entries.get('queue') ?? null);
  }

  waiting() {
    return this.queue.map(({ gameId }) => gameId);
  }

  /**
   * Each post uses up one entry of `trouble`, and undefined lets it succeed. An object is returned
   * as the raw reply, which is how the tests send malformed answers.
   */
  private post({ gameId }: LocalXpEntry): unknown {
    this.posts.push(gameId);
    const trouble = this.trouble.shift();
    if (typeof trouble === 'object') return trouble;
    if (trouble === 'offline') throw new TypeError('Network request failed');
    if (trouble === 'invalid' || trouble === 'unauthenticated') throw new Error(trouble);
    // The credit is stored before a lost answer throws, as when the service has done its work but
    // the phone never hears of it. A repeated id finds the same award again, so `credited` does
    // not grow.
    const award = this.credited.get(gameId) ?? { amount: 20, capped: false };
    this.credited.set(gameId, award);
    if (trouble === 'answer lost') throw new Error('Account request timed out');
    return { recorded: true, ...award };
  }
}

test('a game that was finished offline earns its XP once the phone can report it', async () => {
  const phone = new Phone();
  phone.trouble.push('offline');
  // The start lies 5 seconds after the phone's clock, so it is cut back to the current time. Both
  // stored times are therefore noon.
  expect(await phone.reporter.report('xo', NOON + 5_000)).toBeNull();
  expect(phone.queue).toEqual([
    {
      gameId: 'game-1',
      game: 'xo',
      startedAt: '2026-07-04T12:00:00.000Z',
      occurredAt: '2026-07-04T12:00:00.000Z',
    },
  ]);

  // While signed out, the flush sends nothing and the new game is not even queued, so the list of
  // posts still holds only the first attempt.
  phone.signedIn = false;
  await phone.reporter.flush();
  expect(await phone.reporter.report('ludo', NOON)).toBeNull();
  expect([phone.waiting(), phone.posts]).toEqual([['game-1'], ['game-1']]);

  phone.signedIn = true;
  // The second post is credited but its answer is lost, so the game stays queued. The third
  // confirms and removes it, and the last flush finds nothing to send: 3 posts, 1 credit.
  phone.trouble.push('answer lost');
  await phone.reporter.flush();
  expect(phone.waiting()).toEqual(['game-1']);
  await phone.reporter.flush();
  await phone.reporter.flush();
  expect([phone.waiting(), phone.posts.length, phone.credited.size]).toEqual([[], 3, 1]);
});

test('every game counts exactly once, even if reports or answers are lost', async () => {
  const evenings: Promise<void>[] = [];
  // The evenings run side by side, each with its own phone. Their promises are collected because
  // the callback itself returns nothing to wait for.
  forSeeds(100, (random, seed) => void evenings.push(evening(random, seed)));
  await Promise.all(evenings);
});

async function evening(random: () => number, seed: number) {
  const phone = new Phone();
  const games = Array.from({ length: 12 }, (_, index) => `own-${index}`);
  for (const game of games) {
    if (random() < 0.3) phone.trouble.push('offline');
    if (random() < 0.3) phone.trouble.push('answer lost');
    // The next game begins without waiting for the answer.
    void phone.reporter.report('domino', NOON, game);
    // Reports the same game again under the same id. It is not queued twice, but it may well be
    // posted twice, which the service has to tolerate.
    if (random() < 0.3) void phone.reporter.report('domino', NOON, game);
    if (random() < 0.5) await phone.reporter.flush();
  }
  await phone.reporter.flush();
  // Troubles that were not used up are removed, so that the final flush can deliver whatever is
  // still waiting.
  phone.trouble.length = 0;
  await phone.reporter.flush();
  const credited = [...phone.credited.keys()].sort();
  // The seed is part of the compared object so that a failure shows which run to repeat.
  expect({ seed, credited, waiting: phone.waiting() }).toEqual({
    seed,
    credited: [...games].sort(),
    waiting: [],
  });
}

// Each row gives the troubles of one flush, the number of posts expected and the ids left. In the
// first, a is dropped, b is confirmed and c stays, after 3 posts. When the first game has to stay,
// the flush stops after 1 post. An ended session clears the whole queue.
test.each([
  [
    'a refused game is dropped, and one without a connection stays',
    ['invalid', undefined, 'offline'],
    3,
    ['c'],
  ],
  ['the service is down', ['offline'], 1, ['a', 'b', 'c']],
  ['an answer without an award', [{ amount: 3.5, capped: false }], 1, ['a', 'b', 'c']],
  ['an answer that does not say whether the limit is reached', [{ amount: 3 }], 1, ['a', 'b', 'c']],
  ['the session is over', ['unauthenticated'], 1, []],
])('sending the queued games: %s', async (_, trouble, posts, left) => {
  const phone = new Phone();
  for (const id of ['a', 'b', 'c']) {
    // One failure per report fills the queue, since a report posts only its own game and not the
    // older ones.
    phone.trouble.push('offline');
    await phone.reporter.report('memory', NOON, id);
  }
  phone.posts.length = 0;
  phone.trouble.push(...(trouble as Phone['trouble']));
  await phone.reporter.flush();
  expect([phone.posts.length, phone.waiting()]).toEqual([posts, left]);
});

test('the queue keeps games for a week, and no more than its limit', async () => {
  const phone = new Phone();
  const play = (id: string) => {
    phone.trouble.push('offline');
    return phone.reporter.report('speed', phone.now, id);
  };
  await play('too old');
  phone.now += 1;
  await play('just young enough');
  // Now the first game is one millisecond over the maximum age and the second exactly at it. The
  // limit is inclusive, so only the first is removed.
  phone.now += LOCAL_XP_MAX_AGE_MS;
  await play('new');
  expect(phone.waiting()).toEqual(['just young enough', 'new']);

  // Adds 79 games to the 2 that are waiting. That makes 81, one over the limit of 80, so the
  // oldest is cut and 'new' becomes the first.
  for (let index = 1; index < LOCAL_XP_QUEUE_LIMIT; index += 1) await play(`${index}`);
  expect(phone.queue).toHaveLength(LOCAL_XP_QUEUE_LIMIT);
  expect(phone.waiting()[0]).toBe('new');
});

test('a damaged queue keeps its valid games, and a failing store does not block later reports', async () => {
  const phone = new Phone();
  // The start 'x' is no date, yet the entry is valid: reading checks only that the fields are
  // strings. The copy whose game is the number 1 is filtered out.
  const entry = { gameId: 'a', game: 'xo', startedAt: 'x', occurredAt: new Date(NOON).toJSON() };
  const stored = JSON.stringify([null, 3, { ...entry, game: 1 }, entry]);
  expect([null, '', '{', '{}', stored].map((text) => readQueue(text).length)).toEqual([
    0, 0, 0, 0, 1,
  ]);

  phone.store.failure = new Error('locked');
  // A store error rejects the report instead of giving null, because only errors from sending are
  // caught.
  await expect(phone.reporter.report('xo', NOON)).rejects.toThrow('locked');
  phone.store.failure = null;
  expect(await phone.reporter.report('xo', NOON)).toEqual({ amount: 20, capped: false });
});
