/*
 * Shows the table emotes on one card: a heading with a tag, a row of emoji, then the remaining
 * emotes as quoted phrases. Both groups are filtered from `TABLE_EMOTES` by whether `EMOJI` has an
 * entry, so an emote appears in exactly one of them and keeps its order. Nothing here can be
 * tapped; `EMOTES_AT_TABLES` only decides between the two tags.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { EMOTES_AT_TABLES, TABLE_EMOTES, type TableEmote } from '@/gallery/emotes';
import { tableEmotesCopy } from '@/gallery/emotes-copy';
import { storeWords } from '@/gallery/store-copy';
import { labelStyle, proseStyle, titleStyle } from '@/gallery/text-styles';
import { ArtIcon } from '@/packages/ui/kit';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { ItemProps } from './Shelf';
import { Tag } from './Tag';

/**
 * An emote with an entry here is drawn as a picture, with its label read out by screen readers;
 * one without is drawn as a phrase. Adding an entry therefore moves the emote from the lower group
 * to the row above.
 */
const EMOJI: Partial<Record<TableEmote, string>> = {
  wave: '👋',
  clap: '👏',
  laugh: '😄',
  heart: '💛',
};

/**
 * Opening and closing marks for each language. The French pair contains no-break spaces, so a line
 * cannot break between a mark and the phrase.
 */
const QUOTES: Record<Locale, readonly [string, string]> = {
  ar: ['«', '»'],
  en: ['“', '”'],
  nl: ['“', '”'],
  de: ['„', '“'],
  fr: ['«\u00A0', '\u00A0»'],
};

/**
 * The phrases and emoji that players can send at a table with one tap, as soon as
 * `EMOTES_AT_TABLES` is true.
 */
export function EmoteShelf({ item, lang }: ItemProps & { lang: Locale }) {
  const { emotesTitle, emotesNote, soon, owned } = storeWords[lang];
  const { labels } = tableEmotesCopy[lang];
  const [open, close] = QUOTES[lang];
  return (
    <View style={styles.section}>
      <View ref={item} style={styles.card}>
        <View style={[styles.row, lineStyle(lang)]}>
          <ArtIcon name="ui-chat" size={34} />
          <Text role="heading" style={[titleStyle(17), styles.title, textStyle(lang)]}>
            {emotesTitle}
          </Text>
          {EMOTES_AT_TABLES ? (
            <Tag label={owned} lang={lang} tone="owned" />
          ) : (
            <Tag label={soon} lang={lang} tone="soon" />
          )}
        </View>
        <View style={[styles.row, lineStyle(lang)]}>
          {TABLE_EMOTES.filter((id) => EMOJI[id]).map((id) => (
            <View accessible aria-label={labels[id]} key={id} role="img" style={styles.emoji}>
              <Text allowFontScaling={false} style={styles.sign}>
                {EMOJI[id]}
              </Text>
            </View>
          ))}
        </View>
        <View style={[styles.phrases, lineStyle(lang)]}>
          {TABLE_EMOTES.filter((id) => !EMOJI[id]).map((id) => (
            <Text key={id} style={[labelStyle(12.5), styles.phrase, textStyle(lang)]}>
              {`${open}${labels[id]}${close}`}
            </Text>
          ))}
        </View>
      </View>
      <Text style={[proseStyle(12), textStyle(lang)]}>{emotesNote}</Text>
    </View>
  );
}

/**
 * The emoji tiles share their row equally through `flex: 1`. Their height is fixed at 52, which is
 * why the signs ignore the user's font scale. `overflow: 'hidden'` on a phrase is needed on iOS,
 * where a text's background otherwise ignores its rounded corners.
 */
const styles = StyleSheet.create({
  section: { gap: 12 },
  card: {
    gap: 14,
    padding: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF24',
    borderRadius: 20,
    backgroundColor: '#171B40',
  },
  row: { alignItems: 'center', gap: 8 },
  title: { flex: 1 },
  emoji: {
    flex: 1,
    height: 52,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 16,
    backgroundColor: '#FFFFFF12',
  },
  sign: { fontSize: 26, lineHeight: 34 },
  phrases: { flexWrap: 'wrap', gap: 8 },
  phrase: {
    paddingHorizontal: 13,
    paddingVertical: 6,
    borderRadius: 16,
    backgroundColor: '#252B66',
    overflow: 'hidden',
  },
});
