import type { Locale } from '@/contracts/locales';
import { SEATS } from '@/contracts/table/seat';
import { withSign } from '@/packages/ui/numbers';
import { fill, isolate } from '@/packages/ui/text';
import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { clockOf, plateOf } from '@/rooms/card-table/plates';
import { cardName } from '@/table/cards/names';
import { placeOf, type TableSide } from '@/table/geometry';
import type { SeatModel } from '@/table/seat/seat-model';
import { penaltyTaken } from '@/table/trick/trix-table';

import { trixCopy } from './copy';
import { LADDER_POINTS } from './costs';
import { doublingState } from './doubling';
import { lastSettled, shownDoubles, type TrixRoom } from './trix-room';

type Moment = {
  /**
   * What the intro has already shown: who begins (`led`), and who is the first king (`crowned`).
   */
  led: boolean;
  crowned: boolean;
  /** Whether clocks are shown; during an intro they are not. */
  clocks: boolean;
  /** When this phone received the turn's clock. */
  receivedAt: number;
};

/** Returns what is shown at each seat. */
export function trixSeats(
  room: TrixRoom,
  lang: Locale,
  moment: Moment,
): Record<TableSide, SeatModel> {
  const plates = SEATS.map((seat) => [
    placeOf(seat, room.trix.selfSeat),
    trixSeat(room, lang, moment, seat),
  ]);
  return Object.fromEntries(plates) as Record<TableSide, SeatModel>;
}

function trixSeat(
  room: TrixRoom,
  lang: Locale,
  { led, crowned, clocks, receivedAt }: Moment,
  seat: number,
): SeatModel {
  const { trix } = room;
  const { phase, selfSeat, king, contract, partners } = trix;
  const words = trixCopy[lang];
  const calling = phase === 'calling';
  const playing = phase === 'playing';
  const me = seat === selfSeat;
  const partner = partners && seat === (selfSeat + 2) % 4;
  const place = phase === 'ladder' ? trix.out.indexOf(seat) : -1;
  const doubles = shownDoubles(room);
  const twos = (room.trixTwos ?? []).filter((shown) => shown.seat === seat);
  const cards = twos.map(({ card }) => cardName(lang, card.suit, card.rank));
  const points = trix.points[seat] ?? 0;

  return {
    ...plateOf(room, seat, lang),
    tone: me ? 'me' : partner ? 'us' : 'them',
    active: led && !isNobodyOnTurn(room) && seat === (calling ? king : trix.turn),
    badge:
      place < 0
        ? undefined
        : {
            text: isolate(withSign(LADDER_POINTS[place])),
            tone: 'mint',
            label: words.places[place],
          },
    crown: place < 0 && seat === king && crowned ? words.owner : undefined,
    partner: partner ? words.partnerTag : undefined,
    score: trix.scores[seat] ?? 0,
    cost: playing ? points : 0,
    taken: playing ? penaltyTaken(contract, points, doubles.length > 0) : null,
    doubled: doubles.some((shown) => shown.seat === seat) ? words.doubleTag : undefined,
    result: calling ? lastSettled(room)?.points[seat] : undefined,
    count: me ? trix.hand.length : (trix.handCounts[seat] ?? 0),
    clock: clocks && hasClock(room, seat) ? clockOf(room, receivedAt, lang) : undefined,
    twos: twos.map(({ card }) => card),
    twosLabel: cards.length > 0 ? fill(words.twosOf, { cards: cards.join('، ') }) : undefined,
  };
}

/**
 * Whether the seat has a clock. The time for doubling runs for every player who has to decide, but
 * each of them sees only their own clock.
 */
function hasClock(room: TrixRoom, seat: number): boolean {
  const playerId = room.turnClock?.playerId;
  if (playerId) return room.players[seat]?.id === playerId;
  return seat === room.trix.selfSeat && doublingState(room).kind === 'decide';
}
