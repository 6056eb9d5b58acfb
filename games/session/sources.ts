import { isWhole } from '@/cards/trick/whole-numbers';

import { savedId, savedTime } from './fields';
import { areDistinct } from './names';

/** Where a saved game gets its ids, the time and its random numbers. */
export type SessionSources = {
  /** Returns a random UUID. A session needs it to start a game. */
  id?: () => string;
  /** The time as ISO text. */
  now?: () => string;
  die?: () => number;
  /** A number from 0 up to, but not including, 1. */
  random?: () => number;
};

/**
 * Checks every value that the sources return: one bad number would make the saved game unreadable.
 */
export class CheckedSources {
  constructor(private readonly sources: SessionSources) {}

  ids(count: number): string[] {
    const { id } = this.sources;
    const ids = id ? Array.from({ length: count }, () => id()) : [];
    const fit = ids.length === count && ids.every((text) => savedId.safeParse(text).success);
    if (!fit || !areDistinct(ids)) throw new Error('invalid_id');
    return ids;
  }

  now(): string {
    const time = this.sources.now ? this.sources.now() : new Date().toISOString();
    if (!savedTime.safeParse(time).success) throw new Error('invalid_time');
    return time;
  }

  die(): number {
    const value = this.sources.die ? this.sources.die() : 1 + Math.floor(Math.random() * 6);
    if (!isWhole(value, 1, 6)) throw new Error('invalid_die');
    return value;
  }

  readonly random = (): number => {
    const value = this.sources.random ? this.sources.random() : Math.random();
    if (!(value >= 0 && value < 1)) throw new Error('invalid_random');
    return value;
  };
}
