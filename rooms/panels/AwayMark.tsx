import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';
import { lobbyCopy } from '@/words/lobby';

type AwayMarkProps = { room: Pick<RoomView, 'away'>; player: string; lang: Locale };

/**
 * Marks the face of a player who is away: the computer plays for them, unless the game stands
 * still.
 */
export function AwayMark({ room, player, lang }: AwayMarkProps) {
  if (!room.away?.includes(player)) return null;
  return (
    <View style={styles.place}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.mark}>
        {lobbyCopy[lang].away}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  // Wider than the face, so that the text fits. Further down, it would cover the player's name.
  place: { position: 'absolute', bottom: -2, left: -26, right: -26, alignItems: 'center' },
  mark: {
    paddingHorizontal: 6,
    borderRadius: 9,
    overflow: 'hidden',
    backgroundColor: '#A32A20',
    fontFamily: fonts.label,
    fontSize: 9,
    lineHeight: 12,
    color: TABLE.cream,
    textAlign: 'center',
  },
});
