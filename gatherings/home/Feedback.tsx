import { ActivityIndicator, StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { journeyCopy } from '@/gatherings/copy/journey';
import type { HubState } from '@/gatherings/hub/hub';
import { errorText, noticeText } from '@/gatherings/hub/messages';
import { ErrorLine, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { palette } from '@/packages/ui/palette';
import { textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { InviteFallback } from '@/updates/InviteFallback';

import { SignInAgain } from './SignInAgain';

type FeedbackProps = {
  lang: Locale;
  state: HubState;
  /** Missing on pages that have a button of their own for signing in. */
  onSignIn?: () => void;
};

/**
 * Shows how the user's last action went, and lets them sign in again if their session has ended.
 */
export function Feedback({ lang, state, onSignIn }: FeedbackProps) {
  const { busy, problem, notice, fallbackCode } = state;
  return (
    <>
      {busy && (
        <ActivityIndicator
          aria-label={journeyCopy[lang].saving}
          color={palette.mint}
          style={styles.wheel}
        />
      )}
      <ErrorLine lang={lang}>{problem ? errorText(lang, problem) : ''}</ErrorLine>
      {problem === 'sessionExpired' && onSignIn && (
        <SignInAgain busy={busy} lang={lang} onSignIn={onSignIn} />
      )}
      {problem && fallbackCode && <InviteFallback code={fallbackCode} lang={lang} />}
      <LiveRegion answer>
        {notice && (
          <Text style={[ui.body, textStyle(lang), { color: palette.mint }]}>
            {noticeText(lang, notice)}
          </Text>
        )}
      </LiveRegion>
    </>
  );
}

const WHEEL = 20;

const styles = StyleSheet.create({
  // The margins take back the wheel's height, or the page would jump with every action.
  wheel: { height: WHEEL, marginVertical: -(WHEEL + ui.stack.gap) / 2 },
});
