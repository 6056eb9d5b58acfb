/*
 * Turns a player's view into the state for the talk at the table. Of the hands only the counts are
 * passed on, and the fields that a colour game does not fill get neutral values.
 */
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { PublicTalkState } from '@/table/talk/state';

/** Returns the state of the table that the computer players comment on. */
export function colorTalkState(code: string, view: ColorCardsView): PublicTalkState {
  const { round, events, playerCount, matchNumber, roundNumber } = view;
  const last = events.at(-1);
  // `boardKey` reads '1:2:7' for match 1, round 2 and revision 7, with -1 before the first event.
  // `pending` prefers the first draw of the last event to what the round still has open.
  return {
    code,
    game: 'color-cards',
    partners: view.mode === 'pairs',
    phase: view.phase === 'playing' ? 'playing' : 'finished',
    turn: round.turn,
    handCounts: [...round.handCounts],
    boardKey: [matchNumber, roundNumber, last?.revision ?? -1].join(':'),
    colorEvent: last
      ? {
          ...last,
          card: last.card?.kind ?? null,
          pending: last.draws.at(0)?.count ?? round.pendingDraw,
          direction: round.direction,
          players: playerCount,
        }
      : null,
    contract: null,
    king: 0,
    out: [],
    lastTrick: null,
    doubleOpen: false,
    doubled: [],
    settled: 0,
    lastPoints: null,
  };
}
