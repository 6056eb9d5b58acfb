/*
 * Lists the themes in rows of one to three tiles, with the switch for large print above them and a
 * notice below. The window's width decides the number of columns, and with it how the themes are
 * split into rows. A press goes through one stable function to `onChoose`; nothing here changes
 * the theme, so the mark moves only when `sharedId` or the theme from the provider does.
 */
import { memo, useMemo } from 'react';
import { FlatList, StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import type { TableThemeId } from '@/contracts/table/themes';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { fonts } from '@/packages/ui/palette';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useStableCallback } from '@/packages/ui/use-stable-callback';
import { TABLE, withDirectionMark } from '@/table/look';
import { themeWords } from '@/table/themes/copy';
import { useThemeChoice } from '@/table/themes/ThemeProvider';

import { PICKER_GAP, pickerColumns, pickerLayout, pickerRows } from './picker-layout';
import { PickerTile } from './PickerTile';
import { WideFaceToggle } from './WideFaceToggle';

/**
 * The greatest width of the sheet that holds the picker, and the padding at both its sides
 * together.
 */
const SHEET = 480;
const SHEET_PADDING = 32;

type ThemePickerProps = {
  rtl: boolean;
  lang: Locale;
  /** The theme that an online table has for everyone. */
  sharedId?: TableThemeId;
  /** Whether the user may only look, because the host chooses for everyone. */
  readOnly: boolean;
  /**
   * Disables the tiles as `readOnly` does, but without the line about the host.
   */
  busy: boolean;
  notice?: string;
  /**
   * `shownAlready` is true if the pressed theme is the marked one; such a press is still reported.
   */
  onChoose: (id: TableThemeId, shownAlready: boolean) => void;
};

/** Shows small previews of all themes, with the current one marked. */
export const ThemePicker = memo(function ThemePicker({
  rtl,
  lang,
  sharedId,
  readOnly,
  busy,
  notice,
  onChoose,
}: ThemePickerProps) {
  const { theme } = useThemeChoice();
  // The theme of an online table goes before the user's own.
  const marking = sharedId ?? theme.id;
  const { width } = useWindowDimensions();
  // A window of 360 leaves 328 for the tiles, which makes two columns. From 480 on it is always
  // 448, so three columns are the most.
  const columns = pickerColumns(Math.min(SHEET, width) - SHEET_PADDING);
  const rows = useMemo(() => pickerRows(columns), [columns]);

  // If this function changed, all tiles would be drawn again.
  const choose = useStableCallback((id: TableThemeId) => onChoose(id, id === marking));

  // Empty cells fill up the last row, or its tiles would grow wider than those above: with three
  // columns and one theme left, two are added. The live region is there even without a notice,
  // because a screen reader may miss a region that appears together with its text.
  return (
    <FlatList
      ListFooterComponent={
        <LiveRegion urgent>
          {notice && (
            <Text style={[styles.line, styles.notice, textStyle(rtl)]}>
              {withDirectionMark(notice, rtl)}
            </Text>
          )}
        </LiveRegion>
      }
      ListHeaderComponent={
        <View style={styles.head}>
          {readOnly && (
            <Text style={[styles.line, textStyle(rtl)]}>
              {withDirectionMark(themeWords[lang].fromHost, rtl)}
            </Text>
          )}
          <WideFaceToggle lang={lang} />
        </View>
      }
      data={rows}
      getItemLayout={(_, index) => pickerLayout(index)}
      initialNumToRender={6}
      keyExtractor={(ids) => ids.join(':')}
      maxToRenderPerBatch={4}
      removeClippedSubviews
      renderItem={({ item: ids }) => (
        <View style={[styles.row, lineStyle(rtl)]}>
          {ids.map((id) => (
            <PickerTile
              chosen={id === marking}
              disabled={readOnly || busy}
              id={id}
              key={id}
              lang={lang}
              onPress={choose}
              rtl={rtl}
              swatch={width >= 340}
            />
          ))}
          {Array.from({ length: columns - ids.length }, (_, cell) => (
            <View key={cell} style={styles.empty} />
          ))}
        </View>
      )}
      style={styles.list}
      windowSize={5}
    />
  );
});

/**
 * The list is no higher than its content, and shrinks and scrolls where the space is lower.
 */
const styles = StyleSheet.create({
  list: { flexGrow: 0, flexShrink: 1 },
  head: { gap: 10, paddingBottom: 10 },
  line: { fontFamily: fonts.text, fontSize: 13, lineHeight: 21, color: TABLE.muted },
  notice: { color: TABLE.coralSoft },
  row: { gap: PICKER_GAP, paddingBottom: PICKER_GAP },
  empty: { flex: 1 },
});
