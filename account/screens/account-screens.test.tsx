/*
 * Drives the account dialog and the account row of the settings through a real `WebAccountClient`,
 * so that each tap runs through the screen and the client and ends at a `TestService` with
 * prepared answers. An answer is looked up when its request is made, so a test can replace it
 * between two taps and press the same button again. A request without an answer fails like a lost
 * connection, which some tests use on purpose. Service, store and client are new for each test;
 * the mocked modules and `settings` are shared by the whole file and are therefore set again
 * before each one.
 */
import { act, fireEvent, render, screen, userEvent } from '@testing-library/react-native';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { connection } from '@/account/gatherings/connection';
import type { GoogleAnswer } from '@/account/google/adapter';
import { googleSignInCopy } from '@/account/google/copy';
import { googleAuth } from '@/account/google/google-auth';
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { WebAccountClient } from '@/account/web-account/client';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { webOriginStore } from '@/account/web-origin';
import { MemoryStore } from '@/platform/memory-store';
import { offerToSavePassword } from '@/platform/password-manager';
import { settings } from '@/platform/settings';

import { accountDeletionCopy } from './deletion-copy';
import { WebAccountGate } from './WebAccountGate';
import { WebAccountRow } from './WebAccountRow';

// Jest moves these calls above the imports, so the screens get the mocked modules as well, not
// only this file.
jest.mock('@/account/web-account/mobile-web-account');
jest.mock('@/account/google/google-auth');
jest.mock('@/platform/password-manager');

/**
 * The Google texts stay under a key of their own because they have an `errors` group too; spread
 * in with the others, it would replace `words.errors`.
 */
const words = { ...accountCopy.en, ...accountScreenCopy.en, google: googleSignInCopy.en };
const deletion = accountDeletionCopy.en;
const account = { email: 'lina@example.com', name: 'Lina', avatarId: 5 };
const session = { ...account, token: 'a'.repeat(43) };

/**
 * `TestService` builds the same string from method, path and query. A key that differs in one
 * character leaves the request without an answer, and the test then sees a network error.
 */
const SIGN_UP = 'POST /api/account/signup';
const LOGIN = 'POST /api/account/login';
const DELETE = 'POST /api/account/delete';

/**
 * Must be awaited, since a press by `userEvent` is asynchronous. It throws if no button, or more
 * than one, has the name.
 */
const tap = (name: string) => userEvent.press(screen.getByRole('button', { name }));
/**
 * Sets the whole text in one event, so a second call for the same field replaces the text instead
 * of adding to it.
 */
const type = (label: string, text: string) =>
  fireEvent.changeText(screen.getByLabelText(label), text);

let service: TestService;
let store: MemoryStore;

beforeEach(() => {
  store = new MemoryStore();
  service = new TestService({ 'GET /api/account/session': [200, account] });
  const { transport } = service;
  const client = new WebAccountClient({ apiBase: 'https://lumora.test', store, transport });
  // Gives the same client to every caller within a test. `signedInRow` relies on this: it logs in
  // on the client that the row then reads.
  jest.mocked(mobileWebAccount).mockReturnValue(client);
  jest.mocked(googleAuth).mockReturnValue(null);
  // One test empties this shared setting, so it has to be filled again before the next.
  settings.googleClientId = 'lumora';
});

/**
 * Because `signIn` is async, a promise passed as `answer` is waited for: as long as it is pending,
 * Google’s sign-in counts as open. Call this again to change the answer for the next press.
 */
function google(answer: GoogleAnswer | Promise<GoogleAnswer>) {
  const adapter = { signIn: async () => answer, signInSilently: jest.fn(), signOut: jest.fn() };
  jest.mocked(googleAuth).mockReturnValue(adapter);
}

describe('the account dialog', () => {
  const gate = (visible: boolean, onDone = jest.fn()) => (
    <WebAccountGate lang="en" onDone={onDone} visible={visible} />
  );

  test('keeps what was typed when it is closed and opened again, until the user has logged in', async () => {
    service.answers[LOGIN] = [200, session];
    const onDone = jest.fn();
    render(gate(true, onDone));
    await tap(words.login);
    type(words.email, account.email);
    type(words.password, 'trix and tarneeb');
    // Only `visible` changes, and the gate stays mounted. Unmounting it here would test something
    // else, as state held in the component would be lost.
    screen.rerender(gate(false, onDone));
    screen.rerender(gate(true, onDone));
    await tap(words.login);
    expect(screen.getByLabelText(words.password)).toHaveDisplayValue('trix and tarneeb');

    await tap(words.submitLogin);
    expect(onDone).toHaveBeenCalledTimes(1);
    // The test leaves `visible` true after `onDone`, so the fields are still there to be read.
    // They must be empty, or the next user of the phone would find the e-mail address and
    // password.
    expect(screen.getByLabelText(words.email)).toHaveDisplayValue('');
    expect(screen.getByLabelText(words.password)).toHaveDisplayValue('');
  });

  // An `undefined` answer leaves the request unanswered and stands for a lost connection. In the
  // last row the service would accept the sign-up, so the message about the nine-character
  // password can only come from the app’s own check.
  test.each<[string, [number, object?] | undefined, string]>([
    ['trix and tarneeb', undefined, words.networkError],
    ['trix and tarneeb', [409, { error: 'email_taken' }], words.errors.emailTaken],
    ['trix and tarneeb', [409, { error: 'google_taken' }], words.google.errors.failed],
    ['trix and tarneeb', [429, { error: 'rate_limited' }], words.errors.tooManyTries],
    ['9 letters', [200, session], words.errors.weakPassword],
  ])('a sign-up with "%s", answered %j, says "%s"', async (password, answer, message) => {
    if (answer) service.answers[SIGN_UP] = answer;
    const onDone = jest.fn();
    render(gate(true, onDone));
    await tap(words.createAccount);
    type(words.email, account.email);
    type(words.password, password);
    await tap(words.submitSignup);
    expect(await screen.findByRole('alert')).toHaveTextContent(message);
    expect(onDone).not.toHaveBeenCalled();

    // The message disappears as soon as the user corrects the form.
    type(words.password, 'tarneeb and trix');
    expect(screen.queryByRole('alert')).toBeNull();
  });

  test('has the phone offer to save a password only once the service has accepted it', async () => {
    // The mock is shared by the whole file, and a log-in in an earlier test must not count here.
    jest.mocked(offerToSavePassword).mockClear();
    render(gate(true));
    await tap(words.login);
    type(words.email, account.email);
    type(words.password, 'a wrong password');
    service.answers[LOGIN] = [401];
    await tap(words.submitLogin);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.errors.wrongCredentials);
    expect(offerToSavePassword).not.toHaveBeenCalled();

    // The form still holds what was typed before the refusal, so pressing again is enough. The
    // same password now passes because only the prepared answer decides.
    service.answers[LOGIN] = [200, session];
    await tap(words.submitLogin);
    expect(offerToSavePassword).toHaveBeenCalledTimes(1);
  });

  test('disables everything else while Google’s sign-in is open', async () => {
    // The promise below runs its callback at once, so `choose` already holds the real `resolve`
    // when the dialog is rendered.
    let choose = (_answer: GoogleAnswer) => {};
    google(new Promise((resolve) => (choose = resolve)));
    render(gate(true));
    await tap(words.login);
    await tap(words.google.continue);
    for (const button of screen.getAllByRole('button')) expect(button).toBeDisabled();
    expect(screen.getByLabelText(words.password)).toHaveProp('readOnly', true);

    // The state changes only after the promise has resolved; the awaited `act` lets those updates
    // finish before the checks.
    await act(async () => choose({ kind: 'cancelled' }));
    expect(screen.queryByRole('alert')).toBeNull();
    expect(screen.getByRole('button', { name: words.submitLogin })).toBeEnabled();
  });

  test('says that Google is unavailable once its button is pressed on a device without it', async () => {
    const onDone = jest.fn();
    render(gate(true, onDone));
    // `googleAuth` returns null here, as set before each test, while the client ID is present: the
    // button is shown and fails only when pressed.
    await tap(words.google.continue);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.google.errors.unavailable);
    expect(onDone).not.toHaveBeenCalled();
  });

  test('sends members who sign in with Google, but have only a password, to the log-in', async () => {
    google({ kind: 'token', idToken: 'a.b.c' });
    service.answers['POST /api/account/google'] = [409, { error: 'email_taken' }];
    render(gate(true));
    await tap(words.google.continue);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.errors.emailTaken);
  });

  test('has no Google button in a build without a Google client ID', async () => {
    settings.googleClientId = '';
    render(gate(true));
    // Shows that the dialog has been rendered, so that the missing Google button below is not just
    // an empty screen.
    expect(screen.getByRole('button', { name: words.guestPromptContinue })).toBeOnTheScreen();
    expect(screen.queryByRole('button', { name: words.google.continue })).toBeNull();
  });
});

describe('the account in the settings', () => {
  // Logs in through the client before the row is rendered, then waits until the row has read the
  // account. Answers that the row needs while it loads, such as the state of the Google link, must
  // be set before this call.
  async function signedInRow() {
    service.answers[LOGIN] = [200, session];
    await mobileWebAccount().login(account.email, 'trix and tarneeb');
    render(<WebAccountRow lang="en" onSignIn={jest.fn()} />);
    await screen.findByText(account.email);
  }

  test('offers no sign-up while the account is being read', async () => {
    const { answer, give } = laterAnswer();
    // Puts a token straight into the store, without a log-in, so that the row’s first reading is
    // the request that is held back.
    store.entries.set('web-account.token.v1', session.token);
    service.answers['GET /api/account/session'] = answer;
    render(<WebAccountRow lang="en" onSignIn={jest.fn()} />);
    await act(flushPromises);
    expect(screen.queryByRole('button', { name: words.rowSignup })).toBeNull();
    await act(async () => give([200, account]));
    expect(await screen.findByText(account.email)).toBeVisible();
  });

  test('says that a logout could not be stored, but shows the user as logged out', async () => {
    await signedInRow();
    // Set only after the log-in, which has to store its token.
    store.failure = new Error('full');
    await tap(words.logout);
    expect(await screen.findByText(words.networkError)).toBeVisible();
    expect(screen.getByRole('button', { name: words.rowSignup })).toBeEnabled();
  });

  test.each(['logged out', 'deleted the account'])(
    'once the user has %s, the phone forgets the gatherings they host, but not those they joined',
    async (way) => {
      // Only the first code gets a `host.` entry below. That entry is what separates a hosted
      // gathering from a joined one, as both are in the index.
      const [hosted, invited] = ['HNSTED22', 'NVITED22'];
      const origin = await webOriginStore();
      await origin.set('index', JSON.stringify([hosted, invited]));
      await origin.set(`host.${hosted}`, session.token);
      await signedInRow();
      if (way === 'logged out') {
        // The service does not answer this: a logout must also work without a connection.
        await tap(words.logout);
      } else {
        service.answers[DELETE] = [200];
        await tap(deletion.open);
        type(deletion.passwordOnly, 'trix and tarneeb');
        await tap(deletion.submit);
      }
      await screen.findByRole('button', { name: words.rowSignup });
      // The context holds the bare code and no longer any host key. The index below is rewritten
      // with the remaining code, not removed as a whole.
      expect(await (await connection()).gameContext(hosted)).toEqual({ nuvraCode: hosted });
      expect(await origin.get('index')).toBe(JSON.stringify([invited]));
    },
  );

  test('only the right password deletes the account', async () => {
    await signedInRow();
    await tap(deletion.open);
    expect(screen.getByRole('button', { name: deletion.submit })).toBeDisabled();
    service.answers[DELETE] = [401];
    type(deletion.passwordOnly, 'a wrong password');
    await tap(deletion.submit);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.errors.wrongCredentials);
    // The second press sends the password that is still in the field, so a refusal must neither
    // close the form nor empty it.
    service.answers[DELETE] = [429, { error: 'rate_limited' }];
    await tap(deletion.submit);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.errors.tooManyTries);

    service.answers[DELETE] = [200];
    await tap(deletion.submit);
    expect(await screen.findByText(deletion.done)).toBeVisible();
    expect(screen.getByRole('button', { name: words.rowSignup })).toBeEnabled();
  });

  test('can also be deleted with Google; a user who cancels sees no error', async () => {
    google({ kind: 'cancelled' });
    await signedInRow();
    await tap(deletion.open);
    await tap(words.google.deleteConfirm);
    expect(screen.queryByRole('alert')).toBeNull();

    // Replaces the adapter while the form is open. The next press only gets the token if the
    // screen asks `googleAuth` again instead of keeping the first adapter.
    google({ kind: 'token', idToken: 'a.b.c' });
    // The same status means a wrong password in the other form, but here it has to be reported as
    // a Google account that does not match.
    service.answers['POST /api/account/delete/google'] = [401];
    await tap(words.google.deleteConfirm);
    expect(await screen.findByRole('alert')).toHaveTextContent(words.google.errors.conflict);

    service.answers['POST /api/account/delete/google'] = [200];
    await tap(words.google.deleteConfirm);
    expect(await screen.findByText(deletion.done)).toBeVisible();
  });

  test('keeps the link to Google if the account has no password', async () => {
    // Says that the link can be removed, so the button is offered; the refusal comes only from the
    // request itself, and the row must then still show the link.
    service.answers['GET /api/account/google'] = [200, { linked: true, canUnlink: true }];
    service.answers['POST /api/account/google/unlink'] = [409, { error: 'password_required' }];
    await signedInRow();
    await userEvent.press(await screen.findByRole('button', { name: words.google.unlink }));
    expect(await screen.findByRole('alert')).toHaveTextContent(
      words.google.errors.passwordRequired,
    );
    expect(screen.getByText(words.google.linked)).toBeVisible();
  });
});
