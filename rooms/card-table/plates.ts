import type { Locale } from '@/contracts/locales';
import type { RoomView } from '@/contracts/table/view';
import { botAt } from '@/rooms/room-view/computer-players';
import { progressionPlate } from '@/table/seat/progression-plate';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';

/**
 * Returns the note that the computer plays for a player, or took their last turn. Undefined if
 * neither is so, and while the whole table is paused.
 */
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

/**
 * Returns what every card table shows beside a seat. The viewer's own absence is left out, because
 * the text below the table usually tells them.
 */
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

/** Returns the turn's clock as it is shown beside a player. */
export const clockOf = (
  { turnClock }: Pick<RoomView, 'turnClock'>,
  receivedAt: number,
  lang: Locale,
): SeatModel['clock'] => turnClock && { ...turnClock, receivedAt, label: lobbyCopy[lang].timeLeft };

/** Returns the players as `useTableTalk` takes them. */
export const talkSeats = (room: Pick<RoomView, 'players' | 'bots'>) =>
  room.players.map(({ name }, seat) => ({ name, bot: botAt(room, seat) }));
