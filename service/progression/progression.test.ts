/*
 * Turns evenings and games into XP, badges, streaks and weekly boards under a clock that the tests
 * move by hand, and checks the results. Most tests go through the account clients that
 * startEvening provides, while two build Progression directly on a store. Due evenings are
 * credited when a profile or a board is read, so a test first sets clock.now and then reads. Many
 * expectations therefore depend on the order of clock changes, replies, deletions and reads. Each
 * test has its own store and clock, so nothing carries over from one to the next.
 */
import { randomUUID } from 'node:crypto';

import type { WebAccountClient } from '@/account/web-account/client';
import {
  LOCAL_XP_GAME_MIN_SECONDS,
  LOCAL_XP_GAMES,
  type LocalXpGame,
  progressionBoard,
  progressionProfile,
} from '@/contracts/progression';
import { MemoryStore } from '@/platform/memory-store';
import { LocalXpReporter } from '@/progression/local-xp/reporter';
import { Accounts } from '@/service/accounts/accounts';
import { Store } from '@/service/database';
import { HOUR, NOW, plan, reply, startEvening } from '@/service/gatherings/test-evening';

import { CheckIns } from './check-ins';
import { Progression } from './progression';

const DAY = 24 * HOUR;
const iso = (at: number) => new Date(at).toISOString();

const PATH = '/api/account/progression';

async function start() {
  const evening = await startEvening();
  const { progression, clock } = evening;
  // The default report lasts exactly the minimum for its game, which is still accepted because
  // only shorter ones are refused. Each call gets a new gameId and so counts as a new game. As
  // change is spread last, a test can replace any field or add one.
  const play = (player: WebAccountClient, game: LocalXpGame, change: object = {}) => {
    const startedAt = iso(clock.now - 1000 * LOCAL_XP_GAME_MIN_SECONDS[game]);
    const report = { gameId: randomUUID(), game, startedAt, occurredAt: iso(clock.now), ...change };
    return progression(player).request(`${PATH}/local-game`, report);
  };
  return {
    ...evening,
    play,
    // Reading a profile also writes: Progression.profile first credits the evenings that are due
    // and then stores newly earned badges. An additional read in a test can thus change what later
    // steps find.
    profile: async (player: WebAccountClient) =>
      progressionProfile.parse(await progression(player).request(PATH)),
    board: async (player: WebAccountClient) =>
      progressionBoard.parse(await progression(player).request(`${PATH}/weekly`)),
  };
}

/**
 * Keeps the order in which the profile lists its badges, so the toEqual checks below depend on
 * that order too.
 */
const earned = ({ badges }: { badges: { id: string; earned: boolean }[] }) =>
  badges.filter((badge) => badge.earned).map(({ id }) => id);

test('once an evening is over, it earns XP for those who came, and they see each other on the board', async () => {
  const { host, account, gatherings, signUp, clock, profile, board, progression } = await start();
  const { code } = await host.create({ ...plan, template: 'ramadan' });
  const [omar, salma, eve] = [await signUp('omar'), await signUp('salma'), await signUp('eve')];
  await omar.saveProfile({ name: 'Omar', avatarId: 4 });
  await gatherings(omar).rsvp(code, reply('Omar'));
  await gatherings(salma).rsvp(code, reply('Salma', 'maybe'));
  await gatherings().rsvp(code, reply('Somebody'));
  // This is the last second at which the evening is not yet over, so reading the profile must
  // credit nothing. One second later the same read gives Omar his 40 XP.
  clock.now = Date.parse('2030-05-02T05:59:59Z');
  expect((await profile(omar)).totalXp).toBe(0);

  clock.now += 1000;
  expect(await profile(omar)).toMatchObject({
    totalXp: 40,
    streak: { weeks: 1, longest: 1 },
    counts: { hosted: 0, attended: 1, games: 0 },
  });
  const hosts = await profile(account);
  // The host gets 60 XP for the evening and 20 more because Omar, a guest with an account, is new.
  // The maybe from Salma and the guest without an account add nothing.
  expect(hosts).toMatchObject({ totalXp: 80, counts: { hosted: 1, attended: 1 } });
  // The host's own evening is in the attended count, yet it does not earn first-attend.
  expect(earned(hosts)).toEqual(['first-host']);
  expect(earned(await profile(omar))).toEqual(['first-attend']);
  expect((await profile(salma)).totalXp).toBe(0);

  const names = async (player: WebAccountClient) =>
    (await board(player)).entries.map(({ name, xp, self }) => [name, xp, self]);
  expect(await board(omar)).toMatchObject({
    weekStartsAt: '2030-04-29T00:00:00.000Z',
    weekEndsAt: '2030-05-06T00:00:00.000Z',
    optedOut: false,
  });
  // The host has saved no name, so the board sends an empty one. Salma is missing because a maybe
  // does not make her somebody who shared the evening.
  expect(await names(omar)).toEqual([
    ['', 80, false],
    ['Omar', 40, true],
  ]);
  // Eve has met nobody and earned nothing, but board adds the player who asks, so she sees herself
  // with 0 XP.
  expect(await names(eve)).toEqual([['', 0, true]]);

  await progression(omar).request(PATH, { weeklyBoardOptOut: true }, 'PATCH');
  expect((await profile(omar)).weeklyBoardOptOut).toBe(true);
  // A hidden player is not in the standings, so findIndex gives -1. That is below BOARD_SIZE, so
  // the board is the plain slice and no place is kept for the player.
  expect(await board(omar)).toMatchObject({ optedOut: true, entries: [{ self: false }] });
  expect(await names(account)).toEqual([['', 80, true]]);
});

test('evenings that end at the same moment are each credited exactly once', async () => {
  const { host, gatherings, signUp, clock, profile } = await start();
  const omar = await signUp('omar');
  const guest = gatherings(omar);
  for (let evening = 0; evening < 12; evening += 1) {
    const { code } = await host.create(plan);
    await guest.rsvp(code, reply('Omar'));
  }
  clock.now = Date.parse('2030-05-02T06:00:00Z');
  // Both reads find the same twelve evenings due at once. Neither may credit one twice, and
  // neither may answer before all twelve are entered.
  const asked = await Promise.all([profile(omar), profile(omar)]);
  expect(asked.map(({ counts }) => counts.attended)).toEqual([12, 12]);
  clock.now += DAY;
  expect((await profile(omar)).counts.attended).toBe(12);
});

test('badges are earned for special evenings, and for hosting more often in a month than any friend', async () => {
  const { host, account, gatherings, signUp, clock, profile } = await start();
  const startsAt = '2030-12-31T21:00:00Z';
  const { code } = await host.create({ ...plan, startsAt, placeKind: 'online' });
  const omar = await signUp('omar');
  const guest = gatherings(omar);
  await guest.rsvp(code, reply('Omar'));
  clock.now = Date.parse(startsAt);
  await host.room(code, 0, 'Europe/Amsterdam');
  await guest.room(code, 0, 'Asia/Amman');
  for (const value of ['🔥', '☕'] as const) await guest.roomSay(code, { kind: 'emoji', value });
  await guest.roomSay(code, { kind: 'phrase', value: 'goodNight' });

  // It is now 21:00 UTC on 1 January. monthsLed looks one day back and gets 2030-12 as the current
  // month, so December does not count as past yet and host-month is still missing.
  clock.now += DAY;
  const { badges } = await profile(omar);
  const progressOf = (id: string) => badges.find((badge) => badge.id === id)!.progress;
  expect(['time-traveler', 'room-on-fire', 'continents'].map(progressOf)).toEqual([2, 2, null]);
  const before = earned(await profile(account));
  expect(before).toEqual(['first-host', 'first-online', 'new-year']);
  // One day back from 2 January is 2031-01, so December is past. The host's one evening in it is
  // more than the 0 of any friend.
  clock.now += DAY;
  // The new badge appears in second place because the list follows the order of badgesOf, not the
  // time of earning.
  expect(earned(await profile(account))).toEqual(['first-host', 'host-month', ...before.slice(1)]);
  // Omar hosted nothing, so profile passes an empty list of friends and monthsLed returns 0 for
  // him.
  expect(earned(await profile(omar))).not.toContain('host-month');
});

test('evenings in Ramadan count for its badge, whatever their occasion, by the date where they take place', async () => {
  const { host, gatherings, signUp, clock, profile } = await start();
  const omar = await signUp('omar');
  // The first day of fasting is the 26th of December, the last one the 23rd of January.
  const evenings: [startsAt: string, timezone: string, change?: object][] = [
    ['2030-12-25T20:00:00Z', 'Europe/Amsterdam'],
    ['2030-12-25T21:30:00Z', 'Asia/Amman'],
    ['2031-01-10T17:00:00Z', 'Europe/Amsterdam', { template: 'nuvra', occasionLabel: 'Iftar' }],
    ['2031-01-24T04:00:00Z', 'America/Los_Angeles'],
    ['2031-01-24T17:00:00Z', 'Europe/Amsterdam'],
    ['2031-03-01T17:00:00Z', 'Europe/Amsterdam', { template: 'ramadan' }],
  ];
  // The local date decides. 20:00 UTC in Amsterdam is still the 25th of December, but 21:30 UTC in
  // Amman is 00:30 on the 26th. 04:00 UTC on the 24th of January is 20:00 on the 23rd in Los
  // Angeles, so that evening counts.
  for (const [startsAt, timezone, change] of evenings) {
    const { code } = await host.create({ ...plan, startsAt, timezone, ...change });
    await gatherings(omar).rsvp(code, reply('Omar'));
  }
  const progress = [];
  for (const [startsAt] of evenings) {
    // Twelve hours after its start an evening is over, so each read can add at most the evening of
    // this round.
    clock.now = Date.parse(startsAt) + 12 * HOUR;
    const { badges } = await profile(omar);
    progress.push(badges.find(({ id }) => id === 'ramadan-nights')!.progress);
  }
  // The first and the fifth evening fall just outside the month and add nothing. The last one is
  // weeks later and counts through its ramadan template.
  expect(progress).toEqual([0, 1, 2, 3, 3, 4]);
});

test('an evening that took place still counts after its gathering or an account was deleted', async () => {
  const { host, account, gatherings, signUp, clock, profile } = await start();
  const [omar, salma] = [await signUp('omar'), await signUp('salma')];
  // Plans an evening one hour ahead, collects the replies and moves the clock to its start.
  // Callers then add the time at which something is deleted.
  const meet = async (...guests: WebAccountClient[]) => {
    const startsAt = iso(clock.now + HOUR);
    const { code } = await host.create({ ...plan, startsAt });
    for (const guest of guests) await gatherings(guest).rsvp(code, reply('Guest'));
    clock.now = Date.parse(startsAt);
    return code;
  };
  const evenings = async (player: WebAccountClient) => {
    const { hosted, attended } = (await profile(player)).counts;
    return [hosted, attended];
  };

  // Cancelled before the start, or with more than six hours left: neither evening counts.
  for (const late of [-1, 6 * HOUR - 1]) {
    const code = await meet(omar);
    // The values are one millisecond before the start and one millisecond short of six hours after
    // it, so each just misses the limit.
    clock.now += late;
    await host.cancel(code);
  }
  expect(await evenings(omar)).toEqual([0, 0]);
  // With six hours left, it counts: a host may delete a lunch on the same evening.
  const lunch = await meet(omar);
  clock.now += 6 * HOUR;
  await host.cancel(lunch);
  expect([await evenings(account), await evenings(omar)]).toEqual([
    [1, 1],
    [0, 1],
  ]);

  // The only guest deletes their account and, at the next evening, the host does.
  await meet(salma);
  clock.now += 6 * HOUR;
  await salma.deleteAccount('salma@example.com', 'a long password');
  // Only six hours have passed since the start, so this evening was credited by the deletion and
  // not because it was over.
  expect(await evenings(account)).toEqual([2, 2]);
  await meet(omar);
  clock.now += 6 * HOUR;
  await account.deleteAccount('lina@example.com', 'a long password');
  clock.now += DAY;
  expect(await evenings(omar)).toEqual([0, 2]);
});

test.each(['stays', 'is deleted'])(
  'a guest who signs up only after the evening earns its XP, and so does the host, if the gathering %s',
  async (fate) => {
    const { host, account, gatherings, signUp, clock, profile } = await start();
    const { code } = await host.create(plan);
    const phone = gatherings();
    await phone.rsvp(code, reply('Omar'));
    clock.now += DAY;
    // The guest has no account yet, so the host gets 60 XP without the 20 for a new guest. This
    // read also credits the evening before Omar signs up, so the later claim has to add to an
    // evening already entered.
    expect((await profile(account)).totalXp).toBe(60);

    const omar = await signUp('omar');
    // The phone keeps the identity under which it replied and now also sends Omar's session, which
    // lets claimGuest link that reply to his account.
    phone.sessionHeaders = gatherings(omar).sessionHeaders;
    await phone.claimGuest(code);
    // No profile is read between the claim and the deletion, so the credit for Omar must survive
    // without the gathering.
    if (fate === 'is deleted') await host.cancel(code);
    // The second round shows that reading again adds neither XP nor progress.
    for (let time = 0; time < 2; time += 1) {
      const own = await profile(omar);
      expect(own).toMatchObject({ totalXp: 40, counts: { attended: 1 } });
      expect(earned(own)).toEqual(['first-attend']);
      const { totalXp, badges } = await profile(account);
      expect(totalXp).toBe(80);
      expect(badges.find(({ id }) => id === 'brought-friends')).toMatchObject({ progress: 1 });
    }
  },
);

test('new guests count for the host of their first evening, also if somebody links a reply to a later one', async () => {
  const { host, account, gatherings, signUp, clock, profile } = await start();
  const [omar, salma, karim] = [await signUp('omar'), await signUp('salma'), await signUp('karim')];
  const first = await host.create(plan);
  const second = await gatherings(salma).create({ ...plan, startsAt: '2030-05-02T18:00:00Z' });
  const phone = gatherings();
  for (const { code } of [first, second]) {
    await gatherings(karim).rsvp(code, reply('Karim'));
    await phone.rsvp(code, reply('Omar'));
  }
  clock.now = Date.parse('2030-05-02T12:00:00Z');
  expect((await profile(account)).totalXp).toBe(80);

  clock.now += DAY;
  phone.sessionHeaders = gatherings(omar).sessionHeaders;
  // The later evening is claimed first on purpose: the order of the claims must not decide which
  // host gets the 20 XP for a new guest.
  for (const { code } of [second, first]) await phone.claimGuest(code);
  const totals = [];
  for (const player of [omar, account, salma]) totals.push((await profile(player)).totalXp);
  // Omar gets 40 and then 42, as his streak of one week adds 5 percent. The first host gets 60 +
  // 20 + 20 for Karim and Omar. Salma gets only 60, because both had been at an earlier evening.
  expect(totals).toEqual([82, 100, 60]);
});

test('crediting evenings goes on if the account of a guest is deleted in the meantime', async () => {
  const { host, gatherings, signUp, clock, store } = await start();
  const omar = await signUp('omar');
  const codes: string[] = [];
  for (let evening = 0; evening < 2; evening += 1) {
    const { code } = await host.create({ ...plan, startsAt: iso(clock.now + HOUR) });
    await gatherings(omar).rsvp(code, reply('Omar'));
    codes.push(code);
  }
  clock.now += 8 * HOUR;
  // The second instance works on the same store, so the test can call creditBeforeDeletion itself.
  // Seven hours have passed since the start, enough for a deleted evening to count.
  const progression = new Progression(store, { has: () => true } as never, () => clock.now);
  // Not awaited yet, so that the account can disappear while the second evening is still to be
  // credited.
  const entered = progression.creditBeforeDeletion(codes);
  // After the first evening, the service handles other requests.
  await new Promise((resolve) => setImmediate(resolve));
  store.run("DELETE FROM account WHERE email = 'omar@example.com'");
  await expect(entered).resolves.toBeUndefined();
});

test('an evening from Sunday to Monday counts for the week in which it began', async () => {
  const { host, gatherings, signUp, clock, profile, play } = await start();
  const omar = await signUp('omar');
  // One week without an evening does not break the streak.
  for (const sunday of ['08', '15', '29']) {
    const startsAt = `2030-09-${sunday}T15:00:00Z`;
    const { code } = await host.create({ ...plan, startsAt });
    await gatherings(omar).rsvp(code, reply('Omar'));
  }
  clock.now = Date.parse('2030-09-29T12:00:00Z');
  expect(await profile(omar)).toMatchObject({ totalXp: 40 + 42, streak: { weeks: 2 } });
  clock.now = Date.parse('2030-09-30T01:00:00Z');
  // Two weeks of streak add 10 percent, so 20 becomes 22. The evening of the 29th is not over yet
  // and does not raise the streak.
  expect(await play(omar, 'xo')).toMatchObject({ amount: 22 });
  expect(await profile(omar)).toMatchObject({ totalXp: 40 + 42 + 22, streak: { weeks: 2 } });
  // At 03:00 on Monday, twelve hours after the start, the evening is over. It earns 40 plus 10
  // percent and extends the streak through the week of Sunday the 29th. The multiplier of 1.15 is
  // for later awards.
  clock.now += 2 * HOUR;
  expect(await profile(omar)).toMatchObject({
    totalXp: 40 + 42 + 22 + 44,
    streak: { weeks: 3, multiplier: 1.15 },
  });
});

test('a host earns nothing for an evening to which no guest came', async () => {
  const { host, account, gatherings, clock, profile } = await start();
  const { code } = await host.create(plan);
  await gatherings().rsvp(code, reply('Omar', 'no'));
  clock.now += DAY;
  expect(await profile(account)).toMatchObject({ totalXp: 0, counts: { hosted: 0 } });
});

test('a game on one phone counts once and for one account, also when the answer to its report is lost', async () => {
  const { account, signUp, play, profile, progression, clock } = await start();
  const queue = new MemoryStore();
  const answers: unknown[] = [];
  const reporter = new LocalXpReporter({
    load: () => queue.get('queue'),
    save: (text) => queue.set('queue', text),
    signedIn: async () => true,
    post: async (entry) => {
      answers.push(await progression(account).request(`${PATH}/local-game`, entry));
      // Thrown after the service has answered, so the game is credited although the phone believes
      // that its report failed.
      if (answers.length === 1) throw new Error('offline');
      return answers.at(-1);
    },
    now: () => clock.now,
    uuid: randomUUID,
  });
  const gameId = randomUUID();
  expect(await reporter.report('tawla', NOW - HOUR, gameId)).toBeNull();
  clock.now += HOUR;
  // Sends the queued report again with the same gameId. The service returns the first award
  // instead of adding another, and the queue becomes empty.
  await reporter.flush();
  expect(queue.entries.get('queue')).toBe('[]');
  const award = { recorded: true, amount: 20, capped: false };
  expect(answers).toEqual([award, award]);
  expect(await profile(account)).toMatchObject({ totalXp: 20, counts: { games: 1 } });

  // Another user of the phone opens the finished match.
  const omar = await signUp('omar');
  // The game already has a player and Omar is not that player, so creditLocalGame refuses him
  // before anything is credited.
  await expect(play(omar, 'tawla', { gameId })).rejects.toThrow('invalid');
  expect(await play(account, 'tawla', { gameId })).toEqual(award);
  expect((await profile(omar)).totalXp).toBe(0);
});

test('games that a phone reports are refused if they are too short, too old or too many', async () => {
  const { account, play, profile } = await start();
  for (const game of LOCAL_XP_GAMES) {
    // Starting one millisecond later makes the game 0.001 seconds too short, which checks the
    // exact limit for each game.
    const startedAt = iso(NOW + 1 - 1000 * LOCAL_XP_GAME_MIN_SECONDS[game]);
    await expect(play(account, game, { startedAt })).rejects.toThrow('invalid');
  }
  const played = (at: number) => ({ startedAt: iso(at - HOUR), occurredAt: iso(at) });
  await expect(play(account, 'xo', played(NOW - 9 * DAY))).rejects.toThrow('invalid');
  // A phone cannot report a win; creditLocalGame gives the same XP for each game it accepts.
  await expect(play(account, 'xo', { won: true })).rejects.toThrow('invalid');
  expect(await play(account, 'xo', played(NOW - 7 * DAY))).toMatchObject({ amount: 20 });
  // A phone's clock may be ahead. The end is cut to the present with Math.min, so the game is
  // credited as played now.
  expect(await play(account, 'xo', played(NOW + DAY))).toMatchObject({ amount: 20 });
  expect((await profile(account)).totalXp).toBe(40);

  // Refusals are turned into their messages, because otherwise the first one would reject
  // Promise.all and hide the rest.
  const many = Array.from({ length: 160 }, () =>
    play(account, 'xo').catch(({ message }) => message),
  );
  expect(await Promise.all(many)).toContain('rate_limited');
});

test('the XP for games is limited each day, but every game counts towards the badges', async () => {
  const { account, play, profile, board, clock } = await start();
  const awards = [];
  for (const game of LOCAL_XP_GAMES) awards.push(await play(account, game));
  // Fifteen games at 20 XP reach the 300 XP of a day, so the last two of the 17 earn 0. They are
  // still recorded, which tried-all needs.
  expect(awards.slice(13)).toMatchObject([
    { amount: 20, capped: false },
    { amount: 20, capped: false },
    { amount: 0, capped: true },
    { amount: 0, capped: true },
  ]);
  const after = await profile(account);
  expect(earned(after)).toEqual(['tried-all']);
  expect(after.badges.find(({ id }) => id === 'notebook')).toMatchObject({ progress: 1 });
  // This badge counts rounds, of which each game has five.
  expect(after.badges.find(({ id }) => id === 'wise')).toMatchObject({ progress: 5, target: 30 });
  // Level 1 takes 100 XP and level 2 takes 125, which leaves 75 of 300 for level 3. That level
  // takes 150.
  expect(after).toMatchObject({ totalXp: 300, level: 3, levelXp: 75, nextLevelXp: 150 });

  clock.now += 7 * DAY;
  expect(await play(account, 'xo')).toMatchObject({ amount: 20, capped: false });
  // The board shows the 20 XP of this week, but the level comes from the total of 320.
  expect((await board(account)).entries).toMatchObject([{ xp: 20, level: 3 }]);
});

test('an online game earns XP only for accounts that have checked in, each with its own phone', async () => {
  const store = new Store(':memory:');
  const accounts = new Accounts(store);
  const [lina, omar] = [
    (await accounts.signUp('lina@example.com', 'a long password')).id,
    (await accounts.signUp('omar@example.com', 'a long password')).id,
  ];
  const seats = new Map([
    ['l', lina],
    ['o', omar],
  ]);
  // Stands in for the tables: it tells which account holds a token, and null for a token that
  // nobody has.
  const checkIns = new CheckIns(store, { accountAt: (_, token) => seats.get(token) ?? null });
  const progression = new Progression(store, checkIns, () => NOW);
  const roomCode = '0123456789AB';
  const deviceId = randomUUID();
  const won = { roomCode, match: 1, game: 'trix', won: true, partner: omar };

  expect(() => checkIns.add(lina, { roomCode, token: 'o', deviceId })).toThrow('not_allowed');
  expect(() => checkIns.add(lina, { roomCode, token: 'x', deviceId })).toThrow('not_allowed');
  expect(progression.creditTableGame(lina, won)).toBeNull();
  // Checking in again with the same phone must be harmless.
  for (let time = 0; time < 2; time += 1) checkIns.add(lina, { roomCode, token: 'l', deviceId });
  // Omar's token is right, but his check-in names the phone that Lina used, so it is refused and
  // his game below earns nothing.
  expect(() => checkIns.add(omar, { roomCode, token: 'o', deviceId })).toThrow('not_allowed');
  expect(progression.creditTableGame(omar, { ...won, won: false })).toBeNull();

  for (let time = 0; time < 2; time += 1) {
    // A win is worth 20 + 10 XP. The room code and match number identify the game, so the second
    // call returns the same award without adding to the total.
    expect(progression.creditTableGame(lina, won)).toEqual({ amount: 30, capped: false });
  }
  progression.creditTableGame(lina, { ...won, match: 2, won: false });
  // The lost second match adds 20, which makes 50 in total, below the 100 that level 2 needs.
  expect(progression.level(lina)).toBe(1);

  const [startedAt, occurredAt] = [iso(NOW - HOUR), iso(NOW)];
  for (const game of LOCAL_XP_GAMES.slice(1)) {
    progression.creditLocalGame(lina, { gameId: randomUUID(), game, startedAt, occurredAt });
  }
  // With trix these are 17 different games.
  expect(earned(await progression.profile(lina))).toEqual(['tried-all']);
});
