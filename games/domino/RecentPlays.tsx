/*
 * Shows a short strip with one line per seat, made of the player's name and the text that
 * `recentLines` derives from the game. The seat serves as the key, so a seat may appear only once
 * in those lines.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK } from '@/games/kit/ink';
import { shownName } from '@/packages/ui/names';
import { Text } from '@/packages/ui/text-views';

import { dominoCopy } from './copy';
import { dominoSides, type DominoState } from './rules/state';
import { recentLines, sideInk } from './words';

/** What the other players did since the last turn of the player to move. */
export function RecentPlays({ game, lang }: { game: DominoState; lang: Locale }) {
  const lines = recentLines(game, dominoCopy[lang]);
  // With nothing to tell, as before the first move, the strip disappears entirely instead of
  // leaving an empty panel.
  if (lines.length === 0) return null;
  // Only team games colour names by side; otherwise all names are mint.
  const sides = dominoSides(game);
  return (
    <View style={styles.plays} testID="domino-recent">
      {lines.map(({ seat, text }) => (
        <Text key={seat} style={[font.text, styles.line, alignOf(lang)]}>
          <Text
            style={[
              font.strong,
              { color: game.mode === 'teams' ? sideInk(game, sides[seat]) : INK.mint },
            ]}
          >
            {shownName(game.players[seat], lang)}
          </Text>
          <Text style={alignOf(lang)}>{` · ${text}`}</Text>
        </Text>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  plays: {
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 12,
    backgroundColor: INK.panel,
  },
  line: { fontSize: 12, lineHeight: 19 },
});
