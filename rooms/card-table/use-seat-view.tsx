import { type ReactNode, useState } from 'react';

import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import type { TableMenuPage } from '@/table/menu/TableMenu';

import { CoveredHand } from './CoveredHand';
import { useConcealed } from './use-concealed';
import { useReceivedAt } from './use-received-at';

/** The menu of a card table: the page that it shows, and how to turn to another. */
export type TableMenuView = { page: TableMenuPage; open: (page: TableMenuPage) => void };

type SeatView = TableMenuView & {
  /**
   * Shown in place of the table, even of a finished one, until the player taps to see it again;
   * false when nothing is hidden.
   */
  cover: ReactNode;
  /** When this phone received the turn clock, in its own time. */
  receivedAt: number;
};

/**
 * Keeps what every card table needs on screen: the open page of its menu, whether the cards are
 * hidden, and when the turn clock came in.
 */
export function useSeatView(
  { code, selfId, turnClock }: RoomView,
  lang: Locale,
  words: { hidden: string; show: string },
  onShow?: () => void,
): SeatView {
  const [covered, setCovered] = useConcealed(`${code}:${selfId}`);
  const [page, open] = useState<TableMenuPage>(null);
  const receivedAt = useReceivedAt(turnClock);
  const show = () => {
    onShow?.();
    setCovered(false);
  };
  const cover = covered && <CoveredHand lang={lang} onShow={show} words={words} />;
  return { cover, receivedAt, page, open };
}
