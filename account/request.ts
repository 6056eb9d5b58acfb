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
  /** Those that must first be read from the device are given as a function. */
  headers?: RequestHeaders | (() => Promise<RequestHeaders>);
  body?: unknown;
  /** Checked before and after every wait, so that nobody gets what was meant for somebody else. */
  guard?: Partial<Guard>;
  /** For everything together, the reading of the answer included. */
  timeoutMs?: number;
  /** When the line breaks, it is asked once more: only for what may reach the service twice. */
  repeatable?: boolean;
  transport?: Transport;
};

export type Answer = { ok: boolean; status: number; body: unknown };

/**
 * Asks the web service. Every status is an answer; only a failed exchange rejects. The service always
 * answers in JSON: anything else comes from in between, as a login page does, and is a line that
 * failed. What the answer holds is for the caller to parse.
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
