/*
 * Tests when somebody counts as having been at an evening, above all a guest who has answered only
 * “maybe”. Each test begins with `start`, whose helpers share one clock and one night. A test
 * moves `clock.now` relative to `START`, lets players finish a game or enter the online room, and
 * then reads the faces in the night's memory or the players' progression. The clock has to be set
 * before the action, because the time at which a game ends or a guest is seen decides the outcome.
 */
import type { WebAccountClient } from '@/account/web-account/client';
import { nightView } from '@/contracts/night';
import { progressionBoard, progressionProfile } from '@/contracts/progression';
import { reservedFor, startNight } from '@/service/tables/test-night';
import { playOn } from '@/service/tables/test-player';
import { type Seat, seatAt } from '@/service/tables/test-table';

import { HOUR, plan } from './test-evening';

const START = Date.parse(plan.startsAt);
const DAY = 24 * HOUR;

/** An evening that Lina hosts, and Omar, who has an account and may come. */
async function start() {
  const evening = await startNight();
  const { clock, host, night, lina, open, guest, signUp, progression } = evening;
  // This account is returned only within `omar`; the `account` that a test takes from the result
  // is the one of `startNight`.
  const account = await signUp('omar');
  const omar = { ...(await guest('Omar', account)), account };
  // “Maybe” alone does not count him in, so a test can trace his presence to a game or to the
  // online room.
  await omar.answer('Omar', 'maybe');
  // Plays on until the game is over; the loop needs no body, because its condition makes the
  // moves. Lina always plays, and a player who has left the table is simply not passed.
  const finish = async (code: string, ...seats: Seat[]) => {
    while ((await playOn(clock, code, lina, ...seats)).phase !== 'finished');
  };
  const ask = (account: WebAccountClient, path = '') =>
    progression(account).request(`/api/account/progression${path}`);
  return {
    ...evening,
    omar,
    finish,
    /** Lina and this player play a game to its end. */
    play: async (seat = omar.seat()) => {
      const { code } = await open('domino');
      await seat.join(code);
      await lina.act(code, 'start');
      await finish(code, seat);
    },
    faces: async () =>
      nightView.parse(await host.night(night)).memory.faces.map(({ name }) => name),
    profile: async (account: WebAccountClient) => progressionProfile.parse(await ask(account)),
    // One entry is taken off for the player who asks, so a board of three gives 2.
    friends: async (account: WebAccountClient) =>
      progressionBoard.parse(await ask(account, '/weekly')).entries.length - 1,
  };
}

test('a guest who answered “maybe”, came and played was there, but sees no more than before', async () => {
  const evening = await start();
  const { clock, host, night, omar, guest, signUp, open, play, faces, profile, friends } = evening;
  // The address is set so that the `null` that Omar gets below means withheld, not missing.
  await host.edit(night, { address: 'Oude Delft 1' });
  const salma = await signUp('salma');
  await guest('Salma', salma);
  for (const name of ['Karim', 'Nour']) await guest(name);
  clock.now = START + HOUR;
  expect(await faces()).toEqual(['Lina', 'Salma', 'Karim', 'Nour']);
  await play();
  expect(await faces()).toEqual(['Lina', 'Omar', 'Salma', 'Karim', 'Nour']);

  // The finished game makes `isExpected` true for Omar although his answer is still “maybe”, so
  // the next table keeps him a chair.
  const next = await open('tarneeb');
  expect(reservedFor(next)).toContain('Omar');
  const party = await open('who');
  await omar.answer('Omar', 'maybe');
  expect((await omar.tables()).find(({ code }) => code === party.code)).toMatchObject({
    mine: true,
  });
  expect((await omar.seat().join(next.code)).status).toBe(200);
  // The board, the address and the number of those coming still go by his answer, not by the game
  // that he played.
  await expect(omar.board()).rejects.toMatchObject({ code: 'not_coming' });
  const { event } = await evening.gatherings(omar.account).get(night);
  expect(event).toMatchObject({ address: null, counts: { coming: 3 } });

  clock.now = START + DAY;
  const own = await profile(omar.account);
  expect(own).toMatchObject({ totalXp: 40, counts: { attended: 1 } });
  // These are Lina and Salma; Karim and Nour were there too, but have no accounts.
  expect(await friends(omar.account)).toBe(2);
  // He was the first to reply, and she to say that she would come.
  const early = [own, await profile(salma)].map(
    ({ badges }) => badges.find(({ id }) => id === 'early-bird')!.progress,
  );
  expect(early).toEqual([0, 1]);
});

test('a guest who answered “maybe” and played without an account earns the evening after signing up', async () => {
  const { clock, account, guest, play, faces, profile } = await start();
  const salma = await guest('Salma');
  await salma.answer('Salma', 'maybe');
  // Two hours before the start lies within the three hours in which an early game already counts.
  clock.now = START - 2 * HOUR;
  await play(salma.seatHere());
  expect(await faces()).toEqual(['Lina', 'Salma']);
  clock.now = START + DAY;
  expect((await profile(account)).totalXp).toBe(60);
  const own = await profile(await salma.signUp('salma'));
  expect(own).toMatchObject({ totalXp: 40, counts: { attended: 1 } });
  expect((await profile(account)).totalXp).toBe(80);
});

test('a guest who answered “maybe” was there if the online room saw them after the start', async () => {
  const { clock, host, night, omar, gatherings, faces, profile } = await start();
  await host.edit(night, { placeKind: 'online' });
  const phone = gatherings(omar.account);
  // The online room has no such margin as games have: being seen 15 minutes before the start
  // proves nothing, and only a visit after it adds Omar.
  clock.now = START - HOUR / 4;
  await phone.room(night, 0, 'Europe/Amsterdam');
  clock.now = START + HOUR;
  expect(await faces()).toEqual(['Lina']);
  await phone.room(night, 0, 'Europe/Amsterdam');
  expect(await faces()).toEqual(['Lina', 'Omar']);
  clock.now = START + DAY;
  expect((await profile(omar.account)).counts.attended).toBe(1);
});

test('a guest who came and played was there, even if they play on the next day', async () => {
  const { clock, lina, omar, open, finish, faces } = await start();
  clock.now = START + HOUR;
  const seat = omar.seat();
  // He joins both tables during the evening, so that only the end of the second game falls on the
  // next day.
  const tables = [await open('domino'), await open('domino')];
  for (const { code } of tables) await seat.join(code);
  for (const { code } of tables) {
    await lina.act(code, 'start');
    await finish(code, seat);
    expect(await faces()).toEqual(['Lina', 'Omar']);
    clock.now = START + DAY;
  }
});

type Evening = Awaited<ReturnType<typeof start>>;

test.each<[string, (evening: Evening) => Promise<void>]>([
  [
    'was tried out the day before',
    async ({ clock, play }) => {
      // A game counts from three hours before the start, and this one ends about 24 hours before
      // it.
      clock.now = START - DAY;
      await play();
    },
  ],
  [
    'was played before the evening was put off',
    async ({ clock, play, moveTo }) => {
      clock.now = START + HOUR;
      await play();
      // The game ended about one hour after `START`, but for the new beginning games count only
      // from 24 - 3 = 21 hours after it.
      await moveTo(START + DAY);
    },
  ],
  [
    'was tried out before the evening was brought forward to the same day',
    async ({ clock, play, moveTo }) => {
      await moveTo(START + 7 * DAY);
      await play();
      // Measured by this last beginning, the game ended only about an hour early and would count.
      // It must therefore be judged by the beginning that held when it ended, which was still days
      // away.
      await moveTo(clock.now + HOUR);
    },
  ],
  [
    'ended more than a day after the beginning',
    async ({ clock, lina, omar, open, finish }) => {
      clock.now = START + HOUR;
      const { code } = await open('domino');
      const seat = omar.seat();
      await seat.join(code);
      // Joining in time is not enough: the game now ends 24 hours or more after the start, and the
      // limit itself is already outside.
      clock.now = START + DAY;
      await lina.act(code, 'start');
      await finish(code, seat);
    },
  ],
  [
    'was left before its end',
    async ({ clock, lina, omar, open, finish }) => {
      clock.now = START;
      const { code } = await open('tarneeb');
      const seat = omar.seat();
      await seat.join(code);
      await lina.act(code, 'bot-fill');
      // The time would be right, so only his leaving keeps the game from counting for him.
      await seat.act(code, 'leave');
      await finish(code);
    },
  ],
  [
    'was played by somebody who typed the guest’s name',
    async ({ ask, clock, lina, omar, open, finish }) => {
      clock.now = START;
      await omar.answer('Omar');
      const { code } = await open('tarneeb');
      const seat = seatAt({ ask }, 'Omar');
      await seat.join(code);
      // Back to “maybe”, or his answer alone would count him in and the case would show nothing
      // about the game.
      await omar.answer('Omar', 'maybe');
      await lina.act(code, 'bot-fill');
      await finish(code, seat);
    },
  ],
])('a game does not prove that a guest was there if it %s', async (_, play) => {
  const evening = await start();
  await play(evening);
  const { rows } = nightView.parse(await evening.host.night(evening.night));
  // The row shows that the night is not empty, so Omar's absence below does not come from a
  // missing game.
  expect(rows).toHaveLength(1);
  expect(await evening.faces()).toEqual(['Lina']);
});
