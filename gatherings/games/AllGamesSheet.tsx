import type { PropsWithChildren } from 'react';
import { Modal, Pressable, ScrollView, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Text } from '@/packages/ui/ink';
import { Heading, ui } from '@/packages/ui/kit';
import { fonts, palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { WindowFrame } from '@/packages/ui/WindowFrame';

import { nuvraPageCopy } from '../copy/page';

type AllGamesSheetProps = PropsWithChildren<{
  lang: Locale;
  visible: boolean;
  onClose: () => void;
}>;

/** Rises from the bottom over the page. */
export function AllGamesSheet({ lang, visible, onClose, children }: AllGamesSheetProps) {
  const { allGamesTitle, close } = nuvraPageCopy[lang];
  return (
    <Modal animationType="slide" onRequestClose={onClose} transparent visible={visible}>
      <WindowFrame>
        <View style={styles.window}>
          <Pressable aria-label={close} onPress={onClose} role="button" style={styles.backdrop} />
          <View aria-modal role="dialog" style={styles.sheet}>
            <View style={styles.handle} />
            <View style={[ui.row, lineStyle(lang)]}>
              <View style={styles.rest}>
                <Heading lang={lang} small>
                  {allGamesTitle}
                </Heading>
              </View>
              <Pressable aria-label={close} onPress={onClose} role="button" style={styles.close}>
                <Text style={styles.cross}>×</Text>
              </Pressable>
            </View>
            <ScrollView style={styles.games}>{children}</ScrollView>
          </View>
        </View>
      </WindowFrame>
    </Modal>
  );
}

const styles = StyleSheet.create({
  window: { flex: 1, justifyContent: 'flex-end', backgroundColor: 'rgba(12, 9, 32, 0.7)' },
  backdrop: { flex: 1 },
  sheet: {
    width: '100%',
    maxWidth: 640,
    maxHeight: '86%',
    alignSelf: 'center',
    gap: 12,
    padding: 18,
    borderTopLeftRadius: 26,
    borderTopRightRadius: 26,
    backgroundColor: palette.indigo,
  },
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
