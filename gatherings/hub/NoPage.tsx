/*
 * Two pages for when no gathering can be shown: one for when nothing is open, one for a code that
 * could not be read. Both take `busy` from the hub's state to disable their buttons, and both draw
 * the feedback last. The first leads on through an invitation, the second by opening the same code
 * again.
 */
import type { ReactNode } from 'react';
import { ActivityIndicator, View } from 'react-native';

import { copy } from '@/app/copy/copy';
import type { Locale } from '@/contracts/locales';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';

import type { GatheringsHub, HubState } from './hub';
import { JoinPanel } from './JoinPanel';
import { guestRecoveryCopy } from '../copy/guest-recovery';
import { journeyCopy } from '../copy/journey';

type NoPageProps = {
  lang: Locale;
  hub: GatheringsHub;
  state: HubState;
  feedback: ReactNode;
  onBack: () => void;
};

/** Nothing is open, most of all after somebody has signed in or out. */
export function NotFound(props: NoPageProps & { onSignIn: () => void }) {
  const { lang, hub, state, feedback, onBack, onSignIn } = props;
  // `loading` and `problem` are independent: the first chooses between spinner and sentence, the
  // second adds the button to sign in below either of them.
  const { busy, loading, problem } = state;
  // Once loading has ended, the sentence that nothing was found is there with or without a
  // problem. An invitation can be entered even while loading, as long as the hub is not busy.
  return (
    <View style={ui.stack}>
      <Action disabled={busy} lang={lang} onPress={onBack} secondary>
        {copy[lang].back}
      </Action>
      {loading ? (
        <ActivityIndicator color={palette.mint} />
      ) : (
        <Paragraph lang={lang}>{journeyCopy[lang].notFound}</Paragraph>
      )}
      {problem && (
        <Action disabled={busy} icon="ui-lock" lang={lang} onPress={onSignIn} secondary>
          {guestRecoveryCopy[lang].signIn}
        </Action>
      )}
      <JoinPanel busy={busy} lang={lang} onJoin={(text) => void hub.join(text)} />
      {feedback}
    </View>
  );
}

/** A gathering that is there and could not be read. */
export function Unavailable(props: NoPageProps & { code: string }) {
  // `code` is passed separately because the page needs no entry: it is the heading and the
  // argument of `hub.open`.
  const { lang, hub, state, feedback, onBack, code } = props;
  const words = journeyCopy[lang];
  // Going back and retrying are both disabled while the hub is busy, so a second press cannot
  // start another attempt during that time.
  return (
    <View style={ui.stack}>
      <Action disabled={state.busy} lang={lang} onPress={onBack} secondary>
        {copy[lang].back}
      </Action>
      <Heading lang={lang}>{code}</Heading>
      <Paragraph lang={lang}>{words.unavailable}</Paragraph>
      <Action disabled={state.busy} lang={lang} onPress={() => void hub.open(code)}>
        {words.retry}
      </Action>
      {feedback}
    </View>
  );
}
