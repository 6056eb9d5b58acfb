import { InvitationError } from '@/account/invitation-error';
import type { Locale } from '@/contracts/locales';
import { failedWith } from '@/contracts/refusals';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { copy } from '@/words/app/copy';
import { shareFailed } from '@/words/share-failed';

/** Why an action failed; `errorText` puts it into words. */
export type Problem =
  | 'sessionExpired'
  | 'conflict'
  | 'claimRequired'
  | 'loadError'
  | 'storage'
  | 'invalid'
  | 'notFound'
  | 'forbidden'
  | 'rsvpClosed'
  | 'guestsFull'
  | 'closed'
  | 'limited'
  | 'notShared'
  | 'network';

/**
 * Whether the problem concerns the whole list: going to another screen does not clear its message.
 */
export const isListProblem = (problem: Problem) =>
  problem === 'loadError' || problem === 'sessionExpired';

/**
 * Whether the request failed for a temporary reason, such as a lost connection, and can be
 * repeated.
 */
export const isUnanswered = (problem: Problem) => problem === 'network' || problem === 'limited';

export const isExpired = (error: unknown) =>
  error instanceof InvitationError && error.status === 401;

export function problemOf(error: unknown): Problem {
  if (failedWith(error, 'not_shared')) return 'notShared';
  if (!(error instanceof InvitationError)) return 'network';
  const { kind, status, code } = error;
  // The request belonged to the previous user; the current one has no answer yet.
  if (code === 'identity_changed') return 'network';
  if (status === 401) return 'sessionExpired';
  if (code === 'attendance_conflict') return 'conflict';
  if (code === 'claim_required') return 'claimRequired';
  if (kind === 'storage') return 'storage';
  if (kind === 'invalid' || status === 400) return 'invalid';
  if (status === 404) return 'notFound';
  if (status === 403) return 'forbidden';
  if (code === 'rsvp_closed') return 'rsvpClosed';
  if (code === 'limit') return 'guestsFull';
  if (status === 409) return 'closed';
  return status === 429 ? 'limited' : 'network';
}

export function errorText(lang: Locale, problem: Problem): string {
  const { rsvpClosed } = nuvraGamesCopy[lang];
  const notShared = shareFailed[lang];
  return { ...journeyCopy[lang], ...guestRecoveryCopy[lang], rsvpClosed, notShared }[problem];
}

/** What has just been done, or cannot be done any more; `noticeText` puts it into words. */
export type Notice =
  'replied' | 'linked' | 'separate' | 'edited' | 'shared' | 'copied' | 'cancelled' | 'sitLate';

export function noticeText(lang: Locale, notice: Notice): string {
  const { linked, separate } = guestRecoveryCopy[lang];
  const { copied } = hostPageCopy[lang];
  const { shared, cancelled } = journeyCopy[lang];
  const replied = copy[lang].saved;
  const { saved: edited, sitLate } = nuvraPageCopy[lang];
  return { replied, linked, separate, edited, shared, copied, cancelled, sitLate }[notice];
}
