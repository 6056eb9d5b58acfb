import { randomUUID } from 'node:crypto';

import type { APIRequestContext } from '@playwright/test';

/** An evening that somebody else has planned, for the next hour unless `more` says otherwise. */
export async function evening(request: APIRequestContext, more: object = {}) {
  const post = async (path: string, data: object, headers = {}) =>
    (await request.post(path, { data, headers })).json();
  const host = { email: `${randomUUID()}@example.com`, password: 'tea at seven' };
  const { token } = await post('/api/account/signup', host);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const plan = { name: 'Cards at ours', template: 'cards', city: 'Delft', locale: 'en', startsAt };
  const headers = { authorization: `Bearer ${token}` };
  const lina = { hostName: 'Lina', hostAvatarId: 7 };
  const { code } = await post('/api/nuvra', { ...plan, ...lina, ...more }, headers);
  const openTable = (game: string) => {
    const seat = { playerId: randomUUID(), token: randomUUID() + randomUUID(), avatarId: 7 };
    const table = { ...seat, name: 'Lina', requestId: randomUUID(), game, locale: 'en' };
    return post(`/api/nuvra/${code}/games`, table, headers);
  };
  return { code: code as string, openTable };
}

/** The code of an evening that somebody else has planned for the next hour. */
export const invitation = async (request: APIRequestContext): Promise<string> =>
  (await evening(request)).code;
