/*
 * Shows the dialog through which a user signs up, logs in or goes on as a guest. `WebAccountGate`
 * holds the typed text and mounts `Entrance` only while the dialog is visible; `Entrance` holds
 * the rest, such as the current part, the marked fields and the error. A submitted form goes to
 * the web account client: success clears the text and calls `onDone`, while a failure is turned
 * into a message and the fields to mark. Google sign-in ends in the same `enter` step.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { googleSignInCopy } from '@/account/google/copy';
import { GoogleSignInButton } from '@/account/google/GoogleSignInButton';
import { WebAccountFailure, type WebAccountFailureKind } from '@/account/web-account/failure';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { EMAIL_MAX, PASSWORD_MAX } from '@/contracts/credentials';
import type { Locale } from '@/contracts/locales';
import { Dialog } from '@/packages/ui/Dialog';
import { Action, ErrorLine, Field, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { QuietAction } from '@/packages/ui/QuietAction';
import { useNextField } from '@/packages/ui/return-key';
import { useScrollToTop } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { hasKeyboard } from '@/platform/has-keyboard';
import { offerToSavePassword } from '@/platform/password-manager';
import { copy } from '@/words/app/copy';

type WebAccountGateProps = { visible: boolean; lang: Locale; onDone: () => void };

/**
 * Both the first state of the form and what it is reset to after signing in.
 */
const NOTHING_TYPED = { email: '', password: '' };

/** Lets the user create an account, log in, or go on without an account. */
export function WebAccountGate({ visible, lang, onDone }: WebAccountGateProps) {
  // Kept here because `Entrance` is unmounted whenever the dialog is hidden, which resets its own
  // state.
  const [typed, setTyped] = useState(NOTHING_TYPED);
  // Clears the form, so that the next user of this phone does not find the password after a logout.
  const enter = () => {
    setTyped(NOTHING_TYPED);
    onDone();
  };
  return (
    visible && (
      <Entrance lang={lang} onEnter={enter} onGuest={onDone} onType={setTyped} typed={typed} />
    )
  );
}

/**
 * Derived from the empty form, so that the names in `wrong` and `fieldsOf` can only be those of
 * real fields.
 */
type Typed = typeof NOTHING_TYPED;
/**
 * `onEnter` is for a user who is now signed in, and `onGuest` for one who goes on without an
 * account or closes the dialog.
 */
type EntranceProps = {
  lang: Locale;
  typed: Typed;
  onType: (typed: Typed) => void;
  onEnter: () => void;
  onGuest: () => void;
};

/** Starts with the choice between signing up and logging in each time it opens. */
function Entrance({ lang, typed, onType, onEnter, onGuest }: EntranceProps) {
  const [mode, setMode] = useState<'idle' | 'signup' | 'login'>('idle');
  // The Google button runs its own task and reports it here, so that the form cannot be submitted
  // or edited meanwhile.
  const [googleBusy, setGoogleBusy] = useState(false);
  const { busy: submitting, message, run, clear } = useBusyTask();
  // The 2 must match the number of fields in `form`, which take `returnKey(0)` and `returnKey(1)`.
  const returnKey = useNextField(2);
  const [wrong, setWrong] = useState<readonly (keyof Typed)[]>([]);
  const busy = submitting || googleBusy;
  const words = accountCopy[lang];
  const { createAccount } = accountScreenCopy[lang];

  // Removes the message and the marks together, since both describe the last attempt.
  const forgive = () => {
    clear();
    setWrong([]);
  };
  // Returns a handler, so `show('login')` in the buttons changes nothing until it is pressed. The
  // typed text stays, so an address need not be typed again after switching from signing up to
  // logging in.
  const show = (next: typeof mode) => () => {
    forgive();
    setMode(next);
  };
  // Merges one changed field into the others: a new password leaves the email as it was. The first
  // change after a failure also takes its message away.
  const type = (change: Partial<Typed>) => {
    forgive();
    onType({ ...typed, ...change });
  };
  const google = (
    <GoogleSignInButton disabled={busy} lang={lang} onBusy={setGoogleBusy} onSignedIn={onEnter} />
  );

  // The form is shown only for 'signup' and 'login', so there a false value means logging in.
  const isNew = mode === 'signup';
  const submit = () =>
    run(
      async () => {
        const client = mobileWebAccount();
        if (isNew) await client.signUp(typed.email, typed.password);
        else await client.login(typed.email, typed.password);
        // Comes after the service has accepted the password, so a rejected one is not offered, and
        // before `onEnter`, which clears the form.
        offerToSavePassword();
        onEnter();
      },
      (error) => {
        // An error of any other class is treated as 'invalid', which marks the email field.
        const kind = error instanceof WebAccountFailure ? error.kind : 'invalid';
        // Kinds that are not in `fieldsOf`, such as 'network', mark no field, because nothing
        // typed was at fault. For 'wrongCredentials' both are marked.
        setWrong(fieldsOf[kind] ?? []);
        return entranceError(lang, kind);
      },
    );

  const choices = (
    <>
      <View style={[styles.choices, lineStyle(lang)]}>
        <View style={styles.choice}>
          <Action disabled={busy} icon="ui-people" lang={lang} onPress={show('signup')}>
            {createAccount}
          </Action>
        </View>
        <View style={styles.choice}>
          <Action disabled={busy} icon="ui-lock" lang={lang} onPress={show('login')} secondary>
            {words.login}
          </Action>
        </View>
      </View>
      {google}
    </>
  );
  // Props that come later win in JSX, so the `onSubmitEditing` of the password field holds
  // whatever `returnKey(1)` supplies. It checks `busy` itself, because the return key does not
  // pass through the disabled button.
  const form = (
    <>
      <Field
        {...returnKey(0)}
        autoComplete="email"
        autoFocus={hasKeyboard}
        keyboardType="email-address"
        label={words.email}
        lang={lang}
        maxLength={EMAIL_MAX}
        onChangeText={(email) => type({ email })}
        readOnly={busy}
        value={typed.email}
        wrong={wrong.includes('email')}
      />
      <Field
        {...returnKey(1)}
        autoComplete={isNew ? 'new-password' : 'current-password'}
        label={words.password}
        lang={lang}
        maxLength={PASSWORD_MAX}
        onChangeText={(password) => type({ password })}
        onSubmitEditing={() => !busy && void submit()}
        readOnly={busy}
        secureTextEntry
        value={typed.password}
        wrong={wrong.includes('password')}
      />
      {isNew && <Paragraph lang={lang}>{words.passwordHint}</Paragraph>}
      <ErrorLine lang={lang}>{message}</ErrorLine>
      <Action
        disabled={busy}
        icon={isNew ? 'ui-people' : 'ui-lock'}
        lang={lang}
        onPress={() => void submit()}
      >
        {busy ? '…' : isNew ? words.submitSignup : words.submitLogin}
      </Action>
      {google}
      <QuietAction disabled={busy} lang={lang} onPress={show('idle')}>
        {copy[lang].back}
      </QuietAction>
      <QuietAction
        disabled={busy}
        icon={isNew ? 'ui-lock' : 'ui-people'}
        lang={lang}
        onPress={show(isNew ? 'login' : 'signup')}
      >
        {isNew ? `${words.haveAccount} ${words.login}` : words.noAccount}
      </QuietAction>
    </>
  );
  // Closing the dialog means going on as a guest in every mode, even from a half-filled form. Only
  // the back button of the form returns to the choices.
  return (
    <Dialog
      name={accountScreenCopy[lang].gateTitleApp}
      foot={
        mode === 'idle' && (
          <Action disabled={busy} icon="ui-link" lang={lang} onPress={onGuest} secondary>
            {words.guestPromptContinue}
          </Action>
        )
      }
      // At the first start, the picture above the dialog shows what this app is.
      low={mode === 'idle'}
      onClose={onGuest}
      scrolls
      visible
    >
      <Welcome lang={lang} part={mode} />
      {mode === 'idle' ? choices : form}
    </Dialog>
  );
}

/**
 * `part` is not shown: the texts are the same for every part, and its change is what triggers the
 * scrolling.
 */
type WelcomeProps = { lang: Locale; part: string };

/** The top of the dialog, to which it scrolls back whenever it shows another part. */
function Welcome({ lang, part }: WelcomeProps) {
  const start = useScrollToTop(part);
  return (
    <View ref={start} style={ui.stack}>
      <Heading lang={lang} small>
        {accountScreenCopy[lang].gateTitleApp}
      </Heading>
      <Paragraph lang={lang}>{accountCopy[lang].gateBody}</Paragraph>
    </View>
  );
}

/** The fields to mark as wrong for each kind of failure. */
const fieldsOf: Partial<Record<WebAccountFailureKind, (keyof Typed)[]>> = {
  invalid: ['email'],
  emailTaken: ['email'],
  weakPassword: ['password'],
  wrongCredentials: ['email', 'password'],
};

/**
 * The texts for 'network' and 'storage' are kept apart from the other errors, so they are handled
 * before the lookup.
 */
function entranceError(lang: Locale, kind: WebAccountFailureKind): string {
  const { networkError, storageError } = accountScreenCopy[lang];
  if (kind === 'network') return networkError;
  if (kind === 'storage') return storageError;
  // The wider type allows a lookup by any kind, including one without a text, which then gets the
  // general failure text below.
  const errors: Partial<Record<typeof kind, string>> = accountCopy[lang].errors;
  return errors[kind] ?? googleSignInCopy[lang].errors.failed;
}

/**
 * Two choices of 240 and the gap of 16 need a width of 496 to stand side by side. In less, the
 * second wraps below the first, and `flexGrow` lets them fill the spare width.
 */
const styles = StyleSheet.create({
  // Side by side in a wide window: one below the other, the buttons would cover the faces above the
  // dialog on a laptop.
  choices: { flexWrap: 'wrap', gap: 16 },
  choice: { flexGrow: 1, flexBasis: 240 },
});
