/*
 * Draws the account panel: the state of the session on top, and below it a form for signing in,
 * signing up, resetting a password or confirming an address. `AccountPanel` waits for the adapter,
 * `Panel` follows the adapter's session and restores it on mounting, and `SignIn` appears while
 * the session needs a login. The form's handlers call the session or the adapter; changes of the
 * session come back through its subscription, while refusals come back as a note under the fields.
 */
import { useEffect, useState, useSyncExternalStore } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { normalizeTrimmed } from '@/contracts/typed-digits';
import { ArtIcon, Heading, Panel as Card, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { shownName } from '@/packages/ui/names';
import { palette } from '@/packages/ui/palette';
import { pressOnEnter, useNextField } from '@/packages/ui/return-key';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useBusyTask } from '@/packages/ui/use-busy-task';

import type { AccountAdapter } from './account-adapter';
import { PASSWORD_MAX } from './account-session';
import { accountAdapter } from './mobile-account';
import { accountCopy } from './panel-copy';
import { Field, Fire, Link, Secondary } from './panel-parts';

/**
 * Checked at sign-up alone. Signing in sends a shorter password too, and leaves the verdict to the
 * service.
 */
const PASSWORD_MIN = 12;

/** Shows the account of a build that has its own account service; draws nothing in other builds. */
export function AccountPanel({ lang }: { lang: Locale }) {
  const [adapter, setAdapter] = useState<AccountAdapter | null>(null);
  useEffect(() => {
    // A failure to get the adapter is swallowed, which leaves the state at null and the panel
    // undrawn.
    accountAdapter().then(setAdapter, () => undefined);
  }, []);
  return adapter && <Panel adapter={adapter} lang={lang} />;
}

type PanelProps = { adapter: AccountAdapter; lang: Locale };

/**
 * Separate from `AccountPanel` because its hooks need a session, and hooks cannot be skipped while
 * the adapter is still missing.
 */
function Panel({ adapter, lang }: PanelProps) {
  const { session } = adapter;
  // Both functions are handed over detached from `session`, so they must work without `this`.
  // React also needs `snapshot` to return the same object until something changes, or it would
  // render again and again.
  const { status, account } = useSyncExternalStore(session.subscribe, session.snapshot);
  // Covers the retry and sign-out buttons. `SignIn` has a task of its own, so its notes and its
  // busy state stay separate from these.
  const { busy, run } = useBusyTask();
  const words = accountCopy[lang];
  // The `void` keeps the promise from being returned, since React takes an effect's return value
  // for a cleanup function.
  useEffect(() => void session.restore(), [session]);

  return (
    <View testID="account-panel">
      <Card>
        <View style={[ui.row, lineStyle(lang)]}>
          <ArtIcon name="ui-lock" size={32} />
          <Heading lang={lang} small>
            {words.title}
          </Heading>
        </View>
        {status === 'restoring' && <Paragraph lang={lang}>{words.restoring}</Paragraph>}
        {status === 'unavailable' && (
          <>
            <Paragraph lang={lang}>{words.unavailable}</Paragraph>
            <Secondary
              disabled={busy}
              onPress={() => void run(async () => void (await session.restore()))}
            >
              {words.retry}
            </Secondary>
          </>
        )}
        {status === 'logout-pending' && (
          <Paragraph accent lang={lang}>
            {words.loggingOut}
          </Paragraph>
        )}
        {status === 'logout-cleanup-pending' && (
          <Paragraph accent lang={lang}>
            {words.logoutPending}
          </Paragraph>
        )}
        {account && (
          <>
            <Heading lang={lang} small>
              {shownName(account.displayName, lang)}
            </Heading>
            <Paragraph accent lang={lang}>
              {words.ready}
            </Paragraph>
            <Secondary
              danger
              disabled={busy}
              onPress={() => void run(async () => void (await session.logout()))}
            >
              {words.signOut}
            </Secondary>
            <Paragraph lang={lang}>{words.signOutConfirm}</Paragraph>
          </>
        )}
        <SignIn adapter={adapter} lang={lang} shown={status === 'needs-login'} />
      </Card>
    </View>
  );
}

/**
 * The session knows a single state, `needs-login`, for all four of these; which form is open is
 * known to `SignIn` alone.
 */
type Mode = 'signin' | 'signup' | 'forgot' | 'verify';

/**
 * Stays mounted while it is hidden during a sign-in, so that the e-mail address is still there
 * after a failure.
 */
function SignIn({ adapter, lang, shown }: PanelProps & { shown: boolean }) {
  const [mode, setMode] = useState<Mode>('signin');
  const [name, setName] = useState('');
  const [email, setEmail] = useState('');
  const [password, setPassword] = useState('');
  const { busy, message: note, run, clear } = useBusyTask();
  const words = accountCopy[lang];
  // The field keeps showing what was typed, while requests carry this cleaned form, with outer
  // spaces removed and digits of other scripts turned into Latin ones.
  const address = normalizeTrimmed(email);
  // The three places are name 0, email 1 and password 2. The numbers stay the same when a mode
  // leaves a field out.
  const returnKey = useNextField(3);

  // Turns a piece of work into a press handler. A text that the work returns becomes the note, no
  // text means no note, and an error becomes `words.unavailable`.
  const step = (work: () => Promise<string | void>) => () =>
    void run(work, () => words.unavailable);

  const submitSignIn = step(async () => {
    const { status } = await adapter.session.signIn(address, password);
    // Runs before the status is looked at, so the password is gone after a refusal as well, while
    // the address stays.
    setPassword('');
    // For other states, such as `verified` or `unavailable`, `Panel` draws its own block and this
    // form is hidden.
    if (status !== 'needs-login') return;
    // The session reports the same `needs-login` for different refusals, so the reason has to be
    // read from the adapter.
    if (adapter.lastSignIn === 'credentials') return words.wrongPassword;
    // The sign-in itself was accepted, yet the session found no account afterwards, for example
    // with 200 for the sign-in and then 401 for `me`.
    if (adapter.lastSignIn === 'ok') return words.checkForm;
    // What remains is `verify-email`. The address stays in the state, where `resend` needs it.
    setMode('verify');
  });

  const submitSignUp = step(async () => {
    // Both length checks come before the request and leave the typed password in place, so the
    // user can extend or shorten it.
    if (password.length < PASSWORD_MIN) return words.shortPassword;
    if (password.length > PASSWORD_MAX) return words.checkForm;
    const outcome = await adapter.signUp({ name: name.trim(), email: address, password });
    // Skipped when `signUp` throws: after a failure of the service the password is still there for
    // another try.
    setPassword('');
    if (outcome === 'exists') return words.exists;
    setMode('verify');
  });

  const submitReset = step(async () => {
    await adapter.requestPasswordReset(address);
    return words.resetSent;
  });

  // The confirmation screen has no address field, so this relies on the address typed in the form
  // before it.
  const resend = step(async () => {
    await adapter.resendVerification(address);
    return words.resetSent;
  });

  // Must stay below the hooks, which React needs in the same order at each render. The state
  // survives because the component is still mounted, even though it draws nothing.
  if (!shown) return null;

  const link = (to: Mode, label: string) => (
    <Link
      lang={lang}
      onPress={() => {
        // Otherwise a message about one form would still stand under the next. The typed values
        // are kept across the change.
        clear();
        setMode(to);
      }}
    >
      {label}
    </Link>
  );
  // The region is drawn even without a note, and just the text inside it comes and goes.
  const noteLine = (
    <LiveRegion urgent>
      {note !== '' && (
        <Text style={[ui.body, styles.note, textStyle(lang)]} testID="account-note">
          {note}
        </Text>
      )}
    </LiveRegion>
  );

  if (mode === 'verify') {
    return (
      <>
        <Heading lang={lang} small>
          {words.verifyTitle}
        </Heading>
        <Paragraph lang={lang}>{words.verifyBody}</Paragraph>
        {noteLine}
        <Fire disabled={busy} onPress={resend}>
          {words.resend}
        </Fire>
        {link('signin', words.backToSignIn)}
      </>
    );
  }

  // The `verify` mode has returned above, so TypeScript knows that `mode` is one of these three
  // keys.
  const { title, action, submit } = {
    signin: { title: words.signInTitle, action: words.signIn, submit: submitSignIn },
    signup: { title: words.signUpTitle, action: words.signUp, submit: submitSignUp },
    forgot: { title: words.forgot, action: words.sendReset, submit: submitReset },
  }[mode];

  // The return key submits from the last field of the form: that is the email in `forgot` mode and
  // the password otherwise. On the password field `onSubmitEditing` follows the spread, so it
  // replaces a handler of that name from `returnKey`.
  return (
    <>
      <Heading lang={lang} small>
        {title}
      </Heading>
      {mode === 'signup' && (
        <Field
          {...returnKey(0)}
          autoCorrect={false}
          label={words.name}
          lang={lang}
          maxLength={64}
          onChangeText={setName}
          testID="account-name"
          value={name}
        />
      )}
      <Field
        {...(mode === 'forgot' ? pressOnEnter({ disabled: busy, onPress: submit }) : returnKey(1))}
        autoComplete="email"
        keyboardType="email-address"
        label={words.email}
        lang={lang}
        onChangeText={setEmail}
        testID="account-email"
        value={email}
      />
      {mode !== 'forgot' && (
        <Field
          {...returnKey(2)}
          autoComplete={mode === 'signup' ? 'new-password' : 'current-password'}
          hint={mode === 'signup' ? words.passwordHint : undefined}
          label={words.password}
          lang={lang}
          onChangeText={setPassword}
          onSubmitEditing={submit}
          secureTextEntry
          testID="account-password"
          value={password}
        />
      )}
      {noteLine}
      <Fire disabled={busy} onPress={submit}>
        {action}
      </Fire>
      <View style={[styles.links, lineStyle(lang)]}>
        {mode === 'signin' && link('signup', words.needAccount)}
        {mode === 'signin' && link('forgot', words.forgot)}
        {mode === 'signup' && link('signin', words.haveAccount)}
        {mode === 'forgot' && link('signin', words.backToSignIn)}
      </View>
    </>
  );
}

const styles = StyleSheet.create({
  note: { color: palette.mint },
  links: { flexWrap: 'wrap', columnGap: 20 },
});
