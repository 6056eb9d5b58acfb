import { type PropsWithChildren, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import { rowOf } from '@/games/kit/ink';
import { SheetButton, SheetText, SheetTitle } from '@/games/kit/notebook';
import { SideBySide } from '@/packages/ui/SideBySide';
import { moveKeyboardInto } from '@/platform/kept-focus';
import { currentStep } from '@/scorebook/engine/entry/entry';
import type { EntryStep } from '@/scorebook/engine/entry/form';
import { scoreCopy } from '@/words/score/score-copy';

import type { RoundEntryProps } from './entry-props';
import { PreviewCard } from './PreviewCard';
import { roundTitle } from './round-title';
import { shownStep } from './shown-step';
import { StepBody } from './StepBody';
import { OtherWays } from './trix/OtherWays';

/**
 * The questions whose answer never completes a round. In a wide window, no space is kept beside them
 * for the preview.
 */
const OPENING: EntryStep[] = ['contract', 'bidder', 'bid', 'trump', 'bids', 'wentOut'];

/** Asks what happened in a round, one question at a time. */
export function RoundEntry(props: RoundEntryProps) {
  const { lang, sheet, entry, onBack, preview, refusal, editing } = props;
  const { title, line } = roundTitle(sheet, editing, lang);
  const card = (preview ?? refusal) !== null && <PreviewCard {...props} />;
  const step = shownStep(sheet, entry);
  // Whether only the button that records the round is left to press.
  const isAnswered = preview !== null && step === 'review';
  // Otherwise the keyboard would go on at "Back", or at another way to enter the round.
  useEffect(() => moveKeyboardInto(isAnswered ? 'record-round' : 'round-question'), [isAnswered]);

  return (
    <View style={styles.screen} testID="round-entry">
      <View style={[styles.header, rowOf(lang)]}>
        <SheetButton
          compact
          kind="quiet"
          label={scoreCopy[lang].back}
          lang={lang}
          onPress={onBack}
          testID="entry-back"
        />
        <View style={styles.titles}>
          <SheetTitle lang={lang} size={22}>
            {title}
          </SheetTitle>
          {line !== '' && <SheetText lang={lang}>{line}</SheetText>}
        </View>
      </View>
      <SideBySide gap={GAP} lang={lang}>
        <View id="round-question">
          <StepBody {...props} step={currentStep(sheet, entry)} />
        </View>
        {(card || !OPENING.includes(step)) && (
          <>
            <KeptSpace key={step}>{card}</KeptSpace>
            <OtherWays {...props} />
          </>
        )}
      </SideBySide>
    </View>
  );
}

/**
 * Keeps the height that its children have had, so that the page does not move when they disappear.
 */
function KeptSpace({ children }: PropsWithChildren) {
  const [minHeight, setMinHeight] = useState(0);
  return (
    <View
      id="record-round"
      onLayout={({ nativeEvent: { layout } }) =>
        setMinHeight((height) => Math.max(height, layout.height))
      }
      style={{ minHeight }}
    >
      {children}
    </View>
  );
}

const GAP = 10;

const styles = StyleSheet.create({
  screen: { gap: GAP },
  header: { alignItems: 'center', gap: 12 },
  titles: { flex: 1 },
});
