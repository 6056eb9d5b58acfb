/*
 * Runs the gatherings API over a database in memory, with fixed tables in place of real ones, and
 * asks it over HTTP as a signed-in host. What comes back shows how the list of tables depends on a
 * request header, and that finished games reach the night's results.
 */
import { Hono } from 'hono';

import type { NuvraGame } from '@/contracts/gathering-tables';

import { Accounts } from '../accounts/accounts';
import { Store } from '../database';
import { Api } from '../http';
import { gatheringsApi } from './api';
import { HOUR, plan } from './test-evening';

const table = (game: NuvraGame['game']): NuvraGame => ({
  code: '0123456789AB',
  game,
  phase: 'lobby',
  playerCount: 1,
  expiresAt: new Date(Date.now() + HOUR).toISOString(),
});
const finished = {
  kind: 'table' as const,
  at: new Date().toISOString(),
  game: 'xo',
  players: [{ name: 'Lina', avatarId: 7 }],
  scores: [1],
  winners: [0],
};

test('a gathering shows its tables to phones that can draw them, and what was played there', async () => {
  const service = new Hono();
  const store = new Store(':memory:');
  const accounts = new Accounts(store);
  gatheringsApi(new Api(service, accounts), {
    store,
    tables: { of: () => [table('trix'), table('color-cards')], finished: () => [finished] },
    onCancel: () => undefined,
    now: Date.now,
  });
  const host = await accounts.signUp('lina@example.com', 'a long password');
  const authorization = `Bearer ${accounts.openSession(host)}`;
  const ask = async (path: string, request: RequestInit = {}) => {
    const headers = { authorization, ...request.headers };
    // The merged headers must come after the request's own fields, whose headers would otherwise
    // replace them and drop the authorization.
    return (await service.request(`/api/nuvra${path}`, { ...request, headers })).json();
  };
  // This service runs on the real clock, so the fixed start in the shared plan is replaced by one
  // an hour from now.
  const startsAt = new Date(Date.now() + HOUR).toISOString();
  const { code } = await ask('', { method: 'POST', body: JSON.stringify({ ...plan, startsAt }) });

  const names = async (drawn: string) => {
    const { games } = await ask(`/${code}/games`, { headers: { 'x-lumora-games': drawn } });
    return games.map(({ game }: NuvraGame) => game);
  };
  // The phone names no game that it can draw, so only color-cards is held back.
  expect(await names('')).toEqual(['trix']);
  expect(await names('color-cards@1')).toEqual(['trix', 'color-cards']);
  expect(await ask(`/${code}/night`)).toMatchObject({ rows: [finished], memory: { games: 1 } });
});
