/*
 * Shows the words of the chain, or a locked panel if the view comes without them. A missing list
 * means that the words are hidden from this player, while an empty list only means that the chain
 * has no words yet.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { PartyView } from '@/contracts/table/party';
import { chainCopy } from '@/games/chain/copy';
import { ArtIcon, Heading, Panel, Paragraph } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { remotePartyCopy, turnTask } from './party-copy';

type ChainWordsProps = { lang: Locale; party: PartyView };

export function ChainWords({ lang, party }: ChainWordsProps) {
  const { words, wordCount, phase } = party;
  const { observe, hidden } = remotePartyCopy[lang];
  const { empty, judge } = chainCopy[lang];
  // Missing for the player on turn, who has to know the words by heart.
  if (!words) {
    // The phase decides first: in 'judge', the judge's line wins even with no words. Otherwise a
    // wordCount of 0 gives the empty text, and 3, for example, gives the task of the turn.
    return (
      <Panel>
        <View style={lineStyle(lang)}>
          <ArtIcon name="ui-lock" />
        </View>
        <Heading lang={lang} small>
          {phase === 'judge' ? judge : wordCount === 0 ? empty : turnTask[lang].chain}
        </Heading>
        <Paragraph lang={lang}>{hidden}</Paragraph>
      </Panel>
    );
  }
  // Each word is also the React key of its label, so the list relies on no word appearing twice.
  return (
    <Panel>
      <Heading lang={lang} small>
        {observe}
      </Heading>
      {words.length === 0 ? (
        <Paragraph lang={lang}>{empty}</Paragraph>
      ) : (
        <View style={[styles.words, lineStyle(lang)]}>
          {words.map((word, at) => (
            <Text key={word} style={styles.word}>
              {`${at + 1}. ${word}`}
            </Text>
          ))}
        </View>
      )}
    </Panel>
  );
}

const styles = StyleSheet.create({
  words: { flexWrap: 'wrap', gap: 8 },
  word: {
    paddingHorizontal: 12,
    paddingVertical: 5,
    borderRadius: 12,
    backgroundColor: palette.night,
    fontFamily: fonts.text,
    fontSize: 15,
    lineHeight: 24,
    color: palette.cream,
  },
});
