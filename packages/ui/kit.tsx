import { LinearGradient } from 'expo-linear-gradient';
import {
  type ComponentRef,
  type PropsWithChildren,
  type ReactNode,
  useEffect,
  useImperativeHandle,
  useRef,
} from 'react';
import { Image, StyleSheet, type TextInputProps, View } from 'react-native';

import type { Locale } from '@/contracts/locales';

import { ButtonText } from './ButtonText';
import { LiveRegion } from './LiveRegion';
import { fonts, gradients, palette } from './palette';
import { icons, type IconName } from './pictures';
import { Press } from './Press';
import type { ReturnKey } from './return-key';
import { lineStyle, nameLineFit, nameStyle, textStyle, wordScale } from './text';
import { Text, TextInput } from './text-views';
import { useInvalidField } from './validated-form';

type HeadingProps = PropsWithChildren<{
  lang: Locale;
  small?: boolean;
  oneLine?: boolean;
  accent?: boolean;
}>;

export function Heading(props: HeadingProps) {
  const { children, lang, small = false, oneLine = false, accent = false } = props;
  return (
    <Text
      role="heading"
      {...(oneLine && nameLineFit)}
      maxFontSizeMultiplier={wordScale(children, 15)}
      style={[ui.heading, small && styles.smallHeading, accent && styles.accent, textStyle(lang)]}
    >
      {children}
    </Text>
  );
}

type ParagraphProps = PropsWithChildren<{ lang: Locale; accent?: boolean }>;

export function Paragraph({ children, lang, accent = false }: ParagraphProps) {
  return (
    <Text
      maxFontSizeMultiplier={wordScale(children, 36)}
      style={[ui.body, accent && styles.accent, textStyle(lang)]}
    >
      {children}
    </Text>
  );
}

type TextLineProps = { children: string; lang: Locale };

/**
 * Shows what went wrong, and lets screen readers speak it. Draws nothing while the text is empty.
 * The page scrolls to it, unless `answer` is false: then it does not answer a tap of the user.
 */
export function ErrorLine({ children, lang, answer }: TextLineProps & { answer?: boolean }) {
  return (
    <LiveRegion answer={answer} urgent>
      {children !== '' && <Text style={[ui.error, textStyle(lang)]}>{children}</Text>}
    </LiveRegion>
  );
}

/** Small text that the user does not need to read at once. */
export function Note({ children, lang }: TextLineProps) {
  return <Text style={[ui.body, styles.note, textStyle(lang)]}>{children}</Text>;
}

type PanelProps = PropsWithChildren<{
  /** Leaves less free space, so that a long form fits on a small phone. */
  dense?: boolean;
}>;

export function Panel({ children, dense = false }: PanelProps) {
  return (
    <LinearGradient colors={gradients.panel} style={[ui.panel, dense && styles.dense]}>
      {children}
    </LinearGradient>
  );
}

type ActionProps = {
  children: string;
  onPress: () => void;
  /** Grows as high as the button beside it, whose caption may be longer. */
  fills?: boolean;
  disabled?: boolean;
  secondary?: boolean;
  /** Whether the button is chosen, if it is one of several choices: the others look secondary. */
  chosen?: boolean;
  icon?: IconName;
  lang?: Locale;
};

export function Action({
  children,
  onPress,
  disabled = false,
  fills = false,
  chosen,
  secondary = chosen === false,
  icon,
  lang = 'ar',
}: ActionProps) {
  return (
    <Press
      aria-selected={chosen}
      role="button"
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [
        ui.action,
        fills && styles.filling,
        secondary && ui.secondary,
        (pressed || disabled) && styles.dimmed,
      ]}
    >
      <LinearGradient
        colors={secondary ? gradients.secondary : gradients.primary}
        style={StyleSheet.absoluteFill}
      />
      <View style={[ui.shine, secondary && styles.mintShine]} />
      <View style={[ui.actionRow, lineStyle(lang)]}>
        {icon !== undefined && (
          <Image resizeMode="contain" source={icons[icon]} style={ui.actionIcon} />
        )}
        <ButtonText {...wholeWord(children)} style={ui.actionText}>
          {children}
        </ButtonText>
      </View>
    </Press>
  );
}

/**
 * A single long word, such as a name to vote for, becomes smaller instead of being broken into two
 * lines.
 */
const wholeWord = (caption: ReactNode) =>
  typeof caption === 'string' && /^\S{12,}$/.test(caption) ? nameLineFit : undefined;

type FieldProps = TextInputProps &
  Pick<ReturnKey, 'ref'> & {
    label: string;
    lang: Locale;
    /** Shows the label as a heading, because a part of the page begins here. */
    headed?: boolean;
    /** True, or a text that says why, if the content of the field has to be corrected. */
    wrong?: boolean | string;
  };

export function Field(props: FieldProps) {
  const { label, lang, headed = false, style, wrong = false, autoFocus, ref, ...input } = props;
  const [focused, field] = useInvalidField<ComponentRef<typeof TextInput>>(Boolean(wrong));
  useImperativeHandle(ref, () => focused.current!, [focused]);
  const given = useRef(false);
  // Focuses the field only once, also if `autoFocus` becomes true after the field has appeared.
  useEffect(() => {
    if (!autoFocus || given.current) return;
    given.current = true;
    focused.current?.focus();
  }, [autoFocus, focused]);
  return (
    <View collapsable={false} ref={field} style={styles.field}>
      {headed ? (
        <Heading lang={lang} small>
          {label}
        </Heading>
      ) : (
        <Paragraph lang={lang}>{label}</Paragraph>
      )}
      <TextInput
        aria-label={label}
        placeholderTextColor={palette.faint}
        ref={focused}
        {...input}
        style={[ui.input, nameStyle(lang), style, Boolean(wrong) && styles.wrong]}
      />
      <FieldError lang={lang} wrong={wrong} />
    </View>
  );
}

/** Hidden from screen readers, which speak the form's own list of errors. */
export function FieldError({ lang, wrong }: Pick<FieldProps, 'lang' | 'wrong'>) {
  if (typeof wrong !== 'string' || wrong === '') return null;
  return (
    <Text aria-hidden style={[ui.error, textStyle(lang)]}>
      {wrong}
    </Text>
  );
}

export function ArtIcon({ name, size = 40 }: { name: IconName; size?: number }) {
  return (
    <Image
      resizeMode="contain"
      source={icons[name]}
      style={{ width: size, height: size, borderRadius: 12 }}
    />
  );
}

export const ui = StyleSheet.create({
  heading: { fontFamily: fonts.bold, fontSize: 28, lineHeight: 40, color: palette.cream },
  body: { fontFamily: fonts.text, fontSize: 13, lineHeight: 23, color: palette.lavender },
  error: { fontFamily: fonts.text, fontSize: 13, lineHeight: 23, color: palette.error },

  panel: { gap: 14, padding: 18, borderRadius: 22, borderWidth: 1, borderColor: palette.line },
  stack: { gap: 16 },
  /** Keeps a page of text and buttons narrow on screens whose frame is wide enough for a table. */
  column: { flexGrow: 1, width: '100%', maxWidth: 608, alignSelf: 'center' },
  row: { alignItems: 'center', gap: 12 },

  /** For buttons without a frame, whose letters the focus ring would cover. Moves nothing. */
  frameless: { marginHorizontal: -8, paddingHorizontal: 8, borderRadius: 8 },

  action: {
    minHeight: 54,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
    borderColor: '#FF9A8B',
    overflow: 'hidden',
  },
  secondary: { borderColor: palette.mint },
  actionRow: { maxWidth: '100%', alignItems: 'center', justifyContent: 'center', gap: 9 },
  actionIcon: { width: 26, height: 26 },
  actionText: {
    flexShrink: 1,
    fontFamily: fonts.bold,
    fontSize: 18,
    lineHeight: 27,
    color: palette.cream,
    textAlign: 'center',
  },
  shine: {
    position: 'absolute',
    top: 0,
    left: 0,
    right: 0,
    height: 2,
    backgroundColor: `${palette.cream}59`,
  },

  input: {
    minHeight: 52,
    paddingHorizontal: 14,
    borderRadius: 12,
    borderWidth: 1,
    borderColor: palette.line,
    backgroundColor: palette.night,
    fontFamily: fonts.text,
    fontSize: 14,
    color: palette.cream,
  },

  overlay: {
    ...StyleSheet.absoluteFill,
    alignItems: 'center',
    justifyContent: 'center',
    padding: 20,
    backgroundColor: 'rgba(12, 9, 32, 0.86)',
  },
  dialog: {
    width: '100%',
    maxWidth: 430,
    maxHeight: '85%',
    gap: 16,
    padding: 22,
    borderRadius: 24,
    backgroundColor: palette.indigo,
  },
});

const styles = StyleSheet.create({
  filling: { flexGrow: 1 },
  dense: { gap: 8, paddingVertical: 10 },
  smallHeading: { fontSize: 22, lineHeight: 32 },
  accent: { color: palette.mint },
  note: { fontSize: 12, lineHeight: 19 },
  dimmed: { opacity: 0.55 },
  mintShine: { backgroundColor: `${palette.mint}59` },
  field: { gap: 6 },
  wrong: { borderColor: palette.error },
});
