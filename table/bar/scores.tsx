/*
 * Draws the scores of two sides in two layouts that share one colour table and one style sheet.
 * The pressable strip keeps a single piece of state, whether names are enlarged, and hands it down
 * to both of its panels together with a flag for the side that leads. The panels hold no state, so
 * a press changes them through a new render of the strip. The tile layout takes the same data but
 * has no press and no marking of a leader. In both layouts texts pass through a direction mark and
 * shown values through the signed number format.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { signedNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';
import { BAR_ROW } from '@/table/play-layout';

/**
 * Without `names` a side shows its label alone, and in the strip it gives a press nothing to
 * enlarge.
 */
export type ScoreSide = { label: string; value: number; names?: string };

type SidesProps = { rtl: boolean; us: ScoreSide; them: ScoreSide };
type Which = 'us' | 'them';

/**
 * `line` must be a six-digit hex colour, because the panels and tiles append two alpha digits to
 * it, as in `${line}55`. A colour name or an eight-digit value would give an invalid colour there.
 */
const looks = {
  us: { fill: '#123C46', line: TABLE.mint, text: TABLE.mint },
  them: { fill: '#3A1838', line: TABLE.coral, text: TABLE.coralSoft },
};

/** The scores of the two pairs. A press enlarges the players' names, or makes them small again. */
export function TeamScores({ rtl, us, them, note }: SidesProps & { note?: string }) {
  // One flag serves both panels, so the names of the two sides grow and shrink together.
  const [showNames, setShowNames] = useState(false);
  // Builds the spoken form of one side: label 'Us', value 12 and names 'A, B' give "Us 12 (A, B)".
  // The value goes in as a plain number, not in the signed format that the panel shows.
  const spoken = ({ label, value, names }: ScoreSide) =>
    `${label} ${value}${names ? ` (${names})` : ''}`;
  // The comparison is strict, so at 20 to 20 neither panel leads and both get the faint border
  // without a glow.
  const panel = (which: Which, side: ScoreSide, other: ScoreSide) => (
    <TeamPanel
      leads={side.value > other.value}
      rtl={rtl}
      showNames={showNames}
      side={side}
      which={which}
    />
  );

  // The label joins both sides and the note, and `filter(Boolean)` drops a missing note so that no
  // separator is left hanging. The press is disabled when neither side has names; names on one
  // side are enough to enable it. The middle holds either the note or a thin divider.
  return (
    <Press
      aria-label={[spoken(us), spoken(them), note].filter(Boolean).join(' · ')}
      disabled={!us.names && !them.names}
      onPress={() => setShowNames(!showNames)}
      role="button"
      style={[styles.strip, lineStyle(rtl)]}
    >
      {panel('us', us, them)}
      {note ? (
        <View style={styles.note}>
          <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.noteText}>
            {withDirectionMark(note, rtl)}
          </Text>
        </View>
      ) : (
        <View style={styles.divider} />
      )}
      {panel('them', them, us)}
    </Press>
  );
}

type TeamPanelProps = {
  which: Which;
  side: ScoreSide;
  leads: boolean;
  showNames: boolean;
  rtl: boolean;
};

/**
 * Enlarging swaps the label out for the names, which then take two lines and the side's text
 * colour. A side without names keeps its label even while `showNames` is true, so its panel does
 * not go blank.
 */
function TeamPanel({ which, side, leads, showNames, rtl }: TeamPanelProps) {
  const { fill, line, text } = looks[which];
  const { label, value, names } = side;
  // Both values stand towards the middle, so the two panels mirror each other.
  const fromRight = rtl === (which === 'us');
  // With `rtl` false, 'us' gives false and aligns left, while 'them' gives true and aligns right.
  // With `rtl` true the two swap. `as const` keeps the literal types that `textAlign` requires.
  const aligned = { textAlign: fromRight ? ('right' as const) : ('left' as const) };
  return (
    <View
      style={[
        styles.panel,
        lineStyle(fromRight),
        { backgroundColor: fill, borderColor: leads ? line : `${line}55` },
        leads && { boxShadow: `0 0 8px ${line}77` },
      ]}
    >
      <View style={styles.words}>
        {!(showNames && names) && (
          <Text
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            numberOfLines={1}
            style={[styles.label, aligned, { color: text }]}
          >
            {withDirectionMark(label, rtl)}
          </Text>
        )}
        {names && (
          <Text
            {...nameLineFit}
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            numberOfLines={showNames ? 2 : 1}
            style={[styles.names, aligned, showNames && [styles.namesAlone, { color: text }]]}
          >
            {withDirectionMark(names, rtl)}
          </Text>
        )}
      </View>
      <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.value}>
        {signedNumber(value)}
      </Text>
    </View>
  );
}

/** The scores of the two pairs, for a table without a bar. */
export function SideScores({ rtl, us, them, middle }: SidesProps & { middle?: string }) {
  // Unlike the strip's panels, both tiles follow `rtl` in the same way and do not mirror each
  // other. The border's strength depends on the side, 99 for 'us' and 55 for 'them', and not on
  // who leads.
  const tile = (which: Which, { label, value, names }: ScoreSide) => (
    <View
      style={[styles.tile, { borderColor: `${looks[which].line}${which === 'us' ? '99' : '55'}` }]}
    >
      <View style={[styles.tileLine, lineStyle(rtl)]}>
        <Text style={[styles.label, { color: looks[which].text }]}>
          {withDirectionMark(label, rtl)}
        </Text>
        <Text style={styles.value}>{signedNumber(value)}</Text>
      </View>
      {names && (
        <Text numberOfLines={1} style={[styles.names, textStyle(rtl)]}>
          {withDirectionMark(names, rtl)}
        </Text>
      )}
    </View>
  );
  return (
    <View style={[styles.tiles, lineStyle(rtl)]}>
      {tile('us', us)}
      {middle && <Text style={styles.middle}>{middle}</Text>}
      {tile('them', them)}
    </View>
  );
}

/**
 * Label and names stack to 19 + 16 = 35 in height; enlarged names on two lines need 2 × 19 = 38.
 * `namesAlone` must come after `names` in a style list, because the later entry wins.
 */
const styles = StyleSheet.create({
  // A little higher than its row, so that a finger hits it easily.
  strip: { height: 44, marginVertical: -1, alignItems: 'center', gap: 6 },
  panel: {
    flex: 1,
    height: BAR_ROW.scores,
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 11,
    borderWidth: 1,
    borderRadius: 13,
  },
  words: { flex: 1 },
  label: { fontFamily: fonts.label, fontSize: 13, lineHeight: 19 },
  names: { fontFamily: fonts.text, fontSize: 10, lineHeight: 16, color: TABLE.muted },
  namesAlone: { fontSize: 12, lineHeight: 19 },
  value: { fontFamily: fonts.bold, fontSize: 24, lineHeight: 34, color: TABLE.cream },
  note: {
    paddingHorizontal: 8,
    borderWidth: 1,
    borderColor: `${TABLE.gold}88`,
    borderRadius: 11,
    backgroundColor: `${hues.abyss}CC`,
  },
  noteText: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 20, color: TABLE.gold },
  divider: { width: 1, height: 24, backgroundColor: '#FFFFFF33' },
  tiles: { alignItems: 'center', gap: 8 },
  tile: {
    flex: 1,
    paddingHorizontal: 12,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: `${hues.abyss}CC`,
  },
  tileLine: { alignItems: 'center', justifyContent: 'space-between' },
  middle: { fontFamily: fonts.bold, fontSize: 12, color: TABLE.muted },
});
