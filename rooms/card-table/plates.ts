import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { botAt } from '@/rooms/room-view/computer-players';
import { progressionPlate } from '@/table/seat/progression-plate';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';

/** Why the computer plays for a player; where the table waits, it does not. */
export function absenceText(
  { away, timedOut, waiting }: Pick<RoomView, 'away' | 'timedOut' | 'waiting'>,
  playerId: string,
  lang: Locale,
): string | undefined {
  if (waiting) return undefined;
  const words = lobbyCopy[lang];
  if (away?.includes(playerId)) return words.away;
  return timedOut?.includes(playerId) ? words.timedOut : undefined;
}

type Plate = Pick<SeatModel, 'name' | 'avatarId' | 'level' | 'bot' | 'away'>;

/** What every card table tells of a seat. The line under the table tells players of themselves. */
export function plateOf(room: RoomView, seat: number, lang: Locale): Plate {
  const { id = '', name = '', avatarId } = room.players[seat] ?? {};
  return {
    name,
    avatarId,
    ...progressionPlate(room, seat, lang),
    bot: botAt(room, seat) ? lobbyCopy[lang].botTag : undefined,
    away: id === room.selfId ? undefined : absenceText(room, id, lang),
  };
}

/** The turn's clock, for the plate of whoever it runs for. */
export const clockOf = (
  { turnClock }: Pick<RoomView, 'turnClock'>,
  receivedAt: number,
  lang: Locale,
): SeatModel['clock'] => turnClock && { ...turnClock, receivedAt, label: lobbyCopy[lang].timeLeft };

/** The players as the table talk knows them. */
export const talkSeats = (room: Pick<RoomView, 'players' | 'bots'>) =>
  room.players.map(({ name }, seat) => ({ name, bot: botAt(room, seat) }));
