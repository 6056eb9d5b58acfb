import type { ProgressionLocalGame, ProgressionLocalGameResult } from '@/contracts/progression';
import { failedWith } from '@/contracts/refusals';

/** Finished games whose XP the service has not yet confirmed, oldest first. */
export type LocalXpQueue = LocalXpEntry[];
export type LocalXpEntry = Omit<ProgressionLocalGame, 'game'> & { game: string };

/** The XP that a game has earned. `capped`: the daily limit has reduced it. */
export type XpAward = Pick<ProgressionLocalGameResult, 'amount' | 'capped'>;

export const LOCAL_XP_MAX_AGE_MS = 604_800_000;
export const LOCAL_XP_QUEUE_LIMIT = 80;

const FIELDS = ['gameId', 'game', 'startedAt', 'occurredAt'] as const;

function isEntry(value: unknown): value is LocalXpEntry {
  const record = Object(value) as Record<string, unknown>;
  return FIELDS.every((field) => typeof record[field] === 'string');
}

export function readQueue(text: string | null): LocalXpQueue {
  try {
    const value: unknown = JSON.parse(text ?? '');
    return Array.isArray(value) ? value.filter(isEntry) : [];
  } catch {
    return [];
  }
}

/**
 * Returns the queue without outdated games and with `entry` at its end, unless the game is already
 * in it. Keeps only the newest games if there are too many.
 */
export function queueWith(
  queue: LocalXpQueue,
  entry: LocalXpEntry | null,
  now: number,
): LocalXpQueue {
  const kept = queue.filter(
    ({ occurredAt }) => now - Date.parse(occurredAt) <= LOCAL_XP_MAX_AGE_MS,
  );
  const known = kept.some(({ gameId }) => gameId === entry?.gameId);
  return (entry && !known ? [...kept, entry] : kept).slice(-LOCAL_XP_QUEUE_LIMIT);
}

/**
 * What to do after a failed report: drop this game, forget the whole queue, or keep the game and
 * try again later.
 */
export function failureOf(error: unknown): 'drop' | 'forget' | 'keep' {
  if (failedWith(error, 'invalid')) return 'drop';
  const isOthers = failedWith(error, 'unauthenticated', 'not_allowed', 'identity_changed');
  return isOthers ? 'forget' : 'keep';
}

export function resultOf(reply: unknown): XpAward | null {
  const { amount, capped } = Object(reply) as Record<string, unknown>;
  const sound = Number.isInteger(amount) && (amount as number) >= 0 && typeof capped === 'boolean';
  return sound ? { amount: amount as number, capped } : null;
}
