import { useRef, useState } from 'react';
import { type LayoutRectangle, StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';

import type { Locale } from '@/contracts/locales';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Modal } from '@/packages/ui/Modal';
import { BackAction } from '@/packages/ui/QuietAction';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { shareCopy } from './copy';
import { exportShareImage } from './export-image';
import { Poster } from './Poster';
import { INK, POSTER_WIDTH, posterHeight } from './poster-kit';
import type { ShareData } from './share-data';

type ShareCardSheetProps = {
  visible: boolean;
  onClose: () => void;
  data: ShareData;
  lang: Locale;
};

/**
 * Shows the poster of an invitation, a result or a past evening, which the user can share as a
 * picture or, in a browser, download.
 */
export function ShareCardSheet({ visible, onClose, data, lang }: ShareCardSheetProps) {
  const words = shareCopy[lang];
  const canvas = useRef<View>(null);
  const [story, setStory] = useState(true);
  /** The height of the window, without the edges that the phone covers. */
  const [windowHeight, setWindowHeight] = useState(0);
  /** The space that the window leaves for the poster. */
  const [place, setPlace] = useState({ width: 320, height: 600 });
  const [busy, setBusy] = useState(false);
  const [message, setMessage] = useState('');
  /**
   * Whether all images of the poster have loaded. A change of its format or width draws a new
   * poster, so this becomes false again.
   */
  const [ready, setReady] = useState(false);

  const close = () => {
    if (busy) return;
    setReady(false);
    onClose();
  };
  const choose = (next: boolean) => {
    if (next === story) return;
    setReady(false);
    setMessage('');
    setStory(next);
  };
  const measure = (next: LayoutRectangle) => {
    if (next.width === place.width && next.height === place.height) return;
    setReady(false);
    setPlace(next);
  };
  const widest = (place.height * POSTER_WIDTH) / posterHeight(story);
  const width = Math.floor(Math.min(place.width, widest));
  const share = async () => {
    setBusy(true);
    setMessage('');
    try {
      await exportShareImage(canvas.current!, story);
      setMessage(words.ready);
    } catch {
      setMessage(words.error);
    }
    setBusy(false);
  };
  const format = (label: string, value: boolean) => (
    <View style={styles.format}>
      <Action chosen={value === story} disabled={busy} lang={lang} onPress={() => choose(value)}>
        {label}
      </Action>
    </View>
  );

  return (
    <Modal animationType="slide" aria-label={words.title} onRequestClose={close} visible={visible}>
      <SafeAreaProvider style={styles.window}>
        <SafeAreaView style={styles.window}>
          <ScrollArea
            contentContainerStyle={styles.column}
            onLayout={({ nativeEvent }) => setWindowHeight(nativeEvent.layout.height)}
            showsVerticalScrollIndicator={false}
          >
            <View style={[styles.page, { minHeight: windowHeight - 2 * MARGIN }]}>
              <BackAction disabled={busy} lang={lang} onPress={close}>
                {words.close}
              </BackAction>
              <Heading lang={lang}>{words.title}</Heading>
              <View style={[styles.formats, lineStyle(lang)]}>
                {format(words.story, true)}
                {format(words.square, false)}
              </View>
              <View
                onLayout={({ nativeEvent }) => measure(nativeEvent.layout)}
                style={styles.place}
              >
                <View style={styles.poster}>
                  <Poster
                    canvas={canvas}
                    data={data}
                    key={`${story}:${width}`}
                    lang={lang}
                    onError={() => setMessage(words.error)}
                    onReady={() => setReady(true)}
                    story={story}
                    width={width}
                  />
                </View>
              </View>
              {data.kind === 'invite' && <Paragraph lang={lang}>{words.privacy}</Paragraph>}
              <Action disabled={busy || !ready} lang={lang} onPress={() => void share()}>
                {words.share}
              </Action>
            </View>
            <LiveRegion urgent>
              {message !== '' && <Text style={[ui.body, textStyle(lang)]}>{message}</Text>}
            </LiveRegion>
          </ScrollArea>
        </SafeAreaView>
      </SafeAreaProvider>
    </Modal>
  );
}

const MARGIN = 18;
const GAP = 16;

const styles = StyleSheet.create({
  window: { flex: 1, backgroundColor: INK.navy },
  column: { width: '100%', maxWidth: POSTER_WIDTH, alignSelf: 'center', padding: MARGIN, gap: GAP },
  page: { gap: GAP },
  formats: { gap: 10 },
  format: { flex: 1 },
  // Takes what the window leaves it, so that the button below the poster is in sight.
  place: { flexGrow: 1, minHeight: 190 },
  poster: {
    position: 'absolute',
    top: 0,
    bottom: 0,
    alignSelf: 'center',
    justifyContent: 'center',
  },
});
