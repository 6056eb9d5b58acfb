/*
 * Tests how score sheets are written, read, archived, discarded and set aside, and how a finished
 * one becomes a history result. Sheets are built by playing rounds on a fresh one, go through a
 * store in memory, and are compared with what comes back. Damage is made by changing store.entries
 * directly, past the write functions; a sudden stop is made by a store that fails after a set
 * number of writes. Each test that needs a store makes its own.
 */
import { gameResult } from '@/contracts/results';
import { MemoryStore } from '@/platform/memory-store';
import { undoneRounds } from '@/scorebook/engine/pile';
import type { RoundInput } from '@/scorebook/engine/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { after, AT, newSheet, played, type TableOptions } from '@/scorebook/engine/test-sheets';

import { keepScoreSheetOnce, SCORE_SHEET_KEPT_KEY } from './keep-once';
import { discardSheet, SCORE_SHEET_OPEN_KEY, sheetKey } from './open-list';
import { SCORE_SHEET_UNREADABLE_KEY } from './quarantine';
import { scoreSheetResult } from './result';
import { decodeSheet, encodeSheet } from './sheet-text';
import {
  archiveSheet,
  MAX_OPEN_SHEETS,
  readLastSheet,
  readOpenSheets,
  SCORE_SHEET_LAST_KEY,
  writeSheet,
} from './sheets';
import { discardUnreadable, SCORE_SHEET_KEY } from './single-sheet';

const free: RoundInput = { kind: 'free', facts: { points: [1, 2, 3, 4] } };

const sheetId = (n: number) => `00000000-0000-4000-8000-${String(n).padStart(12, '0')}`;
/**
 * The number is also the minute of the last change, so a higher number sorts as newer. It must
 * stay below 60 to give a valid time.
 */
const numbered = (n: number, options?: TableOptions): ScoreSheet => ({
  ...newSheet('other', options),
  id: sheetId(n),
  updatedAt: `2026-05-01T20:${String(n).padStart(2, '0')}:00Z`,
});
/**
 * Confirmed, because archiveSheet refuses a sheet with another status.
 */
const kept = (sheet: ScoreSheet) =>
  after(played(sheet, free), { type: 'endEarly' }, { type: 'confirm' });

/**
 * This read can also write: readOpenSheets moves a sheet out of the single key, and shortens the
 * list when a listed id gives no sheet.
 */
const openIds = async (store: MemoryStore) =>
  (await readOpenSheets(store)).sheets.map(({ sheet }) => sheet.id);
const setAside = (store: MemoryStore) =>
  JSON.parse(store.entries.get(SCORE_SHEET_UNREADABLE_KEY) ?? '{"entries":[]}').entries;

/** A store that fails after some writes, as if the phone had switched itself off. */
class DyingStore extends MemoryStore {
  constructor(
    private writes: number,
    entries: Map<string, string>,
  ) {
    super(entries);
  }

  /**
   * Once the count is used up, each further write throws before it changes an entry. Reads are not
   * limited.
   */
  override async set(key: string, value: string): Promise<void> {
    if (this.writes <= 0) throw new Error('gone');
    this.writes -= 1;
    await super.set(key, value);
  }
}

// Repeats one session with 0 to 15 writes allowed, so that the stop comes at different steps, such
// as between the list and a new sheet. A second store, made from the same map, then plays the
// restarted app.
test('an interrupted write loses nothing that was shown as recorded', async () => {
  const start = new MemoryStore();
  await writeSheet(start, numbered(1));
  const old = played(numbered(2), free);
  start.entries.set(SCORE_SHEET_KEY, JSON.stringify(old));

  for (let writes = 0; writes < 16; writes += 1) {
    const entries = new Map(start.entries);
    const phone = new DyingStore(writes, entries);
    // How many rounds of each sheet the restarted app must at least find. Sheet 1 was stored
    // before the session, without rounds. Other numbers are entered only once a read or a
    // successful write has shown them.
    const shown = new Map([[sheetId(1), 0]]);
    const show = async (sheet: ScoreSheet, write: Promise<{ ok: boolean }>) => {
      if ((await write).ok) shown.set(sheet.id, sheet.rounds.length);
    };

    // Moving the sheet out of the single key does not catch a failing write, so with 0 writes
    // allowed this rejects, and nothing counts as shown by it.
    const found = await readOpenSheets(phone).catch(() => null);
    found?.sheets.forEach(({ sheet }) => shown.set(sheet.id, sheet.rounds.length));
    let sheet = numbered(1);
    // The loop goes on after a failed write: the sheet gets its three rounds in memory, while
    // shown keeps the last number that was stored.
    while (sheet.rounds.length < 3) {
      sheet = played(sheet, free);
      await show(sheet, writeSheet(phone, sheet));
    }
    await show(numbered(3), writeSheet(phone, numbered(3)));
    const done = after(sheet, { type: 'endEarly' }, { type: 'confirm' });
    await show(done, writeSheet(phone, done));
    await show(done, archiveSheet(phone, done));

    const restarted = new MemoryStore(entries);
    const last = await readLastSheet(restarted);
    const { sheets, unreadable } = await readOpenSheets(restarted);
    const all = [...sheets, ...(last.kind === 'sheet' ? [last] : [])];
    for (const [id, rounds] of shown) {
      const there = all.filter((one) => one.sheet.id === id).map((one) => one.sheet.rounds.length);
      // A sheet can be found both open and as the last one; one copy with enough rounds will do.
      // If none is found, Math.max() gives -Infinity and the check fails. The number of writes and
      // the id only name the case in a failure.
      expect([writes, id, Math.max(...there) >= rounds]).toEqual([writes, id, true]);
    }
    // This sheet must survive even if it was never shown: it is copied to its own key and listed
    // before the single key is cleared.
    expect(all.some((one) => one.sheet.id === old.id)).toBe(true);
    // A stop can leave a listed id without a sheet, but that reads as empty, not as unreadable.
    expect(unreadable).toBe(0);
  }
});

test('open sheets are read with the latest change first, and their number is limited', async () => {
  const store = new MemoryStore();
  for (let n = 1; n <= MAX_OPEN_SHEETS; n += 1) await writeSheet(store, numbered(n));
  // Twelve sheets are open, so a new id is refused. Sheet 3 is already listed, so the limit does
  // not stop its next write.
  expect(await writeSheet(store, numbered(13))).toEqual({ ok: false, error: 'storage_full' });
  const changed = played({ ...numbered(3), updatedAt: AT }, free);
  expect(await writeSheet(store, { ...changed, updatedAt: '2026-06-01T00:00:00Z' })).toEqual({
    ok: true,
  });
  // Sheet 3 now has a change in June; the others follow by their minute, 20:12 before 20:11.
  expect((await openIds(store)).slice(0, 3)).toEqual([3, 12, 11].map(sheetId));

  await discardSheet(store, sheetId(12));
  expect(await openIds(store)).not.toContain(sheetId(12));
  expect(await writeSheet(store, numbered(13))).toEqual({ ok: true });
});

test('an archived sheet becomes the last sheet and is no longer open', async () => {
  const store = new MemoryStore();
  const done = kept(numbered(1));
  await writeSheet(store, done);
  // This copy is still being played, so it is refused before anything is written, and the last
  // sheet stays empty.
  expect(await archiveSheet(store, numbered(1))).toEqual({ ok: false, error: 'storage_state' });
  expect(await readLastSheet(store)).toEqual({ kind: 'empty' });
  expect(await archiveSheet(store, done)).toEqual({ ok: true });
  expect(await readLastSheet(store)).toEqual({ kind: 'sheet', sheet: done, droppedDraft: false });
  expect(await openIds(store)).toEqual([]);

  // Both functions catch the error of the store and return it as a result.
  store.failure = new Error('full');
  expect(await archiveSheet(store, done)).toEqual({ ok: false, error: 'storage_write' });
  expect(await writeSheet(store, done)).toEqual({ ok: false, error: 'storage_write' });
});

test('an undone round is stored beside its sheet, and not lost if the app stops in between', async () => {
  const store = new MemoryStore();
  const shown = async () => {
    const [{ sheet }] = (await readOpenSheets(store)).sheets;
    return [sheet.rounds.length, undoneRounds(sheet).length];
  };
  const two = played(numbered(1), free, free);
  const one = after(two, { type: 'undo' });
  const again = after(one, { type: 'redo' });
  await writeSheet(store, two);
  for (const [sheet, now] of [
    [one, [1, 1]],
    [again, [2, 0]],
  ] as const) {
    const before = await shown();
    // For the undo, the one write goes to the undone rounds. The round is then in both places and
    // must count only as recorded, so [2, 0] stays. For the redo no write gets through, and [1, 1]
    // stays.
    await writeSheet(new DyingStore(sheet === one ? 1 : 0, store.entries), sheet);
    expect(await shown()).toEqual(before);
    await writeSheet(store, sheet);
    expect(await shown()).toEqual(now);
  }

  await writeSheet(store, one);
  const [key, text] = [...store.entries].find(([, stored]) => stored.includes('undone'))!;
  // Damage to the undone rounds costs only them; the sheet keeps its recorded round.
  store.entries.set(key, text.replace('"points"', '"score"'));
  expect(await shown()).toEqual([1, 0]);
  await discardSheet(store, sheetId(1));
  expect(store.entries.get(key)).toBe('');
});

test('undone rounds that the rules no longer allow do not take the others with them', async () => {
  const store = new MemoryStore();
  const bid = (...bids: number[]): RoundInput => ({
    kind: 'fortyone',
    facts: { bids, taken: [3, 3, 4, 3] },
  });
  const sheet = newSheet('fortyone');
  const rules = { ...sheet.rules, minimumBid: 2 } as typeof sheet.rules;
  // With a minimum of 2, the bid of 1 no longer fits, so the first round is dropped on reading.
  // The second, whose lowest bid is 2, stays; hence slice(1) below.
  const undone = after(
    played(sheet, bid(1, 3, 4, 3), bid(2, 3, 4, 3)),
    { type: 'undo' },
    { type: 'undo' },
    { type: 'setRules', rules },
  );
  await writeSheet(store, undone);
  const [read] = (await readOpenSheets(store)).sheets;
  expect(undoneRounds(read.sheet)).toEqual(undoneRounds(undone).slice(1));
});

test('a stored sheet with any mistake is refused, with the reason', () => {
  const sheet = played(newSheet('tarneeb'), {
    kind: 'tarneeb',
    facts: { bidder: 0, bid: 7, trump: 'hearts', bidderTeamTricks: 9 },
  });
  const [round] = sheet.rounds;
  const [amal, ...others] = sheet.players;
  // Each change spoils a valid sheet in one respect. The repeated round, the other dealer, the two
  // false endings, pending and nextKing still have a valid shape, so only the replay refuses them.
  const changes: [object, string][] = [
    [{ schemaVersion: 2 }, 'storage_version'],
    [{ kind: 'lumora-domino' }, 'storage_corrupt'],
    [{ extra: 1 }, 'storage_corrupt'],
    [{ id: sheet.id.toUpperCase() }, 'storage_corrupt'],
    [{ mode: 'solo' }, 'storage_corrupt'],
    [{ players: others }, 'storage_corrupt'],
    [{ players: [{ ...amal, name: 'basel' }, ...others] }, 'storage_corrupt'],
    [{ players: [{ ...amal, name: ' Amal' }, ...others] }, 'storage_corrupt'],
    [
      {
        teams: [
          { name: null, seats: [0, 1] },
          { name: null, seats: [2, 3] },
        ],
      },
      'storage_corrupt',
    ],
    [{ rules: { ...sheet.rules, target: 30 } }, 'storage_corrupt'],
    [{ rounds: [round, round] }, 'storage_corrupt'],
    [{ rounds: [{ ...round, dealer: 1 }] }, 'storage_corrupt'],
    [{ status: 'ended', endedAt: AT }, 'storage_corrupt'],
    [{ endedEarly: true }, 'storage_corrupt'],
    [{ pending: { dealer: 1, bids: [2, 3, 4, 2] } }, 'storage_corrupt'],
    [{ nextKing: { seat: 1, atContract: 1 } }, 'storage_corrupt'],
    [{ createdAt: '2026-02-30T20:00:00Z' }, 'storage_corrupt'],
  ];
  for (const [change, error] of changes) {
    const text = JSON.stringify({ ...sheet, ...change });
    expect([change, decodeSheet(text)]).toEqual([change, { ok: false, error }]);
  }
  // The empty text and the single brace make JSON.parse throw; the other three parse, but hold no
  // sheet.
  for (const text of ['', 'null', '[]', '{', '"x"']) {
    expect(decodeSheet(text)).toEqual({ ok: false, error: 'storage_corrupt' });
  }
  expect(encodeSheet({ ...sheet, endedEarly: true })).toEqual({
    ok: false,
    error: 'storage_corrupt',
  });

  const text = JSON.stringify(sheet);
  // The characters of this text take one byte each, so its length is its size. JSON allows spaces
  // at the end, so the text can be filled to exactly the limit and still be read.
  const bytes = 262_144 - text.length;
  expect(decodeSheet(text + ' '.repeat(bytes)).ok).toBe(true);
  expect(decodeSheet(text + ' '.repeat(bytes + 1))).toEqual({ ok: false, error: 'storage_limit' });
  // 131,073 letters of two bytes make 262,146 bytes, which is over the limit although the number
  // of characters is not. The size is checked before the text is parsed, so the error is not
  // storage_corrupt.
  expect(decodeSheet('ن'.repeat(131_073))).toEqual({ ok: false, error: 'storage_limit' });
});

test('a half entered round that does not fit is left out, and its sheet is still read', () => {
  const draft = { step: 'points', facts: { kind: 'free', wentOut: null, points: [1, 2, 3, 4] } };
  const sheet = { ...newSheet('other'), draft };
  // A step of 41 characters, points for one seat only, and a game that has already ended each cost
  // the draft but not the sheet.
  const drafts: [object, boolean][] = [
    [sheet, false],
    [{ ...sheet, draft: { ...draft, step: 'x'.repeat(41) } }, true],
    [{ ...sheet, draft: { ...draft, facts: { ...draft.facts, points: [1] } } }, true],
    [{ ...after(played(newSheet('other'), free), { type: 'endEarly' }), draft }, true],
  ];
  for (const [stored, droppedDraft] of drafts) {
    const read = decodeSheet(JSON.stringify(stored));
    expect(read).toMatchObject({ ok: true, droppedDraft });
    expect(read.ok && read.sheet.draft).toEqual(droppedDraft ? null : draft);
  }
});

test('each unreadable text is set aside once, and only the newest three are kept', async () => {
  const store = new MemoryStore();
  await writeSheet(store, numbered(1));
  await writeSheet(store, numbered(2));
  store.entries.set(sheetKey(sheetId(1)), 'one');
  // A readable sheet under the key of another one: its id does not match, so it counts as
  // unreadable and is set aside too.
  store.entries.set(sheetKey(sheetId(2)), JSON.stringify(numbered(3)));
  expect(await readOpenSheets(store)).toEqual({ sheets: [], legacy: null, unreadable: 2 });
  expect(store.entries.get(sheetKey(sheetId(1)))).toBe('one');
  expect(await openIds(store)).toEqual([]);

  const list = { kind: 'lumora-score-sheet-open', schemaVersion: 1, ids: ['X'] };
  store.entries.set(SCORE_SHEET_OPEN_KEY, JSON.stringify(list));
  expect(await openIds(store)).toEqual([]);
  store.entries.set(SCORE_SHEET_LAST_KEY, 'last');
  const unreadable = { kind: 'unreadable', error: 'storage_corrupt' };
  expect([await readLastSheet(store), await readLastSheet(store)]).toEqual([
    unreadable,
    unreadable,
  ]);
  // Newest first. Four texts were set aside; the one of sheet 2 was the oldest, because sheet 2
  // stood before sheet 1 in the list, and it has dropped out.
  expect(setAside(store).map(({ key }: { key: string }) => key)).toEqual([
    SCORE_SHEET_LAST_KEY,
    SCORE_SHEET_OPEN_KEY,
    sheetKey(sheetId(1)),
  ]);
});

test('the only sheet of an earlier version of the app becomes one of the open sheets', async () => {
  const store = new MemoryStore();
  await writeSheet(store, numbered(5));
  store.entries.set(SCORE_SHEET_KEY, JSON.stringify(numbered(1)));
  expect(await openIds(store)).toEqual([5, 1].map(sheetId));

  // An older copy does not replace the same game with later changes.
  const newer = { ...played(numbered(1), free), updatedAt: '2026-05-02T00:00:00Z' };
  await writeSheet(store, newer);
  store.entries.set(SCORE_SHEET_KEY, JSON.stringify(numbered(1)));
  expect((await readOpenSheets(store)).sheets[0].sheet).toEqual(newer);
  // True also when the key is already cleared: only a readable sheet gives false.
  expect(await discardUnreadable(store)).toBe(true);

  store.entries.set(SCORE_SHEET_KEY, 'torn');
  expect(await readOpenSheets(store)).toMatchObject({ legacy: 'storage_corrupt' });
  expect(store.entries.get(SCORE_SHEET_KEY)).toBe('torn');
  expect(await discardUnreadable(store)).toBe(true);
  expect(await readOpenSheets(store)).toMatchObject({ legacy: null });
  // The text was read twice while it was unreadable, but only one copy is kept.
  expect(setAside(store)).toMatchObject([{ key: SCORE_SHEET_KEY, raw: 'torn' }]);

  store.entries.set(SCORE_SHEET_KEY, JSON.stringify(numbered(1)));
  expect(await discardUnreadable(store)).toBe(false);
});

test('a finished sheet becomes a valid result for the history', async () => {
  const long = 'ن'.repeat(24);
  const teams = after(
    newSheet('baloot'),
    { type: 'rename', playerId: 'p0', name: long },
    { type: 'rename', playerId: 'p2', name: `${long.slice(1)}x` },
  );
  expect(scoreSheetResult(teams)).toBeNull();
  const done = played(teams, { kind: 'free', facts: { points: [160, 20] } });
  const result = scoreSheetResult(
    {
      ...done,
      players: done.players.map((one, seat) => (seat === 1 ? { ...one, me: true } : one)),
    },
    { lang: 'en' },
  );
  expect(gameResult.parse(result)).toEqual(result);
  // The ids of players count from 1, so seat 1 ends in 2. Partners each get the total of their
  // team, here 160 for seats 0 and 2.
  expect(result).toMatchObject({
    id: '0A1B2C3D4E5F',
    game: 'scoreboard',
    finishedAt: AT,
    selfId: '0a1b2c3d-4e5f-4a6b-8c7d-000000000002',
    players: [
      { score: 160, team: 0, place: 1, avatarId: 1 },
      { score: 20, team: 1, place: 2 },
      { score: 160, team: 0, place: 1 },
      { id: '0a1b2c3d-4e5f-4a6b-8c7d-000000000004' },
    ],
    table: { game: 'baloot', mode: 'teams', rounds: 1 },
  });
  // The full label has 24 + 3 + 24 = 51 characters. It is cut after 39, which leaves 12 letters of
  // the second name, and the ellipsis is the fortieth.
  expect(result?.table?.teamNames).toEqual([`${long} & ${long.slice(1, 13)}…`, 'Basel & Dana']);
  expect(result?.table).not.toHaveProperty('endedEarly');
  expect(scoreSheetResult(kept(newSheet('other')))?.table).toMatchObject({ endedEarly: true });
});

test('a sheet goes into the history only once', async () => {
  const store = new MemoryStore();
  const save = jest.fn(async () => undefined);
  const done = kept(newSheet('other'));
  const keep = (sheet = done) => keepScoreSheetOnce(store, sheet, save);

  // A failed save must not mark the sheet as kept, or the later call would return false and the
  // game would never reach the history.
  save.mockRejectedValueOnce(new Error('full'));
  await expect(keep()).rejects.toThrow('full');
  expect(await keep(after(played(newSheet('other'), free), { type: 'endEarly' }))).toBe(false);
  expect([await keep(), await keep()]).toEqual([true, false]);
  expect(save).toHaveBeenCalledTimes(2);
  expect(save).toHaveBeenLastCalledWith(store, scoreSheetResult(done));

  // This list no longer holds the sheet's id, so the sheet is saved again. The new id goes first,
  // the number 7 is dropped, and the list is cut to 200.
  store.entries.set(SCORE_SHEET_KEPT_KEY, JSON.stringify([7, ...Array(200).fill('x')]));
  expect(await keep()).toBe(true);
  const ids = JSON.parse(store.entries.get(SCORE_SHEET_KEPT_KEY)!);
  expect([ids.length, ids[0], ids[1]]).toEqual([200, '0A1B2C3D4E5F', 'x']);
});
