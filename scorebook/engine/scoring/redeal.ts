import { must } from '@/scorebook/engine/refusal';
import type { ScoringContext } from '@/scorebook/engine/sheet';

import { areLow, mustBeBids } from './fortyone';

/** Refuses a redeal whose reason or bids are not possible in this game. */
export function mustBeRedeal({ rules }: ScoringContext, reason: unknown, bids: unknown): void {
  if (rules.game === 'fortyone') {
    must(reason === 'bidsTooLow');
    mustBeBids(rules, bids);
    must(areLow(rules, bids));
    return;
  }
  must(bids === undefined);
  must(
    (rules.game === 'trix' && reason === 'trixTwos') ||
      (rules.game === 'tarneeb' && reason === 'allPass'),
  );
}
