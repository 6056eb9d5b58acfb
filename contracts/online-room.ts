import { z } from 'zod';

import type { Instant } from './date-format';
import { avatarId, uuid } from './fields';
import { actualStartOf, DEFAULT_ROOM_OPENS_MINUTES, type Gathering } from './gathering';
import { GUEST_COLORS, GUEST_STATUSES, type Guest } from './guest';
import type { RefusalCode } from './refusals';
import { ROOM_GAMES } from './table/games';

/** What guests can say in the online room of a gathering; each reads it in their own language. */
export const ROOM_PHRASES = [
  'arrived',
  'whoReady',
  'missYou',
  'brb',
  'letsStart',
  'goodNight',
] as const;
export const ROOM_EMOJI = ['👏', '😂', '❤️', '🔥', '☕'] as const;

export const ROOM_PRESENCE = ['here', 'onTheWay', 'notYet'] as const;
export type RoomPresence = (typeof ROOM_PRESENCE)[number];
export const HERE_WINDOW_MS = 20_000;
export const ON_THE_WAY_WINDOW_MS = 600_000;

/** How many messages and emoji a room keeps. */
export const ROOM_EVENT_LIMIT = 50;

/** The reasons for which the service does not let a user into the room. */
export const ROOM_REFUSALS = [
  'not_online',
  'not_open',
  'not_invited',
  'not_found',
] as const satisfies readonly RefusalCode[];

export const nuvraRoomSay = z.discriminatedUnion('kind', [
  z.object({ kind: z.literal('phrase'), value: z.enum(ROOM_PHRASES) }),
  z.object({ kind: z.literal('emoji'), value: z.enum(ROOM_EMOJI) }),
]);
export type OnlineRoomSay = z.infer<typeof nuvraRoomSay>;

export const nuvraRoomMember = z.object({
  guestId: uuid,
  name: z.string(),
  avatarId,
  color: z.enum(GUEST_COLORS),
  isHost: z.boolean(),
  status: z.enum(GUEST_STATUSES),
  presence: z.enum(ROOM_PRESENCE),
  timeZone: z.string().nullable(),
  /**
   * The game, if the member is at one of the evening's tables. Older services do not tell it. A game
   * that this version of the app does not know counts as missing, so that the room still opens.
   */
  game: z.enum(ROOM_GAMES).optional().catch(undefined),
});
export type OnlineRoomMember = z.infer<typeof nuvraRoomMember>;

export const nuvraRoomEvent = z.object({
  id: z.int(),
  guestId: uuid,
  kind: z.enum(['phrase', 'emoji']),
  /** Free text, so that a newer phrase does not break the room of an older app. */
  value: z.string(),
  at: z.string(),
});
export type OnlineRoomEvent = z.infer<typeof nuvraRoomEvent>;

export const nuvraRoomView = z.object({
  code: z.string().length(8),
  opensAt: z.string(),
  open: z.boolean(),
  meGuestId: uuid,
  members: z.array(nuvraRoomMember),
  events: z.array(nuvraRoomEvent),
  /** Sent with the next request, so that the answer holds only newer events. */
  cursor: z.int(),
});
export type OnlineRoomView = z.infer<typeof nuvraRoomView>;

export function roomOpensAt(
  startsAt: string | Date,
  minutes: number = DEFAULT_ROOM_OPENS_MINUTES,
): Date {
  return new Date(new Date(startsAt).getTime() - minutes * 60_000);
}

/**
 * Returns how many minutes before the planned start the room opens: as the host has chosen, or as soon
 * as they begin the evening. Phones hear of an early opening only by this number.
 */
export function roomLead(
  plan: Pick<Gathering, 'startsAt' | 'startedAt' | 'roomOpensMinutes'>,
): number {
  const early = Date.parse(plan.startsAt) - actualStartOf(plan);
  return Math.max(plan.roomOpensMinutes ?? DEFAULT_ROOM_OPENS_MINUTES, Math.ceil(early / 60_000));
}

type RoomWindow = Pick<Gathering, 'closed' | 'roomOpensMinutes' | 'endsAt'> & {
  startsAt: string | Date;
};

export function roomIsOpen(gathering: RoomWindow, now: number): boolean {
  const opensAt = roomOpensAt(gathering.startsAt, gathering.roomOpensMinutes ?? undefined);
  return !gathering.closed && opensAt.getTime() <= now && now < Date.parse(gathering.endsAt);
}

export function mayEnterRoom(guest: Pick<Guest, 'isHost' | 'status'> | null | undefined): boolean {
  return !!guest && (guest.isHost || guest.status !== 'no');
}

export function presenceOf(
  lastSeen: Instant | null | undefined,
  onTheWayAt: Instant | null | undefined,
  now: number,
): RoomPresence {
  // False for a time that is missing or cannot be read.
  const within = (time: Instant | null | undefined, window: number) =>
    now - new Date(time ?? NaN).getTime() <= window;
  if (within(lastSeen, HERE_WINDOW_MS)) return 'here';
  const coming = [lastSeen, onTheWayAt].some((time) => within(time, ON_THE_WAY_WINDOW_MS));
  return coming ? 'onTheWay' : 'notYet';
}
