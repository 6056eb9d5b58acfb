import type { Locale } from '@/contracts/locales';

import type { DominoDraft } from './draft';

export type DominoSetupProps = {
  lang: Locale;
  draft: DominoDraft;
  /** The avatar of each player in `draft.names`. */
  faces: readonly number[];
  busy: boolean;
  onChange: (draft: DominoDraft) => void;
  onStart: () => void;
};
