/*
 * Runs the service as a separate process and checks what can only be seen from outside: its exit
 * code, the lines it prints, the files it leaves, and what survives a kill and a restart. `launch`
 * spawns a script with settings for a fresh folder, `start` waits for the printed address, and
 * `send` talks to it over HTTP. `running` is the process that is killed after the test, so a test
 * ends the old one before it assigns another. `lastWords` keeps its process to itself, so that a
 * first service can go on beside it.
 */
import { type ChildProcess, spawn } from 'node:child_process';
import { randomUUID } from 'node:crypto';
import { once } from 'node:events';
import { mkdtempSync, readdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { connect } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { text } from 'node:stream/consumers';

import { plan, reply } from './gatherings/test-evening';
import { legalCopy } from './pages/legal/documents';
import { STOP_GRACE_MS } from './process';
import { waitUntil } from './test-service';

let folder: string;
let running: ChildProcess;

// Each test gets its own folder, so that no account or open data file of one test reaches the
// next.
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'lumora-'));
});
afterEach(() => {
  // SIGKILL cannot be caught, so this also ends a service that hangs while it stops. For a process
  // that has already ended it does nothing.
  running.kill('SIGKILL');
  rmSync(folder, { recursive: true });
});

/**
 * `settings` comes last in the environment, so a test can replace even DATA and HOST. With PORT 0
 * the system picks a free port, which only the printed address tells.
 */
const launch = (settings = {}, script = ['service/main.ts']) =>
  spawn(process.execPath, ['--import', 'tsx', ...script], {
    env: {
      ...process.env,
      DATA: join(folder, 'lumora.db'),
      HOST: '127.0.0.1',
      PORT: '0',
      ...settings,
    },
    stdio: ['ignore', 'pipe', 'pipe'],
  });

/**
 * Call this before whatever ends the process, since an exit that has already happened is not
 * reported again. The result is null if a signal killed the process.
 */
const ended = (service: ChildProcess) =>
  new Promise<number | null>((resolve) => service.on('exit', resolve));

/** Starts the service, and returns the address that it prints. */
async function start(settings = {}): Promise<string> {
  // Assigned before the wait, so that the process is killed after the test even if it never prints
  // an address.
  running = launch(settings);
  // Returning from this loop also destroys `stdout`. A test that needs later lines of it has to
  // use `launch` and read them itself.
  for await (const text of running.stdout!) {
    const [address] = /http:\S+/.exec(String(text)) ?? [];
    if (address) return address;
  }
  throw new Error('The service ended before it began');
}

/**
 * Parses the answer whatever its status is, so that tests can compare error bodies too. It rejects
 * if the connection breaks or the answer is not JSON.
 */
async function send(url: string, method: string, body?: object, headers = {}) {
  const answer = await fetch(url, { method, headers, body: body && JSON.stringify(body) });
  return answer.json();
}

const lina = { email: 'lina@example.com', password: 'a long password' };

/** Lets Lina sign up and plan an evening, and returns its code. */
async function planEvening(address: string): Promise<string> {
  const { token } = await send(`${address}/api/account/signup`, 'POST', lina);
  // One hour from now by the real clock. It is spread after `plan` below, so it wins over a time
  // given there.
  const startsAt = new Date(Date.now() + 3_600_000).toISOString();
  const authorization = { authorization: `Bearer ${token}` };
  const { code } = await send(`${address}/api/nuvra`, 'POST', { ...plan, startsAt }, authorization);
  return code;
}

test('a service that is killed while it writes keeps everything that it has confirmed', async () => {
  let address = await start();
  const code = await planEvening(address);

  // Holds only ids whose answer has arrived, which are the replies that the service has confirmed.
  const answered: string[] = [];
  /** Sends replies until the service is gone, so that it is killed while it handles some. */
  const keepWriting = async () => {
    // Ends only by an error, when the service is gone and `send` rejects.
    for (;;) {
      // The names may repeat: all twenty writers begin with `Guest 0`, as nothing is answered yet.
      // The ids are what is compared in the end.
      const body = { ...reply(`Guest ${answered.length}`), deviceId: randomUUID() };
      const { id } = await send(`${address}/api/nuvra/${code}/rsvp`, 'PUT', body);
      answered.push(id);
      // Every push is followed at once by this check, so the length is exactly 75 once, and the
      // other writers still have requests under way.
      if (answered.length === 75) running.kill('SIGKILL');
    }
  };
  // Each writer ends with a rejection, which `Promise.all` would pass on to the test.
  await Promise.allSettled(Array.from({ length: 20 }, keepWriting));

  address = await start();
  const { guests } = await send(`${address}/api/nuvra/${code}`, 'GET');
  const kept = guests.map(({ id }: { id: string }) => id);
  // More guests than `answered` are fine: a reply may have been stored although its answer never
  // got out.
  expect(kept).toEqual(expect.arrayContaining(answered));
});

/** Returns what a service prints that cannot start. */
async function lastWords(settings = {}): Promise<string> {
  // Not assigned to `running`, because some callers need the service that is already there.
  const service = launch(settings);
  let said = '';
  for (const output of [service.stdout!, service.stderr!]) {
    output.on('data', (text) => (said += text));
  }
  expect(await ended(service)).toBe(1);
  return said;
}

test('a service whose disk fails says so in one line and ends, and can be started again', async () => {
  // Loaded ahead of the service, this makes each `fs.fdatasync` call back after 1 ms with the
  // error code EIO, as if the disk refused to keep the data.
  const fault = `
    const fs = require('node:fs');
    fs.fdatasync = (_, end) => setTimeout(end, 1, Object.assign(new Error(), { code: 'EIO' }));`;
  const broken = join(folder, 'broken-disk.cjs');
  writeFileSync(broken, fault);
  const address = await start({ NODE_OPTIONS: `--require ${broken}` });
  let said = '';
  // The message goes to `stderr`, which `start` leaves unread and open.
  running.stderr!.on('data', (text) => (said += text));
  const code = ended(running);
  // The process ends before it answers, so the request breaks off instead of getting an error
  // body.
  await expect(send(`${address}/api/account/signup`, 'POST', lina)).rejects.toThrow();
  expect(await code).toBe(1);
  // The dot matches no line break and the pattern covers the whole output, so a stack trace or a
  // second line would fail here.
  expect(said).toMatch(/^Lumora ends: .*lumora\.db.*EIO.*\n$/);

  // Without NODE_OPTIONS the disk works again. Any status below 500 will do, as only the start
  // matters.
  expect((await fetch(await start())).status).toBeLessThan(500);
});

test('a service goes on when nobody reads what it prints any more', async () => {
  const address = await start();
  // `start` has already closed `stdout`, so from here on neither output has a reader.
  running.stderr!.destroy();
  const code = ended(running);
  // The service logs that it refuses this, as a stranger could make it do.
  expect((await fetch(`${address}/api/inner`)).status).toBe(503);
  // A second request shows that the process has outlived the failed write of its log.
  expect((await fetch(address)).status).toBeLessThan(500);
  running.kill('SIGTERM');
  expect(await code).toBe(0);
});

test('an account can be deleted for somebody who has asked for it by e-mail', async () => {
  let address = await start();
  const code = await planEvening(address);
  const stopped = ended(running);
  running.kill('SIGTERM');
  // The data file has to be free before the script opens it, since two processes cannot share it.
  await stopped;

  // The capitals differ from the address that signed up, which must still be found.
  running = launch({}, ['service/delete-account.ts', 'Lina@Example.com']);
  // Reading begins before the wait for the exit, so that no output is missed.
  const said = text(running.stdout!);
  expect(await ended(running)).toBe(0);
  // The service may use another file, if only it has been given the setting DATA.
  expect(await said).toContain(join(folder, 'lumora.db'));
  expect(readdirSync(folder)).toEqual(['lumora.db']);
  // Searches the raw bytes of the file, so even a remnant of a deleted record would be found.
  expect(readFileSync(join(folder, 'lumora.db')).includes('lina@example.com')).toBe(false);
  address = await start();
  expect(await send(`${address}/api/nuvra/${code}`, 'GET')).toEqual({ error: 'not_found' });
});

test('an invalid setting is named in one line', async () => {
  const { port } = new URL(await start());
  // The first service still uses `lumora.db`. With that file, the complaint could be about the
  // data instead of the port.
  const DATA = join(folder, 'other.db');
  expect(await lastWords({ DATA, PORT: port })).toBe(
    `Lumora cannot start. Port ${port} is in use.\n`,
  );
  // Each value is tried alone. The address in HOST belongs to no machine, so it fails only when
  // the service listens, and DATA names a folder where a file is needed.
  const settings = {
    PORT: 'http',
    PROXY: '10.0.0.0/64',
    LUMORA_BUILD: '20270101',
    HOST: '192.0.2.1',
    PDOK: 'foo',
    DATA: folder,
  };
  for (const [name, value] of Object.entries(settings)) {
    // The computed name comes after `DATA`, so the last entry replaces `other.db`. Each service
    // has ended before the next starts, so they do not compete for that file.
    const words = await lastWords({ DATA, [name]: value });
    expect(words).toMatch(new RegExp(`^Lumora cannot start\\. ${name} .*${value}.*\\n$`));
  }
});

test('until somebody has an account, each start names the data file, which may be the wrong one', async () => {
  const wordsWhile = async (visit: (address: string) => Promise<unknown>) => {
    // Not `start`, which would close `stdout` after the address, while the warning is printed
    // after that.
    running = launch();
    let said = '';
    running.stdout!.on('data', (text) => (said += text));
    await waitUntil(() => said.includes('http:'));
    await visit(/http:\S+/.exec(said)![0]);
    const stopped = ended(running);
    running.kill('SIGTERM');
    await stopped;
    return said;
  };
  const warning = /^Lumora is at .*\n.*lumora\.db holds no account .*\n$/;
  expect(await wordsWhile(fetch)).toMatch(warning);
  // The warning appears here too, because it is printed before `planEvening` signs anybody up.
  // Only the third start finds the account.
  expect(await wordsWhile(planEvening)).toMatch(warning);
  expect(await wordsWhile(fetch)).toMatch(/^Lumora is at .*\n$/);
});

test('an empty setting counts as missing', async () => {
  const settings = { HOST: '', LUMORA_PACKAGE: 'app.lumora', LUMORA_APK: '', LUMORA_PUBLISHER: '' };
  const address = await start(settings);
  const read = async (page: string) => (await fetch(`${address}/en/${page}`)).text();
  expect(await read('download')).toContain(
    'https://play.google.com/store/apps/details?id=app.lumora',
  );
  expect(await read('imprint')).toContain(legalCopy.en.unnamed.publisher);
});

test('phones are offered the Android app that the service hands out, not a newer one of its code', async () => {
  // Has notes in English only, so the German page below has to show those.
  const latest = { version: '0.9', build: 499_000, notes: { en: ['Ludo is new.'] } };
  const address = await start({
    LUMORA_APK: '/lumora.apk',
    LUMORA_BUILD: '499000',
    LUMORA_LATEST: JSON.stringify(latest),
  });
  expect(await send(`${address}/download/lumora-android-test.json`, 'GET')).toEqual(latest);
  const page = await (await fetch(`${address}/de/download`)).text();
  expect(page).toContain('<bdi>0.9</bdi>');
  expect(page).toContain('Ludo is new.');
});

test('on a machine without IPv6, an address is also found if the first packet is lost', async () => {
  const names = join(folder, 'names.cjs');
  // Gives `places.test` an IPv4 and an IPv6 address, and passes other names on to the real lookup.
  // The server below listens only on the first, so giving that one up too early leaves nothing to
  // connect to.
  writeFileSync(
    names,
    `const dns = require('node:dns');
    const { lookup } = dns;
    const addresses = [{ address: '127.0.0.1', family: 4 }, { address: '::1', family: 6 }];
    dns.lookup = (name, options, done) =>
      name === 'places.test' ? done(null, addresses) : lookup(name, options, done);`,
  );
  // While this server waits for its input, it accepts nobody. Once its queue is full, the first
  // packet of each connection is dropped.
  const source = spawn(process.execPath, [
    '--eval',
    `const answer = JSON.stringify({ response: { docs: [] } });
    const server = require('node:http').createServer((_, reply) => reply.end(answer));
    server.listen({ host: '127.0.0.1', port: 0, backlog: 1 }, () => {
      console.log(server.address().port);
      require('node:fs').readSync(0, Buffer.alloc(1));
    });`,
  ]);
  try {
    // The server prints its port just before it blocks, so the first output holds the whole
    // number.
    const port = Number(String((await once(source.stdout, 'data'))[0]));
    const address = await start({
      NODE_OPTIONS: `--require ${names}`,
      PDOK: `http://places.test:${port}`,
    });
    // These connections fill the short queue. Their errors are caught, since an unhandled one
    // would end the test run.
    for (let phone = 0; phone < 3; phone += 1) connect(port, '127.0.0.1').on('error', () => null);
    // One byte ends the blocking read after half a second. The server then accepts connections,
    // and a packet that is sent again gets through.
    setTimeout(() => source.stdin.write('.'), 500);
    const search = { query: 'Damrak', scope: 'nl', locale: 'nl' };
    expect(await send(`${address}/api/places/search`, 'POST', search)).toMatchObject({
      results: [],
    });
  } finally {
    // This process is not `running`, so nothing else would end it.
    source.kill();
  }
});

test('a second service cannot start with the data file that the first one uses', async () => {
  const address = await start();
  expect(await lastWords()).toMatch(/^Lumora cannot start\. .*lumora\.db is in use/);

  const account = { email: 'lina@example.com', password: 'a long password' };
  await send(`${address}/api/account/signup`, 'POST', account);
  // Killed this way, the service cannot release the file itself, so its hold on the file has to
  // end with the process.
  running.kill('SIGKILL');
  expect(await send(`${await start()}/api/account/login`, 'POST', account)).toMatchObject({
    email: account.email,
  });
});

test('phones behind a proxy are told apart by the address that it forwards', async () => {
  const address = await start();
  const credentials = { email: 'lina@example.com', password: 'a long password' };
  await send(`${address}/api/account/signup`, 'POST', credentials);
  const logIn = (phone: string, password: string) =>
    send(
      `${address}/api/account/login`,
      'POST',
      { ...credentials, password },
      {
        'x-forwarded-for': phone,
      },
    );
  // Ten wrong guesses use up the limit of this address, so the eleventh attempt is refused even
  // with the right password. The same account can still be opened from the next address.
  for (let guess = 0; guess < 10; guess += 1) await logIn('192.0.2.7', 'a guess at it');
  expect(await logIn('192.0.2.7', credentials.password)).toEqual({ error: 'rate_limited' });
  expect(await logIn('192.0.2.8', credentials.password)).toMatchObject({
    email: 'lina@example.com',
  });
});

// The second SIGHUP arrives about 5 ms after the first, while the service is stopping, and must
// not cut that short.
test.each([
  ['is told to stop', ['SIGTERM']],
  ['loses its terminal', ['SIGHUP', 'SIGHUP']],
] as const)(
  'a service that %s first answers the running requests, and leaves a single data file',
  async (_, signals) => {
    const address = await start();
    const body = JSON.stringify({ email: 'lina@example.com', password: 'a long password' });
    const answers = Array.from({ length: 8 }, (_, guest) =>
      fetch(`${address}/api/account/signup`, {
        method: 'POST',
        body: body.replace('lina', `guest${guest}`),
      }),
    );
    // This phone asks again over the same connection as soon as it has an answer.
    const request = `HTTP/1.1\r\nhost: localhost\r\ncontent-length: ${body.length}\r\n\r\n${body}`;
    const phone = connect(Number(new URL(address).port), '127.0.0.1');
    phone.on('error', () => undefined).write(`POST /api/account/signup ${request}`);
    phone.on('data', () => phone.write(`POST /api/suggestions ${request}`));
    // After the first answer the service is surely at work, and the other signups may still be
    // running when the signal comes.
    await Promise.race(answers);
    const stopped = ended(running);
    const told = Date.now();
    for (const signal of signals) {
      running.kill(signal);
      await new Promise((resolve) => setTimeout(resolve, 5));
    }
    const statuses = (await Promise.all(answers)).map(({ status }) => status);
    expect(statuses).toEqual(Array(8).fill(200));
    expect(await stopped).toBe(0);
    // After STOP_GRACE_MS the service would end with code 0 in any case. Only the time shows that
    // no open connection, such as that of the asking phone, held it up.
    expect(Date.now() - told).toBeLessThan(STOP_GRACE_MS);
    // A side file of the database would show that the store was not closed properly.
    expect(readdirSync(folder)).toEqual(['lumora.db']);
  },
);
