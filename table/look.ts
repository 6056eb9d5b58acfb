import { hues } from '@/packages/ui/palette';

/** The colours that stay the same in every theme. */
export const TABLE = {
  /** For what is good: a card that may be played, a won trick, the player's own side. */
  mint: hues.aqua,
  mintDeep: hues.jade,
  /** For costs, warnings and the other side. */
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

/** Returns the style of glowing letters. */
export const glowStyle = (color: string, radius: number) => ({
  textShadowColor: color,
  textShadowRadius: radius,
  textShadowOffset: { width: 0, height: 0 },
});

/** Coral is too bright for cream letters without a shade under them. */
export const ON_CORAL = { color: TABLE.cream, ...glowStyle('#7A150C', 4) };

/** Makes a text run in the direction of the language, whatever its first letter is. */
export const withDirectionMark = (text: string, rtl: boolean): string =>
  `${rtl ? '\u200F' : '\u200E'}${text}`;
