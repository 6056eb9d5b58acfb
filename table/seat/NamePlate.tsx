/*
 * Draws the plate of one seat: a bot mark or a level chip next to the name, then the signed score
 * and the number of cards left. Nothing is kept between renders, as everything follows from the
 * seat's record, the table theme and the layout props. The place decides the shape: seats at the
 * left and right get a compact box that stacks its two rows, the others a wide pill. The row of
 * numbers is left out when both score and count are undefined.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { StyleSheet, View } from 'react-native';

import { BotMark } from '@/games/kit/BotMark';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { signedNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { lineStyle, nameFit } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { BackCount } from '@/table/cards/BackCount';
import type { TableSide } from '@/table/geometry';
import { TABLE } from '@/table/look';
import { useTableTheme } from '@/table/themes/ThemeProvider';

import type { SeatModel } from './seat-model';

type NamePlateProps = {
  seat: SeatModel;
  place: TableSide;
  scale: number;
  narrow: boolean;
  rtl: boolean;
};

/** Who sits here, with the score and the cards left. */
export function NamePlate({ seat, place, scale, narrow, rtl }: NamePlateProps) {
  const theme = useTableTheme();
  const { plate } = theme;
  const { name, bot, level, partner, score, count, active, tone } = seat;
  const beside = place === 'left' || place === 'right';
  // The tones `me` and `us` share mint. Two hex digits are appended to this colour for the border,
  // so it must be written as `#RRGGBB`: `CC` gives 80% opacity on the player's turn, `55` a third
  // otherwise.
  const color = tone === 'them' ? TABLE.coral : TABLE.mint;
  // Font and line height grow together, so that text is not cut off: at scale 1.5 a narrow plate
  // gets 16.5 on 30, a normal one 18 on 34.5.
  const size = {
    fontSize: (narrow ? 11 : 12) * scale,
    lineHeight: (narrow ? 20 : 23) * scale,
  };

  // Score and count are compared with `undefined` because 0 is a real value that must show; a bare
  // `score &&` would also leave a 0 outside any `Text`, which React Native rejects. The level
  // appears only where there is no bot label.
  return (
    <LinearGradient
      colors={plate.bg}
      style={[
        styles.plate,
        beside ? styles.stacked : [styles.wide, lineStyle(rtl)],
        { borderColor: `${color}${active ? 'CC' : '55'}` },
        { boxShadow: plate.glow ? `0 0 8px ${plate.glow}` : '0 2px 5px #00000055' },
      ]}
    >
      <View style={[styles.row, styles.name, lineStyle(rtl)]}>
        {bot ? (
          <BotMark inline label={bot} size={beside ? 14 : 15} />
        ) : (
          level && (
            <View aria-hidden style={styles.level}>
              <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.levelText}>
                {level.value}
              </Text>
            </View>
          )
        )}
        <Text
          {...nameFit}
          aria-hidden
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[styles.nameText, size, { color: partner ? TABLE.mint : plate.text }]}
        >
          {name}
        </Text>
      </View>
      {(score !== undefined || count !== undefined) && (
        <View style={[styles.row, lineStyle(rtl)]}>
          {score !== undefined && (
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              style={[
                styles.score,
                { fontSize: 14 * scale, lineHeight: 19 * scale, color: plate.score },
              ]}
            >
              {signedNumber(score)}
            </Text>
          )}
          {count !== undefined && <BackCount count={count} scale={scale} theme={theme} />}
        </View>
      )}
    </LinearGradient>
  );
}

/**
 * The negative top margin pulls the plate up over what stands above it. `stacked` comes after
 * `plate` in the style array, so its smaller gap and padding win. The score stays left-to-right so
 * that its sign keeps its place in right-to-left languages.
 */
const styles = StyleSheet.create({
  plate: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    marginTop: -9,
    paddingHorizontal: 10,
    borderWidth: 1,
  },
  // Above and below the table there is room beside the seat for a long name.
  wide: { marginHorizontal: -30, borderRadius: 99 },
  stacked: {
    minWidth: '78%',
    maxWidth: '100%',
    gap: 0,
    paddingHorizontal: 6,
    paddingBottom: 2,
    borderRadius: 10,
  },
  row: { alignItems: 'center', justifyContent: 'center', gap: 5 },
  name: { flexShrink: 1, maxWidth: '100%' },
  nameText: { flexShrink: 1, fontFamily: fonts.label, textAlign: 'center' },
  level: { paddingHorizontal: 4, borderRadius: 6, backgroundColor: `${hues.abyss}CC` },
  levelText: { fontFamily: fonts.bold, fontSize: 10, lineHeight: 15, color: TABLE.gold },
  score: { fontFamily: fonts.bold, writingDirection: 'ltr' },
});
