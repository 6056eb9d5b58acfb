import type { Transport } from './request';

export type TestCall = {
  /** For example "POST /api/account/login". */
  to: string;
  headers: Record<string, string>;
  body: any;
};

type Reply = [status: number, body?: unknown];

/**
 * Stands in for the web service. Gives each request its answer from `answers`, which may be a
 * promise, and records the requests. One without an answer fails like a lost connection.
 */
export class TestService {
  readonly calls: TestCall[] = [];
  /** The full address of each request, as a server's log would show it. */
  readonly urls: string[] = [];

  constructor(
    readonly answers: Record<string, Reply | ((call: TestCall) => Reply | Promise<Reply>)> = {},
  ) {}

  readonly transport: Transport = async (url, { method, headers, body }) => {
    const { pathname, search } = new URL(url);
    const call = { to: `${method} ${pathname}${search}`, headers, body: body && JSON.parse(body) };
    this.calls.push(call);
    this.urls.push(url);
    const answer = this.answers[call.to];
    if (!answer) throw new TypeError('Network request failed');
    const [status, reply] = typeof answer === 'function' ? await answer(call) : answer;
    const text = typeof reply === 'string' ? reply : JSON.stringify(reply ?? {});
    return new Response(text, { status });
  };

  /** Returns the requests since the previous call. */
  asked(): string[] {
    return this.calls.splice(0).map(({ to }) => to);
  }
}

/** Makes an answer that arrives only when the test calls `give`. */
export function laterAnswer(): { answer: () => Promise<Reply>; give: (reply: Reply) => void } {
  let give = (_reply: Reply) => {};
  const given = new Promise<Reply>((resolve) => (give = resolve));
  return { answer: () => given, give: (reply) => give(reply) };
}

/** Lets all work run that waits for neither a timer nor a later answer. */
export const flushPromises = () => new Promise((resolve) => setImmediate(resolve));
