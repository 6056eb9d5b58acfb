/*
 * Reduces the room to the state that the talk of the computer players is based on. Of the hands
 * only the number of cards is passed on, and of doubling only `open` and `doubled`, never the
 * player's own `mine`. Board and trick become strings, so that they can be compared by value.
 */
import type { TrixDouble } from '@/contracts/table/trix';
import { pairOf } from '@/rooms/score-sheets/lines';
import type { PublicTalkState } from '@/table/talk/state';

import { lastSettled, pairTotals, type TrixRoom } from './trix-room';

/** How many of the last contracts the computer players can talk about. */
const RECENT = 6;

const cardOf = ({ seat, card: { suit, rank } }: TrixDouble['doubled'][number]) => ({
  seat,
  suit,
  rank,
});

/** Returns what the computer players may talk about: only what every player can see. */
export function trixTalkState(room: TrixRoom): PublicTalkState {
  // The empty default serves `recent` only. `settled` reads `room.trixLog` itself, because a
  // missing log must not count as zero contracts: with 19 remaining, it gives 20 − 19 = 1.
  const { trix, trixLog = [], trixDouble } = room;
  const { phase, contract, king, turn, partners, lastTrick, remaining } = trix;
  const last = lastSettled(room);
  return {
    code: room.code,
    partners,
    phase,
    contract,
    king,
    turn,
    remaining,
    handCounts: trix.handCounts,
    out: trix.out,
    boardKey: JSON.stringify(trix.board),
    playedKey: JSON.stringify(trix.played),
    lastTrick: lastTrick && { winner: lastTrick.winner, cards: lastTrick.cards.map(cardOf) },
    doubleOpen: trixDouble?.open ?? false,
    doubled: (trixDouble?.doubled ?? []).map(cardOf),
    settled: room.trixLog?.length ?? 20 - remaining,
    lastPoints: last?.points ?? null,
    lastContract: last?.contract ?? null,
    lastCounts: last?.counts ?? null,
    scores: pairTotals(room) ?? trix.scores,
    recent: trixLog.slice(-RECENT).map(({ points }) => (partners ? pairOf(points) : points)),
  };
}
