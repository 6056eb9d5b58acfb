import type { HonoRequest } from 'hono';

import type { Store } from './database';
import { Refusal } from './refusal';

/**
 * Whether the data file has never had an account. It may then be the wrong file, for example because
 * a disk is not mounted.
 */
export const isBlank = (store: Store): boolean =>
  store.get("SELECT 1 FROM sqlite_sequence WHERE name = 'account' AND seq > 0") === undefined;

/** What only a phone sends that has been here before: its session, or the right to a code. */
const PROOFS = ['authorization', 'x-host-token', 'x-player-token'];

/**
 * Returns the error with which a request is answered. A phone forgets a session or a code that the
 * service does not know, so a blank file only makes it "unavailable".
 */
export function excuseBlankFile(error: unknown, request: HonoRequest, store: Store): unknown {
  if (!(error instanceof Refusal)) return error;
  const isSessionUnknown = error.status === 401 && request.header('authorization');
  if (!isSessionUnknown && error.code !== 'not_found') return error;
  if (!isBlank(store)) return error;

  // Before a phone opens a new table, it looks for its earlier ones, and would wait for any that is
  // "unavailable". With this refusal it goes on, and forgets nothing either.
  if (request.header('x-lumora-glance')) return new Refusal('not_open', {}, 503);
  // The status tells a user who has mistyped a code that there is no such gathering or table. Only a
  // phone that has read a gathering before adds a query, which says what it knows.
  const isKnown = PROOFS.some((name) => request.header(name)) || request.url.includes('?');
  const mayBeMistyped = request.method === 'GET' && !isKnown;
  return new Refusal('unavailable', {}, mayBeMistyped ? 404 : 503);
}
