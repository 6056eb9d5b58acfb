import { z } from 'zod';

import { InvitationError } from '@/account/invitation-error';
import type { DeletedGathering, Gathering } from '@/contracts/gathering';

import { gatheringCode } from './invitation-code';

/** Returns the record in a value. Fails with "invalid" if the value is none. */
export function parse<T>(schema: z.ZodType<T>, value: unknown): T {
  const { success, data } = schema.safeParse(value);
  if (!success) throw new InvitationError('invalid');
  return data;
}

/** A gathering as this device may see it; `event` is null when it could not be read. */
export type GatheringEntry = {
  code: string;
  event: Gathering | null;
  isHost: boolean;
  unavailable: boolean;
  /**
   * Why the service gave no answer about the gathering, so that what was known of it may still
   * hold; null or missing if it gave one.
   */
  unanswered?: 'network' | 'limited' | null;
  /**
   * What this device has kept of a gathering that its host has deleted, or null if it has kept
   * nothing; missing unless it was deleted. Kept apart from `event`, which is a gathering that takes
   * place.
   */
  deleted?: DeletedGathering | null;
  /**
   * The client's `identityRevision` when the gathering was requested: after a sign-in or sign-out,
   * the entry no longer counts.
   */
  identityRevision?: number;
};

/**
 * Returns the list as it was just read, but with the entries of the earlier list where the service
 * gave no answer.
 */
export function fillUnanswered(
  list: readonly GatheringEntry[],
  earlier: readonly GatheringEntry[],
): GatheringEntry[] {
  const known = new Map(earlier.map((entry) => [entry.code, entry]));
  return list.map((entry) => (entry.unanswered && known.get(entry.code)) || entry);
}

export type BringAction = 'list' | 'add' | 'remove' | 'claim' | 'unclaim';

export const createdGathering = z.object({
  code: gatheringCode,
  hostToken: z.string().regex(/^[\w-]{43}$/),
});
export type CreatedGathering = z.infer<typeof createdGathering>;

export const nightStart = z.object({ startedAt: z.string() });
