/*
 * Checks when a game stands still, when the computer plays for people, and what a restart of the
 * service changes about it. Time is faked and moves only when a test advances it. For card games,
 * `inTheMiddle` plays up to the middle of a hand and returns the seats with helpers; a test then
 * lets time pass while chosen phones ask for the table, and compares the hands before and after.
 * Asking for a table can itself count as a sign of life, so the order of looks and pauses is part
 * of what is tested.
 */
import { randomUUID } from 'node:crypto';

import type { CardGame } from '@/contracts/table/games';
import { TABLE_SPEED_MS } from '@/contracts/table/speeds';
import { seededRandom } from '@/random/seeded-random';
import { Store } from '@/service/database';
import { startService } from '@/service/test-service';

import type { LiveChannel } from './live';
import type { RunningTables } from './running-tables';
import { play, tapOf } from './test-player';
import { type Answer, PLAY, type Seat, seatAt } from './test-table';

const SECOND = 1000;
const MINUTE = 60 * SECOND;

// A table's life is prolonged at each full hour, which would change it in the middle of a test.
const START = Date.parse('2026-05-01T19:00:00Z');

// These three stay real so that requests and promises can still finish while the faked clock
// stands still.
beforeEach(() =>
  jest.useFakeTimers({ now: START, doNotFake: ['setImmediate', 'nextTick', 'queueMicrotask'] }),
);
afterEach(() => jest.useRealTimers());

/**
 * Tarneeb and trix have the counts at the top of their part of the view, colour cards one level
 * deeper, in the round.
 */
const cardsOf = ({ tarneeb, trix, colorCards }: Answer): number[] =>
  (tarneeb ?? trix ?? colorCards!.round).handCounts;

/**
 * Returns how many cards each person has played between the two views. People sit before the
 * computer players.
 */
const lost = (before: Answer, after: Answer): number[] =>
  cardsOf(after)
    .slice(0, 4 - (after.bots?.length ?? 0))
    .map((count, seat) => cardsOf(before)[seat]! - count);

/** Opens a card table and plays to the middle of a hand. The service can be restarted. */
async function inTheMiddle(game: CardGame, ...names: string[]) {
  // The service and the taps draw from one seeded sequence, so the draws are the same in each run.
  const random = seededRandom(7);
  // The store is kept outside the service, so the table is still there when `restart` starts
  // another service on it.
  const store = new Store(':memory:');
  let tables!: RunningTables;
  // Takes the place of the live channel just to get hold of the `RunningTables` that the service
  // hands to `ticket`; `listen` needs them. After a restart, `tables` still points to the earlier
  // ones until a phone asks for `/realtime` again.
  const live = { ticket: (one: RunningTables) => ((tables = one), { enabled: false }) };
  const start = () => startService({ store, random, live: live as unknown as LiveChannel });
  let service = await start();
  // Looks up `service` at each call. The seats are made only once, and this way they reach the new
  // service after a restart.
  const ask: typeof service.ask = (...request) => service.ask(...request);
  const account = service.phone();
  await account.signUp('lina@example.com', 'a long password');
  // Only the first seat belongs to the account. `sleepAfterAMove` needs that to move the seat to
  // another phone.
  const seats = names.map((name, seat) => seatAt({ ask }, name, seat === 0 ? account : undefined));
  const [host, ...guests] = seats as [Seat, ...Seat[]];
  const { code } = await host.open(game);
  for (const guest of guests) await guest.join(code);
  await host.send('POST', `${PLAY}/${code}/account`, { action: 'claim', token: host.token });
  // Fewer than four people need computer players for the empty chairs; four can start at once.
  await host.act(code, guests.length < 3 ? 'bot-fill' : 'start');
  // The answer doesn't matter: this request is what sets `tables`.
  await host.send('GET', `${PLAY}/${code}/realtime`);

  /** Lets time pass while only these phones ask for the table. */
  const pass = async (milliseconds: number, ...awake: Seat[]) => {
    // Goes in steps of one second, so that the phones' requests fall between the table's timers as
    // they would in a real evening.
    for (let passed = 0; passed < milliseconds; passed += SECOND) {
      await jest.advanceTimersByTimeAsync(SECOND);
      // `passed` is the time before the step, so phones ask after 1, 11 and 21 seconds. Even a
      // pass of 4 seconds therefore contains one request from each phone that is awake.
      if (passed % (10 * SECOND) === 0) for (const seat of awake) await seat.look(code);
    }
  };
  /** Lets the host play for so many seconds, while only these other phones ask for the table. */
  const playOn = async (seconds: number, ...awake: Seat[]) => {
    for (let second = 0; second < seconds; second += 1) {
      await play(host, code);
      // Each of these calls starts counting from zero, so here the phones that are awake ask every
      // second, not every ten.
      await pass(SECOND, ...awake);
    }
  };
  // The limit keeps a game that gets stuck from running forever; the error below then names the
  // problem.
  for (let step = 0; step < 500; step += 1) {
    const views: Answer[] = [];
    for (const seat of seats) views.push(await seat.look(code));
    const { phase } = (views[0]!.tarneeb ?? views[0]!.trix ?? views[0]!.colorCards)!;
    // The fullest hand counts. Of 13 cards, everybody must have played at least three, and 10 are
    // left at the most. That leaves enough cards to notice when the computer plays some.
    if (phase === 'playing' && Math.max(...cardsOf(views[0]!)) < 11) {
      return {
        code,
        seats,
        pass,
        playOn,
        ask,
        account,
        listen: () => tables.watch(code, () => {}),
        restart: async () => {
          const now = Date.now();
          // The old service's timers end with it. Clearing them also resets the time, which has to
          // go on.
          jest.clearAllTimers();
          jest.setSystemTime(now);
          service = await start();
        },
      };
    }
    const taps = views.map((view) => tapOf(view, random));
    const next = taps.findIndex((tap) => tap);
    // Nobody has anything to tap, so only the clock can take the game further.
    if (next < 0) await pass(SECOND);
    else await seats[next]!.act(code, taps[next]!.type, taps[next]!);
  }
  throw new Error('It never came to the middle of a hand');
}

type Evening = Awaited<ReturnType<typeof inTheMiddle>>;

const sleep = ({ pass }: Evening) => pass(5 * MINUTE);

async function sleepThroughRestarts({ pass, restart }: Evening) {
  // The silence lasts five minutes here, too, but no single service sees more than one of them.
  for (let time = 0; time < 5; time += 1) {
    await restart();
    await pass(MINUTE);
  }
}

async function sleepWithALine({ pass, listen }: Evening) {
  // The watcher ignores what it hears and asks for nothing, so an open line is the only sign of
  // this phone.
  listen();
  await pass(5 * MINUTE);
}

/**
 * Copies the seats with `glance` in place of `look`, because `pass` calls `look`. The original
 * seats still read the table in full afterwards.
 */
const sleepAtHome = ({ pass, seats }: Evening) =>
  pass(5 * MINUTE, ...seats.map((seat) => ({ ...seat, look: seat.glance })));

/** Lina's seat has moved to another phone, and the old phone still asks for the table. */
async function sleepAfterAMove({ ask, account, code, pass, seats }: Evening) {
  const old = seatAt({ ask }, 'Lina', account);
  // Takes over the seat's token before the move replaces it. From then on, the old phone asks with
  // a secret that the seat no longer has.
  old.use(seats[0]!.token);
  const token = randomUUID() + randomUUID();
  const move = { action: 'recover', requestId: randomUUID(), token };
  await seats[0]!.send('POST', `${PLAY}/${code}/account`, move);
  seats[0]!.use(token);
  await pass(5 * MINUTE, old);
}

/** A latecomer who was declined a chair still asks for the table. The chair's player is back. */
async function sleepBesideADeclined({ ask, code, pass, seats }: Evening) {
  const [host, , , last] = seats;
  const declined = seatAt({ ask }, 'Nour');
  // The order matters: the chair has to be empty before the latecomer can ask for it, and its
  // player returns only after the host has declined. Then the four are complete again, and the
  // latecomer's phone is the only one that asks.
  await last!.act(code, 'leave');
  await declined.join(code, 3);
  await host!.act(code, 'seat-decline', { playerId: declined.playerId });
  await last!.act(code, 'seat-return');
  await pass(5 * MINUTE, declined);
}

const four = ['Lina', 'Omar', 'Salma', 'Karim'];

test.each([
  ['tarneeb of four', 'tarneeb', four, sleep],
  ['trix of four', 'trix', four, sleep],
  ['colour cards of four', 'color-cards', four, sleep],
  ['tarneeb against the computer', 'tarneeb', ['Lina'], sleep],
  ['trix against the computer', 'trix', ['Lina'], sleep],
  ['tarneeb of four, whose phones show the home page', 'tarneeb', four, sleepAtHome],
  ['trix against the computer, while the phone shows the home page', 'trix', ['Lina'], sleepAtHome],
  ['the service restarts several times', 'trix', four, sleepThroughRestarts],
  ['a phone stays connected, but does not ask for the table', 'tarneeb', four, sleepWithALine],
  [
    'a seat has moved, and its old phone still asks for the table',
    'tarneeb',
    four,
    sleepAfterAMove,
  ],
  [
    'a latecomer who was declined a chair still asks for the table',
    'tarneeb',
    four,
    sleepBesideADeclined,
  ],
] as const)(
  'the game stands still while all phones are asleep: %s',
  async (_, game, names, asleep) => {
    const evening = await inTheMiddle(game, ...names);
    const { code, seats, pass } = evening;
    const before = await seats[0]!.look(code);
    await asleep(evening);
    // The timers that are left clean up once an hour: the service, and its two sources of addresses.
    expect(jest.getTimerCount()).toBe(3);

    const last = seats.at(-1)!;
    // This is the first look at the table by one of its players since they fell asleep, so it
    // shows what happened in the meantime.
    const first = await last.look(code);
    // A hand that goes from 10 cards to 9 has lost one, which is allowed: the turn under way may
    // run out before the phones count as silent.
    expect(Math.max(...lost(before, first))).toBeLessThanOrEqual(1);
    const { turnClock: clock, timedOut, away } = first;
    const isTimed = seats.some(({ playerId }) => playerId === clock?.playerId);
    // `seats` holds people only, so this is skipped while the computer has its turn. A person has
    // to find the whole time of the turn left, with nothing used up during the break.
    if (isTimed) expect(clock!.deadline - clock!.serverNow).toBe(clock!.total);
    expect([timedOut, away]).toEqual([undefined, undefined]);

    // Only one phone is awake for these 20 seconds. The others look afterwards, and nobody may
    // have been marked as away by then.
    await pass(20 * SECOND, last);
    for (const seat of seats) await seat.look(code);
    const second = await last.look(code);
    expect(Math.max(...lost(first, second))).toBeLessThanOrEqual(1);
    expect(second.away).toBeUndefined();
  },
);

test.each(['tarneeb', 'trix', 'color-cards'] as const)(
  'the computer plays no cards for players who only look at their phones for a moment during a break: %s',
  async (game) => {
    const { code, seats, pass } = await inTheMiddle(game, ...four);
    const before = await seats[0]!.look(code);
    await pass(5 * MINUTE);
    // Three rounds of four players make twelve visits. Each has two looks, 4 seconds apart, and
    // takes a minute in all, so the table sees signs of life again and again, but never from
    // everybody at once.
    for (const seat of [...seats, ...seats, ...seats]) {
      await seat.look(code);
      await pass(4 * SECOND);
      await seat.look(code);
      await pass(56 * SECOND);
    }
    const after = await seats[0]!.look(code);
    // The first turn may have ended before the phones counted as silent.
    expect(Math.max(...lost(before, after))).toBeLessThanOrEqual(1);

    // Once all are back, they have a minute before the first turn runs out.
    for (const seat of seats) await seat.look(code);
    // Fifty seconds stay within that minute, so this time not even one card may be missing.
    await pass(50 * SECOND, ...seats);
    expect(lost(after, await seats[0]!.look(code))).toEqual([0, 0, 0, 0]);
  },
);

test.each(['who', 'two', 'proverb', 'write'] as const)(
  'the round does not end while players only look at their phones for a moment during a break: %s',
  async (game) => {
    const service = await startService();
    const seats = ['Lina', 'Omar', 'Salma'].map((name) => seatAt(service, name));
    const [lina, omar] = seats as [Seat, Seat];
    const { code } = await lina.open(game);
    for (const seat of seats.slice(1)) await seat.join(code);
    const { phase } = await lina.act(code, 'start');
    // Salma doesn't play, so the round stays open because of her. With three answers, it could end
    // for another reason than the time.
    for (const seat of [lina, omar]) await play(seat, code);
    await jest.advanceTimersByTimeAsync(5 * MINUTE);
    for (const seat of [omar, lina, omar]) {
      await seat.look(code);
      await jest.advanceTimersByTimeAsync(4 * SECOND);
      expect((await seat.look(code)).phase).toBe(phase);
      await jest.advanceTimersByTimeAsync(56 * SECOND);
    }
    expect((await omar.look(code)).phase).toBe(phase);

    // The game waits no longer than two minutes for a player who does not come back.
    for (let time = 0; time < 13; time += 1) {
      // Thirteen steps are 130 seconds, just over the two minutes. Lina and Omar ask after each of
      // them, so only Salma is silent.
      await jest.advanceTimersByTimeAsync(10 * SECOND);
      for (const seat of [lina, omar]) await seat.look(code);
    }
    expect((await omar.look(code)).phase).not.toBe(phase);
  },
);

test.each([
  ['chain', 'party-ready'],
  ['yesno', 'party-ready'],
  ['banned', 'team-ready'],
] as const)(
  'a turn that was under way has a minute left after a break: %s',
  async (game, ready) => {
    const service = await startService();
    const seats = four.map((name) => seatAt(service, name));
    const { code } = await seats[0]!.open(game);
    for (const seat of seats.slice(1)) await seat.join(code);
    await seats[0]!.act(code, 'start');
    await seats[0]!.act(code, ready);
    // Each player in turn is the first to look after five silent minutes, so the result can't
    // depend on whose turn it is.
    for (const seat of seats) {
      await jest.advanceTimersByTimeAsync(5 * MINUTE);
      // Depending on the game, the view has either `party` or `teamGame`; both have the phase and
      // the times that are compared here.
      const { party, teamGame } = await seat.look(code);
      const { phase, deadline, serverNow } = (party ?? teamGame)!;
      expect([phase, deadline - serverNow]).toEqual(['playing', MINUTE]);
    }
  },
);

test.each([
  ['chain', 'party-ready'],
  ['yesno', 'party-ready'],
  ['banned', 'team-ready'],
] as const)(
  'the time of a turn goes on after a restart, and begins anew after minutes without the service: %s',
  async (game, ready) => {
    const store = new Store(':memory:');
    let service = await startService({ store });
    const ask: typeof service.ask = (...request) => service.ask(...request);
    const seats = four.map((name) => seatAt({ ask }, name));
    const { code } = await seats[0]!.open(game);
    for (const seat of seats.slice(1)) await seat.join(code);
    await seats[0]!.act(code, 'start');
    const { party, teamGame } = await seats[0]!.act(code, ready);
    const { deadline } = (party ?? teamGame)!;
    /** Returns the deadline after the service has been gone for so long. */
    const restart = async (milliseconds: number) => {
      const now = Date.now();
      jest.clearAllTimers();
      // The clock jumps while no timers are left, so nothing at the table can run during the gap,
      // as if the service had been off.
      jest.setSystemTime(now + milliseconds);
      service = await startService({ store });
      const view = await seats[1]!.look(code);
      return (view.party ?? view.teamGame)!.deadline;
    };
    // One second away leaves the deadline exactly where it was, so the missing second is simply
    // lost to the player.
    expect(await restart(SECOND)).toBe(deadline);
    // The restart has finished by the time that `Date.now()` is read here, so the new minute
    // counts from the service's return.
    expect(await restart(2 * MINUTE)).toBe(Date.now() + MINUTE);
  },
);

describe('a restart of the service', () => {
  test('in the middle of a turn does not count as a break', async () => {
    const { code, seats, pass, restart } = await inTheMiddle('tarneeb', ...four);
    await pass(3 * SECOND, ...seats);
    const { playerId } = (await seats[0]!.look(code)).turnClock!;
    await restart();
    const { turnClock } = await seats[1]!.look(code);
    // A turn after a break would have a total of one minute. The usual time for a card shows that
    // the restart wasn't taken for one.
    expect(turnClock).toMatchObject({ playerId, total: TABLE_SPEED_MS.normal.card });
  });

  test('during a break does not end the break', async () => {
    const { code, seats, pass, restart } = await inTheMiddle('tarneeb', ...four);
    await pass(5 * MINUTE);
    const before = await seats[0]!.look(code);
    // Together with the 50 seconds after the restart, this is 70 seconds, longer than the minute
    // that a turn gets after a break. Still no card may be played, because a single look doesn't
    // bring the players back.
    await pass(20 * SECOND);
    await restart();
    await pass(50 * SECOND);
    const after = await seats[1]!.look(code);
    await pass(4 * MINUTE);
    expect(lost(before, await seats[2]!.look(code))).toEqual([0, 0, 0, 0]);
    expect(after.turnClock!.total).toBe(MINUTE);
  });

  test('does not bring back players who have gone since', async () => {
    const { code, seats, pass, restart } = await inTheMiddle('tarneeb', ...four);
    const [lina, ...others] = seats as [Seat, ...Seat[]];
    await restart();
    await pass(2 * MINUTE, lina);
    expect((await lina.look(code)).away).toHaveLength(others.length);
    // Now Lina's phone is silent as well. Her next look must not clear the marks of the three who
    // had gone before that.
    await pass(2 * MINUTE);
    expect((await lina.look(code)).away).toHaveLength(others.length);
  });
});

describe('while phones show the table, but players do not react,', () => {
  // Much longer than the breaks above. The phones keep asking all the while, so it can't be their
  // silence that stops the game.
  const DINNER = 40 * MINUTE;

  test.each([
    ['tarneeb', four],
    ['trix', four],
    ['color-cards', four],
    ['tarneeb', ['Lina', 'Omar']],
  ] as const)('%s of %j waits until a player acts', async (game, names) => {
    const { code, seats, pass, restart } = await inTheMiddle(game, ...names);
    const [host, guest] = seats as [Seat, Seat];
    const before = await host.look(code);
    await pass(DINNER, ...seats);
    const after = await host.look(code);
    // Some cards may be played for the people before the table begins to wait, but no more than
    // three from one hand, such as 10 before and 7 after.
    expect(Math.max(...lost(before, after))).toBeLessThanOrEqual(3);
    expect([after.waiting, after.botTurn, after.turnClock?.playerId]).toEqual([
      true,
      undefined,
      expect.stringMatching(/^0/),
    ]);

    // Neither phones that ask for the table nor a player who leaves continue the game.
    await restart();
    await pass(DINNER, ...seats);
    const { waiting, revision } = await guest.look(code);
    // The requests change nothing, except that the table may last an hour longer.
    expect([waiting, revision - after.revision <= 1]).toEqual([true, true]);
    await guest.act(code, 'leave');
    await pass(MINUTE, ...seats);
    // Expects one zero for each person, so four or two, because `lost` leaves out the computer
    // players.
    expect(lost(after, await guest.look(code))).toEqual(names.map(() => 0));

    const awake = await host.act(code, 'seat-return');
    expect([awake.waiting, awake.timedOut]).toEqual([undefined, undefined]);
    // The host's tap brings back everyone who merely didn't react. The guest has left on purpose
    // and stays away.
    expect(awake.away).toEqual([guest.playerId]);
    await pass(5 * SECOND, ...seats);
    expect(lost(after, await host.look(code))[0]).toBe(0);
  });

  test.each(['tarneeb', 'trix', 'color-cards'] as const)(
    'the computer plays no cards for others who only look at their phones for a moment: %s',
    async (game) => {
      const { code, seats, pass } = await inTheMiddle(game, ...four);
      const [alight, ...others] = seats as [Seat, ...Seat[]];
      // Two looks, 4 seconds apart, are a short moment with the phone in hand. Then it is silent
      // for 4 minutes, while the first phone goes on asking.
      const unlock = async (seat: Seat) => {
        await seat.look(code);
        await pass(4 * SECOND, alight);
        await seat.look(code);
        await pass(4 * MINUTE, alight);
      };
      await pass(10 * MINUTE, alight);
      // This round is not measured. `before` is read after it, so the two rounds that follow must
      // not cost a single card.
      for (const seat of others) await unlock(seat);
      const before = await alight.look(code);
      for (const seat of [...others, ...others]) await unlock(seat);
      const after = await alight.look(code);
      expect(lost(before, after)).toEqual([0, 0, 0, 0]);

      // The phone that showed the table all the time still offers the way back.
      expect([after.waiting, after.away]).toEqual([
        true,
        expect.arrayContaining([alight.playerId]),
      ]);
      expect((await alight.act(code, 'seat-return')).waiting).toBeUndefined();
    },
  );

  test('an absent player who continues the waiting game plays themselves again after that one tap', async () => {
    const { code, seats, pass, playOn } = await inTheMiddle('tarneeb', 'Lina', 'Omar');
    const [, guest] = seats as [Seat, Seat];
    // Omar's phone is silent while the host plays, which makes Omar absent. The minute after that,
    // in which nobody asks, makes the table wait.
    await playOn(90);
    await pass(MINUTE);
    expect(await guest.look(code)).toMatchObject({ waiting: true, away: [guest.playerId] });
    const { away, waiting } = await guest.act(code, 'seat-return');
    expect([away, waiting]).toEqual([undefined, undefined]);
  });

  test('an absent player who leaves the waiting table does not come back with the others', async () => {
    const { code, seats, pass, playOn } = await inTheMiddle('tarneeb', 'Lina', 'Omar');
    const [host, guest] = seats as [Seat, Seat];
    await playOn(90);
    await pass(MINUTE);
    // Leaving is an action, too, but it must not set the waiting game going again.
    expect(await guest.act(code, 'leave')).toMatchObject({ waiting: true });
    await host.act(code, 'seat-return');
    await pass(20 * SECOND, host);
    const { away, tableSeats } = await host.look(code);
    expect([away, tableSeats!.standIns]).toEqual([[guest.playerId], [guest.playerId]]);
  });

  test('a player who plays on with breaks waits for the others only after the first one', async () => {
    const { code, seats, pass, playOn } = await inTheMiddle('tarneeb', 'Lina', 'Omar');
    const [host, alight] = seats as [Seat, Seat];
    const away: (string[] | undefined)[] = [];
    for (let time = 0; time < 2; time += 1) {
      // In each round, the host plays for 110 seconds and then rests for a minute. The other phone
      // asks throughout, but its player never taps.
      await playOn(110, alight);
      await pass(MINUTE, alight);
      away.push((await host.look(code)).away);
    }
    // After the first break, nobody is away. The second time, the player who still hasn't tapped
    // is.
    expect(away).toEqual([undefined, [alight.playerId]]);
    await alight.act(code, 'seat-return');
    expect((await host.look(code)).away).toBeUndefined();
  });

  test('a player who was away before the last break is not waited for again, even if their phone was silent', async () => {
    const { code, seats, pass, playOn } = await inTheMiddle('tarneeb', 'Lina', 'Omar');
    const [, idle] = seats as [Seat, Seat];
    // The idle player's phone shows the table at first, and is silent later.
    for (const alight of [[idle], []]) {
      await playOn(110, ...alight);
      // No phone asks during this minute, so both rounds end with a break for everybody.
      await pass(MINUTE);
    }
    const before = await idle.look(code);
    expect(before).toMatchObject({ waiting: true, away: [idle.playerId] });
    await pass(5 * MINUTE, idle);
    // An unchanged revision shows that five minutes of asking have altered nothing: the table
    // neither goes on nor starts to wait anew.
    expect((await idle.look(code)).revision).toBe(before.revision);
  });

  test('the computer plays for them if one player plays on', async () => {
    const { code, seats, pass } = await inTheMiddle('tarneeb', ...four);
    const host = seats[0]!;
    const before = await host.look(code);
    for (let second = 0; second < 300; second += 1) {
      // The taps need no seed here, because the game has to go on whichever card the host plays.
      const tap = tapOf(await host.look(code), Math.random);
      if (tap) await host.act(code, tap.type, tap);
      await pass(SECOND, ...seats);
    }
    const after = await host.look(code);
    // The log may still be missing from the earlier view, which then counts as length 0.
    expect(after.tarneebLog!.length).toBeGreaterThan(before.tarneebLog?.length ?? 0);
    expect(after.waiting).toBeUndefined();
  });
});
