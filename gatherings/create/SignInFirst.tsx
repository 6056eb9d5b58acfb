import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { View } from 'react-native';

import { GoogleSignInButton } from '@/account/google/GoogleSignInButton';
import type { Locale } from '@/contracts/locales';
import { journeyCopy } from '@/gatherings/copy/journey';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { BackAction } from '@/packages/ui/QuietAction';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle } from '@/packages/ui/text';
import { copy } from '@/words/app/copy';

type SignInFirstProps = {
  lang: Locale;
  busy: boolean;
  /** False while the app is still finding out whether the user is signed in. */
  ready: boolean;
  feedback: ReactNode;
  backRequest: number;
  onBackKey: () => void;
  onBack: () => void;
  onSignIn: () => void;
  onSignedIn: () => void;
};

/**
 * Asks the user to sign in before creating a gathering, which belongs to an account so that its
 * host finds it again on any phone.
 */
export function SignInFirst(props: SignInFirstProps) {
  const { lang, busy, ready, feedback, backRequest, onBackKey, onBack, onSignIn } = props;
  const [opened] = useState(backRequest);
  // Stays true: `ready` turns false while the user signs in, but the button must remain to show the
  // result.
  const [offered, setOffered] = useState(ready);
  if (ready && !offered) setOffered(true);
  const leave = useEffectEvent(onBackKey);
  useEffect(() => {
    if (backRequest !== opened) leave();
  }, [backRequest, opened]);

  const words = journeyCopy[lang];
  return (
    <View style={ui.stack}>
      <BackAction disabled={busy} lang={lang} onPress={onBack}>
        {copy[lang].back}
      </BackAction>
      <Heading lang={lang}>{copy[lang].createTitle}</Heading>
      {offered ? (
        <Panel>
          <View style={lineStyle(lang)}>
            <ArtIcon name="ui-lock" size={56} />
          </View>
          <Heading lang={lang} small>
            {words.signInFirstTitle}
          </Heading>
          <Paragraph lang={lang}>{words.signInFirstBody}</Paragraph>
          <Action disabled={busy} icon="ui-lock" lang={lang} onPress={onSignIn}>
            {words.signInFirst}
          </Action>
          <GoogleSignInButton disabled={busy} lang={lang} onSignedIn={props.onSignedIn} />
        </Panel>
      ) : (
        <Spinner lang={lang} />
      )}
      {feedback}
    </View>
  );
}
