/*
 * Plays out evenings to check which chair, and which name, a guest of a gathering gets at that
 * gathering's tables. Guests come in by two routes: `sit` stands for the gathering's page, while
 * `join` on a seat stands for the table's link or code. Both routes act on the same table, so a
 * step by one route changes what the other answers next. Guests who should find a chair reserved
 * are added before `open`, and the results are read from table views, from the guest's own list
 * and from the reservations that remain.
 */
import { nightView } from '@/contracts/night';
import type { RoomView } from '@/contracts/table/view';

import { namesOf, reservedFor, startNight } from './test-night';
import { playOn } from './test-player';
import { seatAt } from './test-table';

test('a guest who joins by the link or the code gets the chair that is reserved for them', async () => {
  const { ask, guest, signUp, open } = await startNight();
  const salma = await guest('Salma', await signUp('salma'));
  const omar = await guest('Omar');
  const karim = await guest('Karim');
  const { code, seating } = await open();
  // The list is in the order in which guests get chairs, not in seat order. Salma was added first
  // and gets seat 2, opposite Lina on seat 0; Omar and Karim follow on seats 1 and 3.
  expect(seating!.reserved).toEqual([
    { seat: 2, guestId: expect.any(String), name: 'Salma', avatarId: 3 },
    expect.objectContaining({ seat: 1, name: 'Omar' }),
    expect.objectContaining({ seat: 3, name: 'Karim' }),
  ]);
  // Only Lina sits here so far, but her chair and three reserved ones make four, so a stranger
  // finds no room.
  expect(await seatAt({ ask }, 'Eve').join(code)).toMatchObject({ error: 'room_full' });

  // Her account tells who she is, whatever she is called on this phone.
  const account = salma.seat('Mama');
  const seated = await account.join(code);
  expect(seated.seating!.seats[2]).toBe(account.playerId);
  expect(seated.players.at(-1)).toMatchObject({ name: 'Salma', avatarId: 3 });
  // Omar has no account, so the name must show who he is; neither the small letter nor the space
  // at the end may get in the way.
  const named = omar.seat('omar ');
  expect((await named.join(code)).seating!.seats[1]).toBe(named.playerId);
  // Of the three reservations only Karim's is left, so `held` is 1. The table stays Omar's own
  // because he now sits there.
  expect((await omar.tables())[0]).toMatchObject({ held: 1, mine: true });
  const full = await karim.sit(code);
  // Names come in the order of joining, not by chair: Salma on seat 2 stands before Omar on seat
  // 1.
  expect([namesOf(full), reservedFor(full)]).toEqual([['Lina', 'Salma', 'Omar', 'Karim'], []]);
});

test('a party or board game reserves a chair for every guest who is coming, until it begins', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [omar, salma] = [await guest('Omar'), await guest('Salma')];
  const own = async (one: typeof omar) =>
    (await one.tables()).flatMap(({ code, mine }) => (mine ? code : []));
  const [party, small] = [(await open('who')).code, (await open('xo')).code];
  // Two guests are coming, but the small table has no room for both beside the host, so it is
  // marked as nobody's. The party table has room for both.
  expect([await own(omar), await own(salma)]).toEqual([[party], [party]]);
  // A guest who may come has no chair, and does not count.
  await salma.answer('Salma', 'maybe');
  // With Omar as the only guest who is coming, the small table keeps its chair for him. It is
  // listed first because the newest of the tables with a free chair leads.
  expect([await own(omar), await own(salma)]).toEqual([[small, party], []]);

  const seat = omar.seat();
  await omar.sit(party, seat);
  await salma.answer('Salma');
  // Lina, Omar and five strangers make seven players, which still leaves a place for Salma. Karim
  // is the eighth and takes it, so the table is no longer marked as hers.
  for (let other = 0; other < 5; other += 1) await seatAt({ ask }, `Eve ${other}`).join(party);
  expect(await own(salma)).toEqual([party]);
  await seatAt({ ask }, 'Karim').join(party);
  expect([await own(omar), await own(salma)]).toEqual([[party], []]);

  await lina.act(party, 'remove', { playerId: seat.playerId });
  // The place that Omar loses goes to Salma. He is still a coming guest, but a removed player is
  // not kept a place.
  expect([await own(omar), await own(salma)]).toEqual([[], [party]]);
  await lina.act(party, 'start');
  // Without a seat or a reservation, a table can be a guest's own only in the lobby, so the start
  // ends Salma's claim.
  expect(await own(salma)).toEqual([]);
});

test('a guest whose phone has died can ask for a chair with another phone', async () => {
  const { ask, clock, lina, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  await omar.sit(code);
  const salma = seatAt({ ask }, 'Salma');
  await salma.join(code);
  await lina.act(code, 'bot-fill');
  // Omar's first phone was heard a moment ago, so he still counts as sitting there and his name is
  // taken.
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  // Seven steps of 10 seconds make 70 seconds of silence for Omar's phone. Lina and Salma look in
  // every step, so that they do not become absent as well.
  for (let step = 0; step < 7; step += 1) {
    clock.now += 10_000;
    for (const seat of [lina, salma]) await seat.look(code);
  }
  // The changed refusal is the point: the old phone no longer blocks him, and what remains is that
  // the game has begun, when a chair can still be asked for.
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'already_started' });
});

test.each([
  ['without an account', false],
  ['with an account', true],
])('a guest %s whom the host has declined can ask for a chair again', async (_, hasAccount) => {
  const { clock, lina, guest, signUp, open } = await startNight();
  const omar = await guest('Omar', hasAccount ? await signUp('omar') : undefined);
  const { code } = await open();
  // The game has to be running, because a join then becomes a request that the host answers
  // instead of a seat taken at once.
  await lina.act(code, 'bot-fill');
  /** Asks for a chair through the table's link, because the gathering's page has none to give. */
  const ask = async () => {
    const seat = omar.seatHere();
    await expect(omar.sit(code)).rejects.toMatchObject({ code: 'already_started' });
    const { tableSeats } = await seat.join(code, 2);
    expect(tableSeats?.request).toEqual({ seat: 2, status: 'pending' });
    // A waiting request already holds his name at the table, and the list counts the table as his.
    // A decline must undo both, or the next round of this loop could not ask again.
    await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
    expect(await omar.tables()).toMatchObject([{ mine: true }]);
    return seat;
  };
  // Two declined requests come before the one that is approved, so an earlier decline may not
  // count against a later request.
  for (let times = 0; times < 2; times += 1) {
    await lina.act(code, 'seat-decline', { playerId: (await ask()).playerId });
    expect(await omar.tables()).toMatchObject([{ mine: false }]);
  }
  const seat = await ask();
  let view = await lina.act(code, 'seat-approve', { playerId: seat.playerId });
  // Approval only promises the chair. The computer keeps playing on seat 2 until a new hand is
  // dealt, so the game must go on until the name there changes.
  while (view.players[2]!.name !== 'Omar') view = await playOn(clock, code, lina);
  expect(await seat.look(code)).toMatchObject({ status: 200, tarneeb: { selfSeat: 2 } });
});

test('a namesake who never replied takes neither the name nor the chair of a guest', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const { code } = await open();
  const other = seatAt({ ask }, 'Mohammad');
  await other.join(code);
  // A player's name at the table may change after they have joined, so it is looked up by the id,
  // which stays the same.
  const called = ({ players, selfId }: RoomView) => players.find(({ id }) => id === selfId)!.name;
  expect(called(await first.sit(code))).toBe('Mohammad');
  expect(called(await second.sit(code))).toBe('Mohammad 2');
  // Two chairs were reserved and one was free, so everybody fits beside Lina. The stranger came
  // first, yet gives up the plain name and ends up behind both guests.
  expect(called(await other.look(code))).toBe('Mohammad 3');
  expect(reservedFor(await lina.look(code))).toEqual([]);
});

test('a player who has joined under a guest’s name loses the chair to that guest at a full table', async () => {
  const { ask, guest, open } = await startNight();
  const guests = [await guest('Salma'), await guest('Omar'), await guest('Karim')];
  const { code } = await open();
  const eve = seatAt({ ask }, 'Omar');
  // Lina and three reservations fill the table, so Eve can only get in by using Omar's name, which
  // has no account to tell the two apart.
  expect((await eve.join(code)).status).toBe(200);
  for (const one of guests) await one.sit(code);
  // The real Omar comes from the gathering's page, which knows him for certain. There is no other
  // chair to move Eve to, so she is removed.
  expect(await eve.look(code)).toMatchObject({ status: 403, reason: 'removed' });
  // The reservation is used up by now, so the name alone no longer opens a full table.
  expect(await seatAt({ ask }, 'Omar').join(code)).toMatchObject({ error: 'room_full' });
});

test('a player does not get the chair that is reserved for a namesake with another account', async () => {
  const { ask, lina, guest, signUp, open } = await startNight();
  await guest('Salma', await signUp('salma'));
  const { code } = await open();
  const other = seatAt({ ask }, 'Salma', await signUp('other'));
  const { seating } = await other.join(code);
  // The chair for the guest Salma is seat 2, as she was added first. Her namesake's account
  // differs, so the namesake gets the free seat 1 and the reservation stays.
  expect(seating!.seats.indexOf(other.playerId)).toBe(1);
  expect(reservedFor(await lina.look(code))).toEqual(['Salma']);
});

test.each(['Omar', 'Abu Omar'])(
  'a guest who has changed the name in the reply has only one chair, by either name: %s',
  async (name) => {
    const { lina, guest, signUp, open } = await startNight();
    const omar = await guest('Omar', await signUp('omar'));
    const salma = await guest('Salma');
    const { code } = await open();
    // Omar must sit down before he changes his reply, so that the table knows him as Omar and the
    // gathering as Abu Omar.
    await omar.sit(code);
    await omar.answer('Abu Omar');
    expect(await omar.seat(name).join(code)).toMatchObject({ error: 'name_taken' });

    // Her chair still has the name that she had when the table was opened.
    await salma.answer('Umm Omar');
    expect(await salma.seat('Salma').join(code)).toMatchObject({ status: 200 });
    expect(reservedFor(await lina.look(code))).toEqual([]);
  },
);

test('where no chair is reserved, guests are recognised by their account, or if they join from the gathering’s page', async () => {
  const { ask, lina, guest, signUp, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad', await signUp('m'))];
  const { code } = await open('who');
  await first.sit(code);
  // This player has only the name, with no account and no page to vouch for them, so they pass for
  // the Mohammad who already sits there.
  expect(await seatAt({ ask }, 'Mohammad').join(code)).toMatchObject({ error: 'name_taken' });
  // His account proves that he is another guest, so he is numbered instead of refused.
  await second.seat().join(code);
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Mohammad', 'Mohammad 2']);
  // The same guest cannot join a second time with another phone.
  await expect(second.sit(code)).rejects.toMatchObject({ status: 409 });

  const cards = await open('tarneeb');
  await first.sit(cards.code);
  await lina.act(cards.code, 'bot-fill');
  // At a running table the same recognition applies to a request: he waits for seat 1 under a
  // numbered name.
  await second.seat().join(cards.code, 1);
  expect((await lina.look(cards.code)).tableSeats!.requests).toMatchObject([
    { seat: 1, name: 'Mohammad 2' },
  ]);
});

test('where no chair is reserved, guests are recognised by their phone and name together', async () => {
  const { ask, host, night, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const [third, couple] = [await guest('Mohammad Ali'), await guest('Mohammad & Sara')];
  const { code } = await open('who');
  // The phone decides whose guest name counts. A small letter and a space still match Mohammad,
  // and a bare Mohammad on the third phone becomes Mohammad Ali. Karim matches no reply on the
  // first phone, so he joins as himself, and Sara is recognised as one half of a couple.
  const phones = [
    second.seatHere(),
    first.seatHere(' mohammad'),
    first.seatHere('Karim'),
    third.seatHere('Mohammad'),
    couple.seatHere('Sara'),
  ];
  for (const phone of phones) expect(await phone.join(code)).toMatchObject({ status: 200 });
  const names = ['Lina', 'Mohammad 2', 'Mohammad', 'Karim', 'Mohammad Ali', 'Sara'];
  expect(namesOf(await lina.look(code))).toEqual(names);
  // Neither the same guest once more nor a player who only has the name can join.
  for (const other of [second.seatHere('Mohammad 2'), seatAt({ ask }, 'Mohammad')]) {
    expect(await other.join(code)).toMatchObject({ error: 'name_taken' });
  }

  await lina.act(code, 'start');
  for (let round = 0; round < 5; round += 1) {
    // Everybody picks choice 1 in all five rounds, and index 1 of the names is Mohammad 2, who
    // therefore wins the game.
    for (const phone of [lina, ...phones]) await phone.act(code, 'vote', { choice: 1, round });
    await lina.act(code, 'next', { round });
  }
  const { standings } = nightView.parse(await host.night(night));
  expect(standings[0]).toMatchObject({ name: 'Mohammad 2', wins: 1 });
  // Two people played from the first Mohammad's phone, so this also checks that the evening does
  // not merge them into one entry.
  expect(standings.map(({ name }) => name).sort()).toEqual(names.sort());
});

test('the host can give a reserved chair to the computer, but not one that a guest has taken', async () => {
  const { lina, guest, open } = await startNight();
  const [salma, omar] = [await guest('Salma'), await guest('Omar')];
  const { code } = await open();
  // Seat 2 was reserved for Salma. The computer takes it and her reservation goes, while Omar
  // keeps his on seat 1.
  const { seating, bots, players } = await lina.act(code, 'bot-add', { seat: 2 });
  expect(seating).toMatchObject({
    seats: [lina.playerId, null, bots![0]!.id, null],
    reserved: [{ seat: 1, name: 'Omar' }],
  });
  // Computer players count among `players`, so Lina and one computer player make two.
  expect(players).toHaveLength(2);
  await omar.sit(code);
  // He was faster, and no computer player sits down on another chair instead.
  expect((await lina.act(code, 'bot-add', { seat: 1 })).bots).toEqual(bots);
  // She sits down while the host offers that chair to the computer.
  const { seating: full } = await salma.sit(code);
  // Salma lost seat 2 and sat down on seat 3. The late tap must change nothing: the seating stays
  // as she saw it, with a single computer player.
  expect(await lina.act(code, 'bot-add', { seat: 3 })).toMatchObject({
    status: 200,
    seating: full,
    bots: [{}],
  });

  // Another guest comes after all, and replaces the computer player.
  const karim = await guest('Karim');
  const { players: people, bots: left } = await karim.sit(code);
  expect([people.map(({ name }) => name), left]).toEqual([
    ['Lina', 'Omar', 'Salma', 'Karim'],
    undefined,
  ]);
});

test('a guest who leaves just when the game begins can ask for the chair again', async () => {
  const { lina, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  const seat = omar.seat();
  await omar.sit(code, seat);
  const { players } = await lina.act(code, 'bot-fill');
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  await seat.act(code, 'leave');
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'already_started' });
  // Once the game runs, players are listed by chair, so the index is the seat number to ask for.
  const chair = players.findIndex(({ id }) => id === seat.playerId);
  expect(await omar.seat().join(code, chair)).toMatchObject({
    tableSeats: { request: { seat: chair, status: 'pending' } },
  });
});

test('a second table reserves its chairs first for guests who have none yet', async () => {
  const { guest, open } = await startNight();
  const names = ['Salma', 'Omar', 'Karim', 'Nour', 'Rami'];
  for (const name of names) await guest(name);
  expect(reservedFor(await open())).toEqual(['Salma', 'Omar', 'Karim']);
  // Three of the five guests have chairs at the first table. Nour and Rami come first here, and
  // the last chair goes to Salma, the first of those who already have one.
  expect(reservedFor(await open('trix'))).toEqual(['Nour', 'Rami', 'Salma']);
});
