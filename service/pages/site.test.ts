/*
 * Starts the service on folders made in a temporary directory and checks the status, headers and
 * body of its answers. Except for the first test, which has a folder of its own, the tests share
 * the web folder root and must run in order. The caching test creates root, and later ones replace
 * its index.html or add files to it. Each test starts its own service, so only the files carry
 * over from one test to the next.
 */
import { mkdirSync, mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { gunzipSync, gzipSync } from 'node:zlib';

import { startService } from '@/service/test-service';
import { copy } from '@/words/app/copy';

const folder = mkdtempSync(join(tmpdir(), 'lumora-'));
// All that the tests write lies below this one folder, so a single recursive delete clears it.
afterAll(() => rmSync(folder, { recursive: true }));
const root = join(folder, 'web');

/**
 * The dash, the 32 hexadecimal digits and the dot match HASHED_FILE in site.ts. With a shorter
 * digest, the script would get "no-cache" and the caching test would fail.
 */
const SCRIPT = '/_expo/static/js/web/index-a090356cea0bd90632feb68851dc8404.js';

test('a service that starts before the app is built hands it out as soon as it is there', async () => {
  const log = jest.spyOn(console, 'error');
  const site = join(folder, 'later');
  const { ask } = await startService({ site });
  // With no index.html to read, showPage passes the request on, and so does filesIn while the
  // folder is missing. Nothing is left to answer, hence the 404.
  expect((await ask('/')).status).toBe(404);
  mkdirSync(site);
  writeFileSync(join(site, 'index.html'), '<title>Lumora</title>');
  // The page comes back unchanged because it has no closing head tag, which is where withPreview
  // puts its tags.
  expect(await (await ask('/s/ABCDEFGH')).text()).toBe('<title>Lumora</title>');
  expect(log).not.toHaveBeenCalled();
});

test('browsers may keep the app’s files for good, but ask for its page each time', async () => {
  mkdirSync(join(root, '_expo/static/js/web'), { recursive: true });
  writeFileSync(join(root, 'index.html'), '<title>Lumora</title>');
  writeFileSync(join(root, SCRIPT), 'start()');
  // The packed copy lies beside the script under the same name plus ".gz", where serveStatic looks
  // for it when precompressed is on.
  writeFileSync(join(root, `${SCRIPT}.gz`), gzipSync('start()'));
  const { ask } = await startService({ site: root });
  const get = async (path: string) => {
    const answer = await ask(path, { headers: { 'accept-encoding': 'gzip' } });
    // Keeps only the first directive: "public, max-age=31536000, immutable" becomes "public".
    // Without the header, the value is undefined.
    return [answer.status, answer.headers.get('cache-control')?.split(',')[0]];
  };

  expect(await get(SCRIPT)).toEqual([200, 'public']);
  for (const page of ['/', '/s/ABCDEFGH', '/de/game/0123456789AB', '/index.html']) {
    expect([page, ...(await get(page))]).toEqual([page, 200, 'no-cache']);
  }
  // Files from before an update get a 404: a browser would take the app's page for a script.
  for (const gone of ['/_expo/static/js/web/index-0.js', '/assets/icon.png', '/.well-known/x']) {
    expect([gone, ...(await get(gone))]).toEqual([gone, 404, undefined]);
  }
  // The browser also offers br, but only a .gz copy exists, so that one must be chosen. The type
  // must still be that of the script, not of a gzip file.
  const packed = await ask(SCRIPT, { headers: { 'accept-encoding': 'gzip, br' } });
  expect(packed.headers.get('content-type')).toContain('text/javascript');
  expect(`${gunzipSync(Buffer.from(await packed.arrayBuffer()))}`).toBe('start()');
  // A client that does not offer gzip must get the plain file.
  expect(await (await ask(SCRIPT)).text()).toBe('start()');
  expect((await ask('/')).headers.get('x-frame-options')).toBe('DENY');
});

test('every link has the same preview picture, and chat apps may load it', async () => {
  // The page now needs a closing head tag. Without one, no preview is added and the match in shown
  // gives null.
  writeFileSync(join(root, 'index.html'), '<head><title>Lumora</title></head>');
  const { ask } = await startService({ site: root });
  // Returns the meta tags that mention "og:", in page order: first the description, then the
  // picture.
  const shown = async (path: string, headers = {}) =>
    (await (await ask(path, { headers })).text()).match(/<meta[^>]*og:[^>]*>/g);
  const picture = '<meta property="og:image" content="https://localhost/link.jpg" />';
  const preview = await shown('/', { 'x-forwarded-proto': 'https' });
  expect(preview).toEqual([expect.stringContaining(copy.ar.emptyTitle), picture]);
  for (const path of ['/index.html', '/s/ABCDEFGH', '/de/game/0123456789AB', '/fr/privacy']) {
    expect(await shown(path, { 'x-forwarded-proto': 'https' })).toEqual(preview);
  }
  // Without the forwarded header the origin falls back to http, so the picture's address follows
  // the protocol that the proxy reports.
  expect((await shown('/'))![1]).toContain('"http://localhost/link.jpg"');

  writeFileSync(join(root, 'link.jpg'), 'picture');
  const policy = 'cross-origin-resource-policy';
  // Other sites may embed the picture but not the page, so the two need different policies.
  expect((await ask('/link.jpg')).headers.get(policy)).toBe('cross-origin');
  expect((await ask('/')).headers.get(policy)).toBe('same-origin');
});

test('search engines list the home page and the legal pages, but no invitation', async () => {
  const { ask } = await startService({ site: root });
  const rule = async (path: string) => (await ask(path)).headers.get('x-robots-tag');
  for (const path of ['/', '/?from=chat', '/fr/privacy'])
    expect([path, await rule(path)]).toEqual([path, null]);
  // The last address shows the same page as "/", but showPage exempts only the exact path "/". The
  // query in "/?from=chat" does no harm, because the path is compared without it.
  for (const path of ['/s/ABCDEFGH', '/de/game/0123456789AB', '/index.html']) {
    expect([path, await rule(path)]).toEqual([path, 'noindex']);
  }
});

test('the service names the Android app that may open its links', async () => {
  // The publisher is fixed when a service starts, so each case starts a new one.
  const links = async (publisher: object) =>
    (await startService({ publisher, site: root })).ask('/.well-known/assetlinks.json');
  const answer = await links({ androidPackage: 'app.lumora', certificates: ['AA:BB'] });
  expect(answer.headers.get('content-type')).toContain('application/json');
  expect(await answer.json()).toMatchObject([
    {
      relation: ['delegate_permission/common.handle_all_urls'],
      target: { package_name: 'app.lumora', sha256_cert_fingerprints: ['AA:BB'] },
    },
  ]);
  // Without certificates there is nothing to vouch for the app, and the address must not fall
  // through to the app's page.
  expect((await links({ androidPackage: 'app.lumora' })).status).toBe(404);
});

test('phones can download the Android app, and get the newest one each time', async () => {
  const androidFolder = join(folder, 'android');
  const { ask } = await startService({ site: root, androidFolder });
  // The folder appears only after the service has started, and the second build replaces the first
  // under the same name. A copy kept by the browser would therefore hide the newer build. The
  // recursive option also lets the second mkdirSync accept the existing folder.
  for (const build of ['first', 'second']) {
    mkdirSync(androidFolder, { recursive: true });
    writeFileSync(join(androidFolder, 'lumora.apk'), build);
    const answer = await ask('/lumora.apk');
    expect(await answer.text()).toBe(build);
    expect(answer.headers.get('cache-control')).toBe('no-cache');
    expect(answer.headers.get('content-type')).toBe('application/vnd.android.package-archive');
  }
});
