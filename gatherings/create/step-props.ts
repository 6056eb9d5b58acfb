import type { Locale } from '@/contracts/locales';
import type { FormButton } from '@/packages/ui/return-key';

import type { DraftProblem, GatheringDraft } from './draft';

export type StepProps = {
  lang: Locale;
  busy: boolean;
  draft: GatheringDraft;
  /** Returns the message for a problem that kept the host from going on, else an empty text. */
  why: (problem: DraftProblem) => string;
  onEdit: (change: Partial<GatheringDraft>) => void;
  /** The button that goes on to the next step. */
  next: FormButton;
};
