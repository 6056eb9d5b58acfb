/*
 * Shows the standing of the match above the table, with a caption that gives the current hand and
 * the target. Team games get two boxes with the pair's name, total and members; other games get
 * one box per player. `match.totals` is read by side in the first case and by seat in the second,
 * so `game.mode` decides what an index into it means. The boxes follow the order from
 * `seatsInTurn`, except that teams keep their own order.
 */
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { alignOf, font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetText } from '@/games/kit/notebook';
import { shownNames } from '@/packages/ui/names';
import { fillPlain, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { dominoCopy } from './copy';
import { Points } from './Points';
import type { DominoMatch } from './rules/match';
import { type DominoState, seatsInTurn } from './rules/state';
import { teamWords } from './words';

type MatchScoreProps = { lang: Locale; game: DominoState; match: DominoMatch };

/** The score of the match: a box for each player, or for each pair. */
export function MatchScore({ lang, game, match }: MatchScoreProps) {
  const { handNo, playTo } = dominoCopy[lang];
  // A hand in play is not yet in `match.hands`, so it counts as one more: after two recorded
  // hands, the caption says 3. Once the game is finished, its record must already be in the list;
  // the third hand then still reads 3 rather than jumping to 4.
  const hand = match.hands.length + (game.phase === 'finished' ? 0 : 1);
  const caption = [fillPlain(handNo, { n: hand }), fillPlain(playTo, { n: match.target })];
  const seats = seatsInTurn(game);
  return (
    <View style={styles.score} testID="domino-score">
      <View style={[styles.boxes, rowOf(lang)]}>
        {game.mode === 'teams'
          ? teamWords(lang).map((team, side) => {
              // Has to be a six-digit hex colour, because the glow appends `40` to it as the alpha
              // value, about a quarter opaque.
              const ink = teamInk(side);
              // Partners sit opposite each other, so they take every second place in the turn
              // order: places 0 and 2 belong to side 0, places 1 and 3 to side 1. The test uses
              // the place in the list, not the seat number.
              const members = seats.filter((_, place) => place % 2 === side);
              return (
                <View
                  key={team}
                  style={[styles.box, { borderColor: ink, boxShadow: `0 0 14px ${ink}40` }]}
                >
                  <View style={[styles.line, rowOf(lang)]}>
                    <Text {...nameFit} style={[font.title, styles.team, { color: ink }]}>
                      {team}
                    </Text>
                    <Points
                      label={`${team} ${match.totals[side]}`}
                      size={26}
                      testID={`domino-team-total-${side}`}
                      value={match.totals[side]}
                    />
                  </View>
                  <Text
                    {...nameFit}
                    numberOfLines={2}
                    style={[font.text, alignOf(lang), styles.names]}
                  >
                    {shownNames(
                      members.map((seat) => game.players[seat]),
                      lang,
                    )}
                  </Text>
                </View>
              );
            })
          : seats.map((seat) => {
              // Without teams each player is a side of their own, which is why the seat can index
              // the totals directly.
              const name = game.players[seat];
              return (
                <View key={seat} style={styles.box}>
                  <Text {...nameFit} style={[font.strong, styles.names]}>
                    {name}
                  </Text>
                  <Points
                    color={INK.gold}
                    label={`${name} ${match.totals[seat]}`}
                    size={22}
                    testID={`domino-seat-total-${seat}`}
                    value={match.totals[seat]}
                  />
                </View>
              );
            })}
      </View>
      <SheetText center lang={lang} size={12} tone="mint">
        {caption.join(' · ')}
      </SheetText>
    </View>
  );
}

const styles = StyleSheet.create({
  score: { gap: 2 },
  boxes: { gap: 6 },
  box: {
    flex: 1,
    minWidth: 0,
    alignItems: 'center',
    paddingHorizontal: 6,
    paddingVertical: 3,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    backgroundColor: INK.panel,
  },
  line: { alignItems: 'center', gap: 8 },
  team: { flexShrink: 1, fontSize: 14, lineHeight: 22 },
  names: { maxWidth: '100%', fontSize: 12, lineHeight: 19, textAlign: 'center' },
});
