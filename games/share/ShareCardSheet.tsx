import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaProvider, SafeAreaView } from 'react-native-safe-area-context';

import type { Locale } from '@/contracts/locales';
import { Action, Heading, Paragraph, ui } from '@/packages/ui/kit';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { Modal } from '@/packages/ui/Modal';
import { BackAction } from '@/packages/ui/QuietAction';
import { ScrollArea } from '@/packages/ui/ScrollArea';
import { Spinner } from '@/packages/ui/Spinner';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';

import { shareCopy } from './copy';
import { exportShareImage, prepareShareImage } from './export-image';
import { Poster } from './Poster';
import { POSTER_INK, POSTER_WIDTH, posterHeight } from './poster-kit';
import type { ShareData } from './share-data';

type ShareCardSheetProps = {
  visible: boolean;
  onClose: () => void;
  data: ShareData;
  lang: Locale;
};

/** Shows the poster of an invitation, a result or a past evening, to share it as a picture. */
export function ShareCardSheet({ visible, onClose, data, lang }: ShareCardSheetProps) {
  const words = shareCopy[lang];
  /** The view from which the picture is made. Each format, width and opening has its own. */
  const [canvas, setCanvas] = useState<View | null>(null);
  /** The view whose picture can be shared: all images of its poster have loaded. */
  const [ready, setReady] = useState<View | null>(null);
  const [story, setStory] = useState(true);
  /** The height of the window, without the edges that the phone covers. */
  const [windowHeight, setWindowHeight] = useState(0);
  /** The space that the window leaves for the poster. */
  const [place, setPlace] = useState({ width: 320, height: 600 });
  const [busy, setBusy] = useState(false);
  const [message, setMessage] = useState('');

  /** A slow phone may take seconds until the picture can be shared. */
  const waiting = busy || canvas === null || canvas !== ready;

  const close = () => {
    if (!busy) onClose();
  };
  const choose = (next: boolean) => {
    if (next === story) return;
    setMessage('');
    setStory(next);
  };
  const widest = (place.height * POSTER_WIDTH) / posterHeight(story);
  const width = Math.floor(Math.min(place.width, widest));
  const prepare = async () => {
    await prepareShareImage(canvas!, story);
    setReady(canvas);
  };
  const share = async () => {
    setBusy(true);
    setMessage('');
    try {
      const isShared = await exportShareImage(canvas!, story);
      // The picture of an invitation holds no link that can be tapped: the page below the sheet sends
      // one.
      if (isShared && data.kind === 'invite') onClose();
      else setMessage(words.ready);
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
                onLayout={({ nativeEvent }) => setPlace(nativeEvent.layout)}
                style={styles.place}
                testID="poster-place"
              >
                <View style={styles.poster}>
                  <Poster
                    canvas={setCanvas}
                    data={data}
                    key={`${story}:${width}`}
                    lang={lang}
                    onError={() => setMessage(words.error)}
                    onReady={() => void prepare()}
                    story={story}
                    width={width}
                  />
                </View>
              </View>
              {data.kind === 'invite' && <Paragraph lang={lang}>{words.privacy}</Paragraph>}
              <View>
                <Action disabled={waiting} lang={lang} onPress={() => void share()}>
                  {words.share}
                </Action>
                {waiting && message === '' && (
                  <View style={[styles.spinner, lineStyle(lang)]}>
                    <Spinner lang={lang} />
                  </View>
                )}
              </View>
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
  window: { flex: 1, backgroundColor: POSTER_INK.navy },
  column: { width: '100%', maxWidth: POSTER_WIDTH, alignSelf: 'center', padding: MARGIN, gap: GAP },
  page: { gap: GAP },
  formats: { gap: 10 },
  format: { flex: 1 },
  /** Lies at the end of the button, beside its caption. */
  spinner: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'flex-end',
    paddingHorizontal: 18,
    pointerEvents: 'none',
  },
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
