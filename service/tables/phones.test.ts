/*
 * Runs the app's own table code on several simulated phones against a service in the same process,
 * and checks that they recover from disturbances and agree on the result. Requests and live
 * messages pass through `cross`, which delays them or loses them while a phone has no line. All
 * waiting happens in fake time, which `pass` moves on for the service and the phones together.
 * `evening` plays whole games with random disturbances and collects problems, while the tests with
 * eight phones measure how long the table waits for absent players.
 */
import { randomUUID } from 'node:crypto';

import type { Transport } from '@/account/request';
import { type RoomGame, roomPlayerLimits } from '@/contracts/table/games';
import { MemoryStore } from '@/platform/memory-store';
import { seededRandom } from '@/random/seeded-random';
import type { ConnectionSocket } from '@/rooms/live/live-connection';
import { OnlineTable } from '@/rooms/online-table/online-table';
import type { TableOpening } from '@/rooms/online-table/parts/opening';
import { TableAttendant } from '@/rooms/online-table/table-attendant';
import { isBusy } from '@/rooms/screen/table-screen';
import { startService } from '@/service/test-service';

import type { LiveChannel } from './live';
import type { RunningTables } from './running-tables';
import { tapOf } from './test-player';

/** Raise this for a long search for faults. */
const EVENINGS = 2;
/**
 * At 300 ms a step, this comes to 6,000 seconds, or 100 minutes of fake time, before a game counts
 * as endless.
 */
const MOST_STEPS = 20_000;
const STEP_MS = 300;
/** How long after a disturbance a phone may take until it works again. */
const CALM_MS = 20_000;

/**
 * Uses the faked `setTimeout`, so it ends only while `pass` moves the time on.
 */
const wait = (milliseconds: number) => new Promise((resolve) => setTimeout(resolve, milliseconds));

/**
 * Moves on in steps of 100 ms, and lets real `setImmediate` turns run after each, so that promises
 * settle and set their next timers before the time moves again. A length between two steps is
 * rounded up: 250 becomes 300.
 */
async function pass(milliseconds: number): Promise<void> {
  for (let passed = 0; passed < milliseconds; passed += 100) {
    jest.advanceTimersByTime(100);
    for (let turn = 0; turn < 3; turn += 1) await new Promise((resolve) => setImmediate(resolve));
  }
}

/**
 * Starts the service, with live connections that tell phones of changes, unless a proxy lets none
 * through.
 */
async function startEvening(random: () => number, isLive: boolean) {
  // Connects the two sides of a live connection: the service issues a ticket here, and
  // `Phone.connect` looks up which table it stands for.
  const tickets = new Map<string, { tables: RunningTables; code: string }>();
  const live: Pick<LiveChannel, 'ticket'> = {
    ticket(tables, code) {
      const ticket = randomUUID();
      tickets.set(ticket, { tables, code });
      const leaseUntil = Date.now() + 3_600_000;
      return { enabled: true, url: 'ws://localhost/live', ticket, leaseUntil };
    },
  };
  const { ask } = await startService({ live: live as LiveChannel, random });
  return { ask, tickets, random, isLive };
}

/**
 * A phone that runs the app's own code for tables, and that loses its connection or goes into the
 * background.
 */
class Phone {
  table!: OnlineTable;
  /** The points of all players, each time that the phone has saved the game's result. */
  readonly saved: string[] = [];
  /** Until when the phone was last without a connection, or in the background. */
  private disturbedUntil = 0;
  /**
   * Kept apart from `disturbedUntil`, because a covered or restarted phone is disturbed too, but
   * still has its line.
   */
  private lineBackAt = 0;
  private close = () => {};
  /**
   * Belongs to the phone and not to the table, so what the app has stored survives `restart`.
   */
  private readonly storage = new MemoryStore();

  constructor(
    private readonly name: string,
    private readonly evening: Awaited<ReturnType<typeof startEvening>>,
    private readonly opening: Pick<TableOpening, 'initialGame' | 'initialCode' | 'joinNow'>,
  ) {
    this.open();
  }

  /**
   * After a loss of 5 seconds, for example, the phone is calm once more than 25 seconds have
   * passed since the loss began.
   */
  get isCalm(): boolean {
    return Date.now() > this.disturbedUntil + CALM_MS;
  }

  loseLine(milliseconds: number): void {
    this.lineBackAt = Date.now() + milliseconds;
    this.disturb(milliseconds);
  }

  /**
   * Holds on to the present table, because a restart may replace `this.table` before the timer
   * fires.
   */
  cover(milliseconds: number): void {
    const { table } = this;
    table.setVisible(false);
    setTimeout(() => table.setVisible(true), milliseconds);
    this.disturb(milliseconds);
  }

  /**
   * Closes the old table first, so that two do not run on one phone. The code replaces the one
   * from the opening, which the host never had.
   */
  restart(initialCode: string): void {
    this.close();
    this.open({ initialCode });
    this.disturb(0);
  }

  private disturb(milliseconds: number): void {
    this.disturbedUntil = Math.max(this.disturbedUntil, Date.now() + milliseconds);
  }

  private open(changes: Partial<TableOpening> = {}): void {
    const opening: TableOpening = {
      lang: 'en',
      profile: { name: this.name, avatar: 0, ring: '#3DE0B0' },
      solo: false,
      createNow: false,
      sitNow: false,
      onIdentity: () => undefined,
      ...this.opening,
      ...changes,
    };
    this.table = new OnlineTable(opening, {
      endpoint: 'http://localhost',
      transport: this.transport,
      headers: async () => ({}),
      deviceId: async () => randomUUID(),
      storage: async () => this.storage,
      sit: async () => undefined,
      uuid: randomUUID,
      tables: () => [],
      forgetTable: () => {},
      // Written in the same form as `String(room.scores)`, such as '3,1', so that `evening` can
      // compare the two.
      keepResult: async ({ players }) =>
        void this.saved.push(String(players.map(({ score }) => score))),
      now: Date.now,
    });
    const createSocket = (_: string, [, ticket]: string[]) => this.connect(ticket!);
    const attendant = new TableAttendant(this.table, opening, { createSocket, remember: () => {} });
    const stop = attendant.attend();
    // Not awaited, because its requests need fake time, which moves on only after the constructor
    // has returned.
    void this.table.findSeat();
    this.close = () => {
      stop();
      this.table.close();
    };
  }

  /** Both the request and the answer may get lost. */
  private readonly transport: Transport = async (url, request) => {
    // A loss here means that the service never hears of the request. A loss after `ask` means that
    // it has acted, but the phone sees an error and may send the same again.
    await this.cross();
    const answer = await this.evening.ask(new URL(url).pathname, request as RequestInit);
    await this.cross();
    return answer;
  };

  private async cross(): Promise<void> {
    // Takes from 10 to just under 160 ms each way. The line is checked after the delay, so a loss
    // that begins on the way counts as well.
    await wait(10 + this.evening.random() * 150);
    if (Date.now() < this.lineBackAt) throw new TypeError('Network request failed');
  }

  private connect(ticket: string): ConnectionSocket {
    const { tables, code } = this.evening.tickets.get(ticket.slice('ticket.'.length))!;
    // A message that is lost disappears without an error, and the socket stays open. The phone has
    // to notice by other means.
    const tell = (message: object) =>
      void this.cross().then(
        () => socket.onmessage?.({ data: JSON.stringify(message) }),
        () => undefined,
      );
    const leave = tables.watch(code, (revision) => tell({ type: 'revision', code, revision }));
    const socket: ConnectionSocket = {
      onopen: null,
      onmessage: null,
      onclose: null,
      onerror: null,
      close: leave,
      send: () => tell({ type: 'pong' }),
    };
    // The delay also gives the caller time to set its handlers on the returned socket. If the
    // evening is not live, the connection fails even with a good line.
    this.cross().then(
      () => (this.evening.isLive ? socket.onopen?.() : socket.onerror?.()),
      () => socket.onerror?.(),
    );
    return socket;
  }
}

/** Starts a game that Lina has opened for these guests. */
async function startGame(game: RoomGame, guests: string[], random: () => number, isLive = true) {
  const service = await startEvening(random, isLive);
  const host = new Phone('Lina', service, { initialGame: game, joinNow: false });
  await pass(1_000);
  // `create` can finish only while time passes, so both have to run together; awaiting it alone
  // would never end. The same holds for `act` below.
  await Promise.all([host.table.create(), pass(2_000)]);
  const { code } = host.table.snapshot().room!;
  const guest = { initialGame: game, initialCode: code, joinNow: true };
  const phones = [host, ...guests.map((name) => new Phone(name, service, guest))];
  await pass(12_000);
  await Promise.all([host.table.act('start'), pass(2_000)]);
  return { code, phones };
}

async function evening(game: RoomGame, seed: number): Promise<string[]> {
  const random = seededRandom(seed);
  const { min, max } = roomPlayerLimits(game);
  // Aims at four players within the limits of the game: limits of 2 and 8 give three guests, and a
  // maximum of 2 gives one.
  const guests = ['Omar', 'Salma', 'Karim'].slice(0, Math.min(max, Math.max(min, 4)) - 1);
  const { code, phones } = await startGame(game, guests, random);

  const problems = new Set<string>();
  for (let step = 0; step < MOST_STEPS; step += 1) {
    await pass(STEP_MS);
    for (const phone of phones) {
      const state = phone.table.snapshot();
      const { room, session, busy, notice } = state;
      // A phone that was disturbed a short while ago, or is busy with a request, may still be out
      // of step, so only the others are judged.
      if (phone.isCalm && !busy) {
        if (!room) problems.add('a phone has its line again, and no table');
        if (session?.pending) problems.add(`a move waits for ever: ${session.pending.type}`);
        if (notice === 'offline') problems.add('a phone has its line again, and does not know it');
      }
      // At 300 ms a step, a phone loses its line about every 75 seconds, is covered every 100 and
      // restarts every 150, on average. Three in ten losses may last up to 90 seconds.
      if (random() < 0.004) phone.loseLine(random() * (random() < 0.3 ? 90_000 : 12_000));
      if (random() < 0.003) phone.cover(random() * 30_000);
      if (random() < 0.002) phone.restart(code);
      const tap = room && !isBusy(state) && random() < 0.5 ? tapOf(room, random) : null;
      if (!tap) continue;
      // Not awaited, so further steps and disturbances can happen while the action is still on its
      // way.
      void phone.table.act(tap.type, tap);
      // Some players tap twice.
      if (random() < 0.2) void phone.table.act(tap.type, tap);
    }
    const ends = phones.map(({ table }) => table.snapshot().room);
    if (!ends.every((room) => room?.phase === 'finished')) continue;
    await pass(STEP_MS);
    if (phones.some(({ saved }) => saved.length === 0)) problems.add('a phone has saved no result');
    const shown = ends.map((room) => String(room!.scores));
    // Puts the scores on all screens and all saved results into one set. More than one entry means
    // that two phones disagree, or that one phone has saved different results.
    const results = new Set([...shown, ...phones.flatMap(({ saved }) => saved)]);
    return results.size > 1 ? [...problems, 'it ended differently'] : [...problems];
  }
  return [...problems, 'it never ended'];
}

// `pass` needs a real `setImmediate`; if it were faked, its own wait would never end.
beforeEach(() => jest.useFakeTimers({ doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }));
afterEach(() => jest.useRealTimers());

test.each(['memory', 'who', 'yesno', 'domino'] as const)(
  '%s: every phone finds its way back to the table by itself',
  async (game) => {
    for (let seed = 1; seed <= EVENINGS; seed += 1) {
      // The seed stands on both sides so that a failure names the evening to repeat.
      expect([seed, await evening(game, seed)]).toEqual([seed, []]);
    }
  },
);

describe('eight friends, each at home, with one phone that lies open on a sofa', () => {
  const SECOND = 1000;
  const MINUTE = 60 * SECOND;

  async function startCall(isLive?: boolean) {
    const friends = ['Omar', 'Salma', 'Karim', 'Nour', 'Ziad', 'Hala', 'Sami'];
    const { phones } = await startGame('who', friends, seededRandom(1), isLive);
    const tables = phones.map(({ table }) => table);
    const [lina, omar, ...others] = tables as [OnlineTable, OnlineTable, ...OnlineTable[]];
    const room = () => omar.snapshot().room!;
    // Touches each phone before it acts, as a finger would, then gives all phones 5 seconds to
    // learn of the change.
    const tap = async (who: OnlineTable[], ...action: Parameters<OnlineTable['act']>) => {
      for (const table of who) table.noteTouch();
      await Promise.all([...who.map((table) => table.act(...action)), pass(5_000)]);
    };
    const answer = (...who: OnlineTable[]) => tap(who, 'vote', { choice: 0 });
    /**
     * Returns how many seconds it takes until this has happened, or null. Only Omar touches his phone
     * meanwhile.
     */
    const secondsUntil = async (happened: () => boolean) => {
      const since = Date.now();
      while (!happened()) {
        if (Date.now() > since + 15 * MINUTE) return null;
        // Time moves in whole seconds here, so this is true once in 40 seconds: at 0, 40, 80 and
        // so on. It keeps Omar present while the others fall silent.
        if ((Date.now() - since) % (40 * SECOND) < SECOND) omar.noteTouch();
        await pass(SECOND);
      }
      return Math.round((Date.now() - since) / 1000);
    };
    return { lina, sami: others.at(-1)!, tables, room, tap, answer, secondsUntil };
  }

  test.each([
    ['with', true],
    ['without', false],
  ])(
    '%s live connections, a question waits three minutes for a player who has gone, later ones do not, and a touch brings them back',
    async (_, isLive) => {
      // While the others wait, a request extends the table's life at the full hour. This is no move.
      jest.setSystemTime(Date.parse('2030-05-01T19:58:00Z'));
      // Starting takes 17 seconds and the answers 5, so the wait begins at about 19:58:22 and
      // passes the full hour before it ends.
      const { lina, sami, tables, room, tap, answer, secondsUntil } = await startCall(isLive);
      const others = tables.filter((table) => table !== sami);
      await answer(...others);
      const isOpen = () => room().phase === 'reveal';
      const first = await secondsUntil(isOpen);
      expect(first).toBeGreaterThan(170);
      expect(first).toBeLessThan(200);

      await tap([lina], 'next');
      await answer(...others);
      // Seven answers are enough at once, since the wait for the absent player is not repeated in
      // the second round.
      expect([room().round, isOpen()]).toEqual([1, true]);
      // The phone on the sofa shows how the game goes on.
      await pass(10_000);
      expect(sami.snapshot().room).toMatchObject({ round: 1, phase: 'reveal' });

      await tap([lina], 'next');
      // Sami is no longer counted. A touch without any answer is enough to raise the number to
      // eight again.
      expect(room().required).toBe(7);
      sami.noteTouch();
      await pass(5_000);
      expect(room()).toMatchObject({ phase: 'voting', required: 8 });
    },
  );

  test('while the host is away, the next player gets “Next question”, until she is back', async () => {
    const { lina, tables, room, tap, answer, secondsUntil } = await startCall();
    await answer(...tables);
    const [hostId, next] = room().players.map(({ id }) => id);
    const wait = await secondsUntil(() => room().hostId === next);
    expect(wait).toBeGreaterThan(170);
    expect(wait).toBeLessThan(200);
    // Finds the phone by the player's id, because guests join at the same time and may sit in
    // another order than `tables`.
    await tap([tables.find((table) => table.snapshot().room!.selfId === next)!], 'next');
    await pass(5 * MINUTE);
    expect(room()).toMatchObject({ round: 1, hostId: next });
    // An answer from Lina makes her the host again, and counts as the first of this round.
    await answer(lina);
    expect(room()).toMatchObject({ received: 1, hostId });
  });

  test('nobody is passed over during a break, and afterwards everybody has at least two minutes to come back', async () => {
    const { lina, tables, room, answer, secondsUntil } = await startCall();
    const last = tables.at(-1)!;
    await answer(...tables.filter((table) => table !== lina && table !== last));
    const { hostId } = room();
    // No phone is touched for nine minutes, which counts as a break: nobody is passed over, though
    // two answers are missing. The wait measured below starts with Omar's first touch after it.
    await pass(9 * MINUTE);
    expect(room()).toMatchObject({ phase: 'voting', required: 8 });
    const wait = await secondsUntil(() => room().phase === 'reveal');
    expect(wait).toBeGreaterThan(120);
    expect(wait).toBeLessThan(200);
    expect(room().hostId).not.toBe(hostId);
  });

  test('nobody is passed over who still types, or while most are talking about the question', async () => {
    const { sami, tables, room, answer, secondsUntil } = await startCall();
    await answer(...tables.slice(0, 3));
    // With three of eight answers, the table waits through the whole 15 minutes, so null is the
    // expected result.
    expect(await secondsUntil(() => room().received !== 3)).toBeNull();
    expect(room()).toMatchObject({ received: 3, required: 8 });
    await answer(...tables.slice(3, 7));
    // Now only Sami's answer is missing. A touch every two minutes comes before the three minutes
    // are up, so the question stays open for all ten.
    for (let minutes = 0; minutes < 10; minutes += 2) {
      await pass(2 * MINUTE);
      sami.noteTouch();
    }
    expect(room()).toMatchObject({ phase: 'voting', received: 7, required: 8 });
  });
});
