import { type AsPlayer, asPlayers, cutName, sameName } from '@/contracts/names';
import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import type { StoredGuest } from '@/service/gatherings/guests';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { isFull, removePlayer } from './lobby';
import { phoneHash } from './seats';
import { hasLeft, keyAt, type Key, type Table } from './table';

/** A guest of the gathering that a table was opened for, by the name that they play under. */
type TableGuest = AsPlayer<StoredGuest>;

/** What else is known of somebody who joins. */
export type Origin = {
  /** Who comes from the gathering's page. */
  guest?: string;
  account: number | null;
  /** The name of the phone; older apps don't tell it. */
  device?: string | null;
};

/** Somebody at the table's door, as they will be known there. */
export type Arrival = { table: Table; player: RoomPlayer; key: Key };

/** Guests of the gathering get the name and the face of their reply, whichever way they come. */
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
  const guest =
    known ?? likelyGuest(found, guests, name, origin.account) ?? renamedGuest(found, guests, name);
  if (!guest) return { table: found, player: { id: playerId, name, avatarId }, key };
  // Another phone of the same guest is no further player.
  if (seatedGuests(found).includes(guest.id)) throw new Refusal('name_taken');
  const table = known ? correctMistake(found, guests, known) : found;
  return {
    table: renameNamesakes(table, guests, guest),
    player: { id: playerId, name: guest.name, avatarId: guest.avatarId },
    key: { ...key, guest: guest.id, ...(!known && { guessed: true }) },
  };
}

/** Those who are known to sit here, not just by their names. Once the game runs, only who is there. */
const seatedGuests = (table: Table) =>
  table.keys.flatMap(({ playerId, gone, guessed, guest }) => {
    const isAsleep = table.phase === 'playing' && table.absent.includes(playerId);
    return guest && !gone && !guessed && !hasLeft(table, playerId) && !isAsleep ? [guest] : [];
  });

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
  // Somebody else may play on the phone that a reply came from.
  const hash = tokenHash(device);
  return guests.find((guest) => guest.device === hash && isCalled(guest, name));
}

/** By the name in the reply, or by the one that a table has given them. */
const isCalled = (guest: TableGuest, name: string): boolean =>
  sameName(cutName(guest.reply), name) || sameName(guest.name, name);

/** Where chairs are kept, the name tells for whom. */
function likelyGuest(
  { reserved }: Table,
  guests: readonly TableGuest[],
  name: string,
  account: number | null,
): TableGuest | undefined {
  const kept = reserved.map(({ guestId }) => guestId);
  const expected = guests.filter(
    (guest) => kept.includes(guest.id) && (account === null || guest.account === null),
  );
  const namesakes = expected.filter(({ reply }) => sameName(cutName(reply), name));
  // Whoever has replied with an account would come with it.
  return (
    namesakes.find((guest) => guest.account === null) ??
    namesakes[0] ??
    expected.find((guest) => sameName(guest.name, name)) ??
    // The chair has the name from when the table was opened.
    expected.find(({ id }) =>
      reserved.some((chair) => chair.guestId === id && sameName(chair.name, name)),
    )
  );
}

/** Who has this name by now, and sits here by the one from before. */
function renamedGuest(
  table: Table,
  guests: readonly TableGuest[],
  name: string,
): TableGuest | undefined {
  if (table.players.some((player) => sameName(player.name, name))) return undefined;
  const seated = seatedGuests(table);
  return guests.find((guest) => seated.includes(guest.id) && sameName(guest.name, name));
}

/** Whoever was taken for this guest by the name is another one of that name, or none at all. */
function correctMistake(table: Table, guests: readonly TableGuest[], guest: TableGuest): Table {
  const mistaken = table.keys.find((key) => key.guest === guest.id && key.guessed && !key.gone);
  if (!mistaken) return table;
  const other = likelyGuest(table, guests, cutName(guest.reply), null);
  // The chair was kept for the guest, and there is no further one.
  if (!other && table.phase === 'lobby' && table.bots.length === 0 && isFull(table)) {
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

/** The name is this guest's, also where somebody has it who never replied, or not by that name now. */
function renameNamesakes(table: Table, guests: readonly TableGuest[], guest: TableGuest): Table {
  const guestOf = ({ id }: RoomPlayer) => guests.find((one) => one.id === keyAt(table, id)?.guest);
  const others = table.players.filter((player) => guestOf(player)?.name !== player.name);
  const all = [...guests, ...others];
  const players = table.players.map((player) => {
    if (table.bots.includes(player.id) || !sameName(player.name, guest.name)) return player;
    const own = guestOf(player);
    const taken = all.filter((one) => one !== own && one !== player);
    const { name } = asPlayers([...taken, own ?? { name: guest.reply }]).at(-1)!;
    return { ...player, name };
  });
  return { ...table, players };
}
