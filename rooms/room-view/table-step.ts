import type { RoomView } from '@/contracts/table/view';
import { ownSeat } from '@/rooms/panels/panel-room';

const hasTurn = (room: RoomView) => (room.board ?? room.table)?.turn === ownSeat(room);

/**
 * Names what a table asks for: another name brings other buttons under the finger. At a board
 * everything stays where it is when one's turn comes.
 */
export function tableStep(room: RoomView): string {
  const { phase, round, submitted, party, teamGame, tarneeb, trix, colorCards, shedding } = room;
  // Between cards nobody has to wait.
  const part = party ?? teamGame ?? tarneeb ?? trix ?? colorCards;
  const passes = (colorCards?.round ?? shedding)?.canPass;
  const turned = room.board?.open?.length === 2 && hasTurn(room);
  const { open } = room.trixDouble ?? {};
  return [phase, round, submitted, part?.phase, party?.turn, turned, open, passes].join();
}

/** Pawns to choose from. What follows the choice is the same for a quick player, who need not rest. */
export const ludoStep = (room: RoomView): string | false =>
  room.table?.kind === 'ludo' && room.table.game.phase === 'move' && hasTurn(room) && 'move';

/** The turn that stays after the player's own card: another one has moved up under the finger. */
export function repeatedTurn({ colorCards, tarneeb, trix }: RoomView): number | null {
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
