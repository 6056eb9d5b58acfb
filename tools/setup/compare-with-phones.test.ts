/*
 * Runs the comparison in a Node.js process of its own against a small HTTP server that lives in
 * the test process, and checks the doubt that it prints. Each case chooses what the server answers
 * and what the last release was; the child gets its address and settings through the environment.
 */
import { execFile } from 'node:child_process';
import type { Server } from 'node:http';
import type { AddressInfo } from 'node:net';
import { promisify } from 'node:util';

import { serve } from '@hono/node-server';

import type { Publisher } from '@/service/pages/pages';
import { startService } from '@/service/test-service';

/**
 * The relative import resolves against the working directory, so the tests must run from the
 * project's root. A missing doubt is printed as the word "null", which the table below expects.
 */
const SCRIPT = `
  import { compareWithPhones } from './tools/setup/compare-with-phones.mjs';
  const { FINGERPRINT, LAST } = process.env;
  console.log((await compareWithPhones(FINGERPRINT, JSON.parse(LAST))).doubt);
`;

/** Answers to everybody who asks for the app's release with the key "AA", and returns the doubt. */
async function doubtAt(fetch: (request: Request) => Response | Promise<Response>, last = {}) {
  // Port 0 lets the system pick a free port, which is known only once the server listens.
  const server = serve({ fetch, port: 0 }) as Server;
  await new Promise((resolve) => server.once('listening', resolve));
  const { port } = server.address() as AddressInfo;
  const env = {
    ...process.env,
    LUMORA_ORIGIN: `http://localhost:${port}`,
    LUMORA_PACKAGE: 'com.example.lumora',
    FINGERPRINT: 'AA',
    LAST: JSON.stringify(last),
  };
  const script = ['--input-type=module', '--eval', SCRIPT];
  // This must not block: the server answers from this same process, so a synchronous call would
  // leave the child's requests hanging until they time out.
  const { stdout } = await promisify(execFile)(process.execPath, script, { env });
  server.close();
  return stdout.trim();
}

const present = { androidPackage: 'com.example.lumora', certificates: ['AA'] };
const otherKey = { LUMORA_PACKAGE: 'com.example.lumora', LUMORA_CERTIFICATE: 'BB' };

test.each<[string, Publisher, object, string]>([
  ['has the same app', present, {}, 'null'],
  // The last release may never have reached the service.
  ['has the same app, unlike the last release', present, otherKey, 'null'],
  ['has no app yet', {}, {}, 'null'],
  ['has the app with another key', { ...present, certificates: ['BB'] }, {}, 'refuse'],
  ['has no app yet, unlike the last release', {}, otherKey, 'refuse'],
  ['has an app of another name', { ...present, androidPackage: 'com.lumora' }, {}, 'com.lumora'],
])('a service that %s', async (_name, publisher, last, doubt) => {
  const { fetch } = await startService({ publisher });
  expect(await doubtAt(fetch, last)).toContain(doubt);
});

test('a website that is not the service, and a service that is down', async () => {
  const missing = 'No Lumora service answers at http://localhost:';
  expect(await doubtAt(() => new Response('<h1>Bakery</h1>'))).toContain(missing);
  const down = () => new Response('', { status: 502 });
  // The empty body is no JSON, so only the status is left to report: 502 ends up in the brackets.
  expect(await doubtAt(down)).toMatch(new RegExp(`^${missing}\\d+ \\(HTTP 502\\)\\.$`));
  // What is known for certain comes first.
  expect(await doubtAt(down, otherKey)).toContain('refuse');
});
