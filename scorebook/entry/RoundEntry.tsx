import { type PropsWithChildren, useState } from 'react';
import { StyleSheet, View } from 'react-native';

import type { Locale } from '@/contracts/locales';
import { rowOf } from '@/games/kit/ink';
import { SheetButton, SheetText, SheetTitle } from '@/games/kit/notebook';
import { currentStep } from '@/scorebook/engine/entry/entry';
import type { EntryAction } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { RedealReason } from '@/scorebook/engine/round';
import type { RoundPoints } from '@/scorebook/engine/scoring/round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';
import { scoreCopy } from '@/words/score/score-copy';

import { PreviewCard } from './PreviewCard';
import { roundTitle } from './round-title';
import { StepBody } from './StepBody';
import { takesManyTaps } from './takes-many-taps';

export type RoundEntryProps = {
  lang: Locale;
  sheet: ScoreSheet;
  entry: RoundEntryState;
  onAction: (action: EntryAction) => void;
  onRecord: () => void;
  /** Forty-one tells the four bids that were too low. */
  onRedeal: (reason: RedealReason, bids?: number[]) => void;
  /** Forty-one: the bids are settled, and the hand can be played. */
  onBids: (bids: number[]) => void;
  onBack: () => void;
  /** What the round would score; null while it cannot be recorded. */
  preview: RoundPoints | null;
  refusal: string | null;
  busy: boolean;
  /** The number of the round that is corrected, or null for a new one. */
  editing: number | null;
};

/** Asks what happened in a round, one question at a time. */
export function RoundEntry(props: RoundEntryProps) {
  const { lang, sheet, entry, onBack, preview, refusal, editing } = props;
  const { title, line } = roundTitle(sheet, editing, lang);
  const card = (preview ?? refusal) !== null && <PreviewCard {...props} />;
  const isBelow = takesManyTaps(entry);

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
      {!isBelow && card}
      <StepBody {...props} step={currentStep(sheet, entry)} />
      {isBelow && <KeptRoom>{card}</KeptRoom>}
    </View>
  );
}

/** Keeps the room that its content once took, so that the page does not move when that goes. */
function KeptRoom({ children }: PropsWithChildren) {
  const [minHeight, setMinHeight] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent: { layout } }) =>
        setMinHeight((height) => Math.max(height, layout.height))
      }
      style={{ minHeight }}
    >
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  screen: { gap: 16 },
  header: { alignItems: 'center', gap: 12 },
  titles: { flex: 1 },
});
