import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import type { GameResult } from '@/contracts/results';
import { MemoryStore } from '@/platform/memory-store';

import { WebAccountClient } from './client';
import { validateWebAccountInput } from './credentials';

const SIGN_UP = 'POST /api/account/signup';
const LOGIN = 'POST /api/account/login';
const GOOGLE = 'POST /api/account/google';
const SESSION = 'GET /api/account/session';
const PROFILE = 'PUT /api/account/profile';
const LOGOUT = 'POST /api/account/logout';
const DELETE = 'POST /api/account/delete';
const DELETE_GOOGLE = 'POST /api/account/delete/google';
const LINK = 'POST /api/account/google/link';

const PASSWORD = 'correct horse ';
const ID_TOKEN = 'aaa.bbb.ccc';
const token = (letter: string) => letter.repeat(43);
const rima = { email: 'rima@x.org', name: 'Rima', avatarId: 7 };
const omar = { email: 'omar@x.org', name: null, avatarId: null };

/**
 * Sets up a device with a client. `start` creates another client on the same store, as a restart of
 * the app or another page of the browser does.
 */
function device(answers: TestService['answers'] = {}) {
  const service = new TestService({
    [LOGIN]: ({ body }) => [
      200,
      body.email === omar.email ? { ...omar, token: token('o') } : { ...rima, token: token('r') },
    ],
    [SESSION]: [200, rima],
    [LOGOUT]: [200],
    ...answers,
  });
  const store = new MemoryStore();
  const start = () => {
    const { transport } = service;
    return new WebAccountClient({ apiBase: 'https://lumora.test/', store, transport });
  };
  const kept = () => [...store.entries].filter(([, text]) => text).map(([key]) => key);
  return { service, store, start, kept, client: start() };
}

const kind = (name: string) => ({ kind: name, message: `web-account:${name}` });

test.each([
  ['rima@x.org', '1234567890', null],
  [` ${'a'.repeat(248)}@X.org `, 'x'.repeat(200), null],
  [`${'a'.repeat(249)}@x.org`, '1234567890', 'invalid'],
  ['rima@xorg', '1234567890', 'invalid'],
  ['ri ma@x.org', '1234567890', 'invalid'],
  ['rima@x.org', '123456789', 'weakPassword'],
  ['rima@x.org', 'x'.repeat(201), 'invalid'],
])('%s with the password "%s" has the fault %s', (email, password, fault) => {
  expect(validateWebAccountInput(email, password)).toBe(fault);
});

describe('signing in', () => {
  test('a new password must be long enough without invisible characters, an old one need not be', async () => {
    const { client, service } = device();
    const typed = '12345678٩\u200e';
    await expect(client.signUp(rima.email, typed)).rejects.toMatchObject(kind('weakPassword'));
    expect(service.calls).toEqual([]);
    expect(await client.login('\u200eRima@x.org\u200f', typed)).toEqual(rima);
    expect(service.calls[0]!.body).toEqual({ email: rima.email, password: typed });
  });

  test('gives the app the token only once it has succeeded, and keeps it for the next start', async () => {
    const { client, service, start } = device();
    const tokens: unknown[] = [];
    client.subscribeIdentity(
      () =>
        void client.accessToken().then(
          (found) => tokens.push(found),
          (error) => tokens.push(error.kind),
        ),
    );
    expect(await client.login(' Rima@X.org ', PASSWORD)).toEqual(rima);
    await flushPromises();

    expect(service.calls[0]!.body).toEqual({ email: 'rima@x.org', password: PASSWORD });
    expect(service.calls[0]!.headers).not.toHaveProperty('authorization');
    expect(tokens).toEqual(['network', token('r')]);
    expect(client.identityRevision).toBe(2);

    expect(await start().currentAccount()).toEqual(rima);
    expect(service.calls.at(-1)!.headers.authorization).toBe(`Bearer ${token('r')}`);
  });

  test.each([
    [409, 'email_taken', 'emailTaken'],
    [409, 'google_other', 'googleConflict'],
    [409, 'google_conflict', 'googleConflict'],
    [409, 'google_taken', 'googleTaken'],
    [409, 'something_new', 'network'],
    [403, 'email_unverified', 'googleUnverified'],
    [403, 'email_taken', 'network'],
    [401, 'email_taken', 'wrongCredentials'],
    [400, '', 'invalid'],
    [429, 'rate_limited', 'tooManyTries'],
    [429, '', 'network'],
  ])('the refusal %i %s is the failure %s', async (status, error, failure) => {
    const { client, kept } = device({ [GOOGLE]: [status, { error }] });
    await expect(client.signInWithGoogle(ID_TOKEN)).rejects.toMatchObject(kind(failure));
    expect(kept()).toEqual([]);
    expect(await client.accessToken()).toBeNull();
  });

  test('an answer without a proper token signs nobody in', async () => {
    const { client, kept } = device({ [SIGN_UP]: [200, { ...rima, token: 'x'.repeat(42) }] });
    await expect(client.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('invalid'));
    expect(kept()).toEqual([]);
    expect(client.identityRevision).toBe(2);
  });

  test('signing up again works if the account was created but the answer was lost', async () => {
    const { client, service } = device({ [LOGIN]: [200, { ...rima, token: token('r') }] });
    await expect(client.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('network'));
    service.answers[SIGN_UP] = [409, { error: 'email_taken' }];
    expect(await client.signUp(rima.email, PASSWORD)).toEqual(rima);

    // On a device where no answer was lost, the address counts as taken.
    const other = device({ [SIGN_UP]: service.answers[SIGN_UP], [LOGIN]: [401] }).client;
    await expect(other.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('emailTaken'));
  });

  test('fails with "storage" if the device cannot store the session, and signing up again works', async () => {
    const { client, service, store, kept } = device({
      [SIGN_UP]: [200, { ...rima, token: token('r') }],
    });
    const signUp = () => client.signUp(rima.email, PASSWORD);
    jest.spyOn(store, 'set').mockRejectedValueOnce(new Error('The disk is full'));
    await expect(signUp()).rejects.toMatchObject(kind('storage'));
    expect(kept()).toEqual([]);

    service.answers[SIGN_UP] = [409, { error: 'email_taken' }];
    expect(await signUp()).toEqual(rima);
  });

  test('fails with "storage", not with "network", if the store cannot be read', async () => {
    const { client, store, service } = device();
    store.failure = new Error('locked');
    await expect(client.login(rima.email, PASSWORD)).rejects.toMatchObject(kind('storage'));
    expect(service.calls).toEqual([]);
  });

  test('of two sign-ins only the later one counts, whichever is answered first', async () => {
    const first = laterAnswer();
    const second = laterAnswer();
    const { client } = device({ [SIGN_UP]: first.answer, [LOGIN]: second.answer });
    const overtaken = client.signUp(rima.email, PASSWORD);
    await flushPromises();
    const latest = client.login(omar.email, PASSWORD);
    await flushPromises();
    first.give([200, { ...rima, token: token('r') }]);
    await expect(overtaken).rejects.toMatchObject(kind('network'));
    await expect(client.accessToken()).rejects.toMatchObject(kind('network'));

    second.give([200, { ...omar, token: token('o') }]);
    await latest;
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('a sign-out before the sign-in is answered leaves nobody signed in', async () => {
    const answer = laterAnswer();
    const { client, kept } = device({ [LOGIN]: answer.answer });
    const signIn = client.login(rima.email, PASSWORD);
    await flushPromises();
    const signOut = client.signOut();
    answer.give([200, { ...rima, token: token('r') }]);
    await expect(signIn).rejects.toMatchObject(kind('network'));
    await signOut;
    expect(kept()).toEqual([]);
  });
});

describe('the session', () => {
  test('ends if the service no longer knows it, and only its token is removed from the device', async () => {
    const { client, service, kept } = device();
    await client.login(rima.email, PASSWORD);
    service.answers[SESSION] = [401];
    expect(await client.currentAccount()).toBeNull();
    expect(kept()).toEqual(['web-account.owner.v1']);
    expect(client.identityRevision).toBe(3);
  });

  test('an account whose answer arrives after a sign-out is not given to the next user', async () => {
    const answer = laterAnswer();
    const { client, service, store } = device();
    await client.login(rima.email, PASSWORD);
    service.answers[SESSION] = answer.answer;
    const reading = client.currentAccount();
    await flushPromises();
    void client.signOut();
    const signIn = client.login(omar.email, PASSWORD);
    await flushPromises();
    answer.give([200, rima]);
    await expect(reading).rejects.toMatchObject(kind('network'));
    expect(await signIn).toEqual(omar);
    expect(store.entries.get('web-account.owner.v1')).toContain(omar.email);
  });

  test('without a connection, the device still knows its account, with the latest edit', async () => {
    const { client, service, start } = device();
    await client.login(rima.email, PASSWORD);
    service.answers[SESSION] = service.answers[PROFILE] = [503];
    await client.saveProfile({ name: 'Rima K.', avatarId: 9 });
    const again = start();
    await expect(again.currentAccount()).rejects.toMatchObject(kind('network'));
    expect(await again.keptAccount()).toEqual({ ...rima, name: 'Rima K.', avatarId: 9 });

    await again.signOut();
    expect(await again.keptAccount()).toBeNull();
  });

  test('notifies listeners once when the user signs in or out in another page of the browser', async () => {
    const { client, service, start } = device({
      [PROFILE]: ({ body }) => [200, { ...omar, ...body }],
    });
    const older = start();
    const told = jest.fn();
    older.subscribeIdentity(told);
    const look = async () => [await older.accessToken(), await older.accessToken()];
    await look();
    expect(told).toHaveBeenCalledTimes(0);
    await client.login(rima.email, PASSWORD);
    await look();
    expect(told).toHaveBeenCalledTimes(1);

    // An edit that was meant for one account is not sent to the next.
    await client.login(omar.email, PASSWORD);
    service.asked();
    await expect(older.saveProfile(rima)).rejects.toMatchObject(kind('network'));
    expect(service.asked()).toEqual([]);
    expect(told).toHaveBeenCalledTimes(2);

    await client.signOut();
    expect(await look()).toEqual([null, null]);
    expect(told).toHaveBeenCalledTimes(3);

    await older.login(omar.email, PASSWORD);
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('begun in another page is kept when the service refuses an older one', async () => {
    const old = laterAnswer();
    const { client, start } = device({ [SESSION]: old.answer });
    const other = start();
    await client.login(rima.email, PASSWORD);
    const asked = client.currentAccount().catch(() => null);
    await flushPromises();
    await other.login(omar.email, PASSWORD);
    old.give([401, { error: 'unauthorized' }]);
    expect(await asked).toBeNull();
    expect(await other.accessToken()).toBe(token('o'));
  });

  test('can begin after a sign-out that could not be stored', async () => {
    const { client, store } = device();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.signOut()).rejects.toMatchObject(kind('network'));
    store.failure = null;
    expect(await client.login(omar.email, PASSWORD)).toMatchObject(omar);
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('a store that cannot be read is an error, and does not count as signed out', async () => {
    const { client, store } = device();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.accessToken()).rejects.toMatchObject(kind('network'));
    await expect(client.saveProfile(rima)).rejects.toMatchObject(kind('network'));
    expect([await client.usedGoogle(), await client.gateSeen()]).toEqual([false, false]);
  });
});

describe('an edit of the profile', () => {
  const edit = { name: 'Rima K', avatarId: 9 };

  test('made offline is shown at once, and sent when the account is read next', async () => {
    const { client, service, start, kept } = device();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Older edit', avatarId: 1 });
    expect(await client.saveProfile(edit)).toEqual({ ...rima, ...edit });

    service.asked();
    service.answers[PROFILE] = ({ body }) => [200, { ...rima, ...body, name: 'Rima K.' }];
    const later = start();
    expect(await later.currentAccount()).toEqual({ ...rima, ...edit, name: 'Rima K.' });
    expect(service.calls.at(-1)!.body).toEqual(edit);
    expect(service.asked()).toEqual([SESSION, PROFILE]);
    expect(kept().sort()).toEqual(['web-account.owner.v1', 'web-account.token.v1']);
  });

  test('waits for its own account while another one is signed in', async () => {
    const { client, service } = device();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile(edit);
    await client.signOut();
    service.answers[PROFILE] = ({ body }) => [200, { ...rima, ...body }];
    service.asked();
    await client.login(omar.email, PASSWORD);
    expect(service.asked()).toEqual([LOGIN]);
    await client.signOut();
    expect(await client.login(rima.email, PASSWORD)).toEqual({ ...rima, ...edit });
  });

  test('that the service refuses is dropped, so that the user can still sign in', async () => {
    const { client, service, store } = device({ [PROFILE]: [400, { error: 'invalid' }] });
    await client.login(rima.email, PASSWORD);
    await expect(client.saveProfile(edit)).rejects.toMatchObject(kind('invalid'));
    expect(await client.currentAccount()).toEqual(rima);

    delete service.answers[PROFILE];
    await client.saveProfile(edit);
    service.answers[PROFILE] = [400, { error: 'invalid' }];
    expect(await client.login(rima.email, PASSWORD)).toEqual(rima);

    const pending = [...store.entries.keys()].find((key) => key.includes('pending'))!;
    expect(pending).toBe('web-account.profile.pending.v1.72_69_6d_61_40_78_2e_6f_72_67');
    store.entries.set(pending, '{"name":');
    expect(await client.currentAccount()).toEqual(rima);
  });

  test('stays on the device if the service answers for another account', async () => {
    const { client, kept } = device({ [PROFILE]: [200, omar] });
    await client.login(rima.email, PASSWORD);
    await expect(client.saveProfile(edit)).rejects.toMatchObject(kind('invalid'));
    expect(kept()).toContainEqual(expect.stringContaining('pending'));
  });

  test.each([
    [
      { name: ' ', avatarId: 0 },
      { name: null, avatarId: null },
    ],
    [
      { name: 'x'.repeat(41), avatarId: 43 },
      { name: null, avatarId: null },
    ],
    [
      { name: ' Rima ', avatarId: 42 },
      { name: 'Rima', avatarId: 42 },
    ],
  ])('%j is sent as %j', async (profile, sent) => {
    const { client, service } = device({ [PROFILE]: [200, rima] });
    expect(await client.saveProfile(profile)).toBeNull();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile(profile);
    expect(service.calls.at(-1)!.body).toEqual(sent);
  });
});

describe('a logout', () => {
  test('made offline takes effect at once, and the service is told before the next sign-in', async () => {
    const { client, service, start } = device({ [GOOGLE]: [200, { ...rima, token: token('r') }] });
    await client.signInWithGoogle(ID_TOKEN);
    expect(await client.usedGoogle()).toBe(true);
    delete service.answers[LOGOUT];
    const signOut = client.signOut();
    expect(await client.accessToken()).toBeNull();
    await signOut;
    await client.signOut();

    const later = start();
    expect([await later.accessToken(), await later.usedGoogle()]).toEqual([null, false]);
    service.asked();
    await expect(later.login(omar.email, PASSWORD)).rejects.toMatchObject(kind('network'));
    expect(service.asked()).toEqual([LOGOUT]);

    service.answers[LOGOUT] = [401];
    await later.login(omar.email, PASSWORD);
    expect(service.calls[0]!.headers.authorization).toBe(`Bearer ${token('r')}`);
    expect(service.asked()).toEqual([LOGOUT, LOGIN]);
    expect(await later.accessToken()).toBe(token('o'));
  });

  test('that two sign-ins finish at once does not end the session of the later one', async () => {
    const { client, service, start } = device();
    await client.login(rima.email, PASSWORD);
    delete service.answers[LOGOUT];
    await client.signOut();

    const slow = laterAnswer();
    service.answers[LOGOUT] = slow.answer;
    const later = start();
    const overtaken = later.login(rima.email, PASSWORD);
    await flushPromises();
    service.answers[LOGOUT] = [200];
    await later.login(omar.email, PASSWORD);
    slow.give([200]);
    await expect(overtaken).rejects.toMatchObject(kind('network'));
    expect(await later.accessToken()).toBe(token('o'));
  });

  test('without a session sends nothing to the service', async () => {
    const { client, service, kept } = device();
    await Promise.all([client.signOut(), client.signOut()]);
    expect(service.asked()).toEqual([]);
    expect(kept()).toEqual([]);
  });

  test('that the device cannot store fails, but the user is signed out all the same', async () => {
    const { client, store } = device();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.signOut()).rejects.toMatchObject(kind('network'));
    expect(await client.accessToken()).toBeNull();
  });
});

describe('deleting the account', () => {
  test('removes its data from the device, but only once the service has deleted it', async () => {
    const { client, service, kept } = device({ [DELETE]: [401] });
    await client.markGateSeen();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Offline', avatarId: 2 });
    const before = kept();

    await expect(client.deleteAccount(rima.email, 'too short')).rejects.toMatchObject(
      kind('wrongCredentials'),
    );
    await expect(client.deleteAccount(rima.email, 'wrong password')).rejects.toMatchObject(
      kind('wrongCredentials'),
    );
    expect(kept()).toEqual(before);

    service.answers[DELETE] = [200];
    const revision = client.identityRevision;
    await client.deleteAccount(' RIMA@x.org', PASSWORD);
    expect(service.calls.at(-1)!.body).toEqual({ email: rima.email, password: PASSWORD });
    expect(kept()).toEqual(['web-account-gate.v1']);
    expect(client.identityRevision).toBe(revision + 1);
    expect([await client.accessToken(), await client.gateSeen()]).toEqual([null, true]);
  });

  test('succeeds at the next attempt if only the answer was lost', async () => {
    const { client, service, kept } = device({ [DELETE]: [401] });
    await client.login(rima.email, PASSWORD);
    const remove = () => client.deleteAccount(rima.email, PASSWORD);
    service.answers[SESSION] = [401];
    await expect(remove()).rejects.toMatchObject(kind('wrongCredentials'));

    service.answers[DELETE] = [503];
    await expect(remove()).rejects.toMatchObject(kind('network'));
    service.answers[DELETE] = [401];
    service.answers[SESSION] = [200, rima];
    await expect(remove()).rejects.toMatchObject(kind('wrongCredentials'));
    service.answers[SESSION] = [401];
    await remove();
    expect(kept()).toEqual([]);
  });

  test.each<[string, (client: WebAccountClient) => Promise<void>]>([
    ['a password', (client) => client.deleteAccount(rima.email, PASSWORD)],
    ['Google', (client) => client.deleteAccountWithGoogle(ID_TOKEN)],
  ])(
    'with %s does not sign out another user who has signed in in another page',
    async (_proof, remove) => {
      const { client, start, service } = device({ [DELETE]: [200], [DELETE_GOOGLE]: [200] });
      await client.login(rima.email, PASSWORD);
      await client.currentAccount();
      const other = start();
      await other.signOut();
      await other.login(omar.email, PASSWORD);
      service.answers['PUT /api/account/profile'] = [503];
      await other.saveProfile({ name: 'Omar', avatarId: 2 });
      service.answers[SESSION] = [200, omar];
      await remove(client);
      expect(await other.keptAccount()).toMatchObject({ email: omar.email, name: 'Omar' });
      expect(await client.keptAccount()).toMatchObject({ email: omar.email });
    },
  );

  test('with Google also removes the session and an unsent edit from the device', async () => {
    const { client, kept } = device({ [DELETE_GOOGLE]: [200] });
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Offline', avatarId: 2 });
    await expect(client.deleteAccountWithGoogle('no token')).rejects.toMatchObject(kind('invalid'));
    await client.deleteAccountWithGoogle(ID_TOKEN);
    expect(kept()).toEqual([]);
  });
});

test('the device remembers a link to Google until it is removed or the user signs out', async () => {
  const { client, service } = device({ [LINK]: [200, { linked: true, canUnlink: true }] });
  await expect(client.linkGoogle(ID_TOKEN)).rejects.toMatchObject(kind('wrongCredentials'));
  await client.login(rima.email, PASSWORD);
  expect(await client.linkGoogle(ID_TOKEN)).toEqual({ linked: true, canUnlink: true });
  expect(await client.usedGoogle()).toBe(true);

  service.answers['POST /api/account/google/unlink'] = [409, { error: 'password_required' }];
  await expect(client.unlinkGoogle()).rejects.toMatchObject(kind('passwordRequired'));
  expect(await client.usedGoogle()).toBe(true);
  service.answers['POST /api/account/google/unlink'] = [200, { canUnlink: true }];
  expect(await client.unlinkGoogle()).toEqual({ linked: false, canUnlink: false });
  expect(await client.usedGoogle()).toBe(false);

  const answer = laterAnswer();
  service.answers[LINK] = answer.answer;
  const linking = client.linkGoogle(ID_TOKEN);
  await flushPromises();
  await client.signOut();
  answer.give([200, { linked: true }]);
  await linking;
  expect(await client.usedGoogle()).toBe(false);
});

test('without an account or a connection, there are no kept results, but no error either', async () => {
  const { client, service } = device();
  const result = { id: '0123456789AB' } as GameResult;
  const all = async () => [
    await client.keepResult(result),
    await client.keptResults(),
    await client.clearKeptResults(),
  ];
  expect(await all()).toEqual([false, [], true]);
  expect(service.asked()).toEqual([]);
  await client.login(rima.email, PASSWORD);
  expect(await all()).toEqual([false, [], false]);

  service.answers['PUT /api/account/history'] = [200];
  service.answers['GET /api/account/history'] = [200, { results: [result, 'newer'] }];
  service.answers['DELETE /api/account/history'] = [200];
  expect(await all()).toEqual([true, [result, 'newer'], true]);
});

test('no error and no address contains a password, a token or an e-mail address', async () => {
  const { client, service } = device({ [LOGIN]: [500, { error: PASSWORD }], [DELETE]: [500] });
  const failures = [
    client.login(rima.email, PASSWORD),
    client.signInWithGoogle(ID_TOKEN),
    client.deleteAccount(rima.email, PASSWORD),
  ].map((work) => work.catch((error: Error) => `${error.stack} ${JSON.stringify(error)}`));
  const said = [...(await Promise.all(failures)), ...service.urls].join('\n');
  for (const secret of [PASSWORD.trim(), ID_TOKEN, rima.email]) expect(said).not.toContain(secret);
});
