import { StyleSheet } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { fonts } from '@/packages/ui/palette';
import { isRtl, lineStyle, textStyle } from '@/packages/ui/text';

export const C = {
  cream: '#FFF4E6',
  muted: '#C5CAEB',
  muted2: '#8C90B8',
  mint: '#3DE0B0',
  mintHi: '#7CF2D4',
  gold: '#FFC940',
  goldHi: '#FFE08A',
  coral: '#FF5A4E',
  coralHi: '#FF8578',
} as const;

export const FONT = { display: fonts.bold, semi: fonts.label, body: fonts.text } as const;

export const levelStyles = StyleSheet.create({
  h2: { fontFamily: FONT.display, fontSize: 15, lineHeight: 23, color: C.cream },
  tiny: { fontFamily: FONT.body, fontSize: 11, lineHeight: 17, color: C.muted2 },
  small: { fontFamily: FONT.body, fontSize: 12.5, lineHeight: 20, color: C.muted },
  gold: { fontFamily: FONT.display, color: C.gold },
  link: { fontFamily: FONT.semi, fontSize: 11.5, lineHeight: 17, color: C.mint },
});

/** `start` is the side where reading begins, for alignItems and alignSelf. */
export function direction(lang: Locale) {
  const rtl = isRtl(lang);
  return {
    rtl,
    row: lineStyle(lang),
    text: textStyle(lang),
    start: rtl ? ('flex-end' as const) : ('flex-start' as const),
  };
}
