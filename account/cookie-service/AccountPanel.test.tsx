/*
 * Tests the account panel as a user meets it, with the real adapter and session underneath and
 * just the network, the store and the choice of adapter replaced. `show` renders the panel against
 * a table of answers and waits until the first restore is over. The tests then type and tap, and
 * compare what is on the screen and which requests were sent. The table and the list of requests
 * are shared with the running panel, so a test can change an answer or empty the list halfway.
 */
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';

import { MemoryStore } from '@/platform/memory-store';

import { AccountAdapter } from './account-adapter';
import { AccountPanel } from './AccountPanel';
import { accountAdapter } from './mobile-account';
import { accountCopy } from './panel-copy';

// Jest moves this call above the imports, so the panel also gets the mocked `accountAdapter`,
// which `show` then makes resolve to its own adapter.
jest.mock('./mobile-account');

const words = accountCopy.en;
const rima = {
  principalId: '11111111-1111-4111-8111-111111111111',
  trust: 'verified',
  displayName: 'Rima',
};

type Reply = [status: number, body?: object];

/** Shows the panel. `answers` has the service's answer for the last part of each address. */
async function show(answers: Record<string, Reply | Promise<Reply>>) {
  const asked: [to: string, body: unknown][] = [];
  const fetch = async (url: string, { body }: { body?: string }) => {
    const to = url.replace(/^.*\/v1\/\w+\//, '');
    asked.push([to, body && JSON.parse(body)]);
    // An address without an entry is answered with 401. For `me` that means nobody is signed in,
    // so a test gets the sign-in form unless it says otherwise. The `await` lets an entry be a
    // promise that the test settles later.
    const [status, reply = {}] = await (answers[to] ?? [401]);
    return new Response(JSON.stringify(reply), { status });
  };
  const adapter = new AccountAdapter({
    fetch,
    platform: 'android',
    schemeOrigin: 'lumora://',
    baseURL: 'https://accounts.test',
    store: new MemoryStore(),
  });
  jest.mocked(accountAdapter).mockResolvedValue(adapter);
  render(<AccountPanel lang="en" />);
  await screen.findByTestId('account-panel');
  // The restore that starts on mounting must be over first, or the form would not be there to type
  // into.
  await waitFor(() => expect(screen.queryByText(words.restoring)).toBeNull());
  return { asked, answers };
}

const tap = (name: string) => userEvent.press(screen.getByRole('button', { name }));
const submit = () => userEvent.press(screen.getByTestId('account-submit'));
const type = (field: string, text: string) =>
  fireEvent.changeText(screen.getByTestId(`account-${field}`), text);

test('after a refused sign-in, the panel says why, and only the password must be typed again', async () => {
  await show({ 'sign-in/email': [401] });
  type('email', 'rima@x.org');
  type('password', 'a wrong password');
  await submit();
  expect(screen.getByTestId('account-note')).toHaveTextContent(words.wrongPassword);
  expect(screen.getByTestId('account-email')).toHaveDisplayValue('rima@x.org');
  expect(screen.getByTestId('account-password')).toHaveDisplayValue('');
});

test('a user who has not confirmed their address can have the link sent again', async () => {
  const { asked } = await show({
    'sign-in/email': [403, { code: 'EMAIL_NOT_VERIFIED' }],
    'send-verification-email': [200],
  });
  type('email', ' rima١@x.org\u200e');
  type('password', 'the right password');
  await submit();
  expect(screen.getByText(words.verifyBody)).toBeVisible();
  await tap(words.resend);
  expect(asked.at(-1)).toEqual(['send-verification-email', { email: 'rima1@x.org' }]);
  expect(screen.getByTestId('account-note')).toHaveTextContent(words.resetSent);
});

test('a user who has forgotten the password is sent a link, or told that it failed', async () => {
  const { asked, answers } = await show({ 'request-password-reset': [503] });
  await tap(words.forgot);
  type('email', 'rima@x.org');
  await submit();
  expect(screen.getByTestId('account-note')).toHaveTextContent(words.unavailable);

  // The answers are looked up at the time of each request, so this changes the next one without a
  // new render. The address is still in the field from the failed attempt.
  answers['request-password-reset'] = [200];
  await submit();
  expect(screen.getByTestId('account-note')).toHaveTextContent(words.resetSent);
  const body = { email: 'rima@x.org', redirectTo: 'https://accounts.test/reset' };
  expect(asked.at(-1)).toEqual(['request-password-reset', body]);
});

test('a sign-up with a password that is too short or too long is not sent', async () => {
  const { asked } = await show({ 'sign-up/email': [200] });
  await tap(words.needAccount);
  type('name', ' Rima ');
  type('email', 'rima@x.org');
  // Drops the request of the first restore, so that the list holds just what the sign-up sends. It
  // empties the same array that `fetch` pushes to.
  asked.length = 0;
  // One character below the minimum of 12, and one above the maximum of 128.
  for (const [length, note] of [
    [11, words.shortPassword],
    [129, words.checkForm],
  ] as const) {
    type('password', 'x'.repeat(length));
    await submit();
    expect(screen.getByTestId('account-note')).toHaveTextContent(note);
  }
  expect(asked).toEqual([]);

  type('password', 'x'.repeat(12));
  await submit();
  // Twelve characters are enough, the name goes out trimmed, and no request for the account
  // follows the sign-up.
  expect(asked).toEqual([
    ['sign-up/email', { name: 'Rima', email: 'rima@x.org', password: 'x'.repeat(12) }],
  ]);
  expect(screen.getByText(words.verifyTitle)).toBeVisible();
});

test('the panel shows a sign-out before the service has answered', async () => {
  // The promise below runs its callback at once, so `answer` is already the real `resolve` when
  // the panel sends the sign-out.
  let answer = (_reply: Reply) => {};
  await show({ me: [200, rima], 'sign-out': new Promise((resolve) => (answer = resolve)) });
  expect(await screen.findByText('Rima')).toBeVisible();
  await tap(words.signOut);
  expect(screen.getByText(words.loggingOut)).toBeVisible();
  await act(async () => answer([200]));
  expect(await screen.findByTestId('account-email')).toBeVisible();
});

test('after a failure of the service, the user can try again', async () => {
  const { answers } = await show({ me: [500] });
  expect(await screen.findByText(words.unavailable)).toBeVisible();
  answers.me = [200, rima];
  await tap(words.retry);
  expect(await screen.findByText('Rima')).toBeVisible();
});
