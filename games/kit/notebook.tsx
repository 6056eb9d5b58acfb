/*
 * Draws the titles, texts, cards, buttons, chips, faces and name fields of a game screen in the
 * colours of `INK`. The components hold no values of their own: what they show comes in as props,
 * and taps and typed text go out through `onPress` and `onChangeText`. Most of them hand `lang` to
 * helpers for alignment and rows, while `ModePill` goes by the letters of its text. The order in a
 * style list matters, as a later entry replaces an earlier one. Some colours get two hex digits of
 * opacity appended, so the `edge` of a card and the `tone` of a chip or pill must look like
 * `#RRGGBB`.
 */
import { LinearGradient } from 'expo-linear-gradient';
import { type ReactNode, useId } from 'react';
import { Image, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { Avatar } from '@/packages/ui/Avatar';
import { ButtonText } from '@/packages/ui/ButtonText';
import { LiveRegion } from '@/packages/ui/LiveRegion';
import { icons, type IconName } from '@/packages/ui/pictures';
import { Press } from '@/packages/ui/Press';
import type { ReturnKey } from '@/packages/ui/return-key';
import { nameStyle, wordScale } from '@/packages/ui/text';
import { Text, TextInput } from '@/packages/ui/text-views';

import { alignOf, font, INK, nameInput, rowOf } from './ink';
import { startsRtl } from './starts-rtl';

type SheetTitleProps = { children: ReactNode; lang: Locale; size?: number; center?: boolean };

/**
 * The line height follows the size, so a caller sets only `size`: 24 gives about 33.6. `centred`
 * stands last in the list, so that its `textAlign` wins over one set before it.
 */
export function SheetTitle({ children, lang, size = 24, center = false }: SheetTitleProps) {
  return (
    <Text
      maxFontSizeMultiplier={wordScale(children, 10)}
      role="heading"
      style={[
        font.title,
        alignOf(lang),
        { fontSize: size, lineHeight: size * 1.4 },
        center && styles.centred,
      ]}
    >
      {children}
    </Text>
  );
}

/**
 * The keys are the values that `tone` of `SheetText` accepts, so a new entry here is at once a new
 * tone there.
 */
const tones = {
  mint: INK.mint,
  coral: INK.coralSoft,
  cream: INK.cream,
  faint: INK.faint,
  gold: INK.gold,
  muted: INK.muted,
};

type SheetTextProps = {
  children: ReactNode;
  lang: Locale;
  tone?: keyof typeof tones;
  size?: number;
  /** How many letters fit on a line at the usual text size. */
  letters?: number;
  /**
   * Overrides the alignment that follows from `lang`.
   */
  center?: boolean;
  testID?: string;
};

/**
 * `letters` goes to `wordScale` together with the text, to limit how far the phone's text size may
 * enlarge it. The line height is rounded to whole points: size 13 gives 22.1, drawn as 22.
 */
export function SheetText({
  children,
  lang,
  tone = 'muted',
  size = 13,
  letters = 36,
  center = false,
  testID,
}: SheetTextProps) {
  return (
    <Text
      maxFontSizeMultiplier={wordScale(children, letters)}
      testID={testID}
      style={[
        font.text,
        alignOf(lang),
        { fontSize: size, lineHeight: Math.round(size * 1.7), color: tones[tone] },
        center && styles.centred,
      ]}
    >
      {children}
    </Text>
  );
}

type SheetCardProps = {
  children: ReactNode;
  /** A colour of `INK`. */
  edge?: string;
  /**
   * Has an effect only together with `edge`, which gives the glow its colour.
   */
  glow?: boolean;
  style?: StyleProp<ViewStyle>;
  testID?: string;
};

/**
 * A glow replaces the whole `boxShadow` of the card, so the usual shadow is repeated in front of
 * it. The suffix `40` is 64 of 255, about a quarter of full opacity. The caller's `style` comes
 * last and can override the rest. The gradient is the first child and fills the card absolutely,
 * so it lies under the content and takes no space in the layout.
 */
export function SheetCard({ children, edge, glow = false, style, testID }: SheetCardProps) {
  return (
    <View
      testID={testID}
      style={[
        styles.card,
        edge !== undefined && { borderColor: edge, borderWidth: 1.5 },
        glow && edge !== undefined && { boxShadow: `${cardShadow}, 0 0 22px ${edge}40` },
        style,
      ]}
    >
      <LinearGradient colors={['#262D6B', '#20265C', INK.panel]} style={styles.cardGround} />
      {children}
    </View>
  );
}

/**
 * Shared by two looks below, which read it while the module loads, so it has to be declared before
 * them.
 */
const night = ['#2A3070', INK.panel, '#12153A'] as const;

/**
 * The colours of a button by its `kind`; the keys are also the type of that prop. A look whose
 * `topLine` is undefined gets no light line along its upper edge. `as const` keeps the gradients
 * as tuples of fixed length, not plain arrays of strings.
 */
const buttonLooks = {
  primary: {
    ground: ['#E4503F', '#C93628', '#A8271C'],
    edge: '#FFA79C',
    topLine: '#FFFFFF66',
    ink: INK.cream,
  },
  secondary: {
    ground: ['#24506A', INK.petrol, '#112B3A'],
    edge: `${INK.mint}73`,
    topLine: `${INK.mint}66`,
    ink: INK.cream,
  },
  danger: { ground: night, edge: INK.coral, topLine: undefined, ink: INK.coralSoft },
  quiet: { ground: night, edge: '#FFFFFF2E', topLine: undefined, ink: INK.cream },
} as const;

type SheetButtonProps = {
  label: string;
  onPress: () => void;
  kind?: keyof typeof buttonLooks;
  disabled?: boolean;
  icon?: IconName;
  lang: Locale;
  /** What a screen reader says in place of the label. */
  a11y?: string;
  /**
   * Changes only a primary button, which is otherwise taller and has a larger label than the other
   * kinds.
   */
  compact?: boolean;
  /** Shares a row evenly with the other buttons in it. */
  wide?: boolean;
  testID?: string;
};

/**
 * `a11y` falls back to `label`, which works because `label` is taken from the props before it.
 * Disabled outranks pressed in the opacity: 0.45 when disabled, 0.7 when pressed, otherwise 1.
 */
export function SheetButton({
  label,
  onPress,
  kind = 'primary',
  disabled = false,
  icon,
  lang,
  a11y = label,
  compact = false,
  wide = false,
  testID,
}: SheetButtonProps) {
  const { ground, edge, topLine, ink } = buttonLooks[kind];
  // Only this kind has a coloured shadow. Unless it is compact, it also grows from 48 to 56 points
  // in height, and its label from 15 to 18.
  const primary = kind === 'primary';
  return (
    <Press
      role="button"
      aria-label={a11y}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={({ pressed }) => [
        styles.button,
        rowOf(lang),
        { borderColor: edge, opacity: disabled ? 0.45 : pressed ? 0.7 : 1 },
        primary && styles.primary,
        primary && !compact && styles.tall,
        wide && styles.wide,
      ]}
    >
      <LinearGradient colors={ground} style={styles.buttonGround} />
      {topLine && <View style={[styles.topLine, { backgroundColor: topLine }]} />}
      {icon !== undefined && <Image source={icons[icon]} style={styles.buttonIcon} />}
      <ButtonText
        style={[
          font.title,
          styles.buttonLabel,
          primary && !compact && styles.tallLabel,
          { color: ink },
        ]}
      >
        {label}
      </ButtonText>
    </Press>
  );
}

type SheetChipProps = {
  label: string;
  /** Whether the chip is chosen; missing for a chip that is only a button. */
  on?: boolean;
  /**
   * Reports the tap only; the chip changes its look when the caller passes another `on`.
   */
  onPress: () => void;
  lang: Locale;
  /** A colour of `INK`. */
  tone?: string;
  a11y?: string;
  disabled?: boolean;
  role?: 'button' | 'radio' | 'checkbox';
  wide?: boolean;
  testID?: string;
};

/**
 * A chosen chip is filled with `tone` and has navy letters; otherwise `tone` colours just the
 * border, at a third of full opacity (`55` is 85 of 255).
 */
export function SheetChip({
  label,
  on,
  onPress,
  lang,
  tone = INK.mint,
  a11y = label,
  disabled = false,
  role = 'button',
  wide = false,
  testID,
}: SheetChipProps) {
  // Radios and checkboxes report a checked state, in which a missing `on` counts as unchecked. A
  // plain button leaves `aria-checked` out, as that state does not belong to its role.
  return (
    <Press
      role={role}
      aria-checked={role === 'button' ? undefined : on === true}
      aria-label={a11y}
      aria-selected={on === true}
      disabled={disabled}
      onPress={onPress}
      testID={testID}
      style={({ pressed }) => [
        styles.chip,
        wide && styles.wide,
        on
          ? { backgroundColor: tone, borderColor: tone, boxShadow: `0 0 14px ${tone}66` }
          : { borderColor: `${tone}55` },
        { opacity: disabled ? 0.4 : pressed ? 0.75 : 1 },
      ]}
    >
      <Text
        numberOfLines={3}
        style={[font.title, nameStyle(lang), styles.chipLabel, on && { color: INK.navy }]}
      >
        {label}
      </Text>
    </Press>
  );
}

type SheetFaceProps = { size?: number; ring?: string; label: string } & (
  | { face: number }
  /** The avatar id of a player or guest. Ids count from 1, and `face` counts from 0. */
  | { id: number }
);

/**
 * The two ways to name a face count from different numbers, so they go to different props of
 * `Avatar` and must not be swapped. The test is whether the key `id` is there, so `id` wins if
 * both are given.
 */
export function SheetFace({ size = 40, ring = INK.cream, label, ...who }: SheetFaceProps) {
  const look = { label, size, style: [styles.face, { borderColor: ring }] };
  return 'id' in who ? <Avatar id={who.id} {...look} /> : <Avatar index={who.face} {...look} />;
}

/**
 * One `tone` colours the whole pill: the letters fully, the border at about half opacity (`88`)
 * and the ground at about an eighth (`1F`).
 */
export function ModePill({ text, tone = INK.mint }: { text: string; tone?: string }) {
  // The text may be in another script than the app, so its own first letter decides. A text
  // without letters, such as “12 – 30!”, is written from the left.
  const writingDirection = startsRtl(text) ? 'rtl' : 'ltr';
  return (
    <View style={[styles.pill, { borderColor: `${tone}88`, backgroundColor: `${tone}1F` }]}>
      <Text style={[font.strong, styles.pillText, { color: tone, writingDirection }]}>{text}</Text>
    </View>
  );
}

type NameFieldProps = {
  lang: Locale;
  value: string;
  onChangeText: (text: string) => void;
  hint?: string;
  label: string;
  maxLength: number;
  fontSize?: number;
  minHeight?: number;
  borderColor?: string;
  returnKey?: ReturnKey;
};

/**
 * The hint is a text of its own, laid over the field while `value` is exactly empty; a single
 * space already hides it. It lets touches through to the field below. The caller has to store what
 * `onChangeText` reports and pass it back as `value`.
 */
export function NameField({
  lang,
  value,
  onChangeText,
  hint,
  label,
  maxLength,
  fontSize = 14,
  minHeight = 48,
  borderColor,
  returnKey,
}: NameFieldProps) {
  // Links the field to the visible hint. `useId` gives each mounted field another id, so several
  // fields on a screen do not share one.
  const hintId = useId();
  // Kept in a variable because the hint takes its line height from it, to stand level with the
  // typed text.
  const input = nameInput(fontSize, minHeight);
  return (
    <View style={styles.slot}>
      <TextInput
        {...returnKey}
        accessibilityHint={hint}
        aria-describedby={hint && hintId}
        aria-label={label}
        autoCorrect={false}
        maxLength={maxLength}
        onChangeText={onChangeText}
        style={[font.strong, nameStyle(lang), input, borderColor !== undefined && { borderColor }]}
        value={value}
      />
      {hint !== undefined && value === '' && (
        <View aria-hidden style={styles.hint}>
          <Text
            id={hintId}
            numberOfLines={1}
            style={[
              font.strong,
              alignOf(lang),
              { fontSize, lineHeight: input.lineHeight, color: INK.faint },
            ]}
          >
            {hint}
          </Text>
        </View>
      )}
    </View>
  );
}

type StepDotsProps = { count: number; at: number; label: string; lang: Locale };

/**
 * `at` counts from 0. With `count` 4 and `at` 1, the first two dots are lit and the second is also
 * stretched from 8 to 22 points. An `at` of -1 lights none, and one equal to `count` lights all
 * without a stretched dot. Screen readers get a single picture named by `label`, not the separate
 * dots.
 */
export function StepDots({ count, at, label, lang }: StepDotsProps) {
  return (
    <View accessible aria-label={label} role="img" style={[styles.dots, rowOf(lang)]}>
      {Array.from({ length: count }, (_, step) => (
        <View
          key={step}
          style={[styles.dot, step <= at && styles.lit, step === at && styles.now]}
        />
      ))}
    </View>
  );
}

/**
 * Leaves the announcement to the live region, marked as urgent, so the text is meant for errors
 * and not for ordinary notes.
 */
export function SheetAlert({ children, lang }: { children: ReactNode; lang: Locale }) {
  return (
    <LiveRegion urgent>
      <Text style={[font.text, styles.alert, alignOf(lang)]}>{children}</Text>
    </LiveRegion>
  );
}

/**
 * `SheetCard` reads this only when it draws, but the styles below read it while the module loads,
 * so it must stay above them.
 */
const cardShadow = '0 12px 24px #080B2B66';

/**
 * The grounds have a radius one point smaller than their frames (21 in 22, 15 in 16), to fit
 * inside a border of one point. `wide` starts from a basis of 0, so buttons in a row share its
 * width evenly whatever their labels. In `hint`, the side insets must follow the spread, which
 * would otherwise set them back to 0.
 */
const styles = StyleSheet.create({
  centred: { textAlign: 'center' },
  card: {
    padding: 16,
    borderRadius: 22,
    borderWidth: 1,
    borderColor: '#FFFFFF26',
    boxShadow: cardShadow,
    gap: 12,
  },
  cardGround: { ...StyleSheet.absoluteFill, borderRadius: 21 },
  button: {
    minHeight: 48,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingVertical: 8,
    borderRadius: 16,
    borderWidth: 1,
  },
  primary: { boxShadow: `0 8px 20px ${INK.coral}4D` },
  tall: { minHeight: 56 },
  buttonGround: { ...StyleSheet.absoluteFill, borderRadius: 15 },
  topLine: { position: 'absolute', top: 0, left: 14, right: 14, height: 1 },
  buttonIcon: { width: 26, height: 26 },
  buttonLabel: { flexShrink: 1, fontSize: 15, lineHeight: 23, textAlign: 'center' },
  tallLabel: { fontSize: 18, lineHeight: 27 },
  chip: {
    minWidth: 48,
    minHeight: 48,
    maxWidth: '100%',
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: 14,
    paddingVertical: 4,
    borderRadius: 24,
    borderWidth: 1.5,
    backgroundColor: '#1D2355',
  },
  wide: { flexGrow: 1, flexShrink: 1, flexBasis: 0 },
  chipLabel: { fontSize: 15, lineHeight: 22, textAlign: 'center' },
  face: { borderWidth: 2, backgroundColor: INK.navy },
  pill: {
    alignSelf: 'center',
    maxWidth: '100%',
    paddingHorizontal: 12,
    paddingVertical: 3,
    borderRadius: 999,
    borderWidth: 1,
  },
  pillText: { fontSize: 12, lineHeight: 20, textAlign: 'center' },
  slot: { flex: 1, minWidth: 0 },
  hint: {
    ...StyleSheet.absoluteFill,
    left: 13,
    right: 13,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  dots: { justifyContent: 'center', gap: 6 },
  dot: { width: 8, height: 8, borderRadius: 4, backgroundColor: '#FFFFFF33' },
  lit: { backgroundColor: INK.coral },
  now: { width: 22, boxShadow: `0 0 10px ${INK.coral}` },
  alert: { fontSize: 13, lineHeight: 22, color: '#FFB3AF' },
});
