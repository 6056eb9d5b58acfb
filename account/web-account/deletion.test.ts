/*
 * Runs both ways of deleting an account against a fake service, whose answers are keyed by method
 * and path and can change between steps. The tests then look at what the device still holds,
 * because local data may go only once the service has confirmed the deletion or the ended session
 * proves it. Clients from one `setUp` share a store, like pages of one browser.
 */
import { WebAccountClient } from './client';
import { DELETE, ID_TOKEN, kind, omar, PASSWORD, rima, SESSION, setUp } from './test-device';

const DELETE_GOOGLE = 'POST /api/account/delete/google';

describe('deleting the account', () => {
  test('removes its data from the device, but only once the service has deleted it', async () => {
    const { client, service, kept } = setUp({ [DELETE]: [401] });
    await client.markGateSeen();
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Offline', avatarId: 2 });
    const before = kept();

    // With 9 characters this password fails the client's own length check, so no request is sent.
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
    const { client, service, kept } = setUp({ [DELETE]: [401] });
    await client.login(rima.email, PASSWORD);
    const remove = () => client.deleteAccount(rima.email, PASSWORD);
    // Even with the session ended, a 401 means a wrong password as long as no earlier deletion has
    // lost its answer.
    service.answers[SESSION] = [401];
    await expect(remove()).rejects.toMatchObject(kind('wrongCredentials'));

    // A 503 counts as "network", so the client remembers the token as possibly deleted. After
    // that, a 401 makes it ask for the session: 200 means that the account still exists, 401 that
    // it is gone.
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
      const { client, start, service } = setUp({ [DELETE]: [200], [DELETE_GOOGLE]: [200] });
      await client.login(rima.email, PASSWORD);
      // Makes this page remember its own token. Otherwise the deletion would read the token from
      // the store, by then the other user's, and clear that session.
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
    const { client, kept } = setUp({ [DELETE_GOOGLE]: [200] });
    await client.login(rima.email, PASSWORD);
    await client.saveProfile({ name: 'Offline', avatarId: 2 });
    await expect(client.deleteAccountWithGoogle('no token')).rejects.toMatchObject(kind('invalid'));
    // The caller gives no address here, so the client reads it from the stored owner before the
    // request, to find the unsent edit.
    await client.deleteAccountWithGoogle(ID_TOKEN);
    expect(kept()).toEqual([]);
  });
});
