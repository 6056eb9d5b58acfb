/*
 * Tests the adapter together with the real session and request code, against a table of answers
 * for each path and a store in memory. `setUp` returns the table, so a test fills in the answers
 * first and then calls the adapter or its session. It also records the cookie header of each
 * request. The last test is separate and checks which service addresses `accountModeFor` accepts.
 */
import { MemoryStore } from '@/platform/memory-store';

import { AccountAdapter } from './account-adapter';
import { accountModeFor } from './mode';

const ME = '/v1/account/me';
const SIGN_IN = '/v1/auth/sign-in/email';
const SIGN_UP = '/v1/auth/sign-up/email';
const SIGN_OUT = '/v1/auth/sign-out';

const rima = {
  principalId: '11111111-1111-4111-8111-111111111111',
  trust: 'verified',
  displayName: 'Rima',
};

function setUp() {
  const store = new MemoryStore();
  // Without a test's own entry, `me` says that nobody is signed in.
  const answers: Record<string, [status: number, body?: object, cookie?: string]> = {
    [ME]: [401],
  };
  const cookies: (string | undefined)[] = [];
  const fetch = jest.fn(async (url: string, { headers }: { headers: Record<string, string> }) => {
    // A path without an entry makes the destructuring throw, so an unplanned request fails like a
    // lost connection.
    const [status, body, cookie] = answers[url.replace('https://accounts.test', '')]!;
    cookies.push(headers.cookie);
    // With no body given the reply is empty text, which the request code turns into a null body.
    return new Response(JSON.stringify(body), {
      status,
      headers: cookie ? { 'set-cookie': cookie } : {},
    });
  });
  const adapter = new AccountAdapter({
    fetch,
    platform: 'android',
    schemeOrigin: 'lumora://',
    baseURL: 'https://accounts.test',
    store,
  });
  return { adapter, answers, cookies, fetch, store };
}

test('the session’s cookies are stored and sent back, until a logout deletes them', async () => {
  const { adapter, answers, cookies, fetch, store } = setUp();
  answers[SIGN_IN] = [200, {}, 'session=one; HttpOnly'];
  answers[ME] = [200, rima, 'session=two'];
  // A 401 must count as a finished sign-out, as the service has no session left to end.
  answers[SIGN_OUT] = [401];
  expect((await adapter.session.signIn('rima@x.org', 'pass')).account).toEqual(rima);
  await adapter.session.restore();
  // The sign-in goes out without a cookie, the `me` right after it sends `session=one` without the
  // `HttpOnly` attribute, and the restore sends the replacement `session=two`.
  expect(cookies).toEqual([undefined, 'session=one', 'session=two']);
  expect(fetch.mock.lastCall![1]).toMatchObject({ credentials: 'omit', redirect: 'manual' });

  expect((await adapter.session.logout()).status).toBe('needs-login');
  // The two entries are the cookies and the logout phase. The store cannot delete, so an empty
  // text means gone.
  expect([...store.entries.values()]).toEqual(['', '']);
});

// In the last two rows the adapter throws before it sets `lastSignIn`, which therefore keeps its
// initial "ok", and the session becomes unavailable.
test.each([
  [401, {}, 'credentials', 'needs-login'],
  [403, { code: 'EMAIL_NOT_VERIFIED' }, 'verify-email', 'needs-login'],
  [403, { code: 'BANNED' }, 'ok', 'unavailable'],
  [302, {}, 'ok', 'unavailable'],
])(
  'after a sign-in answered with %i %j, `lastSignIn` is "%s" and the status "%s"',
  async (status, body, lastSignIn, state) => {
    const { adapter, answers } = setUp();
    answers[SIGN_IN] = [status, body];
    expect((await adapter.session.signIn('rima@x.org', 'pass')).status).toBe(state);
    expect(adapter.lastSignIn).toBe(lastSignIn);
  },
);

test('signing up says when an address has an account, and refuses a password too long to sign in with', async () => {
  const { adapter, answers, fetch } = setUp();
  const body = { name: 'Rima', email: 'rima@x.org', password: 'x'.repeat(128) };
  answers[SIGN_UP] = [200];
  expect(await adapter.signUp(body)).toBe('pending-verification');
  answers[SIGN_UP] = [409, { code: 'USER_ALREADY_EXISTS' }];
  expect(await adapter.signUp(body)).toBe('exists');
  answers[SIGN_UP] = [500];
  await expect(adapter.signUp(body)).rejects.toThrow('Account service unavailable');
  // The value is set to "error" before the request, so it also holds after a throw.
  expect(adapter.lastSignUp).toBe('error');

  // Forgets the calls so far but keeps the implementation, so the next check sees just the attempt
  // with 129 characters.
  fetch.mockClear();
  await expect(adapter.signUp({ ...body, password: 'x'.repeat(129) })).rejects.toThrow();
  expect(fetch).not.toHaveBeenCalled();
});

test('the service is asked to send its mails, and a refusal is an error', async () => {
  const { adapter, answers, fetch } = setUp();
  answers['/v1/auth/request-password-reset'] = [200];
  answers['/v1/auth/send-verification-email'] = [429];
  await adapter.requestPasswordReset('rima@x.org');
  // Compares the body as text, so the order of its two properties matters as well.
  expect(fetch.mock.lastCall![1]).toMatchObject({
    body: '{"email":"rima@x.org","redirectTo":"https://accounts.test/reset"}',
  });
  await expect(adapter.resendVerification('rima@x.org')).rejects.toThrow('unavailable');
});

// Plain `http` is accepted in a development build alone, and a text without a scheme in neither.
test.each([
  ['', false, false],
  ['https://accounts.test', true, true],
  ['http://accounts.test', false, true],
  ['accounts', false, false],
])(
  'with the address "%s", a release uses the account service: %s, a development build: %s',
  (url, release, dev) => {
    expect([accountModeFor(url, false), accountModeFor(url, true)]).toEqual([release, dev]);
  },
);
