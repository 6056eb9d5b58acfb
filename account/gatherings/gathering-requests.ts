import { InvitationError, knownCode } from '@/account/invitation-error';
import {
  fetchJson,
  type JsonRequest,
  type RequestHeaders,
  type Transport,
} from '@/account/request';
import { refusalCode } from '@/contracts/refusals';

import { gatheringCode } from './invitation-code';
import { parse } from './records';

type RequestPorts = {
  origin: string;
  transport: Transport | undefined;
  deviceId: () => Promise<string>;
  /** Reads the token that makes this device the host of a gathering, or null. */
  hostToken: (code: string) => Promise<string | null>;
  /** Reads the headers that tell the service who is signed in. */
  sessionHeaders: () => Promise<RequestHeaders>;
  identityRevision: () => number;
};

/**
 * What happens when the host token or the session cannot be read from the device's store: the
 * request fails ("needed"), or is sent without it ("if-readable").
 */
export type StoreNeed = 'needed' | 'if-readable';

type Call = Pick<JsonRequest, 'method' | 'body' | 'repeatable'> & {
  headers?: RequestHeaders;
  /** The `identityRevision` of the user for whom the request is made; the present one if missing. */
  revision?: number;
};

/** Returns where the service has the gathering. */
export const pathOf = (code: string) => `/api/nuvra/${parse(gatheringCode, code)}`;

/**
 * Sends requests about gatherings with the headers that tell the service who asks: the device, the
 * host of the gathering, and the signed-in user. A request fails if the user signs in or out before
 * its answer has arrived.
 */
export class GatheringRequests {
  constructor(private readonly ports: RequestPorts) {}

  async send(
    path: string,
    { headers = {}, revision = this.revision, repeatable = true, ...call }: Call = {},
  ): Promise<unknown> {
    // A host token is enough for the service, so the request is sent even if the session cannot be
    // read.
    const session = 'x-host-token' in headers ? 'if-readable' : 'needed';
    const answer = await fetchJson(this.ports.origin + path, {
      ...call,
      repeatable,
      headers: async () => ({ ...(await this.session(session)), ...headers }),
      guard: { check: () => this.ensureIdentity(revision) },
      transport: this.ports.transport,
    }).catch((error) => {
      throw error instanceof InvitationError ? error : new InvitationError('network');
    });
    if (!answer.ok) {
      throw new InvitationError('http', answer.status, knownCode(refusalCode(answer.body)));
    }
    return answer.body;
  }

  /** Sends a request of the gathering's host. `path` begins at the gathering. */
  async sendAsHost(
    code: string,
    method: JsonRequest['method'],
    path: string,
    body?: object,
    token?: StoreNeed,
  ): Promise<unknown> {
    const address = pathOf(code) + path;
    const headers = await this.hostHeaders(code, token);
    return this.send(address, { method, headers, body });
  }

  async hostHeaders(code: string, needed: StoreNeed = 'needed'): Promise<RequestHeaders> {
    const reading = this.ports.hostToken(code);
    const token = await (needed === 'needed' ? reading : reading.catch(() => null));
    return token ? { 'x-host-token': token } : {};
  }

  /** Returns the headers for requests that guests may send, too. */
  async whoHeaders(code: string, token?: StoreNeed): Promise<RequestHeaders> {
    return { 'x-device-id': await this.ports.deviceId(), ...(await this.hostHeaders(code, token)) };
  }

  async isSignedIn(): Promise<boolean> {
    const { revision } = this;
    // The session cannot be read during a sign-in, which counts as a change of user.
    const session = this.session('needed').finally(() => this.ensureIdentity(revision));
    return 'authorization' in (await session);
  }

  /** Changes whenever the user signs in or out. */
  get revision(): number {
    return this.ports.identityRevision();
  }

  /** Fails if the user has signed in or out since the revision was read. */
  ensureIdentity(revision: number): void {
    if (revision !== this.revision) throw new InvitationError('http', 401, 'identity_changed');
  }

  private async session(needed: StoreNeed): Promise<RequestHeaders> {
    try {
      return await this.ports.sessionHeaders();
    } catch {
      if (needed === 'needed') throw new InvitationError('storage');
      return {};
    }
  }
}
