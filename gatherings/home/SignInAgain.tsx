import type { Locale } from '@/contracts/locales';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { Action } from '@/packages/ui/kit';

type SignInAgainProps = { lang: Locale; busy: boolean; onSignIn: () => void };

/** Offers to sign in again, because the user's session may have ended. */
export function SignInAgain({ lang, busy, onSignIn }: SignInAgainProps) {
  return (
    <Action disabled={busy} icon="ui-lock" lang={lang} onPress={onSignIn} secondary>
      {guestRecoveryCopy[lang].signIn}
    </Action>
  );
}
