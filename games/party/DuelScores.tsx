/*
 * Draws one box per player with face, name and score, and keeps no state of its own. Names and
 * scores are matched by seat, the index that both arrays of the game share.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { Text } from '@/packages/ui/ink';
import { lineStyle, nameStyle } from '@/packages/ui/text';

import type { PartyState } from './rules';

/** How both stand, in one line: the question and its four answers need the rest of the screen. */
export function DuelScores({ game, lang }: { game: PartyState; lang: Locale }) {
  return (
    <View style={[styles.duel, lineStyle(lang)]}>
      {game.players.map((name, seat) => (
        <View key={seat} style={[styles.player, lineStyle(lang)]}>
          <PlayerFace index={seat} size={44} />
          <Text style={[gameStyles.chipLabel, styles.name, nameStyle(lang)]}>{name}</Text>
          <Text style={gameStyles.title}>{game.scores[seat]}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Equal flex gives both players the same share of the line, so a long name cannot push the other
 * score aside.
 */
const styles = StyleSheet.create({
  duel: { gap: 8 },
  player: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    padding: 8,
    borderRadius: 18,
    backgroundColor: '#1A1E47',
  },
  name: { flex: 1, fontSize: 13, lineHeight: 19 },
});
