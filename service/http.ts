import { gzipSync } from 'node:zlib';

import { getConnInfo } from '@hono/node-server/conninfo';
import type { Context, Hono } from 'hono';
import { z } from 'zod';

import { nameKey } from '@/contracts/names';
import type { RefusalCode } from '@/contracts/refusals';

import type { Account, Accounts } from './accounts/accounts';
import type { Store } from './database';
import { deviceOf, keepDevice } from './device';
import { logFault } from './log';
import type { Proxies } from './proxies';
import { Refusal } from './refusal';

const BODY_LIMIT = 256 * 1024;
const DEPTH_LIMIT = 32;
/** Below that, packing saves next to nothing. */
const PACKED_FROM = 500;

/** For answers that the app only needs to know as a yes. */
export const okReply = z.object({ ok: z.literal(true) });
export const OK = { ok: true } as const;

/** Who asks, by everything that they can prove. */
export type Asker = {
  account: Account | null;
  /** The session that the account was proved with. */
  token: string | null;
  /** A guest's device; it opens that guest's replies, so it is never shown to anybody. */
  device: string | null;
  hostToken: string | null;
  playerToken: string | null;
  /** Looks at a table from the home page, without going there. */
  isGlance: boolean;
  games: string;
  address: string;
  origin: string;
};

export type Ask<Body> = Asker & {
  body: Body;
  param: (name: string) => string;
  query: (name: string) => string | undefined;
};

type Route<Body, Reply> = {
  body?: z.ZodType<Body>;
  reply: z.ZodType<Reply>;
  handle: (ask: Ask<Body>) => Reply | Promise<Reply>;
  /** Whether a mere look has found something that the device left here before. */
  knowsDevice?: (reply: Reply) => boolean;
};

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** Turns requests into parsed records, and what comes back into an answer or a refusal. */
export class Api {
  constructor(
    private readonly service: Hono,
    private readonly accounts: Accounts,
    private readonly proxies: Proxies,
    private readonly store: Store,
  ) {}

  on<Body = undefined, Reply = unknown>(method: Method, path: string, route: Route<Body, Reply>) {
    this.service.on(method, path, async (context) => {
      try {
        const body = route.body ? await readBody(context.req.raw, route.body) : (undefined as Body);
        const asker = this.askerOf(context, body);
        const answer = await route.handle({
          ...asker,
          body,
          param: (name) => context.req.param(name) ?? '',
          query: (name) => context.req.query(name),
        });
        await this.store.synced();
        // Parsed once more: nothing leaves that the record does not name.
        const reply = route.reply.parse(answer);
        if (method !== 'GET' || route.knowsDevice?.(reply)) keepDevice(context, asker);
        return reply instanceof Response ? reply : send(context, JSON.stringify(reply));
      } catch (error) {
        return refuse(context, error);
      }
    });
  }

  private askerOf(context: Context, body: unknown): Asker {
    const { req, env } = context;
    const token = /^Bearer ([\w-]{43})$/.exec(req.header('authorization') ?? '')?.[1] ?? null;
    // Replies name their device in the body.
    const { deviceId } = (body ?? {}) as { deviceId?: string };
    return {
      account: token ? this.accounts.bySession(token) : null,
      token,
      device: deviceOf(context, deviceId),
      hostToken: req.header('x-host-token') ?? null,
      playerToken: req.header('x-player-token') ?? null,
      isGlance: req.header('x-lumora-glance') === '1',
      games: req.header('x-lumora-games') ?? '',
      address: env?.incoming
        ? this.proxies.sender(
            getConnInfo({ env } as Context).remote.address,
            req.header('x-forwarded-for'),
          )
        : '',
      origin: originOf(context),
    };
  }
}

/** Where the asker finds this service, also behind a proxy that speaks https for it. */
export const originOf = ({ req }: Context): string =>
  new URL(req.url).origin.replace(/^https?/, (scheme) =>
    req.header('x-forwarded-proto') === 'https' ? 'https' : scheme,
  );

/**
 * Phones ask every few seconds, often on plans that count each byte. An answer that hands out a
 * secret is shorter: how well it packs could tell something of it.
 */
export function send(context: Context, text: string, type = 'application/json'): Response {
  const headers = { 'content-type': type, vary: 'accept-encoding' };
  const unpacks = /\bgzip\b(?!\s*;\s*q=0)/.test(context.req.header('accept-encoding') ?? '');
  if (text.length < PACKED_FROM || !unpacks) return context.body(text, 200, headers);
  return context.body(gzipSync(text), 200, { ...headers, 'content-encoding': 'gzip' });
}

export function refuse(context: Context, error: unknown): Response {
  if (error instanceof Refusal) {
    return context.json({ error: error.code, ...error.details }, error.status);
  }
  logFault(context.req.routePath, error);
  return context.json({ error: 'unavailable' satisfies RefusalCode }, 500);
}

export async function readBody<Body>(request: Request, schema: z.ZodType<Body>): Promise<Body> {
  let value: unknown;
  try {
    const text = await readText(request);
    value = text === '' ? undefined : JSON.parse(text);
  } catch {
    // Phones lose their line in the middle of a request: that is no fault of the service.
    throw new Refusal('invalid');
  }
  const parsed = schema.safeParse(value);
  if (!parsed.success || !isLegible(parsed.data)) throw new Refusal('invalid');
  return parsed.data;
}

/** Nobody could read or type a name with control characters; other texts may have lines. */
function isLegible(value: unknown, field = ''): boolean {
  if (typeof value === 'string') {
    if (!/names?$/i.test(field)) return !value.includes('\0');
    return !/\p{Cc}/u.test(value) && (value === '' || nameKey(value) !== '');
  }
  if (Array.isArray(value)) return value.every((part) => isLegible(part, field));
  return Object.entries(value ?? {}).every(([name, part]) => isLegible(part, name));
}

async function readText(request: Request): Promise<string> {
  const length = request.headers.get('content-length');
  if (Number(length) > BODY_LIMIT) throw new Refusal('invalid');
  const text = length === null ? await readCounted(request) : await request.text();
  if (depthOf(text) > DEPTH_LIMIT) throw new Refusal('invalid');
  return text;
}

const streamOf = ({ body }: Request) => (body ?? []) as unknown as AsyncIterable<Uint8Array>;

/** For a body of a length that nobody has stated. */
async function readCounted(request: Request): Promise<string> {
  const decoder = new TextDecoder();
  let text = '';
  let size = 0;
  for await (const part of streamOf(request)) {
    size += part.byteLength;
    if (size > BODY_LIMIT) throw new Refusal('invalid');
    text += decoder.decode(part, { stream: true });
  }
  return text;
}

/** How deeply a JSON text is nested, told without building anything. */
function depthOf(text: string): number {
  let depth = 0;
  let deepest = 0;
  let quoted = false;
  for (let index = 0; index < text.length; index += 1) {
    const letter = text[index]!;
    if (quoted && letter === '\\') index += 1;
    else if (letter === '"') quoted = !quoted;
    else if (!quoted && '[{'.includes(letter)) deepest = Math.max(deepest, (depth += 1));
    else if (!quoted && ']}'.includes(letter)) depth -= 1;
  }
  return deepest;
}
