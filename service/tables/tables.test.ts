/*
 * Plays whole games against a running service through simulated phones, and checks the views and
 * errors that come back. Most tests get their service and phones from `startTable`; the one about
 * a restart builds two services on one store. A phone opens a table and passes its code to the
 * others, which join with it, and the opener acts as the host who starts the game. From then on,
 * state lives in the service: a test learns of it through the answer to `act` or through `look`.
 * Tests that wait for something share the service's `clock`, so that hours pass without real
 * waiting.
 */
import { randomUUID } from 'node:crypto';

import { RoomAccountSeat } from '@/rooms/seat/account-seat';
import { Store } from '@/service/database';
import { HOUR, NOW, plan, reply, startEvening } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { playOn } from './test-player';
import { PLAY, type Seat, seatAt } from './test-table';

async function startTable(...names: string[]) {
  const service = await startEvening();
  const seats = names.map((name) => seatAt(service, name));
  // The cast promises four seats however many names were given, which spares the tests a check for
  // undefined. Take out only as many seats as there are names: the others are undefined at run
  // time.
  return { ...service, seats: seats as [Seat, Seat, Seat, Seat] };
}

test('five rounds of votes decide a game, and a second vote with the same request id is refused', async () => {
  const { seats } = await startTable('Lina', 'Omar', 'Salma');
  const [lina, omar, salma] = seats;
  const { code } = await lina.open('who');
  expect(await omar.join(code)).toMatchObject({ phase: 'lobby', lobby: { leave: true } });
  // Two players are too few for this game. The same action is accepted below, once Salma has made
  // it three.
  expect(await lina.act(code, 'start')).toMatchObject({ status: 409, error: 'invalid_choice' });
  await salma.join(code);
  expect(await omar.act(code, 'start')).toMatchObject({ error: 'host_only' });
  await lina.act(code, 'start');

  for (let round = 0; round < 5; round += 1) {
    // The vote is built once per round and sent twice, so both requests carry the same id. It has
    // no `revision` of its own.
    const vote = { requestId: randomUUID(), choice: 1, round };
    expect(await lina.act(code, 'vote', vote)).toMatchObject({ submitted: true, received: 1 });
    // The same request id with another `revision` is not a repetition.
    expect(await lina.act(code, 'vote', vote)).toMatchObject({
      status: 409,
      error: 'request_conflict',
    });
    // Omar may learn that one vote is in, but not what it was: `votes` stays undefined until
    // everybody has voted. `submitted` is about the player who looks, so it is false for him.
    const before = await omar.look(code);
    expect([before.received, before.submitted, before.votes]).toEqual([1, false, undefined]);
    expect(await omar.act(code, 'vote', { choice: 7, round })).toMatchObject({
      error: 'invalid_choice',
    });
    // The refused choice 7 has not used up his vote, so he can still vote in this round.
    await omar.act(code, 'vote', { choice: 1, round });
    // Salma's is the third and last vote, so its answer reveals them all, in the order of the
    // players: Lina 1, Omar 1, Salma 0.
    expect(await salma.act(code, 'vote', { choice: 0, round })).toMatchObject({ votes: [1, 1, 0] });
    expect(await lina.act(code, 'next', { round })).toMatchObject({ status: 200 });
  }
  // The scores equal the votes received. In each round, Omar (1) gets two and Lina (0) gets one,
  // which makes 10 and 5 after five rounds; nobody votes for Salma.
  expect(await salma.look(code)).toMatchObject({ phase: 'finished', scores: [5, 10, 0] });
});

test('memory: a player can tap twice to turn two cards back', async () => {
  const { seats, clock } = await startTable('Lina', 'Omar');
  const [lina, omar] = seats;
  const { code } = await lina.open('memory');
  await omar.join(code);
  let { board } = await lina.act(code, 'start');
  // The cards are shuffled, so cards 0 and 1 may happen to match, and then they do not stay open.
  // The loop goes on with 2 and 3, and so forth, until two cards that differ lie open.
  for (let pair = 0; board!.open!.length < 2; pair += 1) {
    await lina.act(code, 'move', { choice: 2 * pair });
    ({ board } = await lina.act(code, 'move', { choice: 2 * pair + 1 }));
  }
  // This tap comes at once, so the cards stay open and it is still Lina's turn. The same tap 1300
  // ms later turns them back and passes the turn to Omar.
  expect(await lina.act(code, 'hide')).toMatchObject({ board: { turn: 0 } });
  clock.now += 1300;
  expect(await lina.act(code, 'hide')).toMatchObject({ status: 200, board: { open: [], turn: 1 } });
});

test('at a card table, players can change chairs, and the host chooses who begins', async () => {
  const { seats } = await startTable('Lina', 'Omar', 'Salma', 'lina');
  const [lina, omar, salma, namesake] = seats;
  const { code, seating } = await lina.open('tarneeb');
  expect(seating).toEqual({ seats: [lina.playerId, null, null, null], first: null, reserved: [] });
  // Two who come to play together sit opposite each other.
  expect((await omar.join(code)).seating!.seats[2]).toBe(omar.playerId);
  // The names "Lina" and "lina" differ only in case, which is not enough to tell two players
  // apart.
  expect(await namesake.join(code)).toMatchObject({ error: 'name_taken' });
  // Chair 0 is Lina's. A player cannot push somebody else off a chair; the host's move below can
  // make two players swap.
  expect(await omar.act(code, 'seat-move', { seat: 0 })).toMatchObject({ error: 'invalid_choice' });
  await omar.act(code, 'seat-move', { seat: 1 });
  await salma.join(code);
  await lina.look(code);
  // Omar has moved to chair 1, and Salma got chair 2 when she joined. Moving him back to 2
  // therefore puts her on 1, as the seats below show.
  await lina.act(code, 'seat-move', { playerId: omar.playerId, seat: 2 });
  const { seating: swapped } = await lina.act(code, 'seat-first', { playerId: salma.playerId });
  expect(swapped).toMatchObject({
    seats: [lina.playerId, salma.playerId, omar.playerId, null],
    first: salma.playerId,
  });
  expect(await salma.act(code, 'leave')).toMatchObject({ status: 200 });
  expect(await salma.look(code)).toMatchObject({ status: 403, reason: 'left' });

  const started = await lina.act(code, 'bot-fill');
  // Once the game starts, `players` is in the order of the chairs: Omar joined second, but has
  // index 2.
  expect(started.players.map(({ id }) => id).indexOf(omar.playerId)).toBe(2);
  // Salma was chosen to begin from chair 1, but she has left. Her choice lapses with her, and
  // chair 0 deals.
  expect(started).toMatchObject({ phase: 'voting', tarneeb: { phase: 'bidding', dealer: 0 } });
  expect(started.bots).toHaveLength(2);
  expect(new Set(started.players.map(({ name }) => name)).size).toBe(4);
});

test('a table remembers only the last players who have left its lobby', async () => {
  const { ask, seats } = await startTable('Lina');
  const { code } = await seats[0].open('tarneeb');
  // Thirteen visitors are enough for the first to be forgotten. The test does not pin down the
  // exact limit.
  const visitors = Array.from({ length: 13 }, (_, number) => seatAt({ ask }, `Guest ${number}`));
  for (const visitor of visitors) {
    await visitor.join(code);
    await visitor.act(code, 'leave');
  }
  expect(await visitors[12]!.look(code)).toMatchObject({ status: 403, reason: 'left' });
  // A forgotten visitor is still refused with 403, only without the reason. A phone can then no
  // longer tell that its player has left.
  const first = await visitors[0]!.look(code);
  expect([first.status, first.reason]).toEqual([403, undefined]);
});

test('the computer plays for a player who does not react, until they tap again', async () => {
  const { seats, clock } = await startTable('Lina', 'Omar');
  const [lina, omar] = seats;
  const { code } = await lina.open('tarneeb');
  await omar.join(code, 2);
  // The one after the dealer bids first.
  await lina.act(code, 'table-speed', { choice: 0 });
  // Lina deals on chair 0 and Omar sits on chair 2, so the computer players get 1 and 3. The first
  // bid falls to chair 1, hence to `players[1]`, 5000 ms from now.
  const first = await lina.act(code, 'bot-fill');
  expect(first.botTurn).toMatchObject({ playerId: first.players[1]!.id, at: clock.now + 5000 });

  // Lina only looks and does not act, while the game is moved on with Omar's phone. Her phone is
  // thus not silent, and it is her time running out that makes her `away`. The limit on steps
  // turns a game that is stuck into an error instead of an endless loop.
  const waitFor = async (done: (view: typeof first) => boolean) => {
    for (let step = 0; step < 5000; step += 1) {
      const view = await lina.look(code);
      if (done(view)) return view;
      await playOn(clock, code, omar);
    }
    throw new Error('nothing happens');
  };
  const mine = await waitFor(({ turnClock }) => turnClock?.playerId === lina.playerId);
  expect(mine.turnClock!.total).toBe(12_000);
  const away = await waitFor((view) => !!view.away);
  expect(away).toMatchObject({ away: [lina.playerId] });
  // The action comes too late and is refused, but the player is back.
  expect((await lina.act(code, 'tarneeb-bid', { choice: 0 })).error).toBeDefined();
  expect((await lina.look(code)).away).toBeUndefined();
  // Lina taps nothing more, so the game can only reach its end if the computer steps in for her
  // again.
  await waitFor(({ phase }) => phase === 'finished');
});

test('a card that was tapped before the computer has played for its player does not fall in a later trick', async () => {
  const { seats, clock } = await startTable('Lina', 'Omar');
  const [lina, omar] = seats;
  const { code } = await lina.open('tarneeb');
  await omar.join(code);
  await lina.act(code, 'bot-fill');
  /** Waits until Lina is to play one of the last `count` cards of her hand. */
  const waitForTurn = async (count: number) => {
    for (let step = 0; step < 500; step += 1) {
      const { revision, tarneeb } = await lina.look(code);
      const { hand, turn, selfSeat, phase } = tarneeb!;
      const cards = hand.flatMap(({ id, legal }) => (legal ? id : []));
      // The limit on the hand is what makes a later call wait for a later trick: without it, the
      // call would return at once with the same turn.
      if (phase === 'playing' && turn === selfSeat && hand.length <= count) {
        return { revision, cards, count: hand.length };
      }
      await playOn(clock, code, omar);
    }
    throw new Error('It is never her turn');
  };
  const tapped = await waitForTurn(13);
  let now = await waitForTurn(tapped.count - 1);
  // Looks for a card that could be played at the time of the tap and can be played again now. Only
  // then does the refusal below prove something: the card itself would be a legal move, so the old
  // revision must be the reason.
  const cardIn = () => tapped.cards.find((card) => now.cards.includes(card));
  while (!cardIn()) now = await waitForTurn(now.count - 1);

  const cardId = cardIn();
  const late = await lina.act(code, 'tarneeb-play', { cardId, revision: tapped.revision });
  expect(late.error).toBe('stale_revision');

  // A phone that has not heard that its card was played repeats the request, however late that is.
  const again = { cardId, requestId: randomUUID(), revision: (await lina.look(code)).revision };
  expect((await lina.act(code, 'tarneeb-play', again)).status).toBe(200);
  // Playing the card leaves `now.count - 1` cards. Waiting for one fewer makes sure that another
  // trick has passed before the request is repeated.
  await waitForTurn(now.count - 2);
  // Many requests of another player come in between, and Lina's must still be recognised after
  // them. Its revision is fixed in `again`, so the repetition is identical, unlike the second vote
  // in the first test.
  for (let time = 0; time < 50; time += 1) await omar.act(code, 'seat-return');
  expect((await lina.act(code, 'tarneeb-play', again)).status).toBe(200);
});

test('a latecomer takes over the chair of a computer player with the next hand', async () => {
  const { ask, seats, clock } = await startTable('Lina', 'Omar');
  const [lina, omar] = seats;
  const { code } = await lina.open('tarneeb');
  await omar.join(code);
  const { players } = await lina.act(code, 'bot-fill');
  // A computer player has her name, and gets another one.
  const salma = seatAt({ ask }, players[1]!.name);
  const chairs = [1, 3].map((seat) => expect.objectContaining({ seat, name: players[seat]!.name }));
  // Joining without a chair is refused once the game runs, but the error lists the chairs of the
  // computer players, 1 and 3, from which she can choose.
  expect(await salma.join(code)).toMatchObject({ error: 'already_started', chairs });
  expect(await salma.join(code, 2)).toMatchObject({ error: 'seat_taken' });

  const asked = await salma.join(code, 3);
  expect(asked).toMatchObject({
    selfId: salma.playerId,
    tableSeats: { request: { seat: 3, status: 'pending' } },
  });
  expect(asked.tarneeb).toBeUndefined();
  expect(await salma.act(code, 'tarneeb-bid', { choice: 7 })).toMatchObject({ status: 409 });
  // Omar sees that somebody asks for a chair, but not the id needed to approve it. The host alone
  // gets that.
  expect((await omar.look(code)).tableSeats!.requests[0]!.id).toBeUndefined();
  const { id } = (await lina.look(code)).tableSeats!.requests[0]!;
  expect(await omar.act(code, 'seat-approve', { playerId: id })).toMatchObject({
    error: 'host_only',
  });
  await lina.act(code, 'seat-approve', { playerId: id });

  for (let step = 0; step < 200; step += 1) {
    const view = await salma.look(code);
    // While she waits, Salma has her own id. With the chair she takes over the id of the player
    // who sat there, so a changed `selfId` shows that she is seated.
    if (view.selfId !== salma.playerId) break;
    await playOn(clock, code, salma);
  }
  const seated = await salma.look(code);
  expect(seated).toMatchObject({ selfId: players[3]!.id, tarneeb: { selfSeat: 3 } });
  expect(seated.players[3]!.name).toBe(salma.name);
  expect(new Set(seated.players.map(({ name }) => name)).size).toBe(4);
  expect(seated.bots).toHaveLength(1);
});

test('an account can move its seat to another phone, and earns points there', async () => {
  const { ask, seats, signUp, progression, ...service } = await startTable('Lina');
  const [lina] = seats;
  const account = await signUp('player');
  const phone = seatAt({ ask }, 'Omar', account);
  const client = new RoomAccountSeat({
    endpoint: service.origin,
    headers: async () => ({ authorization: `Bearer ${await account.accessToken()}` }),
    // Hands the request straight to the test service: the origin is cut off because `ask` expects
    // a path.
    transport: async (url, request) =>
      ask(url.slice(service.origin.length), request as RequestInit),
  });
  const { code } = await lina.open('who');
  await phone.join(code);
  expect(await client.lookup(code)).toBeNull();
  expect(await client.claim(code, phone.token)).toMatchObject({ selfId: phone.playerId });
  expect(await client.lookup(code)).toMatchObject({ name: 'Omar' });
  // The secret alone no longer opens a seat that an account has claimed.
  const thief = seatAt({ ask }, 'Eve');
  thief.use(phone.token);
  expect(await thief.look(code)).toMatchObject({ error: 'unauthenticated' });

  // Both calls of `recover` send this same request id and secret, as a phone does that missed the
  // first answer. The second must succeed like the first, although the seat's secret has already
  // been replaced.
  const next = { requestId: randomUUID(), token: randomUUID() + randomUUID() };
  const recover = () =>
    client.recover(
      code,
      next,
      async () => {},
      async () => {},
    );
  expect(await recover()).toMatchObject({ selfId: phone.playerId });
  expect(await recover()).toMatchObject({ selfId: phone.playerId });
  expect(await phone.look(code)).toMatchObject({ error: 'seat_recovered' });

  // From here on, `phone` stands for the second phone, which holds the new secret.
  phone.use(next.token);
  const checkIn = { roomCode: code, token: next.token, deviceId: randomUUID() };
  const checked = await phone.send('POST', '/api/account/progression/check-in', checkIn);
  expect(checked).toMatchObject({ checkedIn: true });
  const salma = seatAt({ ask }, 'Salma');
  await salma.join(code);
  await lina.act(code, 'start');
  for (let round = 0; round < 5; round += 1) {
    for (const player of [lina, phone, salma]) await player.act(code, 'vote', { choice: 1, round });
    await lina.act(code, 'next', { round });
  }
  expect(await phone.look(code)).toMatchObject({
    xpEarned: { amount: 30, capped: false },
    playerLevels: { [phone.playerId]: 1 },
  });
  // The account's own total must agree with what the table showed: 30 points from one game,
  // counted once.
  expect(await progression(account).request('/api/account/progression')).toMatchObject({
    totalXp: 30,
    counts: { games: 1 },
  });
});

test('a gathering’s table reserves chairs for guests who are coming, and its result is stored', async () => {
  const { ask, host, gatherings, account, signUp, clock } = await startTable();
  const { code: night } = await host.create(plan);
  const [salma, stranger] = [gatherings(await signUp('salma')), gatherings()];
  await salma.rsvp(night, reply('Salma'));
  const phone = seatAt({ ask }, 'Lina', account);
  const secret = { playerId: randomUUID(), token: randomUUID() + randomUUID() };
  const open = (seat: Seat) => {
    const { playerId, token, name, avatarId } = seat;
    const input = { playerId, token, name, avatarId, requestId: randomUUID() };
    return seat.send('POST', `/api/nuvra/${night}/games`, { ...input, game: 'trix', locale: 'en' });
  };
  // Eve's phone has no account, whereas Lina's is signed in with the account from `startTable`.
  expect(await open(seatAt({ ask }, 'Eve'))).toMatchObject({ status: 403 });
  const { code, seating } = await open(phone);
  // Chair 2 is opposite Lina. Salma has it reserved because she replied to the invitation, before
  // she has opened the table at all.
  expect(seating!.reserved).toMatchObject([{ seat: 2, name: 'Salma' }]);
  expect(await salma.games(night)).toMatchObject({ games: [{ code, held: 1, mine: true }] });
  expect((await stranger.games(night)).games[0]!.mine).toBe(false);

  await expect(stranger.sit(night, code, secret)).rejects.toThrow('403');
  expect(await salma.sit(night, code, secret)).toMatchObject({
    seating: { seats: [phone.playerId, null, secret.playerId, null], reserved: [] },
  });
  await phone.act(code, 'bot-fill');
  let view = await phone.look(code);
  while (view.phase !== 'finished') view = await playOn(clock, code, phone);
  // The arrays must match in length too, so this also checks that the two computer players are
  // left out of the stored result.
  expect(await host.night(night)).toMatchObject({
    rows: [{ kind: 'table', game: 'trix', players: [{ name: 'Lina' }, { name: 'Salma' }] }],
  });
});

test('a table survives a restart of the service, and expires after a day', async () => {
  const clock = { now: NOW };
  const options = { store: new Store(':memory:'), now: () => clock.now };
  const lina = seatAt(await startService(options), 'Lina');
  const { code } = await lina.open('trix');
  const { trix } = await lina.act(code, 'bot-fill');

  // The second service shares only the store and the clock with the first. Its memory is empty, so
  // the table and Lina's hand must come from the database.
  const later = await startService(options);
  const { ask } = later;
  const again = seatAt(later, 'Lina');
  again.use(lina.token);
  expect((await again.look(code)).trix!.hand).toEqual(trix!.hand);
  await again.act(code, 'close');
  expect(await again.look(code)).toMatchObject({ phase: 'closed' });
  expect((await ask(`${PLAY}/${code}`)).status).toBe(200);
  // A closed table can still be fetched until it expires. After 25 hours it answers 410, while a
  // code that no table had gets 404.
  clock.now += 25 * HOUR;
  expect((await ask(`${PLAY}/${code}`)).status).toBe(410);
  expect((await ask(`${PLAY}/0123456789AB`)).status).toBe(404);
});
