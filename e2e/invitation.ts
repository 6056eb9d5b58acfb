import { randomUUID } from 'node:crypto';

import type { APIRequestContext } from '@playwright/test';

/**
 * Returns the code of a gathering that a new host has planned, and the token of the host's account.
 * It starts in an hour, unless `more` says otherwise.
 */
export async function gathering(request: APIRequestContext, more: object = {}) {
  const post = async (path: string, data: object, headers = {}) =>
    (await request.post(path, { data, headers })).json();
  const host = { email: `${randomUUID()}@example.com`, password: 'tea at seven' };
  const { token } = await post('/api/account/signup', host);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const evening = { name: 'Cards at ours', template: 'cards', city: 'Delft', locale: 'en' };
  const plan = { ...evening, startsAt, hostName: 'Lina', hostAvatarId: 7, ...more };
  const headers = { authorization: `Bearer ${token}` };
  const { code }: { code: string } = await post('/api/nuvra', plan, headers);
  return { code, token: token as string };
}

export const invitation = async (request: APIRequestContext, more?: object): Promise<string> =>
  (await gathering(request, more)).code;

/** Returns the code of a challenge that another player has started. */
export async function challenge(request: APIRequestContext): Promise<string> {
  const id = () => randomUUID();
  const host = { playerId: id(), token: id() + id(), name: 'Lina', avatarId: 1 };
  const data = { ...host, requestId: id(), locale: 'en' };
  return (await (await request.post('/api/challenges', { data })).json()).code;
}
