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

/** Why the service refused; "identity_changed" is the client's own, for an account replaced meanwhile. */
export type InvitationCode = (typeof SERVER_CODES)[number] | 'identity_changed' | '';

export type InvitationErrorKind = 'invalid' | 'storage' | 'network' | 'http';

/** The one way in which the gatherings client fails. */
export class InvitationError extends Error {
  constructor(
    readonly kind: InvitationErrorKind,
    readonly status = 0,
    readonly code: InvitationCode = '',
    /** The change was made; only how things stand now could not be read. */
    readonly made = false,
  ) {
    super(`invitation:${kind}:${status}`);
    this.name = 'InvitationError';
  }

  /** The line failed, or the service did: neither has said anything about what was asked for. */
  get unanswered(): boolean {
    const refused = this.code !== '' && this.code !== 'rate_limited';
    return this.kind === 'network' || (this.kind === 'http' && !refused);
  }
}

/** The service's own word for it: with a 404 alone, a proxy may answer while the service restarts. */
export const isGatheringGone = (error: unknown) =>
  error instanceof InvitationError && error.code === 'not_found';

/** A reason that this version of the app does not know counts as none. */
export function knownCode(code: string): InvitationCode {
  return SERVER_CODES.find((known) => known === code) ?? '';
}
