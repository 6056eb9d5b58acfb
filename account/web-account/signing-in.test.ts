/*
 * Drives `WebAccountClient` through sign-up, login, Google sign-in and sign-out against a scripted
 * service and a store in memory. Each test sets up its own device, acts through the client, and
 * then looks at what the client returns or rejects with, which requests reached the service, or
 * which store entries are not blank. Assigning to `service.answers` changes the script in
 * mid-test, and deleting an entry makes that route unreachable. `start` adds a client on the same
 * store, which shows what outlasts a restart.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';

import { ID_TOKEN, kind, LOGIN, LOGOUT, omar, PASSWORD, rima, setUp, token } from './test-device';

/**
 * `setUp` has no default answer for these two routes. A request to a route without an answer fails
 * as "network", and some tests rely on that.
 */
const SIGN_UP = 'POST /api/account/signup';
const GOOGLE = 'POST /api/account/google';

describe('signing in', () => {
  test('a new password must be long enough without invisible characters, an old one need not be', async () => {
    const { client, service } = setUp();
    // Nine visible characters and a left-to-right mark make a length of ten, so a check on the
    // plain length would count one too many. The login sends the same password unchanged, mark
    // included, while the address loses its marks and capitals.
    const typed = '12345678٩\u200e';
    await expect(client.signUp(rima.email, typed)).rejects.toMatchObject(kind('weakPassword'));
    expect(service.calls).toEqual([]);
    expect(await client.login('\u200eRima@x.org\u200f', typed)).toEqual(rima);
    expect(service.calls[0]!.body).toEqual({ email: rima.email, password: typed });
  });

  test('gives the app the token only once it has succeeded, and keeps it for the next start', async () => {
    const { client, service, start } = setUp();
    const tokens: unknown[] = [];
    // Asks for the token at each change of identity. The first change comes while the sign-in is
    // under way, when `accessToken` rejects with "network"; the second comes once it has
    // succeeded. Hence the two entries and the revision of 2 below.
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

    // The new client has nothing in memory, so the bearer token that it sends can only come from
    // the store.
    expect(await start().currentAccount()).toEqual(rima);
    expect(service.calls.at(-1)!.headers.authorization).toBe(`Bearer ${token('r')}`);
  });

  // Status and error text count together: `email_taken` means "emailTaken" with 409 but "network"
  // with 403, and with 401 it does not prevent "wrongCredentials". An unknown text such as
  // `something_new` falls back to "network".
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
    const { client, kept } = setUp({ [GOOGLE]: [status, { error }] });
    await expect(client.signInWithGoogle(ID_TOKEN)).rejects.toMatchObject(kind(failure));
    expect(kept()).toEqual([]);
    expect(await client.accessToken()).toBeNull();
  });

  test('an answer without a proper token signs nobody in', async () => {
    // The token is one character short of the 43 that `sessionToken` requires. The revision still
    // reaches 2, as after a success, because a failed attempt also begins and ends.
    const { client, kept } = setUp({ [SIGN_UP]: [200, { ...rima, token: 'x'.repeat(42) }] });
    await expect(client.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('invalid'));
    expect(kept()).toEqual([]);
    expect(client.identityRevision).toBe(2);
  });

  test('works at once if the connection has died since the last request, but a sign-up is not repeated', async () => {
    // Each call makes a separate mock that throws once and then answers, so the login cannot use
    // up the failure meant for the sign-up. The sign-up reports that failure, since the service
    // may have created the account before the connection broke.
    const answerSecond = () =>
      jest
        .fn((): [number, object] => [200, { ...rima, token: token('r') }])
        .mockImplementationOnce(() => {
          throw new TypeError('The connection is dead');
        });
    const { client } = setUp({ [LOGIN]: answerSecond(), [SIGN_UP]: answerSecond() });
    expect(await client.login(rima.email, PASSWORD)).toEqual(rima);
    await expect(client.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('network'));
  });

  test('signing up again works if the account was created but the answer was lost', async () => {
    const { client, service } = setUp({ [LOGIN]: [200, { ...rima, token: token('r') }] });
    await expect(client.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('network'));
    // The service now knows the address from the lost attempt. As it refuses the sign-up, the
    // account returned next can only come from the login answer.
    service.answers[SIGN_UP] = [409, { error: 'email_taken' }];
    expect(await client.signUp(rima.email, PASSWORD)).toEqual(rima);

    // On a device where no answer was lost, the address counts as taken.
    const other = setUp({ [SIGN_UP]: service.answers[SIGN_UP], [LOGIN]: [401] }).client;
    await expect(other.signUp(rima.email, PASSWORD)).rejects.toMatchObject(kind('emailTaken'));
  });

  test('fails with "storage" if the device cannot store the session, and signing up again works', async () => {
    const { client, service, store, kept } = setUp({
      [SIGN_UP]: [200, { ...rima, token: token('r') }],
    });
    const signUp = () => client.signUp(rima.email, PASSWORD);
    // Just one write fails, so the second attempt can store its session.
    jest.spyOn(store, 'set').mockRejectedValueOnce(new Error('The disk is full'));
    await expect(signUp()).rejects.toMatchObject(kind('storage'));
    expect(kept()).toEqual([]);

    service.answers[SIGN_UP] = [409, { error: 'email_taken' }];
    expect(await signUp()).toEqual(rima);
  });

  test('fails with "storage", not with "network", if the store cannot be read', async () => {
    const { client, store, service } = setUp();
    store.failure = new Error('locked');
    await expect(client.login(rima.email, PASSWORD)).rejects.toMatchObject(kind('storage'));
    // The store is read before the service is asked, so a locked store costs no request.
    expect(service.calls).toEqual([]);
  });

  test('of two sign-ins only the later one counts, whichever is answered first', async () => {
    const first = laterAnswer();
    const second = laterAnswer();
    const { client } = setUp({ [SIGN_UP]: first.answer, [LOGIN]: second.answer });
    const overtaken = client.signUp(rima.email, PASSWORD);
    // Lets the sign-up send its request before the login begins, so that both are under way at
    // once.
    await flushPromises();
    const latest = client.login(omar.email, PASSWORD);
    await flushPromises();
    first.give([200, { ...rima, token: token('r') }]);
    await expect(overtaken).rejects.toMatchObject(kind('network'));
    // The end of the overtaken sign-up must not settle the identity, because the login is still
    // unanswered.
    await expect(client.accessToken()).rejects.toMatchObject(kind('network'));

    second.give([200, { ...omar, token: token('o') }]);
    await latest;
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('a sign-out before the sign-in is answered leaves nobody signed in', async () => {
    const answer = laterAnswer();
    const { client, kept } = setUp({ [LOGIN]: answer.answer });
    const signIn = client.login(rima.email, PASSWORD);
    await flushPromises();
    const signOut = client.signOut();
    answer.give([200, { ...rima, token: token('r') }]);
    await expect(signIn).rejects.toMatchObject(kind('network'));
    await signOut;
    // `kept` would also list the note of a logout still owed to the service, so none is left
    // either.
    expect(kept()).toEqual([]);
  });
});

describe('a logout', () => {
  test('made offline takes effect at once, and the service is told before the next sign-in', async () => {
    const { client, service, start } = setUp({ [GOOGLE]: [200, { ...rima, token: token('r') }] });
    await client.signInWithGoogle(ID_TOKEN);
    expect(await client.usedGoogle()).toBe(true);
    delete service.answers[LOGOUT];
    const signOut = client.signOut();
    expect(await client.accessToken()).toBeNull();
    await signOut;
    // Signing out again must keep the token already noted for the service; otherwise the later
    // logout could not name the session to end.
    await client.signOut();

    const later = start();
    expect([await later.accessToken(), await later.usedGoogle()]).toEqual([null, false]);
    // `asked` also empties the list of calls, so the checks below see just what `later` sends.
    service.asked();
    await expect(later.login(omar.email, PASSWORD)).rejects.toMatchObject(kind('network'));
    expect(service.asked()).toEqual([LOGOUT]);

    // A 401 settles the logout as well: the service no longer accepts that session, so the login
    // may go ahead.
    service.answers[LOGOUT] = [401];
    await later.login(omar.email, PASSWORD);
    expect(service.calls[0]!.headers.authorization).toBe(`Bearer ${token('r')}`);
    expect(service.asked()).toEqual([LOGOUT, LOGIN]);
    expect(await later.accessToken()).toBe(token('o'));
  });

  test('that two sign-ins finish at once does not end the session of the later one', async () => {
    const { client, service, start } = setUp();
    await client.login(rima.email, PASSWORD);
    delete service.answers[LOGOUT];
    await client.signOut();

    const slow = laterAnswer();
    service.answers[LOGOUT] = slow.answer;
    const later = start();
    const overtaken = later.login(rima.email, PASSWORD);
    // The first login must have sent its logout, and so be waiting for the slow answer, before the
    // script changes.
    await flushPromises();
    service.answers[LOGOUT] = [200];
    await later.login(omar.email, PASSWORD);
    // The first login learns of the finished logout when omar's session is already stored.
    // Blanking the entries now would sign omar out, which is why `clearPendingLogout` first
    // compares the note with the token owed.
    slow.give([200]);
    await expect(overtaken).rejects.toMatchObject(kind('network'));
    expect(await later.accessToken()).toBe(token('o'));
  });

  test('without a session sends nothing to the service', async () => {
    const { client, service, kept } = setUp();
    await Promise.all([client.signOut(), client.signOut()]);
    expect(service.asked()).toEqual([]);
    expect(kept()).toEqual([]);
  });

  test('that the device cannot store fails, but the user is signed out all the same', async () => {
    const { client, store } = setUp();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.signOut()).rejects.toMatchObject(kind('network'));
    // The store still fails here, so the client must answer null without reading it.
    expect(await client.accessToken()).toBeNull();
  });
});
