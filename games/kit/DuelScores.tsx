/*
 * Lays out one card per name, with the face, name and score of that seat. `PlayerFace` looks up
 * the face by seat in the context of `GameIdentity`, so only names and scores are passed in.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { hues } from '@/packages/ui/palette';
import { lineStyle, nameLineFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { PlayerFace } from './GameIdentity';
import { gameStyles } from './styles';

type DuelScoresProps = {
  lang: Locale;
  /**
   * `names` decides how many cards there are, and `scores` must follow the same seat order.
   */
  names: readonly string[];
  scores: readonly number[];
  /** The seat whose turn it is, which is highlighted. */
  turn?: number;
};

/** Shows both scores side by side, to leave the rest of the screen to the game. */
export function DuelScores({ lang, names, scores, turn }: DuelScoresProps) {
  // Cards are keyed by seat, as two players may share a name. Without `turn`, no seat matches and
  // none is highlighted.
  return (
    <View style={[styles.duel, lineStyle(lang)]}>
      {names.map((name, seat) => (
        <View key={seat} style={[styles.player, lineStyle(lang), turn === seat && styles.inTurn]}>
          <PlayerFace index={seat} size={44} />
          <View style={styles.texts}>
            <Text {...nameLineFit} style={[gameStyles.chipLabel, styles.name, nameStyle(lang)]}>
              {name}
            </Text>
            <Text style={[gameStyles.title, styles.score, nameStyle(lang)]}>{scores[seat]}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Each card already has a border of 2, so `inTurn` changes only colours and nothing moves when the
 * turn passes.
 */
const styles = StyleSheet.create({
  duel: { gap: 8 },
  player: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    paddingVertical: 5,
    borderRadius: 18,
    borderWidth: 2,
    borderColor: '#FFFFFF14',
    backgroundColor: hues.dusk,
  },
  inTurn: { borderColor: hues.jade, backgroundColor: '#2A3278' },
  texts: { flex: 1 },
  name: { fontSize: 13, lineHeight: 19 },
  score: { lineHeight: 32 },
});
