import type { Locale } from '@/contracts/locales';

import type { DraftProblem, GatheringDraft } from './draft';

export type StepProps = {
  lang: Locale;
  busy: boolean;
  draft: GatheringDraft;
  /** Says what is wrong there if it has kept the host from going on. */
  why: (problem: DraftProblem) => string;
  onEdit: (change: Partial<GatheringDraft>) => void;
};
