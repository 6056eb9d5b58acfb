/*
 * Checks the stored form of the talk memory, the store that guards it against competing writers,
 * and the talker that uses both. The first group calls the parser, the encoder and the store
 * directly. The second draws pages on a talker over an in-memory store with fake timers, and looks
 * at the channel or the stored entry afterwards. The first page must have settled before an event
 * is drawn, since a talker ignores changes until its memory has been read.
 */
import { MemoryStore } from '@/platform/memory-store';

import { BUBBLE_MS } from './channel';
import { emptyTalkMemory, encodeTalkMemory, MAX_TALK_BYTES, parseTalkMemory } from './memory';
import type { PublicTalkState, TalkSeat } from './state';
import { createTalkStore, type TalkStore } from './store';
import { TableTalker, type TalkView } from './table-talker';

const CODE = '0123456789AB';
const KEY = `lumora.table-talk.v1.${CODE}`;

describe('the memory of a table', () => {
  const memory = {
    ...emptyTalkMemory(),
    sequence: 9,
    actors: { abc: 9 },
    used: { tookKing: ['t0', 'a12'] },
  };
  const stored = JSON.stringify(memory);

  test('is used only if all of it is valid', () => {
    expect(parseTalkMemory(encodeTalkMemory(memory))).toEqual(memory);
    // Nothing stored, an empty text and the version 1 text all count as a fresh start. The texts
    // in `bad` give null instead, which keeps a talker silent.
    for (const text of [null, '', '{"version":1,"seen":7}']) {
      expect(parseTalkMemory(text)).toEqual(emptyTalkMemory());
    }
    expect(parseTalkMemory(stored.replace('{', '{"more":1,'))).toEqual(memory);
    // Each text breaks one thing: not an object, not JSON, another version, a speaker at step 10
    // when the sequence is only 9, a speaker key of eight letters, a digit in a kind, the same
    // line id twice, and too many bytes.
    const bad = [
      '[]',
      'no json',
      stored.replace('"version":2', '"version":3'),
      stored.replace('"abc":9', '"abc":10'),
      stored.replace('"abc"', '"abcdefgh"'),
      stored.replace('tookKing', 'took2'),
      stored.replace('a12', 't0'),
      stored + ' '.repeat(MAX_TALK_BYTES),
    ];
    // Comparing the wrongly accepted texts with an empty list makes a failure show which ones they
    // are.
    expect(bad.filter((text) => parseTalkMemory(text) !== null)).toEqual([]);
    // The speaker's step 9 would lie beyond sequence 1, so the encoder refuses to produce a text
    // that the parser would reject.
    expect(() => encodeTalkMemory({ ...memory, sequence: 1 })).toThrow(
      'Invalid table speech ledger',
    );
  });

  test('is not written over a change that the writer does not know', async () => {
    const store = createTalkStore(new MemoryStore());
    // Both writes start before either is awaited, and both expect an empty entry. The first one
    // stores `one`, so the second no longer finds what it expected and gives false.
    const both = [store.commit(CODE, null, 'one'), store.commit(CODE, null, 'two')];
    expect(await Promise.all(both)).toEqual([true, false]);
    expect(await store.read(CODE)).toBe('one');
    await expect(store.read('abc')).rejects.toThrow('invalid_table_code');
    await expect(store.commit('abc', null, '')).rejects.toThrow('invalid_table_code');
  });
});

describe('the talk at the table on the screen', () => {
  const seats: TalkSeat[] = ['Ziad', 'Salma', 'Fares', 'Farah'].map((name) => ({
    name,
    bot: true,
  }));
  const start: PublicTalkState = {
    code: CODE,
    partners: false,
    phase: 'playing',
    contract: 'king',
    king: 0,
    turn: 0,
    handCounts: [13, 13, 13, 13],
    out: [],
    boardKey: '',
    lastTrick: null,
    doubleOpen: false,
    doubled: [],
    settled: 0,
    lastPoints: null,
  };
  /** Seat 1 takes the king of hearts, which the computer players always comment on. */
  const event = (turn = 0): PublicTalkState => ({
    ...start,
    turn,
    lastTrick: {
      winner: 1,
      cards: [0, 1, 2, 3].map((seat) => ({ seat, suit: 'hearts' as const, rank: 13 - seat })),
    },
  });
  const view = (state: PublicTalkState | null, more: Partial<TalkView> = {}): TalkView => ({
    state,
    seats,
    lang: 'en',
    enabled: true,
    speed: 'normal',
    ...more,
  });

  let store: MemoryStore;
  let memories: TalkStore;
  let talker: TableTalker;
  const sit = () => new TableTalker(memories);
  // Advancing by 0 ms lets pending promises finish without letting any time pass for the gaps
  // between lines.
  const settle = () => jest.advanceTimersByTimeAsync(0);

  beforeEach(async () => {
    jest.useFakeTimers({ now: 1_000_000 });
    store = new MemoryStore();
    memories = createTalkStore(store);
    talker = sit();
    talker.setPage(view(start));
    await settle();
  });
  afterEach(() => {
    talker.close();
    jest.useRealTimers();
  });

  test('a line disappears after its time, and earlier if the phase or the language changes', async () => {
    expect(talker.channel.get()).toBeNull();
    talker.setPage(view(event()));
    await settle();
    expect(talker.channel.get()).toMatchObject({ kind: 'tookKing', seat: 1 });
    await jest.advanceTimersByTimeAsync(BUBBLE_MS);
    expect(talker.channel.get()).toBeNull();

    // One round ends by a new phase, the other by a new language. Each goes back to `start`, waits
    // longer than any gap, and uses a turn of its own, because a change that is already in `seen`
    // would get no line.
    for (const end of [view({ ...event(1), phase: 'calling' }), view(event(1), { lang: 'de' })]) {
      talker.setPage(view(start));
      await jest.advanceTimersByTimeAsync(10_000);
      talker.setPage(view(event(end.lang === 'de' ? 2 : 1)));
      await settle();
      expect(talker.channel.get()).not.toBeNull();
      talker.setPage(end);
      // There is no `settle` before this check: `setPage` has to clear the channel at once, not
      // after the memory is stored.
      expect(talker.channel.get()).toBeNull();
      await jest.advanceTimersByTimeAsync(10_000);
    }
  });

  test.each<[string, () => void]>([
    ['during the intro of the table', () => talker.setPage(view(event(), { enabled: false }))],
    [
      'when storing the memory took too long',
      () => {
        // The original method is bound before the spy replaces it; otherwise the mock would call
        // itself. The delay of 401 ms is just over the 400 ms after which the talker drops a line.
        const set = store.set.bind(store);
        jest.spyOn(store, 'set').mockImplementation(async (...entry) => {
          await new Promise((resolve) => setTimeout(resolve, 401));
          return set(...entry);
        });
        talker.setPage(view(event()));
      },
    ],
  ])('nothing is said %s, and not later either', async (_, happen) => {
    happen();
    await jest.advanceTimersByTimeAsync(500);
    expect(talker.channel.get()).toBeNull();
    // Sequence 1 shows that the change was judged and stored although no line appeared, so it
    // cannot be commented on later.
    expect(parseTalkMemory(store.entries.get(KEY)!)!.sequence).toBe(1);
  });

  test('what happened while the app was in the background is not talked about', async () => {
    // Going to the background drops the previous state. The event then has nothing to be compared
    // with, and not even a memory is written.
    talker.setForeground(false);
    talker.setForeground(true);
    talker.setPage(view(event()));
    await settle();
    expect(store.entries.has(KEY)).toBe(false);
  });

  test('of two screens at one table only one talks', async () => {
    const other = sit();
    other.setPage(view(start));
    await settle();
    talker.setPage(view(event()));
    other.setPage(view(event()));
    await settle();
    // Both screens read an empty entry, but the talker on the first commits first. The other's
    // commit fails, which ends its talk.
    expect([talker, other].map(({ channel }) => channel.get() !== null)).toEqual([true, false]);

    // After ten seconds the gap can no longer be the reason for the silence, so this shows that
    // the losing screen stays quiet for good.
    await jest.advanceTimersByTimeAsync(10_000);
    other.setPage(view(event(1)));
    await settle();
    expect(other.channel.get()).toBeNull();
    other.close();
  });

  test('nothing is said if the memory cannot be read or written, and a damaged one is not overwritten', async () => {
    store.entries.set(KEY, 'damaged');
    const silent = sit();
    silent.setPage(view(start));
    await settle();
    silent.setPage(view(event()));
    await settle();
    expect(silent.channel.get()).toBeNull();
    expect(store.entries.get(KEY)).toBe('damaged');

    // This talker read its memory in `beforeEach`, before the entry was damaged. It is ready to
    // talk, so its silence comes from the failing store.
    store.failure = new Error('full');
    talker.setPage(view(event()));
    await settle();
    expect(talker.channel.get()).toBeNull();
  });
});
