import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { Text } from '@/packages/ui/ink';
import { lineStyle } from '@/packages/ui/text';

import { chainCopy } from './copy';
import type { ChainState } from './rules';

/** Who is still in, and who has the phone. */
export function ChainPlayers({ game, lang }: { game: ChainState; lang: Locale }) {
  return (
    <View style={[styles.players, lineStyle(lang)]}>
      {game.players.map((name, seat) => (
        <View key={seat} style={[styles.player, !game.alive[seat] && styles.out]}>
          <PlayerFace index={seat} size={seat === game.turn ? 60 : 44} />
          <Text numberOfLines={2} style={[gameStyles.chipLabel, styles.name]}>
            {name}
          </Text>
          {!game.alive[seat] && <Text style={gameStyles.small}>{chainCopy[lang].out}</Text>}
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  players: { flexWrap: 'wrap', justifyContent: 'center', alignItems: 'flex-end', gap: 6 },
  // Four side by side on the narrowest phone.
  player: { width: '23%', alignItems: 'center', gap: 2 },
  out: { opacity: 0.45 },
  name: { maxWidth: '100%', fontSize: 13, lineHeight: 19, textAlign: 'center' },
});
