import type { RoomView } from '@/contracts/table/view';
import { ownSeat } from '@/rooms/room-view/own-seat';

const hasTurn = (room: RoomView) => (room.board ?? room.table)?.turn === ownSeat(room);

/**
 * Names what the table asks of the player. When the name changes, other buttons may have come under
 * the finger, so `useTapGuard` ignores a finger that taps on. At a board, the turn alone does not
 * change the name, because the squares or cards stay where they are.
 */
export function tableStep(room: RoomView): string {
  const { phase, round, submitted, party, teamGame, tarneeb, trix, colorCards, shedding } = room;
  // Takes only the phase of these games, not each card: otherwise quick players would have to wait
  // between cards.
  const part = party ?? teamGame ?? tarneeb ?? trix ?? colorCards;
  const passes = (colorCards?.round ?? shedding)?.canPass;
  const turned = room.board?.open?.length === 2 && hasTurn(room);
  const asked = room.trixDouble?.open ?? colorCards?.round.canChallenge;
  return [phase, round, submitted, part?.phase, party?.turn, turned, asked, passes].join();
}

/**
 * Names the choice of a pawn in ludo, so that a second tap on the die does not move one. False at
 * any other time, when quick players need not wait.
 */
export const pawnChoice = (room: RoomView): string | false =>
  room.table?.kind === 'ludo' && room.table.game.phase === 'move' && hasTurn(room) && 'move';

/**
 * Identifies the player's turn if they also played the last card: another card of their hand has
 * then moved under the finger. Null at any other time.
 *
 * The view of the shedding game does not tell who played last, so there it names each change of the
 * hand.
 */
export function repeatedTurn({ colorCards, shedding, tarneeb, trix }: RoomView): number | null {
  if (shedding) return shedding.hand.length;
  if (colorCards) {
    const { round, events } = colorCards;
    const last = events.at(-1);
    const isOwn = last?.kind === 'play' && last.seat === round.selfSeat;
    return isOwn && round.turn === round.selfSeat ? round.revision : null;
  }
  const game = tarneeb ?? trix;
  if (!game?.lastTrick || game.played.length > 0) return null;
  const { winner, cards } = game.lastTrick;
  const isOwn = winner === game.selfSeat && cards.at(-1)!.seat === winner;
  return isOwn && game.turn === winner ? game.hand.length : null;
}
