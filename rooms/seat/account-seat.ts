import { z } from 'zod';

import { fetchJson, type RequestHeaders, type Transport } from '@/account/request';
import { Stay } from '@/account/stay';
import { failedWith, failure } from '@/contracts/refusals';
import { apiError } from '@/rooms/requests/room-error';

const session = z.object({ email: z.string().min(1).toLowerCase() });

const accountSeat = z.object({ playerId: z.string(), name: z.string(), avatarId: z.int() });
/** The signed-in account's seat at a table, whichever device took it. */
export type AccountSeat = z.infer<typeof accountSeat>;

const seatReply = z.object({ seat: accountSeat.nullable() });

type Options = {
  /** The address of the web service; empty if the build has none. */
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  transport?: Transport;
};

function parse<T>(schema: z.ZodType<T>, reply: unknown): T {
  const { success, data } = schema.safeParse(reply);
  if (!success) throw failure('unavailable');
  return data;
}

const pathOf = (code: string) => `/api/play/rooms/${encodeURIComponent(code)}/account`;

/**
 * Binds seats to the signed-in account, so that it can take them over on another device. Requests
 * from before `invalidate()` fail with "identity_changed": another user may have signed in, or the
 * screen that sent them has closed.
 */
export class RoomAccountSeat {
  private readonly stay = new Stay();

  constructor(private readonly options: Options) {}

  get revision(): number {
    return this.stay.revision;
  }

  invalidate(): void {
    this.stay.renew();
  }

  /**
   * Returns the signed-in account, or null if there is none. The device stores the seats of each
   * account apart.
   */
  async account(): Promise<string | null> {
    const { check } = this.stay.guard();
    const { authorization } = await this.options.headers();
    check();
    // Without a session, the player is not signed in, and the service need not be asked.
    if (!authorization) return null;
    try {
      return parse(session, await this.request('/api/account/session')).email;
    } catch (error) {
      if (failedWith(error, 'unauthenticated')) return null;
      throw error;
    }
  }

  async lookup(code: string): Promise<AccountSeat | null> {
    return parse(seatReply, await this.request(pathOf(code))).seat;
  }

  /**
   * Binds the seat with this `token` to the account. Returns the table as the service sent it,
   * unchecked.
   */
  claim(code: string, token: string): Promise<unknown> {
    return this.request(pathOf(code), { action: 'claim', token });
  }

  /**
   * Takes the account's seat over with a new token. `before` saves this token on the device, so
   * that the request can be repeated if its answer is lost; `refused` corrects what was saved.
   */
  async recover(
    code: string,
    { requestId, token }: { requestId: string; token: string },
    before: () => Promise<void>,
    refused: (code: 'seat_recovered' | 'recovery_limit') => Promise<void>,
  ): Promise<unknown> {
    const { check } = this.stay.guard();
    await before();
    check();
    try {
      return await this.request(pathOf(code), { action: 'recover', requestId, token });
    } catch (error) {
      if (failedWith(error, 'seat_recovered')) await refused('seat_recovered');
      if (failedWith(error, 'recovery_limit')) await refused('recovery_limit');
      check();
      throw error;
    }
  }

  private async request(path: string, body?: object): Promise<unknown> {
    const { endpoint, headers, transport } = this.options;
    const answer = await fetchJson(endpoint + path, {
      method: body ? 'POST' : 'GET',
      headers,
      body,
      guard: this.stay.guard(),
      transport,
    });
    if (answer.ok) return answer.body;
    throw apiError(answer.body);
  }
}

/**
 * Returns what `request` gives, but fails if the signed-in user has changed since `revision` was
 * read. No screen uses it.
 */
export async function roomIdentityResult<T>(
  revision: number,
  revisionNow: () => number,
  request: Promise<T>,
): Promise<T> {
  const result = await request;
  if (revisionNow() !== revision) throw failure('identity_changed');
  return result;
}
