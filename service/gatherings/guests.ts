import { createHash, randomUUID } from 'node:crypto';

import { isWrittenAlike } from '@/contracts/avatar-names';
import { type Guest, guestPublic, type RsvpInput } from '@/contracts/guest';
import type { Store } from '@/service/database';

/**
 * Whom a reply belongs to: an account or, for a guest who is not signed in, the device that it came
 * from.
 */
export type ReplyOwner = { account: number } | { device: string };

export type StoredGuest = Guest & {
  account: number | null;
  /** The hash of the device's id. The id itself is not stored, because it would open the reply. */
  device: string | null;
  /**
   * When the guest last looked into the online room, to the minute, and the time zone of their
   * phone.
   */
  seen: number | null;
  zone: string | null;
  /**
   * When the guest last played a game to its end at one of the evening's online tables. Older
   * services also noted games that were played there days later.
   */
  played: number | null;
  /** Of two guests of a gathering, the one with the higher number has answered last. */
  answered: number;
  /** 1 if the guest has said that an earlier reply from their phone is another person's. */
  separate: number;
};

type Row = Omit<StoredGuest, keyof Guest> & { id: string; host: number; record: string };

export const fingerprint = (told: unknown): string =>
  createHash('sha256').update(JSON.stringify(told)).digest('base64url').slice(0, 22);

const laterOf = (one: number | null, other: number | null): number | null =>
  Math.max(one ?? 0, other ?? 0) || null;

export class Guests {
  constructor(private readonly store: Store) {}

  /** Returns the host first, then the guests in the order of their first reply. */
  of(gathering: string): readonly StoredGuest[] {
    return this.store.guestCache.get(`guests ${gathering}`, () => this.read(gathering));
  }

  /**
   * Returns a text that changes whenever something changes that phones are told about the guests.
   */
  versionOf(gathering: string): string {
    return this.store.guestCache.get(`version ${gathering}`, () => {
      const told = this.of(gathering).map((guest) => guestPublic.parse(guest));
      return fingerprint(told);
    });
  }

  private read(gathering: string): StoredGuest[] {
    return this.store
      .all<Row>(
        `SELECT id, host, account, device, record, seen, zone, played, answered, separate FROM guest
         WHERE gathering = ? ORDER BY host DESC, rowid`,
        gathering,
      )
      .map(({ host, record, ...guest }) =>
        // With a spread instead, 1,000 guests take Node.js many times as long.
        Object.assign(JSON.parse(record) as RsvpInput, guest, { isHost: host === 1 }),
      );
  }

  add(
    gathering: string,
    reply: RsvpInput,
    owner: ReplyOwner,
    { isHost = false, separate = false } = {},
  ): Guest {
    const id = randomUUID();
    const { account, device } = { account: null, device: null, ...owner };
    this.store.run(
      `INSERT INTO guest (id, gathering, host, account, device, record, separate, answered)
       SELECT ?1, ?2, ?3, ?4, ?5, ?6, ?7, ifnull(max(answered), 0) + 1
       FROM guest WHERE gathering = ?2`,
      id,
      gathering,
      isHost ? 1 : 0,
      account,
      device,
      JSON.stringify(reply),
      separate ? 1 : 0,
    );
    return { ...reply, id, isHost };
  }

  change({ id, isHost }: Guest, reply: RsvpInput): Guest {
    this.store.run(
      `UPDATE guest SET record = ?, answered = 1 + (
         SELECT max(answered) FROM guest AS other WHERE other.gathering = guest.gathering
       ) WHERE id = ?`,
      JSON.stringify(reply),
      id,
    );
    return { ...reply, id, isHost };
  }

  /**
   * Links a device's reply to an account, and with it those of the same name to other gatherings
   * that the account has not replied to.
   */
  claim({ name, device }: StoredGuest, account: number): void {
    const replies = this.store.all<Pick<Row, 'id' | 'record'>>(
      `SELECT id, record FROM guest AS reply WHERE device = ?1 AND NOT EXISTS (
         SELECT 1 FROM guest WHERE gathering = reply.gathering AND account = ?2
       )`,
      device,
      account,
    );
    const own = replies.filter(({ record }) => isWrittenAlike(JSON.parse(record).name, name));
    this.store.transaction(() => own.forEach((reply) => this.link(reply, account)));
  }

  /** Moves the reply to an account. The device alone no longer opens it. */
  link({ id }: Pick<Guest, 'id'>, account: number): void {
    this.store.run('UPDATE guest SET account = ?, device = NULL WHERE id = ?', account, id);
  }

  /**
   * Makes one guest of two, of whom one has an account: `kept` gets that account and, except for a
   * host, the last answer.
   */
  unite(kept: StoredGuest, other: StoredGuest): void {
    const isOutdated = !kept.isHost && kept.answered <= other.answered;
    if (isOutdated) {
      this.store.run(
        `UPDATE guest SET (record, answered) = (SELECT record, answered FROM guest WHERE id = ?)
         WHERE id = ?`,
        other.id,
        kept.id,
      );
    }
    this.store.run('DELETE FROM guest WHERE id = ?', other.id);
    this.link(kept, (kept.account ?? other.account)!);
    this.store.run(
      'UPDATE guest SET seen = ?, zone = ?, played = ? WHERE id = ?',
      laterOf(kept.seen, other.seen),
      other.zone ?? kept.zone,
      laterOf(kept.played, other.played),
      kept.id,
    );
  }

  noteSeen({ id }: Guest, at: number, zone: string | null): void {
    this.store.tryRun('UPDATE guest SET seen = ?, zone = ? WHERE id = ?', at, zone, id);
  }

  notePlayed(ids: readonly string[], at: number): void {
    this.store.run(
      'UPDATE guest SET played = ? WHERE id IN (SELECT value FROM json_each(?))',
      at,
      JSON.stringify(ids),
    );
  }

  /** Returns the gatherings that an account has replied to, except those that it hosts. */
  attendedBy(account: number): string[] {
    return this.store
      .all<{ gathering: string }>(
        'SELECT gathering FROM guest WHERE account = ? AND host = 0 ORDER BY rowid DESC',
        account,
      )
      .map(({ gathering }) => gathering);
  }
}
