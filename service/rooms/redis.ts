import { RedisDriver } from '@colyseus/redis-driver';
import { RedisPresence } from '@colyseus/redis-presence';
import { Redis } from 'ioredis';

import { messageOf } from '@/service/process';

const PATIENCE_MS = 5000;

/** Where several rooms services find each other; fails when nobody there speaks as Redis does. */
export async function connectRedis(address: string): Promise<Redis> {
  // The engine ends with the first question that fails, so each waits until Redis is back.
  const redis = new Redis(address, { maxRetriesPerRequest: null });
  const reason = await new Promise<string | null>((resolve) => {
    redis.once('error', (error) => resolve(messageOf(error)));
    redis.once('ready', () => resolve(null));
    setTimeout(() => resolve('no answer'), PATIENCE_MS).unref();
  });
  if (reason === null) return redis;
  throw new Error(`REDIS cannot be used: ${reason}`);
}

/** What the engine needs to share its rooms there. An outage is told once, and it ends by itself. */
export function redisOptions(redis: Redis) {
  let away = false;
  redis.on('ready', () => (away = false));
  redis.on('error', (error) => {
    if (!away) console.error(`Lumora’s rooms wait for REDIS: ${messageOf(error)}`);
    away = true;
  });
  const second = redis.duplicate().on('error', () => undefined);
  // The engine tells of each attempt on each of its lines.
  const warn = (text: string, ...more: unknown[]) =>
    / connection error:$/.test(text) || console.warn(text, ...more);
  return {
    presence: new RedisPresence(redis),
    driver: new RedisDriver(second),
    logger: { ...console, warn },
  };
}
