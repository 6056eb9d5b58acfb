/*
 * Tests the tables of a single gathering through `GatheringTables`, and those of all gatherings
 * through `LiveTables` and the functions in `live-games`. Clients are mocks and clocks are passed
 * in as functions, so no test waits for real time. The first group checks reading, polling and
 * opening; the second checks which gatherings are asked about, which tables are shown, and which
 * count as news.
 */
import { InvitationError } from '@/account/invitation-error';
import { flushPromises } from '@/account/test-service';
import type { GatheringTableList } from '@/contracts/gathering-tables';
import { entryOf, evening, guest, HOUR, NOON, table } from '@/gatherings/test-gatherings';

import { GatheringTables, type TablesPage } from './gathering-tables';
import { announce, liveGames, pollable } from './live-games';
import { LiveTables } from './live-tables';

const me = guest(2);
const reply = (...games: GatheringTableList['games']): GatheringTableList => ({
  games,
  ended: false,
});

describe('the tables of one gathering', () => {
  // Builds the tables with a page for a guest and shows them, which starts the first reading at
  // once. A test that depends on the result must flush promises first. `change` replaces parts of
  // the page, and `hostToken` is added to the game context only when given.
  function show(games: GatheringTableList, change: Partial<TablesPage> = {}, hostToken?: string) {
    const event = evening({ guests: [me], myGuestId: me.id });
    const client = {
      games: jest.fn(async () => games),
      gameContext: jest.fn(async () => ({
        nuvraCode: event.code,
        ...(hostToken && { hostToken }),
      })),
    };
    const onOpenGame = jest.fn();
    const onHeld = jest.fn();
    const tables = new GatheringTables(
      event.code,
      async () => client,
      () => NOON,
    );
    tables.setPage({ event, hosting: false, disabled: false, onOpenGame, onHeld, ...change });
    const hide = tables.show();
    return { tables, client, onOpenGame, onHeld, hide };
  }
  const asHost = { event: evening({ isHost: true }), hosting: true };

  // A failed `read` sets `failed` and returns before it touches `tables` or calls `onHeld`, so the
  // old list stays and the call count remains 1.
  test('reports the table that reserves a chair, and keeps the tables when a later reading fails', async () => {
    const mine = table({ mine: true });
    const { tables, client, onHeld } = show(reply(table(), mine));
    await flushPromises();
    expect(onHeld).toHaveBeenCalledWith(mine);
    client.games.mockRejectedValueOnce(new InvitationError('network'));
    await tables.read();
    expect(tables.snapshot()).toMatchObject({ failed: true, tables: [{}, mine] });
    expect(onHeld).toHaveBeenCalledTimes(1);
  });

  // The reading started by `show` is call one, and the one refused with 429 is call two. `poll`
  // then asks `pace` and does nothing, while `read` does not consult it and makes call three.
  test('polling pauses after too many requests, but the user can still refresh', async () => {
    const { tables, client } = show(reply());
    await flushPromises();
    client.games.mockRejectedValueOnce(new InvitationError('http', 429));
    await tables.read();
    tables.poll();
    expect(client.games).toHaveBeenCalledTimes(2);
    await tables.read();
    expect(client.games).toHaveBeenCalledTimes(3);
  });

  // Both requests carry `create`, but it only takes effect without a room code: `trix` has no
  // table, so `createNow` is set, while `tarneeb` resolves to the code of its open table.
  test('the host opens a new table, or goes to the one that is there', async () => {
    const { tables, onOpenGame } = show(reply(table({ game: 'tarneeb' })), asHost);
    await flushPromises();
    const create = { computer: false, partners: true } as const;
    await tables.open({ game: 'trix', create });
    await tables.open({ game: 'tarneeb', create });
    const [[fresh], [known]] = onOpenGame.mock.calls;
    expect(fresh).toMatchObject({ game: 'trix', createNow: true, computer: false, partners: true });
    expect(known).toMatchObject({ game: 'tarneeb', roomCode: table().code });
    expect(known).not.toHaveProperty('createNow');
  });

  // Opens before the first reading has been awaited, so the tables may still be null, which `open`
  // treats as an empty list. With no room code, the user must be a host to go on.
  test('only a host can open a new table, known by their account or by the token on this phone', async () => {
    const guests = show(reply());
    await guests.tables.open({ game: 'who' });
    expect(guests.onOpenGame).not.toHaveBeenCalled();
    expect(guests.tables.snapshot().refusal).toBe('hostAccessLost');
    const withToken = show(reply(), {}, 'token');
    await withToken.tables.open({ game: 'who' });
    expect(withToken.onOpenGame).toHaveBeenCalledTimes(1);
  });

  test('two quick taps open one game; nothing opens after the end or once the page is gone', async () => {
    const { tables, onOpenGame, hide } = show(reply(), asHost);
    // The first call sets `busy` before its first `await`, so the second finds it set and returns.
    await Promise.all([tables.open({ game: 'who' }), tables.open({ game: 'two' })]);
    expect(onOpenGame).toHaveBeenCalledTimes(1);
    // After this, `open` still fetches the context but does not enter the game. The count below
    // therefore stays at 1.
    hide();
    await tables.open({ game: 'two' });
    const over = show(reply(), { event: evening({ isHost: true, closed: true }), hosting: true });
    await over.tables.open({ game: 'two' });
    expect(onOpenGame).toHaveBeenCalledTimes(1);
    expect(over.onOpenGame).not.toHaveBeenCalled();
  });
});

describe('what is being played at all gatherings', () => {
  const attended = entryOf({ code: 'GUEST222', guests: [me], myGuestId: me.id });
  const hosted = entryOf({ code: 'HOST2222', isHost: true, startsAt: '2027-03-12T16:00:00.000Z' });
  /** When the evening begins. At `NOON` it is still the day before in New Zealand. */
  const start = Date.parse(attended.event!.startsAt);
  const open = (code: string) => table({ code });

  // Each of the first three entries fails one condition: a reply other than `coming`, a closed
  // gathering, and an unavailable one. The last two are given in the wrong order to prove the
  // sorting, and a day later both are over.
  test('only gatherings that concern the user are asked about, the soonest first', () => {
    const maybe = { ...me, status: 'maybe' as const };
    const entries = [
      entryOf({ code: 'MAYBE222', guests: [maybe], myGuestId: me.id }),
      entryOf({ code: 'CLOSED22', isHost: true, closed: true }),
      { ...hosted, code: 'LOST2222', unavailable: true },
      attended,
      hosted,
    ];
    expect(pollable(entries, NOON)).toEqual(['HOST2222', 'GUEST222']);
    expect(pollable(entries, NOON + 24 * HOUR)).toEqual([]);
  });

  test('open tables are listed by the start of their gathering, without those that are over', () => {
    // Expires exactly at the current time, which already counts as over: the filter keeps only
    // tables that expire later than `now`.
    const stale = table({ code: 'C', expiresAt: new Date(NOON).toISOString() });
    const replies = new Map([
      ['GUEST222', reply(open('A'), table({ code: 'B', phase: 'closed' }), stale)],
      ['HOST2222', reply(open('D'))],
    ]);
    const games = liveGames([attended, hosted], replies, NOON);
    expect(games.map(({ roomCode }) => roomCode)).toEqual(['D', 'A']);
    // An empty list, unlike null, means that an earlier reading found nothing, so A is news. D is
    // left out because the user hosts that gathering.
    expect(announce([], games).map(({ roomCode }) => roomCode)).toEqual(['A']);
  });

  test('only tables that open after the first reading are announced', async () => {
    const games = jest.fn<Promise<GatheringTableList>, [string]>();
    const live = new LiveTables(
      async () => ({ games, gameContext: jest.fn() }),
      () => start,
    );
    const onNews = jest.fn();
    const page = { entries: [attended], disabled: false, onOpenGame: jest.fn(), onNews };
    live.setPage(page);
    live.show();

    // A failed reading does not count as the first one, or table A would be announced.
    games.mockRejectedValueOnce(new InvitationError('network'));
    await live.poll();
    games.mockResolvedValueOnce(reply(open('A')));
    await live.poll();
    const [a, b] = ['A', 'B'].map((roomCode) => expect.objectContaining({ roomCode }));
    // Compares the whole list of calls, so it also proves that the failed poll did not call
    // `onNews`. A is listed but is not news.
    expect(onNews.mock.calls).toEqual([[[a], []]]);

    games.mockResolvedValueOnce(reply(open('A'), open('B')));
    await live.poll();
    expect(onNews).toHaveBeenLastCalledWith([a, b], [b]);

    // A failed poll keeps both games, but they go once their gathering is no longer among the
    // entries.
    games.mockRejectedValueOnce(new InvitationError('network'));
    await live.poll();
    expect(live.snapshot().games).toHaveLength(2);
    live.setPage({ ...page, entries: [] });
    await live.poll();
    expect(live.snapshot().games).toEqual([]);
  });

  test('a table that has not begun is shown on the day of its gathering, and not announced then', async () => {
    // `LiveTables` reads this through its clock function, so assigning to it moves the time for
    // the same object.
    let now = start - 5 * 24 * HOUR;
    let open: GatheringTableList['games'] = [];
    const client = { games: async () => reply(...open), gameContext: jest.fn() };
    const live = new LiveTables(
      async () => client,
      () => now,
    );
    const onNews = jest.fn();
    live.setPage({ entries: [attended], disabled: false, onOpenGame: jest.fn(), onNews });
    live.show();
    const shown = async (...codes: string[]) => {
      // Lasts until the gathering ends, so the table does not expire when the clock moves on five
      // days.
      open = codes.map((code) => table({ code, expiresAt: attended.event!.endsAt }));
      // Changes the last table, so `EARLY` must be the last code passed.
      if (codes.includes('EARLY')) open.at(-1)!.phase = 'voting';
      await live.poll();
      return live.snapshot().games.map(({ roomCode }) => roomCode);
    };
    // Uses up the first reading, at which nothing is news. Tables found later can then be
    // announced.
    expect(await shown()).toEqual([]);
    expect(await shown('WAITS')).toEqual([]);
    // A table where the game has begun is shown even before that day.
    expect(await shown('WAITS', 'EARLY')).toEqual(['EARLY']);
    // Forgets the earlier calls, so that the check below covers only the reading on the day
    // itself.
    onNews.mockClear();
    now = start;
    expect(await shown('WAITS')).toEqual(['WAITS']);
    expect(onNews).not.toHaveBeenCalled();
    // `FRESH` was not in any earlier reading, so it is announced at once, while `WAITS` is only
    // listed beside it.
    expect(await shown('WAITS', 'FRESH')).toEqual(['WAITS', 'FRESH']);
    const fresh = expect.objectContaining({ roomCode: 'FRESH' });
    expect(onNews).toHaveBeenCalledWith([expect.anything(), fresh], [fresh]);
  });
});
