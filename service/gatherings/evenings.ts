import { clockIn } from '@/contracts/clocks';
import { actualStartOf } from '@/contracts/gathering';
import type { Plan } from '@/contracts/plan';
import type { Store } from '@/service/database';

import { wasThere } from './attendance';
import { Guests, type StoredGuest } from './guests';

/**
 * An evening with at most this much time left counts as having taken place, even if its gathering
 * is then deleted.
 */
const COUNTS_BEFORE_END_MS = 6 * 60 * 60_000;

/** A gathering that counts as having taken place. */
export type Evening = Pick<Plan, 'template' | 'startsAt' | 'endsAt' | 'timezone'> & {
  code: string;
  /** Those who were there, the host before the guests. */
  attendees: StoredGuest[];
  people: number;
  online: boolean;
  /** How many different local times the guests in the online room had. */
  clocks: number;
  reactions: number;
};

/**
 * Marks a place in the list of past evenings. Those that end at the same time are ordered by code.
 */
export type EveningPosition = Pick<Evening, 'endsAt' | 'code'>;

/**
 * Reads the evenings that have taken place, for the parts of the service that credit them to
 * players.
 */
export class Evenings {
  private readonly guests: Guests;

  constructor(private readonly store: Store) {
    this.guests = new Guests(store);
  }

  /** Returns the first evening that comes after the given one and ended by `until`. */
  next({ endsAt, code }: EveningPosition, until: number): Evening | null {
    const next = this.store.get<{ code: string }>(
      `SELECT code FROM gathering WHERE json_extract(plan, '$.endsAt') BETWEEN ?1 AND ?3
       AND (json_extract(plan, '$.endsAt') > ?1 OR code > ?2)
       ORDER BY json_extract(plan, '$.endsAt'), code LIMIT 1`,
      endsAt,
      code,
      new Date(until).toISOString(),
    );
    return next ? this.past(next.code, until) : null;
  }

  /** Returns the gathering's evening if it counts as having taken place by now. */
  past(code: string, now: number): Evening | null {
    const found = this.store.get<{ plan: string; reactions: number }>(
      `SELECT plan, COALESCE(count, 0) AS reactions
       FROM gathering LEFT JOIN room_reactions ON room_reactions.gathering = code
       WHERE code = ?`,
      code,
    );
    if (!found) return null;
    const plan = JSON.parse(found.plan) as Plan;
    const { template, startsAt, endsAt, timezone, placeKind } = plan;
    if (Date.parse(endsAt) - now > COUNTS_BEFORE_END_MS) return null;
    const begins = actualStartOf(plan);
    const there = this.guests.of(code).filter((guest) => wasThere(guest, begins));
    return {
      code,
      template,
      startsAt,
      endsAt,
      timezone,
      attendees: there,
      reactions: found.reactions,
      people: there.reduce((sum, { adults, kids }) => sum + adults + kids, 0),
      online: placeKind === 'online',
      clocks: this.countClocks(there, `${code} ${begins}`, startsAt),
    };
  }

  /** The result is kept, because an evening with many guests is read several times in a row. */
  private countClocks(there: readonly StoredGuest[], evening: string, at: string): number {
    return this.store.guestCache.get(`clocks ${evening} ${at}`, () => {
      const zones = new Set(there.flatMap(({ zone }) => zone ?? []));
      return new Set([...zones].map((zone) => clockIn(zone, at))).size;
    });
  }
}
