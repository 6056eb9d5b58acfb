import type { ReactNode } from 'react';

import type { LabelledAction, TableChrome } from '@/table/menu/chrome';

/**
 * What a card table or its lobby gets from the screen around it: its height, and what its menu and
 * notices offer.
 */
export type RoomChrome = TableChrome & {
  height: number;
  /** What the player should know about their seat, though they can simply play on. */
  remark?: { text: string; close: LabelledAction };
  /** Prompts for this player, such as the question to the host whether a newcomer may join. */
  prompts?: ReactNode;
  retry?: LabelledAction;
};
