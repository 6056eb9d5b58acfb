import { useState } from 'react';
import { View } from 'react-native';

import { accountCopy, accountScreenCopy } from '@/account/account-copy';
import { connection } from '@/account/gatherings/connection';
import { googleAuth } from '@/account/google/google-auth';
import { GoogleLinkRow } from '@/account/google/GoogleLinkRow';
import { mobileWebAccount } from '@/account/web-account/mobile-web-account';
import type { Locale } from '@/contracts/locales';
import { Action, ArtIcon, ErrorLine, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { QuietAction } from '@/packages/ui/QuietAction';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle } from '@/packages/ui/text';
import { useBusyTask } from '@/packages/ui/use-busy-task';

import { AccountDeletion } from './AccountDeletion';
import { accountDeletionCopy } from './deletion-copy';
import { useWebAccount } from './use-web-account';

/** The next user of this phone must not be the host of gatherings that were planned on it. */
const forgetHosted = async () => (await connection()).forgetHosted();

type WebAccountRowProps = { lang: Locale; onSignIn: () => void };

/**
 * The account section of the settings: who is signed in, and the buttons to log in, log out and
 * delete the account.
 */
export function WebAccountRow({ lang, onSignIn }: WebAccountRowProps) {
  const { account, isGuest, refresh } = useWebAccount();
  // The e-mail address of the account whose deletion form is open, or null. The form must not stay
  // open for the next account that signs in.
  const [deleting, setDeleting] = useState<string | null>(null);
  const [deleted, setDeleted] = useState(false);
  const { busy, message, run } = useBusyTask();
  const words = accountScreenCopy[lang];
  const deletion = accountDeletionCopy[lang];

  const logOut = () =>
    run(
      async () => {
        await forgetHosted().finally(() => mobileWebAccount().signOut());
        await googleAuth()?.signOut();
        await refresh();
      },
      () => words.networkError,
    );

  const body = () => {
    if (isGuest) {
      return (
        <Action disabled={busy} icon="ui-people" lang={lang} onPress={onSignIn} secondary>
          {words.rowSignup}
        </Action>
      );
    }
    if (!account) return <Spinner lang={lang} />;
    if (deleting === account.email) {
      return (
        <AccountDeletion
          email={account.email}
          lang={lang}
          onClose={() => setDeleting(null)}
          onDeleted={async () => {
            // A failure does no harm: the service has deleted the gatherings together with the
            // account.
            await forgetHosted().catch(() => undefined);
            setDeleting(null);
            setDeleted(true);
            void refresh();
          }}
        />
      );
    }
    return (
      <>
        <Paragraph accent lang={lang}>
          {account.email}
        </Paragraph>
        <GoogleLinkRow accountKey={account.email} lang={lang} />
        <Action disabled={busy} lang={lang} onPress={() => void logOut()} secondary>
          {accountCopy[lang].logout}
        </Action>
        <QuietAction
          deletes
          disabled={busy}
          lang={lang}
          onPress={() => {
            setDeleted(false);
            setDeleting(account.email);
          }}
        >
          {deletion.open}
        </QuietAction>
      </>
    );
  };

  return (
    <Panel>
      <View style={[ui.row, lineStyle(lang)]}>
        <ArtIcon name="ui-people" size={34} />
        <Heading lang={lang} small>
          {words.rowTitle}
        </Heading>
      </View>
      <ErrorLine lang={lang}>{message}</ErrorLine>
      <LiveRegion answer>
        {deleted && (
          <View style={ui.stack}>
            <Paragraph accent lang={lang}>
              {deletion.done}
            </Paragraph>
            <Paragraph lang={lang}>{deletion.doneNote}</Paragraph>
          </View>
        )}
      </LiveRegion>
      {body()}
    </Panel>
  );
}
