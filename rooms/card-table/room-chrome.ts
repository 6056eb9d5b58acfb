import type { ReactNode } from 'react';

import type { TableChrome } from '@/table/menu/chrome';

type LabelledAction = { label: string; onPress: () => void };

/** What the screen of an online table gives to a table that fills it. */
export type RoomChrome = TableChrome & {
  height: number;
  /** Questions to the seats, like somebody who wants to join. */
  prompts?: ReactNode;
  retry?: LabelledAction;
};
