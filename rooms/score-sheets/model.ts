import { joinBeginnings, knownAvatarName } from '@/contracts/avatar-names';
import { SEATS } from '@/contracts/table/seat';
import type { TarneebLogEntry } from '@/contracts/table/tarneeb';
import { TRIX_CONTRACTS, type TrixContract, type TrixLogEntry } from '@/contracts/table/trix';

import { pairOf } from './lines';

/** Points of the seats 0 to 3, or of the pairs 0 and 1. */
export type Points = readonly number[];

type TrixRecordRow = {
  contract: TrixContract;
  seat: Points;
  pair: Points;
  doubled: boolean;
};
type TrixRecordKingdom = { king: number; rows: TrixRecordRow[]; seat: Points; pair: Points };
type TrixRecordTable = {
  kingdoms: TrixRecordKingdom[];
  total: { seat: Points; pair: Points };
};

export type TarneebRecordRow = Omit<TarneebLogEntry, 'taken'> & { made: boolean | null };
type TarneebRecordTable = { rows: TarneebRecordRow[]; total: Points | null };

type TrixHighlight = { contract: TrixContract; count: number; seats: number[] };
type TarneebHighlights = {
  bids: { count: number; seats: number[] } | null;
  best: { seat: number; bid: number } | null;
};

const CONTRACTS_OF_A_KING = 5;

export const tone = (value: number): 'plus' | 'minus' | 'zero' =>
  value > 0 ? 'plus' : value < 0 ? 'minus' : 'zero';

const ARTICLE = /^(ال|[ae]l[- ])(?=.)/i;

/** Whether the name means "servant of" someone. Cut short, it would say "slave". */
const isServantOf = (name: string) => /^(abd|amat)/.test(knownAvatarName(name)?.key ?? '');

/** Matches the number that tells apart guests of the same name. */
const NUMBER = /(^| )\d+$/;

/**
 * Returns as many of a name's first letters as no other of the names begins with, or else the whole
 * name.
 */
function initials(name: string, names: readonly string[]): string {
  let start = '';
  for (const letter of name) {
    start += letter;
    const isShared = names.some((other) => other !== name && other.startsWith(start));
    if (letter !== ' ' && !isShared) return `${start}.`;
  }
  return name;
}

/**
 * Returns first names, cut to `max` letters if they are one word. If two players share one, the rest
 * of the name or its initials follow.
 */
export function shortNames(names: readonly string[], max = 7): string[] {
  const people = names.map((name) => {
    const whole = name.trim().replace(/\s+/g, ' ');
    const first = joinBeginnings(whole)
      .split(' ')[0]!
      .replace(/\u00A0/g, ' ');
    const letters = [...first];
    const isWhole = letters.length <= max || first.includes(' ') || isServantOf(first);
    const rest = whole.slice(first.length + 1);
    return {
      first: isWhole ? first : `${letters.slice(0, max - 1).join('')}…`,
      rest,
      second: rest.replace(NUMBER, '').replace(ARTICLE, ''),
    };
  });
  return people.map(({ first, rest, second }) => {
    const namesakes = people.filter((other) => other.first === first);
    if (rest === '' || namesakes.length === 1) return first;
    const whole = `${first} ${rest}`;
    if ([...whole].length <= max || second === '') return whole;
    const seconds = namesakes.map((other) => other.second);
    return `${first} ${initials(second, seconds)}${NUMBER.exec(rest)?.[0] ?? ''}`;
  });
}

const addPoints = (sums: Points, points: Points): Points =>
  SEATS.map((seat) => sums[seat] + (points[seat] ?? 0));

const NOTHING: Points = [0, 0, 0, 0];

/** `scores` are the game's own totals, which are right even if the log is incomplete. */
export function trixTable(log: readonly TrixLogEntry[], scores?: Points): TrixRecordTable {
  const kingdoms: TrixRecordKingdom[] = [];
  for (const { king, contract, points, doubled = [] } of log) {
    const seat = addPoints(NOTHING, points);
    const row = { contract, seat, pair: pairOf(seat), doubled: doubled.length > 0 };
    const last = kingdoms.at(-1);
    if (last?.king === king && last.rows.length < CONTRACTS_OF_A_KING) {
      last.rows.push(row);
      last.seat = addPoints(last.seat, seat);
      last.pair = pairOf(last.seat);
    } else {
      kingdoms.push({ king, rows: [row], seat, pair: row.pair });
    }
  }
  const seat =
    scores?.length === SEATS.length
      ? [...scores]
      : kingdoms.reduce((sums, kingdom) => addPoints(sums, kingdom.seat), NOTHING);
  return { kingdoms, total: { seat, pair: pairOf(seat) } };
}

const leaders = (tally: Points) => {
  const count = Math.max(...tally);
  return { count, seats: SEATS.filter((seat) => tally[seat] === count) };
};

/**
 * Returns who took the most in each contract or, in `ladder`, was out first most often. What more
 * than two players share is left out.
 */
export function trixHighlights(log: readonly TrixLogEntry[]): TrixHighlight[] {
  return TRIX_CONTRACTS.map((contract) => {
    const tally = log
      .filter((entry) => entry.contract === contract)
      .map(({ counts, order }) =>
        contract === 'ladder' ? SEATS.map((seat) => Number(order?.[0] === seat)) : (counts ?? []),
      )
      .reduce(addPoints, NOTHING);
    return { contract, ...leaders(tally) };
  }).filter(({ count, seats }) => count > 0 && seats.length <= 2);
}

const OUTCOMES: Record<string, boolean> = {
  made: true,
  kabout: true,
  sweep: true,
  missed: false,
  kaboutFailed: false,
  swept: false,
};

function bidMade({ bidder, kind, delta }: TarneebLogEntry): boolean | null {
  if (bidder === null || kind === 'allPass') return null;
  return OUTCOMES[kind] ?? (delta[bidder % 2] ?? 0) > 0;
}

export function tarneebTable(log: readonly TarneebLogEntry[]): TarneebRecordTable {
  const rows = log.map((entry) => {
    const { hand, dealer, bidder, bid, trump, kind, delta, scores } = entry;
    return {
      hand,
      dealer,
      bidder,
      bid,
      trump,
      kind,
      made: bidMade(entry),
      delta: [delta[0] ?? 0, delta[1] ?? 0],
      scores: [scores[0] ?? 0, scores[1] ?? 0],
    };
  });
  return { rows, total: rows.at(-1)?.scores ?? null };
}

export function tarneebHighlights(log: readonly TarneebLogEntry[]): TarneebHighlights {
  const won = [0, 0, 0, 0];
  let best: TarneebHighlights['best'] = null;
  for (const { bidder, bid, made } of tarneebTable(log).rows) {
    if (bidder === null || bid === null) continue;
    won[bidder] += 1;
    if (made && (best === null || bid > best.bid)) best = { seat: bidder, bid };
  }
  const bids = leaders(won);
  return { bids: bids.count > 0 ? bids : null, best };
}
