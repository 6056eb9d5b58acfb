/*
 * Follows a profile edit from `saveProfile` into the store and on to the service. An edit that
 * cannot be sent stays under a key of its account's address, and the next login or reading of that
 * account sends it. It leaves the store once the service has taken it or refused it as invalid.
 */
import { kind, LOGIN, omar, PASSWORD, PROFILE, rima, SESSION, setUp } from './test-device';

describe('an edit of the profile', () => {
  const edit = { name: 'Rima K', avatarId: 9 };

  test('made offline is shown at once, and sent when the account is read next', async () => {
    const { client, service, start, kept } = setUp();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Older edit', avatarId: 1 });
    expect(await client.saveProfile(edit)).toEqual({ ...rima, ...edit });

    // Discards the requests recorded so far, so that the list below holds only those of the later
    // client.
    service.asked();
    // The service changes the name here, which shows that its answer replaces the edit as sent.
    service.answers[PROFILE] = ({ body }) => [200, { ...rima, ...body, name: 'Rima K.' }];
    const later = start();
    expect(await later.currentAccount()).toEqual({ ...rima, ...edit, name: 'Rima K.' });
    expect(service.calls.at(-1)!.body).toEqual(edit);
    expect(service.asked()).toEqual([SESSION, PROFILE]);
    expect(kept().sort()).toEqual(['web-account.owner.v1', 'web-account.token.v1']);
  });

  test('waits for its own account while another one is signed in', async () => {
    const { client, service } = setUp();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile(edit);
    await client.signOut();
    service.answers[PROFILE] = ({ body }) => [200, { ...rima, ...body }];
    service.asked();
    await client.login(omar.email, PASSWORD);
    // No profile request follows the login, because the waiting edit is stored under the other
    // address.
    expect(service.asked()).toEqual([LOGIN]);
    await client.signOut();
    expect(await client.login(rima.email, PASSWORD)).toEqual({ ...rima, ...edit });
  });

  test('that the service refuses is dropped, so that the user can still sign in', async () => {
    const { client, service, store } = setUp({ [PROFILE]: [400, { error: 'invalid' }] });
    await client.login(rima.email, PASSWORD);
    await expect(client.saveProfile(edit)).rejects.toMatchObject(kind('invalid'));
    expect(await client.currentAccount()).toEqual(rima);

    // Without an answer for the profile, the edit stays on the device, so the next login has one
    // to send and drop.
    delete service.answers[PROFILE];
    await client.saveProfile(edit);
    service.answers[PROFILE] = [400, { error: 'invalid' }];
    expect(await client.login(rima.email, PASSWORD)).toEqual(rima);

    // The key is still there because dropping an edit writes an empty value. The test then stores
    // broken JSON under it, which must count as no edit.
    const pending = [...store.entries.keys()].find((key) => key.includes('pending'))!;
    expect(pending).toBe('web-account.profile.pending.v1.72_69_6d_61_40_78_2e_6f_72_67');
    store.entries.set(pending, '{"name":');
    expect(await client.currentAccount()).toEqual(rima);
  });

  test('stays on the device if the service answers for another account', async () => {
    const { client, kept } = setUp({ [PROFILE]: [200, omar] });
    await client.login(rima.email, PASSWORD);
    // This "invalid" comes from comparing the addresses after a successful answer, not from a
    // refusal, so the edit is not dropped.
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
    const { client, service } = setUp({ [PROFILE]: [200, rima] });
    // While signed out, `saveProfile` returns null before it stores anything.
    expect(await client.saveProfile(profile)).toBeNull();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile(profile);
    expect(service.calls.at(-1)!.body).toEqual(sent);
  });
});
