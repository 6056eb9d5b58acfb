/*
 * Lays out the bar of a card table in up to three rows: scores, then the menu button with the
 * title, then a strip below. The title's row is built once and put either into a button or into a
 * plain view, depending on `onTitle`. Its text size is chosen from the length of the title and
 * from what stands beside it. The heights of the rows come from `BAR_ROW`, so their contents do
 * not change the height of the bar.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';
import { BAR_ROW } from '@/table/play-layout';

import { MenuButton } from './MenuButton';

type Chip = { text: string; tone: 'mint' | 'gold' | 'coral' };

type TableBarProps = {
  rtl: boolean;
  menuLabel: string;
  onMenu: () => void;
  title: string;
  /** Stands before the title, for example a card with the trump. */
  glyph?: ReactNode;
  /** A short addition to the title, such as the bid or what the contract costs. */
  cost?: Chip;
  /** Makes the title a button. */
  onTitle?: () => void;
  /**
   * Read out by screen readers as the hint of the title button, so it has no effect without
   * `onTitle`.
   */
  titleHint?: string;
  scores?: ReactNode;
  /** The row under the title. */
  below?: ReactNode;
  /** Stands beside the menu button. */
  audio?: ReactNode;
};

/**
 * `line` colours the border and, with two digits for opacity added, the background. It therefore
 * has to be a six-digit hex colour.
 */
const chipColors = {
  mint: { line: TABLE.mint, text: TABLE.mint },
  gold: { line: TABLE.gold, text: TABLE.gold },
  coral: { line: TABLE.coral, text: TABLE.coralSoft },
};

/** The bar over a card table: what is played, for how much, and the scores. */
export function TableBar({
  rtl,
  menuLabel,
  onMenu,
  title,
  glyph,
  cost,
  onTitle,
  titleHint,
  scores,
  below,
  audio,
}: TableBarProps) {
  const text = withDirectionMark(title, rtl);
  // Counts the direction marks too, so the limit is reached a little before the title itself has
  // 12 letters.
  const long = text.length > 11;
  const tight = Boolean(audio);
  // Beside an `audio` button there is less room, so a long title is written in two lines.
  const letters = title.replace(/[\u2066-\u2069]/g, '').length;
  // Counts letters without direction marks. Beside the audio button a title of 10 letters takes
  // two lines if there is a chip, but without one it stays on one line up to 22.
  const twoLines = tight && letters > (cost ? 9 : 22);
  // Two lines of 18 are 36 high and so fit into the title's 44. `long` goes before `tight`, which
  // matters only for the line height, as both use size 17.
  const [fontSize, lineHeight] = twoLines ? [14, 18] : long ? [17, 24] : [tight ? 17 : 19, 25];
  // The spacer takes the width that is left, which puts the info mark at the far end of the row.
  // The mark appears only where pressing the title does something.
  const content = (
    <>
      {glyph && <View aria-hidden>{glyph}</View>}
      <Text
        adjustsFontSizeToFit
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        minimumFontScale={0.7}
        numberOfLines={twoLines ? 2 : 1}
        style={[styles.title, textStyle(rtl), { fontSize, lineHeight }]}
      >
        {text}
      </Text>
      {cost && <CostChip {...cost} rtl={rtl} tight={tight} />}
      <View style={styles.space} />
      {onTitle && <InfoMark size={tight ? 20 : 24} />}
    </>
  );
  // Shared by the button and the plain view, so the title does not move when `onTitle` comes or
  // goes.
  const titleStyle = [styles.titleRow, lineStyle(rtl), { gap: tight ? 6 : 8 }];

  // With an empty title the plain view has no heading role, so that screen readers do not meet a
  // heading without a name.
  return (
    <View style={styles.bar}>
      {scores && <View style={styles.scores}>{scores}</View>}
      <View style={[styles.row, lineStyle(rtl)]}>
        <MenuButton label={menuLabel} onPress={onMenu} size={BAR_ROW.title} />
        {audio}
        {onTitle ? (
          <Press
            accessibilityHint={titleHint}
            onPress={onTitle}
            role="button"
            style={({ pressed }) => [titleStyle, pressed && styles.pressed]}
          >
            {content}
          </Press>
        ) : (
          <View accessible role={title === '' ? undefined : 'heading'} style={titleStyle}>
            {content}
          </View>
        )}
      </View>
      {below && <View style={styles.strip}>{below}</View>}
    </View>
  );
}

/**
 * The chip does not shrink, so in a narrow bar it is the title that gives way.
 */
function CostChip({ text, tone, rtl, tight }: Chip & { rtl: boolean; tight: boolean }) {
  const { line, text: color } = chipColors[tone];
  // The ending 1F is the opacity, 31 of 255, which makes the background a faint tint of about 12
  // percent.
  return (
    <View style={[styles.chip, { borderColor: line, backgroundColor: `${line}1F` }]}>
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.chipText, { color, fontSize: tight ? 12 : 13 }]}
      >
        {withDirectionMark(text, rtl)}
      </Text>
    </View>
  );
}

/**
 * Half of the size as radius makes it a circle. It is hidden from screen readers, for which the
 * button's role and hint already say that the title can be pressed.
 */
function InfoMark({ size }: { size: number }) {
  return (
    <View aria-hidden style={[styles.info, { width: size, height: size, borderRadius: size / 2 }]}>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.infoText}>
        i
      </Text>
    </View>
  );
}

/**
 * The title row is higher than the row around it, whose height is fixed. It reaches over the edges
 * instead of making the bar higher.
 */
const styles = StyleSheet.create({
  bar: {
    gap: BAR_ROW.gap,
    padding: BAR_ROW.pad,
    borderRadius: 18,
    backgroundColor: `${hues.abyss}CC`,
    boxShadow: `inset 0 0 0 1px ${TABLE.mint}22`,
  },
  scores: { height: BAR_ROW.scores },
  row: { height: BAR_ROW.title, alignItems: 'center', gap: 6 },
  strip: { height: BAR_ROW.strip, justifyContent: 'center' },
  titleRow: {
    flex: 1,
    // A little higher than the row, so that a finger hits it easily.
    height: 44,
    alignItems: 'center',
    paddingHorizontal: 6,
    borderRadius: 14,
  },
  pressed: { backgroundColor: '#FFFFFF14' },
  title: { flexShrink: 1, fontFamily: fonts.bold, color: TABLE.cream },
  space: { flex: 1 },
  chip: {
    flexShrink: 0,
    height: 24,
    justifyContent: 'center',
    paddingHorizontal: 9,
    borderWidth: 1,
    borderRadius: 12,
  },
  chipText: { fontFamily: fonts.bold, lineHeight: 20 },
  info: {
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: '#FFFFFF55',
  },
  infoText: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 18, color: TABLE.muted },
});
