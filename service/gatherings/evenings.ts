import { clockIn } from '@/contracts/clocks';
import type { Plan } from '@/contracts/plan';
import type { Store } from '@/service/database';

import { Guests, type StoredGuest } from './guests';

/**
 * An evening with at most this much time left counts as having taken place, even if its gathering
 * is then deleted.
 */
const COUNTS_BEFORE_END_MS = 6 * 60 * 60_000;

/** A gathering that counts as having taken place. */
export type Evening = Pick<Plan, 'template' | 'startsAt' | 'endsAt' | 'timezone'> & {
  code: string;
  /** Those who said that they would come, the host before the guests. */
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

type Row = { code: string; plan: string; reactions: number };
const ROWS = `
  SELECT code, plan, COALESCE(count, 0) AS reactions
  FROM gathering LEFT JOIN room_reactions ON room_reactions.gathering = code`;

/**
 * Reads the evenings that have taken place, for the parts of the service that credit them to
 * players.
 */
export class Evenings {
  private readonly guests: Guests;

  constructor(private readonly store: Store) {
    this.guests = new Guests(store);
  }

  /** Returns the first `most` evenings that come after the given one and ended by `until`. */
  ended({ endsAt, code }: EveningPosition, until: number, most: number): Evening[] {
    return this.store
      .all<Row>(
        `${ROWS} WHERE json_extract(plan, '$.endsAt') BETWEEN ?1 AND ?3
         AND (json_extract(plan, '$.endsAt') > ?1 OR code > ?2)
         ORDER BY json_extract(plan, '$.endsAt'), code LIMIT ?4`,
        endsAt,
        code,
        new Date(until).toISOString(),
        most,
      )
      .map((row) => this.eveningOf(row));
  }

  /** Returns the gathering's evening if it counts as having taken place, but is not over yet. */
  running(gathering: string, now: number): Evening | null {
    const row = this.store.get<Row>(`${ROWS} WHERE code = ?`, gathering);
    const evening = row && this.eveningOf(row);
    const left = evening ? Date.parse(evening.endsAt) - now : 0;
    return evening && left > 0 && left <= COUNTS_BEFORE_END_MS ? evening : null;
  }

  private eveningOf({ code, plan, reactions }: Row): Evening {
    const { template, startsAt, endsAt, timezone, placeKind } = JSON.parse(plan) as Plan;
    const there = this.guests.of(code).filter(({ status }) => status === 'coming');
    const zones = new Set(there.flatMap(({ zone }) => zone ?? []));
    return {
      code,
      template,
      startsAt,
      endsAt,
      timezone,
      attendees: there,
      reactions,
      people: there.reduce((sum, { adults, kids }) => sum + adults + kids, 0),
      online: placeKind === 'online',
      clocks: new Set([...zones].map((zone) => clockIn(zone, startsAt))).size,
    };
  }
}
