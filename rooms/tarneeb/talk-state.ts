/*
 * Condenses a room into the state that computer players' talk is based on. It takes the number of
 * cards in each hand but not the cards of the player's own hand. While a hand is under way, its
 * bidder and bid come from the turn and the contract; after it, lastSettledHand chooses between
 * the log and the view.
 */
import type { TarneebLogEntry, TarneebView } from '@/contracts/table/tarneeb';
import type { RoomView } from '@/contracts/table/view';
import type { HandKind, PublicTalkState } from '@/table/talk/state';

import { isLastHand } from './table';

/**
 * Deals that all players passed are dropped before this limit applies, so they take no place among
 * the six.
 */
const RECENT_HANDS = 6;

/** Returns what the computer players may talk about. */
export function tarneebTalkState(room: RoomView): PublicTalkState | null {
  const { code, tarneeb: view, tarneebLog: log = [] } = room;
  if (!view) return null;
  const { phase, dealer, turn, handCounts, played, lastTrick, scores, target } = view;
  const { bids, contract } = view;
  // Lists are copied, so changing them here leaves the room as it was. The two keys are strings,
  // so equal cards or bids compare as equal even when the arrays are new.
  return {
    code,
    game: 'tarneeb',
    partners: true,
    phase,
    king: dealer,
    turn,
    target,
    contract: null,
    out: [],
    boardKey: '',
    doubleOpen: false,
    doubled: [],
    lastPoints: null,
    handCounts: [...handCounts],
    scores: [...scores],
    bids: [...bids],
    trump: contract?.trump ?? null,
    playedKey: JSON.stringify(played),
    bidKey: JSON.stringify([bids, contract]),
    lastTrick: lastTrick && {
      winner: lastTrick.winner,
      cards: lastTrick.cards.map(({ seat, card: { suit, rank } }) => ({ seat, suit, rank })),
    },
    settled: log.at(-1)?.hand ?? 0,
    recent: log
      .filter(({ kind }) => kind !== 'allPass')
      .slice(-RECENT_HANDS)
      .map(({ delta }) => [...delta]),
    ...(phase === 'hand-over' || phase === 'finished'
      ? lastSettledHand(view, log.at(-1))
      : {
          bidder: phase === 'trump' ? turn : contract?.seat,
          bidTricks: contract?.tricks ?? null,
          lastBidMade: null,
          handKind: null,
          taken: null,
        }),
  };
}

type Settled = Pick<PublicTalkState, 'bidder' | 'lastBidMade' | 'bidTricks' | 'handKind' | 'taken'>;

/**
 * With a bidder, a kind outside this list counts as a bid that was not made.
 */
const MADE = ['made', 'kabout', 'sweep'];

/**
 * The log tells more about a hand than the view does, but its last entry may be about another hand.
 * A hand on which all players passed is missing from the view.
 */
function lastSettledHand({ lastHand }: TarneebView, entry: TarneebLogEntry | undefined): Settled {
  // Without an entry this is false, since undefined is not null.
  const passed = entry?.bidder === null;
  // A passed deal wins over `lastHand`, which then still holds the hand before it. Otherwise the
  // entry must match `lastHand`, unless the view has none.
  if (entry && (!lastHand || passed || isLastHand(entry, lastHand))) {
    const { bidder, bid, kind, taken } = entry;
    return {
      bidder,
      bidTricks: bid,
      taken,
      handKind: kind as HandKind,
      lastBidMade: bidder === null ? null : MADE.includes(kind),
    };
  }
  return {
    bidder: lastHand?.seat,
    lastBidMade: lastHand?.made ?? null,
    bidTricks: lastHand?.tricks ?? null,
    handKind: null,
    taken: lastHand?.taken ?? null,
  };
}
