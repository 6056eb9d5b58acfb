import { type ComponentProps, type ComponentPropsWithRef, useContext } from 'react';
import {
  PixelRatio,
  StyleSheet,
  // eslint-disable-next-line no-restricted-syntax
  Text as PlainText,
  // eslint-disable-next-line no-restricted-syntax
  TextInput as PlainInput,
  type StyleProp,
  type TextStyle,
} from 'react-native';

import { removeUnseen } from '@/contracts/names';
import { hasKeyboard } from '@/platform/has-keyboard';

import { FitText } from './FitText';
import { enlarge, useFontScale } from './font-scale';
import { fixLineDirection, fixSentenceDirection } from './line-direction';
import { fonts } from './palette';
import { keepMarks } from './text';
import { TypingContext } from './typing';

/**
 * Returns the line height, as a multiple of the font size, that leaves space for the dots under a
 * final ي. A phone cuts off whatever reaches out of a text's box.
 */
const minLineHeight = (font: string | undefined) => (font === fonts.bold ? 1.65 : 1.9);

/** The line height, in the same measure, that leaves space for high marks above the letters. */
const HIGH_MARKS_LINE = 2;

/** Whether a headline has vowel signs, or the mark that its font draws over الله. */
const hasHighMarks = (font: string | undefined, text: unknown): boolean =>
  font === fonts.bold && typeof text === 'string' && /الله|[\u064b-\u0652\u0670]/.test(text);

/**
 * Adds padding above or below a text whose lines are too low for its letters, and takes it off the
 * margin, so that nothing around the text moves. `least` is the line height that they need, as a
 * multiple of the font size.
 */
function inkPadding(style: TextStyle, side: 'Top' | 'Bottom', least: number) {
  const { fontSize, lineHeight } = style;
  if (fontSize === undefined || lineHeight === undefined) return undefined;
  const missing = (fontSize * least - lineHeight) / 2;
  if (missing <= 0) return undefined;

  const padding = Number(style[`padding${side}`] ?? style.paddingVertical ?? style.padding ?? 0);
  const margin = Number(style[`margin${side}`] ?? style.marginVertical ?? style.margin ?? 0);
  const pixels = Math.ceil(Math.max(padding, missing) * PixelRatio.get());
  // Android only draws on whole pixels of padding and rounds down, hence the tiny addition.
  const room = (pixels + 0.00005) / PixelRatio.get();
  return { [`padding${side}`]: room, [`margin${side}`]: margin + padding - room };
}

/**
 * Sets a line height that holds all letters of a text field, as a field cuts off what is drawn on
 * its padding.
 */
function inkLineHeight({ fontFamily, fontSize, lineHeight }: TextStyle): TextStyle | undefined {
  if (fontSize === undefined || lineHeight !== undefined) return undefined;
  return { lineHeight: Math.ceil(fontSize * minLineHeight(fontFamily)) };
}

type Sides = 'Horizontal' | 'Left' | 'Right' | 'Start' | 'End';

/**
 * The style of a text that shrinks to fit: it has no padding and no border at its sides. Android
 * would fit the letters to the whole width, but draw them between the paddings, without the last
 * word. Use a margin, or a `View` around the text.
 */
export type FittedStyle = TextStyle & {
  [side in 'padding' | 'borderWidth' | `padding${Sides}` | `border${Sides}Width`]?: never;
};

type TextProps = ComponentProps<typeof PlainText> &
  ({ adjustsFontSizeToFit?: false } | { style?: StyleProp<FittedStyle> });

/** The app's `Text`: that of React Native, with enough space for Arabic letters. */
export function Text(props: TextProps) {
  const { allowFontScaling, children, maxFontSizeMultiplier } = props;
  const fontScale = useFontScale();
  const given =
    allowFontScaling === false
      ? props.style
      : enlarge(props.style, fontScale, maxFontSizeMultiplier ?? undefined);
  const style = StyleSheet.flatten(given) ?? {};
  const { fontFamily } = style;
  const above = hasHighMarks(fontFamily, children) && inkPadding(style, 'Top', HIGH_MARKS_LINE);
  const below = inkPadding(style, 'Bottom', minLineHeight(fontFamily));
  const Drawn = props.adjustsFontSizeToFit ? FitText : PlainText;
  const sentence = fixSentenceDirection(children, style.writingDirection);
  return (
    <Drawn
      {...props}
      allowFontScaling={false}
      style={sentence || above || below ? [sentence, given, above, below] : given}
    >
      {fixLineDirection(
        typeof children === 'string' ? keepMarks(children) : children,
        style.writingDirection,
      )}
    </Drawn>
  );
}

/**
 * For passwords and e-mail addresses, which must stay as they are typed. Android's keyboard would
 * begin them with a capital, and in a password the user could not see it.
 */
const EXACT = { autoCapitalize: 'none', autoCorrect: false } as const;

/** After the Enter key of a real keyboard, the field keeps the focus. */
const STAYING = { blurOnSubmit: false };

/** The app's `TextInput`, with lines high enough for Arabic letters. */
export function TextInput(props: ComponentPropsWithRef<typeof PlainInput>) {
  const { style, selectTextOnFocus, value, multiline, secureTextEntry, onChangeText } = props;
  const isExact = secureTextEntry || props.keyboardType === 'email-address';
  const given = enlarge(style, useFontScale());
  const line = inkLineHeight(StyleSheet.flatten(given) ?? {});
  const noteTyping = useContext(TypingContext);
  return (
    <PlainInput
      {...(hasKeyboard && STAYING)}
      {...(isExact && EXACT)}
      {...props}
      allowFontScaling={false}
      onChangeText={(text) => {
        noteTyping();
        onChangeText?.(multiline || secureTextEntry ? text : removeUnseen(text));
      }}
      // A browser selects the text late. In an empty field, it would select the first letters that
      // the user types, and the next letter would replace them.
      selectTextOnFocus={selectTextOnFocus && value !== ''}
      style={line ? [given, line] : given}
    />
  );
}
