/*
 * Two panels about getting a reply back: one offers to link a reply sent from this device to the
 * account, the other tells a guest how to keep access to theirs. Both draw their title from the
 * same copy and hold no state, so the parent decides when each appears and does the work behind
 * the callbacks.
 */
import type { Guest } from '@/contracts/guest';
import type { Locale } from '@/contracts/locales';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { journeyCopy } from '@/gatherings/copy/journey';
import { Action, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { shownName } from '@/packages/ui/names';
import { QuietAction } from '@/packages/ui/QuietAction';

type ClaimPanelProps = {
  lang: Locale;
  /** The reply that this device sent before the user signed in. */
  claimable: Guest;
  busy: boolean;
  onClaim: () => void;
  /** Missing when the user cannot send a new reply. */
  onSeparate?: () => void;
};

/**
 * While busy is set, both buttons are blocked, but only the main one changes its label to show
 * progress. Without onSeparate the second button is left out rather than disabled.
 */
export function ClaimPanel({ lang, claimable, busy, onClaim, onSeparate }: ClaimPanelProps) {
  const words = guestRecoveryCopy[lang];
  return (
    <Panel>
      <Heading lang={lang} small>
        {words.title}
      </Heading>
      <Paragraph lang={lang}>{words.authenticated}</Paragraph>
      <Paragraph lang={lang}>{words.body}</Paragraph>
      <Paragraph accent lang={lang}>
        {shownName(claimable.name, lang)}
      </Paragraph>
      <Action disabled={busy} icon="ui-lock" lang={lang} onPress={onClaim}>
        {busy ? words.linking : words.link}
      </Action>
      {onSeparate && (
        <QuietAction disabled={busy} lang={lang} onPress={onSeparate}>
          {words.separate}
        </QuietAction>
      )}
    </Panel>
  );
}

type RecoveryPanelProps = { lang: Locale; signedIn: boolean; busy: boolean; onSignIn: () => void };

/** Tells a guest how to find their reply again on another phone. */
export function RecoveryPanel({ lang, signedIn, busy, onSignIn }: RecoveryPanelProps) {
  const words = guestRecoveryCopy[lang];
  // Signing in changes two things together: the text says that the account has the reply, and the
  // button to sign in disappears, since it would have nothing left to do.
  return (
    <Panel>
      <Heading lang={lang} small>
        {words.title}
      </Heading>
      <Paragraph lang={lang}>
        {signedIn ? words.accountSaved : journeyCopy[lang].saveAfterReply}
      </Paragraph>
      {!signedIn && (
        <QuietAction disabled={busy} icon="ui-lock" lang={lang} onPress={onSignIn}>
          {words.signIn}
        </QuietAction>
      )}
    </Panel>
  );
}
