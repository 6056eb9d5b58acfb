import { gzipSync } from 'node:zlib';

import { getConnInfo } from '@hono/node-server/conninfo';
import type { Context, Hono } from 'hono';
import { z } from 'zod';

import { nameKey, withoutControls } from '@/contracts/names';
import { isThisMachine } from '@/contracts/nearby';
import type { RefusalCode } from '@/contracts/refusals';
import { urlOf } from '@/contracts/url';

import type { Account, Accounts } from './accounts/accounts';
import { excuseBlankFile } from './blank-file';
import type { Store } from './database';
import { deviceOf, keepDevice } from './device';
import { logDaily, logFault } from './log';
import type { Proxies } from './proxies';
import { Refusal } from './refusal';

const BODY_LIMIT = 256 * 1024;
const DEPTH_LIMIT = 32;
/** Shorter answers are not compressed, because that would save next to nothing. */
const COMPRESSED_FROM = 500;

/** The reply to requests that only need to be confirmed. */
export const okReply = z.object({ ok: z.literal(true) });
export const OK = { ok: true } as const;

/** What a request tells about who sent it. */
export type Asker = {
  account: Account | null;
  /** The session token that was sent. If its session has ended, `account` is null. */
  token: string | null;
  /** The id of the guest's device. It opens that guest's replies, so it is never sent to others. */
  device: string | null;
  hostToken: string | null;
  playerToken: string | null;
  /** Whether the phone reads a table for a player who is not looking at it. */
  isGlance: boolean;
  /** For how many milliseconds the phone has not been touched; older apps don't tell. */
  untouchedMs: number;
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
  /**
   * Whether the reply to a reading request shows that the device is known here. Only then does the
   * request set the device's cookie.
   */
  knowsDevice?: (reply: Reply) => boolean;
};

export type Method = 'GET' | 'POST' | 'PUT' | 'PATCH' | 'DELETE';

/** Checks and parses each request, and sends what its handler returns, or why it was refused. */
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
        // Removes all fields that the schema does not name, so that nothing is sent by mistake.
        const reply = route.reply.parse(answer);
        if (method !== 'GET' || route.knowsDevice?.(reply)) keepDevice(context, asker);
        if (reply instanceof Response) return reply;
        forbidCaching(context);
        return send(context, JSON.stringify(reply));
      } catch (error) {
        return refuse(context, excuseBlankFile(error, context.req, this.store));
      }
    });
  }

  private askerOf(context: Context, body: unknown): Asker {
    const { req, env } = context;
    const token = /^Bearer ([\w-]{43})$/.exec(req.header('authorization') ?? '')?.[1] ?? null;
    // Some requests, such as a guest's reply, name their device in the body.
    const { deviceId } = (body ?? {}) as { deviceId?: string };
    return {
      account: token ? this.accounts.bySession(token) : null,
      token,
      device: deviceOf(context, deviceId),
      hostToken: req.header('x-host-token') ?? null,
      playerToken: req.header('x-player-token') ?? null,
      isGlance: req.header('x-lumora-glance') === '1',
      untouchedMs: Math.max(0, Number(req.header('x-lumora-untouched')) || 0),
      games: req.header('x-lumora-games') ?? '',
      address: env?.incoming ? this.senderOf(context) : '',
      origin: originOf(context),
    };
  }

  private senderOf(context: Context): string {
    const { req } = context;
    const { address } = getConnInfo(context).remote;
    const forwarded = req.header('x-forwarded-for');
    // A proxy may not pass on the host either. Browsers then still name it, as their page's origin.
    const asked = urlOf(req.header('origin') ?? req.url);
    if (!forwarded && this.proxies.isProxy(address) && asked && !isThisMachine(asked.hostname)) {
      logDaily(
        'The proxy does not pass on X-Forwarded-For, so a stranger’s wrong passwords can lock out everybody: see service/README.md.',
      );
    }
    return this.proxies.sender(address, forwarded);
  }
}

/**
 * Returns the address by which the service was asked. Phones use plain http only within their own
 * machine, so for any other host, a proxy handles https, even if it does not say so.
 */
export function originOf({ req }: Context): string {
  const { hostname, host } = new URL(req.url);
  const isPlain = isThisMachine(hostname) && req.header('x-forwarded-proto') !== 'https';
  return `${isPlain ? 'http' : 'https'}://${host}`;
}

/**
 * Sends a text, compressed if it is long: phones ask every few seconds, often with mobile plans
 * that count each byte. Answers that contain a secret must stay shorter than `COMPRESSED_FROM`,
 * because their compressed size could reveal something about the secret.
 */
export function send(context: Context, text: string, type = 'application/json'): Response {
  const headers = { 'content-type': type, vary: 'accept-encoding' };
  const unpacks = /\bgzip\b(?!\s*;\s*q=0)/.test(context.req.header('accept-encoding') ?? '');
  if (text.length < COMPRESSED_FROM || !unpacks) return context.body(text, 200, headers);
  return context.body(gzipSync(text), 200, { ...headers, 'content-encoding': 'gzip' });
}

/**
 * Answers depend on who asks, and a cache in front of the service would give one user's answer to
 * another.
 */
const forbidCaching = (context: Context) => context.header('cache-control', 'no-store');

export function refuse(context: Context, error: unknown): Response {
  forbidCaching(context);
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
    // This also happens when a phone loses its connection in the middle of a request, so it is not
    // logged as a fault.
    throw new Refusal('invalid');
  }
  const parsed = schema.safeParse(value);
  if (!parsed.success) throw new Refusal('invalid');
  return makeLegible(parsed.data) as Body;
}

/**
 * Returns what was sent, with spaces in place of the control characters in names: older apps send
 * them as they were pasted. Refuses a name of which nothing can be seen, and any other text that
 * contains the character 0.
 */
function makeLegible(value: unknown, field = ''): unknown {
  if (typeof value === 'string') {
    const isName = /names?$/i.test(field);
    const text = isName ? withoutControls(value).trim() : value;
    const isUnseen = isName && value !== '' && nameKey(text) === '';
    if (isUnseen || text.includes('\0')) throw new Refusal('invalid');
    return text;
  }
  if (Array.isArray(value)) return value.map((part) => makeLegible(part, field));
  if (typeof value !== 'object' || value === null) return value;
  const entries = Object.entries(value).map(([name, part]) => [name, makeLegible(part, name)]);
  return Object.fromEntries(entries);
}

async function readText(request: Request): Promise<string> {
  const length = request.headers.get('content-length');
  if (Number(length) > BODY_LIMIT) throw new Refusal('invalid');
  const text = length === null ? await readCounted(request) : await request.text();
  if (depthOf(text) > DEPTH_LIMIT) throw new Refusal('invalid');
  return text;
}

const streamOf = ({ body }: Request) => (body ?? []) as unknown as AsyncIterable<Uint8Array>;

/** Reads a body whose length was not stated, and stops once it is too long. */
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

/** Returns how deeply a JSON text is nested, without parsing it. */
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
