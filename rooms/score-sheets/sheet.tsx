/*
 * Draws a score sheet from parts that the caller stacks: a frame with a title, a head line, value
 * rows and a gap. Heads and rows share no state; they line up because both derive the column width
 * from `columns` through `cellWidth`, while the label cell flexes into the space that is left. The
 * caller must therefore pass the same `columns` to both. Values reach a row as a list parallel to
 * `columns`, and `tone` turns a number into the name of a colour style.
 */
import type { PropsWithChildren, ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { cellNumber } from '@/packages/ui/numbers';
import { fonts, hues } from '@/packages/ui/palette';
import { isolate, isRtl, lineStyle, nameLineFit, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE, withDirectionMark } from '@/table/look';

import { type RecordColumn, type RecordShare, spokenShares } from './columns';
import { recordCopy } from './copy';
import { Face } from './Face';
import { type Points, tone } from './model';

/**
 * `empty` is compared with undefined, so an empty string also hides the children and leaves a
 * blank line in their place.
 */
type SheetFrameProps = PropsWithChildren<{
  lang: Locale;
  /** Shown at the far end of the title's row. */
  control?: ReactNode;
  /** The text shown in place of the table while it has no rows. */
  empty?: string;
}>;

/** The frame of a score sheet, with its title. */
export function SheetFrame({ lang, control, empty, children }: SheetFrameProps) {
  const rtl = isRtl(lang);
  const reading = textStyle(rtl);
  return (
    <View style={styles.frame} testID="record-sheet">
      <View style={[styles.titleLine, lineStyle(rtl)]}>
        <Text role="heading" style={[styles.title, reading]}>
          {withDirectionMark(recordCopy[lang].sheet, rtl)}
        </Text>
        {control}
      </View>
      {empty === undefined ? (
        <View testID="record-table">{children}</View>
      ) : (
        <Text style={[styles.empty, reading]}>{withDirectionMark(empty, rtl)}</Text>
      )}
    </View>
  );
}

/**
 * Without a `label` the label cell is still drawn, because it holds the space that keeps the heads
 * above their values.
 */
type HeadsProps = { columns: readonly RecordColumn[]; label?: string; rtl: boolean };

/** The head of the sheet: whose points each column holds. */
export function Heads({ columns, label = '', rtl }: HeadsProps) {
  const width = cellWidth(columns);
  // In a column with several faces, those after the first are pulled 7 units over the one before.
  // The negative margin has to change sides with the reading direction, or the faces would move
  // apart from the wrong edge. `tint` colours both the ring of the faces and the name below.
  return (
    <View style={[styles.row, lineStyle(rtl)]}>
      <View style={styles.label}>
        {label !== '' && <RowLabel look="muted" rtl={rtl} text={label} />}
      </View>
      {columns.map(({ key, faces, label: name, tint, mine }) => (
        <View
          key={key}
          style={[styles.head, { width }, mine && styles.mine]}
          testID={`sheet-head-${key}`}
        >
          <View style={lineStyle(rtl)}>
            {faces.map((id, place) => (
              <View key={place} style={place > 0 && (rtl ? styles.overRight : styles.overLeft)}>
                <Face id={id} ring={tint} size={faces.length > 1 ? 22 : 24} />
              </View>
            ))}
          </View>
          <Text
            {...nameLineFit}
            maxFontSizeMultiplier={FIXED_TEXT_SCALE}
            numberOfLines={2}
            style={[styles.headText, { color: tint }]}
          >
            {withDirectionMark(isolate(name), rtl)}
          </Text>
        </View>
      ))}
    </View>
  );
}

/**
 * These names are also keys of `styles` and `valueSizes`, so a new kind needs an entry in both.
 */
type RowKind = 'row' | 'subtotal' | 'total';

type RowProps = {
  kind?: RowKind;
  columns: readonly RecordColumn[];
  /**
   * Parallel to `columns`: the value at index 1 belongs to the second column. A missing value is
   * shown as zero.
   */
  values: Points;
  /**
   * The outer list is parallel to `columns` too, but has no fallback: once given, it needs a list
   * for every column, or the row fails to render.
   */
  shares?: readonly RecordShare[][];
  /** The row in words, for a screen reader. */
  spoken: string;
  rtl: boolean;
  /**
   * Also the prefix for the ids of the shares, so `sum` gives `sum-share-2` for seat 2.
   */
  testID: string;
  /**
   * The content of the label cell. The row is a single accessible element, so whatever this says
   * must also be in `spoken`.
   */
  children: ReactNode;
};

/**
 * Draws one line of values. A screen reader gets the whole line as one label, with the shares
 * added after `spoken`, instead of a string of loose numbers.
 */
export function Row(props: RowProps) {
  const { kind = 'row', columns, values, shares, spoken, rtl, testID, children } = props;
  const width = cellWidth(columns);
  return (
    <View
      accessible
      aria-label={shares ? `${spoken}. ${spokenShares(columns, shares)}` : spoken}
      role="img"
      style={[styles.row, lineStyle(rtl), styles[kind]]}
      testID={testID}
    >
      <View style={styles.label}>{children}</View>
      {columns.map(({ key, mine }, place) => {
        // The fallback runs before the colour is chosen, so a missing value looks just like a real
        // zero.
        const value = values[place] ?? 0;
        // A total of zero is cream instead of the style that `tone` picks, which keeps the sum as
        // readable as other totals. The `mine` background is the same one that the head uses, so
        // the player's own column reads as one stripe. Shares are keyed by seat, so a seat may
        // appear once per column.
        return (
          <View key={key} style={[styles.cell, { width }, mine && styles.mine]}>
            <Text
              maxFontSizeMultiplier={FIXED_TEXT_SCALE}
              style={[
                styles.value,
                valueSizes[kind],
                kind === 'total' && value === 0 ? styles.cream : styles[tone(value)],
              ]}
            >
              {cellNumber(value)}
            </Text>
            {shares && (
              <View testID={`${testID}-shares-${key}`}>
                {shares[place].map((share) => (
                  <View
                    key={share.seat}
                    style={[styles.share, lineStyle(rtl)]}
                    testID={`${testID}-share-${share.seat}`}
                  >
                    <Text {...nameLineFit} style={styles.shareName}>
                      {withDirectionMark(isolate(share.label), rtl)}
                    </Text>
                    <Text style={[styles.shareValue, styles[tone(share.value)]]}>
                      {cellNumber(share.value)}
                    </Text>
                  </View>
                ))}
              </View>
            )}
          </View>
        );
      })}
    </View>
  );
}

type RowLabelProps = { text: string; icon?: ReactNode; look?: 'bold' | 'muted'; rtl: boolean };

/**
 * The text may shrink and is cut to one line, so a long label cannot make its row taller. `look`
 * comes last in the style list because it overrides the font, size or colour of the plain label.
 */
export function RowLabel({ text, icon, look, rtl }: RowLabelProps) {
  return (
    <View style={[styles.labelLine, lineStyle(rtl)]}>
      {icon}
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.labelText, textStyle(rtl), look && styles[look]]}
      >
        {withDirectionMark(text, rtl)}
      </Text>
    </View>
  );
}

/** The gap between the total and the rows that it sums up. */
export const SheetGap = () => <View style={styles.gap} />;

/**
 * More than two columns get narrow cells: four take 4 × 50 = 200 units and two take 2 × 80 = 160.
 * The rest of the line goes to the label.
 */
const cellWidth = (columns: readonly RecordColumn[]) => (columns.length > 2 ? 50 : 80);

/**
 * Text sizes by row kind. They are apart from `styles` because the same names there style the line
 * around the values.
 */
const valueSizes = {
  row: { fontSize: 13.5, lineHeight: 22 },
  subtotal: { fontSize: 14, lineHeight: 23 },
  total: { fontSize: 16, lineHeight: 26 },
};

/**
 * Some keys are looked up by a computed name: the row kinds, the looks of a label and the results
 * of `tone`. Renaming one of them here breaks that lookup. The two digits added to a palette
 * colour are its opacity, such as CC for 204 / 255 = 80%, which works only while that colour is a
 * six-digit hex value. Numbers are set left to right so that a sign stays in front of its digits
 * in a right-to-left sheet.
 */
const styles = StyleSheet.create({
  frame: {
    gap: 8,
    padding: 10,
    borderWidth: 1,
    borderColor: '#FFFFFF1F',
    borderRadius: 18,
    backgroundColor: `${hues.midnight}CC`,
  },
  titleLine: { flexWrap: 'wrap', alignItems: 'center', justifyContent: 'space-between', gap: 8 },
  title: { fontFamily: fonts.bold, fontSize: 16, lineHeight: 25, color: TABLE.cream },
  empty: { fontFamily: fonts.text, fontSize: 13, lineHeight: 22, color: TABLE.muted },

  row: { alignItems: 'stretch' },
  subtotal: { borderTopWidth: 1, borderColor: '#FFFFFF26', backgroundColor: '#FFFFFF0D' },
  total: {
    borderTopWidth: 1.5,
    borderColor: TABLE.gold,
    borderRadius: 10,
    backgroundColor: `${TABLE.gold}1A`,
    overflow: 'hidden',
  },
  gap: { height: 8 },

  label: { flex: 1, minWidth: 96, justifyContent: 'center', paddingHorizontal: 4 },
  labelLine: { alignItems: 'center', gap: 6 },
  labelText: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 12.5,
    lineHeight: 20,
    color: TABLE.cream,
  },
  bold: { fontFamily: fonts.bold, fontSize: 14, lineHeight: 23 },
  muted: { color: TABLE.muted },

  head: { alignItems: 'center', gap: 2, paddingVertical: 4 },
  headText: {
    maxWidth: '100%',
    fontFamily: fonts.label,
    fontSize: 11,
    lineHeight: 18,
    textAlign: 'center',
  },
  overLeft: { marginLeft: -7 },
  overRight: { marginRight: -7 },
  mine: { backgroundColor: `${TABLE.mint}12` },

  cell: { alignItems: 'center', justifyContent: 'center', paddingVertical: 3 },
  value: { fontFamily: fonts.bold, fontVariant: ['tabular-nums'], writingDirection: 'ltr' },
  plus: { color: TABLE.mint },
  minus: { color: TABLE.coralSoft },
  zero: { color: TABLE.muted, opacity: 0.6 },
  cream: { color: TABLE.cream },

  share: { justifyContent: 'center', gap: 3 },
  shareName: {
    flexShrink: 1,
    fontFamily: fonts.text,
    fontSize: 9.5,
    lineHeight: 15,
    color: TABLE.muted,
  },
  shareValue: {
    fontFamily: fonts.label,
    fontSize: 9.5,
    lineHeight: 15,
    fontVariant: ['tabular-nums'],
    writingDirection: 'ltr',
  },
});
