/*
 * Flattens a room into the few values that the start check and the notes compare, so that neither
 * has to know the shape of a game's own state.
 */
import type { RoomView } from '@/contracts/table/view';

import type { IntroRoom } from './timeline';

/**
 * Returns what the intro and the notes need to know of a trix or tarneeb table; null for any other
 * table.
 */
export function introRoomOf({
  code,
  trix,
  trixLog,
  tarneeb,
  tarneebLog,
}: Pick<RoomView, 'code' | 'trix' | 'trixLog' | 'tarneeb' | 'tarneebLog'>): IntroRoom | null {
  if (trix) {
    // An empty log gives no result and does not fall back to `lastSettled`. Without a log
    // `settled` stays 0.
    const last = trixLog ? trixLog.at(-1) : trix.lastSettled;
    return {
      code,
      game: 'trix',
      phase: trix.phase,
      owner: trix.king,
      contract: trix.phase === 'calling' ? null : trix.contract,
      settled: trixLog?.length ?? 0,
      trickDone: trix.lastTrick !== null,
      lastResult: last ? { contract: last.contract, points: last.points } : null,
    };
  }
  if (tarneeb) {
    const { contract } = tarneeb;
    // Without a log, a last hand proves only that one hand is over, so `settled` is then a lower
    // limit.
    return {
      code,
      game: 'tarneeb',
      phase: tarneeb.phase,
      owner: tarneeb.dealer,
      contract: contract && `${contract.tricks}${contract.trump}`,
      settled: tarneebLog?.length ?? (tarneeb.lastHand ? 1 : 0),
      trickDone: tarneeb.lastTrick !== null,
      lastResult: null,
    };
  }
  return null;
}
