import { type Guest, MOST_GUESTS, type RsvpInput } from '@/contracts/guest';
import { Refusal } from '@/service/refusal';

import type { Visit } from './gatherings';
import type { Guests, ReplyOwner } from './guests';

/**
 * Saves a reply. `separate` tells that the earlier reply from this device is another person's: a
 * signed-in visitor is then added as a new guest, instead of having to claim that reply.
 */
export function saveReply(
  guests: Guests,
  { code, plan, guests: known, isHost, me, claimable, over }: Visit,
  reply: RsvpInput,
  owner: ReplyOwner,
  separate = false,
): Guest {
  if (!isHost && over) throw new Refusal('closed');
  if (!isHost && plan.rsvpClosed) throw new Refusal('rsvp_closed');
  if (me) return guests.change(me, reply);
  if (claimable && !separate) throw new Refusal('claim_required');
  if (known.length >= MOST_GUESTS) throw new Refusal('limit');
  return guests.add(code, reply, owner, { separate });
}

/** Links this device's reply to the account that asks; doing so again changes nothing. */
export function claimReply(guests: Guests, { me, claimable }: Visit, account: number): Guest {
  if (me && claimable) throw new Refusal('attendance_conflict');
  if (claimable) guests.claim(claimable, account);
  const reply = me ?? claimable;
  if (!reply) throw new Refusal('not_found');
  return reply;
}
