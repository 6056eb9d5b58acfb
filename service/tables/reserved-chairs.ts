import { type AsPlayer, nameKey } from '@/contracts/names';
import type { ReservedChair } from '@/contracts/table/chairs';
import { isCardGame, type RoomGame, roomPlayerLimits } from '@/contracts/table/games';
import type { StoredGuest } from '@/service/gatherings/guests';

import { keyAt, keysInUse, type Table } from './table';

type TableGuest = AsPlayer<StoredGuest>;

const guestAt = (table: Table, playerId: string): string | undefined =>
  keyAt(table, playerId)?.guest;

const guestsAt = (tables: readonly Table[]): (string | undefined)[] =>
  tables.flatMap((table) => keysInUse(table).map((key) => key.guest));

const playerOf = (table: Table, guest: string): string | undefined =>
  table.players.find(({ id }) => guestAt(table, id) === guest)?.id;

/**
 * Whether a game without fixed chairs still has a place for this guest before it begins. Places are
 * reserved for all `guests` who are coming, or for none if there is not enough room for them all.
 * Those who answered “maybe” have a place only if everybody does.
 */
export function hasReservedPlace(
  { game, players, bots, keys }: Table,
  guestId: string | null,
  guests: readonly StoredGuest[],
): boolean {
  if (isCardGame(game)) return false;
  /**
   * The guests who already sit at the table, or were removed from it. A removed player who was only
   * taken for a guest by name (`guessed`) may have been another person, and does not count.
   */
  const settled = new Set(
    keys
      .filter(({ gone, guessed }) => !gone || (gone === 'removed' && !guessed))
      .map(({ guest }) => guest),
  );
  const expected = guests.filter(({ id }) => !settled.has(id));
  const guest = expected.find(({ id }) => id === guestId);
  if (!guest) return false;
  const rivals =
    guest.status === 'maybe' ? expected : expected.filter(({ status }) => status !== 'maybe');
  // Computer players don't count, because they make way for people.
  const people = players.length - bots.length;
  return people + rivals.length <= roomPlayerLimits(game).max;
}

/** When the last game began that this player has played to its end at the table, or 0. */
function lastPlayed(table: Table, playerId: string): number {
  const { keys, leftEarly, begunAt = 0 } = table;
  const isNoted = keys.some((key) => key.lastPlayed);
  // Older services only noted who had left before the end.
  if (!isNoted && leftEarly) return leftEarly.includes(playerId) ? 0 : begunAt;
  return keyAt(table, playerId)?.lastPlayed ?? 0;
}

/**
 * Finds the host's last game, preferably one that they played to its end. `places` tells where its
 * guests sat, counted from the host's chair, without those who left early.
 */
function lastGame(tables: readonly Table[], host: string) {
  const [last] = tables
    .flatMap((table) => {
      const self = playerOf(table, host);
      const { begunAt } = table;
      return self && begunAt ? { table, self, begunAt, playedAt: lastPlayed(table, self) } : [];
    })
    .sort((one, other) => other.playedAt - one.playedAt || other.begunAt - one.begunAt);
  const places = new Map<string, number>();
  if (!last) return { places, begunAt: 0 };
  const { table, self, begunAt, playedAt } = last;
  const { chairs, players, standIns, leftEarly = standIns } = table;
  for (const { id } of players) {
    const guest = guestAt(table, id);
    const place = (chairs.indexOf(id) - chairs.indexOf(self) + 4) % 4;
    if (guest && !leftEarly.includes(id)) places.set(guest, place);
  }
  return { places, begunAt: playedAt || begunAt };
}

/**
 * Chooses the guests for whom a new card table reserves its chairs: first those who have just
 * played with its host, in the same places, then those without a chair at another table, those who
 * wait at one, and those who play at one. `expected` are the guests who can get one, `all` the
 * gathering's other tables, `open` those that are not over, and `playing` the guests who take part
 * in a game.
 */
export function reserveChairs(
  game: RoomGame,
  host: string,
  expected: readonly TableGuest[],
  {
    all,
    open,
    playing,
  }: { all: readonly Table[]; open: readonly Table[]; playing: ReadonlySet<string | undefined> },
): ReservedChair[] {
  if (!isCardGame(game)) return [];
  const { places, begunAt } = lastGame(all, host);
  const chairsAt = (tables: readonly Table[]) =>
    new Set([
      ...guestsAt(tables),
      ...tables.flatMap(({ reserved }) => reserved.map(({ guestId }) => guestId)),
    ]);
  const seated = chairsAt(open);
  const seatedSince = chairsAt(open.filter(({ openedAt }) => openedAt > begunAt));
  const known = new Set(guestsAt(all));
  const guests = expected.filter(({ id }) => id !== host);
  const chairs = roomPlayerLimits(game).max - 1;

  /** The last guest of each name. */
  const newest = new Map(guests.map((guest) => [nameKey(guest.reply), guest]));
  /** Whether the same person has probably replied again since, from another browser. */
  const isOutdated = (guest: TableGuest) =>
    guest.account === null && !known.has(guest.id) && newest.get(nameKey(guest.reply)) !== guest;
  const rankOf = (guest: TableGuest): number => {
    const { id } = guest;
    if (guests.length > chairs && isOutdated(guest)) return 4;
    if (playing.has(id)) return 3;
    if (places.has(id) && !seatedSince.has(id)) return 0;
    return seated.has(id) ? 2 : 1;
  };

  // The chair opposite the host is given away first, as to players who join by themselves.
  const free = [2, 1, 3];
  return guests
    .map((guest) => ({ guest, rank: rankOf(guest) }))
    .sort((one, other) => one.rank - other.rank)
    .slice(0, chairs)
    .map(({ guest: { id, name, avatarId } }) => {
      const seat = free.find((place) => place === places.get(id)) ?? free[0]!;
      free.splice(free.indexOf(seat), 1);
      return { seat, guestId: id, name, avatarId };
    });
}
