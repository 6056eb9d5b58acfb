/*
 * Offers sign-in with Google below a divider, and hands the account to `onSignedIn` when it
 * succeeds. A press runs `continueWithGoogle` inside `run`, and a refusal ends as the text in the
 * error line. `onBusy` tells the surrounding screen when the attempt starts and ends.
 */
import { StyleSheet, View } from 'react-native';

import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { WebAccount } from '@/account/web-account/records';
import type { Locale } from '@/contracts/locales';
import { ErrorLine, Note, ui } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { settings } from '@/platform/settings';

import { googleErrorText, googleSignInCopy } from './copy';
import { continueWithGoogle } from './flows';
import { googleAuth } from './google-auth';
import { GoogleButton } from './GoogleButton';

type GoogleSignInButtonProps = {
  lang: Locale;
  /**
   * Adds to the button's own busy state: either of the two disables it.
   */
  disabled?: boolean;
  onSignedIn: (account: WebAccount) => void;
  /** Lets the surrounding screen disable its own buttons during a sign-in. */
  onBusy?: (busy: boolean) => void;
};

/**
 * Draws nothing in a build without a Google client ID. On a device without Google's services,
 * pressing the button shows an error.
 */
export function GoogleSignInButton(props: GoogleSignInButtonProps) {
  // The check stands outside `SignIn`, so its hooks aren't called under a condition, which React
  // forbids.
  return settings.googleClientId !== '' && <SignIn {...props} />;
}

function SignIn({ lang, disabled = false, onSignedIn, onBusy }: GoogleSignInButtonProps) {
  const { busy, message, run } = useBusyTask();
  const words = googleSignInCopy[lang];

  const press = () =>
    run(async () => {
      onBusy?.(true);
      // A cancellation or a refusal comes back as a result instead of an exception, so
      // `onBusy(false)` below is reached in those cases too.
      const result = await continueWithGoogle(mobileWebAccount(), googleAuth());
      // Runs before `onBusy(false)`, so the screen's buttons are still disabled when the account
      // is handed over.
      if (result.ok) onSignedIn(result.account);
      onBusy?.(false);
      return result.ok ? null : googleErrorText(lang, result.reason);
    });

  return (
    <View style={styles.column}>
      <View aria-hidden style={[styles.divider, lineStyle(lang)]}>
        <View style={styles.rule} />
        <Text style={ui.body}>{words.or}</Text>
        <View style={styles.rule} />
      </View>
      <GoogleButton
        busy={busy}
        disabled={disabled || busy}
        lang={lang}
        onPress={() => void press()}
        testID="google-signin"
      >
        {words.continue}
      </GoogleButton>
      <ErrorLine lang={lang}>{message}</ErrorLine>
      <Note lang={lang}>{words.privacy}</Note>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 10 },
  divider: { alignItems: 'center', gap: 12 },
  rule: { flex: 1, height: 1, backgroundColor: palette.line },
});
