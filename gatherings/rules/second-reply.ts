import type { Gathering } from '@/contracts/gathering';
import { type Guest, rsvpInput } from '@/contracts/guest';

import { adultsNamed, countAdultsNamed, isNamedInBoth } from './other-person';
import { formOf, freeFaceFor, type ReplyForm, replyOf } from './reply-form';

/**
 * Adds the people of a second reply to the saved one, which keeps its face. Returns null if one
 * reply can't say it for both: only one of them comes, they are too many, or the second person
 * belongs to the first reply already. `names` are the names of both.
 */
export function addToReply(saved: Guest, form: ReplyForm, names: string): ReplyForm | null {
  const isComing = form.status !== 'no';
  // Both may bring "the kids", who are not one person.
  const isListed = adultsNamed(form.name).some((name) => isNamedInBoth(saved.name, name));
  if (isComing !== (saved.status !== 'no') || isListed) return null;
  const { adults, kids } = replyOf(form);
  // A number that still stands there from the first reply does not tell how many come with the
  // second person.
  const named = countAdultsNamed(form.name);
  const more = {
    adults: adults === saved.adults ? named : adults,
    kids: kids === saved.kids ? 0 : kids,
  };
  // A user who has added one person to the number of a whole family has counted them all, unless
  // there would be fewer adults than names.
  const family = saved.adults + saved.kids;
  const isForAll =
    family > 2 &&
    adults + kids === family + named &&
    adults >= countAdultsNamed(saved.name) + named &&
    (adults === saved.adults || kids === saved.kids);
  const total = isForAll
    ? { adults, kids }
    : { adults: saved.adults + more.adults, kids: saved.kids + more.kids };
  const both: ReplyForm = {
    ...formOf(saved),
    // A guest who has just said that they come must not be listed under “Maybe”.
    status: form.status === 'coming' ? 'coming' : saved.status,
    adults: String(total.adults),
    kids: String(total.kids),
  };
  // If the names are too long for one reply, the first person's stands for all.
  const replies = [names, saved.name].map((name) => ({ ...both, name }));
  return replies.find((reply) => rsvpInput.safeParse(replyOf(reply)).success) ?? null;
}

/** Returns the second reply in place of the saved one, without the first person's face. */
export function replaceReply(saved: Guest, form: ReplyForm, event: Gathering): ReplyForm {
  const isFaceChosen = form.avatarId !== saved.avatarId;
  return { ...form, ...(!isFaceChosen && freeFaceFor(form.name, event)) };
}
