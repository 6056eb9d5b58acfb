import { nightView } from '@/contracts/night';
import { TABLE_SPEEDS } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { selfLeads } from '@/games/kit/ranking';
import { historyResult } from '@/rooms/ending/room-result';
import { HOUR, plan } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { games } from './games';
import { keptFor, namesOf, startNight } from './test-night';
import { playOn } from './test-player';
import { type Answer, PLAY, type Seat, seatAt } from './test-table';

/** Sits down as a player whose account earns XP at the table. */
async function sitWithAccount(seat: Seat, code: string): Promise<void> {
  await seat.join(code);
  const { token } = seat;
  await seat.send('POST', `${PLAY}/${code}/account`, { action: 'claim', token });
  const checkIn = { roomCode: code, token, deviceId: crypto.randomUUID() };
  await seat.send('POST', '/api/account/progression/check-in', checkIn);
}

test('a guest who joins by the link or the code gets the chair that is kept for them', async () => {
  const { ask, guest, signUp, open } = await startNight();
  const salma = await guest('Salma', await signUp('salma'));
  const omar = await guest('Omar');
  const karim = await guest('Karim');
  const { code, seating } = await open();
  expect(seating!.reserved).toEqual([
    { seat: 2, guestId: expect.any(String), name: 'Salma', avatarId: 3 },
    expect.objectContaining({ seat: 1, name: 'Omar' }),
    expect.objectContaining({ seat: 3, name: 'Karim' }),
  ]);
  expect(await seatAt({ ask }, 'Eve').join(code)).toMatchObject({ error: 'room_full' });

  // Her account tells who she is, whatever she is called on this phone.
  const account = salma.seat('Mama');
  const seated = await account.join(code);
  expect(seated.seating!.seats[2]).toBe(account.playerId);
  expect(seated.players.at(-1)).toMatchObject({ name: 'Salma', avatarId: 3 });
  const named = omar.seat('omar ');
  expect((await named.join(code)).seating!.seats[1]).toBe(named.playerId);
  expect((await omar.tables())[0]).toMatchObject({ held: 1, mine: true });
  const full = await karim.sit(code);
  expect([namesOf(full), keptFor(full)]).toEqual([['Lina', 'Salma', 'Omar', 'Karim'], []]);
});

test('guests who stay past midnight can still join the evening’s tables and open new ones', async () => {
  const { clock, ask, night, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  const start = Date.parse(plan.startsAt);
  clock.now = start + 6 * HOUR + 600_000;
  expect(namesOf(await omar.sit(code))).toEqual(['Lina', 'Omar']);
  expect(await open('trix')).toMatchObject({ status: 200 });
  const tables = async () => (await ask(`/api/nuvra/${night}/games`)).json();
  expect(await tables()).toMatchObject({ ended: false, games: [{}, {}] });
  clock.now = start + 12 * HOUR;
  expect(await tables()).toMatchObject({ ended: true });
  expect(await open('trix')).toMatchObject({ error: 'expired' });
});

test('the list shows the tables that a guest can still join above the others', async () => {
  const { ask, lina, guest, open, play } = await startNight();
  const omar = await guest('Omar');
  const over = await open('tarneeb');
  await play(over.code);
  const closed = await open('trix');
  await lina.act(closed.code, 'close');
  const playing = await open('color-cards');
  await lina.act(playing.code, 'bot-fill');
  const full = await open('xo');
  await seatAt({ ask }, 'Karim').join(full.code);
  const [first, second] = [await open('trix'), await open('who')];
  const rows = (await omar.tables()).map(({ code }) => code);
  expect(rows).toEqual([first, second, playing, full, over, closed].map(({ code }) => code));
  // The first table keeps a chair for Omar.
  expect((await omar.tables())[0]).toMatchObject({ mine: true });
});

test('a party or board game keeps a chair for every guest who is coming, until it begins', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [omar, salma] = [await guest('Omar'), await guest('Salma')];
  const own = async (one: typeof omar) =>
    (await one.tables()).flatMap(({ code, mine }) => (mine ? code : []));
  const [party, small] = [(await open('who')).code, (await open('xo')).code];
  expect([await own(omar), await own(salma)]).toEqual([[party], [party]]);
  // A guest who may come has no chair, and does not count.
  await salma.answer('Salma', 'maybe');
  expect([await own(omar), await own(salma)]).toEqual([[small, party], []]);

  const seat = omar.seat();
  await omar.sit(party, seat);
  await salma.answer('Salma');
  for (let other = 0; other < 5; other += 1) await seatAt({ ask }, `Eve ${other}`).join(party);
  expect(await own(salma)).toEqual([party]);
  await seatAt({ ask }, 'Karim').join(party);
  expect([await own(omar), await own(salma)]).toEqual([[party], []]);

  await lina.act(party, 'remove', { playerId: seat.playerId });
  expect([await own(omar), await own(salma)]).toEqual([[], [party]]);
  await lina.act(party, 'start');
  expect(await own(salma)).toEqual([]);
});

test('the list begins with the tables where the guest has a chair, followed by the newest open table', async () => {
  const { guest, open } = await startNight();
  const omar = await guest('Omar');
  const codes = async () => (await omar.tables()).map(({ code }) => code);
  const [first, cards, last] = [await open('who'), await open('tarneeb'), await open('two')];
  expect(await codes()).toEqual([cards.code, last.code, first.code]);
  await omar.sit(first.code);
  expect(await codes()).toEqual([first.code, cards.code, last.code]);
});

test('a guest whose phone has died can ask for a chair with another phone', async () => {
  const { ask, clock, lina, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  await omar.sit(code);
  const salma = seatAt({ ask }, 'Salma');
  await salma.join(code);
  await lina.act(code, 'bot-fill');
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  for (let step = 0; step < 7; step += 1) {
    clock.now += 10_000;
    for (const seat of [lina, salma]) await seat.look(code);
  }
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'already_started' });
});

test.each([
  ['without an account', false],
  ['with an account', true],
])('a guest %s whom the host has declined can ask for a chair again', async (_, hasAccount) => {
  const { clock, lina, guest, signUp, open } = await startNight();
  const omar = await guest('Omar', hasAccount ? await signUp('omar') : undefined);
  const { code } = await open();
  await lina.act(code, 'bot-fill');
  /** Asks for a chair through the table's link, because the gathering's page has none to give. */
  const ask = async () => {
    const seat = omar.seatHere();
    await expect(omar.sit(code)).rejects.toMatchObject({ code: 'already_started' });
    const { tableSeats } = await seat.join(code, 2);
    expect(tableSeats?.request).toEqual({ seat: 2, status: 'pending' });
    await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
    expect(await omar.tables()).toMatchObject([{ mine: true }]);
    return seat;
  };
  for (let times = 0; times < 2; times += 1) {
    await lina.act(code, 'seat-decline', { playerId: (await ask()).playerId });
    expect(await omar.tables()).toMatchObject([{ mine: false }]);
  }
  const seat = await ask();
  let view = await lina.act(code, 'seat-approve', { playerId: seat.playerId });
  while (view.players[2]!.name !== 'Omar') view = await playOn(clock, code, lina);
  expect(await seat.look(code)).toMatchObject({ status: 200, tarneeb: { selfSeat: 2 } });
});

test('a new card table has the speed of the host’s last one, and nothing else from it', async () => {
  const { lina, open } = await startNight();
  const [FAST, , RELAXED] = TABLE_SPEEDS.keys();
  const first = await open('trix');
  await lina.act(first.code, 'table-speed', { choice: RELAXED });
  await lina.act(first.code, 'table-theme', { themeId: 'roof' });
  await lina.act(first.code, 'bot-fill');
  await open('who');
  const next = await open('tarneeb');
  expect([next.tableSpeed, next.tableThemeId]).toEqual(['relaxed', undefined]);
  // What she changes here holds from then on.
  await lina.act(next.code, 'table-speed', { choice: FAST });
  expect(await open('color-cards')).toMatchObject({ tableSpeed: 'fast' });
});

test('guests with the same name are told apart at every table, and a long name is cut', async () => {
  const { lina, host, night, guest, open, play } = await startNight();
  const long = 'Abdulrahman Mohammad Abdulaziz al-Masri ';
  const [first, second, third] = [
    await guest('Mohammad'),
    await guest('mohammad'),
    await guest(long),
  ];
  const called = ['Mohammad', 'mohammad 2', 'Abdulrahman Mohammad'];

  const one = await open();
  expect(keptFor(one)).toEqual(called);
  // It is not known yet which of the two guests this is.
  await second.seat('Mohammad').join(one.code);
  await first.sit(one.code);
  await third.sit(one.code);
  const { players, seating } = await lina.look(one.code);
  expect(players.map(({ name }) => name).sort()).toEqual([...called, 'Lina'].sort());
  expect(seating!.reserved).toEqual([]);
  await play(one.code);

  const two = await open('trix');
  await second.sit(two.code);
  // An older app cuts the name in the middle of a word.
  await third.seat(long.slice(0, 24)).join(two.code);
  await first.seat('Mohammad').join(two.code);
  await play(two.code);
  const { standings } = nightView.parse(await host.night(night));
  const games = standings.map((one) => [one.name, one.games]);
  expect(Object.fromEntries(games)).toEqual(
    Object.fromEntries([...called, 'Lina'].map((name) => [name, 2])),
  );
  expect(games).toHaveLength(4);
});

test('a namesake who never replied takes neither the name nor the chair of a guest', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const { code } = await open();
  const other = seatAt({ ask }, 'Mohammad');
  await other.join(code);
  const called = ({ players, selfId }: RoomView) => players.find(({ id }) => id === selfId)!.name;
  expect(called(await first.sit(code))).toBe('Mohammad');
  expect(called(await second.sit(code))).toBe('Mohammad 2');
  expect(called(await other.look(code))).toBe('Mohammad 3');
  expect(keptFor(await lina.look(code))).toEqual([]);
});

test('a player who has joined under a guest’s name loses the chair to that guest at a full table', async () => {
  const { ask, guest, open } = await startNight();
  const guests = [await guest('Salma'), await guest('Omar'), await guest('Karim')];
  const { code } = await open();
  const eve = seatAt({ ask }, 'Omar');
  expect((await eve.join(code)).status).toBe(200);
  for (const one of guests) await one.sit(code);
  expect(await eve.look(code)).toMatchObject({ status: 403, reason: 'removed' });
  expect(await seatAt({ ask }, 'Omar').join(code)).toMatchObject({ error: 'room_full' });
});

test('kept chairs and the evening’s board follow changes in the replies', async () => {
  const { lina, host, night, guest, open, play } = await startNight();
  const [salma, first, second] = [
    await guest('Salma'),
    await guest('Mohammad'),
    await guest('Mohammad'),
  ];
  const { code } = await open();
  await first.sit(code);
  const late = await guest('Karim');
  await expect(late.sit(code)).rejects.toMatchObject({ code: 'room_full' });
  await salma.answer('Salma', 'maybe');
  expect(keptFor(await lina.look(code))).toEqual(['Mohammad 2']);
  await late.sit(code);

  // The second guest is the only Mohammad now, also at a table where both sit.
  await first.answer('Abu Omar');
  expect(namesOf(await second.sit(code))).toEqual(['Lina', 'Abu Omar', 'Karim', 'Mohammad']);
  await play(code);
  await second.answer('Mohammad Haddad');
  const { standings } = nightView.parse(await host.night(night));
  expect(standings.map(({ name }) => name).sort()).toEqual([
    'Abu Omar',
    'Karim',
    'Lina',
    'Mohammad Haddad',
  ]);
});

test('nobody wins a draw, also if an older service has stored it as a win for all', async () => {
  const { host, store, night, lina, guest, open } = await startNight();
  const guests = [await guest('Omar'), await guest('Salma')];
  const { code } = await open('two');
  const seats = [lina, ...guests.map((one) => one.seat())];
  for (const [place, one] of guests.entries()) await one.sit(code, seats[place + 1]);
  await lina.act(code, 'start');
  for (let round = 0; round < 5; round += 1) {
    for (const seat of seats) await seat.act(code, 'vote', { choice: 1, round });
    await lina.act(code, 'next', { round });
  }
  const winners = async () =>
    nightView.parse(await host.night(night)).rows.map((row) => [row.game, row.winners]);
  expect(await winners()).toEqual([['two', []]]);

  const { record } = store.get<{ record: string }>('SELECT record FROM night_game')!;
  const storeOlder = (id: string, more: object) =>
    store.run(
      'INSERT INTO night_game VALUES (?, ?, ?)',
      id,
      night,
      JSON.stringify({ ...JSON.parse(record), ...more }),
    );
  storeOlder('DRAWN:1', { winners: [0, 1, 2] });
  // These have beaten the computer.
  storeOlder('WON:1', { game: 'color-cards', winners: [0, 1, 2] });
  expect(await winners()).toEqual([
    ['two', []],
    ['two', []],
    ['color-cards', [0, 1, 2]],
  ]);
});

test('the computer wins for a player whose phone sleeps, but not for one who has left', async () => {
  const { clock, host, night, lina, guest, signUp, open } = await startNight();
  const [partner, salma, other] = [
    await guest('Omar', await signUp('omar')),
    await guest('Salma'),
    await guest('Karim', await signUp('karim')),
  ];
  const { code } = await open('tarneeb');
  await salma.sit(code);
  const leavers = [partner.seat(), other.seat()];
  for (const seat of leavers) await sitWithAccount(seat, code);
  await lina.act(code, 'start');
  for (const seat of leavers) await seat.act(code, 'leave');
  let view = await lina.look(code);
  while (view.phase !== 'finished') view = await playOn(clock, code, lina);

  // Of each pair, one player has left.
  const { rows, memory } = nightView.parse(await host.night(night));
  const winners = rows[0]!.winners.map((seat) => rows[0]!.players[seat]!.name);
  expect(winners).toEqual([view.scores[0]! > view.scores[1]! ? 'Lina' : 'Salma']);
  expect(memory.star).toMatchObject({ name: winners[0], wins: 1 });
  for (const seat of leavers)
    expect((await seat.look(code)).xpEarned).toMatchObject({ amount: 20 });
});

test.each(['tarneeb', 'trix', 'color-cards'] as const)(
  '%s: players who leave while the last cards still lie on the table have played to the end',
  async (game) => {
    const { clock, host, night, lina, guest, signUp, open } = await startNight();
    const { code } = await open(game);
    const seats: [Seat, ...Seat[]] = [lina];
    for (const name of ['Omar', 'Salma', 'Karim']) {
      seats.push((await guest(name, await signUp(name))).seat());
    }
    for (const seat of seats) await sitWithAccount(seat, code);
    let view = await lina.act(code, 'start');
    const playWhile = async (isTurn: boolean) => {
      while (!!view.turnClock === isTurn) view = await playOn(clock, code, ...seats);
    };
    const all = async (type: 'leave' | 'seat-return') => {
      const views: Answer[] = [];
      for (const seat of seats) views.push(await seat.act(code, type));
      return views;
    };

    await playWhile(true);
    let left = await all('leave');
    while (left.at(-1)!.phase !== 'finished') {
      await all('seat-return');
      await playWhile(false);
      await playWhile(true);
      left = await all('leave');
    }
    const winners = left.filter((view) => selfLeads(historyResult(view, '')));
    expect(winners).not.toEqual([]);
    expect(left.map(({ xpEarned }) => xpEarned?.amount)).toEqual(
      left.map((view) => (winners.includes(view) ? 30 : 20)),
    );
    const [row] = nightView.parse(await host.night(night)).rows;
    const ids = left[0]!.players.map(({ id }) => id);
    expect(row!.winners).toEqual(winners.map(({ selfId }) => ids.indexOf(selfId)).sort());
  },
);

test('the tables of a deleted gathering keep no chairs for guests', async () => {
  const { host, night, guest, open } = await startNight();
  const omar = await guest('Omar');
  const { code } = await open();
  await host.cancel(night);
  const seated = await omar.seat().join(code);
  expect([namesOf(seated), keptFor(seated)]).toEqual([['Lina', 'Omar'], []]);
});

test('a gathering with a table that cannot be shown still lists its tables and can be deleted', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  const view = jest.spyOn(games.tarneeb, 'view').mockReturnValue({ phase: 'voting', round: 0.5 });
  const { host, night, lina, guest, open } = await startNight();
  const omar = await guest('Omar');
  const [broken, other] = [await open('tarneeb'), await open('trix')];
  expect(await lina.act(broken.code, 'bot-fill')).toMatchObject({ status: 500 });
  expect(await omar.tables()).toMatchObject([{ phase: 'lobby', held: 1 }, { phase: 'closed' }]);
  await host.cancel(night);
  expect(keptFor(await lina.look(other.code))).toEqual([]);
  for (const spy of [log, view]) spy.mockRestore();
});

test('a player does not get the chair that is kept for a namesake with another account', async () => {
  const { ask, lina, guest, signUp, open } = await startNight();
  await guest('Salma', await signUp('salma'));
  const { code } = await open();
  const other = seatAt({ ask }, 'Salma', await signUp('other'));
  const { seating } = await other.join(code);
  expect(seating!.seats.indexOf(other.playerId)).toBe(1);
  expect(keptFor(await lina.look(code))).toEqual(['Salma']);
});

test.each(['Omar', 'Abu Omar'])(
  'a guest who has changed the name in the reply has only one chair, by either name: %s',
  async (name) => {
    const { lina, guest, signUp, open } = await startNight();
    const omar = await guest('Omar', await signUp('omar'));
    const salma = await guest('Salma');
    const { code } = await open();
    await omar.sit(code);
    await omar.answer('Abu Omar');
    expect(await omar.seat(name).join(code)).toMatchObject({ error: 'name_taken' });

    // Her chair still has the name that she had when the table was opened.
    await salma.answer('Umm Omar');
    expect(await salma.seat('Salma').join(code)).toMatchObject({ status: 200 });
    expect(keptFor(await lina.look(code))).toEqual([]);
  },
);

test('no newcomer gets the name that a player still has at the table after changing their reply', async () => {
  const { ask, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const { code } = await open('who');
  await second.sit(code);
  await second.answer('Omar');
  await seatAt({ ask }, 'Mohammad').join(code);
  await first.sit(code);
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Mohammad 2', 'Mohammad 3', 'Mohammad']);
});

test('where no chair is kept, guests are recognised by their account, or if they join from the gathering’s page', async () => {
  const { ask, lina, guest, signUp, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad', await signUp('m'))];
  const { code } = await open('who');
  await first.sit(code);
  expect(await seatAt({ ask }, 'Mohammad').join(code)).toMatchObject({ error: 'name_taken' });
  await second.seat().join(code);
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Mohammad', 'Mohammad 2']);
  // The same guest cannot join a second time with another phone.
  await expect(second.sit(code)).rejects.toMatchObject({ status: 409 });

  const cards = await open('tarneeb');
  await first.sit(cards.code);
  await lina.act(cards.code, 'bot-fill');
  await second.seat().join(cards.code, 1);
  expect((await lina.look(cards.code)).tableSeats!.requests).toMatchObject([
    { seat: 1, name: 'Mohammad 2' },
  ]);
});

test('where no chair is kept, guests are recognised by their phone and name together', async () => {
  const { ask, host, night, lina, guest, open } = await startNight();
  const [first, second] = [await guest('Mohammad'), await guest('Mohammad')];
  const { code } = await open('who');
  const phones = [second.seatHere(), first.seatHere(' mohammad'), first.seatHere('Karim')];
  for (const phone of phones) expect(await phone.join(code)).toMatchObject({ status: 200 });
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Mohammad 2', 'Mohammad', 'Karim']);
  // Neither the same guest once more nor a player who only has the name can join.
  for (const other of [second.seatHere('Mohammad 2'), seatAt({ ask }, 'Mohammad')]) {
    expect(await other.join(code)).toMatchObject({ error: 'name_taken' });
  }

  await lina.act(code, 'start');
  for (let round = 0; round < 5; round += 1) {
    for (const phone of [lina, ...phones]) await phone.act(code, 'vote', { choice: 1, round });
    await lina.act(code, 'next', { round });
  }
  const { standings } = nightView.parse(await host.night(night));
  const wins = standings.map((one) => [one.name, one.wins]);
  expect(Object.fromEntries(wins)).toEqual({ Lina: 0, 'Mohammad 2': 1, Mohammad: 0, Karim: 0 });
});

test('the host can give a kept chair to the computer, but not one that a guest has taken', async () => {
  const { lina, guest, open } = await startNight();
  const [salma, omar] = [await guest('Salma'), await guest('Omar')];
  const { code } = await open();
  const { seating, bots, players } = await lina.act(code, 'bot-add', { seat: 2 });
  expect(seating).toMatchObject({
    seats: [lina.playerId, null, bots![0]!.id, null],
    reserved: [{ seat: 1, name: 'Omar' }],
  });
  expect(players).toHaveLength(2);
  await omar.sit(code);
  // He was faster, and no computer player sits down on another chair instead.
  expect((await lina.act(code, 'bot-add', { seat: 1 })).bots).toEqual(bots);
  // She sits down while the host offers that chair to the computer.
  const { seating: full } = await salma.sit(code);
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
  const chair = players.findIndex(({ id }) => id === seat.playerId);
  expect(await omar.seat().join(code, chair)).toMatchObject({
    tableSeats: { request: { seat: chair, status: 'pending' } },
  });
});

test('a second table keeps its chairs first for guests who have none yet', async () => {
  const { guest, open } = await startNight();
  const names = ['Salma', 'Omar', 'Karim', 'Nour', 'Rami'];
  for (const name of names) await guest(name);
  expect(keptFor(await open())).toEqual(['Salma', 'Omar', 'Karim']);
  expect(keptFor(await open('trix'))).toEqual(['Nour', 'Rami', 'Salma']);
});

test.each(['close', 'leave'] as const)(
  'a game counts once, even if its host ends it before the result of the last cards is shown (%s)',
  async (way) => {
    const { clock, host, night, lina, open } = await startNight();
    const { code } = await open('color-cards');
    let view = await lina.act(code, 'bot-fill');
    while (view.botTurn || view.turnClock) view = await playOn(clock, code, lina);
    const rows = async () => nightView.parse(await host.night(night)).rows.length;
    expect([view.phase, await rows()]).toEqual(['voting', 1]);
    await lina.act(code, way);
    expect(await rows()).toBe(1);
  },
);

test.each([
  ['an older service', "UPDATE online_table SET record = json_remove(record, '$.leftEarly')"],
  // A newer rooms service had already noted there that the game was over.
  ['an older service with a newer rooms service', 'SELECT 1'],
])('a game counts even if %s was stopped before it showed the result', async (_, change) => {
  const { account, clock, host, store, night, lina, guest, open } = await startNight();
  const { code } = await open('tarneeb');
  const leavers = [];
  for (const name of ['Omar', 'Salma', 'Karim']) leavers.push((await guest(name)).seat());
  for (const seat of leavers) await seat.join(code);
  await lina.act(code, 'start');
  for (const seat of leavers) await seat.act(code, 'leave');
  const rows = async () => nightView.parse(await host.night(night)).rows;
  while ((await rows()).length === 0) await playOn(clock, code, lina);

  // Older services stored all this only when they showed the result.
  store.run('DELETE FROM night_game');
  store.all(change);
  const later = seatAt(await startService({ store, now: () => clock.now }), 'Lina', account);
  later.use(lina.token);
  expect((await later.look(code)).phase).toBe('voting');
  clock.now += 2000;
  const { phase, scores } = await later.look(code);
  const [row] = await rows();
  expect([phase, row?.winners]).toEqual(['finished', scores[0]! > scores[1]! ? [0] : []]);
});

test('a game whose result does not fit on the disk only ends once there is space for it', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { clock, host, store, night, lina, guest, open } = await startNight();
  const omar = (await guest('Omar')).seat();
  const { code } = await open('xo');
  await omar.join(code);
  await lina.act(code, 'start');
  const run = store.run.bind(store);
  const disk = jest.spyOn(store, 'run').mockImplementation((sql, ...values) => {
    if (sql.includes('night_game')) throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
    return run(sql, ...values);
  });
  while ((await playOn(clock, code, lina, omar)).status === 200);
  expect(await lina.look(code)).toMatchObject({ status: 200, phase: 'voting' });

  disk.mockRestore();
  while ((await playOn(clock, code, lina, omar)).phase !== 'finished');
  expect(nightView.parse(await host.night(night)).rows).toHaveLength(1);
});

test('an evening keeps 1,000 results, and a table that plays without end pushes out only its own', async () => {
  const { host, store, night, open, play } = await startNight();
  const finish = async () => {
    const { code } = await open();
    await play(code);
    return `${code}:1`;
  };
  const results = async () => nightView.parse(await host.night(night)).rows.map(({ id }) => id);
  const first = await finish();
  const { record } = store.get<{ record: string }>('SELECT record FROM night_game')!;
  // Older services stored them all.
  for (let match = 1; match <= 1200; match += 1) {
    const row = JSON.stringify({ ...JSON.parse(record), id: `ENDLESS:${match}` });
    store.run('INSERT INTO night_game VALUES (?, ?, ?)', `ENDLESS:${match}`, night, row);
  }
  const before = await results();
  expect(before).toHaveLength(1000);
  expect(before).toEqual(expect.arrayContaining([first, 'ENDLESS:1200', 'ENDLESS:202']));

  const second = await finish();
  const after = await results();
  expect(after).toHaveLength(1000);
  expect(after).toEqual(expect.arrayContaining([first, second, 'ENDLESS:1200']));
  expect(store.get('SELECT COUNT(*) AS stored FROM night_game')).toMatchObject({ stored: 1000 });
});
