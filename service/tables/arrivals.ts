import { type AsPlayer, asPlayers, cutName, isSameSpelling, shortFormsOf } from '@/contracts/names';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import { countAdultsNamed, countNamed, isNamedInBoth } from '@/gatherings/rules/other-person';
import type { StoredGuest } from '@/service/gatherings/guests';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { isFull, removePlayer } from './lobby';
import { phoneHash } from './seats';
import { hasLeft, keyAt, type Key, keysInUse, type Table } from './table';

/**
 * A guest of the gathering that the table was opened for; `name` is the name that they play under.
 */
type TableGuest = AsPlayer<StoredGuest>;

/** What is known of a joining player, besides their name. */
export type Origin = {
  /** The guest's id, if they join from the gathering's page. */
  guest?: string;
  account: number | null;
  /** The phone's id; older apps don't send it. */
  device?: string | null;
};

/** A player who is about to join, with the table that is ready for them and their key there. */
export type Arrival = { table: Table; player: RoomPlayer; key: Key };

/**
 * Finds out which guest of the gathering is joining, if any. Guests play with the name and the
 * avatar of their reply; `asPlayers` makes sure that their names differ.
 */
export function arrivalOf(
  found: Table,
  replies: readonly StoredGuest[],
  { playerId, token, name, avatarId }: RoomIdentity,
  origin: Origin,
): Arrival {
  const guests = asPlayers(replies);
  const device = phoneHash(origin.device);
  const key: Key = { playerId, hash: tokenHash(token), account: null, device };
  const known = knownGuest(found, guests, name, origin);
  // Otherwise the name decides: first a whole one, and only then one of several in a common reply.
  const guest =
    known ??
    likelyGuest(found, guests, name, origin.account) ??
    renamedGuest(found, guests, name) ??
    jointGuest(found, guests, name);
  if (!guest) return { table: found, player: { id: playerId, name, avatarId }, key };
  // This guest already sits here. The newcomer is a namesake, or the guest again, usually on
  // another phone.
  if (seatedGuests(found).includes(guest.id)) throw new Refusal('name_taken');
  const table = known ? correctMistake(found, guests, known) : found;
  return {
    table: renameNamesakes(table, guests, guest),
    player: { id: playerId, name: guest.name, avatarId: guest.avatarId },
    key: { ...key, guest: guest.id, ...(!known && { guessed: true }) },
  };
}

/**
 * Returns the guests who certainly sit here or wait for a chair, not those who were only guessed by
 * name. Players who have left don't count, nor do absent ones once the game runs.
 */
const seatedGuests = (table: Table) =>
  keysInUse(table).flatMap(({ playerId, guessed, guest }) => {
    const isAsleep = table.phase === 'playing' && table.absent.includes(playerId);
    return guest && !guessed && !hasLeft(table, playerId) && !isAsleep ? [guest] : [];
  });

/** Finds the guest who comes from the gathering's page, or whose account or phone has replied. */
function knownGuest(
  table: Table,
  guests: readonly TableGuest[],
  name: string,
  { guest: id, account, device }: Origin,
): TableGuest | undefined {
  if (id) return guests.find((guest) => guest.id === id);
  const seated = seatedGuests(table);
  const own = guests.find(
    (guest) => account !== null && guest.account === account && !seated.includes(guest.id),
  );
  if (own || !device) return own;
  const hash = tokenHash(device);
  const replied = guests.find((guest) => guest.device === hash);
  if (!replied || isCalled(replied, name)) return replied;
  // The reply has to name the player: another person may play on the phone that it came from. Of a
  // couple, each plays under their own name, unless a chair is reserved for them.
  const isTheirs = countAdultsNamed(replied.reply) === 1 || hasReservedChair(table, replied);
  return isTheirs && isNamedInBoth(replied.reply, name) ? replied : undefined;
}

/** Whether this is the name in the guest's reply, as apps shorten it. */
const isReplyOf = ({ reply }: TableGuest, name: string): boolean =>
  shortFormsOf(reply).some((short) => isSameSpelling(short, name));

/** Whether this is the name in the guest's reply, or the one that the guest plays under. */
const isCalled = (guest: TableGuest, name: string): boolean =>
  isReplyOf(guest, name) || isSameSpelling(guest.name, name);

/** Whether a chair is reserved for the guest. */
const hasReservedChair = ({ reserved }: Table, { id }: TableGuest): boolean =>
  reserved.some(({ guestId }) => guestId === id);

/** Finds the guest by name among those for whom a chair is reserved. */
function likelyGuest(
  table: Table,
  guests: readonly TableGuest[],
  name: string,
  account: number | null,
): TableGuest | undefined {
  const expected = guests.filter(
    (guest) => hasReservedChair(table, guest) && (account === null || guest.account === null),
  );
  const namesakes = expected.filter((guest) => isReplyOf(guest, name));
  // Prefers a guest without an account: one who replied with an account would probably join with it
  // as well.
  return (
    namesakes.find((guest) => guest.account === null) ??
    namesakes[0] ??
    expected.find((guest) => isSameSpelling(guest.name, name)) ??
    // The guest may have changed their name since: the chair still has the earlier one.
    expected.find(({ id }) =>
      table.reserved.some((chair) => chair.guestId === id && isSameSpelling(chair.name, name)),
    )
  );
}

/** Finds the guest who has this name by now, but still sits here under an earlier one. */
function renamedGuest(
  table: Table,
  guests: readonly TableGuest[],
  name: string,
): TableGuest | undefined {
  if (table.players.some((player) => isSameSpelling(player.name, name))) return undefined;
  const seated = seatedGuests(table);
  return guests.find((guest) => seated.includes(guest.id) && isSameSpelling(guest.name, name));
}

/** Whether only guests for whom a chair is reserved can still sit down. */
const hasNoFreeChair = (table: Table): boolean =>
  table.phase === 'lobby' && table.bots.length === 0 && isFull(table);

/**
 * Finds the reply for several people whose chair the newcomer gets at a full table, unless another
 * guest has the same name, too. As long as there are free chairs, the reserved one stays for the
 * guest who comes by the gathering's page.
 */
function jointGuest(
  table: Table,
  guests: readonly TableGuest[],
  name: string,
): TableGuest | undefined {
  if (!hasNoFreeChair(table)) return undefined;
  const isNamed = ({ reply }: TableGuest) => isNamedInBoth(reply, name);
  const found = guests.find(
    (guest) => hasReservedChair(table, guest) && countNamed(guest.reply) > 1 && isNamed(guest),
  );
  return found && guests.filter(isNamed).length === 1 ? found : undefined;
}

/**
 * Corrects the seat of a player who was wrongly taken for this guest because of the name. They are
 * another guest of that name, or none at all.
 */
function correctMistake(table: Table, guests: readonly TableGuest[], guest: TableGuest): Table {
  const mistaken = table.keys.find((key) => key.guest === guest.id && key.guessed && !key.gone);
  if (!mistaken) return table;
  const other = likelyGuest(table, guests, cutName(guest.reply), null);
  // The table is full and the chair was reserved for the guest, so the player who was taken for
  // them loses it.
  if (!other && hasNoFreeChair(table)) {
    return removePlayer(table, mistaken.playerId, 'removed');
  }
  const seat = other ? { guest: other.id } : { guest: undefined, guessed: undefined };
  return {
    ...table,
    keys: table.keys.map((key) => (key === mistaken ? { ...key, ...seat } : key)),
    players: table.players.map((player) =>
      other && player.id === mistaken.playerId
        ? { ...player, name: other.name, avatarId: other.avatarId }
        : player,
    ),
    reserved: table.reserved.map((chair) =>
      chair.guestId === other?.id ? { ...chair, guestId: guest.id } : chair,
    ),
  };
}

/**
 * Gives another name to players who have the same name as this guest. They are no guests, or have
 * changed the name in their reply since they joined.
 */
function renameNamesakes(table: Table, guests: readonly TableGuest[], guest: TableGuest): Table {
  const guestOf = ({ id }: RoomPlayer) => guests.find((one) => one.id === keyAt(table, id)?.guest);
  const others = table.players.filter((player) => guestOf(player)?.name !== player.name);
  const all = [...guests, ...others];
  const players = table.players.map((player) => {
    if (table.bots.includes(player.id) || !isSameSpelling(player.name, guest.name)) return player;
    const own = guestOf(player);
    const taken = all.filter((one) => one !== own && one !== player);
    const { name } = asPlayers([...taken, own ?? { name: guest.reply }]).at(-1)!;
    return { ...player, name };
  });
  return { ...table, players };
}
