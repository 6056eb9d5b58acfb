import { z } from 'zod';

import type { Gathering } from '@/contracts/gathering';

import { gatheringCode } from './invitation-code';

/** A gathering as this device may see it; without `event` when it could not be read. */
export type GatheringEntry = {
  code: string;
  event: Gathering | null;
  isHost: boolean;
  unavailable: boolean;
  /** The identity that it was read for. */
  identityRevision?: number;
};

export type BringAction = 'list' | 'add' | 'remove' | 'claim' | 'unclaim';

export const createdGathering = z.object({
  code: gatheringCode,
  hostToken: z.string().regex(/^[\w-]{43}$/),
});
export type CreatedGathering = z.infer<typeof createdGathering>;

/** The gatherings of the signed-in account, by their codes. */
export const hostedCodes = z
  .object({ gatherings: z.array(z.object({ code: gatheringCode })) })
  .transform(({ gatherings }) => gatherings.map(({ code }) => code));
export const attendedCodes = z
  .object({ codes: z.array(gatheringCode) })
  .transform(({ codes }) => codes);
export const nightStart = z.object({ startedAt: z.string() });
