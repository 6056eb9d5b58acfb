import type { Guest } from '@/contracts/guest';
import { asPlayers, nameKey } from '@/contracts/names';
import type { RoomPlayer } from '@/contracts/table/identity';

/** The guests of the gathering who may still come to the table, the certain ones first. */
export function inviteSuggestions(
  guests: readonly Guest[] = [],
  players: readonly RoomPlayer[],
  ownGuestId?: string,
): Guest[] {
  const seated = new Set(players.map(({ name }) => nameKey(name)));
  const names = asPlayers(guests).map(({ name }) => nameKey(name));
  const open = guests.filter(({ id }, at) => id !== ownGuestId && !seated.has(names[at]!));
  return (['coming', 'maybe'] as const).flatMap((answer) =>
    open.filter(({ status }) => status === answer),
  );
}
