/*
 * Turns one viewer's projection of a game into the table that everybody round the phone may look
 * at. Zones supply only card counts, the roster supplies names and seats, and the public state
 * supplies the top card, direction and outcome. Hands stay out because the result is built field
 * by field and the server's view is refused first.
 */
import {
  type SheddingAction,
  type SheddingCardIdentity,
  sheddingCommandLimit,
  type SheddingOutcome,
  type SheddingPublicEvent,
  type SheddingView,
} from '@/cards/shedding';

export type SheddingSeat = { id: string; name: string; seat: number };
export type LayoutDirection = 'rtl' | 'ltr';

/** What all players at the table may see. It never contains the cards of a hand. */
export type SheddingTableModel<Seat extends SheddingSeat = SheddingSeat> = {
  kind: 'shedding-table';
  layoutDirection: LayoutDirection;
  revision: number;
  phase: 'playing' | 'finished';
  direction: 1 | -1;
  /**
   * Null when no roster entry sits at the current seat, as in a finished game.
   */
  currentPlayer: SheddingSeat | null;
  topCard: SheddingCardIdentity;
  /**
   * Cards left in the draw pile, unlike `feedback.drawCount`, which counts the cards drawn by the
   * last move.
   */
  drawCount: number;
  /** How many moves are left until the game ends by itself. */
  movesLeft: number;
  /**
   * Keeps the order of the roster and any extra fields of its entries, such as a face.
   */
  players: (Seat & { cardCount: number; isCurrent: boolean })[];
  /** What the last move did. */
  feedback: {
    type: SheddingPublicEvent['type'];
    effect: SheddingAction | null;
    drawCount: number;
  } | null;
  outcome: { reason: SheddingOutcome['reason']; winners: SheddingSeat[] } | null;
};

/**
 * Stops at zero when more moves were accepted than the ruleset allows. With a limit of 800, 785
 * accepted moves leave 15. An unknown ruleset makes the limit lookup throw.
 */
export function movesLeft(ruleset: string, acceptedCommands: number): number {
  return Math.max(0, sheddingCommandLimit(ruleset) - acceptedCommands);
}

/**
 * Copies three fields by name, so that a face, card count or turn flag does not leak into
 * `currentPlayer` or `winners`.
 */
const seatOf = ({ id, name, seat }: SheddingSeat): SheddingSeat => ({ id, name, seat });

/**
 * Builds the table from what a player or a spectator sees. Fails on the server's view, which shows
 * all hands.
 */
export function createSafeSheddingTable<Seat extends SheddingSeat>(
  view: SheddingView,
  roster: readonly Seat[],
  layoutDirection: LayoutDirection,
  feedback: SheddingPublicEvent | null,
): SheddingTableModel<Seat> {
  // Has to come before anything is read from the view, as this audience's zones hold every hand.
  if (view.audience === 'server') throw new Error('unsafe_projection');
  const { zones, currentSeat, publicState } = view;
  const { outcome } = publicState;
  // A player without a hand zone counts as holding 0 cards.
  const players = roster.map((entry) => ({
    ...entry,
    cardCount:
      zones.find(({ kind, ownerPlayerId }) => kind === 'hand' && ownerPlayerId === entry.id)
        ?.cardCount ?? 0,
    isCurrent: entry.seat === currentSeat,
  }));
  const current = players.find(({ isCurrent }) => isCurrent);
  return {
    kind: 'shedding-table',
    layoutDirection,
    revision: view.revision,
    phase: view.phase as SheddingTableModel['phase'],
    direction: publicState.direction,
    currentPlayer: current ? seatOf(current) : null,
    topCard: publicState.topCard,
    drawCount: zones.find(({ kind }) => kind === 'draw')?.cardCount ?? 0,
    movesLeft: movesLeft(view.ruleset, publicState.acceptedCommands),
    players,
    feedback: feedback && {
      type: feedback.type,
      effect: feedback.payload.effect,
      drawCount: feedback.payload.drawCount,
    },
    outcome: outcome && {
      reason: outcome.reason,
      winners: outcome.winnerPlayerIds.flatMap((winner) => {
        // A winner missing from the roster is skipped; the others keep the order of
        // `winnerPlayerIds`.
        const player = players.find(({ id }) => id === winner);
        return player ? [seatOf(player)] : [];
      }),
    },
  };
}
