import type { TextStyle } from 'react-native';

import { hues } from '@/packages/ui/palette';
import { lineStyle, nameStyle, textStyle } from '@/packages/ui/text';

/** The colours that stay the same on every table set. */
export const TABLE = {
  /** What is good: a card that may be played, a won trick, our side. */
  mint: hues.aqua,
  mintDeep: hues.jade,
  /** What costs, what alarms, the other side. */
  coral: hues.coral,
  coralSoft: '#FF8A80',
  cream: hues.ivory,
  muted: '#B9BEDF',
  navy: hues.twilight,
  gold: hues.saffron,
  card: '#FFF7EC',
  redInk: '#D22B1E',
  blackInk: hues.twilight,
} as const;

export const NIGHT = hues.midnight;

/** Letters that shine. */
export const glowStyle = (color: string, radius: number): TextStyle => ({
  textShadowColor: color,
  textShadowRadius: radius,
  textShadowOffset: { width: 0, height: 0 },
});

/** Coral is too bright for cream letters without a shade under them. */
export const ON_CORAL: TextStyle = { color: TABLE.cream, ...glowStyle('#7A150C', 4) };

/** Starts a line in the direction of the language, whatever its first letter is. */
export const withDirectionMark = (text: string, rtl: boolean): string =>
  `${rtl ? '\u200F' : '\u200E'}${text}`;

// Most views of the table know only the direction of their texts, not the language.
const anyLanguage = (rtl: boolean) => (rtl ? 'ar' : 'en');

/** A row that runs in reading direction. */
export const lineStyleFor = (rtl: boolean) => lineStyle(anyLanguage(rtl));

/** A text that starts at the reading side. */
export const textStyleFor = (rtl: boolean) => textStyle(anyLanguage(rtl));

/** A name that starts at the reading side, and runs its own way: only its end may be cut. */
export const nameStyleFor = (rtl: boolean) => nameStyle(anyLanguage(rtl));
