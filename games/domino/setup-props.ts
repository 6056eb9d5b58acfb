import type { Locale } from '@/contracts/locales';

import type { DominoDraft } from './draft';

export type DominoSetupProps = {
  lang: Locale;
  draft: DominoDraft;
  /** By seat. */
  faces: readonly number[];
  busy: boolean;
  onChange: (draft: DominoDraft) => void;
  onStart: () => void;
};
