import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { absenceText, clockOf, plateOf } from '@/rooms/card-table/plates';
import type { TableIntro } from '@/rooms/intro/use-table-intro';
import { thinkingAt } from '@/rooms/room-view/computer-players';
import { tarneebSaid } from '@/rooms/score-sheets/lines';
import { placeOf, type TableSide } from '@/table/geometry';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';
import { scoreCopy } from '@/words/score/score-copy';

import { BidChip, TrickLine } from './seat-info';
import type { TarneebTable } from './table';

type Options = {
  /** Whether the table fills the screen, which leaves more room for each seat. */
  full: boolean;
  intro: Pick<TableIntro, 'playing' | 'reached'>;
  /** When this phone received the turn's clock. */
  receivedAt: number;
};

export function tarneebSeatModels(
  table: TarneebTable,
  { full, intro, receivedAt }: Options,
): Record<TableSide, SeatModel> {
  const { room, view, lang, words, own, partner, auction } = table;
  const { selfSeat, phase, turn, dealer, bids, hand, handCounts, taken, contract } = view;
  const { dealerPill } = scoreCopy[lang];

  const idAt = (seat: number) => room.players[seat]?.id ?? '';

  const info = (seat: number) => {
    if (auction) return bids[seat] !== null && <BidChip seat={seat} table={table} />;
    return !full && seat !== selfSeat && <TrickLine seat={seat} table={table} />;
  };

  /** Returns what a seat shows only on the full screen, or only on the small table. */
  const details = (seat: number): Partial<SeatModel> => {
    const deals = seat === dealer && phase !== 'finished';
    if (!full) {
      return {
        badge: deals ? { text: dealerPill, tone: 'mint' } : undefined,
        // Also given for the player's own seat: below the small table, no text tells them that the
        // computer plays for them.
        away: absenceText(room, idAt(seat), lang),
      };
    }
    return {
      dealer: deals && intro.reached('dealer') ? dealerPill : undefined,
      partner: seat === partner ? words.partnerTag : undefined,
      ...(!auction && {
        count: seat === selfSeat ? hand.length : (handCounts[seat] ?? 0),
        taken: taken[seat] > 0 ? { mark: 'trick', count: taken[seat] } : null,
        bid: contract?.seat === seat ? tarneebSaid(contract.tricks, lang) : undefined,
      }),
    };
  };

  const model = (seat: number): SeatModel => {
    const timed = !intro.playing && room.turnClock?.playerId === idAt(seat);
    return {
      ...plateOf(room, seat, lang),
      tone: seat === selfSeat ? 'me' : seat % 2 === own ? 'us' : 'them',
      active: intro.reached('lead') && !isNobodyOnTurn(room) && seat === turn,
      info: info(seat) || undefined,
      crowded: auction,
      thinking: !intro.playing && thinkingAt(room, seat) ? lobbyCopy[lang].thinking : undefined,
      clock: timed ? clockOf(room, receivedAt, lang) : undefined,
      ...details(seat),
    };
  };

  return Object.fromEntries(
    [0, 1, 2, 3].map((seat) => [placeOf(seat, selfSeat), model(seat)]),
  ) as Record<TableSide, SeatModel>;
}
