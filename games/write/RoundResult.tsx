/*
 * Shows the end of a round as two lists, read from the saved game without any scoring here. The
 * first follows `game.order`, so the answers keep the order in which they were shown for guessing;
 * its entries are seats, which index both `roster` and `answers`. The second follows `awards`,
 * where the position itself is the seat.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { GamePanel, GameText } from '@/games/kit/ui';
import { partyCopy } from '@/games/party/copy';
import { Text } from '@/packages/ui/ink';
import { isRtl, lineStyle, nameStyle } from '@/packages/ui/text';

import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

/** Who wrote what, and what everybody's guesses earned. */
export function RoundResult({ saved, lang }: { saved: WriteSnapshot; lang: Locale }) {
  const { roster, game } = saved;
  return (
    <>
      <GameText rtl={isRtl(lang)} title>
        {partyCopy[lang].reveal}
      </GameText>
      {game.order.map((seat) => (
        <GamePanel key={seat}>
          <View style={[gameStyles.row, lineStyle(lang)]}>
            <SeatFace roster={roster} seat={seat} />
            <View style={styles.text}>
              <GameText rtl={isRtl(lang)}>{roster[seat].name}</GameText>
              <Text style={[gameStyles.chipLabel, nameStyle(lang)]}>{game.answers[seat]}</Text>
            </View>
          </View>
        </GamePanel>
      ))}
      {game.awards.map((award, seat) => (
        <View key={seat} style={[gameStyles.row, lineStyle(lang)]}>
          <Text style={[gameStyles.chipLabel, nameStyle(lang), styles.text]}>
            {roster[seat].name}
          </Text>
          <Text style={[gameStyles.rowTitle, styles.award]} testID={`write-award-${seat}`}>
            {`+${award}`}
          </Text>
        </View>
      ))}
    </>
  );
}

/**
 * The award is always set left to right, so that the plus sign stays in front of the number in
 * Arabic, too.
 */
const styles = StyleSheet.create({
  text: { flex: 1 },
  award: { writingDirection: 'ltr' },
});
