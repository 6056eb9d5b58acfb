/*
 * Checks when the host of two tables in one evening can lose the chair at the first. `startBoth`
 * starts a game of four there, opens the second table and returns helpers that share one clock.
 * With each step, `playUntil` moves the clock, lets the host do one thing and then has the other
 * seats look and play. What a test passes as `host` thus decides the outcome: showing the second
 * table, glancing at both or doing nothing. After `restart`, a test must go on with the seats it
 * returns, because the earlier ones still ask the old service.
 */
import { seededRandom } from '@/random/seeded-random';
import { BorrowedTable } from '@/service/rooms/borrowed-table';
import { WebService } from '@/service/rooms/web-service';
import { startService } from '@/service/test-service';

import { startNight } from './test-night';
import { tapOf } from './test-player';
import { type Answer, type Seat, seatAt } from './test-table';

const SECRET = 'two together';

// The `lent` helper replaces `Date.now` and the global `fetch`, which must not reach into the next
// test.
afterEach(() => jest.restoreAllMocks());

type Doing = () => Promise<unknown>;

/** Four play at the first table of an evening, and its host has opened a second one. */
async function startBoth() {
  const { ask, clock, store, lina, guest, open } = await startNight();
  const { code } = await open('tarneeb');
  const others: Seat[] = [];
  for (const name of ['Omar', 'Salma', 'Karim']) {
    const { seat, sit } = await guest(name);
    others.push(seat());
    await sit(code, others.at(-1));
  }
  await lina.act(code, 'start');
  const { code: second } = await open('trix');

  const random = seededRandom(3);
  /**
   * Lets the others play on while the host does something else, until the table has come so far.
   */
  const playUntil = async (isFar: (view: Answer) => boolean, host: Doing, seats = others) => {
    for (let step = 0; step < 200; step += 1) {
      // Steps of ten seconds keep the other players present, since each of them looks again in
      // every full round.
      clock.now += 10_000;
      await host();
      for (const seat of seats) {
        const view = await seat.look(code);
        if (isFar(view)) return view;
        const tap = tapOf(view, random);
        if (tap) await seat.act(code, tap.type, tap);
      }
    }
    throw new Error('It never came so far');
  };
  // Lasts longer than the 60 seconds after which a host may count as gone. The seventh step
  // reaches the 70 seconds, so `host` runs seven times.
  const playOn = (host: Doing, seats = others) => {
    const end = clock.now + 70_000;
    return playUntil(() => clock.now >= end, host, seats);
  };

  return {
    lina,
    others,
    newcomer: () => seatAt({ ask }, 'Nour'),
    code,
    playUntil,
    playOn,
    playSecond: () => lina.look(second),
    glanceAtBoth: async () => {
      for (const one of [code, second]) await lina.glance(one);
    },
    /** Restarts the service, and returns the same seats there. */
    restart: async () => {
      // The store and the clock carry over, so the tables are still known, while the service
      // itself starts afresh.
      const service = await startService({ store, now: () => clock.now, roomsSecret: SECRET });
      // The token is what makes these the same players. Their `playerId` is a new random one and
      // must not be compared with the table's.
      const [host, ...seats] = [lina, ...others].map((seat) => {
        const same = seatAt(service, 'Any');
        same.use(seat.token);
        return same;
      });
      const lent = async () => {
        jest.spyOn(Date, 'now').mockImplementation(() => clock.now);
        const transport = service.transport as unknown as typeof fetch;
        jest.spyOn(global, 'fetch').mockImplementation(transport);
        const borrowed = new BorrowedTable(second, new WebService(service.origin, SECRET));
        await borrowed.open('trix');
        await borrowed.runSynced(() => borrowed.tables.read(second, lina.token, null));
        // The web service only learns with the next exchange that the host has looked.
        await borrowed.open('trix');
        borrowed.close();
      };
      const playSecond = { here: () => host!.look(second), 'at a rooms service': lent };
      return { nour: seatAt(service, 'Nour'), seats, playSecond };
    },
  };
}

const putAway = async () => undefined;
/**
 * Both refusals have the same error; only `chairs` tells whether the latecomer may ask for the
 * host's chair.
 */
const FULL = { error: 'already_started', chairs: [] };
const HOSTS = { error: 'already_started', chairs: [{ seat: 0, name: 'Lina' }] };

test('a latecomer can get the chair of a host who plays at another table of the evening', async () => {
  const { lina, others, newcomer, code, playOn, playUntil, playSecond } = await startBoth();
  const nour = newcomer();
  // The player next to her is the host in the meantime.
  const next = others[1]!;
  const letIn = async ({ playerId }: Seat) =>
    expect(await next.act(code, 'seat-approve', { playerId })).toMatchObject({ status: 200 });
  expect(await nour.join(code)).toMatchObject(FULL);
  await playOn(playSecond);
  expect(await nour.join(code)).toMatchObject(HOSTS);
  await nour.join(code, 0);
  await letIn(nour);

  // She is back before the latecomer has got the chair, and keeps it.
  const { hostId, tableSeats } = await lina.look(code);
  expect([hostId, tableSeats!.requests]).toEqual([lina.playerId, []]);
  expect(await nour.look(code)).toMatchObject({ status: 403, reason: 'left' });

  await playOn(playSecond);
  // The first request ended when the host came back, so a new player asks this time.
  const again = newcomer();
  await again.join(code, 0);
  await letIn(again);
  // Approval alone does not hand over the chair, so the game has to go on until the name at seat 0
  // changes.
  const isSeated = ({ players }: Answer) => players[0]!.name === 'Nour';
  // The latecomer is not among the seats that `playUntil` goes through, so her phone has to look
  // here.
  const play = async () => {
    await playSecond();
    await again.look(code);
  };
  const view = await playUntil(isSeated, play);
  expect(view.hostId).toBe(next.playerId);
  // She has got the chair of the host but not the role, which stays with the player who stood in.
  expect(await again.act(code, 'close')).toMatchObject({ error: 'host_only' });
  expect(await lina.look(code)).toMatchObject({ status: 403, reason: 'left' });
  expect(await playSecond()).toMatchObject({ status: 200, hostId: lina.playerId });
});

test('an absent host who is at no other table keeps the chair, even if their phone shows the home page', async () => {
  const { newcomer, code, playOn, glanceAtBoth } = await startBoth();
  for (const doing of [putAway, glanceAtBoth]) {
    await playOn(doing);
    expect(await newcomer().join(code)).toMatchObject(FULL);
  }
});

test.each(['here', 'at a rooms service'] as const)(
  'after a restart, the host’s chair is only free once their phone has shown the other table: %s',
  async (where) => {
    const { code, playOn, restart } = await startBoth();
    await playOn(putAway);
    const { nour, seats, playSecond } = await restart();
    // Time before the restart does not count: `Whereabouts` takes a player who has not been seen
    // since as last here when the service started. So another 70 seconds pass, and even then
    // silence alone frees no chair.
    await playOn(putAway, seats);
    expect(await nour.join(code)).toMatchObject(FULL);
    await playSecond[where]();
    expect(await nour.join(code)).toMatchObject(HOSTS);
  },
);
