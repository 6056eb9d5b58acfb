/*
 * Gives the colours and fonts of the shared palette the short names used on level pages, and
 * builds the common text styles from them.
 */
import { StyleSheet } from 'react-native';

import { fonts, hues } from '@/packages/ui/palette';

/**
 * `kit.tsx` appends two hex digits of opacity to some of these, as in `${C.mint}73`, so mint,
 * mintHi and gold must remain six-digit hex values.
 */
export const C = {
  cream: hues.ivory,
  muted: '#C5CAEB',
  muted2: hues.haze,
  mint: hues.jade,
  mintHi: hues.foam,
  gold: hues.saffron,
  goldHi: hues.straw,
  coral: hues.coral,
  coralHi: hues.salmon,
} as const;

export const FONT = { display: fonts.bold, semi: fonts.label, body: fonts.text } as const;

export const levelStyles = StyleSheet.create({
  h2: { fontFamily: FONT.display, fontSize: 15, lineHeight: 23, color: C.cream },
  tiny: { fontFamily: FONT.body, fontSize: 11, lineHeight: 17, color: C.muted2 },
  small: { fontFamily: FONT.body, fontSize: 12.5, lineHeight: 20, color: C.muted },
  gold: { fontFamily: FONT.display, color: C.gold },
  link: { fontFamily: FONT.semi, fontSize: 11.5, lineHeight: 17, color: C.mint },
});
