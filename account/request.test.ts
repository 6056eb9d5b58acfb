/*
 * Tests `fetchJson` mostly against real HTTP servers on this machine, so that statuses, headers,
 * redirects and unfinished bodies pass through the real web transport. Each test starts its
 * servers with `serve`, which records them for the cleanup after the test. The last two tests use
 * a fake transport instead, because they count what was done before a request was refused or given
 * up.
 */
import { createServer, type RequestListener, type Server } from 'node:http';
import type { AddressInfo } from 'node:net';

import { httpFetch } from '@/platform/http.web';

import { fetchJson } from './request';
import { serviceClock } from './service-clock';

const servers: Server[] = [];

async function serve(answer: RequestListener): Promise<string> {
  // Port 0 lets the system pick a free port, which can be read only once the server is listening.
  const server = createServer(answer).listen(0, '127.0.0.1');
  servers.push(server);
  await new Promise((resolve) => server.once('listening', resolve));
  return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
}

afterEach(() => {
  // `splice(0)` empties the shared list as it hands out the servers, so none is closed again after
  // the next test.
  for (const server of servers.splice(0)) {
    // `close` waits for open connections, such as that of the answer that never ends, so they are
    // cut first.
    server.closeAllConnections();
    server.close();
  }
});

test('a JSON answer is returned whatever its status, but a Wi-Fi login page is an error', async () => {
  // Read anew at each request, so one server can play all the cases.
  let answer: [number, string];
  const origin = await serve((_request, response) => {
    response.statusCode = answer[0];
    response.end(answer[1]);
  });
  const ask = (status: number, text: string) => {
    answer = [status, text];
    return fetchJson(origin, { transport: httpFetch });
  };
  expect(await ask(409, '{"error":"taken"}')).toEqual({
    ok: false,
    status: 409,
    body: { error: 'taken' },
  });
  for (const status of [200, 401, 404, 502]) {
    await expect(ask(status, '<html>Sign in to this Wi-Fi</html>')).rejects.toThrow();
  }
  // JSON that breaks off halfway must reject too, even with status 200.
  await expect(ask(200, '{"codes":["AB')).rejects.toThrow();
});

test('a clock that is a day off is corrected by the service, but not by a Wi-Fi login page', async () => {
  const day = 24 * 3_600_000;
  let [ahead, text] = [day, '<html>'];
  const origin = await serve((_request, response) => {
    response.setHeader('date', new Date(Date.now() + ahead).toUTCString());
    response.end(text);
  });
  // Measures how far the service clock is from the device's after one more request. A rejected
  // request is swallowed, since only its effect on the clock matters.
  const off = async () => {
    await fetchJson(origin, { transport: httpFetch }).catch(() => undefined);
    return serviceClock.now() - Date.now();
  };
  // To within five seconds: the header has only whole seconds, and the clock runs on.
  expect(await off()).toBeCloseTo(0, -4);
  text = '{}';
  // With -4 digits, `toBeCloseTo` accepts a difference below 10 000 / 2 = 5000 ms.
  expect(await off()).toBeCloseTo(day, -4);
  // A lead of 30 seconds must give an offset of about 0, not 30 000: so small a difference is
  // ignored, and the day learned before is dropped.
  ahead = 30_000;
  expect(await off()).toBeCloseTo(0, -4);
});

test('a redirect is refused before a token reaches its target', async () => {
  const reached = jest.fn();
  const elsewhere = await serve((_request, response) => {
    reached();
    response.end('{}');
  });
  const origin = await serve((_request, response) => {
    response.writeHead(307, { location: `${elsewhere}/` }).end();
  });
  const headers = { authorization: 'Bearer secret' };
  await expect(fetchJson(origin, { headers, transport: httpFetch })).rejects.toThrow();
  // The rejection alone would not prove this: the request could have failed after the target had
  // received the token.
  expect(reached).not.toHaveBeenCalled();
});

test('the time limit covers a body that never ends, and the caller can give up earlier', async () => {
  // Sends the headers and one character but never ends the answer, so the wait is for the body.
  const origin = await serve((_request, response) => void response.write('{'));
  const slow = fetchJson(origin, { transport: httpFetch, timeoutMs: 100 });
  await expect(slow).rejects.toThrow('timed out');

  // This request has the default limit of 15 000 ms, so it is the abort that ends it early.
  const screen = new AbortController();
  const left = fetchJson(origin, { transport: httpFetch, guard: { signal: screen.signal } });
  screen.abort();
  await expect(left).rejects.toThrow();
});

test.each(['http://lumora.test/', 'http://192.168.1.20/', 'ftp://localhost/'])(
  'nothing is sent to %s, where others could read it',
  async (url) => {
    const transport = jest.fn();
    await expect(fetchJson(url, { transport })).rejects.toThrow('https');
    expect(transport).not.toHaveBeenCalled();
  },
);

test.each([
  [0, []],
  [1, ['headers']],
  [2, ['headers', 'send']],
  [3, ['headers', 'send', 'read']],
])(
  'a request that is no longer wanted after %i waits stops, having done only %j',
  async (waits, done) => {
    const steps: string[] = [];
    const step = (name: string) => void steps.push(name);
    const check = () => {
      // Throws once `waits` steps are done. With 2, the checks after 0 and 1 steps pass, and the
      // one after sending throws, so the body is never read.
      if (steps.length === waits) throw new Error('replaced');
    };
    const request = fetchJson('https://lumora.test/', {
      guard: { check },
      headers: async () => (step('headers'), {}),
      transport: async () => {
        step('send');
        return { ok: true, status: 200, text: async () => (step('read'), '{}') };
      },
    });
    await expect(request).rejects.toThrow('replaced');
    expect(steps).toEqual(done);
  },
);
