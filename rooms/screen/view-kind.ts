/*
 * Decides in a fixed order which view a table gets: a seat under recovery comes first, then a solo
 * table being set up, a running card table, a card lobby, and the page for the rest. fillsScreen
 * judges the room alone, while viewKind adds the session, the form and the opening.
 */
import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';
import { gameIsOver } from '@/rooms/ending/is-over';
import { lateRequest } from '@/rooms/lobby/late';
import { onlySolo, type TableOpening } from '@/rooms/online-table/parts/opening';
import { isNameKnown, type OnlineTableState } from '@/rooms/online-table/parts/table-state';

function fillsScreen({ game, phase, trix, tarneeb, shedding, colorCards }: RoomView): boolean {
  if (game === 'shedding') return phase === 'voting' && shedding !== undefined;
  // Unlike the other card games, this one keeps the screen once it is finished.
  if (game === 'color-cards') {
    return (phase === 'voting' || phase === 'finished') && colorCards !== undefined;
  }
  const cards = game === 'trix' ? trix : game === 'tarneeb' ? tarneeb : undefined;
  return (
    cards !== undefined && cards.phase !== 'finished' && phase !== 'lobby' && !gameIsOver(phase)
  );
}

/** "loading" is a table against the computer that is still being set up. */
export type ViewKind = 'loading' | 'lobby' | 'table' | 'page';

/** Returns which view the screen shows; all but "page" fill the screen. */
export function viewKind(state: OnlineTableState, opening: TableOpening): ViewKind {
  const { room, session, form, legacySeat, soloStarted } = state;
  if (session?.recovery) return 'page';
  const table = room !== null && fillsScreen(room);

  if (onlySolo(opening) && !legacySeat && !table && isCardGame(form.game) && form.name.trim()) {
    // Without a room, an existing session is no sign of setup: unless soloStarted is set, the
    // player gets the page.
    const settingUp = room
      ? ['lobby', 'voting'].includes(room.phase) && isCardGame(room.game) && session?.solo
      : soloStarted || (isNameKnown(state, opening) && !session);
    if (settingUp) return 'loading';
  }
  if (table) return 'table';
  const lobby = room?.phase === 'lobby' && isCardGame(room.game) && !lateRequest(room);
  return lobby ? 'lobby' : 'page';
}
