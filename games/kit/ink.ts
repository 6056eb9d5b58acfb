/*
 * Holds the notebook's colours, text styles and input style as plain values. The text styles and
 * `teamInk` read their colours from `INK`, so a change there reaches them too.
 */
import type { TextStyle } from 'react-native';

import { fonts, hues } from '@/packages/ui/palette';

/** The notebook's colours, all written as #RRGGBB: callers append two digits for the opacity. */
export const INK = {
  navy: hues.midnight,
  panel: hues.dusk,
  cream: hues.ivory,
  muted: '#B9BCD6',
  faint: hues.haze,
  mint: hues.aqua,
  mintDeep: hues.jade,
  coral: hues.coral,
  coralSoft: hues.salmon,
  gold: hues.saffron,
  petrol: '#1A3C4F',
} as const;

export const font = {
  title: { fontFamily: fonts.bold, color: INK.cream },
  number: { fontFamily: fonts.bold, color: INK.cream, fontVariant: ['tabular-nums'] },
  text: { fontFamily: fonts.text, color: INK.muted },
  strong: { fontFamily: fonts.label, color: INK.cream },
} satisfies Record<string, TextStyle>;

export { lineStyle as rowOf, textStyle as alignOf } from '@/packages/ui/text';

/**
 * Compares strictly with 0 and 1, so null, undefined or -1 is not mistaken for the first team and
 * gets cream.
 */
export function teamInk(team: number | null | undefined): string {
  return team === 0 ? INK.mint : team === 1 ? INK.coral : INK.cream;
}

/**
 * The line height follows the font: size 20 gives 36, and with 14 of padding and 2 of border the
 * field needs 52, more than the default minimum.
 */
export function nameInput(fontSize: number, minHeight = 48): TextStyle {
  return {
    minHeight,
    paddingHorizontal: 12,
    paddingVertical: 7,
    borderRadius: 14,
    borderWidth: 1,
    borderColor: '#FFFFFF2E',
    backgroundColor: hues.abyss,
    fontSize,
    lineHeight: Math.round(fontSize * 1.8),
    textAlignVertical: 'center',
  };
}
