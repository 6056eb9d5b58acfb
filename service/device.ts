import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';

import { uuid } from '@/contracts/fields';

const COOKIE = 'lumora-device';
/** Browsers keep no cookie for longer than 400 days. */
const LIFETIME_S = 400 * 24 * 60 * 60;

const nameIn = (text: string | undefined): string | null => uuid.safeParse(text).data ?? null;

/**
 * False for requests from another service on the same domain: browsers send the cookie with these,
 * too.
 */
const isOurs = ({ req }: Context): boolean => req.header('sec-fetch-site') !== 'same-site';

const keptBy = (context: Context): string | null =>
  isOurs(context) ? nameIn(getCookie(context, COOKIE)) : null;

/**
 * Returns the id of the device that asks. The cookie comes before the id that the app sends: Safari
 * deletes what scripts have stored after a week without a visit, and the app would then send a new
 * id.
 */
export const deviceOf = (context: Context, named: string | undefined): string | null =>
  keptBy(context) ?? nameIn(context.req.header('x-device-id')) ?? named ?? null;

type Named = { device: string | null; origin: string };

/**
 * Sets the device's cookie, but not for reading requests that already sent it: open pages make one
 * every few seconds.
 */
export function keepDevice(context: Context, { device, origin }: Named): void {
  const isTold = context.req.method === 'GET' && keptBy(context) !== null;
  if (device === null || isTold || !isOurs(context)) return;
  setCookie(context, COOKIE, device, {
    path: '/api',
    maxAge: LIFETIME_S,
    httpOnly: true,
    sameSite: 'Strict',
    secure: origin.startsWith('https:'),
  });
}
