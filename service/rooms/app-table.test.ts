/*
 * Plays whole games through the app's own table code against a running web service and rooms
 * service. Phones open tables, and the helpers seat two players and make random legal taps until a
 * game ends. Changes reach the other phones with a delay, so the tests wait for a snapshot to show
 * them before they go on. One pair of services is shared, so a test that stops or cuts off a
 * service has to bring it back.
 */
import type { WebAccountClient } from '@/account/web-account/client';
import type { DurableRoomConfig } from '@/rooms/durable/config';
import type { OnlineTable } from '@/rooms/online-table/online-table';
import { codeOf, phoneAt, waysOf } from '@/service/tables/test-phone';
import { tapOf } from '@/service/tables/test-player';
import { waitUntil } from '@/service/test-service';

import { KEY, SECRET, startBoth } from './test-rooms';
import { WebService } from './web-service';

// Replaces a dynamic import, which does not work in tests.
jest.mock('@/rooms/durable/load', () => ({
  loadDurableRooms: async () => require('@/rooms/durable/connect'),
}));

let both: Awaited<ReturnType<typeof startBoth>>;
beforeAll(async () => {
  // Colyseus logs what it does about a lost connection.
  jest.spyOn(console, 'info').mockImplementation();
  both = await startBoth();
});
afterAll(() => both.stop());

/** A player's phone, with an app that uses a rooms service. */
const phone = (
  name: string,
  access: Partial<DurableRoomConfig>,
  account?: WebAccountClient,
  transport: typeof fetch = fetch,
) =>
  phoneAt(
    { origin: both.endpoint, transport: transport as never },
    { name, account, rooms: { httpUrl: both.httpUrl, ...access } },
  );

/**
 * The room is null while a phone has no table to show, for example after the connection was lost.
 * Callers that use `!` must have waited for it.
 */
const roomOf = (table: OnlineTable) => table.snapshot().room;

type Pair = [OnlineTable, OnlineTable];

/** Lets two players begin a game at a table that the first one opens. */
async function begin(...[host, guest]: Pair) {
  expect(await host.create()).toBe(true);
  guest.editForm({ code: codeOf(host) });
  expect(await guest.join()).toBe(true);
  // The guest's success says nothing about the host's own copy of the table, which must show both
  // players before the start.
  await waitUntil(() => roomOf(host)!.players.length === 2);
  expect(await host.act('start')).toBe(true);
  await waitUntil(() => roomOf(guest)!.phase !== 'lobby');
}

/**
 * Makes up to `moves` taps and stops early once the game is finished, so `Infinity` plays to the
 * end.
 */
async function play(tables: OnlineTable[], moves: number) {
  for (let move = 0; move < moves && roomOf(tables[0]!)!.phase !== 'finished'; move += 1) {
    // Whose turn it is follows from the tables themselves: the next player is the first one for
    // whom `tapOf` finds a tap.
    const next = tables.find((table) => tapOf(roomOf(table)!, Math.random))!;
    const { type, ...tap } = tapOf(roomOf(next)!, Math.random)!;
    expect(await next.act(type, tap)).toBe(true);
    const { revision } = roomOf(next)!;
    // Without this, the next round could read an old copy and choose a player whose turn is
    // already over.
    await waitUntil(() => tables.every((table) => roomOf(table)!.revision >= revision));
  }
}

// The two kinds of access must behave alike, so each test below runs once with grants and once
// with a key.
describe.each([
  ['that takes grants', { grants: true }],
  ['that takes a key', { authorization: KEY }],
])('at a rooms service %s', (_, access) => {
  test('a game goes on after the rooms service was killed and restarted', async () => {
    const lina = await phone('Lina', access).open('xo');
    // A player who joins with a code may have opened another game.
    const omar = await phone('Omar', access).open('who');
    const tables = [lina, omar];
    await begin(lina, omar);
    await play(tables, 3);

    // The board is noted before the kill, to be compared with the one that the phones show after
    // the restart.
    const { board } = roomOf(lina)!;
    both.kill();
    // Restarting before both phones have noticed the loss would let the later wait for a room
    // succeed at once, with the old copy.
    await waitUntil(() => tables.every((table) => !roomOf(table)));
    expect(lina.snapshot().notice).toBe('offline');
    await both.restart();
    await waitUntil(() => tables.every((table) => roomOf(table) !== null));
    expect([lina.snapshot().notice, roomOf(lina)!.board]).toEqual([null, board]);
    await play(tables, Infinity);
    expect(roomOf(omar)!.phase).toBe('finished');
  });

  test('a tap while the web service is away counts once it is back', async () => {
    const tables = [await phone('Lina', access).open('xo'), await phone('Omar', access).open('xo')];
    await begin(...(tables as Pair));
    const next = tables.find((table) => tapOf(roomOf(table)!, Math.random))!;
    const { type, ...tap } = tapOf(roomOf(next)!, Math.random)!;
    // The revision is read before the connection is cut, as the mark for whether the tap has
    // counted.
    const { revision } = roomOf(next)!;
    const reconnect = both.cutOff();
    expect(await next.act(type, tap)).toBe(false);
    // An empty object matches any problem but null. The unchanged revision shows that the tap has
    // not been applied yet.
    expect(next.snapshot()).toMatchObject({ problem: {}, room: { revision } });
    // The others, too, learn why nothing happens, and still see the table.
    await waitUntil(() => tables.every((table) => table.snapshot().notice === 'offline'));
    expect(tables.map((table) => roomOf(table)?.revision)).toEqual([revision, revision]);
    reconnect();
    // `act` is not called again, so the higher revision comes from the tap that was reported as
    // failed.
    await waitUntil(() => tables.every((table) => roomOf(table)!.revision > revision));
    expect(next.snapshot().problem).toBeNull();
    expect(tables.map((table) => table.snapshot().notice)).toEqual([null, null]);
  });

  test('a new table has the rules that its host has chosen', async () => {
    const lina = phone('Lina', access);
    // Each row holds a game, what the host changes in the form, and the rules that the room must
    // then show. The names differ between form and room, as with `level` and `questionLevel`.
    const choices = [
      ['trix', { trixPartners: true }, { partners: true }],
      ['who', { level: 3 }, { questionLevel: 3 }],
      ['domino', { levantine: true }, { dominoRules: 'levantine' }],
    ] as const;
    for (const [game, chosen, rules] of choices) {
      const table = await lina.open(game);
      table.editForm(chosen);
      expect(await table.create()).toBe(true);
      expect(roomOf(table)).toMatchObject(rules);
    }
  });

  test('the next table of the same phones knows what the first one has asked', async () => {
    const phones = ['Lina', 'Omar', 'Salma'].map((name) => phone(name, access));
    const web = new WebService(both.endpoint, SECRET);
    // Opens a fresh table with the same three phones on each call, as what was asked before has to
    // follow the players and not the table.
    const sitDown = async () => {
      const tables = await Promise.all(phones.map((one) => one.open('two')));
      const [lina, ...guests] = tables as [OnlineTable, ...OnlineTable[]];
      expect(await lina.create()).toBe(true);
      for (const guest of guests) {
        guest.editForm({ code: codeOf(lina) });
        expect(await guest.join()).toBe(true);
      }
      // The test poses as a rooms service here. An update without a table offers no changes of its
      // own, and the reply contains `asked` whether or not the revisions agree.
      const { asked } = await web.sendUpdate(codeOf(lina)!, { since: 0, seen: {} });
      return { lina, asked };
    };
    const { lina, asked } = await sitDown();
    expect(asked).toEqual([]);
    expect(await lina.act('start')).toBe(true);
    const shown = roomOf(lina)!.question!.id;
    expect(await lina.act('close')).toBe(true);
    const next = await sitDown();
    // `asked` holds places, while the room shows ids: place 7 would be the id "two-7". Just the
    // one question shown at the first table may be listed.
    expect(next.asked!.map((place) => `two-${place}`)).toEqual([shown]);
  });

  test('a player can open a new table while the others play on, and return to them later', async () => {
    const lina = phone('Lina', access);
    const salma = await phone('Salma', access).open('who');
    const omar = await phone('Omar', access).open('who');
    expect(await salma.create()).toBe(true);
    const visited = codeOf(salma)!;
    for (const guest of [omar, await lina.open('who')]) {
      guest.editForm({ code: visited });
      expect(await guest.join()).toBe(true);
    }
    await waitUntil(() => roomOf(salma)!.players.length === 3);
    expect(await salma.act('start')).toBe(true);

    // Lina still has her seat at the running game, so she is offered both the form for a new table
    // and the way back.
    const own = await lina.open('who');
    expect(waysOf(own)).toEqual({ form: true, back: true });
    // Lina's phone is left out, so the game has to advance on the taps of the other two.
    await play([salma, omar], 2);
    expect(waysOf(own)).toEqual({ form: true, back: true });
    // The same holds after the app was in the background.
    own.setVisible(false);
    own.setVisible(true);
    // Coming back to the foreground makes the phone check its seat again, and the ways are
    // compared once the result is known.
    await waitUntil(() => own.snapshot().seatStatus === 'known');
    expect(waysOf(own)).toEqual({ form: true, back: true });

    expect(await own.create()).toBe(true);
    const code = codeOf(own);
    expect(code).not.toBe(visited);
    const hosted = await lina.open('who');
    // While she has a table of her own, opening the game leads there and not to the one she
    // visited.
    expect(codeOf(hosted)).toBe(code);
    expect(await hosted.act('close')).toBe(true);

    const later = await lina.open('who');
    // With her own table closed, the visited one is offered again, but it is entered only after
    // `restore`.
    expect(waysOf(later)).toEqual({ form: true, back: true });
    await later.restore();
    expect(codeOf(later)).toBe(visited);
    later.setVisible(false);
    // Now that she has returned, hiding the app keeps the way back but no longer offers a new
    // table.
    expect(waysOf(later)).toEqual({ form: false, back: true });
    later.setVisible(true);
    await waitUntil(() => codeOf(later) === visited);
  });

  test('after a game, each player can open a new table', async () => {
    const phones = [phone('Lina', access), phone('Omar', access)];
    const tables = [await phones[0]!.open('xo'), await phones[1]!.open('xo')];
    await begin(...(tables as Pair));
    await play(tables, Infinity);
    for (const one of phones) {
      const next = await one.open('xo');
      // Unlike a game that was left while it ran, a finished one offers no way back.
      expect(waysOf(next)).toEqual({ form: true, back: false });
      expect(await next.create()).toBe(true);
    }
  });
});

test('a phone whose seat has moved to another device is not told that it is offline', async () => {
  // Two clients signed in to the same account stand for two devices of one player.
  const [account, sameAccount] = [both.service.phone(), both.service.phone()];
  await account.signUp('lina@example.org', 'tea at seven');
  await sameAccount.login('lina@example.org', 'tea at seven');
  const left = await phone('Lina', { grants: true }, account).open('xo');
  await left.create();
  const initialCode = codeOf(left);
  // The second device opens the table by its code and takes over the seat with `recover`, without
  // joining as a new player.
  const taken = await phone('Lina', { grants: true }, sameAccount).open('xo', { initialCode });
  expect(await taken.recover()).toBe(true);
  await waitUntil(() => left.snapshot().problem && left.snapshot().seatStatus === 'known');
  // The lost seat is reported as a problem, not as the notice "offline", and the first phone still
  // remembers the table's code.
  expect(left.snapshot()).toMatchObject({ notice: null, session: { code: initialCode } });
});

test('if linking a seat to the account fails, the table goes on, and the phone tries again', async () => {
  const account = both.service.phone();
  await account.signUp('salma@example.org', 'tea at seven');
  let fails = true;
  const transport: typeof fetch = async (url, request) => {
    // Fails the first POST to a path ending in "/account" and lets other requests through. The
    // flag is cleared before the error is thrown, so that the next attempt succeeds.
    const breaks = fails && request?.method === 'POST' && String(url).endsWith('/account');
    if (!breaks) return fetch(url, request);
    fails = false;
    throw new TypeError('Network request failed');
  };
  const salma = await phone('Salma', { grants: true }, account, transport).open('xo');
  await salma.create();
  // Waiting for the failure first proves that the seat was not simply linked at the first attempt.
  await waitUntil(() => salma.snapshot().autoClaimFailed);
  const omar = await phone('Omar', { grants: true }).open('xo');
  omar.editForm({ code: codeOf(salma) });
  await omar.join();
  await waitUntil(() => roomOf(salma)!.players.length === 2);
  // Nothing in the test asks for the link again, so the phone must have retried by itself.
  await waitUntil(() => salma.snapshot().session?.accountBound);
});
