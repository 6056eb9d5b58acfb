/*
 * Shows the end of a round in two parts, the answers with their authors and the points of each
 * player. Both parts read the same saved game, but they run in different orders: the answers
 * follow `game.order`, the points follow the seats. A large group gets lower rows and smaller
 * faces, so that the answers take less height.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { CenteredPage } from '@/games/kit/Centered';
import { needsLowRows } from '@/games/kit/player-rows';
import { gameStyles } from '@/games/kit/styles';
import { GameText } from '@/games/kit/ui';
import { WholeName } from '@/games/kit/WholeName';
import { formatAward } from '@/packages/ui/numbers';
import { hues } from '@/packages/ui/palette';
import { SideBySide } from '@/packages/ui/SideBySide';
import { isRtl, lineStyle, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { partyCopy } from '@/words/party';

import type { WriteSnapshot } from './record';
import { SeatFace } from './SeatFace';

/**
 * `children` is placed under the points, in the second part of the page.
 */
type AuthorsResultProps = {
  saved: WriteSnapshot;
  lang: Locale;
  /** The button that goes on. */
  children: ReactNode;
};

/** Shows who has written each answer, and the points that each player earned by guessing. */
export function AuthorsResult({ saved, lang, children }: AuthorsResultProps) {
  // `order` lists seats, while `answers` and `awards` are indexed by seat. With the order [2, 0,
  // 1], the first row shows the name and the answer of seat 2, but the first award is still that
  // of seat 0. Using the position in the list as an index into `answers` would put answers under
  // the wrong names.
  const { roster, game } = saved;
  // Decided once for the gap, the rows and the faces, so that they become smaller together.
  const crowd = needsLowRows(roster.length);
  return (
    <CenteredPage wide>
      <GameText rtl={isRtl(lang)} title>
        {partyCopy[lang].reveal}
      </GameText>
      <SideBySide gap={12} lang={lang}>
        <View style={[styles.answers, crowd && styles.lowAnswers]}>
          {game.order.map((seat) => (
            <View
              key={seat}
              style={[
                gameStyles.row,
                lineStyle(lang),
                gameStyles.result,
                crowd && gameStyles.lowResult,
              ]}
            >
              <SeatFace roster={roster} seat={seat} size={crowd ? 36 : 44} />
              <View style={styles.text}>
                <Text style={[gameStyles.chipLabel, styles.author, nameStyle(lang)]}>
                  {roster[seat].name}
                </Text>
                <Text style={[gameStyles.chipLabel, nameStyle(lang)]}>{game.answers[seat]}</Text>
              </View>
            </View>
          ))}
        </View>
        <>
          <View style={[styles.awards, lineStyle(lang)]}>
            {game.awards.map((award, seat) => (
              <View key={seat} style={[gameStyles.row, lineStyle(lang), styles.award]}>
                <WholeName
                  name={roster[seat].name}
                  style={[gameStyles.chipLabel, nameStyle(lang), styles.text]}
                />
                <Text style={[gameStyles.rowTitle, styles.points]} testID={`write-award-${seat}`}>
                  {formatAward(award)}
                </Text>
              </View>
            ))}
          </View>
          {children}
        </>
      </SideBySide>
    </CenteredPage>
  );
}

/**
 * Two awards of 49% fill a line and leave 2% between them, which `space-between` puts in the
 * middle; a third no longer fits and wraps. `text` takes the width that the face or the points
 * leave free. `points` keeps its direction in right-to-left languages too.
 */
const styles = StyleSheet.create({
  text: { flex: 1 },
  author: { color: hues.jade },
  answers: { gap: 8 },
  lowAnswers: { gap: 4 },
  // Two columns: with eight players, the button to continue would otherwise be far below the
  // screen.
  awards: { flexWrap: 'wrap', justifyContent: 'space-between', rowGap: 6 },
  // Each has its own background, or the points could seem to belong to the name beside them.
  award: {
    width: '49%',
    gap: 6,
    paddingHorizontal: 12,
    borderRadius: 14,
    backgroundColor: hues.dusk,
  },
  points: { writingDirection: 'ltr' },
});
