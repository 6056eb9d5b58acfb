import { Image, StyleSheet, Text, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { avatars } from '@/packages/ui/pictures';
import { lineStyle } from '@/packages/ui/text';

import type { XoSnapshot } from './record';
import { isRoundOver } from './rules';
import { markInk } from './XoBoard';

/** Both players with the rounds they have won; whose turn it is stands out. */
export function XoPlayers({ series, lang }: { series: XoSnapshot; lang: Locale }) {
  const { game, roster } = series;
  return (
    <View style={[styles.players, lineStyle(lang)]}>
      {(['X', 'O'] as const).map((mark, seat) => {
        const { name, face } = roster[seat];
        const playing = !isRoundOver(game) && game.turn === mark;
        return (
          <View key={mark} style={[styles.player, playing && { borderColor: markInk[mark] }]}>
            <Image
              accessible
              aria-label={name}
              source={avatars[face]}
              style={[styles.face, { borderColor: markInk[mark] }]}
            />
            <Text numberOfLines={1} style={gameStyles.label}>
              {name}
            </Text>
            <Text style={[gameStyles.label, styles.score, { color: markInk[mark] }]}>
              {`${mark} · ${game.scores[seat]}`}
            </Text>
          </View>
        );
      })}
    </View>
  );
}

const styles = StyleSheet.create({
  players: { gap: 12 },
  player: {
    flex: 1,
    alignItems: 'center',
    gap: 4,
    padding: 12,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: '#1A1E47',
  },
  score: { writingDirection: 'ltr' },
  face: { width: 56, height: 56, borderRadius: 28, borderWidth: 2 },
});
