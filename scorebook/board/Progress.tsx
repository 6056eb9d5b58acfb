/*
 * Shows what the table is waiting for, in a form chosen by the kind of turn that nextUp returns.
 * Trix goes to its own component, free games draw nothing, and the remaining kinds get a card with
 * the dealer line and, while bids are pending, the bids with a button to change them.
 */
import { StyleSheet, View } from 'react-native';

import { INK, rowOf } from '@/games/kit/ink';
import { SheetCard, SheetChip, SheetText } from '@/games/kit/notebook';
import { shownName } from '@/packages/ui/names';
import { plainName } from '@/scorebook/engine/lines/roster';
import { nextUp } from '@/scorebook/engine/progress/turn';
import { biddingOrder } from '@/scorebook/entry/bidding-order';
import { dealerLine } from '@/scorebook/entry/round-title';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import type { ProgressProps } from './board-props';
import { TrixProgress } from './TrixProgress';

/**
 * Shows the king and the contracts, or the dealer and the bids. Draws nothing in games that have
 * neither king nor dealer.
 */
export function Progress(props: ProgressProps) {
  const { lang, sheet, busy, onChangeBids } = props;
  const copy = scoreCopy[lang];
  const turn = nextUp(sheet);
  if (turn.kind === 'trix') return <TrixProgress {...props} turn={turn} />;
  if (turn.kind === 'free') return null;

  // pending is filled once the bids are in and the tricks are still to come. Its bids are indexed
  // by seat; biddingOrder decides just the order of reading. Bids of 3, 4, 5, 6 from seat 0 on can
  // thus read "Basel 4 · Carla 5 · Dana 6 · Amal 3".
  const { pending, rules } = sheet;
  return (
    <SheetCard testID="deal-progress">
      <SheetText lang={lang} size={15} testID="dealer-line" tone="cream">
        {dealerLine(sheet, turn, lang)}
      </SheetText>
      {pending && (
        <View style={[styles.bids, rowOf(lang)]}>
          <View style={styles.list}>
            <SheetText lang={lang} size={15} testID="pending-bids" tone="gold">
              {fill(copy.pendingBids, {
                list: biddingOrder(sheet)
                  .map((seat) => `${shownName(plainName(sheet, seat), lang)} ${pending.bids[seat]}`)
                  .join(' · '),
              })}
            </SheetText>
          </View>
          <SheetChip
            disabled={busy}
            label={copy.changeBids}
            lang={lang}
            onPress={onChangeBids}
            testID="change-bids"
            tone={INK.gold}
          />
        </View>
      )}
      {rules.game === 'fortyone' && sheet.teams && (
        <SheetText lang={lang} size={12}>
          {fill(copy.need41, { target: rules.target })}
        </SheetText>
      )}
    </SheetCard>
  );
}

/**
 * The list asks for 150 and then grows or shrinks; where the button does not fit beside that
 * width, it wraps below.
 */
const styles = StyleSheet.create({
  bids: { flexWrap: 'wrap', alignItems: 'center', gap: 8 },
  list: { flexGrow: 1, flexShrink: 1, flexBasis: 150 },
});
