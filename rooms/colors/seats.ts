/*
 * Builds the model of every player's plate and files it under the place at the table where that
 * player sits, counted from this phone's own seat. `plateOf` supplies the shared part; the fields
 * set here are spread after it and so replace any of the same name. The intro holds back both the
 * mark of the turn and the clock.
 */
import type { Locale } from '@/contracts/locales';
import type { ColorCardsView } from '@/contracts/table/color-cards';
import type { RoomView } from '@/contracts/table/view';
import { isNobodyOnTurn } from '@/rooms/card-table/last-cards';
import { clockOf, plateOf } from '@/rooms/card-table/plates';
import { introCopy } from '@/rooms/intro/copy';
import { thinkingAt } from '@/rooms/room-view/computer-players';
import type { TableSide } from '@/table/geometry';
import type { SeatModel } from '@/table/seat/seat-model';
import { lobbyCopy } from '@/words/lobby';
import { scoreCopy } from '@/words/score/score-copy';

import { colorCardsCopy } from './copy';
import { fillSigned } from './say';
import { colorPlaceOf, sideOf } from './sides';

type Options = {
  lang: Locale;
  /** Whether the intro is playing. Until it ends, no seat is marked as being on turn. */
  intro: boolean;
  /** When this phone received the turn's clock. */
  receivedAt: number;
};

/** Returns what the players' plates round the felt show while cards are played. */
export function colorSeats(
  room: RoomView,
  view: ColorCardsView,
  { lang, intro, receivedAt }: Options,
): Partial<Record<TableSide, SeatModel>> {
  const words = colorCardsCopy[lang];
  const { round, totals, rules } = view;
  const { selfSeat } = round;
  const paired = view.mode === 'pairs';

  const plate = (seat: number): SeatModel => {
    const shared = plateOf(room, seat, lang);
    // The clock is matched by player id, while `active` below compares the seat with the round's
    // turn, so the two are decided independently.
    const timed = !intro && room.turnClock?.playerId === room.players[seat]?.id;
    const own = seat === selfSeat;
    // In pairs, seats 0 and 2 both score for side 0, so each is the other's mate. The own seat is
    // excluded because it would match itself.
    const mate = !own && paired && sideOf(view, seat) === sideOf(view, selfSeat);
    // The own count is taken from the hand itself, the others from `handCounts`. A score is left
    // out in pairs because `totals` has one number for each side there, so a seat is no index into
    // it.
    return {
      ...shared,
      tone: own ? 'me' : mate ? 'us' : 'them',
      active: !intro && !isNobodyOnTurn(room) && round.turn === seat,
      partner: mate ? introCopy[lang].partner : undefined,
      count: own ? round.hand.length : (round.handCounts[seat] ?? 0),
      badge: round.announcedSeats.includes(seat)
        ? {
            text: words.one,
            tone: 'coral',
            label: fillSigned(words.events.declared, { player: shared.name }),
          }
        : undefined,
      dealer: seat === round.dealer ? scoreCopy[lang].dealerPill : undefined,
      score: rules.target !== null && !paired ? (totals[seat] ?? 0) : undefined,
      thinking: thinkingAt(room, seat) ? lobbyCopy[lang].thinking : undefined,
      clock: timed ? clockOf(room, receivedAt, lang) : undefined,
    };
  };
  // With three players and own seat 1, seat 0 goes to the left, seat 1 to the bottom and seat 2 to
  // the right. Places that stay empty get no key.
  return Object.fromEntries(
    Array.from({ length: view.playerCount }, (_, seat) => [
      colorPlaceOf(seat, selfSeat, view.playerCount),
      plate(seat),
    ]),
  );
}
