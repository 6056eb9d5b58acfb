/*
 * Checks the client of the web account against prepared answers: how a session begins and ends,
 * what the device remembers, and what happens to answers that come too late. A second client made
 * with `start` works on the same stored session, like another page or a restart of the app, so
 * what one client stores the other has to notice on its next call. To test a late answer, a
 * request is held back with `laterAnswer`, `flushPromises` lets it go out, and only then does the
 * user change.
 */
import { flushPromises, laterAnswer } from '@/account/test-service';
import type { GameResult } from '@/contracts/results';

import {
  DELETE,
  ID_TOKEN,
  kind,
  LOGIN,
  omar,
  PASSWORD,
  PROFILE,
  rima,
  SESSION,
  setUp,
  token,
} from './test-device';

const LINK = 'POST /api/account/google/link';

describe('the session', () => {
  test('ends if the service no longer knows it, and only its token is removed from the device', async () => {
    const { client, service, kept } = setUp();
    await client.login(rima.email, PASSWORD);
    service.answers[SESSION] = [401];
    expect(await client.currentAccount()).toBeNull();
    expect(kept()).toEqual(['web-account.owner.v1']);
    expect(client.identityRevision).toBe(3);
  });

  test('an account whose answer arrives after a sign-out is not given to the next user', async () => {
    const answer = laterAnswer();
    const { client, service, store } = setUp();
    await client.login(rima.email, PASSWORD);
    service.answers[SESSION] = answer.answer;
    const reading = client.currentAccount();
    // The request must be under way before the sign-out; otherwise it would not be Rima’s session
    // that is answered late.
    await flushPromises();
    void client.signOut();
    const signIn = client.login(omar.email, PASSWORD);
    await flushPromises();
    answer.give([200, rima]);
    // The service did answer with 200, yet the reading fails like a lost connection, so the caller
    // cannot take Rima for the current user. The stored owner must be Omar’s too, not overwritten
    // by the late answer.
    await expect(reading).rejects.toMatchObject(kind('network'));
    expect(await signIn).toEqual(omar);
    expect(store.entries.get('web-account.owner.v1')).toContain(omar.email);
  });

  test('without a connection, the device still knows its account, with the latest edit', async () => {
    const { client, service, start } = setUp();
    await client.login(rima.email, PASSWORD);
    // Gives both requests the same 503. The edit below must still succeed, as it is kept on the
    // device.
    service.answers[SESSION] = service.answers[PROFILE] = [503];
    await client.saveProfile({ name: 'Rima K.', avatarId: 9 });
    // This client has never logged in or edited anything itself, so it can know the new name only
    // from the store.
    const again = start();
    await expect(again.currentAccount()).rejects.toMatchObject(kind('network'));
    expect(await again.keptAccount()).toEqual({ ...rima, name: 'Rima K.', avatarId: 9 });

    await again.signOut();
    expect(await again.keptAccount()).toBeNull();
  });

  test('notifies listeners once when the user signs in or out in another page of the browser', async () => {
    const { client, service, start } = setUp({
      [PROFILE]: ({ body }) => [200, { ...omar, ...body }],
    });
    const older = start();
    const told = jest.fn();
    older.subscribeIdentity(told);
    // Looks twice, so that a listener called at each look, and not once for each change, would be
    // counted too often.
    const look = async () => [await older.accessToken(), await older.accessToken()];
    await look();
    expect(told).toHaveBeenCalledTimes(0);
    await client.login(rima.email, PASSWORD);
    await look();
    expect(told).toHaveBeenCalledTimes(1);

    // An edit that was meant for one account is not sent to the next.
    await client.login(omar.email, PASSWORD);
    // Empties the record of requests, so that the check below sees only what `saveProfile` sends.
    service.asked();
    await expect(older.saveProfile(rima)).rejects.toMatchObject(kind('network'));
    expect(service.asked()).toEqual([]);
    // No `look` was needed this time: the refused edit itself made the older client notice the new
    // user.
    expect(told).toHaveBeenCalledTimes(2);

    await client.signOut();
    expect(await look()).toEqual([null, null]);
    expect(told).toHaveBeenCalledTimes(3);

    await older.login(omar.email, PASSWORD);
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('begun in another page is kept when the service refuses an older one', async () => {
    const old = laterAnswer();
    const { client, start } = setUp({ [SESSION]: old.answer });
    const other = start();
    await client.login(rima.email, PASSWORD);
    const asked = client.currentAccount().catch(() => null);
    await flushPromises();
    await other.login(omar.email, PASSWORD);
    // This refusal concerns Rima’s token. If the client removed whatever token is stored now, it
    // would sign Omar out.
    old.give([401, { error: 'unauthorized' }]);
    expect(await asked).toBeNull();
    expect(await other.accessToken()).toBe(token('o'));
  });

  test('can begin after a sign-out that could not be stored', async () => {
    const { client, store } = setUp();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.signOut()).rejects.toMatchObject(kind('network'));
    // Rima’s token may still be in the store, since removing it failed; the next log-in has to
    // replace it.
    store.failure = null;
    expect(await client.login(omar.email, PASSWORD)).toMatchObject(omar);
    expect(await client.accessToken()).toBe(token('o'));
  });

  test('a store that cannot be read is an error, and does not count as signed out', async () => {
    const { client, store } = setUp();
    await client.login(rima.email, PASSWORD);
    store.failure = new Error('locked');
    await expect(client.accessToken()).rejects.toMatchObject(kind('network'));
    await expect(client.saveProfile(rima)).rejects.toMatchObject(kind('network'));
    // Unlike the token, these two answer false instead of failing.
    expect([await client.usedGoogle(), await client.gateSeen()]).toEqual([false, false]);
  });
});

test('the device remembers a link to Google until it is removed or the user signs out', async () => {
  const { client, service } = setUp({ [LINK]: [200, { linked: true, canUnlink: true }] });
  await expect(client.linkGoogle(ID_TOKEN)).rejects.toMatchObject(kind('wrongCredentials'));
  await client.login(rima.email, PASSWORD);
  expect(await client.linkGoogle(ID_TOKEN)).toEqual({ linked: true, canUnlink: true });
  expect(await client.usedGoogle()).toBe(true);

  service.answers['POST /api/account/google/unlink'] = [409, { error: 'password_required' }];
  await expect(client.unlinkGoogle()).rejects.toMatchObject(kind('passwordRequired'));
  expect(await client.usedGoogle()).toBe(true);
  // The answer claims `canUnlink` and leaves out `linked`. The client reports both as false, since
  // without a link there is nothing to remove.
  service.answers['POST /api/account/google/unlink'] = [200, { canUnlink: true }];
  expect(await client.unlinkGoogle()).toEqual({ linked: false, canUnlink: false });
  expect(await client.usedGoogle()).toBe(false);

  const answer = laterAnswer();
  service.answers[LINK] = answer.answer;
  const linking = client.linkGoogle(ID_TOKEN);
  await flushPromises();
  await client.signOut();
  // The link succeeds only after the sign-out, and must not make the device remember Google again.
  answer.give([200, { linked: true }]);
  await linking;
  expect(await client.usedGoogle()).toBe(false);
});

test('without an account or a connection, there are no kept results, but no error either', async () => {
  const { client, service } = setUp();
  const result = { id: '0123456789AB' } as GameResult;
  // The array is filled one call after the other, so the results are read before they are cleared.
  const all = async () => [
    await client.keepResult(result),
    await client.keptResults(),
    await client.clearKeptResults(),
  ];
  // Clearing counts as done without an account, as there is nothing to clear. With an account but
  // no connection, the second check expects false.
  expect(await all()).toEqual([false, [], true]);
  expect(service.asked()).toEqual([]);
  await client.login(rima.email, PASSWORD);
  expect(await all()).toEqual([false, [], false]);

  service.answers['PUT /api/account/history'] = [200];
  // The second entry is no `GameResult`, but has to be returned unchanged all the same.
  service.answers['GET /api/account/history'] = [200, { results: [result, 'newer'] }];
  service.answers['DELETE /api/account/history'] = [200];
  expect(await all()).toEqual([true, [result, 'newer'], true]);
});

test('no error and no address contains a password, a token or an e-mail address', async () => {
  // The service repeats the password in its error, so a client that copies the service’s text into
  // its own error would fail this test.
  const { client, service } = setUp({ [LOGIN]: [500, { error: PASSWORD }], [DELETE]: [500] });
  const failures = [
    client.login(rima.email, PASSWORD),
    client.signInWithGoogle(ID_TOKEN),
    client.deleteAccount(rima.email, PASSWORD),
  ].map((work) => work.catch((error: Error) => `${error.stack} ${JSON.stringify(error)}`));
  const said = [...(await Promise.all(failures)), ...service.urls].join('\n');
  // Trimmed, so that the password is found with or without the spaces around it.
  for (const secret of [PASSWORD.trim(), ID_TOKEN, rima.email]) expect(said).not.toContain(secret);
});
