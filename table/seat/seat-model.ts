import type { ReactNode } from 'react';

import type { Suit } from '@/cards/trick/cards';

import type { SeatClock } from './clock';

export type TakenMark = 'king' | 'queen' | 'diamond' | 'trick';
export type Taken = { mark: TakenMark; count: number };

/** What a table shows of one seat, with texts in the user's language. */
export type SeatModel = {
  name: string;
  /** From 1; a free seat has none. */
  avatarId?: number;
  tone: 'me' | 'us' | 'them';
  /** Whether it is this player's turn. */
  active?: boolean;
  clock?: SeatClock;
  level?: { value: number; label: string };
  /** The label of a computer player; a person has none. */
  bot?: string;
  partner?: string;
  crown?: string;
  badge?: { text: string; tone: 'mint' | 'coral'; label?: string };
  dealer?: string;
  bid?: string;
  doubled?: string;
  /** The points of the last contract, and what the present one costs so far. */
  result?: number;
  cost?: number;
  taken?: Taken | null;
  score?: number;
  /** The number of cards left in the hand. */
  count?: number;
  /** Why the computer plays for this player. */
  away?: string;
  twos?: { suit: Suit; rank?: number }[];
  twosLabel?: string;
  thinking?: string;
  info?: ReactNode;
  /** Whether the felt may be full of buttons, which leave no room for chips below the top seat. */
  crowded?: boolean;
};

/** Describes the seat for screen readers. */
export function seatLabel(seat: SeatModel): string {
  return [
    seat.name,
    seat.level?.label,
    seat.partner,
    seat.crown,
    seat.dealer,
    seat.doubled,
    seat.bid,
    seat.badge?.label || seat.badge?.text,
    seat.count === undefined ? undefined : String(seat.count),
    seat.away,
    seat.twosLabel,
  ]
    .filter(Boolean)
    .join(' · ');
}
