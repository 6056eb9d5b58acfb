import type { RoomView } from '@/contracts/table/view';

/**
 * Whether it is the turn of the player who sees this view of the table. Only card and board games
 * are looked at; in all others this is false.
 */
export function myTurnIn(room: RoomView): boolean {
  if (['lobby', 'finished', 'closed'].includes(room.phase)) return false;
  const { trix, trixDouble, tarneeb, colorCards, shedding, selfId } = room;

  if (trix) {
    if (trix.phase === 'finished' || trixDouble?.open) return false;
    return trix.phase === 'calling' ? trix.callable.length > 0 : trix.turn === trix.selfSeat;
  }
  if (tarneeb) {
    const moving = ['bidding', 'trump', 'playing'].includes(tarneeb.phase);
    return moving && tarneeb.turn === tarneeb.selfSeat;
  }
  if (colorCards) {
    const { phase, round } = colorCards;
    return phase === 'playing' && round.phase !== 'finished' && round.turn === round.selfSeat;
  }
  if (shedding) {
    const { phase, players, currentSeat } = shedding.view;
    const self = players.find(({ playerId }) => playerId === shedding.selfId);
    return phase === 'playing' && self?.seat === currentSeat;
  }
  const game = room.table ?? room.board;
  return !!game && !game.done && room.players[game.turn]?.id === selfId;
}
