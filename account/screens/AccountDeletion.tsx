/*
 * Shows the deletion form and runs one of two ways to confirm: the typed password, or a Google
 * sign-in where that is available. Both go through the same `useBusyTask`, so they share one busy
 * state and one error line, and the buttons are disabled while either runs. On success both call
 * `onDeleted` and leave it to the parent to close the form; otherwise the form stays open for
 * another try.
 */
import { useState } from 'react';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { googleSignInCopy } from '@/account/google/copy';
import { deleteWithGoogle } from '@/account/google/flows';
import { googleAuth } from '@/account/google/google-auth';
import { WebAccountFailure } from '@/account/web-account/failure';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import { PASSWORD_MAX } from '@/contracts/credentials';
import type { Locale } from '@/contracts/locales';
import { Action, ErrorLine, Field, Paragraph } from '@/packages/ui/kit';
import { fill } from '@/packages/ui/text';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { settings } from '@/platform/settings';
import { copy } from '@/words/app/copy';

import { accountDeletionCopy } from './deletion-copy';

type AccountDeletionProps = {
  /**
   * `email` is not only shown: it is sent along with the password to name the account to delete.
   */
  lang: Locale;
  email: string;
  onClose: () => void;
  onDeleted: () => void;
};

/**
 * Explains what is deleted and what is kept, and deletes the account once the user has confirmed it
 * with the password or with Google.
 */
export function AccountDeletion({ lang, email, onClose, onDeleted }: AccountDeletionProps) {
  const [password, setPassword] = useState('');
  const { busy, message, run } = useBusyTask();
  const words = accountDeletionCopy[lang];
  const google = googleSignInCopy[lang];
  const { networkError } = accountScreenCopy[lang];
  const { wrongCredentials, tooManyTries } = accountCopy[lang].errors;

  // `onDeleted` comes after the awaited deletion, so a refusal by the service skips it and goes to
  // the error handler.
  const deleteNow = () =>
    run(
      async () => {
        await mobileWebAccount().deleteAccount(email, password);
        onDeleted();
      },
      (error) => {
        // An error that is not a `WebAccountFailure` counts as a network failure. Kinds without a
        // text of their own end there too: 'storage', for example, gives `networkError`.
        const kind = error instanceof WebAccountFailure ? error.kind : 'network';
        if (kind === 'tooManyTries') return tooManyTries;
        return kind === 'wrongCredentials' ? wrongCredentials : networkError;
      },
    );

  // Unlike `deleteAccount`, this flow reports a refusal as a result with a reason, so the texts
  // are chosen in the task itself and not in an error handler.
  const confirmWithGoogle = () =>
    run(async () => {
      const result = await deleteWithGoogle(mobileWebAccount(), googleAuth());
      if (result.ok) return onDeleted();
      // Backing out of the Google sign-in is the user's own choice, so it gives no error text.
      if (result.reason === 'cancelled') return;
      // No password was typed on this path, so the text about wrong credentials would mislead; the
      // one about a conflict is shown instead.
      if (result.reason === 'wrongCredentials') return google.errors.conflict;
      if (result.reason === 'tooManyTries') return tooManyTries;
      return result.reason === 'unavailable' ? google.errors.unavailable : networkError;
    });

  // The password button also waits for a password that is not empty, while the Google button needs
  // none. The way back is disabled during a deletion, so that the form does not close before the
  // outcome is known.
  return (
    <>
      <Paragraph accent lang={lang}>
        {email}
      </Paragraph>
      <Paragraph lang={lang}>{words.intro}</Paragraph>
      {words.removes.map((removed) => (
        <Paragraph key={removed} lang={lang}>{`• ${removed}`}</Paragraph>
      ))}
      <Paragraph lang={lang}>{words.keeps}</Paragraph>
      <Paragraph accent lang={lang}>
        {words.permanent}
      </Paragraph>
      <Field
        autoComplete="current-password"
        label={words.passwordOnly}
        lang={lang}
        maxLength={PASSWORD_MAX}
        onChangeText={setPassword}
        readOnly={busy}
        secureTextEntry
        value={password}
      />
      <ErrorLine lang={lang}>{message}</ErrorLine>
      <Action
        disabled={busy || password === ''}
        icon="ui-lock"
        lang={lang}
        onPress={() => void deleteNow()}
      >
        {busy ? '…' : words.submit}
      </Action>
      <Action disabled={busy} lang={lang} onPress={onClose} secondary>
        {copy[lang].back}
      </Action>
      {googleAuth() && (
        <>
          <Paragraph lang={lang}>{google.deleteNote}</Paragraph>
          <Action disabled={busy} lang={lang} onPress={() => void confirmWithGoogle()} secondary>
            {busy ? '…' : google.deleteConfirm}
          </Action>
        </>
      )}
      {settings.contactEmail !== '' && (
        <Paragraph lang={lang}>{fill(words.forgot, { address: settings.contactEmail })}</Paragraph>
      )}
    </>
  );
}
