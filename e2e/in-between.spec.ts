/*
 * Puts a small HTTP proxy between the browser and the service, so that a test can swap single
 * answers for an unrelated page and later let the real ones through. `proxy` is made anew before
 * each test and closed after it, and its `instead` is the switch that tests set and clear while a
 * page is open. The tests that go through it open `proxy.origin`. The later ones open the service
 * directly, and disturb the phone's clock or its connection instead.
 */
import { createServer, request as ask, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

import { expect, type Page } from '@playwright/test';

import { browserWithoutAccount } from './device';
import { invitation } from './invitation';
import { test } from './phones';

test.use({ locale: 'en' });

/** A proxy in front of the service. It passes on each request unless `instead` has answered it. */
class ServiceProxy {
  /**
   * Returning true means that it has written the response itself, and false lets the request go on
   * to the service. It is read anew at each request, so setting it to null takes effect while the
   * page stays open.
   */
  instead: ((path: string, response: ServerResponse) => boolean) | null = null;
  origin = '';
  private readonly server: Server;

  /**
   * `request.url` begins with a slash and is simply appended to `service`, which therefore must
   * not end with one.
   */
  constructor(service: string) {
    this.server = createServer((request, response) => {
      if (this.instead?.(request.url!, response)) return;
      const { method, headers } = request;
      const onward = ask(service + request.url, { method, headers }, (answer) => {
        response.writeHead(answer.statusCode!, answer.headers);
        answer.pipe(response);
      });
      // Without a listener, an `error` event would be thrown and end the process. Destroying the
      // response shows the browser a broken connection instead of leaving it waiting.
      onward.on('error', () => response.destroy());
      request.pipe(onward);
    });
  }

  async listen(): Promise<void> {
    // Port 0 lets the system pick a free port, so tests that run at the same time do not collide.
    // The port is known only once the server listens, so `origin` is empty until then.
    await new Promise<void>((resolve) => this.server.listen(0, '127.0.0.1', resolve));
    this.origin = `http://127.0.0.1:${(this.server.address() as AddressInfo).port}`;
  }

  close(): void {
    // `close` alone only stops new connections, while those that the browser still holds open
    // would keep the server alive.
    this.server.closeAllConnections();
    this.server.close();
  }
}

/**
 * By default, browsers keep a page in their cache for a tenth of its age, so this one would stay
 * for months.
 */
const maintenance = (response: ServerResponse) => {
  // With status 200, this looks like a success. Only its content tells that it is not the expected
  // answer.
  response.writeHead(200, {
    'content-type': 'text/html',
    'last-modified': 'Mon, 01 Jan 2024 00:00:00 GMT',
  });
  response.end('<!doctype html><title>Back soon</title>');
};

/**
 * The keys become part of the test titles. A client that follows the redirect asks for
 * `/elsewhere`, which is outside `/api/` and so reaches the service.
 */
const pages = {
  maintenance,
  'a page that has gone': (response: ServerResponse) => response.writeHead(410).end('<p>Gone'),
  'a page that has moved': (response: ServerResponse) =>
    response.writeHead(301, { location: '/elsewhere' }).end(),
};

let proxy: ServiceProxy;

test.beforeEach(async ({ baseURL }) => {
  proxy = new ServiceProxy(baseURL!);
  await proxy.listen();
});
test.afterEach(() => proxy.close());

for (const [name, page] of Object.entries(pages)) {
  test(`an invitation opens once the service answers again, after ${name}`, async ({
    openPhone,
    request,
  }) => {
    const code = await invitation(request);
    const phone = await openPhone({ storageState: browserWithoutAccount(proxy.origin) });
    // The promise runs its function at once, so `instead` is set before the page opens. Other
    // requests to `/api/` get the page too, but only the one for this invitation counts as
    // answered.
    const answered = new Promise<void>((resolve) => {
      proxy.instead = (path, response) => {
        if (!path.startsWith('/api/')) return false;
        page(response);
        if (path === `/api/nuvra/${code}`) resolve();
        return true;
      };
    });
    await phone.goto(`${proxy.origin}/s/${code}`);
    await answered;
    await expect(phone.getByText('Could not connect')).toBeVisible();
    // Nothing is tapped or reloaded after this, so the heading can only appear if the page tries
    // again by itself.
    proxy.instead = null;
    await expect(phone.getByRole('heading', { name: 'Cards at ours' })).toBeVisible();
  });
}

test('a screen opens at the next try after a proxy has answered with a page instead of its code', async ({
  openPhone,
}) => {
  const phone = await openPhone({ storageState: browserWithoutAccount(proxy.origin) });
  proxy.instead = (path, response) => {
    if (!path.includes('/LazyScreens-')) return false;
    maintenance(response);
    return true;
  };
  await phone.goto(proxy.origin);
  const games = phone.getByRole('tab', { name: 'Games' });
  await games.click();
  await expect(phone.getByText('went wrong')).toBeVisible();
  proxy.instead = null;
  await phone.getByRole('button', { name: 'Back' }).click();

  // Waiting for `load` starts before the tap, because the event could otherwise pass unnoticed.
  // This tap leads to a reload of the whole page, after which the tab has to be tapped once more.
  const again = phone.waitForEvent('load');
  await games.click();
  await again;
  await games.click();
  await expect(phone).toHaveTitle('Games · Lumora');
});

async function acceptInvitation(page: Page, code: string): Promise<void> {
  await page.goto(`/s/${code}`);
  const tap = (name: string) => page.getByRole('button', { name, exact: true }).click();
  await tap('I’m coming');
  await page.getByLabel('Your name', { exact: true }).fill('Omar');
  await tap('Save my reply');
  await expect(page.getByText('Your RSVP is saved')).toBeVisible();
}

test('a guest whose phone is a day ahead can still answer an invitation', async ({
  page,
  request,
}) => {
  const code = await invitation(request);
  // The clock is set before the page opens, so its scripts never see the real time. The gathering
  // starts in one hour, which on this phone is already 23 hours ago.
  await page.clock.install({ time: Date.now() + 24 * 3_600_000 });
  await acceptInvitation(page, code);
});

test('a guest who comes back from the score book without a connection still has the evening, and reads that it may have changed', async ({
  page,
  context,
  request,
}) => {
  await acceptInvitation(page, await invitation(request));
  await page.getByRole('tab', { name: 'Tonight' }).click();
  await page.getByRole('button', { name: /^Score Book/ }).click();
  // The score book has to be on the screen before the connection goes, since it could not be
  // loaded afterwards.
  await expect(page.getByText('What are you playing?')).toBeVisible();
  await context.setOffline(true);
  await page.getByRole('button', { name: 'Back', exact: true }).click();
  await expect(page.getByRole('heading', { name: 'Cards at ours' })).toBeVisible();
  await expect(page.getByText('Could not connect')).toBeInViewport({ ratio: 1 });
});
