/*
 * Wraps content in a bottom sheet with an optional header and a scrolling body. The parent owns
 * `visible`: the close button and the sheet itself both call `onClose`, and the sheet stays until
 * the parent changes that prop. The header sits outside the scroll area, so the title and the
 * close button remain in reach however long the content is.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { BottomSheet } from '@/packages/ui/BottomSheet';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { TABLE } from '@/table/look';

type LobbySheetProps = {
  visible: boolean;
  rtl: boolean;
  /**
   * Also names the sheet itself, so it is needed even with `bare`, when no heading is drawn.
   */
  title: string;
  /**
   * Goes to the sheet as well as to the cross, whose sign says nothing useful when read aloud.
   */
  closeLabel: string;
  /** Must end in "-sheet": the close button has the same id with "-close" in its place. */
  testID: string;
  onClose: () => void;
  children: ReactNode;
  /** Leaves out the header, for content that has its own. */
  bare?: boolean;
};

/**
 * The id "lobby-settings-sheet" gives the close button "lobby-settings-close". Without "-sheet" in
 * it, the replacement would change nothing and both elements would share one id.
 */
export function LobbySheet(props: LobbySheetProps) {
  const { visible, rtl, title, closeLabel, testID, onClose, children, bare = false } = props;
  return (
    <BottomSheet
      closeLabel={closeLabel}
      name={title}
      onClose={onClose}
      style={styles.sheet}
      testID={testID}
      visible={visible}
    >
      {!bare && (
        <View style={[styles.header, lineStyle(rtl)]}>
          <Text role="heading" style={[styles.title, textStyle(rtl)]}>
            {title}
          </Text>
          <Press
            aria-label={closeLabel}
            onPress={onClose}
            role="button"
            style={styles.close}
            testID={testID.replace('-sheet', '-close')}
          >
            <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={styles.cross}>
              ✕
            </Text>
          </Press>
        </View>
      )}
      <ScrollArea contentContainerStyle={styles.content}>{children}</ScrollArea>
    </BottomSheet>
  );
}

/**
 * `title` takes the free width and so pushes the cross to the far side. The cross gets a box of 44
 * by 44, much larger than its sign, to be easy to hit.
 */
const styles = StyleSheet.create({
  sheet: { backgroundColor: TABLE.navy },
  header: { alignItems: 'center', gap: 8 },
  title: { flex: 1, fontFamily: fonts.bold, fontSize: 19, lineHeight: 28, color: TABLE.cream },
  close: { width: 44, height: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { fontFamily: fonts.bold, fontSize: 17, color: TABLE.muted },
  content: { gap: 18 },
});
