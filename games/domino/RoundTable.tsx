/*
 * Draws a round table with a text in its middle and the players around it. All measures follow
 * from `size`: at 220, a face is 55 points wide, the box 297 and the margin around the felt 33.
 */
import { StyleSheet, View } from 'react-native';

import { font, INK, teamInk } from '@/games/kit/ink';
import { SheetFace } from '@/games/kit/notebook';
import { nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type RoundTableProps = {
  /** In the order of turns: bottom, right, top, left. */
  seats: readonly { face: number; team: number; name: string; label: string }[];
  size: number;
  centre: string;
};

export function RoundTable({ seats, size, centre }: RoundTableProps) {
  const face = size / 4;
  // Indexed by the position in `seats`, so the order here must match the order of turns, and there
  // is room for four seats. Each entry pins a seat to one edge and stretches it between the two
  // neighbouring edges; the centring in `styles.seat` then puts the face in the middle of that
  // edge.
  const places = [
    { bottom: 0, left: 0, right: 0 },
    { top: 0, bottom: 0, right: 0 },
    { top: 0, left: 0, right: 0 },
    { top: 0, bottom: 0, left: 0 },
  ];
  return (
    <View style={{ width: size * 1.35, height: size, alignSelf: 'center' }}>
      <View style={[styles.felt, { margin: face * 0.6, borderRadius: size / 2 }]}>
        <Text style={[font.text, styles.centre]}>{centre}</Text>
      </View>
      {seats.map(({ face: picture, team, name, label }, place) => (
        <View key={place} style={[styles.seat, places[place]]}>
          <SheetFace face={picture} label={label} ring={teamInk(team)} size={face} />
          <Text {...nameFit} aria-hidden style={[font.strong, styles.name]}>
            {name}
          </Text>
        </View>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  felt: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1.5,
    borderColor: '#FFFFFF33',
    backgroundColor: INK.petrol,
  },
  centre: { maxWidth: 110, fontSize: 12, lineHeight: 19, color: INK.cream, textAlign: 'center' },
  seat: { position: 'absolute', alignItems: 'center', justifyContent: 'center' },
  name: { maxWidth: 88, fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
