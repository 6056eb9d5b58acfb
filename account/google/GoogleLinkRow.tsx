/*
 * Reads the account's link state once after mounting, then draws either the linked view or a
 * button for linking. Both actions go through the one `run` of `useBusyTask`, and on success they
 * store the state that the service returned, so the row redraws without a second reading.
 */
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { WebAccountFailure } from '@/account/web-account/failure';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { GoogleLinkState } from '@/account/web-account/records';
import type { Locale } from '@/contracts/locales';
import { Action, ErrorLine, Note, Paragraph } from '@/packages/ui/kit';
import { lineStyle } from '@/packages/ui/text';
import { useBusyTask } from '@/packages/ui/use-busy-task';
import { settings } from '@/platform/settings';

import { googleErrorText, googleSignInCopy } from './copy';
import { linkWithGoogle } from './flows';
import { googleAuth } from './google-auth';
import { GoogleButton } from './GoogleButton';
import { GoogleMark } from './GoogleMark';

type GoogleLinkRowProps = {
  lang: Locale;
  /** The e-mail address of the signed-in account: each account has its own link to Google. */
  accountKey: string;
};

/**
 * Shows whether the account is linked to Google, and lets the user link or, if possible, unlink it.
 */
export function GoogleLinkRow({ lang, accountKey }: GoogleLinkRowProps) {
  // A new `key` makes React drop the old row and mount another, so the link state and error of one
  // account don't show under the next, and the state is read again.
  return <LinkOfAccount key={accountKey} lang={lang} />;
}

function LinkOfAccount({ lang }: { lang: Locale }) {
  // Null until the first reading arrives; the row draws nothing until then.
  const [link, setLink] = useState<GoogleLinkState | null>(null);
  const { busy, message, run } = useBusyTask();
  const words = googleSignInCopy[lang];

  useEffect(() => {
    void mobileWebAccount().googleLink().then(setLink);
  }, []);

  const linkNow = () =>
    run(async () => {
      const result = await linkWithGoogle(mobileWebAccount(), googleAuth());
      // The text is null after a cancellation, so closing Google's dialog isn't reported as an
      // error.
      if (!result.ok) return googleErrorText(lang, result.reason);
      setLink(result.link);
    });

  const unlinkNow = () =>
    run(
      async () => {
        setLink(await mobileWebAccount().unlinkGoogle());
        // Comes after the service has confirmed. If unlinking is refused, the row still shows the
        // link and the device stays signed in to Google.
        await googleAuth()?.signOut();
      },
      (error) => googleErrorText(lang, error instanceof WebAccountFailure ? error.kind : 'failed'),
    );

  // Without a client ID, only an account that is already linked gets a row: linking needs Google
  // on the device, but unlinking is done by the service.
  if (!link || (!link.linked && settings.googleClientId === '')) return null;
  return (
    <View style={styles.column} testID="google-link">
      {link.linked ? (
        <>
          <View style={[styles.line, lineStyle(lang)]}>
            <GoogleMark size={18} />
            <Paragraph accent lang={lang}>
              {words.linked}
            </Paragraph>
          </View>
          <Note lang={lang}>{words.linkedNote}</Note>
          {link.canUnlink && (
            <Action disabled={busy} lang={lang} onPress={() => void unlinkNow()} secondary>
              {busy ? '…' : words.unlink}
            </Action>
          )}
        </>
      ) : (
        <>
          <GoogleButton busy={busy} lang={lang} onPress={() => void linkNow()}>
            {words.link}
          </GoogleButton>
          <Note lang={lang}>{words.linkNote}</Note>
          <Note lang={lang}>{words.privacy}</Note>
        </>
      )}
      <ErrorLine lang={lang}>{message}</ErrorLine>
    </View>
  );
}

const styles = StyleSheet.create({
  column: { gap: 10 },
  line: { alignItems: 'center', gap: 8 },
});
