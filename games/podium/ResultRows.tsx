import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { needsLowRows } from '@/games/kit/player-rows';
import { startsRtl } from '@/games/kit/starts-rtl';
import { gameStyles } from '@/games/kit/styles';
import { WholeName } from '@/games/kit/WholeName';
import { fonts, hues, palette } from '@/packages/ui/palette';
import { lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';

type ResultRow = {
  seat: number;
  /** What the player has answered or chosen. */
  answer?: string;
  score: string;
  /** Whether to highlight the player, who has won or earned points. */
  won: boolean;
};

type ResultRowsProps = {
  lang: Locale;
  players: readonly string[];
  /** All players, in the order in which they are shown. */
  rows: readonly ResultRow[];
  /** The test IDs of the scores begin with this and end with the seat. */
  id?: string;
};

/**
 * Lists the players with their scores. Many players get low rows, and on a phone also two columns
 * if their answers are shown, so that the button below the list stays on the screen.
 */
export function ResultRows({ lang, players, rows, id }: ResultRowsProps) {
  const wide = useWideWindow();
  const crowd = needsLowRows(players.length);
  const inPairs = crowd && !wide && rows.some(({ answer }) => answer !== undefined);
  return (
    <View
      style={[styles.rows, crowd && styles.lowRows, inPairs && [styles.pairs, lineStyle(lang)]]}
    >
      {rows.map(({ seat, answer, score, won }) => (
        <View
          key={seat}
          style={[
            gameStyles.row,
            lineStyle(lang),
            gameStyles.result,
            crowd && gameStyles.lowResult,
            inPairs && styles.half,
            won && gameStyles.right,
          ]}
        >
          {!inPairs && <PlayerFace index={seat} size={crowd ? 32 : 44} />}
          <View style={styles.texts}>
            <View style={[styles.line, lineStyle(lang)]}>
              {/* In this line, it leaves the whole width below to the answer. */}
              {inPairs && <PlayerFace index={seat} size={28} />}
              <View style={styles.texts}>
                <WholeName
                  letters={inPairs ? 10 : crowd ? Infinity : 18}
                  name={players[seat]}
                  style={[crowd ? gameStyles.chipLabel : gameStyles.rowTitle, nameStyle(lang)]}
                />
              </View>
              <Text
                style={[
                  gameStyles.rowTitle,
                  // Otherwise, the plus sign would stand after the number on an Arabic phone.
                  !startsRtl(score) && styles.number,
                  crowd && styles.lowScore,
                  won && styles.best,
                ]}
                testID={id && `${id}-${seat}`}
              >
                {score}
              </Text>
            </View>
            {answer !== undefined && (
              <Text style={[styles.answer, crowd && styles.lowAnswer, nameStyle(lang)]}>
                {answer}
              </Text>
            )}
          </View>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  rows: { gap: 8 },
  lowRows: { gap: 4 },
  pairs: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 6 },
  half: { width: '49%', paddingHorizontal: 8 },
  texts: { flex: 1 },
  line: { alignItems: 'center', gap: 8 },
  number: { writingDirection: 'ltr' },
  lowScore: { fontSize: 17, lineHeight: 25 },
  best: { color: palette.mint },
  answer: { fontFamily: fonts.label, fontSize: 16, lineHeight: 24, color: hues.ivory },
  lowAnswer: { fontSize: 14, lineHeight: 20 },
});
