/*
 * Takes the players through a round of forty-one in two phases, and `entry.phase` decides which
 * one is shown. Bids and tricks live in the entry and change through `onAction`; the one thing
 * kept here is which seat was tapped for its bid. As soon as `entryBids` gives a result, a card
 * under the bids offers to start play or to redeal, and hands the bids to `onBids` or `onRedeal`.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { fortyone } from '@/cards/trick';
import { INK, rowOf, teamInk } from '@/games/kit/ink';
import { SheetCard, SheetChip, SheetText } from '@/games/kit/notebook';
import { shownName } from '@/packages/ui/names';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { entryBids } from '@/scorebook/engine/entry/fortyone';
import type { FortyOneEntry } from '@/scorebook/engine/entry/state';
import type { RulesOf } from '@/scorebook/engine/house-rules';
import { plainName } from '@/scorebook/engine/lines/roster';
import { teamOf } from '@/scorebook/engine/sheet';
import { fill } from '@/words/score/fill';
import { scoreCopy } from '@/words/score/score-copy';

import { biddingOrder } from './bidding-order';
import { CountsEditor } from './controls/CountsEditor';
import { Grid } from './controls/Grid';
import { Question } from './controls/Question';
import type { StepProps } from './entry-props';
import { RecordingButton } from './RecordingButton';

const { bidValue, FORTYONE_TRICKS } = fortyone;

/** The two parts of entering a round of forty-one: the bids before play, the tricks after it. */
export function FortyOneStep({ entry, ...props }: StepProps) {
  const { lang, sheet, onAction } = props;
  const { rules } = sheet;
  // Narrows both the entry and the rules to forty-one, so that the code below can read their
  // fields without further checks.
  if (entry.kind !== 'fortyone' || rules.game !== 'fortyone') return null;
  // The bids have a component of their own because it uses hooks, which must not come after an
  // early return. Its tapped seat is also forgotten when the phase ends.
  if (entry.phase === 'bids') return <BidsStep {...props} entry={entry} rules={rules} />;

  return (
    <View style={styles.step}>
      <Question lang={lang}>{scoreCopy[lang].takenTitle}</Question>
      <CountsEditor
        auto={entry.auto}
        bids={entry.bids}
        lang={lang}
        onCount={(seat, value) => onAction({ type: 'count', seat, value })}
        onRest={(seat) => onAction({ type: 'rest', seat })}
        sheet={sheet}
        total={FORTYONE_TRICKS}
        values={entry.taken}
      />
    </View>
  );
}

type BidsProps = Omit<StepProps, 'entry' | 'step'> & {
  entry: FortyOneEntry;
  rules: RulesOf<'fortyone'>;
};

function BidsStep({ lang, sheet, entry, rules, ...props }: BidsProps) {
  const copy = scoreCopy[lang];
  const { bids } = entry;
  // Holds seat numbers in the order of asking, so `bids` is read by seat and not by place in this
  // list.
  const order = biddingOrder(sheet);
  /**
   * The seat that the players have tapped to enter or correct its bid. With null, the next missing
   * bid is asked for.
   */
  const [picked, setPicked] = useState<number | null>(null);
  // A tapped seat goes first, even if it has a bid already. With the order 1, 2, 3, 0 and the bids
  // null, 1, null, 3, seat 2 is asked next. `??` matters here, since seat 0 is a real answer that
  // `||` would pass over. Null means that no bid is missing and hides the grid.
  const current = picked ?? order.find((seat) => bids[seat] === null) ?? null;
  // The key changes with the seat asked for, because the same grid of numbers then stands for
  // another player's bid.
  useTapGuard('same-answer', `bid of ${current}`);

  return (
    <View style={styles.step}>
      <SheetText lang={lang} size={15} tone="gold">
        {copy.bidsTitle}
      </SheetText>
      <View style={[styles.chips, rowOf(lang)]}>
        {order.map((seat) => {
          const name = plainName(sheet, seat);
          return (
            <SheetChip
              key={seat}
              a11y={`${name} · ${bids[seat] ?? copy.notEntered}`}
              label={`${shownName(name, lang)} · ${bids[seat] ?? copy.unset}`}
              lang={lang}
              on={seat === current}
              onPress={() => setPicked(seat)}
              testID={`bid-of-${seat}`}
              tone={teamInk(teamOf(sheet, seat))}
            />
          );
        })}
      </View>
      {current !== null && (
        <>
          <Question lang={lang}>{fill(copy.bidOf, { name: plainName(sheet, current) })}</Question>
          <Grid
            columns={5}
            items={bidsFrom(rules.minimumBid).map((bid) => {
              // The rules can count a bid for more than its number. The grid then shows the value
              // below it, such as "= 14" under 7, and leaves it out when both are the same.
              const value = bidValue(bid, rules);
              return {
                key: String(bid),
                label: String(bid),
                sub: value === bid ? undefined : `= ${value}`,
                on: bid === bids[current],
                onPress: () => {
                  // Without this, a corrected seat would stay picked and the questions would not
                  // go on to the next missing bid.
                  setPicked(null);
                  props.onAction({ type: 'count', seat: current, value: bid });
                },
              };
            })}
          />
        </>
      )}
      <SettledBids {...props} entry={entry} lang={lang} rules={rules} sheet={sheet} />
    </View>
  );
}

/**
 * Both ends are included, hence the `+ 1`: with 13 tricks and a lowest bid of 2, it gives the
 * twelve numbers from 2 to 13.
 */
const bidsFrom = (lowest: number): number[] =>
  Array.from({ length: FORTYONE_TRICKS + 1 - lowest }, (_, step) => lowest + step);

/**
 * Says whether the four bids are worth playing, with a button to start play or to record a redeal.
 */
function SettledBids({ lang, sheet, entry, rules, onBids, onRedeal, busy }: BidsProps) {
  const copy = scoreCopy[lang];
  const settled = entryBids(sheet, entry);
  if (!settled) return null;
  const { bids, value, low } = settled;
  const min = rules.minimumTotalValue;
  // The button's key is made of the bids, so a corrected bid mounts a new button and its waiting
  // time starts again. With a fixed key, a button that is already live could take a second tap
  // meant for the grid.
  return (
    <SheetCard edge={low ? INK.coral : INK.mint} glow testID="bids-settled">
      <SheetText lang={lang} size={16} tone={low ? 'coral' : 'mint'}>
        {low ? fill(copy.bidsLow, { min }) : `${fill(copy.bidsTotal, { v: value, min })} ✓`}
      </SheetText>
      <RecordingButton
        key={bids.join()}
        disabled={busy}
        label={low ? copy.redeal : copy.startPlay}
        lang={lang}
        onPress={() => (low ? onRedeal('bidsTooLow', bids) : onBids(bids))}
        testID={low ? 'bids-redeal' : 'bids-play'}
      />
    </SheetCard>
  );
}

const styles = StyleSheet.create({
  step: { gap: 8 },
  chips: { flexWrap: 'wrap', gap: 8 },
});
