/*
 * Fills a modal with one table set: a stage with the table and a scrolling sheet that describes
 * it. The window size decides everything about the arrangement, and nothing is kept in state, so
 * turning the device simply renders the other arrangement. Closing goes through `onClose`, which
 * both the modal and the stage receive.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';

import { contentFrameWidth, previewLayout } from '@/packages/ui/layout';
import { Modal } from '@/packages/ui/Modal';
import { lineStyle } from '@/packages/ui/text';
import { WindowFrame } from '@/packages/ui/WindowFrame';
import { TABLE_THEMES } from '@/table/themes/themes';

import { CompareStage } from './CompareStage';
import { PreviewSheet, type PreviewSheetProps } from './PreviewSheet';
import { previewStageHeight } from './stage-height';

type ThemePreviewProps = PreviewSheetProps & { onClose: () => void };

/** Shows one set in the whole window, with its table above or beside the description. */
export function ThemePreview({ onClose, ...sheet }: ThemePreviewProps) {
  // `lang` and `id` are only read here and stay in `sheet`, so the description gets them too.
  // `onClose` has been taken out and does not reach it.
  const { lang, id } = sheet;
  const { width, height } = useWindowDimensions();
  const { columns } = previewLayout(width, height);
  const frame = contentFrameWidth(width, 'catalog');
  // A frame of up to 430 pixels lets the stage reach the edges, and only the text gets a side
  // margin of 10. A wider frame gets a padding of 12 around both instead.
  const rounded = frame > 430;
  return (
    <Modal animationType="fade" aria-label={TABLE_THEMES[id].names[lang]} onRequestClose={onClose}>
      <SafeAreaProvider>
        <WindowFrame>
          <SafeAreaView style={styles.window}>
            <View
              style={[
                styles.content,
                { maxWidth: frame },
                rounded && styles.framed,
                columns && lineStyle(lang),
              ]}
            >
              <View style={columns && styles.rest}>
                <CompareStage
                  height={previewStageHeight(width, height)}
                  id={id}
                  lang={lang}
                  onClose={onClose}
                  rounded={rounded}
                />
              </View>
              <ScrollView
                contentContainerStyle={[styles.sheet, !rounded && styles.margin]}
                style={columns ? styles.beside : styles.rest}
                testID="theme-shop-preview-scroll"
              >
                <PreviewSheet {...sheet} />
              </ScrollView>
            </View>
          </SafeAreaView>
        </WindowFrame>
      </SafeAreaProvider>
    </Modal>
  );
}

/**
 * Beside the table, the description keeps its 340 pixels, and `rest` gives the stage what remains.
 * Without columns, `rest` goes to the scroll view, so the description takes the height below the
 * stage.
 */
const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: '#0A0C28' },
  content: { flex: 1, width: '100%', alignSelf: 'center', gap: 12 },
  framed: { paddingTop: 12, paddingHorizontal: 12 },
  rest: { flex: 1 },
  beside: { flexGrow: 0, flexShrink: 0, width: 340 },
  sheet: { paddingBottom: 18 },
  margin: { paddingHorizontal: 10 },
});
