import type { Locale } from '@/contracts/locales';
import type { EntryStep, EntryAction } from '@/scorebook/engine/entry/form';
import type { RoundEntryState } from '@/scorebook/engine/entry/state';
import type { RedealReason } from '@/scorebook/engine/round';
import type { RoundPoints } from '@/scorebook/engine/scoring/score-round';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

export type RoundEntryProps = {
  lang: Locale;
  sheet: ScoreSheet;
  entry: RoundEntryState;
  onAction: (action: EntryAction) => void;
  onRecord: () => void;
  /** In forty-one, `bids` are the four bids that were too low. */
  onRedeal: (reason: RedealReason, bids?: number[]) => void;
  /** In forty-one, called when the four bids are settled and the hand can be played. */
  onBids: (bids: number[]) => void;
  onBack: () => void;
  /** What the round would score; null while it cannot be recorded. */
  preview: RoundPoints | null;
  refusal: string | null;
  busy: boolean;
  /** The number of the round that is corrected, or null for a new one. */
  editing: number | null;
};

/** The props of the components that ask about a round, one for each kind of game. */
export type StepProps = Pick<
  RoundEntryProps,
  'lang' | 'sheet' | 'entry' | 'onAction' | 'onRedeal' | 'onBids' | 'busy' | 'editing'
> & { step: EntryStep };
