import { LinearGradient } from 'expo-linear-gradient';
import { useState } from 'react';
import { Image, StyleSheet, useWindowDimensions, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Shade } from '@/gatherings/page/Shade';
import { Action, Heading, Paragraph } from '@/packages/ui/kit';
import { palette } from '@/packages/ui/palette';
import { copy } from '@/words/app/copy';

const ART_SHAPE = 1080 / 806;
const WIDE_WINDOW = 600;

type HeroProps = { lang: Locale; busy: boolean; onCreate: () => void };

/** The top of the home page: a picture of an evening together, and the button to plan one. */
export function Hero({ lang, busy, onCreate }: HeroProps) {
  const [width, setWidth] = useState(0);
  const window = useWindowDimensions().width;
  const { headline, sub, create } = copy[lang];
  /** On a phone the picture keeps its shape, and the text begins over its lower part. */
  const artHeight = window < WIDE_WINDOW && width > 0 ? width / ART_SHAPE : null;
  return (
    <View onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)} style={styles.hero}>
      <View
        style={artHeight === null ? StyleSheet.absoluteFill : { ...styles.art, height: artHeight }}
      >
        <Image
          resizeMode="cover"
          source={require('@/assets/hero-gathering.webp')}
          style={styles.picture}
        />
        <LinearGradient
          colors={[`${palette.night}00`, palette.night]}
          locations={[0.7, 1]}
          style={StyleSheet.absoluteFill}
        />
      </View>
      {artHeight !== null && <View style={{ height: artHeight * 0.58 - 22 }} />}
      <View style={[styles.text, artHeight === null && styles.wide]}>
        <Shade />
        <Heading lang={lang}>{headline}</Heading>
        <Paragraph lang={lang}>{sub}</Paragraph>
        <Action disabled={busy} icon="tpl-nuvra" lang={lang} onPress={onCreate}>
          {create}
        </Action>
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
  art: { position: 'absolute', top: 0, left: 0, right: 0 },
  picture: { width: '100%', height: '100%' },
  text: { gap: 12, padding: 18 },
  /** In a wide window, the text begins below the upper part of the picture. */
  wide: { marginTop: 240 },
});
