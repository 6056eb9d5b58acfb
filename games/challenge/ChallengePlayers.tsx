/*
 * Draws the two seats of a challenge side by side, each with its own ring colour, and a caption
 * below. The position in the list of colours is the seat number, which picks the player and the
 * progress from `view`. A seat without a player shows a link icon and a text instead.
 */
import { StyleSheet, View } from 'react-native';

import type { ChallengeView } from '@/contracts/challenge/records';
import type { Locale } from '@/contracts/locales';
import { Avatar } from '@/packages/ui/Avatar';
import { ArtIcon, Panel, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { labelFit, lineStyle, nameLineFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { challengeCopy } from './copy';

type ChallengePlayersProps = { view: ChallengeView; lang: Locale };

/** Shows both players, and how many questions each has answered. */
export function ChallengePlayers({ view, lang }: ChallengePlayersProps) {
  const words = challengeCopy[lang];
  // The loop runs over two fixed colours, not over the players, so a free seat still gets its
  // place. The colours are also the React keys and have to differ.
  return (
    <Panel>
      <View style={[styles.places, lineStyle(lang)]}>
        {[palette.coral, palette.mint].map((ring, index) => {
          // Undefined while the second seat is free. `view.progress` follows the same order, so
          // `[1, 0]` reads "1 / 5" for the first player and "0 / 5" for the second. An entry that
          // is missing counts as 0.
          const player = view.players[index];
          return (
            <View key={ring} style={styles.place}>
              {player ? (
                <>
                  <Avatar
                    id={player.avatarId}
                    size={64}
                    style={{ borderWidth: 3, borderColor: ring }}
                  />
                  <Text {...nameLineFit} style={styles.name}>
                    {player.name}
                  </Text>
                  <Text style={styles.count}>{`${view.progress[index] ?? 0} / 5`}</Text>
                </>
              ) : (
                <>
                  <ArtIcon name="ui-link" size={64} />
                  <Text {...labelFit(words.empty)} style={styles.name}>
                    {words.empty}
                  </Text>
                </>
              )}
            </View>
          );
        })}
      </View>
      <Text style={styles.caption}>{words.progress}</Text>
    </Panel>
  );
}

/**
 * `flex: 1` gives both seats the same width, and `maxWidth` keeps a long name inside its own half.
 * The name style also serves the text of an empty seat.
 */
const styles = StyleSheet.create({
  places: { gap: 12 },
  place: { flex: 1, alignItems: 'center', gap: 4 },
  name: {
    maxWidth: '100%',
    fontFamily: fonts.bold,
    fontSize: 17,
    lineHeight: 26,
    color: palette.cream,
    textAlign: 'center',
  },
  count: { fontFamily: fonts.label, fontSize: 15, lineHeight: 23, color: palette.lavender },
  caption: { ...ui.body, textAlign: 'center' },
});
