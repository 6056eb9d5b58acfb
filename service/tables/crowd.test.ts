/*
 * Tests how a gathering shares out chairs when it has several tables: for whom a new table
 * reserves them, when a newcomer gets a chair at a full table, and who is the host while Lina is
 * elsewhere. The tests open tables, seat guests and then let simulated time pass, naming which
 * seat's phone shows which table meanwhile. A seat that is not named stays silent for that time.
 * The order of these steps matters, because a chair is kept or lost by where its player was last
 * seen and for how long.
 */
import { openTable } from '@/gatherings/rules/tables';
import { HOUR } from '@/service/gatherings/test-evening';

import { games } from './games';
import { Tables } from './tables';
import { namesOf, reservedFor, startCrowd } from './test-night';
import { playOn } from './test-player';
import { type Answer, PLAY, type Seat, seatAt } from './test-table';

/**
 * Durations are in milliseconds, like the clock of the tests.
 */
const SECOND = 1000;
const MINUTE = 60 * SECOND;

/** Returns who will sit where at a new table once all have come, counted from its host. */
function placesAt({ seating }: Answer): string[] {
  // The host has place 0 and each reservation fills the place of its seat number. A chair without
  // a reservation stays an empty string, so a missing guest shows up in the comparison.
  const places = ['Lina', '', '', ''];
  for (const { seat, name } of seating!.reserved!) places[seat] = name;
  return places;
}

/** Returns who sits where in a game that has begun, counted from Lina. */
function placesIn(game: Answer): string[] {
  const names = namesOf(game);
  // Turns the list until Lina comes first: Omar, Lina, Salma, Karim becomes Lina, Salma, Karim,
  // Omar. Lina must be in the game. Otherwise the index is -1, and the list is turned by one place
  // without an error.
  const from = names.indexOf('Lina');
  return [...names.slice(from), ...names.slice(0, from)];
}

describe('a new table reserves its chairs', () => {
  test('for the guests who have just played with the host, in the same places', async () => {
    const names = ['Nour', 'Rami', 'Omar', 'Salma', 'Karim'];
    const { clock, lina, guests, open } = await startCrowd(...names);
    const [nour, rami, omar, salma, karim] = guests;
    // Two guests are unsure while the first table opens, and answer again before its game starts.
    // So they have not played with the host, but can be considered for the second table.
    for (const one of [nour!, rami!]) await one.answer('x', 'maybe');
    const first = await open('trix');
    const leaver = salma!.seat();
    await omar!.sit(first.code);
    await salma!.sit(first.code, leaver);
    await karim!.sit(first.code);
    // Lina leaves her first seat, so that seat numbers and places counted from her differ. The
    // comparison then shows that neighbours are kept, and not just seat numbers.
    await lina.act(first.code, 'seat-move', { playerId: lina.playerId, seat: 1 });
    await nour!.answer('Nour');
    await rami!.answer('Rami');
    let view = await lina.act(first.code, 'start');
    const before = placesIn(view);
    // Salma leaves during the game, so she is not there when it ends and her place becomes free
    // for someone else.
    await leaver.act(first.code, 'leave');
    while (view.phase !== 'finished') view = await playOn(clock, first.code, lina);

    // The other two keep their places, and Nour, the first guest who has not played, gets the
    // place that Salma left.
    const next = before.map((name) => (name === 'Salma' ? 'Nour' : name));
    expect(placesAt(await open('tarneeb'))).toEqual(next);
  });

  test('for the guests of the last game, even if the host joined it late', async () => {
    const { ask, account, lina, open, code, second, seats, everybody, playSecond, pass, finish } =
      await startFull();
    const other = await playSecond();
    // After 70 seconds in which Lina's phone shows the other game, Omar can start this one without
    // her.
    await pass(70 * SECOND, [lina, second], ...everybody);
    await seats[0]!.act(code, 'start');
    await finish(second, lina, other);
    // A second seat with Lina's account stands for her coming back. It asks for place 0, and Omar
    // has to approve it because the game is already running.
    const late = seatAt({ ask }, 'Lina', account);
    await late.join(code, 0);
    await seats[0]!.act(code, 'seat-approve', { playerId: late.playerId });
    await finish(code, seats[0]!, seats[1]!, seats[2]!, late);
    // Lina is first in the list here, so the order by seat is also the order counted from her, and
    // the next table can be compared with the same names.
    expect(namesOf(await late.look(code))).toEqual(['Lina', 'Salma', 'Omar', 'Karim']);

    expect(placesAt(await open('trix'))).toEqual(['Lina', 'Salma', 'Omar', 'Karim']);
  });

  describe('for the guests with whom the host last played to the end', () => {
    /** Lina plays tarneeb with three guests, and the others have begun at her other table without her. */
    async function startTwo() {
      const names = ['Nour', 'Rami', 'Tarek', 'Omar', 'Salma', 'Karim'];
      const evening = await startCrowd(...names);
      const { lina, guests, open, pass } = evening;
      const seats = guests.map((one) => one.seat());
      const [theirs, hers] = [(await open('who')).code, (await open('tarneeb')).code];
      // The first three guests, Nour, Rami and Tarek, go to the table without Lina. Omar, Salma
      // and Karim play with her.
      const tableOf = (at: number) => (at < 3 ? theirs : hers);
      for (const [at, one] of guests.entries()) await one.sit(tableOf(at), seats[at]);
      // The places are noted as soon as the game starts, since they are what the later
      // reservations are compared with.
      const partners = placesIn(await lina.act(hers, 'start'));
      const everybody = seats.map((seat, at): [Seat, string] => [seat, tableOf(at)]);
      // Lina opened both tables, so Nour can start the first one only once she has been seen
      // playing at the other for long enough.
      await pass(70 * SECOND, [lina, hers], ...everybody);
      expect(await seats[0]!.act(theirs, 'start')).toMatchObject({ phase: 'voting' });
      /** Where the guests would sit at the next table. */
      const nextPlaces = async () => {
        // Opens a table just to read its reservations, and closes it again so that the next call
        // starts from the same situation. The places come from the answer given at the opening.
        const table = await open('trix');
        await lina.act(table.code, 'close');
        return placesAt(table);
      };
      return { ...evening, seats, theirs, hers, partners, nextPlaces };
    }

    test('even if another game began and ended later without the host', async () => {
      const { lina, seats, theirs, hers, partners, finish, nextPlaces } = await startTwo();
      const [nour, rami, tarek, ...others] = seats;
      await finish(hers, lina, ...others);
      expect(await nextPlaces()).toEqual(partners);
      // This game ends after Lina's. If the latest game of the evening counted, the next table
      // would be reserved for Nour, Rami and Tarek.
      await finish(theirs, nour!, rami!, tarek!);
      expect(await nextPlaces()).toEqual(partners);
    });

    test('even if they have played another game at that table without the host', async () => {
      const { lina, guests, seats, theirs, hers, open, finish, nextPlaces } = await startTwo();
      // Closing their table frees Nour, Rami and Tarek for the game with Lina that follows.
      await seats[0]!.act(theirs, 'close');
      await finish(hers, lina, ...seats.slice(3));
      const { code } = await open('color-cards');
      // The new table holds its chairs for Omar, Salma and Karim, who have just played with Lina.
      // They are released so that the other three can sit down.
      for (const seat of [1, 2, 3]) await lina.act(code, 'seat-release', { seat });
      const players = guests.slice(0, 3).map((one) => one.seat());
      for (const [at, seat] of players.entries()) await guests[at]!.sit(code, seat);
      // From here on the expected neighbours are Nour, Rami and Tarek, because this is the last
      // game that Lina plays to the end.
      const partners = placesIn(await lina.act(code, 'start'));
      await finish(code, lina, ...players);
      // The same table goes on to another game and Lina leaves it. The table's latest result is
      // therefore one without her, but the reservations must still follow the game before.
      await players[0]!.act(code, 'color-next');
      await lina.act(code, 'leave');
      await finish(code, players[0]!, ...players.slice(1));
      expect(await nextPlaces()).toEqual(partners);
    });

    test('or until the host closed the game', async () => {
      const { lina, seats, theirs, hers, partners, nextPlaces } = await startTwo();
      // A game that its host closes counts like one that was played to the end, so the same
      // neighbours are expected.
      await lina.act(hers, 'close');
      expect(await nextPlaces()).toEqual(partners);
      await seats[0]!.act(theirs, 'close');
      // Looking at the closed table once more does not count as playing there.
      await lina.look(theirs);
      expect(await nextPlaces()).toEqual(partners);
    });
  });

  test('for guests without a chair before those who are playing', async () => {
    const { lina, guests, open } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour', 'Rami');
    const { code } = await open('trix');
    for (const one of guests.slice(0, 3)) await one.sit(code);
    await lina.act(code, 'start');
    // Three chairs are free. Nour and Rami sit nowhere and come first, and the last chair goes to
    // Omar, the first of those who are playing.
    expect(reservedFor(await open('tarneeb'))).toEqual(['Nour', 'Rami', 'Omar']);
  });

  test('only once for a guest who has replied from two browsers', async () => {
    const { open } = await startCrowd('Omar', 'Salma', 'Omar', 'Karim');
    // The second Omar is listed as Omar 2. One reservation for both replies leaves room for Salma
    // and Karim. With two, one of them would get no chair.
    expect(reservedFor(await open())).toEqual(['Salma', 'Omar 2', 'Karim']);
  });
});

/** Four sit at the first table, and the host has opened a second one. */
async function startFull() {
  const crowd = await startCrowd('Omar', 'Salma', 'Karim', 'Nour', 'Rami');
  const { guests, open } = crowd;
  // This shortens the array that the crowd holds too. So the guests that the tests get back are
  // just Omar, Salma and Karim, who sit at the first table, while Nour and Rami have no chair.
  const [nour, rami] = guests.splice(3);
  const { code } = await open('tarneeb');
  const seats = guests.map((one) => one.seat());
  for (const [at, one] of guests.entries()) await one.sit(code, seats[at]);
  const { code: second } = await open('xo');
  // Pairs each seat with the first table, ready to be passed on as the phones that show it. Lina
  // is not included, so each test says where she is.
  const everybody = seats.map((seat): [Seat, string] => [seat, code]);
  /** The host begins the game at the second table. */
  const playSecond = async () => {
    // Rami's seat is returned because the tests need both players to finish this game.
    const other = rami!.seat();
    await rami!.sit(second, other);
    await crowd.lina.act(second, 'start');
    return other;
  };
  return { ...crowd, nour: nour!, code, second, seats, everybody, playSecond };
}

describe('a newcomer at a full table whose game has not begun', () => {
  test('gets the chair of a guest who has gone to another table', async () => {
    const { guests, nour, code, second, seats, everybody, pass } = await startFull();
    const others = everybody.slice(1);
    // A second seat of the same guest, Omar. His seat at the first table is left out while time
    // passes, so he is seen at the other table alone.
    const there = guests[0]!.seat();
    await guests[0]!.sit(second, there);
    // Twenty seconds elsewhere are too short to lose a chair. Further down, forty are enough.
    await pass(20 * SECOND, [there, second], ...others);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
    // The guest is back and keeps the chair, although the phone has shown the other table.
    await pass(MINUTE, ...everybody);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });

    await pass(40 * SECOND, [there, second], ...others);
    expect(namesOf(await nour.sit(code))).toEqual(['Lina', 'Salma', 'Karim', 'Nour']);
    // Omar's old seat is told that it has left, while his seat at the other table goes on working.
    // He loses the chair and not his place in the evening.
    expect(await seats[0]!.look(code)).toMatchObject({ status: 403, reason: 'left' });
    expect(await there.look(second)).toMatchObject({ status: 200 });
  });

  test('gets a chair that is reserved for a guest who is at another table', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
    const [omar, , , nour] = guests;
    const [first, second] = [await open('tarneeb'), await open('who')];
    const there = omar!.seat();
    await omar!.sit(second.code, there);
    await pass(10 * SECOND, [there, second.code]);
    // The chair is reserved as long as no other guest needs it.
    expect(reservedFor(await lina.look(first.code))).toContain('Omar');
    // Omar never sat on this chair, so ten seconds at another table are enough for Nour to get it.
    // The reservations for Salma and Karim stay.
    expect(reservedFor(await nour!.sit(first.code))).toEqual(['Salma', 'Karim']);
  });

  test('does not get a chair that is reserved for a guest who is still reading the result of the last game', async () => {
    const names = ['Omar', 'Salma', 'Karim', 'Nour', 'Rami'];
    const { lina, guests, open, pass, finish } = await startCrowd(...names);
    const [omar, , karim, nour, rami] = guests;
    const [last, other] = [(await open('xo')).code, (await open('who')).code];
    // Omar stays with the result of the game he played with Lina, and Karim sits down at another
    // table. Both have a chair reserved at the new table, but only Karim's is free for others at
    // once.
    const [reader, gone] = [omar!.seat(), karim!.seat()];
    await omar!.sit(last, reader);
    await lina.act(last, 'start');
    await finish(last, lina, reader);
    const { code } = await open('tarneeb');
    await karim!.sit(other, gone);
    await pass(10 * SECOND, [reader, last], [gone, other]);
    expect(reservedFor(await nour!.sit(code))).toEqual(['Omar', 'Salma']);
    // Omar has now read the result for 10 + 30 = 40 seconds, and his chair is still kept. After 20
    // more, which makes 60, Rami gets it.
    await pass(30 * SECOND, [reader, last], [gone, other]);
    await expect(rami!.sit(code)).rejects.toMatchObject({ code: 'room_full' });
    await pass(20 * SECOND, [reader, last], [gone, other]);
    expect(reservedFor(await rami!.sit(code))).toEqual(['Salma']);
  });

  test('gets the host’s chair only after a while, and the host can then open another table for that game', async () => {
    const crowd = await startFull();
    const { host, night, lina, nour, code, second, seats, everybody, playSecond, pass } = crowd;
    // Finds the gathering's open tarneeb table as the host's list shows it. The result is
    // undefined when there is none, which means that the host may open a new one.
    const ofHost = async () => openTable((await host.games(night)).games, 'tarneeb')?.code;
    await playSecond();
    // Lina's phone shows the full table once more after her other game has begun, so her time away
    // is counted from here. She keeps the chair after 40 seconds and has lost it after 60.
    await pass(10 * SECOND, [lina, code], ...everybody);
    await pass(40 * SECOND, [lina, second], ...everybody);
    expect(await ofHost()).toBe(code);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
    await pass(20 * SECOND, [lina, second], ...everybody);
    const table = await nour.sit(code);
    expect(namesOf(table)).toEqual(['Omar', 'Salma', 'Karim', 'Nour']);
    // With Lina gone, Omar, who sat down first, becomes the host.
    expect(table.hostId).toBe(seats[0]!.playerId);
    expect(await ofHost()).toBeUndefined();
    await seats[0]!.act(code, 'start');
    expect(await ofHost()).toBeUndefined();
  });

  test('does not get the chair of a host who prepares another game, has left its screen, or reads its result', async () => {
    const { lina, nour, code, second, everybody, playSecond, pass, finish } = await startFull();
    // The other game has not begun yet. Even two minutes of preparing it do not cost Lina her
    // chair here.
    await pass(2 * MINUTE, [lina, second], ...everybody);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
    const other = await playSecond();
    await pass(10 * SECOND, [lina, second], ...everybody);
    // Now the game has begun, but no phone of Lina's shows it for two minutes, so she may be on
    // her way back.
    await pass(2 * MINUTE, ...everybody);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
    await finish(second, lina, other);
    // The game is over and Lina's phone still shows its result. This does not count as playing
    // elsewhere either.
    await pass(2 * MINUTE, [lina, second], ...everybody);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
  });

  test('gets the chair of a host who went to another table before any guest came, and becomes the host', async () => {
    const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
    const [omar, , , nour] = guests;
    const [first, second] = [await open('tarneeb'), await open('ludo')];
    await lina.act(second.code, 'bot-fill');
    // No guest sits at the first table yet, while Lina has been playing against the computer for
    // 70 seconds.
    await pass(70 * SECOND, [lina, second.code]);
    const seat = nour!.seat();
    await nour!.sit(first.code, seat);
    // Omar's answer shows the host after Nour has sat down. It is Nour's seat, so the table did
    // not stay with Lina.
    expect((await omar!.sit(first.code)).hostId).toBe(seat.playerId);
    expect(await seat.act(first.code, 'bot-fill')).toMatchObject({ phase: 'voting' });
  });

  test('gets the chair of such a host at once if no phone has shown the table for a long time', async () => {
    const { ask, store, clock, lina, open } = await startCrowd('Omar', 'Salma', 'Karim');
    const [first, second] = [await open('tarneeb'), await open('ludo')];
    await lina.act(second.code, 'bot-fill');
    // A second instance works on the same store but has not yet been asked for a table by any
    // phone, so it cannot know from its own running time where Lina was.
    const tables = new Tables(store, games, { now: () => clock.now });
    clock.now += 20 * MINUTE;
    // Lina is seen at the second table alone. The cleanup that follows must leave the first table
    // in place, or Nour could not join it.
    tables.read(second.code, lina.token, null);
    tables.deleteExpired();
    const { playerId, token, name, avatarId } = seatAt({ ask }, 'Nour');
    // Nour is the only player, so Lina's chair was given up in the same step and without further
    // waiting.
    expect(namesOf(tables.join(first.code, { playerId, token, name, avatarId }))).toEqual(['Nour']);
  });

  test('gets the chair of a player whose phone is at another table, but not that of a namesake', async () => {
    const { ask, lina, guests, open, pass } = await startCrowd('Ahmad', 'Salma', 'Karim', 'Nour');
    const [ahmad, salma, karim, nour] = guests;
    const [first, second] = [(await open('tarneeb')).code, (await open('who')).code];
    const phone = crypto.randomUUID();
    // This player has the same name as the guest Ahmad but did not sit down as that guest. When
    // the guest goes to another table, the chair must stay taken, since a name alone does not show
    // that both are one person.
    const old = seatAt({ ask }, 'Ahmad');
    const named = seatAt({ ask }, 'Rami', undefined, phone);
    await old.join(first);
    for (const one of [salma!, karim!]) await one.sit(first);
    const elsewhere = ahmad!.seat();
    await ahmad!.sit(second, elsewhere);
    await pass(MINUTE, [lina, first], [elsewhere, second]);
    await expect(nour!.sit(first)).rejects.toMatchObject({ code: 'room_full' });

    await old.act(first, 'leave');
    await named.join(first);
    // Another seat with the same device as the one at the first table. Here the device shows that
    // the player has moved, although neither seat belongs to a guest of the list.
    const there = seatAt({ ask }, 'Rami', undefined, phone);
    await there.join(second);
    await pass(MINUTE, [lina, first], [there, second]);
    expect(namesOf(await nour!.sit(first))).toEqual(['Lina', 'Salma', 'Karim', 'Nour']);
  });

  test('gets the chair of a guest who went to another table with the phone that had the seat last', async () => {
    const { ask, lina, guests, guest, signUp, open, pass } = await startCrowd('Omar', 'Karim');
    const account = await signUp('salma');
    const salma = await guest('Salma', account);
    const nour = await guest('Nour');
    const [first, second] = [(await open('tarneeb')).code, (await open('who')).code];
    const before = salma.seatHere();
    await before.join(first);
    for (const one of guests) await one.sit(first);
    const path = `${PLAY}/${first}/account`;
    // Ties the chair to Salma's account, so that another phone with this account can take it over.
    await before.send('POST', path, { action: 'claim', token: before.token });
    const phone = seatAt({ ask }, 'Salma', account, crypto.randomUUID());
    const requestId = crypto.randomUUID();
    // The second phone takes over the chair with its own token. From now on it is the phone that
    // counts for this chair, and its move to the other table gives the chair up.
    const recovered = { action: 'recover', requestId, token: phone.token };
    expect(await phone.send('POST', path, recovered)).toMatchObject({ status: 200 });
    await phone.join(second);
    await pass(MINUTE, [lina, first], [phone, second]);
    expect(namesOf(await nour.sit(first))).toEqual(['Lina', 'Omar', 'Karim', 'Nour']);
  });

  test('gets no chair before the evening, when guests only look at the tables from home', async () => {
    const crowd = await startFull();
    const { clock, moveTo, lina, guests, code, second, everybody, nour, pass } = crowd;
    // Puts the evening three hours ahead. The same two minutes at another table would cost Omar
    // his chair during the evening, but must not do so before it.
    await moveTo(clock.now + 3 * HOUR);
    const there = guests[0]!.seat();
    await guests[0]!.sit(second, there);
    await pass(2 * MINUTE, [lina, second], [there, second], ...everybody.slice(1));
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
  });

  test('does not get the chair of a guest whose phone is only silent, or whose child plays at another table', async () => {
    const { ask, guests, guest, signUp, clock, open } = await startCrowd('Omar', 'Karim');
    const account = await signUp('salma');
    const salma = await guest('Salma', account);
    const { code } = await open('tarneeb');
    await salma.seatHere().join(code);
    for (const one of guests) await one.sit(code);
    const nour = await guest('Nour');
    // Moves the clock without any phone showing a table. Silence alone frees no chair, however
    // full the table is.
    clock.now += 5 * MINUTE;
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });

    const { code: second } = await open('who');
    // The child uses Salma's account on a different device. The account alone is therefore not
    // enough to say that Salma herself has gone to the other table.
    const child = seatAt({ ask }, 'Salma', account, crypto.randomUUID());
    await child.join(second);
    await child.look(second);
    await expect(nour.sit(code)).rejects.toMatchObject({ code: 'room_full' });
  });
});

test('players can begin without a host who plays at another table, but not while the host only prepares that game', async () => {
  const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim', 'Nour');
  const [omar, salma, karim, nour] = guests;
  const first = (await open('tarneeb')).code;
  const seats = [omar!, salma!].map((one) => one.seat());
  for (const [at, one] of [omar!, salma!].entries()) await one.sit(first, seats[at]);
  const here = seats.map((seat): [Seat, string] => [seat, first]);
  const second = (await open('who')).code;
  for (const one of [karim!, nour!]) await one.sit(second);
  const hostOf = async () => (await seats[0]!.look(first)).hostId;

  // Five minutes of preparing a game leave Lina the host, so the time alone does not decide it.
  await pass(5 * MINUTE, [lina, second], ...here);
  expect(await hostOf()).toBe(lina.playerId);
  await lina.act(second, 'start');
  await pass(10 * SECOND, [lina, second], ...here);
  // Her phone goes silent at the other table.
  await pass(MINUTE, ...here);
  expect(await hostOf()).toBe(seats[0]!.playerId);
  // One look at the first table makes Lina its host again.
  await lina.look(first);
  expect(await hostOf()).toBe(lina.playerId);
  // Her phone showed this table last, so its silence does not make her lose the role, unlike the
  // silence after she was seen in the other game.
  await pass(2 * MINUTE, ...here);
  expect(await hostOf()).toBe(lina.playerId);
  await pass(MINUTE, [lina, second], ...here);
  // After a minute in which she is seen in the other game again, Omar can fill the last chair with
  // the computer and begin.
  expect(await seats[0]!.act(first, 'bot-fill')).toMatchObject({ phase: 'voting' });
});

test('a player who also plays at another table does not become the host', async () => {
  const { lina, guests, open, pass } = await startCrowd('Omar', 'Salma', 'Karim');
  const [first, second] = [(await open('tarneeb')).code, (await open('xo')).code];
  const [omar, salma, karim] = guests.map((one) => one.seat());
  for (const [at, seat] of [omar!, salma!, karim!].entries()) await guests[at]!.sit(first, seat);
  const there = guests[0]!.seat();
  // Omar sat down first at the first table and would be the next host. Since he plays with Lina at
  // the other table, Salma, who came after him, takes the role.
  await guests[0]!.sit(second, there);
  await lina.act(second, 'start');
  const here: [Seat, string][] = [
    [salma!, first],
    [karim!, first],
  ];
  await pass(70 * SECOND, [lina, second], [there, second], ...here);
  expect((await karim!.look(first)).hostId).toBe(salma!.playerId);
  // As soon as he looks at this table, he is the host.
  expect(await omar!.look(first)).toMatchObject({ hostId: omar!.playerId });
  // Both are seen in the other game for another 70 seconds, so Salma can start although Omar was
  // the host just before.
  await pass(70 * SECOND, [lina, second], [there, second], ...here);
  expect(await salma!.act(first, 'start')).toMatchObject({ phase: 'voting' });
});

test('a host who tries a game out days before stays the host of the tables that wait for the evening', async () => {
  const { moveTo, clock, lina, guests, open, pass } = await startCrowd('Omar');
  // The evening is three days away. Lina's game against the computer must not cost her the table
  // that waits for it, even while Omar looks at that table.
  await moveTo(clock.now + 3 * 24 * HOUR);
  const [first, second] = [await open('tarneeb'), await open('trix')];
  await lina.act(second.code, 'bot-fill');
  const seat = guests[0]!.seat();
  await guests[0]!.sit(first.code, seat);
  await pass(2 * MINUTE, [lina, second.code], [seat, first.code]);
  expect((await seat.look(first.code)).hostId).toBe(lina.playerId);
});

describe('when the others begin while their host', () => {
  test('plays at another table, the computer gets the host’s chair, and the host can open another table', async () => {
    const crowd = await startFull();
    const { host, night, lina, code, second, seats, everybody, playSecond, pass } = crowd;
    await playSecond();
    await pass(70 * SECOND, [lina, second], ...everybody);
    const game = await seats[0]!.act(code, 'start');
    expect(game).toMatchObject({ phase: 'voting', hostId: seats[0]!.playerId });
    // The computer player takes the first place, where Lina sat, and has a name of its own. Nobody
    // else has to move.
    const [computer] = game.players;
    expect(game.bots).toEqual([{ id: computer!.id, level: 'normal' }]);
    expect(namesOf(game)).toEqual([computer!.name, 'Salma', 'Omar', 'Karim']);
    expect(computer!.name).not.toBe('Lina');
    expect(await lina.look(code)).toMatchObject({ status: 403, reason: 'left' });
    expect(await lina.look(second)).toMatchObject({ status: 200, hostId: lina.playerId });
    // The running game is no longer listed as Lina's open table, so she can open another one for
    // tarneeb.
    expect(openTable((await host.games(night)).games, 'tarneeb')).toBeNull();
  });

  test.each(['has read how a game ended there', 'has left it', 'has put it aside'])(
    'was at another table but %s, the host is dealt in',
    async (there) => {
      const { lina, code, second, seats, everybody, playSecond, pass, finish } = await startFull();
      const other = await playSecond();
      // These 70 seconds would be enough to replace Lina with the computer, as in the test before.
      // Each case then ends her stay at the other table in a different way, and she must be dealt
      // in again.
      await pass(70 * SECOND, [lina, second], ...everybody);
      if (there === 'has left it') await lina.act(second, 'leave');
      else if (there === 'has put it aside') await pass(MINUTE, ...everybody);
      else await finish(second, lina, other);
      expect(namesOf(await seats[0]!.act(code, 'start'))).toContain('Lina');
      expect(await lina.look(code)).toMatchObject({ status: 200, hostId: lina.playerId });
    },
  );

  test('was refused a chair at another table, the host is dealt in', async () => {
    const crowd = await startFull();
    const { ask, account, open, lina, nour, code, second, seats, everybody, pass, finish } = crowd;
    const other = await crowd.playSecond();
    await pass(70 * SECOND, [lina, second], ...everybody);
    await seats[0]!.act(code, 'start');
    await finish(second, lina, other);
    const { code: third } = await open('ludo');
    const seat = nour.seat();
    await nour.sit(third, seat);
    // Lina asks for a chair in the running game with a new seat while her phone shows the third
    // table. Omar declines, so she never sits there.
    const late = seatAt({ ask }, 'Lina', account);
    await pass(10 * SECOND, [lina, third]);
    expect(await late.join(code, 0)).toMatchObject({ status: 200 });
    await seats[0]!.act(code, 'seat-decline', { playerId: late.playerId });
    // Lina's phone is silent and Nour waits at the third table. If the declined request counted as
    // being elsewhere, the computer would get her chair when Nour starts the game.
    await pass(70 * SECOND, [seat, third], ...everybody);
    expect(namesOf(await seat.act(third, 'start'))).toEqual(['Lina', 'Nour']);
  });
});
