/*
 * Three pages that take the place of a gathering's own page when it cannot be shown. Each starts
 * with a way back, which is disabled while the hub is busy, and draws the feedback once. They
 * differ in what they offer next: another invitation or a new sign-in, the card of the deleted
 * gathering, or another attempt to open the same code.
 */
import type { ReactNode } from 'react';
import { View } from 'react-native';

import type { GatheringEntry } from '@/account/gatherings/records';
import type { Locale } from '@/contracts/locales';
import { journeyCopy } from '@/gatherings/copy/journey';
import type { GatheringsHub, HubState } from '@/gatherings/hub/hub';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { BackAction } from '@/packages/ui/QuietAction';
import { Spinner } from '@/packages/ui/Spinner';
import { copy } from '@/words/app/copy';

import { DeletedCard } from './DeletedCard';
import { JoinPanel } from './JoinPanel';
import { SignInAgain } from './SignInAgain';

type NoPageProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  feedback: ReactNode;
  onBack: () => void;
};

/** Shown on the gathering's page when none is open, for example after its host has deleted it. */
export function NotFound(props: NoPageProps & { onSignIn: () => void }) {
  const { lang, hub, state, feedback, onBack, onSignIn } = props;
  const { busy, loading, problem, notice } = state;
  // The notice of a deletion already explains why nothing is open. It therefore moves the feedback
  // to the top and keeps the sentence about a missing gathering away.
  const deleted = notice === 'cancelled';
  // The sentence that nothing was found waits until loading has ended without a problem, because a
  // failed reading does not show that the gathering is missing. With a problem, the button to sign
  // in takes its place, and it can also stand beside the spinner.
  return (
    <View style={ui.stack}>
      <BackAction disabled={busy} lang={lang} onPress={onBack}>
        {copy[lang].back}
      </BackAction>
      {deleted && feedback}
      {loading && <Spinner lang={lang} />}
      {!loading && !deleted && !problem && (
        <Paragraph lang={lang}>{journeyCopy[lang].notFound}</Paragraph>
      )}
      {problem && <SignInAgain busy={busy} lang={lang} onSignIn={onSignIn} />}
      <JoinPanel busy={busy} lang={lang} onJoin={(text) => void hub.join(text)} />
      {!deleted && feedback}
    </View>
  );
}

/** Shown in place of the page of a gathering that its host has deleted. */
export function Deleted(props: NoPageProps & { entry: GatheringEntry }) {
  // The entry comes from the caller and not from `state.selected`, so this page does not depend on
  // the hub's selection.
  const { lang, hub, state, feedback, onBack, entry } = props;
  const { busy } = state;
  // The live region holds the card alone; the feedback stays outside it.
  return (
    <View style={ui.stack}>
      <BackAction disabled={busy} lang={lang} onPress={onBack}>
        {copy[lang].back}
      </BackAction>
      <LiveRegion arriving>
        <DeletedCard busy={busy} entry={entry} hub={hub} lang={lang} />
      </LiveRegion>
      {feedback}
    </View>
  );
}

/** Shown for a gathering that could not be read. */
export function Unavailable(props: NoPageProps & { code: string }) {
  // The code serves both as the heading, since no entry is passed in to supply a title, and as
  // what the retry button opens.
  const { lang, hub, state, feedback, onBack, code } = props;
  const words = journeyCopy[lang];
  return (
    <View style={ui.stack}>
      <BackAction disabled={state.busy} lang={lang} onPress={onBack}>
        {copy[lang].back}
      </BackAction>
      <Heading lang={lang}>{code}</Heading>
      <Paragraph lang={lang}>{words.unavailable}</Paragraph>
      <Action disabled={state.busy} lang={lang} onPress={() => void hub.open(code)}>
        {words.retry}
      </Action>
      {feedback}
    </View>
  );
}
