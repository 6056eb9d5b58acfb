/*
 * Runs one table in two places at once: a BorrowedTable plays it, while a web service started
 * inside the test keeps the record. The global fetch is replaced, so what WebService sends reaches
 * that service without a network, and most tests also replace the clock to let minutes pass at
 * once. Some players act through the borrowed table and others directly at the web service, and
 * the tests compare what each side then shows. Nobody calls follow here, so news from the web
 * service arrives only with an exchange that a test causes, usually by calling open again.
 */
import { randomUUID } from 'node:crypto';

import { TABLE_SPEED_MS } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { seededRandom } from '@/random/seeded-random';
import { plan } from '@/service/gatherings/test-evening';
import { namesOf, startNight } from '@/service/tables/test-night';
import { play, playOn, tapOf } from '@/service/tables/test-player';
import { type Seat, seatAt } from '@/service/tables/test-table';
import { startService } from '@/service/test-service';

import { BorrowedTable } from './borrowed-table';
import { WebService } from './web-service';

const SECRET = 'two together';

afterEach(() => jest.restoreAllMocks());

/** Leaves out of a table what older services did not store. */
const asOlderService = (text: string) =>
  JSON.stringify(
    JSON.parse(text, (field, value) =>
      field === 'openedAt' || (field === 'idle' && value.length === 0) ? undefined : value,
    ),
  );

/** Lina plays through a rooms service, and Omar through the web service. */
async function playBoth(translate = (text: string) => text) {
  // Milliseconds by which the replaced clock is ahead of the one below it, which keeps running.
  let ahead = 0;
  // Taken before the clock is replaced, because the replacement would otherwise call itself
  // without end. If a test has turned on fake timers before, this is already their clock.
  const now = Date.now;
  jest.spyOn(Date, 'now').mockImplementation(() => now() + ahead);
  const service = await startService({ roomsSecret: SECRET });
  jest.spyOn(global, 'fetch').mockImplementation(async (url, request) => {
    // The text is translated in both directions, so neither side ever receives a field that the
    // older service would leave out.
    const body = request?.body && translate(String(request.body));
    const answer = await service.transport(String(url), { ...request, body } as never);
    // Reading the text has used up the first answer, so a new one is built from it. Only the
    // status is carried over.
    return new Response(translate(await answer.text()), { status: answer.status });
  });
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('tarneeb');
  await omar.join(code);
  await lina.act(code, 'bot-fill');
  const borrowed = new BorrowedTable(code, new WebService(service.origin, SECRET));
  await borrowed.open('tarneeb');
  // Reads as Lina through runSynced. This sends something only if the table has to be fetched or
  // if reading it has raised its revision.
  const look = () => borrowed.runSynced(() => borrowed.tables.read(code, lina.token, null));
  /** Lets time pass while Lina's phone shows the table. Calls `also` every ten seconds. */
  const pass = async (milliseconds: number, also = async (): Promise<unknown> => null) => {
    // The clock moves only after both calls. With 70,000 ms, Lina looks seven times, at 0 to 60
    // seconds, and the clock then stands at 70 seconds.
    for (const end = ahead + milliseconds; ahead < end; ahead += 10_000) {
      await look();
      await also();
    }
  };
  return { borrowed, code, look, omar, pass };
}

// Omar asks neither service for 70 seconds, so the borrowed table counts him as away. His one
// request to the web service must be enough to change that there, without any exchange in between.
// The field is missing from a view when it has nothing to tell, hence the default.
test('a player whose phone was silent is back at once, even while a rooms service runs the table', async () => {
  const { borrowed, code, look, omar, pass } = await playBoth();
  await pass(70_000);
  expect((await look()).away).toContain(omar.playerId);
  const { away = [] } = await omar.look(code);
  expect(away).not.toContain(omar.playerId);
  borrowed.close();
});

test.each([
  ['a rooms service', undefined],
  ['an older rooms service', asOlderService],
])('a table that %s runs also waits if none of its players acts', async (_, translate) => {
  const { borrowed, code, look, omar, pass } = await playBoth(translate);
  // Both phones keep asking for 30 rounds, so nobody is silent. The table has to wait because
  // nobody acts, and not because somebody is away.
  await pass(5 * 60_000, async () => {
    await omar.look(code);
    // The services exchange which phones have asked for the table.
    await borrowed.open('tarneeb');
  });
  const [here, there] = [await omar.look(code), await look()];
  expect([here.waiting, there.waiting]).toEqual([true, true]);
  // Coming back ends the wait at the web service at once. The borrowed table still holds the old
  // state until its next exchange.
  expect(await omar.act(code, 'seat-return')).not.toHaveProperty('waiting');
  // Tells the rooms service that Omar is back.
  await borrowed.open('tarneeb');
  const awake = await look();
  expect([awake.waiting, awake.away, awake.timedOut]).toEqual([undefined, undefined, undefined]);
  borrowed.close();
});

describe('the players at a table that a rooms service runs', () => {
  /** The table's host and the next in order play at another table of the evening. */
  async function startWithout() {
    const { ask, clock, lina, guest, open } = await startNight({ roomsSecret: SECRET });
    // Puts the borrowed table on the clock of the evening, which stands still until a test moves
    // it.
    jest.spyOn(Date, 'now').mockImplementation(() => clock.now);
    // Only the path of a request counts, so the made-up origin below is never contacted.
    const transport = (url: string, init: RequestInit) => ask(new URL(url).pathname, init);
    jest.spyOn(global, 'fetch').mockImplementation(transport as typeof fetch);
    const [omar, salma] = [await guest('Omar'), await guest('Salma')];
    clock.now = Date.parse(plan.startsAt);
    const [{ code }, { code: second }] = [await open('tarneeb'), await open('xo')];
    const [seat, other] = [omar.seat(), salma.seat()];
    // Salma sits down before Omar and so comes before him in the order. As she then plays at the
    // second table like Lina, the role of host has to pass over her to Omar.
    await salma.sit(code);
    await omar.sit(code, seat);
    await salma.sit(second, other);
    await lina.act(second, 'start');

    const borrowed = new BorrowedTable(code, new WebService('https://example.com', SECRET));
    const look = ({ token }: Seat) =>
      borrowed.runSynced(() => borrowed.tables.read(code, token, null));
    // Moves the clock on in steps of ten seconds and returns the host as Omar sees it. Omar looks
    // at the borrowed table in each step, after an exchange by open. The other two look at the
    // second table only if `plays` is true.
    const hostAfter = async (milliseconds: number, plays: boolean) => {
      for (const end = clock.now + milliseconds; clock.now < end; clock.now += 10_000) {
        if (plays) for (const one of [lina, other]) await one.look(second);
        await borrowed.open('tarneeb');
        await look(seat);
      }
      return (await look(seat)).hostId;
    };
    const begin = () => {
      const action = { requestId: crypto.randomUUID(), type: 'bot-fill', round: 0 } as const;
      return borrowed.act(seat.token, action, null);
    };
    const finish = async () => {
      // Plays only at the second table. The borrowed table makes no exchange meanwhile, so the
      // start that follows has to find out by itself that this game is over.
      while ((await playOn(clock, second, lina, other)).phase !== 'finished');
    };
    return { lina, seat, borrowed, look, hostAfter, begin, finish };
  }

  test('begin without the host while the host plays at another table', async () => {
    const { lina, seat, borrowed, look, hostAfter, begin } = await startWithout();
    // Lina stays host after 50 seconds at the other table, but not after 80, so the limit lies
    // somewhere in between.
    expect(await hostAfter(50_000, true)).toBe(lina.playerId);
    expect(await hostAfter(30_000, true)).toBe(seat.playerId);
    await look(lina);
    // Neither table has heard from Lina for two minutes, so she no longer counts as playing
    // elsewhere and is host again.
    expect(await hostAfter(120_000, false)).toBe(lina.playerId);
    expect(await hostAfter(70_000, true)).toBe(seat.playerId);
    const game = await begin();
    expect(game.bots).toHaveLength(2);
    expect(namesOf(game)).not.toContain('Lina');
    borrowed.close();
  });

  test('begin with the host if that other game has ended in the meantime', async () => {
    const { seat, borrowed, hostAfter, begin, finish } = await startWithout();
    expect(await hostAfter(70_000, true)).toBe(seat.playerId);
    await finish();
    expect(namesOf(await begin())).toContain('Lina');
    borrowed.close();
  });
});

test('a player has the whole time for a move, even if the clock of the rooms service is ahead', async () => {
  const service = await startService({ roomsSecret: SECRET });
  const transport = (url: string, request: RequestInit) => service.transport(url, request as never);
  jest.spyOn(global, 'fetch').mockImplementation(transport as typeof fetch);
  const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
  const { code } = await lina.open('color-cards');
  await omar.join(code);
  await lina.act(code, 'start');
  // Only the borrowed table gets this clock. By it, a deadline that the web service has just set
  // may already be over, unless the clocks are restarted when the table is taken over.
  const ahead = () => Date.now() + 5 * 60_000;
  const borrowed = new BorrowedTable(code, new WebService(service.origin, SECRET), ahead);
  /** Fetches what is new, and returns the table as Lina sees it through the rooms service. */
  const look = async () => {
    await borrowed.open('color-cards');
    return borrowed.runSynced(() => borrowed.tables.read(code, lina.token, null));
  };
  const random = seededRandom(1);
  const isOnTurn = ({ colorCards }: RoomView) =>
    colorCards!.round.turn === colorCards!.round.selfSeat;

  let view = await look();
  // Counts only the rounds in which a move by Omar has given the turn to Lina, as only then does
  // her clock come from the web service. Her own moves and those after which Omar goes on are not
  // counted.
  for (let turns = 0; turns < 3; view = await look()) {
    if (isOnTurn(view)) {
      const action = { requestId: randomUUID(), round: 0, ...tapOf(view, random)! };
      await borrowed.act(lina.token, action, null);
      continue;
    }
    const played = await play(omar, code);
    if (!played || isOnTurn(played)) continue;
    const { turnClock, timedOut } = await look();
    expect([turnClock?.playerId, timedOut]).toEqual([lina.playerId, undefined]);
    turns += 1;
  }
  borrowed.close();
});

test('the game does not pause if the rooms service disappears in the middle of a turn', async () => {
  // These three stay real, so that work waiting for them goes on without the timers being
  // advanced.
  jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] });
  const { borrowed, code, look, omar } = await playBoth();
  let view = await look();
  // Goes on until somebody's clock runs. Omar asks in each round, so his phone does not fall
  // silent.
  for (; !view.turnClock; view = await look()) {
    await jest.advanceTimersByTimeAsync(1000);
    await omar.look(code);
  }
  // Closing tells the web service nothing. It has to notice by itself, within the 40 seconds
  // below, that nobody runs the table any more.
  borrowed.close();
  for (let time = 0; time < 4; time += 1) {
    await jest.advanceTimersByTimeAsync(10_000);
    view = await omar.look(code);
  }
  expect(view.turnClock!.total).toBe(TABLE_SPEED_MS.normal.call);
  jest.useRealTimers();
});
