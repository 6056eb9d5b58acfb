/*
 * Checks who gets a chair when people ask for one at a table where the game has already begun. A
 * newcomer's `join` with a seat number makes a request, the host approves or declines it, and an
 * approved newcomer sits down only when the next hand or match is dealt. Until then the former
 * player can come back and keep the chair. Absence depends on how long a phone has been silent, so
 * the tests move one shared clock and choose with care which seats look at the table.
 */
import { randomUUID } from 'node:crypto';

import { COMPUTER_PLAYERS } from '@/contracts/computer-players';
import { startEvening } from '@/service/gatherings/test-evening';

import { games } from './games';
import { Tables } from './tables';
import { play, playOn } from './test-player';
import { type Answer, PLAY, type Seat, seatAt } from './test-table';

/**
 * Three ways in which a player who left shows up again. Each must win the chair back by itself,
 * without a look at the table first.
 */
const waysBack = {
  button: (seat: Seat, code: string) => seat.act(code, 'seat-return'),
  move: (seat: Seat, code: string) => seat.act(code, 'tarneeb-bid', { choice: 0 }),
  'other phone': async (seat: Seat, code: string) => {
    const token = randomUUID() + randomUUID();
    const move = { action: 'recover', requestId: randomUUID(), token };
    await seat.send('POST', `${PLAY}/${code}/account`, move);
    // The seat changes to the new token only after the request that announces it.
    seat.use(token);
  },
};

async function startTable() {
  const service = await startEvening();
  const [lina, salma, karim] = ['Lina', 'Salma', 'Karim'].map((name) => seatAt(service, name));
  /** Repeats `step` until the table has come so far, and returns the last view. */
  const until = async (isFar: (view: Answer) => boolean, step: () => Promise<Answer>) => {
    // The limit turns a game that never gets there into a failed test instead of an endless loop.
    for (let count = 0; count < 3000; count += 1) {
      const view = await step();
      if (isFar(view)) return view;
    }
    throw new Error('It never came so far');
  };
  type Far = Parameters<typeof until>[0];
  const { clock } = service;
  // The type asks for at least one seat, since the game cannot go on without somebody to play it.
  const playUntil = (code: string, isFar: Far, ...seats: [Seat, ...Seat[]]) =>
    until(isFar, () => playOn(clock, code, ...seats));
  /** Waits until the table has come so far, while this player and the others only look at it. */
  const watch = (seat: Seat, code: string, isFar: Far, ...others: Seat[]) =>
    until(isFar, async () => {
      // The others look before the clock moves, so the look by `seat` is the first request after
      // each second. Whatever has fallen due is then done by that request.
      for (const other of others) await other.look(code);
      clock.now += 1000;
      return seat.look(code);
    });
  return { ...service, lina: lina!, salma: salma!, karim: karim!, watch, playUntil };
}

test.each([
  ['has asked for', 'button', false],
  ['was promised', 'button', true],
  ['was promised', 'move', true],
  ['was promised', 'other phone', true],
] as const)(
  'a player who comes back keeps the chair that a latecomer %s: %s',
  async (_, way, isPromised) => {
    const { lina, salma, karim, playUntil, signUp, ...service } = await startTable();
    const omar = seatAt(service, 'Omar', await signUp('omar'));
    const { code } = await lina.open('tarneeb');
    await omar.join(code);
    // The claim ties Omar's seat to his account, which he needs to recover it with another phone.
    await omar.send('POST', `${PLAY}/${code}/account`, { action: 'claim', token: omar.token });
    await salma.join(code);
    await lina.act(code, 'bot-fill');
    // In a running game the index among the players is the number of the chair.
    const chair = (await omar.look(code)).players.findIndex(({ id }) => id === omar.playerId);

    await omar.act(code, 'leave');
    expect((await lina.look(code)).away).toEqual([omar.playerId]);
    await karim.join(code, chair);
    if (isPromised) await lina.act(code, 'seat-approve', { playerId: karim.playerId });
    await waysBack[way](omar, code);
    // Both lists must be empty: one holds the newcomers who were promised a chair, the other those
    // who still wait for an answer.
    expect((await lina.look(code)).tableSeats).toEqual({ standIns: [], requests: [] });
    expect(await karim.look(code)).toMatchObject({ status: 403, reason: 'left' });

    // The next hand does not give the chair away.
    const next = await playUntil(code, ({ tarneeb }) => tarneeb!.dealer !== 0, omar);
    expect(next).toMatchObject({ status: 200, selfId: omar.playerId });

    // Karim's old seat was turned away for good, so he asks again as a new player. He is offered
    // the computer's chairs but not Omar's.
    const again = seatAt(service, 'Karim');
    const { chairs } = (await again.join(code)) as { chairs: { seat: number }[] };
    const free = chairs.map(({ seat }) => seat);
    expect(free).not.toContain(chair);
    const seat = free[0]!;
    expect(await again.join(code, seat)).toMatchObject({
      tableSeats: { request: { seat, status: 'pending' } },
    });
  },
);

test.each([
  ['karim', { status: 200, tarneeb: { selfSeat: 2 } }],
  ['salma', { status: 403, reason: 'left' }],
] as const)(
  'if a request makes the service deal the next hand, only the chair’s new player sees its cards: %s',
  async (who, answer) => {
    const { lina, watch, ...others } = await startTable();
    const { salma, karim } = others;
    const { code } = await lina.open('tarneeb');
    await salma.join(code);
    await lina.act(code, 'bot-fill');
    await salma.act(code, 'leave');
    await karim.join(code, 2);
    await lina.act(code, 'seat-approve', { playerId: karim.playerId });
    // Salma's name disappears with the deal. An answer that turns her away has no players at all,
    // which ends the wait as well.
    const isDealt = ({ players }: Answer) => !players?.some(({ name }) => name === 'Salma');
    // Whoever is named here makes the request that deals the hand. Karim looks each time too, so
    // that he does not count as absent and lose the promised chair.
    expect(await watch(others[who], code, isDealt, karim)).toMatchObject(answer);
  },
);

test('the host cannot let in a latecomer whose request is no longer waiting', async () => {
  const { lina, salma, karim } = await startTable();
  const { code } = await lina.open('tarneeb');
  await salma.join(code);
  await lina.act(code, 'bot-fill');
  await salma.act(code, 'leave');
  await karim.join(code, 2);
  await lina.act(code, 'seat-decline', { playerId: karim.playerId });
  // The decline stands: a late approval is refused and leaves the request as it was.
  expect(await lina.act(code, 'seat-approve', { playerId: karim.playerId })).toMatchObject({
    error: 'invalid_choice',
  });
  expect(await karim.look(code)).toMatchObject({ tableSeats: { request: { status: 'declined' } } });
});

describe('the chair of a player whose phone is silent', () => {
  const SLEEPER = 2;

  /** Omar's phone has been silent for more than a minute while the others played. */
  async function withASleeper(game: 'tarneeb' | 'trix' | 'color-cards' = 'tarneeb') {
    const table = await startTable();
    const { lina, salma, karim, clock } = table;
    const omar = seatAt(table, 'Omar');
    const { code } = await lina.open(game);
    await omar.join(code, SLEEPER);
    await salma.join(code, 1);
    await lina.act(code, 'bot-fill');
    // Those awake make a move every 10 seconds. Omar is never among them, so his silence grows
    // with the clock.
    const pass = async (milliseconds: number, ...awake: Seat[]) => {
      const end = clock.now + milliseconds;
      while (clock.now < end) {
        clock.now += 10_000;
        for (const seat of awake) await play(seat, code);
      }
    };
    await pass(50_000, lina, salma);
    // After 50 seconds Omar still counts as present, and only the computer's chair 3 is on offer.
    expect(await karim.join(code)).toMatchObject({
      error: 'already_started',
      chairs: [{ seat: 3 }],
    });
    // This makes 70 seconds in all, past the minute after which a silent player's chair can be
    // asked for.
    await pass(20_000, lina, salma);
    return { ...table, omar, code, pass };
  }

  test.each(['tarneeb', 'trix', 'color-cards'] as const)(
    'goes to a newcomer with the next hand of %s',
    async (game) => {
      const { lina, salma, karim, omar, code, pass, playUntil } = await withASleeper(game);
      expect((await karim.join(code)).chairs).toMatchObject([{ seat: SLEEPER }, { seat: 3 }]);
      await karim.join(code, SLEEPER);
      await pass(60_000, lina, salma, karim);
      expect((await lina.look(code)).away).toContain(omar.playerId);
      await lina.act(code, 'seat-approve', { playerId: karim.playerId });
      // In colour cards a chair changes hands with the next match and not within one, so this
      // match is played out and the host begins another.
      if (game === 'color-cards') {
        await playUntil(code, ({ phase }) => phase === 'finished', lina, salma, karim);
        await lina.act(code, 'color-next');
      }
      const isSeated = ({ players }: Answer) => players[SLEEPER]!.name === 'Karim';
      await playUntil(code, isSeated, lina, salma, karim);
      // A player who has only just sat down does not count as absent.
      expect((await karim.look(code)).away).toBeUndefined();
      expect(await omar.look(code)).toMatchObject({ status: 403, reason: 'left' });
    },
  );

  test.each([
    ['before the host has agreed', false],
    ['after the host has agreed', true],
  ])('stays theirs if they look at the table %s', async (_, isPromised) => {
    const { lina, salma, karim, omar, code, pass } = await withASleeper();
    await karim.join(code, SLEEPER);
    if (isPromised) await lina.act(code, 'seat-approve', { playerId: karim.playerId });
    await pass(20_000, lina, salma, karim);
    // A glance does not count as coming back, so the request is still there. The look further down
    // ends it.
    await omar.glance(code);
    expect((await lina.look(code)).tableSeats!.requests).toHaveLength(1);

    const back = await omar.look(code);
    expect([back.status, back.selfId, back.away]).toEqual([200, omar.playerId, undefined]);
    expect((await lina.look(code)).tableSeats).toEqual({ standIns: [], requests: [] });
    expect(await karim.look(code)).toMatchObject({ status: 403, reason: 'left' });
  });

  test('stays theirs if the newcomer is absent as well', async () => {
    const { lina, salma, karim, omar, code, pass, playUntil } = await withASleeper();
    await karim.join(code, SLEEPER);
    await lina.act(code, 'seat-approve', { playerId: karim.playerId });
    // Karim is silent for 70 seconds after the approval, so he is absent too when the next hand is
    // dealt, and the promise lapses in Omar's favour.
    await pass(70_000, lina, salma);
    await playUntil(code, ({ tarneeb }) => tarneeb!.dealer !== 0, lina, salma);
    expect(await omar.look(code)).toMatchObject({ status: 200, selfId: omar.playerId });
    expect(await karim.look(code)).toMatchObject({ status: 403, reason: 'left' });
  });
});

test('an absent host keeps the chair, and a newcomer on the chair of a host who has left is not the host', async () => {
  const { lina, salma, karim, clock, playUntil } = await startTable();
  const { code } = await lina.open('tarneeb');
  await salma.join(code);
  await lina.act(code, 'bot-fill');
  // Lina is silent for 70 seconds while Salma looks on, so the role of host passes to Salma.
  for (let step = 0; step < 7; step += 1) {
    clock.now += 10_000;
    await salma.look(code);
  }
  expect((await salma.look(code)).hostId).toBe(salma.playerId);
  // Although Lina is absent, her seat 0 is not on offer. Another player's chair would be after
  // such a silence; hers is only free once she leaves.
  expect(await karim.join(code)).toMatchObject({ chairs: [{ seat: 1 }, { seat: 3 }] });

  await lina.act(code, 'leave');
  expect(await karim.join(code)).toMatchObject({ chairs: [{ seat: 0 }, { seat: 1 }, { seat: 3 }] });
  await karim.join(code, 0);
  await salma.act(code, 'seat-approve', { playerId: karim.playerId });
  const { hostId } = await playUntil(
    code,
    ({ players }) => players[0]!.name === 'Karim',
    salma,
    karim,
  );
  // The role does not belong to seat 0, so Karim cannot close the table from there.
  expect(hostId).toBe(salma.playerId);
  expect(await karim.act(code, 'close')).toMatchObject({ error: 'host_only' });
});

test('a latecomer who waits for a chair sees the score', async () => {
  const { lina, karim, playUntil } = await startTable();
  const { code } = await lina.open('trix');
  await lina.act(code, 'bot-fill');
  const { scores } = await playUntil(code, ({ trixLog }) => trixLog!.length === 1, lina);
  // Without this check, scores of only zeros would make the comparison below prove nothing.
  expect(scores).not.toEqual([0, 0, 0, 0]);
  expect(await karim.join(code, 1)).toMatchObject({ scores });
});

test('the last contract is dealt to the latecomers whom the host has let in, and no chair is offered after that', async () => {
  const { lina, salma, karim, playUntil, ...service } = await startTable();
  const [omar, nour] = ['Omar', 'Nour'].map((name) => seatAt(service, name));
  const { code } = await lina.open('trix');
  await salma.join(code);
  await lina.act(code, 'bot-fill');
  // With 18 contracts settled, the 19th is under way and one more deal is left. Requests made now
  // are the last that can still lead to a chair.
  await playUntil(code, ({ trixLog }) => trixLog!.length === 18, lina, salma);
  await salma.act(code, 'leave');
  await karim.join(code, 2);
  await omar!.join(code, 1);
  await lina.act(code, 'seat-approve', { playerId: omar!.playerId });
  const last = await playUntil(code, ({ trixLog }) => trixLog!.length === 19, lina);
  expect(last.players[1]).toMatchObject({ name: 'Omar' });
  expect(last.tableSeats!.requests).toEqual([]);
  // Karim asked but was not let in before the last deal. As no other chance will come, his request
  // ends instead of waiting on.
  expect(await karim.look(code)).toMatchObject({ error: 'unauthorized', reason: 'removed' });
  expect(await nour!.join(code)).toMatchObject({ error: 'already_started', chairs: [] });
  expect(await nour!.join(code, 3)).toMatchObject({ error: 'seat_taken', chairs: [] });

  const { players } = await playUntil(code, ({ phase }) => phase === 'finished', lina, omar!);
  // Nobody was promised Salma's chair, so it stays under her name to the end, though she left.
  expect(players[2]).toMatchObject({ id: salma.playerId, name: 'Salma' });
});

test.each([
  ['trix', { reason: 'removed' }, { error: 'seat_taken', chairs: [] }],
  [
    'color-cards',
    { phase: 'finished', tableSeats: { request: { seat: 1, status: 'pending' } } },
    { tableSeats: { request: { seat: 2 } } },
  ],
] as const)(
  'after the end of %s, latecomers can ask for a chair only if another game can begin',
  async (game, waiting, answer) => {
    const { lina, salma, karim, playUntil } = await startTable();
    const { code } = await lina.open(game);
    await lina.act(code, 'bot-fill');
    await salma.join(code, 1);
    await playUntil(code, ({ phase }) => phase === 'finished', lina);
    // Trix is over for good, so the waiting Salma is removed. Colour cards can go on with another
    // match, so her request stays.
    expect(await salma.look(code)).toMatchObject(waiting);
    expect(await karim.join(code, 2)).toMatchObject(answer);
  },
);

describe('once the players have been gone for long, newcomers need not wait for an answer', () => {
  const MINUTE = 60_000;
  const FULL = { error: 'already_started', chairs: [] };

  test.each([
    ['an hour', 'tarneeb', 60],
    ['ten minutes after a match of colour cards', 'color-cards', 10],
  ] as const)('%s', async (_, game, minutes) => {
    const { clock, lina, salma, karim, playUntil } = await startTable();
    const { code } = await lina.open(game);
    await lina.act(code, 'bot-fill');
    if (game === 'color-cards') await playUntil(code, ({ phase }) => phase === 'finished', lina);
    // One minute before the limit, the three chairs of the computer are still on offer and Salma
    // can ask for one.
    clock.now += (minutes - 1) * MINUTE;
    expect((await salma.join(code)).chairs).toHaveLength(3);
    await salma.join(code, 1);
    // Only a look by a player shows that somebody could answer.
    clock.now += MINUTE;
    // Salma's request of a minute ago does not extend the time, because she is no player who could
    // answer. So Karim is offered nothing, and her own request ends as well.
    expect(await karim.join(code)).toMatchObject(FULL);
    expect(await karim.join(code, 2)).toMatchObject({ error: 'seat_taken', chairs: [] });
    expect(await salma.look(code)).toMatchObject({ status: 403, reason: 'removed' });

    // One look by Lina is enough to open the three chairs again.
    await lina.look(code);
    expect((await karim.join(code)).chairs).toHaveLength(3);
  });

  test('also if the service no longer has the table in memory, but not just after it was started', async () => {
    const { clock, store, lina, karim } = await startTable();
    const { code } = await lina.open('tarneeb');
    await lina.act(code, 'bot-fill');
    const { playerId, token, name, avatarId } = karim;
    clock.now += 2 * 60 * MINUTE;
    // A second instance on the same store knows the table only from its record, as after a
    // restart.
    const tables = new Tables(store, games, { now: () => clock.now });
    const ask = () => tables.join(code, { playerId, token, name, avatarId });
    const offering = (...chairs: unknown[]) =>
      expect.objectContaining({ details: expect.objectContaining({ chairs }) });
    // Nobody has looked for two hours, but this instance has just started and cannot know that. It
    // gives the players time to come back and still offers chairs 1, 2 and 3.
    expect(ask).toThrow(offering(...[1, 2, 3].map((seat) => expect.objectContaining({ seat }))));
    // Now two hours have passed since this instance began as well, so the silence counts and the
    // list of chairs is empty.
    clock.now += 2 * 60 * MINUTE;
    tables.deleteExpired();
    expect(ask).toThrow(offering());
  });
});

test('an account whose request was declined can claim the next chair that it asks for', async () => {
  const { lina, signUp, ...service } = await startTable();
  const account = await signUp('omar');
  const { code } = await lina.open('tarneeb');
  await lina.act(code, 'bot-fill');
  const claims = [];
  for (const chair of [1, 2]) {
    // A new seat with the same account each time. The second claim only succeeds if the declined
    // request no longer holds the account.
    const omar = seatAt(service, 'Omar', account);
    await omar.join(code, chair);
    const claim = { action: 'claim', token: omar.token };
    claims.push((await omar.send('POST', `${PLAY}/${code}/account`, claim)).status);
    await lina.act(code, 'seat-decline', { playerId: omar.playerId });
  }
  expect(claims).toEqual([200, 200]);
});

test('no computer player gets the name of a latecomer who waits for a chair', async () => {
  // A random number that is always 0 makes the choice of computer names predictable, so the test
  // can tell which ones come next.
  const service = await startEvening({ random: () => 0 });
  const newcomer = (name: string) => seatAt(service, name);
  const lina = newcomer('Lina');
  const { code } = await lina.open('tarneeb');
  const { players } = await lina.act(code, 'bot-fill');
  // The names that the next computer players would get.
  const free = COMPUTER_PLAYERS.map(({ names }) => names.latin).filter(
    (name) => !players.some((player) => player.name === name),
  );
  await newcomer(free[0]!).join(code, 1);
  // This latecomer has the name of the computer player on chair 2, who must therefore get another.
  await newcomer(players[2]!.name).join(code, 3);
  const names = (await lina.look(code)).players.map(({ name }) => name);
  // The first free name belongs to the latecomer waiting for chair 1, so chair 2 gets the second
  // one. The computer players on chairs 1 and 3 keep their names, as a request does not replace
  // them yet.
  expect(names).toEqual(['Lina', players[1]!.name, free[1], players[3]!.name]);
});
