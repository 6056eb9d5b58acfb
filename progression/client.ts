import {
  fetchJson,
  type JsonRequest,
  type RequestHeaders,
  type Transport,
} from '@/account/request';
import { Stay } from '@/account/stay';
import {
  invitationSessionHeaders,
  onInvitationIdentityChange,
} from '@/account/web-account/session-headers';
import { isSafeForTokens } from '@/account/web-origin';
import { failure, refusalCode } from '@/contracts/refusals';
import { urlOf } from '@/contracts/url';
import { settings } from '@/platform/settings';

type Options = {
  endpoint: string;
  headers: () => Promise<RequestHeaders>;
  transport?: Transport;
};

/** Sends requests about the levels and badges of the signed-in user. */
export class ProgressionHttp {
  private readonly stay = new Stay();

  constructor(private readonly options: Options) {}

  /** Cancels all requests under way, because the user has changed or the screen has closed. */
  invalidate(): void {
    this.stay.renew();
  }

  /** Rejects with an error whose message is the refusal code of the service, if it has sent one. */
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

/**
 * Returns `origin` without slashes at its end, or null if it is not a plain https address. With
 * `allowHttp`, http is accepted too.
 */
export function progressionEndpoint(origin: string | undefined, allowHttp: boolean): string | null {
  const url = urlOf(origin ?? '');
  if (!url) return null;
  const { protocol, username, password, search, hash, href } = url;
  const allowed = protocol === 'https:' || (allowHttp && protocol === 'http:');
  return allowed && !username && !password && !search && !hash ? href.replace(/\/+$/, '') : null;
}

/**
 * Returns null if the build names no service address to which tokens may be sent. The app then has
 * no levels.
 */
export function progressionClient(): ProgressionHttp | null {
  const endpoint = progressionEndpoint(settings.webOrigin, true);
  if (!endpoint || !isSafeForTokens(endpoint)) return null;
  return new ProgressionHttp({ endpoint, headers: invitationSessionHeaders });
}

/** Calls `onChange` whenever the user signs in or out. Returns a function that stops this. */
export function watchProgressionIdentity(
  client: ProgressionHttp,
  onChange: () => void,
): () => void {
  return onInvitationIdentityChange(() => {
    client.invalidate();
    onChange();
  });
}
