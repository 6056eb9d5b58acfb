import type { Locale } from '@/contracts/locales';

import type { GatheringDraft } from './draft';

export type StepProps = {
  lang: Locale;
  busy: boolean;
  draft: GatheringDraft;
  onEdit: (change: Partial<GatheringDraft>) => void;
};
