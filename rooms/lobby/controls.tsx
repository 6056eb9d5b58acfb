/*
 * Building blocks for the lobby's settings: headed sections, radio chips in a group, switch rows,
 * notes and tinted buttons. None of them keeps state: the caller passes `on`, `disabled` and
 * finished text, hears of a tap through `onPress`, and shows the result by rendering again with
 * new props. Style arrays run from the base style to the states, and a later entry overrides an
 * earlier one, so their order decides which state wins.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { fonts } from '@/packages/ui/palette';
import { Press } from '@/packages/ui/Press';
import { lineStyle, textStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { NIGHT, TABLE } from '@/table/look';

type SectionProps = { rtl: boolean; title: string; children: ReactNode };

export function Section({ rtl, title, children }: SectionProps) {
  return (
    <View style={styles.section}>
      <Text role="heading" style={[styles.title, textStyle(rtl)]}>
        {title}
      </Text>
      {children}
    </View>
  );
}

/** A group of chips of which at most one is chosen. */
export function Chips({
  rtl,
  label,
  children,
}: {
  rtl: boolean;
  /**
   * Not drawn: it only names the group for screen readers, so a visible heading has to come from
   * elsewhere, for instance from a `Section` around the chips.
   */
  label: string;
  children: ReactNode;
}) {
  return (
    <View aria-label={label} role="radiogroup" style={[styles.chips, lineStyle(rtl)]}>
      {children}
    </View>
  );
}

export function Note({ rtl, children }: { rtl: boolean; children: string }) {
  return <Text style={[styles.note, textStyle(rtl)]}>{children}</Text>;
}

type ChipProps = {
  label: string;
  onPress: () => void;
  /**
   * Independent of `disabled`: a chip can be chosen and locked at once, which is how a player who
   * may not change a setting can still read it.
   */
  on: boolean;
  disabled: boolean;
  testID: string;
  rtl: boolean;
  gold?: boolean;
};

/**
 * The `on` style comes after the pressed one, so a chosen chip keeps its solid fill while it is
 * held down; only an unchosen chip shows the light tint.
 */
export function Chip({ label, onPress, on, disabled, testID, rtl, gold = false }: ChipProps) {
  // Two hex digits are added to this colour as its opacity, so it has to be a six-digit hex
  // string. The border's 66 is 102 of 255, or 40%; the pressed fill's 2B is 43 of 255, about 17%.
  const tone = gold ? TABLE.gold : TABLE.mint;
  return (
    <Press
      aria-checked={on}
      disabled={disabled}
      onPress={onPress}
      role="radio"
      style={({ pressed }) => [
        styles.chip,
        { borderColor: `${tone}66` },
        pressed && { backgroundColor: `${tone}2B` },
        on && { borderColor: tone, backgroundColor: tone },
        // Only the other chips fade, so that the chosen one stays easy to read.
        disabled && !on && styles.faded,
      ]}
      testID={testID}
    >
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={1}
        style={[styles.chipText, textStyle(rtl), on && styles.dark]}
      >
        {label}
      </Text>
    </Press>
  );
}

type RuleToggleProps = {
  label: string;
  hint: string;
  on: boolean;
  /**
   * `onWord` and `offWord` are the visible words in the pill. They are not part of the row's
   * spoken label; `aria-checked` carries the state there.
   */
  onWord: string;
  offWord: string;
  disabled: boolean;
  onPress: () => void;
  testID: string;
  rtl: boolean;
};

/**
 * The whole row is one switch, so its spoken label joins both texts: label "A" and hint "B" give
 * "A · B". A row that is on keeps full opacity even when disabled.
 */
export function RuleToggle(props: RuleToggleProps) {
  const { label, hint, on, onWord, offWord, disabled, onPress, testID, rtl } = props;
  return (
    <Press
      aria-checked={on}
      aria-label={`${label} · ${hint}`}
      disabled={disabled}
      onPress={onPress}
      role="switch"
      style={[
        styles.rule,
        lineStyle(rtl),
        on && { borderColor: TABLE.mint },
        disabled && !on && { opacity: 0.6 },
      ]}
      testID={testID}
    >
      <View style={styles.grow}>
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.ruleLabel, textStyle(rtl)]}>
          {label}
        </Text>
        <Text maxFontSizeMultiplier={FIXED_TEXT_SCALE} style={[styles.ruleHint, textStyle(rtl)]}>
          {hint}
        </Text>
      </View>
      <View style={[styles.switch, on && { backgroundColor: TABLE.mint }]}>
        <Text
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[styles.switchText, on && styles.dark]}
        >
          {on ? onWord : offWord}
        </Text>
      </View>
    </Press>
  );
}

type ChoiceButtonProps = {
  label: string;
  onPress: () => void;
  disabled: boolean;
  /**
   * Each value is used as a key of `TABLE`, so a new tone needs a colour of that name there.
   */
  tone: 'mint' | 'gold' | 'coral' | 'cream';
  /**
   * Drawn as passed. The button does not recolour it, so a caller that sets `solid` has to pass a
   * glyph that suits a bright fill.
   */
  glyph?: ReactNode;
  testID: string;
  rtl: boolean;
  solid?: boolean;
};

/**
 * A solid button is already filled with its tone, so a press dims it to 0.8, while an outlined one
 * gets a tint. The disabled opacity comes last and replaces the pressed one.
 */
export function ChoiceButton(props: ChoiceButtonProps) {
  const { label, onPress, disabled, tone, glyph, testID, rtl, solid = false } = props;
  // Has to be a six-digit hex string as well, because opacity digits are added to it: 88 is 136 of
  // 255, about 53%, and 33 is 51 of 255, or 20%.
  const color = TABLE[tone];
  return (
    <Press
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [
        styles.choice,
        lineStyle(rtl),
        { borderColor: `${color}88`, backgroundColor: solid ? color : NIGHT },
        pressed && (solid ? { opacity: 0.8 } : { backgroundColor: `${color}33` }),
        disabled && { opacity: 0.5 },
      ]}
      testID={testID}
    >
      {glyph}
      <Text
        maxFontSizeMultiplier={FIXED_TEXT_SCALE}
        numberOfLines={2}
        style={[styles.choiceText, solid && styles.dark]}
      >
        {label}
      </Text>
    </Press>
  );
}

/**
 * The text colours here suit the dark `NIGHT` background. `dark` replaces them on a bright fill,
 * so it has to stand after the base text style wherever it is used.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  dark: { color: TABLE.navy },
  section: { gap: 8 },
  title: { fontFamily: fonts.bold, fontSize: 15, lineHeight: 24, color: TABLE.cream },
  note: { fontFamily: fonts.text, fontSize: 12, lineHeight: 20, color: TABLE.muted },
  chips: { flexWrap: 'wrap', gap: 8 },
  chip: {
    minHeight: 44,
    maxWidth: '100%',
    justifyContent: 'center',
    paddingHorizontal: 14,
    borderWidth: 1,
    borderRadius: 14,
    backgroundColor: NIGHT,
  },
  chipText: { fontFamily: fonts.label, fontSize: 13, lineHeight: 22, color: TABLE.cream },
  faded: { opacity: 0.55 },
  rule: {
    minHeight: 52,
    alignItems: 'center',
    gap: 10,
    paddingHorizontal: 12,
    paddingVertical: 6,
    borderWidth: 1,
    borderColor: '#FFFFFF22',
    borderRadius: 14,
    backgroundColor: NIGHT,
  },
  ruleLabel: { fontFamily: fonts.label, fontSize: 13, lineHeight: 21, color: TABLE.cream },
  ruleHint: { fontFamily: fonts.text, fontSize: 11, lineHeight: 18, color: TABLE.muted },
  switch: {
    minWidth: 64,
    alignItems: 'center',
    paddingHorizontal: 10,
    paddingVertical: 3,
    borderRadius: 14,
    backgroundColor: '#FFFFFF14',
  },
  switchText: { fontFamily: fonts.bold, fontSize: 12, lineHeight: 20, color: TABLE.muted },
  choice: {
    flexGrow: 1,
    flexShrink: 1,
    minHeight: 44,
    alignItems: 'center',
    justifyContent: 'center',
    gap: 7,
    paddingHorizontal: 10,
    paddingVertical: 4,
    borderWidth: 1,
    borderRadius: 14,
  },
  choiceText: {
    flexShrink: 1,
    fontFamily: fonts.label,
    fontSize: 13,
    lineHeight: 20,
    color: TABLE.cream,
    textAlign: 'center',
  },
});
