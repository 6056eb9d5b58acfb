/*
 * Draws a small card with the occasion, the name and, if asked, the time and city, over a picture
 * that belongs to the occasion. It keeps no copy of the draft, so the card follows each edit with
 * the next render. Parts that are still empty are left out, except the name, which has a
 * placeholder.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { Image, StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { joinParts } from '@/gatherings/copy/words';
import { shownName } from '@/packages/ui/names';
import { fonts, palette } from '@/packages/ui/palette';
import { occasionBackground } from '@/packages/ui/pictures';
import { isRtl, nameStyle, textStyle, wordScale } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useWideWindow } from '@/packages/ui/use-wide-window';

import { createStepsCopy } from './copy';
import type { GatheringDraft } from './draft';
import { cityText, occasionText, whenText } from './texts';

type GatheringPreviewProps = { lang: Locale; draft: GatheringDraft; withTime: boolean };

/** Shows the gathering as far as the host has filled it in. */
export function GatheringPreview({ lang, draft, withTime }: GatheringPreviewProps) {
  // In a language written from right to left the text begins on the right, so the picture moves to
  // the left and the gradient is turned round.
  const rtl = isRtl(lang);
  const wide = useWideWindow();
  const occasion = occasionText(lang, draft);
  const name = draft.name.trim();
  // A name of spaces only counts as empty here. The style below tests `name` and not this text, so
  // the placeholder is faint and a typed name is not.
  const shownTitle = name || createStepsCopy[lang].namePlaceholder;
  // The picture and its gradient come first, so that the text lies over them. The gradient covers
  // the picture fully on the text's side, by about 72% at 45% of the way (B8 is 184 of 255) and by
  // 20% at the far edge (33 is 51 of 255). The added digits require `palette.indigo` to be a
  // colour of six hex digits.
  return (
    <View style={[styles.card, wide && styles.low]}>
      <View style={[styles.art, rtl ? styles.left : styles.right]}>
        <Image
          resizeMode="cover"
          source={occasionBackground(draft.template)}
          style={styles.picture}
        />
        <LinearGradient
          colors={[palette.indigo, `${palette.indigo}B8`, `${palette.indigo}33`]}
          locations={[0, 0.45, 1]}
          end={{ x: rtl ? 0 : 1, y: 0 }}
          start={{ x: rtl ? 1 : 0, y: 0 }}
          style={StyleSheet.absoluteFill}
        />
      </View>
      {occasion !== '' && (
        <Text numberOfLines={1} style={[styles.occasion, nameStyle(lang)]}>
          {occasion}
        </Text>
      )}
      <Text
        maxFontSizeMultiplier={wordScale(shownTitle, 15)}
        numberOfLines={2}
        style={[styles.name, name === '' && styles.faint, nameStyle(lang)]}
      >
        {shownTitle}
      </Text>
      {withTime && (
        <Text style={[styles.time, textStyle(lang)]}>
          {joinParts(whenText(lang, draft), shownName(cityText(lang, draft), lang))}
        </Text>
      )}
    </View>
  );
}

/**
 * `card` cuts off what overflows, which keeps the picture inside the round corners. In a wide
 * window `low` comes after it in the list, so a minimum height of 88 replaces 116, and 10 replaces
 * 18 above and below the text.
 */
const styles = StyleSheet.create({
  card: {
    minHeight: 116,
    justifyContent: 'center',
    gap: 2,
    padding: 18,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.indigo,
    overflow: 'hidden',
  },
  // As high as the title and the progress beside it.
  low: { minHeight: 88, paddingVertical: 10 },
  art: { position: 'absolute', top: 0, bottom: 0, width: '55%' },
  left: { left: 0 },
  right: { right: 0 },
  picture: { width: '100%', height: '100%' },
  occasion: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: palette.mint },
  name: { fontFamily: fonts.bold, fontSize: 24, lineHeight: 36, color: palette.cream },
  faint: { color: palette.faint },
  time: { fontFamily: fonts.text, fontSize: 13, lineHeight: 21, color: palette.cream },
});
