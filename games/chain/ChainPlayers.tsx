/*
 * Draws the row of players above the current turn. It keeps no state: the seat is the index into
 * both the names and the flags of who is still in, so the two lists must stay in the same order.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { faceWidth } from '@/games/kit/player-rows';
import { gameStyles } from '@/games/kit/styles';
import { WholeName } from '@/games/kit/WholeName';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { chainCopy } from './copy';
import type { ChainState } from './rules';

/** Shows which players are still in the game, and whose turn it is. */
export function ChainPlayers({ game, lang }: { game: ChainState; lang: Locale }) {
  // The width depends on the number of players who started, so it does not jump when somebody is
  // out.
  const width = faceWidth(game.players.length);
  return (
    <View style={[styles.players, lineStyle(lang)]}>
      {game.players.map((name, seat) => {
        // A player who is out keeps the place in the row, with a faded face and a label.
        const out = !game.alive[seat];
        return (
          <View key={seat} style={[styles.player, { width }]}>
            <View style={[styles.face, out && styles.faded]}>
              <PlayerFace index={seat} size={seat === game.turn ? 60 : 44} />
            </View>
            <WholeName name={name} style={[gameStyles.chipLabel, styles.name, out && styles.out]} />
            {out && <Text style={gameStyles.small}>{chainCopy[lang].out}</Text>}
          </View>
        );
      })}
    </View>
  );
}

/**
 * The height of `face` has to change together with the larger size of `PlayerFace` above, which is
 * 60 for the player whose turn it is.
 */
const styles = StyleSheet.create({
  players: { flexWrap: 'wrap', justifyContent: 'center', gap: 6 },
  player: { alignItems: 'center', gap: 2 },
  // As high as the largest face, so that all names are at the same height.
  face: { height: 60, justifyContent: 'flex-end' },
  faded: { opacity: 0.4 },
  name: { maxWidth: '100%', fontSize: 13, lineHeight: 19, textAlign: 'center' },
  out: { color: gameStyles.small.color },
});
