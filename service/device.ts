import type { Context } from 'hono';
import { getCookie, setCookie } from 'hono/cookie';

import { uuid } from '@/contracts/fields';

const COOKIE = 'lumora-device';
/** No browser keeps one for longer. */
const LIFETIME_S = 400 * 24 * 60 * 60;

const nameIn = (text: string | undefined): string | null => uuid.safeParse(text).data ?? null;

/** Browsers send the cookie also for pages of other services on the same domain. */
const isOurs = ({ req }: Context): boolean => req.header('sec-fetch-site') !== 'same-site';

const keptBy = (context: Context): string | null =>
  isOurs(context) ? nameIn(getCookie(context, COOKIE)) : null;

/**
 * The name of the device that asks. Safari deletes what scripts keep after a week without a visit, and
 * the guest would be a stranger; the cookie stays, so it counts before the name that the app gives.
 */
export const deviceOf = (context: Context, named: string | undefined): string | null =>
  keptBy(context) ?? nameIn(context.req.header('x-device-id')) ?? named ?? null;

type Named = { device: string | null; origin: string };

/** Open pages read every few seconds, and need not be told each time. */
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
  context.header('cache-control', 'no-store');
}
