/*
 * Keeps what people bring to a gathering in two tables, one for the items and one for the claims
 * on them. Callers pass a `Visit`, which already says who is asking, whether that person takes
 * part and whether the gathering is over; the methods check these facts and refuse by throwing a
 * `Refusal`. Claims hold only ids, so `list` joins them with the guests of the visit to show names
 * and answers. Nothing is cached here: each call reads the tables again.
 */
import { randomUUID } from 'node:crypto';

import {
  type BringItem,
  type BringList,
  type CreateBringInput,
  isSureToBring,
} from '@/contracts/bring';
import type { Store } from '@/service/database';
import { Refusal } from '@/service/refusal';

import type { Visit } from './gatherings';
import type { StoredGuest } from './guests';
import { readPhoto, type Photo } from './photo';

/**
 * A row as `items` reads it. `record` is JSON in the form of `Described`, and `hasPhoto` is 0 or
 * 1, because SQLite has no booleans.
 */
type Item = { id: string; addedBy: string | null; record: string; hasPhoto: number };
/** What the record of an item says. */
type Described = Pick<BringItem, 'label' | 'mode' | 'icon' | 'appearance'>;
type Claim = { item: string; guest: string };

const MOST_ITEMS = 300;

/** The list of what hosts and guests bring along. */
export class BringLists {
  constructor(private readonly store: Store) {}

  /**
   * `canAdd` and `canClaim` apply to the whole list: a single item that is already taken still
   * comes with `canClaim`, and only `claim` refuses it. Without a `me`, no item is `mine`.
   */
  list({ code, guests, me, isHost, takesPart, over }: Visit): BringList {
    const bringers = this.bringers(code, guests);
    const items = this.items(code).map(({ id, addedBy, record, hasPhoto }): BringItem => {
      const claimants = bringers.get(id) ?? [];
      return {
        ...(JSON.parse(record) as Described),
        id,
        photoUrl: hasPhoto ? `/api/nuvra/${code}/bring/${id}/photo` : null,
        addedByGuestId: addedBy,
        mine: claimants.some((guest) => guest.id === me?.id),
        claimants,
      };
    });
    const open = takesPart && !over;
    return { items, canAdd: open, canClaim: open, isHost, closed: over };
  }

  /**
   * Adds an item to the list. If the phone got no answer, it sends the item again, possibly with
   * changes.
   */
  add(visit: Visit, { id = randomUUID(), photoData, ...item }: CreateBringInput): void {
    // This comes first because the code below reads `visit.me!`: it relies on everybody who takes
    // part being a known guest.
    mustBeAbleToBring(visit);
    const items = this.items(visit.code);
    const record = JSON.stringify(item);
    // A known item is handled before the limit, so sending it again works even when the list is
    // full. The condition on `added_by` makes the update do nothing if somebody else added the
    // item.
    if (items.some((known) => known.id === id)) {
      const sql =
        'UPDATE bring_item SET record = ? WHERE gathering = ? AND id = ? AND added_by = ?';
      this.store.run(sql, record, visit.code, id, visit.me!.id);
      return;
    }
    // Only the check matters here; the text is stored as it came, and `photo` reads it again.
    if (photoData && !readPhoto(photoData)) throw new Refusal('invalid');
    if (items.length >= MOST_ITEMS) throw new Refusal('limit');
    // The search above covered only this gathering. Claims are found by item id alone, so two
    // gatherings must not share an id.
    if (this.store.get('SELECT 1 FROM bring_item WHERE id = ?', id)) {
      throw new Refusal('request_conflict');
    }
    this.store.run(
      'INSERT INTO bring_item (id, gathering, added_by, record, photo) VALUES (?, ?, ?, ?, ?)',
      id,
      visit.code,
      visit.me!.id,
      record,
      photoData ?? null,
    );
  }

  remove({ code }: Visit, id: string): void {
    this.store.run('DELETE FROM bring_item WHERE gathering = ? AND id = ?', code, id);
  }

  claim(visit: Visit, id: string): void {
    // Looking within the gathering makes an item of another one `not_found`.
    const item = this.store.get<Pick<Item, 'record'>>(
      'SELECT record FROM bring_item WHERE gathering = ? AND id = ?',
      visit.code,
      id,
    );
    if (!item) throw new Refusal('not_found');
    const claims = this.store.all<Claim>('SELECT item, guest FROM bring_claim WHERE item = ?', id);
    // Comes before the check of the visit, so that repeating a claim succeeds even if the guest
    // now only may come or the gathering is over.
    if (claims.some(({ guest }) => guest === visit.me?.id)) return;
    mustBeAbleToBring(visit);
    const { mode } = JSON.parse(item.record) as Described;
    // Claims of guests who are not sure do not block the item. If Omar has claimed it but now says
    // “maybe”, `isTaken` is false and Salma can claim it too.
    const isTaken = visit.guests.some(
      (guest) => isSureToBring(guest) && claims.some((claim) => claim.guest === guest.id),
    );
    if (mode === 'single' && isTaken) throw new Refusal('taken');
    this.store.run('INSERT INTO bring_claim (item, guest) VALUES (?, ?)', id, visit.me!.id);
  }

  /** Takes back a guest's promise to bring an item. This is possible even after the gathering. */
  unclaim({ me }: Visit, id: string): void {
    // Neither a “yes” nor an open list is needed, only a known guest. Without a matching claim the
    // deletion changes nothing.
    if (!me) throw new Refusal('forbidden');
    this.store.run('DELETE FROM bring_claim WHERE item = ? AND guest = ?', id, me.id);
  }

  /** Frees the items of a guest who is not coming, so that others can bring them. */
  release(guest: string): void {
    this.store.run('DELETE FROM bring_claim WHERE guest = ?', guest);
  }

  photo(code: string, id: string): Photo {
    const found = this.store.get<{ photo: string | null }>(
      'SELECT photo FROM bring_item WHERE gathering = ? AND id = ?',
      code,
      id,
    );
    // A missing item, an item without a photo and a photo that cannot be read all end as
    // `not_found`.
    const photo = found?.photo && readPhoto(found.photo);
    if (!photo) throw new Refusal('not_found');
    return photo;
  }

  /** Returns the guests who bring each item, in the order in which they have promised it. */
  private bringers(code: string, guests: Visit['guests']): Map<string, StoredGuest[]> {
    const known = new Map(guests.map((guest) => [guest.id, guest]));
    // A claim does not name its gathering, so the join finds it through the item. The order
    // follows the claim's rowid, so whoever gives up a promise and makes it again moves to the
    // end.
    const claims = this.store.all<Claim>(
      `SELECT item, guest FROM bring_claim JOIN bring_item ON id = item
       WHERE gathering = ? ORDER BY bring_claim.rowid`,
      code,
    );
    const bringers = new Map<string, StoredGuest[]>();
    for (const { item, guest } of claims) {
      const others = bringers.get(item);
      // Relies on `guests` containing everybody who has a claim in this gathering.
      if (others) others.push(known.get(guest)!);
      else bringers.set(item, [known.get(guest)!]);
    }
    return bringers;
  }

  private items(code: string): Item[] {
    // Asks only whether there is a photo, so that listing does not load the pictures. A changed
    // item keeps its rowid and thus its place.
    return this.store.all(
      `SELECT id, added_by AS addedBy, record, photo IS NOT NULL AS hasPhoto FROM bring_item
       WHERE gathering = ? ORDER BY rowid`,
      code,
    );
  }
}

function mustBeAbleToBring({ takesPart, over }: Visit): void {
  // Checked first, so that after the end everybody is told `closed`, including those who do not
  // take part.
  if (over) throw new Refusal('closed');
  if (!takesPart) throw new Refusal('forbidden');
}
