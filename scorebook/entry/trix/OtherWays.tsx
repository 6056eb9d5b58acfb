/*
 * Offers the buttons that change how a trix contract is entered, chosen by the question whose keys
 * are on the screen. Each button only sends an action; the entry that comes back decides which
 * buttons are shown next.
 */
import { StyleSheet, View } from 'react-native';

import { rowOf } from '@/games/kit/ink';
import { SheetButton } from '@/games/kit/notebook';
import type { RoundEntryProps } from '@/scorebook/entry/entry-props';
import { shownStep } from '@/scorebook/entry/shown-step';
import { scoreCopy } from '@/words/score/score-copy';

type OtherWaysProps = Pick<RoundEntryProps, 'lang' | 'sheet' | 'entry' | 'onAction'>;

/** The buttons that enter a trix contract in another way, or take back a place in the ladder. */
export function OtherWays({ lang, sheet, entry, onAction }: OtherWaysProps) {
  // The shown step can lag behind the current one: when the last count completes the round, it
  // remains the step before the review, so these buttons do not change under a finger that is
  // still tapping.
  const step = shownStep(sheet, entry);
  if (entry.kind !== 'trix' || step === 'contract' || step === 'kingHolder') return null;
  const copy = scoreCopy[lang];
  const { rules } = sheet;
  // This step also begins with "queen", so the prefix test below has to leave it out. Otherwise it
  // would offer to leave the questions about each queen, which are not being asked.
  const asksCounts = step === 'queensCounts';
  // Spread before the other props, so that a button can still replace the kind.
  const button = { compact: true, kind: 'quiet', lang, wide: true } as const;
  return (
    <View style={[styles.ways, rowOf(lang)]}>
      {entry.order.length > 0 && (
        <SheetButton
          {...button}
          label={copy.unplace}
          onPress={() => onAction({ type: 'unplace' })}
          testID="entry-unplace"
        />
      )}
      {asksCounts && rules.game === 'trix' && rules.doubling && (
        <SheetButton
          {...button}
          kind="secondary"
          label={copy.perQueenOn}
          onPress={() => onAction({ type: 'perQueen', on: true })}
          testID="entry-per-queen-on"
        />
      )}
      {step.startsWith('queen') && !asksCounts ? (
        <SheetButton
          {...button}
          label={copy.perQueenOff}
          onPress={() => onAction({ type: 'perQueen', on: false })}
          testID="entry-per-queen-off"
        />
      ) : (
        <SheetButton
          {...button}
          label={entry.typed ? copy.typedOff : copy.typedOn}
          onPress={() => onAction({ type: 'typed', on: !entry.typed })}
          testID="entry-typed"
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ ways: { gap: 8 } });
