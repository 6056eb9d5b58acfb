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
  /** Takes the table's place, even that of a finished one, until the player looks again. */
  cover: ReactNode;
  /** When this phone heard of the turn's clock. */
  receivedAt: number;
};

/** What a card table keeps while the player sits there. */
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
