/*
 * Checks which table a game page leads to after earlier games. Tests open pages with `open`, then
 * read the page's table with `codeOf` and its choices, the form or a way back, with `waysOf`. In
 * the first group, `start` gives a test its service, Lina's phone and her friends' seats, and
 * Lina's requests pass through `losing`, which notes them in `asked` and drops the answers that
 * `lost` matches. Both variables are shared by the module, so a test sets them right before the
 * step that they concern.
 */
import type { RoomGame } from '@/contracts/table/games';
import { startService, waitUntil } from '@/service/test-service';

import { codeOf, phoneAt, waysOf } from './test-phone';
import { seatAt } from './test-table';

/**
 * A noted request starts with its method and a space, so this matches none of them.
 */
const NONE = /^never$/;
const NEW_TABLE = /^POST .*rooms$/;
const TABLE = /^GET .*rooms\/\w+(\/account)?$/;
/** Answers to requests with this method and address never arrive. */
let lost = NONE;
/**
 * Grows from test to test, as the hook below resets `lost` alone. A test that reads it must empty
 * it first.
 */
let asked: string[] = [];
// `void` makes the hook return nothing, as Jest refuses a hook that returns a value such as this
// pattern.
beforeEach(() => void (lost = NONE));

const losing = ({ origin, transport }: Parameters<typeof phoneAt>[0]) => ({
  origin,
  transport: async (...[url, request]: Parameters<typeof transport>) => {
    // The service gets the request before the check below, so a lost POST has still done its work
    // there: what looks like a failure to the phone may have made a table.
    const answer = await transport(url, request);
    const sent = `${request.method} ${url}`;
    asked.push(sent);
    if (lost.test(sent)) throw new Error('no answer');
    return answer;
  },
});

describe.each([
  ['a player who is not signed in', false],
  ['a player who is signed in', true],
])('after a game, %s', (_who, hasAccount) => {
  async function start() {
    const service = await startService();
    const account = hasAccount ? service.phone() : undefined;
    // Signing up comes before the phone is made, so its first page already opens for that user.
    await account?.signUp('lina@example.org', 'tea at seven');
    const { open } = phoneAt(losing(service), { account });
    const friend = (name = 'Salma') => seatAt(service, name);

    /** Lina hosts, and her friends play on when she leaves. */
    const host = async (game: RoomGame, ...names: string[]) => {
      const table = await open(game);
      await table.create();
      for (const name of names) await friend(name).join(codeOf(table)!);
      await table.refresh();
      await table.act('start');
      // A start that was turned down would leave the room in its lobby, and the tests would then
      // check a game that never ran.
      expect(table.snapshot().room?.phase).not.toBe('lobby');
      return codeOf(table)!;
    };
    /** Lina sits down at a game that a friend has opened. */
    const visit = async (game: RoomGame) => {
      const salma = friend();
      const { code } = await salma.open(game);
      const table = await open(game, { initialCode: code, joinNow: true });
      // Salma starts the game once Lina's page has a code, or Lina might not be among its players.
      await waitUntil(() => codeOf(table));
      await salma.act(code, 'start');
      await table.refresh();
      return code;
    };
    return { open, host, visit, friend };
  }

  test('can open a table for another game, and finds the first one as it was', async () => {
    const { open, host } = await start();
    const first = await host('xo', 'Omar');
    const next = await open('ludo');
    expect(waysOf(next)).toEqual({ form: true, back: false });
    expect(await next.create()).toBe(true);
    expect(codeOf(await open('xo'))).toBe(first);
    expect(codeOf(await open('ludo'))).toBe(codeOf(next));
  });

  test('can open their own table for a game that is still running at a friend’s table', async () => {
    const { open, visit } = await start();
    const visited = await visit('xo');
    const own = await open('xo');
    expect(waysOf(own)).toEqual({ form: true, back: true });
    // The join with this code fails, and that must leave the page as it was, with the way back
    // still offered.
    own.editForm({ code: 'FFFFFFFFFFFF' });
    await own.join();
    expect(own.snapshot().problem).not.toBeNull();
    expect(waysOf(own)).toEqual({ form: true, back: true });
    expect(await own.create()).toBe(true);
    const code = codeOf(own);
    expect(code).not.toBe(visited);

    // Lina now has two xo tables. Her own comes first until she closes it, and then the visited
    // one is offered again.
    expect(codeOf(await open('xo'))).toBe(code);
    await (await open('xo')).act('close');
    const later = await open('xo');
    expect(waysOf(later)).toEqual({ form: true, back: true });
    await later.restore();
    expect(codeOf(later)).toBe(visited);
    // Switching to another app and back does not lead to the form.
    later.setVisible(false);
    later.setVisible(true);
    await waitUntil(() => codeOf(later));
    expect(codeOf(later)).toBe(visited);
  });

  test('can play with friends while a game against the computer is not over', async () => {
    const { open, host } = await start();
    const alone = codeOf(await open('trix', { solo: true }));
    // The plain page does not walk into the solo game by itself but offers it as the way back.
    expect(waysOf(await open('trix'))).toEqual({ form: true, back: true });
    const together = await host('trix', 'Omar', 'Salma', 'Karim');
    expect(together).not.toBe(alone);
    await open('trix', { solo: true });
    expect(codeOf(await open('trix'))).toBe(together);
  });

  test('can continue a game against the computer, whatever was opened in between', async () => {
    const { open, visit } = await start();
    const solo = { solo: true };
    const alone = codeOf(await open('trix', solo));
    await (await open('xo')).create();
    await visit('trix');
    const again = await open('trix', solo);
    expect(codeOf(again)).toBe(alone);
    await again.act('close');
    expect(codeOf(await open('trix', solo))).not.toBe(alone);
  });

  test('gets only one new table, even if the service’s answers were lost', async () => {
    const { open, visit } = await start();
    const visited = await visit('xo');
    lost = NEW_TABLE;
    const own = await open('xo');
    await own.create();
    // Within this test the name hides the module's list. It holds the id of the request whose
    // answer was lost, which the session keeps.
    const asked = own.snapshot().session?.requestId;
    lost = NONE;
    const later = await open('xo');
    expect(waysOf(later)).toEqual({ form: true, back: true });
    lost = NEW_TABLE;
    // This try loses its answer too. The unchanged id after `restore` shows that both tries stand
    // for one table.
    await later.create();
    lost = NONE;
    await later.restore();
    expect(codeOf(later)).not.toBe(visited);
    expect(later.snapshot().session?.requestId).toBe(asked);

    await later.act('close');
    await later.playAgain();
    expect(waysOf(later)).toEqual({ form: true, back: false });
  });

  test('repeats the same request for a new table, also from another game’s page', async () => {
    const { open } = await start();
    const requests = [];
    // The first pass loses the answer, the second gets it. Both ask for ludo from the xo page, and
    // the second must send the id of the first.
    for (const line of [NEW_TABLE, NONE]) {
      const table = await open('xo');
      table.editForm({ game: 'ludo' });
      lost = line;
      await table.create();
      requests.push(table.snapshot().session?.requestId);
    }
    expect(requests[1]).toBe(requests[0]);
  });

  test('can return to a friend’s game once their own table is closed', async () => {
    const { open, visit } = await start();
    await visit('xo');
    await (await open('xo')).create();
    const own = await open('xo');
    await own.act('close');
    await own.playAgain();
    expect(waysOf(own)).toEqual({ form: true, back: true });
  });

  test('sends no requests about tables that they are done with', async () => {
    const { open, friend } = await start();
    // One table was given up, one left at its end, and one closed by a friend in the meantime.
    const givenUp = await open('trix');
    await givenUp.create();
    await givenUp.act('close');
    await givenUp.playAgain();
    const ended = await open('trix');
    await ended.create();
    await ended.act('close');
    const salma = friend();
    const { code } = await salma.open('trix');
    const visited = await open('trix', { initialCode: code, joinNow: true });
    await waitUntil(() => codeOf(visited));
    await open('ludo');
    await salma.act(code, 'close');
    // This opening lets the phone find out that Salma's table is closed. It comes before the list
    // is emptied, as its requests are allowed.
    await open('trix');

    asked = [];
    // Answers about tables are lost from here on, so the form has to come from what the phone
    // already knows.
    lost = TABLE;
    expect(waysOf(await open('trix'))).toEqual({ form: true, back: false });
    expect(asked.filter((one) => TABLE.test(one))).toEqual([]);
  });

  test('is not led to a table whose host declined to let them in', async () => {
    const { open, friend } = await start();
    const salma = friend();
    const { code } = await salma.open('trix');
    await salma.act(code, 'bot-fill');
    const late = await open('trix', { initialCode: code, joinNow: true });
    await waitUntil(() => late.snapshot().chairs.length > 0);
    await late.askForChair(late.snapshot().chairs[0]!.seat);
    const { playerId } = late.snapshot().session!.identity;
    await salma.look(code);
    await salma.act(code, 'seat-decline', { playerId });
    await late.refresh();
    expect(waysOf(await open('trix'))).toEqual({ form: true, back: false });

    // Only the table's link tells them, even after a game at another table.
    await (await open('xo')).create();
    const link = { initialCode: code };
    const declined = await open('trix', link);
    expect(declined.snapshot().room?.tableSeats?.request?.status).toBe('declined');
    // Until this call the link still shows the refusal. Afterwards even the link leads to the
    // form.
    await declined.forget();
    expect(waysOf(await open('trix', link))).toEqual({ form: true, back: false });
  });

  test('finds a game against the computer after many others', async () => {
    const { open } = await start();
    const alone = codeOf(await open('trix', { solo: true }));
    // Seven more tables follow the solo one, so a phone that kept just its last few would have
    // lost it.
    for (const game of ['xo', 'ludo', 'domino', 'who', 'two', 'write', 'memory'] as const) {
      await (await open(game)).create();
    }
    expect(codeOf(await open('trix', { solo: true }))).toBe(alone);
  });
});

test('games from before the sign-in are offered to the user who has signed in', async () => {
  const service = await startService();
  const account = service.phone();
  // This phone talks to the service directly, so `lost` and `asked` play no part. Nobody has
  // signed up yet, which leaves the first tables without a user.
  const { open } = phoneAt(service, { account });
  const alone = codeOf(await open('trix', { solo: true }));
  const own = await open('xo');
  await own.create();
  const together = codeOf(own);
  await own.refresh();
  await open('ludo');
  await account.signUp('lina@example.org', 'tea at seven');

  const tile = await open('xo');
  expect(waysOf(tile)).toEqual({ form: true, back: true });
  await tile.restore();
  await tile.claimLegacy();
  expect(codeOf(tile)).toBe(together);
  const other = await open('trix', { solo: true });
  // Declining leads to a fresh solo game but does not throw the old one away: once the fresh one
  // is closed, the old one can still be claimed.
  other.declineLegacy();
  await waitUntil(() => codeOf(other));
  expect(codeOf(other)).not.toBe(alone);
  await other.act('close');
  const solo = await open('trix', { solo: true });
  await solo.claimLegacy();
  expect(codeOf(solo)).toBe(alone);
});
