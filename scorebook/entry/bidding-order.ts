import { nextUp } from '@/scorebook/engine/progress/turn';
import type { ScoreSheet } from '@/scorebook/engine/sheet';

/** The seats in the order in which they bid: from the one after the dealer round to the dealer. */
export function biddingOrder(sheet: ScoreSheet): number[] {
  const turn = nextUp(sheet);
  const dealer = turn.kind === 'deal' ? turn.dealer : 0;
  return [1, 2, 3, 4].map((steps) => (dealer + steps) % 4);
}
