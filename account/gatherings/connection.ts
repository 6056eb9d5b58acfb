import {
  invitationIdentityRevision,
  invitationIdentitySettled,
  invitationSessionHeaders,
} from '@/account/session-headers';
import { isSafeForTokens, webOriginStore } from '@/account/web-origin';
import { randomUuid } from '@/platform/random-uuid';
import { settings } from '@/platform/settings';

import { InvitationClient } from './client';

let client: Promise<InvitationClient> | null = null;

/**
 * The one gatherings client of the app, as soon as nobody is signing in. A start that failed is tried
 * again by the next caller.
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

/** Names this phone to the web service, and to nobody else. */
export const deviceId = async (): Promise<string> => (await connection()).device();

async function connect(): Promise<InvitationClient> {
  const { webOrigin } = settings;
  const made = new InvitationClient(webOrigin, webOrigin, await webOriginStore(), randomUuid);
  made.sessionHeaders = invitationSessionHeaders;
  made.identityRevision = invitationIdentityRevision;
  return made;
}
