import { isWrittenAlike } from '@/contracts/avatar-names';
import type { Store } from '@/service/database';
import { logFault } from '@/service/log';

import type { Visit } from './gatherings';
import type { Guests } from './guests';
import type { TablesPort } from './tables-port';

/** Hands over what one guest (?2) has promised, added, said and played to another (?1). */
const HAND_OVER = [
  'UPDATE OR IGNORE bring_claim SET guest = ?1 WHERE guest = ?2',
  'UPDATE bring_item SET added_by = ?1 WHERE added_by = ?2',
  'UPDATE room_event SET guest = ?1 WHERE guest = ?2',
  'UPDATE night_result SET guest = ?1 WHERE guest = ?2',
  // In a game that both have played, they stay two players, or one person would have played twice.
  ...['night_game', 'night_result'].map(
    (games) =>
      `UPDATE ${games} SET record = replace(record, ?2, ?1)
       WHERE gathering = (SELECT gathering FROM guest WHERE id = ?1)
       AND instr(record, ?2) AND NOT instr(record, ?1)`,
  ),
];

/**
 * Whether the visitor has two replies: that of their account, and one that they gave on this device
 * before they signed in.
 */
function hasTwoReplies({ me, claimable }: Visit): boolean {
  // Several people may use this device, also two of the same name.
  if (!me || !claimable || me.separate || !isWrittenAlike(me.name, claimable.name)) return false;
  const { adults, kids } = claimable;
  const isForChild = adults === 0 && kids > 0;
  // A host's own reply has no number of people, so those in this one would no longer be expected.
  const isForOthers = me.isHost && adults + kids > 1;
  return !isForChild && !isForOthers;
}

type Ports = {
  store: Store;
  guests: Guests;
  tables: Pick<TablesPort, 'replaceGuest'>;
};

/**
 * Makes one guest of a visitor who has two replies. Returns whether that was necessary and has
 * worked. If it fails, for example on a full disk, the gathering can still be read, and the next
 * request tries again.
 */
export function uniteReplies({ store, guests, tables }: Ports, visit: Visit): boolean {
  if (!hasTwoReplies(visit)) return false;
  const { code, me, claimable } = visit;
  // The earlier guest stays, because the order of the guests decides under which names they play.
  const [kept, other] = visit.guests.filter((guest) => guest === me || guest === claimable);
  try {
    // Comes first: as long as there are two replies, the next request does all of this again.
    tables.replaceGuest(code, other!.id, kept!.id);
    store.transaction(() => {
      for (const sql of HAND_OVER) store.run(sql, kept!.id, other!.id);
      guests.unite(kept!, other!);
    });
    return true;
  } catch (error) {
    logFault('two replies of one guest', error);
    return false;
  }
}
