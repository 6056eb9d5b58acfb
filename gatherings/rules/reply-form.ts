import { avatarIdFromIndex, avatarIndexFromId } from '@/contracts/avatars';
import type { Gathering } from '@/contracts/gathering';
import { GUEST_COLORS, type Guest, type GuestColor, type RsvpInput } from '@/contracts/guest';

import { follow } from './follow';

/** A reply as it is being typed. */
export type ReplyForm = Omit<RsvpInput, 'adults' | 'kids'> & { adults: string; kids: string };

export const BLANK_REPLY: ReplyForm = {
  name: '',
  status: 'coming',
  adults: '1',
  kids: '0',
  avatarId: 1,
  color: 'mint',
};

export const colorOfFace = (avatarId: number): GuestColor =>
  GUEST_COLORS[avatarIndexFromId(avatarId) % GUEST_COLORS.length]!;

/** What the app knows of its current user. */
export type DeviceUser = {
  /** False while the app is still finding out whether the user is signed in. */
  ready: boolean;
  account: { name?: string | null; avatarId?: number | null } | null;
  /** The name and the face, counted from 0, of the device's own profile. */
  name: string;
  face: number;
};

/**
 * Returns a new reply with the user's usual name and face, if they are known. `accountChanged`: a
 * user has signed in or out since the app started, so the device's profile may be another person's.
 */
export function blankReply(
  { ready, account, name, face }: DeviceUser,
  accountChanged: boolean,
): ReplyForm {
  if (!ready) return BLANK_REPLY;
  const known = account ? account.name?.trim() : accountChanged ? '' : name.trim();
  if (!known) return BLANK_REPLY;
  const avatarId = account ? (account.avatarId ?? 1) : avatarIdFromIndex(face);
  return { ...BLANK_REPLY, name: known, avatarId, color: colorOfFace(avatarId) };
}

export function formOf({ name, status, adults, kids, avatarId, color }: Guest): ReplyForm {
  return { name, status, adults: String(adults), kids: String(kids), avatarId, color };
}

export function replyOf({ name, adults, kids, ...form }: ReplyForm): RsvpInput {
  return { ...form, name: name.trim(), adults: Number(adults), kids: Number(kids) };
}

/** The user's own reply. */
export const replyIn = ({ guests, myGuestId }: Gathering): Guest | null =>
  guests.find(({ id }) => id === myGuestId) ?? null;

const FIELD_GROUPS = [['name'], ['status'], ['adults'], ['kids'], ['avatarId', 'color']] as const;

/**
 * Returns the open form with what has changed in the saved reply, for example on another device,
 * but keeps what the user has edited. `blank` is how the form began if there was no reply yet.
 */
export function followReply(
  form: ReplyForm,
  before: Gathering,
  now: Gathering,
  blank: ReplyForm,
): ReplyForm {
  const [old, mine] = [replyIn(before), replyIn(now)];
  return mine ? follow(form, old ? formOf(old) : blank, formOf(mine), FIELD_GROUPS) : form;
}

/**
 * Whether the form shows the saved reply unchanged. The colour is not compared, because it follows
 * the face.
 */
export function isSaved(guest: Guest | null, form: ReplyForm): boolean {
  const reply = replyOf(form);
  const parts = ['name', 'status', 'adults', 'kids', 'avatarId'] as const;
  return guest !== null && parts.every((part) => guest[part] === reply[part]);
}
