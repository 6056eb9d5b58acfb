import type { ProgressionLocalGame, ProgressionLocalGameResult } from '@/contracts/progression';
import { failedWith } from '@/contracts/refusals';

/** Finished games of which the service has not yet told what they earned, oldest first. */
export type LocalXpQueue = LocalXpEntry[];
export type LocalXpEntry = Omit<ProgressionLocalGame, 'game'> & { game: string };

/** What a game earned; capped when the day's limit was reached. */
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

/** The queue as it should be now, with `entry` behind the others; a game stands in it once. */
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

/** What a failed report means: for its game, for the whole queue, or for now only. */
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
