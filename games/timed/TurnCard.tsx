/*
 * Draws the card with the word to guess and, where there are any, the words that must not be said.
 * Whether it is hidden is decided by the parent, so the choice outlasts a pause, during which this
 * card is not on the screen.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { cardInk, GamePanel, GameText } from '@/games/kit/ui';
import { ArtIcon } from '@/packages/ui/kit';
import { gameIconNames } from '@/packages/ui/pictures';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { timedCopy } from '@/words/timed';

import { BannedWords } from './BannedWords';
import type { TimedMode } from './rules';

type TurnCardProps = {
  lang: Locale;
  mode: TimedMode;
  /** The word or title that the team has to guess. */
  word: string;
  /** Other words that must not be said; empty in charades. */
  clues: readonly string[];
  /**
   * A hidden card replaces the word with another text and leaves out the clues, so neither is
   * rendered at all.
   */
  hidden: boolean;
};

export function TurnCard({ lang, mode, word, clues, hidden }: TurnCardProps) {
  const words = timedCopy[lang];
  // The bright background and the dark ink belong together, so both depend on the card being
  // shown.
  return (
    <GamePanel bright={!hidden && 'mint'}>
      <View style={styles.card}>
        <View style={[gameStyles.row, lineStyle(lang)]}>
          <ArtIcon name={gameIconNames[mode]} size={40} />
          <Text role="heading" style={[gameStyles.title, styles.word, !hidden && styles.shown]}>
            {hidden ? words.hidden : word}
          </Text>
        </View>
        {!hidden && clues.length > 0 && (
          <>
            <GameText center ink={cardInk}>
              {words.forbidden}
            </GameText>
            <BannedWords lang={lang} words={clues} />
          </>
        )}
      </View>
    </GamePanel>
  );
}

/**
 * The minimum height keeps a card with little on it, such as a hidden one, from becoming too flat.
 */
const styles = StyleSheet.create({
  card: { minHeight: 140, alignItems: 'center', justifyContent: 'center', gap: 4 },
  word: { flexShrink: 1, fontSize: 32, lineHeight: 46, textAlign: 'center' },
  shown: { color: cardInk },
});
