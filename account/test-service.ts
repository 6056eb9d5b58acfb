import type { Transport } from './request';

export type TestCall = {
  /** "POST /api/account/login" */
  to: string;
  headers: Record<string, string>;
  body: any;
};

type Reply = [status: number, body?: unknown];

/**
 * The web service of a test: it answers each address as told, which may take as long as a promise
 * does, and remembers what it was asked. Whatever it was not told about cannot be reached.
 */
export class TestService {
  readonly calls: TestCall[] = [];
  /** Every address that was asked, as a log on the way would show it. */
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

  /** What was asked since the last time. */
  asked(): string[] {
    return this.calls.splice(0).map(({ to }) => to);
  }
}

/** An answer that the test gives when it is time. */
export function laterAnswer(): { answer: () => Promise<Reply>; give: (reply: Reply) => void } {
  let give = (_reply: Reply) => {};
  const given = new Promise<Reply>((resolve) => (give = resolve));
  return { answer: () => given, give: (reply) => give(reply) };
}

/** Lets everything run that waits for neither the clock nor a later answer. */
export const flushPromises = () => new Promise((resolve) => setImmediate(resolve));
