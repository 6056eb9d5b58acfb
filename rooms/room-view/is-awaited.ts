import { isCardGame } from '@/contracts/table/games';
import type { RoomView } from '@/contracts/table/view';

import { isBot } from './computer-players';
import { isHost } from './is-host';
import { myTurnIn } from './my-turn';
import { ownSeat } from './own-seat';

/**
 * Whether the other people at the table can't go on without the player who sees this view. At card
 * tables and while a clock runs, they can. They also don't wait until half of them have answered a
 * question, because the group may be talking about it.
 */
export function isAwaited(room: RoomView): boolean {
  const { game, phase, players, selfId, party, teamGame, submitted, received } = room;
  const seat = ownSeat(room);
  const hasCompany = players.some(({ id }) => id !== selfId && !isBot(room, id));
  const isPlaying = seat !== -1 && !['lobby', 'finished', 'closed'].includes(phase);
  if (!isPlaying || !hasCompany || isCardGame(game)) return false;
  if (phase === 'prompt' || phase === 'reveal') return isHost(room);
  if (room.board ?? room.table ?? room.shedding) return myTurnIn(room);

  const turn = party ?? teamGame;
  if (!turn) return !submitted && received * 2 >= (room.required ?? players.length);
  switch (turn.phase) {
    case 'ready':
      return seat === (party?.turn ?? teamGame?.actor);
    case 'prepare':
    case 'judge':
    case 'dispute':
      return seat === turn.referee;
    case 'result':
    case 'paused':
      return isHost(room);
    default:
      return false;
  }
}
