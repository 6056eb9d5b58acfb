/*
 * Checks to whom a seat belongs as phones forget it, accounts claim it and guests change their
 * replies. A seat object carries the player id and the secret of one browser, so making a second
 * one for the same guest plays a browser that has forgotten the first. The tests then compare
 * which secrets the table still accepts, who sits there and which chairs stay reserved. Moving the
 * shared clock by a minute separates a seat in use from one that can be given back.
 */
import { randomUUID } from 'node:crypto';

import { games } from './games';
import { Tables } from './tables';
import { BEGIN, namesOf, openEarly, reservedFor, startNight } from './test-night';
import { PLAY, seatAt } from './test-table';

const MINUTE = 60_000;

test('a host whose phone never received the answer about a new table can still take its seat', async () => {
  const { ask, account, signUp, lina, code } = await openEarly('tarneeb');
  const again = seatAt({ ask }, 'Lina', account);
  const path = `${PLAY}/${code}/account`;
  // Nobody has claimed this seat, so it is found by the account that opened the table.
  expect(await again.send('GET', path)).toMatchObject({ seat: { playerId: lina.playerId } });
  const other = seatAt({ ask }, 'Eve', await signUp('eve'));
  expect(await other.send('GET', path)).toMatchObject({ seat: null });
  // Until then the secret alone opens the seat.
  const withoutAccount = seatAt({ ask }, 'Lina');
  withoutAccount.use(lina.token);
  expect(await withoutAccount.look(code)).toMatchObject({ status: 200 });

  const recover = { action: 'recover', requestId: randomUUID(), token: again.token };
  // The second round repeats the same request id and secret, as a phone does when the answer was
  // lost. `recoverSeat` finds the request among the earlier ones and returns the table unchanged,
  // so the retry succeeds too.
  for (let time = 0; time < 2; time += 1) {
    expect(await again.send('POST', path, recover)).toMatchObject({ selfId: lina.playerId });
  }
  // The old secret is kept among the replaced ones, so this phone learns that the seat has moved
  // instead of being told that it has none.
  expect(await lina.look(code)).toMatchObject({ error: 'seat_recovered' });
  withoutAccount.use(again.token);
  // Recovering also ties the seat to the account, so from now on even the right secret is refused
  // without it.
  expect(await withoutAccount.look(code)).toMatchObject({ error: 'unauthenticated' });
});

test('a seat belongs to the account that has claimed it, whoever opened the table', async () => {
  const { ask, account, signUp } = await startNight();
  const lina = seatAt({ ask }, 'Lina', account);
  const { code } = await lina.open('who');
  const path = `${PLAY}/${code}/account`;
  const seatOf = async (seat: typeof lina) =>
    ((await seat.send('GET', path)) as { seat?: { playerId: string } | null }).seat?.playerId;
  const claim = (seat: typeof lina) =>
    seat.send('POST', path, { action: 'claim', token: seat.token });

  // She has also joined with another phone.
  const second = seatAt({ ask }, 'Mama', account);
  await second.join(code);
  expect(await claim(second)).toMatchObject({ status: 200 });
  // A claimed seat goes before one that the account merely opened, even when the phone that opened
  // the table asks.
  expect(await seatOf(lina)).toBe(second.playerId);
  // An account can hold only one seat at a table, so a claim for a different player is refused.
  expect(await claim(lina)).toMatchObject({ error: 'seat_conflict' });
  await second.act(code, 'leave');
  // Leaving puts the claimed seat out of use, and the search falls back to the unclaimed one that
  // the account opened.
  expect(await seatOf(lina)).toBe(lina.playerId);

  // Her son has signed in on the phone that opened the table.
  const son = seatAt({ ask }, 'Omar', await signUp('omar'));
  expect(await son.send('POST', path, { action: 'claim', token: lina.token })).toMatchObject({
    selfId: lina.playerId,
  });
  // Once the son has claimed the seat, having opened the table no longer counts: the opener is
  // only considered while the seat has no account.
  expect([await seatOf(lina), await seatOf(son)]).toEqual([undefined, lina.playerId]);
});

test('a guest who cancels loses the chair, and can sit down again after a new reply', async () => {
  const { ask, guest, host, night, lina, omar, code } = await openEarly('tarneeb');
  const eve = seatAt({ ask }, 'Eve');
  const seat = omar.seat();
  await omar.sit(code, seat);
  await eve.join(code);
  // Only a refusal frees the chair; a guest who is unsure keeps it.
  await omar.answer('Omar', 'maybe');
  expect(await seat.look(code)).toMatchObject({ status: 200 });
  await omar.answer('Omar', 'no');
  expect(await seat.look(code)).toMatchObject({ status: 403, reason: 'left' });
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Eve']);

  await omar.answer('Omar');
  const { players } = await omar.sit(code);
  // Omar now comes after Eve, so he has joined as a new player and has not got his old place back.
  expect(namesOf({ players })).toEqual(['Lina', 'Eve', 'Omar']);
  await (await guest('Salma')).sit(code);
  expect(reservedFor(await lina.look(code))).toEqual([]);
  // The host keeps the chair, and all players do when the gathering is cancelled.
  await host.rsvp(night, { ...players[0]!, status: 'no', adults: 1, kids: 0, color: 'mint' });
  await host.cancel(night);
  const left = await lina.look(code);
  expect([namesOf(left), left.eveningAt]).toEqual([['Lina', 'Eve', 'Omar', 'Salma'], undefined]);
});

test('a guest whose browser has forgotten the seat gets the same chair back, but a namesake does not', async () => {
  const { clock, guest, signUp, lina, omar, code } = await openEarly('tarneeb');
  const [namesake, salma] = [await guest('Omar'), await guest('Salma', await signUp('salma'))];
  const before = omar.seat();
  await omar.sit(code, before);
  await salma.sit(code);
  // The chair and the first turn are both stored by player id. Setting them here makes sure that
  // regaining the seat replaces the id in each of these places.
  await lina.act(code, 'seat-move', { playerId: before.playerId, seat: 0 });
  await lina.act(code, 'seat-first', { playerId: before.playerId });

  // A late request must not take the seat from the phone that is using it.
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  expect(await before.look(code)).toMatchObject({ status: 200 });

  // After a minute without a request from the old phone, its seat no longer counts as in use.
  clock.now += MINUTE;
  const again = omar.seat();
  const { selfId, players, seating } = await omar.sit(code, again);
  expect([selfId, seating!.seats[0], seating!.first]).toEqual(Array(3).fill(again.playerId));
  expect(namesOf({ players })).toEqual(['Lina', 'Omar', 'Salma']);
  expect(await again.look(code)).toMatchObject({ status: 200, selfId });
  // Unlike recovering, regaining does not remember the replaced secret, so the old phone is
  // treated as one without a seat.
  expect(await before.look(code)).toMatchObject({ status: 403 });
  // The namesake has a reply of his own. Seats are matched by guest and not by name, so he sits
  // down as a new player under a changed name.
  expect(namesOf(await namesake.sit(code))).toEqual(['Lina', 'Omar', 'Salma', 'Omar 2']);

  await lina.act(code, 'start');
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  expect(await again.look(code)).toMatchObject({ status: 200, selfId });
});

test('a guest whose browser has forgotten the seat gets the chair back at once after a restart', async () => {
  const { ask, clock, store, omar, code, seating } = await openEarly('tarneeb');
  const guest = seating!.reserved![0]!.guestId;
  await omar.sit(code);
  // The clock stands still here, unlike in the test before. A new `Tables` on the same store has
  // not heard from any phone, so no seat counts as in use and there is no minute to wait.
  const tables = new Tables(store, games, { now: () => clock.now });
  const again = seatAt({ ask }, 'Omar');
  const { playerId, token, name, avatarId } = again;
  const { selfId, players } = tables.join(code, { playerId, token, name, avatarId }, { guest });
  expect([selfId, namesOf({ players })]).toEqual([playerId, ['Lina', 'Omar']]);
});

test('a guest who signs up after the browser has forgotten the seat gets the same chair back', async () => {
  const { ask, clock, guest, lina, omar, code } = await openEarly('tarneeb');
  const salma = await guest('Salma');
  await omar.sit(code);
  const claimed = salma.seat();
  await salma.sit(code, claimed);
  await omar.signUp('omar');
  const own = seatAt({ ask }, 'Salma', await salma.signUp('salma'));
  const claim = { action: 'claim', token: claimed.token };
  expect(await own.send('POST', `${PLAY}/${code}/account`, claim)).toMatchObject({ status: 200 });

  clock.now += MINUTE;
  const again = omar.seat();
  // Omar sat down before he had an account, so his seat names neither an owner nor an opener. That
  // is why it can still be regained by his reply although he is signed in now.
  expect(await omar.sit(code, again)).toMatchObject({ selfId: again.playerId });
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Omar', 'Salma']);
  // Salma's account has claimed her seat, and can only recover it.
  await expect(salma.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
});

test('a guest who gets the same chair back is still in the team that they chose', async () => {
  const { clock, lina, guest, omar, code } = await openEarly('charades');
  const seat = omar.seat();
  await omar.sit(code, seat);
  await (await guest('Salma')).sit(code);
  // The choice is stored under Omar's player id, so it would be lost if regaining the seat did not
  // rename that entry as well.
  await seat.act(code, 'team-select', { choice: 0 });
  clock.now += MINUTE;
  await omar.sit(code);
  expect((await lina.look(code)).teams).toEqual([0, 0, 0]);
});

test('a guest who cancels keeps the chair in a game that has begun', async () => {
  const { lina, omar, code } = await openEarly('tarneeb');
  const seat = omar.seat();
  await omar.sit(code, seat);
  // Filling the table takes it out of the lobby, and from then on a cancelled reply does not free
  // the chair.
  await lina.act(code, 'bot-fill');
  await omar.answer('Omar', 'no');
  expect(await seat.look(code)).toMatchObject({ status: 200, phase: 'voting' });
});

test('deleting an account frees the chairs that it has taken or that are reserved for it', async () => {
  const { ask, account, guest, signUp, moveTo, open } = await startNight();
  await moveTo(BEGIN);
  const own = await signUp('salma');
  const [salma] = [await guest('Salma', own), await guest('Omar')];
  const { code } = await open('tarneeb');
  await salma.sit(code);
  await own.deleteAccount('salma@example.com', 'a long password');
  const eve = await seatAt({ ask }, 'Eve').join(code);
  // Salma loses both her place and her reservation, while the chair of Omar, who has not sat down
  // yet, stays reserved.
  expect([namesOf(eve), reservedFor(eve)]).toEqual([['Lina', 'Eve'], ['Omar']]);

  await account.deleteAccount('lina@example.com', 'a long password');
  // The table outlives the host's account: Karim can still join, but the evening and its
  // reservations are gone.
  const joined = await seatAt({ ask }, 'Karim').join(code);
  expect([reservedFor(joined), joined.eveningAt]).toEqual([[], undefined]);
});
