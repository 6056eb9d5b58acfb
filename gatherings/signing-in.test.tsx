/*
 * Drives the whole app through its screens while a user signs in, and checks what becomes of the
 * page, the typed reply and the errors. The connection and the account are the app's own; the
 * network beneath them is answered by a `TestService`. A test calls `answer` before it signs in or
 * renders, and again when the service is to say something else from then on. `signIn` goes to the
 * account directly, whereas `enter` and `logIn` use the form. The account outlives a test, so the
 * invitation tests sign out after each.
 */
import { act, fireEvent, render, screen, userEvent, waitFor } from '@testing-library/react-native';
import { AppState } from 'react-native';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { connection } from '@/account/gatherings/connection';
import { googleSignInCopy } from '@/account/google/copy';
import { googleAuth } from '@/account/google/google-auth';
import { flushPromises, laterAnswer, TestService } from '@/account/test-service';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { httpFetch } from '@/platform/http';
import { settings } from '@/platform/settings';
import { copy } from '@/words/app/copy';

import { guestRecoveryCopy } from './copy/guest-recovery';
import { createStepsCopy } from './create/copy';
import { app, button, me, openReply, PAST, replied, Root, tap, times, words } from './test-app';
import { evening, host } from './test-gatherings';

jest.mock('@/account/gatherings/connection');
jest.mock('@/account/google/google-auth');
// These need a phone, which tests do not have.
jest.mock('./kit/DatePicker', () => ({ DatePicker: () => null }));
jest.mock('@/games/share/export-image', () => ({}));
jest.mock('./games/notices', () => ({ noticeAllowed: async () => false }));

describe('with the app’s own account', () => {
  const { connection: own } = jest.requireActual('@/account/gatherings/connection');
  const ABSENT = { gatherings: [], codes: [] };
  // Answers by method and path, each a status and mostly a body. There is none for logging in, so
  // a test that signs in has to bring its own.
  const LISTS = {
    'GET /api/account/nuvras': [200, ABSENT],
    'GET /api/account/attending': [200, ABSENT],
    'GET /api/nuvra/ABCD2345': [200, replied.event!],
    'POST /api/account/logout': [200],
  } satisfies TestService['answers'];

  const session = { email: 'omar@example.com', name: 'Omar', avatarId: 2, token: 't'.repeat(43) };
  const signIn = () => mobileWebAccount().login('omar@example.com', 'trix and tarneeb');

  // Builds a new service out of `LISTS` and `answers`, which win for the same path. What an
  // earlier call had set is gone unless it is passed again.
  function answer(answers: TestService['answers']) {
    const { transport } = new TestService({ ...LISTS, ...answers });
    jest.mocked(httpFetch as unknown as typeof transport).mockImplementation(transport);
    jest.mocked(connection).mockImplementation(own);
  }

  test('a wrong password is reported on an invitation, too', async () => {
    const login = laterAnswer();
    answer({ 'POST /api/account/login': login.answer });
    render(<Root autoJoin="ABCD2345" />);
    const account = accountCopy.en;
    await openReply();
    await tap(guestRecoveryCopy.en.signIn);
    await tap(account.login);
    fireEvent.changeText(screen.getByLabelText(account.email), 'omar@example.com');
    fireEvent.changeText(screen.getByLabelText(account.password), 'a wrong password');
    await tap(account.submitLogin);
    await act(async () => login.give([401]));
    expect(await screen.findByRole('alert')).toHaveTextContent(account.errors.wrongCredentials);
  });

  describe('on an invitation', () => {
    const { haveAccount, login, email, password, submitLogin, submitSignup, errors } =
      accountCopy.en;
    const { createAccount } = accountScreenCopy.en;
    const way = `${haveAccount} ${login}`;
    // Shows the invitation and waits for its heading, so that a test can then look things up at
    // once. It calls `answer`, so answers from before are dropped, and `more` has to bring those
    // still needed.
    const open = async (event: object, more: TestService['answers'] = {}) => {
      answer({ 'GET /api/nuvra/ABCD2345': [200, event], ...more });
      render(<Root autoJoin="ABCD2345" />);
      await screen.findByText('An invitation from Lina · Cards');
    };

    // A session left over would hide the button `way` from the next test, as it is not shown to
    // users who are signed in.
    afterEach(() => act(() => mobileWebAccount().signOut()));

    test.each([
      ['before the evening', times, 1],
      ['while replies are closed', { ...times, rsvpClosed: true }, 1],
      ['after the evening', { startsAt: PAST, endsAt: PAST }, 1],
      ['unless their saved reply offers it already', replied.event!, 0],
    ])('a guest finds one small button for signing in, %s', async (_when, event, offers) => {
      await open(evening(event));
      expect(screen.queryAllByRole('button', { name: way }).length).toBe(offers);
    });

    test('a host who signs in gets their own page, and a guest who does not keeps what they had typed', async () => {
      const hosted = evening({ ...times, isHost: true, myGuestId: host.id });
      await open(evening(times), { 'POST /api/account/login': [401] });
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Lina, from my other phone');
      fireEvent.changeText(screen.getByLabelText(words.adults), '3');
      await tap(words.maybe);
      const buttons = screen.getAllByRole('button');
      const [save, account] = [words.saveRsvp, way].map((name) => buttons.indexOf(button(name)));
      // Buttons are listed in the order of the screen: the offer to sign in must come after the
      // one that saves the reply.
      expect(account).toBeGreaterThan(save!);
      await tap(way);
      await tap(login);
      fireEvent.changeText(screen.getByLabelText(email), session.email);
      fireEvent.changeText(screen.getByLabelText(password), 'a wrong password');
      await tap(submitLogin);
      expect(await screen.findByRole('alert')).toHaveTextContent(errors.wrongCredentials);
      await userEvent.press(screen.getAllByRole('button', { name: copy.en.back }).at(-1)!);
      await tap(accountCopy.en.guestPromptContinue);
      expect(screen.getByLabelText(words.yourName)).toHaveProp(
        'value',
        'Lina, from my other phone',
      );
      expect(button(words.maybe)).toBeSelected();
      // A new name with one person in it must not replace the 3 adults that were typed.
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Lina');
      expect(screen.getByLabelText(words.adults)).toHaveDisplayValue('3');

      // From here on, the same code leads to a gathering of which this user is the host. Signing
      // in must make the page show that one.
      answer({
        'POST /api/account/login': [200, session],
        'GET /api/nuvra/ABCD2345': [200, hosted],
      });
      await act(signIn);
      expect(await screen.findByRole('button', { name: words.seeInvite })).toBeOnTheScreen();
      expect(screen.queryByRole('button', { name: way })).toBeNull();
    });

    // Works for logging in and for signing up: both forms have the same two labels, and `how` and
    // `submit` tell them apart.
    const enter = async (how: string, submit: string) => {
      await tap(how);
      fireEvent.changeText(screen.getByLabelText(email), session.email);
      fireEvent.changeText(screen.getByLabelText(password), 'trix and tarneeb');
      await tap(submit);
    };

    describe('a signed-in guest finds their own name', () => {
      const named = async (name: string) =>
        waitFor(() => expect(screen.getByLabelText(words.yourName)).toHaveProp('value', name));

      test.each([
        ['account', 'gathering'],
        ['gathering', 'account'],
      ] as const)('if the %s is answered before the %s', async (first, last) => {
        // Both requests stay open, so the loop below decides the order. It flushes after each
        // answer, so that the app has dealt with the first before the second comes.
        const late = { account: laterAnswer(), gathering: laterAnswer() };
        const answers = { account: session, gathering: evening(times) };
        answer({
          'POST /api/account/login': [200, session],
          'GET /api/account/session': late.account.answer,
          'GET /api/nuvra/ABCD2345': late.gathering.answer,
        });
        await act(signIn);
        render(<Root autoJoin="ABCD2345" />);
        for (const one of [first, last]) {
          await act(async () => late[one].give([200, answers[one]]));
          await act(flushPromises);
        }
        await named('Omar');
      });

      test('after logging in there', async () => {
        await open(evening(times), { 'POST /api/account/login': [200, session] });
        await tap(way);
        await enter(login, submitLogin);
        await named('Omar');
      });
    });

    test.each([
      ['reads what to do if that was themselves', {}, 1],
      ['reads nothing of it beside the offer to link that reply', { claimableGuestId: me.id }, 0],
    ])('a signed-in guest whose name is listed %s', async (_what, more, notes) => {
      answer({
        'POST /api/account/login': [200, session],
        'GET /api/account/session': [200, session],
      });
      // Has to come before `open`, which drops the answer to the login.
      await act(signIn);
      await open(evening({ ...times, guests: [host, me], ...more }));
      // The note is about the name, so it is looked for once the name is there; before that,
      // finding none would prove nothing.
      await waitFor(() =>
        expect(screen.getByLabelText(words.yourName)).toHaveProp('value', 'Omar'),
      );
      expect(screen.queryAllByText(words.listedSignedIn)).toHaveLength(notes);
      expect(screen.queryByText(words.listed)).toBeNull();
    });

    test('a name that was changed on another phone is there after a return to the app, unless the guest has typed one', async () => {
      const listen = jest.mocked(AppState.addEventListener);
      // Forgets the listeners of earlier tests, so that `returnAfter` calls only those added from
      // here on.
      listen.mockClear();
      let account: [number, object] = [200, session];
      answer({ 'POST /api/account/login': [200, session] });
      await act(signIn);
      // A function, so that each request gets `account` as it is then; `returnAfter` changes it
      // without a new service.
      await open(evening(times), { 'GET /api/account/session': () => account });
      const name = () => screen.getByLabelText(words.yourName).props.value;
      const returnAfter = async (reading: typeof account) => {
        account = reading;
        // Tells the app that it is in the foreground again, upon which it reads the session anew.
        act(() => listen.mock.calls.forEach(([, listener]) => listener('active')));
        await act(flushPromises);
        await act(flushPromises);
        return name();
      };
      await waitFor(() => expect(name()).toBe('Omar'));
      expect(await returnAfter([200, { ...session, name: 'Omar K.' }])).toBe('Omar K.');
      // A failed reading keeps the last name and does not sign the guest out.
      expect(await returnAfter([503, {}])).toBe('Omar K.');
      expect(screen.queryByRole('button', { name: way })).toBeNull();

      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Omar & Rana');
      expect(await returnAfter([200, { ...session, name: 'Omar Khatib' }])).toBe('Omar & Rana');
    });

    describe('a guest who logs in there', () => {
      // Sets what the service says to the account before the form is sent, since the invitation is
      // shown by the new answer after the login. The password field is gone once the login has
      // succeeded.
      const logIn = async (event: object) => {
        answer({
          'POST /api/account/login': [200, session],
          'GET /api/nuvra/ABCD2345': [200, event],
        });
        await tap(way);
        await enter(login, submitLogin);
        await waitFor(() => expect(screen.queryByLabelText(password)).toBeNull());
      };
      // The name differs from the account's, Omar, so the tests can tell which of the two was
      // kept.
      const type = async () => {
        await open(evening(times));
        fireEvent.changeText(screen.getByLabelText(words.yourName), 'Rana');
        fireEvent.changeText(screen.getByLabelText(words.kids), '3');
        await tap(words.maybe);
      };

      test('still finds what they had typed', async () => {
        await type();
        await logIn(evening(times));
        expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
        expect(screen.getByLabelText(words.kids)).toHaveProp('value', '3');
        expect(button(words.maybe)).toBeSelected();
      });

      test('still finds it after a sign-up whose answer was lost, and another try', async () => {
        await type();
        await tap(way);
        // There is no answer to the sign-up, which the app reports as an error, though the service
        // may have made the account.
        await enter(createAccount, submitSignup);
        expect(await screen.findByRole('alert')).toBeOnTheScreen();
        // Here the first try did create the account, so the address is now taken. The same email
        // and password then open it by a login, and the form closes as after a sign-up that went
        // well.
        answer({
          'POST /api/account/signup': [409, { error: 'email_taken' }],
          'POST /api/account/login': [200, session],
          'GET /api/nuvra/ABCD2345': [200, evening(times)],
        });
        await tap(submitSignup);
        await waitFor(() => expect(screen.queryByLabelText(password)).toBeNull());
        expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
        expect(button(words.maybe)).toBeSelected();
      });

      test('finds the reply that their account has already', async () => {
        await type();
        // Here the account has a reply of its own, and that one wins over what was typed: Omar,
        // who comes, and not Rana with a maybe.
        await logIn(replied.event!);
        await openReply();
        expect(screen.getByLabelText(words.yourName)).toHaveProp('value', 'Omar');
        expect(button(words.yes)).toBeSelected();
      });
    });

    test('what was typed is still there after another tap on the link', async () => {
      await open(evening(times));
      fireEvent.changeText(screen.getByLabelText(words.yourName), 'Rana');
      await tap(words.maybe);
      // The link leads to the gathering that is open already, so it must not begin the form anew.
      act(() => app.followLink('ABCD2345'));
      expect(await screen.findByLabelText(words.yourName)).toHaveProp('value', 'Rana');
      expect(button(words.maybe)).toBeSelected();
    });
  });

  test('a guest who goes on without an account is not asked again at the next start', async () => {
    answer({});
    render(<Root autoJoin="ABCD2345" />);
    await openReply();
    await tap(guestRecoveryCopy.en.signIn);
    await tap(accountCopy.en.guestPromptContinue);
    expect(await mobileWebAccount().gateSeen()).toBe(true);
  });

  test('a failed sign-in with Google is reported on the screen for a new gathering', async () => {
    settings.googleClientId = 'lumora';
    // Gives a token without a dialog, so the outcome hangs on the service's answer alone.
    const google = {
      signIn: async () => ({ kind: 'token', idToken: 'a.b.c' }),
      signOut: jest.fn(),
    };
    jest.mocked(googleAuth).mockReturnValue(google as never);
    const entrance = laterAnswer();
    answer({ 'POST /api/account/google': entrance.answer });
    render(<Root start="create" />);
    const { continue: enter, errors } = googleSignInCopy.en;
    await userEvent.press(await screen.findByRole('button', { name: enter }));
    await act(async () => entrance.give([403, { error: 'email_unverified' }]));
    expect(await screen.findByRole('alert')).toHaveTextContent(errors.unverified);
  });

  test('a host whose session has ended can sign in again and send the invitation', async () => {
    // Refuses both times, as the test is about the second request being made and not about its
    // success. The 401 plays a session that has ended, although `signIn` has just begun one.
    const plan = jest.fn((): [number, object] => [401, { error: 'signup_required' }]);
    answer({
      'POST /api/account/login': [200, session],
      'GET /api/account/session': [200, session],
      'POST /api/nuvra': plan,
    });
    await act(signIn);
    render(<Root start="create" />);
    const steps = createStepsCopy.en;
    fireEvent.changeText(await screen.findByLabelText(words.name), 'Cards at ours');
    await tap(steps.next);
    fireEvent.changeText(screen.getByLabelText(words.city), 'Amman');
    await tap(steps.next);
    await tap(steps.send);
    expect(await screen.findByText(guestRecoveryCopy.en.sessionExpired)).toBeOnTheScreen();

    await tap(guestRecoveryCopy.en.signIn);
    const { login, email, password, submitLogin } = accountCopy.en;
    await tap(login);
    fireEvent.changeText(screen.getByLabelText(email), session.email);
    fireEvent.changeText(screen.getByLabelText(password), 'trix and tarneeb');
    await tap(submitLogin);
    // The steps were kept during the login, so name and city need not be typed again.
    await userEvent.press(await screen.findByRole('button', { name: steps.send }));
    // Once before the login and once after it: the app waits for the tap and does not send by
    // itself.
    expect(plan).toHaveBeenCalledTimes(2);
  });

  test('no loading error appears while the user signs in', async () => {
    const login = laterAnswer();
    answer({ 'POST /api/account/login': login.answer });
    render(<Root />);
    await screen.findByRole('button', { name: words.refresh });
    // Not awaited: the login is held back until `give`, so waiting here for its end would never
    // finish.
    await act(async () => void signIn());
    expect(screen.queryByRole('alert')).toBeNull();
    await act(async () => login.give([200, session]));
    await screen.findByRole('button', { name: words.refresh });
    expect(screen.queryByRole('alert')).toBeNull();
  });

  test.each([
    ['before the evening', times, 1],
    ['while replies are closed', { ...times, rsvpClosed: true }, 0],
    ['after the evening', { startsAt: PAST, endsAt: PAST }, 0],
  ])(
    'a user can leave this phone’s earlier reply to its guest only while replies are open: %s',
    async (_when, plan, offers) => {
      // The gathering names `me` as a reply that the account may claim, so the button for linking
      // it is there in all three cases; only the one for leaving it to its guest depends on
      // whether replies are open.
      const event = evening({ ...plan, guests: [host, me], claimableGuestId: me.id });
      answer({
        'POST /api/account/login': [200, session],
        'GET /api/nuvra/ABCD2345': [200, event],
      });
      await act(signIn);
      render(<Root autoJoin="ABCD2345" />);
      const { link, separate } = guestRecoveryCopy.en;
      await screen.findByRole('button', { name: link });
      expect(screen.queryAllByRole('button', { name: separate })).toHaveLength(offers);
    },
  );
});
