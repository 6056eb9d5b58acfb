import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import { Heading, Paragraph } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { lineStyle } from '@/packages/ui/text';
import { useWideWindow } from '@/packages/ui/use-wide-window';
import { copy } from '@/words/app/copy';

import { CreateAction, type CreateActionProps } from './CreateAction';

const ART_SHAPE = 1080 / 806;
/** How much of the picture's height lies above the text. */
const ART_ABOVE = 0.58;

/** The top of the home page: a picture of an evening together, and the button to plan one. */
export function Hero(props: CreateActionProps) {
  const { lang } = props;
  const wide = useWideWindow();
  const { headline, sub } = copy[lang];
  const art = (
    <Image
      resizeMode="cover"
      source={require('@/assets/hero-gathering.webp')}
      style={styles.picture}
    />
  );
  const words = (
    <>
      <Heading lang={lang}>{headline}</Heading>
      <Paragraph lang={lang}>{sub}</Paragraph>
      <CreateAction {...props} />
    </>
  );
  if (wide) {
    // Beside each other, so that the next gathering is in sight below them.
    return (
      <View style={[styles.hero, lineStyle(lang)]}>
        <View style={[styles.text, styles.half]}>{words}</View>
        <View style={styles.half}>
          <View style={StyleSheet.absoluteFill}>{art}</View>
        </View>
      </View>
    );
  }
  return (
    <View style={styles.hero}>
      <View style={styles.art}>{art}</View>
      <View style={styles.above} />
      <View style={[styles.text, styles.over]}>
        <LinearGradient
          colors={[`${palette.night}00`, `${palette.night}C0`, palette.night]}
          locations={[0, 0.2, 0.4]}
          style={StyleSheet.absoluteFill}
        />
        {words}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  hero: {
    borderRadius: 26,
    borderWidth: 1,
    borderColor: palette.line,
    overflow: 'hidden',
    backgroundColor: palette.night,
  },
  /** The picture keeps its shape, and the text begins over its lower part. */
  art: { position: 'absolute', top: 0, left: 0, right: 0, aspectRatio: ART_SHAPE },
  above: { aspectRatio: ART_SHAPE / ART_ABOVE },
  // As a margin of `above`, phones would count this in the height that `aspectRatio` gives it.
  over: { marginTop: -22 },
  picture: { width: '100%', height: '100%' },
  text: { gap: 12, padding: 18 },
  half: { flex: 1 },
});
