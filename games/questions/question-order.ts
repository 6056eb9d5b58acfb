import type { RandomSource } from '@/random/random-source';
import { seededRandom, textSeed } from '@/random/seeded-random';
import { shuffled } from '@/random/shuffled';

/** How many questions a round has unless its game says otherwise. */
export const ROUND_SIZE = 7;

/** After how many seconds an online turn shows the next question. */
export const TURN_QUESTION_SECONDS = 8;

function seededOrder(text: string, count: number): number[] {
  const places = Array.from({ length: Math.max(0, count) }, (_, place) => place);
  return text === '' ? places : shuffled(places, seededRandom(textSeed(text)));
}

/**
 * Returns the order in which phones show a table's questions if the service does not send them.
 * Every phone works out the same one from the table's code.
 */
export function roomOrder(code: string, count: number): number[] {
  return seededOrder(code, count);
}

/** Returns the question to show `elapsed` seconds after an online turn began. */
export function turnQuestion(code: string, round: number, elapsed: number, count: number): number {
  const slot = Math.max(0, Math.floor(elapsed / TURN_QUESTION_SECONDS));
  return seededOrder(`${code}:${round}`, count)[slot % count] ?? 0;
}

/**
 * Deals one round at random. Questions that were shown lately are used only when the others run
 * out.
 */
export function pickRound(
  candidates: readonly number[],
  seen: readonly number[],
  size: number = ROUND_SIZE,
  random?: RandomSource,
): number[] {
  const pool = [...new Set(candidates)].filter((id) => Number.isInteger(id) && id >= 0);
  const count = Math.min(Math.max(1, size), pool.length);
  const fresh = shuffled(
    pool.filter((id) => !seen.includes(id)),
    random,
  );
  if (fresh.length >= count) return fresh.slice(0, count);
  const stale = shuffled(
    pool.filter((id) => seen.includes(id)),
    random,
  );
  return [...fresh, ...stale].slice(0, count);
}

/**
 * Adds a round to the questions shown lately. `total` is how many questions there are: if too few
 * fresh ones would be left for another round, the oldest are dropped. Without it, all are kept.
 */
export function remember(
  seen: readonly number[],
  shown: readonly number[],
  total: number = Infinity,
  size: number = ROUND_SIZE,
): number[] {
  const list = [...seen.filter((id) => !shown.includes(id)), ...shown];
  const keep = Math.max(0, total - Math.max(1, size));
  return list.slice(Math.max(0, list.length - keep));
}

/**
 * Returns the questions of `deck` that its next round should avoid: those asked before, but without
 * the oldest if too few others would be left. `asked` begins with the oldest, and may contain
 * questions of other decks.
 */
export function lastAsked(
  deck: readonly number[],
  asked: readonly number[],
  size: number = ROUND_SIZE,
): number[] {
  const own = asked.filter((id) => deck.includes(id));
  return remember(own, [], deck.length, size);
}

/**
 * Deals one round at random. If `deck` has too few new questions, those that were asked the longest
 * time ago follow them.
 */
export function pickNext(
  deck: readonly number[],
  asked: readonly number[],
  size: number = ROUND_SIZE,
  random?: RandomSource,
): number[] {
  const recent = lastAsked(deck, asked, size);
  const others = deck.filter((id) => !recent.includes(id));
  return pickRound(others, asked, size, random);
}
