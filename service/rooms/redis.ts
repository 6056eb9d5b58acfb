import { RedisDriver } from '@colyseus/redis-driver';
import { RedisPresence } from '@colyseus/redis-presence';
import { Redis } from 'ioredis';

import { messageOf } from '@/service/process';

const PATIENCE_MS = 5000;

/**
 * Connects to the Redis server through which several rooms services find each other. Throws if no
 * Redis server answers at this address.
 */
export async function connectRedis(address: string): Promise<Redis> {
  // Makes commands wait until Redis is back, because Colyseus ends with the first one that fails.
  const redis = new Redis(address, { maxRetriesPerRequest: null });
  const reason = await new Promise<string | null>((resolve) => {
    redis.once('error', (error) => resolve(messageOf(error)));
    redis.once('ready', () => resolve(null));
    setTimeout(() => resolve('no answer'), PATIENCE_MS).unref();
  });
  if (reason === null) return redis;
  throw new Error(`REDIS cannot be used: ${reason}`);
}

/**
 * Returns the options by which Colyseus shares its rooms through Redis. An outage is logged only
 * once, and the connection comes back by itself.
 */
export function redisOptions(redis: Redis) {
  let away = false;
  redis.on('ready', () => (away = false));
  redis.on('error', (error) => {
    if (!away) console.error(`Lumora’s rooms wait for REDIS: ${messageOf(error)}`);
    away = true;
  });
  const second = redis.duplicate().on('error', () => undefined);
  // Leaves out the warnings that Colyseus logs for each failed attempt to connect.
  const warn = (text: string, ...more: unknown[]) =>
    / connection error:$/.test(text) || console.warn(text, ...more);
  return {
    presence: new RedisPresence(redis),
    driver: new RedisDriver(second),
    logger: { ...console, warn },
  };
}
