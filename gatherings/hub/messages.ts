import { InvitationError } from '@/account/gatherings/invitation-error';
import type { Locale } from '@/contracts/locales';
import { nuvraGamesCopy } from '@/gatherings/copy/games';
import { guestRecoveryCopy } from '@/gatherings/copy/guest-recovery';
import { hostPageCopy } from '@/gatherings/copy/host-page';
import { journeyCopy } from '@/gatherings/copy/journey';
import { nuvraPageCopy } from '@/gatherings/copy/page';
import { copy } from '@/words/app/copy';

/** Why something did not work, kept apart from the language it is told in. */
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
  | 'network';

/** What keeps the list from being read matters wherever the user goes. */
export const isListProblem = (problem: Problem) =>
  problem === 'loadError' || problem === 'sessionExpired';

/** Nothing has been said about what was asked for: it can be asked for again. */
export const isUnanswered = (problem: Problem) => problem === 'network' || problem === 'limited';

export const isExpired = (error: unknown) =>
  error instanceof InvitationError && error.status === 401;

export function problemOf(error: unknown): Problem {
  if (!(error instanceof InvitationError)) return 'network';
  const { kind, status, code } = error;
  // Whoever asks now has yet to get an answer.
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
  return { ...journeyCopy[lang], ...guestRecoveryCopy[lang], rsvpClosed }[problem];
}

/** What has just worked. */
export type Notice =
  'replied' | 'linked' | 'separate' | 'edited' | 'shared' | 'copied' | 'cancelled';

export function noticeText(lang: Locale, notice: Notice): string {
  const { linked, separate } = guestRecoveryCopy[lang];
  const { copied } = hostPageCopy[lang];
  const { shared, cancelled } = journeyCopy[lang];
  const replied = copy[lang].saved;
  const edited = nuvraPageCopy[lang].saved;
  return { replied, linked, separate, edited, shared, copied, cancelled }[notice];
}
