/*
 * Takes the link or code of an invitation and passes it either to `followLink` or to the caller's
 * `onJoin`. The panel keeps the typed text itself, and the toggle mounts the panel while it is
 * open, so closing it discards the text.
 */
import { useState } from 'react';

import type { Locale } from '@/contracts/locales';
import { journeyCopy } from '@/gatherings/copy/journey';
import { Action, Field, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { pressOnEnter } from '@/packages/ui/return-key';
import { ScrollIntoView } from '@/packages/ui/ScrollIntoView';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { hasKeyboard } from '@/platform/has-keyboard';
import { followLink } from '@/platform/links';
import { linkElsewhere } from '@/updates/update-links';
import { copy } from '@/words/app/copy';

type JoinPanelProps = {
  lang: Locale;
  busy: boolean;
  /**
   * Has no effect through `JoinToggle`, which sets its own value after spreading the props.
   */
  autoFocus?: boolean;
  onJoin: (text: string) => void;
};

/** A field for the link or the code of an invitation. */
export function JoinPanel({ lang, busy, autoFocus, onJoin }: JoinPanelProps) {
  const [text, setText] = useState('');
  const words = journeyCopy[lang];
  // Worked out from the current text on each render, so that the choice of where to send it
  // follows every edit.
  const elsewhere = linkElsewhere(text, 'invite');
  // The field's return key and the button share this object, so they obey the same conditions.
  // Text of three spaces counts as empty and disables both, but the text that is sent keeps its
  // outer spaces.
  const open = {
    disabled: busy || text.trim() === '',
    onPress: () => (elsewhere ? followLink(elsewhere) : onJoin(text)),
  };
  return (
    <Panel>
      <Heading lang={lang} small>
        {copy[lang].joinTitle}
      </Heading>
      <Paragraph lang={lang}>{words.joinHint}</Paragraph>
      <Field
        {...pressOnEnter(open)}
        autoCapitalize="none"
        autoCorrect={false}
        autoFocus={autoFocus}
        editable={!busy}
        label={words.joinInput}
        lang={lang}
        maxLength={2000}
        onChangeText={setText}
        value={text}
      />
      <Action {...open} icon="ui-calendar" lang={lang}>
        {words.open}
      </Action>
    </Panel>
  );
}

/** A button that shows and hides the `JoinPanel`. */
export function JoinToggle(props: JoinPanelProps) {
  const { lang, busy } = props;
  const [open, setOpen] = useState(false);
  useTapGuard('repeat', open);
  return (
    <>
      <Action disabled={busy} icon="ui-link" lang={lang} onPress={() => setOpen(!open)} secondary>
        {copy[lang].join}
      </Action>
      {open && (
        <ScrollIntoView>
          <JoinPanel {...props} autoFocus={hasKeyboard} />
        </ScrollIntoView>
      )}
    </>
  );
}
