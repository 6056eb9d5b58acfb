import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { GamePanel } from '@/games/kit/ui';
import { Text } from '@/packages/ui/ink';
import { lineStyle } from '@/packages/ui/text';

import type { PartyState } from './rules';

export function DuelScores({ game, lang }: { game: PartyState; lang: Locale }) {
  return (
    <GamePanel>
      <View style={lineStyle(lang)}>
        {game.players.map((name, seat) => (
          <View key={seat} style={styles.player}>
            <PlayerFace index={seat} size={70} />
            <Text style={gameStyles.label}>{name}</Text>
            <Text style={[gameStyles.title, styles.score]}>{game.scores[seat]}</Text>
          </View>
        ))}
      </View>
    </GamePanel>
  );
}

const styles = StyleSheet.create({
  player: { flex: 1, alignItems: 'center', gap: 4 },
  // Both scores stand on one line, however long a name is.
  score: { fontSize: 34, lineHeight: 48, marginTop: 'auto' },
});
