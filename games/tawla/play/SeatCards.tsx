/*
 * Shows the two seats as cards side by side, each in its own colours, and marks the one whose turn
 * it is. Everything is derived from the saved match on each render: the name and face come from
 * the roster, the score and the turn from the game, and the pips are counted from the position.
 * The compact form moves the score into the line of the pips.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { BotMark } from '@/games/kit/BotMark';
import { gameStyles } from '@/games/kit/styles';
import { tawlaCopy } from '@/games/tawla/copy';
import type { TawlaSnapshot } from '@/games/tawla/record';
import { pipCount } from '@/games/tawla/rules/board';
import { computerSeat } from '@/games/tawla/session';
import { Avatar } from '@/packages/ui/Avatar';
import { FramedGradient } from '@/packages/ui/FramedGradient';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { hues } from '@/packages/ui/palette';
import { lineStyle, nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

const shades = [
  ['#8E2B45', '#541529'],
  ['#1F7A74', '#0E4442'],
] as const;

type SeatCardsProps = {
  saved: TawlaSnapshot;
  lang: Locale;
  /** For a narrow screen. */
  compact: boolean;
};

/** Both players, each with the pips that they still have to go and their score in the match. */
export function SeatCards({ saved, lang, compact }: SeatCardsProps) {
  return (
    <View style={[styles.cards, lineStyle(lang)]}>
      {[0, 1].map((seat) => (
        <SeatCard compact={compact} key={seat} lang={lang} saved={saved} seat={seat} />
      ))}
    </View>
  );
}

function SeatCard({ saved, lang, compact, seat }: SeatCardsProps & { seat: number }) {
  const { game, roster } = saved;
  const { name, face } = roster[seat];
  const words = tawlaCopy[lang];
  // Neither card is marked in the opening or after a game, whichever seat the turn still names.
  const inTurn = game.turn === seat && (game.phase === 'roll' || game.phase === 'move');
  const size = compact ? 28 : 32;
  // On a narrow screen, the pips and the score share a line.
  const largest = compact ? 1 : FIXED_TEXT_SCALE;
  // Built once and placed in one of two spots below, depending on the width. A score beyond the
  // target is shown as the target: 6 points in a match to 5 read 5/5.
  const score = (
    <Text
      maxFontSizeMultiplier={largest}
      style={[gameStyles.title, styles.score, compact && styles.compactScore]}
      testID={`tawla-score-${seat}`}
    >
      {`${Math.min(game.score[seat], game.matchTo)}/${game.matchTo}`}
    </Text>
  );
  return (
    <FramedGradient
      colors={shades[seat]}
      style={[styles.card, lineStyle(lang), inTurn && styles.inTurn]}
    >
      <View>
        <Avatar index={face} label={name} size={size} />
        {computerSeat(saved) === seat && <BotMark label={words.computerName} size={16} />}
      </View>
      <View style={styles.middle}>
        <Text {...nameFit} style={[gameStyles.chipLabel, styles.name, nameStyle(lang)]}>
          {name}
        </Text>
        <View style={[styles.pipLine, lineStyle(lang)]}>
          <Text
            maxFontSizeMultiplier={largest}
            style={[gameStyles.small, styles.pips]}
            testID={`tawla-pips-${seat}`}
          >
            {`${words.pips} ${pipCount(game, seat)}`}
          </Text>
          {compact && score}
        </View>
      </View>
      {!compact && score}
    </FramedGradient>
  );
}

/**
 * The card in turn takes its thicker border out of its padding, so it keeps its size when the turn
 * changes: 2.5 + 6.5 equals 1 + 8 at the sides, and 2.5 + 4.5 equals 1 + 6 above and below. Change
 * these numbers together. The score has a fixed writing direction so that its two numbers keep
 * their order in a right-to-left language.
 */
const styles = StyleSheet.create({
  cards: { gap: 8 },
  card: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    paddingVertical: 6,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FFFFFF33',
  },
  inTurn: {
    paddingHorizontal: 6.5,
    paddingVertical: 4.5,
    borderWidth: 2.5,
    borderColor: hues.jade,
    boxShadow: `0 0 14px ${hues.jade}80`,
  },
  middle: { flex: 1, minWidth: 0 },
  pipLine: { alignItems: 'center', justifyContent: 'space-between' },
  pips: { color: '#FFE9D2' },
  name: { fontSize: 13, lineHeight: 20 },
  score: { writingDirection: 'ltr', fontSize: 19, lineHeight: 28 },
  compactScore: { fontSize: 15, lineHeight: 20 },
});
