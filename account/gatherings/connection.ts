import {
  invitationIdentityRevision,
  invitationIdentitySettled,
  invitationSessionHeaders,
} from '@/account/web-account/session-headers';
import { isSafeForTokens, webOriginStore } from '@/account/web-origin';
import { randomUuid } from '@/platform/random-uuid';
import { settings } from '@/platform/settings';

import { InvitationClient } from './client';

let client: Promise<InvitationClient> | null = null;

/**
 * Returns the app's one gatherings client, once no sign-in is under way. After a failed start, the
 * next call tries again.
 */
export async function connection(): Promise<InvitationClient> {
  if (!isSafeForTokens(settings.webOrigin)) throw new Error('Release connections require HTTPS');
  await invitationIdentitySettled();
  client ??= connect().catch((error) => {
    client = null;
    throw error;
  });
  return client;
}

/** Returns the ID by which the web service knows this device. */
export const deviceId = async (): Promise<string> => (await connection()).device();

async function connect(): Promise<InvitationClient> {
  const { webOrigin } = settings;
  const made = new InvitationClient(webOrigin, webOrigin, await webOriginStore(), randomUuid);
  made.sessionHeaders = invitationSessionHeaders;
  made.identityRevision = invitationIdentityRevision;
  return made;
}
