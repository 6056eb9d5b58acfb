import type { ColorEvent as SentEvent } from '@/contracts/table/color-cards';

import { type ColorOutcome } from './round';

/** A move as all players are told of it, with the outcome of the round if the move has ended it. */
export type ColorEvent = SentEvent & { outcome: ColorOutcome | null };
