/*
 * Gives a gathering several tables and checks to which of them a guest is led, and which ones the
 * guest's list offers. A typical test starts a crowd, opens tables as the host Lina, seats guests,
 * lets time pass while chosen phones look at their tables, and then asks for the lead. The lead is
 * worked out from the guest's own list with `heldTable`, so both the service's rows and that rule
 * are under test. The order of steps matters, since the newest sign of a person at a table often
 * decides. Every test starts its own crowd and shares no tables with the others.
 */
import { hasChair, heldTable } from '@/gatherings/rules/tables';
import { reply } from '@/service/gatherings/test-evening';
import { BorrowedTable } from '@/service/rooms/borrowed-table';
import { WebService } from '@/service/rooms/web-service';
import { startService } from '@/service/test-service';

import { reservedFor, ROOMS_SECRET, startCrowd } from './test-night';
import { PLAY, type Seat, seatAt } from './test-table';

const SECOND = 1000;
const MINUTE = 60 * SECOND;

// Some tests replace `Date.now` and `fetch`. Left in place, these would tie later tests to the
// clock and the service of an earlier one.
afterEach(() => jest.restoreAllMocks());

type Guest = Awaited<ReturnType<typeof startCrowd>>['guests'][number];

/** The table to which the large button on the gathering's page leads a guest, if there is one. */
const leadsTo = async (guest: Pick<Guest, 'tables'>) =>
  heldTable(await guest.tables(), { hosting: false, coming: true, ended: false })?.code;

/** The first table that the guest's list offers. */
const firstOf = async (guest: Guest) => (await guest.tables())[0]!.code;

describe('the gathering’s page leads an idle guest', () => {
  test('to the table where the host waits, not to the one that she opened before', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const [omar] = guests;
    const { code: who } = await open('who');
    expect(await leadsTo(omar!)).toBe(who);
    await pass(10 * SECOND, [lina, who]);
    // No time passes before the next check, so opening a table must count as being there, just
    // like a look.
    const { code: domino } = await open('domino');
    expect(await leadsTo(omar!)).toBe(domino);
    await pass(MINUTE, [lina, domino]);
    expect(await leadsTo(omar!)).toBe(domino);
    // Her phone has gone dark, but she still sits there.
    await pass(5 * MINUTE);
    expect(await leadsTo(omar!)).toBe(domino);
    // One fresh look at the earlier table is enough, because her last sign at the domino table is
    // about five minutes old by now.
    await lina.look(who);
    expect(await leadsTo(omar!)).toBe(who);
  });

  test('to a table that its host has opened before putting the phone away', async () => {
    const { guests, open, pass } = await startCrowd('Omar');
    const { code } = await open('tarneeb');
    // Nobody looks at any table for these 20 minutes. With no other table to compete, having been
    // opened by the host is enough to keep the lead.
    await pass(20 * MINUTE);
    expect(await leadsTo(guests[0]!)).toBe(code);
  });

  test('not to an empty table that reserves a chair, while people wait where a chair is free', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim');
    const omar = guests[0]!;
    const { code: cards } = await open('tarneeb');
    const { code: small } = await open('xo');
    await pass(MINUTE, [lina, small]);
    // The list puts the small table first because Lina waits there, but the page leads nowhere:
    // two chairs are too few for four people, and the card table is empty.
    expect([await leadsTo(omar), await firstOf(omar)]).toEqual([undefined, small]);
    // The chair is still there, and the list offers it.
    const row = (await omar.tables()).find(({ code }) => code === cards)!;
    expect(hasChair(row)).toBe(true);
    const other = guests[1]!.seat();
    // Salma takes the last chair beside Lina. Now nobody waits where a chair is free, so the empty
    // card table gets the lead again.
    await guests[1]!.sit(small, other);
    await pass(10 * SECOND, [lina, small], [other, small]);
    expect(await leadsTo(omar)).toBe(cards);
  });

  test('to the table of a host who has put the phone away, while a guest waits for somebody else', async () => {
    const { guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
    const [omar, salma] = guests;
    const { code: ludo } = await open('ludo');
    const seat = omar!.seat();
    await omar!.sit(ludo, seat);
    const { code: cards } = await open('tarneeb');
    // Only Omar's phone is looking. The host gave her last sign when she opened the card table,
    // and that still outweighs a guest who waits alone at the older one.
    await pass(MINUTE, [seat, ludo]);
    expect(await leadsTo(salma!)).toBe(cards);
  });

  test('to that table also after a restart of the service', async () => {
    const { store, clock, night, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim');
    const { code: ludo } = await open('ludo');
    const seat = guests[0]!.seat();
    await guests[0]!.sit(ludo, seat);
    await pass(MINUTE, [seat, ludo]);
    const { code: who } = await open('who');
    await pass(MINUTE, [seat, ludo]);

    // The second service knows only what the store holds, and shares the clock so that ages stay
    // comparable.
    const { ask, gatherings } = await startService({ store, now: () => clock.now });
    // After the restart only the ludo table gets a look. If the host's later opening of the other
    // table were forgotten, this look would win the lead for ludo.
    await ask(`${PLAY}/${ludo}`, { headers: { 'x-player-token': seat.token } });
    const nour = gatherings();
    await nour.rsvp(night, reply('Nour'));
    // Nour has answered through the new service, so her list is wrapped in the shape that
    // `leadsTo` expects from a guest.
    expect(await leadsTo({ tables: async () => (await nour.games(night)).games })).toBe(who);
  });

  test('to the host rather than to a guest who still waits at her earlier table', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim');
    const { code: first } = await open('tarneeb');
    const seat = guests[0]!.seat();
    await guests[0]!.sit(first, seat);
    const { code: second } = await open('trix');
    // Both tables have somebody waiting and a look of the same age, so only the host's presence
    // can decide.
    await pass(MINUTE, [lina, second], [seat, first]);
    expect(await leadsTo(guests[1]!)).toBe(second);
  });

  test('to a table that is large enough for all who do not play elsewhere', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
    const { code } = await open('who');
    const seats = guests.slice(0, 3).map((one) => one.seat());
    for (const at of [0, 1]) await guests[at]!.sit(code, seats[at]);
    await lina.act(code, 'start');
    const { code: domino } = await open('domino');
    await guests[2]!.sit(domino, seats[2]);
    // The three who look at the running game need no chair. The domino table therefore has to be
    // large enough only for Karim, who sits there, and Nour.
    await pass(
      10 * SECOND,
      [lina, code],
      [seats[0]!, code],
      [seats[1]!, code],
      [seats[2]!, domino],
    );
    expect(await leadsTo(guests[3]!)).toBe(domino);
  });

  type Crowd = Awaited<ReturnType<typeof startCrowd>>;

  // The rows differ only in how Maya shows that she is there in spite of her “maybe”. Each gets
  // the whole crowd, because one needs the host's side and the other a finished game.
  test.each<[string, (evening: Crowd, maybe: Guest) => Promise<unknown>]>([
    [
      'has looked into the online room',
      async ({ host, night }, maybe) => {
        await host.edit(night, { placeKind: 'online' });
        await maybe.lookIntoRoom();
      },
    ],
    [
      'has played a game',
      async ({ lina, open, finish }, maybe) => {
        const { code } = await open('xo');
        const seat = maybe.seatHere();
        await seat.join(code);
        await lina.act(code, 'start');
        await finish(code, lina, seat);
      },
    ],
  ])(
    'to a table for eight if seven are coming and an eighth, who answered “maybe”, %s',
    async (_, come) => {
      const coming = ['Omar', 'Salma', 'Karim', 'Nour', 'Rami', 'Tarek', 'Dina'];
      const evening = await startCrowd(...coming, 'Maya');
      const { guests, open } = evening;
      // Maya is taken off the list so that the loop below checks only the seven who are coming.
      const maya = guests.pop()!;
      await maya.answer('Maya', 'maybe');
      await come(evening, maya);
      const { code } = await open('who');
      for (const guest of guests) expect(await leadsTo(guest)).toBe(code);
      const hasPlace = async () => (await maya.tables()).find((table) => table.code === code)!.mine;
      expect(await hasPlace()).toBe(false);
      // Lina and the seven fill all eight chairs, so Maya has none at first. Omar's “no” leaves
      // seven people, and the eighth chair becomes hers.
      await guests[0]!.answer('Omar', 'no');
      expect(await hasPlace()).toBe(true);
    },
  );

  test('to the people with whom they already sit, rather than to others', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const [omar, salma] = guests;
    const [first, second] = [(await open('tarneeb')).code, (await open('who')).code];
    const seats = guests.map((one) => one.seat());
    await omar!.sit(second, seats[0]);
    await salma!.sit(second, seats[1]);
    // Lina waits at the first table, which would draw an idle guest. Omar and Salma already share
    // the second one, and that counts for more.
    await pass(10 * SECOND, [lina, first], [seats[0]!, second], [seats[1]!, second]);
    expect(await leadsTo(omar!)).toBe(second);
  });
});

test('with more tables, a guest’s list does not ask the database more often', async () => {
  const { store, guests, open } = await startCrowd('Omar');
  // The spy still passes calls on to the store, so the list works as usual while its queries are
  // counted.
  const asked = jest.spyOn(store, 'all');
  const listed = async () => {
    // Without this, the second measurement would include the calls of the first.
    asked.mockClear();
    await guests[0]!.tables();
    return asked.mock.calls.length;
  };
  await open('who');
  const before = await listed();
  for (const game of ['xo', 'ludo', 'tarneeb'] as const) await open(game);
  // There are four tables now instead of one. A query for each row would add three calls.
  expect(await listed()).toBe(before);
});

test('a table has a free chair in a guest’s list exactly if the guest would get one', async () => {
  const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
  const [omar, , , nour] = guests;
  const isFree = async (wanted: string) =>
    hasChair((await nour!.tables()).find(({ code }) => code === wanted)!);
  // Computer players make way for people.
  const { code: solo } = await open('ludo');
  // Lina and three computer players fill the four chairs, yet the list has to call the table free.
  for (let bot = 0; bot < 3; bot += 1) await lina.act(solo, 'bot-add');
  expect(await isFree(solo)).toBe(true);
  // `sit` rejects when there is no chair, as the next table shows, so simply awaiting it proves
  // that the list was right.
  await nour!.sit(solo);

  const { code: kept } = await open('tarneeb');
  // The four chairs go to Lina and to Omar, Salma and Karim, for whom they are reserved. Nour is
  // the fifth.
  expect(await isFree(kept)).toBe(false);
  await expect(nour!.sit(kept)).rejects.toMatchObject({ code: 'room_full' });
  const { code: other } = await open('who');
  const there = omar!.seat();
  await omar!.sit(other, there);
  // Once Omar is seen at another table, his reserved chair here is given up, and both the list and
  // the service let Nour have it.
  await pass(10 * SECOND, [there, other]);
  expect(await isFree(kept)).toBe(true);
  await nour!.sit(kept);
});

test('a table to which the page does not lead is offered to a guest who has or would get a chair there', async () => {
  const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
  const [omar, salma, karim, nour] = guests;
  const { code: cards } = await open('tarneeb');
  // Nobody looks at the card table for a minute, so its last sign of life is older than those of
  // the table opened next.
  await pass(MINUTE);
  const { code: who } = await open('who');
  const there = omar!.seat();
  await omar!.sit(who, there);
  await pass(10 * SECOND, [lina, who], [there, who]);
  const offered = async () => {
    const row = (await nour!.tables()).find(({ code }) => code === cards)!;
    return [await leadsTo(nour!), hasChair(row)];
  };
  // The chair that is reserved for Omar is free now.
  expect(await offered()).toEqual([who, true]);
  // With Lina, these three fill the card table. Nour's row must still report a chair, because one
  // of them is her own.
  for (const guest of [nour, salma, karim]) await guest!.sit(cards);
  await pass(MINUTE, [lina, who], [there, who]);
  expect(await offered()).toEqual([who, true]);
  // Nour is alone at the full table once the others have gone on, and her own chair counts as free.
  for (const guest of [salma, karim]) await guest!.sit(who);
  expect(await offered()).toEqual([who, true]);
});

test('phones at a table that a rooms service runs count as well', async () => {
  const { ask, clock, lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
  // The borrowed table is given no clock of its own. Tying `Date.now` to the test clock lets its
  // looks and the service's records age together.
  jest.spyOn(Date, 'now').mockImplementation(() => clock.now);
  // Requests of the rooms side go straight to the service under test by their path, so nothing
  // reaches the network and the host in the address does not matter.
  const transport = (url: string, init: RequestInit) => ask(new URL(url).pathname, init);
  jest.spyOn(global, 'fetch').mockImplementation(transport as typeof fetch);
  const [omar, salma] = guests;
  const [first, second] = [(await open('who')).code, (await open('domino')).code];
  await pass(MINUTE, [lina, first]);
  expect(await leadsTo(omar!)).toBe(first);

  const seat = salma!.seat();
  await salma!.sit(second, seat);
  const borrowed = new BorrowedTable(second, new WebService('https://example.com', ROOMS_SECRET));
  // Both phones read the table through the rooms side every ten seconds. The clock moves only in
  // this loop, so these reads are the only looks during that time.
  const play = async (milliseconds: number) => {
    for (const end = clock.now + milliseconds; clock.now < end; clock.now += 10 * SECOND) {
      await borrowed.open('domino');
      for (const { token } of [lina, seat]) {
        await borrowed.runSynced(() => borrowed.tables.read(second, token, null));
      }
    }
  };
  await play(MINUTE);
  expect(await leadsTo(omar!)).toBe(second);

  const action = { requestId: crypto.randomUUID(), type: 'start', round: 0 } as const;
  await borrowed.act(lina.token, action, null);
  await play(MINUTE);
  // Salma plays now and is led nowhere. Omar cannot simply sit down at a running game, so he falls
  // back to the first table, although nobody has looked at it for minutes.
  expect([await leadsTo(salma!), await leadsTo(omar!)]).toEqual([undefined, first]);
  borrowed.close();
  // After two minutes without any look the game rests, and Salma counts as idle.
  await pass(2 * MINUTE);
  expect(await leadsTo(salma!)).toBe(first);
});

describe('a guest who plays', () => {
  /** Lina has opened a card table, and then plays another game with Omar and Salma. */
  async function startOther() {
    const crowd = await startCrowd('Omar', 'Salma', 'Karim');
    const { lina, guests, open, pass } = crowd;
    const { code: waiting } = await open('tarneeb');
    // Makes the card table older than the game that follows, so that tests can tell a table that
    // had waited before from one opened since.
    await pass(MINUTE);
    const { code } = await open('who');
    const seats = guests.slice(0, 2).map((one) => one.seat());
    for (const [at, seat] of seats.entries()) await guests[at]!.sit(code, seat);
    await lina.act(code, 'start');
    // The order is Lina, Omar, Salma. Tests rely on it: `here.slice(1)` leaves out Lina, and
    // picking the entries 0 and 2 leaves out Omar.
    const here = [lina, ...seats].map((seat): [Seat, string] => [seat, code]);
    await pass(10 * SECOND, ...here);
    return { ...crowd, omar: guests[0]!, karim: guests[2]!, waiting, code, seats, here };
  }

  test('is not led to a table that had waited before, not even if somebody is there by now', async () => {
    const { omar, karim, waiting, pass, here } = await startOther();
    expect(await leadsTo(omar)).toBeUndefined();
    const seat = karim.seat();
    // Even a person waiting there does not call Omar away from his game, because the table is
    // older than the game and the host is not at it.
    await karim.sit(waiting, seat);
    await pass(10 * SECOND, [seat, waiting], ...here);
    expect(await leadsTo(omar)).toBeUndefined();
  });

  test('is led to a table that the host has opened since, while she waits there', async () => {
    const { lina, omar, open, pass, here } = await startOther();
    await pass(10 * SECOND, ...here);
    const { code: next } = await open('trix');
    await pass(20 * SECOND, [lina, next], ...here.slice(1));
    expect(await leadsTo(omar)).toBe(next);
    // Unlike an idle guest, who is still led to a table five minutes after the host's last look, a
    // player is called away only while she really waits there.
    await pass(MINUTE, ...here.slice(1));
    expect(await leadsTo(omar)).toBeUndefined();
  });

  test('is led to a table that the host has opened on her tablet', async () => {
    const { ask, account, lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const { code } = await open('who', lina, crypto.randomUUID());
    const seats = guests.map((one) => one.seat());
    for (const [at, one] of guests.entries()) await one.sit(code, seats[at]);
    await lina.act(code, 'start');
    const here = seats.map((seat): [Seat, string] => [seat, code]);
    await pass(MINUTE, [lina, code], ...here);
    // This is a second seat with Lina's account. The host has to be recognised by the account,
    // since the chair in the running game belongs to her other seat.
    const tablet = seatAt({ ask }, 'Lina', account);
    const { code: next } = await open('trix', tablet, crypto.randomUUID());
    await pass(20 * SECOND, [tablet, next], ...here);
    expect(await leadsTo(guests[0]!)).toBe(next);
  });

  test('is not led to latecomers for whom the host has opened a table before she played on', async () => {
    const { lina, omar, karim, open, pass, here } = await startOther();
    const { code: next } = await open('charades');
    const seat = karim.seat();
    await karim.sit(next, seat);
    await pass(10 * SECOND, [lina, next], [seat, next], ...here.slice(1));
    // Lina returns to the game while Karim goes on waiting. Her look here is newer than the one at
    // the next table, so the invitation is over.
    await pass(10 * SECOND, [seat, next], ...here);
    expect(await leadsTo(omar)).toBeUndefined();
  });

  // A guest stops playing either by leaving or when all phones have been quiet for a minute. Both
  // have to bring back the lead to the older table, which a player does not get.
  test.each([
    ['has left the game', async ({ seats, code }) => seats[0]!.act(code, 'leave')],
    ['has put it aside with all others', async ({ pass }) => pass(MINUTE)],
  ] satisfies [string, (game: Awaited<ReturnType<typeof startOther>>) => Promise<unknown>][])(
    'is idle again who %s',
    async (_, stop) => {
      const game = await startOther();
      await stop(game);
      expect(await leadsTo(game.omar)).toBe(game.waiting);
    },
  );

  test('is not led to an empty table after a while away from the game, but to people who wait', async () => {
    const { omar, karim, waiting, pass, here } = await startOther();
    // Leaves out Omar, so the game goes on without him. He is neither idle, as after a game that
    // rests, nor fully occupied: people who wait can call him, an empty table cannot.
    const others = [here[0]!, here[2]!];
    await pass(2 * MINUTE, ...others);
    expect(await leadsTo(omar)).toBeUndefined();
    const seat = karim.seat();
    await karim.sit(waiting, seat);
    await pass(10 * SECOND, [seat, waiting], ...others);
    expect(await leadsTo(omar)).toBe(waiting);
  });

  test('is nobody who has only asked for a chair there', async () => {
    const { ask, lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const [omar, salma] = guests;
    const { code: waiting } = await open('who');
    const { code } = await open('tarneeb');
    const seat = salma!.seat();
    await salma!.sit(code, seat);
    await lina.act(code, 'bot-fill');
    const late = seatAt({ ask }, 'Omar');
    // Chair 2, counted from zero, belongs to a computer player, so a latecomer may ask for it.
    // Lina and Salma are present and keep theirs.
    expect(await late.join(code, 2)).toMatchObject({ status: 200 });
    // The first round checks the request while it is open, the second after Lina has declined it.
    // Neither may count as playing.
    for (const answer of ['', 'declined']) {
      if (answer) {
        const declined = await lina.act(code, 'seat-decline', { playerId: late.playerId });
        expect(declined).toMatchObject({ status: 200 });
      }
      await pass(10 * SECOND, [lina, code], [seat, code], [late, code]);
      expect(await leadsTo(omar!)).toBe(waiting);
    }
  });

  test('is idle again once only a latecomer, who asks for a chair, still looks at the table', async () => {
    const { ask, lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const { code: waiting } = await open('who');
    const { code } = await open('tarneeb');
    const seat = guests[1]!.seat();
    await guests[1]!.sit(code, seat);
    await lina.act(code, 'bot-fill');
    const late = seatAt({ ask }, 'Omar');
    expect(await late.join(code, 2)).toMatchObject({ status: 200 });
    // Only the latecomer looks for two minutes. That must not keep the game alive for Salma, who
    // has stopped looking.
    await pass(2 * MINUTE, [late, code]);
    expect(await leadsTo(guests[1]!)).toBe(waiting);
  });

  test('is not led to the host’s next table if it is too small for those who play with them', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const { code } = await open('who');
    const seats = guests.map((one) => one.seat());
    for (const [at, one] of guests.entries()) await one.sit(code, seats[at]);
    await lina.act(code, 'start');
    await pass(10 * SECOND, [lina, code], [seats[0]!, code], [seats[1]!, code]);
    // The new table has two chairs, but Lina, Omar and Salma play together. Leading Omar there
    // would split the group.
    const { code: small } = await open('xo');
    await pass(10 * SECOND, [lina, small], [seats[0]!, code], [seats[1]!, code]);
    expect(await leadsTo(guests[0]!)).toBeUndefined();
  });

  test('is not a parent whose child plays with the same account on another phone', async () => {
    const { ask, lina, signUp, guest, open, pass } = await startCrowd('Omar');
    const account = await signUp('salma');
    const salma = await guest('Salma', account);
    const { code: waiting } = await open('who');
    const { code } = await open('xo');
    // The account is Salma's, but the last argument stands for another phone. That difference
    // keeps the child's game from counting as hers.
    const child = seatAt({ ask }, 'Salma', account, crypto.randomUUID());
    await child.join(code);
    expect(await lina.act(code, 'start')).toMatchObject({ status: 200 });
    await pass(10 * SECOND, [lina, code], [child, code]);
    expect(await leadsTo(salma)).toBe(waiting);
  });

  test('is not who only has the name of a player', async () => {
    const { ask, lina, guests, open, pass } = await startCrowd('Omar', 'Salma');
    const { code: waiting } = await open('who');
    const { code } = await open('tarneeb');
    // This seat shares nothing with the guest but the name, so its game must leave the real Omar
    // idle.
    const namesake = seatAt({ ask }, 'Omar');
    await namesake.join(code);
    await lina.act(code, 'bot-fill');
    await pass(10 * SECOND, [lina, code], [namesake, code]);
    expect(await leadsTo(guests[0]!)).toBe(waiting);
  });

  test('keeps the chair beside the host once their last game rests, although nobody has ended it', async () => {
    const { lina, guests, guest, open, pass } = await startCrowd('Omar', 'Salma', 'Karim');
    await guest('Nour');
    const { code } = await open('who');
    const seats = guests.map((one) => one.seat());
    for (const [at, seat] of seats.entries()) await guests[at]!.sit(code, seat);
    await lina.act(code, 'start');
    const here = [lina, ...seats].map((seat): [Seat, string] => [seat, code]);
    await pass(10 * SECOND, ...here);
    // Omar, Salma and Karim are still in the running game, so the new table can keep a chair for
    // Nour.
    expect(reservedFor(await open('tarneeb'))).toContain('Nour');
    await pass(MINUTE);
    // After a quiet minute the game rests. Lina and the three who played with her now fill the
    // four chairs, and none is left for Nour.
    expect(reservedFor(await open('trix'))).not.toContain('Nour');
  });
});
