import { cleanTimeZone } from '@/contracts/clocks';
import { nameKey, shortFormsOf } from '@/contracts/names';
import {
  mayEnterRoom,
  ON_THE_WAY_WINDOW_MS,
  presenceOf,
  ROOM_EVENT_LIMIT,
  roomIsOpen,
  roomLead,
  roomOpensAt,
  type OnlineRoomEvent,
  type OnlineRoomSay,
  type OnlineRoomView,
} from '@/contracts/online-room';
import type { RoomGame } from '@/contracts/table/games';
import type { Store } from '@/service/database';
import { RateLimit } from '@/service/limits';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import type { Visit } from './gatherings';
import type { Guests, StoredGuest } from './guests';
import type { TablesPort } from './tables-port';

const MINUTE = 60_000;

/** Where the guests of an online gathering meet. */
export class OnlineRooms {
  private readonly pace: RateLimit;
  /**
   * When guests were last in their online rooms or at a table, and when phones last looked into a
   * room, by the hash of their ids; the longest ago first. Kept in memory, because phones look too
   * often to write each time to the disk.
   */
  private readonly looks = new Map<string, number>();

  constructor(
    private readonly store: Store,
    private readonly guests: Guests,
    private readonly tables: Pick<TablesPort, 'visitors'>,
    private readonly now: () => number,
  ) {
    this.pace = new RateLimit(10, 10_000, now);
  }

  /** Returns the room as a guest sees it, and notes that this guest is present. */
  look(
    visit: Visit,
    { after, zone, device }: { after: number; zone?: string; device: string | null },
  ): OnlineRoomView {
    const me = this.enter(visit);
    const { code, plan, guests } = visit;
    const now = this.now();
    const timeZone = zone === me.zone ? me.zone : (cleanTimeZone(zone) ?? me.zone);
    this.notePresence(me.id, now);
    if (device) this.notePresence(tokenHash(device), now);
    if (timeZone !== me.zone || now - (me.seen ?? 0) > MINUTE) {
      this.guests.noteSeen(me, now, timeZone);
    }

    const games = this.findPlayers(code);
    const events = this.events(code);
    return {
      code,
      opensAt: roomOpensAt(plan.startsAt, roomLead(plan)).toISOString(),
      open: true,
      meGuestId: me.id,
      members: guests.filter(mayEnterRoom).map((guest) => {
        // With a spread instead, 1,000 guests would hold up the service for many milliseconds.
        const { id, name, avatarId, color, isHost, status, seen, zone } = guest;
        const game = games.get(id);
        const isHere = guest === me || game !== undefined;
        return {
          guestId: id,
          name,
          avatarId,
          color,
          isHost,
          status,
          presence: isHere ? 'here' : presenceOf(this.looks.get(id) ?? seen, null, now),
          timeZone: guest === me ? timeZone : zone,
          game,
        };
      }),
      events: events.filter(({ id }) => id > after),
      cursor: events.at(-1)?.id ?? 0,
    };
  }

  say(visit: Visit, { kind, value }: OnlineRoomSay): void {
    const me = this.enter(visit);
    this.pace.countAttempt(me.id);
    this.store.transaction(() => {
      this.store.run(
        'INSERT INTO room_event (gathering, guest, kind, value, at) VALUES (?, ?, ?, ?, ?)',
        visit.code,
        me.id,
        kind,
        value,
        this.now(),
      );
      this.store.run(
        `DELETE FROM room_event WHERE gathering = ?1 AND id NOT IN
         (SELECT id FROM room_event WHERE gathering = ?1 ORDER BY id DESC LIMIT ?2)`,
        visit.code,
        ROOM_EVENT_LIMIT,
      );
      // Counts all reactions, because only the latest events are kept.
      if (kind === 'emoji') {
        this.store.run(
          `INSERT INTO room_reactions (gathering, count) VALUES (?, 1)
           ON CONFLICT DO UPDATE SET count = count + 1`,
          visit.code,
        );
      }
    });
  }

  /**
   * Returns the guests who are at the evening's tables, each with their game, and notes that they
   * are present.
   */
  private findPlayers(code: string): Map<string, RoomGame> {
    const games = new Map<string, RoomGame>();
    for (const { guest: known, name, device, game, at } of this.tables.visitors(code)) {
      // A phone that looks into the room no longer shows the table.
      const isBack = device !== undefined && (this.looks.get(device) ?? 0) > at;
      const guest = known ?? this.findByName(code, name);
      if (!guest || isBack || (!known && games.has(guest))) continue;
      games.set(guest, game);
      if (at > (this.looks.get(guest) ?? 0)) this.notePresence(guest, at);
    }
    return games;
  }

  /**
   * Returns the id of the guest with this name, unless several who may enter the room have it. Who
   * replied without an account and plays in another browser is known only by name.
   */
  private findByName(code: string, name = ''): string | undefined {
    const ids = this.store.guestCache.get(`names ${code}`, () => {
      const found = new Map<string, string | undefined>();
      for (const guest of this.guests.of(code).filter(mayEnterRoom)) {
        for (const key of new Set(shortFormsOf(guest.name).map(nameKey))) {
          found.set(key, found.has(key) ? undefined : guest.id);
        }
      }
      return found;
    });
    return ids.get(nameKey(name));
  }

  private notePresence(id: string, at: number): void {
    this.looks.delete(id);
    this.looks.set(id, at);
    for (const [other, earlier] of this.looks) {
      if (at - earlier <= ON_THE_WAY_WINDOW_MS) break;
      this.looks.delete(other);
    }
  }

  private enter({ plan, me }: Visit): StoredGuest {
    if (plan.placeKind !== 'online') throw new Refusal('not_online');
    if (!me || !mayEnterRoom(me)) throw new Refusal('not_invited');
    const window = { ...plan, roomOpensMinutes: roomLead(plan) };
    if (!roomIsOpen(window, this.now())) throw new Refusal('not_open');
    return me;
  }

  private events(code: string): OnlineRoomEvent[] {
    return this.store
      .all<Omit<OnlineRoomEvent, 'guestId' | 'at'> & { guest: string; at: number }>(
        'SELECT id, guest, kind, value, at FROM room_event WHERE gathering = ? ORDER BY id',
        code,
      )
      .map(({ guest, at, ...event }) => ({
        ...event,
        guestId: guest,
        at: new Date(at).toISOString(),
      }));
  }
}
