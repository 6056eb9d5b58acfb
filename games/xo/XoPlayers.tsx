/*
 * Shows the two players of a series side by side, each with picture, name, mark and score.
 * Everything comes from the snapshot, and the order of the marks ties the parts together: X
 * belongs to seat 0 and O to seat 1, in the roster as well as in the scores.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { gameStyles } from '@/games/kit/styles';
import { WholeName } from '@/games/kit/WholeName';
import { Avatar } from '@/packages/ui/Avatar';
import { hues, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import type { XoSnapshot } from './record';
import { isRoundOver } from './rules';
import { Mark, markInk } from './XoBoard';

/** Both players with the rounds they have won; the player to move is highlighted. */
export function XoPlayers({ series, lang }: { series: XoSnapshot; lang: Locale }) {
  const { game, roster } = series;
  // The score line is one element for a screen reader, with a label such as "O · 0". The visible
  // text holds only the dot and the number, because the mark is drawn; a written O beside a 0
  // would look like two rings.
  return (
    <View style={[styles.players, lineStyle(lang)]}>
      {(['X', 'O'] as const).map((mark, seat) => {
        // Needs a roster with both seats filled; a missing one would fail here.
        const { name, face } = roster[seat];
        // After a win or a draw neither player is highlighted, whatever `turn` says.
        const playing = !isRoundOver(game) && game.turn === mark;
        return (
          <View
            key={mark}
            style={[styles.player, lineStyle(lang), playing && { borderColor: markInk[mark] }]}
          >
            <Avatar
              index={face}
              label={name}
              size={44}
              style={{ borderWidth: 2, borderColor: markInk[mark] }}
            />
            <View style={styles.told}>
              <WholeName name={name} style={[gameStyles.chipLabel, styles.name]} />
              <View
                accessible
                aria-label={`${mark} · ${game.scores[seat]}`}
                role="img"
                style={styles.line}
              >
                <Mark mark={mark} size={20} />
                <Text style={gameStyles.label}>·</Text>
                <Text style={[gameStyles.title, styles.score]}>{game.scores[seat]}</Text>
              </View>
            </View>
          </View>
        );
      })}
    </View>
  );
}

/**
 * The border of a player is 2 wide at all times, so the highlight changes only its colour and the
 * layout stays still when the turn passes.
 */
const styles = StyleSheet.create({
  players: { gap: 8 },
  player: {
    flex: 1,
    alignItems: 'center',
    gap: 6,
    paddingHorizontal: 8,
    paddingVertical: 10,
    borderRadius: 20,
    borderWidth: 2,
    borderColor: '#FFFFFF1F',
    backgroundColor: hues.dusk,
  },
  told: { flex: 1, alignItems: 'center' },
  name: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
  line: { flexDirection: 'row', alignItems: 'center', gap: 7 },
  score: { fontSize: 30, lineHeight: 40, color: palette.cream },
});
