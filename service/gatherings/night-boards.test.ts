/*
 * Checks how results from score sheets become the board of an evening. A guest or the host posts a
 * sheet, the host approves it, and the board then derives rows, standings and the star from the
 * approved sheets. Many cases deal with names, because points are added up by name while guests
 * rename themselves, share names or reply for two. The rest cover who may send, read or approve,
 * and how the end of a game is corrected when a phone's clock is wrong.
 */
import { nightView, type NightResult } from '@/contracts/night';
import { peopleAmong } from '@/gatherings/rules/people-among';

import { HOUR, NOW, plan, reply, startEvening } from './test-evening';

/** By how much the phones' clocks are ahead of the service's. */
let ahead = 0;
// The mock reads the variable at each call, so a test can shift the phones' clocks midway. The
// service's time is the separate clock.now. The reset keeps one test's shift out of the next.
beforeEach(() => {
  ahead = 0;
  jest.spyOn(Date, 'now').mockImplementation(() => NOW + ahead);
});

/**
 * All players share one id, because the service finds the guest behind a player by name and face.
 * The face 3 is also the one in Omar's reply, without which his results would not be linked to
 * him.
 */
const player = (name: string, score: number, place: number) => ({
  id: '00000000-0000-4000-8000-000000000001',
  name,
  avatarId: 3,
  score,
  place,
});

/**
 * The id must be a single digit, since it also becomes part of the hour: '0' ends at 10:00 and '2'
 * at 12:00. Sheets with higher ids are therefore newer, on which the expected orders rely.
 */
const sheet = (
  id: string,
  players: NightResult['players'],
  game: NightResult['game'] = 'trix',
) => ({
  id: id.repeat(12),
  game,
  finishedAt: `2030-05-01T1${id}:00:00.000Z`,
  players,
});

test('results from score sheets count only after the host has approved them', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  const board = async (who = host) => nightView.parse(await who.night(code));

  const first = sheet('0', [player('Omar', 40, 1), player('Lina', -20, 2)]);
  const second = sheet('1', [player('Omar', 10, 1), player('Lina', 10, 1)], 'tarneeb');
  const third = sheet('2', [player('Lina', 5, 2), player('omar ', 90, 1)]);
  // The first sheet is sent twice but must wait only once, because a result is stored under its
  // id.
  for (const result of [first, first, second, third]) await omar.postNightResult(code, result);
  expect((await board()).pending.map(({ id }) => id)).toEqual([third.id, second.id, first.id]);
  // Omar takes part, so he may read the board, but the waiting results are for the host alone.
  // Without approved rows there are no standings and so no star.
  expect(await board(omar)).toMatchObject({ rows: [], pending: [], memory: { star: null } });

  // Approving a sheet twice is harmless: the second time sets the same flag again.
  for (const { id } of [first, first, second, third]) await host.approveNightResult(code, id);
  // This is twelve hours after the planned start, when the evening counts as over.
  clock.now = Date.parse('2030-05-02T06:00:00Z');
  // Omar wins the two trix sheets, 40 to -20 and 90 to 5. In tarneeb both are first with 10
  // points, which gives nobody a win, so he has 2 wins in 3 games. The spelling 'omar ' adds to
  // the same line, since names are compared by their key.
  expect(await board(omar)).toEqual({
    rows: [
      expect.objectContaining({ game: 'trix', scores: [5, 90], winners: [1] }),
      expect.objectContaining({ game: 'tarneeb', scores: [10, 10], winners: [] }),
      expect.objectContaining({ kind: 'scorebook', at: first.finishedAt, winners: [0] }),
    ],
    standings: [
      { name: 'Omar', wins: 2, games: 3 },
      { name: 'Lina', wins: 0, games: 3 },
    ],
    pending: [],
    ended: true,
    memory: {
      name: plan.name,
      startsAt: plan.startsAt,
      timezone: 'Europe/Amsterdam',
      faces: [
        { name: 'Lina', avatarId: 7 },
        { name: 'Omar', avatarId: 3 },
      ],
      star: { name: 'Omar', avatarId: 3, wins: 2 },
      topGame: 'trix',
      games: 3,
    },
  });

  // A corrected result counts only after the host has approved it again.
  const corrected = { ...first, players: [player('Omar', 0, 2), player('Lina', 60, 1)] };
  // The unchanged sheet keeps its approval, because the service recognises the repeat and writes
  // nothing. The corrected one loses it, which leaves two rows and one waiting result.
  await omar.postNightResult(code, second);
  await omar.postNightResult(code, corrected);
  expect(await board()).toMatchObject({
    rows: [{}, {}],
    pending: [{ scores: [0, 60] }],
    // Trix and tarneeb have been played once each.
    memory: { topGame: null },
  });
});

test('two players who are level share the star of the night, but not more', async () => {
  const { host } = await startEvening();
  const { code } = await host.create(plan);
  // Everyone has the same score, so only the place decides who wins. All four play each time,
  // which keeps their numbers of games equal and leaves the wins to decide the star.
  const addWin = async (id: string, ...winners: string[]) => {
    const names = ['Lina', 'Omar', 'Salma', 'Karim'];
    const players = names.map((name) => player(name, 41, winners.includes(name) ? 1 : 3));
    await host.postNightResult(code, sheet(id, players, 'tarneeb'));
    await host.approveNightResult(code, id.repeat(12));
    return nightView.parse(await host.night(code)).memory.star;
  };
  expect(await addWin('0', 'Omar', 'Karim')).toEqual({
    // Older apps show only this name and this face.
    name: 'Omar & Karim',
    avatarId: 3,
    wins: 1,
    faces: [
      { name: 'Omar', avatarId: 3 },
      { name: 'Karim', avatarId: 3 },
    ],
  });
  // Now all four have one win in two games. More than two are level, so there is no star.
  expect(await addWin('1', 'Lina', 'Salma')).toBeNull();
  // Salma's second win puts her ahead of the other three, who have one each.
  expect(await addWin('2', 'Salma')).toEqual({ name: 'Salma', avatarId: 3, wins: 2 });
});

test('wins stay with a guest who adds a family name, also those of a sheet with the former name', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  // Two who are not there.
  for (const name of ['Omar', 'Salma']) await gatherings().rsvp(code, reply(name, 'no'));
  // Rana has no reply. She gets a line all the same, because standings also count players who are
  // not guests.
  const play = async (id: string, winner: string) => {
    await host.postNightResult(code, sheet(id, [player(winner, 9, 1), player('Rana', 0, 2)]));
    await host.approveNightResult(code, id.repeat(12));
  };
  const wins = async () => {
    const { standings } = nightView.parse(await host.night(code));
    return standings.map((one) => `${one.name} ${one.wins}`);
  };
  await play('0', 'Omar');
  await omar.rsvp(code, reply('Omar Haddad'));
  // The sheet has the former name, but the first one has noted which guest it meant. The board
  // shows that guest's present name, so all three wins land on one line.
  await play('1', 'Omar');
  await play('2', 'Omar Haddad');
  expect(await wins()).toEqual(['Omar Haddad 3', 'Rana 0']);
  // The Salma who replied is not coming, so this name is linked to no guest and gets a line of its
  // own.
  await play('3', 'Salma');
  expect(await wins()).toEqual(['Omar Haddad 3', 'Salma 1', 'Rana 0']);
  await omar.rsvp(code, reply('Omar and Huda Haddad with the kids'));
  // An older app has cut the name within a word.
  await play('4', 'Omar and Huda Haddad wit');
  expect(await wins()).toEqual(['Omar and Huda Haddad 4', 'Salma 1', 'Rana 0']);
});

test('who has replied with company has one line of their own, whichever phone kept the score', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  const karim = gatherings();
  // One reply stands for two people here, Karim and Huda, who must still be counted apart.
  await karim.rsvp(code, reply('كريم وهدى'));
  await gatherings().rsvp(code, { ...reply('سامر'), avatarId: 5 });
  const play = async (id: string, phone: typeof karim, order: string[]) => {
    // The names and faces come from the guest list as this phone receives it, as they would in a
    // real score book.
    const people = peopleAmong((await phone.get(code)).event!.guests);
    const players = order.map((name, place) => {
      const { avatarId } = people.find((one) => one.name === name)!;
      return { ...player(name, 9 - place, place + 1), avatarId };
    });
    await phone.postNightResult(code, sheet(id, players));
    await host.approveNightResult(code, id.repeat(12));
  };
  // Karim wins the first two sheets and plays in all three, Huda wins the last of her two, and
  // Samer wins none of his two.
  await play('0', karim, ['كريم', 'سامر']);
  await play('1', host, ['كريم', 'هدى']);
  await play('2', host, ['هدى', 'سامر', 'كريم']);
  const { standings } = nightView.parse(await host.night(code));
  expect(standings.map(({ name, wins, games }) => [name, wins, games])).toEqual([
    ['كريم', 2, 3],
    ['هدى', 1, 2],
    ['سامر', 0, 2],
  ]);
});

test('a mother who comes with “the kids” has one line, also if a score book still has her name alone', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  await gatherings().rsvp(code, reply('منى والأولاد'));
  // The index serves as the id, so the sheet with her name alone is '0' and the one with the full
  // reply is '1'. A reply that names just one adult can also be found by that adult's name, which
  // brings both wins together.
  for (const [id, name] of ['منى', 'منى والأولاد'].entries()) {
    await host.postNightResult(code, sheet(`${id}`, [player(name, 9, 1), player('Rana', 0, 2)]));
    await host.approveNightResult(code, `${id}`.repeat(12));
  }
  const { standings } = nightView.parse(await host.night(code));
  expect(standings[0]).toMatchObject({ name: 'منى والأولاد', wins: 2 });
});

test('one more result is added without comparing its players with all those of the evening', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  await gatherings().rsvp(code, reply('Omar'));
  const played = Array.from({ length: 8 }, () => player('Omar', 9, 1));
  // The ids are padded to twelve digits instead of repeating one digit, because forty-one
  // different ones are needed.
  const add = (id: number, players: NightResult['players']) =>
    host.postNightResult(code, { ...sheet('1', players), id: `${id}`.padStart(12, '0') });
  for (let id = 0; id < 40; id += 1) await add(id, played);
  // The spy starts after the forty sheets are stored, so it counts the work for the last one
  // alone.
  const normalize = jest.spyOn(String.prototype, 'normalize');
  await add(
    40,
    played.map((one, place) => ({ ...one, name: `Rana ${place}` })),
  );
  // The stored sheets hold 40 × 8 = 320 players. Building one key for each stays well below the
  // limit of 640, whereas comparing each of the 8 new players with all of them would take 2560
  // comparisons.
  expect(normalize.mock.calls.length).toBeLessThan(2 * 40 * played.length);
  normalize.mockRestore();
});

test('a corrected result stays with its players, although a namesake now has their former name', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  const guests = [gatherings(), gatherings(), gatherings()];
  // Equal names are numbered in the order of the replies, so these are Omar, Omar 2 and Omar 3,
  // all with the same face.
  for (const guest of guests) await guest.rsvp(code, reply('Omar'));
  const play = async (points: number) => {
    const result = sheet('1', [player('Omar 2', points, 1), player('Rana', 0, 2)]);
    await host.postNightResult(code, result);
    await host.approveNightResult(code, result.id);
  };
  await play(9);
  // With this new name, the third guest moves up to Omar 2. The correction below still says Omar
  // 2, but means the guest whom the sheet noted the first time.
  await guests[1]!.rsvp(code, reply('Omar Haddad'));
  await play(8);
  const { rows } = nightView.parse(await host.night(code));
  expect(rows.map(({ players }) => players[0]!.name)).toEqual(['Omar Haddad']);
});

// Last week, the one with the face 4 had replied first.
test.each([
  ['both have replied, but in another order', [8, 4], ['محمد 1', 'محمد 2 0']],
  ['only the second one has replied', [8], ['محمد 2 1', 'محمد 0']],
])('two namesakes play again under the names of last week: %s', async (_, faces, lines) => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  // The numbers follow the order of replies, so the guest with the face 8 is now the one without a
  // number. 'محمد 2' with this face is not found, and the search without the number finds him.
  for (const avatarId of faces) await gatherings().rsvp(code, { ...reply('محمد'), avatarId });
  const [loser, winner] = [player('محمد', 0, 2), player('محمد 2', 9, 1)];
  const players = [
    { ...loser, avatarId: 4 },
    { ...winner, avatarId: 8 },
  ];
  await host.postNightResult(code, sheet('0', players));
  await host.approveNightResult(code, '0'.repeat(12));
  // If only the face 8 has replied, his present name would equal that of the player with the face
  // 4, who has no reply. Both then keep the names on the sheet, or their points would be added up
  // together.
  const { standings } = nightView.parse(await host.night(code));
  expect(standings.map(({ name, wins }) => `${name} ${wins}`)).toEqual(lines);
});

test('only those who are coming see the board, and guests cannot change the results of others', async () => {
  const { host, gatherings } = await startEvening();
  const { code } = await host.create(plan);
  const [omar, salma] = [gatherings(), gatherings()];
  await omar.rsvp(code, reply('Omar'));
  await salma.rsvp(code, reply('Salma', 'maybe'));
  const result = sheet('1', [player('Omar', 10, 1), player('Lina', 0, 2)]);
  await omar.postNightResult(code, result);

  await expect(salma.night(code)).rejects.toMatchObject({ code: 'not_coming' });
  await expect(salma.postNightResult(code, result)).rejects.toMatchObject({ code: 'not_coming' });
  await salma.rsvp(code, reply('Salma'));
  // Even an unchanged copy is refused, because the check of who sent the sheet first comes before
  // the check for repeats.
  await expect(salma.postNightResult(code, result)).rejects.toMatchObject({ code: 'forbidden' });
  await expect(omar.approveNightResult(code, result.id)).rejects.toMatchObject({
    code: 'forbidden',
  });
  await expect(host.approveNightResult(code, '9'.repeat(12))).rejects.toMatchObject({
    code: 'not_found',
  });
});

test('the results of a guest who signs up during the game still count, also before they link their reply', async () => {
  const { host, gatherings, phone } = await startEvening();
  const { code } = await host.create(plan);
  const account = phone();
  const [omar, salma] = [gatherings(account), gatherings(account)];
  await omar.rsvp(code, reply('Omar'));
  await salma.rsvp(code, reply('Salma', 'maybe'));
  const result = (id: string, score: number) =>
    sheet(id, [player('Omar', score, 1), player('Lina', 0, 2)]);
  const waiting = async () => {
    const { pending } = nightView.parse(await host.night(code));
    return pending.map(({ id, scores }) => [id![0], scores[0]]);
  };
  await omar.postNightResult(code, result('0', 10));

  // Signing up does not link the earlier reply. Until claimGuest does, the service accepts it as a
  // sender, so the correction and the new sheet below both arrive.
  await account.signUp('omar@example.com', 'a long password');
  await omar.postNightResult(code, result('0', 20));
  await omar.postNightResult(code, result('1', 30));
  expect(await waiting()).toEqual([
    ['1', 30],
    ['0', 20],
  ]);
  // Reading the board is stricter than sending a result: it needs a reply that is already linked.
  await expect(omar.night(code)).rejects.toMatchObject({ code: 'not_coming' });
  await expect(salma.postNightResult(code, result('2', 0))).rejects.toMatchObject({
    code: 'not_coming',
  });

  await omar.claimGuest(code);
  await omar.postNightResult(code, result('1', 40));
  expect((await waiting())[0]).toEqual(['1', 40]);

  // The reply belongs to that account now, so another one on this phone cannot use it.
  await account.signOut();
  await account.signUp('rana@example.com', 'a long password');
  await expect(omar.postNightResult(code, result('1', 50))).rejects.toMatchObject({
    code: 'not_coming',
  });
});

test('a phone can correct its result although its user has meanwhile come with an account that has replied', async () => {
  const { host, gatherings, signUp, phone } = await startEvening();
  const { code } = await host.create(plan);
  const elsewhere = gatherings(await signUp('omar'));
  const account = phone();
  const omar = gatherings(account);
  const result = sheet('0', [player('Omar', 10, 1), player('Lina', 0, 2)]);
  await omar.rsvp(code, reply('Omar K.'));
  await omar.postNightResult(code, result);
  // From now on two guests belong to this visitor: the account's own reply from elsewhere, and the
  // phone's earlier one, under which the sheet was sent.
  await account.login('omar@example.com', 'a long password');
  // With 'maybe' only the phone's reply can send. With 'coming' the account's reply comes first,
  // but the sheet still counts as the visitor's own, because both replies are compared with its
  // sender.
  for (const status of ['maybe', 'coming'] as const) {
    await elsewhere.rsvp(code, reply('Omar', status));
    await omar.postNightResult(code, result);
  }
  await expect(elsewhere.postNightResult(code, result)).rejects.toMatchObject({
    code: 'forbidden',
  });
});

test('a result has the right time although the phone’s clock is wrong, and keeps it when it is sent again', async () => {
  const { host, gatherings, clock } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  const players = [player('Omar', 10, 1), player('Lina', 0, 2)];
  const times = async () => {
    const { rows, pending } = nightView.parse(await host.night(code));
    return [...rows, ...pending].map(({ at }) => (Date.parse(at) - NOW) / HOUR);
  };

  // Each game has ended three hours ago, but the phone had no connection until now.
  for (const [id, wrong] of [0, 1, -2, 24 * 365].entries()) {
    // With a clock one hour ahead, the phone reports an end two hours before NOW. The service
    // subtracts that hour again and gets three hours, as for each of the other shifts.
    ahead = wrong * HOUR;
    const finishedAt = new Date(NOW - 3 * HOUR + ahead).toISOString();
    const result = { ...sheet(String(id), players), finishedAt };
    await omar.postNightResult(code, result);
    await host.approveNightResult(code, result.id);
    // The service's clock moves on but the phone's does not, so computing the end anew would shift
    // it by an hour. A repeat is recognised before that, and keeps its time and its approval.
    clock.now += HOUR;
    await omar.postNightResult(code, result);
    clock.now = NOW;
  }
  expect(nightView.parse(await host.night(code)).pending).toEqual([]);
  expect(await times()).toEqual([-3, -3, -3, -3]);
});

test('a result of an older app, which does not tell its clock, is never later than now', async () => {
  const { host, gatherings, ask } = await startEvening();
  const { code } = await host.create(plan);
  const omar = gatherings();
  await omar.rsvp(code, reply('Omar'));
  // The request is built by hand, because it must leave out the phone's time. The device id still
  // ties it to Omar's reply.
  const headers = { 'content-type': 'application/json', 'x-device-id': await omar.device() };
  const players = [player('Omar', 10, 1), player('Lina', 0, 2)];
  for (const [id, hours] of [-1, 1].entries()) {
    const finishedAt = new Date(NOW + hours * HOUR).toISOString();
    const body = JSON.stringify({ ...sheet(String(id), players), finishedAt });
    const { status } = await ask(`/api/nuvra/${code}/night/scorebook`, {
      method: 'POST',
      headers,
      body,
    });
    expect(status).toBe(200);
  }
  const { pending } = nightView.parse(await host.night(code));
  // An end one hour ahead is cut to now, while one an hour ago stays as it is.
  expect(pending.map(({ at }) => (Date.parse(at) - NOW) / HOUR)).toEqual([0, -1]);
});
