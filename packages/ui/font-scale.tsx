import { createContext, type PropsWithChildren, useContext } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, useWindowDimensions } from 'react-native';

const FontScale = createContext(1);

/** Returns the text size set on the phone: 1 is the usual one, and the only one in browsers. */
export const useFontScale = () => useContext(FontScale);

/** Draws all texts anew when the user changes the phone's text size while the app is open. */
export function FontScaleProvider({ children }: PropsWithChildren) {
  const { fontScale } = useWindowDimensions();
  return <FontScale.Provider value={fontScale}>{children}</FontScale.Provider>;
}

/** Letters above this size grow only as much as these, as they are easy to read already. */
const SMALL = 12;

/**
 * Enlarges the letters of a text, but not further than `limit`, and its lines by the same factor.
 * Android itself does not keep this proportion: it limits only the letters, and from Android 14 on,
 * it enlarges a high line less than small letters.
 */
export function enlarge(style: StyleProp<TextStyle>, fontScale: number, limit = Infinity) {
  if (fontScale === 1) return style;
  const flat = StyleSheet.flatten(style) ?? {};
  const { fontSize, lineHeight, letterSpacing } = flat;
  // A text without a size of its own stands inside another text, whose size it takes.
  if (fontSize === undefined) return style;
  const factor = Math.min(limit, 1 + (fontScale - 1) * Math.min(1, SMALL / fontSize));
  return {
    ...flat,
    fontSize: fontSize * factor,
    lineHeight: lineHeight && lineHeight * factor,
    letterSpacing: letterSpacing && letterSpacing * factor,
  };
}
