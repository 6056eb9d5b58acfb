import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { clearAbsence, type Key, keysInUse, type Table } from './table';

const MOST_RECOVERIES = 8;

/**
 * Returns the hash by which a table remembers a phone. The phone's id itself would open the guest's
 * reply.
 */
export const phoneHash = (device: string | null | undefined): string | undefined =>
  device ? tokenHash(device) : undefined;

/** The refusal for a phone without a seat. Its status tells the phone to forget the table. */
export const noSeatRefusal = (details?: object) => new Refusal('unauthorized', details, 403);

/**
 * Returns the seat that a secret opens; a claimed one needs its account as well. Once the game is
 * over, phones that had the seat before may still see how it ended.
 */
export function keyFor(
  { keys }: Table,
  token: string | null,
  account: number | null,
  isOver = false,
): Key {
  const hash = token && tokenHash(token);
  const held = keys.find((one) => one.hash === hash);
  const key = held ?? keys.find((one) => one.recovered?.some(({ replaced }) => replaced === hash));
  if (!key) throw noSeatRefusal();
  if (key.gone) throw noSeatRefusal({ reason: key.gone });
  if (!held && !isOver) throw new Refusal('seat_recovered');
  if (key.account !== null && key.account !== account) {
    throw new Refusal(account === null ? 'unauthenticated' : 'seat_claimed');
  }
  return key;
}

const claimedKey = (table: Table, account: number): Key | undefined =>
  keysInUse(table).find((key) => key.account === account);

/**
 * Returns the account's seat. An account that opened the table need not have claimed it, because
 * its phone may never have received the answer.
 */
const keyOf = (table: Table, account: number): Key | undefined =>
  claimedKey(table, account) ??
  table.keys.find((key) => key.account === null && key.opener === account && !key.gone);

export function accountSeat(table: Table, account: number): RoomPlayer | null {
  const key = keyOf(table, account);
  return table.players.find(({ id }) => id === key?.playerId) ?? null;
}

/** Ties a seat to an account, so that it can be taken back on another phone. */
export function claimSeat(table: Table, playerId: string, account: number): Table {
  const held = claimedKey(table, account);
  if (held && held.playerId !== playerId) throw new Refusal('seat_conflict');
  const keys = table.keys.map((key) =>
    key.playerId === playerId && !key.gone ? { ...key, account } : key,
  );
  return { ...table, keys };
}

/**
 * Gives the account's seat a new secret. The phone with the old one is told that the seat has
 * moved.
 */
export function recoverSeat(table: Table, request: string, hash: string, account: number): Table {
  const held = keyOf(table, account);
  if (!held) throw noSeatRefusal();
  const earlier = held.recovered ?? [];
  if (earlier.some((one) => one.request === request)) {
    if (held.hash !== hash) throw new Refusal('seat_recovered');
    return table;
  }
  if (table.keys.some((key) => key.hash === hash)) throw new Refusal('request_conflict');
  if (earlier.length === MOST_RECOVERIES) throw new Refusal('recovery_limit');
  const next = {
    ...held,
    hash,
    account,
    // The seat may be on another phone now, whose id is not known here.
    device: undefined,
    recovered: [...earlier, { request, replaced: held.hash }],
  };
  return { ...table, keys: table.keys.map((key) => (key === held ? next : key)) };
}

/**
 * Before the game begins, gives the seat back to a guest whose browser has forgotten it. Returns
 * null if a phone still uses the seat, because a late request must not drive away its player.
 * Accounts get their seats back by `recoverSeat`.
 */
export function regainSeat(
  table: Table,
  { guest, account, device }: { guest: string; account: number | null; device?: string | null },
  { playerId, token }: Pick<RoomIdentity, 'playerId' | 'token'>,
  inUse: (playerId: string) => boolean,
): Table | null {
  const held = table.keys.find(
    (key) => key.guest === guest && key.account === null && !key.guessed && !key.gone,
  );
  if (!held || table.phase !== 'lobby' || inUse(held.playerId)) return null;
  if (account !== null && held.opener !== undefined) return null;
  const before = held.playerId;
  const replaceId = <Id extends string | null>(id: Id) => (id === before ? playerId : id);
  return {
    ...clearAbsence(table, before),
    keys: table.keys.map((key) =>
      key === held
        ? {
            ...key,
            playerId,
            hash: tokenHash(token),
            device: phoneHash(device),
          }
        : key,
    ),
    players: table.players.map((player) => ({ ...player, id: replaceId(player.id) })),
    chairs: table.chairs.map(replaceId),
    hostId: replaceId(table.hostId),
    first: replaceId(table.first),
    teams: Object.fromEntries(
      Object.entries(table.teams).map(([id, team]) => [replaceId(id), team]),
    ),
  };
}
