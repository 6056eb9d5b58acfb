import type { RoomIdentity, RoomPlayer } from '@/contracts/table/identity';
import { Refusal } from '@/service/refusal';
import { tokenHash } from '@/service/secrets';

import { clearAbsence, type Key, type Table } from './table';

const MOST_RECOVERIES = 8;

/** What is kept of the name of a phone: it would open the guest's reply. */
export const phoneHash = (device: string | null | undefined): string | undefined =>
  device ? tokenHash(device) : undefined;

/** Its status tells the phone to forget the table. */
export const noSeatRefusal = (details?: object) => new Refusal('unauthorized', details, 403);

/**
 * The seat that a secret opens; a claimed one only together with its account. Once the game is over,
 * the phones that had it before may see how it ended.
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

const claimedKey = ({ keys, late }: Table, account: number): Key | undefined => {
  const declined = late
    .filter(({ status }) => status === 'declined')
    .map(({ player }) => player.id);
  return keys.find(
    (key) => key.account === account && !key.gone && !declined.includes(key.playerId),
  );
};

/** Whoever opened the table may never have heard of it, and so could claim nothing. */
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

/** Gives the account's seat a new secret. The phone that held the old one learns why it ended. */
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
    // It lies on another phone now.
    device: undefined,
    recovered: [...earlier, { request, replaced: held.hash }],
  };
  return { ...table, keys: table.keys.map((key) => (key === held ? next : key)) };
}

/**
 * Before the game begins, a guest whose browser has forgotten the seat sits there as before. An account
 * takes over what it has claimed or opened instead. Null where there is no such seat, or it is in use: a
 * request that comes late must not drive away who sits there by now.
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
  const now = <Id extends string | null>(id: Id) => (id === before ? playerId : id);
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
    players: table.players.map((player) => ({ ...player, id: now(player.id) })),
    chairs: table.chairs.map(now),
    hostId: now(table.hostId),
    first: now(table.first),
    teams: Object.fromEntries(Object.entries(table.teams).map(([id, team]) => [now(id), team])),
  };
}
