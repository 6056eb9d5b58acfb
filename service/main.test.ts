import { type ChildProcess, spawn } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

import { plan, reply } from './gatherings/test-evening';

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
let running: ChildProcess;

afterAll(() => {
  running.kill('SIGKILL');
  rmSync(folder, { recursive: true });
});

/** Resolves to the address at which the service says it is. */
async function start(): Promise<string> {
  running = spawn(process.execPath, ['--import', 'tsx', 'service/main.ts'], {
    env: { ...process.env, DATA: join(folder, 'lumora.db'), HOST: '127.0.0.1', PORT: '0' },
    stdio: ['ignore', 'pipe', 'inherit'],
  });
  for await (const text of running.stdout!) {
    const [address] = /http:\S+/.exec(String(text)) ?? [];
    if (address) return address;
  }
  throw new Error('The service ended before it began');
}

async function send(url: string, method: string, body?: object, headers = {}) {
  const answer = await fetch(url, { method, headers, body: body && JSON.stringify(body) });
  return answer.json();
}

test('a service that is killed while it writes has kept everything that it answered', async () => {
  let address = await start();
  const credentials = { email: 'lina@example.com', password: 'a long password' };
  const { token } = await send(`${address}/api/account/signup`, 'POST', credentials);
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const authorization = { authorization: `Bearer ${token}` };
  const { code } = await send(`${address}/api/nuvra`, 'POST', { ...plan, startsAt }, authorization);

  const answered: string[] = [];
  const writes = Array.from({ length: 200 }, async (_, guest) => {
    const body = { ...reply(`Guest ${guest}`), deviceId: randomUUID() };
    const { id } = await send(`${address}/api/nuvra/${code}/rsvp`, 'PUT', body);
    answered.push(id);
    if (answered.length === 100) running.kill('SIGKILL');
  });
  const results = await Promise.allSettled(writes);
  expect(results.filter(({ status }) => status === 'rejected').length).toBeGreaterThan(0);

  address = await start();
  const { guests } = await send(`${address}/api/nuvra/${code}`, 'GET');
  const kept = guests.map(({ id }: { id: string }) => id);
  expect(kept).toEqual(expect.arrayContaining(answered));
  expect(answered.length).toBeGreaterThanOrEqual(100);
}, 60_000);
