/*
 * Lets the players enter four counts that must add up to a total, with a stepper for each seat and
 * chips that give one player all that is left. The counts live with the caller: `values` comes in,
 * and changes go out through `onCount` or `onRest`. Steppers pass through `setCount`, which picks
 * between the two, while the chips call `onRest` directly. The only local state is a counter that
 * feeds the tap guard.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { font, INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetChip, SheetFace, SheetText } from '@/games/kit/notebook';
import { FIXED_TEXT_SCALE } from '@/packages/ui/layout';
import { signedNumber } from '@/packages/ui/numbers';
import { Press } from '@/packages/ui/Press';
import { nameFit, nameStyle } from '@/packages/ui/text';
import { Text } from '@/packages/ui/text-views';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { type Answers, sum } from '@/scorebook/engine/entry/form';
import { type ScoreSheet, teamOf } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

type CountsEditorProps = {
  lang: Locale;
  sheet: ScoreSheet;
  /**
   * Indexed by seat. Null means that no count was entered, which is not the same as zero.
   */
  values: Answers;
  /** What the four counts must add up to. */
  total: number;
  /** The seat whose count was worked out from the other counts; null for none. */
  auto: number | null;
  onCount: (seat: number, value: number) => void;
  onRest: (seat: number) => void;
  /**
   * When given, each row also shows what its player bid.
   */
  bids?: Answers;
};

/** Counts what each of four players took. */
export function CountsEditor(props: CountsEditorProps) {
  const { lang, sheet, values, total, auto, onCount, onRest } = props;
  const copy = scoreCopy[lang];
  // Goes below zero when the counts exceed the total, since each stepper is limited only by the
  // whole total. With a total of 13, the counts 5, 4, 3 and 2 leave -1, shown in coral.
  const left = total - sum(values);
  /**
   * When this count completes the total, the players without a count took nothing: `onRest` sets
   * theirs to zero.
   */
  const setCount = (seat: number, value: number) => {
    // The seat's own old count is left out, because `values` does not hold the new one yet. With a
    // total of 13 and counts 7, 5, null, null, raising the second to 6 gives 7 + 6 = 13 with two
    // counts open, so `onRest` is called.
    const others = values.filter((_, other) => other !== seat);
    const isAll = sum(others) + value === total;
    // With a single open count, or none, the value goes through `onCount` even when it completes
    // the total.
    const isOpen = others.filter((count) => count === null).length > 1;
    if (isAll && isOpen) onRest(seat);
    else onCount(seat, value);
  };
  // The buttons that give a player the rest disappear when one of them is pressed, and others move
  // under the finger. The counts themselves must not start the guard, or quick taps on "+" would be
  // lost.
  const [restsGiven, setRestsGiven] = useState(0);
  useTapGuard('unread', restsGiven);
  const players = sheet.players.slice(0, 4);

  // `onCount` must follow the spread, so that the rows get `setCount` and not the caller's own
  // function. The chips show only while something is left, for seats without a count and for the
  // seat that was worked out, whose count may still be replaced.
  return (
    <View style={styles.list}>
      <SheetText
        lang={lang}
        size={16}
        testID="counts-left"
        tone={left === 0 ? 'mint' : left < 0 ? 'coral' : 'gold'}
      >
        {fill(copy.left, { n: signedNumber(left) })}
      </SheetText>
      {players.map(({ id }, seat) => (
        <CountRow key={id} {...props} onCount={setCount} seat={seat} />
      ))}
      {left > 0 && (
        <View style={[styles.chips, rowOf(lang)]}>
          {players.map(
            ({ id, name }, seat) =>
              (values[seat] === null || seat === auto) && (
                <SheetChip
                  key={id}
                  label={fill(copy.rest, { name })}
                  lang={lang}
                  onPress={() => {
                    // A counter and not a flag, so that each press hands the guard a new value.
                    setRestsGiven(restsGiven + 1);
                    onRest(seat);
                  }}
                  testID={`count-rest-${seat}`}
                />
              ),
          )}
        </View>
      )}
    </View>
  );
}

function CountRow({
  lang,
  sheet,
  values,
  total,
  auto,
  onCount,
  bids,
  seat,
}: CountsEditorProps & { seat: number }) {
  const copy = scoreCopy[lang];
  const { name, face } = sheet.players[seat];
  const value = values[seat];
  // Without teams this stays undefined, and the row keeps its neutral border and a transparent
  // ring. The `88` appended below is the alpha of a hex colour.
  const ink = sheet.teams ? teamInk(teamOf(sheet, seat)) : undefined;
  const notes = [
    ...(bids ? [fill(copy.bidWas, { b: bids[seat] ?? copy.unset })] : []),
    ...(seat === auto ? [copy.auto] : []),
  ];
  // Null is tested first, so a seat without a count is faint even if it is the `auto` seat.
  const tone = value === null ? INK.faint : seat === auto ? INK.mint : INK.cream;

  // From an empty count, minus gives 0, since (1 - 1) is 0, and plus gives 1. So one tap on minus
  // records that a player took nothing. Minus stops at 0 and plus at the total, where its button
  // is also disabled.
  return (
    <View style={[styles.row, rowOf(lang), ink !== undefined && { borderColor: `${ink}88` }]}>
      <SheetFace face={face} label={name} ring={ink ?? 'transparent'} size={40} />
      <View style={styles.player}>
        <Text {...nameFit} style={[font.strong, nameStyle(lang), styles.name]}>
          {name}
        </Text>
        {notes.length > 0 && (
          <SheetText lang={lang} size={12} tone="faint">
            {notes.join(' · ')}
          </SheetText>
        )}
      </View>
      <View style={styles.stepper}>
        <Step
          label={`${name} \u2212`}
          onPress={() => onCount(seat, Math.max(0, (value ?? 1) - 1))}
          sign={'\u2212'}
          testID={`count-minus-${seat}`}
        />
        <Text
          aria-label={`${name} ${value ?? copy.notEntered}`}
          maxFontSizeMultiplier={FIXED_TEXT_SCALE}
          style={[font.number, styles.value, { color: tone }]}
          testID={`count-${seat}`}
        >
          {value ?? copy.unset}
        </Text>
        <Step
          disabled={(value ?? 0) >= total}
          label={`${name} +`}
          onPress={() => onCount(seat, Math.min(total, (value ?? 0) + 1))}
          sign="+"
          testID={`count-plus-${seat}`}
        />
      </View>
    </View>
  );
}

type StepProps = {
  sign: string;
  /**
   * Read out in place of the sign, and includes the player's name, since the same two signs are
   * repeated in each row.
   */
  label: string;
  onPress: () => void;
  disabled?: boolean;
  testID: string;
};

function Step({ sign, label, onPress, disabled = false, testID }: StepProps) {
  return (
    <Press
      aria-label={label}
      disabled={disabled}
      onPress={onPress}
      role="button"
      style={({ pressed }) => [styles.step, { opacity: disabled ? 0.35 : pressed ? 0.7 : 1 }]}
      testID={testID}
    >
      <Text style={[font.number, styles.sign]}>{sign}</Text>
    </Press>
  );
}

/**
 * `value` has a fixed width, so the buttons stay in place under the finger when a count goes from
 * one digit to two. The border colour in `row` is the one that `CountRow` overrides for teams.
 */
const styles = StyleSheet.create({
  list: { gap: 6 },
  row: {
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 8,
    paddingVertical: 1,
    borderRadius: 18,
    borderWidth: 1.5,
    borderColor: '#FFFFFF26',
    backgroundColor: INK.panel,
  },
  player: { flex: 1, minWidth: 0 },
  name: { fontSize: 15, lineHeight: 24 },
  stepper: { flexDirection: 'row', alignItems: 'center' },
  step: {
    width: 48,
    height: 48,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 26,
    backgroundColor: '#2C3476',
  },
  sign: { fontSize: 26, lineHeight: 34 },
  value: { width: 38, fontSize: 26, lineHeight: 36, textAlign: 'center' },
  chips: { flexWrap: 'wrap', gap: 8 },
});
