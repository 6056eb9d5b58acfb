/*
 * Writes 500 gatherings to a file, starts the service on it as a process of its own, and lets 500
 * phones read over HTTP at the same time. Each phone reads five paths side by side, 26 answers in
 * all, and the times of all phones go into one sorted list. The store has to be closed before the
 * service starts, and the folder stays until the service has ended.
 */
import { spawn } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { mkdtempSync, rmSync } from 'node:fs';
import { Agent, get } from 'node:http';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { performance } from 'node:perf_hooks';

import { Accounts } from '@/service/accounts/accounts';
import { Store } from '@/service/database';
import { BringLists } from '@/service/gatherings/bring-lists';
import { Gatherings } from '@/service/gatherings/gatherings';
import { Guests } from '@/service/gatherings/guests';
import { tokenHash } from '@/service/secrets';

import { report } from './measure';

// An evening with many gatherings at once: each phone has its gathering open for half a minute, and
// reads it about as often as the app does. The service is one process, which does most of its work
// on one core.
const PHONES = 500;
const GUESTS = 8;
const SECONDS = 30;
const READS: [path: string, everySeconds: number][] = [
  ['', 5],
  ['/bring', 5],
  ['/games', 5],
  ['/room?after=0&tz=Europe%2FAmsterdam', 5],
  ['/night', 15],
];

type Phone = { code: string; device: string };

async function fill(file: string): Promise<Phone[]> {
  const store = new Store(file);
  const accounts = new Accounts(store);
  const guests = new Guests(store);
  const gatherings = new Gatherings(store, guests, Date.now);
  const bring = new BringLists(store);
  const host = await accounts.signUp('host@example.com', 'a long password');
  const startsAt = new Date(Date.now() + 600_000).toISOString();

  const phones = Array.from({ length: PHONES }, (): Phone => {
    const { code } = gatherings.create(host, {
      name: 'Cards at ours',
      template: 'cards',
      startsAt,
      timezone: 'Europe/Amsterdam',
      city: 'Delft',
      locale: 'en',
      placeKind: 'online',
    });
    const device = randomUUID();
    // Guest 0 is the owner of the phone. The store gets the hash of the device's id, while the
    // phone sends the id itself.
    for (let guest = 0; guest < GUESTS; guest += 1) {
      guests.add(
        code,
        { name: 'Omar', status: 'coming', adults: 1, kids: 0, avatarId: 3, color: 'mint' },
        { device: tokenHash(guest === 0 ? device : randomUUID()) },
      );
    }
    const visit = gatherings.visit(code, { account: host, device: null, hostToken: null });
    for (const label of ['Tea', 'Nuts', 'Cake', 'Ice']) {
      bring.add(visit, { label, mode: 'open', icon: 'coffee' });
    }
    return { code, device };
  });
  store.close();
  return phones;
}

/**
 * The number of sockets has no limit here, so no read waits for a free one, which would count as
 * time of the service.
 */
const agent = new Agent({ keepAlive: true });

/** Returns how long an answer takes, up to its last byte. */
function read(url: string, device: string): Promise<number> {
  const start = performance.now();
  return new Promise((resolve, reject) =>
    get(url, { agent, headers: { 'x-device-id': device } }, (answer) => {
      // One wrong status makes the whole benchmark fail, so that quick error answers cannot
      // improve the times. The later call of `resolve` then has no effect.
      if (answer.statusCode !== 200) reject(new Error(`${answer.statusCode} from ${url}`));
      answer.resume().on('end', () => resolve(performance.now() - start));
    }).on('error', reject),
  );
}

async function usePhone(address: string, { code, device }: Phone): Promise<number[]> {
  const times = READS.map(async ([path, everySeconds]) => {
    const own: number[] = [];
    const wait = (seconds: number) => new Promise((done) => setTimeout(done, seconds * 1000));
    // Spreads the first reads over the interval. Otherwise all phones would ask at the same
    // moment.
    await wait(Math.random() * everySeconds);
    for (let turn = 0; turn < SECONDS / everySeconds; turn += 1) {
      own.push(await read(`${address}/api/nuvra/${code}${path}`, device));
      // The pause begins after the answer, so a slow answer puts off the next read instead of
      // overlapping with it.
      await wait(everySeconds);
    }
    return own;
  });
  return (await Promise.all(times)).flat();
}

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
const file = join(folder, 'lumora.db');
const phones = await fill(file);
const service = spawn(process.execPath, ['--import', 'tsx', 'service/main.ts'], {
  env: { ...process.env, DATA: file, HOST: '127.0.0.1', PORT: '0' },
  stdio: ['ignore', 'pipe', 'inherit'],
});
try {
  // Port 0 lets the system choose a free port, so the address is known only from what the service
  // prints.
  const address = await new Promise<string>((resolve, reject) => {
    service.stdout.on('data', (text) => resolve(/http:\S+/.exec(String(text))![0]));
    service.on('exit', () => reject(new Error('The service did not start')));
  });
  const times = (await Promise.all(phones.map((phone) => usePhone(address, phone)))).flat();
  times.sort((a, b) => a - b);
  // With 13,000 answers this is place 12,870, so 129 answers took at least as long.
  const slowest = times[Math.floor(times.length * 0.99)]!;
  report(`the slowest hundredth of ${times.length} answers to ${PHONES} phones`, slowest, 50);
} finally {
  agent.destroy();
  // Listens before the kill, so that the exit is not missed. The folder goes only once the process
  // no longer has the file open.
  const ended = once(service, 'exit');
  service.kill('SIGKILL');
  await ended;
  rmSync(folder, { recursive: true });
}
