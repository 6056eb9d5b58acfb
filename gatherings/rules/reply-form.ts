import type { WebAccount } from '@/account/web-account/records';
import { avatarIdFromIndex, avatarIndexFromId, freeFace, suggestFace } from '@/contracts/avatars';
import type { Gathering } from '@/contracts/gathering';
import {
  GUEST_COLORS,
  type Guest,
  type GuestColor,
  rsvpInput,
  type RsvpInput,
} from '@/contracts/guest';

import { editedFields, mergeForm } from './merge-form';
import { countAdultsNamed } from './other-person';

/** A reply as it is being typed. */
export type ReplyForm = Omit<RsvpInput, 'adults' | 'kids'> & { adults: string; kids: string };

/** The reply form of an open page. */
export type OpenReply = {
  form: ReplyForm;
  /** The form as it would be without the user's changes. */
  untouched: ReplyForm;
  /** Whether the face is settled, so that typing a name no longer suggests another. */
  faceChosen: boolean;
  /** Whether the user has typed the number of adults, so that it no longer follows the name. */
  counted: boolean;
  /** Whether the user has said that this device's earlier reply is not theirs. */
  separate: boolean;
};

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

type Face = Pick<ReplyForm, 'avatarId' | 'color'>;

/**
 * Returns the face that goes with a name or, if another guest has it, the next free one: guests of
 * one name must not look alike.
 */
export function freeFaceFor(
  name: string,
  { guests, myGuestId }: Pick<Gathering, 'guests' | 'myGuestId'>,
): Face {
  const others = guests.filter(({ id }) => id !== myGuestId);
  const taken = others.map((guest) => guest.avatarId);
  const avatarId = freeFace(suggestFace(name), taken);
  return { avatarId, color: colorOfFace(avatarId) };
}

/**
 * Returns the number of adults that goes with a typed name: a second person in it counts, since few
 * users think of that themselves. `saved` is the user's reply; its number is only ever raised.
 */
export function adultsWith(name: string, saved: Guest | null): string {
  const named = countAdultsNamed(name);
  if (!saved) return String(named);
  const isJoined = named > countAdultsNamed(saved.name);
  return String(isJoined ? Math.max(named, saved.adults) : saved.adults);
}

/** What the app knows of its current user. */
export type DeviceUser = {
  /** False while the app is still finding out whether the user is signed in. */
  ready: boolean;
  account: WebAccount | null;
  /** The name and the face, counted from 0, of the device's own profile. */
  name: string;
  face: number;
  /** The e-mail address of the account that the profile belongs to; missing if it belongs to none. */
  profileOwner?: string;
};

/**
 * Returns a new reply with the user's usual name and face, if they are known. `accountChanged`: a
 * user has signed in or out since the app started. Without an account, the device's profile may then
 * be another person's.
 */
export function blankReply(
  { ready, account, name, face, profileOwner }: DeviceUser,
  accountChanged: boolean,
): ReplyForm {
  if (!ready) return BLANK_REPLY;
  const accountName = account?.name?.trim();
  // A new account takes over the device's profile, unless that belongs to another account.
  const isOwnProfile = account ? !profileOwner || profileOwner === account.email : !accountChanged;
  const known = accountName || (isOwnProfile ? name.trim() : '');
  if (!known) return BLANK_REPLY;
  const avatarId = accountName ? (account?.avatarId ?? 1) : avatarIdFromIndex(face);
  const adults = adultsWith(known, null);
  return { ...BLANK_REPLY, name: known, adults, avatarId, color: colorOfFace(avatarId) };
}

export function formOf({ id, isHost, adults, kids, ...reply }: Guest): ReplyForm {
  return { ...reply, adults: String(adults), kids: String(kids) };
}

export function replyOf({ name, adults, kids, ...form }: ReplyForm): RsvpInput {
  return { ...form, name: name.trim(), adults: Number(adults), kids: Number(kids) };
}

/**
 * Returns the fields whose number keeps the reply from being sent: it is too high, or a guest
 * who comes has left it empty.
 */
export function wrongNumbers(form: ReplyForm): unknown[] {
  const { error } = rsvpInput.safeParse({ ...replyOf(form), name: '-' });
  return error?.issues.map(({ path }) => path[0]) ?? [];
}

/** The user's own reply. */
export const ownReplyIn = ({ guests, myGuestId }: Gathering): Guest | null =>
  guests.find(({ id }) => id === myGuestId) ?? null;

/**
 * Returns the guest of a reply that this device sent before the user signed in, and that the user
 * may link to their account; null if there is none.
 */
export const claimableGuestIn = (event: Gathering): Guest | null =>
  event.isHost || ownReplyIn(event)
    ? null
    : (event.guests.find(({ id }) => id === event.claimableGuestId) ?? null);

/** The fields that are changed together. */
const FIELD_GROUPS = [['avatarId', 'color']] as const;

export const untouchedReply = (form: ReplyForm): OpenReply => ({
  form,
  untouched: form,
  faceChosen: form.name !== '',
  counted: false,
  separate: false,
});

/** Picks the reply form out of a larger state. */
export const openReplyOf = (open: OpenReply): OpenReply => {
  const { form, untouched, faceChosen, counted, separate } = open;
  return { form, untouched, faceChosen, counted, separate };
};

/** Whether the user has changed anything in the form. */
export const isTouched = ({ form, untouched }: OpenReply): boolean =>
  editedFields(form, untouched).length > 0;

/**
 * Returns the open form with `now` in place of what it began with, for example because the saved
 * reply was changed on another device, but keeps what the user has edited.
 */
export function followReply(open: OpenReply, now: ReplyForm): OpenReply {
  const { form, untouched, faceChosen } = open;
  const isFaceKnown = now.name !== '';
  // A face that was only suggested for the typed name gives way to the user's own.
  const { avatarId, color } = faceChosen || !isFaceKnown ? form : untouched;
  return {
    ...open,
    form: mergeForm({ ...form, avatarId, color }, untouched, now, FIELD_GROUPS),
    untouched: now,
    faceChosen: isFaceKnown || (faceChosen && avatarId !== untouched.avatarId),
  };
}

/**
 * Whether the form shows the saved reply unchanged. The colour is not compared, because it follows
 * the face.
 */
export function isSaved(guest: Guest | null, form: ReplyForm): boolean {
  const { color, ...reply } = replyOf(form);
  const parts = Object.keys(reply) as (keyof typeof reply)[];
  return guest !== null && parts.every((part) => guest[part] === reply[part]);
}
