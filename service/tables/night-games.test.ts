/*
 * Plays games during an evening and checks what is kept of them: rows with winners, standings and
 * XP. `startNight` supplies the host, the guests, a store and a clock, `playOn` moves a game
 * forward, and `nightView.parse` reads the evening back. Some tests write to the store directly,
 * to stand for services that stored things differently. A row can be there before the table shows
 * its result, and several tests stop in that gap.
 */
import { nightView } from '@/contracts/night';
import { selfLeads } from '@/games/kit/ranking';
import { historyResult } from '@/rooms/ending/room-result';
import { startService } from '@/service/test-service';

import { namesOf, reservedFor, startNight } from './test-night';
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

test('reserved chairs and the evening’s board follow changes in the replies', async () => {
  const { lina, host, night, guest, open, play } = await startNight();
  const [salma, first, second] = [
    await guest('Salma'),
    await guest('Mohammad'),
    await guest('Mohammad'),
  ];
  const { code } = await open();
  await first.sit(code);
  const late = await guest('Karim');
  // Of four chairs, Lina and the first Mohammad have two, and two are kept for Salma and the
  // second Mohammad. Karim fits in once Salma's "maybe" frees hers.
  await expect(late.sit(code)).rejects.toMatchObject({ code: 'room_full' });
  await salma.answer('Salma', 'maybe');
  expect(reservedFor(await lina.look(code))).toEqual(['Mohammad 2']);
  await late.sit(code);

  // The second guest is the only Mohammad now, also at a table where both sit.
  await first.answer('Abu Omar');
  expect(namesOf(await second.sit(code))).toEqual(['Lina', 'Abu Omar', 'Karim', 'Mohammad']);
  await play(code);
  // The new name comes after the game was played, and the board still shows it for that game.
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
    // All three choose the same in each of the five rounds, so nobody gets ahead and the row has
    // no winner.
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
  // All three players as winners read back as none for `two`, while the same list stays for
  // `color-cards` below.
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
  // The order of sitting makes the pairs: Lina 0 with Omar 2, and Salma 1 with Karim 3.
  await salma.sit(code);
  const leavers = [partner.seat(), other.seat()];
  for (const seat of leavers) await sitWithAccount(seat, code);
  await lina.act(code, 'start');
  for (const seat of leavers) await seat.act(code, 'leave');
  let view = await lina.look(code);
  // Just Lina is handed to `playOn`. Salma keeps her seat but sends nothing, so the computer has
  // to play for her.
  while (view.phase !== 'finished') view = await playOn(clock, code, lina);

  // Of each pair, one player has left.
  const { rows, memory } = nightView.parse(await host.night(night));
  const winners = rows[0]!.winners.map((seat) => rows[0]!.players[seat]!.name);
  expect(winners).toEqual([view.scores[0]! > view.scores[1]! ? 'Lina' : 'Salma']);
  expect(memory.star).toMatchObject({ name: winners[0], wins: 1 });
  // One of the two belongs to the winning pair but gets 20 as well, the amount that the next test
  // expects without a win.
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
    // With `true` it plays until no turn is running, which is the pause with the last cards on the
    // table. With `false` it passes that pause until a turn starts.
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
    // The pause may end a hand and not the game. Then everyone returns, the pause and the next
    // hand are played, and all leave again. The last answer decides, as it comes after all four
    // have left.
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

test.each(['close', 'leave'] as const)(
  'a game counts once, even if its host ends it before the result of the last cards is shown (%s)',
  async (way) => {
    const { clock, host, night, lina, open } = await startNight();
    const { code } = await open('color-cards');
    let view = await lina.act(code, 'bot-fill');
    // Stops when neither the computer nor a player has a turn. The row is already stored then, so
    // ending the table must not add a second one.
    while (view.botTurn || view.turnClock) view = await playOn(clock, code, lina);
    const rows = async () => nightView.parse(await host.night(night)).rows.length;
    expect([view.phase, await rows()]).toEqual(['voting', 1]);
    await lina.act(code, way);
    expect(await rows()).toBe(1);
  },
);

// Each case is a statement run on the store before another service opens it. `SELECT 1` changes
// nothing, so `leftEarly` stays as it was stored.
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
  // Ends with the first row, before the result shows. That row is then deleted, so the second
  // service has to store it anew.
  while ((await rows()).length === 0) await playOn(clock, code, lina);

  // Older services stored all this only when they showed the result.
  store.run('DELETE FROM night_game');
  store.all(change);
  // The second service shares the store and the clock, and `use` hands over Lina's token, so she
  // continues at her seat.
  const later = seatAt(await startService({ store, now: () => clock.now }), 'Lina', account);
  later.use(lina.token);
  expect((await later.look(code)).phase).toBe('voting');
  clock.now += 2000;
  const { phase, scores } = await later.look(code);
  const [row] = await rows();
  // Lina alone of her pair stayed, so its win gives `[0]`. If the other pair leads, both of its
  // players have left, which gives `[]`.
  expect([phase, row?.winners]).toEqual(['finished', scores[0]! > scores[1]! ? [0] : []]);
});

test('a game whose result does not fit on the disk only ends once there is space for it', async () => {
  jest.spyOn(console, 'error').mockImplementation();
  const { clock, host, store, night, lina, guest, open } = await startNight();
  const omar = (await guest('Omar')).seat();
  const { code } = await open('xo');
  await omar.join(code);
  await lina.act(code, 'start');
  // Bound before the spy replaces the method, or the mock would call itself.
  const run = store.run.bind(store);
  const disk = jest.spyOn(store, 'run').mockImplementation((sql, ...values) => {
    if (sql.includes('night_game')) throw Object.assign(new Error(), { code: 'SQLITE_FULL' });
    return run(sql, ...values);
  });
  // Ends at the first refused move, the one whose result cannot be written. The table still
  // answers afterwards and stays in `voting`.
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
  // Of 1,201 stored rows, the first table's one stays, which leaves 999 for ENDLESS: 202 to 1200.
  expect(before).toEqual(expect.arrayContaining([first, 'ENDLESS:1200', 'ENDLESS:202']));

  const second = await finish();
  const after = await results();
  expect(after).toHaveLength(1000);
  expect(after).toEqual(expect.arrayContaining([first, second, 'ENDLESS:1200']));
  // The inserts above went past the limit. Storing the second result trims the stored rows too,
  // which leaves 998 for ENDLESS.
  expect(store.get('SELECT COUNT(*) AS stored FROM night_game')).toMatchObject({ stored: 1000 });
});
