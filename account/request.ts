import { httpFetch } from '@/platform/http';

import { withDeadline } from './deadline';
import { isProtected } from './web-origin';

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
) => Promise<Pick<Response, 'ok' | 'status' | 'text'>>;

export type Exchange = {
  method?: 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';
  /** Those that must first be read from the device are given as a function. */
  headers?: RequestHeaders | (() => Promise<RequestHeaders>);
  body?: unknown;
  /**
   * Throws when nobody may have the answer any more, as after a change of account. It is asked
   * before and after every wait.
   */
  ensureCurrent?: () => void;
  signal?: AbortSignal;
  /** For everything together, the reading of the answer included. */
  timeoutMs?: number;
  transport?: Transport;
};

/** `body` is undefined when the answer was not JSON. */
export type Answer = { ok: boolean; status: number; body: unknown };

/**
 * Asks the web service. Every status is an answer; only a failed exchange rejects. What the answer
 * holds is for the caller to parse.
 */
export async function exchange(
  url: string,
  {
    method = 'GET',
    headers = {},
    body,
    ensureCurrent = () => undefined,
    signal: cancel,
    timeoutMs = 15_000,
    transport = httpFetch,
  }: Exchange = {},
): Promise<Answer> {
  if (!isProtected(url)) throw new Error('Only this very machine may be asked without https');
  ensureCurrent();

  const send = async (signal: AbortSignal): Promise<Answer> => {
    const own = typeof headers === 'function' ? await headers() : headers;
    ensureCurrent();
    const response = await transport(url, {
      method,
      headers: { 'content-type': 'application/json', ...own },
      body: body === undefined ? undefined : JSON.stringify(body),
      credentials: 'same-origin',
      redirect: 'error',
      signal,
    });
    ensureCurrent();
    const text = await response.text();
    ensureCurrent();
    return { ok: response.ok, status: response.status, body: parsed(text) };
  };
  return withDeadline(timeoutMs, send, cancel);
}

function parsed(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}

/** The service names the reason of a refusal in `error`. */
export function refusalCode({ body }: Answer): string {
  const { error } = (body ?? {}) as { error?: unknown };
  return typeof error === 'string' ? error : '';
}
