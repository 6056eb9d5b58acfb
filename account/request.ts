import { httpFetch } from '@/platform/http';

import { withDeadline } from './deadline';
import { serviceClock } from './service-clock';
import type { Guard } from './stay';
import { isSafeForTokens } from './web-origin';

export type RequestHeaders = Record<string, string>;

export type TransportOptions = {
  method: string;
  headers: RequestHeaders;
  body?: string;
  credentials: 'same-origin' | 'omit';
  redirect: 'error' | 'manual';
  signal?: AbortSignal;
};

export type Transport = (
  url: string,
  options: TransportOptions,
) => Promise<Pick<Response, 'ok' | 'status' | 'text'> & Partial<Pick<Response, 'headers'>>>;

export type JsonRequest = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** A function if the headers must first be read from the device. */
  headers?: RequestHeaders | (() => Promise<RequestHeaders>);
  body?: unknown;
  /**
   * Checked before and after each wait, so that an answer meant for one user never reaches the
   * next.
   */
  guard?: Partial<Guard>;
  /**
   * The limit for the whole exchange, including a second try and the reading of the answer. On
   * Android, only a request that may take longer than the limits in `tools/native/HttpClient.kt`
   * finds out that its connection is dead.
   */
  timeoutMs?: number;
  /**
   * Whether the request may be sent a second time if the first try fails: only for requests that
   * may reach the service twice.
   */
  repeatable?: boolean;
  transport?: Transport;
};

export type Answer = { ok: boolean; status: number; body: unknown };

/**
 * Sends a request to the web service, and returns the answer whatever its status is. Rejects if the
 * exchange fails, or if the answer is not JSON: then it comes, for example, from a network's login
 * page. The caller must check what the body contains.
 */
export async function fetchJson(
  url: string,
  {
    method = 'GET',
    headers = {},
    body,
    guard: { check = () => undefined, signal: cancel } = {},
    timeoutMs = 15_000,
    repeatable = false,
    transport = httpFetch,
  }: JsonRequest = {},
): Promise<Answer> {
  if (!isSafeForTokens(url)) throw new Error('Only this very machine may be asked without https');
  check();

  const send = async (signal: AbortSignal): Promise<Answer> => {
    const own = typeof headers === 'function' ? await headers() : headers;
    check();
    const response = await transport(url, {
      method,
      headers: { 'content-type': 'application/json', ...own },
      body: body === undefined ? undefined : JSON.stringify(body),
      credentials: 'same-origin',
      redirect: 'error',
      signal,
    });
    check();
    const text = await response.text();
    check();
    const answer = { ok: response.ok, status: response.status, body: JSON.parse(text) };
    serviceClock.adjust(response.headers?.get('date'));
    return answer;
  };
  const sendAgain = (signal: AbortSignal): Promise<Answer> =>
    send(signal).catch((error) => {
      check();
      if (signal.aborted) throw error;
      return send(signal);
    });
  try {
    return await withDeadline(timeoutMs, repeatable ? sendAgain : send, cancel);
  } catch (error) {
    check();
    throw error;
  }
}
