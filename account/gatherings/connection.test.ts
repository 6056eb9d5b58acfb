/*
 * Follows one client from failed starts to sign-out, and checks that sign-in state reaches it
 * through the functions that `connection` hands over. The steps build on each other: the good
 * start must come after two failed ones, and the counts at the end go on from those after the
 * login.
 */
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import {
  invitationIdentityRevision,
  invitationSessionHeaders,
  onInvitationIdentityChange,
} from '@/account/web-account/session-headers';
import { httpFetch } from '@/platform/http';
import { settings } from '@/platform/settings';

import { connection } from './connection';

const TOKEN = 't'.repeat(43);

test('the app has one gatherings client, which knows who is signed in', async () => {
  const { webOrigin } = settings;
  settings.webOrigin = 'http://lumora.test';
  await expect(connection()).rejects.toThrow('Release connections require HTTPS');
  settings.webOrigin = 'https://lumora.test/with/path';
  // HTTPS gets this origin past the first check, but the client's constructor refuses it. The
  // failed promise must then be dropped, or the two calls below would get the same error.
  await expect(connection()).rejects.toThrow('invitation:invalid:0');
  settings.webOrigin = webOrigin;
  const [client, same] = await Promise.all([connection(), connection()]);
  expect(same).toBe(client);

  const changed = jest.fn();
  const stop = onInvitationIdentityChange(changed);
  expect(await invitationSessionHeaders()).toEqual({});
  const session = { email: 'rima@x.org', name: null, avatarId: null, token: TOKEN };
  jest.mocked(httpFetch as unknown as typeof fetch).mockResolvedValueOnce(Response.json(session));
  await mobileWebAccount().login('rima@x.org', 'correct horse');
  const headers = { authorization: `Bearer ${TOKEN}`, 'x-client': 'native' };
  expect(await client.sessionHeaders!()).toEqual(headers);
  expect(client.identityRevision()).toBe(invitationIdentityRevision());
  expect([changed.mock.calls.length, invitationIdentityRevision()]).toEqual([2, 2]);

  stop();
  await mobileWebAccount().signOut();
  expect(await invitationSessionHeaders()).toEqual({});
  // Signing out raises the revision from 2 to 3, while the stopped listener stays at 2 calls.
  expect([changed.mock.calls.length, invitationIdentityRevision()]).toEqual([2, 3]);
});
