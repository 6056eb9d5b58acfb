/*
 * Shows a field for a code or link and opens the table once the service has confirmed that it
 * exists. Typed and pasted texts both go through `submit`, which first follows links that belong
 * elsewhere, then reads the code, and then asks the service. Whatever stops it ends up in
 * `problem`, which picks the error text and stays until the next edit or check. The counter
 * `check` ties an answer to its request, so an answer that comes after the player has left changes
 * nothing.
 */
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { webHost } from '@/contracts/web-hosts';
import { Action, ArtIcon, Heading, Panel, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { BackAction } from '@/packages/ui/QuietAction';
import { fillPlain, lineStyle, textStyle } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';
import { pastedText } from '@/platform/clipboard';
import { hasKeyboard } from '@/platform/has-keyboard';
import { followLink } from '@/platform/links';
import { joinCopy } from '@/rooms/copy/join';
import { linkElsewhere } from '@/updates/update-links';

import { checkTableCode, readTableCode } from './table-code';

type JoinTableProps = {
  lang: Locale;
  /** The address of the web service; empty in a build that cannot play online. */
  endpoint: string;
  /**
   * Receives the code as `readTableCode` returns it, not the text that was typed.
   */
  onJoin: (code: string) => void;
  onBack: () => void;
};

/**
 * Each value is also a key of the page's texts, so a new one needs a text in every language. The
 * first two come from `readTableCode`, `unavailable` from a missing endpoint, and the others from
 * `checkTableCode`.
 */
type Problem = 'empty' | 'invalid' | 'unavailable' | 'notFound' | 'expired' | 'busy' | 'offline';

/** The page where a player enters the code or the link of a friend's table. */
export function JoinTable({ lang, endpoint, onJoin, onBack }: JoinTableProps) {
  const [text, setText] = useState('');
  const [problem, setProblem] = useState<Problem | null>(null);
  // While this is true, the field, the paste button and the join button are all disabled.
  const [checking, setChecking] = useState(false);
  /**
   * Increases with each check and when the player leaves, so that answers to earlier checks are
   * ignored.
   */
  const check = useRef(0);
  // Counts once more on unmount, so that a pending check finds another number and neither sets
  // state nor calls `onJoin`.
  useEffect(() => () => void (check.current += 1), []);
  const words = joinCopy[lang];

  // Takes the text as an argument because `paste` calls it right after `setText`, when `text` in
  // this closure still holds the old value.
  const submit = async (input: string) => {
    // The keyboard's submit key does not go through the join button, so disabling that button
    // would not be enough.
    if (checking) return;
    // This has to come before the code is read: `readTableCode` would call a link to another page,
    // such as an invitation to a gathering, invalid.
    const elsewhere = linkElsewhere(input, 'game');
    if (elsewhere) return followLink(elsewhere);
    const reading = readTableCode(input, endpoint);
    if (!reading.ok) return setProblem(reading.reason);
    // Checked after the reading, so that a mistyped code is reported as such even in a build
    // without a service.
    if (!endpoint) return setProblem('unavailable');
    // The first check gets 1. If the player leaves meanwhile, the counter goes to 2, and the
    // comparison after the request fails.
    const current = ++check.current;
    setChecking(true);
    setProblem(null);
    const status = await checkTableCode(endpoint, reading.code);
    // Has to stand before any state is set or `onJoin` is called, or a late answer would open a
    // table that the player has turned away from.
    if (check.current !== current) return;
    setChecking(false);
    // Apart from `not_found`, the refusals have the same names in `Problem` and pass through
    // unchanged.
    if (status === 'open') onJoin(reading.code);
    else setProblem(status === 'not_found' ? 'notFound' : status);
  };

  // An edit makes the old error obsolete, so the two change together. `paste` uses this as well.
  const type = (input: string) => {
    setText(input);
    setProblem(null);
  };

  // Puts the clipboard's text into the field and submits it at once, without a press on the join
  // button.
  const paste = async () => {
    // If the device does not let the app read the clipboard, the field stays as it is.
    const pasted = (await pastedText().catch(() => '')).trim();
    // A blank clipboard leaves both the text and any error in place.
    if (pasted === '') return;
    // The text goes into the field before the check, so the player can see and correct it if it is
    // refused.
    type(pasted);
    await submit(pasted);
  };

  // Raises the counter itself instead of relying on the unmount, so a pending answer is ignored
  // even if the page stays mounted after `onBack`.
  const leave = () => {
    check.current += 1;
    onBack();
  };

  // The field takes up to 2000 characters, since a whole message with a link in it may be pasted.
  // Blank text disables the join button, but the keyboard can still submit it, which is what the
  // problem `empty` is for.
  return (
    <View style={[ui.stack, ui.column]} testID="join-table">
      <BackAction lang={lang} onPress={leave} testID="join-back">
        {words.back}
      </BackAction>
      <View style={styles.art}>
        <ArtIcon name="ui-link" size={64} />
      </View>
      <Heading lang={lang}>{words.title}</Heading>
      <Panel>
        <Paragraph lang={lang}>{words.intro}</Paragraph>
        <Text nativeID="join-code-label" style={[styles.label, textStyle(lang)]}>
          {words.label}
        </Text>
        <View style={[styles.row, lineStyle(lang)]}>
          <TextInput
            aria-label={words.label}
            aria-labelledby="join-code-label"
            autoCapitalize="characters"
            autoComplete="off"
            autoCorrect={false}
            autoFocus={hasKeyboard}
            editable={!checking}
            maxLength={2000}
            onChangeText={type}
            onSubmitEditing={() => void submit(text)}
            placeholder={words.placeholder}
            placeholderTextColor={palette.faint}
            returnKeyType="go"
            spellCheck={false}
            style={[
              ui.input,
              styles.code,
              text !== '' && styles.typed,
              problem && { borderColor: palette.error },
            ]}
            testID="join-code"
            value={text}
          />
          <Press
            aria-label={words.paste}
            disabled={checking}
            onPress={() => void paste()}
            role="button"
            style={[styles.paste, checking && styles.dimmed]}
            testID="join-paste"
          >
            <Text style={styles.link}>{words.paste}</Text>
          </Press>
        </View>
        <LiveRegion urgent>
          {problem && (
            <Text style={[ui.error, textStyle(lang)]} testID="join-error">
              {fillPlain(words[problem], { domain: webHost(endpoint) })}
            </Text>
          )}
        </LiveRegion>
        <Action
          disabled={checking || text.trim() === ''}
          icon="ui-people"
          lang={lang}
          onPress={() => void submit(text)}
        >
          {checking ? words.checking : words.join}
        </Action>
      </Panel>
    </View>
  );
}

/**
 * Codes and links run from left to right in every language, so `code` fixes the direction and the
 * alignment. Its `minWidth` of 0 lets the field shrink beside the paste button instead of pushing
 * it out.
 */
const styles = StyleSheet.create({
  link: { fontFamily: fonts.label, fontSize: 14, lineHeight: 23, color: palette.mint },
  art: { alignItems: 'center' },
  label: { fontFamily: fonts.label, fontSize: 13, lineHeight: 22, color: palette.cream },
  row: { gap: 8 },
  code: {
    flex: 1,
    minWidth: 0,
    textAlign: 'left',
    writingDirection: 'ltr',
  },
  typed: { letterSpacing: 1 },
  paste: {
    minHeight: 52,
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderColor: palette.mint,
    borderRadius: 12,
  },
  dimmed: { opacity: 0.55 },
});
