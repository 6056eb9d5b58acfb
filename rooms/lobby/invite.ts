import type { Guest } from '@/contracts/guest';
import { type AsPlayer, asPlayers, nameKey } from '@/contracts/names';
import type { RoomView } from '@/contracts/table/view';

import { chairIds, reservedChair } from './chairs';

export type InvitedGuest = AsPlayer<Guest>;

/**
 * Returns the guests who are coming to the gathering, and then those who may come. Leaves out those
 * who are at the table already or would find no chair there.
 */
export function inviteSuggestions(
  room: RoomView,
  guests: readonly Guest[] = [],
  ownGuestId?: string,
): InvitedGuest[] {
  const seated = new Set(room.players.map(({ name }) => nameKey(name)));
  // A computer player gives its chair up to a person, so that chair counts as free.
  const free = chairIds(room).some((id, seat) =>
    id === null ? !reservedChair(room, seat) : room.bots?.some((bot) => bot.id === id),
  );
  const awaited = room.seating?.reserved?.map(({ guestId }) => guestId) ?? [];
  const open = asPlayers(guests)
    .filter(({ id, name }) => id !== ownGuestId && !seated.has(nameKey(name)))
    .filter(({ id }) => free || awaited.includes(id));
  return (['coming', 'maybe'] as const).flatMap((answer) =>
    open.filter(({ status }) => status === answer),
  );
}
