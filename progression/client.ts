import {
  fetchJson,
  type JsonRequest,
  type RequestHeaders,
  type Transport,
} from '@/account/request';
import { invitationSessionHeaders, onInvitationIdentityChange } from '@/account/session-headers';
import { Stay } from '@/account/stay';
import { isSafeForTokens } from '@/account/web-origin';
import { failure, refusalCode } from '@/contracts/refusals';
import { urlOf } from '@/contracts/url';
import { settings } from '@/platform/settings';

type Options = {
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  transport?: Transport;
};

/** Speaks with the service about levels and badges, for whoever is signed in. */
export class ProgressionHttp {
  private readonly stay = new Stay();

  constructor(private readonly options: Options) {}

  /** Somebody else is signed in: whatever was asked until now comes to nothing. */
  invalidate(): void {
    this.stay.renew();
  }

  /** Rejects with a message that is the service's own code where it gave one. */
  async request(
    path: string,
    body?: unknown,
    method: JsonRequest['method'] = body === undefined ? 'GET' : 'POST',
  ): Promise<unknown> {
    const { endpoint, headers, transport } = this.options;
    const answer = await fetchJson(endpoint + path, {
      method,
      headers,
      body,
      guard: this.stay.guard(),
      transport,
    });
    if (!answer.ok) throw failure(refusalCode(answer.body) || 'unavailable');
    return answer.body;
  }
}

/** The base address that a client may use, or null when `origin` names none. */
export function progressionEndpoint(origin: string | undefined, allowHttp: boolean): string | null {
  const url = urlOf(origin ?? '');
  if (!url) return null;
  const { protocol, username, password, search, hash, href } = url;
  const allowed = protocol === 'https:' || (allowHttp && protocol === 'http:');
  return allowed && !username && !password && !search && !hash ? href.replace(/\/+$/, '') : null;
}

/** Null in a build whose service could be overheard: there are no levels then. */
export function progressionClient(): ProgressionHttp | null {
  const endpoint = progressionEndpoint(settings.webOrigin, true);
  if (!endpoint || !isSafeForTokens(endpoint)) return null;
  return new ProgressionHttp({ endpoint, headers: invitationSessionHeaders });
}

/** Calls `onChange` whenever somebody else, or nobody, is signed in; returns how to stop. */
export function watchProgressionIdentity(
  client: ProgressionHttp,
  onChange: () => void,
): () => void {
  return onInvitationIdentityChange(() => {
    client.invalidate();
    onChange();
  });
}
