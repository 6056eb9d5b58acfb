import type { Gathering } from './gathering';
import { roomLead } from './online-room';

/**
 * What the host has decided about a gathering, without what depends on its guests or on who asks.
 */
export type Plan = Omit<
  Gathering,
  'code' | 'isHost' | 'guests' | 'counts' | 'myGuestId' | 'claimableGuestId'
>;

/**
 * Who may see each part of the plan: only the host and those who are coming see the address and the
 * map pin. A part that is missing here is never sent.
 */
const SEEN_BY: Record<keyof Plan, 'everybody' | 'who comes'> = {
  name: 'everybody',
  occasionLabel: 'everybody',
  template: 'everybody',
  startsAt: 'everybody',
  endsAt: 'everybody',
  startedAt: 'everybody',
  timezone: 'everybody',
  locale: 'everybody',
  city: 'everybody',
  address: 'who comes',
  place: 'who comes',
  placeKind: 'everybody',
  roomOpensMinutes: 'everybody',
  closed: 'everybody',
  rsvpClosed: 'everybody',
};

/** Returns the plan as the host and those who are coming see it, or as everybody else does. */
export function visiblePlan(plan: Plan, takesPart: boolean): Plan {
  const seen = Object.entries(SEEN_BY).filter(([, who]) => takesPart || who === 'everybody');
  const parts = seen.map(([part]) => [part, plan[part as keyof Plan]]);
  const roomOpensMinutes = roomLead(plan);
  return { address: null, place: null, ...Object.fromEntries(parts), roomOpensMinutes };
}
