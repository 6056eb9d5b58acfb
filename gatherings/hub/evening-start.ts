import type { InvitationClient } from '@/account/gatherings/client';
import type { GatheringEntry } from '@/account/gatherings/records';
import { nightIsNear, nuvraOver } from '@/gatherings/rules/stage';

/**
 * Returns whether the host has begun the evening on this device; null if they have not. That no
 * longer counts once the service knows of the start, or once the evening has been postponed: the
 * device then forgets it.
 */
export async function readStart(
  client: InvitationClient,
  { code, event }: Pick<GatheringEntry, 'code' | 'event'>,
  now: number,
): Promise<boolean | null> {
  if (!(await client.nightStarted(code))) return null;
  const counts =
    event === null ||
    (!event.startedAt &&
      nightIsNear(event, now) &&
      (await client.nightStarted(code, event.startsAt)));
  if (!counts) await client.forgetNight(code).catch(() => undefined);
  return counts;
}

/**
 * Tells the service that the evening has begun on this device, unless it knows. Returns whether the
 * service has accepted that.
 */
export async function reportStart(
  client: InvitationClient,
  { code, event, isHost }: GatheringEntry,
  now: number,
): Promise<boolean> {
  if (!isHost || !event || event.startedAt) return false;
  if (!nightIsNear(event, now) || nuvraOver(event, now)) return false;
  if (!(await client.nightStarted(code, event.startsAt))) return false;
  return (await client.startNight(code, event.startsAt)) !== null;
}
