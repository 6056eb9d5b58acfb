import type { RoomView } from '@/contracts/table/view';

type Table = Pick<RoomView, 'players' | 'bots' | 'botTurn'>;

/**
 * The table is read this long before a computer player's move is due: reading it makes the service
 * play the move, even a little early.
 */
const EARLY_MS = 400;
const LONGEST_WAIT_MS = 5_000;

export const isBot = ({ bots = [] }: Pick<Table, 'bots'>, playerId?: string | null): boolean =>
  bots.some(({ id }) => id === playerId);

export const botAt = (room: Pick<Table, 'players' | 'bots'>, seat: number): boolean =>
  isBot(room, room.players[seat]?.id);

export const thinkingAt = ({ botTurn, players }: Table, seat: number): boolean =>
  botTurn !== undefined && botTurn.playerId === players[seat]?.id;

/** How long to wait before reading the table for the computer's next move; null if none is due. */
export function botNudgeDelay({ phase, botTurn }: Pick<RoomView, 'phase' | 'botTurn'>) {
  if (!botTurn || phase !== 'voting') return null;
  const wait = botTurn.at - botTurn.serverNow - EARLY_MS;
  return Math.min(LONGEST_WAIT_MS, Math.max(0, wait));
}
