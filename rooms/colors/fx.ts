import type { ColorCardsView } from '@/contracts/table/color-cards';

import { type ColorEventMark, type ColorMoment, roundKeyOf } from './events';

/** The moments that show a short effect over the felt. */
const FX_KINDS = ['draw', 'skip', 'reverse', 'one', 'caught', 'stack', 'wild'] as const;
export type FxMoment = Extract<ColorMoment, { kind: (typeof FX_KINDS)[number] }>;

export const hasFx = (moment: ColorMoment): moment is FxMoment =>
  FX_KINDS.some((kind) => kind === moment.kind);

/**
 * Returns the seat that played the top card; null if it lay there when the table was `opened`, or
 * the view has no event of it.
 */
export function topCardFrom(view: ColorCardsView, opened: ColorEventMark): number | null {
  const { top } = view.round;
  const play = view.events.findLast(({ kind, card }) => kind === 'play' && card?.id === top.id);
  if (!play) return null;
  const seen = opened.roundKey === roundKeyOf(view) && play.revision <= opened.revision;
  return seen ? null : play.seat;
}
