import { EVENING_MS } from '@/contracts/gathering';
import type { XP_SOURCES } from '@/contracts/progression';

import type { Award, Deed, Ledger } from './ledger';
import { DAY, streakOf } from './weeks';

export const XP: Record<(typeof XP_SOURCES)[number], number> = {
  host: 60,
  attend: 40,
  'game-finished': 20,
  win: 10,
  'first-guest-brought': 20,
};

/**
 * The most XP that a player can earn in a day, so that made-up games or evenings are of little use.
 */
const DAILY_LIMIT: Record<Deed['kind'], number> = { game: 300, evening: 200 };

/** Credits a player for a deed, only once however often it is called. */
export function credit(ledger: Ledger, account: number, deed: Deed, amount: number): Award {
  const known = ledger.award(account, deed);
  if (known) return known;
  const award = awardFor(ledger, account, deed, amount);
  ledger.addPlayer(account);
  ledger.add(account, deed, award);
  return award;
}

/** Returns what an amount of XP comes to with the player's streak, and within the daily limit. */
export function awardFor(
  ledger: Ledger,
  account: number,
  { kind, id, at }: Deed,
  amount: number,
): Award {
  const began = ledger.eveningStarts(account, id);
  const wanted = Math.round(amount * streakOf(began, knownUntil(at)).multiplier);
  const day = Math.floor(at / DAY) * DAY;
  const left = DAILY_LIMIT[kind] - ledger.earned(account, kind, day, day + DAY);
  return { amount: Math.min(wanted, left), capped: left < wanted };
}

/**
 * Returns the latest start of an evening that has ended by `at`. Later evenings may not be credited
 * yet, so their weeks must not count as missed.
 */
export const knownUntil = (at: number) => at - EVENING_MS;
