import type { RefusalCode } from '@/contracts/refusals';

const SERVER_CODES = [
  'taken',
  'attendance_conflict',
  'claim_required',
  'unauthorized',
  'signup_required',
  'closed',
  'rsvp_closed',
  'limit',
  'forbidden',
  'not_found',
  'rate_limited',
  'invalid',
  'not_open',
  'not_invited',
  'not_online',
  'not_coming',
  'name_taken',
  'room_full',
  'already_started',
  'seat_conflict',
  'expired',
  'update_required',
] as const satisfies readonly RefusalCode[];

/**
 * Why the service refused, or empty without a known reason. "identity_changed" comes from the
 * client itself, when the user has signed in or out during the request.
 */
export type InvitationErrorCode = (typeof SERVER_CODES)[number] | 'identity_changed' | '';

export type InvitationErrorKind = 'invalid' | 'storage' | 'network' | 'http';

/** Why a call of the gatherings client failed. */
export class InvitationError extends Error {
  constructor(
    readonly kind: InvitationErrorKind,
    readonly status = 0,
    readonly code: InvitationErrorCode = '',
    /** Whether the service has accepted the change, and only the reading after it failed. */
    readonly made = false,
  ) {
    super(`invitation:${kind}:${status}`);
    this.name = 'InvitationError';
  }

  /**
   * Whether the request got no clear answer: the connection failed, the answer gave no known
   * reason, or the service limits the number of requests.
   */
  get unanswered(): boolean {
    const refused = this.code !== '' && this.code !== 'rate_limited';
    return this.kind === 'network' || (this.kind === 'http' && !refused);
  }
}

/**
 * Checks the service's own code, because a proxy may answer with a 404 while the service restarts.
 */
export const isGatheringGone = (error: unknown) =>
  error instanceof InvitationError && error.code === 'not_found';

/**
 * Returns the service's reason, or an empty text for one that this version of the app does not
 * know.
 */
export function knownCode(code: string): InvitationErrorCode {
  return SERVER_CODES.find((known) => known === code) ?? '';
}
