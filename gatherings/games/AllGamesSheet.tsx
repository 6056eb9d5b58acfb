/*
 * Draws a titled bottom sheet with a close button, and puts the caller's children into a scroll
 * area below the title. It keeps no state of its own: `visible` decides whether it shows, and
 * closing is only reported through `onClose`.
 */
import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { BottomSheet } from '@/packages/ui/BottomSheet';
import { Heading, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { lineStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

type AllGamesSheetProps = PropsWithChildren<{
  lang: Locale;
  visible: boolean;
  /**
   * Has to make the caller set `visible` to false, or the sheet stays open.
   */
  onClose: () => void;
}>;

export function AllGamesSheet({ lang, visible, onClose, children }: AllGamesSheetProps) {
  // Both texts are used twice: the title as heading and as the sheet's name, the other as label of
  // the sheet's closing and of the cross, which has no words itself.
  const { allGamesTitle, close } = nuvraPageCopy[lang];
  return (
    <BottomSheet
      closeLabel={close}
      name={allGamesTitle}
      onClose={onClose}
      rises
      style={styles.sheet}
      visible={visible}
    >
      <View style={styles.handle} />
      <View style={[ui.row, lineStyle(lang)]}>
        <View style={styles.rest}>
          <Heading lang={lang} small>
            {allGamesTitle}
          </Heading>
        </View>
        <Press aria-label={close} onPress={onClose} role="button" style={styles.close}>
          <Text style={styles.cross}>×</Text>
        </Press>
      </View>
      <ScrollArea style={styles.games}>{children}</ScrollArea>
    </BottomSheet>
  );
}

/**
 * `games` may shrink below the height of its content, so a long list scrolls inside the sheet
 * while the title row stays in place.
 */
const styles = StyleSheet.create({
  sheet: { maxWidth: 640, backgroundColor: palette.indigo },
  handle: {
    width: 44,
    height: 4,
    alignSelf: 'center',
    borderRadius: 2,
    backgroundColor: palette.faint,
  },
  rest: { flex: 1 },
  close: { minWidth: 44, minHeight: 44, alignItems: 'center', justifyContent: 'center' },
  cross: { fontFamily: fonts.text, fontSize: 28, lineHeight: 36, color: palette.cream },
  games: { flexShrink: 1 },
});
