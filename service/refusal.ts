import type { ContentfulStatusCode } from 'hono/utils/http-status';

import type { RefusalCode } from '@/contracts/refusals';

const STATUS: Partial<Record<RefusalCode, ContentfulStatusCode>> = {
  invalid: 400,
  unauthorized: 401,
  unauthenticated: 401,
  signup_required: 401,
  forbidden: 403,
  not_allowed: 403,
  host_only: 403,
  email_unverified: 403,
  not_invited: 403,
  not_online: 403,
  not_open: 403,
  not_coming: 403,
  not_found: 404,
  expired: 410,
  rate_limited: 429,
  unavailable: 503,
};

/** An error that is sent to the app, which reads its code. */
export class Refusal extends Error {
  readonly status: ContentfulStatusCode;

  constructor(
    readonly code: RefusalCode,
    /** What else the app may need, such as the reason why a seat was lost. */
    readonly details: object = {},
    status?: ContentfulStatusCode,
  ) {
    super(code);
    this.status = status ?? STATUS[code] ?? 409;
  }
}
