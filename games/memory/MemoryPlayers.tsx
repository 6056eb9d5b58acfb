/*
 * Lays out one tile for each name. The index of a name is its seat, and that number picks the
 * face, the score and the marked turn, so `names` must be in the order of `scores`.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { PlayerFace } from '@/games/kit/GameIdentity';
import { gameStyles } from '@/games/kit/styles';
import { Text } from '@/packages/ui/ink';
import { lineStyle, nameFit } from '@/packages/ui/text';

import { memoryDone, type MemoryState } from './rules';

/**
 * `scores` has two entries, so a third name would get a tile without a number.
 */
type MemoryPlayersProps = { game: MemoryState; names: readonly string[]; lang: Locale };

/** Both players with the pairs they have found; whose turn it is stands out. */
export function MemoryPlayers({ game, names, lang }: MemoryPlayersProps) {
  // After the last pair no tile is marked, although `turn` still holds the seat that found it: a
  // match does not pass the turn.
  const done = memoryDone(game);
  return (
    <View style={[styles.players, lineStyle(lang)]}>
      {names.map((name, seat) => (
        <View
          key={seat}
          style={[styles.player, lineStyle(lang), !done && game.turn === seat && styles.inTurn]}
        >
          <PlayerFace index={seat} size={44} />
          <View style={styles.rest}>
            <Text {...nameFit} style={gameStyles.chipLabel}>
              {name}
            </Text>
            <Text style={[gameStyles.rowTitle, styles.score]}>{game.scores[seat]}</Text>
          </View>
        </View>
      ))}
    </View>
  );
}

/**
 * Both states of a tile share one border width, so passing the turn changes colours without moving
 * anything.
 */
const styles = StyleSheet.create({
  players: { gap: 10 },
  player: {
    flex: 1,
    alignItems: 'center',
    gap: 8,
    padding: 8,
    borderRadius: 18,
    borderWidth: 2.5,
    borderColor: '#FFFFFF14',
    backgroundColor: '#1A1E47',
  },
  inTurn: { borderColor: '#3DE0B0', backgroundColor: '#2A3278' },
  rest: { flex: 1, alignItems: 'center' },
  score: { color: '#64EDCD' },
});
