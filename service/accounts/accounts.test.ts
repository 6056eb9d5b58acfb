/*
 * Runs the account service as a whole through startService. Most tests act through phone()
 * clients, which keep a session as the app does, while raw requests through `ask` check exact
 * statuses, send old tokens or skip what the phone normalises. Tests that need an older state pass
 * in their own Store and change its rows with SQL between requests. Tests about time pass in their
 * own clock, and tests about Google use tokens made by the test service. Within a test the steps
 * build on each other, so their order matters.
 */
import { createRemoteJWKSet } from 'jose';

import type { GatheringEntry } from '@/account/gatherings/records';
import { smartGoogleSignIn } from '@/account/google/flows';
import { Store } from '@/service/database';
import { plan, reply } from '@/service/gatherings/test-evening';
import { Proxies } from '@/service/proxies';
import * as secrets from '@/service/secrets';
import { startService } from '@/service/test-service';

import { Accounts } from './accounts';
import { googleVerifier } from './google';

const PASSWORD = 'a long password';

/**
 * All results carry the same finishedAt, so the order of a history can only come from when the
 * service kept them.
 */
const result = (id: string) => ({
  id,
  game: 'trix',
  finishedAt: '2026-12-01T20:00:00.000Z',
  selfId: '00000000-0000-4000-8000-000000000001',
  players: [{ id: '00000000-0000-4000-8000-000000000001', name: 'Lina', avatarId: 3, score: 40 }],
});

test('an account works on several phones, and signing out on one leaves the others signed in', async () => {
  const { phone, ask } = await startService();
  const first = phone();
  // The spaces and capitals are there on purpose: the second phone signs in with the plain form
  // and must reach the same account.
  await first.signUp(' Lina@Example.com ', PASSWORD);
  await first.saveProfile({ name: 'Lina', avatarId: 7 });

  const second = phone();
  expect(await second.login('lina@example.com', PASSWORD)).toMatchObject({
    name: 'Lina',
    avatarId: 7,
  });
  // Read before signing out, so that the old token can still be sent by hand afterwards.
  const headers = { authorization: `Bearer ${await first.accessToken()}` };
  await first.signOut();
  expect(await first.currentAccount()).toBeNull();
  // Nobody can go on with the old session, either.
  expect((await ask('/api/account/session', { headers })).status).toBe(401);
  // A session is deleted by the hash of its own token and not by account, so the row of the second
  // phone is untouched.
  expect(await second.currentAccount()).toMatchObject({ email: 'lina@example.com' });
});

test('a phone stays signed in as long as it is used at least once a year', async () => {
  const clock = { now: Date.parse('2026-12-01T20:00:00Z') };
  const store = new Store(':memory:');
  // Reads the clock at each call, so moving `clock.now` moves the time for the running service
  // too.
  const now = () => clock.now;
  const { phone, ask } = await startService({ store, now });
  const [used, forgotten] = [phone(), phone()];
  await used.signUp('lina@example.com', PASSWORD);
  await forgotten.login('lina@example.com', PASSWORD);
  const old = await forgotten.accessToken();
  // A session lasts 400 days after its last noted use. Three visits 300 days apart reach day 900,
  // which works only because each visit moves that use forward. The forgotten session, last used
  // on day 0, survives the first round and is deleted in the second, on day 600.
  for (let visit = 0; visit < 3; visit += 1) {
    // The clock moves before the expired sessions are deleted, so the session has to survive on
    // the strength of the previous visit alone.
    clock.now += 300 * 24 * 3_600_000;
    // The service does this every hour.
    new Accounts(store, now).deleteExpired();
    expect(await used.currentAccount()).toMatchObject({ email: 'lina@example.com' });
  }
  const headers = { authorization: `Bearer ${old}` };
  expect((await ask('/api/account/session', { headers })).status).toBe(401);
});

test('a failed sign-up or sign-in tells the user the right reason', async () => {
  const { phone } = await startService();
  await phone().signUp('lina@example.com', PASSWORD);
  await expect(phone().signUp('lina@example.com', PASSWORD)).rejects.toMatchObject({
    kind: 'emailTaken',
  });
  // A wrong password and an unknown address give the same reason, so the answer does not tell
  // which addresses have an account.
  await expect(phone().login('lina@example.com', 'another password')).rejects.toMatchObject({
    kind: 'wrongCredentials',
  });
  await expect(phone().login('omar@example.com', PASSWORD)).rejects.toMatchObject({
    kind: 'wrongCredentials',
  });
});

/** Sends what was typed without normalising it first, as older apps do. */
const older =
  ({ ask }: Awaited<ReturnType<typeof startService>>) =>
  async (path: string, email: string, password: string) => {
    const body = JSON.stringify({ email, password });
    return (await ask(`/api/account/${path}`, { method: 'POST', body })).status;
  };

test('an e-mail address and a password work with the digits and invisible marks of any keyboard', async () => {
  const service = await startService();
  const post = older(service);
  const email = 'lina1994@example.com';
  const typed = 'سهرة ليلى ٢٠٢٤';
  // The address is typed with Arabic digits between two invisible direction marks, and must be
  // stored in the plain form held in `email`.
  expect(await post('signup', '\u200flina١٩٩٤@example.com\u200e', typed)).toBe(200);
  // The same password with Arabic, Western, Persian and Devanagari digits, the last one also
  // wrapped in invisible marks. They share one normal form, which is what sign-up hashed.
  for (const password of [
    typed,
    'سهرة ليلى 2024',
    'سهرة ليلى ۲۰۲۴',
    '\u202bسهرة ليلى २०२४\u202c',
  ]) {
    // Comparing the password together with the status makes a failure show which spelling was
    // refused.
    expect([password, await post('login', email, password)]).toEqual([password, 200]);
  }
  expect(await service.phone().login('Lina۱۹۹۴@example.com', typed)).toMatchObject({ email });
  // Another digit, a missing year and a leading space still make a different password. The second
  // is also shorter than the others and may be refused for that, so the test asks only for a
  // status other than 200.
  for (const password of ['سهرة ليلى 2025', 'سهرة ليلى', ' سهرة ليلى 2024']) {
    expect([password, await post('login', email, password)]).not.toEqual([password, 200]);
  }
  expect(await post('signup', 'lina١٩٩٤@example.com', typed)).toBe(409);
  // Deletion checks the password in the same way as signing in, so another spelling of the digits
  // works here as well.
  expect(await post('delete', 'lina١٩٩٤@example.com', 'سهرة ليلى 2024')).toBe(200);

  // Too short: the tenth character is an invisible mark.
  expect(await post('signup', email, '123456789\u200e')).toBe(400);
});

test('an older password works as it was typed then and, after one sign-in, from every keyboard', async () => {
  const store = new Store(':memory:');
  const service = await startService({ store });
  const post = older(service);
  const email = 'lina@example.com';
  await service.phone().signUp(email, PASSWORD);
  // In the first pair only the digits differ, in the second only the invisible mark at the end.
  // Both halves of a pair have the same normal form but different hashes when kept as typed.
  for (const [typed, elsewhere] of [
    ['٢٠٢٤٢٠٢٤٢٠', '2024202420'],
    ['سهرة ليلى\u200f', 'سهرة ليلى\u200e'],
  ] as const) {
    // Puts back a hash of the raw text, as an older service would have kept it. The statement
    // needs no WHERE because the store holds a single account.
    store.run('UPDATE account SET password = ?', await secrets.passwordHash(typed));
    // This spelling leads only to its own normal form, which does not match the raw hash yet.
    expect(await post('login', email, elsewhere)).toBe(401);
    // The raw text is among the forms that are tried. Because it differs from its normal form,
    // this sign-in replaces the hash by that of the normal form, and the next two sign-ins depend
    // on that.
    expect(await service.phone().login(email, typed)).toMatchObject({ email });
    expect(await post('login', email, elsewhere)).toBe(200);
    expect(await post('login', email, typed)).toBe(200);
  }
});

// Each row holds the password chosen at sign-up, a spelling that differs only in the case of its
// first letter, and one that differs in more. The first letter need not be the first character, as
// in the row that opens with a quotation mark. For a first letter i, all four Turkish and Latin
// forms are tried, so “İstanbul 34” also opens “istanbul 34”.
test.each([
  ['tea at seven', 'Tea at seven', 'Tea At seven'],
  ['Tea at seven', 'tea at seven', 'tea at Seven'],
  ['«été 2024» !', '«Été 2024» !', '«ÉTÉ 2024» !'],
  ['istanbul 34', 'İstanbul 34', 'İSTANBUL 34'],
  ['İstanbul 34', 'istanbul 34', 'istanbul 43'],
  ['İstanbul 34', 'Istanbul 34', 'IStanbul 34'],
  ['ısparta 32', 'Isparta 32', 'ISparta 32'],
])(
  'the password “%s” also opens and deletes the account as “%s”, but not as “%s”',
  async (password, other, wrong) => {
    const store = new Store(':memory:');
    const service = await startService({ store });
    const post = older(service);
    const email = 'lina@example.com';
    await service.phone().signUp(email, password);
    for (const typed of [other, password]) expect(await post('login', email, typed)).toBe(200);
    // Older services kept a password exactly as it was typed.
    store.run('UPDATE account SET password = ?', await secrets.passwordHash(`${password} ٧`));
    // Matches the old raw hash by switching the case of the first letter, and then keeps the
    // normal form of what was typed now. For the first row that is “Tea at seven 7”, with the new
    // capital.
    expect(await post('login', email, `${other} ٧`)).toBe(200);
    // The kept hash now has the other capital, so the original spelling has to get in through the
    // switched case.
    expect(await post('login', email, `${password} 7`)).toBe(200);
    for (const path of ['login', 'delete']) {
      expect(await post(path, email, `${wrong} 7`)).toBe(401);
    }
    expect(await post('delete', email, `${other} 7`)).toBe(200);
  },
);

// Counts the password comparisons instead of measuring time, which would make the test unreliable.
test('a failed sign-in takes equally long whether or not the account exists', async () => {
  const service = await startService();
  await service.phone().signUp('lina@example.com', PASSWORD);
  const compared = jest.spyOn(secrets, 'passwordMatches');
  // The number is how many different forms a typed password has. Arabic letters have no case, so
  // the first has 1; “a guess at it 1” has 2, with a and A; with an Arabic digit, the raw and the
  // normal form in both cases make 4; a first letter i has 4 forms by itself.
  for (const [password, times] of [
    ['محاولة أولى 1', 1],
    ['a guess at it 1', 2],
    ['a guess at it ١', 4],
    ['is it this one', 4],
  ] as const) {
    for (const email of ['lina@example.com', 'nobody@example.com']) {
      // Resets only the count. The spy still calls the real comparison, so the sign-ins fail for
      // the real reason.
      compared.mockClear();
      expect(await older(service)('login', email, password)).toBe(401);
      expect(compared).toHaveBeenCalledTimes(times);
    }
  }
  compared.mockRestore();
});

test('guessing passwords locks out the address of the guesser, but not the owner at another one', async () => {
  const { phone, ask } = await startService({ proxies: new Proxies(['10.0.0.0/8']) });
  await phone().signUp('lina@example.com', PASSWORD);
  // Sets both the address of the connection and the forwarded header, because the service has to
  // decide which of the two to believe.
  const logIn = async (password: string, remoteAddress: string, forwarded = '') => {
    const request = {
      method: 'POST',
      headers: { 'x-forwarded-for': forwarded },
      body: JSON.stringify({ email: 'lina@example.com', password }),
    };
    return (await ask('/api/account/login', request, { incoming: { socket: { remoteAddress } } }))
      .status;
  };
  // Guesses one after the other and returns the statuses, so that a lockout that comes too early
  // shows up at its position.
  const guess = async (times: number, remoteAddress: string, forwarded?: string) => {
    const given = [];
    for (let time = 0; time < times; time += 1) {
      given.push(await logIn('a guess at it', remoteAddress, forwarded));
    }
    return given;
  };

  // Through the proxy, which appends the real address to a made-up one.
  expect(await guess(10, '::ffff:127.0.0.1', '192.0.2.1, 192.0.2.7')).toEqual(Array(10).fill(401));
  // Even the right password is refused as the eleventh attempt. The proxy and the made-up first
  // entry have changed, but the last entry, which the proxy appended, is the same.
  expect(await logIn(PASSWORD, '10.1.2.3', '192.0.2.2, 192.0.2.7')).toBe(429);
  expect(await logIn(PASSWORD, '127.0.0.1', '192.0.2.8')).toBe(200);
  // Without a proxy, only the address of the connection counts.
  expect(await guess(10, '192.0.2.9', '192.0.2.10')).toEqual(Array(10).fill(401));
  // This connection does not come from a proxy, so a new forwarded header does not give the
  // guesser a fresh count.
  expect(await logIn(PASSWORD, '192.0.2.9', '192.0.2.11')).toBe(429);
  // This address appeared before only in a header that had to be ignored, so no attempts may have
  // been counted against it.
  expect(await logIn(PASSWORD, '127.0.0.1', '192.0.2.10')).toBe(200);
});

test('a pasted name may hold a tab, but a name that cannot be shown is refused, and so is a game result with a name that is too long', async () => {
  const { phone, ask } = await startService();
  const lina = phone();
  await lina.signUp('lina@example.com', PASSWORD);
  const headers = { authorization: `Bearer ${await lina.accessToken()}` };
  const put = async (path: string, body: object) =>
    (await ask(path, { method: 'PUT', headers, body: JSON.stringify(body) })).status;
  // Names made only of control or invisible characters are refused. The emoji contains an
  // invisible joiner, so such characters must not be refused wherever they occur.
  for (const [name, status] of [
    ['\0', 400],
    ['\u200b\t\u2060', 400],
    ['\u200b\u2060', 400],
    ['لينا 👩‍🍳', 200],
    ['Lina\tHaddad\r\n', 200],
  ]) {
    expect([name, await put('/api/account/profile', { name, avatarId: 1 })]).toEqual([
      name,
      status,
    ]);
  }
  const read = await ask('/api/account/session', { headers });
  // The last accepted name was kept with its tab as a space and without the line break at its end.
  expect(await read.json()).toMatchObject({ name: 'Lina Haddad' });
  const kept = result('0123456789AB');
  const [player] = kept.players;
  // One character over the limit of 100 for a player's name in a kept result.
  const long = { ...kept, players: [{ ...player, name: 'x'.repeat(101) }] };
  expect(await put('/api/account/history', long)).toBe(400);
  const table = { game: 'trix', mode: 'teams', teamNames: ['Uncle\tSami', 'The rest'], rounds: 3 };
  expect(await put('/api/account/history', { ...kept, table })).toBe(200);
});

test('game results are kept once for each account, and are deleted with it', async () => {
  const { phone, ask } = await startService();
  const lina = phone();
  await lina.signUp('lina@example.com', PASSWORD);
  const ids = ['0123456789AB', '0123456789AC'];
  // The first id is sent twice, as a phone does that repeats a request. The second time must
  // succeed and replace the record, so three calls leave two results.
  for (const id of [...ids, ids[0]!]) expect(await lina.keepResult(result(id) as never)).toBe(true);
  expect(await lina.keptResults()).toHaveLength(2);

  const omar = phone();
  await omar.signUp('omar@example.com', PASSWORD);
  expect(await omar.keptResults()).toEqual([]);
  // Omar keeps a result with an id that Lina also has. Results are told apart by account and id
  // together, so neither keeping nor clearing his may touch hers.
  await omar.keepResult(result(ids[0]!) as never);
  expect(await lina.keptResults()).toHaveLength(2);
  await omar.clearKeptResults();
  expect([await lina.keptResults(), await omar.keptResults()]).toMatchObject([{ length: 2 }, []]);

  // The token has to be read before the deletion, to show that it opens nothing afterwards.
  const token = await lina.accessToken();
  await lina.deleteAccount('lina@example.com', PASSWORD);
  const late = await ask('/api/account/history', { headers: { authorization: `Bearer ${token}` } });
  expect([late.status, await late.json()]).toEqual([401, { error: 'unauthenticated' }]);
  // Would be rejected with `emailTaken` if the deletion had left the address in use.
  await phone().signUp('lina@example.com', PASSWORD);
});

test('a full history loses its oldest game', async () => {
  let time = Date.now();
  // Each reading of the clock is a second later than the one before, so no two results are kept at
  // the same moment and their order is certain.
  const { phone } = await startService({ now: () => (time += 1000) });
  const lina = phone();
  await lina.signUp('lina@example.com', PASSWORD);
  const ids = Array.from({ length: 101 }, (_, game) => String(game).padStart(12, '0'));
  for (const id of ids) await lina.keepResult(result(id) as never);
  const kept = (await lina.keptResults()) as { id: string }[];
  // With 101 results and room for 100, game 0 is dropped and the rest come newest first, from 100
  // down to 1.
  expect(kept.map(({ id }) => id)).toEqual(ids.slice(1).reverse());
});

test('a phone lists the gatherings that an account hosts only while that account is signed in', async () => {
  const { phone, gatherings } = await startService();
  const [lina, omar] = [phone(), phone()];
  await lina.signUp('lina@example.com', PASSWORD);
  await omar.signUp('omar@example.com', PASSWORD);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  // Two separate lists of gatherings for the same account: one creates the gathering, the other
  // learns of it by its code.
  const [here, elsewhere] = [gatherings(lina), gatherings(lina)];
  const { code } = await here.create({ ...plan, startsAt });
  // Lina is only a guest at this one, so it has to stay in the list after she signs out.
  const invited = await gatherings(omar).create({ ...plan, startsAt });
  await here.join(invited.code);
  await elsewhere.join(code);
  const hosting = ({ code, isHost }: GatheringEntry) => [code, isHost];
  const listed = async () => [
    (await here.list()).map(hosting),
    (await elsewhere.list()).map(hosting),
  ];

  for (const client of [here, elsewhere]) await client.forgetHosted();
  await lina.signOut();
  expect(await listed()).toEqual([[[invited.code, false]], []]);
  // The hosted gatherings were forgotten before signing out, so they can return only because the
  // account is signed in again.
  await lina.login('lina@example.com', PASSWORD);
  expect(await listed()).toEqual([
    [
      [invited.code, false],
      [code, true],
    ],
    [[code, true]],
  ]);
});

test('the items of a deleted account stay without its name and photo, and its id is not used again', async () => {
  const store = new Store(':memory:');
  const { phone, gatherings } = await startService({ store });
  const [lina, omar] = [phone(), phone()];
  await lina.signUp('lina@example.com', PASSWORD);
  await omar.signUp('omar@example.com', PASSWORD);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const { code } = await gatherings(lina).create({ ...plan, startsAt });
  await gatherings(omar).rsvp(code, reply('Omar'));
  const photoData = 'data:image/jpeg;base64,/9j/';
  const tea = { label: 'Tea', mode: 'open', icon: 'coffee', photoData } as const;
  await gatherings(omar).bring(code, 'add', tea);
  const numbers = () => store.all<{ id: number }>('SELECT id FROM account').map(({ id }) => id);
  // The second row is Omar's, who signed up after Lina.
  const [, number] = numbers();

  await omar.deleteAccount('omar@example.com', PASSWORD);
  expect((await gatherings(lina).get(code)).event!.guests).toHaveLength(1);
  // The item outlives the account of the guest who brought it, but loses its photo and its link to
  // that guest.
  expect((await gatherings(lina).bring(code)).items).toMatchObject([
    { label: 'Tea', photoUrl: null, addedByGuestId: null },
  ]);
  await phone().signUp('eve@example.com', PASSWORD);
  // Omar had the highest id, which SQLite would by default give to the next row once it is free.
  expect(numbers()).not.toContain(number);
});

test('signing in with Google opens no existing account that is not linked to that Google user', async () => {
  const { phone, google } = await startService();
  const token = await google({ sub: 'g1', email: 'Lina@Example.com' });
  const lina = phone();
  expect(await lina.signInWithGoogle(token)).toMatchObject({ email: 'lina@example.com' });
  // Without a password, Google is the only way into this account, so it cannot be unlinked.
  expect(await lina.googleLink()).toEqual({ linked: true, canUnlink: false });
  await expect(lina.unlinkGoogle()).rejects.toMatchObject({ kind: 'passwordRequired' });

  const omar = phone();
  await omar.signUp('omar@example.com', PASSWORD);
  await expect(omar.linkGoogle(token)).rejects.toMatchObject({ kind: 'googleTaken' });
  const own = await google({ sub: 'g2', email: 'omar@example.com' });
  // The address matches Omar's account, but that account is not linked yet, and an equal address
  // is not enough to open it.
  await expect(phone().signInWithGoogle(own)).rejects.toMatchObject({ kind: 'emailTaken' });
  // Lina already has another Google user. That is checked before the owner of the address, so the
  // reason is a conflict and not `googleTaken`.
  await expect(lina.linkGoogle(own)).rejects.toMatchObject({ kind: 'googleConflict' });
  expect(await omar.linkGoogle(own)).toEqual({ linked: true, canUnlink: true });
  const second = await google({ sub: 'g5', email: 'omar.k@example.com' });
  await expect(omar.linkGoogle(second)).rejects.toMatchObject({ kind: 'googleConflict' });
  // Another Google user with Omar's address. Omar's account is linked by now, so signing in
  // reports a conflict where it said `emailTaken` before.
  const renamed = await google({ sub: 'g6', email: 'omar@example.com' });
  await expect(phone().signInWithGoogle(renamed)).rejects.toMatchObject({ kind: 'googleConflict' });
  const salma = phone();
  await salma.signUp('salma@example.com', PASSWORD);
  await expect(salma.linkGoogle(renamed)).rejects.toMatchObject({ kind: 'googleTaken' });
  expect(await phone().signInWithGoogle(own)).toMatchObject({ email: 'omar@example.com' });

  // A token issued for another app, one whose end has been altered, and one whose address Google
  // has not verified.
  const refused: [string, string][] = [
    ['wrongCredentials', await google({ sub: 'g3', email: 'eve@example.com' }, 'another app')],
    ['wrongCredentials', `${token.slice(0, -4)}AAAA`],
    [
      'googleUnverified',
      await google({ sub: 'g4', email: 'eve@example.com', email_verified: false }),
    ],
  ];
  for (const [kind, bad] of refused) {
    await expect(phone().signInWithGoogle(bad)).rejects.toMatchObject({ kind });
  }
});

test('a phone that signs in with Google by itself opens an account, but does not bring back a deleted one', async () => {
  const store = new Store(':memory:');
  const { phone, google, ask } = await startService({ store });
  const idToken = await google({ sub: 'g1', email: 'lina@example.com' });
  const [lina, tablet] = [phone(), phone()];
  for (const client of [lina, tablet]) await client.signInWithGoogle(idToken);
  // Both ways of signing in return the same token, so the outcome depends on what the phone tells
  // the service and not on Google.
  const token = async () => ({ kind: 'token', idToken }) as const;
  const adapter = { signIn: token, signInSilently: token, signOut: jest.fn() };
  // Asks for the account first, so that the tablet notices that its session is gone before it
  // tries Google.
  const startTablet = async () => {
    await tablet.currentAccount();
    return smartGoogleSignIn(tablet, adapter);
  };
  // Ends the sessions but leaves the account, so signing in silently may open it again.
  store.run('DELETE FROM session');
  expect(await startTablet()).toBe('signed-in');

  // Needs no session, since the Google token alone identifies the account to delete.
  await lina.deleteAccountWithGoogle(idToken);
  expect(await startTablet()).toBe('signed-out');
  expect(await tablet.currentAccount()).toBeNull();
  expect(adapter.signOut).toHaveBeenCalled();
  expect(store.all('SELECT email FROM account')).toEqual([]);

  // Older apps do not tell whether they have asked the user.
  const body = JSON.stringify({ idToken });
  expect((await ask('/api/account/google', { method: 'POST', body })).status).toBe(200);
});

test('while Google’s keys are out of reach, nobody is told that their Google account is wrong', async () => {
  const log = jest.spyOn(console, 'error').mockImplementation();
  // Points to a local port where no key server is expected, so fetching the keys fails.
  const keys = createRemoteJWKSet(new URL('http://127.0.0.1:1'));
  const { phone, google } = await startService({ verifyGoogle: googleVerifier('app', keys) });
  const lina = phone();
  await lina.signUp('lina@example.com', PASSWORD);
  const token = await google({ sub: 'g1', email: 'lina@example.com' }, 'app');
  await expect(lina.deleteAccountWithGoogle(token)).rejects.toMatchObject({ kind: 'network' });
  // The phone must stay signed in, because a failure to reach Google says nothing about its
  // session.
  expect(await lina.accessToken()).not.toBeNull();
  expect(log).toHaveBeenCalledTimes(1);
  log.mockRestore();
});

test('a request that is too large, too deeply nested or not JSON is refused', async () => {
  const { ask } = await startService();
  const deep = `{"email":${'['.repeat(10_000)}${']'.repeat(10_000)}}`;
  // Broken JSON, valid JSON that is not an object, well-formed but extremely nested JSON, and a
  // body of over 300,000 characters. They all have to end in the same answer and not in an
  // internal error.
  for (const body of ['{', 'null', deep, JSON.stringify({ email: 'x'.repeat(300_000) })]) {
    const answer = await ask('/api/account/login', { method: 'POST', body });
    expect([answer.status, await answer.json()]).toEqual([400, { error: 'invalid' }]);
  }
});
