/*
 * Sends the same requests to a real service as four kinds of visitor and compares each status with
 * a table. A shared setup creates two accounts, a challenge and an online table, which the first
 * account hosts and the second joins. Further tests check that the table lists every served
 * endpoint outside gatherings, and that a dump of the database holds none of the secrets in plain
 * form. An endpoint added to the service therefore needs a line in the table.
 */
import { randomUUID } from 'node:crypto';

import { Store } from './database';
import { plan, reply } from './gatherings/test-evening';
import { startService } from './test-service';

/**
 * The old session holds an access token from before the host signed out, and the host has since
 * signed in again.
 */
type Role = 'stranger' | 'old session' | 'guest' | 'host';
type Answers = Record<Role, number>;

/**
 * An old session takes the stranger's status, so no line of the table can grant it more.
 */
const answers = (stranger: number, guest: number, host: number): Answers => ({
  stranger,
  'old session': stranger,
  guest,
  host,
});
const all = (status: number) => answers(status, status, status);
/**
 * The usual patterns. ACCOUNTS turns away whoever has no valid session with 401; SEATS turns away
 * whoever has no player token of the table with 403; SEATS_OF_HOST refuses the guest as well.
 */
const EVERYBODY = all(200);
const ACCOUNTS = answers(401, 200, 200);
const SEATS = answers(403, 200, 200);
const SEATS_OF_HOST = answers(403, 403, 200);

const PASSWORD = 'a long password';
const CODE = '0123456789AB';
const at = '2026-12-01T20:00:00.000Z';
const player = { id: randomUUID(), name: 'Lina', avatarId: 3 };
const result = {
  id: CODE,
  game: 'trix',
  finishedAt: at,
  selfId: player.id,
  players: [{ ...player, score: 40 }],
};
/**
 * The token is two UUIDs of 36 characters, 72 in all, the length that the made-up tokens in this
 * test also have.
 */
const person = (name: string) => ({
  playerId: randomUUID(),
  token: randomUUID() + randomUUID(),
  name,
  avatarId: 3,
});
/**
 * The address belongs to the host's account but the password is wrong, so signing up meets a taken
 * address (409) and signing in or deleting fails (401) for every role.
 */
const guess = { email: 'lina@example.com', password: 'a guess at it' };
const forged = { idToken: 'e30.e30.e30' };
const idea = { title: 'Cups', rules: 'Find the sugar lump under a cup.', audiences: ['kids'] };
const game = { gameId: randomUUID(), game: 'xo', startedAt: at, occurredAt: at };
const checkIn = { roomCode: CODE, token: 'x'.repeat(72), deviceId: randomUUID() };

const step = (type: string) => ({ requestId: randomUUID(), type, round: 0 });
const newTable = (name: string) => ({ requestId: randomUUID(), game: name, locale: 'en' });

/**
 * All endpoints except those of gatherings, which have a test of their own. DUEL stands for the
 * code of a challenge, TABLE for that of an online table.
 */
const endpoints: [method: string, path: string, expected: Answers, body?: object][] = [
  ['POST', '/api/account/signup', all(409), guess],
  ['POST', '/api/account/login', all(401), guess],
  ['POST', '/api/account/google', all(401), forged],
  ['POST', '/api/account/delete', all(401), guess],
  ['POST', '/api/account/delete/google', all(401), forged],
  ['GET', '/api/account/session', ACCOUNTS],
  ['PUT', '/api/account/profile', ACCOUNTS, { name: 'Eve', avatarId: 1 }],
  ['GET', '/api/account/google', ACCOUNTS],
  ['POST', '/api/account/google/link', all(401), forged],
  ['POST', '/api/account/google/unlink', ACCOUNTS],
  ['GET', '/api/account/history', ACCOUNTS],
  ['PUT', '/api/account/history', ACCOUNTS, { ...result, game: 'xo' }],
  ['DELETE', '/api/account/history', ACCOUNTS],
  ['GET', '/api/account/progression', ACCOUNTS],
  ['PATCH', '/api/account/progression', ACCOUNTS, { weeklyBoardOptOut: true }],
  ['GET', '/api/account/progression/weekly', ACCOUNTS],
  ['POST', '/api/account/progression/local-game', answers(401, 400, 400), game],
  ['POST', '/api/account/progression/check-in', answers(401, 404, 404), checkIn],
  [
    'POST',
    '/api/challenges',
    EVERYBODY,
    { ...person('Eve'), requestId: randomUUID(), locale: 'en' },
  ],
  ['POST', '/api/challenges/DUEL', all(409), person('Eve')],
  ['GET', '/api/challenges/DUEL', ACCOUNTS],
  [
    'PATCH',
    '/api/challenges/DUEL',
    answers(401, 403, 200),
    { requestId: randomUUID(), type: 'close' },
  ],
  ['POST', '/api/play/rooms', EVERYBODY, { ...person('Eve'), ...newTable('who') }],
  ['POST', '/api/play/rooms/TABLE', all(409), person('Eve')],
  ['GET', '/api/play/rooms/TABLE', SEATS],
  ['GET', '/api/play/rooms/TABLE/realtime', SEATS],
  ['GET', '/api/play/rooms/TABLE/admission', SEATS],
  ['GET', '/api/inner', all(503)],
  ['POST', '/api/inner/admissions', all(503), { grant: 'a guess' }],
  ['POST', '/api/inner/seats', all(503), { ...person('Eve'), ...newTable('who') }],
  ['POST', '/api/inner/tables/TABLE', all(503), { since: 0, seen: {} }],
  ['GET', '/api/inner/tables/TABLE/news', all(503)],
  ['POST', '/api/play/rooms/TABLE/bot-report', answers(403, 404, 404), { seat: 2 }],
  ['GET', '/api/play/rooms/TABLE/account', ACCOUNTS],
  [
    'POST',
    '/api/play/rooms/TABLE/account',
    answers(401, 403, 403),
    { action: 'claim', token: 'x'.repeat(72) },
  ],
  ['PATCH', '/api/play/rooms/TABLE', SEATS_OF_HOST, step('close')],
  ['POST', '/api/suggestions', EVERYBODY, { ...idea, requestId: randomUUID(), locale: 'en' }],
  ['POST', '/api/places/search', all(503), { query: 'Delft' }],
  ['POST', '/api/account/logout', EVERYBODY],
];

/**
 * Builds a new service with an in-memory database on each call, so roles do not see each other's
 * changes. The host keeps one result, opens a challenge and a table, and the guest joins both.
 * Only then does the host fill the table with bots, which takes the host's token.
 */
async function start() {
  const store = new Store(':memory:');
  const service = await startService({ store, roomsSecret: 'shared by two services' });
  const { phone, ask } = service;
  const [lina, omar] = [phone(), phone()];
  await lina.signUp('lina@example.com', PASSWORD);
  await omar.signUp('omar@example.com', PASSWORD);
  await lina.keepResult(result as never);

  const [host, guest] = [person('Lina'), person('Omar')];
  const send = async (method: string, path: string, body: object, token = '') => {
    const headers = { 'x-player-token': token };
    return (await ask(`/api${path}`, { method, headers, body: JSON.stringify(body) })).json();
  };
  const duel = { ...host, requestId: randomUUID(), locale: 'en' };
  const { code } = await send('POST', '/challenges', duel);
  await send('POST', `/challenges/${code}`, guest);
  const { code: table } = await send('POST', '/play/rooms', { ...host, ...newTable('trix') });
  await send('POST', `/play/rooms/${table}`, guest);
  await send('PATCH', `/play/rooms/${table}`, step('bot-fill'), host.token);
  return { ...service, store, lina, omar, host, guest, code, table };
}

test.each(['stranger', 'old session', 'guest', 'host'] as const)(
  'this visitor can read and change only what they may: %s',
  async (role) => {
    // The service logs once that it cannot lend tables to the rooms service, and once that the
    // address search gets no answer.
    jest
      .spyOn(console, 'error')
      .mockImplementationOnce(() => undefined)
      .mockImplementationOnce(() => undefined);
    const { ask, progression, phone, lina, omar, host, guest, code, table } = await start();
    // The token must be read before signing out. The new sign-in then gives the host a current
    // session, while this one stays behind as the old session.
    const old = await lina.accessToken();
    await lina.signOut();
    await lina.login('lina@example.com', PASSWORD);
    // The stranger's proofs have a plausible length but match nothing. The old session also sends
    // the host's player id in place of the token, since knowing an id must not open a seat.
    const proofs: Record<Role, { authorization?: string; 'x-player-token': string }> = {
      stranger: { authorization: `Bearer ${'s'.repeat(43)}`, 'x-player-token': 's'.repeat(72) },
      'old session': { authorization: `Bearer ${old}`, 'x-player-token': host.playerId },
      guest: {
        authorization: `Bearer ${await omar.accessToken()}`,
        'x-player-token': guest.token,
      },
      host: { authorization: `Bearer ${await lina.accessToken()}`, 'x-player-token': host.token },
    };

    // Everything of the host that the requests could reach: account, Google link, kept results,
    // progression and the challenge as the host sees it.
    const belongings = async () => [
      await lina.currentAccount(),
      await lina.googleLink(),
      await lina.keptResults(),
      await progression(lina).request('/api/account/progression'),
      await (
        await ask(`/api/challenges/${code}`, { headers: { 'x-player-token': host.token } })
      ).json(),
    ];
    // Taken before the first request, so that the comparison after the loop covers all of them
    // together.
    const untouched = await belongings();
    const given = [];
    let told = '';
    // The order of the table matters, because all requests of a role share one service. Reading
    // the online table comes before the host closes it, and signing out comes last, since it would
    // turn the later 200s of ACCOUNTS into 401s.
    for (const [method, path, , body] of endpoints) {
      const answer = await ask(path.replace('DUEL', code).replace('TABLE', table), {
        method,
        headers: proofs[role],
        body: body && JSON.stringify(body),
      });
      told += await answer.text();
      given.push([method, path, answer.status]);
      // A cache in front of the service must not give this answer to anybody else.
      expect([path, answer.headers.get('cache-control')]).toEqual([path, 'no-store']);
    }
    // Comparing the whole list at the end shows every wrong status in one failure instead of
    // stopping at the first.
    expect(given).toEqual(
      endpoints.map(([method, path, expected]) => [method, path, expected[role]]),
    );
    // The host is left out because these requests do change the host's own things, such as the
    // profile name. For the others, neither the host's belongings nor the host's address may be
    // touched or told.
    if (role !== 'host') {
      expect(await belongings()).toEqual(untouched);
      expect(told).not.toContain('lina@example.com');
    }
    // This holds for the host too: no answer repeats the secret token, not even to its owner.
    expect(told).not.toContain(host.token);
    // Signs in from a new phone with the first password, after all the attempts to delete the
    // account with a wrong one.
    await phone().login('lina@example.com', PASSWORD);
  },
);

test('the test above covers every endpoint, except those of gatherings', async () => {
  const { routes } = await startService();
  // Both placeholders become :code, the way the service names the parameter in its routes.
  const known = endpoints.map(
    ([method, path]) => `${method} ${path.replace(/DUEL|TABLE/, ':code')}`,
  );
  const served = routes
    .filter(({ path, method }) => path.startsWith('/api/') && method !== 'ALL')
    .map(({ method, path }) => `${method} ${path}`)
    .filter((route) => !/\/(nuvra|nuvras|attending)\b/.test(route));
  // Both lists are sorted, so only their content counts; a missing, extra or doubled endpoint
  // fails.
  expect(served.sort()).toEqual(known.sort());
});

test('the database contains no password, token or device id that would give access', async () => {
  const { store, gatherings, lina, omar, host, guest } = await start();
  // One hour ahead, 3,600,000 ms, so the gathering has not begun when the visitor replies.
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const invitations = gatherings(lina);
  const { code } = await invitations.create({ ...plan, startsAt });
  const visitor = gatherings();
  await visitor.rsvp(code, reply('Salma'));

  // The names come from the database itself, so a table added later is searched without a change
  // here.
  const tables = store.all<{ name: string }>("SELECT name FROM sqlite_master WHERE type = 'table'");
  const stored = JSON.stringify(tables.map(({ name }) => store.all(`SELECT * FROM "${name}"`)));
  // Shows that the dump really holds stored data; an empty one would pass all the checks below.
  expect(stored).toContain('Salma');
  const secrets = [
    PASSWORD,
    await lina.accessToken(),
    await omar.accessToken(),
    host.token,
    guest.token,
    (await invitations.gameContext(code)).hostToken,
    await visitor.device(),
  ];
  for (const secret of secrets) {
    // Makes sure there is a text to search for, in case a helper returned nothing.
    expect(secret).toEqual(expect.any(String));
    expect(stored).not.toContain(secret);
  }
});
