import type { Locale } from '@/contracts/locales';

import type { DraftProblem, GatheringDraft } from './draft';

export type StepProps = {
  lang: Locale;
  busy: boolean;
  draft: GatheringDraft;
  /** What kept the host from going on. */
  problems: readonly DraftProblem[];
  onEdit: (change: Partial<GatheringDraft>) => void;
};
