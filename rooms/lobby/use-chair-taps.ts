import { useState } from 'react';

import type { RoomView } from '@/contracts/table/view';
import { useTapGuard } from '@/packages/ui/use-tap-guard';
import { isHost } from '@/rooms/room-view/is-host';

import { type ChairPick, lobbyTap } from './chair-swap';
import { type LobbyAnchor, lobbyAnchor, type LobbyChair, lobbyChairs } from './chairs';
import type { OnSeat } from './lobby-actions';

export type ChairTaps = ReturnType<typeof useChairTaps>;

/**
 * Returns the chairs of a card table, and what the player has opened by tapping them: the menu of a
 * free chair, or a chair that is picked to be swapped with another.
 */
export function useChairTaps(
  room: RoomView,
  { busy, canRemove, onSeat }: { busy: boolean; canRemove: boolean; onSeat: OnSeat },
) {
  const [pick, setPick] = useState<ChairPick | null>(null);
  const [openSeat, setOpenSeat] = useState<number | null>(null);
  /** The id of the player whom the host may be about to remove from the table. */
  const [removing, setRemoving] = useState<string | null>(null);
  useTapGuard('harm', removing);
  const [keptAnchor, setAnchor] = useState<LobbyAnchor | null>(null);

  // Keeps the table from turning when the player changes chairs.
  const anchor = lobbyAnchor(keptAnchor, room);
  if (anchor !== keptAnchor) setAnchor(anchor);

  const chairs = lobbyChairs(room, { pick, canRemove, anchor });
  const closeMenu = () => setOpenSeat(null);
  const dropPick = () => setPick(null);

  const tap = ({ seat, tap: kind }: LobbyChair) => {
    if (busy || kind === null) return;
    setRemoving(null);
    if (kind === 'menu') {
      dropPick();
      setOpenSeat(openSeat === seat ? null : seat);
      return;
    }
    closeMenu();
    const seats = chairs.map(({ id }) => id);
    const { revision, selfId: self } = room;
    const next = lobbyTap({ pick, revision, seats, host: isHost(room), self }, seat);
    setPick(next.pick);
    if (next.move) onSeat('seat-move', next.move);
  };

  return {
    chairs,
    picked: chairs.find((chair) => chair.picked),
    openChair: chairs.find(({ seat }) => seat === openSeat),
    removing,
    setRemoving,
    tap,
    closeMenu,
    dropPick,
    letGo: () => {
      dropPick();
      closeMenu();
    },
  };
}
