/*
 * Chooses the words for each step of the intro from the state of the room. `captionOf` picks by
 * step and by whether the room plays trix or tarneeb, and leaves the longer lines to helpers. All
 * of it is computed from the arguments, so the same room, step and `found` give the same caption.
 * Seats are compared with `bottomSeat` to decide between addressing the player and naming someone
 * else.
 */
import type { Locale } from '@/contracts/locales';
import { TABLE_SPEED_MS, type TableSpeed } from '@/contracts/table/speeds';
import type { RoomView } from '@/contracts/table/view';
import { shownNames } from '@/packages/ui/names';
import { fill } from '@/packages/ui/text';
import { lobbyCopy } from '@/words/lobby';
import { contractNames } from '@/words/trick-words';

import { introCopy } from './copy';
import { firstBidder } from './seats';
import type { IntroStepKind } from './timeline';

export type IntroCaption = { main: string; sub?: string };

/**
 * `satisfies` makes a speed without a word a type error, while `as const` keeps the exact keys for
 * the lookup in `lobbyCopy`.
 */
const SPEED_WORDS = {
  fast: 'speedFast',
  normal: 'speedNormal',
  relaxed: 'speedRelaxed',
} as const satisfies Record<TableSpeed, string>;

/**
 * The remainder lets callers pass a seat plus an offset: from seat 3, the partner is 5 % 4 = 1. An
 * empty seat gives an empty name.
 */
export const nameAt = ({ players }: Pick<RoomView, 'players'>, seat: number): string =>
  players[seat % 4]?.name ?? '';

/** Returns the seat at the bottom of the screen: the player's own, or the first for a spectator. */
export const bottomSeat = ({ trix, tarneeb }: Pick<RoomView, 'trix' | 'tarneeb'>): number =>
  (trix ?? tarneeb)?.selfSeat ?? 0;

/**
 * Returns the text that takes the place of the hand during a step of the intro; null for none.
 * `found` says whether the 7 of hearts has turned up.
 */
export function captionOf(
  room: RoomView,
  lang: Locale,
  step: IntroStepKind,
  found: boolean,
): IntroCaption | null {
  const words = introCopy[lang];
  const me = bottomSeat(room);
  const { trix, tarneeb } = room;
  const dealer = tarneeb?.dealer ?? 0;
  const king = trix?.king ?? 0;
  const kingName = { name: nameAt(room, king) };

  switch (step) {
    case 'seats':
      return { main: titleOf(room, lang), sub: lineUp(room, lang) };
    case 'deal':
      return { main: words.shuffle };
    case 'seven':
      // The king's name would give the search away, so it waits until the card has turned up.
      if (!found) return { main: words.search };
      return {
        main: king === me ? words.sevenMine : fill(words.sevenWith, kingName),
        sub: words.sevenRule,
      };
    case 'dealer':
      return {
        main: dealer === me ? words.dealerMine : fill(words.dealer, { name: nameAt(room, dealer) }),
      };
    case 'lead': {
      if (trix) {
        return {
          main: king === me ? words.kingdomStartMine : fill(words.kingdomStart, kingName),
          sub: firstCall(room, lang),
        };
      }
      // In tarneeb the bidding starts with the seat that `firstBidder` derives from the dealer,
      // the same seat the light on the stage moves to.
      const bidder = firstBidder(dealer);
      return {
        main:
          bidder === me ? words.bidStartMine : fill(words.bidStart, { name: nameAt(room, bidder) }),
        sub: words.hintBid,
      };
    }
    default:
      // Steps without a case of their own show no caption.
      return null;
  }
}

function titleOf({ trix, tarneeb }: RoomView, lang: Locale): string {
  const words = introCopy[lang];
  if (trix) return trix.partners ? words.trixPairs : words.trixSolo;
  return fill(words.tarneeb, { n: tarneeb?.target ?? 31 });
}

function lineUp(room: RoomView, lang: Locale): string {
  const words = introCopy[lang];
  // Trix without partners has no pairs to name, so the line tells the table's speed instead. A
  // card time of 1500 ms is shown as 1.5.
  if (room.trix && !room.trix.partners) {
    const speed = room.tableSpeed ?? 'normal';
    return fill(words.speed, {
      speed: lobbyCopy[lang][SPEED_WORDS[speed]],
      n: TABLE_SPEED_MS[speed].card / 1000,
    });
  }
  return pairLine(room, bottomSeat(room), lang);
}

/** Who plays with whom, at a table of two pairs. */
export function pairLine(room: Pick<RoomView, 'players'>, me: number, lang: Locale): string {
  // Partners sit two seats apart; the seats one and three further on are their opponents.
  return fill(introCopy[lang].pairLine, {
    partner: nameAt(room, me + 2),
    them: shownNames([nameAt(room, me + 1), nameAt(room, me + 3)], lang),
  });
}

function firstCall(room: RoomView, lang: Locale): string {
  const words = introCopy[lang];
  // Called only where `trix` is known to exist.
  const { contract, phase, king } = room.trix!;
  // The intro can play when a contract has already been called; the hint then names it. During the
  // calling phase a contract is ignored, and the hint is about the king's choice.
  if (contract && phase !== 'calling') {
    const hint = contract === 'ladder' ? words.hintLadder : words.hintCalled;
    return fill(hint, { contract: contractNames[lang][contract] });
  }
  return king === bottomSeat(room)
    ? words.hintCallMine
    : fill(words.hintCall, { name: nameAt(room, king) });
}
