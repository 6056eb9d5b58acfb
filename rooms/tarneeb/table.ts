import type { Suit } from '@/cards/trick/cards';
import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import type { TarneebLogEntry, TarneebView } from '@/contracts/table/tarneeb';
import type { RoomView } from '@/contracts/table/view';
import { isRtl } from '@/packages/ui/text';
import type { ResultLine } from '@/rooms/score-sheets/story';
import { tarneebGameLines, tarneebHandLines } from '@/rooms/score-sheets/tarneeb-stories';
import { highestBid } from '@/table/trick/tarneeb-bids';
import { tarneebCopy } from '@/words/tarneeb';
import type { TarneebWords } from '@/words/tarneeb/en';

/** The online table as one seat sees it, with values worked out from it. */
export type TarneebTable = {
  room: RoomView;
  view: TarneebView;
  lang: Locale;
  rtl: boolean;
  words: TarneebWords;
  log: readonly TarneebLogEntry[];
  last: TarneebLogEntry | undefined;
  /** The indexes of the player's own pair and of the other one. */
  own: number;
  other: number;
  partner: number;
  mine: boolean;
  highest: { seat: number; tricks: number } | null;
  /** Whether the player may take over the highest bid with the same number, because they dealt. */
  dealerMatch: boolean;
  /** The suit that the player has to follow now; null if they may play any of their cards. */
  follow: Suit | null;
  /** Whether players still bid or choose the trump. */
  auction: boolean;
  names: string[];
  faces: (number | undefined)[];
};

export function tarneebTableOf(room: RoomView, view: TarneebView, lang: Locale): TarneebTable {
  const { selfSeat, phase, turn, dealer, bids, biddable, played, hand } = view;
  const log = room.tarneebLog ?? [];
  const own = selfSeat % 2;
  const mine = turn === selfSeat;
  const highest = highestBid(bids, dealer);
  const led = played[0]?.card.suit;
  return {
    room,
    view,
    lang,
    log,
    own,
    mine,
    highest,
    rtl: isRtl(lang),
    words: tarneebCopy[lang],
    last: log.at(-1),
    other: 1 - own,
    partner: (selfSeat + 2) % 4,
    dealerMatch:
      phase === 'bidding' &&
      mine &&
      dealer === selfSeat &&
      highest !== null &&
      highest.seat !== selfSeat &&
      biddable.includes(highest.tricks),
    follow: phase === 'playing' && mine && led && hand.some(({ legal }) => !legal) ? led : null,
    auction: phase === 'bidding' || phase === 'trump',
    names: SEATS.map((seat) => room.players[seat]?.name ?? ''),
    faces: SEATS.map((seat) => room.players[seat]?.avatarId),
  };
}

/** Returns the two seats of a pair. */
export const seatsOf = (pair: number): [number, number] => [pair, pair + 2];

const samePair = (a: readonly number[] | null, b: readonly number[]) =>
  a !== null && a[0] === b[0] && a[1] === b[1];

/** Whether the log's entry describes `hand`. */
export const isLastHand = (entry: TarneebLogEntry, hand: TarneebView['lastHand']): boolean =>
  hand !== null &&
  entry.bidder === hand.seat &&
  entry.bid === hand.tricks &&
  entry.trump === hand.trump &&
  samePair(entry.taken, hand.taken) &&
  samePair(entry.delta, hand.delta);

export function resultLinesOf({ view, log, last, lang }: TarneebTable): ResultLine[] {
  const { phase, scores, taken, lastHand } = view;
  if (phase === 'finished') return tarneebGameLines(log, scores, lang);
  const known = phase === 'hand-over' && last !== undefined && isLastHand(last, lastHand);
  return tarneebHandLines(log, known ? taken : undefined, lang);
}
