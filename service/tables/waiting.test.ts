import { randomUUID } from 'node:crypto';

import type { RoomGame } from '@/contracts/table/games';
import { HOUR, NOW, plan, startEvening } from '@/service/gatherings/test-evening';
import { startService } from '@/service/test-service';

import { games } from './games';
import { linkTablesToEvenings } from './schema';
import { Tables } from './tables';
import { keptFor, namesOf, startNight } from './test-night';
import { playOn } from './test-player';
import { PLAY, seatAt } from './test-table';

const MINUTE = 60_000;
const DAY = 24 * HOUR;
/** When the evening begins, in three days. */
const BEGIN = NOW + 3 * DAY;

const iso = (time: number) => new Date(time).toISOString();

/** A table that Lina has opened three days before the evening. */
async function openEarly(game: RoomGame) {
  const night = await startNight();
  await night.moveTo(BEGIN);
  const omar = await night.guest('Omar');
  return { ...night, omar, ...(await night.open(game)) };
}

test('a table that was opened days before its evening waits for it, even if the evening is moved', async () => {
  const { clock, moveTo, lina, omar, code, eveningAt } = await openEarly('tarneeb');
  expect(eveningAt).toBe(iso(BEGIN));
  clock.now = BEGIN;
  expect((await omar.tables())[0]).toMatchObject({ code, phase: 'lobby', mine: true });

  const moved = NOW + 9 * DAY;
  await moveTo(moved);
  expect((await lina.look(code)).eveningAt).toBe(iso(moved));
  // Because evenings run late, the table stays open for some hours after the planned end.
  clock.now = moved + 17 * HOUR;
  expect(namesOf(await omar.sit(code))).toEqual(['Lina', 'Omar']);
  const playing = await lina.act(code, 'bot-fill');
  expect([playing.status, playing.eveningAt]).toEqual([200, undefined]);
  clock.now += 20 * HOUR;
  expect(await lina.look(code)).toMatchObject({ status: 200, phase: 'voting' });
});

test('an unused table waits no longer than 60 days for its evening, and is then listed as closed', async () => {
  const { clock, moveTo, lina, guest, open } = await startNight();
  await moveTo(NOW + 5000 * DAY);
  const omar = await guest('Omar');
  const first = await open();
  clock.now = NOW + 60 * DAY;
  expect(await lina.look(first.code)).toMatchObject({ status: 410, error: 'expired' });
  const second = await open();
  expect(await omar.tables()).toMatchObject([
    { code: second.code, phase: 'lobby', mine: true },
    { code: first.code, phase: 'closed' },
  ]);
});

test('no other player becomes the host before the evening has begun', async () => {
  const { clock, moveTo, lina, omar, code } = await openEarly('tarneeb');
  const seat = omar.seat();
  await omar.sit(code, seat);
  const hostAt = async (time: number) => {
    clock.now = time;
    return (await seat.look(code)).hostId;
  };
  expect(await hostAt(NOW + 2 * DAY)).toBe(lina.playerId);
  expect(await seat.act(code, 'bot-fill')).toMatchObject({ error: 'host_only' });
  await hostAt(BEGIN + 9 * MINUTE);
  expect(await hostAt(BEGIN + 9 * MINUTE)).toBe(lina.playerId);
  expect(await hostAt(BEGIN + 11 * MINUTE)).toBe(seat.playerId);
  // She has postponed the evening, so she is the host again.
  await moveTo(BEGIN + DAY);
  expect(await hostAt(BEGIN + 12 * MINUTE)).toBe(lina.playerId);
});

test('if the evening begins early, its tables wait ten minutes for the host from then on', async () => {
  const { clock, host, night, omar, code: before, open } = await openEarly('tarneeb');
  clock.now = BEGIN - HOUR;
  await host.startNight(night);
  const { code: since } = await open();
  const tables = [before, since].map((code) => ({ code, seat: omar.seat() }));
  const begin = ({ code, seat }: (typeof tables)[number]) => seat.act(code, 'bot-fill');
  for (const { code, seat } of tables) await omar.sit(code, seat);
  clock.now += 9 * MINUTE;
  for (const table of tables) expect(await begin(table)).toMatchObject({ error: 'host_only' });
  clock.now += 2 * MINUTE;
  for (const table of tables) expect(await begin(table)).toMatchObject({ phase: 'voting' });
});

test('a host whose phone never received the answer about a new table can still take its seat', async () => {
  const { ask, account, signUp, lina, code } = await openEarly('tarneeb');
  const again = seatAt({ ask }, 'Lina', account);
  const path = `${PLAY}/${code}/account`;
  expect(await again.send('GET', path)).toMatchObject({ seat: { playerId: lina.playerId } });
  const other = seatAt({ ask }, 'Eve', await signUp('eve'));
  expect(await other.send('GET', path)).toMatchObject({ seat: null });
  // Until then the secret alone opens the seat.
  const withoutAccount = seatAt({ ask }, 'Lina');
  withoutAccount.use(lina.token);
  expect(await withoutAccount.look(code)).toMatchObject({ status: 200 });

  const recover = { action: 'recover', requestId: randomUUID(), token: again.token };
  for (let time = 0; time < 2; time += 1) {
    expect(await again.send('POST', path, recover)).toMatchObject({ selfId: lina.playerId });
  }
  expect(await lina.look(code)).toMatchObject({ error: 'seat_recovered' });
  withoutAccount.use(again.token);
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
  expect(await seatOf(lina)).toBe(second.playerId);
  expect(await claim(lina)).toMatchObject({ error: 'seat_conflict' });
  await second.act(code, 'leave');
  expect(await seatOf(lina)).toBe(lina.playerId);

  // Her son has signed in on the phone that opened the table.
  const son = seatAt({ ask }, 'Omar', await signUp('omar'));
  expect(await son.send('POST', path, { action: 'claim', token: lina.token })).toMatchObject({
    selfId: lina.playerId,
  });
  expect([await seatOf(lina), await seatOf(son)]).toEqual([undefined, lina.playerId]);
});

test('a guest who cancels loses the chair, and can sit down again after a new reply', async () => {
  const { ask, guest, host, night, lina, omar, code } = await openEarly('tarneeb');
  const eve = seatAt({ ask }, 'Eve');
  const seat = omar.seat();
  await omar.sit(code, seat);
  await eve.join(code);
  await omar.answer('Omar', 'maybe');
  expect(await seat.look(code)).toMatchObject({ status: 200 });
  await omar.answer('Omar', 'no');
  expect(await seat.look(code)).toMatchObject({ status: 403, reason: 'left' });
  expect(namesOf(await lina.look(code))).toEqual(['Lina', 'Eve']);

  await omar.answer('Omar');
  const { players } = await omar.sit(code);
  expect(namesOf({ players })).toEqual(['Lina', 'Eve', 'Omar']);
  await (await guest('Salma')).sit(code);
  expect(keptFor(await lina.look(code))).toEqual([]);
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
  await lina.act(code, 'seat-move', { playerId: before.playerId, seat: 0 });
  await lina.act(code, 'seat-first', { playerId: before.playerId });

  // A late request must not take the seat from the phone that is using it.
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  expect(await before.look(code)).toMatchObject({ status: 200 });

  clock.now += MINUTE;
  const again = omar.seat();
  const { selfId, players, seating } = await omar.sit(code, again);
  expect([selfId, seating!.seats[0], seating!.first]).toEqual(Array(3).fill(again.playerId));
  expect(namesOf({ players })).toEqual(['Lina', 'Omar', 'Salma']);
  expect(await again.look(code)).toMatchObject({ status: 200, selfId });
  expect(await before.look(code)).toMatchObject({ status: 403 });
  expect(namesOf(await namesake.sit(code))).toEqual(['Lina', 'Omar', 'Salma', 'Omar 2']);

  await lina.act(code, 'start');
  await expect(omar.sit(code)).rejects.toMatchObject({ code: 'name_taken' });
  expect(await again.look(code)).toMatchObject({ status: 200, selfId });
});

test('a guest whose browser has forgotten the seat gets the chair back at once after a restart', async () => {
  const { ask, clock, store, omar, code, seating } = await openEarly('tarneeb');
  const guest = seating!.reserved![0]!.guestId;
  await omar.sit(code);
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
  await seat.act(code, 'team-select', { choice: 0 });
  clock.now += MINUTE;
  await omar.sit(code);
  expect((await lina.look(code)).teams).toEqual([0, 0, 0]);
});

test('a guest who cancels keeps the chair in a game that has begun', async () => {
  const { lina, omar, code } = await openEarly('tarneeb');
  const seat = omar.seat();
  await omar.sit(code, seat);
  await lina.act(code, 'bot-fill');
  await omar.answer('Omar', 'no');
  expect(await seat.look(code)).toMatchObject({ status: 200, phase: 'voting' });
});

describe('a game that begins', () => {
  const endOf = async ({ lina, code }: Awaited<ReturnType<typeof openEarly>>) =>
    Date.parse((await lina.look(code)).expiresAt);

  test.each([
    ['days before the evening', 3 * DAY, DAY, 'closed'],
    ['the night before the evening', 20 * HOUR, 20 * HOUR, 'closed'],
    ['hours before the evening', 11 * HOUR, DAY, 'voting'],
    ['in the evening', -HOUR, DAY, 'voting'],
  ])(
    '%s: it lasts a day or, if it was only tried out, until the evening begins',
    async (_, before, lasts, phase) => {
      const table = await openEarly('tarneeb');
      const { clock, lina, omar, code } = table;
      clock.now = BEGIN - before;
      await lina.act(code, 'bot-fill');
      expect((await endOf(table)) - clock.now).toBe(lasts);
      clock.now = Math.max(clock.now, BEGIN);
      expect(await omar.tables()).toMatchObject([{ phase }]);
    },
  );

  test('the day before the evening: if the evening is moved, it lasts until the new time', async () => {
    const table = await openEarly('color-cards');
    const { clock, moveTo, lina, code } = table;
    clock.now = BEGIN - 20 * HOUR;
    let view = await lina.act(code, 'bot-fill');
    await moveTo(BEGIN - 4 * HOUR);
    expect(await endOf(table)).toBe(BEGIN - 4 * HOUR);
    await moveTo(BEGIN + 2 * DAY);
    expect(await endOf(table)).toBe(BEGIN + 4 * HOUR);
    await moveTo(BEGIN);

    const finish = async () => {
      do view = await playOn(clock, code, lina);
      while (view.phase !== 'finished');
    };
    await finish();
    expect(await endOf(table)).toBe(BEGIN);
    clock.now = BEGIN - 5 * HOUR;
    await lina.look(code);
    await lina.act(code, 'color-next');
    expect(await endOf(table)).toBe(BEGIN + 19 * HOUR);
  });
});

describe('a table lasts another day', () => {
  /**
   * Lina's phone asks for the table with `look` from ten past eight to ten past eleven in the
   * evening.
   */
  async function startAtEight(phase: string, look: 'look' | 'glance') {
    const { clock, ...service } = await startEvening();
    const [lina, omar] = [seatAt(service, 'Lina'), seatAt(service, 'Omar')];
    clock.now += 8 * HOUR + 10 * MINUTE;
    const { code } = await lina.open('xo');
    await omar.join(code);
    if (phase === 'voting') await lina.act(code, 'start');
    const { revision } = await lina.look(code);
    const end = clock.now + 3 * HOUR;
    for (; clock.now < end; clock.now += 5 * MINUTE) await lina[look](code);
    const changes = (await lina.glance(code)).revision - revision;
    return { clock, lina, omar, code, changes };
  }

  test.each(['lobby', 'voting'])('after a player has looked at it: %s', async (phase) => {
    const { clock, lina, omar, code, changes } = await startAtEight(phase, 'look');
    // The table does not change with every look.
    expect(changes).toBeLessThanOrEqual(4);
    clock.now += DAY - 10 * MINUTE;
    expect(await omar.look(code)).toMatchObject({ status: 200, phase });
    if (phase === 'lobby') expect(await lina.act(code, 'start')).toMatchObject({ phase: 'voting' });
  });

  test.each(['lobby', 'voting'])('but not after a look from the home page: %s', async (phase) => {
    const { clock, lina, code } = await startAtEight(phase, 'glance');
    clock.now += (phase === 'lobby' ? 22 : 34) * HOUR;
    expect(await lina.look(code)).toMatchObject({ error: 'expired' });
  });

  test('unless its game was only tried out before an evening that begins now', async () => {
    const { clock, moveTo, lina, omar, code } = await openEarly('tarneeb');
    clock.now = BEGIN - 20 * HOUR;
    await lina.act(code, 'bot-fill');
    for (; clock.now < BEGIN; clock.now += HOUR) {
      expect(await lina.look(code)).toMatchObject({ status: 200 });
    }
    expect(await omar.tables()).toMatchObject([{ phase: 'closed' }]);
    await moveTo(BEGIN + DAY);
    expect(await omar.tables()).toMatchObject([{ phase: 'closed' }]);
  });

  test.each(['put off', 'called off'])('also when its evening is %s', async (way) => {
    const { clock, host, night, moveTo, lina, code } = await openEarly('tarneeb');
    clock.now = BEGIN - 40 * HOUR;
    await lina.act(code, 'bot-fill');
    for (; clock.now < BEGIN - HOUR; clock.now += HOUR) await lina.look(code);
    if (way === 'put off') await moveTo(BEGIN + 7 * DAY);
    else await host.cancel(night);
    clock.now = BEGIN + HOUR;
    expect(await lina.look(code)).toMatchObject({ status: 200 });
  });
});

test('an account can open only a limited number of tables in a day, and for an evening', async () => {
  const { clock, moveTo, open } = await startNight();
  await moveTo(NOW + 20 * DAY);
  const openHourly = async () => {
    let opened = 0;
    while ((await open('xo')).status === 200) opened += 1;
    clock.now += HOUR;
    return opened;
  };
  const opened = [];
  for (let hour = 0; hour < 5; hour += 1) opened.push(await openHourly());
  expect(opened).toEqual([60, 60, 60, 20, 0]);
  clock.now += 20 * HOUR;
  expect(await openHourly()).toBe(60);
  for (let hour = 0; hour < 3; hour += 1) await openHourly();
  clock.now += DAY;
  expect(await openHourly()).toBe(0);
});

test('tables that an older service has stored get the times of their evening', async () => {
  const { account, host, store, clock, moveTo, lina, guest, open } = await startNight();
  await moveTo(BEGIN);
  await guest('Omar');
  const [waits, plays] = [await open('tarneeb'), await open('trix')];
  await lina.act(plays.code, 'bot-fill');
  // This gathering ends in a year that the database cannot read.
  const { code: last } = await host.create({ ...plan, startsAt: '9999-12-31T22:00:00.000Z' });
  store.run("INSERT INTO online_table VALUES ('last', 'last', ?, 1, '{}')", last);
  const end = BEGIN + 12 * HOUR;
  store.run(
    `UPDATE online_table SET expires = ?1, record = json_set(
       json_remove(record, '$.eveningAt', '$.begunAt', '$.keys[0].opener'), '$.expiresAt', ?1)`,
    end,
  );
  store.run(
    "INSERT INTO online_table SELECT 'torn', 'torn', gathering, expires, '{' FROM online_table LIMIT 1",
  );
  store.run(linkTablesToEvenings);

  const log = jest.spyOn(console, 'error').mockImplementation();
  const later = await startService({ store, now: () => clock.now });
  log.mockRestore();
  const again = seatAt(later, 'Lina', account);
  again.use(lina.token);
  expect(await again.look(waits.code)).toMatchObject({
    revision: waits.revision + 1,
    eveningAt: iso(BEGIN),
    expiresAt: iso(end + 12 * HOUR),
  });
  // It is not known when this game began, but it still expires when the evening begins.
  clock.now = BEGIN - HOUR;
  expect((await again.look(plays.code)).expiresAt).toBe(iso(BEGIN));
  const found = await again.send('GET', `${PLAY}/${waits.code}/account`);
  expect(found).toMatchObject({ seat: { playerId: lina.playerId } });
});

test('deleting an account frees the chairs that it has taken or kept', async () => {
  const { ask, account, guest, signUp, moveTo, open } = await startNight();
  await moveTo(BEGIN);
  const own = await signUp('salma');
  const [salma] = [await guest('Salma', own), await guest('Omar')];
  const { code } = await open('tarneeb');
  await salma.sit(code);
  await own.deleteAccount('salma@example.com', 'a long password');
  const eve = await seatAt({ ask }, 'Eve').join(code);
  expect([namesOf(eve), keptFor(eve)]).toEqual([['Lina', 'Eve'], ['Omar']]);

  await account.deleteAccount('lina@example.com', 'a long password');
  const joined = await seatAt({ ask }, 'Karim').join(code);
  expect([keptFor(joined), joined.eveningAt]).toEqual([[], undefined]);
});

test.each([
  ['alone', [], 6 * DAY + 23 * HOUR],
  ['among people', ['Omar'], 35 * HOUR],
])('an unfinished game lasts beyond the next day: %s', async (_, friends, time) => {
  const { clock, store, ...service } = await startEvening();
  const lina = seatAt(service, 'Lina');
  const { code, expiresAt } = await lina.open('trix');
  for (const name of friends) await seatAt(service, name).join(code);
  const { trix } = await lina.act(code, 'bot-fill');
  // Phones are told an earlier end, or they would keep too many seats.
  expect(Date.parse(expiresAt) - clock.now).toBeLessThanOrEqual(25 * HOUR);

  clock.now += time;
  const later = await startService({ store, now: () => clock.now });
  const again = seatAt(later, 'Lina');
  again.use(lina.token);
  expect((await again.look(code)).trix!.hand).toEqual(trix!.hand);
  // The time counts from the last look at the table.
  clock.now += time;
  expect(await again.look(code)).toMatchObject({ status: 200 });
  clock.now += time + 3 * HOUR;
  expect(await again.look(code)).toMatchObject({ error: 'expired' });
});

test('a game that an older service has stored lasts as long as a new one', async () => {
  const { clock, store, ...service } = await startEvening();
  const lina = seatAt(service, 'Lina');
  const { code, expiresAt } = await lina.open('trix');
  await lina.act(code, 'bot-fill');
  const told = Date.parse(expiresAt);
  store.run(
    "UPDATE online_table SET expires = ?, record = json_remove(record, '$.openedAt')",
    told,
  );
  await startService({ store, now: () => clock.now });
  const kept = store.get<{ expires: number }>('SELECT expires FROM online_table')!;
  expect(kept.expires - told).toBe(6 * DAY);
});

test('a finished game lasts only a day, because each stored table slows down the start of the service', async () => {
  const { clock, store, lina, play } = await startNight();
  const { code } = await lina.open('trix');
  await play(code);
  const { expires } = store.get<{ expires: number }>(
    'SELECT expires FROM online_table WHERE code = ?',
    code,
  )!;
  expect(expires - clock.now).toBeLessThanOrEqual(25 * HOUR);
  clock.now = expires;
  expect(await lina.look(code)).toMatchObject({ error: 'expired' });
});
